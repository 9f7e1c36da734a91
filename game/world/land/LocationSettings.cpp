/*
 * Passes the stored light on to a Sun and derives the sizes that the rest of the land code shares.
 * The count of squares comes from plane and square size, and the walkable extents come from that
 * count.
 */
#include "game/world/land/LocationSettings.h"
#include "engine/base/Numbers.h"
#include "engine/picture/Light.h"
#include "game/world/land/EnviropmentSet.h"

namespace world {

ASSET(LocationSettings, _mainLightRotation, _mainLightColor, _mainLightIntensity, mainLightShadowStrenght, _planeSize, _quadSize, _borderSizeQuads, _maxHeight,
      _isWaterEnabled, _waterYPosition, _waterColor, _waterColorDepth, _waterColorFoam, _isExists, _grass, _playerSpawnPoints, _enviropmentSet)

void LocationSettings::Shine(Sun& light) const
{
    light.Object().SetLocalAngles(_mainLightRotation);
    light.SetTint(_mainLightColor);
    light.SetStrength(_mainLightIntensity);
    light.SetShadowStrength(mainLightShadowStrenght);
}

Ref<world::EnviropmentSet> LocationSettings::EnviropmentSet() const { return _enviropmentSet ? _enviropmentSet->Get<world::EnviropmentSet>() : nullptr; }

// Rounds, since a division of floats can end just below the whole number that is meant.
Cell LocationSettings::QuadsCount() const { return {RoundToInt(_planeSize.x / _quadSize), RoundToInt(_planeSize.y / _quadSize)}; }

// The border, and one more square on each side, stay free.
Vector2 LocationSettings::LocationLocalExtents() const
{
    auto [x, y] = QuadsCount();
    // With 26 squares of 1 m, no border gives extents of 12, a border of 3 gives 9.
    int edges = 2 * _borderSizeQuads + 2;
    return Vector2{float(x - edges), float(y - edges)} * (_quadSize * 0.5f);
}

}
