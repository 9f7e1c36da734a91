#pragma once
#include "engine/base/DateTime.h"

// The game's clocks. Nothing reads a clock of its own: tests step these by hand.
namespace engine {

// Seconds since the last frame, and since the start, of the game's time: it can run slower or stand still.
float DeltaTime();
double Time();
float TimeScale();
void SetTimeScale(float scale);
// The same, whatever the scale: for widgets.
float UnscaledDeltaTime();
double UnscaledTime();
int FrameCount();
// The device's own clock, in UTC. Its owner can set it to anything.
DateTime DeviceTime();
// From now on it starts here and goes on with the frames; none gives back the real one.
void SetDeviceTime(std::optional<DateTime> utc);
// The length of a fixed step.
inline constexpr float FixedDeltaTime = 0.02f;

}
