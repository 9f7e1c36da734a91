#pragma once
#include "game/interaction/InteractionControllerBase.h"

namespace actors { struct IWorkTarget; }
namespace player { class ContainerModel; }

// What the player opens: boxes, bags, bodies. These components stand on a child of the pooled object, and switch that off when there is nothing left.
namespace actors {

class ContainerInteractionControllerBase : public interaction::WorkInteractionControllerBase
{
public:
    // The player has closed it.
    Event<Ref<player::ContainerModel>> OnLootFinishEvent;
    // What lies in it; none when the save lacks it.
    Ref<player::ContainerModel> Container() const;

    bool IsSelectable() const override;
    // Whether the player has looked into it. The work sensor then prefers other things.
    virtual bool IsKnown() const { return _wasOpened; }
    void OnPush() override;
    // Opens it for the player. Other raiders only leave a trace in analytics.
    void Interact(interaction::BaseInteractionInfo& info) override;
    void OnEndInteract() override;
    // Another raider has looked through it. What the player has open stays open.
    void OnRaidFinish()
    {
        if (!_isLooting)
            OnLootingFinish();
    }

protected:
    virtual void OnLootingFinish();
    bool _isLooting = false, _wasOpened = false;         // its window is open; the player has opened it before

private:
    void OpenWindow();
    void Vanish();
};

// A box, crate or bag of a place. Emptied, it vanishes for good where content says so; elsewhere it stays open, and is no longer on the radar.
class LootContainerInteractionController : public ContainerInteractionControllerBase
{
public:
    void OnPush() override;

protected:
    void OnLootingFinish() override;

private:
    void Enabled() override { ShowWhatIsLeft(); }
    void ShowWhatIsLeft() const;
};

// What another raider wore. It can't be selected when there is nothing.
class EquipmentLootContainerInteractionController : public ContainerInteractionControllerBase
{
private:
    void Enabled() override;
    Ref<IWorkTarget> _targetComponent;                   // the target by which it is selected
};

// The player's own box, which can always be opened.
class StorageInteractionController : public ContainerInteractionControllerBase
{
public:
    bool IsSelectable() const override { return true; }
    bool IsKnown() const override { return false; }
};

// The argument of the loot window.
struct LootWindowConfig
{
    Handler<> OnLootFinish = {};                         // when the window has closed
    Ref<player::ContainerModel> Container;               // none: the box is missing, and an empty one is shown
    bool IsEnemy = false;                                // a body: nothing is put into it, and no arrows lead to other chests
};

}
