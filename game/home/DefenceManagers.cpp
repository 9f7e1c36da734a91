/*
 * Decides whether the bed can be used, from a completed defence at night and from experience or a
 * saved timer flag by day. Changes that matter go through PlayerDataUpdated, which raises the
 * event with a fresh CanStartFinish.
 */
#include "game/home/DefenceManagers.h"
#include "game/core/CurrentGame.h"
#include "game/core/StageIDs.h"
#include "game/core/settings/Const.h"
#include "game/player/PlayerManager.h"
#include "game/save/PlayerDataDb.h"
#include "game/save/Whereabouts.h"
#include "game/world/StageManager.h"

namespace home {

using core::Const;
using player::PlayerManager;
using save::PP;

static save::PlayerDataDb& Data() { return The<save::PlayerDataDb>(); }

void BunkerDefenceManagerBase::SetIsDefenceComplete(bool value)
{
    // std::exchange returns the former value, so setting true twice raises the event once.
    if (std::exchange(_isDefenceComplete, value) != value)
        PlayerDataUpdated();
}
// Between places it is night unless the player is at home.
bool BunkerDefenceManagerBase::IsNight() const
{
    Ref<world::StageManager> stage = core::Game().StageManager;
    return stage ? stage->StageID() == int(core::StageIDs::Night) : The<save::Whereabouts>().Place() != core::StageIDs::Home;
}

bool NormalDefenceManager::CanStartFinish() const { return IsNight() ? IsDefenceComplete() : The<PlayerManager>().IsExpCapReached(); }

bool LevelCapDefenceManager::IsTimerFinished() { return Data().GetInt(PP::IS_LEVEL_CAP_DEFENCE_AVAILABLE) == 1; }
void LevelCapDefenceManager::Reset()
{
    // The flag has to be cleared first: StartDefenceTimer returns at once while it is still 1.
    Data().SetInt(PP::IS_LEVEL_CAP_DEFENCE_AVAILABLE, 0);
    StartDefenceTimer();
}
void LevelCapDefenceManager::Clear()
{
    The<core::ITimerManager>().RemoveTimer(Const::LEVEL_CAP_DEFENCE_TIMER_NAME);
    Data().Delete(PP::IS_LEVEL_CAP_DEFENCE_AVAILABLE);
}
void LevelCapDefenceManager::StartDefenceTimer()
{
    if (IsTimerFinished())
        return;
    Ref<core::ITimer> timer = The<core::ITimerManager>().GetOrCreateTimer(Const::LEVEL_CAP_DEFENCE_TIMER_NAME);
    // Removing the handler before adding it keeps a single subscription when Reset is called
    // repeatedly.
    timer->Unsubscribe({}, {}, {this, &LevelCapDefenceManager::OnTimerComplete});
    timer->Subscribe({}, {}, {this, &LevelCapDefenceManager::OnTimerComplete});
    timer->Setup({.force = true, .local = true, .loopSpan = TimeSpan::FromSeconds(core::Game().Settings().Get<float>("LevelCapDefenceRestartIntervalSec"))});
}
void LevelCapDefenceManager::OnTimerComplete()
{
    // Written before the event is raised, because CanStartFinish reads this flag.
    Data().SetInt(PP::IS_LEVEL_CAP_DEFENCE_AVAILABLE, 1);
    PlayerDataUpdated();
}

}
