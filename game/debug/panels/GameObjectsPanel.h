/*
 * Pairs a configurator for the trolley's timer with a view that can rebuild its rows: the view's
 * Open puts its own Refresh into the configurator's handler.
 */
#pragma once
#include "engine/base/DateTime.h"
#include "game/debug/panels/BaseDebugPanel.h"

namespace core { struct ITimer; }

namespace debug {

// The timer of the trolley in the mine.
class GameObjectsPanelConfigurator : public BasePanelConfigurator
{
public:
    debug::PanelTypes PanelType() const override { return PanelTypes::GameObjects; }
    Configs GenerateConfig() override { return CreateTrolleySettings(); }

    // Must be set before a handler of a row runs, as StartAt and StopGenerating call it.
    Handler<> RefreshView;

private:
    // Identifies the container and is also a part of the timer's name.
    static constexpr const char* TROLLEY_UUID = "53a80c96-0db6-4eff-acc3-6cebbc4f9bf8";

    Configs CreateTrolleySettings();
    void SetMinutesLeft(int minutes);
    void SetGenerations(int count);
    void StopGenerating();
    // Changes the start of the timer, but not its period.
    void StartAt(DateTime start);
};

class GameObjectsPanelView : public BaseDebugPanel
{
public:
    debug::PanelTypes PanelType() const override { return PanelTypes::GameObjects; }
    void Open(Ref<BasePanelConfigurator> configurator, const CellTemplates& cellTemplates) override;
};

}
