/*
 * Builds lookup tables from the settings once, in the constructors, and afterwards answers by id.
 * The getters hand out pointers into these tables, or null for an unknown id, so a result must not
 * be kept longer than its provider. GhostsProvider needs a filled LootProvider, since each ghost
 * is built with its loot tier.
 */
#include "game/actors/ghosts/PvpProviders.h"
#include "engine/base/Random.h"
#include "game/core/tools/RangeList.h"
#include "game/core/tools/Tools.h"
#include "game/services/SettingsManager.h"

namespace actors {

template<class Value> static const Value* Find(const OrderedMap<int, Value>& map, int id)
{
    auto found = map.find(id);
    return found == map.end() ? nullptr : &found->second;
}

// ---- tiers
LootProvider::LootProvider(const config::PvpModel& model)
{
    for (const config::LootModel& tier : model.Loots)
        if (!loots.contains(tier.LootTierId))
            loots[tier.LootTierId] = {tier.LootTierId, tier.EquipTier, tier.AxeChance, tier.PickChance, tier.BeltChance, tier.BackpackChance, tier.Slots};
}
const LootTier* LootProvider::GetLoot(int id) const { return Find(loots, id); }

// ---- places
LocationsProvider::LocationsProvider(const config::PvpModel& model)
{
    // The values go in by position, in the order of the fields of Location, so a new field in the
    // middle needs its value at the same place here.
    for (const config::LocationModel& place : model.Locations)
        if (!locations.contains(int(place.StageId)))
            locations[int(place.StageId)] = {place.StageId, place.MobCount, TimeSpan::FromSeconds(place.SpawnInterval), place.SpawnPoint, place.ItemDamageMin, place.ItemDamageMax, place.Mobs, place.StealChance};
}
const Location* LocationsProvider::GetLocation(core::StageIDs id) const { return Find(locations, int(id)); }

std::optional<int> Location::GenerateMob() const
{
    // A weight below 0 counts as 0. With weights 30 and 10 the first ghost comes in about three of
    // four draws. The draw uses a Random of its own and leaves SharedRandom where it was.
    core::RangeList<int> byWeight;
    for (auto [ghost, weight] : Mobs)
        byWeight.Add(std::max(weight, 0), ghost);
    return byWeight.IsEmpty() ? std::nullopt : std::optional(byWeight.Evalute(Random().Value()));
}

// ---- kinds of people
GhostsProvider::GhostsProvider(const config::PvpModel& model, const LootProvider& lootProvider)
{
    for (const config::GhostModel& kind : model.Ghosts)
    {
        if (ghosts.contains(kind.GhostId))
            continue;
        // GetLoot gives null when no tier has that id, so Ghost has to accept a null tier.
        auto ghost = std::make_shared<Ghost>(kind, lootProvider.GetLoot(kind.Inventory.LootTierId));
        auto heals = std::ranges::find(model.Heals, kind.Heal.HealId, &config::HealModel::HealId);
        ghost->Heal.HealValues = heals == model.Heals.end() ? std::vector<int>() : heals->HealValues;
        ghosts[kind.GhostId] = ghost;
    }
}
const Ghost* GhostsProvider::GetGhost(int id) const
{
    auto* found = Find(ghosts, id);
    return found ? found->get() : nullptr;
}

// ---- names
NameProvider::NameProvider(const config::PvpModel& model) : names(model.Names), maleChance(model.Names.empty() ? 0 : model.Gender) {}
std::string NameProvider::GenerateName() const
{
    // Filtered in a copy at each call, so the name the player has at that moment counts and the
    // full list stays whole.
    std::vector<std::string> candidates = names;
    std::erase(candidates, services::SettingsManager::GetPlayerName());
    return candidates.empty() ? "" : core::Tools::GetRandomElement(candidates, SharedRandom());
}

}
