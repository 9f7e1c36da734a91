#include "game/windows/hud/TouchedThings.h"
#include "engine/frame/Clock.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "game/actors/PlayerController.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/CurrentGame.h"
#include "game/interaction/building/Furniture.h"
#include "game/player/items/BuildingAsset.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/windows/hud/RightControlsView.h"

namespace windows {

COMPONENT(TouchedThings)

static void Describe(const Ray& ray)
{
    const RayHit hit = Raycast(ray, Far, core::Game().FindTerrainLayerMask());
    const Ref<interaction::BrickFurniture> piece = hit ? hit.collider.Object().GetInParents<interaction::BrickFurniture>() : nullptr;
    if (piece && piece->Asset && !piece.Object().GetInChildren<actors::PlayerTargetWork>(true))
        ui::NotificationHelper::PushInfoUI(piece->Asset->GetDescriptionKey());
}
void TouchedThings::OnPointerUp(Pointer& pointer)
{
    constexpr double Short = 0.4;                        // seconds
    auto* game = dynamic_cast<GameWindowController*>(ui::WindowsManager::GetCurrentWindow().Get());
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    const Ref<Camera> camera = Camera::Main();
    if (!game || !player || !camera || pointer.isDragging || UnscaledTime() - pointer.since >= Short)
        return;
    const Ray ray = camera->RayThrough(pointer.screen);
    if (player->PointAt(ray))
        game->GetView().Get<GameWindowView>()->rightControlsView->Work(pointer);
    else
        Describe(ray);
}

}
