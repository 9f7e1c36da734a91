#pragma once
#include "game/Game.h"

namespace engine { class Sun; }
namespace actors { class CameraFollowController; class EnemyManager; }
namespace places { class SceneBordersController; }
namespace player { class Inventory; }
namespace quests { class QuestsProxy; }
namespace run { class Runner; }
namespace windows { class ObjectPreviewManager; }
namespace world { class EnviropmentManager; class PrefabScatterer; class StageManager; class TerrainGenerator; }

namespace core {

class InputManager;

// Objects of which there is one at a time, and which come and go with places and sessions. Each registers itself when it is created, in place of the former one.
// They needn't unregister: when the object is destroyed, the reference becomes none.
class MainDependencyProvider
{
public:
    Ref<Sun> MainLight;
    Ref<core::InputManager> InputManager;
    Ref<actors::CameraFollowController> CameraController;
    Ref<run::Runner> Runner;
    Ref<player::Inventory> Inventory;
    std::shared_ptr<quests::QuestsProxy> Quests;         // made anew for each run
    Ref<world::StageManager> StageManager;
    Ref<world::EnviropmentManager> Enviropment;
    Ref<world::TerrainGenerator> Terrain;
    Ref<world::PrefabScatterer> Scatterer;
    Ref<actors::EnemyManager> Enemys;
    Ref<places::SceneBordersController> Borders;
    Ref<windows::ObjectPreviewManager> ObjectPreviewManager;

    void SelfRegisterMainLight(Ref<Sun> light) { MainLight = light; }
    void SelfRegisterInputManager(Ref<core::InputManager> input) { InputManager = input; }
    void SelfRegisterCameraController(Ref<actors::CameraFollowController> camera) { CameraController = camera; }
    void SelfRegisterRunner(Ref<run::Runner> runner) { Runner = runner; }
    void SelfRegisterStageManager(Ref<world::StageManager> stageManager) { StageManager = stageManager; }
    void SelfRegisterEnviropment(Ref<world::EnviropmentManager> enviropment) { Enviropment = enviropment; }
    void SelfRegisterTerrain(Ref<world::TerrainGenerator> terrain) { Terrain = terrain; }
    void SelfRegisterScatterer(Ref<world::PrefabScatterer> scatterer) { Scatterer = scatterer; }
    void SelfRegisterEnemys(Ref<actors::EnemyManager> enemys) { Enemys = enemys; }
    void SelfRegisterBorders(Ref<places::SceneBordersController> borders) { Borders = borders; }
    void SelfRegisterObjectPreview(Ref<windows::ObjectPreviewManager> objectPreview) { ObjectPreviewManager = objectPreview; }
};

}
