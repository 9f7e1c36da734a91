/*
 * Pairs a configurator that makes the bunker's rows with a view that adds nothing to
 * BaseDebugPanel but its type.
 */
#pragma once
#include "game/debug/panels/BaseDebugPanel.h"

namespace debug {

// The level and the health of the lift.
class BunkerPanelConfigurator : public BasePanelConfigurator
{
public:
    debug::PanelTypes PanelType() const override { return PanelTypes::Bunker; }
    Configs GenerateConfig() override;

private:
    // Only a line of text: the row reads no timer.
    static LabelDebugConfig CreateDefenceTimerPanel() { return LabelDebugConfig("Таймер обороны доступен на последнем уровне"); }
};

class BunkerPanelView : public BaseDebugPanel
{
public:
    debug::PanelTypes PanelType() const override { return PanelTypes::Bunker; }
};

}
