/*
 * Keeps the daily gifts as two values in the player's data: the index of the next gift and the
 * moment of the last one. RewardGet moves both on, and UpdateMonth sets the index back after the
 * last gift.
 */
#include "game/shop/CalendarReward.h"
#include "game/core/Dependency.h"
#include "game/core/times/ITimeManager.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/AnalyticsHelper.h"

namespace shop {

using save::PP;

static save::PlayerDataDb& Player() { return The<save::PlayerDataDb>(); }
static constexpr TimeSpan day(TimeSpan::TicksPerDay - 1);  // from the first moment of a day to its last

DateTime CalendarReward::Now() { return The<core::ITimeManager>().Time(); }
int CalendarReward::GetLastRewardIndex() { return Player().GetInt(PP::DAILY_REWARD_LAST_INDEX); }
void CalendarReward::SetIndex(int value) { Player().SetInt(PP::DAILY_REWARD_LAST_INDEX, value); }
DateTime CalendarReward::GetLastDate() { return Player().GetDateTime(PP::DAILY_REWARD_DAY); }
void CalendarReward::SetDate(DateTime value) { Player().SetDateTime(PP::DAILY_REWARD_DAY, value); }

// After a gift on 5 May at 18:00 the sum is the last tick of 5 May, so the next is available from
// 6 May, 00:00.
bool CalendarReward::IsRewardAvailable(DateTime last) { return last.Date() + day < Now(); }
bool CalendarReward::CanBeFetched() { return IsRewardAvailable() && The<core::ITimeManager>().IsSync(); }
DateTime CalendarReward::GetRewardRefreshTime(DateTime last) { return last + day; }
bool CalendarReward::UpdateMonth()
{
    if (GetLastRewardIndex() != Count || !CanBeFetched())
        return false;
    // The date stays as it is, so the first gift can be taken at once.
    SetIndex(0);
    return true;
}
void CalendarReward::RewardGet(int index)
{
    SetIndex(index + 1);
    SetDate(Now());
    // Raised last, so that listeners read the new index and date.
    OnRewardStateChange.Raise();
}
void CalendarReward::ReportCalendarEvent()
{
    // The time manager is checked first because Now() needs it.
    if (core::Dependency::Get<core::ITimeManager>() && GetRewardRefreshTime() < Now())
        services::AnalyticsHelper::Store::store_daily_unlock(ToText(GetLastRewardIndex()));
}

}
