#pragma once
#include "engine/physics/LayerMask.h"
#include "game/core/IInitializable.h"
#include "game/core/MBSingleton.h"
#include "game/core/MainDependencyProvider.h"
#include "game/core/settings/Presets.h"
#include "game/core/settings/Settings.h"

namespace engine { class Camera; }
namespace player { enum class PlayerGender; }
namespace save { class RemoteFixDatabase; }

namespace core {

// The game's centre: what lives as long as the game, what is there once at a time, and where a run begins and ends.
// A run lasts from the start, or from a new game, to the next one; its session begins when the player enters a place.
class GameEngine : public MBSingleton<GameEngine>, public IInitializable
{
public:
    // The whole save as one text, a second after the last SaveGameData.
    Event<const std::string&> OnSaveGameDataCallback;

    ~GameEngine() override;
    void Initialize(Handler<> onInitialize) override;

    // ---- a run
    // Counts it, and says whether it is the first of this save. `clearData`: another save lies there now.
    bool OnRun(bool clearData);
    void OnFirstRun();
    void InitGlobals();
    void BeginGameSession();
    void EndGameSession();
    // Ends this run, and begins another one with whatever save is there.
    void StartNewGame();

    // ---- the save
    // Soon; many calls in a row save once.
    void SaveGameData();
    // Takes a save made elsewhere, and begins anew with it. When it can't be read, all goes on as it is, and this gives false.
    bool OnLoadGameData(std::string_view data);
    // Forgets the player, as on a new device. A new game has to follow.
    void ClearDataBase();
    // The save and the preferences. What was fetched from afar stays.
    static void DeleteSavedData();

    // ---- what others need
    // From the first sign of the end on: what would only tidy up need not.
    static bool IsApplicationQuitting() { return isApplicationQuitting; }
    static std::string_view ApplicationVersion();
    MainDependencyProvider& Dependency() { return dependency; }
    const core::Settings& Settings() const { return *settings; }
    const core::Presets& Presets() const { return presets; }
    player::PlayerGender PlayerGender() const { return _playerGender; }
    void SetPlayerGender(player::PlayerGender value);
    // The stage that is there now, when it is a T.
    template<class T> Ref<T> GetStage() const { return Ref<T>(dynamic_cast<T*>(dependency.StageManager.Get())); }

    LayerMask FindTerrainLayerMask() const { return _findTerrainLayerrMask; }
    LayerMask DefaultFloorLayerMask() const { return _defaultFloorLayerMask; }
    LayerMask PlayerObstacleLayerMask() const { return _playerObstacleLayerMask; }
    LayerMask EnemyObstacleLayerMask() const { return _enemyObstacleLayerMask; }

    // The one that shows the place; none while only the interface is seen.
    Ref<Camera> MainCamera() const { return mainCamera; }
    void SelfRegisterMainCamera(Ref<Camera> camera);

    // Developers may switch off grass, leaves and what flies before the camera.
    bool IsParticlesActive = true;
    // Whether things of one material are drawn as one mesh. To be set before the first of them is made.
    bool UseDynamicBatching() const { return useDynamicBatching; }
    void SetUseDynamicBatching(bool value) { useDynamicBatching = value; }

    struct Utils
    {
        // Somewhere on the ground below a box that the matrix places; zero when there is none.
        static Vector3 FindFreePointOnTerrainSurface(const Box& bounds, const Matrix& localToWorldMatrtix);
    };

private:
    void Quitting() override;
    void InitGame();
    void SaveCallback();

    static inline bool isApplicationQuitting = false;
    LayerMask _findTerrainLayerrMask = AllLayers, _defaultFloorLayerMask = AllLayers, _playerObstacleLayerMask = AllLayers, _enemyObstacleLayerMask = AllLayers;
    core::Presets presets;
    Ref<SceneObject> audioListener;                      // hears while no place has a camera

    std::unique_ptr<core::Settings> settings;
    MainDependencyProvider dependency;
    player::PlayerGender _playerGender{};
    Ref<Camera> mainCamera;
    std::unique_ptr<save::RemoteFixDatabase> _fixDatabase;
    Tween _saveTween;
    bool useDynamicBatching = false, _isGameInited = false;
};

}
