#pragma once
#include "game/windows/shop/ShopPanels.h"

namespace windows {

// A day of the calendar, and what it brings.
class ShopCalendarItemView : public BaseItem
{
public:
    void Set(const player::Ingredient& thing, int day);
    void SetReceived(bool value);
    void SetSelected(bool value) { rectSelected->SetActive(value); }
    void Subscribe(Handler<ShopCalendarItemView&> onClick);
    void Unsubscribe();

    Ref<Label> labelDay;
    Ref<SceneObject> rectReceived, rectSelected;

private:
    void OnSelect(Pointer&) { onClick(*this); }
    Handler<ShopCalendarItemView&> onClick;
};

// A present for each day. A touch on another day only shows what lies there.
class CalendarPanelView : public BaseShopPanel
{
public:
    using OnGetRewardClick = Handler<const player::Ingredient&, int>;

    void Show() override;
    void Hide() override;
    void Subscribe() override;
    void Unsubscribe() override;
    void Release() override;

    Ref<shop::FixedSettings> rewardList;
    Ref<ui::SimpleButton> btnGetReward;
    Ref<Label> labelDayOf, labelNextReward, labelRewardCount, labelRewardName;
    Ref<Image> preview;
    std::vector<Ref<ShopCalendarItemView>> calendarDays;
    OnGetRewardClick onGetReward;

private:
    void Update() override;
    void Refresh();
    // From the first day, when all presents were taken and the next month has begun.
    void Renew();
    void Choose(int day);
    void OnGetReward();
    void OnDaySelect(ShopCalendarItemView& view);

    std::vector<player::Ingredient> rewards;
    DateTime lastDate;                                   // of the last present
    int selected = 0;
    bool refreshed = false;                              // drawn since the next present came
    ui::CountdownText countdown;
};

}
