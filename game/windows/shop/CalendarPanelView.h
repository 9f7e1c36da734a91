#pragma once
#include "game/windows/shop/ShopPanels.h"

namespace windows {

// A day of the calendar, with its gift.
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

// The calendar of daily gifts. A touch on a day shows its gift; only that of the current day can be taken.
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
    // Shows the calendar anew. Begins again with the first day when all gifts were taken and the next one is there.
    void Renew();
    void Choose(int day);
    void OnGetReward();
    void OnDaySelect(ShopCalendarItemView& view);

    std::vector<player::Ingredient> rewards;
    DateTime lastDate;                                   // when the last gift was taken
    int selected = 0;
    bool refreshed = false;                              // whether the panel was drawn since the next gift can be taken
    ui::CountdownText countdown;
};

}
