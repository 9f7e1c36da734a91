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
enum class PerquisiteRarity { Regular, Rare, Epic };

// All values of one filter are of one kind.
using FilterValue = std::variant<bool, int, std::string>;
// Where a perk counts: the key's id and the values that it accepts.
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

    // True and false, whole numbers, or texts, as the first one is. Throws when there is none or a later one is of another kind.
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
    int weigth = 0;                         // when perks are drawn for an offer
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
    int experience = 1;                     // that leads to the next
};

}
