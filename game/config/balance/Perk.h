#pragma once
#include "game/config/balance/Element.h"
#include <string>
#include <variant>
#include <vector>

// What the player learns: perks with their ranks, and levels.
namespace config {

// The numbers of an actor that perks, gear and influences change.
enum class ActorPropertyType
{
    DamagePower, DamagePowerFactor, DamagePowerScatterFactor, CriticalHitChance, CriticalHitPowerFactor, StealthDamageFactor, ActionSpeedFactor,
    AttackActionDistanceValue, HealthRestoreBonusValue, HealthRegenerationPerTickValue, HealthMaxValue, MovementSpeedValue, MovementSpeedFactor,
    NoiseFactor, ArmorValue, IncomingDamageFactor, ExperienceBonusFactor, EnergyRestoreBonusValue, EnergyRegenerationPerTickValue, EnergyMaxValue,
    BioTickDelayFactor, HungerGrowthFactor, ThirstGrowthFactor, ItemLostDurabilityChance, ItemLostDurabilityFactor, GeatheringExtraChanse,
    CraftTimeFactor, MapTravelTimeFactor, BunkerHealthMaxValue, BuildingsDurabilityMaxValueFactor, DestroyBuildingResourceSafeFactor
};
// Stands ready: nothing in the game uses it yet.
enum class PerquisiteRarity { Regular, Rare, Epic };

// All values of one filter have the same type.
using FilterValue = std::variant<bool, int, std::string>;
// A condition under which a perk counts: the id of its key, and the values that fit.
struct PerkFilter
{
    int key = 0;
    std::vector<FilterValue> values;
};

class PerquisiteFilterModel : public BaseElementModel
{
public:
    std::string key;
    std::vector<std::string> list;

    // Converts the list to booleans, whole numbers or texts, by the type of the first value. Throws when the list is empty, or another value has another type.
    std::vector<FilterValue> GetObjectList() const;
};

// One rank of a perk.
class PerquisiteModel : public BaseElementModel
{
public:
    ActorPropertyType actorPropertyType = ActorPropertyType::DamagePower;
    float value = 0;
    ItemQualityTypes rarity{};
    std::vector<int> filters;
    int baseId = 0;                         // the first rank
    int nextRankId = 0;                     // 0: this is the last
    int weigth = 0;                         // its weight when perks are drawn for an offer
    int iconId = 0;

    void Init(const ElementIndex& elements) override;
    void FindIcon(const SpriteAtlas& sprites) override;
    const std::vector<PerkFilter>& GetFilters() const { return _filterList; }

private:
    std::vector<PerkFilter> _filterList;
};

class LevelModel : public BaseElementModel
{
public:
    int experience = 1;                     // experience that leads to the next level
};

}
