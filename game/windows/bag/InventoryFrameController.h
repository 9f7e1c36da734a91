#pragma once
#include "game/windows/cells/BaseContainerComponent.h"
#include "game/windows/panels/CurrencyPanelController.h"
#include "game/windows/panels/EnergyPanelController.h"

namespace player { enum class EquipmentSlot; }

namespace windows {

class InventoryFrameView : public ui::InterfaceComponent
{
public:
    void Open();
    void Show();
    void Subscribe(Handler<> onEnergy, Handler<> onCurrency, Handler<> onSort, Handler<> onUse, Handler<> onSplit, Handler<> onDelete);
    void Hide() override;
    void Unsubscribe() override;
    void Release() override;
    // Enables or disables the buttons that need a selected item. The keys are those of SimpleButton::SetWhyNot.
    void SetButtons(const char* whyNotUse, const char* whyNotSplit, const char* whyNotDelete);
    // Shows the name and description of the selected item, and what the use button does with it. Without an item they are empty.
    void Describe(const player::ItemPtr& item, bool isWorn);
    // To be called when the player wears another backpack or belt, or none.
    void RefreshBackpack(Ref<player::ContainerModel> container) { backpackContainer->SwitchContainer(container); }
    void RefreshBelt(Ref<player::ContainerModel> container) { beltContainer->SwitchContainer(container); }

    Ref<EnergyPanelController> energyPanel;
    Ref<CurrencyPanelController> currencyPanel;
    Ref<ui::SimpleButton> btnEnergy, btnCurrency, btnSort, btnUse, btnSplit, btnDelete;
    Ref<BaseContainerComponent> pocketContainer, backpackContainer, beltContainer;
    Ref<Label> labelChosen, labelNumbers, labelAbout;            // name, values and description of the selected item
    Ref<Label> labelUse;

private:
    std::array<Ref<BaseContainerComponent>, 3> Containers() const { return {pocketContainer, backpackContainer, beltContainer}; }
};

// The player's bags, and buttons for what is in them: the left half of all windows with containers.
class InventoryFrameController : public ui::InterfaceController<InventoryFrameView>
{
public:
    void Open() { view->Open(); }
    void Show() override;
    void Subscribe() override;
    void Hide() override;

private:
    void OnItemSelect(Ref<BaseCellComponent> cell);
    void OnEquipmentChange(player::EquipmentSlot slot, player::InventoryItem& item);
    void OnEnergyClick();
    void OnCurrencyClick();
    void OnSortClick();
    void OnUseClick();
    void OnSplitClick();
    void OnDeleteClick();
    void Delete();

    bool _isSortOrder = false;                                   // true: ascending; changes with every sort
    Ref<BaseCellComponent> _selected;
    player::ItemPtr toDelete;                                    // the item that the player was asked about
    Ref<player::ContainerModel> deleteFrom;
};

}
