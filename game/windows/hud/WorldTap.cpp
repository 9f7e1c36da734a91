#include "game/windows/hud/WorldTap.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "game/actors/PlayerController.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/CurrentGame.h"
#include "game/core/input/InputManager.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/hud/GameWindowController.h"

namespace windows {

COMPONENT(WorldTap)

static bool Answers(const SceneObject& thing, actors::PlayerController& player)
{
    const auto work = thing.Get<actors::PlayerTargetWork>();
    const std::string words = "notify.ui.seen." + thing.Name();
    if (work && work->IsSelectable() && actors::HasToolFor(*work))
        player.WorkOn(work);
    else if (work && work->IsSelectable())
        RightControlsView::AskForTool(*work);
    else if (ui::Localization::Controller()->Has(words))
        ui::NotificationHelper::PushInfoUI(words);
    else
        return false;
    return true;
}
void WorldTap::OnPointerUp(Pointer& pointer)
{
    constexpr float Thumb = 0.4f;                        // metres
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    const Ref<Camera> camera = Camera::Main();
    if (pointer.isDragging || !camera || !player || !player->CanSearchForTarget() || !ui::WindowsManager::IsActive<GameWindowController>())
        return;
    if (const Ref<core::InputManager> input = core::Game().InputManager; input && (input->IsWorkButtonPressed || input->IsAttackButtonPressed))
        return;                                          // another finger holds what he does
    std::vector<RayHit> hits = SphereCastAll(camera->RayThrough(pointer.screen), Thumb);
    std::ranges::sort(hits, {}, &RayHit::distance);
    for (const RayHit& hit : hits)
        if (Answers(hit.collider.Object(), *player))
            return;
}

}
