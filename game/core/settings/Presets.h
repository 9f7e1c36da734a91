#pragma once
#include "game/Game.h"

namespace shop { class LootboxPresets; }

namespace core {

class ActionPresets;
class ColorPresets;
class MeshPresets;
class PrefabPresets;
class StringPresets;

// What designers set for the whole game, an asset for each kind: Game().Presets().ColorPresets->…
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
