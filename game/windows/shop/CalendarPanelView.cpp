/*
 * Shows the gifts of a month as a row of days, and lets the player take the next one when its time
 * has come. The chosen day passes through Choose and Renew to Refresh, which draws everything anew
 * from CalendarReward. Update runs the countdown with the date that Refresh has read. Taking a
 * gift needs synchronized time; the gift itself is handed to the panel's owner through
 * `onGetReward`.
 */
#include "game/windows/shop/CalendarPanelView.h"
#include "game/core/Dependency.h"
#include "game/core/times/TimeManager.h"
#include "game/player/items/ItemAsset.h"
#include "game/shop/CalendarReward.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/questions/SimplePopupController.h"
#include "game/windows/WindowsHelper.h"
#include "game/windows/shop/ShopPurchases.h"

namespace windows {

using core::TimeManager;
using shop::CalendarReward;
using ui::ShowNoInternetMessage;

COMPONENT(ShopCalendarItemView, labelDay, rectReceived, rectSelected)
COMPONENT(CalendarPanelView, rewardList, btnGetReward, labelDayOf, labelNextReward, labelRewardCount, labelRewardName, preview, calendarDays)

void ShopCalendarItemView::Set(const player::Ingredient& thing, int day)
{
    BaseItem::Set(thing, true);
    labelDay->SetText(ToText(day));
}
void ShopCalendarItemView::SetReceived(bool value)
{
    rectReceived->SetActive(value);
    imageIcon->Rect().SetOpacity(value ? 0.3f : 1);
}
void ShopCalendarItemView::Subscribe(Handler<ShopCalendarItemView&> handler)
{
    // The two names differ only in their first letter: `onClick` holds the panel's handler,
    // `OnClick` is the event of the cell.
    onClick = handler;
    OnClick.Add(this, &ShopCalendarItemView::OnSelect);
}
void ShopCalendarItemView::Unsubscribe()
{
    onClick = {};
    OnClick.Remove(this, &ShopCalendarItemView::OnSelect);
}

// ---------------------------------------------------------------- the panel

void CalendarPanelView::Show()
{
    SetActive(true);
    // The list needs at least one gift, because at(0) throws on an empty one.
    rewards = rewardList->GetItemList();
    rewards.resize(CalendarReward::Count, rewards.at(0));    // for each thing that the game's data lacks now, the first gift comes again at the end
    Choose(CalendarReward::GetLastRewardIndex());
}
void CalendarPanelView::Hide()
{
    for (const Ref<ShopCalendarItemView>& day : calendarDays)
        day->Release();
    SetActive(false);
}
void CalendarPanelView::Subscribe()
{
    for (const Ref<ShopCalendarItemView>& day : calendarDays)
        day->Subscribe({this, &CalendarPanelView::OnDaySelect});
    btnGetReward->Subscribe({this, &CalendarPanelView::OnGetReward});
    The<TimeManager>().OnTimeSync.Add(this, &CalendarPanelView::Renew);
}
void CalendarPanelView::Unsubscribe()
{
    for (const Ref<ShopCalendarItemView>& day : calendarDays)
        day->Unsubscribe();
    btnGetReward->UnsubscribeAll();
    The<TimeManager>().OnTimeSync.Remove(this, &CalendarPanelView::Renew);
}
void CalendarPanelView::Release()
{
    onGetReward = {};
}

void CalendarPanelView::Choose(int day)
{
    selected = day;
    Renew();
}
void CalendarPanelView::Renew()
{
    // Lets Update renew the panel once more when a gift is available.
    refreshed = false;
    if (CalendarReward::UpdateMonth())
        selected = 0;
    Refresh();
}
void CalendarPanelView::Refresh()
{
    constexpr int Last = CalendarReward::Count - 1;
    lastDate = CalendarReward::GetLastDate();
    bool isAvailable = CalendarReward::IsRewardAvailable(lastDate);
    // After the last gift the selection points past the end. If a new gift is available, the row
    // starts again from the first day; otherwise the last day stays selected. This has to come
    // before the index is read below.
    if (selected > Last)
    {
        selected = isAvailable ? 0 : Last;
        if (isAvailable)
            CalendarReward::SetIndex(0);
    }
    int next = CalendarReward::GetLastRewardIndex();
    DateTime now = CalendarReward::Now(), first = DateTime::Of(now.Year(), now.Month(), 1);
    // The length of the month is the distance to the first day of the next. For December, 12 / 12
    // adds a year and 12 % 12 + 1 gives January; for June it stays the same year and gives July.
    int days = int((DateTime::Of(now.Year() + now.Month() / 12, now.Month() % 12 + 1, 1) - first).TotalDays());
    for (int day = 0; day < int(calendarDays.size()); day++)
    {
        ShopCalendarItemView& view = *calendarDays[size_t(day)];
        view.Set(rewards.at(size_t(day)), day + 1);
        // The index counts from 0: if 3 is next, the cells of days 1 to 3 are marked as received.
        view.SetReceived(day < next);
        view.SetSelected(day == selected);
        view.Object().SetActive(day <= days);
    }
    const player::Ingredient& reward = rewards.at(size_t(selected));
    preview->SetSprite(reward.Item->GetSprite());
    labelDayOf->Say("window.calendar.day", selected + 1, days);
    labelRewardCount->SetText(Format("+{0}", reward.Count));
    labelRewardName->SetText(ui::SpellName(reward.Item->GetNameKey(), reward.Count));
    // Other days can be selected to look at their gifts, but only the next one can be taken.
    btnGetReward->SetInteractable(next == selected && isAvailable);
    labelNextReward.Object().SetActive(!isAvailable);
}

void CalendarPanelView::Update()
{
    if (!CalendarReward::IsRewardAvailable(lastDate))
        countdown.Show(*labelNextReward, "window.calendar.next", CalendarReward::GetRewardRefreshTime(lastDate) - CalendarReward::Now());
    else if (!refreshed)
    {
        Renew();
        // Set after Renew, which clears it. The other way round, each Update would renew the
        // panel.
        refreshed = true;
    }
}

void CalendarPanelView::OnGetReward()
{
    if (!The<TimeManager>().IsSync())
        return ShowNoInternetMessage();
    // The owner gets the gift before the selection moves on, since Choose reads the state of the
    // calendar again.
    onGetReward(rewards.at(size_t(selected)), selected);
    // After the last day this goes one past the end, which Refresh puts right.
    Choose(selected + 1);
}
void CalendarPanelView::OnDaySelect(ShopCalendarItemView& view)
{
    // The handler gets only the cell, so its place in the row gives the day, counted from 0.
    Choose(int(std::find(calendarDays.begin(), calendarDays.end(), Ref<ShopCalendarItemView>(view)) - calendarDays.begin()));
}

}
