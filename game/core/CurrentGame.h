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

// What every room may ask of the game that runs: what is there now, what was set for all, and who plays.
//     Game().Settings().Get<float>("PlayerMaxSpeed")    Game().GetStage<world::GeneralStageManager>()    Game().InputManager->ResetInput()
// GameEngine is it, and begins and ends it.
class CurrentGame : public MainDependencyProvider
{
public:
    virtual ~CurrentGame() = default;

    // From the first sign of the end on: what would only tidy up need not.
    static bool IsApplicationQuitting() { return isApplicationQuitting; }

    const core::Settings& Settings() const { return *settings; }
    const core::Presets& Presets() const { return presets; }
    player::LootManager& LootManager() const { return *lootManager; }
    core::PlayerGender PlayerGender() const { return _playerGender; }
    void SetPlayerGender(core::PlayerGender value) { _playerGender = value; }
    // The stage that is there now, when it is a T.
    template<class T> Ref<T> GetStage() const { return Ref<T>(dynamic_cast<T*>(StageManager.Get())); }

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

protected:
    static inline bool isApplicationQuitting = false;
    // The ground stops no blow: it is uneven, and one strikes at what stands on it.
    static constexpr LayerMask Upright = LayerMask::Of(Layers::Solid) | LayerMask::Of(Layers::Hand) | LayerMask::Of(Layers::Gate) | LayerMask::Of(Layers::Body) | LayerMask::Of(Layers::Person);
    LayerMask _findTerrainLayerrMask = ~(LayerMask::Of(Layers::Body) | LayerMask::Of(Layers::Person) | LayerMask::Of(Layers::Noise) | LayerMask::Of(Layers::Ear));
    LayerMask _defaultFloorLayerMask = LayerMask::Of(Layers::Ground);
    LayerMask _playerObstacleLayerMask = Upright, _enemyObstacleLayerMask = Upright;
    core::Presets presets;
    Ref<SceneObject> audioListener;                      // hears while no place has a camera
    std::unique_ptr<core::Settings> settings;
    std::shared_ptr<player::LootManager> lootManager;
    bool useDynamicBatching = false;

private:
    core::PlayerGender _playerGender{};
    Ref<Camera> mainCamera;
};

CurrentGame& Game();

}
