#include "game/windows/hud/GameWindowController.h"
#include "game/actors/PlayerController.h"
#include "game/core/CurrentGame.h"
#include "game/core/input/InputManager.h"
#include "game/world/GeneralStageManager.h"

namespace windows {

using core::Game;

COMPONENT(GameWindowView, screenId, stickArea, buttons, btnMap, btnCrouch)
WINDOW(GameWindowController)

void GameWindowController::Show(bool playAnimation, Handler<> onComplete)
{
    Game().InputManager->RegisterGameRaycasters({view->stickArea, view->buttons});
    AbstractWindowController::Show(playAnimation, onComplete);
}
void GameWindowController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->btnMap->Subscribe({this, &GameWindowController::OnMapClick});
    view->btnCrouch->Subscribe({this, &GameWindowController::OnCrouchClick});
}
void GameWindowController::OnMapClick()
{
    if (Ref<world::GeneralStageManager> stage = Game().GetStage<world::GeneralStageManager>())
        stage->OnStageExit();
}
void GameWindowController::OnCrouchClick()
{
    if (Ref<actors::PlayerController> player = actors::PlayerController::Current())
        player->SetIsCrouching(!player->IsCrouching());
}

}
