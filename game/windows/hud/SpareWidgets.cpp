/*
 * Fades panels in and out, shows the weapon and the kind of work on buttons, and sizes a bar. A
 * WindowBase that opens fades in first, and then calls OnShow and Subscribe. Hide goes the other
 * way: it unsubscribes at once, fades, and calls OnHide at the end. ButtonsController listens to
 * the equipment, to the weapon it holds and to the player's choice of work, and reads in each
 * frame whether he crouches.
 */
#include "game/windows/hud/SpareWidgets.h"
#include "game/actors/PlayerController.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/ColorPresets.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemAsset.h"

namespace windows {

COMPONENT(ButtonsController, _mainButton, _workButton, _mainButtonImage, _mainButtonDefault, _handButtonImage, _axeButtonImage, _pickButtonImage, _specialButtonImage,
          _mainButtonProgress, _crouchingToggle)
COMPONENT(EnemyStatusView)
COMPONENT(GameInfoPanel, panelStartNight, panelReadyCap, panelTimerCap, labelCapTimer)
COMPONENT(PlayerUIExpBar, _width)

// ---------------------------------------------------------------- WindowBase

static constexpr float FadeTime = 0.25f;

void WindowBase::Open()
{
    Object().SetActive(true);
    _group->SetOpacity(0);
    Animate(_group, &Rect::SetOpacity, 0, 1, FadeTime).Then(this, &WindowBase::Opened);
}
void WindowBase::Opened()
{
    OnShow();
    Subscribe();
}
void WindowBase::Hide()
{
    Unsubscribe();
    // Starts at the present opacity, so that a half open panel doesn't jump: from 0.4 it goes down
    // to 0 in the same 0.25 seconds.
    Animate(_group, &Rect::SetOpacity, _group->Opacity(), 0, FadeTime).Then(this, &WindowBase::Hidden);
}
void WindowBase::Hidden()
{
    // Called while the object is still active, so OnHide can work with it.
    OnHide();
    Object().SetActive(false);
}

// ---------------------------------------------------------------- ButtonsController

static Ref<actors::PlayerController> Person() { return The<player::PlayerManager>().Controller(); }

void ButtonsController::Created()
{
    core::Game().Inventory->Equipment().OnEquipmentChangedEvent.Add(this, &ButtonsController::OnEquipmentChange);
}
void ButtonsController::Enabled()
{
    // Disabled let go of the weapon, and it may have changed since; so it is taken up again here.
    SetWeapon(core::Game().Inventory->Equipment()[player::EquipmentSlot::Weapon]);
    if (Ref<actors::PlayerController> person = Person())
        person->OnWorkSelectionChangedEvent.Add(this, &ButtonsController::OnWorkSelection);
}
void ButtonsController::Disabled()
{
    // Comes before the test for quitting, because the listener has to leave the item in either
    // case.
    Follow(nullptr);
    // Person() asks for the player manager, which may be gone while the application quits.
    if (core::CurrentGame::IsApplicationQuitting())
        return;
    if (Ref<actors::PlayerController> person = Person())
        person->OnWorkSelectionChangedEvent.Remove(this, &ButtonsController::OnWorkSelection);
}
void ButtonsController::Update()
{
    // From the player to the toggle; OnCrouchButton takes the opposite way.
    if (Ref<actors::PlayerController> person = Person())
        _crouchingToggle->SetOnQuietly(person->IsCrouching());
}
void ButtonsController::OnCrouchButton()
{
    if (Ref<actors::PlayerController> person = Person())
        person->SetIsCrouching(_crouchingToggle->IsOn());
}

void ButtonsController::OnEquipmentChange(player::EquipmentSlot slot, player::InventoryItem& item)
{
    if (slot == player::EquipmentSlot::Weapon)
        SetWeapon(item.shared_from_this());
}
void ButtonsController::Follow(player::ItemPtr item)
{
    // Removes before it adds, so the same item given twice still has one listener.
    if (_weaponItem)
        _weaponItem->ItemUpdatedEvent.Remove(this, &ButtonsController::ShowDurability);
    _weaponItem = std::move(item);
    if (_weaponItem)
        _weaponItem->ItemUpdatedEvent.Add(this, &ButtonsController::ShowDurability);
}
void ButtonsController::SetWeapon(const player::ItemPtr& item)
{
    // An empty item counts as no weapon. Just one of the two pictures below is then active: that
    // of the weapon, or the default one.
    Follow(item && !item->IsEmpty() ? item : nullptr);
    if (_weaponItem)
        _mainButtonImage->SetSprite(_weaponItem->ItemAsset().GetSprite());
    _mainButtonImage.Object().SetActive(bool(_weaponItem));
    _mainButtonDefault.Object().SetActive(!_weaponItem);
    ShowDurability();
}
void ButtonsController::ShowDurability()
{
    // Without a weapon the ring is empty and white, and the gradient isn't asked.
    float share = _weaponItem ? _weaponItem->DurabilityNormalized() : 0;
    _mainButtonProgress->SetFill(share);
    _mainButtonProgress->SetColor(_weaponItem ? core::Game().Presets().ColorPresets->DurabilityGradient().At(share) : Color{1, 1, 1, 1});
}

void ButtonsController::OnWorkSelection(Ref<actors::IWorkTarget> target)
{
    // No target gives None, like work without a tool: the hand is shown, but dimmed, because
    // isReady is false.
    player::ToolType tool = target ? target->ToolType() : player::ToolType::None;
    bool isReady = target && target->IsSelectable();
    _workButton->SetInteractable(isReady);
    const std::pair<Ref<Image>, bool> pictures[] = {{_handButtonImage, tool == player::ToolType::None}, {_axeButtonImage, tool == player::ToolType::Axe},
                                                    {_pickButtonImage, tool == player::ToolType::Pick}, {_specialButtonImage, false}};
    for (const auto& [picture, isShown] : pictures)
    {
        // At most one of them is active: None shows the hand, Axe and Pick their own, and any
        // other type no picture at all.
        picture.Object().SetActive(isShown);
        picture->SetColor(isReady ? ACTIVE_BUTTON_COLOR : INACTIVE_BUTTON_COLOR);
    }
}

// ---------------------------------------------------------------- PlayerUIExpBar

void PlayerUIExpBar::SetFillAmount(float value)
{
    // With a full width of 200, a value of 0.25 gives 50, and 1.3 is cut to 1 and gives 200.
    _fillAmount = Clamp01(value);
    Part<Rect>(Object())->Change().width = _width * _fillAmount;
}

}
