#pragma once
#include "game/Game.h"

namespace world {

enum class SoundMaterialType { Ground, Water, Wood, Stone, Metal };

// Stands on a floor, and says what steps on it sound like.
class StepSoundChanger : public Component
{
public:
    std::string_view MaterialName() const;

private:
    SoundMaterialType _materialType{};
};

}
