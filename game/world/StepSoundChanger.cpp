/*
 * Names a floor's material by using the enum's value as an index, so the names must keep the
 * enum's order.
 */
#include "game/world/StepSoundChanger.h"

namespace world {

COMPONENT(StepSoundChanger, _materialType)

std::string_view StepSoundChanger::MaterialName() const
{
    constexpr std::string_view names[] = {"Ground", "Water", "Wood", "Stone", "Metal"};
    return names[size_t(_materialType)];
}

}
