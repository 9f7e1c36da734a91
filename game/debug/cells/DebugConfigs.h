#pragma once
#include "game/player/items/ItemAsset.h"

// The panels for testers are lists of rows. A config has the first value of a row, and the handlers for its changes; a cell shows the row.
namespace debug {

enum class CellTypes { None, SliderInt, SliderFloat, CheckBox, Button, Timer, Label, GroupToggle, Item, Dropdown, Value, DropdownButton, ValueButton };

struct BaseDebugCellConfig
{
    BaseDebugCellConfig(std::string name, debug::CellTypes cellType) : Name(std::move(name)), CellType(cellType) {}
    virtual ~BaseDebugCellConfig() = default;

    std::string Name;
    CellTypes CellType;
    Color ColorBackground{0, 0, 0, 0};                           // set by the panel
};

struct ButtonDebugConfig : BaseDebugCellConfig
{
    ButtonDebugConfig(std::string name, Handler<> call) : BaseDebugCellConfig(std::move(name), CellTypes::Button), Call(call) {}
    Handler<> Call;
};
struct CheckboxDebugConfig : BaseDebugCellConfig
{
    CheckboxDebugConfig(std::string name, bool value, Handler<bool> call) : BaseDebugCellConfig(std::move(name), CellTypes::CheckBox), Value(value), Call(call) {}
    bool Value;
    Handler<bool> Call;
};
// Calls the handler with the index of each chosen option.
struct DropdownDebugConfig : BaseDebugCellConfig
{
    DropdownDebugConfig(std::string labelText, std::vector<std::string> options, int selectOption, Handler<int> onValueChanged)
        : BaseDebugCellConfig(std::move(labelText), CellTypes::Dropdown), Options(std::move(options)), SelectOption(selectOption), OnValueChanged(onValueChanged) {}
    std::vector<std::string> Options;
    int SelectOption;
    Handler<int> OnValueChanged;
};
// Calls the handler when the button is touched, with the index of the last chosen option. That is 0 when none was chosen, even if another one is shown.
struct DropdownButtonDebugConfig : BaseDebugCellConfig
{
    DropdownButtonDebugConfig(std::string labelText, std::vector<std::string> options, int selectOption, Handler<int> onSet)
        : BaseDebugCellConfig(std::move(labelText), CellTypes::DropdownButton), Options(std::move(options)), SelectOption(selectOption), OnSet(onSet) {}
    std::vector<std::string> Options;
    int SelectOption;
    Handler<int> OnSet;
};
struct ItemDebugConfig : BaseDebugCellConfig
{
    ItemDebugConfig(const player::ItemAsset& item, CellTypes cellType) : BaseDebugCellConfig(item.GetLocalizedName(), cellType), Item(item) {}
    const player::ItemAsset& Item;
};
struct LabelDebugConfig : BaseDebugCellConfig
{
    explicit LabelDebugConfig(std::string labelText) : BaseDebugCellConfig(std::move(labelText), CellTypes::Label) {}
};
// `timerConst` is the name of the timer. `onStart` has to create it when it isn't running.
struct TimerDebugConfig : BaseDebugCellConfig
{
    TimerDebugConfig(std::string name, int minSeconds, int maxSeconds, std::string timerConst, Handler<> onStart)
        : BaseDebugCellConfig(std::move(name), CellTypes::Timer), MinSeconds(minSeconds), MaxSeconds(maxSeconds), TimerConst(std::move(timerConst)), OnStart(onStart) {}
    int MinSeconds, MaxSeconds;
    std::string TimerConst;
    Handler<> OnStart;
};
// Calls the handler with the text after each change.
struct ValueDebugConfig : BaseDebugCellConfig
{
    ValueDebugConfig(std::string name, std::string value, Handler<const std::string&> call)
        : BaseDebugCellConfig(std::move(name), CellTypes::Value), Value(std::move(value)), OnValueChanged(call) {}
    std::string Value;
    Handler<const std::string&> OnValueChanged;
};
// Calls the handler when the button is touched, with the text that was written. That is empty when nothing was written, even if a value is shown.
struct ValueButtonDebugConfig : BaseDebugCellConfig
{
    ValueButtonDebugConfig(std::string name, std::string value, Handler<const std::string&> call)
        : BaseDebugCellConfig(std::move(name), CellTypes::ValueButton), Value(std::move(value)), OnValueChanged(call) {}
    std::string Value;
    Handler<const std::string&> OnValueChanged;
};
// The slider only has whole numbers: the value, multiplied by SliderFactor.
template<class T> struct SliderDebugConfig : BaseDebugCellConfig
{
    SliderDebugConfig(std::string name, CellTypes type, T min, T max, T current, int slider, Handler<T> call)
        : BaseDebugCellConfig(std::move(name), type), Min(min), Max(max), Current(current), Call(call), SliderFactor(slider) {}
    T Min, Max, Current;
    Handler<T> Call;
    int SliderMin = 0, SliderMax = 0, SliderCurrent = 0;         // set by the cell
    int SliderFactor;
};

}
