#pragma once
#include "game/Game.h"

namespace services {

// Measures the frames per second, and reports their mean every few seconds. It is suspended at first, and behind loading screens, where
// the speed doesn't matter.
class AnalyticsFPSCounter : public Component
{
public:
    // Raised with the mean, and with the seconds over which it was taken.
    Event<int, float> AvgFPSEvent;

    float UpdateAvgTime() const { return updateAvgTime; }
    void SetUpdateAvgTime(float seconds) { updateAvgTime = seconds; }
    // By the last frame alone.
    float FPSf() const;
    int FPS() const;
    // The last mean that was reported.
    int AvgFPS() const { return avgFPS; }
    bool IsAvgEventSuspended() const { return isSuspended; }
    // Suspending it drops what was measured since the last mean.
    void SetIsAvgEventSuspended(bool value);

    void Update() override;

private:
    float updateAvgTime = 10;
    float avgTimeCounter = 0, fpsAvg = 0;
    int frameCount = 0, avgFPS = 0;
    bool isSuspended = true;
};

}
