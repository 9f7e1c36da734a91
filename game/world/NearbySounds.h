#pragma once
#include "game/Game.h"

namespace world {

// Who or what is heard now and then while the player is near.
struct IHeardNearby
{
    virtual ~IHeardNearby() = default;
    // The event that is played at its object; empty while it is silent.
    virtual std::string NearbySound() const = 0;
};
// A thing that is heard so for as long as its object is active.
class SoundingThing : public Component, public IHeardNearby
{
public:
    std::string NearbySound() const override { return _sound; }

private:
    std::string _sound;
};

// Belongs to the player. He hears one of those around him at a time, with a pause after each. Whoever was heard is silent for a while, so that he hears a newcomer soon.
class NearbySounds : public Component
{
    void Enabled() override { Start(Listen()); }
    Routine Listen();

    float _farthest = 20;                                // metres
    float _shortestPause = 8, _longestPause = 14, _silence = 20; // seconds
};

}
