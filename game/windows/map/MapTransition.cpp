/*
 * Turns the positions of two places into a distance, and a distance into walking time, running
 * time and energy. The player's travel factor goes into the distance itself, so both times and the
 * energy change with it. A walking time can also be turned back into a distance, from which the
 * cost of running the rest follows.
 */
#include "game/windows/map/MapTransition.h"
#include "engine/base/Numbers.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/Dependency.h"
#include "game/player/PlayerManager.h"
#include "game/player/numbers/ActorProperty.h"
#include "game/windows/map/StageSettings.h"

namespace windows {

namespace {
struct Factors
{
    explicit Factors(const config::MapModel& map) : energy(float(map.DistanceToEnergyFactor)), walk(float(map.DistanceToWalkFactor)), run(float(map.DistanceToRunFactor)) {}
    float energy, walk, run;
};
const Factors& Known()
{
    // Read at the first call and kept until the program ends, so the config must be loaded by
    // then, and a later change of it has no effect here.
    static const Factors factors(*The<config::RemoteConfig>().Map.Get());
    return factors;
}
TimeSpan Seconds(float seconds) { return TimeSpan(int64_t(std::round(double(seconds) * 1000)) * TimeSpan::TicksPerMillisecond); }
// Reverses CalculateWalkTime: with a walk factor of 2, 30 seconds are a distance of 15.
// PROP_FACTOR is already part of such a time and must not be applied again.
float WalkedDistance(TimeSpan walk) { return float(walk.TotalSeconds()) / Known().walk; }
}

float MapTransition::DISTANCE_TO_ENERGY_FACTOR() { return Known().energy; }
float MapTransition::DISTANCE_TO_WALK_FACTOR() { return Known().walk; }
float MapTransition::DISTANCE_TO_RUN_FACTOR() { return Known().run; }
float MapTransition::PROP_FACTOR() { return The<player::PlayerManager>().Properties()[player::ActorPropertyType::MapTravelTimeFactor].GetValue(); }

float MapTransition::CalculateDistance(const BaseStageSettings& from, const BaseStageSettings& to)
{
    float x = to.point.x - from.point.x, y = to.point.y - from.point.y;
    return std::sqrt(x * x + y * y) * PROP_FACTOR();
}
TimeSpan MapTransition::CalculateWalkTime(float distance) { return Seconds(Known().walk * distance); }
TimeSpan MapTransition::CalculateRunTime(float distance) { return Seconds(Known().run * distance); }
int MapTransition::CalculateEnergy(float distance) { return RoundToInt(double(Known().energy * distance)); }
int MapTransition::CalculateWalkToRunTime(TimeSpan walk) { return RoundToInt(double(WalkedDistance(walk) * Known().run)); }
int MapTransition::CalculateEnergyToRun(TimeSpan walk) { return RoundToInt(double(WalkedDistance(walk) * Known().energy)); }

}
