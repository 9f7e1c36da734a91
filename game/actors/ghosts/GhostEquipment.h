#pragma once
#include "game/config/remote/PvpModel.h"
#include "game/player/loot/LootManager.h"

namespace config { class BaseElementModel; }

namespace actors {

using player::Loot;
class LootProvider;

// What was drawn for somebody, piece by piece.
class LootContainer : public std::vector<Loot>
{
public:
    // Nothing isn't listed.
    void Add(const Loot& loot);
};

// How good somebody's tools and bags are, how likely he has them, and how much he carries.
struct LootTier
{
    int LootTierId = 0, EquipmentTier = 0;
    float AxeChance = 0, PickChance = 0, BeltChance = 0, BackpackChance = 0;
    config::MinMaxValue Slots;
};

struct ItemUtils
{
    // One of the same thing's four qualities. What doesn't come in all of them stays as it is.
    static const config::BaseElementModel& GenerateItemRarity(const config::BaseElementModel& baseElement);
};

// What somebody wears and carries. It is drawn to suit the level of what the player has.
class Equipment
{
public:
    Equipment() = default;
    // Without a tier he has neither tools nor bags, and carries nothing.
    Equipment(const LootTier* loot, const config::Equip& chances);

    actors::LootContainer EquipContainer;                // a weapon with its rounds, armour, an axe, a pick, a backpack, a belt
    actors::LootContainer LootContainer;                 // and what he has found so far
    // Both.
    actors::LootContainer Container() const;
    // Draws all of it anew, and gives the level of what is worn.
    int Prepare(int iLvl, int iLvlMultiplier, const LootProvider& lootProvider);

private:
    void GenerateArmor(int iLvl, int slots);
    template<class Models> Loot GenerateEquipSlot(int level, const Models& all, bool (*find)(const typename Models::value_type& model)) const;
    void GenerateAmmo(int weaponId);
    template<class Models> Loot Generate(const LootProvider& lootProvider, const Models& items, bool (*find)(const typename Models::value_type& model), float LootTier::* chance) const;
    void GenerateLoot(int iLvl, int iLvlMultiplier);

    std::optional<LootTier> _loot;
    config::Equip chances;
};

}
