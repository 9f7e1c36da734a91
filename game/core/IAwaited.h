#pragma once

namespace core {

// For services whose answer the start may have to wait for. One that isn't an IAwaited is just left behind when it is silent.
struct IAwaited
{
    static constexpr float Patience = 5;                 // seconds that the start waits for any service

    virtual ~IAwaited() = default;
    // It asks the player, who may take any time.
    virtual bool AsksPlayer() const { return false; }
    // The start goes on without its answer, which may still come.
    virtual void StopWaiting() {}
};

}
