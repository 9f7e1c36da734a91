#pragma once
#include "engine/canvas/Canvas.h"
#include "game/Game.h"

namespace ui {

// Keeps a part of the interface over an object of the world, such as a bubble over a bench. Content puts the part in the middle of the canvas ("at": "center middle").
class InworldTransformFollower : public Component, public IStandsOverWorld
{
public:
    SceneObject* Target() const { return _target.Get(); }
    void SetTarget(SceneObject* value) { _target = value; }
    void Follow() override;

    Ref<SceneObject> _target;
    Vector2 _aside;                                      // free space at its left and at its right, where the HUD would cover it, in canvas units
    float _above = 0;                                    // how far it may rise between the upper parts of the HUD
    Ref<Rect> _tip;                                      // its part that points at the object, as long as the sign stands beside that; can be none
};

}
