#pragma once
#include "game/core/timers/ITimerManager.h"
#include "game/interaction/InteractionControllerBase.h"
#include "game/interaction/ModelElements.h"

namespace ui { class IWindowController; }

namespace orders {

struct ICollectable;

// What a thing, or somebody, asks for.
class CollectableInteractionModelElement : public interaction::IUuidProviderInteractionModelElement
{
public:
    // The new one.
    Event<ICollectable&> OnCollectableUpdatedEvent;

    // Things of which there is one share the order of that id.
    explicit CollectableInteractionModelElement(int recipeId);
    CollectableInteractionModelElement(const Guid& uuid, int recipeId);
    const Guid& UUID() const override { return uuid; }
    const Ref<ICollectable>& Collectable() const { return collectable; }
    // The family of its orders.
    int BaseId() const { return baseId; }
    void UpdateCollectable(ICollectable& value);
    // Another one of the family, drawn by weight.
    void SelectNextCollectableByMass();

private:
    CollectableInteractionModelElement(Ref<ICollectable> collectable, int baseId);
    Guid uuid;
    Ref<ICollectable> collectable;
    int baseId;
};

// Shows what it asks for to whoever works on it.
class CollectableInteractionController : public interaction::WorkInteractionControllerBase
{
public:
    void Interact(interaction::BaseInteractionInfo& info) override;
};
// Once its order is completed, what it has become stands there instead.
class OldMineGateInteractionController : public CollectableInteractionController
{
public:
    bool IsSelectable() const override { return true; }

protected:
    void Enabled() override;
};
// A piece of furniture that can be mended.
class BrokenRadioInteractionController : public CollectableInteractionController
{
public:
    bool IsSelectable() const override { return true; }
    void Interact(interaction::BaseInteractionInfo& info) override;
    void OnPop(core::PoolableObject& po) override;
    void OnPush() override;
};

// Somebody who swaps. Once nobody fills his order in time, he asks for something else, but never while the player looks at it.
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

    Ref<core::ITimer> _timer;                            // how long his order stands
};

}
