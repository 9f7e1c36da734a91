/*
 * Takes a place through its life. Init hands its settings to the shared objects of Game(); Launch
 * grows the land, spawns the enemies and creates the player, in that order; activation then wakes
 * the enemies and opens windows, and deactivation puts them to rest again. Between the steps of
 * Launch, virtual operations pass each phase on to the stage modifiers through Tell. Several
 * shared objects, such as the enemies, the borders and the terrain, may be absent, so they are
 * tested before use.
 */
#include "game/places/GeneralStageManager.h"
#include "engine/base/Random.h"
#include "engine/navigation/NavigationSurface.h"
#include "game/actors/PlayerController.h"
#include "game/actors/body/CameraFollowController.h"
#include "game/actors/enemies/EnemyManager.h"
#include "game/actors/traps/TrapController.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/QuestTrigger.h"
#include "game/core/input/InputManager.h"
#include "game/home/BunkerManager.h"
#include "game/interaction/watchdogs/PoolWatchdog.h"
#include "game/places/placing/NatureScatterers.h"
#include "game/places/placing/SceneBorders.h"
#include "game/player/PlayerManager.h"
#include "game/player/inventory/Inventory.h"
#include "game/run/GameEngine.h"
#include "game/run/Runner.h"
#include "game/save/Whereabouts.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/services/rate/RateUsManager.h"
#include "game/shop/OfferManager.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/world/land/EnviropmentManager.h"
#include "game/world/land/ParticleGrass.h"
#include "game/world/land/PrefabScatterer.h"
#include "game/world/land/TerrainGenerator.h"

namespace windows { class GameWindowController; }

