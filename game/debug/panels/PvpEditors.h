#pragma once
#include "engine/base/Text.h"
#include "game/config/remote/PvpModel.h"
#include "game/debug/panels/BasePanelConfigurator.h"

// The settings of other raiders. Each number has a row, which writes it at once.
namespace debug {

template<class T> std::optional<T> ParseNumber(std::string_view text)
{
    if constexpr (std::is_same_v<T, float>)
        return ParseFloat(text);
    else if constexpr (std::is_same_v<T, double>)
        return ParseDouble(text);
    else if (std::optional<int> number = ParseInt(text))
        return T(*number);                                       // also for enumerations, which are shown by name
    return {};
}

// Edits one entry of a list in PvpModel. The list can be replaced meanwhile, so each change looks for the entry again.
template<class Model> class PvpEditor : public BasePanelConfigurator
{
public:
    using Entry = std::function<Model*()>;                       // gives an empty pointer when the entry no longer exists
    explicit PvpEditor(Entry entry) : entry(std::move(entry)) {}

protected:
    // `number` gives a pointer to the number in the entry, or an empty one.
    template<class F> ValueDebugConfig Number(std::string name, F number)
    {
        using T = std::remove_pointer_t<std::invoke_result_t<F, Model&>>;
        auto write = [this, number](const std::string& text) {
            Model* model = entry();
            T* field = model ? number(*model) : nullptr;
            if (std::optional<T> value = ParseNumber<T>(text); value && field)
                *field = *value;
        };
        return {std::move(name), ToText(*number(*entry())), {this, write}};
    }
    //     Field("Radius", &GhostModel::Attention, &Attention::Radius)
    template<class... Path> ValueDebugConfig Field(std::string name, Path... path)
    {
        return Number(std::move(name), [path...](Model& model) { return &(model.*....*path); });
    }
    Entry entry;
};

// One editor for each list. `List` is its field in PvpModel, and `NameOf` the name of an entry.
class LocationConfigurator : public PvpEditor<config::LocationModel>
{
public:
    static constexpr const char* Label = "Локации";
    static constexpr auto List = &config::PvpModel::Locations;
    static std::string NameOf(const config::LocationModel& model) { return ToText(model.StageId); }
    using PvpEditor::PvpEditor;
    Configs GenerateConfig() override;
};
class GhostConfigurator : public PvpEditor<config::GhostModel>
{
public:
    static constexpr const char* Label = "Мобы";
    static constexpr auto List = &config::PvpModel::Ghosts;
    static std::string NameOf(const config::GhostModel& model) { return ToText(model.GhostId); }
    using PvpEditor::PvpEditor;
    Configs GenerateConfig() override;
};
class LootConfigurator : public PvpEditor<config::LootModel>
{
public:
    static constexpr const char* Label = "Loot";
    static constexpr auto List = &config::PvpModel::Loots;
    static std::string NameOf(const config::LootModel& model) { return ToText(model.LootTierId); }
    using PvpEditor::PvpEditor;
    Configs GenerateConfig() override;
};
class HealConfigurator : public PvpEditor<config::HealModel>
{
public:
    static constexpr const char* Label = "Параметры лечения";
    static constexpr auto List = &config::PvpModel::Heals;
    static std::string NameOf(const config::HealModel& model) { return ToText(model.HealId); }
    using PvpEditor::PvpEditor;
    Configs GenerateConfig() override;
};

}
