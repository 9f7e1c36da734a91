#include "engine/base/Text.h"
#include "engine/script/Script.h"
#include "game/world/EnviropmentObject.h"

// Checks that a place isn't always the same.
namespace debug {

using Plant = std::array<float, 2>;                      // x and z

static std::vector<Plant> Grown()
{
    std::vector<Plant> grown;
    for (const Ref<world::EnviropmentObject>& each : FindAll<world::EnviropmentObject>())
        if (each->IsPopped())
            grown.push_back({each.Object().Position().x, each.Object().Position().z});
    std::ranges::sort(grown);
    return grown;
}

// Remembers where things grow. From the second call on, expects that most of them grew elsewhere at the call before.
static Routine ExpectOtherLand(ScriptWords)
{
    static std::vector<Plant> before;
    const std::vector<Plant> now = Grown();
    if (now.empty())
        throw std::runtime_error("nothing grows here");
    std::vector<Plant> same;
    std::ranges::set_intersection(before, now, std::back_inserter(same));
    LogInfo(Format("{0} things grow here, {1} of them where some did before", now.size(), same.size()));
    before = now;
    if (same.size() * 2 > now.size())
        throw std::runtime_error("this is the same land as before");
    co_return;
}

static const bool added = (AddScriptStep("other-land", ExpectOtherLand), true);

}
