#pragma once
#include "engine/base/DateTime.h"
#include "game/Game.h"

namespace shop {

// A present for each day, one after another. Days that were missed skip none.
struct CalendarReward
{
    static constexpr int Count = 31;

    // After each present.
    static inline Event<> OnRewardStateChange;

    static DateTime Now();
    // The next one to take; Count once all have been taken.
    static int GetLastRewardIndex();
    static void SetIndex(int value);
    static DateTime GetLastDate();
    static void SetDate(DateTime value);
    // From the first moment of the day after the last one. Who asks in each frame keeps its date.
    static bool IsRewardAvailable(DateTime last = GetLastDate());
    // One waits, and a server can say which day it is: only then is it worth a badge.
    static bool CanBeFetched();
    // A day after the last one, as the countdown shows it; the next one may be there before.
    static DateTime GetRewardRefreshTime(DateTime last = GetLastDate());
    // After the last present they begin anew, once the next one is there; says whether that has happened now.
    static bool UpdateMonth();
    // This one was taken.
    static void RewardGet(int index);
    // Tells analytics when a present waits.
    static void ReportCalendarEvent();
};

}
