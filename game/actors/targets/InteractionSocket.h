#pragma once
#include "game/Game.h"

namespace actors {

struct ITarget;

// The place beside a target where one mover stands to act on it. Without a target it is somewhere to go.
class InteractionSocket
{
public:
    Ref<ITarget> Target;
    float ActionDistance = 0;                            // from there the mover may act
    bool IsChanged = true;                               // the mover hasn't seen yet where it is

    explicit InteractionSocket(Vector3 position, Ref<ITarget> target = nullptr, float actionDistance = 0)
        : Target(target), ActionDistance(actionDistance), position(position) {}
    Vector3 Position() const { return position; }
    void SetPosition(Vector3 value);
    // Only of a target's.
    bool IsInInteractionDistance() const;
    // The mover lets go of it: its target may give the place to another one.
    void OnSocketFinalize();

private:
    Vector3 position;
};

}
