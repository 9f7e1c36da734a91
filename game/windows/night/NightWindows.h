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
    // How deep the lift goes now.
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

    Ref<Label> labelTitle, labelMessage;                         // whether the lift broke or the player fell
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

// How a night has ended. Who closes it after a night leaves that place; who hears of it when the game starts stays.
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

// The night is lost.
class NightDefeatWindowController : public NightResultController<NightDefeatWindowView>
{
public:
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Hide(bool playAnimation, Handler<> onComplete) override;
};

// The night is won. Whoever has a point chooses a perk before it closes.
class NightVictoryWindowController : public NightResultController<NightVictoryWindowView>
{
public:
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Hide(bool playAnimation, Handler<> onComplete) override;

private:
    void OnClose() override;
};

}
