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
    // Counts pieces that the player has received, or spent when `count` is negative.
    void ChangeResource(int id, int count);
    void Send();

private:
    using Amounts = OrderedMap<int, int>;                        // by item ids
    struct TrackingData { Amounts Received, Spent; };
    static void AddOrSum(Amounts& to, int id, int count) { to[id] += count; }
    static std::string DictToCsv(const Amounts& amounts);        // a line of items, a line of amounts
    TrackingData& Tracking();
    void Store();
    void Forget();

    std::optional<TrackingData> _tracking;                       // none until it is needed, and after the save was replaced
    bool isChanged = false;                                      // whether it has to be stored
};

}
