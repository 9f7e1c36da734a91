#pragma once
#include "game/core/IInitializable.h"
#include "game/core/StageIDs.h"

namespace engine { class Sun; }
namespace world { class StageManager; }

namespace run {

class LoadingScreenView;

// Begins runs, and brings the player from place to place behind the loading screen. The way always leads over the map: the place that was left for it
// is only hidden, and shown again when the player returns there. Whereabouts knows where he goes.
class Runner : public Component, public core::IInitializable
{
public:
    Event<int> StageUnloadedEvent;                       // with the scene's number
    Event<core::StageIDs> StageLoadedEvent;
    Event<Ref<world::StageManager>> StageActivatedEvent; // from now on the player can act there

    void Initialize(Handler<> onInitialize) override;

    // Begins a run with the save that is there, and goes to the start screen. When that fails, the player is told. `clearData`: the save is another one than before.
    void Run(bool clearData);
    // Leave the start screen, or a place. Nothing happens while the player is on the way already.
    void StartGame() { Switch(true); }
    void ExitStage();
    void StartNight();
    // The hidden place will be loaded anew when the player returns there.
    void ResetCurrentScene() { _needReloadCurrentScene = true; }
    // Leaves everything, and begins a run with the save that is there then. A player who is on the way arrives first.
    void NewGame();

    void SetCurrentSceneVisible(bool value);
    static void PostSceneSoundEvent(int stageId);

    // Whether the player is between two places, behind the loading screen or about to be. No place can reach him then.
    bool IsOnTheWay() const { return _loadCoroutine.IsRunning() || newGame.IsRunning(); }
    // Whether a run is beginning, until its start screen is there.
    bool IsRunning() const { return isRunning; }
    // Whether this is the save's first run, until the player has entered a place.
    bool IsFirstRun() const { return isFirstRun; }
    // Whether the player came to this place from the start screen, and not from another place.
    bool IsStageLoadedAfterStart() const { return isStageLoadedAfterStart; }

private:
    static constexpr float SHOW_HIDE_LOADING_SCREEN_DELAY = 0.5f, REMOTE_CONFIG_LOADING_TIMEOUT = 10;

    void Switch(bool afterStart);
    Routine SwitchOrGoBack();
    Routine MainLoadCoroutine();
    Routine EnterStage(int current);
    Routine ShowMap();
    Routine Arrive(int current);
    Routine GoBackToMap();
    Routine GoBackToStart();
    Routine RunOrTell(bool clearData);
    void BeginRun(bool clearData);
    Routine LoadStartScene();
    Routine WaitForRemoteConfig();
    Routine SetLoadScreenVisible(bool isVisible);
    Routine LoadSceneCoroutine(int stageId);
    Routine LoadMapSceneCoroutine();
    Routine UnloadMapSceneCoroutine();
    Routine UnloadSceneCoroutine();
    Routine Load(int stageId);
    Routine Unload(int stageId, Ref<SceneObject> scene);
    Routine NewGameCoroutine();
    Ref<world::StageManager> Stage() const;

    Ref<Sun> _defaultMainSceneLight;
    Ref<LoadingScreenView> _loadLayer;

    Ref<SceneObject> _currentScene, mapScene;
    int _currentSceneId = 0;
    Ref<world::StageManager> _inactiveStageManager;      // the manager of the place that is hidden behind the map
    RoutineHandle _loadCoroutine, newGame;
    bool isRunning = false, isFirstRun = false, isStageLoadedAfterStart = false;
    bool _needReloadCurrentScene = false, _isGameSessionStarted = false;
};

}
