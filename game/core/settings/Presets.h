#pragma once
#include "engine/base/Ref.h"

namespace core {

class ColorPresets;
class MeshPresets;
class PrefabPresets;
class StringPresets;

// What designers set once for the whole game, each in a file of its own: GameEngine::Instance()->Presets().ColorPresets->…
struct Presets
{
    engine::Ref<core::ColorPresets> ColorPresets;
    engine::Ref<core::PrefabPresets> PrefabPresets;
    engine::Ref<core::MeshPresets> MeshPresets;
    engine::Ref<core::StringPresets> StringPresets;
};

}
