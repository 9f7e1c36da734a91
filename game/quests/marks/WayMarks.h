#pragma once
#include "game/Game.h"

namespace core { class Decal; class DirectedDecal; }

namespace quests {

// Leads to a thing: a mark lies on the ground there, and one under the player points the way.
class WayMarks
{
public:
    // None: the marks go.
    void LeadTo(const Ref<SceneObject>& goal);
    const Ref<SceneObject>& Goal() const { return goal; }
    void Release() { LeadTo(nullptr); }
    // In each frame.
    void Follow();

private:
    Ref<core::DirectedDecal> underPlayer;
    Ref<core::Decal> atGoal;
    Ref<SceneObject> goal;
    Vector3 direction;                                   // of the mark under the player
    float distance = 0;
};

}
