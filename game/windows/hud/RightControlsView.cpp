#include "game/windows/hud/RightControlsView.h"
#include "engine/frame/Clock.h"
#include "engine/physics/Physics.h"
#include "game/actors/PlayerController.h"
#include "game/actors/actions/ActionController.h"
#include "game/actors/modules/CombatModules.h"
#include "game/actors/targets/SelectoinController.h"
#include "game/actors/targets/TargetSensors.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/CurrentGame.h"
#include "game/core/input/InputManager.h"
#include "game/core/settings/Layers.h"
#include "game/interaction/BrickBase.h"
#include "game/interaction/ContainerInteractionController.h"
#include "game/interaction/TrapInteractionController.h"
#include "game/player/PlayerManager.h"
#include "game/player/inspectors/IItemInspector.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/BuildingAsset.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/items/UsableItems.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/windows/WindowsHelper.h"
#include "game/world/StageManager.h"

namespace windows {

namespace Tell = services::AnalyticsHelper::Game;

using player::InventoryItem;
using player::ItemAsset;
using player::ItemPtr;
using player::ToolItemAsset;
using player::ToolType;

COMPONENT(RightControlsView, mainButton, workButton, steals, ammoCounterController)

static constexpr Color E5{0.8980392f, 0.8980392f, 0.8980392f};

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
    steals->OnChange.Add(this, &RightControlsView::OnStealsChange);
}
void RightControlsView::Unsubscribe()
{
    LeadTo(nullptr);                                     // no ring without its button
    steals->OnChange.Remove(this, &RightControlsView::OnStealsChange);
    if (Ref<actors::PlayerController> person = Player())
        person->OnWorkSelectionChangedEvent.Remove(this, &RightControlsView::OnWorkTargetChange);
    if (core::Game().Inventory)
    {
        Bags().Equipment().OnEquipmentChangedEvent.Remove(this, &RightControlsView::OnEquipmentChange);
        Bags().ToolsInspector().ContentChangedEvent.Remove(this, &RightControlsView::OnToolChange);
    }
    _weaponItem.Set(nullptr, {});
    _workItem.Set(nullptr, {});
    workButton->OnDisabledClick = {};
}
void RightControlsView::Followed::Set(const ItemPtr& value, Handler<InventoryItem&> onUpdate)
{
    if (item == value)
        return;
    if (item)
        item->ItemUpdatedEvent.Remove(listener);
    item = value;
    listener = onUpdate;
    if (item)
        item->ItemUpdatedEvent.Add(listener);
}

// ---- striking
void RightControlsView::OnEquipmentChange(player::EquipmentSlot slot, InventoryItem& item)
{
    if (slot == player::EquipmentSlot::Weapon)
        UpdateWeaponItem(item.shared_from_this());
}
void RightControlsView::UpdateWeaponItem(const ItemPtr& item)
{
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
    mainButton->SetProgressColor(E5);
}
void RightControlsView::ShowWhetherItStrikes()
{
    const bool isDazed = Player() && Player()->IsDazed();
    mainButton->SetInteractable(!isDazed && (hasFoe || The<player::PlayerManager>().IsFought()));
}

// ---- working
static void ShowDefault(MainButtonController& button)
{
    button.SetSpend(0);
    button.SetProgress(1);
    button.SetActionDefault();
    button.SetProgressColor(E5);
}
// At home it looks like what it opens: several pieces of furniture stand close together there. So do traps: nobody takes one up by mistake.
static Sprite WhatItOpens(const actors::PlayerTargetWork& target)
{
    if (const ItemAsset* trap = dynamic_cast<interaction::TrapInteractionController*>(target.InteractionController().Get()) ? actors::WhatItGives(target) : nullptr)
        return trap->GetSprite();
    const Ref<SceneObject> thing = target.Transform();
    const Sprite picture = thing ? interaction::BrickBase::PictureOf(*thing) : Sprite();
    return picture ? picture : target.GetActionSprite();
}
// Whoever has just fallen can be searched in a moment: before that nothing farther off is offered.
static bool HasToWait(const Ref<actors::PlayerTargetWork>& thing)
{
    constexpr float AtHand = 2;                          // metres
    return Player() && Player()->HasFoeJustFallen() && thing->Transform() && Distance(thing->Transform()->Position(), Player().Object().Position()) > AtHand;
}
static bool IsKeptFrom(const Ref<actors::PlayerTargetWork>& thing) { return thing && Player() && (Player()->IsKeptFrom(*thing) || HasToWait(thing)); }
void RightControlsView::ShowWhetherItWorks()
{
    workButton->SetInteractable(canWork && !bottle && !IsKeptFrom(_workTarget));
    if (next || bottle)
        workButton->ShowReady(true);
}
static ItemPtr FindTool(const actors::PlayerTargetWork& target) { return Bags().ToolsInspector().FindCompatableTool(target.ToolType(), target.MinToolTier()); }

