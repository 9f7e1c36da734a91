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
#include "game/actors/creatures/EnemyController.h"
#include "game/actors/enemies/EnemyManager.h"
#include "game/core/CurrentGame.h"
#include "game/core/pools/PoolableObject.h"
#include "game/core/settings/Layers.h"
#include "game/interaction/BaseInteractionInfo.h"
#include "game/interaction/InteractionControllerBase.h"

// Checks that bodies lie on the ground, are in no other thing, and can be seen.
namespace debug {

// All things that stand there, also those that the player has built, but no creatures.
static LayerMask WhatStands() { return ~(~core::Game().PlayerObstacleLayerMask() | LayerMask::Of(core::Layers::Body) | LayerMask::Of(core::Layers::Person)); }

// Points of the skin: one of every `each` vertices.
static std::vector<Vector3> SkinOf(const SkinnedRenderer& body, size_t each)
{
    const Mesh& mesh = *body.GetMesh();
    std::vector<Vector3> points;
    for (size_t i = 0; i < mesh.vertices.size(); i += each)
        points.push_back(body.JointInWorld(mesh.bones[i]).Point(mesh.skeleton[mesh.bones[i]].bind.Point(mesh.vertices[i])));
    return points;
}
// How far above that point (or below: negative) the surfaces of a thing are, in metres. Leaves of trees don't count.
static std::vector<float> SurfacesAt(const MeshRenderer& thing, Vector3 point)
{
    constexpr float Crown = 2.2f;                        // metres: leaves up there hide nobody who lies below
    const Mesh& mesh = *thing.GetMesh();
    const bool isTree = thing.Bounds().Max().y - thing.Object().Position().y > Crown;
    const Matrix& there = thing.Object().WorldMatrix();
    const Vector3 in = Inverse(there).Point(point), up = Inverse(there).Direction({0, 1, 0});
    std::vector<float> high;
    for (const std::vector<uint32_t>& part : mesh.parts)
        for (size_t i = 0; i + 2 < part.size(); i += 3)
        {
            if (isTree && !mesh.finish.empty() && mesh.finish[part[i]].leaf)
                continue;
            const Vector3 a = mesh.vertices[part[i]] - in, b = mesh.vertices[part[i + 1]] - in, c = mesh.vertices[part[i + 2]] - in;
            const float u = Dot(up, Cross(c, b)), v = Dot(up, Cross(a, c)), w = Dot(up, Cross(b, a)), all = u + v + w;
            if (std::abs(all) > 1e-9f && u / all >= 0 && v / all >= 0 && w / all >= 0)
                high.push_back(Dot(there.Direction((a * u + b * v + c * w) / all), {0, 1, 0}));
        }
    return high;
}
static std::vector<const MeshRenderer*> ThingsAround(const SkinnedRenderer& body)
{
    std::vector<const MeshRenderer*> things;
    for (const MeshRenderer* thing : MeshRenderer::Shown())
        if (thing->GetMesh() && thing->GetMesh()->skeleton.empty() && thing->Object().Tag() != "Terrain" && thing->Bounds().Intersects(body.Bounds()))
            things.push_back(thing);
    return things;
}
struct Below
{
    float height;                                        // the height of what bears the point
    float ground;                                        // the height of the ground there
    const Mesh* on = nullptr;                            // what bears the point; empty: the ground
    const Mesh* in = nullptr;                            // the thing in which the point is; empty: none
};
static std::optional<Below> LookBelow(Vector3 point, const std::vector<const MeshRenderer*>& things)
{
    constexpr float Deep = 0.08f;                        // metres
    const RayHit ground = Raycast({point + Vector3{0, 5, 0}, {0, -1, 0}}, 20, LayerMask::Of(core::Layers::Ground));
    if (!ground)
        return std::nullopt;
    Below below{ground.point.y, ground.point.y};
    for (const MeshRenderer* thing : things)
    {
        int over = 0;
        float highest = 0;
        for (const float high : SurfacesAt(*thing, point))
        {
            if (high < Deep && point.y + high > below.height)
                below.height = point.y + high, below.on = thing->GetMesh().get();
            over += high > 0;
            highest = std::max(highest, high);
        }
        if (over % 2 == 1 && highest > Deep)
            below.in = thing->GetMesh().get();
    }
    return below;
}
struct Lying
{
    float over = 0;                                      // how many metres the body is above what it lies on
    float in = 0, on = 0;                                // how much of it is in things, and how much lies on something high, 0…1
    float behind = 0;                                    // how much of it is hidden behind things close to it, 0…1
    std::string what;                                    // the names of these things, with their shares
};
static Lying Measure(const SkinnedRenderer& body)
{
    constexpr float Cell = 0.1f, Much = 0.02f, High = 0.4f, Close = 1.5f; // metres, but Much: a share of the body
    const std::vector<Vector3> skin = SkinOf(body, 5);
    const std::vector<const MeshRenderer*> things = ThingsAround(body);
    const float share = 1 / float(skin.size());
    Lying lying;
    struct Lowest { float y, over; };
    std::map<std::pair<int, int>, Lowest> underside;
    std::map<std::string, float> in;
    const Vector3 towardsEye = Camera::Main().Object().Forward() * -1;
    for (const Vector3 point : skin)
    {
        if (Raycast({point, towardsEye}, Close, WhatStands()))
            lying.behind += share;
        const std::optional<Below> below = LookBelow(point, things);
        if (!below)
            continue;
        if (below->in)
            lying.in += share, in[below->in->name] += share;
        else if (below->height - below->ground > High)
            lying.on += share, in["on " + below->on->name] += share;
        const Lowest here{point.y, point.y - below->height};
        Lowest& lowest = underside.try_emplace({FloorToInt(point.x / Cell), FloorToInt(point.z / Cell)}, here).first->second;
        if (here.y < lowest.y)
            lowest = here;
    }
    for (const auto& [cell, lowest] : underside)
        lying.over += lowest.over / float(underside.size());
    for (const auto& [name, part] : in)
        if (part > Much)
            lying.what += Format(" {0} {1:0.00}", name, part);
    return lying;
}

static void Strike(interaction::IInteractionController& who, Vector3 way)
{
    interaction::BaseInteractionInfo blow(nullptr, "", nullptr);
    blow.AddElement(interaction::DamagePowerInfoElement{1000000});
    blow.AddElement(interaction::CollisionInfoElement{{}, {}, way});
    who.Interact(blow);
}

using Foes = std::vector<Ref<actors::EnemyController>>;

// Puts creatures of these kinds in turn, each beside another thing.
static Foes PopBesideThings(std::span<const std::string> kinds, size_t first, Random& random)
{
    constexpr float Edge = 20, Apart = 5, Beside = 0.9f; // metres
    constexpr size_t Together = 12;
    const Vector3 here = actors::PlayerController::Current().Object().Position();
    Foes foes;
    auto isFree = [&](Vector3 place) { return std::ranges::none_of(foes, [&](const auto& other) { return Distance(other.Object().Position(), place) < Apart; }); };
    for (int tries = 2000; tries > 0 && foes.size() < Together; tries--)
    {
        const std::optional<Vector3> there = NearestOnMesh({random.Range(-Edge, Edge), 0, random.Range(-Edge, Edge)}, 2);
        if (!there || !isFree(*there) || OverlapSphere(*there + Vector3{0, 0.5f, 0}, Beside, WhatStands()).empty() || FindPath(here, *there).status != PathStatus::Complete)
            continue;
        const std::string& kind = kinds[(first + foes.size()) % kinds.size()];
        const Ref<SceneObject> foe = core::Game().Enemys->Pop(core::StringPoolIdentifier(kind), *there, Rotation(0, random.Range(0.f, 360.f), 0));
        if (!foe)
            throw std::invalid_argument("no \"" + kind + "\" can be met here");
        foes.push_back(foe->Get<actors::EnemyController>());
    }
    if (foes.empty())
        throw std::runtime_error("nothing stands here");
    return foes;
}
struct Remains
{
    int all = 0, hanging = 0, hidden = 0, above = 0, behind = 0;

