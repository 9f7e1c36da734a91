/*
 * Looks up a kind's entry in the list; the first match counts.
 */
#include "game/world/land/NatureSettings.h"

namespace world {

ASSET(NatureSettings, _densityMin, _densityMax, _objectsAmountsConfig, _minAmount)

const NatureObject& NatureSettings::Find(EnviropmentObjectType type) const
{
    // Static, because Find returns a reference that must outlive the call.
    static const NatureObject unknown;
    auto found = std::find_if(_objectsAmountsConfig.begin(), _objectsAmountsConfig.end(), [type](const NatureObject& each) { return each.Type == type; });
    return found != _objectsAmountsConfig.end() ? *found : unknown;
}

}
