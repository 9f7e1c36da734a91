#pragma once
#include "engine/canvas/widgets/Label.h"
#include "game/ui/windowing/AbstractWindowController.h"
#include "game/windows/night/ResultView.h"

namespace windows {

class GameOverWindowView : public ResultView
{
public:
    void Show(const std::string& time, int score, const std::string& cause);
    void Hide();
    using AbstractWindowView::Hide;
    using AbstractWindowView::Show;

    Ref<Label> labelUsers, labelDays, labelPlace, labelCause;
};

// Tells how the player died, how long he had lived, a score for that, and where his things are. His next life begins when this opens; he wakes up at home.
class GameOverWindowController : public ui::AbstractWindowController<GameOverWindowView>
{
public:
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
    void Hide(bool playAnimation, Handler<> onComplete) override;

private:
    static constexpr int DAYS_MAX_LIVE = 5;                      // the score grows by 1 in this time
    void OnRestart();
};

}
