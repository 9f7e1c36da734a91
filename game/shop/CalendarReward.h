#pragma once

namespace shop {

// A present for each day. Nobody has written it yet: none waits.
struct CalendarReward
{
    static bool IsRewardAvailable() { return false; }
};

}
