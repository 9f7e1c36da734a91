#pragma once
#include "game/Game.h"

namespace world {

// Turns as the game's camera does.
class CameraBillboard : public Component
{
public:
    static constexpr bool UpdatesLast = true;

private:
    void Enabled() override;
    void LateUpdate() override;
    Ref<SceneObject> _cameraTransform;
};

// What a floor sounds like under boots.
enum class SoundMaterialType { Ground, Water, Wood, Stone, Metal };
class StepSoundChanger : public Component
{
public:
    std::string_view MaterialName() const { return NameOf(_materialType); }

private:
    SoundMaterialType _materialType = SoundMaterialType::Ground;
};

}
