#pragma once
#include "engine/physics/LayerMask.h"
#include "game/core/MainDependencyProvider.h"
#include "game/core/settings/Layers.h"
#include "game/core/settings/Presets.h"
#include "game/core/settings/Settings.h"

namespace engine { class Camera; }
namespace player { class LootManager; }

namespace core {

enum class PlayerGender;

// The running game as all parts of the code see it: the objects that are there now (MainDependencyProvider), its settings and presets, and the player's gender.
//     Game().Settings().Get<float>("PlayerMaxSpeed")    Game().GetStage<world::GeneralStageManager>()    Game().InputManager->ResetInput()
// GameEngine implements it, and begins and ends its runs.
class CurrentGame : public MainDependencyProvider
{
public:
    virtual ~CurrentGame() = default;

    // Set as soon as the game begins to quit. Nothing has to be tidied up any more then.
    static bool IsApplicationQuitting() { return isApplicationQuitting; }

    const core::Settings& Settings() const { return *settings; }
    const core::Presets& Presets() const { return presets; }
    player::LootManager& LootManager() const { return *lootManager; }
    core::PlayerGender PlayerGender() const { return _playerGender; }
    void SetPlayerGender(core::PlayerGender value) { _playerGender = value; }
    // The manager of the place where the player is; none when it is no T.
    template<class T> Ref<T> GetStage() const { return Ref<T>(dynamic_cast<T*>(StageManager.Get())); }

    LayerMask FindTerrainLayerMask() const { return _findTerrainLayerrMask; }
    LayerMask DefaultFloorLayerMask() const { return _defaultFloorLayerMask; }
    LayerMask PlayerObstacleLayerMask() const { return _playerObstacleLayerMask; }
    LayerMask EnemyObstacleLayerMask() const { return _enemyObstacleLayerMask; }

    // The camera that shows the place; none while only windows are drawn.
    Ref<Camera> MainCamera() const { return mainCamera; }
    void SelfRegisterMainCamera(Ref<Camera> camera);

    // A switch of the developers for grass, leaves and what floats in the air.
    bool IsParticlesActive = true;
    // Whether objects of one material are drawn as one mesh, see BatchablePool. Set it before the pools are filled. The game leaves it off.
    bool UseDynamicBatching() const { return useDynamicBatching; }
    void SetUseDynamicBatching(bool value) { useDynamicBatching = value; }

    struct Utils
    {
        // A random point on the ground within `bounds`, which are in the space of the matrix; zero when none is found.
        static Vector3 FindFreePointOnTerrainSurface(const Box& bounds, const Matrix& localToWorldMatrtix);
    };

protected:
    static inline bool isApplicationQuitting = false;
    // What stops blows. The ground doesn't: it is uneven, and would stop blows at what stands on it.
    static constexpr LayerMask Upright = LayerMask::Of(Layers::Solid) | LayerMask::Of(Layers::Hand) | LayerMask::Of(Layers::Gate) | LayerMask::Of(Layers::Body) | LayerMask::Of(Layers::Person);
    LayerMask _findTerrainLayerrMask = ~(LayerMask::Of(Layers::Body) | LayerMask::Of(Layers::Person) | LayerMask::Of(Layers::Noise) | LayerMask::Of(Layers::Ear));
    LayerMask _defaultFloorLayerMask = LayerMask::Of(Layers::Ground);
    LayerMask _playerObstacleLayerMask = Upright, _enemyObstacleLayerMask = Upright;
    core::Presets presets;
    Ref<SceneObject> audioListener;                      // hears the sounds while no place has a camera
    std::unique_ptr<core::Settings> settings;
    std::shared_ptr<player::LootManager> lootManager;
    bool useDynamicBatching = false;

private:
    core::PlayerGender _playerGender{};
    Ref<Camera> mainCamera;
};

CurrentGame& Game();

}
