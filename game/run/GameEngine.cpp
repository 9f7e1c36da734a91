/*
 * Sets up the game's settings and physics layers, and holds the steps from which a run and its
 * session are built and torn down. The Runner calls OnRun, then OnFirstRun if that returned true,
 * then InitGlobals; BeginGameSession follows on the first way to a place. StartNewGame goes the
 * other way: it ends the session and hands over to the Runner, which comes back to OnRun with
 * cleared data. The bunker manager marks whether this run's objects exist, so OnRun drops it and
 * InitGame builds it again.
 */
#include "game/run/GameEngine.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/storage/Preferences.h"
#include "game/config/remote/RemoteManager.h"
#include "game/core/Dependency.h"
#include "game/core/data/PrefsDataService.h"
#include "game/core/input/InputManager.h"
#include "game/core/settings/ActionPresets.h"
#include "game/core/settings/ColorPresets.h"
#include "game/core/settings/Const.h"
#include "game/core/settings/Layers.h"
#include "game/core/settings/MeshPresets.h"
#include "game/core/settings/PlayerGender.h"
#include "game/core/settings/PrefabPresets.h"
#include "game/core/settings/StringPresets.h"
#include "game/core/timers/ITimerManager.h"
#include "game/core/tools/AppVersion.h"
#include "game/home/BunkerManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/loot/LootManager.h"
#include "game/quests/QuestsProxy.h"
#include "game/run/RemoteFixDatabase.h"
#include "game/run/Runner.h"
#include "game/save/DataBaseManager.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/SettingsManager.h"
#include "game/services/ads/AdManager.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/services/analytics/PlayerCounters.h"
#include "game/services/analytics/PlayerProperties.h"
#include "game/shop/ShopCellSettings.h"
#include "game/windows/orders/ObjectPreviewManager.h"

// Gives the rest of the game this one object as a CurrentGame, so that callers needn't know
// GameEngine.
core::CurrentGame& core::Game() { return The<run::GameEngine>(); }

