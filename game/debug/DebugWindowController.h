#pragma once
#include "engine/canvas/widgets/Slider.h"
#include "game/debug/panels/BaseDebugPanel.h"
#include "game/ui/windowing/AbstractWindowController.h"

namespace debug {

// A page at a time, and a slider that leads to the others.
class DebugWindowView : public ui::AbstractWindowView
{
public:
    using AbstractWindowView::Hide;
    using AbstractWindowView::Show;

    void Init() override;
    void Open(int index, Ref<BasePanelConfigurator> configurator);
    void Show() { _activePanel->Show(); }
    void Subscribe(Handler<int> onPanel, Handler<> onClose);
    void Unsubscribe() override;
    // Another page.
    void SetPanel(int index, Ref<BasePanelConfigurator> configurator);
    void Hide() { _activePanel->Hide(); }
    void Release();
    const std::vector<Ref<BaseDebugPanel>>& Panels() const { return panels; }

    Ref<ui::SimpleButton> btnClose;
    Ref<Slider> sliderDebugPanel;
    Ref<Label> panelNameTemplate;
    Ref<Rect> containerPanelName;
    std::vector<Ref<BaseDebugPanel>> panels;                     // as the slider runs through them
    std::vector<Ref<BaseDebug>> cellTemplates;                   // one at least for each kind of row

private:
    void OnSlide(float value);
    void Choose(int index);

    Ref<BaseDebugPanel> _activePanel;
    std::vector<Ref<Label>> _names;
    Handler<int> _onPanel;
};

// What testers can change while they play: any level, thing, creature or offer at once. Players never see it.
class DebugWindowController : public ui::AbstractWindowController<DebugWindowView>
{
public:
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
    void Hide(bool playAnimation, Handler<> onComplete) override;

private:
    void Initialize();
    // For the page that is open; none when that fills itself.
    Ref<BasePanelConfigurator> GetOpenedPanelConfigurator() const;
    void OnDebugSectionChange(int index);
    void OnCloseClick() { ui::GoBack(); }

    int _openedPanel = 0;                                        // also when it opens again
    std::vector<std::unique_ptr<BasePanelConfigurator>> _panelConfigurators;
};

}
