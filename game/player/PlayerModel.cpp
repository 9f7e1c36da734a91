#include "game/config/remote/RemoteConfig.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/player/PlayerManager.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/numbers/CombatantProperties.h"
#include "game/save/PP.h"
#include "game/save/PlayerDataDb.h"

// PlayerManager's part for the values of a new player, and the keys by which they are saved.
namespace player {

using enum ActorPropertyType;
using save::PP;

template<class T> static T Setting(const char* name) { return core::Game().Settings().Get<T>(name); }
static int EnergyLimit() { return The<config::RemoteConfig>().Energy.Get()->RestoreLimit; }

// For a level that the data lacks, the experience is that of the next level in the data.
int PlayerManager::CalculatePlayerExpCap(int level)
{
    int next = std::numeric_limits<int>::max(), cap = 1;
    for (const config::LevelModel& each : The<ItemsDatabase>().GetLevels())
        if (each.level >= level && each.level < next)
            next = each.level, cap = std::max(each.experience, 1);
    return cap;
}

// Adds an attribute with the saved value, or else `value`, but at least `least`. Armour and gifts can lift it above `most`. Returns its value.
template<class T> static int Add(ActorAttributeContainer& to, ActorAttributeType type, const char* key, int value, int most, int least = 0)
{
    auto attribute = std::make_shared<T>(std::make_unique<PlayerDataDBIntAttributeKeeper>(key, value), most);
    if (attribute->CurrentValue() < least)
        attribute->SetCurrentValue(least);
    to.AddAttribute(type, attribute);
    return attribute->CurrentValue();
}
static void AddShare(ActorAttributeContainer& to, ActorAttributeType type, const char* key, const char* setting)
{
    to.AddAttribute(type, std::make_shared<LimitedFloatValueAttribute>(std::make_unique<PlayerDataDBFloatAttributeKeeper>(key, Setting<float>(setting)), 1));
}
ActorAttributeContainer PlayerManager::MakeAttributes()
{
    // The player keeps his level, even when the data has fewer levels now.
    int highest = std::max(The<save::PlayerDataDb>().GetInt(PP::PLAYER_LEVEL), 1), health = Setting<int>("PlayerBaseHealth");
    for (const config::LevelModel& level : The<ItemsDatabase>().GetLevels())
        highest = std::max(highest, level.level);

    ActorAttributeContainer attributes;
    Add<HealthAttributive>(attributes, ActorAttributeType::Health, PP::PLAYER_HEALTH, health, health);
    AddShare(attributes, ActorAttributeType::Hunger, PP::PLAYER_HUNGER, "PlayerBaseHunger");
    AddShare(attributes, ActorAttributeType::Thirst, PP::PLAYER_THIRST, "PlayerBaseThirst");
    int level = Add<LimitedIntValueAttribute>(attributes, ActorAttributeType::Level, PP::PLAYER_LEVEL, Setting<int>("PlayerStartLevel"), highest, 1);
    Add<player::ExperienceAttribute>(attributes, ActorAttributeType::Experience, PP::PLAYER_EXP, Setting<int>("PlayerStartExp"), CalculatePlayerExpCap(level));
    Add<WeakLimitedIntValueAttribute>(attributes, ActorAttributeType::Energy, PP::PLAYER_ENERGY, EnergyLimit(), EnergyLimit());
    return attributes;
}

ActorPropertyContainer PlayerManager::MakeProperties()
{
    using enum PropertyKind;
    ActorPropertyContainer properties = CombatantProperties(Setting<float>("PlayerMaxSpeed"), {
        {StealthDamageFactor, Product, 1},
        {NoiseFactor, Product, 1},
        {EnergyRestoreBonusValue, Sum, 0},
        {EnergyRegenerationPerTickValue, Sum, float(Setting<int>("EnergyRegenerationPerTick"))},
        {EnergyMaxValue, Sum, float(EnergyLimit())},
        {ExperienceBonusFactor, Product, 1},
        {BioTickDelayFactor, Product, 1},
        {HungerGrowthFactor, Product, 1},
        {ThirstGrowthFactor, Product, 1},
        {ItemLostDurabilityChance, Product, 1},
        {ItemLostDurabilityFactor, Product, 1},
        {GeatheringExtraChanse, Most, 0},
        {CraftTimeFactor, Product, 1},
        {MapTravelTimeFactor, Product, 1},
        {BunkerHealthMaxValue, Sum, float(Setting<int>("ElevatorMaxHP"))},
        {BuildingsDurabilityMaxValueFactor, Product, 1},
        {DestroyBuildingResourceSafeFactor, Product, 1},
    });

    static const char PlayerManagerInit[] = "PlayerManagerInit"; // the source of these modifiers: only its address counts
    AddWaysOfMoving(properties, PlayerManagerInit);
    return properties;
}

}
