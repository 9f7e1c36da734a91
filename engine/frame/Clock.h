#pragma once
#include "engine/base/DateTime.h"

// The game's clocks. All code uses these and no other ones, so that tests can run the time by hand.
namespace engine {

// The game's time in seconds: since the last frame, and since the start. It goes slower or stands still with another TimeScale (1: normal, 0: stopped).
float DeltaTime();
double Time();
float TimeScale();
void SetTimeScale(float scale);
// The same without the time scale, for everything that also moves while the game is stopped, such as windows.
float UnscaledDeltaTime();
double UnscaledTime();
int FrameCount();
// The date and time of the device, in UTC. Players can change it.
DateTime DeviceTime();
// For tests: DeviceTime() gives this time from now on, and goes on with the frames. Nothing: the real one again.
void SetDeviceTime(std::optional<DateTime> utc);
// The seconds between two FixedUpdates.
inline constexpr float FixedDeltaTime = 0.02f;

}
