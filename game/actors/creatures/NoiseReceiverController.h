#pragma once
#include "engine/physics/TriggerListener.h"
#include "game/Game.h"

namespace actors {

class ActorController;

// A creature's ear: whoever makes a noise that reaches the trigger beside it becomes the creature's target.
class NoiseReceiverController : public Component, public ITriggerListener
{
public:
    // The noise of a shot can end after one step of the physics, before TriggerStay is called.
    void TriggerEnter(Collider& other) override { Hear(other); }
    void TriggerStay(Collider& other) override { Hear(other); }

private:
    void Hear(Collider& other) const;
    Ref<ActorController> _actorController;
};

}
