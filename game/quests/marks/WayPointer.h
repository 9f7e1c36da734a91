#pragma once
#include "engine/canvas/Canvas.h"
#include "game/Game.h"

namespace quests {

// For a moment it points at what a task leads to: from above, or from the edge while that is out of the picture.
class WayPointer : public Component, public IStandsOverWorld
{
public:
    void PointAt(const Ref<SceneObject>& what);

private:
    void Follow() override;

    Ref<SceneObject> goal;
    double end = 0;
};

}
