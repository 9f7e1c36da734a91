/*
 * Shows the player's mail as a scrolling list in the shop. Refresh takes the mail into `items`,
 * orders it and tells the adapter how many rows there are. For a row, GenerateModel turns an index
 * into `items` into a model, and StorageView draws that model. A click on either button of a row
 * goes back through the model's handler with the item itself, so the row doesn't decide what
 * happens to it.
 */
#include "game/windows/shop/StoragePanelView.h"
#include "game/config/balance/Item.h"
#include "game/core/CurrentGame.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemAsset.h"

namespace windows {

using config::SpecialModel;
using player::ItemPtr;

COMPONENT(StorageView, preview, labelName, labelNoSpace, btnGet, btnOpen)
COMPONENT(ShopStorageItemView, row)
COMPONENT(StorageScrollAdapter)
COMPONENT(StoragePanelView, scroll, labelDescription)

void StorageView::SetModel(StorageModel& model)
{
    item = model.Item;
    onGetClick = model.OnGetClick;
    preview->Set(player::Ingredient{&item->ItemAsset(), item->Amount()}, true);
    labelName->SetText(item->ItemAsset().GetLocalizedName());
    auto* special = dynamic_cast<const SpecialModel*>(item->ItemAsset().GetModel());
    bool isBox = special && special->specialType == config::SpecialTypes::Lootbox;
    // A lootbox has only the open button and never complains about space. Any other special item
    // has neither button, a plain one has the get button.
    btnOpen->SetActive(isBox);
    btnGet->SetActive(!special);
    labelNoSpace->SetActive(!model.HasSpace && !isBox);
    // A row can be given another model later. Without the clearing, one click would then call the
    // handler several times.
    for (const Ref<ui::SimpleButton>& button : {btnGet, btnOpen})
    {
        button->UnsubscribeAll();
        button->Subscribe({this, &StorageView::OnGetClick});
    }
    btnGet->SetInteractable(model.HasSpace);
}

void ShopStorageItemView::Set(StorageModel model)
{
    Object().SetActive(true);
    row->SetModel(model);
}
void ShopStorageItemView::Release()
{
    row->Hide();
    UIPoolObject::Release();
}

void StoragePanelView::Show()
{
    SetActive(true);
    scroll->Initialize({this, &StoragePanelView::GenerateModel});
    Refresh();
}
void StoragePanelView::Refresh()
{
    const float offset = scroll->Offset();
    items = core::Game().Inventory->Mail().GetItems();
    std::reverse(items.begin(), items.end());
    // The partition is stable, so both groups stay newest first: mail [a, box, b] is reversed to
    // [b, box, a] and ends as [box, b, a].
    std::stable_partition(items.begin(), items.end(), [](const ItemPtr& item) { return item->ItemAsset().GetModel()->baseType == config::ElementTypes::None; });
    labelDescription->SetActive(items.empty());
    scroll->ResetData(int(items.size()));
    scroll->ScrollBy(offset);
}
std::shared_ptr<StorageModel> StoragePanelView::GenerateModel(int index)
{
    const ItemPtr& item = items.at(size_t(index));
    return std::make_shared<StorageModel>(StorageModel{item, core::Game().Inventory->IsFreeSpaceContains(item->ItemAsset()), onGetClick});
}

}
