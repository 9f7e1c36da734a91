/*
 * Ties the widgets of the button, checkbox and item rows to their configs. Subscribe and
 * Unsubscribe extend those of BaseDebug by the row's own widget, and touches then go to the
 * handler in the config, if the row still has one.
 */
#include "game/debug/cells/DebugCells.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/ColorPresets.h"

namespace debug {

COMPONENT(LabelDebugCell)
COMPONENT(ButtonDebugCell, button)
COMPONENT(CheckboxDebugCell, checkbox)
COMPONENT(DropdownDebugCell, _dropdown)
COMPONENT(DropdownButtonDebugCell, _dropdown)
COMPONENT(ItemDebugCell, imageRarity, imageIcon, labelCount)
COMPONENT(ValueDebugCell, inputField)
COMPONENT(ValueButtonDebugCell, inputField)

void ButtonDebugCell::Subscribe(SetClick onSetClick)
{
    BaseDebug::Subscribe(onSetClick);
    button->Subscribe({this, &ButtonDebugCell::OnClick});
}
void ButtonDebugCell::Unsubscribe()
{
    BaseDebug::Unsubscribe();
    button->UnsubscribeAll();
}
// The local pointer keeps the config alive during the call, even if its handler rebuilds the panel
// and this row is hidden meanwhile.
void ButtonDebugCell::OnClick() { if (std::shared_ptr config = Config()) config->Call(); }

void CheckboxDebugCell::Subscribe(SetClick onSetClick)
{
    BaseDebug::Subscribe(onSetClick);
    checkbox->OnChange.Add(this, &CheckboxDebugCell::OnValueChange);
}
void CheckboxDebugCell::Unsubscribe()
{
    BaseDebug::Unsubscribe();
    checkbox->OnChange.RemoveAll();
}
void CheckboxDebugCell::Show(std::shared_ptr<BaseDebugCellConfig> config)
{
    BaseDebug::Show(config);
    _value = Config()->Value;
    // Quietly, since showing the first value is no change that the handler should hear of.
    checkbox->SetOnQuietly(_value);
}
void CheckboxDebugCell::SetValue(bool value)
{
    checkbox->SetOnQuietly(value);
    // The toggle was set quietly, so the handler is told here, and just once.
    OnValueChange(value);
}
void CheckboxDebugCell::OnValueChange(bool value)
{
    _value = value;
    if (std::shared_ptr config = Config())
        config->Call(_value);
}

void ItemDebugCell::Show(std::shared_ptr<BaseDebugCellConfig> config)
{
    BaseDebug::Show(config);
    const player::ItemAsset& item = Config()->Item;
    imageRarity->SetFill(core::Game().Presets().ColorPresets->GetRarityColor(item.GetRarity()).WithAlpha(0.2f));
    imageIcon->SetSprite(item.GetSprite());
    labelCount->SetText(ToText(item.GetStackSize()));
}
void ItemDebugCell::Hide()
{
    BaseDebug::Hide();
    // BaseDebug::Hide clears only the name and the background, so the row's own widgets are
    // emptied here.
    imageRarity->SetFill({0, 0, 0, 0});
    imageIcon->SetSprite({});
    labelCount->SetText("");
}

}
