#pragma once
#include "game/debug/cells/BaseDebug.h"
#include "game/debug/panels/BasePanelConfigurator.h"

namespace debug {

// A panel of the testers' window, with a cell for each row that its configurator names. Call Open, Show and Subscribe, in that order, and at the end
// Unsubscribe, Hide and Release.
class BaseDebugPanel : public View
{
public:
    using CellTemplates = std::vector<Ref<BaseDebug>>;

    // None for a panel that has no configurator and fills itself.
    virtual debug::PanelTypes PanelType() const { return PanelTypes::None; }
    virtual void Open(Ref<BasePanelConfigurator> configurator, const CellTemplates& cellTemplates);
    virtual void Show();
    virtual void Subscribe() { SubscribeCells({}); }
    virtual void Unsubscribe();
    virtual void Hide();
    virtual void Release();
    void SetActive(bool value) { Object().SetActive(value); }
    const std::string& PanelName() const { return panelName; }

    std::string panelName = "Base panel";
    Ref<Rect> rectContent;

protected:
    // Can be called again without Unsubscribe.
    void SubscribeCells(BaseDebug::SetClick onSetClick);
    // Makes all rows again, with the current values of the game. Rows may call it in their handlers.
    void Refresh();

    CellTemplates _cellTemplates;
    std::vector<Ref<BaseDebug>> _views;
    BasePanelConfigurator::Configs _configs;                     // one for each cell
    Ref<BasePanelConfigurator> _configurator;
};

}
