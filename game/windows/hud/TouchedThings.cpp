#include "game/windows/hud/TouchedThings.h"
#include "engine/frame/Clock.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "game/actors/PlayerController.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/CurrentGame.h"
#include "game/interaction/TrapInteractionController.h"
#include "game/interaction/building/Furniture.h"
#include "game/player/items/BuildingAsset.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/hud/FreeRoom.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/windows/hud/RightControlsView.h"

namespace windows {

COMPONENT(TouchedThings)

static bool IsOnTree(const Ray& ray, Vector3 ground)
{
    constexpr float Tall = 4, Wide = 1, Around = 5;      // metres
    return std::ranges::any_of(OverlapSphere(ground, Around), [&](const Ref<Collider>& thing) {
        if (thing.Object().Tag() != "Tree")
            return false;
        const Vector3 foot = thing.Object().Position();
        const float up = std::clamp(ray.At(Dot(foot + Vector3{0, Tall / 2, 0} - ray.origin, ray.direction)).y - foot.y, 0.f, Tall);
        const Vector3 trunk = foot + Vector3{0, up, 0};
        return Distance(trunk, ray.At(Dot(trunk - ray.origin, ray.direction))) < Wide;
    });
}
// What nothing can be done with.
static void Describe(const Ray& ray)
{
    const RayHit hit = Raycast(ray, Far, core::Game().FindTerrainLayerMask());
    const Ref<interaction::BrickFurniture> piece = hit ? hit.collider.Object().GetInParents<interaction::BrickFurniture>() : nullptr;
    if (piece && piece->Asset && !piece.Object().GetInChildren<actors::PlayerTargetWork>(true))
        ui::NotificationHelper::PushInfoUI(piece->Asset->GetDescriptionKey());
    else if (hit && hit.collider.Object().GetInParents<interaction::TrapInteractionController>())
        ui::NotificationHelper::PushInfoUI("notify.ui.trap");
    else if (hit && IsOnTree(ray, hit.point))
        ui::NotificationHelper::PushInfoUI("notify.ui.old_tree");
}
static bool IsOnSomebody(Vector2 touch)
{
    return std::ranges::any_of(WhereFoesAre(), [touch](const Area& foe) { return foe.Contains(touch); });
}
void TouchedThings::OnPointerUp(Pointer& pointer)
{
    constexpr double Short = 0.4;                        // seconds
    auto* game = dynamic_cast<GameWindowController*>(ui::WindowsManager::GetCurrentWindow().Get());
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    const Ref<Camera> camera = Camera::Main();
    if (!game || !player || !camera || pointer.isDragging || UnscaledTime() - pointer.since >= Short || IsOnSomebody(pointer.position))
        return;
    const Ray ray = camera->RayThrough(pointer.screen);
    if (player->PointAt(ray))
        game->GetView().Get<GameWindowView>()->rightControlsView->Work(pointer);
    else
        Describe(ray);
}

}
