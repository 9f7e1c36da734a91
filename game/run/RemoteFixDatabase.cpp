/*
 * Lets the remote configuration change a new game's save by SQL. The constructor tries at once if
 * the configuration is there, and otherwise each successful fetch calls Fix. This goes on until
 * the statements have succeeded or a stage has been unloaded, which both set the same flag. Reset
 * takes the object off both events.
 */
#include "game/run/RemoteFixDatabase.h"
#include "engine/base/Text.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/tools/D.h"
#include "game/player/PlayerManager.h"
#include "game/run/Runner.h"
#include "game/save/DataBaseManager.h"
#include "game/save/PlayerDataDb.h"

namespace run {

using save::DataBaseManager;
using save::PP;
using save::PlayerDataDb;

static Ref<run::Runner> Runner() { return core::Game().Runner; }

RemoteFixDatabase::RemoteFixDatabase(config::RemoteManager& remoteManager) : _remoteManager(remoteManager)
{
    if (Runner())
        Runner()->StageUnloadedEvent.Add(this, &RemoteFixDatabase::OnStageUnloaded);
    // The statements may still come: the start doesn't wait for a slow answer.
    remoteManager.OnFetchComplete.Add(this, &RemoteFixDatabase::OnFetch);
    // A fetch that has already ended raises no event for this new listener.
    if (remoteManager.IsSync())
        Fix();
}
void RemoteFixDatabase::Reset()
{
    if (Runner())
        Runner()->StageUnloadedEvent.Remove(this, &RemoteFixDatabase::OnStageUnloaded);
    if (_remoteManager)
        _remoteManager->OnFetchComplete.Remove(this, &RemoteFixDatabase::OnFetch);
    _isFixed = false;
}
void RemoteFixDatabase::OnFetch(config::FetchStatus status)
{
    if (status == config::FetchStatus::Success)
        Fix();
}

void RemoteFixDatabase::Fix()
{
    The<DataBaseManager>().Flush();
    if (_isFixed || !Runner() || !Runner()->IsFirstRun())
        return;
    const std::string& statements = The<config::RemoteConfig>().InitDbCommand.Get();
    // A failed attempt leaves the flag unset, so the next successful fetch tries again.
    if (statements.empty() || !Run(statements))
        return;
    _isFixed = true;
    The<DataBaseManager>().RaiseRowNumbers();
    _remoteManager->OnFetchComplete.Remove(this, &RemoteFixDatabase::OnFetch);
    PlayerDataDb& player = The<PlayerDataDb>();
    // The statements changed the tables behind the player data, which therefore has to be read
    // again before anything is built from it.
    player.Clear();
    player.Load();
    // Still counts as a first run for GameEngine::OnRun, as it isn't 0, but OnFirstRun sees that
    // it isn't 1 and sets up no further fix.
    player.SetInt(PP::IS_FIRST_RUN, -1);
    The<player::PlayerManager>().InitPlayerData();
}

// The statements can only change the save's own tables: they can't open other files, change settings of the connection, or load extensions.
bool RemoteFixDatabase::Run(const std::string& statements)
{
    DataBaseManager& save = The<DataBaseManager>();
    Database& database = save.DBConnection();
    database.SetAuthoriser([](const DatabaseAction& action) {
        return action.kind != DatabaseAction::Attach && action.kind != DatabaseAction::Pragma && action.name != "load_extension";
    });
    bool isFine = true;
    try
    {
        // Each line is executed by itself, so a statement can't span two lines. Lines between
        // BEGIN and COMMIT are undone together below if one of them fails.
        for (const std::string& line : Split(statements, '\n'))
            database.Execute(line);
    }
    catch (const DatabaseError& error)
    {
        core::D::Error("The save isn't mended:", error.what());
        isFine = false;
    }
    // Taken away before the rollback, so that the game's own statements run without the limits.
    database.SetAuthoriser(nullptr);
    if (database.IsInTransaction()) // a transaction was left open: nothing of it counts
    {
        database.Execute("ROLLBACK");
        core::D::Error("The save isn't mended: a transaction has no end");
        isFine = false;
    }
    save.WriteAnew();
    return isFine;
}

}
