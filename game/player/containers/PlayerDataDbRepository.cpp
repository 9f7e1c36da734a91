/*
 * Mirrors the containers and stacks of the base repository in the save tables. The constructor
 * rebuilds them from the rows, and stacks without a cell go to the mail. Until that is done
 * _isRestored is false, which stops stacks just read from being added or counted again. Afterwards
 * each override changes its rows before or after the base call, depending on whether it needs the
 * old or the new state. Amounts in tracked containers are also reported to
 * ResourceTrackingService.
 */
#include "game/player/containers/PlayerDataDbRepository.h"
#include "game/core/Dependency.h"
#include "game/player/containers/ResizableContainer.h"
#include "game/player/equipment/Equipment.h"
#include "game/player/inventory/ResourceTrackingService.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/save/PlayerDataDb.h"
#include "game/save/tables/ContainerDb.h"
#include "game/save/tables/ItemsDb.h"
#include "game/save/tables/ItemsToContainersDb.h"

namespace player {

using save::ContainerDb;
using save::ItemsDb;
using save::ItemsToContainersDb;

static void ChangeResource(const InventoryItem& item, int count)
{
    if (Ref<ResourceTrackingService> tracking = core::Dependency::Get<ResourceTrackingService>(); tracking && count != 0)
        tracking->ChangeResource(item.ItemAsset().GetId(), count);
}

// ---------------------------------------------------------------- restoring

std::map<ContainerType, PlayerDataDbRepository::Kind>& PlayerDataDbRepository::Kinds()
{
    // Created at the first call, so other kinds can be registered before a repository exists. They
    // have to be, since the constructor reads the save.
    static std::map<ContainerType, Kind> kinds;
    return kinds;
}

PlayerDataDbRepository::PlayerDataDbRepository()
{
    // The order matters: containers need their kinds, and stacks need their containers.
    RegisterKind<ResizableContainer>(ContainerType::Refillable);
    RegisterKind<Mail>(ContainerType::Mail);
    RestoreContainers();
    RestoreItems();
    _isRestored = true;
}
void PlayerDataDbRepository::RestoreContainers()
{
    // An unreadable uuid leaves this empty, and then no container equals it. For the container
    // that does, the uuid wins over the type.
    std::optional<Guid> equipment = Guid::TryParse(The<save::PlayerDataDb>().GetString(save::PP::EQUIPMENT_UUID));
    ContainerDb::GetRecords([&](Guid uuid, int size, ContainerType type) {
        auto kind = Kinds().find(type);
        std::shared_ptr<ContainerModel> made = uuid == equipment ? std::make_shared<Equipment>() : kind != Kinds().end() ? kind->second() : std::make_shared<ContainerModel>();
        // Register is used instead of AddContainer, since the rows exist already and no event is
        // due.
        try { Register(made, uuid, size, type); }
        catch (const std::invalid_argument& error) { LogError(Format("a saved container is left out: {0} ({1})", error.what(), uuid.ToText())); }
    });
}
void PlayerDataDbRepository::RestoreItems()
{
    struct Stored { int itemId, amount; float durability; };
    std::unordered_map<Guid, Stored> stored;
    ItemsDb::GetRecords([&](Guid uuid, int itemId, int amount, float durability) { stored[uuid] = {itemId, amount, durability}; });

    const auto& assets = The<ItemsDatabase>().Items();
    auto place = [&](const Guid& uuid, const Stored& stack, ContainerModel& container, int cellId) {
        ItemPtr item = AddItem(*assets.at(stack.itemId), stack.amount, stack.durability, uuid, container, cellId);
        if (item->IsBroken()) // its durability was rounded to 0 when it was saved
            item->SetDurability(1);
    };
    // Taken out first, because `place` looks the asset up with at(), which throws for an unknown
    // id. The rows stay in the save.
    std::erase_if(stored, [&](const auto& one) {
        const auto& [uuid, stack] = one;
        const bool isUnknown = !assets.contains(stack.itemId) || stack.itemId == 0 || stack.amount <= 0;
        if (isUnknown)
            LogWarning(Format("{0} of {1} are left out: the game doesn't have such a thing", stack.amount, stack.itemId));
        return isUnknown;
    });

    ContainerModel* container = nullptr; // the cells are sorted by containers
    ItemsToContainersDb::GetRecords([&](Guid containerId, int cellId, Guid itemId) {
        if (!container || container->UUID() != containerId)
            container = FindContainer(containerId);
        // A stack that fails this test, for example because its cell number is beyond the
        // container's size, stays in `stored` and is handled below. A second row for the same
        // stack finds nothing.
        if (auto found = stored.find(itemId); found != stored.end() && container && cellId >= 0 && cellId < container->Size())
        {
            place(itemId, found->second, *container, cellId);
            stored.erase(found); // one stack lies in one cell
        }
    });

    // These stacks are in no cell: it is gone, its row is damaged, or they were bought while the game's data lacked them.
    ContainerModel* mail = FindContainer(Guid::TryParse(The<save::PlayerDataDb>().GetString(save::PP::MAIL_UUID)).value_or(Guid()));
    for (const auto& [uuid, stack] : stored)
    {
        LogError(Format("{0} of {1} lie nowhere{2}", stack.amount, stack.itemId, mail ? ", and come by mail" : ""));
        if (!mail)
            continue;
        // The mail grows by one cell for each such stack: if it has 3 cells, the stack goes to
        // cell 3.
        const int cell = Expand(*mail, 1);
        place(uuid, stack, *mail, cell);
        // Written explicitly, since UpdateItemLocation writes no rows while _isRestored is false.
        ItemsToContainersDb::UpdateRecord(mail->UUID(), cell, uuid);
    }
}

// ---------------------------------------------------------------- containers

void PlayerDataDbRepository::AddContainer(const std::shared_ptr<ContainerModel>& made, const Guid& uuid, int size, ContainerType type)
{
    // Throws for a duplicate before a row is written. Announce comes last, so listeners hear of a
    // container whose rows exist.
    Register(made, uuid, size, type);
    ContainerDb::AddRecord(uuid, size, type);
    ItemsToContainersDb::AddRecords(uuid, 0, size);
    Announce(*made);
}
void PlayerDataDbRepository::RemoveContainer(ContainerModel& container)
{
    // Done before the base call, after which the container may be gone. The rows of its stacks are
    // deleted in that call, through ClearItemData.
    ContainerDb::DeleteRecord(container.UUID());
    ItemsToContainersDb::DeletRecords(container.UUID());
    MemoryRepository::RemoveContainer(container);
}
void PlayerDataDbRepository::UpdateContainer(ContainerModel& container, int size, ContainerType type)
{
    // Compared before the base call changes the container.
    bool isChanged = container.Size() != size || container.Type() != type;
    MemoryRepository::UpdateContainer(container, size, type);
    if (isChanged)
        ContainerDb::UpdateRecord(container.UUID(), size, type);
}
// Also removes the empty cells. It is called for the mail, after each move.
void PlayerDataDbRepository::UpdateContainer(ContainerModel& container)
{
    // The base moves the stacks to the front first; otherwise erasing cells would shift stacks
    // away from the cell numbers in _items and in the rows. [A, empty, B] becomes [A, B, empty]
    // and then [A, B].
    MemoryRepository::UpdateContainer(container);
    Cells& cells = CellsOf(container);
    if (std::erase_if(cells, [](const ItemPtr& item) { return item->IsEmpty(); }))
        ItemsToContainersDb::DeleteEmptyCellRecords(container.UUID());
    UpdateContainer(container, int(cells.size()), container.Type());
}
int PlayerDataDbRepository::Expand(ContainerModel& container, int cellsCount)
{
    // Size() must still be the old one here: 5 cells and 2 more need rows 5 and 6.
    ItemsToContainersDb::AddRecords(container.UUID(), container.Size(), cellsCount);
    return MemoryRepository::Expand(container, cellsCount);
}
void PlayerDataDbRepository::Decrease(ContainerModel& container, int cellsCount)
{
    int before = container.Size();
    MemoryRepository::Decrease(container, cellsCount);
    // The base may remove fewer cells than asked, so the real sizes count: from 8 to 6, rows 7 and
    // 6 are deleted.
    for (int cell = before; cell-- > container.Size();)
        ItemsToContainersDb::DeleteRecord(container.UUID(), cell);
}

// ---------------------------------------------------------------- stacks

ItemPtr PlayerDataDbRepository::AddItem(const ItemAsset& asset, int count, float durabilityNormalized, const Guid& uuid, ContainerModel& container, int cellId)
{
    ItemPtr item = MemoryRepository::AddItem(asset, count, durabilityNormalized, uuid, container, cellId);
    if (_isRestored && ResourceTrackingService::IsTracked(container.Type()))
        ChangeResource(*item, count);
    return item;
}
// IgnoreAmount is set for untracked containers so that the callback isn't empty, and a later move
// leaves the choice alone.
void PlayerDataDbRepository::UpdateItemLocation(ContainerModel& container, int cellId, const ItemPtr& item)
{
    if (_isRestored)
    {
        // Both tests need the state before the base call: a stack that isn't in the map is new and
        // gets a row, and a cell that holds the stack already needs no write.
        if (!item->IsEmpty() && !ContainsItem(*item))
            ItemsDb::AddRecord(item->UUID(), item->ItemAsset().GetId(), item->Amount(), item->DurabilityNormalized());
        if (GetItem(container, cellId) != item)
            ItemsToContainersDb::UpdateRecord(container.UUID(), cellId, item->UUID());
    }
    // The first container of a stack decides whether changes of its amount are tracked.
    if (!item->IsEmpty() && !item->ItemAmountChangedCallback)
        item->ItemAmountChangedCallback = {this, ResourceTrackingService::IsTracked(container.Type()) ? &PlayerDataDbRepository::TrackAmount : &PlayerDataDbRepository::IgnoreAmount};
    MemoryRepository::UpdateItemLocation(container, cellId, item);
}
void PlayerDataDbRepository::TrackAmount(InventoryItem& item, int delta) { ChangeResource(item, delta); }
void PlayerDataDbRepository::UpdateItem(InventoryItem& item)
{
    // The base may remove a used-up stack together with its row, which is why ContainsItem is
    // asked afterwards.
    MemoryRepository::UpdateItem(item);
    if (_isRestored && ContainsItem(item))
        ItemsDb::UpdateRecord(item.UUID(), item.Amount(), item.DurabilityNormalized());
}
void PlayerDataDbRepository::RemoveItem(ContainerModel& container, int cellId)
{
    // Reported while the stack is still in its cell. A stack used down to 0 gives a change of 0,
    // which ChangeResource ignores.
    if (ItemPtr item = GetItem(container, cellId); item && ResourceTrackingService::IsTracked(container.Type()))
        ChangeResource(*item, -item->Amount());
    MemoryRepository::RemoveItem(container, cellId);
}
void PlayerDataDbRepository::ClearItemData(InventoryItem& item)
{
    if (!ContainsItem(item))
        return;
    // The map's pointer is released here, so the caller has to hold one of its own for UUID() to
    // be read, as RemoveItem does.
    MemoryRepository::ClearItemData(item);
    ItemsDb::DeleteRecord(item.UUID());
}

}
