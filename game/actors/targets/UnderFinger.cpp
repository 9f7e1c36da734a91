/*
 * Finds what a look from the eye meets first among the meshes that are drawn, and so which thing a
 * touch is meant for. FindUnderFinger gathers candidates in one list, usable things first and idle
 * meshes after them, so an index below the number of usable ones tells the kind. FindFirst
 * measures each candidate along the look, and further looks in circles round the middle settle
 * what the middle one leaves open. FindThingDrawn and IsCovered apply the same measuring to the
 * meshes shown. Far stands for not met, and nothing is kept between calls.
 */
#include "game/actors/targets/UnderFinger.h"
#include "engine/physics/Sight.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Met.h"
#include "engine/picture/SkinnedRenderer.h"
#include "game/actors/ActorController.h"
#include "game/actors/body/AppearanceController.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/CurrentGame.h"
#include "game/interaction/InteractionControllerBase.h"
#include "game/interaction/building/Furniture.h"
#include "game/world/EnviropmentObject.h"
#include "game/world/land/EnviropmentManager.h"
#include "game/world/land/LocationSettings.h"

namespace actors {

// All of the thing that a body belongs to.
static const SceneObject& WholeOf(const SceneObject& body)
{
    // The order matters when a body has more than one of these above it: a built piece wins over a
    // found object, and that over a plain controller.
    if (const Ref<interaction::BrickBase> piece = body.GetInParents<interaction::BrickBase>())
        return piece.Object();
    if (const Ref<world::EnviropmentObject> found = body.GetInParents<world::EnviropmentObject>())
        return found.Object();
    const Ref<interaction::InteractionControllerBase> thing = body.GetInParents<interaction::InteractionControllerBase>();
    return thing ? thing.Object() : body;
}
// Of a copse only the tree that one touches.
bool IsLookedThrough(const SceneObject& body)
{
    // The body's own meshes are asked first, so one tree of a copse can give way without the
    // others. A body without meshes is judged by those of the whole thing, where one that gives
    // way is enough.
    std::vector<Ref<MeshRenderer>> parts = body.GetAllInChildren<MeshRenderer>();
    if (parts.empty())
        parts = WholeOf(body).GetAllInChildren<MeshRenderer>();
    return !body.GetInParents<interaction::BrickFurniture>() && std::ranges::any_of(parts, &MeshRenderer::IsLookedThrough);
}
RayHit FindGround(const Ray& sight)
{
    // The first hit that doesn't give way ends the look. With none the result is empty, so callers
    // test it before they read its point.
    for (const RayHit& hit : RaycastAll(sight, Far, core::Game().FindTerrainLayerMask()))
        if (!IsLookedThrough(hit.collider.Object()))
            return hit;
    return {};
}
bool IsOnWater(const Ray& sight)
{
    const RayHit hit = FindGround(sight);
    const Ref<world::EnviropmentManager> place = core::Game().Enviropment;
    const auto land = place ? place->LocationSettings() : nullptr;
    return land && hit && land->IsUnderWater(hit.point);
}

// None to work on: it is only looked at.
struct Drawn { Ref<IWorkTarget> thing; std::vector<Ref<MeshRenderer>> parts; };

bool IsOfBunker(const MeshRenderer& part) { return part.Object().Tag() == "Lift"; }
static std::vector<Ref<MeshRenderer>> PartsOf(const IWorkTarget& thing)
{
    const SceneObject& body = thing.Collider().Object();
    if (dynamic_cast<const PlayerTargetEnemyCorp*>(&thing))
    {
        const Ref<AppearanceController> dead = body.GetInParents<AppearanceController>();
        return dead && dead->Body() ? std::vector{dead->Body()} : body.GetAllInChildren<MeshRenderer>(); // the bag that is left in its place
    }
    std::vector<Ref<MeshRenderer>> parts = WholeOf(body).GetAllInChildren<MeshRenderer>();
    // Meshes tagged as bunker are gathered from all that is shown, wherever they hang. As parts of
    // the lift they aren't listed again by AddIdle as something in its way.
    if (dynamic_cast<const PlayerTargetElevator*>(&thing))
        for (MeshRenderer* each : MeshRenderer::Shown())
            if (IsOfBunker(*each))
                parts.push_back(each);
    // A target without meshes borrows those below its parent. The list can still be empty, and
    // then WhereSeen falls back on the collider.
    return parts.empty() && body.Parent() ? body.Parent()->GetAllInChildren<MeshRenderer>() : parts;
}
// How far along the look; Far: one sees something else there.
static float WhereSeen(const Ray& sight, const MeshRenderer& part)
{
    const float distance = WhereMet(sight, part);
    return distance < Far && !part.IsOpenAt(sight.At(distance)) ? distance : Far;
}
// What has half given way comes after all that one sees through it.
static float WhereTouched(const Ray& sight, const MeshRenderer& part, float farthest)
{
    constexpr float Whole = 0.8f, Behind = 20;           // how much is left of it; metres
    const float distance = WhereSeen(sight, part);
    // The limit is compared with the true distance, before Behind is added. A part at 10 metres
    // with half of it left counts as 30, so a whole thing at 14 comes first, yet land at 25
    // doesn't rule the part out.
    if (distance >= farthest)
        return Far;
    return part.LeftAt(sight.At(distance)) < Whole ? distance + Behind : distance;
}
static float WhereSeen(const Ray& sight, const Drawn& drawn, float farthest = Far)
{
    if (drawn.parts.empty())
    {
        // Without meshes the collider is tested at the point of the look closest to its middle:
        // when its closest point is that point itself, the look passes through it. An entry
        // without meshes must therefore have a thing.
        const Ref<Collider> body = drawn.thing->Collider();
        const Vector3 middle = body->Bounds().center, near = sight.At(Dot(middle - sight.origin, sight.direction));
        return body->ClosestPoint(near) == near ? Distance(sight.origin, near) : Far;
    }
    float nearest = Far;
    for (const Ref<MeshRenderer>& part : drawn.parts)
        nearest = std::min(nearest, drawn.thing && part.Object().GetInParents<interaction::BrickFurniture>() ? WhereMet(sight, *part) : WhereTouched(sight, *part, farthest));
    return nearest;
}
float WhereSeen(const Ray& sight, const Ref<IWorkTarget>& thing) { return WhereSeen(sight, Drawn{thing, PartsOf(*thing)}); }

static constexpr float Thumb = 0.5f;                     // metres beside the look
// Whoever has fallen lies beside his bounds.
static bool IsNear(const Ray& sight, const MeshRenderer& part)
{
    constexpr float Thick = 0.8f;                        // metres from a joint to the skin, at most
    auto* body = dynamic_cast<const SkinnedRenderer*>(&part);
    // A skinned mesh without a pose has no joints to test and counts as near. A plain mesh is near
    // within half the diagonal of its bounds plus the thumb: extents of 1, 2 and 2 metres give 3,
    // so less than 3.5 metres beside the look.
    if (!body || body->Pose().empty())
        return body || Aside(sight, part.Bounds().center) < Length(part.Bounds().extents) + Thumb;
    for (size_t i = 0; i < body->Pose().size(); i++)
        if (Aside(sight, body->JointInWorld(int(i)).Position()) < Thick + Thumb)
            return true;
    return false;
}
static void AddUsable(std::vector<Drawn>& drawn, const Ray& sight, std::span<const Ref<IWorkTarget>> things)
{
    auto isNear = [&](const Ref<MeshRenderer>& part) { return IsNear(sight, *part); };
    for (const Ref<IWorkTarget>& thing : things)
        if (const std::vector<Ref<MeshRenderer>> parts = PartsOf(*thing); parts.empty() || std::ranges::any_of(parts, isNear))
            drawn.push_back({thing, parts});
}
bool IsOfDead(const MeshRenderer& part)
{
    const Ref<ActorController> somebody = part.Object().GetInParents<ActorController>();
    return somebody && somebody->IsDead();
}
// It only stands there. Walls don't count: they give way to whoever looks. Nor do people: they aren't drawn as they were made.
static bool IsIdle(const MeshRenderer& part)
{
    if (!part.CastsShadow() || dynamic_cast<const SkinnedRenderer*>(&part) || part.Object().GetInParents<ActorController>())
        return false;
    const Ref<interaction::BrickBase> piece = part.Object().GetInParents<interaction::BrickBase>();
    return !piece || dynamic_cast<interaction::BrickFurniture*>(piece.Get());
}
static bool IsPartOf(const Drawn& thing, const MeshRenderer* part) { return std::ranges::find(thing.parts, part, &Ref<MeshRenderer>::Get) != thing.parts.end(); }
// Nobody touches what lies behind a wall, as far as that is whole, or below a dead one.
static bool TakesTouch(const MeshRenderer& part)
{
    const Ref<interaction::BrickBase> piece = part.Object().GetInParents<interaction::BrickBase>();
    return IsIdle(part) || IsOfDead(part) || (piece && piece->ConstructionType() != config::ConstructionTypes::ConstructionFloor);
}
static void AddIdle(std::vector<Drawn>& drawn, const Ray& sight)
{
    // Counted before the list grows, so a mesh is compared with usable things and not with idle
    // ones added here. The span is made anew in each call, because push_back can move the entries
    // in memory.
    const size_t usable = drawn.size();
    auto isOfThing = [&](const MeshRenderer* part) { return std::ranges::any_of(std::span(drawn).first(usable), [part](const Drawn& each) { return IsPartOf(each, part); }); };
    for (MeshRenderer* each : MeshRenderer::Shown())
        if (IsNear(sight, *each) && TakesTouch(*each) && !isOfThing(each))
            drawn.push_back({nullptr, {each}});
}
// A hill hides what stands behind it.
static float WhereLandIs(const Ray& sight)
{
    constexpr float Sunk = 0.3f;                         // metres: so deep things may stand in it
    for (const RayHit& hit : RaycastAll(sight, Far, core::Game().FindTerrainLayerMask()))
        if (hit.collider.Object().Tag() == "Terrain")
            return hit.distance + Sunk;
    return Far;
}
// As many as there are: nothing.
static size_t FindFirst(const Ray& sight, std::span<const Drawn> drawn)
{
    const float land = WhereLandIs(sight);
    size_t first = drawn.size();
    float least = Far;
    // At equal distances the earlier entry stays, so a usable thing beats an idle mesh. What isn't
    // met gives Far, which is not less than the starting value and so can't be chosen.
    for (size_t i = 0; i < drawn.size(); i++)
        if (const float distance = WhereSeen(sight, drawn[i], land); distance < least)
            first = i, least = distance;
    return first;
}
// Low cloth, a fence, a bush. What towers over a thing, or is built, is touched for what it is.
static bool IsOnlyInTheWay(const MeshRenderer& idle)
{
    constexpr float Low = 1.4f;                          // metres
    // The extents are half the size: 0.6 upwards makes 1.2 metres, which is low, and 0.8 makes
    // 1.6, which isn't.
    return 2 * idle.Bounds().extents.y < Low && !IsOfDead(idle) && !idle.Object().GetInParents<interaction::BrickBase>();
}
// Between the parts of something open, as within the loop of a snare.
static Ref<IWorkTarget> FindAround(const Ray& sight, std::span<const Drawn> drawn)
{
    const RayHit ground = FindGround(sight);
    // Each entry must have a thing, so pass the usable part of the list. The first whose bounds
    // contain the point on the ground is taken, not the nearest.
    const auto open = std::ranges::find_if(drawn, [&](const Drawn& each) { return ground && each.thing->Collider()->Bounds().Contains(ground.point); });
    return open == drawn.end() ? nullptr : open->thing;
}
// Round the middle of the finger.
static constexpr int Looks = 8;
static Ray Beside(const Ray& sight, float metres, int look)
{
    // These looks run parallel to the middle one, moved aside in steps of 45 degrees; they don't
    // spread from the eye.
    const Vector3 across = Normalized(Cross({0, 1, 0}, sight.direction)), up = Cross(sight.direction, across);
    const float turn = 2 * Pi * float(look) / Looks;
    return {sight.origin + (across * std::cos(turn) + up * std::sin(turn)) * metres, sight.direction};
}
Ref<IWorkTarget> FindUnderFinger(const Ray& sight, std::span<const Ref<IWorkTarget>> things)
{
    std::vector<Drawn> drawn;
    AddUsable(drawn, sight, things);
    const size_t usable = drawn.size();
    AddIdle(drawn, sight);
    const size_t middle = FindFirst(sight, drawn);
    if (middle < usable)
        return drawn[middle].thing;
    if (const Ref<IWorkTarget> open = middle == drawn.size() ? FindAround(sight, std::span(drawn).first(usable)) : nullptr)
        return open;
    const bool isIdle = middle < drawn.size() || IsOnWater(sight);
    // The usable thing that the middle look would meet if the low idle mesh weren't there. It
    // equals `usable` when there is no such thing, and the test in the loop reads that as nothing.
    const size_t behind = middle < drawn.size() && IsOnlyInTheWay(*drawn[middle].parts[0]) ? FindFirst(sight, std::span(drawn).first(usable)) : usable;
    // One more than there are entries, since FindFirst returns drawn.size() for a look that meets
    // nothing.
    std::vector<int> met(drawn.size() + 1);
    // The circles lie 0.2 and 0.4 metres from the middle. With water or something idle in the
    // middle, the loop returns before the second.
    for (const float wide : {0.4f * Thumb, 0.8f * Thumb})
    {
        for (int i = 0; i < Looks; i++)
            met[FindFirst(Beside(sight, wide, i), drawn)]++;
        if (behind < usable && met[behind] > 0)          // it looks out from behind that
            return drawn[behind].thing;
        const auto most = std::max_element(met.begin(), met.begin() + std::ptrdiff_t(usable));
        // With water or something idle in the middle a thing needs more than half of the looks, so
        // at least 5 of 8; otherwise one is enough. Without usable things the range is empty and
        // `most` points at the count of another entry, so `usable` has to be tested first.
        if (usable > 0 && *most > (isIdle ? Looks / 2 : 0))
            return drawn[size_t(most - met.begin())].thing;
        if (isIdle)
            return nullptr;
    }
    return nullptr;
}
Ref<MeshRenderer> FindThingDrawn(const Ray& sight)
{
    std::vector<Drawn> drawn;
    AddIdle(drawn, sight);
    size_t first = FindFirst(sight, drawn);
    for (int i = 0; i < Looks && first == drawn.size(); i++)
        first = FindFirst(Beside(sight, 0.4f * Thumb, i), drawn);
    return first < drawn.size() ? drawn[first].parts[0] : nullptr;
}
bool IsCovered(const Ref<IWorkTarget>& thing)
{
    const Ref<Camera> camera = Camera::Main();
    if (!camera)
        return false;
    const Vector3 eye = camera.Object().Position(), middle = thing->Collider()->Bounds().center, aside = camera.Object().Right() * Thumb;
    const Drawn whole{thing, PartsOf(*thing)};
    // All three looks must be stopped, at the middle and half a metre to each side, so a narrow
    // trunk before the middle isn't enough. What stands in the last half metre before the place
    // doesn't count. A mesh that is fading still covers, since WhereSeen doesn't ask how much is
    // left.
    return std::ranges::all_of(std::array{middle, middle - aside, middle + aside}, [&](Vector3 place) {
        const Ray sight{eye, Normalized(place - eye)};
        const float before = Distance(eye, place) - Thumb;
        return std::ranges::any_of(MeshRenderer::Shown(), [&](const MeshRenderer* each) {
            return IsNear(sight, *each) && IsIdle(*each) && !IsPartOf(whole, each) && WhereSeen(sight, *each) < before;
        });
    });
}

}
