/*
 * Holds the steps from reading the save to starting the run. ReadGender comes first and sets a
 * gender in the game, ShowStartWindow then lets the player change it, and EnterGame saves it if
 * needed and starts the runner. Until EnterGame a choice lives only in the running game.
 */
#include "game/windows/start/StartFlow.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/settings/PlayerGender.h"
#include "game/run/Runner.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/PlayerProperties.h"
#include "game/ui/windowing/WindowsManager.h"

namespace windows {

using core::Game;
using core::PlayerGender;
using save::PP;

void ChooseGender(PlayerGender gender)
{
    services::PlayerProperties::ReportGender(gender == PlayerGender::Male ? "male" : "female");
    Game().SetPlayerGender(gender);
}
bool ReadGender()
{
    const PlayerGender gender = PlayerGender(The<save::PlayerDataDb>().GetInt(PP::PLAYER_GENDER, -1));
    // Anything but the two known values counts as not chosen. Male is then set for the time being,
    // so that the scene has somebody to show.
    const bool isKnown = gender == PlayerGender::Male || gender == PlayerGender::Female;
    ChooseGender(isKnown ? gender : PlayerGender::Male);
    return !isKnown;
}
// Both parameters are taken by value, because the routine still uses them after its caller has
// returned.
Routine ShowStartWindow(Ref<StartScreenScenery> scenery, StartWindowSettings settings)
{
    co_await EndOfFrame();
    co_await EndOfFrame();
    if (Ref<StartWindowController> window = ui::WindowsManager::Open<StartWindowController>(settings, false); window && scenery)
        scenery->GenderSelectionLockModeCallback = {window.Get(), &StartWindowController::OnLock};
}
void EnterGame(bool wasChosen)
{
    save::PlayerDataDb& player = The<save::PlayerDataDb>();
    if (wasChosen)
        player.SetInt(PP::PLAYER_GENDER, int(Game().PlayerGender()));
    ChooseGender(PlayerGender(player.GetInt(PP::PLAYER_GENDER)));
    Game().Runner->StartGame();
}

}