namespace run {

using namespace core;
using services::SettingsManager;

using save::DataBaseManager;
using save::PlayerDataDb;
using save::PP;

COMPONENT(GameEngine, _findTerrainLayerrMask, _defaultFloorLayerMask, _playerObstacleLayerMask, _enemyObstacleLayerMask, presets, audioListener)

GameEngine::~GameEngine() = default;

void GameEngine::Initialize(Handler<> onInitialize)
{
    if (Ref<GameEngine> other = Instance(); other && other.Get() != this)
        Destroy(Object());
    settings = std::make_unique<core::Settings>();
    lootManager = std::make_shared<player::LootManager>();
    Dependency() = {};
    useDynamicBatching = false;
    SetLayersThatHold(~(LayerMask::Of(Layers::Prey) | LayerMask::Of(Layers::Hand) | LayerMask::Of(Layers::Unbuilt) | LayerMask::Of(Layers::Body) | LayerMask::Of(Layers::Person))); // what falls isn't held up by these
    // Each row lets its layer meet a single other one. Noise and Ear name each other, because a
    // later row would otherwise switch off the pair that an earlier one had allowed.
    for (int layer = 0; layer < 32; layer++)
    {
        SetLayersMeet(Layers::Noise, layer, layer == Layers::Ear);
        SetLayersMeet(Layers::Ear, layer, layer == Layers::Noise);
        SetLayersMeet(Layers::Limb, layer, layer == Layers::Ground);
        SetLayersMeet(Layers::Attention, layer, layer == Layers::Person);
        SetLayersMeet(Layers::Hand, layer, layer == Layers::Person);
    }
    SettingsManager::OnRun();
    onInitialize();
}
std::string_view GameEngine::ApplicationVersion() { return GameVersion; }

// ---------------------------------------------------------------- a run

bool GameEngine::OnRun(bool clearData)
{
    // Without this, InitGame would return early and the new run would keep the former run's bunker
    // and quests.
    bunkerManager = nullptr;
    SelfRegisterMainCamera(nullptr);
    PlayerDataDb& player = The<PlayerDataDb>();
    if (clearData)
    {
        The<ITimerManager>().Clear();
        // What is held of the former save has to go before the new one is read. The placements are
        // read after that, so that they come from the new save's state.
        player.Clear();
        player.Load();
        if (Ref<services::AdManager> videos = Dependency::Get<services::AdManager>())
            videos->ReadPlacements();
    }
    player.SetInt(PP::RUN_COUNT, player.GetInt(PP::RUN_COUNT) + 1);
    // A missing entry counts as 1. RemoteFixDatabase writes -1 once its statements have run, and
    // the Runner writes 0 on the first arrival; so a save stays in its first run until the player
    // has arrived somewhere.
    bool isFirst = player.GetInt(PP::IS_FIRST_RUN, 1) != 0;
    if (isFirst)
        player.SetDateTime(PP::FIRST_RUN_DATE, DeviceTime());
    return isFirst;
}

void GameEngine::OnFirstRun()
{
    // This mark lies in the device's preferences and not in the save, so a new game on the same
    // device isn't reported as another install.
    IDataService& device = The<PrefsDataService>();
    if (device.GetInt("new_install", 1) == 1)
    {
        device.SetInt("new_install", 0);
        services::AnalyticsHelper::Start::new_install();
    }
    PlayerDataDb& player = The<PlayerDataDb>();
    // Compares with 1 and not with "other than 0": a save marked -1 has had its statements and
    // gets no second round.
    if (player.GetInt(PP::IS_FIRST_RUN, 1) == 1)
    {
        // The former object must take its handlers off the events before it is replaced, or two of
        // them could answer the same fetch.
        if (_fixDatabase)
            _fixDatabase->Reset();
        _fixDatabase = std::make_unique<RemoteFixDatabase>(The<config::RemoteManager>());
    }
    player.SetDateTime(PP::CLONE_CREATE_DATE, DeviceTime());
    SettingsManager::SetSound(true);
    SettingsManager::SetMusic(true);
    services::PlayerProperties::ReportDefaultProperties();
}

void GameEngine::InitGlobals()
{
    The<player::PlayerManager>().OnRun();
    // Comes after OnFirstRun, which may have switched sound and music on.
    SettingsManager::ApplyVolumes();
    services::PlayerCounters::conversion();
}

void GameEngine::InitGame()
{
    // A second session in the same run keeps the bunker and the quests it has.
    if (bunkerManager)
        return;
    bunkerManager = std::make_unique<home::BunkerManager>();
    Quests = std::make_shared<quests::QuestsProxy>(presets.PrefabPresets ? presets.PrefabPresets->QuestsManager() : nullptr);
}
Ref<home::BunkerManager> GameEngine::BunkerManager() const { return bunkerManager.get(); }
void GameEngine::BeginGameSession()
{
    InitGame();
    The<player::PlayerManager>().OnGameSessionBegin();
    Ref<SceneObject> preview = presets.PrefabPresets ? presets.PrefabPresets->ObjectPreview() : nullptr;
    // The copy hangs below the game's own object and is made when none is registered;
    // EndGameSession destroys it and clears the entry, so that the next session makes a new one.
    if (!ObjectPreviewManager && preview)
        SelfRegisterObjectPreview(Copy(preview, &Object())->Get<windows::ObjectPreviewManager>());
}
void GameEngine::EndGameSession()
{
    if (ObjectPreviewManager)
        Destroy(ObjectPreviewManager.Object());
    SelfRegisterObjectPreview(nullptr);
    The<DataBaseManager>().Rest();
    if (Ref<player::PlayerManager> player = Dependency::Get<player::PlayerManager>())
        player->OnGameSessionEnd();
    if (Quests)
        Quests->DestroyQuests();
}
void GameEngine::StartNewGame()
{
    if (InputManager)
        InputManager->SetIsAllInputEnable(false);
    // Has to come before EndGameSession, which calls Rest without Drop.
    The<DataBaseManager>().Rest(DataBaseManager::Waiting::Drop); // the next game's save is there already
    EndGameSession();
    Runner->NewGame();
}
void GameEngine::Quitting()
{
    // The exchange returns the former value: false on the first call, which ends the session, and
    // true on later ones, which do nothing.
    if (!std::exchange(isApplicationQuitting, true))
        EndGameSession();
}

// ---------------------------------------------------------------- the save

bool GameEngine::OnLoadGameData(std::string_view data)
{
    // The run is restarted after the dump has been read, since the new run loads its data from the
    // save that is there by then.
    bool isRead = The<DataBaseManager>().LoadFromDump(data);
    if (isRead)
        StartNewGame();
    return isRead;
}
void GameEngine::ClearDataBase()
{
    // The database is put to rest before its file is deleted, so that nothing still waiting is
    // meant for a file that is gone.
    The<DataBaseManager>().Rest(DataBaseManager::Waiting::Drop);
    DeleteSavedData();
}
// Deletes single files and no whole folder: that may be any folder, and hold files that aren't the game's.
void GameEngine::DeleteSavedData()
{
    The<DataBaseManager>().DeleteDataBaseFile();
    StoredPreferences().DeleteAll();
}

}
