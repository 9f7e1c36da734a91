#pragma once
#include "engine/input/Device.h"
#include "game/Game.h"

namespace ui {

enum class ScreenEdge { Left, Right, Top, Bottom };

// Keeps a panel off the notch and the round corners at its edge of the screen.
class SafeZoneWatcher : public Component
{
public:
    void Enabled() override { ApplySafeArea(); }
    void Update() override { Refresh(false); }
    void Paused(bool paused) override { if (!paused) Refresh(true); }
    void FocusChanged(bool focused) override { if (focused) Refresh(true); }

    ScreenEdge alignment = ScreenEdge::Left;

private:
    // Unless it is forced, only when the device has changed.
    void Refresh(bool force);
    void ApplySafeArea();
    Device last;                         // as it was then
};

}
