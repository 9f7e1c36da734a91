/*
 * Declares the frame with the player's name, equipment and values, split into a view that holds
 * the widgets and a controller that reads the player and writes to them. Open hands the worn
 * equipment to the view and has to come before Show, which draws its cells.
 */
#pragma once
#include "engine/canvas/widgets/InputField.h"
#include "engine/canvas/widgets/Label.h"
#include "game/ui/widgets/NotificationButton.h"
#include "game/ui/windowing/InterfaceController.h"
#include "game/windows/cells/BaseContainerComponent.h"

namespace player { enum class EquipmentSlot; }

namespace windows {

class PlayerFrameView : public ui::InterfaceComponent
{
public:
    void Open(Ref<player::ContainerModel> equip) { equipment->Initialize(equip); }
    void Show();
    void Hide() override { equipment->Hide(); }
    void Unsubscribe() override;
    void Release() override {}
    // Changes just the text in the field; storing a name is the controller's task in OnNameSelect.
    void SetPlayerName(const std::string& name) { inputFieldPlayerName->SetText(name); }
    // Lets the player type his name.
    void SelectTextField() { inputFieldPlayerName->Focus(); }

    Ref<BaseContainerComponent> equipment;
    Ref<InputField> inputFieldPlayerName;
    Ref<Label> labelPlayerLevel, labelPlayerHeals;
    Ref<Gauge> sliderPlayerHeals;
    Ref<Label> labelPlayerEat, labelPlayerWater, labelPlayerExp, labelPlayerArmor, labelPlayerAttack, labelPlayerAttackSpeed;
    Ref<ui::SimpleButton> btnDebug, btnPlayerNameChange;
    Ref<ui::NotificationButton> btnSkill;
};

// The player's name, equipment, health and combat values.
class PlayerFrameController : public ui::InterfaceController<PlayerFrameView>
{
public:
    void Open();
    void Show() override;
    void Subscribe() override;
    void Hide() override;

private:
    void OnPlayerPropertyChange();
    void OnEquipmentChange(player::EquipmentSlot, player::InventoryItem&);
    // The parameters follow the signature of the health event; the maximum and the normalized
    // value aren't used.
    void Health_OnHealthChangedEvent(int previous, int current, int max, float normalized);
    // Apart from the full refresh, since a change of equipment redraws these two groups without
    // the rest.
    void ShowHealth();
    void ShowCombatValues();
    void OnNameSelect(const std::string& text);
    void OnChangeNameClick() { view->SelectTextField(); }
    void OnSkillClick();
    void OnDebugClick();
};

}
