#include "game/windows/shop/ShopWindowController.h"
#include "game/config/balance/Item.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/times/TimeManager.h"
#include "game/core/tools/SrvLogger.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemAsset.h"
#include "game/save/DataBaseManager.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/shop/CalendarReward.h"
#include "game/shop/Store.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/shop/LootboxWindowController.h"

namespace windows {

namespace Tell = services::AnalyticsHelper::Store;
using shop::CalendarReward;
using shop::LootboxSettings;
using ui::NotificationHelper;

COMPONENT(ShopWindowView, screenId, energyPanel, currencyPanel, calendar, storage, btnClose, categories, storageToggle, panels)
WINDOW(ShopWindowController)

static player::Inventory& Things() { return *core::Game().Inventory; }

// ---------------------------------------------------------------- the view

void ShopWindowView::Open()
{
    for (const Ref<BaseShopPanel>& panel : panels)
        panel->Open();
    energyPanel->Open();
    currencyPanel->Open();
}
void ShopWindowView::Show()
{
    energyPanel->Hide();                                 // the window can be shown again without having been hidden
    currencyPanel->Hide();
    energyPanel->Show();
    currencyPanel->Show();
}
void ShopWindowView::Hide()
{
    if (active)
        active->Hide();
    active = nullptr;
    energyPanel->Hide();
    currencyPanel->Hide();
}
void ShopWindowView::Release()
{
    for (const Ref<BaseShopPanel>& panel : panels)
        panel->Release();
    energyPanel->Release();
    currencyPanel->Release();
}
void ShopWindowView::Unsubscribe()
{
    btnClose->UnsubscribeAll();
    for (const Ref<ShopToggle>& toggle : categories)
        toggle->UnsubscribeAll();
    if (active)
        active->Unsubscribe();
    energyPanel->Unsubscribe();
    currencyPanel->Unsubscribe();
}

void ShopWindowView::ShowPanel(ShopPanel wanted)
{
    auto target = std::find_if(panels.begin(), panels.end(), [&](const Ref<BaseShopPanel>& panel) { return panel->Panel() == wanted; });
    if (target == panels.end() || *target == active)
        return;
    if (active)
    {
        active->Unsubscribe();
        active->Hide();
    }
    active = *target;
    active->Show();
    Listen();
}
void ShopWindowView::Listen()
{
    if (auto* cells = dynamic_cast<ShopPanelView*>(active.Get()))
    {
        cells->onGet = onGet;
        cells->onFail = onFail;
    }
    calendar->onGetReward = onCalendarGet;
    active->Subscribe();
}
void ShopWindowView::SelectPanel(ShopPanel panel)
{
    for (const Ref<ShopToggle>& toggle : categories)
        if (toggle->panelGroup == panel)
            toggle->GetToggle().SetOnQuietly(true);
}
void ShopWindowView::Refresh()
{
    if (!active)
        return;
    active->Unsubscribe();
    active->Hide();
    active->Show();
    Listen();
}
void ShopWindowView::RefreshStorage()
{
    if (active && active->Panel() == ShopPanel::Storage)
        storage->Refresh();
}
void ShopWindowView::RefreshCalendarCounter(int count)
{
    for (const Ref<ShopToggle>& toggle : categories)
        if (toggle->panelGroup == ShopPanel::Calendar)
            return toggle->SetNotificationCount(count);
}

// ---------------------------------------------------------------- shown and hidden

void ShopWindowController::OpenOn(ShopPanel panel)
{
    if (auto* shop = dynamic_cast<ShopWindowController*>(ui::WindowsManager::GetCurrentWindow().Get()))
        shop->SetPanel(panel);
    else
        ui::WindowsManager::Open<ShopWindowController>(Settings{panel}, false);
}
void ShopWindowController::Open(const Settings& settings)
{
    lastOpened = settings;
    view->Open();
}
void ShopWindowController::Show(bool playAnimation, Handler<> onComplete)
{
    AbstractWindowController::Show(playAnimation, onComplete);
    view->Show();
    SetPanel(lastOpened.Panel);
    RefreshCalendarCounter();
}
void ShopWindowController::Hide(bool playAnimation, Handler<> onComplete)
{
    view->Hide();
    view->Release();
    AbstractWindowController::Hide(playAnimation, onComplete);
    The<save::DataBaseManager>().SaveGameData();
}
void ShopWindowController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->onGet = {this, &ShopWindowController::OnGet};
    view->onFail = {this, &ShopWindowController::OnFail};
    view->onCalendarGet = {this, &ShopWindowController::OnGetReward};
    view->storage->onGetClick = {this, &ShopWindowController::OnStorageGetClick};
    view->btnClose->Subscribe(ui::GoBack);
    for (const Ref<ShopToggle>& toggle : view->categories)
        toggle->Subscribe({this, &ShopWindowController::OnCategoryClick});
    view->energyPanel->Subscribe();
    view->currencyPanel->Subscribe();
    view->Refresh();
    RefreshStorageCounter();
    Follow(true);
    shop::MarketController& market = The<shop::Store>().Market();
    market.ListenInitialize({this, &ShopWindowController::OnMarketAnswer});
    market.Initialize();                                 // there may have been no market when the game started
}
void ShopWindowController::Unsubscribe()
{
    AbstractWindowController::Unsubscribe();
    Follow(false);
}
void ShopWindowController::OnMarketAnswer(bool isThere)
{
    if (isThere)
        view->Refresh();                                 // with the prices of the market
}
void ShopWindowController::Follow(bool isFollowing)
{
    auto follow = [&](auto& event, auto operation) { isFollowing ? event.Add(this, operation) : event.Remove(this, operation); };
    follow(The<shop::Store>().Market().OnInventoryTake, &ShopWindowController::OnPurchase);
    follow(The<shop::Store>().Merchant().OnPurchase, &ShopWindowController::OnPurchase);
    follow(CalendarReward::OnRewardStateChange, &ShopWindowController::RefreshCalendarCounter);
    follow(The<core::TimeManager>().OnTimeSync, &ShopWindowController::RefreshCalendarCounter);
}

