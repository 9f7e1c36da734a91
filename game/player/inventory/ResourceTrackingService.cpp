/*
 * Adds up received and spent pieces by item id, and sends these sums to analytics with the present
 * contents of the tracked containers. The sums are loaded at first use, changed in memory by
 * ChangeResource and written when the database commits. When the player's data is cleared they are
 * dropped, and the next use loads them again.
 */
#include "game/player/inventory/ResourceTrackingService.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/settings/Const.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/inventory/InventorySnapshotService.h"
#include "game/player/items/ItemAsset.h"
#include "game/save/DataBaseManager.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/AnalyticsHelper.h"

namespace player {

static constexpr const char* key = core::Const::RESOURCES_TRACKING_KEY;

void ResourceTrackingService::Initialize(Handler<> onInitialize)
{
    The<save::DataBaseManager>().OnCommit.Add(this, &ResourceTrackingService::Store);
    The<save::PlayerDataDb>().OnClear.Add(this, &ResourceTrackingService::Forget);
    onInitialize();
}
void ResourceTrackingService::Forget()
{
    _tracking.reset();
    // A change to the dropped sums is no reason to write the ones loaded next.
    isChanged = false;
}
// The reference is good only until Forget, so it should be fetched anew for each use.
ResourceTrackingService::TrackingData& ResourceTrackingService::Tracking()
{
    if (!_tracking)
        _tracking = The<save::PlayerDataDb>().GetObject<TrackingData>(key);
    return *_tracking;
}
void ResourceTrackingService::Store()
{
    if (std::exchange(isChanged, false))
        The<save::PlayerDataDb>().SetObject(key, Tracking());
}

bool ResourceTrackingService::IsTracked(save::ContainerType type)
{
    using enum save::ContainerType;
    return type == PlayerProperty || type == Storage || type == Mail || type == Collectable;
}
// The type of the container isn't checked here; the caller has to ask IsTracked.
void ResourceTrackingService::ChangeResource(int id, int count)
{
    if (Ref<InventorySnapshotService> snapshot = core::Dependency::Get<InventorySnapshotService>())
        snapshot->Reset();
    // Both sums grow upwards: -3 adds 3 to Spent. A count of 0 also goes there and adds nothing.
    if (count > 0)
        AddOrSum(Tracking().Received, id, count);
    else
        AddOrSum(Tracking().Spent, id, -count);
    isChanged = true;
}

std::string ResourceTrackingService::DictToCsv(const Amounts& amounts)
{
    // Amounts of 2 for item 5 and 30 for item 9 give "5,9," above "2,30,". One loop fills both
    // lines, so the columns match.
    std::string ids, counts;
    for (auto& [id, count] : amounts)
    {
        ids += ToText(id) + ",";
        counts += ToText(count) + ",";
    }
    return ids + "\n" + counts;
}
void ResourceTrackingService::Send()
{
    Amounts current;
    if (Ref<player::Inventory> inventory = core::Game().Inventory)
        for (const Ref<ContainerModel>& container : inventory->PermanentRepository().GetContainers())
            if (IsTracked(container->Type()))
                for (const ItemPtr& item : container->GetItems())
                    AddOrSum(current, item->ItemAsset().GetId(), item->Amount());
    int level = The<save::PlayerDataDb>().GetInt(save::PP::PLAYER_LEVEL, 1);
    services::AnalyticsHelper::Resources::resourses_current(level, DictToCsv(current));
    services::AnalyticsHelper::Resources::resourses_receive(level, DictToCsv(Tracking().Received));
    services::AnalyticsHelper::Resources::resourses_spend(level, DictToCsv(Tracking().Spent));
}

}
