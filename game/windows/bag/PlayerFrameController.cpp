/*
 * Fills the player's frame with name, level, needs, health and combat values, and keeps it up to
 * date through the player's events. Those events are bound in Show and removed in Hide, while the
 * buttons and the name field are bound in Subscribe and cleared in the view's Unsubscribe. A
 * change of properties redraws the labels, and a change of equipment redraws health and combat
 * values. The name itself lives in the settings; the field shows a copy of it.
 */
#include "game/windows/bag/PlayerFrameController.h"
#include "engine/base/Numbers.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/ColorPresets.h"
#include "game/core/tools/SrvLogger.h"
#include "game/player/PlayerManager.h"
#include "game/player/inspectors/AmmoItemInspector.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/numbers/PropertyFilterSet.h"
#include "game/player/perks/PerquisiteContainer.h"
#include "game/services/SettingsManager.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/WindowsHelper.h"

namespace windows {

using namespace player;
using services::SettingsManager;

// A declaration is enough, since the class serves here just as a template argument of
// WindowsManager::Open.
class SkillWindowController;

COMPONENT(PlayerFrameView, equipment, inputFieldPlayerName, labelPlayerLevel, labelPlayerHeals, sliderPlayerHeals, labelPlayerEat, labelPlayerWater, labelPlayerExp,
          labelPlayerArmor, labelPlayerAttack, labelPlayerAttackSpeed, btnDebug, btnPlayerNameChange, btnSkill)
COMPONENT(PlayerFrameController, view)

static PlayerManager& Player() { return The<PlayerManager>(); }
static Equipment& Worn() { return Player().Inventory().Equipment(); }

void PlayerFrameView::Show()
{
    equipment->Show();
    btnSkill->SetNotificationCount(Player().Perquisites().PerquisitePointsAttribute().CurrentValue());
    SetPlayerName(SettingsManager::GetPlayerName());
}
void PlayerFrameView::Unsubscribe()
{
    // The elements of a braced list must have one type, hence the cast of the notification button
    // to its base.
    for (ui::SimpleButton* button : {btnPlayerNameChange.Get(), btnDebug.Get(), static_cast<ui::SimpleButton*>(btnSkill.Get())})
        button->UnsubscribeAll();
    inputFieldPlayerName->OnSubmit.RemoveAll();
    equipment->Unsubscribe();
}

void PlayerFrameController::Open() { view->Open(Ref<ContainerModel>(Worn())); }
void PlayerFrameController::Show()
{
    // What is added here must be removed in Hide with the same object and method, or a hidden
    // frame would go on reacting.
    Player().PlayerPropertyChangedEvent.Add(this, &PlayerFrameController::OnPlayerPropertyChange);
    Player().HealthAttribute().OnValueChangedEvent.Add(this, &PlayerFrameController::Health_OnHealthChangedEvent);
    Worn().OnEquipmentChangedEvent.Add(this, &PlayerFrameController::OnEquipmentChange);
    // The events tell of later changes, so the present values are drawn once by hand.
    OnPlayerPropertyChange();
    view->Show();
}
void PlayerFrameController::Subscribe()
{
    view->btnPlayerNameChange->Subscribe({this, &PlayerFrameController::OnChangeNameClick});
    view->btnSkill->Subscribe({this, &PlayerFrameController::OnSkillClick});
    view->inputFieldPlayerName->OnSubmit.Add(this, &PlayerFrameController::OnNameSelect);
    view->equipment->Subscribe();
    view->btnDebug->SetActive(WindowsHelper::IsDebugWindowAllowed());
    view->btnDebug->Subscribe({this, &PlayerFrameController::OnDebugClick});
}
void PlayerFrameController::Hide()
{
    Player().PlayerPropertyChangedEvent.Remove(this, &PlayerFrameController::OnPlayerPropertyChange);
    Player().HealthAttribute().OnValueChangedEvent.Remove(this, &PlayerFrameController::Health_OnHealthChangedEvent);
    Worn().OnEquipmentChangedEvent.Remove(this, &PlayerFrameController::OnEquipmentChange);
    InterfaceController::Hide();
}

// ---- display
static void ShowPercent(Label& label, float share) { label.SetText(ToText(RoundToInt(share * 100))); }

void PlayerFrameController::OnPlayerPropertyChange()
{
    view->labelPlayerLevel->SetText(ToText(Player().LevelAttribute().CurrentValue()));
    ShowHealth();
    // Hunger and thirst are taken as shares of one and shown as whole percent: 0.42 becomes 42.
    ShowPercent(*view->labelPlayerEat, Player().HungerAttribute().CurrentValue());
    ShowPercent(*view->labelPlayerWater, Player().ThirstAttribute().CurrentValue());
    ShowCombatValues();
    ExperienceAttribute& experience = Player().ExperienceAttribute();
    // At the level cap the label is emptied, as there is no next level to count towards.
    view->labelPlayerExp->SetText(Player().IsLevelCapReached() ? "" : Format("{0}/{1}", experience.CurrentValue(), experience.MaxValue()));
}
void PlayerFrameController::ShowHealth()
{
    HealthAttributive& health = Player().HealthAttribute();
    view->labelPlayerHeals->SetText(Format("{0}/{1}", health.CurrentValue(), health.MaxValue()));
    // Both numbers are cast, because a division of integers would give 0 for any health below the
    // maximum. With 45 of 60 the share is 0.75, which sets the length of the bar and picks its
    // colour.
    const float share = float(health.CurrentValue()) / float(health.MaxValue());
    view->sliderPlayerHeals->SetFill(share);
    view->sliderPlayerHeals->SetColor(core::Game().Presets().ColorPresets->HealthGradient().At(share));
}
void PlayerFrameController::ShowCombatValues()
{
    // The filter limits attack and speed to what counts for the weapon in hand and its ammunition;
    // armor is read without it.
    PropertyFilterSet weapon = Worn().GetWeaponFilter(Player().Inventory().AmmoInspector());
    ActorPropertyContainer& properties = Player().Properties();
    auto value = [&](ActorPropertyType type) { return properties[type].GetValue(weapon); };
    view->labelPlayerArmor->SetText(ToText(RoundToInt(properties[ActorPropertyType::ArmorValue].GetValue())));
    // Power and factor are multiplied before rounding: 12.4 and 1.5 give 18.6, shown as 19.
    // Rounding each first would give 24.
    view->labelPlayerAttack->SetText(ToText(RoundToInt(value(ActorPropertyType::DamagePower) * value(ActorPropertyType::DamagePowerFactor))));
    // The factor divides 60, so a larger one shows a smaller number: 1.5 gives 40.
    view->labelPlayerAttackSpeed->SetText(ToText(RoundToInt(60 / value(ActorPropertyType::ActionSpeedFactor))));
}
void PlayerFrameController::OnEquipmentChange(EquipmentSlot slot, InventoryItem& item)
{
    // Putting on a weapon or emptying a slot makes no sound here.
    if (slot != EquipmentSlot::Weapon && !item.IsEmpty())
        core::SrvLogger::PostSoundEventGlobal("Player_Wear");
    ShowHealth();
    ShowCombatValues();
}
// Reports gains alone: from 40 to 55 it pushes 15, and a loss pushes nothing. The bar and labels
// aren't redrawn here.
void PlayerFrameController::Health_OnHealthChangedEvent(int previous, int current, int, float)
{
    if (current > previous)
        ui::NotificationHelper::PushHealUI(current - previous);
}

// ---- buttons
void PlayerFrameController::OnNameSelect(const std::string& text)
{
    // The length counts UTF-16 units, so "A" is refused and "Al" is accepted. A refused text is
    // replaced in the field by the stored name.
    if (Utf16Length(text) <= 1)
        return view->SetPlayerName(SettingsManager::GetPlayerName());
    SettingsManager::SetPlayerName(text);
    // Reads the name back, so that the report carries what the settings hold.
    services::AnalyticsHelper::Inventory::inventory_name_change(SettingsManager::GetPlayerName());
}
void PlayerFrameController::OnSkillClick() { ui::WindowsManager::Open<SkillWindowController>(); }
void PlayerFrameController::OnDebugClick() { WindowsHelper::OpenDebugWindow(); }

}
