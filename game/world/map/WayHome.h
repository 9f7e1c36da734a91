#pragma once
#include "engine/canvas/Canvas.h"
#include "game/Game.h"
#include "game/ui/widgets/SimpleButton.h"

namespace world {

class BaseStagePoint;
class MapManagerUI;

// Home's sign waits at the edge of the map while home itself lies outside of the view, and points there. A touch brings home into the middle.
// What it lies in is where its own middle may stand.
class WayHome : public Component, public IStandsOverWorld
{
public:
    void Created() override;
    void Follow() override;

private:
    void OnClick();
    Vector2 FreeShift(Vector2 way, Vector2 half) const;

    Ref<MapManagerUI> map;
    Ref<BaseStagePoint> home;
    Ref<Rect> arrow;                                     // points down until it is turned
};

}
