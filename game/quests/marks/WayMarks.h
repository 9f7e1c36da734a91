#pragma once
#include "game/Game.h"

namespace core { class Decal; class DirectedDecal; }

namespace quests {

// Leads to a thing: a mark lies on the ground there, and one under the player points the way.
class WayMarks
{
public:
    // By the names of their pools. None there: the marks go.
    void LeadTo(const Ref<SceneObject>& goal, const std::string& way, const std::string& there, bool areVisible);
    const Ref<SceneObject>& Goal() const { return goal; }
    void Release();
    void SetVisible(bool areVisible);
    // In each frame.
    void Follow();

private:
    Ref<core::DirectedDecal> _playerArrow;
    Ref<core::Decal> _targetArrow;
    Ref<SceneObject> goal;
    Vector3 direction;                                   // of the mark under the player
    float distance = 0;
    float wanted = 0;                                    // where that goes
    double nextLook = 0;
};

}
