#pragma once
#include "engine/base/DateTime.h"
#include "game/Game.h"

namespace windows {

class BaseStageSettings;

// How far places lie apart, and what the way costs. The factors are those that the game's data had when they were first needed.
struct MapTransition
{
    static float DISTANCE_TO_ENERGY_FACTOR();
    static float DISTANCE_TO_WALK_FACTOR();
    static float DISTANCE_TO_RUN_FACTOR();
    // Some people have learned to find shorter ways.
    static float PROP_FACTOR();

    static float CalculateDistance(const BaseStageSettings& from, const BaseStageSettings& to);
    static TimeSpan CalculateWalkTime(float distance);
    static TimeSpan CalculateRunTime(float distance);
    static int CalculateEnergy(float distance);
    // Of what is left of a walk: the seconds of running it, and the energy.
    static int CalculateWalkToRunTime(TimeSpan walk);
    static int CalculateEnergyToRun(TimeSpan walk);
};

}
