#pragma once
#include "engine/base/DateTime.h"
#include "game/Game.h"

namespace shop {

// The daily gifts, which come one after another. A day on which the player takes none skips no gift.
struct CalendarReward
{
    static constexpr int Count = 31;

    // Raised after each gift.
    static inline Event<> OnRewardStateChange;

    static DateTime Now();
    // The index of the next gift; Count when all have been taken.
    static int GetLastRewardIndex();
    static void SetIndex(int value);
    static DateTime GetLastDate();
    static void SetDate(DateTime value);
    // Whether a new day has begun since the last gift. Callers that ask in each frame keep the date of that one, and pass it.
    static bool IsRewardAvailable(DateTime last = GetLastDate());
    // Whether a gift waits, and a server has told the time. Only then is there a badge for it.
    static bool CanBeFetched();
    // The end of the countdown: a day after the last gift. The next one may come earlier, at midnight.
    static DateTime GetRewardRefreshTime(DateTime last = GetLastDate());
    // Begins with the first gift again, when all have been taken and a new day has begun. Returns whether it did.
    static bool UpdateMonth();
    // Stores that this gift has been taken now.
    static void RewardGet(int index);
    // Tells analytics when the player took the last gift more than a day ago.
    static void ReportCalendarEvent();
};

}
