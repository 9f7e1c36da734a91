#pragma once
#include "game/world/land/EnviropmentObjectsGrid.h"
#include "game/world/land/EnviropmentObjectType.h"

namespace world {

// How many of a kind come, and where they like to be.
struct NatureObject
{
    EnviropmentObjectType Type = EnviropmentObjectType::Unknown;
    bool HasMaxAmount = false;
    int MinAmount = 0, MaxAmount = 0;
    int Weigth = 0;                                      // its share of what is left
    WaterFillingType InWater = WaterFillingType::None;
    bool IsClaster = false;                              // stands in groups
};

// How much stands in a place.
class NatureSettings : public Asset
{
public:
    // Of everything together; either end is possible.
    int DensityMin() const { return _densityMin; }
    int DensityMax() const { return _densityMax; }
    const std::vector<NatureObject>& ObjectsConfig() const { return _objectsAmountsConfig; }

    // What is not named here stands on dry land, each by itself.
    bool IsClaster(EnviropmentObjectType type) const { return Find(type).IsClaster; }
    WaterFillingType GetWaterFillingType(EnviropmentObjectType type) const { return Find(type).InWater; }

    int _densityMin = 0, _densityMax = 0;
    std::vector<NatureObject> _objectsAmountsConfig;
    int _minAmount = 0;                                  // for who writes the list: the sum of all MinAmounts

private:
    const NatureObject& Find(EnviropmentObjectType type) const;
};

}
