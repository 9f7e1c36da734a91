/*
 * Shows the result of a life that has ended and starts the count of the next one. Show works out
 * the time lived from the saved start date, hands the texts and the score to the view, and only
 * then moves that date to now. The close button leads to OnRestart, which leaves the stage.
 */
#include "game/windows/night/GameOverWindowController.h"
#include "engine/base/Numbers.h"
#include "engine/frame/Clock.h"
#include "game/core/CurrentGame.h"
#include "game/core/times/Age.h"
#include "game/core/tools/SrvLogger.h"
#include "game/places/MainPlayerDeathHandler.h"
#include "game/player/PlayerCorp.h"
#include "game/run/Runner.h"
#include "game/save/PlayerDataDb.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/languages/Spelling.h"
#include "game/ui/windowing/WindowsManager.h"

namespace windows {

using save::PP;

COMPONENT(GameOverWindowView, labelUsers, labelDays, labelPlace, labelCause)
WINDOW(GameOverWindowController)

void GameOverWindowView::Show(const std::string& time, int score, const std::string& cause)
{
    // Hide doesn't clear this label, so without a cause it is emptied here; otherwise the cause of
    // an earlier death would still be there.
    if (cause.empty())
        labelCause->SetText("");
    else
        labelCause->Say("window.game_over.cause", cause);
    labelDays->SetText(time);
    labelUsers->SetText(ToText(score));
    ShowPanels();
}
void GameOverWindowView::Hide()
{
    labelDays->SetText("");
    labelUsers->SetText("");
    HidePanels();
}

void GameOverWindowController::Show(bool playAnimation, Handler<> onComplete)
{
    save::PlayerDataDb& data = The<save::PlayerDataDb>();
    // Read once, so that the end of this life and the start of the next are the same moment.
    DateTime now = DeviceTime();
    TimeSpan lived = now - core::GetPast(data, PP::CLONE_CREATE_DATE, now, now);
    AbstractWindowController::Show(playAnimation, onComplete);
    // The share is a float, so that parts of a period count: 12 days make 2.4, shown as 2. The
    // clamp keeps it between 1 and 99, so even the shortest life scores 1.
    float score = float(lived.TotalSeconds() / TimeSpan::FromDays(DAYS_MAX_LIVE).TotalSeconds());
    view->Show(lived < TimeSpan::FromMinutes(1) ? ui::Localization::Get("window.game_over.moment") : ui::SpellSpan("format.timer.dd_hh_mm", {lived.Days(), lived.Hours(), lived.Minutes()}),
               RoundToInt(std::clamp(score, 1.f, 99.f)), places::MainPlayerDeathHandler::Cause);
    view->labelPlace->SetText(player::PlayerCorp::LiesIn(core::StageIDs::Main) ? ui::Localization::Get("window.game_over.no_things") : player::PlayerCorp::PlaceName());
    // Must come after the time lived has been calculated, because it overwrites the date that the
    // calculation starts from.
    data.SetDateTime(PP::CLONE_CREATE_DATE, now);
    core::SrvLogger::PostSoundEventGlobal("UI_Death_Open");
}
void GameOverWindowController::Subscribe()
{
    AbstractWindowController::Subscribe();
    view->btnClose->Subscribe({this, &GameOverWindowController::OnRestart});
    view->FadeParticles(true);
}
void GameOverWindowController::Hide(bool playAnimation, Handler<> onComplete)
{
    AbstractWindowController::Hide(playAnimation, onComplete);
    view->Hide();
    core::SrvLogger::PostSoundEventGlobal("UI_Death_Close");
}
// Closes the window first, because ExitStage closes whatever is open.
void GameOverWindowController::OnRestart()
{
    ui::WindowsManager::Back();
    core::Game().Runner->ExitStage();
}

}
