#pragma once
#include "game/quests/kinds/Missing.h"
#include <map>
#include <tuple>

namespace interaction { class LootContainerInteractionController; class ResourceInteractionController; }
namespace world { class StageManager; }

namespace quests {

// What tasks know of where the player isn't: it is looked up once in each place, since nothing changes elsewhere meanwhile. It lives as long as the run's tasks.
struct Remembered
{
    // In the place that he has left for the map.
    template<class Thing> struct Left
    {
        Ref<world::StageManager> Map;                    // a new one each time
        std::vector<Ref<Thing>> All;
    };
    std::tuple<Left<interaction::ResourceInteractionController>, Left<interaction::LootContainerInteractionController>> Seen;
    // By their names in the save.
    struct
    {
        Ref<world::StageManager> From;
        std::vector<std::string> Things;
    } Home;
    struct
    {
        Ref<world::StageManager> From;
        double ReadAt = 0;
        std::vector<Ordered> All;
    } Orders;
    std::map<int, core::StageIDs> Told;                  // where he was sent for each thing

    static Remembered& Now();
};

}
