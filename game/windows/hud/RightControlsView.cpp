/*
 * Keeps the buttons for attack, work and sneaking in step with the weapon, the work target and the
 * player's crouching. Subscribe adds the handlers and shows the present state once, as events tell
 * of later changes only; Unsubscribe takes the same handlers off. A new weapon goes to
 * UpdateWeaponItem, a new target to OnWorkTargetChange, and a change among the tools to
 * UpdateWorkItem. The item on a button is held in a Followed, so that its own updates lead back
 * into the same method. Update polls the rest: crouching, fights, and a target that is gone.
 */
#include "game/windows/hud/RightControlsView.h"
#include "game/actors/PlayerController.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/actors/traps/TrapInteractionController.h"
#include "game/building/BrickBase.h"
#include "game/core/CurrentGame.h"
#include "game/player/PlayerManager.h"
#include "game/player/inspectors/IItemInspector.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/EquipableItems.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/world/StageManager.h"

namespace windows {

namespace Tell = services::AnalyticsHelper::Game;

using player::InventoryItem;
using player::ItemPtr;
using player::ToolItemAsset;
using player::ToolType;

COMPONENT(RightControlsView, mainButton, workButton, steals, ammoCounterController)

static constexpr Color RingWithoutItem{0.8980392f, 0.8980392f, 0.8980392f};

static player::Inventory& Bags() { return *core::Game().Inventory; }
static Ref<actors::PlayerController> Player() { return The<player::PlayerManager>().Controller(); }

void RightControlsView::Subscribe()
{
    if (Ref<actors::PlayerController> person = Player())
        person->OnWorkSelectionChangedEvent.Add(this, &RightControlsView::OnWorkTargetChange);
    Bags().Equipment().OnEquipmentChangedEvent.Add(this, &RightControlsView::OnEquipmentChange);
    Bags().ToolsInspector().ContentChangedEvent.Add(this, &RightControlsView::OnToolChange);
    UpdateWeaponItem(Bags().Equipment()[player::EquipmentSlot::Weapon]);
    OnWorkTargetChange(Player() ? Player()->WorkSelection() : nullptr);
    workButton->OnDisabledClick = {this, &RightControlsView::OnDisabledWorkClick};
    Update();
    // Added after the first Update, so that setting the toggle to the present state isn't reported
    // as a click of the player.
    steals->OnChange.Add(this, &RightControlsView::OnStealsChange);
}
void RightControlsView::Unsubscribe()
{
    steals->OnChange.Remove(this, &RightControlsView::OnStealsChange);
    if (Ref<actors::PlayerController> person = Player())
        person->OnWorkSelectionChangedEvent.Remove(this, &RightControlsView::OnWorkTargetChange);
    // Bags() dereferences the inventory, which may be gone when the window is closed.
    if (core::Game().Inventory)
    {
        Bags().Equipment().OnEquipmentChangedEvent.Remove(this, &RightControlsView::OnEquipmentChange);
        Bags().ToolsInspector().ContentChangedEvent.Remove(this, &RightControlsView::OnToolChange);
    }
    // Takes the listeners off the items too; an item may live longer than this view, and would go
    // on calling it.
    _weaponItem.Set(nullptr, {});
    _workItem.Set(nullptr, {});
    workButton->OnDisabledClick = {};
}
void RightControlsView::Followed::Set(const ItemPtr& value, Handler<InventoryItem&> onUpdate)
{
    // An item's update comes back here with the same item. Returning at once leaves its list of
    // listeners alone while the event is being raised.
    if (item == value)
        return;
    // The old listener has to go before it is overwritten, since Remove needs the very one that
    // was added.
    if (item)
        item->ItemUpdatedEvent.Remove(listener);
    item = value;
    listener = onUpdate;
    if (item)
        item->ItemUpdatedEvent.Add(listener);
}

// ---- the attack button
void RightControlsView::OnEquipmentChange(player::EquipmentSlot slot, InventoryItem& item)
{
    if (slot == player::EquipmentSlot::Weapon)
        UpdateWeaponItem(item.shared_from_this());
}
void RightControlsView::UpdateWeaponItem(const ItemPtr& item)
{
    // An empty item counts as no weapon: the ring is then full and grey, round the default
    // picture.
    if (item && !item->IsEmpty())
    {
        _weaponItem.Set(item, {this, &RightControlsView::WeaponItem_Updated});
        mainButton->SetProgress(item->DurabilityNormalized());
        mainButton->SetActionSprite(item->ItemAsset().GetSprite());
        return;
    }
    _weaponItem.Set(nullptr, {});
    mainButton->SetProgress(1);
    mainButton->SetActionDefault();
    mainButton->SetProgressColor(RingWithoutItem);
}

// ---- the work button
static void ShowDefault(MainButtonController& button)
{
    button.SetSpend(0);
    button.SetProgress(1);
    button.SetActionDefault();
    button.SetProgressColor(RingWithoutItem);
}
// Furniture and traps are shown by their own pictures: the first because several pieces stand close together, the second so that nobody takes up a trap by mistake.
static Sprite PictureForButton(const actors::PlayerTargetWork& target)
{
    // A trap shows the item that one gets by taking it up. If there is no such item, it goes on
    // like other targets: first the picture of the piece, then that of the action.
    if (const player::ItemAsset* trap = dynamic_cast<actors::TrapInteractionController*>(target.InteractionController().Get()) ? actors::WhatItGives(target) : nullptr)
        return trap->GetSprite();
    const Ref<SceneObject> thing = target.Transform();
    const Sprite picture = thing ? building::BrickBase::PictureOf(*thing) : Sprite();
    return picture ? picture : target.GetActionSprite();
}
// Reads _workTarget without a test, so it may be called only while there is a target.
ItemPtr RightControlsView::FindTool() const { return Bags().ToolsInspector().FindCompatableTool(_workTarget->ToolType(), _workTarget->MinToolTier()); }

void RightControlsView::OnWorkTargetChange(Ref<actors::IWorkTarget> target)
{
    // A target that isn't a PlayerTargetWork counts as none.
    _workTarget = dynamic_cast<actors::PlayerTargetWork*>(target.Get());
    if (!_workTarget)
    {
        workButton->SetInteractable(false);
        ShowDefault(*workButton);
        // Has to follow ShowDefault, which fills the ring: without a target the ring is empty,
        // with a target but no tool it is full.
        workButton->SetProgress(0);
        return _workItem.Set(nullptr, {});
    }
    // Such work depends on a tool, so UpdateWorkItem decides whether the button can be used. Work
    // with an action of its own can be done at any time, and follows no item.
    if (!_workTarget->HasSpecificAction())
    {
        workButton->SetSpend(0);
        return UpdateWorkItem(FindTool());
    }
    workButton->SetInteractable(true);
    _workItem.Set(nullptr, {});
    ShowDefault(*workButton);
    // Without a picture the button keeps the default look and the spend of 0 that ShowDefault has
    // set.
    if (Sprite sprite = PictureForButton(*_workTarget))
    {
        workButton->SetActionSprite(sprite);
        workButton->SetSpend(_workTarget->GetTargetSpecificAction().GetPower());
    }
}
void RightControlsView::UpdateWorkItem(const ItemPtr& item)
{
    bool needsTool = _workTarget && _workTarget->ToolType() != ToolType::None;
    // Usable if a tool is needed and found, or neither needed nor found. If it is needed but
    // missing, the button is off, and a touch on it goes to OnDisabledWorkClick. The test for a
    // target comes first, so needsTool counts only when there is one.
    workButton->SetInteractable(_workTarget && needsTool == bool(item));
    if (_workTarget && item && item->Durability() > 0)
    {
        _workItem.Set(item, {this, &RightControlsView::WorkItem_Updated});
        workButton->SetProgress(item->DurabilityNormalized());
        return workButton->SetActionSprite(item->ItemAsset().GetSprite());
    }
    _workItem.Set(nullptr, {});
    ShowDefault(*workButton);
}
// The changed tool may be another one than the one that this work takes.
void RightControlsView::OnToolChange()
{
    // Work with an action of its own takes no tool, so changes in the bag don't matter to it.
    if (_workTarget && !_workTarget->HasSpecificAction())
        UpdateWorkItem(FindTool());
}

// The weakest tool of this type that has at least this tier.
static const ToolItemAsset* FindWeakest(ToolType type, int tier)
{
    return player::WeakestTool([=](const ToolItemAsset& tool) { return tool.ToolType() == type && tool.GetTier() >= tier; });
}
// Names the axe when a simple one isn't enough.
static void AskForAxe(int tier)
{
    // With tier 0 any axe will do, so the general message is enough. It also serves when no axe
    // reaches the tier.
    const ToolItemAsset* wanted = tier > 0 ? FindWeakest(ToolType::Axe, tier) : nullptr;
    if (!wanted)
        return ui::NotificationHelper::PushInfoUI("notify.ui.need_axe");
    auto isAxe = [](const InventoryItem& item) {
        auto* tool = dynamic_cast<const ToolItemAsset*>(&item.ItemAsset());
        return tool && tool->ToolType() == ToolType::Axe;
    };
    // Counts axes of every tier, also those too weak for this work. The number goes into the
    // analytics event only.
    int axes = int(Bags().ToolsInspector().GetAllItems(isAxe).size());
    Tell::door_notify_not(core::Game().StageManager->SceneName(), tier, wanted->GetLocalizedName(), axes);
    ui::NotificationHelper::PushWarningUI("notify.ui.need_item", wanted->GetLocalizedName());
}
void RightControlsView::AskForTool(const actors::PlayerTargetWork& thing)
{
    // A pick is named together with "or better", since higher tiers do as well. If no pick reaches
    // the tier, nothing is said, and other types of tools have no message here.
    if (thing.ToolType() == ToolType::Pick)
        if (const ToolItemAsset* pick = FindWeakest(ToolType::Pick, thing.MinToolTier()))
            ui::NotificationHelper::PushInfoUI("notify.ui.need_mine", Format(ui::Localization::Get("notify.ui.or_better"), pick->GetLocalizedName()));
    if (thing.ToolType() == ToolType::Axe)
        AskForAxe(thing.MinToolTier());
}
void RightControlsView::OnDisabledWorkClick()
{
    if (_workTarget)
        AskForTool(*_workTarget);
}

// ---- the sneak button
void RightControlsView::OnStealsChange(bool value)
{
    if (Ref<actors::PlayerController> person = Player())
    {
        // Comes before SetIsCrouching, so that the mode is off by the time he crouches.
        if (value)
            person->SetAutoWorkMode(false);              // working would make the player stand up
        person->SetIsCrouching(value);
    }
    Tell::game_window_stealth("click", value);
}
void RightControlsView::Update()
{
    // The player's own state rules the toggle, so crouching that begins or ends elsewhere shows
    // here, too.
    if (Ref<actors::PlayerController> person = Player())
        steals->SetOn(person->IsCrouching());
    mainButton->SetInteractable(_hasFoe || The<player::PlayerManager>().IsFought()); // also when an enemy comes for him
    // A button that is still on without a target is the sign of the loss. The call switches it
    // off, so this happens once and not in each frame.
    if (!_workTarget && workButton->Interactable())      // the target was destroyed, which raises no event
        OnWorkTargetChange(nullptr);
}

}
