#pragma once
#include "engine/canvas/Canvas.h"
#include "game/Game.h"
#include "game/ui/widgets/SimpleButton.h"

namespace world {

class BaseStagePoint;
class MapManagerUI;

// The sign of a place, usually home, waits at the edge of the map while the place itself lies outside of the view, and points there. A touch brings it into the middle.
// What it lies in is where its own middle may stand.
class WayHome : public Component, public IStandsOverWorld
{
public:
    void Created() override;
    void Follow() override;

protected:
    // None: there is no such place, and no sign.
    virtual Ref<BaseStagePoint> Place() const { return home; }

    Ref<MapManagerUI> map;

private:
    void OnClick();
    Vector2 FreeShift(Vector2 way, Vector2 half) const;

    Ref<BaseStagePoint> home;
    std::vector<Ref<Rect>> others;                       // the signs that it leaves room for
    Ref<Rect> arrow;                                     // points down until it is turned
};
// Where the player's things lie since he fell.
class WayToThings : public WayHome
{
    Ref<BaseStagePoint> Place() const override;
};
// Where the task's arrow points. Home has its own sign.
class WayToTask : public WayHome
{
    Ref<BaseStagePoint> Place() const override;
};

}
