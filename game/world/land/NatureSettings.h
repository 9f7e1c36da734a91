#pragma once
#include "game/world/land/EnviropmentObjectsGrid.h"
#include "game/world/land/EnviropmentObjectType.h"

namespace world {

// How many things of a kind a place gets, and where they stand.
struct NatureObject
{
    EnviropmentObjectType Type = EnviropmentObjectType::Unknown;
    bool HasMaxAmount = false;
    int MinAmount = 0, MaxAmount = 0;
    int Weigth = 0;                                      // its share of all that comes beyond the MinAmounts
    WaterFillingType InWater = WaterFillingType::None;
    bool IsClaster = false;                              // stands in groups
};

// How much stands in a place.
class NatureSettings : public Asset
{
public:
    // How many things there are altogether, at least and at most.
    int DensityMin() const { return _densityMin; }
    int DensityMax() const { return _densityMax; }
    const std::vector<NatureObject>& ObjectsConfig() const { return _objectsAmountsConfig; }

    // Kinds that ObjectsConfig doesn't name stand on dry land, and not in groups.
    bool IsClaster(EnviropmentObjectType type) const { return Find(type).IsClaster; }
    WaterFillingType GetWaterFillingType(EnviropmentObjectType type) const { return Find(type).InWater; }

    int _densityMin = 0, _densityMax = 0;
    std::vector<NatureObject> _objectsAmountsConfig;
    int _minAmount = 0;                                  // the sum of all MinAmounts; only for whoever writes the list

private:
    const NatureObject& Find(EnviropmentObjectType type) const;
};

}