void ShopWindowController::SetPanel(ShopPanel panel)
{
    lastOpened.Panel = panel;
    view->ShowPanel(panel);
    view->SelectPanel(panel);
}
void ShopWindowController::OnCategoryClick(ShopToggle& toggle)
{
    lastOpened = {toggle.panelGroup};
    view->ShowPanel(toggle.panelGroup);
    Tell::store_shop_tab_select(NameOf(toggle.panelGroup));
}

// ---------------------------------------------------------------- purchases

void ShopWindowController::OnGet(BaseShopCell::Settings settings)
{
    if (auto* box = dynamic_cast<LootboxSettings*>(settings.Get()))
    {
        Tell::store_lootbox_show(box->uid, "shop_buy", "1");
        ui::WindowsManager::Open<LootboxWindowController>(Ref<LootboxSettings>(box), false);
    }
    else if (!settings || (settings->type != shop::CellTypes::MoneyDouble && settings->type != shop::CellTypes::MoneyOffer)) // the new coins are already shown above
        NotificationHelper::PushNewsUI("notify.ui.export_to_mail");
}
void ShopWindowController::OnFail()
{
    NotificationHelper::PushErrorUI("notify.ui.no_money");
    SetPanel(ShopPanel::Money);
}
void ShopWindowController::OnPurchase()
{
    view->Refresh();
    RefreshStorageCounter();
}
void ShopWindowController::RefreshStorageCounter() { view->RefreshStorageCounter(Things().Mail().FilledCellsCount()); }
void ShopWindowController::RefreshCalendarCounter() { view->RefreshCalendarCounter(CalendarReward::CanBeFetched()); }

// ---------------------------------------------------------------- daily gifts and mail

void ShopWindowController::OnGetReward(const player::Ingredient& reward, int day)
{
    CalendarReward::RewardGet(day);
    core::SrvLogger::PostSoundEventGlobal("UI_Calendar");
    if (auto* special = dynamic_cast<const config::SpecialModel*>(reward.Item->GetModel()); special && special->specialType == config::SpecialTypes::Money)
        The<shop::Store>().GiveCurrency("reward", "daily", reward.Count);
    else
    {
        Things().Mail().AddResources(*reward.Item, reward.Count);
        NotificationHelper::PushNewsUI("notify.ui.export_to_mail");
    }
    RefreshStorageCounter();
    Tell::store_daily_collect(reward.Item->GetNameKey());
}
void ShopWindowController::OnStorageGetClick(player::InventoryItem& item)
{
    player::ItemPtr taken = item.shared_from_this();
    int amount = item.Amount();
    if (auto* special = dynamic_cast<const config::SpecialModel*>(item.ItemAsset().GetModel()))
    {
        if (special->lootbox)
        {
            Tell::store_lootbox_show(special->lootbox->uid, "shop_storage", ToText(amount));
            ui::WindowsManager::Open<LootboxWindowController>(special->lootbox, false);
        }
        return;
    }
    if (Things().SwapInto(Things().Mail(), item, true, true) > 0)
    {
        NotificationHelper::PushItemUI("notify.ui.item", amount, taken->ItemAsset().GetLocalizedName());
        Tell::store_storage_get(taken->ItemAsset().GetElementName(), amount);
    }
    view->RefreshStorage();
    RefreshStorageCounter();
}

}
