/*
 * Plays the sounds of things round this object one at a time, with a random pause after each.
 * Listen is an endless loop that remembers what was heard lately, so the same thing doesn't sound
 * again too soon.
 */
#include "game/world/NearbySounds.h"
#include "engine/base/Random.h"
#include "engine/frame/Clock.h"
#include "engine/window/Fingers.h"
#include "game/core/tools/SrvLogger.h"

namespace world {

COMPONENT(SoundingThing, _sound)
COMPONENT(NearbySounds, _farthest, _shortestPause, _longestPause, _silence)

Routine NearbySounds::Listen()
{
    static Random chance;                                // not SharedRandom, from which places are generated
    constexpr float Patience = 0.5f;                     // seconds until it looks again when nobody is near
    std::vector<std::pair<Ref<IHeardNearby>, double>> heard; // and when
    for (std::vector<Ref<IHeardNearby>> near;;)
    {
        co_await Until(AreTouchesOn);                    // they are off while a loading screen hides the place
        // With a silence of 30, a thing heard at 100 may sound again once the time is past 130.
        // Things that are gone are dropped as well.
        std::erase_if(heard, [this](const auto& each) { return !each.first || Time() > each.second + _silence; });
        FindAll(near);
        // Leaves out what is too far away, has no sound now or is still remembered.
        std::erase_if(near, [&](const Ref<IHeardNearby>& each) {
            return Distance(each.Object().Position(), Object().Position()) > _farthest || each->NearbySound().empty()
                || std::ranges::any_of(heard, [&](const auto& before) { return before.first == each; });
        });
        if (!near.empty())
        {
            const Ref<IHeardNearby>& next = near[size_t(chance.Range(0, int(near.size())))];
            core::SrvLogger::PostSoundEvent(next->NearbySound(), next.Object());
            heard.push_back({next, Time()});
        }
        // `near` still holds the thing just played, so a list that isn't empty means a sound was
        // made and the longer pause is due.
        co_await Seconds(near.empty() ? Patience : chance.Range(_shortestPause, _longestPause));
    }
}

}
