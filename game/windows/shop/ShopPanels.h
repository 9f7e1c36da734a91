#pragma once
#include "engine/canvas/lists/ScrollView.h"
#include "game/ui/widgets/NotificationButton.h"
#include "game/ui/widgets/SimpleToggle.h"
#include "game/windows/shop/ShopCells.h"

namespace windows {

using shop::ShopPanel;

// The panel that a tab of the shop shows.
class BaseShopPanel : public View
{
public:
    virtual void Show() { SetActive(true); }
    virtual void Hide() { SetActive(false); }
    virtual void Unsubscribe() {}
    virtual void Subscribe() {}
    // Restores the state before the first Show.
    virtual void Release() {}
    // Called when the window opens.
    virtual void Open() {}
    void SetActive(bool value) { Object().SetActive(value); }
    ShopPanel Panel() const { return panel; }

    ShopPanel panel{};
};

// A panel with goods. As there are many, they are only loaded when the panel is first shown.
class ShopPanelView : public BaseShopPanel
{
public:
    void Show() override;
    void Hide() override;
    void Unsubscribe() override;
    void Subscribe() override;
    void Release() override;
    void Open() override { scroll->SetPosition({0, 1}); }

    std::vector<Ref<BaseShopCell>> items;
    Ref<ScrollView> scroll;
    BaseShopCell::OnGet onGet;
    Handler<> onFail;

private:
    void LoadGoods();

    std::string _goods;                                  // the content file with the cells
};

// The button of a tab. Can show a number of new things.
class ShopToggle : public ui::SimpleToggle
{
public:
    void Subscribe(Handler<ShopToggle&> onClick);
    void UnsubscribeAll() override;
    void SetNotificationCount(int count) { notificationCounter->SetCount(count); }

    ShopPanel panelGroup{};
    Ref<ui::NotificationCounter> notificationCounter;
    bool clearNotifyOnClick = false;

private:
    void OnClick(bool value);

    Handler<ShopToggle&> onClick;
};

}
