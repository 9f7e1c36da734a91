#pragma once
#include "engine/canvas/layout/Place.h"
#include "engine/input/Device.h"
#include "game/Game.h"

namespace ui {

enum class ScreenEdge { Left, Right, Top, Bottom, All };

// Keeps a panel away from the notch and the round corners at one edge of the screen. ScreenEdge::All is for the root of a canvas: its background still
// fills the screen, and all its parts keep away from the edges. Every window has one of those.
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
    // Without `force`, only does something when the screen or its orientation has changed.
    void Refresh(bool force);
    void ApplySafeArea();
    void KeepAllEdges(Vector2 unit);
    std::optional<Sides> pad;            // the padding that content gave; set with ScreenEdge::All only
    Device last;                         // the device at the last ApplySafeArea
};

}
