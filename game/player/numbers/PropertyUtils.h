#pragma once
#include "game/player/numbers/ActorProperty.h"

// Decisions by chance, with the chances that an actor's properties give.
namespace player::PropertyUtils {

// The durability that one use costs an item; often 0.
float RequestLostDurabilityValue(float deterioration, const ActorPropertyContainer& container, const PropertyFilterSet& filter);
float RequestCriticalHitChance(const ActorPropertyContainer& container, const PropertyFilterSet& filter);
float RequestCriticalHitPowerFactor(const ActorPropertyContainer& container, const PropertyFilterSet& filter);
// The amount, or by chance one more.
int RequestGeatheringExtraChanseAmount(int baseAmaunt, const ActorPropertyContainer& container, const PropertyFilterSet& filter);

}