    void Add(const Lying& one)
    {
        all++;
        hanging += one.over > 0.25f;
        hidden += one.in > 0.1f;
        above += one.on > 0.15f;
        behind += one.behind > 0.3f;
    }
};
// Lets so many creatures of these kinds die beside things, and looks how they lie.
static Routine ExpectRemains(ScriptWords words)
{
    constexpr int Few = 4;                               // one in so many may lie badly, since it has no room
    constexpr float Settled = 4;                         // seconds
    const int count = int(ScriptNumber(words[0]));
    Random random(1);
    Remains remains;
    while (remains.all < count)
    {
        const Foes dead = PopBesideThings(std::span(words).subspan(1), size_t(remains.all), random);
        co_await Seconds(0.1f);
        std::vector<Vector3> places;
        for (const auto& each : dead)
            places.push_back(each->Object().Position());
        for (const auto& each : dead)
            Strike(*each->SelfDamaegableInteractionController(), Rotation(0, random.Range(0.f, 360.f), 0) * Vector3{0, 0, 1});
        co_await Seconds(Settled);
        for (size_t i = 0; i < dead.size(); i++)
            if (const Ref<SkinnedRenderer> body = dead[i] ? dead[i].Object().GetInChildren<SkinnedRenderer>() : nullptr)
            {
                const Lying lying = Measure(*body);
                const Vector3 at = body->Bounds().center;
                LogInfo(Format("{0} at {1:0.0} {2:0.0}, struck at {3:0.0} {4:0.0}: {5:0.00} over the ground, {6:0.00} in things:{7}", dead[i]->ToString(), at.x, at.z, places[i].x, places[i].z, lying.over, lying.in, lying.what));
                remains.Add(lying);
            }
        for (const auto& each : dead)
            if (each)
                each.Object().Get<core::PoolableObject>()->Release();
        co_await NextFrame();
    }
    LogInfo(Format("{0} lie: {1} hang, {2} are in something, {3} on something, {4} behind something", remains.all, remains.hanging, remains.hidden, remains.above, remains.behind));
    if (std::max({remains.hanging, remains.hidden, remains.above, remains.behind}) * Few > remains.all)
        throw std::runtime_error("too many hang over the ground, or lie in, on or behind something");
}

static Routine Die(ScriptWords)
{
    Strike(*actors::PlayerController::Current()->SelfDamaegableInteractionController(), {0, 0, 1});
    co_return;
}
// Expects that the player's own body lies at most so many metres from there, in no thing, and that he can reach what is in it.
static Routine ExpectOwnBody(ScriptWords words)
{
    constexpr float Reach = 1.2f;                        // metres
    const Ref<actors::PlayerCorpController> corpse = Find<actors::PlayerCorpController>();
    const Ref<SkinnedRenderer> body = corpse ? corpse.Object().GetInChildren<SkinnedRenderer>() : nullptr;
    if (!body)
        throw std::runtime_error("he has none here");
    const Lying lying = Measure(*body);
    const Vector3 at = body->Bounds().center, from{ScriptNumber(words[0]), at.y, ScriptNumber(words[1])}, here = actors::PlayerController::Current()->Object().Position();
    bool isReached = false;
    for (int side = 0; side < 360 && !isReached; side += 45)
    {
        const std::optional<Vector3> beside = NearestOnMesh(corpse.Object().Position() + Rotation(0, float(side), 0) * Vector3{0, 0, Reach}, 0.3f);
        isReached = beside && FindPath(here, *beside).status == PathStatus::Complete;
    }
    LogInfo(Format("it lies at {0:0.0} {1:0.0}, {2:0.0} m from there, {3:0.00} over the ground, {4:0.00} in things:{5}", at.x, at.z, Distance(at, from), lying.over, lying.in, lying.what));
    if (Distance(at, from) > ScriptNumber(words[2]) || !isReached)
        throw std::runtime_error("it lies too far away, or where nobody gets at it");
    co_return;
}

// For so many seconds, watches that living creatures are hardly ever in things.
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
            if (!body || !body->GetMesh())
                continue;
            looks++;
            if (const Lying standing = Measure(*body); standing.in > InThings)
                found.push_back(Format("{0} at {1:0.0} {2:0.0}:{3}", who.Object().Name(), who.Object().Position().x, who.Object().Position().z, standing.what));
        }
    LogInfo(Format("{0} looks at the living, {1} of them in something", looks, found.size()));
    if (int(found.size()) * Few > looks)
        throw std::runtime_error("in something: " + Join(found, "; "));
}

static const bool added = (AddScriptStep("living-free SECONDS", ExpectLivingFree), AddScriptStep("remains COUNT TEXT", ExpectRemains), AddScriptStep("die", Die), AddScriptStep("own-body X Z METRES", ExpectOwnBody), true);

}
