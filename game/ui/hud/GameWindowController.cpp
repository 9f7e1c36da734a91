/*
 * Registers the stick area and the buttons with the input manager before the window is shown, and
 * leaves the current stage when the map button is clicked.
 */
#include "game/ui/hud/GameWindowController.h"
#include "game/core/GameEngine.h"
#include "game/core/input/InputManager.h"
#include "game/world/GeneralStageManager.h"

namespace ui {

COMPONENT(GameWindowView, screenId, stickArea, buttons, btnMap)
WINDOW(GameWindowController)

static core::GameEngine& Game() { return *core::GameEngine::Instance(); }

void GameWindowController::Show(bool playAnimation, Handler<> onComplete)
{
    Game().Dependency().InputManager->RegisterGameRaycasters({view->stickArea, view->buttons});
    AbstractWindowController::Show(playAnimation, onComplete);
}
void GameWindowController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->btnMap->Subscribe({this, &GameWindowController::OnMapClick});
}
void GameWindowController::OnMapClick()
{
    // In a stage that is no GeneralStageManager the reference is empty, and the click does
    // nothing.
    if (Ref<world::GeneralStageManager> stage = Game().GetStage<world::GeneralStageManager>())
        stage->OnStageExit();
}

}
