#pragma once
#include "game/interaction/InteractionControllerBase.h"

namespace interaction {

// Something to work on that can be damaged, too. What that does to it is up to the damage handler and the death handler beside it.
class DamageableWorkController : public WorkInteractionControllerBase, public IDamageableInteractionController
{
public:
    // Until it is dead.
    bool IsSelectable() const override;
    IDamageableInteractionModelElement* DamageableElement() const override;
    void OnDead(BaseInteractionInfo& info) override;

protected:
    void Created() override;
    const Ref<IDamageHandler>& DamageHandler() const { return _damageHandler; }

private:
    Ref<IDamageHandler> _damageHandler;
    Ref<IDeathHandler> _deathHandler;
};

}
