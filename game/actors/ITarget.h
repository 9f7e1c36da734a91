#pragma once
#include "game/Game.h"

namespace actors {

// What an actor can pick and act on. So far only what actions ask of it.
struct ITarget
{
    virtual ~ITarget() = default;
    virtual bool IsSelectable() const = 0;
    virtual bool IsInInteractionDistance(Vector3 sourcePosition, float distance) const = 0;
    // Where to look from there; zero: anywhere.
    virtual Vector3 GetInteractionDirection(Vector3 sourcePosition) const = 0;
};

}
