/*
 * Turns the row configs of a configurator into cells copied from templates, and passes the steps
 * of the panel's life on to them. Open fills _views and _configs side by side and Show pairs them
 * by index, so both lists must keep the same length and order. Refresh runs the whole cycle again
 * with the stored configurator and templates.
 */
#include "game/debug/panels/BaseDebugPanel.h"

namespace debug {

COMPONENT(BaseDebugPanel, panelName, rectContent)

static constexpr float BACKGROUND_LIGHT = 0.1f, BACKGROUND_DARK = 0.2f;

void BaseDebugPanel::Open(Ref<BasePanelConfigurator> configurator, const CellTemplates& cellTemplates)
{
    _cellTemplates = cellTemplates;
    _configurator = configurator;
    _views.clear();
    _configs.clear();
    if (!configurator)
        return;
    for (const std::shared_ptr<BaseDebugCellConfig>& config : configurator->GenerateConfig())
    {
        auto model = std::ranges::find_if(_cellTemplates, [&](const Ref<BaseDebug>& cell) { return cell->CellTypes == config->CellType; });
        // A config without a matching template is left out of both lists, so the later cells keep
        // their own configs.
        if (model == _cellTemplates.end())
        {
            LogError(Format("{0}: no template shows a {1}", Object().Path(), config->CellType));
            continue;
        }
        _views.push_back(Copy(*model, &rectContent.Object()));
        _configs.push_back(config);
    }
}
void BaseDebugPanel::Show()
{
    for (size_t i = 0; i < _views.size(); i++)
    {
        _configs[i]->ColorBackground = {0, 0, 0, i % 2 == 0 ? BACKGROUND_LIGHT : BACKGROUND_DARK};
        _views[i]->Show(_configs[i]);
    }
    SetActive(true);
}
void BaseDebugPanel::SubscribeCells(BaseDebug::SetClick onSetClick)
{
    // The qualified call doesn't go through a derived override.
    BaseDebugPanel::Unsubscribe();
    for (const Ref<BaseDebug>& cell : _views)
        cell->Subscribe(onSetClick);
}
void BaseDebugPanel::Unsubscribe()
{
    for (const Ref<BaseDebug>& cell : _views)
        cell->Unsubscribe();
}
void BaseDebugPanel::Hide()
{
    SetActive(false);
    for (const Ref<BaseDebug>& cell : _views)
        cell->Hide();
}
void BaseDebugPanel::Release()
{
    for (const Ref<BaseDebug>& cell : _views)
        cell->Release();
    _configs.clear();
    _views.clear();
}

// The calls are virtual, so a derived panel's own steps run too. Release keeps _configurator and
// _cellTemplates, which Open needs here.
void BaseDebugPanel::Refresh()
{
    Unsubscribe();
    Hide();
    Release();
    Open(_configurator, _cellTemplates);
    Show();
    Subscribe();
}

}
