/*
 * Answers which templates a kind of land has. Find gets the entry for a kind, and both the random
 * pick and the list of keys start from it. GetObjectTypeByName goes the other way, through all
 * entries from a template's name to its kind.
 */
#include "game/world/land/BiomSettings.h"
#include "engine/base/Random.h"

namespace world {

ASSET(BiomSettings, _cornerColors, _heightGradient, _spotsColorGradient, _prefabs)

const BiomPrefabProperties* BiomSettings::Find(EnviropmentObjectType type) const
{
    auto found = std::find_if(_prefabs.begin(), _prefabs.end(), [type](const BiomPrefabProperties& entry) { return entry.ObjectType == type; });
    return found != _prefabs.end() ? &*found : nullptr;
}

std::string BiomSettings::GetRandomPrefabName(EnviropmentObjectType type) const
{
    const BiomPrefabProperties* entry = Find(type);
    if (!entry)
        return {};
    int sum = 0, total = 0;
    for (const PrefabProperty& property : entry->TypeToPrefabArray)
        sum += property.Weigth;
    // With weights 2 and 3 the draw is 0 to 4: 0, 1 and 2 pick the first, 3 and 4 the second.
    int drawn = SharedRandom().Range(0, sum);
    // A property without a template still adds its weight, and a draw that falls on it goes to the
    // next one that has a template.
    for (const PrefabProperty& property : entry->TypeToPrefabArray)
        if ((total += property.Weigth) >= drawn && property.Prefab)
            return property.Prefab->Name();
    return {};
}

std::optional<std::vector<core::IPoolIdentifier>> BiomSettings::GetPrefabIDsByType(EnviropmentObjectType type) const
{
    const BiomPrefabProperties* entry = Find(type);
    if (!entry)
        return std::nullopt;
    std::vector<core::IPoolIdentifier> ids;
    for (const PrefabProperty& property : entry->TypeToPrefabArray)
        ids.push_back(core::StringPoolIdentifier(property.Prefab->Name()));
    return ids;
}

int BiomSettings::GetObjectTypeByName(std::string_view name) const
{
    // When a template stands under several kinds, the first entry that holds it decides.
    for (const BiomPrefabProperties& entry : _prefabs)
        for (const PrefabProperty& property : entry.TypeToPrefabArray)
            if (property.Prefab && property.Prefab->Name() == name)
                return int(entry.ObjectType);
    return -1;
}

}
