#pragma once

namespace windows {

// The flags of a place on the map. Content uses the same numbers.
struct MapPointState
{
    enum : int
    {
        Disabled = 0, Enabled = 1,
        Locked = 2, Unlocked = 4,
        OnTransitOut = 8, OnTransitInWalk = 16, OnTransitInRun = 32,  // a journey begins here, or leads here
        OnStay = 64,                                                  // the player is here
        OnOut = 128,                                                  // the player is here, but the place has closed
        OnDeath = 256,                                                // what the player has lost at his death lies here
        NeedTimerActive = 512, NeedTimerLocked = 1024,                // the time is shown until the place closes, or until it opens
        NeedLevel = 2048
    };
    static constexpr bool IsUnlocked(int state) { return (state & (Enabled | Locked | NeedTimerLocked | NeedLevel)) == Enabled; }
};

}
