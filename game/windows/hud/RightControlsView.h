#pragma once
#include "engine/canvas/widgets/Toggle.h"
#include "game/player/containers/InventoryItem.h"
#include "game/ui/windowing/AbstractWindowView.h"
#include "game/windows/hud/AmmoCounterController.h"
#include "game/windows/hud/MainButtonController.h"

namespace actors { class PlayerTargetWork; struct IWorkTarget; }
namespace player { enum class EquipmentSlot; }

namespace windows {

// What the right thumb does: strike, work, sneak. The work button shows the tool that will be used, or says which one is missing.
class RightControlsView : public View, public ui::IUnsubscribe
{
public:
    void Subscribe();
    void Unsubscribe();
    void UnsubscribeAll() override { Unsubscribe(); }
    // Somebody to strike at.
    void SetHasFoe(bool value) { hasFoe = value; }
    // As a short touch of its button does.
    void Work();
    // Until it is off again, as if a thumb held it.
    void SetWorking(bool value);
    const Ref<AmmoCounterController>& GetAmmo() const { return ammoCounterController; }
    // That he has with him; may be none.
    static player::ItemPtr FindEmptyBottle();

private:
    // A stack whose changes a button follows.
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
    // A button that would refuse looks like it.
    void ShowWhetherItWorks();
    // Also whoever comes for him, and keeps him from his work, is struck as soon as he is there.
    void ShowWhetherItStrikes();
    // Whoever stands in water with an empty bottle, and nothing else at hand, fills that.
    void LookForWater();
    // While nothing has the ring: what a touch would lead him to.
    void LookFarther();
    // That has the ring, as long as nothing else gets it.
    void LeadTo(const Ref<actors::PlayerTargetWork>& thing);
    void OnDisabledWorkClick();
    // Somebody is after him. Who touches the button again though he has read that means it, as long as no blows fall. Gives whether he does.
    bool IsMeantAllTheSame(const Ref<actors::IWorkTarget>& thing);
    // A finger that stays on it while somebody strikes him hears which button strikes back.
    void HelpAttacked();
    void AskForAxe(int tier);
    // ---- sneaking
    void OnStealsChange(bool value);

    Ref<MainButtonController> mainButton, workButton;
    Ref<Toggle> steals;
    Ref<AmmoCounterController> ammoCounterController;
    Followed _weaponItem, _workItem;
    Ref<actors::PlayerTargetWork> _workTarget;
    Ref<actors::PlayerTargetWork> next;
    player::ItemPtr bottle;                              // to fill; may be none
    double nextLook = 0;                                 // for that
    double nextHelp = 0;
    Ref<actors::IWorkTarget> warnedOf;                   // what he last wanted while somebody was after him
    double warnedAt = 0;
    bool hasFoe = false, canWork = false, isTreeExplained = false;
};

}
