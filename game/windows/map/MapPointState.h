#pragma once

namespace windows {

// What holds for a place on the map; several do at once. Numbers as they stand in content.
struct MapPointState
{
    enum : int
    {
        Disabled = 0, Enabled = 1,
        Locked = 2, Unlocked = 4,
        OnTransitOut = 8, OnTransitInWalk = 16, OnTransitInRun = 32,  // a journey begins here, or leads here
        OnStay = 64,                                                  // the player is here,
        OnOut = 128,                                                  // and it has closed meanwhile
        OnDeath = 256,                                                // here lies what the player has lost
        NeedTimerActive = 512, NeedTimerLocked = 1024,                // it closes, or opens, at a certain time
        NeedLevel = 2048
    };
    static constexpr bool IsUnlocked(int state) { return (state & (Enabled | Locked | NeedTimerLocked | NeedLevel)) == Enabled; }
};

}
