#pragma once
#include "game/Game.h"

namespace services {

// Measures how fast the game runs, and tells the mean of every few seconds. It rests until somebody resumes it: behind a
// loading screen nothing counts.
class AnalyticsFPSCounter : public Component
{
public:
    // The mean, and the seconds that it was taken over.
    Event<int, float> AvgFPSEvent;

    float UpdateAvgTime() const { return updateAvgTime; }
    void SetUpdateAvgTime(float seconds) { updateAvgTime = seconds; }
    // Of this frame alone.
    float FPSf() const;
    int FPS() const;
    // The last mean that was told.
    int AvgFPS() const { return avgFPS; }
    bool IsAvgEventSuspended() const { return isSuspended; }
    // Suspending forgets what was measured.
    void SetIsAvgEventSuspended(bool value);

    void Update() override;

private:
    float updateAvgTime = 10;
    float avgTimeCounter = 0, fpsAvg = 0;
    int frameCount = 0, avgFPS = 0;
    bool isSuspended = true;
};

}
