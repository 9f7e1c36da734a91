/*
 * Declares the rows for labels, buttons, checkboxes, items, lists of options and text fields. Each
 * class names the config type it shows, and Config() gives it that type, or null while nothing is
 * shown. The two template bases fill and connect their widget and leave the reaction to a virtual
 * method. Derived rows either pass each change on at once, or store it until btnSet is touched.
 */
#pragma once
#include "engine/canvas/widgets/Dropdown.h"
#include "engine/canvas/widgets/Gauge.h"
#include "engine/canvas/widgets/InputField.h"
#include "engine/canvas/widgets/Toggle.h"
#include "game/debug/cells/BaseDebug.h"

// The simple kinds of rows. Those with sliders and timers have their own files.
namespace debug {

class LabelDebugCell : public BaseDebugCell<LabelDebugConfig> {};

// Has its own button beside the optional btnSet: `button` calls the config's handler, btnSet the
// panel's.
class ButtonDebugCell : public BaseDebugCell<ButtonDebugConfig>
{
public:
    void Subscribe(SetClick onSetClick) override;
    void Unsubscribe() override;

    Ref<ui::SimpleButton> button;

private:
    void OnClick();
};

class CheckboxDebugCell : public BaseDebugCell<CheckboxDebugConfig>
{
public:
    void Subscribe(SetClick onSetClick) override;
    void Unsubscribe() override;
    void Show(std::shared_ptr<BaseDebugCellConfig> config) override;
    // Has the same effect as a touch.
    void SetValue(bool value);

    Ref<Toggle> checkbox;

private:
    void OnValueChange(bool value);
    // The last value shown or chosen; the config's Value stays the first one.
    bool _value = false;
};

// Base of the two kinds with a list of options.
template<class Config> class OptionsDebugCell : public BaseDebugCell<Config>
{
public:
    void Subscribe(BaseDebug::SetClick onSetClick) override
    {
        BaseDebug::Subscribe(onSetClick);
        // The call through this member pointer is virtual, so the OnChoice of the derived row
        // runs.
        _dropdown->OnChange.Add(this, &OptionsDebugCell::OnChoice);
    }
    void Unsubscribe() override
    {
        BaseDebug::Unsubscribe();
        _dropdown->OnChange.RemoveAll();
    }
    void Show(std::shared_ptr<BaseDebugCellConfig> config) override
    {
        BaseDebug::Show(config);
        // Written with this->, because the bare name Config means the template parameter here. The
        // options come before the value, which is an index into them.
        _dropdown->SetOptions(this->Config()->Options);
        _dropdown->SetValueQuietly(this->Config()->SelectOption);
    }
    void Hide() override
    {
        BaseDebug::Hide();
        _dropdown->SetOptions({});
    }

    Ref<Dropdown> _dropdown;

protected:
    // Gets the index of the chosen option, not its text.
    virtual void OnChoice(int index) = 0;
};
class DropdownDebugCell : public OptionsDebugCell<DropdownDebugConfig>
{
    void OnChoice(int index) override { if (std::shared_ptr config = Config()) config->OnValueChanged(index); }
};
// A choice is only stored here; the touch on btnSet sends it.
class DropdownButtonDebugCell : public OptionsDebugCell<DropdownButtonDebugConfig>
{
    void OnChoice(int index) override { _selected = index; }
    // Replaces the base's OnSet without calling TellSet, so the panel's onSetClick isn't called
    // for this row. The same goes for ValueButtonDebugCell.
    void OnSet() override { if (std::shared_ptr config = Config()) config->OnSet(_selected); }
    int _selected = 0;
};

// Only shows an item and adds no handlers. Its config holds a reference, so the item has to
// outlive the config.
class ItemDebugCell : public BaseDebugCell<ItemDebugConfig>
{
public:
    void Show(std::shared_ptr<BaseDebugCellConfig> config) override;
    void Hide() override;

    Ref<Plate> imageRarity;
    Ref<Image> imageIcon;
    Ref<Label> labelCount;
};

// Base of the two kinds with a text field.
template<class Config> class InputDebugCell : public BaseDebugCell<Config>
{
public:
    // Needs inputField to be set, unlike btnSet, which the base checks for none.
    void Subscribe(BaseDebug::SetClick onSetClick) override
    {
        BaseDebug::Subscribe(onSetClick);
        inputField->OnChange.Add(this, &InputDebugCell::OnEdit);
    }
    void Unsubscribe() override
    {
        BaseDebug::Unsubscribe();
        inputField->OnChange.RemoveAll();
    }
    void Show(std::shared_ptr<BaseDebugCellConfig> config) override
    {
        BaseDebug::Show(config);
        inputField->SetText(this->Config()->Value);
    }
    void Hide() override
    {
        BaseDebug::Hide();
        inputField->SetText("");
    }

    Ref<InputField> inputField;

protected:
    // Gets the whole text of the field, not just the part that changed.
    virtual void OnEdit(const std::string& text) = 0;
};
class ValueDebugCell : public InputDebugCell<ValueDebugConfig>
{
    void OnEdit(const std::string& text) override { if (std::shared_ptr config = Config()) config->OnValueChanged(text); }
};
// Like DropdownButtonDebugCell, but with text: edits are stored, and the touch on btnSet sends the
// last one.
class ValueButtonDebugCell : public InputDebugCell<ValueButtonDebugConfig>
{
    void OnEdit(const std::string& text) override { _value = text; }
    // The handler takes a reference, so it gets a copy: edits of `_value` during the call can't
    // change its text.
    void OnSet() override { if (std::shared_ptr config = Config()) config->OnValueChanged(std::string(_value)); }
    std::string _value;
};

}
