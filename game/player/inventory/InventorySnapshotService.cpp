/*
 * Keeps the item ids and amounts of each saved container, in memory and in a file, and compares
 * them with the present ones. Reset takes in regular changes; Compare reports a difference and
 * makes the present state the new basis. A change without a Reset therefore shows at the next
 * Compare, unless a later Reset has taken it in.
 */
#include "game/player/inventory/InventorySnapshotService.h"
#include "engine/base/Json.h"
#include "game/config/files/SyncFileProvider.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/IAnalyticsProvider.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemAsset.h"
#include "game/save/PlayerDataDb.h"

namespace player {

using core::IAnalyticsProvider;

static const config::Uid FILE_NAME{"ITEMS_DATA.cfg"};

void InventorySnapshotService::Initialize(Handler<> onInitialize)
{
    if (std::optional<std::string> text = config::SyncFileProvider().Load(FILE_NAME))
    {
        _containers = ReadJson<std::vector<ContainerModel>>(*text);
        if (!_containers)
            LogError(FILE_NAME.FullUrl + " can't be read: the player's things are looked at anew");
    }
    The<save::PlayerDataDb>().OnClear.Add(this, &InventorySnapshotService::Forget);
    onInitialize();
}
// Called when another save has taken the place of the former one.
void InventorySnapshotService::Forget()
{
    _containers.reset();
    config::SyncFileProvider().Delete(FILE_NAME);
}

// No value means that there is no inventory; an empty list means one without containers.
std::optional<std::vector<InventorySnapshotService::ContainerModel>> InventorySnapshotService::TakeSnapshot()
{
    const Ref<player::Inventory> inventory = core::Game().Inventory;
    if (!inventory)
        return {};
    std::vector<ContainerModel> containers;
    for (const Ref<player::ContainerModel>& container : inventory->PermanentRepository().GetContainers())
    {
        std::vector<ItemModel>& slots = containers.emplace_back(container->UUID()).Slots;
        for (const ItemPtr& item : container->GetItems())
            slots.push_back({item->ItemAsset().GetId(), item->Amount()});
    }
    return containers;
}
void InventorySnapshotService::Reset()
{
    // Many changes in one frame start one timer: the first call in frame 100 gets an older number
    // back and goes on, the second gets 100 and returns.
    if (std::exchange(resetAt, FrameCount()) == FrameCount())
        return;
    After(0.5f, {this, [this] { _containers = TakeSnapshot(); }}).SetUnscaled();
}
void InventorySnapshotService::Compare()
{
    std::optional<std::vector<ContainerModel>> current = TakeSnapshot();
    if (!current)
        return;
    // Without a former list there is nothing to compare, so the first Compare only stores. The
    // order counts: the same two stacks the other way round are a difference.
    if (_containers && _containers != current)
        if (Ref<IAnalyticsProvider> analytics = core::Dependency::Get<IAnalyticsProvider>())
            analytics->SendEvent("inventory_compare_error");
    _containers = std::move(current);
    config::SyncFileProvider().Save(FILE_NAME, WriteJson(*_containers));
}

}
