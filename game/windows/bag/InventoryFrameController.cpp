/*
 * Shows the player's bags and acts on the selected item. The selection is shared through
 * windows::Inventory; its event reaches OnItemSelect, which fills in the texts and gives each
 * button either null or the key of a reason why it can't be used. Clicks then work on the cell
 * kept in _selected, and drop or refresh the selection afterwards. Open binds the containers, Show
 * starts listening and Hide stops it. Deleting takes two steps, as the player has to confirm it in
 * a popup first.
 */
#include "game/windows/bag/InventoryFrameController.h"
#include "engine/base/Text.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/ColorPresets.h"
#include "game/places/GeneralStageManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/SimpleItems.h"
#include "game/player/items/UsableItems.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/questions/SimpleDoublePopupController.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/bag/StackSplitPopupController.h"
#include "game/windows/shop/ShopWindowController.h"
#include "game/windows/things/ItemDescriptionHelper.h"

namespace windows {

using namespace player;
using ui::SimpleDoublePopupController;
using ui::WindowsManager;
namespace Tell = services::AnalyticsHelper::Inventory;

// Calls AddKit during static initialisation; the comma operator supplies a value for the constant
// that carries the call.
static const bool added = (AddKit("/windows/bag"), true);
COMPONENT(InventoryFrameView, labelChosen, labelNumbers, labelAbout, labelUse, energyPanel, currencyPanel, btnEnergy, btnCurrency, btnSort, btnUse, btnSplit, btnDelete, pocketContainer, backpackContainer, beltContainer)
COMPONENT(InventoryFrameController, view)

static constexpr const char* ChooseFirst = "notify.ui.choose_thing";
static player::Inventory& Things() { return The<PlayerManager>().Inventory(); }

// ---------------------------------------------------------------- the view

void InventoryFrameView::Open()
{
    // Binds what is worn at this moment. When the player changes backpack or belt later,
    // OnEquipmentChange passes the new container on.
    pocketContainer->Initialize(Things().Pockets());
    backpackContainer->Initialize(Things().Backpack());
    beltContainer->Initialize(Things().Belt());
    energyPanel->Open();
    currencyPanel->Open();
}
void InventoryFrameView::Show()
{
    energyPanel->Show();
    currencyPanel->Show();
    for (const Ref<BaseContainerComponent>& container : Containers())
        container->Show();
}
// The buttons of the two panels belong to this window, so that analytics know from where the shop was opened.
void InventoryFrameView::Subscribe(Handler<> onEnergy, Handler<> onCurrency, Handler<> onSort, Handler<> onUse, Handler<> onSplit, Handler<> onDelete)
{
    btnEnergy->Subscribe(onEnergy);
    btnCurrency->Subscribe(onCurrency);
    btnSort->Subscribe(onSort);
    btnUse->Subscribe(onUse);
    btnSplit->Subscribe(onSplit);
    btnDelete->Subscribe(onDelete);
    for (const Ref<BaseContainerComponent>& container : Containers())
        container->Subscribe();
}
void InventoryFrameView::Hide()
{
    energyPanel->Hide();
    currencyPanel->Hide();
    for (const Ref<BaseContainerComponent>& container : Containers())
        container->Hide();
    // Puts the item buttons back to asking for a choice, so that they don't keep the reasons found
    // for the last item.
    SetButtons(ChooseFirst, ChooseFirst, ChooseFirst);
}
void InventoryFrameView::Unsubscribe()
{
    for (const Ref<ui::SimpleButton>& button : {btnEnergy, btnCurrency, btnSort, btnUse, btnSplit, btnDelete})
        button->UnsubscribeAll();
    for (const Ref<BaseContainerComponent>& container : Containers())
        container->Unsubscribe();
}
void InventoryFrameView::Release()
{
    energyPanel->Release();
    currencyPanel->Release();
}
// Backpacks and belts count as clothing too, since they are put on and taken off.
static bool IsClothing(const ItemAsset& asset) { return dynamic_cast<const EquipmentItemAsset*>(&asset) || dynamic_cast<const ContainerItemAsset*>(&asset); }

void InventoryFrameView::Describe(const ItemPtr& item, bool isWorn)
{
    // Set before the early return, so the button has its ordinary text also when no item is
    // selected.
    labelUse->Say("window.inventory.use");
    if (!item || item->IsEmpty())
    {
        for (const Ref<Label>& label : {labelChosen, labelNumbers, labelAbout})
            label->SetText("");
        return;
    }
    const ItemAsset& asset = item->ItemAsset();
    labelChosen->SetText(asset.GetLocalizedName());
    labelChosen->SetColor(core::Game().Presets().ColorPresets->GetRarityColor(asset.GetRarity()));
    labelNumbers->SetText(ItemDescriptionHelper::GetItemParameters(*asset.GetModel(), "A7B0B3"));
    labelAbout->SetText(asset.GetLocalizedDescription());
    // Clothing is tested first because it has its own pair of texts. Other things in the equipment
    // are put away, and anything else keeps the text set at the top.
    if (IsClothing(asset))
        labelUse->Say(isWorn ? "window.inventory.take_off" : "window.inventory.put_on");
    else if (isWorn)
        labelUse->Say("window.inventory.put_away");
}
void InventoryFrameView::SetButtons(const char* whyNotUse, const char* whyNotSplit, const char* whyNotDelete)
{
    btnUse->SetWhyNot(whyNotUse);
    btnSplit->SetWhyNot(whyNotSplit);
    btnDelete->SetWhyNot(whyNotDelete);
}

// ---------------------------------------------------------------- shown and hidden

void InventoryFrameController::Show()
{
    view->Show();
    windows::Inventory::OnItemSelect.Add(this, &InventoryFrameController::OnItemSelect);
    Things().Equipment().OnEquipmentChangedEvent.Add(this, &InventoryFrameController::OnEquipmentChange);
    // Takes over a selection made before the listener was added. If there is none, this clears the
    // texts and blocks the item buttons.
    OnItemSelect(windows::Inventory::Selected());
}
void InventoryFrameController::Subscribe()
{
    using Me = InventoryFrameController;
    view->Subscribe({this, &Me::OnEnergyClick}, {this, &Me::OnCurrencyClick}, {this, &Me::OnSortClick}, {this, &Me::OnUseClick}, {this, &Me::OnSplitClick}, {this, &Me::OnDeleteClick});
}
void InventoryFrameController::Hide()
{
    windows::Inventory::OnItemSelect.Remove(this, &InventoryFrameController::OnItemSelect);
    Things().Equipment().OnEquipmentChangedEvent.Remove(this, &InventoryFrameController::OnEquipmentChange);
    InterfaceController::Hide();
}
void InventoryFrameController::OnEquipmentChange(EquipmentSlot slot, InventoryItem& item)
{
    if (slot == EquipmentSlot::Belt)
        view->RefreshBelt(Things().Belt());
    if (slot == EquipmentSlot::Backpack)
        view->RefreshBackpack(Things().Backpack());
    // Items are compared by address, so the selection is dropped only if its cell holds the very
    // item of the event, not one of the same kind. The same goes for dragging below.
    if (windows::Inventory::Selected() && windows::Inventory::Selected()->GetItem().get() == &item)
        windows::Inventory::SetSelected(nullptr);
    if (windows::Inventory::Dragged() && windows::Inventory::Dragged()->GetItem().get() == &item)
        windows::Inventory::SetDragged(nullptr);
}

// ---------------------------------------------------------------- what can be done with the selected item

static bool HasThingsInIt(const ItemPtr& item)
{
    // The cast gives null for a missing item as well as for one that can't hold others, so both
    // count as having nothing inside.
    auto* pack = dynamic_cast<ContainerInventoryItem*>(item.get());
    return pack && pack->Container && !pack->Container->IsEmpty();
}

// The key of a text that says why an item can't be used, put on or taken off; empty when it can. A backpack or belt that isn't empty can only be replaced by a larger one.
static const char* WhyNotUsed(const ItemPtr& item, const Ref<ContainerModel>& container)
{
    constexpr const char *NoRoom = "notify.ui.no_space", *NotEmpty = "notify.building.destroy.blocked_by_items";
    // The item must not be null here; OnItemSelect sorts out missing and empty items before it
    // asks.
    const ItemAsset& asset = item->ItemAsset();
    const bool isWorn = container.Get() == &Things().Equipment();
    if (auto* pack = dynamic_cast<const ContainerItemAsset*>(&asset))
    {
        const ItemPtr worn = Things().Equipment()[pack->EquipmentSlot()];
        if (!worn)                                       // it can't be worn
            return "notify.ui.cant.use";
        auto* wornPack = dynamic_cast<const ContainerItemAsset*>(&worn->ItemAsset());
        // With things in a worn pack of 12 cells, one of 8 or 12 is refused and one of 16 is
        // accepted. A worn pack is compared with itself, so the sizes are equal and it can't be
        // taken off until it is empty.
        if (wornPack && HasThingsInIt(worn) && wornPack->CellsCount() >= pack->CellsCount())
            return isWorn ? NotEmpty : "notify.ui.smaller_pack";
        // A pack of another kind can take the place of the worn one at once. If the same kind is
        // worn, which includes taking it off, a free cell is needed.
        return wornPack != pack || Things().GetFreeCell(asset, true).Container ? nullptr : NoRoom;
    }
    // Things that can't be equipped depend on being usable; ammunition gets a text of its own.
    if (!asset.IsEquipable())
        return asset.IsUsable() ? nullptr : dynamic_cast<const AmmoItemAsset*>(&asset) ? "notify.ui.cant.use_ammo" : "notify.ui.cant.use";
    // Taking something off needs space for its whole amount. The variable room is declared only
    // because the call requires it.
    if (int room; isWorn)
        return Things().IsSpaceContains(asset, item->Amount(), room, false, true) ? nullptr : NoRoom;
    // Things in a Corp or Refillable container have to be taken into the bags before they can be
    // put on.
    return container->Type() != ContainerType::Corp && container->Type() != ContainerType::Refillable ? nullptr : "notify.ui.take_first";
}
// A single piece can't be split, even if its kind is stackable.
static bool IsItemSplit(const ItemPtr& item) { return item && item->ItemAsset().IsStackable() && item->Amount() > 1; }

void InventoryFrameController::OnItemSelect(Ref<BaseCellComponent> cell)
{
    _selected = cell;
    ItemPtr item = cell ? cell->GetItem() : nullptr;
    Ref<ContainerModel> container = cell ? cell->GetContainer() : nullptr;
    view->Describe(item, container && container.Get() == &Things().Equipment());
    // A Collectable container blocks all three item buttons, while a Refillable one only rules out
    // splitting: a stack of 5 there can't be split, but the same stack in the pockets can.
    bool isOrder = container && container->Type() == ContainerType::Collectable, refills = container && container->Type() == ContainerType::Refillable;
    if (isOrder || !item || item->IsEmpty())
        return view->SetButtons(ChooseFirst, ChooseFirst, ChooseFirst);
    view->SetButtons(WhyNotUsed(item, container), !refills && IsItemSplit(item) ? nullptr : "notify.ui.cant.split",
                     HasThingsInIt(item) ? "notify.building.destroy.blocked_by_items" : nullptr);
}

void InventoryFrameController::OnUseClick()
{
    ItemPtr item = _selected ? _selected->GetItem() : nullptr;
    if (!item)
        return;
    const ItemAsset& asset = item->ItemAsset();                  // kept, because the cell may hold another item afterwards
    // The use comes first and its result decides on the report, so a failed use isn't counted.
    // Putting on something that isn't usable isn't counted either.
    if (_selected->OnButtonUse() && asset.IsUsable())
        Tell::item_use(asset.GetElementName(), false, "inventory");
    item = _selected ? _selected->GetItem() : nullptr;           // none when a trap was placed: that closes the window
    // If the cell still holds something, such as 2 pieces left of 3 or a thing that was swapped
    // in, it stays selected and its texts and buttons are worked out again.
    if (item && !item->IsEmpty())
        return OnItemSelect(_selected);
    windows::Inventory::LetGo();
    // Clears the texts and buttons directly, whether or not LetGo has already led to a call of
    // this method.
    OnItemSelect(nullptr);
}

void InventoryFrameController::OnSplitClick()
{
    if (!_selected || !IsItemSplit(_selected->GetItem()))
        return;
    // The stage is null when another kind of stage is running; automatic work is then left alone.
    if (Ref<places::GeneralStageManager> stage = core::Game().GetStage<places::GeneralStageManager>())
        stage->ChangePlayerAutoWorkMode(false);
    // The popup receives the cell index and the container, not the item itself.
    WindowsManager::Open<StackSplitPopupController>(StackSplitPopupController::Config{_selected->GetCellIndex(), _selected->GetContainer()}, true);
}

void InventoryFrameController::OnDeleteClick()
{
    // Kept in fields because the answer arrives later, through Delete, when another cell may be
    // selected.
    toDelete = _selected ? _selected->GetItem() : nullptr;
    if (!toDelete)
        return;
    deleteFrom = _selected->GetContainer();
    SimpleDoublePopupController::Config question{.TitleText = "window.confirmation.title.delete_item", .DescriptionText = "window.confirmation.message.delete_item",
                                                 .YesText = "window.confirmation.button.yes", .NoText = "window.confirmation.button.no"};
    question.Subject = toDelete->ItemAsset().GetLocalizedName();
    // A single piece is asked about by name alone; for a stack of 5 the localized pattern joins
    // the 5 and the name.
    if (toDelete->Amount() > 1)
        question.Subject = Format(ui::Localization::Get("notify.ui.item"), toDelete->Amount(), question.Subject);
    question.OnYesClick = {this, &InventoryFrameController::Delete};
    question.OnNoClick = windows::Inventory::LetGo;
    WindowsManager::Open<SimpleDoublePopupController>(question, true);
}
// Looks for the item again: the trolley may have come back meanwhile, and its items have other cells then.
void InventoryFrameController::Delete()
{
    // Moves the pointer out of the field, so that toDelete doesn't hold on to the item after it is
    // destroyed.
    ItemPtr item = std::exchange(toDelete, nullptr);
    // Searches by identity, not by kind or amount, so an equal stack in another cell is spared. If
    // the item has left the container, nothing is deleted.
    for (int cell = 0; deleteFrom && cell < deleteFrom->Size(); cell++)
        if ((*deleteFrom)[cell] == item)
        {
            // Reported before the item is destroyed, while its name and amount can still be read.
            Tell::item_delete(item->ItemAsset().GetElementName(), item->Amount());
            deleteFrom->DestroyItem(cell);
            break;
        }
    windows::Inventory::LetGo();
}

// ---------------------------------------------------------------- the other buttons

void InventoryFrameController::OnSortClick()
{
    // Sorting gives items other cells, so the selection has to go first.
    windows::Inventory::LetGo();
    Things().Sort(_isSortOrder);
    // The first click passes false, the second true, and so on in turn.
    _isSortOrder = !_isSortOrder;
}
// Energy leads to the Resources panel of the shop and currency to Money, each with its own
// analytics event.
void InventoryFrameController::OnEnergyClick()
{
    ShopWindowController::OpenOn(ShopPanel::Resources);
    Tell::inventory_energy();
}
void InventoryFrameController::OnCurrencyClick()
{
    ShopWindowController::OpenOn(ShopPanel::Money);
    Tell::inventory_money();
}

}
