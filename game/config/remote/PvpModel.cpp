/*
 * Draws the raiders' random values from the shared generator, and limits fetched settings before
 * they are used.
 */
#include "game/config/remote/PvpModel.h"
#include "engine/base/Random.h"
#include "game/core/tools/Tools.h"
#include <algorithm>

namespace config {

int MinMaxValue::GetRandom(int most) const
{
    // For 3…8 with `most` 5 the bounds are 3 and 5. A maximum below the minimum is raised to it,
    // so the range is never reversed.
    int from = std::clamp(MinValue, 0, most), to = MaxValue == INT_MAX ? from : std::clamp(MaxValue, from, most);
    return SharedRandom().Range(from, to + 1);
}
int ClampRangeValue::Get(int base) const
{
    int drawn = SharedRandom().Range(base - MinRange, base + MaxRange);
    if (MinValue != 0 && drawn < MinValue)
        return MinValue;
    return MaxValue != 0 && drawn > MaxValue ? MaxValue : drawn;
}
void PvpModel::Apply(const PvpModel& source)
{
    constexpr int most = 20;
    *this = source;
    for (LocationModel& place : Locations)
        place.MobCount = std::clamp(place.MobCount, 0, most);
}
int Heal::GetHeal(int health) const
{
    // Somebody whose health equals MinHeals still heals.
    return health > MinHeals || HealValues.empty() ? 0 : core::Tools::GetRandomElement(HealValues, SharedRandom());
}

}
