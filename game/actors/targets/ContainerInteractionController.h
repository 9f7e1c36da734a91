#pragma once
#include "game/interaction/InteractionControllerBase.h"

namespace actors { struct IWorkTarget; }
namespace player { class ContainerModel; }

// What the player opens: boxes, bags, bodies. These stand on a part of the thing that comes from the pool, and hide that part when it is empty.
namespace actors {

class ContainerInteractionControllerBase : public interaction::WorkInteractionControllerBase
{
public:
    // The player has closed it.
    Event<Ref<player::ContainerModel>> OnLootFinishEvent;
    // None when it is missing.
    Ref<player::ContainerModel> Container() const;

    bool IsSelectable() const override;
    // The player has looked into it: what he left there is nothing new.
    virtual bool IsKnown() const { return _wasOpened; }
    void OnPush() override;
    // Opens it for the player. Other raiders only leave a trace in analytics.
    void Interact(interaction::BaseInteractionInfo& info) override;
    // Another raider has looked through it. What the player has open stays open.
    void OnRaidFinish()
    {
        if (!_isLooting)
            OnLootingFinish();
    }

protected:
    virtual void OnLootingFinish();
    bool _isLooting = false, _wasOpened = false;         // its window is open, or was

private:
    void OpenWindow();
    void Vanish();
};

// A box, crate or bag of a place: gone for good once it is empty, if its place says so. Else it stands open then, and the radar forgets it.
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

// What somebody wore: nobody can choose it when there is nothing.
class EquipmentLootContainerInteractionController : public ContainerInteractionControllerBase
{
private:
    void Enabled() override;
    Ref<IWorkTarget> _targetComponent;                   // that part of it which can be chosen
};

// The player's own: there is always something to do with it.
class StorageInteractionController : public ContainerInteractionControllerBase
{
public:
    bool IsSelectable() const override { return true; }
    bool IsKnown() const override { return false; }
    void OnEndInteract() override;
};

// What their window is opened with.
struct LootWindowConfig
{
    Handler<> OnLootFinish = {};                         // when the window has closed
    Ref<player::ContainerModel> Container;               // none: the box is missing, and an empty one is shown
    bool IsEnemy = false;                                // a body: nothing is put into it, and no arrows lead to other chests
};

}
