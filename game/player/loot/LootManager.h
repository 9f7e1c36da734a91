#pragma once
#include "engine/base/Guid.h"
#include "engine/base/OrderedMap.h"
#include "game/Game.h"
#include <vector>

namespace player {

class ContainerModel;
struct IItemsRepository;

// Some pieces of one item, as they were drawn.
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
    int Weight = 0;                                     // 0: never
};
struct LootList
{
    int MinAmount = 0, MaxAmount = 0;                   // how often is drawn
    std::vector<LootListElement> LootArray;
};

// Draws what lies in chests, on corpses and in the trolley, by the resource "lootLists".
//     Ref<ContainerModel> found = core::Game().LootManager().ReserveLootContainer("gas-station", "loot", true);
class LootManager : public Mortal
{
public:
    // Throws std::runtime_error when the lists can't be read.
    LootManager();

    // By their names.
    OrderedMap<std::string, LootList> LootListMap;
    // Whether what is reserved belongs to a place that is kept. Whoever fills such a place sets it meanwhile.
    bool UseSaveableRepository = false;
    // Off: nothing is reserved, since those who come now carry nothing.
    bool IsReserveLoot = true;

    // The place may have another list for that name. Throws std::out_of_range for a list that there isn't.
    std::vector<Loot> GetLoot(const std::string& lootListAlias);
    // A new container with what was drawn. `breakIfEmpty`: none when that is nothing. Analytics is told the description.
    Ref<ContainerModel> ReserveLootContainer(const std::string& lootListAlias, const std::string& analitycsDescription, bool breakIfEmpty);
    void FillContainer(ContainerModel& container, const std::vector<Loot>& lootList, const std::string& analitycsDescription);
    // None when there is none.
    Ref<ContainerModel> GetReservedContainer(const Guid& uuid) const;

private:
    void LoadLootLists();
    const LootList& FindList(const std::string& lootListAlias) const;
    IItemsRepository& Repository() const;
};

}
