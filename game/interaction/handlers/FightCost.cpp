/*
 * Estimates a fight by working out how long the player needs to bring the foe down, and how much
 * health the foe's blows take in that time. The player's figures are read anew at each call, so
 * the result changes with his equipment. It isn't capped: 150 health lost out of 100 gives 1.5.
 */
#include "game/interaction/handlers/FightCost.h"
#include "engine/base/Numbers.h"
#include "game/config/balance/Enemy.h"
#include "game/core/Dependency.h"
#include "game/core/settings/Const.h"
#include "game/interaction/handlers/DamageHandlers.h"
#include "game/player/PlayerManager.h"
#include "game/player/equipment/Equipment.h"
#include "game/player/inspectors/AmmoItemInspector.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/player/numbers/ActorProperty.h"

namespace interaction {

using config::ActorPropertyType;
using core::Const;

// The mean damage factor of a blow, each part of the body weighted by its chance of being hit.
static constexpr float UsualHit = Const::HEAD_HIT_CHANSE * Const::HEAD_DAMAGE_FACTOR + Const::BODY_HIT_CHANSE * Const::BODY_DAMAGE_FACTOR +
                                  Const::LEGS_HIT_CHANSE * Const::LEGS_DAMAGE_FACTOR + Const::FEET_HIT_CHANSE * Const::FEET_DAMAGE_FACTOR;
static constexpr float ArmourPieces = 4;                 // of which a blow meets one

float CostOfFight(const config::EnemyModel& foe)
{
    player::PlayerManager& player = The<player::PlayerManager>();
    const player::ActorPropertyContainer& properties = player.Properties();
    const player::PropertyFilterSet weapon = player.Inventory().Equipment().GetWeaponFilter(player.Inventory().AmmoInspector());
    auto value = [&](ActorPropertyType type) { return properties[type].GetValue(weapon); };
    // Armour of 40 in all counts as 10 against a single blow.
    const int armour = RoundToInt(properties[ActorPropertyType::ArmorValue].GetValue() / ArmourPieces);
    // However strong the armour, a blow takes at least 1.
    auto loss = [&](const config::BaseAttack& blow) { return float(std::max(1, ActorDamageHandeler::CalculateDamage(RoundToInt(blow.damage * UsualHit), armour))); };

    const float power = value(ActorPropertyType::DamagePower) * value(ActorPropertyType::DamagePowerFactor);
    // With 100 hp and a power of 30 it takes 4 whole blows; a factor of 0.5 makes that 2. Power
    // below 1 counts as 1, which also avoids dividing by zero.
    const float seconds = std::ceil(float(foe.hp) / std::max(power, 1.f)) * value(ActorPropertyType::ActionSpeedFactor);
    // The base attack repeats for the whole fight, the special one counts once; a foe may lack
    // either.
    const float lost = (foe.baseAttack ? loss(*foe.baseAttack) * seconds / std::max(foe.baseAttack->baseTime, 0.1f) : 0) + (foe.specialAttack ? loss(*foe.specialAttack) : 0);
    return lost / float(player.HealthAttribute().MaxValue());
}

}
