/*
 * Carries the player from one scene to the next behind the loading screen, and starts runs. Run
 * prepares the save and the services and shows the start scene; after that Switch leads to a place
 * or to the map, and each such way ends in Arrive. The map is loaded beside the current place,
 * which is only hidden, so that a return to it needs no loading. The steps are routines that wait
 * for each other, and a failure in one is thrown up to RunOrTell or SwitchOrGoBack. Switch and
 * NewGame keep a handle to their routine, so that two of them don't move scenes at once.
 */
#include "game/run/Runner.h"
#include "engine/base/Memory.h"
#include "engine/object/Scenes.h"
#include "engine/picture/Light.h"
#include "game/config/remote/RemoteManager.h"
#include "game/core/Dependency.h"
#include "game/core/input/InputManager.h"
#include "game/core/settings/Const.h"
#include "game/core/settings/PrefabPresets.h"
#include "game/core/tools/SrvLogger.h"
#include "game/debug/DebugManager.h"
#include "game/orders/CollectableManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/InventorySnapshotService.h"
#include "game/run/GameEngine.h"
#include "game/run/LoadingScreenView.h"
#include "game/save/DataBaseManager.h"
#include "game/save/PlayerDataDb.h"
#include "game/save/Whereabouts.h"
#include "game/services/ads/Advertise.h"
#include "game/services/analytics/AnalyticsFPSCounter.h"
#include "game/services/analytics/AnalyticsManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/world/StageManager.h"

