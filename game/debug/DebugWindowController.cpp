/*
 * Runs the testers' window, in which a slider picks one of several panels. The controller
 * remembers the index and finds the configurator that fits the panel's type, while the view swaps
 * the panels and colours their names. A panel is opened, shown and subscribed, and leaves by being
 * unsubscribed, hidden and released. Open has to come before the view's other calls on the active
 * panel, as it is what first sets it. Closing the window also saves the debug settings.
 */
#include "game/debug/DebugWindowController.h"
#include "engine/base/ColorNames.h"
#include "engine/base/Numbers.h"
#include "game/core/Dependency.h"
#include "game/debug/DebugManager.h"
#include "game/debug/DebugPopupSpawner.h"
#include "game/debug/panels/BunkerPanel.h"
#include "game/debug/panels/CommonPanel.h"
#include "game/debug/panels/GameObjectsPanel.h"
#include "game/debug/panels/PerquisitePanel.h"
#include "game/debug/panels/PlayerPanel.h"
#include "game/debug/panels/PvpPanel.h"
#include "game/debug/panels/RenderDebugPanel.h"
#include "game/debug/panels/ResourcePanel.h"
#include "game/debug/panels/SpawnerPanel.h"
#include "game/debug/panels/StorePanel.h"

namespace debug {

COMPONENT(DebugWindowView, screenId, btnClose, sliderDebugPanel, panelNameTemplate, containerPanelName, panels, cellTemplates)
WINDOW(DebugWindowController)

// ---------------------------------------------------------------- the view

void DebugWindowView::Init()
{
    AbstractWindowView::Init();
    // Loaded only when there is none yet, so opening the window again doesn't bring a second
    // spawner.
    if (!Find<DebugPopupSpawner>())
        LoadObjects("/windows/spawner");
}
void DebugWindowView::Open(int index, Ref<BasePanelConfigurator> configurator)
{
    // The range follows the number of panels: with ten of them the slider runs from 0 to 9.
    sliderDebugPanel->SetQuietly(float(index), 0, float(panels.size() - 1));
    _names.clear();
    for (const Ref<BaseDebugPanel>& panel : panels)
    {
        _names.push_back(Copy(panelNameTemplate, &containerPanelName.Object()));
        _names.back()->SetText(panel->PanelName());
    }
    // Comes after the labels are made, because it colours them as well as setting the active
    // panel.
    Choose(index);
    _activePanel->Open(configurator, cellTemplates);
}
void DebugWindowView::Subscribe(Handler<int> onPanel, Handler<> onClose)
{
    // Stored before the slider is connected, since OnSlide calls it.
    _onPanel = onPanel;
    sliderDebugPanel->OnChange.Add(this, &DebugWindowView::OnSlide);
    btnClose->Subscribe(onClose);
    _activePanel->Subscribe();
}
void DebugWindowView::Unsubscribe()
{
    AbstractWindowView::Unsubscribe();
    _activePanel->Unsubscribe();
}
void DebugWindowView::SetPanel(int index, Ref<BasePanelConfigurator> configurator)
{
    // The slider can report several values for one panel: 2.1 and 2.8 both become 2. Without this
    // test the open panel would be rebuilt at each of them.
    if (panels.at(size_t(index)) == _activePanel)
        return;
    // The old panel is taken down completely before Choose replaces _activePanel, as afterwards
    // the view has no other hold on which one was open.
    _activePanel->Unsubscribe();
    _activePanel->Hide();
    _activePanel->Release();
    Choose(index);
    _activePanel->Open(configurator, cellTemplates);
    _activePanel->Show();
    _activePanel->Subscribe();
}
void DebugWindowView::Release()
{
    // Open makes a new label for each panel, so the old ones must go or the names would pile up
    // with every opening.
    for (const Ref<Label>& name : _names)
        Destroy(name.Object());
    _names.clear();
    _activePanel->Release();
}
void DebugWindowView::OnSlide(float value) { _onPanel(TruncToInt(value)); }
void DebugWindowView::Choose(int index)
{
    // An index outside the list throws std::out_of_range here, before any name is coloured.
    _activePanel = panels.at(size_t(index));
    for (size_t i = 0; i < _names.size(); i++)
        _names[i]->SetColor(ColorOf(int(i) == index ? "text" : "quiet"));
}

// ---------------------------------------------------------------- the controller

void DebugWindowController::Initialize()
{
    // Runs at each Show, so the configurators start afresh with every opening. Pointers to the
    // former ones end here.
    _panelConfigurators.clear();
    // The types can't be deduced from arguments, as there are none, so the call below has to name
    // operator() to pass them. A new configurator is added to that list.
    auto add = [this]<class... T>() { (_panelConfigurators.push_back(std::make_unique<T>()), ...); };
    add.operator()<PlayerPanelConfigurator, ResourcePanelConfigurator, CommonPanelConfigurator, BunkerPanelConfigurator, GameObjectsPanelConfigurator,
                   OfferPanelConfigurator, SpawnerPanelConfigurator, PvpPanelConfigurator, PerquisitePanelConfigurator, RenderDebugPanelConfigurator>();
}
Ref<BasePanelConfigurator> DebugWindowController::GetOpenedPanelConfigurator() const
{
    PanelTypes type = view->Panels().at(size_t(_openedPanel))->PanelType();
    // Matched by type and not by position, so the order of the configurators needn't follow that
    // of the panels.
    auto found = std::ranges::find(_panelConfigurators, type, [](const auto& each) { return each->PanelType(); });
    return found == _panelConfigurators.end() ? nullptr : found->get();
}

void DebugWindowController::Show(bool playAnimation, Handler<> onComplete)
{
    // Must come first: GetOpenedPanelConfigurator searches the list that is filled here.
    Initialize();
    view->Open(_openedPanel, GetOpenedPanelConfigurator());
    view->Show();
    AbstractWindowController::Show(playAnimation, onComplete);
}
void DebugWindowController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->Subscribe({this, &DebugWindowController::OnDebugSectionChange}, {this, &DebugWindowController::OnCloseClick});
}
void DebugWindowController::OnDebugSectionChange(int index)
{
    // Set before the next line, because GetOpenedPanelConfigurator reads it to choose the
    // configurator for the new panel.
    _openedPanel = index;
    view->SetPanel(index, GetOpenedPanelConfigurator());
}
void DebugWindowController::Hide(bool playAnimation, Handler<> onComplete)
{
    AbstractWindowController::Hide(playAnimation, onComplete);
    view->Hide();
    // Follows Hide, since it empties the panel that Hide still works on. _openedPanel is left
    // alone, so the next Show opens the same panel.
    view->Release();
    // Changes that testers made to the settings are written once, at closing, and not at each
    // change in this window's code.
    The<DebugManager>().Save();
}

}
