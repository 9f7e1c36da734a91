#pragma once
#include "game/Game.h"

namespace core {

class ColorPresets;
class MeshPresets;
class PrefabPresets;
class StringPresets;

// What designers set once for the whole game, each in a file of its own: Game().Presets().ColorPresets->…
struct Presets
{
    Ref<core::ColorPresets> ColorPresets;
    Ref<core::PrefabPresets> PrefabPresets;
    Ref<core::MeshPresets> MeshPresets;
    Ref<core::StringPresets> StringPresets;
};

}
