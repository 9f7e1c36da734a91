#pragma once
#include "game/windows/night/NightWindows.h"
#include "game/windows/start/StoryWindowController.h"

namespace windows {

// The last pictures of the story, and then what the player did and what is left to do.
class EndingWindowView : public StoryWindowView
{
public:
    void ShowSummary();
    void Release();
    void PressClose() override { (panelSummary.Object().IsActive() ? btnClose : btnSkip)->GetButton().Click(); }

    Ref<Rect> panelSummary;                                      // comes when the story has been told
    Ref<SceneObject> panelStory;
    Ref<Label> labelNights, labelHours, labelVoices, labelFalls, labelRest;
    Ref<ui::SimpleButton> btnClose;
};

// The end, after the last night. Then one goes on living at home.
class EndingWindowController : public ui::AbstractWindowController<EndingWindowView>, public ui::IOpen<NightResultConfig>
{
public:
    void Open(const NightResultConfig& config) override { _config = config; }
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
    void Hide(bool playAnimation, Handler<> onComplete) override;

private:
    void OnNextClick();
    void OnSkipClick() { view->ShowSummary(); }
    void OnCloseClick();
    NightResultConfig _config;
};

}
