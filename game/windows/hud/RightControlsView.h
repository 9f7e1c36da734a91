#pragma once
#include "engine/canvas/widgets/Toggle.h"
#include "game/actors/hud/AmmoCounterController.h"
#include "game/player/containers/InventoryItem.h"
#include "game/ui/windowing/AbstractWindowView.h"
#include "game/windows/hud/MainButtonController.h"

namespace actors { class PlayerTargetWork; struct IWorkTarget; }
namespace player { enum class EquipmentSlot; }

namespace windows {

// The buttons at the right: attack, work and sneak. The work button shows the tool that will be used, and tells which one is missing.
class RightControlsView : public View, public ui::IUnsubscribe
{
public:
    void Subscribe();
    void Unsubscribe();
    void UnsubscribeAll() override { Unsubscribe(); }
    // Enables the attack button while the player has a target.
    void SetHasFoe(bool value) { _hasFoe = value; }
    // Tells the player which tool he needs for that target.
    static void AskForTool(const actors::PlayerTargetWork& thing);
    const Ref<actors::AmmoCounterController>& GetAmmo() const { return ammoCounterController; }

private:
    // An item whose changes a button shows.
    class Followed
    {
    public:
        void Set(const player::ItemPtr& value, Handler<player::InventoryItem&> onUpdate);
        const player::ItemPtr& Get() const { return item; }
    private:
        player::ItemPtr item;
        Handler<player::InventoryItem&> listener;
    };

    void Update() override;
    // ---- attack
    void OnEquipmentChange(player::EquipmentSlot slot, player::InventoryItem& item);
    void WeaponItem_Updated(player::InventoryItem& item) { UpdateWeaponItem(item.shared_from_this()); }
    void UpdateWeaponItem(const player::ItemPtr& item);
    // ---- work
    void OnWorkTargetChange(Ref<actors::IWorkTarget> target);
    void OnToolChange();
    void WorkItem_Updated(player::InventoryItem& item) { UpdateWorkItem(item.shared_from_this()); }
    void UpdateWorkItem(const player::ItemPtr& item);
    player::ItemPtr FindTool() const;
    void OnDisabledWorkClick();
    // ---- sneaking
    void OnStealsChange(bool value);

    Ref<MainButtonController> mainButton, workButton;
    Ref<Toggle> steals;
    Ref<actors::AmmoCounterController> ammoCounterController;
    Followed _weaponItem, _workItem;
    Ref<actors::PlayerTargetWork> _workTarget;
    bool _hasFoe = false;
};

}
