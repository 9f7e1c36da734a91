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

// The player has fallen: to what, how long he had lived, how much that counts, and where his things lie. The next one begins to live now, and wakes at home.
class GameOverWindowController : public ui::AbstractWindowController<GameOverWindowView>
{
public:
    void Show(bool playAnimation, Handler<> onComplete) override;
    void Subscribe() override;
    void Hide(bool playAnimation, Handler<> onComplete) override;

private:
    static constexpr int DAYS_MAX_LIVE = 5;                      // so long a life counts 1
    void OnRestart();
};

}
