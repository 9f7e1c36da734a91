#pragma once
#include "engine/base/OrderedMap.h"
#include "game/Game.h"
#include "game/core/StageIDs.h"
#include <climits>
#include <string>
#include <vector>

// Settings of other raiders, whom the player meets in places.
namespace config {

enum class GhostLogic { Random, Miner, Killer, Looser };
enum class SpawnPoints { Random, BottomLeft, Left, TopLeft, Top, TopRight, Right, BottomRight, Bottom, Center = 10 };

struct MinMaxValue
{
    int MinValue = INT_MIN, MaxValue = INT_MAX;
    // Draws a number between both, within 0…`most`. Without a maximum it is the minimum.
    int GetRandom(int most) const;
};
struct ClampRangeValue
{
    int MinValue = INT_MIN, MaxValue = INT_MAX, MinRange = 0, MaxRange = 0;
    // Draws a number near `base`, within both bounds; a bound of 0 is none.
    int Get(int base) const;
};
struct Attention { float Radius = 0, Delay = 0, Chance = 0; };
struct Scary { int MinHeals = 0; float Delay = 0, Chance = 0; };
struct Cowardice { float Delay = 0, Chance = 0; };
struct Heal
{
    int HealId = 0;
    float Delay = 0;
    int Count = 0, MinHeals = 0;
    std::vector<int> HealValues;
    // How much somebody with that health restores; 0 when he has enough, or no means.
    int GetHeal(int health) const;
};

// What a raider wears and carries: chances, and shares of a stack.
struct Equip { int LootTierId = 0; float EquipChance = 0, StackChance = 0, StackSize = 0, SlotWeight = 0, AmmoStack = 0; };

struct LocationModel
{
    core::StageIDs StageId{};
    int MobCount = 0;
    int SpawnInterval = 0;                      // seconds
    SpawnPoints SpawnPoint = SpawnPoints::Random;
    float ItemDamageMin = 0, ItemDamageMax = 0;
    OrderedMap<int, int> Mobs;          // weights by GhostId
    double StealChance = 0;
};
struct HealModel { int HealId = 0; std::vector<int> HealValues; };
struct GhostModel
{
    int GhostId = 0;
    GhostLogic Logic = GhostLogic::Random;
    float InteractionTime = 0, ExpFactor = 0;
    ClampRangeValue Level;
    config::Attention Attention;
    config::Scary Scary;
    config::Cowardice Cowardice;
    config::Heal Heal;
    Equip Inventory;
};
struct LootModel { int LootTierId = 0, EquipTier = 0; float AxeChance = 0, PickChance = 0, BeltChance = 0, BackpackChance = 0; MinMaxValue Slots; };

struct PvpModel
{
    std::string Version;
    std::vector<LocationModel> Locations;
    std::vector<HealModel> Heals;
    std::vector<GhostModel> Ghosts;
    std::vector<LootModel> Loots;
    std::vector<std::string> Names;
    float Gender = 0;                           // the share of men

    // Takes over other settings, with at most 20 raiders in a place.
    void Apply(const PvpModel& source);
};

}
