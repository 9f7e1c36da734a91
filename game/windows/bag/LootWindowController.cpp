/*
 * Shows a container beside the player's bags and passes the steps of the window's life on to both
 * frames. Show opens the two frames before it shows either, and the loot frame works on the config
 * kept here, so a switch to another box also changes what GetOpenParams reports.
 */
#include "game/windows/bag/LootWindowController.h"
#include "game/world/Here.h"

namespace windows {

COMPONENT(LootWindowView, screenId, inventory, loot, btnClose)
WINDOW(LootWindowController)

void LootWindowController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->inventory->Subscribe();
    view->loot->Subscribe();
    view->btnClose->Subscribe(ui::GoBack);
}
void LootWindowController::Show(bool playAnimation, Handler<> onComplete)
{
    view->inventory->Open();
    view->loot->Open(_config, ui::GoBack);
    view->inventory->Show();
    view->loot->Show();
    AbstractWindowController::Show(playAnimation, onComplete);
}
void LootWindowController::Hide(bool playAnimation, Handler<> onComplete)
{
    Inventory::LetGo();
    view->inventory->Hide();
    view->loot->Hide();
    AbstractWindowController::Hide(playAnimation, onComplete);
}
void LootWindowController::Close()
{
    AbstractWindowController::Close();
    // The loot frame got ui::GoBack as its finish handler, so the config's own OnLootFinish runs
    // here, after the base class has closed the window.
    _config.OnLootFinish();
}
core::ParameterMap LootWindowController::GetOpenParams() const
{
    const std::string place = world::SceneNameHere();
    // Without a container the same keys are still sent, with zeros.
    if (!_config.Container)
        return {{"container", ""}, {"size", 0}, {"cells", 0}, {"location", place}};
    return {{"container", _config.Container->NameKey}, {"size", _config.Container->Size()}, {"cells", _config.Container->FilledCellsCount()}, {"location", place}};
}

}