void RightControlsView::OnWorkTargetChange(Ref<actors::IWorkTarget> target)
{
    _workTarget = dynamic_cast<actors::PlayerTargetWork*>(target.Get());
    bottle = nullptr;
    LeadTo(nullptr);
    if (!_workTarget)
    {
        canWork = false;
        ShowWhetherItWorks();
        ShowDefault(*workButton);
        workButton->SetProgress(0);
        return _workItem.Set(nullptr, {});
    }
    if (!_workTarget->HasSpecificAction())
    {
        workButton->SetSpend(0);
        return UpdateWorkItem(FindTool(*_workTarget));
    }
    canWork = true;
    ShowWhetherItWorks();
    _workItem.Set(nullptr, {});
    ShowDefault(*workButton);
    if (Sprite sprite = WhatItOpens(*_workTarget))
    {
        workButton->SetActionSprite(sprite);
        workButton->SetSpend(_workTarget->GetTargetSpecificAction().GetPower());
    }
}
void RightControlsView::UpdateWorkItem(const ItemPtr& item)
{
    bool needsTool = _workTarget && _workTarget->ToolType() != ToolType::None;
    canWork = _workTarget && needsTool == bool(item);
    ShowWhetherItWorks();
    if (_workTarget && item && item->Durability() > 0)
    {
        _workItem.Set(item, {this, &RightControlsView::WorkItem_Updated});
        workButton->SetProgress(item->DurabilityNormalized());
        return workButton->SetActionSprite(item->ItemAsset().GetSprite());
    }
    _workItem.Set(nullptr, {});
    ShowDefault(*workButton);
}
// Whichever tool has changed, the work takes the one that it always takes.
void RightControlsView::OnToolChange()
{
    if (_workTarget && !_workTarget->HasSpecificAction())
        UpdateWorkItem(FindTool(*_workTarget));
}

