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
        if (!places.empty() && places.back().thing == thing)
            return;
        places.push_back({thing, Time()});
        while (places.size() > 1 && places[1].since <= Time() - Glance)
            places.erase(places.begin());
    }
    // Whoever walks only passes things: none counts before he has stood there for a glance.
    void PassBy()
    {
        if (places.empty())
            return;
        places.erase(places.begin(), places.end() - 1);
        places.front().since = Time();
    }
    // What the thumb set out for, if it touches now. None: nobody could see the ring there.
    Ref<IWorkTarget> Seen() const
    {
        const auto later = std::ranges::find_if(places, [](const Place& each) { return each.since > Time() - Glance; });
        const bool hasLain = later != places.begin() && (later == places.end() || later->since >= std::prev(later)->since + Glance);
        return hasLain ? std::prev(later)->thing : nullptr;
    }
    // Nothing that it has left is meant any more.
    void Forget() { places.clear(); }

private:
    static constexpr double Glance = 0.3;                // seconds
    struct Place { Ref<IWorkTarget> thing; double since; };
    std::vector<Place> places;
};

}
