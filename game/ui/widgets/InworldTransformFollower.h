#pragma once
#include "engine/canvas/Canvas.h"
#include "game/Game.h"

namespace ui {

// Stands over something in the world, such as a bubble over a bench. Content gives it the middle of the canvas ("at": "center middle").
class InworldTransformFollower : public Component, public IStandsOverWorld
{
public:
    SceneObject* Target() const { return _target.Get(); }
    void SetTarget(SceneObject* value) { _target = value; }
    void Follow() override;

    Ref<SceneObject> _target;
    float _tall = 0;                                     // so high it rises over that point
    float _aside = 0;                                    // so far it keeps from the left edge, where others can be read
};

}
