#pragma once
#include "game/debug/cells/BaseDebug.h"
#include "game/debug/panels/BasePanelConfigurator.h"

namespace debug {

// One page of the testers' window: a cell for each row that its configurator names. It is opened, shown and subscribed, in that order, and goes
// the other way round.
class BaseDebugPanel : public View
{
public:
    using CellTemplates = std::vector<Ref<BaseDebug>>;

    // None: it has no configurator, and fills itself.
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
    // However often: each cell hears its widgets once.
    void SubscribeCells(BaseDebug::SetClick onSetClick);
    // All rows anew, with what the game has now. Also out of a handler of theirs.
    void Refresh();

    CellTemplates _cellTemplates;
    std::vector<Ref<BaseDebug>> _views;
    BasePanelConfigurator::Configs _configs;                     // one for each cell
    Ref<BasePanelConfigurator> _configurator;
};

}
