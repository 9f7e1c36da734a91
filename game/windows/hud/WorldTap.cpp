#include "game/windows/hud/WorldTap.h"
#include "engine/canvas/Canvas.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "game/actors/PlayerController.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/CurrentGame.h"
#include "game/core/input/InputManager.h"
#include "game/orders/ReplicaController.h"
#include "game/ui/widgets/Bubbles.h"
#include "game/ui/widgets/InworldTransformFollower.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/hud/GameWindowController.h"

namespace windows {

using ui::CraftInfoBubble;

COMPONENT(WorldTap)

static bool TryToUse(const SceneObject& thing, actors::PlayerController& player)
{
    const auto foe = thing.Get<actors::ICombatTarget>();
    const auto speaker = thing.GetInChildren<orders::ReplicaController>();
    const auto work = speaker ? thing.GetInChildren<actors::PlayerTargetWork>() : thing.Get<actors::PlayerTargetWork>(); // a trader's goods are a part of the trader
    if (foe && foe->Tag() == actors::CombatTargetTag::Enemy) // an enemy takes the tap, so that it doesn't reach what is behind him
        return true;
    if (work && work->IsSelectable() && actors::HasToolFor(*work))
        player.WorkOn(work);
    else if (work && work->IsSelectable())
        RightControlsView::AskForTool(*work);
    else if (speaker)
        speaker->Answer();
    else
        return false;
    return true;
}
// The thing below the sign (CraftInfoBubble) that covers this point of the canvas.
static Ref<actors::PlayerTargetWork> FindBelowSign(Vector2 place)
{
    for (const Ref<CraftInfoBubble>& sign : FindAll<CraftInfoBubble>())
        if (const SceneObject* point = sign->IsSeenAt(place) ? sign.Object().Get<ui::InworldTransformFollower>()->Target() : nullptr; point && point->Parent())
            return point->Parent()->GetInChildren<actors::PlayerTargetWork>();
    return nullptr;
}
// What the tap may mean, the most likely first: the thing below a touched sign, then what lies exactly below the finger, then what lies close to it.
static std::vector<Ref<SceneObject>> FindTouched(const Pointer& pointer, const Camera& camera)
{
    std::vector<Ref<SceneObject>> touched;
    if (const Ref<actors::PlayerTargetWork> thing = FindBelowSign(pointer.position))
        touched.push_back(thing.Object());
    for (const float metres : {0.01f, 0.4f})
    {
        std::vector<RayHit> hits = SphereCastAll(camera.RayThrough(pointer.screen), metres);
        std::ranges::sort(hits, {}, &RayHit::distance);
        for (const RayHit& hit : hits)
            touched.push_back(hit.collider.Object());
    }
    return touched;
}
// Whether nothing else lies under the finger. The stick's area takes taps, too, and reaches over the task's text.
static bool IsForTheWorld(const Pointer& pointer)
{
    return std::ranges::all_of(WidgetsUnder(pointer.screen), [](Rect* widget) { return bool(Above<WorldTap>(&widget->Object())); });
}
void WorldTap::OnPointerUp(Pointer& pointer)
{
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    const Ref<Camera> camera = Camera::Main();
    if (pointer.isDragging || !pointer.target || !camera || !player || !player->CanSearchForTarget() || !ui::WindowsManager::IsActive<GameWindowController>())
        return;
    if (const Ref<core::InputManager> input = core::Game().InputManager; input && (input->IsWorkButtonPressed || input->IsAttackButtonPressed))
        return;                                          // another finger holds a button
    if (!IsForTheWorld(pointer))
        return;
    for (const Ref<SceneObject>& thing : FindTouched(pointer, *camera))
        if (TryToUse(*thing, *player))
            return;
}

}
