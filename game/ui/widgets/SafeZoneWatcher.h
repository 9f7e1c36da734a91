#pragma once
#include "engine/canvas/layout/Place.h"
#include "engine/input/Device.h"
#include "game/Game.h"

namespace ui {

enum class ScreenEdge { Left, Right, Top, Bottom, All };

// Keeps a panel off the notch and the round corners at its edge of the screen. With all edges it stands on the root of a canvas: its ground
// stays, and what lies on it moves together. Every window has one of those.
class SafeZoneWatcher : public Component
{
public:
    void Enabled() override { ApplySafeArea(); }
    void Update() override { Refresh(false); }
    void Paused(bool paused) override { if (!paused) Refresh(true); }
    void FocusChanged(bool focused) override { if (focused) Refresh(true); }

    void Keep(ScreenEdge edge) { alignment = edge, ApplySafeArea(); }

    ScreenEdge alignment = ScreenEdge::Left;

private:
    // Unless it is forced, only when the device has changed.
    void Refresh(bool force);
    void ApplySafeArea();
    void KeepAllEdges(Vector2 unit);
    std::optional<Sides> pad;            // as content gave it
    Device last;                         // as it was then
};

}