// The weakest that is good enough; none when there is none.
static const ToolItemAsset* WeakestTool(ToolType type, int tier)
{
    const ToolItemAsset* weakest = nullptr;
    for (const auto& [id, asset] : The<player::ItemsDatabase>().Items())
        if (auto* tool = dynamic_cast<const ToolItemAsset*>(asset); tool && tool->ToolType() == type && tool->GetTier() >= tier)
            if (!weakest || tool->GetTier() < weakest->GetTier())
                weakest = tool;
    return weakest;
}
// One of those that only stand there: he looks at it.
static constexpr float Reach = 1.5f;
static bool IsBeforeOldTree()
{
    constexpr float Ahead = 0.5f;                        // the cosine of how far he may be turned away
    const Ref<actors::PlayerController> person = Player();
    const LayerMask scenery = LayerMask::Of(core::Layers::Ground) | LayerMask::Of(core::Layers::Solid);
    return person && std::ranges::any_of(OverlapSphere(person.Object().Position(), Reach, scenery), [&person](const Ref<Collider>& thing) {
        const Vector3 way = thing.Object().Position() - person.Object().Position();
        return thing.Object().Tag() == "Tree" && Dot(person.Object().Forward(), way) > Ahead * Length(way);
    });
}
// What he sees, though it isn't near enough for a ring.
static Ref<actors::IWorkTarget> FindFarther()
{
    const Ref<actors::PlayerController> person = Player();
    const Ref<actors::PlayerWorkTargetSensor> eyes = person ? person.Object().GetInChildren<actors::PlayerWorkTargetSensor>() : nullptr;
    return eyes && eyes->IsOn() ? eyes->FindFarther(true) : nullptr;
}
static Ref<actors::SelectoinController> RingOf(const Ref<actors::PlayerTargetWork>& thing)
{
    const Ref<Collider> body = thing ? thing->Collider() : nullptr;
    return body ? body.Object().Get<actors::SelectoinController>() : nullptr;
}
void RightControlsView::LeadTo(const Ref<actors::PlayerTargetWork>& thing)
{
    if (const auto ring = RingOf(next); ring && next != thing && next != _workTarget)
        ring->SetEnabled(false);
    next = thing;
    if (const auto ring = RingOf(next))
        ring->SetEnabled(true);
    if (!_workTarget && Player())
        Player()->ShowFarther(next);
}
ItemPtr RightControlsView::FindEmptyBottle()
{
    auto isEmptyBottle = [](const InventoryItem& item) {
        auto* bottle = dynamic_cast<const player::FoodTransmuteItemAsset*>(&item.ItemAsset());
        return bottle && bottle->ThirstRestore() <= 0;
    };
    const std::vector<ItemPtr> bottles = Bags().FindItems(isEmptyBottle, std::array{player::ContainerType::PlayerProperty});
    return bottles.empty() ? nullptr : bottles.front();
}
static bool IsAtHand(const Ref<actors::PlayerTargetWork>& thing)
{
    constexpr float Arm = 1.2f;                          // metres from its edge
    const Vector3 here = Player().Object().Position();
    return thing && thing->Collider() && Distance(thing->Collider()->ClosestPoint(here), here) < Arm;
}
void RightControlsView::LookForWater()
{
    if (workButton->IsTouched())
        return;
    const player::PlayerManager& person = The<player::PlayerManager>();
    const bool isFree = Player() && !Player()->AutoWorkMode() && !person.IsFought() && person.IsInWater() && !IsAtHand(_workTarget);
    const ItemPtr found = isFree ? FindEmptyBottle() : nullptr; // each frame: the bags come last
    if (found == bottle)
        return;
    OnWorkTargetChange(_workTarget);
    bottle = found;
    if (const auto ring = RingOf(_workTarget))
        ring->SetEnabled(!bottle);
    if (!bottle)
        return;
    _workItem.Set(nullptr, {});
    ShowDefault(*workButton);
    workButton->SetActionSprite(bottle->ItemAsset().GetSprite());
}
void RightControlsView::LookFarther()
{
    constexpr double Fresh = 0.5;                        // seconds
    const bool isFought = The<player::PlayerManager>().IsFought();
    if (_workTarget || bottle || (Time() < nextLook && !(next && isFought)))
        return;
    nextLook = Time() + Fresh;
    const Ref<actors::PlayerTargetWork> before = next, farther = isFought || (!isTreeExplained && IsBeforeOldTree()) ? nullptr : dynamic_cast<actors::PlayerTargetWork*>(FindFarther().Get());
    LeadTo(farther && actors::HasToolFor(*farther) ? farther : nullptr);
    if (next == before)
        return;
    ShowDefault(*workButton);
    if (!next)
        return workButton->SetProgress(0);
    const ItemPtr tool = next->HasSpecificAction() ? nullptr : FindTool(*next);
    workButton->SetActionSprite(tool ? tool->ItemAsset().GetSprite() : next->HasSpecificAction() ? WhatItOpens(*next) : Sprite());
}
// One that he sees, and left something in.
static bool IsAnyBoxKnown()
{
    return std::ranges::any_of(FindAll<interaction::LootContainerInteractionController>(), [](const auto& box) { return !box->IsNew() && !box->IsEmptied() && actors::IsInPicture(box.Object().Position()); });
}
static const char* WhyNothingIsMeant()
{
    if (interaction::LootContainerInteractionController::IsAnyLeft())
        return "notify.ui.touched.boxes";
    return IsAnyBoxKnown() ? "notify.ui.touched.known" : "notify.ui.touched.nothing";
}
bool RightControlsView::IsMeantAllTheSame(const Ref<actors::IWorkTarget>& thing)
{
    constexpr double Soon = 5;                           // seconds
    if (std::exchange(warnedOf, nullptr) == thing && Time() < warnedAt + Soon && Player()->Insist(thing))
        return true;
    const bool hasToFight = hasFoe || Player()->IsInBlows(); // the next blow would end it
    warnedOf = hasToFight ? nullptr : thing;
    warnedAt = Time();
    ui::NotificationHelper::PushInfoUI(hasToFight ? Player()->WhyNotNow() : "notify.ui.given_up_unless");
    return false;
}
void RightControlsView::OnDisabledWorkClick()
{
    if (bottle && Player()->ActionController()->HasAction()) // he fills it already
        return;
    if (bottle)
        return bottle->ItemAsset().Use(*bottle);
    if (const Ref<actors::IWorkTarget> seen = Player() ? Player()->FindLastSeen() : nullptr; seen && seen != next && Player()->PointAtThing(seen))
        return;
    if ((!_workTarget || IsKeptFrom(_workTarget)) && Player() && Player()->WaitForFallen())
        return;
    const Ref<actors::IWorkTarget> farther = _workTarget ? nullptr : next && next->IsSelectable() ? next : FindFarther();
    if ((farther && The<player::PlayerManager>().IsFought()) || IsKeptFrom(_workTarget))
    {
        if (IsMeantAllTheSame(farther ? farther : Ref<actors::IWorkTarget>(_workTarget)))
            ShowWhetherItWorks();
        return;
    }
    if (!_workTarget && !(farther && isTreeExplained) && IsBeforeOldTree())
    {
        isTreeExplained = true;
        return ui::NotificationHelper::PushInfoUI("notify.ui.touched.old_tree");
    }
    if (!_workTarget && !(farther && Player()->PointAtThing(farther)))
        return ui::NotificationHelper::PushInfoUI(WhyNothingIsMeant());
    if (workButton->Interactable() || !_workTarget)      // he is leaving, and takes up nothing
        return;
    if (_workTarget->ToolType() == ToolType::Pick)
        if (const ToolItemAsset* pick = WeakestTool(ToolType::Pick, _workTarget->MinToolTier()))
            ui::NotificationHelper::PushInfoUI("notify.ui.need_mine", Format(ui::Localization::Get("notify.ui.or_better"), pick->GetLocalizedName()));
    if (_workTarget->ToolType() == ToolType::Axe)
        AskForAxe(_workTarget->MinToolTier());
    const ItemAsset* gives = actors::WhatItGives(*_workTarget);
    if (const ToolItemAsset* tool = gives ? player::MissingToolFor(*gives) : nullptr)
        WindowsHelper::TellWhere({tool, 1});
}
void RightControlsView::HelpAttacked()
{
    constexpr double Again = 3;                          // seconds
    const bool isInVain = workButton->IsTouched() && !workButton->Interactable() && The<player::PlayerManager>().IsFought();
    if (isInVain && Time() >= nextHelp)
        ui::NotificationHelper::PushWarningUI("notify.ui.strike_back");
    if (!isInVain || Time() >= nextHelp)
        nextHelp = Time() + Again;
}
// By name when no plain one will do.
void RightControlsView::AskForAxe(int tier)
{
    const ToolItemAsset* wanted = tier > 0 ? WeakestTool(ToolType::Axe, tier) : nullptr;
    if (!wanted)
        return ui::NotificationHelper::PushInfoUI("notify.ui.need_axe");
    auto isAxe = [](const InventoryItem& item) {
        auto* tool = dynamic_cast<const ToolItemAsset*>(&item.ItemAsset());
        return tool && tool->ToolType() == ToolType::Axe;
    };
    int axes = int(Bags().ToolsInspector().GetAllItems(isAxe).size());
    Tell::door_notify_not(core::Game().StageManager->SceneName(), tier, wanted->GetLocalizedName(), axes);
    ui::NotificationHelper::PushWarningUI("notify.ui.need_item", wanted->GetLocalizedName());
}

void RightControlsView::Work()
{
    SetWorking(true);
    SetWorking(false);
}
void RightControlsView::SetWorking(bool value)
{
    Pointer touch;
    if (!value)
        return workButton->OnPointerUp(touch);
    if (Part<Rect>(workButton.Object())->IsLocked())
        return;
    ShowWhetherItWorks();                                // he may only now have been shown it
    workButton->OnPointerDown(touch);
}

// ---- sneaking
void RightControlsView::OnStealsChange(bool value)
{
    if (Ref<actors::PlayerController> person = Player())
        person->SetWantsToSneak(value);
    Tell::game_window_stealth("click", value);
}
void RightControlsView::Update()
{
    if (Ref<actors::PlayerController> person = Player())
        steals->SetOn(person->WantsToSneak());
    if (canWork && !_workTarget)                         // it was there only once, and nobody tells of its end
        OnWorkTargetChange(nullptr);
    LookForWater();
    LookFarther();
    ShowWhetherItWorks();
    ShowWhetherItStrikes();
    HelpAttacked();
}

}
