#pragma once
#include "engine/base/DateTime.h"
#include "game/actors/ghosts/Ghost.h"

// The remote settings about other people, by their ids. Of several entries with one id the first counts.
namespace actors {

// Who comes to a place, how many, and how often.
struct Location
{
    core::StageIDs Id{};
    int MobCount = 0;
    TimeSpan SpawnInterval;
    config::SpawnPoints SpawnPoint{};
    float ItemDamageMin = 0, ItemDamageMax = 0;          // what falling costs their things, as a share of the whole
    OrderedMap<int, int> Mobs;                           // weights by ghost
    double StealChance = 0;                              // of each of the player's things, when one of them kills him

    // Nothing when nobody comes here.
    std::optional<int> GenerateMob() const;
};

class LootProvider
{
public:
    explicit LootProvider(const config::PvpModel& model);
    // Empty when there is none; so are the others.
    const LootTier* GetLoot(int id) const;
    OrderedMap<int, LootTier> loots;
};
class LocationsProvider
{
public:
    explicit LocationsProvider(const config::PvpModel& model);
    const Location* GetLocation(core::StageIDs id) const;
    OrderedMap<int, Location> locations;                 // by stage
};
class GhostsProvider
{
public:
    GhostsProvider(const config::PvpModel& model, const LootProvider& lootProvider);
    // What his kind is like. Whoever needs a person makes a copy.
    const Ghost* GetGhost(int id) const;
    OrderedMap<int, std::shared_ptr<const Ghost>> ghosts;
};
class NameProvider
{
public:
    explicit NameProvider(const config::PvpModel& model);
    // Never the player's own; empty when there is no other.
    std::string GenerateName() const;
    std::vector<std::string> names;
    float maleChance = 0;
};

}
