// Stands ready: nothing in the game uses it yet.
#pragma once
#include "game/interaction/InteractionControllerBase.h"

namespace things {

// Boards before a door. They break after some strokes, and are whole again at the next visit.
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

// Somebody who only stands there. He can be selected.
class NPCInteractionController : public interaction::InteractionControllerBase
{
public:
    bool IsSelectable() const override { return true; }
};

}
