/*
 * Offers two sliders, a switch and a label for the bunker. The values are read when the rows are
 * made, and by then the GameEngine must have a BunkerManager.
 */
#include "game/debug/panels/BunkerPanel.h"
#include "game/home/BunkerManager.h"
#include "game/run/GameEngine.h"

namespace debug {

using core::DebugSettings;

COMPONENT(BunkerPanelView)

using player::LimitedIntValueAttribute;

BasePanelConfigurator::Configs BunkerPanelConfigurator::GenerateConfig()
{
    home::BunkerManager& bunker = *The<run::GameEngine>().BunkerManager();
    // The range starts at 1, so these sliders don't offer 0 for level or health. The handler is
    // bound to the attribute itself, which must outlive the row.
    auto slider = [](const char* name, LimitedIntValueAttribute& attribute) {
        return SliderDebugConfig(name, CellTypes::SliderInt, 1, attribute.MaxValue(), attribute.CurrentValue(), 1, {&attribute, &LimitedIntValueAttribute::SetCurrentValue});
    };
    return Rows(slider("Уровень", bunker.LevelAttribute()),
                Switch("Режим бога для бункера", &DebugSettings::IsElevatorGodModeEnabled),
                slider("HP бункера", bunker.HealthAttribute()),
                CreateDefenceTimerPanel());
}

}
