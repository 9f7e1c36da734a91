/*
 * Shows and sounds a single footstep. It first decides by the height of the object whether the
 * step falls in water, then takes a splash or dust from the EffectsPool, and at last posts the
 * step sound with a switch that names the surface.
 */
#include "game/actors/body/StepsController.h"
#include "engine/physics/Physics.h"
#include "engine/sound/Sounds.h"
#include "game/core/CurrentGame.h"
#include "game/core/pools/PopFrom.h"
#include "game/core/settings/Const.h"
#include "game/core/tools/SrvLogger.h"
#include "game/world/StepSoundChanger.h"
#include "game/world/land/EnviropmentManager.h"

namespace actors {

COMPONENT(StepsController, _stepParticleID, _splashParticleID, _soundEventName)

// The settings of the present place if somebody whose feet are at that height stands in its water; else none.
static const world::LocationSettings* WaterOver(float height)
{
    Ref<world::EnviropmentManager> place = core::Game().Enviropment;
    const world::LocationSettings* settings = place ? place->LocationSettings().Get() : nullptr;
    return settings && settings->IsWaterEnabled() && height < settings->WaterYPosition() ? settings : nullptr;
}

void StepsController::CreateStepEffect(Vector3 position) const
{
    const world::LocationSettings* water = WaterOver(Object().Position().y);
    if (water)
        position.y = water->WaterYPosition();
    // In water the effect appears at the surface, since the height has been raised to it; on land
    // it stays at the given position.
    core::PopFrom<core::EffectsPool>(water ? _splashParticleID : _stepParticleID, position);
    // The switch must be set before the event is posted, so that this very step sounds of its
    // surface.
    SetSoundSwitch(core::Const::SWITCH_MATERIAL, water ? WATER_TAG : GetSurfaceMaterialName(position), Object());
    core::SrvLogger::PostSoundEvent(_soundEventName, Object());
}
std::string_view StepsController::GetSurfaceMaterialName(Vector3 position)
{
    // The ray starts 1 above the foot, so a foot slightly sunk into the floor still finds it, and
    // its length of 5 reaches 4 below.
    RayHit floor = Raycast({position + Vector3{0, 1, 0}, {0, -1, 0}}, 5, core::Game().DefaultFloorLayerMask());
    Ref<world::StepSoundChanger> surface = floor ? floor.collider.Object().Get<world::StepSoundChanger>() : nullptr;
    return surface ? surface->MaterialName() : DEFAULT_TAG;
}

}
