/*
 * Puts the refillable container and the player's bags into one window. Show opens both frames with
 * their data before it shows them. Hide settles the container first, then takes the frames down,
 * returns what they borrowed and saves the game.
 */
#include "game/windows/bag/RefillableLootWindowController.h"
#include "game/save/DataBaseManager.h"
#include "game/world/Here.h"

namespace windows {

COMPONENT(RefillableLootWindowView, screenId, inventory, loot, btnClose)
WINDOW(RefillableLootWindowController)

void RefillableLootWindowController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->inventory->Subscribe();
    view->loot->Subscribe();
    view->btnClose->Subscribe(ui::GoBack);
}
void RefillableLootWindowController::Show(bool playAnimation, Handler<> onComplete)
{
    view->inventory->Open();
    view->loot->Open(_config, ui::GoBack);
    view->inventory->Show();
    view->loot->Show();
    AbstractWindowController::Show(playAnimation, onComplete);
}
void RefillableLootWindowController::Hide(bool playAnimation, Handler<> onComplete)
{
    _config.OnLootFinish();                                      // first, since it may remove cells from the trolley
    Inventory::LetGo();
    view->inventory->Hide();
    view->loot->Hide();
    // Hiding alone would keep the preview's pooled items; they go back to the pool here.
    view->inventory->Release();
    view->loot->Release();
    // Saved after OnLootFinish, so that the changes it makes to the container are in the saved
    // data.
    The<save::DataBaseManager>().SaveGameData();
    AbstractWindowController::Hide(playAnimation, onComplete);
}
core::ParameterMap RefillableLootWindowController::GetOpenParams() const
{
    const Ref<player::ContainerModel>& box = _config.Container;
    // The name comes from the config, so it is reported even without a container, where both
    // counts are 0.
    return {{"container", _config.Name}, {"size", box ? box->Size() : 0}, {"cells", box ? box->FilledCellsCount() : 0}, {"location", world::SceneNameHere()}};
}

}
