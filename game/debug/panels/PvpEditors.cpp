/*
 * Lists the editable values of one entry in the PvP settings, with a method for each kind of
 * entry. Each GenerateConfig that reads entry() needs the entry to exist when the rows are made.
 * The handlers keep a way to the number, by member path, key or index, and no pointer to it; they
 * ask for the entry again at each edit, and an edit to something that has gone does nothing.
 */
#include "game/debug/panels/PvpEditors.h"

namespace debug {

using Configs = BasePanelConfigurator::Configs;

Configs LocationConfigurator::GenerateConfig()
{
    using L = config::LocationModel;
    Configs rows = Rows(LabelDebugConfig("Location"),
                        Field("MobCount", &L::MobCount),
                        Field("SpawnInterval", &L::SpawnInterval),
                        Field("SpawnPoint", &L::SpawnPoint),
                        Field("StealChance", &L::StealChance),
                        LabelDebugConfig("Mobs [id:mass]"));
    // The set of ids is fixed when the rows are made, so a mob added later has no row until the
    // next GenerateConfig.
    for (const auto& [id, mass] : entry()->Mobs)
        Add(rows, Number(ToText(id), [id](L& model) {
            // An id that was removed meanwhile gives nullptr, and the handler from Number then
            // skips the write.
            auto found = model.Mobs.find(id);
            return found == model.Mobs.end() ? nullptr : &found->second;
        }));
    return rows;
}

Configs GhostConfigurator::GenerateConfig()
{
    using G = config::GhostModel;
    std::vector<std::string> logics;
    for (auto [name, value] : EnumNames<config::GhostLogic>())
        logics.emplace_back(name);
    // The index in the dropdown is used as the enumerator's value, so GhostLogic must count up
    // from 0 without gaps, in the order of EnumNames. The third name is written as GhostLogic(2).
    auto choose = [this](int index) {
        if (G* ghost = entry())
            ghost->Logic = config::GhostLogic(index);
    };
    // A path of two members leads into a nested struct: &G::Attention with
    // &config::Attention::Radius edits Attention.Radius of the ghost. Names such as Delay and
    // Chance come up in several groups, so the label above tells the rows apart.
    return Rows(LabelDebugConfig("Ghost"),
                DropdownDebugConfig("Logic", logics, int(entry()->Logic), {this, choose}),
                Field("InteractionTime", &G::InteractionTime),
                Field("ExpFactor", &G::ExpFactor),
                LabelDebugConfig("Level"),
                Field("MinValue", &G::Level, &config::ClampRangeValue::MinValue),
                Field("MaxValue", &G::Level, &config::ClampRangeValue::MaxValue),
                Field("MinRange", &G::Level, &config::ClampRangeValue::MinRange),
                Field("MaxRange", &G::Level, &config::ClampRangeValue::MaxRange),
                LabelDebugConfig("Attention"),
                Field("Radius", &G::Attention, &config::Attention::Radius),
                Field("Delay", &G::Attention, &config::Attention::Delay),
                Field("Chance", &G::Attention, &config::Attention::Chance),
                LabelDebugConfig("Scary"),
                Field("MinHeals", &G::Scary, &config::Scary::MinHeals),
                Field("Delay", &G::Scary, &config::Scary::Delay),
                Field("Chance", &G::Scary, &config::Scary::Chance),
                LabelDebugConfig("Cowardice"),
                Field("Delay", &G::Cowardice, &config::Cowardice::Delay),
                Field("Chance", &G::Cowardice, &config::Cowardice::Chance),
                LabelDebugConfig("Inventory"),
                Field("LootTierId", &G::Inventory, &config::Equip::LootTierId),
                Field("EquipChance", &G::Inventory, &config::Equip::EquipChance),
                Field("StackChance", &G::Inventory, &config::Equip::StackChance),
                Field("StackSize", &G::Inventory, &config::Equip::StackSize),
                Field("SlotWeight", &G::Inventory, &config::Equip::SlotWeight),
                Field("AmmoStack", &G::Inventory, &config::Equip::AmmoStack),
                LabelDebugConfig("Heal"),
                Field("HealId", &G::Heal, &config::Heal::HealId),
                Field("Delay", &G::Heal, &config::Heal::Delay),
                Field("Count", &G::Heal, &config::Heal::Count),
                Field("MinHeals", &G::Heal, &config::Heal::MinHeals));
}

Configs LootConfigurator::GenerateConfig()
{
    using L = config::LootModel;
    return Rows(LabelDebugConfig("Loot"),
                Field("EquipTier", &L::EquipTier),
                Field("AxeChance", &L::AxeChance),
                Field("PickChance", &L::PickChance),
                Field("BeltChance", &L::BeltChance),
                Field("BackpackChance", &L::BackpackChance),
                LabelDebugConfig("Slots"),
                Field("MinValue", &L::Slots, &config::MinMaxValue::MinValue),
                Field("MaxValue", &L::Slots, &config::MinMaxValue::MaxValue));
}

Configs HealConfigurator::GenerateConfig()
{
    Configs rows;
    // Rows are named by index, from 0. If the list shrinks from 5 values to 3, rows 3 and 4 give
    // nullptr and their edits are dropped. An empty list makes no rows.
    for (size_t i = 0; i < entry()->HealValues.size(); i++)
        Add(rows, Number(ToText(i), [i](config::HealModel& model) { return i < model.HealValues.size() ? &model.HealValues[i] : nullptr; }));
    return rows;
}

}
