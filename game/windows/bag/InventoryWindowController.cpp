/*
 * Runs the bag window by handing each step to the two frames, before the base class when showing
 * or hiding and after it when subscribing.
 */
#include "game/windows/bag/InventoryWindowController.h"

namespace windows {

COMPONENT(InventoryWindowView, screenId, inventory, info, btnClose)
WINDOW(InventoryWindowController)

void InventoryWindowController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->inventory->Subscribe();
    view->info->Subscribe();
    view->btnClose->Subscribe(ui::GoBack);
}
void InventoryWindowController::Show(bool playAnimation, Handler<> onComplete)
{
    // Both frames are opened before either is shown, as Open binds the bags' containers.
    view->inventory->Open();
    view->info->Open();
    view->inventory->Show();
    view->info->Show();
    AbstractWindowController::Show(playAnimation, onComplete);
}
void InventoryWindowController::Hide(bool playAnimation, Handler<> onComplete)
{
    Inventory::LetGo();
    view->inventory->Hide();
    view->info->Hide();
    AbstractWindowController::Hide(playAnimation, onComplete);
}

}
