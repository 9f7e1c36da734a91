#pragma once
#include "engine/physics/TriggerListener.h"
#include "game/Game.h"

namespace actors {

class ActorController;

// An ear: the trigger beside it is where noises reach it. Who makes one becomes its owner's target.
class NoiseReceiverController : public Component, public ITriggerListener
{
public:
    // Short ones, too: a shot lasts no longer than a step.
    void TriggerEnter(Collider& other) override { Hear(other); }
    void TriggerStay(Collider& other) override { Hear(other); }

private:
    void Hear(Collider& other) const;
    Ref<ActorController> _actorController;
};

}
