#pragma once
#include "engine/base/Guid.h"
#include "engine/base/OrderedMap.h"
#include "game/Game.h"
#include <vector>

namespace player {

class ContainerModel;
struct IItemsRepository;

// Some pieces of one item that were drawn.
struct Loot
{
    int ItemId = 0, Amount = 0;
    float Durability = 0;                               // a share of the whole
    bool operator==(const Loot&) const = default;
};
struct LootListElement
{
    int ItemID = 0;
    int MinAmount = 0, MaxAmount = 0;
    float DurabilityMin = 0, DurabilityMax = 0;
    int Weight = 0;                                     // how likely it is drawn, compared with the others; 0: never
};
struct LootList
{
    int MinAmount = 0, MaxAmount = 0;                   // how many times an item is drawn
    std::vector<LootListElement> LootArray;
};

// Draws the loot of chests, corpses and the trolley, by the lists in the resource "lootLists".
//     Ref<ContainerModel> found = core::Game().LootManager().ReserveLootContainer("gas-station", "loot", true);
class LootManager : public Mortal
{
public:
    // Throws std::runtime_error when the lists can't be read.
    LootManager();

    // The loot lists, by their names.
    OrderedMap<std::string, LootList> LootListMap;
    // Whether new containers are saved with their place. Set while a place that is saved is being filled.
    bool UseSaveableRepository = false;
    // Whether ReserveLootContainer makes containers. Off while creatures are made that carry nothing.
    bool IsReserveLoot = true;

    // Draws from that list, or from the one that the present place uses instead. Throws std::out_of_range for an unknown list.
    std::vector<Loot> GetLoot(const std::string& lootListAlias);
    // Makes a container with drawn loot. `breakIfEmpty`: none when nothing was drawn. `analitycsDescription` is for analytics only.
    Ref<ContainerModel> ReserveLootContainer(const std::string& lootListAlias, const std::string& analitycsDescription, bool breakIfEmpty);
    void FillContainer(ContainerModel& container, const std::vector<Loot>& lootList, const std::string& analitycsDescription);
    // None when there is no such container.
    Ref<ContainerModel> GetReservedContainer(const Guid& uuid) const;

private:
    void LoadLootLists();
    const LootList& FindList(const std::string& lootListAlias) const;
    IItemsRepository& Repository() const;
};

}
