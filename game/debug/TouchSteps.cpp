/*
 * Adds the script step touch-all, which checks a grid of points on the screen: is the work target
 * that a touch there would take also the one drawn there? TouchAll first collects the renderers
 * that count, then sends a ray from the camera through each point. FindDrawn gives the nearest
 * renderer on the ray and UseOf the target it belongs to, while the player's sensor gives the one
 * taken. Mismatches without an excuse are gathered by kind and logged, and too large a share of
 * them makes the step throw.
 */
#include "engine/base/Text.h"
#include "engine/canvas/Canvas.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Met.h"
#include "engine/picture/SkinnedRenderer.h"
#include "engine/script/Script.h"
#include "game/actors/PlayerController.h"
#include "game/actors/targets/TargetSensors.h"
#include "game/actors/targets/UnderFinger.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/interaction/BrickBase.h"
#include "game/interaction/InteractionControllerBase.h"
#include "game/ui/UIManager.h"
#include "game/windows/hud/FreeRoom.h"

// Whether a touch is for what is drawn there.
namespace debug {

// Keeps the nearest hit so far. A hit where the mesh is open is passed over, so that what stands
// behind the opening can win. Null when nothing is hit nearer than Far.
static const MeshRenderer* FindDrawn(const Ray& sight, const std::vector<const MeshRenderer*>& shown)
{
    const MeshRenderer* first = nullptr;
    float least = Far;
    for (const MeshRenderer* each : shown)
        if (const float distance = WhereMet(sight, *each); distance < least && !each->IsOpenAt(sight.At(distance)))
            first = each, least = distance;
    return first;
}
// Climbs the parents until it meets `whole` or runs out of them, so an object is also part of
// itself, and nothing is part of null.
static bool IsPartOf(const SceneObject* part, const SceneObject* whole)
{
    while (part && part != whole)
        part = part->Parent();
    return part;
}
static Ref<actors::IWorkTarget> UseOf(const MeshRenderer& drawn)
{
    // For a part of the bunker the elevator decides alone: when it exists but isn't selectable,
    // the other targets aren't tried.
    if (const Ref<actors::PlayerTargetElevator> lift = actors::IsOfBunker(drawn) ? Find<actors::PlayerTargetElevator>() : nullptr)
        return lift->IsSelectable() ? lift : nullptr;
    // A target with a mesh of its own covers its own object and what is below it. One without
    // covers everything below its parent, since its picture is somewhere beside it.
    for (const Ref<actors::PlayerTargetWork>& work : FindAll<actors::PlayerTargetWork>())
        if (work->IsSelectable() && IsPartOf(&drawn.Object(), work.Object().Get<MeshRenderer>() ? &work.Object() : work.Object().Parent()))
            return work;
    return nullptr;
}
// What stands right behind something low, and looks out from there, is touched through it.
static bool IsBehindLow(const Ray& sight, const MeshRenderer& low, const Ref<actors::IWorkTarget>& thing, std::vector<const MeshRenderer*> shown)
{
    constexpr float Low = 1.4f;                          // metres
    // The list was passed by value, so the caller's keeps the low thing for the next points.
    std::erase(shown, &low);
    const MeshRenderer* behind = 2 * low.Bounds().extents.y < Low ? FindDrawn(sight, shown) : nullptr;
    return behind && thing && UseOf(*behind) == thing;
}
static std::string NameOf(const Ref<actors::IWorkTarget>& thing) { return thing ? thing->Transform()->Path() : "nothing"; }
static Routine TouchAll(ScriptWords)
{
    constexpr float Apart = 24, Reach = 15;              // units of the canvas; metres
    constexpr int Most = 20;                             // one of so many may be for what lies around something thin
    const Ref<actors::PlayerController> person = actors::PlayerController::Current();
    const Ref<Camera> camera = Camera::Main();
    if (!person || !camera)
        throw std::runtime_error("nobody is here");
    const auto hand = person.Object().GetInChildren<actors::PlayerWorkTargetSensor>();
    std::vector<const MeshRenderer*> shown;
    for (const MeshRenderer* each : MeshRenderer::Shown())
    {
        // Floors, skinned meshes, actors and what is looked through are left out, so the ray goes
        // on to the things behind them.
        const Ref<interaction::BrickBase> piece = each->Object().GetInParents<interaction::BrickBase>();
        const bool isFloor = piece && piece->ConstructionType() == config::ConstructionTypes::ConstructionFloor;
        if (each->GetMesh() && !isFloor && !dynamic_cast<const SkinnedRenderer*>(each) && !each->Object().GetInParents<actors::ActorController>() && !each->IsLookedThrough())
            shown.push_back(each);
    }
    const std::vector<Area> buttons = windows::WhereButtonsAre();
    std::map<std::string, std::pair<int, Vector2>> wrong;
    int touches = 0, right = 0;
    const Vector2 screen = ui::UIManager::ScreenSize();
    for (float y = Apart; y < screen.y; y += Apart)
        for (float x = Apart; x < screen.x; x += Apart)
        {
            // Points and button areas are both in canvas units here; only the ray needs pixels.
            if (std::ranges::any_of(buttons, [&](const Area& each) { return each.Contains({x, y}); }))
                continue;
            const Vector2 pixel = Vector2{x, y} * Canvas::PixelsPerUnit();
            const Ray sight = camera->RayThrough(pixel);
            const MeshRenderer* drawn = FindDrawn(sight, shown);
            const Ref<actors::IWorkTarget> seen = drawn ? UseOf(*drawn) : nullptr, taken = hand->FindSeen(sight);
            // Skips points where both sides find nothing, and those whose drawn target is out of
            // reach. A target that is taken where none is drawn still counts, at whatever
            // distance.
            if ((!seen && !taken) || (seen && Distance(seen->Transform()->Position(), person.Object().Position()) > Reach))
                continue;
            touches++;
            // Besides a match, two cases are excused: the drawn thing casts no shadow, or it is
            // low and the taken target is right behind it.
            if (seen == taken || (drawn && (!drawn->CastsShadow() || IsBehindLow(sight, *drawn, taken, shown)))) // beside things the ground is theirs
            {
                right++;
                continue;
            }
            // A new kind starts with a count of 0. The place is overwritten each time, so the log
            // shows the last one.
            auto& [count, where] = wrong[Format("{0} ({1}) takes {2}", drawn ? drawn->Object().Path() : "nothing", drawn ? drawn->GetMesh()->name : "", NameOf(taken))];
            count++;
            where = pixel;
        }
    LogInfo(Format("{0} touches, {1} of them for what is drawn there", touches, right));
    for (const auto& [what, times] : wrong)
        LogInfo(Format("{0}: {1}, as at {2:0},{3:0}", times.first, what, times.second.x, times.second.y));
    // Multiplied instead of divided, so no touches at all pass without a division by zero. Of 100
    // touches 5 may be wrong (100 > 100 is false), but 6 throw (120 > 100).
    if ((touches - right) * Most > touches)
        throw std::runtime_error("too many touches are for something else");
    // Nothing above waits; this statement is what makes the function a coroutine.
    co_return;
}

// The variable is there for its initialiser, which registers the step; the comma turns the call
// into a value to store.
static const bool added = (AddScriptStep("touch-all", TouchAll), true);

}
