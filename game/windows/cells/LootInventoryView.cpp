/*
 * Connects a container's cells and its three buttons to the handlers of a window. Subscribe() and
 * Unsubscribe() belong together, and cover the buttons as well as the container.
 */
#include "game/windows/cells/LootInventoryView.h"

namespace windows {

using ui::SimpleButton;

COMPONENT(LootInventoryView, scrollLoot, labelLootContainerName, container, btnTakeAll, btnGiveAll, btnSort)

void LootInventoryView::Show()
{
    // Set each time, so that the place scrolled to before isn't kept.
    scrollLoot->SetPosition({0, 1});
    container->Show();
}
void LootInventoryView::Subscribe(Handler<> onTakeAllClick, Handler<> onGiveAllClick, Handler<> onSortClick)
{
    btnTakeAll->Subscribe(onTakeAllClick);
    btnGiveAll->Subscribe(onGiveAllClick);
    btnSort->Subscribe(onSortClick);
    container->Subscribe();
}
void LootInventoryView::Unsubscribe()
{
    for (const Ref<SimpleButton>& button : {btnTakeAll, btnGiveAll, btnSort})
        button->UnsubscribeAll();
    container->Unsubscribe();
}
void LootInventoryView::SetInteractable(bool takeAll, bool giveAll)
{
    btnTakeAll->SetInteractable(takeAll);
    btnGiveAll->SetInteractable(giveAll);
}

}
