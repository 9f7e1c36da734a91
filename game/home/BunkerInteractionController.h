#pragma once
#include "game/interaction/InteractionControllerBase.h"
#include "game/interaction/ModelElements.h"

namespace actors { class PlayerTargetWork; }
namespace orders { struct ICollectable; }

namespace home {

class BunkerManager;

// The lift's order: what the player brings for the next night, after which the lift goes one floor deeper. Its health needs no order, see BunkerManager.
class BunkerCollectableInteractionModelElement : public interaction::IInteractionModelElement
{
public:
    BunkerCollectableInteractionModelElement(const Guid& uuid, int recipeId, int level);
    const Ref<orders::ICollectable>& Collectable() const { return collectable; }
    // Completes this order, and starts that of the next floor.
    void SelectNextLevel();

private:
    Ref<orders::ICollectable> collectable;
};
// The order for the lift's next night.
const orders::ICollectable& OrderOf(const BunkerManager& lift);

// The lift where it stands at home. By day the player opens its order, at night enemies attack it. Its health is that of BunkerManager, and outlasts
// this object.
class BunkerInteractionController : public interaction::DamageableWorkController
{
public:
    // They are raised like those of DamageableInteractionControllerBase.
    Event<int, int, int, float> OnInteractableValueChangedEvent;
    Event<> OnDeadEvent;
    void InvokeDeadEvent() { OnDeadEvent.Raise(); }

    bool IsSelectable() const override { return true; }
    void Interact(interaction::BaseInteractionInfo& info) override;
    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;

protected:
    void Enabled() override;
    void Disabled() override;
    virtual void Health_OnValueChangedEvent(int previous, int current, int max, float normalized);

private:
    void OpenWindow() const;

    Ref<actors::PlayerTargetWork> _playerTarget;
    int _receiptId = 0;                                  // the family of its orders
    bool hasBroken = false;                              // whether the present blow has broken it, even if its health has been restored since
};

}
