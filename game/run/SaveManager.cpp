/*
 * Settles which save a run goes on with: the device's own, or one that a provider has read.
 * Initialize passes an empty save on, so that the run begins at once; SetProvider starts a second
 * path, over the sign-in and the read, that ends in the same OnReadComplete. From there the way
 * parts by whether a stage is there already. Where the player has to decide, the other save waits
 * in `chosen` until the window's handler calls StartWith or GoOnWith. Later saves reach the
 * provider through Write.
 */
#include "game/run/SaveManager.h"
#include "game/core/Dependency.h"
#include "game/run/GameEngine.h"
#include "game/run/Runner.h"
#include "game/save/DataBaseManager.h"
#include "game/services/SettingsManager.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/services/analytics/PlayerProperties.h"
#include "game/ui/windowing/WindowsManager.h"

namespace windows { class MergeSavePopupController; }

namespace run {

using save::DataBaseManager;

static GameEngine& Game() { return The<GameEngine>(); }
namespace Events = services::AnalyticsHelper::GameServices;

static void Tell(const char* process) { Events::ReadProcess(process); }
// Only a view of the bytes, without a copy: `data` must outlive it.
static std::string_view Text(const std::vector<uint8_t>& data) { return {reinterpret_cast<const char*>(data.data()), data.size()}; }
// The numbers that analytics gets about a save. Its Data is left out.
static core::ParameterMap Summary(const GameSaveInfo& save)
{
    return {{"level", save.Level}, {"level_exp", save.LevelExp}, {"total_exp", save.TotalExp}, {"location", save.Location}};
}

void SaveManager::Initialize(Handler<> onInitialize)
{
    _onInitialize = onInitialize;
    services::SettingsManager::OnGoogleSyncChange.Add(this, &SaveManager::OnSaveEnable);
    OnReadComplete({});
}
// Calls back first: so the services that start after this one are there when the run begins.
void SaveManager::OnReadComplete(const GameSaveInfo& cloud)
{
    // CallBack empties the handler before it calls it, so a later read, which also comes through
    // here, doesn't report the start again.
    CallBack();
    GameSaveInfo local = GameSaveInfo::GetInfo();
    Game().StageManager ? CompareInPlay(local, cloud) : CompareAtStart(local, cloud);
}

void SaveManager::CompareAtStart(const GameSaveInfo& local, const GameSaveInfo& cloud)
{
    Tell("game_not_started");
    // Equal experience keeps the device's save: with 500 on both sides nobody is asked. This
    // report goes out in that case, too.
    if (cloud.Data.empty() || local.TotalExp >= cloud.TotalExp)
    {
        Tell("google_save_is_empty");
        return Game().Runner->Run(false);
    }
    // Must be set before TakeOver, which reads it, and before Choose, whose answer may come long
    // after `cloud` is gone.
    chosen = cloud;
    // Without any experience there is nothing to lose, so the player isn't asked: 0 here and 300
    // there takes the other save at once.
    if (local.TotalExp == 0)
    {
        Tell("google_save_directly_use");
        return Game().Runner->Run(TakeOver());
    }
    Tell("player_select");
    Choose(local, cloud, {this, &SaveManager::StartWith});
}
void SaveManager::StartWith(bool localSelected)
{
    if (localSelected)
        The<DataBaseManager>().SaveGameData();
    // TakeOver runs only when the other save was selected. If it fails, `isOther` is false, and
    // the run begins with the unchanged save, as if the player had kept it.
    bool isOther = !localSelected && TakeOver();
    Game().Runner->Run(isOther);
    if (isOther)
        services::PlayerProperties::ReportLevel(chosen.Level);
}
// False when that save can't be read. The present one is unchanged then.
bool SaveManager::TakeOver() { return The<DataBaseManager>().LoadFromDump(Text(chosen.Data)); }

void SaveManager::CompareInPlay(const GameSaveInfo& local, const GameSaveInfo& cloud)
{
    Tell("game_started");
    // Experience isn't compared here: during play the player is asked even when the other save is
    // behind.
    if (cloud.Data.empty() || cloud == GameSaveInfo{})
    {
        Tell("google_save_is_empty");
        return The<DataBaseManager>().SaveGameData();
    }
    chosen = cloud;
    Tell("player_select");
    Choose(local, cloud, {this, &SaveManager::GoOnWith});
}
void SaveManager::GoOnWith(bool localSelected)
{
    if (localSelected)
        The<DataBaseManager>().SaveGameData();
    else if (Game().OnLoadGameData(Text(chosen.Data)))
        services::PlayerProperties::ReportLevel(chosen.Level);
}

// When the window can't be opened, the device's own save stays.
void SaveManager::Choose(const GameSaveInfo& local, const GameSaveInfo& cloud, Handler<bool> onSelect)
{
    // The window gets copies, because it can stay open after the caller's saves are gone; `local`
    // in OnReadComplete ends with that call.
    MergeSaveSettings settings{.OnSelect = onSelect, .Original = std::make_shared<GameSaveInfo>(local), .Unmerged = std::make_shared<GameSaveInfo>(cloud)};
    if (!ui::WindowsManager::Open<windows::MergeSavePopupController>(settings, false))
        onSelect(true);
}

// ---------------------------------------------------------------- saves outside of the device

void SaveManager::SetProvider(std::unique_ptr<ISaveProvider> provider)
{
    // Only the first provider adds the listener. Adding it again with a later one would write each
    // save twice. Write can rely on `_provider`, since it listens only once one is set; `provider`
    // must not be null.
    if (!std::exchange(_provider, std::move(provider)))
        The<DataBaseManager>().OnSaveGameDataCallback.Add(this, &SaveManager::Write);
    _provider->Initialize({this, &SaveManager::OnProviderReady});
}
void SaveManager::OnProviderReady(bool success)
{
    // A failed sign-in counts as an empty save, so the device's own save is used.
    if (success)
        _provider->ReadSaveGame({this, &SaveManager::OnReadComplete}, {this, &SaveManager::OnReadConflict});
    else
        OnReadComplete({});
}
// Here the choice goes straight back to the provider, not to StartWith or GoOnWith. The start is
// reported first, so it doesn't wait for the player's answer.
void SaveManager::OnReadConflict(const GameSaveInfo& local, const GameSaveInfo& cloud, Handler<bool> onSelect)
{
    CallBack();
    Events::ReadConflictService({{"local", Summary(local)}, {"remote", Summary(cloud)}});
    Choose(local, cloud, onSelect);
}
void SaveManager::Write(const std::string& dump)
{
    // Asked at every write, because the listener stays added while the setting changes.
    if (!services::SettingsManager::GetGoogleAttach())
        return;
    GameSaveInfo save = GameSaveInfo::GetInfo();
    save.Data.assign(dump.begin(), dump.end());
    Events::WriteStart({{"local", Summary(save)}});
    _provider->WriteSaveGame(save, {this, &SaveManager::OnWriteComplete}, {this, &SaveManager::OnWriteConflict});
}
void SaveManager::OnWriteComplete(const GameSaveInfo& written) { Events::WriteComplete({{"local", Summary(written)}}); }
void SaveManager::OnWriteConflict(const GameSaveInfo& local, const GameSaveInfo& cloud, Handler<bool> onSelect)
{
    Events::WriteConflict({{"local", Summary(local)}, {"remote", Summary(cloud)}});
    Choose(local, cloud, onSelect);
}

}
