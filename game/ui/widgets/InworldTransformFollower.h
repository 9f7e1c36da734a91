#pragma once
#include "engine/canvas/Canvas.h"
#include "engine/canvas/layout/Rect.h"
#include "game/Game.h"

namespace windows { class BubbleTip; }

namespace ui {

// Stands over something in the world, such as a bubble over a bench, and beside the buttons and bars that are in its way. It is seen whole or, once
// its thing has left the picture, not at all. Content gives it the middle of the canvas ("at": "center middle").
class InworldTransformFollower : public Component, public IStandsOverWorld
{
public:
    SceneObject* Target() const { return _target.Get(); }
    void SetTarget(SceneObject* value);
    void Follow() override;
    // A part of it as it will be drawn next.
    Area WhereNow(const Rect& part) const;

    Ref<SceneObject> _target;
    float _tall = 0;                                     // so much of the canvas above that point stays in view with it; 0: it hides behind anything
    Ref<windows::BubbleTip> _tip;                        // leads to its target; or none

private:
    // Where it may stand, as if its target were there.
    Vector2 FindPlace(Vector2 at);
    void AddInWay(std::vector<Area>& areas) const;
    void Point(Vector2 at);
    // Where its tip ends. When a button hides that, or lies before it: what one sees of whom it belongs to, if anything.
    Vector2 FindEnd(const Area& bubble, Vector2 wanted, const std::vector<Area>& hides) const;
    void Fade(bool isInPicture);
    bool StaysInView() const { return _tall > 0; }
    // It is said by whoever holds its target; else it is a sign over that.
    bool IsSaid() const;

    Vector2 place;                                       // on the canvas
    Vector2 aside;                                       // from where it would stand over its target
    float away = 0;                                      // from where it would stand if nothing were in its way
    bool isBelow = false;                                // its target is too near the upper edge
};

}
