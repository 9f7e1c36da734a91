#pragma once
#include "engine/base/OrderedMap.h"
#include "game/core/IInitializable.h"
#include "game/save/ContainerType.h"

namespace player {

// Counts what the player has received and spent of each item since the game began. Analytics gets the sums at each new level.
class ResourceTrackingService : public Mortal, public core::IInitializable
{
public:
    void Initialize(Handler<> onInitialize) override;

    // Whether changes in such a container count.
    static bool IsTracked(save::ContainerType type);
    // More or less of an item in a container that counts.
    void ChangeResource(int id, int count);
    void Send();

private:
    using Amounts = OrderedMap<int, int>;                        // by item
    struct TrackingData { Amounts Received, Spent; };
    static void AddOrSum(Amounts& to, int id, int count) { to[id] += count; }
    static std::string DictToCsv(const Amounts& amounts);        // a line of items, a line of amounts
    TrackingData& Tracking();
    void Store();
    void Forget();

    std::optional<TrackingData> _tracking;                       // none until it is asked for, as after each change of the save
    bool isChanged = false;                                      // and not yet stored
};

}
