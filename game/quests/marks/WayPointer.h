#pragma once
#include "engine/canvas/Canvas.h"
#include "game/Game.h"

namespace quests {

// For a moment it points at what a task leads to: from above, or from the edge while that is out of the picture.
class WayPointer : public Component, public IStandsOverWorld
{
public:
    void PointAt(const Ref<SceneObject>& what);
    void PointAt(Vector3 where);

private:
    void Follow() override;

    Ref<SceneObject> goal;                               // none: a place
    Vector3 place;
    double end = 0;
};

}
