#pragma once
#include "engine/canvas/widgets/Slider.h"
#include "game/debug/panels/BaseDebugPanel.h"
#include "game/ui/windowing/AbstractWindowController.h"

namespace debug {

// Shows one panel at a time, and a slider that chooses the panel.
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
    // Shows another panel.
    void SetPanel(int index, Ref<BasePanelConfigurator> configurator);
    void Hide() { _activePanel->Hide(); }
    void Release();
    const std::vector<Ref<BaseDebugPanel>>& Panels() const { return panels; }

    Ref<ui::SimpleButton> btnClose;
    Ref<Slider> sliderDebugPanel;
    Ref<Label> panelNameTemplate;
    Ref<Rect> containerPanelName;
    std::vector<Ref<BaseDebugPanel>> panels;                     // in the order of the slider
    std::vector<Ref<BaseDebug>> cellTemplates;                   // at least one for each kind of row

private:
    void OnSlide(float value);
    void Choose(int index);

    Ref<BaseDebugPanel> _activePanel;
    std::vector<Ref<Label>> _names;
    Handler<int> _onPanel;
};

// Here testers can change nearly everything while they play. Players never see this window.
class DebugWindowController : public ui::AbstractWindowController<DebugWindowView>
{
public:
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
    void Hide(bool playAnimation, Handler<> onComplete) override;

private:
    void Initialize();
    // None when the open panel fills itself.
    Ref<BasePanelConfigurator> GetOpenedPanelConfigurator() const;
    void OnDebugSectionChange(int index);
    void OnCloseClick() { ui::GoBack(); }

    int _openedPanel = 0;                                        // kept for the next opening
    std::vector<std::unique_ptr<BasePanelConfigurator>> _panelConfigurators;
};

}
