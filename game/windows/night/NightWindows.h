#pragma once
#include "engine/canvas/widgets/Label.h"
#include "game/home/BunkerManager.h"
#include "game/ui/widgets/NotificationButton.h"
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/windows/night/ResultView.h"

namespace windows {

class NightResultView : public ResultView
{
public:
    // `level` is the level that the lift has now.
    virtual void Show(int level);
    virtual void Hide();
    using AbstractWindowView::Hide;
    using AbstractWindowView::Show;

    Ref<Label> labelLevel;
};
class NightDefeatWindowView : public NightResultView
{
public:
    void Show(int level) override;
    using NightResultView::Show;

    Ref<Label> labelTitle, labelMessage;                         // say whether the lift was destroyed or the player died
};
class NightVictoryWindowView : public NightResultView
{
public:
    void Show(int level) override;
    void Hide() override;
    using NightResultView::Hide;
    using NightResultView::Show;

    Ref<Label> labelTitle, labelMessage;                         // after the last night they say that the lift has arrived
    Ref<Rect> labelSkill;
    Ref<ui::NotificationButton> btnSkill;
};

// Base of the windows that tell how a night has ended. Closing one also leaves the place of the night, unless the game has just started (Config::OnRun).
template<class T> class NightResultController : public ui::AbstractWindowController<T>, public ui::IOpen<home::NightResultConfig>
{
public:
    using Config = home::NightResultConfig;
    void Open(const Config& config) override { _config = config; }
    void Subscribe() override;
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Hide(bool playAnimation, Handler<> onComplete) override;
    core::ParameterMap GetOpenParams() const override;
    core::ParameterMap GetCloseParams() const override { return GetOpenParams(); }

protected:
    virtual void OnClose() { Disable(); }
    void Disable();

private:
    using ui::AbstractWindowController<T>::Open;
    Config _config;
};
extern template class NightResultController<NightDefeatWindowView>;
extern template class NightResultController<NightVictoryWindowView>;

// The window after a lost night.
class NightDefeatWindowController : public NightResultController<NightDefeatWindowView>
{
public:
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Hide(bool playAnimation, Handler<> onComplete) override;
};

// The window after a won night. If the player has a perk point, he chooses a perk before the window closes.
class NightVictoryWindowController : public NightResultController<NightVictoryWindowView>
{
public:
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Hide(bool playAnimation, Handler<> onComplete) override;

private:
    void OnClose() override;
};

}
