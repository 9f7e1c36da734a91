#pragma once
#include "game/core/IInitializable.h"
#include "game/core/StageIDs.h"

namespace engine { class Sun; }
namespace world { class StageManager; }

namespace run {

class LoadingScreenView;

// Begins a run, and brings the player from place to place behind the loading screen. The way always leads over the map: what was left
// for it is only hidden, and shown again when the player goes back there. The player's Whereabouts say where to.
class Runner : public Component, public core::IInitializable
{
public:
    Event<int> StageUnloadedEvent;                       // the scene's number
    Event<core::StageIDs> StageLoadedEvent;
    Event<Ref<world::StageManager>> StageActivatedEvent; // the player can act there now

    void Initialize(Handler<> onInitialize) override;

    // From the save to the start screen; when that fails, the player is told. `clearData`: another save lies there now.
    void Run(bool clearData);
    // Out of the start screen, or out of a place. Nothing happens while the player is on the way already.
    void StartGame() { Switch(true); }
    void ExitStage();
    void StartNight();
    // What was left for the map is loaded anew when the player comes back.
    void ResetCurrentScene() { _needReloadCurrentScene = true; }
    // Leaves everything, and runs with the save that is there then. Who is on the way arrives first.
    void NewGame();

    void SetCurrentSceneVisible(bool value);
    static void PostSceneSoundEvent(int stageId);

    // Between two places, behind the loading screen or about to be: nothing there reaches the player any more.
    bool IsOnTheWay() const { return _loadCoroutine.IsRunning() || newGame.IsRunning(); }
    // Until the start screen is there.
    bool IsRunning() const { return isRunning; }
    // Of this save, until the player has entered a place.
    bool IsFirstRun() const { return isFirstRun; }
    // The player came from the start screen, not from another place.
    bool IsStageLoadedAfterStart() const { return isStageLoadedAfterStart; }

private:
    static constexpr float SHOW_HIDE_LOADING_SCREEN_DELAY = 0.5f, REMOTE_CONFIG_LOADING_TIMEOUT = 10;

    void Switch(bool afterStart);
    Routine SwitchOrGoBack();
    Routine MainLoadCoroutine();
    Routine EnterStage(int current);
    Routine ShowMap(int current);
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
    Ref<world::StageManager> _inactiveStageManager;      // of the place hidden behind the map
    RoutineHandle _loadCoroutine, newGame;
    bool isRunning = false, isFirstRun = false, isStageLoadedAfterStart = false;
    bool _needReloadCurrentScene = false, _isGameSessionStarted = false;
};

}
