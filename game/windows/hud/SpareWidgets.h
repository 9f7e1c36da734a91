// Stands ready: nothing in the game uses it yet.
#pragma once
#include "engine/canvas/layout/Rect.h"
#include "engine/canvas/widgets/Button.h"
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/canvas/widgets/Toggle.h"
#include "game/player/equipment/IEquipment.h"

namespace actors { struct IWorkTarget; }

// Widgets for the HUD. The game's HUD uses others instead.
namespace windows {

// A panel that fades in and out. Takes no touches while it fades out.
class WindowBase : public Component
{
public:
    virtual void Open();
    virtual void Hide();

protected:
    virtual void OnShow() = 0;
    virtual void OnHide() = 0;
    virtual void Subscribe() = 0;
    virtual void Unsubscribe() = 0;
    void Created() override { _group = Part<Rect>(Object()); }
    void Destroyed() override { _group = nullptr; }

private:
    void Opened();
    void Hidden();
    Ref<Rect> _group;
};

// The buttons to attack, work and sneak, with a picture of the weapon or the tool.
class ButtonsController : public View
{
public:
    // To be called by the toggle.
    void OnCrouchButton();

private:
    static constexpr Color ACTIVE_BUTTON_COLOR{1, 1, 1, 1}, INACTIVE_BUTTON_COLOR{1, 1, 1, 0.3f};
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Update() override;
    void OnEquipmentChange(player::EquipmentSlot slot, player::InventoryItem& item);
    void SetWeapon(const player::ItemPtr& item);
    void Follow(player::ItemPtr item);
    void ShowDurability();
    void OnWorkSelection(Ref<actors::IWorkTarget> target);

    Ref<Button> _mainButton, _workButton;
    Ref<Image> _mainButtonImage, _mainButtonDefault, _handButtonImage, _axeButtonImage, _pickButtonImage, _specialButtonImage;
    Ref<Gauge> _mainButtonProgress;
    Ref<Toggle> _crouchingToggle;
    player::ItemPtr _weaponItem;                                 // empty: the player has no weapon
};

// The status of an enemy, and panels with information. They only hold widgets.
class EnemyStatusView : public View {};
class GameInfoPanel : public View
{
public:
    Ref<SceneObject> panelStartNight, panelReadyCap, panelTimerCap;
    Ref<Label> labelCapTimer;
};

// A bar of experience, which changes its width.
class PlayerUIExpBar : public Component
{
public:
    float FillAmount() const { return _fillAmount; }
    void SetFillAmount(float value);

private:
    float _width = 0;                                            // the width of the full bar
    float _fillAmount = 0;
};

}
