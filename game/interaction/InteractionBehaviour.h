#pragma once
#include "game/Game.h"

namespace interaction {

// What is seen and heard of a thing while something is done with it. Its controller decides what happens; the kinds of behaviour show it.
class InteractionBehaviour : public Component
{
public:
    // As it was at first.
    virtual void OnReset() {}
    // Somebody begins and ends acting on it.
    virtual void OnInteractionStart() {}
    virtual void OnInteractionFinish() {}
    // It begins and ends working by itself.
    virtual void OnWorkStart() {}
    virtual void OnWorkFinish() {}
    // It is used up.
    virtual void OnDead() {}
};

}
