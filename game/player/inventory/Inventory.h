#pragma once
#include "game/player/containers/ResizableContainer.h"
#include "game/player/equipment/Equipment.h"
#include "game/player/items/Ingredient.h"

namespace player {

class AmmoItemInspector;
struct IItemsRepository;
struct IToolInspector;

// All that the player has: where it lies, where more of it fits, and how it comes and goes. There is one for each run.
//     core::Game().Inventory->InstantiateItem(wood, 20, 1, true);
class Inventory : public Mortal
{
public:
    // With what the save has. Throws std::runtime_error when that lacks pockets, equipment or mail.
    Inventory();
    ~Inventory() override;
    // Opens what is worn; by then others have to find this inventory.
    void Init();

    // With the id of whatever has changed in a container that is kept.
    Event<int> OnItemUpdatedtedEvent;

    // ---- what there is
    IItemsRepository& PermanentRepository() const { return *permanentRepository; }
    IItemsRepository& TemporaryRepository() const { return *temporaryRepository; }
    ContainerModel& Pockets() const { return *pockets; }
    player::Equipment& Equipment() const { return *equipment; }
    player::Mail& Mail() const { return *mail; }
    // The cells of what is worn; none when nothing is.
    Ref<ContainerModel> Backpack() const;
    Ref<ContainerModel> Belt() const;
    IToolInspector& ToolsInspector() const { return *_toolsInspector; }
    AmmoItemInspector& AmmoInspector() const { return *_ammoInspector; }
    // Strikes where there is no weapon.
    static const WeaponItemAsset& FistItemAsset();

    // ---- looking for room
    // The containers for such a thing, in the order to try them. Without an asset: pockets and backpack.
    std::vector<ContainerModel*> GetInventoryContainers(const ItemAsset* asset, bool inInventoryWindow) const;
    // Equipment, belt, pockets, backpack; empty where nothing is worn.
    std::array<ContainerModel*, 4> GetContainers() const;
    // Pockets and backpack have no empty cell.
    bool IsFull() const;
    // Also one of those that aren't kept.
    Ref<ContainerModel> GetContainer(const Guid& uuid) const;
    // Without a container when there is none.
    ItemLocation GetFreeCell(const ItemAsset& asset, bool inInventoryWindow) const;
    ItemLocation GetSuitableCell(const ItemAsset& asset) const;
    // Whether one cell has room, and for how many. `empty`: only an empty one counts; `needTakeAllItems`: only one that takes all.
    bool IsSpaceContains(const ItemAsset& asset, int amount, int& count, bool empty, bool needTakeAllItems) const;
    // Whether all fit together.
    bool IsSpaceContains(std::span<const Ingredient> ingredients, bool empty) const;
    bool IsFreeSpaceContains(const ItemAsset& asset) const;

    // ---- looking for things
    using Predicate = std::function<bool(const InventoryItem&)>;
    std::vector<ItemPtr> FindItems(const Predicate& predicate, std::span<const ContainerType> types = {}) const;
    std::vector<ItemPtr> FindItemsInAllStorages(const Predicate& predicate) const;
    bool HasItem(int id) const;
    // The smallest stacks first.
    std::vector<ItemPtr> FindCompatableAmmo(const WeaponItemAsset& weaponAsset) const;

    // ---- getting and moving
    // Gives how many found no room. `inPreferredContainer`: where such things go first, a weapon into the hand.
    int InstantiateItem(const ItemAsset& asset, int count, float durabilityNormalized, bool inPreferredContainer);
    // One stack at most; the rest is lost.
    bool InstantiateItemInFreeCellOnly(const ItemAsset& asset, int count, float durabilityNormalized);
    // Takes something out of another container, and gives how many came. `isFreeOnly`: only into empty cells; `notify`: the player hears of too little room.
    int SwapInto(ContainerModel& src, InventoryItem& item, bool isFreeOnly, bool notify);
    static int SwapItem(ContainerModel& src, ContainerModel& dest, InventoryItem& item, bool isFreeOnly);
    // `player`: the rest goes to the player, otherwise it stays in the container.
    void SplitItemsStack(ContainerModel& container, int cellId, int amountToStay, bool player);
    // Pockets and backpack together.
    void Sort(bool isAscending);

    // ---- spending and losing
    void WithdrawResources(std::span<const Ingredient> resources);
    // Also from chests.
    void WithdrawResourcesInAllStorage(std::span<const Ingredient> resources);
    // What a dead player leaves there. Each thing stays behind with that chance.
    void MovePlayerAssets(ContainerModel& container, float destroyChance);
    void DestroyPlayerAssets();
    // All that are kept of that type, with what is in them.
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
