#pragma once
#include "game/Game.h"

namespace actors {

// What is seen and heard where a foot comes down: dust, and a sound of the ground; a splash in the water.
class StepsController : public Component
{
public:
    void CreateStepEffect(Vector3 position) const;
    // What one walks on there, as sounds know it.
    static std::string_view GetSurfaceMaterialName(Vector3 position);

private:
    static constexpr std::string_view WATER_TAG = "Water", DEFAULT_TAG = "Ground";

    std::string _stepParticleID = "step", _splashParticleID = "splash"; // keys of the EffectsPool
    std::string _soundEventName = "Steps";
};

}
