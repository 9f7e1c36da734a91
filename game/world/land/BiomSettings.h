#pragma once
#include "game/core/pools/PoolableObject.h"
#include "game/core/settings/ColorPresets.h"
#include "game/world/land/EnviropmentObjectType.h"

namespace world {

struct PrefabProperty
{
    Ref<SceneObject> Prefab;                             // its name is its key in the pool
    int Weigth = 1;
};
struct BiomPrefabProperties
{
    EnviropmentObjectType ObjectType = EnviropmentObjectType::Unknown;
    std::vector<PrefabProperty> TypeToPrefabArray;
};

// The colours of a kind of land, and the things that may stand there. Of several entries for one kind the first counts.
class BiomSettings : public Asset
{
public:
    // Four of these, in any order, meet in the corners of a place.
    const std::vector<Color>& CornerColors() const { return _cornerColors; }
    // From the deepest ground to the highest.
    const core::Gradient& HeightGradient() const { return _heightGradient; }
    const core::Gradient& SpotsColorGradient() const { return _spotsColorGradient; }
    const std::vector<BiomPrefabProperties>& PrefabProperties() const { return _prefabs; }

    // Picks a template of that kind at random, by weight, and gives its name; empty when there is none. Of several, the first is picked as if its weight were one
    // higher, and the last as if its weight were one lower.
    std::string GetRandomPrefabName(EnviropmentObjectType type) const;
    // The keys of all of that kind; nothing when the land doesn't know it.
    std::optional<std::vector<core::IPoolIdentifier>> GetPrefabIDsByType(EnviropmentObjectType type) const;
    // -1: there is no template of that name.
    int GetObjectTypeByName(std::string_view name) const;

    std::vector<Color> _cornerColors;
    core::Gradient _heightGradient, _spotsColorGradient;
    std::vector<BiomPrefabProperties> _prefabs;

private:
    const BiomPrefabProperties* Find(EnviropmentObjectType type) const;
};

}
