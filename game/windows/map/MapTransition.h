#pragma once
#include "engine/base/DateTime.h"
#include "game/Game.h"

namespace windows {

class BaseStageSettings;

// The distances between places, and the time and energy that a journey takes. The three factors for distances are read once, from the remote config.
struct MapTransition
{
    static float DISTANCE_TO_ENERGY_FACTOR();
    static float DISTANCE_TO_WALK_FACTOR();
    static float DISTANCE_TO_RUN_FACTOR();
    // The player's own factor for all distances. Some perks reduce it.
    static float PROP_FACTOR();

    static float CalculateDistance(const BaseStageSettings& from, const BaseStageSettings& to);
    static TimeSpan CalculateWalkTime(float distance);
    static TimeSpan CalculateRunTime(float distance);
    static int CalculateEnergy(float distance);
    // What it takes to run instead of walking on for the time `walk`: the seconds, and the energy.
    static int CalculateWalkToRunTime(TimeSpan walk);
    static int CalculateEnergyToRun(TimeSpan walk);
};

}
