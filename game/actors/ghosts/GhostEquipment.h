#pragma once
#include "game/config/remote/PvpModel.h"
#include "game/player/loot/LootManager.h"

namespace config { class BaseElementModel; }

namespace actors {

using player::Loot;
class LootProvider;

// The pieces that were drawn for a raider.
class LootContainer : public std::vector<Loot>
{
public:
    // Leaves out empty pieces.
    void Add(const Loot& loot);
};

// How good a raider's tools and bags are, how likely he has each of them, and how much he carries.
struct LootTier
{
    int LootTierId = 0, EquipmentTier = 0;
    float AxeChance = 0, PickChance = 0, BeltChance = 0, BackpackChance = 0;
    config::MinMaxValue Slots;
};

struct ItemUtils
{
    // The same item in one of its four qualities, by chance. An item without qualities stays as it is.
    static const config::BaseElementModel& GenerateItemRarity(const config::BaseElementModel& baseElement);
};

// What a raider wears and carries. It is drawn to suit the level of the player's equipment.
class Equipment
{
public:
    Equipment() = default;
    // Without a tier he has neither tools nor bags, and carries nothing.
    Equipment(const LootTier* loot, const config::Equip& chances);

    actors::LootContainer EquipContainer;                // a weapon with its rounds, armour, an axe, a pick, a backpack, a belt
    actors::LootContainer LootContainer;                 // what else he carries, as if he had found it
    // Both together.
    actors::LootContainer Container() const;
    // Draws all of it anew. Gives the level of what he wears.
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
