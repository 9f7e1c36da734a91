/*
 * Leads a place from its settings through growth and play to the exit. Init hands the settings to
 * the shared managers, Launch grows the ground and fetches the player's body from a pool, and the
 * later hooks show him, switch on input and release the body at the end. In between, Update stores
 * his position and notices when he walks out. It does so only while `_isSavePlayerPosition` is
 * set, which activation turns on and deactivation, death and leaving turn off.
 */
#include "game/world/GeneralStageManager.h"
#include "engine/base/Random.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Surroundings.h"
#include "engine/sound/Sounds.h"
#include "game/actors/body/CameraFollowController.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/StageIDs.h"
#include "game/core/input/InputManager.h"
#include "game/core/pools/PoolsManager.h"
#include "game/core/settings/PrefabPresets.h"
#include "game/actors/PlayerController.h"
#include "game/player/inventory/Inventory.h"
#include "game/quests/QuestsProxy.h"
#include "game/run/Runner.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/windows/questions/SimplePopupController.h"
#include "game/world/land/EnviropmentManager.h"
#include "game/world/land/NatureScatterers.h"
#include "game/world/land/ParticleGrass.h"
#include "game/world/land/TerrainGenerator.h"

namespace world {

using core::Game;

COMPONENT(GeneralStageManager, _isSaveableStage, _locationSettings, _biom, _stageModifiers, _enterPoints, _lootConfig)

static void Tell(const StageManager& stage, const char* state) { services::AnalyticsHelper::Location::location(stage.SceneName(), state); }

// What is set from afar comes on top of the place's own.
void GeneralStageManager::Init(int id)
{
    StageManager::Init(id);
    Game().Enviropment->SetLocationSettings(_locationSettings);
    // The border is taken off on both sides: a plane of 100 with 5 border quads of size 2 leaves
    // 100 - 2 * 5 * 2 = 80.
    if (Game().CameraController)
        Game().CameraController->SetLocationSize(_locationSettings->PlaneSize() - Vector2{1, 1} * (2 * float(_locationSettings->BorderSizeQuads()) * _locationSettings->QuadSize()));
    Game().Enviropment->SetBiom(_biom);
    // Replaces or adds just the aliases that the remote list names; the rest of `_lootConfig`
    // stays. Only the first entry for this stage counts.
    for (const auto& location : The<config::RemoteConfig>().LootLists.Get()->Locations)
        if (location.StageId == StageID())
        {
            for (const auto& [alias, list] : location.LootLists)
                _lootConfig[alias] = list;
            break;
        }
}
player::IItemsRepository& GeneralStageManager::EnviropmentContainersRepository() const { return Game().Inventory->TemporaryRepository(); }

Routine GeneralStageManager::Launch()
{
    Tell(*this, "generated");
    // The entrance is chosen before anything grows, so modifiers and scatterers can already ask
    // where the player will stand.
    SetPlayerLocalPosition(GetEnterPosition().Point);
    co_await Grow();
    // Comes after Grow, when the ground and the ways are there for him.
    CreatePlayer();
    co_await StageManager::Launch();
}
Routine GeneralStageManager::Grow()
{
    // Calls one phase on each modifier, in the order of the list. A modifier therefore sees the
    // work that earlier ones did in the same phase.
    auto tell = [this](void (StageModifier::*phase)()) {
        for (const Ref<StageModifier>& modifier : _stageModifiers)
            (modifier.Get()->*phase)();
    };
    // Without a biom or a terrain all phases are skipped, and only the ways are built.
    if (Ref<TerrainGenerator> terrain = _biom ? Game().Terrain : nullptr)
    {
        tell(&StageModifier::BeforeTerrainGenerated);
        Game().Enviropment->GenerateTerrain();
        tell(&StageModifier::AfterTerrainGenerated);
        if (_locationSettings->IsWaterEnabled())
            terrain->CalculateWaterFilling();
        terrain->PopulateMesh();
        // Drawn from the shared generator at this point of the sequence. Another draw before it,
        // or moving it, would change the grass and whatever is drawn later from the same start.
        uint32_t seed = uint32_t(SharedRandom().Range(0, INT_MAX));
        terrain->BuildGrass(_locationSettings->Grass(), seed);
        terrain->InitTerrain();
        // The waits spread the growth over several frames instead of one long one.
        co_await NextFrame();
        tell(&StageModifier::OnCreateFloor);
        co_await NextFrame();
        tell(&StageModifier::BeforeNatureScaterred);
        if (Ref<INatureScatterer> nature = Object().Get<INatureScatterer>())
            co_await nature->Scatter();
        tell(&StageModifier::AfterNatureScaterred);
        co_await NextFrame();
    }
    // Last, because the ways have to go round what was scattered before. A place made by hand gets
    // them here too.
    if (Ref<NavigationSurface> ways = Object().GetInChildren<NavigationSurface>())
        co_await ways->Build();
}
EnterPosition GeneralStageManager::GetEnterPosition()
{
    // With three points the index is 0, 1 or 2; this relies on Range leaving out its upper bound.
    // An empty list gives the origin and no spawn area.
    return _enterPoints.empty() ? EnterPosition{} : _enterPoints[size_t(SharedRandom().Range(0, int(_enterPoints.size())))];
}

void GeneralStageManager::CreatePlayer()
{
    Ref<core::CompositeObjectPool> pool = The<core::PoolsManager>().GetPool<core::CompositeObjectPool>();
    core::IPoolIdentifier id = Game().Presets().PrefabPresets->GetMainPlayerPoolId(Game().PlayerGender());
    _mainPlayerPoolableObject = pool ? pool->Pop(id, {}, {}, true, &Object()) : nullptr;
    // Thrown here because the next lines use the body without asking again.
    if (!_mainPlayerPoolableObject)
        throw std::runtime_error("there is no body for the player");
    SceneObject& player = _mainPlayerPoolableObject.Object();
    // He looks for nothing until OnStageActivated allows it, so no fight or work starts behind the
    // loading screen.
    SetPlayerSearching(false);
    if (Ref<Surroundings> air = Object().GetInChildren<Surroundings>())
        air->SetFocus(player);
    // Sounds take their direction from the camera, so left and right agree with the picture and
    // not with the way the body faces.
    if (Ref<Camera> camera = Object().GetInChildren<Camera>(); camera && player.Get<SoundListener>())
        player.Get<SoundListener>()->SetFacing(camera.Object());
}
void GeneralStageManager::SetPlayerSearching(bool value)
{
    // Does nothing while there is no body, but a body must carry a PlayerController.
    if (_mainPlayerPoolableObject)
        _mainPlayerPoolableObject.Object().Get<actors::PlayerController>()->SetCanSearchForTarget(value);
}
// Into the place, so that one sees what lies there.
void GeneralStageManager::WarpPlayerToPoint(Vector3 point)
{
    if (!_mainPlayerPoolableObject)
        return;
    // `point` is in the place's own coordinates, while the controller wants world ones.
    Vector3 place = Object().WorldMatrix().Point(point);
    if (Ref<actors::PlayerController> controller = _mainPlayerPoolableObject.Object().Get<actors::PlayerController>())
    {
        controller->SetEnabled(true);
        // The second argument is the direction to look: with the place at the origin and the
        // player at (10, 0, 0) it is (-10, 0, 0), towards the middle.
        controller->Warp(place, Object().Position() - place);
    }
    if (Ref<actors::CameraFollowController> camera = Game().CameraController)
        camera->Warp();
}

void GeneralStageManager::ChangePlayerAutoWorkMode(bool value)
{
    if (Ref<actors::PlayerController> controller = actors::PlayerController::Current())
        controller->SetAutoWorkMode(value);
}

void GeneralStageManager::OnPrepareBeforeLoadScreenOff()
{
    StageManager::OnPrepareBeforeLoadScreenOff();
    WarpPlayerToPoint(PlayerLocalPosition());
    if (Ref<TerrainGenerator> terrain = _biom ? Game().Terrain : nullptr; terrain && terrain->IsGrassExists())
        terrain->Grass()->Show();
    // An open game window is returned to, so that a second one isn't opened on top.
    if (ui::WindowsManager::IsOpened<windows::GameWindowController>())
        ui::WindowsManager::BackToSelectWindow<windows::GameWindowController>();
    else
        ui::WindowsManager::Open<windows::GameWindowController>();
}
void GeneralStageManager::OnStageActivated()
{
    Tell(*this, "enter");
    StageManager::OnStageActivated();
    SetPlayerSearching(true);
    Game().InputManager->SetIsGameInputEnable(true);
    // Time spent outside on an earlier visit must not count towards leaving this one.
    outside = 0;
    _isSavePlayerPosition = true;
    if (StageType() == world::StageType::Home)           // whoever fell has woken
        The<save::PlayerDataDb>().SetInt(save::PP::IS_PLAYER_DEAD, 0);
}
void GeneralStageManager::OnStageDeactivated()
{
    Tell(*this, "exit");
    StageManager::OnStageDeactivated();
    // From here on Update leaves the stored position alone.
    _isSavePlayerPosition = false;
    ui::WindowsManager::BackToSelectWindow<windows::GameWindowController>();
    Game().InputManager->SetIsGameInputEnable(false);
}
void GeneralStageManager::OnBeforeStageSceneUnloaded()
{
    StageManager::OnBeforeStageSceneUnloaded();
    if (_mainPlayerPoolableObject)
        _mainPlayerPoolableObject->Release();
    // The body belongs to the pool again, so the reference is dropped; the checks elsewhere then
    // find no player.
    _mainPlayerPoolableObject = nullptr;
}
void GeneralStageManager::Disabled()
{
    if (!core::CurrentGame::IsApplicationQuitting())
        Game().SelfRegisterMainCamera(nullptr);
}

void GeneralStageManager::Update()
{
    if (!_isSavePlayerPosition || !_mainPlayerPoolableObject)
        return;
    // Into the place's own coordinates, in which both the extents and the stored position are
    // given.
    Vector3 place = Object().FromWorld().Point(_mainPlayerPoolableObject.Object().Position());
    Vector2 extents = _locationSettings->LocationLocalExtents();
    bool isInside = std::abs(place.x) <= extents.x && std::abs(place.z) <= extents.y;
    constexpr float margin = 1.5f;                       // back from the map, nobody stands on the border
    // With extents of 20 he is stored between -18.5 and 18.5, even when he stands at 20.6. Extents
    // must be at least 1.5, since std::clamp needs its lower bound not above the upper.
    SetPlayerLocalPosition({std::clamp(place.x, margin - extents.x, extents.x - margin), place.y, std::clamp(place.z, margin - extents.y, extents.y - margin)});
    // Counts time without a break: one frame inside sets it back to 0. In frames of 0.2 s he
    // leaves on the third, at 0.6.
    outside = isInside ? 0 : outside + DeltaTime();
    if (outside >= 0.5f)
    {
        // Cleared first, so that the following frames don't ask for the exit again.
        _isSavePlayerPosition = false;
        OnStageExit();
    }
}
// What he carries stays with him.
void GeneralStageManager::OnPlayerDead(float)
{
    ui::WindowsManager::BackToSelectWindow<windows::GameWindowController>();
    if (Game().Quests)
        Game().Quests->SetQuestsActive(false);
    // The next start is from the origin. The flag below has to go as well, or Update would write
    // the place of death over it.
    SetPlayerLocalPosition({});
    _isSavePlayerPosition = false;
    Game().InputManager->SetIsGameInputEnable(true);
    Game().Runner->ResetCurrentScene();
    // Both buttons lead to the same exit, so closing the popup either way can't keep him in the
    // place.
    Handler<> goHome(&*Game().Runner, &run::Runner::ExitStage);
    ui::WindowsManager::Open<windows::SimplePopupController>(windows::SimplePopupConfig{.OnConfirm = goHome, .OnCancel = goHome, .IsPositive = false,
        .Title = "window.game_over.title", .Description = ui::Localization::Get("window.game_over.hint"), .BtnConfirmText = "window.game_over.close"}, true);
}
void GeneralStageManager::OnStageExit()
{
    // Stored before the runner is asked to leave, so that the destination is already in the data
    // when it does.
    The<save::PlayerDataDb>().SetInt(save::PP::STAGE_NEXT, int(core::StageIDs::Map));
    // He can't walk on while the place closes; WarpPlayerToPoint enables the controller again.
    if (_mainPlayerPoolableObject)
        _mainPlayerPoolableObject.Object().Get<actors::PlayerController>()->SetEnabled(false);
    Game().Runner->ExitStage();
}

}
