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
    // The thing that it points at now; may be none. Another one may be nearer by then.
    const Ref<SceneObject>& Goal() const { return goal; }
    void TurnTo(const Ref<SceneObject>& what) { goal = what; }

private:
    void Follow() override;

    Ref<SceneObject> goal;                               // none: a place
    Vector3 place;
    double end = 0;
};

}
