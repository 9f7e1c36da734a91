#pragma once
#include "game/core/settings/DebugSettings.h"
#include "game/debug/cells/DebugConfigs.h"

namespace debug {

enum class PanelTypes { None, Player, Perquisite, Resource, Common, Bunker, GameObjects, Offer, Spawner, Pvp, RenderDebug };

// Names the rows of a panel, with the current values of the game:
//     return Rows(LabelDebugConfig("…"), ButtonDebugConfig("…", {this, &T::OnX}), Switch("…", &DebugSettings::IsGodModeEnabled));
class BasePanelConfigurator : public Mortal
{
public:
    using Configs = std::vector<std::shared_ptr<BaseDebugCellConfig>>;

    virtual debug::PanelTypes PanelType() const { return PanelTypes::None; }
    virtual Configs GenerateConfig() = 0;

protected:
    template<class... Config> static Configs Rows(Config... rows) { return {std::make_shared<Config>(std::move(rows))...}; }
    template<class Config> static void Add(Configs& to, Config row) { to.push_back(std::make_shared<Config>(std::move(row))); }
    // A row for one of the switches for developers.
    CheckboxDebugConfig Switch(std::string name, bool core::DebugSettings::* which)
    {
        return {std::move(name), core::DebugSettings::Current().*which, {this, [which](bool value) { core::DebugSettings::Current().*which = value; }}};
    }
};

// For a panel that fills itself.
template<PanelTypes Type> class EmptyPanelConfigurator : public BasePanelConfigurator
{
public:
    debug::PanelTypes PanelType() const override { return Type; }
    Configs GenerateConfig() override { return {}; }
};

}
