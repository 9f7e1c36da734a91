#pragma once
#include "game/Game.h"

namespace actors {

struct ITarget;

// The place beside a target where one mover stands to act on it. A socket without a target is just a place to go to.
class InteractionSocket
{
public:
    Ref<ITarget> Target;
    float ActionDistance = 0;                            // from there the mover may act
    bool IsChanged = true;                               // it has moved, and its mover doesn't know yet

    explicit InteractionSocket(Vector3 position, Ref<ITarget> target = nullptr, float actionDistance = 0)
        : Target(target), ActionDistance(actionDistance), position(position) {}
    Vector3 Position() const { return position; }
    void SetPosition(Vector3 value);
    // Only for a socket with a target.
    bool IsInInteractionDistance() const;
    // The mover gives it up, and the target can give the place to another one.
    void OnSocketFinalize();

private:
    Vector3 position;
};

}
