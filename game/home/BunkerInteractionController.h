#pragma once
#include "game/interaction/InteractionControllerBase.h"
#include "game/interaction/ModelElements.h"

namespace actors { class PlayerTargetWork; }
namespace orders { struct ICollectable; }

namespace home {

class BunkerManager;

// The lift's order: what it asks for before it goes one floor deeper. It isn't for its health, which mends by itself, see BunkerManager.
class BunkerCollectableInteractionModelElement : public interaction::IInteractionModelElement
{
public:
    BunkerCollectableInteractionModelElement(const Guid& uuid, int recipeId, int level);
    const Ref<orders::ICollectable>& Collectable() const { return collectable; }
    // It has gone there, and asks for the next.
    void SelectNextLevel();

private:
    Ref<orders::ICollectable> collectable;
};
// The lift's, for its next night.
const orders::ICollectable& OrderOf(const BunkerManager& lift);

// The lift of the bunker, at home and at night: the player sees by day what it asks for, and foes break it. Its health isn't its own:
// BunkerManager keeps it.
class BunkerInteractionController : public interaction::DamageableWorkController
{
public:
    // The same as those of DamageableInteractionControllerBase.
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
    bool hasBroken = false;                              // by the present blow, whatever the night does about it meanwhile
};

}
