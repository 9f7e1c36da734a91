#pragma once
#include "game/player/items/ItemAsset.h"

// Testers' panels are lists of rows. A config says what a row shows at first, and whom it tells of a change; a cell shows it.
namespace debug {

enum class CellTypes { None, SliderInt, SliderFloat, CheckBox, Button, Timer, Label, GroupToggle, Item, Dropdown, Value, DropdownButton, ValueButton };

struct BaseDebugCellConfig
{
    BaseDebugCellConfig(std::string name, debug::CellTypes cellType) : Name(std::move(name)), CellType(cellType) {}
    virtual ~BaseDebugCellConfig() = default;

    std::string Name;
    CellTypes CellType;
    Color ColorBackground{0, 0, 0, 0};                           // its panel says it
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
// Tells each choice, as the number of the option.
struct DropdownDebugConfig : BaseDebugCellConfig
{
    DropdownDebugConfig(std::string labelText, std::vector<std::string> options, int selectOption, Handler<int> onValueChanged)
        : BaseDebugCellConfig(std::move(labelText), CellTypes::Dropdown), Options(std::move(options)), SelectOption(selectOption), OnValueChanged(onValueChanged) {}
    std::vector<std::string> Options;
    int SelectOption;
    Handler<int> OnValueChanged;
};
// Tells the last choice when its button is touched; the first option when nobody has chosen, whatever is shown.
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
// For the timer of that name. `OnStart` makes it when it doesn't run.
struct TimerDebugConfig : BaseDebugCellConfig
{
    TimerDebugConfig(std::string name, int minSeconds, int maxSeconds, std::string timerConst, Handler<> onStart)
        : BaseDebugCellConfig(std::move(name), CellTypes::Timer), MinSeconds(minSeconds), MaxSeconds(maxSeconds), TimerConst(std::move(timerConst)), OnStart(onStart) {}
    int MinSeconds, MaxSeconds;
    std::string TimerConst;
    Handler<> OnStart;
};
// Tells each text while it is written.
struct ValueDebugConfig : BaseDebugCellConfig
{
    ValueDebugConfig(std::string name, std::string value, Handler<const std::string&> call)
        : BaseDebugCellConfig(std::move(name), CellTypes::Value), Value(std::move(value)), OnValueChanged(call) {}
    std::string Value;
    Handler<const std::string&> OnValueChanged;
};
// Tells what was written when its button is touched; nothing when nobody has written, whatever is shown.
struct ValueButtonDebugConfig : BaseDebugCellConfig
{
    ValueButtonDebugConfig(std::string name, std::string value, Handler<const std::string&> call)
        : BaseDebugCellConfig(std::move(name), CellTypes::ValueButton), Value(std::move(value)), OnValueChanged(call) {}
    std::string Value;
    Handler<const std::string&> OnValueChanged;
};
// The slider itself knows whole numbers only: there the value is so many times as large.
template<class T> struct SliderDebugConfig : BaseDebugCellConfig
{
    SliderDebugConfig(std::string name, CellTypes type, T min, T max, T current, int slider, Handler<T> call)
        : BaseDebugCellConfig(std::move(name), type), Min(min), Max(max), Current(current), Call(call), SliderFactor(slider) {}
    T Min, Max, Current;
    Handler<T> Call;
    int SliderMin = 0, SliderMax = 0, SliderCurrent = 0;         // its cell works them out
    int SliderFactor;
};

}
