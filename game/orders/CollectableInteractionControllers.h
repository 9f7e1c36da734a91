#pragma once
#include "game/core/timers/ITimerManager.h"
#include "game/interaction/InteractionControllerBase.h"
#include "game/interaction/ModelElements.h"

namespace ui { class IWindowController; }

namespace orders {

struct ICollectable;

// The order of a thing, or of a trader.
class CollectableInteractionModelElement : public interaction::IUuidProviderInteractionModelElement
{
public:
    // Raised with the new order, when it has taken the place of the former one.
    Event<ICollectable&> OnCollectableUpdatedEvent;

    // For a thing of which there is only one: finds the order by its id, or makes it.
    explicit CollectableInteractionModelElement(int recipeId);
    CollectableInteractionModelElement(const Guid& uuid, int recipeId);
    const Guid& UUID() const override { return uuid; }
    const Ref<ICollectable>& Collectable() const { return collectable; }
    // The family from which the orders come.
    int BaseId() const { return baseId; }
    void UpdateCollectable(ICollectable& value);
    // Takes another order of the family, drawn by weight.
    void SelectNextCollectableByMass();

private:
    CollectableInteractionModelElement(Ref<ICollectable> collectable, int baseId);
    Guid uuid;
    Ref<ICollectable> collectable;
    int baseId;
};

// Opens the order's window when the player works on the thing.
class CollectableInteractionController : public interaction::WorkInteractionControllerBase
{
public:
    void Interact(interaction::BaseInteractionInfo& info) override;
};
// The gate of the old mine. It goes back to its pool when its order is completed, because something else stands there then.
class OldMineGateInteractionController : public CollectableInteractionController
{
public:
    bool IsSelectable() const override { return true; }

protected:
    void Enabled() override;
};
// The broken radio, a piece of furniture that can be repaired.
class BrokenRadioInteractionController : public CollectableInteractionController
{
public:
    bool IsSelectable() const override { return true; }
    void Interact(interaction::BaseInteractionInfo& info) override;
    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;
};

// A trader. When the time of his order is over he asks for something else, but not while the player looks at it.
class TradeInteractionController : public interaction::WorkInteractionControllerBase
{
public:
    bool IsSelectable() const override { return true; }
    void Interact(interaction::BaseInteractionInfo& info) override;

protected:
    void Enabled() override;
    void Disabled() override;

private:
    CollectableInteractionModelElement* Order() const;
    void SelectCollectable();
    void OnTimerComplete();
    void OnTradeClose(Ref<ui::IWindowController> closed, Ref<ui::IWindowController> opened, bool isPopup, bool isOpen);
    void OnCollectableUpdate(ICollectable& collectable);

    Ref<core::ITimer> _timer;                            // how long the present order is offered
};

}
