#pragma once
#include "game/player/containers/ResizableContainer.h"
#include "game/player/equipment/Equipment.h"
#include "game/player/items/Ingredient.h"

namespace player {

class AmmoItemInspector;
struct IItemsRepository;
struct IToolInspector;

// All items of the player: where they are, where more of them fit, and how they come and go. There is one inventory for each run.
//     core::Game().Inventory->InstantiateItem(wood, 20, 1, true);
class Inventory : public Mortal
{
public:
    // Reads the save. Throws std::runtime_error when that lacks pockets, equipment or mail.
    Inventory();
    ~Inventory() override;
    // Makes the cells of the worn backpack and belt. Others must be able to find this inventory by then.
    void Init();

    // Raised with the item's id when a cell of a saved container has changed.
    Event<int> OnItemUpdatedtedEvent;

    // ---- reading
    IItemsRepository& PermanentRepository() const { return *permanentRepository; }
    IItemsRepository& TemporaryRepository() const { return *temporaryRepository; }
    ContainerModel& Pockets() const { return *pockets; }
    player::Equipment& Equipment() const { return *equipment; }
    player::Mail& Mail() const { return *mail; }
    // The cells of the worn backpack and belt; none when none is worn.
    Ref<ContainerModel> Backpack() const;
    Ref<ContainerModel> Belt() const;
    IToolInspector& ToolsInspector() const { return *_toolsInspector; }
    AmmoItemInspector& AmmoInspector() const { return *_ammoInspector; }
    // The bare hands, as the weapon of somebody who holds none.
    static const WeaponItemAsset& FistItemAsset();

    // ---- finding room
    // The containers for such an item, in the order in which they are tried. Without an asset: pockets and backpack.
    std::vector<ContainerModel*> GetInventoryContainers(const ItemAsset* asset, bool inInventoryWindow) const;
    // Equipment, belt, pockets, backpack; empty for a belt or backpack that isn't worn.
    std::array<ContainerModel*, 4> GetContainers() const;
    // Whether pockets and backpack have no empty cell.
    bool IsFull() const;
    // Finds a container, whether it is saved or not; none when there is none.
    Ref<ContainerModel> GetContainer(const Guid& uuid) const;
    // The location has no container when there is no such cell.
    ItemLocation GetFreeCell(const ItemAsset& asset, bool inInventoryWindow) const;
    ItemLocation GetSuitableCell(const ItemAsset& asset) const;
    // Whether one cell has room; `count`: for how many pieces. `empty`: only empty cells count; `needTakeAllItems`: only cells with room for all.
    bool IsSpaceContains(const ItemAsset& asset, int amount, int& count, bool empty, bool needTakeAllItems) const;
    // Whether there is room for all of them together.
    bool IsSpaceContains(std::span<const Ingredient> ingredients, bool empty) const;
    bool IsFreeSpaceContains(const ItemAsset& asset) const;

    // ---- finding items
    using Predicate = std::function<bool(const InventoryItem&)>;
    std::vector<ItemPtr> FindItems(const Predicate& predicate, std::span<const ContainerType> types = {}) const;
    std::vector<ItemPtr> FindItemsInAllStorages(const Predicate& predicate) const;
    // Where the stack lies, whether that is saved or not. The location has no container when it lies nowhere.
    ItemLocation PlaceOf(const InventoryItem& item) const;
    // The next two stand ready: nothing in the game uses them yet.
    bool HasItem(int id) const;
    // The smallest stacks first.
    std::vector<ItemPtr> FindCompatableAmmo(const WeaponItemAsset& weaponAsset) const;

    // ---- getting and moving
    // Returns how many pieces found no room. `inPreferredContainer`: in the containers for such an item, a weapon in the hand first.
    int InstantiateItem(const ItemAsset& asset, int count, float durabilityNormalized, bool inPreferredContainer);
    // Adds one stack at most. Pieces beyond that are lost. Stands ready: nothing in the game uses it yet.
    bool InstantiateItemInFreeCellOnly(const ItemAsset& asset, int count, float durabilityNormalized);
    // Moves an item here from another container. Returns how many pieces came. `isFreeOnly`: only into empty cells; `notify`: tells the player when room is lacking.
    int SwapInto(ContainerModel& src, InventoryItem& item, bool isFreeOnly, bool notify);
    static int SwapItem(ContainerModel& src, ContainerModel& dest, InventoryItem& item, bool isFreeOnly);
    // `player`: the other part goes to the player, otherwise it stays in the container.
    void SplitItemsStack(ContainerModel& container, int cellId, int amountToStay, bool player);
    // Sorts pockets and backpack together.
    void Sort(bool isAscending);

    // ---- spending and losing
    void WithdrawResources(std::span<const Ingredient> resources);
    // The same, but also out of chests.
    void WithdrawResourcesInAllStorage(std::span<const Ingredient> resources);
    // Moves the items of a dead player into the container of his body. Each is left out with that chance.
    void MovePlayerAssets(ContainerModel& container, float destroyChance);
    void DestroyPlayerAssets();
    // Destroys all saved containers of that type, with everything in them.
    void DestroyContainers(ContainerType type);

private:
    void Repository_ContentUpdatedEvent(ContainerModel& container, int cellId, InventoryItem& item);
    void Withdraw(std::span<const Ingredient> resources, std::span<const ContainerType> types);
    void DestroyItems(int id, int count, std::span<const ContainerType> types);
    void DestroyItem(InventoryItem& item);

    std::unique_ptr<IItemsRepository> permanentRepository, temporaryRepository;
    Ref<ContainerModel> pockets;
    Ref<player::Equipment> equipment;
    Ref<player::Mail> mail;
    std::unique_ptr<IToolInspector> _toolsInspector;
    std::unique_ptr<AmmoItemInspector> _ammoInspector;
};

}
