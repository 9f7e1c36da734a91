#pragma once
#include "game/interaction/InteractionControllerBase.h"

namespace interaction {

// Boards over a door: so many strokes, and the way is free. They are whole again at each visit.
class DoorBlockerInteractionController : public DamageableWorkController
{
public:
    void Interact(BaseInteractionInfo& info) override;
    void OnDead(BaseInteractionInfo& info) override;
    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;

private:
    int _hitCount = 1;
};

// Somebody who is only there. One can turn to him.
class NPCInteractionController : public InteractionControllerBase
{
public:
    bool IsSelectable() const override { return true; }
};

}
