/*
 * Adds two script steps that test a place by asking for paths on its navigation mesh. One looks
 * from the player's position at all work targets and living creatures, at the way out and at how
 * much has grown, and leaves him where he is. The other warps him along the borders, notes which
 * way out is shown at each point, and puts him back. Both gather their failures in a list and
 * throw at the end, so one run names them all.
 */
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/frame/Clock.h"
#include "engine/navigation/Navigation.h"
#include "engine/script/Script.h"
#include "game/actors/MovementModules.h"
#include "game/actors/PlayerController.h"
#include "game/actors/creatures/EnemyController.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/CurrentGame.h"
#include "game/interaction/InteractionControllerBase.h"
#include "game/places/placing/SceneBorders.h"
#include "game/windows/hud/WayOutMark.h"
#include "game/world/land/EnviropmentManager.h"

// Checks that what belongs to a place has grown there, and that everything can be reached on foot from where the player stands.
namespace debug {

static std::string Place(const SceneObject& object) { return Format("{0} at {1:0.0} {2:0.0}", object.Path(), object.Position().x, object.Position().z); }

// Whether the way stays within the borders, so that nobody leaves the place on it.
static bool StaysInside(const NavigationPath& way)
{
    constexpr float Body = 0.35f;                        // metres
    const std::vector<Ref<places::SceneBorderElement>> walls = FindAll<places::SceneBorderElement>();
    // Testing the corners is enough: the legs between them are straight, and a square that holds
    // both ends holds the whole leg. With an edge at 50, x and z must stay below 49.65 on either
    // side of zero. The first wall's edge stands for all of them, and a place without walls has no
    // outside.
    return walls.empty() || std::ranges::all_of(way.corners, [edge = walls.front()->Edge() - Body](Vector3 at) { return std::abs(at.x) < edge && std::abs(at.z) < edge; });
}
static bool CanWorkOn(Vector3 here, const actors::PlayerTargetWork& target)
{
    const float distance = target.GetTargetSpecificAction().Distance;
    NavigationPath way = FindPath(here, target.GetInteractionPosition(here, distance));
    // The status is tested first, so back() is read only from a complete way.
    return way.status == PathStatus::Complete && target.IsInInteractionDistance(way.corners.back(), distance) && StaysInside(way);
}

// Whether he can leave the place by walking to the nearest edge.
static bool CanLeave(Vector3 here)
{
    constexpr float near = 5;                            // how near to the border he must get, in metres
    Vector3 out = core::Game().Enviropment->GetNearestExitPoint(here);
    NavigationPath way = FindPath(here, out);
    // The way needn't be complete, only end within 5 metres of the exit point. The height is taken
    // from the way's own end, so that only the distance on the ground counts.
    return !way.corners.empty() && Distance(way.corners.back(), {out.x, way.corners.back().y, out.z}) < near;
}

// Whether the thing can be worked on from everywhere beside it.
static bool CanWorkBeside(const actors::PlayerTargetWork& target)
{
    constexpr int sides = 12;
    constexpr float Usual = 1.6f;                        // metres
    // An action whose distance is 0 or less is tested with the usual one.
    const float own = target.GetTargetSpecificAction().Distance, distance = own > 0 ? own : Usual;
    for (int side = 0; side < sides; side++)
    {
        // The points lie 30 degrees apart on a circle at 0.8 of the distance, so at 1.28 metres
        // for the usual 1.6.
        const Vector3 at = target.Transform()->Position(), there = at + Rotation(0, 360.f / sides * float(side), 0) * Vector3{0, 0, distance * 0.8f};
        // A way from a point to itself shows whether one can stand there at all. Points where
        // nobody can stand, and those already close enough, prove nothing and are passed over.
        if (FindPath(there, there).status != PathStatus::Complete || target.IsInInteractionDistance(there, distance))
            continue;
        // The goal is nearer by the tolerance than the distance tested below, so a way that ends a
        // little short of it still passes.
        const NavigationPath way = FindPath(there, target.GetInteractionPosition(there, distance - actors::ActorController::TARGET_FOLLOW_TOLERANCE));
        if (way.corners.empty() || !target.IsInInteractionDistance(way.corners.back(), distance))
            return false;
    }
    return true;
}
// The kinds of which less than half has grown. Where there are few, that may be chance.
static std::vector<std::string> WhatIsMissing(const world::EnviropmentManager& place)
{
    constexpr int Few = 6;
    std::vector<std::string> missing;
    // Of a kind with a MinAmount of 10, 4 grown are too few, since 4 * 2 < 10, but 5 are enough.
    // Kinds with a MinAmount of 6 or less aren't judged.
    for (const world::NatureObject& each : place.Nature() ? place.Nature()->ObjectsConfig() : std::vector<world::NatureObject>())
        if (const auto grown = place.EnviropmentObjectTypeMap().find(each.Type); each.MinAmount > Few && grown != place.EnviropmentObjectTypeMap().end() && grown->second * 2 < each.MinAmount)
            missing.push_back(Format("most {0} of {1}", NameOf(each.Type), each.MinAmount));
    return missing;
}
static Routine Reach(ScriptWords)
{
    Ref<actors::PlayerController> player = actors::PlayerController::Current();
    if (!player)
        throw std::runtime_error("nobody can walk here");
    const Vector3 here = player.Object().Position();
    // Kinds that have hardly grown share the list with what can't be reached, so they too fail the
    // step and count in the number logged below.
    std::vector<std::string> lost = WhatIsMissing(*core::Game().Enviropment);
    int works = 0, creatures = 0;
    // The increment stands between the conditions so that only selectable targets are counted; its
    // value is never 0 and so doesn't affect the result.
    for (const Ref<actors::PlayerTargetWork>& target : FindAll<actors::PlayerTargetWork>())
        if (target->IsSelectable() && ++works && (!CanWorkOn(here, *target) || !CanWorkBeside(*target)))
            lost.push_back(Place(target.Object()));
    // Dead creatures are neither counted nor reported, though a way to them is looked for first.
    for (const Ref<actors::EnemyController>& creature : FindAll<actors::EnemyController>())
        if (const NavigationPath way = FindPath(here, creature.Object().Position()); !creature->IsDead() && ++creatures && (way.status != PathStatus::Complete || !StaysInside(way)))
            lost.push_back(Place(creature.Object()));
    if (!CanLeave(here))
        lost.push_back("the way out");
    // Logged before the throw, so the counts can be read after a failure too.
    LogInfo(Format("{0} things to work on, {1} creatures, {2} out of reach", works, creatures, lost.size()));
    if (!lost.empty())
        throw std::runtime_error("out of reach: " + Join(lost, "; "));
    co_return;
}

// Walks along all four edges. Each way out that the radar shows there must be reachable from where he came in.
static Routine ExpectWaysOut(ScriptWords)
{
    constexpr float Before = 2, Apart = 3, There = 0.3f, Beside = 1.5f; // metres
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    if (!player)
        throw std::runtime_error("nobody can walk here");
    const Vector3 here = player.Object().Position();
    auto leads = [](Vector3 from, Vector3 to, float near) {
        const NavigationPath way = FindPath(from, to);
        // Height is left out of the comparison, since the mark and the mesh may differ in it.
        return way.status == PathStatus::Complete && Length(Vector3{way.corners.back().x - to.x, 0, way.corners.back().z - to.z}) < near;
    };
    // A mark at x = 3.2 gets the key 6, which is printed as 3.0. Marks seen from several points
    // fall together this way, and emplace keeps the first result for each.
    std::map<std::pair<int, int>, bool> arrows;          // by their places, in half metres; whether one gets there
    for (const Ref<places::SceneBorderElement>& wall : FindAll<places::SceneBorderElement>())
        for (float aside = -wall->Width() / 2; aside < wall->Width() / 2; aside += Apart)
        {
            // Points are 3 metres apart along the wall and 2 metres inside it: a wall 10 wide is
            // tested at -5, -2, 1 and 4. Each is moved to the mesh if that is within 2 metres, or
            // else skipped.
            const std::optional<Vector3> there = NearestOnMesh(wall.Object().WorldMatrix().Point({aside, 0, wall->Edge() - Before}), Before);
            // The player is only warped to where he could have walked from his start.
            if (!there || !leads(here, *there, There))
                continue;
            player->MovementModule()->Warp(*there);
            if (const std::optional<Vector3> mark = windows::NearestWayOut(*there))
                arrows.emplace(std::pair(RoundToInt(mark->x * 2), RoundToInt(mark->z * 2)), leads(here, *mark, Beside));
        }
    // He must be back before the step can throw. The loop has no co_await, so the whole round
    // takes place within one frame.
    player->MovementModule()->Warp(here);
    std::vector<std::string> closed;
    for (const auto& [at, isOpen] : arrows)
        if (!isOpen)
            closed.push_back(Format("{0:0.0} {1:0.0}", float(at.first) / 2, float(at.second) / 2));
    LogInfo(Format("{0} arrows show ways out, {1} of them none", arrows.size(), closed.size()));
    // A place that shows no arrow at all fails as well, with "all" in place of a list.
    if (arrows.empty() || !closed.empty())
        throw std::runtime_error("no way out at " + (arrows.empty() ? "all" : Join(closed, "; ")));
    co_return;
}

static const bool added = (AddScriptStep("reach", Reach), AddScriptStep("ways-out", ExpectWaysOut), true);

}
