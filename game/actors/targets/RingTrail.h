#pragma once
#include "engine/frame/Clock.h"
#include "game/actors/targets/ITarget.h"

namespace actors {

// Where the ring has lain: between what an eye sees and the thumb's touch it may move on.
class RingTrail
{
public:
    // Empty: nowhere.
    void MoveTo(Ref<IWorkTarget> thing)
    {
        places.push_back({thing, Time()});
        while (places.size() > 1 && places[1].since <= Time() - Glance)
            places.erase(places.begin());
    }
    // What the thumb sets out for now.
    Ref<IWorkTarget> Seen() const
    {
        const auto later = std::ranges::find_if(places, [](const Place& each) { return each.since > Time() - Glance; });
        return later == places.begin() ? nullptr : std::prev(later)->thing;
    }
    // Nothing that it has left is meant any more.
    void Forget() { places.clear(); }

private:
    static constexpr double Glance = 0.3;                // seconds
    struct Place { Ref<IWorkTarget> thing; double since; };
    std::vector<Place> places;
};

}
