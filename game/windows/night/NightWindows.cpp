/*
 * Shows how a night ended, in one window for defeat and one for victory, and leads out of it. A
 * shared controller template deletes the saved result, fills the view with the lift's level, and
 * closes in a fixed order. Each window adds its sounds and its own steps around that. Victory can
 * put the choice of a skill between the close button and the actual closing, and defeat also
 * covers the case that the player himself has fallen.
 */
#include "game/windows/night/NightWindows.h"
#include "engine/base/Numbers.h"
#include "game/config/balance/Collectable.h"
#include "game/core/CurrentGame.h"
#include "game/core/QuestTrigger.h"
#include "game/core/tools/SrvLogger.h"
#include "game/home/BunkerInteractionController.h"
#include "game/home/BunkerManager.h"
#include "game/orders/ICollectable.h"
#include "game/player/PlayerManager.h"
#include "game/player/perks/PerquisiteContainer.h"
#include "game/run/GameEngine.h"
#include "game/run/Runner.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/PlayerProperties.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/craft/SkillGetPopupController.h"

namespace windows {

using core::SrvLogger;
using player::PlayerManager;

COMPONENT(NightResultView, labelLevel)
COMPONENT(NightDefeatWindowView, labelTitle, labelMessage)
COMPONENT(NightVictoryWindowView, labelTitle, labelMessage, labelSkill, btnSkill)
WINDOW(NightDefeatWindowController)
WINDOW(NightVictoryWindowController)

static home::BunkerManager& Bunker() { return *The<run::GameEngine>().BunkerManager(); }

// Whoever closes the game as he falls is on his feet again when he reads about it.
static bool HasFallen() { return The<PlayerManager>().HealthAttribute().CurrentValue() <= 0 || The<save::PlayerDataDb>().GetInt(save::PP::IS_PLAYER_DEAD) == 1; }

// ---------------------------------------------------------------- the views

void NightResultView::Show(int level)
{
    labelLevel->SetText(ToText(level));
    ShowPanels();
}
void NightResultView::Hide()
{
    labelLevel->SetText("");
    HidePanels();
}
void NightDefeatWindowView::Show(int level)
{
    NightResultView::Show(level);
    // Asked once, so that title and message tell the same story: the player fell, or only the lift
    // was lost.
    const bool isFallen = HasFallen();
    labelTitle->Say(isFallen ? "window.night_lost.fallen_title" : "window.night_lost.title");
    labelMessage->Say(isFallen ? "window.night_lost.fallen_message" : "window.night_lost.message");
}
void NightVictoryWindowView::Show(int level)
{
    NightResultView::Show(level);
    labelTitle->Say(Bunker().HasArrived() ? "window.night_won.last_title" : "window.night_won.title");
    btnSkill->SetNotificationCount(0);
    labelSkill->SetOpacity(0.5f);
}
void NightVictoryWindowView::Hide()
{
    NightResultView::Hide();
    btnSkill->SetNotificationCount(0);
    // Show dims this label to half, and here it gets its full opacity back.
    labelSkill->SetOpacity(1);
}

// ---------------------------------------------------------------- common to both

template<class T> void NightResultController<T>::Subscribe()
{
    // The base depends on T, so its members are found only through its full name or `this->`.
    ui::AbstractWindowController<T>::Subscribe();
    this->view->btnClose->Subscribe({this, &NightResultController::OnClose});
    this->view->FadeParticles(true);
}
// Deletes the result from the save, so that it isn't shown again.
template<class T> void NightResultController<T>::Show(bool playAnimation, Handler<> onComplete)
{
    The<save::PlayerDataDb>().Delete(save::PP::NIGHT_FINISHED);
    // The view is filled before the base shows the window, so that it doesn't appear with empty
    // labels.
    this->view->Show(Bunker().LevelAttribute().CurrentValue());
    ui::AbstractWindowController<T>::Show(playAnimation, onComplete);
}
template<class T> void NightResultController<T>::Hide(bool playAnimation, Handler<> onComplete)
{
    this->view->Hide();
    ui::AbstractWindowController<T>::Hide(playAnimation, onComplete);
}
template<class T> core::ParameterMap NightResultController<T>::GetOpenParams() const
{
    PlayerManager& player = The<PlayerManager>();
    // The level is part of the outer key, and the values are nested below it: at level 3 the key
    // is "bunker_level_3". The lift's health is sent as a whole percentage, 0.456 as 46, but the
    // player's as its plain value.
    return {{Format("bunker_level_{0}", Bunker().LevelAttribute().CurrentValue()),
             core::ParameterMap{{"bunker_hp", RoundToInt(Bunker().HealthAttribute().NormalizedValue() * 100)},
                                {"player_hp", player.HealthAttribute().CurrentValue()}, {"player_level", player.LevelAttribute().CurrentValue()}}}};
}
// Closes the window first, because ExitStage closes whatever is open.
template<class T> void NightResultController<T>::Disable()
{
    // Copied because it is still needed after Back has closed the window.
    const Config closed = _config;
    ui::WindowsManager::Back();
    // With OnRun set the stage isn't left here. OnClose is called in both cases, and last, when
    // the window is closed and ExitStage has been called.
    if (!closed.OnRun)
        core::Game().Runner->ExitStage();
    closed.OnClose();
}
// The bodies of the template are in this file, so each view that uses it needs a line here;
// without it the program wouldn't link.
template class NightResultController<NightDefeatWindowView>;
template class NightResultController<NightVictoryWindowView>;

// ---------------------------------------------------------------- lost

void NightDefeatWindowController::Show(bool playAnimation, Handler<> onComplete)
{
    services::PlayerProperties::ReportLoseAll();
    // If only the lift was lost, the player's life goes on and the date stays.
    // GameOverWindowController measures the length of a life from the same date.
    if (HasFallen())
        The<save::PlayerDataDb>().SetDateTime(save::PP::CLONE_CREATE_DATE, DeviceTime()); // his next life begins now
    NightResultController::Show(playAnimation, onComplete);
    SrvLogger::PostSoundEventGlobal("UI_Loss_Open");
}
void NightDefeatWindowController::Hide(bool playAnimation, Handler<> onComplete)
{
    NightResultController::Hide(playAnimation, onComplete);
    SrvLogger::PostSoundEventGlobal("UI_Loss_Close");
}

// ---------------------------------------------------------------- won

// After the first night the text also explains why the player himself doesn't go down; later it describes the floor.
static void SayHowDeep(Label& message)
{
    // The level has already risen when this is read, so 2 means that one night has been won.
    constexpr int AfterFirst = 2;
    // Checked first, because the arrival has its own text whatever the level is.
    if (Bunker().HasArrived())
        message.Say("window.night_won.last_message");
    else if (Bunker().LevelAttribute().CurrentValue() <= AfterFirst)
        message.Say("window.night_won.message");
    else
        message.Say("window.night_won.floor", home::OrderOf(Bunker()).GetModel().GetData().getLocalizedDescription());
}
void NightVictoryWindowController::Show(bool playAnimation, Handler<> onComplete)
{
    // Raised before the window is filled and shown, so whoever listens has already reacted by
    // then.
    core::QuestTrigger::OnPost.Raise(core::QuestTriggerType::Misc, {.Text = "night_success"});
    NightResultController::Show(playAnimation, onComplete);
    // The view sets only the title, so the message is added here.
    SayHowDeep(*view->labelMessage);
    SrvLogger::PostSoundEventGlobal("UI_Win_Open");
}
void NightVictoryWindowController::Hide(bool playAnimation, Handler<> onComplete)
{
    NightResultController::Hide(playAnimation, onComplete);
    SrvLogger::PostSoundEventGlobal("UI_Win_Close");
}
void NightVictoryWindowController::OnClose()
{
    // Without points there is nothing to choose, and the window closes at once. Otherwise it stays
    // open beneath the popup, and Disable runs only when the popup calls its handler.
    if (The<PlayerManager>().Perquisites().PerquisitePointsAttribute().CurrentValue() <= 0)
        return Disable();
    for (const Ref<Rect>& panel : {view->panelContent, view->panelComplete})
        panel->SetOpacity(0);                            // the texts have been read, and would be visible behind the cards
    ui::WindowsManager::Open<SkillGetPopupController>(Handler<bool>(this, &NightVictoryWindowController::Disable), true);
}

}
