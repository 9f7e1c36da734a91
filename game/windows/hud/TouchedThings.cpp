#include "game/windows/hud/TouchedThings.h"
#include "engine/frame/Clock.h"
#include "engine/picture/Camera.h"
#include "game/actors/PlayerController.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/windows/hud/RightControlsView.h"

namespace windows {

COMPONENT(TouchedThings)

void TouchedThings::OnPointerUp(Pointer& pointer)
{
    constexpr double Short = 0.4;                        // seconds
    auto* game = dynamic_cast<GameWindowController*>(ui::WindowsManager::GetCurrentWindow().Get());
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    const Ref<Camera> camera = Camera::Main();
    if (game && player && camera && !pointer.isDragging && UnscaledTime() - pointer.since < Short && player->PointAt(camera->RayThrough(pointer.screen)))
        game->GetView().Get<GameWindowView>()->rightControlsView->Work(pointer);
}

}
