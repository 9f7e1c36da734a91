// Stands ready: nothing in the game uses it yet.
#pragma once
#include "game/interaction/InteractionControllerBase.h"

namespace things {

// Boards over a door: so many strokes, and the way is free. They are whole again at each visit.
class DoorBlockerInteractionController : public interaction::DamageableWorkController
{
public:
    void Interact(interaction::BaseInteractionInfo& info) override;
    void OnDead(interaction::BaseInteractionInfo& info) override;
    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;

private:
    int _hitCount = 1;
};

// Somebody who is only there. One can turn to him.
class NPCInteractionController : public interaction::InteractionControllerBase
{
public:
    bool IsSelectable() const override { return true; }
};

}
