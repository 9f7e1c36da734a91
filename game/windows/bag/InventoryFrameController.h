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
    // Those that need a chosen thing: as SimpleButton::SetWhyNot.
    void SetButtons(const char* whyNotUse, const char* whyNotSplit, const char* whyNotDelete);
    // Says what is chosen, and what using it means; nothing when there is none.
    void Describe(const player::ItemPtr& item, bool isWorn);
    // Another one is worn now, or none.
    void RefreshBackpack(Ref<player::ContainerModel> container) { backpackContainer->SwitchContainer(container); }
    void RefreshBelt(Ref<player::ContainerModel> container) { beltContainer->SwitchContainer(container); }

    Ref<EnergyPanelController> energyPanel;
    Ref<CurrencyPanelController> currencyPanel;
    Ref<ui::SimpleButton> btnEnergy, btnCurrency, btnSort, btnUse, btnSplit, btnDelete;
    Ref<BaseContainerComponent> pocketContainer, backpackContainer, beltContainer;
    Ref<Label> labelChosen, labelNumbers, labelAbout;            // its name, what it can do, and what it is
    Ref<Label> labelUse;

private:
    std::array<Ref<BaseContainerComponent>, 3> Containers() const { return {pocketContainer, backpackContainer, beltContainer}; }
};

// What the player carries, and what can be done with it: the left half of all windows with things.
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

    bool _isSortOrder = false;                                   // ascending; every sort turns it round
    Ref<BaseCellComponent> _selected;
    player::ItemPtr toDelete;                                    // the player was asked about it
    Ref<player::ContainerModel> deleteFrom;
};

}
