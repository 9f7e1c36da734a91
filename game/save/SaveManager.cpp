/*
 * Compares the save of the device with one from elsewhere, and starts or continues the game with
 * one of them. OnReadComplete leads to CompareInPlay when there is a stage manager already,
 * otherwise to CompareAtStart. Both may ask the player through Choose, and the answer arrives in
 * StartWith or GoOnWith. Until then `chosen` keeps the other save, because the reference to it may
 * not last that long.
 */
#include "game/save/SaveManager.h"
#include "game/core/GameEngine.h"
#include "game/core/Runner.h"
#include "game/core/settings/SettingsManager.h"
#include "game/meta/MergeSavePopupController.h"
#include "game/save/DataBaseManager.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/services/analytics/PlayerProperties.h"
#include "game/ui/windowing/WindowsManager.h"

namespace save {

static core::GameEngine& Game() { return *core::GameEngine::Instance(); }
static void Tell(const char* process) { services::AnalyticsHelper::GameServices::ReadProcess(process); }

void SaveManager::Initialize(Handler<> onInitialize)
{
    _onInitialize = onInitialize;
    core::SettingsManager::OnGoogleSyncChange.Add(this, &SaveManager::OnSaveEnable);
    OnReadComplete({});
}
// The services behind this one start first, so that the run finds all of them.
void SaveManager::OnReadComplete(const GameSaveInfo& cloud)
{
    std::exchange(_onInitialize, nullptr)();
    GameSaveInfo local = GameSaveInfo::GetInfo();
    Game().Dependency().StageManager ? CompareInPlay(local, cloud) : CompareAtStart(local, cloud);
}

void SaveManager::CompareAtStart(const GameSaveInfo& local, const GameSaveInfo& cloud)
{
    Tell("game_not_started");
    // Equal experience keeps the save of the device: with 500 on both sides the player isn't
    // asked.
    if (cloud.Data.empty() || local.TotalExp >= cloud.TotalExp)
    {
        Tell("google_save_is_empty");
        return Game().Dependency().Runner->Run(false);
    }
    chosen = cloud;
    // The other save has more experience here, so a device with 0 takes it without a question.
    if (local.TotalExp == 0)
    {
        Tell("google_save_directly_use");
        return Game().Dependency().Runner->Run(TakeOver());
    }
    Choose(local, cloud, {this, &SaveManager::StartWith});
}
void SaveManager::StartWith(bool localSelected)
{
    if (localSelected)
        Game().SaveGameData();
    // False as well when the other save was selected but couldn't be read; the run then begins
    // with the save of the device.
    bool isOther = !localSelected && TakeOver();
    Game().Dependency().Runner->Run(isOther);
    if (isOther)
        services::PlayerProperties::ReportLevel(chosen.Level);
}
// When it can't be read, the save is as it was.
bool SaveManager::TakeOver()
{
    return DataBaseManager::Instance().LoadFromDump({reinterpret_cast<const char*>(chosen.Data.data()), chosen.Data.size()});
}

void SaveManager::CompareInPlay(const GameSaveInfo& local, const GameSaveInfo& cloud)
{
    Tell("game_started");
    // Experience isn't compared during play: the player decides about any save that isn't empty.
    if (cloud.Data.empty() || cloud == GameSaveInfo{})
    {
        Tell("google_save_is_empty");
        return Game().SaveGameData();
    }
    chosen = cloud;
    Choose(local, cloud, {this, &SaveManager::GoOnWith});
}
void SaveManager::GoOnWith(bool localSelected)
{
    if (localSelected)
        Game().SaveGameData();
    else
    {
        Game().OnLoadGameData({reinterpret_cast<const char*>(chosen.Data.data()), chosen.Data.size()});
        services::PlayerProperties::ReportLevel(chosen.Level);
    }
}

void SaveManager::Choose(const GameSaveInfo& local, const GameSaveInfo& cloud, Handler<bool> onSelect)
{
    Tell("player_select");
    // The window gets copies of its own, which live on after this call has returned.
    meta::MergeSavePopupController::Settings settings{.OnSelect = onSelect, .Original = std::make_shared<GameSaveInfo>(local), .Unmerged = std::make_shared<GameSaveInfo>(cloud)};
    ui::WindowsManager::Open<meta::MergeSavePopupController>(settings, false);
}

}
