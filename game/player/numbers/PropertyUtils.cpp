/*
 * Reads an actor's chances and factors for the case in the filter, and draws by chance where a
 * decision is due. Lost durability and extra gathering are decided here through Happens, while the
 * two functions for critical hits return the plain numbers and leave the draw to the caller. A
 * container that lacks the property asked for throws std::out_of_range.
 */
#include "game/player/numbers/PropertyUtils.h"
#include "engine/base/Random.h"

namespace player::PropertyUtils {

// Doesn't use the shared generator: a place that is made from a seed must not depend on what happened before.
static bool Happens(float chance)
{
    static Random random;
    return random.Value() < chance;
}

float RequestLostDurabilityValue(float deterioration, const ActorPropertyContainer& container, const PropertyFilterSet& filter)
{
    float chance = container[ActorPropertyType::ItemLostDurabilityChance].GetValue(filter);
    // With deterioration 2 and a factor of 0.5 a use costs 1 when the draw succeeds, otherwise 0.
    return Happens(chance) ? container[ActorPropertyType::ItemLostDurabilityFactor].GetValue(filter) * deterioration : 0;
}
float RequestCriticalHitChance(const ActorPropertyContainer& container, const PropertyFilterSet& filter)
{
    return container[ActorPropertyType::CriticalHitChance].GetValue(filter);
}
float RequestCriticalHitPowerFactor(const ActorPropertyContainer& container, const PropertyFilterSet& filter)
{
    return container[ActorPropertyType::CriticalHitPowerFactor].GetValue(filter);
}
int RequestGeatheringExtraChanseAmount(int baseAmaunt, const ActorPropertyContainer& container, const PropertyFilterSet& filter)
{
    return Happens(container[ActorPropertyType::GeatheringExtraChanse].GetValue(filter)) ? baseAmaunt + 1 : baseAmaunt;
}

}
