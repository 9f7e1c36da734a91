#pragma once
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/windows/panels/CurrencyPanelController.h"
#include "game/windows/panels/EnergyPanelController.h"
#include "game/windows/shop/CalendarPanelView.h"
#include "game/windows/shop/StoragePanelView.h"

namespace windows {

struct ShopWindowSettings
{
    ShopPanel Panel = ShopPanel::Popular;                        // shown first
};

class ShopWindowView : public ui::AbstractWindowView
{
public:
    using AbstractWindowView::Hide;
    using AbstractWindowView::Show;
    void Open();
    void Show();
    void Hide();
    void Release();
    void Unsubscribe() override;
    // Shows the open tab anew.
    void Refresh();
    void RefreshStorage();
    void RefreshStorageCounter(int count) { storageToggle->SetNotificationCount(count); }
    void RefreshCalendarCounter(int count);
    void ShowPanel(ShopPanel panel);
    void SelectPanel(ShopPanel panel);

    Ref<EnergyPanelController> energyPanel;
    Ref<CurrencyPanelController> currencyPanel;
    Ref<CalendarPanelView> calendar;
    Ref<StoragePanelView> storage;
    Ref<ui::SimpleButton> btnClose;
    std::vector<Ref<ShopToggle>> categories;
    Ref<ShopToggle> storageToggle;
    std::vector<Ref<BaseShopPanel>> panels;

    BaseShopCell::OnGet onGet;
    Handler<> onFail;
    CalendarPanelView::OnGetRewardClick onCalendarGet;

private:
    void Listen();

    Ref<BaseShopPanel> active;
};

// The shop, with the daily gifts and the mail. The game can be played without ever buying anything.
class ShopWindowController : public ui::AbstractWindowController<ShopWindowView>, public ui::IOpen<ShopWindowSettings>
{
public:
    using Settings = ShopWindowSettings;

    // Opens the shop with this tab. If the shop is already open, only changes the tab.
    static void OpenOn(ShopPanel panel);
    void Open(const Settings& settings) override;
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Hide(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
    void Unsubscribe() override;
    core::ParameterMap GetOpenParams() const override { return {{"tab_name", std::string(NameOf(lastOpened.Panel))}}; }
    void SetPanel(ShopPanel panel);

private:
    void OnMarketAnswer(bool isThere);
    void Follow(bool isFollowing);
    void OnCategoryClick(ShopToggle& toggle);

    // ---- purchases
    void OnGet(BaseShopCell::Settings settings);
    void OnFail();
    void OnPurchase();
    void RefreshStorageCounter();
    void RefreshCalendarCounter();

    // ---- daily gifts and mail
    void OnGetReward(const player::Ingredient& reward, int day);
    void OnStorageGetClick(player::InventoryItem& item);

    Settings lastOpened;
};

}
