#pragma once
#include "game/interaction/InteractionControllerBase.h"

namespace interaction {

// Boards over a door: so many strokes, and the way is free. They are whole again at each visit. It needs both handlers beside it.
class DoorBlockerInteractionController : public WorkInteractionControllerBase, public IDamageableInteractionController
{
public:
    bool IsSelectable() const override;
    void Interact(BaseInteractionInfo& info) override;
    IDamageableInteractionModelElement* DamageableElement() const override;
    void OnDead(BaseInteractionInfo& info) override;
    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;

private:
    void Created() override;

    int _hitCount = 1;
    Ref<IDamageHandler> _damageHandeler;
    Ref<IDeathHandler> _deathHandeler;
};

// Somebody who is only there. One can turn to him.
class NPCInteractionController : public InteractionControllerBase
{
public:
    bool IsSelectable() const override { return true; }
};

}
