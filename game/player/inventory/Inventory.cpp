/*
 * Restores the player's containers from the save and answers where an item lies, where one would
 * fit and which items match a condition. The constructor loads the containers and builds the
 * inspectors on top of them; Init then starts the containers' events and sends items from unworn
 * containers to the mail. Backpack and belt aren't stored here but looked up through the equipment
 * each time, so they can be null. The searches for room share one order of preference, given by
 * GetInventoryContainers, and none of them moves anything.
 */
#include "game/player/inventory/Inventory.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/settings/Const.h"
#include "game/player/containers/PlayerDataDbRepository.h"
#include "game/player/inspectors/AmmoItemInspector.h"
#include "game/player/inspectors/ItemsInspector.h"
#include "game/player/inspectors/ToolInspector.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/items/UsableItems.h"
#include "game/save/PlayerDataDb.h"

// Reading the inventory, and finding room in it. InventoryOperations.cpp has everything that changes it.
namespace player {

// Also true for types derived from T. Where an asset passes several of these tests, the order of
// the branches decides.
template<class T> static bool Is(const ItemAsset& asset) { return dynamic_cast<const T*>(&asset); }
template<class T> static std::unique_ptr<ItemsInspector> InspectorOf(IItemsRepository& repository)
{
    // Watches only what the player has on him; his storage boxes don't count for tools or
    // ammunition.
    return std::make_unique<ItemsInspector>([](const InventoryItem& item) { return Is<T>(item.ItemAsset()); }, repository, std::vector{ContainerType::PlayerProperty});
}
template<class T> static Ref<T> Restore(const IItemsRepository& repository, const char* key)
{
    std::optional<Guid> uuid = Guid::TryParse(The<save::PlayerDataDb>().GetString(key));
    // A text that is no Guid and a Guid without a container both end in the exception below, so
    // the caller never gets an empty reference.
    Ref<T> container = uuid ? repository.GetContainer<T>(*uuid) : nullptr;
    return container ? container : throw std::runtime_error(Format("the save lacks the container that \"{0}\" names", key));
}

Inventory::Inventory() : permanentRepository(std::make_unique<PlayerDataDbRepository>()), temporaryRepository(std::make_unique<MemoryRepository>())
{
    using save::PP;
    // The containers come first, because the tool inspector below is given the equipment.
    pockets = Restore<ContainerModel>(*permanentRepository, PP::POCKETS_UUID);
    equipment = Restore<player::Equipment>(*permanentRepository, PP::EQUIPMENT_UUID);
    mail = Restore<player::Mail>(*permanentRepository, PP::MAIL_UUID);
    permanentRepository->ContentUpdatedEvent.Add(this, &Inventory::Repository_ContentUpdatedEvent);
    _toolsInspector = std::make_unique<ToolInspector>(InspectorOf<ToolItemAsset>(*permanentRepository), equipment);
    _ammoInspector = std::make_unique<AmmoItemInspector>(InspectorOf<AmmoItemAsset>(*permanentRepository));
    // Comes last, so that a failed Restore doesn't leave the game pointing to a half-built
    // inventory. The functions in AtHand.cpp depend on this pointer.
    core::Game().Inventory = this;
}
// Defaulted here, where the repositories and inspectors are complete types, as unique_ptr needs
// for deleting them.
Inventory::~Inventory() = default;
void Inventory::Init()
{
    for (Ref<ContainerModel> container : permanentRepository->GetContainers())
        container->InitEvents();
    // Follows InitEvents, so the containers' own events are already set up when the equipment
    // reports what is worn.
    equipment->InvokeEquipmentEventsOnInit();

    // What lay in a backpack or belt that isn't worn any more, since the game's data lacks it now, comes by mail.
    const std::array<ContainerModel*, 4> worn = GetContainers();
    // Each item gets a cell of its own through Expand, so the mail can't run out of room. Null
    // entries in `worn` do no harm, as they match no container.
    for (const Ref<ContainerModel>& left : permanentRepository->GetContainers())
        if (left->Type() == ContainerType::PlayerProperty && std::ranges::find(worn, left.Get()) == worn.end())
            for (const ItemPtr& item : left->GetItems())
                mail->Swap(mail->Expand(), *left, left->GetCell(*item), false);
}
// Passes on only the asset's id; listeners have to ask for the amount or the place themselves.
void Inventory::Repository_ContentUpdatedEvent(ContainerModel&, int, InventoryItem& item) { OnItemUpdatedtedEvent.Raise(item.ItemAsset().GetId()); }

static Ref<ContainerModel> CellsOf(const ItemPtr& item)
{
    // A worn backpack or belt is an item that carries a container. For any other item the cast
    // gives null, and so does this function.
    auto* pack = dynamic_cast<ContainerInventoryItem*>(item.get());
    return pack ? pack->Container : nullptr;
}
Ref<ContainerModel> Inventory::Backpack() const { return CellsOf((*equipment)[EquipmentSlot::Backpack]); }
Ref<ContainerModel> Inventory::Belt() const { return CellsOf((*equipment)[EquipmentSlot::Belt]); }
// Throws when the database lacks the fists or has something there that is no weapon, so the
// reference is always valid.
const WeaponItemAsset& Inventory::FistItemAsset() { return dynamic_cast<const WeaponItemAsset&>(*The<ItemsDatabase>().Items().at(core::Const::ITEM_FIST)); }

// ---------------------------------------------------------------- looking for room

std::vector<ContainerModel*> Inventory::GetInventoryContainers(const ItemAsset* asset, bool inInventoryWindow) const
{
    // The containers are listed in order of preference, and the searches for room take the first
    // that will do. Weapons and gear therefore go to the equipment before the bags, and usable
    // things to the belt.
    ContainerModel *worn = equipment.Get(), *belt = Belt().Get(), *pockets = this->pockets.Get(), *backpack = Backpack().Get();
    // Stays as it is without an asset, and for kinds that no branch below names, such as plain
    // materials.
    std::vector<ContainerModel*> containers{pockets, backpack};
    if (!asset)
        ;
    else if (Is<WeaponItemAsset>(*asset) || Is<EquipmentItemAsset>(*asset))
        containers = {worn, belt, pockets, backpack};
    else if (auto* pack = dynamic_cast<const ContainerItemAsset*>(asset)) // in the inventory window a backpack can't be put into a backpack, nor a belt into a belt
    {
        // In the inventory window a belt gets equipment, pockets and backpack, and a backpack gets
        // equipment, belt and pockets. Outside the window all four are offered.
        bool isBelt = pack->EquipmentSlot() == EquipmentSlot::Belt;
        containers = {worn, inInventoryWindow && isBelt ? nullptr : belt, pockets, inInventoryWindow && !isBelt ? nullptr : backpack};
    }
    else if (Is<InteractableItemAsset>(*asset))
        containers = {belt, pockets, backpack};
    // Takes out the excluded containers and those not worn, so callers can use each entry without
    // a test.
    std::erase(containers, nullptr);
    return containers;
}
// Unlike GetInventoryContainers this keeps its null entries, so each container has a fixed
// position.
std::array<ContainerModel*, 4> Inventory::GetContainers() const { return {equipment.Get(), Belt().Get(), pockets.Get(), Backpack().Get()}; }
// Only whole empty cells count, not room on top of a stack, and the belt is left out: with a free
// belt cell the inventory can still be full.
bool Inventory::IsFull() const { return pockets->GetEmptyCell() < 0 && (!Backpack() || Backpack()->GetEmptyCell() < 0); }
Ref<ContainerModel> Inventory::GetContainer(const Guid& uuid) const
{
    // The permanent repository is asked first; the result is null when neither knows the id.
    Ref<ContainerModel> container = permanentRepository->GetContainer<ContainerModel>(uuid);
    return container ? container : temporaryRepository->GetContainer<ContainerModel>(uuid);
}

ItemLocation Inventory::GetFreeCell(const ItemAsset& asset, bool inInventoryWindow) const
{
    // Takes the first free cell of the first container that has one. The -1 below goes with a null
    // container, which callers have to test.
    for (ContainerModel* container : GetInventoryContainers(&asset, inInventoryWindow))
        if (std::vector<int> cells = container->GetSuitableCells(asset, CellSelectionMode::EmptyOnly); !cells.empty())
            return {container, cells[0]};
    return {nullptr, -1};
}
ItemLocation Inventory::GetSuitableCell(const ItemAsset& asset) const
{
    int available;
    // GetSuitableCell fills in `available` before the condition reads it. A cell without room for
    // at least one piece isn't accepted.
    for (ContainerModel* container : GetInventoryContainers(&asset, false))
        if (int cell = container->GetSuitableCell(asset, available); available >= 1)
            return {container, cell};
    return {};
}
bool Inventory::IsSpaceContains(const ItemAsset& asset, int amount, int& count, bool empty, bool needTakeAllItems) const
{
    for (ContainerModel* container : GetInventoryContainers(&asset, false))
    {
        // Looks for a whole empty cell only, so `amount` plays no part in this mode.
        if (empty && container->GetEmptyCell() < 0)
            continue;
        // `count` tells the caller how much would fit: a full stack in an empty cell, otherwise
        // what GetSuitableCell reports. For an amount of 20 and a count of 12 the answer is yes
        // with 12, but with needTakeAllItems the search goes on to the next container.
        if (empty)
            count = asset.GetStackSize();
        else if (container->GetSuitableCell(asset, count); count == 0 || (needTakeAllItems && count < amount))
            continue;
        return true;
    }
    // Overwrites what the last container left in `count`, so that a failed search can't be taken
    // for room.
    count = -1;
    return false;
}
bool Inventory::IsSpaceContains(std::span<const Ingredient> ingredients, bool empty) const
{
    // Cells already planned for an ingredient. Without this, two different items could both count
    // on the same empty cell.
    std::vector<ItemLocation> reserved;
    for (auto& [asset, count] : ingredients)
    {
        int remaining = count;
        for (ContainerModel* container : GetInventoryContainers(asset, false))
            for (int cell : container->GetSuitableCells(*asset, empty ? CellSelectionMode::EmptyOnly : CellSelectionMode::All))
            {
                ItemLocation place{container, cell};
                // Once an ingredient has its room it reserves no more cells, so the rest stay open
                // for the next ones.
                if (remaining <= 0 || std::find(reserved.begin(), reserved.end(), place) != reserved.end())
                    continue;
                reserved.push_back(place);
                // With a stack size of 50 and 70 pieces to place, a cell holding 30 gives 20 and
                // leaves 50, and an empty cell then brings that to 0.
                remaining -= asset->GetStackSize() - (*container)[cell]->Amount();
            }
        // One ingredient without enough room fails the whole list; what the others have reserved
        // is only a plan and needs no undoing.
        if (remaining > 0)
            return false;
    }
    return true;
}
bool Inventory::IsFreeSpaceContains(const ItemAsset& asset) const { return GetFreeCell(asset, false).Container; }

// ---------------------------------------------------------------- finding items

std::vector<ItemPtr> Inventory::FindItems(const Predicate& predicate, std::span<const ContainerType> types) const
{
    // A list of its own, so erasing from it doesn't take anything out of the containers. Only the
    // permanent repository is searched.
    std::vector<ItemPtr> items = permanentRepository->GetItems(types);
    std::erase_if(items, [&](const ItemPtr& item) { return !predicate(*item); });
    return items;
}
std::vector<ItemPtr> Inventory::FindItemsInAllStorages(const Predicate& predicate) const
{
    // The array is a temporary, but it lives until FindItems has returned, and the result keeps no
    // reference to it.
    return FindItems(predicate, std::array{ContainerType::PlayerProperty, ContainerType::Storage});
}
ItemLocation Inventory::PlaceOf(const InventoryItem& item) const
{
    // Looks through both repositories, unlike FindItems, so an item in a temporary container is
    // found too.
    for (const IItemsRepository* repository : {permanentRepository.get(), temporaryRepository.get()})
        for (const Ref<ContainerModel>& container : repository->GetContainers())
            if (const int cell = container->GetCell(item); cell >= 0)
                return {container.Get(), cell};
    return {nullptr, -1};
}
bool Inventory::HasItem(int id) const { return !FindItems([=](const InventoryItem& item) { return item.ItemAsset().GetId() == id; }).empty(); }
std::vector<ItemPtr> Inventory::FindCompatableAmmo(const WeaponItemAsset& weaponAsset) const
{
    // IsAmmoRequired comes first, so a weapon without ammunition matches nothing and isn't asked
    // for its ammunition's id.
    std::vector<ItemPtr> ammo = FindItems([&](const InventoryItem& item) { return weaponAsset.IsAmmoRequired() && item.ItemAsset().GetId() == weaponAsset.AmmoAsset().GetId(); });
    // Smallest stacks first, in line with AmmoItemInspector::FindAmmoItem: 30, 7 and 12 become 7,
    // 12 and 30. Equal stacks keep their order.
    std::stable_sort(ammo.begin(), ammo.end(), [](const ItemPtr& a, const ItemPtr& b) { return a->Amount() < b->Amount(); });
    return ammo;
}

}
