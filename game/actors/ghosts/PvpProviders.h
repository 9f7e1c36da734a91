#pragma once
#include "engine/base/DateTime.h"
#include "game/actors/ghosts/Ghost.h"

// The remote settings about other raiders, by their ids. Of several entries with the same id the first counts.
namespace actors {

// Which raiders come to a place, how many, and how often.
struct Location
{
    core::StageIDs Id{};
    int MobCount = 0;
    TimeSpan SpawnInterval;
    config::SpawnPoints SpawnPoint{};
    float ItemDamageMin = 0, ItemDamageMax = 0;          // how much durability their things lose when they die: shares of the whole
    OrderedMap<int, int> Mobs;                           // the weight of each ghost, by its id
    double StealChance = 0;                              // the chance of each of the player's things to be lost when a raider kills him

    // The id of a ghost, drawn by weight; nothing when there is none.
    std::optional<int> GenerateMob() const;
};

class LootProvider
{
public:
    explicit LootProvider(const config::PvpModel& model);
    // Empty for an unknown id, as in the classes below.
    const LootTier* GetLoot(int id) const;
    OrderedMap<int, LootTier> loots;
};
class LocationsProvider
{
public:
    explicit LocationsProvider(const config::PvpModel& model);
    const Location* GetLocation(core::StageIDs id) const;
    OrderedMap<int, Location> locations;                 // by the number of the place
};
class GhostsProvider
{
public:
    GhostsProvider(const config::PvpModel& model, const LootProvider& lootProvider);
    // The numbers of a kind. Copy it to make a raider.
    const Ghost* GetGhost(int id) const;
    OrderedMap<int, std::shared_ptr<const Ghost>> ghosts;
};
class NameProvider
{
public:
    explicit NameProvider(const config::PvpModel& model);
    // Never the player's own name; empty when there is no other.
    std::string GenerateName() const;
    std::vector<std::string> names;
    float maleChance = 0;
};

}
