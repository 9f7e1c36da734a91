#pragma once
#include "game/debug/panels/BaseDebugPanel.h"

namespace player { class Perquisite; }

namespace debug {

// Perk points, and all perks that the player could take next.
class PerquisitePanelConfigurator : public BasePanelConfigurator
{
public:
    debug::PanelTypes PanelType() const override { return PanelTypes::Perquisite; }
    Configs GenerateConfig() override;

    Event<> OnPerqSelect;                                        // raised after a perk was taken here

private:
    void Take(const std::string& text);
};

class PerquisitePanelView : public BaseDebugPanel
{
public:
    debug::PanelTypes PanelType() const override { return PanelTypes::Perquisite; }
    void Open(Ref<BasePanelConfigurator> configurator, const CellTemplates& cellTemplates) override;
    void Release() override;

private:
    Ref<PerquisitePanelConfigurator> configurator;
};

}
