#pragma once
#include "game/Game.h"

namespace core { class Decal; class DirectedDecal; }

namespace quests {

// Shows the way to an object with a mark on the ground there, and another one at the player, which points in its direction.
class WayMarks
{
public:
    // Without a goal the marks are removed.
    void LeadTo(const Ref<SceneObject>& goal);
    const Ref<SceneObject>& Goal() const { return goal; }
    void Release() { LeadTo(nullptr); }
    // To be called in each frame.
    void Follow();

private:
    Ref<core::DirectedDecal> underPlayer;
    Ref<core::Decal> atGoal;
    Ref<SceneObject> goal;
    Vector3 direction;                                   // the direction and the distance of underPlayer, as they were last set
    float distance = 0;
};

}
