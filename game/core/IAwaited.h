#pragma once

namespace core {

// A service that wants to know when the game's start no longer waits for it. Other services aren't told.
struct IAwaited
{
    static constexpr float Patience = 5;                 // seconds that the start waits for any service

    virtual ~IAwaited() = default;
    // Whether the service asks the player something. He may take any time, so the start waits without a limit.
    virtual bool AsksPlayer() const { return false; }
    // Called when the start goes on without the service's answer, which may still come.
    virtual void StopWaiting() {}
};

}