namespace places {

using actors::EnemyManager;
using actors::Spawn;
using actors::SpawnQueue;
using core::Game;
using world::StageManager;
using world::TerrainGenerator;

COMPONENT(GeneralStageManager, _isSaveableStage, _onDeathItemDamageMinMax, _locationSettings, _biom, spawnId, _stageModifiers, _enterPoints, _enemySpawnAreas, _lootConfig,
          _objectsToActivateOnLoadFinish)

static void TellState(const StageManager& stage, const char* state) { services::AnalyticsHelper::Location::location(stage.SceneName(), state); }
// Calls one phase on the modifiers in the order of their list, so a later one finds what an
// earlier one did in the same phase.
void GeneralStageManager::Tell(void (StageModifier::*phase)()) const
{
    for (const Ref<StageModifier>& modifier : _stageModifiers)
        (modifier.Get()->*phase)();
}

player::IItemsRepository& GeneralStageManager::EnviropmentContainersRepository() const { return Game().Inventory->TemporaryRepository(); }

// Loot lists of the remote settings replace the place's own lists of the same name.
void GeneralStageManager::Init(int id)
{
    StageManager::Init(id);
    if (Game().MainLight)
        _locationSettings->Shine(*Game().MainLight);
    Game().Enviropment->SetLocationSettings(_locationSettings);
    Game().Enviropment->SetBiom(_biom);
    if (Ref<SceneBordersController> borders = Game().Borders)
        borders->Resize(*_locationSettings);
    // The border is taken off on both sides: a plane of 100 with 5 border quads of size 2 leaves
    // 100 - 2 * 5 * 2 = 80 along each axis.
    if (Game().CameraController)
        Game().CameraController->SetLocationSize(_locationSettings->PlaneSize() - Vector2{1, 1} * (2 * float(_locationSettings->BorderSizeQuads()) * _locationSettings->QuadSize()));
    for (const auto& location : The<config::RemoteConfig>().LootLists.Get()->Locations)
        if (location.StageId == StageID())
        {
            // Names missing from the remote settings keep the place's own list, and new names are
            // added. Only the first location with this id counts.
            for (const auto& [alias, list] : location.LootLists)
                _lootConfig[alias] = list;
            break;
        }
}

// ---------------------------------------------------------------- launching

static void SaveWhatComesFrom(const Ref<core::ObjectPoolBase>& pool, bool value)
{
    // A missing pool, or one without this watchdog, is passed over.
    if (const Ref<interaction::KeepablePoolWatchdogComponent> watchdog = pool ? pool.Object().Get<interaction::KeepablePoolWatchdogComponent>() : nullptr)
        watchdog->SetNeedSaveData(value);
}
Routine GeneralStageManager::Launch()
{
    TellState(*this, "generated");
    // Both pools learn whether to save before Grow and SpawnEnemys bring anything into the place.
    SaveWhatComesFrom(Game().Enemys ? Game().Enemys->Pool() : nullptr, _isSaveableStage);
    SaveWhatComesFrom(Game().Scatterer ? Game().Scatterer->Pool() : nullptr, _isSaveableStage);
    co_await Grow();
    OnBeforeEnemySpawns();
    if (Game().Enemys)
        co_await SpawnEnemys(_enemySpawnAreas);
    OnAfterEnemySpawns();
    CreatePlayer();
    // One static flag for all traps, cleared only when the land, the enemies and the player have
    // been made.
    actors::TrapController::IsSleep = false;
    The<player::PlayerManager>().CanPostAgroSoundEvents = true;
    co_await StageManager::Launch();
    // The position is read only now, so whatever CreatePlayer or the base's Launch has set is the
    // one used.
    WarpPlayerToPoint(PlayerLocalPosition());
}

Routine GeneralStageManager::Grow()
{
    // Without a biom the terrain is left alone even if the game has one; the operations around it
    // are still called, so modifiers can rely on them.
    Ref<TerrainGenerator> terrain = _biom ? Game().Terrain : nullptr;
    OnBeforeTerrainGenerated();
    if (terrain)
        GenerateTerrain();
    OnAfterTerrainGenerated();
    if (terrain)
    {
        // Water is worked out before the mesh is filled, and grass comes after the mesh.
        if (_locationSettings->IsWaterEnabled())
            terrain->CalculateWaterFilling();
        terrain->PopulateMesh();
        // Drawn anew at each launch, so the grass isn't tied to an earlier one.
        uint32_t seed = uint32_t(SharedRandom().Range(0, INT_MAX));
        terrain->BuildGrass(_locationSettings->Grass(), seed);
        terrain->InitTerrain();
    }
    co_await NextFrame();
    OnCreateFloor();
    // Comes after terrain and floor, because the body is put on whatever ground is there now.
    InstantiatePlayerCorp();
    co_await NextFrame();
    OnBeforeNatureScattered();
    if (Ref<INatureScatterer> nature = Object().Get<INatureScatterer>())
        co_await nature->Scatter();
    else
        co_await NextFrame();
    OnAfterNatureScattered();
    // Built last, so that ground, floor and scattered nature are already in place, and awaited, so
    // that enemies don't spawn before the ways exist.
    if (Ref<NavigationSurface> ways = Object().GetInChildren<NavigationSurface>())
        co_await ways->Build();
}
void GeneralStageManager::GenerateTerrain() { Game().Enviropment->GenerateTerrain(); }

SpawnQueue GeneralStageManager::GetSpawnQueue() const { return SpawnQueue::OfPlace(spawnId); }
// Takes its own copy of the boxes, which it can then move into the spawner without emptying
// _enemySpawnAreas.
Routine GeneralStageManager::SpawnEnemys(std::vector<Box> boxes)
{
    EnemyManager& enemies = *Game().Enemys;
    SpawnQueue queue = GetSpawnQueue();
    // Has to be read before the queue is moved away below.
    bool isOfPlace = queue.SpawnType() == config::SpawnTypes::Location;
    // Added before the spawner starts, so that the first enemies are reported too.
    enemies.OnSpawnAmountChangedEvent.Add(this, &GeneralStageManager::OnSpawnAmountChanged);
    enemies.StartSpawner(std::move(boxes), std::move(queue));
    // Only a queue of the Location type holds up the launch until it is completed; other types go
    // on after one frame, and their enemies may still be coming when the player is created.
    if (isOfPlace)
        co_await Until([&enemies] { return enemies.IsSpawnQueueCompleted; });
    else
        co_await NextFrame();
}
void GeneralStageManager::OnSpawnAmountChanged(int count, int total, bool isAdded, SceneObject& spawn)
{
    // Analytics hear only of arrivals, while the virtual operation below also gets the losses.
    if (isAdded)
        services::AnalyticsHelper::Mobs::mob_spawned(SceneName(), spawn.Get<Spawn>()->ID().ToString());
    OnEnemyCountChanged(count, total, isAdded, spawn);
}

// ---------------------------------------------------------------- entering and leaving

void GeneralStageManager::ActivateOnLoadFinish()
{
    for (const Ref<SceneObject>& object : _objectsToActivateOnLoadFinish)
        object->SetActive(true);
}
void GeneralStageManager::OnPrepareBeforeLoadScreenOff()
{
    StageManager::OnPrepareBeforeLoadScreenOff();
    if (Game().Enemys)
        Game().Enemys->ResetSpawnsPositions();
    core::QuestTrigger::OnPost.Raise(core::QuestTriggerType::EnterLocation, {.Id = StageID()});
    if (Ref<TerrainGenerator> terrain = _biom ? Game().Terrain : nullptr; terrain && terrain->IsGrassExists())
        terrain->Grass()->Show();
    // The game window may still be open from before; then the windows above it are left instead of
    // opening it a second time.
    if (ui::WindowsManager::IsOpened<windows::GameWindowController>())
        ui::WindowsManager::BackToSelectWindow<windows::GameWindowController>();
    else
        ui::WindowsManager::Open<windows::GameWindowController>();
    ActivateOnLoadFinish();
}
// Opens one of the windows that come by themselves when the player has entered: an offer, the calendar, or the question for a rating.
static void ShowWindows()
{
    // The tests stop at the first success, so at most one window comes: the calendar is tried only
    // if no offer opened, and the rating only if neither did.
    if (Ref<shop::OfferManager> offers = core::Dependency::Get<shop::OfferManager>(); offers && (offers->OpenOffer() || offers->OpenCalendar()))
        return;
    if (Ref<services::RateUsManager> rate = core::Dependency::Get<services::RateUsManager>(); rate && rate->IsRateUsReady())
        rate->ShowRateUs({});
}
void GeneralStageManager::OnStageActivated()
{
    TellState(*this, "enter");
    StageManager::OnStageActivated();
    // After a death the windows are left as they are.
    if (!_isPlayerDead)
        ui::WindowsManager::BackToSelectWindow<windows::GameWindowController>();
    if (Game().Enemys)
        Game().Enemys->SetAllSpawnsActive(true);
    _isSavePlayerPosition = true;
    // When the night window is due, the others are handed to it as a callback instead of being
    // opened at the same time.
    if (Ref<home::BunkerManager> bunker = The<run::GameEngine>().BunkerManager(); bunker && bunker->IsNightWindowReady())
        bunker->OpenNightWindow(ShowWindows);
    else
        ShowWindows();
}
void GeneralStageManager::OnStageDeactivated()
{
    TellState(*this, "exit");
    StageManager::OnStageDeactivated();
    // Closes the span that began in OnStageActivated; OnStageExit ends it earlier when the player
    // walks out.
    _isSavePlayerPosition = false;
    ui::WindowsManager::BackToSelectWindow<windows::GameWindowController>();
    Game().InputManager->SetIsGameInputEnable(false);
    if (Game().Borders)
        Game().Borders->Reinit();
    if (Game().Enemys)
        Game().Enemys->SetAllSpawnsActive(false);
}
void GeneralStageManager::OnBeforeStageSceneUnloaded()
{
    StageManager::OnBeforeStageSceneUnloaded();
    if (_mainPlayerPoolableObject)
        _mainPlayerPoolableObject->Release();
    // Forgotten after the release, so a second call can't give the same object back twice.
    _mainPlayerPoolableObject = nullptr;
}
void GeneralStageManager::Disabled()
{
    // While the application quits, the shared game object is left untouched.
    if (!core::CurrentGame::IsApplicationQuitting())
        Game().SelfRegisterMainCamera(nullptr);
}
void GeneralStageManager::OnStageExit()
{
    // The map is noted as the player's whereabouts, and the saving of his position is switched
    // off, before the runner begins to leave the place.
    The<save::Whereabouts>().GoToMap();
    if (Ref<actors::PlayerController> player = PlayerHere())
        player->SetActive(false);
    _isSavePlayerPosition = false;
    Game().Runner->ExitStage();
}

}
