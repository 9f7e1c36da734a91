#pragma once
#include "game/Game.h"

namespace shop { class LootboxPresets; }

namespace core {

class ActionPresets;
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
    Ref<core::ActionPresets> ActionPresets;
    Ref<shop::LootboxPresets> LootboxPresets;
    Ref<core::StringPresets> StringPresets;
};

}
