#pragma once
#include "game/player/numbers/ActorProperty.h"

// What is left to chance, by an actor's properties.
namespace player::PropertyUtils {

// What a use really costs a thing: often nothing.
float RequestLostDurabilityValue(float deterioration, const ActorPropertyContainer& container, const PropertyFilterSet& filter);
float RequestCriticalHitChance(const ActorPropertyContainer& container, const PropertyFilterSet& filter);
float RequestCriticalHitPowerFactor(const ActorPropertyContainer& container, const PropertyFilterSet& filter);
// Now and then one more.
int RequestGeatheringExtraChanseAmount(int baseAmaunt, const ActorPropertyContainer& container, const PropertyFilterSet& filter);

}