namespace run {

using namespace core;

using save::PP;
using save::Whereabouts;

COMPONENT(Runner, _defaultMainSceneLight, _loadLayer)

static save::PlayerDataDb& Player() { return The<save::PlayerDataDb>(); }
static constexpr int Map = int(StageIDs::Map);

static void SetAllInput(bool value)
{
    if (Ref<InputManager> input = Game().InputManager)
        input->SetIsAllInputEnable(value);
}
// Frames aren't measured behind the loading screen, where nobody sees how fast they are drawn.
static void MeasureFrames(bool value)
{
    // The counter is told whether to pause, hence the negation.
    if (Ref<services::AnalyticsManager> analytics = Dependency::Get<services::AnalyticsManager>(); analytics && analytics->FPSCounter)
        analytics->FPSCounter->SetIsAvgEventSuspended(!value);
}
Ref<world::StageManager> Runner::Stage() const { return Game().StageManager; }

void Runner::Initialize(Handler<> onInitialize)
{
    GameEngine& game = The<GameEngine>();
    // Registered first, since others reach the Runner through the game, as RemoteFixDatabase does.
    game.Dependency().SelfRegisterRunner(this);
    Player().SetBool(PP::FIRST_OFFERS_SHOW, false);
    if (Ref<PrefabPresets> prefabs = game.Presets().PrefabPresets)
        for (const Ref<SceneObject>& pool : {prefabs->PropsPoolPrefab(), prefabs->CharacterPoolPrefab()})
            if (pool)
                Copy(pool);
    Ref<debug::DebugManager> debug = Dependency::Get<debug::DebugManager>();
    debug->SwitchFpsCounter(debug->Settings().IsFpsCounterEnabled);
    onInitialize();
}

// ---------------------------------------------------------------- a run

void Runner::Run(bool clearData)
{
    isRunning = true;
    Start(RunOrTell(clearData));
}
Routine Runner::RunOrTell(bool clearData)
{
    try
    {
        BeginRun(clearData);
        co_await LoadStartScene();
        // A start that went well leaves here; what follows the catch is for a failed one.
        co_return;
    }
    catch (...) { LogFailure(*this, "the start"); }
    The<save::DataBaseManager>().Rest(save::DataBaseManager::Waiting::Drop); // a game that has started only in part must not change the save
    The<ui::UIManager>().ShowFailure("window.splash.no_start");
}
void Runner::BeginRun(bool clearData)
{
    GameEngine& game = The<GameEngine>();
    // The end of the former session put the database to rest, so it has to be awake before OnRun
    // reads and writes the player data.
    The<save::DataBaseManager>().Wake();
    // Makes the next way resume where the save left the player, and begin a new session.
    _isGameSessionStarted = false;
    if (_defaultMainSceneLight)
        _defaultMainSceneLight->SetEnabled(false);
    // Must be set before OnFirstRun: the fix that is made there may run at once, and it asks the
    // Runner whether this is the first run.
    isFirstRun = game.OnRun(clearData);
    if (isFirstRun)
        game.OnFirstRun();
    The<save::DataBaseManager>().TryReconnect();
    // Comes after OnFirstRun, which may have changed the save.
    The<player::PlayerManager>().InitPlayerData();
    game.InitGlobals();
    ui::Localization::Controller()->ResetLanguage();
    orders::CollectableManager& orders = The<orders::CollectableManager>();
    // Another save begins with fresh orders, while the same save gets its own back.
    clearData ? orders.Reset() : orders.Restore();
}

Routine Runner::LoadStartScene()
{
    co_await WaitForRemoteConfig();
    co_await LoadSceneCoroutine(int(StageIDs::Start));
    co_await SetLoadScreenVisible(false);
    SetAllInput(true);
    MeasureFrames(true);
    The<ui::UIManager>().SwitchSplash(false);
    isRunning = false;
    // Forces EnterStage to load the first place anew, even if a hidden one with the same number
    // should be there.
    _needReloadCurrentScene = true;
    PostSceneSoundEvent(int(StageIDs::Start));
}
Routine Runner::WaitForRemoteConfig()
{
    Ref<config::RemoteManager> remote = Dependency::Get<config::RemoteManager>();
    // The time of the frames is added up, so that without an answer the game starts anyway once
    // the limit is reached.
    for (float waited = 0; remote && !remote->IsSync() && waited < REMOTE_CONFIG_LOADING_TIMEOUT; waited += DeltaTime())
        co_await NextFrame();
}

void Runner::NewGame()
{
    // A second request is dropped while the first is still at work.
    if (!newGame.IsRunning())
        newGame = Start(NewGameCoroutine());
}
Routine Runner::NewGameCoroutine()
{
    // A way that has begun is allowed to end, as it loads and unloads the same scenes.
    co_await Until([this] { return !_loadCoroutine.IsRunning(); });
    co_await SetLoadScreenVisible(true);
    ui::WindowsManager::Unload();
    // The map goes first: its unloading needs the map's manager to be the current one.
    co_await UnloadMapSceneCoroutine();
    co_await UnloadSceneCoroutine();
    Run(true);
}

// ---------------------------------------------------------------- from place to place

void Runner::ExitStage()
{
    if (IsOnTheWay())
        return;
    SetAllInput(false);
    Switch(false);
}
void Runner::StartNight()
{
    The<Whereabouts>().GoInto(StageIDs::Night);
    ExitStage();
}
void Runner::Switch(bool afterStart)
{
    if (IsOnTheWay())
        return;
    isStageLoadedAfterStart = afterStart;
    _loadCoroutine = Start(SwitchOrGoBack());
}

// When the way to the next place fails, the player goes on: on the map, or, if that fails too, on the start screen.
Routine Runner::SwitchOrGoBack()
{
    // Tried in this order until one gets through. If the main way throws, the map is tried, and if
    // that throws too, the start screen. After a failure of the last one the routine just ends.
    static constexpr Routine (Runner::* ways[])() = {&Runner::MainLoadCoroutine, &Runner::GoBackToMap, &Runner::GoBackToStart};
    for (auto way : ways)
        try
        {
            co_await (this->*way)();
            // The next attempt is made by the loop and not in the handler, since C++ forbids
            // co_await inside a catch block.
            co_return;
        }
        catch (...) { LogFailure(*this, "the way to the next place"); }
}
Routine Runner::GoBackToMap()
{
    // The whereabouts are changed first, so that they no longer name the place that couldn't be
    // reached.
    The<Whereabouts>().GoToMap();
    co_await UnloadMapSceneCoroutine();
    co_await UnloadSceneCoroutine();
    co_await ShowMap();
}
// Unloads both scenes without telling their managers, which may be what fails.
Routine Runner::GoBackToStart()
{
    ui::WindowsManager::Unload();
    // This is the plain unloading of a scene, so StageUnloadedEvent isn't raised either.
    co_await UnloadScene(mapScene);
    co_await UnloadScene(_currentScene);
    co_await LoadStartScene();
}

Routine Runner::MainLoadCoroutine()
{
    SetAllInput(false);
    if (Ref<world::StageManager> stage = Stage())
        stage->OnStageDeactivated();
    The<player::InventorySnapshotService>().Compare();
    // Read before the first wait, so that the way is decided by what held when it began.
    int current = int(The<Whereabouts>().Place()), next = int(The<Whereabouts>().Destination());
    co_await SetLoadScreenVisible(true);
    // True on the first way of a run. Place and destination then become the same resumed place, so
    // the player enters it directly, unless it is the map.
    if (!std::exchange(_isGameSessionStarted, true))
    {
        current = next = int(The<Whereabouts>().Resume());
        The<GameEngine>().BeginGameSession();
    }
    // Equal places mean that this one is entered or loaded again. With a different destination the
    // map is shown in between.
    if (current == next && current != Map)
        co_await EnterStage(current);
    else
    {
        // An advertisement belongs to the way from a place to the map, not to a resumed map or a
        // way from the map to itself.
        if (Ref<services::Advertise> advertisements = Dependency::Get<services::Advertise>(); advertisements && next == Map && current != Map)
            advertisements->ShowInter();
        co_await ShowMap();
    }
}

Routine Runner::ShowMap()
{
    The<Whereabouts>().Remember(StageIDs::Map);
    co_await UnloadMapSceneCoroutine(); // otherwise there would be two maps when the player goes from the map to the map
    // Has to happen before the map is loaded, while the current manager is still that of the
    // place. If there is none, the one remembered earlier stays.
    if (Ref<world::StageManager> stage = Stage())
        _inactiveStageManager = stage;
    SetCurrentSceneVisible(false);
    co_await LoadMapSceneCoroutine();
    StageLoadedEvent.Raise(StageIDs::Map);
    co_await Arrive(Map);
}

Routine Runner::EnterStage(int current)
{
    The<Whereabouts>().Remember(StageIDs(current));
    co_await UnloadMapSceneCoroutine();
    // The hidden place is shown again when it is the one wanted and no reload was asked for.
    // Otherwise it is unloaded, and the new one is built by Init and Launch.
    if (!_needReloadCurrentScene && _inactiveStageManager && _inactiveStageManager->StageID() == current)
    {
        _inactiveStageManager = nullptr;
        SetCurrentSceneVisible(true);
    }
    else
    {
        co_await UnloadSceneCoroutine();
        // Saved between the two scenes: the old place's manager has been told of its end, and the
        // new one hasn't begun.
        The<save::DataBaseManager>().SaveGameData();
        _needReloadCurrentScene = false;
        co_await LoadSceneCoroutine(current);
        co_await Seconds(0.5f);
        Ref<world::StageManager> stage = Stage();
        // The exception reaches SwitchOrGoBack, which then takes the player to the map.
        if (!stage)
            throw std::runtime_error(Format("nobody rules the place {0}", current));
        stage->Init(current);
        co_await stage->Launch();
    }
    StageLoadedEvent.Raise(StageIDs(current));
    co_await Arrive(current);
}

Routine Runner::Arrive(int current)
{
    PostSceneSoundEvent(current);
    if (Ref<world::StageManager> stage = Stage())
    {
        // Runs while the screen still covers the place; OnStageActivated follows once it can be
        // seen.
        stage->OnPrepareBeforeLoadScreenOff();
        // A copy of the save is kept on arrival at a place, but not on the map.
        if (stage->StageType() != world::StageType::Map)
            The<save::DataBaseManager>().KeepCopy();
    }
    ReturnFreeMemory();                                  // building a place takes far more memory than playing there
    co_await SetLoadScreenVisible(false);
    // Asked for again, since the manager found above may have changed during the wait.
    Ref<world::StageManager> stage = Stage();
    if (stage)
        stage->OnStageActivated();
    StageActivatedEvent.Raise(stage);
    // The first run ends with the first arrival, be it at a place or on the map. The 0 also
    // replaces the -1 of a mended save, and the next OnRun returns false.
    isFirstRun = false;
    Player().SetInt(PP::IS_FIRST_RUN, 0);
}

void Runner::SetCurrentSceneVisible(bool value)
{
    if (_currentScene)
        _currentScene->SetActive(value);
}

// ---------------------------------------------------------------- the loading screen and the scenes

Routine Runner::SetLoadScreenVisible(bool isVisible)
{
    if (isVisible)
    {
        MeasureFrames(false);
        SrvLogger::PostSoundEventGlobal(Const::SOUND_PAUSE);
    }
    // The pause sound comes before this delay and the loading sound after it, together with the
    // screen.
    co_await Seconds(SHOW_HIDE_LOADING_SCREEN_DELAY);
    if (isVisible)
    {
        _loadLayer->Show(Const::LOAD_SCREEN_FADE_INTERVAL);
        SrvLogger::PostSoundEventGlobal(Const::SOUND_LOADING_SCREEN);
    }
    else
    {
        _loadLayer->SetProgress(1);
        _loadLayer->Hide(Const::LOAD_SCREEN_FADE_INTERVAL);
    }
    // Show and Hide only start a fade, and callers rely on the screen being fully there, or gone,
    // when this routine ends.
    co_await Until([this] { return _loadLayer->IsComplete(); });
    if (!isVisible)
        MeasureFrames(true);
}

Routine Runner::Load(int stageId)
{
    SceneTask task = LoadScene(stageId);
    while (!task.IsDone())
    {
        _loadLayer->SetProgress(task.Progress());
        co_await NextFrame();
    }
    Ref<SceneObject> scene = task.Scene();
    // The task can end without a scene, and this turns that into a failure which the callers'
    // fallbacks handle.
    if (!scene)
        throw std::runtime_error(Format("the scene {0} can't be loaded", stageId));
    // The map has its own entry, so loading it leaves the hidden place and its number untouched.
    if (stageId == Map)
        mapScene = scene;
    else
    {
        _currentScene = scene;
        _currentSceneId = stageId;
    }
    if (Ref<world::StageManager> stage = Stage())
        stage->OnAfterStageSceneLoaded();
}
Routine Runner::LoadSceneCoroutine(int stageId) { co_await Load(stageId); }
Routine Runner::LoadMapSceneCoroutine()
{
    co_await Load(Map);
    SrvLogger::PostSoundEventGlobal(PlaceSound(StageIDs::Map));
}

Routine Runner::Unload(int stageId, Ref<SceneObject> scene)
{
    SceneTask task = UnloadScene(scene);
    while (!task.IsDone())
    {
        _loadLayer->SetProgress(task.Progress());
        co_await NextFrame();
    }
    // Raised after the scene is gone. RemoteFixDatabase listens, and runs no more statements from
    // then on.
    StageUnloadedEvent.Raise(stageId);
}
Routine Runner::UnloadMapSceneCoroutine()
{
    Ref<world::StageManager> stage = Stage();
    // The current manager must be the map's, or the message below would go to the manager of a
    // place.
    if (!mapScene || !stage || stage->StageType() != world::StageType::Map)
        co_return;
    stage->OnBeforeStageSceneUnloaded();
    co_await Unload(Map, mapScene);
}
Routine Runner::UnloadSceneCoroutine()
{
    // A hidden place and the current one may have different managers, and each is told. If both
    // are the same one, it is told once.
    Ref<world::StageManager> hidden = std::exchange(_inactiveStageManager, nullptr), stage = Stage();
    if (hidden)
        hidden->OnBeforeStageSceneUnloaded();
    if (stage && stage != hidden)
        stage->OnBeforeStageSceneUnloaded();
    if (!_currentScene)
        co_return;
    // Cleared before the wait, so that nothing can show or hide a scene that is being unloaded.
    Ref<SceneObject> scene = std::exchange(_currentScene, nullptr);
    co_await Unload(_currentSceneId, scene);
}

void Runner::PostSceneSoundEvent(int stageId)
{
    if (StageIDs stage = StageIDs(stageId); stage != StageIDs::Main && stage != StageIDs::Map) // the map's sound has been played already
        SrvLogger::PostSoundEventGlobal(PlaceSound(stage));
}

}
