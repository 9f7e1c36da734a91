/*
 * Measures how bodies lie by comparing points of their skin with the ground and with the meshes
 * around them. SkinOf yields the points, SurfacesAt the heights of a mesh's surfaces above or
 * below one of them, and Measure sums both up in a Lying. Three steps judge that result: for
 * creatures struck down in rounds, for the player's own body, and for whoever still lives. Physics
 * gives only the ground here; all else that may hold or hide a body is taken from the shown
 * meshes.
 */
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/picture/SkinnedRenderer.h"
#include "engine/script/Script.h"
#include "game/actors/PlayerController.h"
#include "game/actors/body/PlayerCorpController.h"
#include "game/actors/body/RoomToLie.h"
#include "game/actors/creatures/EnemyController.h"
#include "game/core/CurrentGame.h"
#include "game/core/pools/PoolableObject.h"
#include "game/core/settings/Layers.h"
#include "game/interaction/BaseInteractionInfo.h"
#include "game/interaction/InteractionControllerBase.h"
#include "game/world/enemies/EnemyManager.h"

// Whether the dead lie on the ground, and in nothing that stands there, as one sees them.
namespace debug {

// One point of its skin in so many.
static std::vector<Vector3> SkinOf(const SkinnedRenderer& body, size_t each)
{
    const Mesh& mesh = *body.GetMesh();
    std::vector<Vector3> points;
    for (size_t i = 0; i < mesh.vertices.size(); i += each)
        points.push_back(body.JointInWorld(mesh.bones[i]).Point(mesh.skeleton[mesh.bones[i]].bind.Point(mesh.vertices[i])));
    return points;
}
// How high the surfaces of a shape lie over that point, or below it; leaves of trees are none.
static std::vector<float> SurfacesAt(const MeshRenderer& thing, Vector3 point)
{
    constexpr float Crown = 2.2f;                        // metres: leaves up there hide nobody who lies below
    const Mesh& mesh = *thing.GetMesh();
    // A shape whose box ends more than 2.2 m above its origin passes for a tree, and all its leaf
    // triangles are left out, low ones too.
    const bool isTree = thing.Bounds().Max().y - thing.Object().Position().y > Crown;
    const Matrix& there = thing.Object().WorldMatrix();
    const Vector3 in = Inverse(there).Point(point), up = Inverse(there).Direction({0, 1, 0});
    // Heights are relative to the point, upward positive: in a box from 0 to 0.5 m, a point at 0.3
    // gets 0.2 and -0.3.
    std::vector<float> high;
    for (const std::vector<uint32_t>& part : mesh.parts)
        for (size_t i = 0; i + 2 < part.size(); i += 3)
        {
            if (isTree && !mesh.finish.empty() && mesh.finish[part[i]].leaf)
                continue;
            const Vector3 a = mesh.vertices[part[i]] - in, b = mesh.vertices[part[i + 1]] - in, c = mesh.vertices[part[i + 2]] - in;
            // Weights of the corners where the upright line through the point crosses the
            // triangle. Dividing by their sum cancels the winding, so faces from either side
            // count; a sum near zero means the triangle stands upright and has no single height.
            const float u = Dot(up, Cross(c, b)), v = Dot(up, Cross(a, c)), w = Dot(up, Cross(b, a)), all = u + v + w;
            if (std::abs(all) > 1e-9f && u / all >= 0 && v / all >= 0 && w / all >= 0)
                high.push_back(Dot(there.Direction((a * u + b * v + c * w) / all), {0, 1, 0}));
        }
    return high;
}
// over and highest are metres above what bears the body, over being a mean that falls below zero
// if the body is sunk in; in is a share of the skin points, slope the depth along the view divided
// by the width across it.
struct Lying { float over = 0, highest = 0, in = 0, slope = 0; std::string what; };

// How far its underside is from what bears it, how high it reaches, and which share of it is in what.
static Lying Measure(const SkinnedRenderer& body)
{
    constexpr float Deep = 0.08f, Cell = 0.1f;           // metres
    const std::vector<Vector3> skin = SkinOf(body, 5);
    std::vector<const MeshRenderer*> things;
    // The ground comes from the ray below, so terrain meshes are left out, as are meshes with
    // joints, which include the body itself.
    for (const MeshRenderer* thing : MeshRenderer::Shown())
        if (thing->GetMesh() && thing->GetMesh()->skeleton.empty() && thing->Object().Tag() != "Terrain" && thing->Bounds().Intersects(body.Bounds()))
            things.push_back(thing);
    Lying lying;
    Vector2 least{Far, Far}, most{-Far, -Far};
    const Vector3 right = Camera::Main().Object().Right(), on = Cross(right, {0, 1, 0});
    std::map<std::pair<int, int>, std::pair<float, float>> under;
    std::map<std::string, int> in;
    int hidden = 0;
    for (const Vector3 point : skin)
    {
        const Vector2 seen{Dot(point, right), Dot(point, on)};
        least = {std::min(least.x, seen.x), std::min(least.y, seen.y)};
        most = {std::max(most.x, seen.x), std::max(most.y, seen.y)};
        // Started 5 m up so that a point sunk in the ground still finds the surface above it.
        // Points without ground are skipped but stay in the divisor of the shares.
        const RayHit ground = Raycast({point + Vector3{0, 5, 0}, {0, -1, 0}}, 20, LayerMask::Of(core::Layers::Ground));
        if (!ground)
            continue;
        float below = ground.point.y;
        bool isIn = false;
        for (const MeshRenderer* thing : things)
        {
            int over = 0;
            float highest = 0;
            for (const float high : SurfacesAt(*thing, point))
            {
                if (high < Deep)
                    below = std::max(below, point.y + high);
                if (high > 0)
                    over++, highest = std::max(highest, high);
            }
            // Inside a closed shape the number of surfaces overhead is odd. Under a table top
            // there are two, its lower and its upper face, and the point counts as free; in a rock
            // there is one.
            if (over % 2 == 1 && highest > Deep)
                isIn = true, in[thing->GetMesh()->name]++;
        }
        hidden += isIn;
        lying.highest = std::max(lying.highest, point.y - below);
        // Per 10 cm square only the lowest point is kept, with its gap, since the upper side of a
        // body tells nothing about how it rests. Rounding down keeps -0.05 m and 0.05 m in
        // different squares, -1 and 0.
        const auto [cell, isNew] = under.try_emplace({FloorToInt(point.x / Cell), FloorToInt(point.z / Cell)}, point.y, point.y - below);
        if (!isNew && point.y < cell->second.first)
            cell->second = {point.y, point.y - below};
    }
    // A mean over squares, so that parts with dense skin weigh no more than others; without ground
    // anywhere it stays 0.
    for (const auto& [cell, lowest] : under)
        lying.over += lowest.second / float(under.size());
    lying.slope = (most.y - least.y) / (most.x - least.x);
    lying.in = float(hidden) / float(skin.size());
    for (const auto& [name, count] : in)
        if (count * 50 > int(skin.size()))
            lying.what += Format(" {0} {1:0.00}", name, float(count) / float(skin.size()));
    return lying;
}

static void Strike(interaction::IInteractionController& who, Vector3 way)
{
    interaction::BaseInteractionInfo blow(nullptr, "", nullptr);
    blow.AddElement(interaction::DamagePowerInfoElement{1000000});
    blow.AddElement(interaction::CollisionInfoElement{{}, {}, way});
    who.Interact(blow);
}

// So many die beside what stands there, of these kinds in turn.
static Routine ExpectRemains(ScriptWords words)
{
    constexpr float Edge = 20, Apart = 5, Beside = 0.9f; // metres
    constexpr int Together = 12, Few = 6;                // at a time; one in so many may have no room
    constexpr float Settled = 4;                         // seconds
    const int count = int(ScriptNumber(words[0]));
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    const Ref<world::EnemyManager> foes = core::Game().Enemys;
    const Vector3 here = player.Object().Position();
    Random random(1);
    int done = 0;
    float sumOver = 0, sumIn = 0;
    int hanging = 0, hidden = 0, along = 0;
    while (done < count)
    {
        std::vector<Vector3> taken;
        std::vector<Ref<actors::EnemyController>> dead;
        for (int tries = 2000; tries > 0 && int(taken.size()) < Together; tries--)
        {
            const std::optional<Vector3> there = NearestOnMesh({random.Range(-Edge, Edge), 0, random.Range(-Edge, Edge)}, 2);
            // A place has to be on the mesh, with something standing within 0.9 m, reachable for
            // the player, and at least 5 m from the others of this round. The empty result is
            // ruled out first, since the rest reads it.
            if (!there || OverlapSphere(*there + Vector3{0, 0.5f, 0}, Beside, actors::WhatStands()).empty() || FindPath(here, *there).status != PathStatus::Complete
                || std::ranges::any_of(taken, [&](Vector3 other) { return Distance(other, *there) < Apart; }))
                continue;
            taken.push_back(*there);
            // The kinds go on in turn from round to round: with two of them, words 1, 2, 1 are
            // taken. The modulus is the number of kinds, so at least one must be given.
            const std::string& kind = words[1 + size_t(done + int(dead.size())) % (words.size() - 1)];
            const Ref<SceneObject> foe = foes->Pop(core::StringPoolIdentifier(kind), *there, Rotation(0, random.Range(0.f, 360.f), 0));
            if (!foe)
                throw std::invalid_argument("no \"" + kind + "\" can be met here");
            dead.push_back(foe->Get<actors::EnemyController>());
        }
        if (dead.empty())
            throw std::runtime_error("nothing stands here");
        co_await Seconds(0.1f);
        for (const Ref<actors::EnemyController>& each : dead)
            Strike(*each->SelfDamaegableInteractionController(), Rotation(0, random.Range(0.f, 360.f), 0) * Vector3{0, 0, 1});
        co_await Seconds(Settled);
        for (const Ref<actors::EnemyController>& each : dead)
        {
            const Ref<SkinnedRenderer> body = each ? each.Object().GetInChildren<SkinnedRenderer>() : nullptr;
            if (!body)
                continue;
            const Lying lying = Measure(*body);
            const Vector3 at = body->Bounds().center;
            LogInfo(Format("{0} at {1:0.0} {2:0.0}: {3:0.00} over the ground, up to {4:0.00}, {5:0.00} in things, {7:0.0} times as deep as wide:{6}", each->ToString(), at.x, at.z, lying.over, lying.highest, lying.in, lying.what, lying.slope));
            sumOver += std::max(0.f, lying.over), sumIn += lying.in;
            hanging += lying.over > 0.25f;
            hidden += lying.in > 0.1f;
            along += lying.slope > 1.2f;
            // Rounds aren't cut short, so more may be done than asked: 20 take two full rounds of
            // 12 and end at 24.
            done++;
        }
        // The next round chooses places without knowing these, so the bodies have to be gone
        // before it.
        for (const Ref<actors::EnemyController>& each : dead)
            if (each)
                each.Object().Get<core::PoolableObject>()->Release();
        co_await NextFrame();
    }
    LogInfo(Format("{0} lie: {1:0.00} m over the ground, {2:0.00} in things; {3} hang, {4} are in something, {5} lie along the view", done, sumOver / float(done), sumIn / float(done), hanging, hidden, along));
    // Of 24 bodies, 4 may hang and 4 may be in something; the fifth of either sort fails the step.
    // Lying along the view is only reported.
    if (std::max(hanging, hidden) * Few > done)
        throw std::runtime_error("too many hang over the ground, or lie in something");
}

static Routine Die(ScriptWords)
{
    Strike(*actors::PlayerController::Current()->SelfDamaegableInteractionController(), {0, 0, 1});
    co_return;
}
// The player's own body lies so many metres from there at most, in nothing, and he can get at what it had.
static Routine ExpectOwnBody(ScriptWords words)
{
    constexpr float InThings = 0.1f, Reach = 1.2f;       // metres
    const Ref<actors::PlayerCorpController> corpse = Find<actors::PlayerCorpController>();
    const Ref<SkinnedRenderer> body = corpse ? corpse.Object().GetInChildren<SkinnedRenderer>() : nullptr;
    if (!body)
        throw std::runtime_error("he has none here");
    const Lying lying = Measure(*body);
    const Vector3 at = body->Bounds().center, from{ScriptNumber(words[0]), at.y, ScriptNumber(words[1])}, here = actors::PlayerController::Current()->Object().Position();
    bool isReached = false;
    for (int side = 0; side < 360 && !isReached; side += 45)
    {
        // Spots around the body, 45 degrees apart, are tried until one has walkable ground within
        // 0.3 m and a full path leads there from where the player is now.
        const std::optional<Vector3> beside = NearestOnMesh(corpse.Object().Position() + Rotation(0, float(side), 0) * Vector3{0, 0, Reach}, 0.3f);
        isReached = beside && FindPath(here, *beside).status == PathStatus::Complete;
    }
    LogInfo(Format("it lies at {0:0.0} {1:0.0}, {2:0.0} m from there, {3:0.00} over the ground, {4:0.00} in things:{5}", at.x, at.z, Distance(at, from), lying.over, lying.in, lying.what));
    if (Distance(at, from) > ScriptNumber(words[2]) || lying.in > InThings || !isReached)
        throw std::runtime_error("it lies too far away, in something, or where nobody gets at it");
    co_return;
}

// So long, hardly anybody who lives is in something that stands there.
static Routine ExpectLivingFree(ScriptWords words)
{
    constexpr float InThings = 0.12f;
    constexpr int Few = 40;                              // one in so many looks may find somebody between leaves
    int looks = 0;
    std::vector<std::string> found;
    for (const double end = Time() + ScriptNumber(words[0]); Time() < end; co_await Seconds(1))
        for (const Ref<actors::ActorController>& who : FindAll<actors::ActorController>())
        {
            const Ref<SkinnedRenderer> body = who->IsDead() ? nullptr : who.Object().GetInChildren<SkinnedRenderer>();
            // Measure reads the mesh without asking, so a body without one is left out here.
            if (!body || !body->GetMesh())
                continue;
            looks++;
            if (const Lying standing = Measure(*body); standing.in > InThings)
                found.push_back(Format("{0} at {1:0.0} {2:0.0}:{3}", who.Object().Name(), who.Object().Position().x, who.Object().Position().z, standing.what));
        }
    LogInfo(Format("{0} looks at the living, {1} of them in something", looks, found.size()));
    // Looks are counted per person and pass: ten people over 30 passes give 300, of which 7 may be
    // in something and 8 fail.
    if (int(found.size()) * Few > looks)
        throw std::runtime_error("in something: " + Join(found, "; "));
}

static const bool added = (AddScriptStep("living-free SECONDS", ExpectLivingFree), AddScriptStep("remains COUNT TEXT", ExpectRemains), AddScriptStep("die", Die), AddScriptStep("own-body X Z METRES", ExpectOwnBody), true);

}
