/*
 * Shows the player's coins in two forms, a panel whose button opens the shop and a bare label.
 * Both get their number from FollowMoney, which hands out a trigger for later changes, and give
 * that trigger back through Leave. Show and Hide frame the subscription of the panel, Enabled and
 * Disabled that of MoneyUI.
 */
#include "game/windows/panels/CurrencyPanelController.h"
#include "game/core/Dependency.h"
#include "game/shop/Store.h"
#include "game/windows/shop/ShopWindowController.h"

namespace windows {

using shop::MerchantInventory;
using shop::MerchantProduct;
using shop::Store;
using ui::InterfaceController;

COMPONENT(CurrencyPanelView, labelCurrency, btnCurrency)
COMPONENT(CurrencyPanelController, view)
COMPONENT(MoneyUI, labelCount)

// Calls the handler at once with the player's coins, and again whenever they change.
static std::shared_ptr<MerchantInventory::Trigger> FollowMoney(Handler<const MerchantProduct&, int> onValueChange)
{
    Ref<Store> store = core::Dependency::Get<Store>();
    // Without a Store the handler still runs, with an empty product and 0, so the label gets a
    // value; the returned trigger is then null.
    onValueChange(store ? store->MoneyProduct() : MerchantProduct(), store ? store->MoneyCount() : 0);
    return store ? store->Inventory().AddTrigger(store->MoneyProduct(), onValueChange) : nullptr;
}
static void Leave(std::shared_ptr<MerchantInventory::Trigger>& trigger)
{
    // The Store is looked up again because it may be gone by now; the trigger is dropped in either
    // case.
    if (Ref<Store> store = core::Dependency::Get<Store>())
        store->Inventory().RemoveTrigger(trigger);
    trigger = nullptr;
}

void CurrencyPanelController::Show() { _trigger = FollowMoney({this, &CurrencyPanelController::OnValueChange}); }
void CurrencyPanelController::Subscribe() { view->Subscribe({this, &CurrencyPanelController::OnCurrencyClick}); }
void CurrencyPanelController::Hide()
{
    InterfaceController::Hide();
    Leave(_trigger);
}
void CurrencyPanelController::OnValueChange(const MerchantProduct&, int value) { view->SetCurrency(ToText(value)); }
void CurrencyPanelController::OnCurrencyClick()
{
    ShopWindowController::OpenOn(ShopPanel::Money);
}

void MoneyUI::Enabled() { _trigger = FollowMoney({this, &MoneyUI::OnValueChange}); }
void MoneyUI::Disabled() { Leave(_trigger); }
void MoneyUI::OnValueChange(const MerchantProduct&, int value) { labelCount->SetText(ToText(value)); }

}
