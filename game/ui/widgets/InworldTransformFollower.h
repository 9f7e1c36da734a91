#pragma once
#include "engine/canvas/Canvas.h"
#include "engine/canvas/layout/Rect.h"
#include "game/Game.h"

namespace ui {

// Stands over something in the world, such as a bubble over a bench, and beside the buttons and bars that are in its way. Content gives it the
// middle of the canvas ("at": "center middle").
class InworldTransformFollower : public Component, public IStandsOverWorld
{
public:
    SceneObject* Target() const { return _target.Get(); }
    void SetTarget(SceneObject* value) { _target = value; }
    void Follow() override;

    Ref<SceneObject> _target;
    float _tall = 0;                                     // so much of the canvas above that point stays in view with it; 0: it hides behind anything
    Ref<Rect> _tip;                                      // points at its target; or none

private:
    Vector2 FindAside(Vector2 at) const;
    void Point();
    void FadeWhereFar();

    Vector2 aside;                                       // from where it would stand if nothing were in its way
};

}
