/*
 * Averages the frame rate one frame at a time in Update, and raises the mean each time a full
 * interval has passed.
 */
#include "game/services/analytics/AnalyticsFPSCounter.h"
#include "engine/base/Numbers.h"

namespace services {

COMPONENT(AnalyticsFPSCounter, updateAvgTime)

float AnalyticsFPSCounter::FPSf() const { return DeltaTime() == 0 ? 0 : 1 / DeltaTime(); }
int AnalyticsFPSCounter::FPS() const { return RoundToInt(FPSf()); }

void AnalyticsFPSCounter::SetIsAvgEventSuspended(bool value)
{
    // Goes on only when the counter changes from running to suspended.
    if (std::exchange(isSuspended, value) == value || !value)
        return;
    avgTimeCounter = fpsAvg = 0;
    frameCount = avgFPS = 0;
}

void AnalyticsFPSCounter::Update()
{
    if (isSuspended)
        return;
    // Moves the mean towards the new reading without keeping a sum: 60 and then 30 gives 60, then
    // 60 - 30 / 2 = 45.
    fpsAvg += (FPSf() - fpsAvg) / float(++frameCount);
    avgTimeCounter += DeltaTime();
    if (avgTimeCounter < updateAvgTime)
        return;
    // The rest is carried over, so a long frame doesn't shift later intervals.
    avgTimeCounter -= updateAvgTime;
    avgFPS = RoundToInt(std::exchange(fpsAvg, 0.f));
    frameCount = 0;
    AvgFPSEvent.Raise(avgFPS, updateAvgTime);
}

}
