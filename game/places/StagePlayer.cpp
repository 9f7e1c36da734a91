/*
 * Brings the player into a place, keeps track of where he stands, and leaves his body there when
 * he dies. CreatePlayer takes a body from the pool, hidden and passive, and ShowPlayer later puts
 * it at the saved local position and wakes it. Update saves that position from time to time until
 * OnPlayerDead stops it. A death moves the carried things into a container and writes one set of
 * keys about the body, from which InstantiatePlayerCorp sets it up again at a later visit.
 */
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Surroundings.h"
#include "engine/sound/Sounds.h"
#include "game/actors/PlayerController.h"
#include "game/actors/body/AppearanceController.h"
#include "game/actors/body/CameraFollowController.h"
#include "game/actors/enemies/EnemyManager.h"
#include "game/actors/ghosts/PvpManagerStageComponent.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/QuestTrigger.h"
#include "game/core/input/InputManager.h"
#include "game/core/pools/PoolsManager.h"
#include "game/core/settings/Layers.h"
#include "game/core/settings/PrefabPresets.h"
#include "game/core/tools/Tools.h"
#include "game/places/GeneralStageManager.h"
#include "game/player/PlayerCorp.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/containers/LocationsDbHelper.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemAsset.h"
#include "game/run/Runner.h"
#include "game/save/PlayerDataDb.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/world/Grounded.h"
#include "game/world/land/EnviropmentManager.h"

// GeneralStageManager: how the player enters a place, where he is there, and what he leaves behind when he dies.
namespace windows { class GameOverWindowController; class GameWindowController; }

namespace places {

using core::Game;
using player::PlayerCorp;
using save::PP;
using world::GroundBelow;

static save::PlayerDataDb& Data() { return The<save::PlayerDataDb>(); }
// Can be null, so callers check it before they take anything out.
static Ref<core::CompositeObjectPool> People() { return The<core::PoolsManager>().GetPool<core::CompositeObjectPool>(); }

// ---------------------------------------------------------------- entering

EnterPosition GeneralStageManager::GetEnterPosition()
{
    // A place without enter points gives the default position. The draw comes from the shared
    // generator, so it matters whether a place has set its seed before.
    return _enterPoints.empty() ? EnterPosition{} : core::Tools::GetRandomElement(_enterPoints, SharedRandom());
}
Ref<actors::PlayerController> GeneralStageManager::PlayerHere() const
{
    // Null until CreatePlayer has run, which is why most methods here test it first.
    return _mainPlayerPoolableObject ? _mainPlayerPoolableObject.Object().Get<actors::PlayerController>() : nullptr;
}

void GeneralStageManager::CreatePlayer()
{
    core::IPoolIdentifier id = Game().Presets().PrefabPresets->GetMainPlayerPoolId(Game().PlayerGender());
    _mainPlayerPoolableObject = People() ? People()->Pop(id, {}, {}, true, &Object()) : nullptr;
    if (!_mainPlayerPoolableObject)
        throw std::runtime_error("there is no body for the player");
    // He must neither aim nor be seen while the place is still loading. FinalizePlayerInit and
    // SetPlayerVisible take these three settings back.
    PlayerHere()->SetCanSearchForTarget(false);
    PlayerHere()->AppearanceController()->SetSilhouette(false);
    SetPlayerVisible(false);
    SceneObject& player = _mainPlayerPoolableObject.Object();
    if (Ref<Surroundings> air = Object().GetInChildren<Surroundings>())
        air->SetFocus(player);
    // The player does the hearing, but left and right follow the camera. Either may be missing;
    // then the facing stays as it is.
    if (Ref<Camera> camera = Object().GetInChildren<Camera>(); camera && player.Get<SoundListener>())
        player.Get<SoundListener>()->SetFacing(camera.Object());
}
void GeneralStageManager::SetPlayerVisible(bool value)
{
    Ref<actors::PlayerController> player = PlayerHere();
    if (!player)
        return;
    // An unseen player is no target either, so nothing can attack him before he is shown.
    player->SetSelfTargetActive(value);
    player->AppearanceController()->SetVisible(value);
}
void GeneralStageManager::FinalizePlayerInit()
{
    if (Ref<actors::PlayerController> player = PlayerHere())
    {
        player->AppearanceController()->SetSilhouette(true);
        player->SetCanSearchForTarget(true);
    }
    // Outside the check on purpose of order: input comes on even when there is no player body
    // here.
    Game().InputManager->SetIsGameInputEnable(true);
}
void GeneralStageManager::ShowPlayer()
{
    // The warp comes first, so that he is not seen for a moment where the pool put him.
    WarpPlayerToPoint(PlayerLocalPosition());
    SetPlayerVisible(true);
    FinalizePlayerInit();
}
// Puts the player there, with his face to the middle of the place.
void GeneralStageManager::WarpPlayerToPoint(Vector3 point)
{
    Ref<actors::PlayerController> player = PlayerHere();
    if (!player)
        return;
    Vector3 place = Object().WorldMatrix().Point(point);
    player->SetEnabled(true);
    // The point is local, the warp wants world coordinates. The second argument is the way from
    // there to the world's origin: from (10, 0, 5) it is (-10, 0, -5).
    player->Warp(place, -place);
    if (Ref<actors::CameraFollowController> camera = Game().CameraController)
        camera->Warp();
}
void GeneralStageManager::ChangePlayerAutoWorkMode(bool value)
{
    if (Ref<actors::PlayerController> controller = actors::PlayerController::Current())
        controller->SetAutoWorkMode(value);
}

// ---------------------------------------------------------------- his position

void GeneralStageManager::Update()
{
    // After a death nothing may be saved: OnPlayerDead has set the position to zero, and the next
    // save would put the place of death over it.
    if (!_isSavePlayerPosition || _isPlayerDead || !_mainPlayerPoolableObject)
        return;
    _lastPlayerPositionSaveTimer += DeltaTime();
    if (_lastPlayerPositionSaveTimer > SAVE_PALYER_POSITION_INTERVAL)
        SavePlayerPosition();
}
// Saves where the player is, but never beyond the border: when he comes back, he would leave at once.
void GeneralStageManager::SavePlayerPosition()
{
    // Reset here and not in Update, so that a save from elsewhere also starts the interval anew.
    _lastPlayerPositionSaveTimer = 0;
    Vector3 place = Object().FromWorld().Point(_mainPlayerPoolableObject.Object().Position());
    Vector2 extents = _locationSettings->LocationLocalExtents();
    // The y of the extents bounds z, and the height is left alone. With extents (20, 30), a local
    // point (25, 1, -10) is saved as (20, 1, -10).
    SetPlayerLocalPosition({std::clamp(place.x, -extents.x, extents.x), place.y, std::clamp(place.z, -extents.y, extents.y)});
}

// ---------------------------------------------------------------- his death

void GeneralStageManager::OnPlayerDead(float itemDestroyChance)
{
    ui::WindowsManager::BackToSelectWindow<windows::GameWindowController>();
    // Needs the player's body where he fell and his things still in the inventory, so it comes
    // before the rest is reset.
    SavePlayerCorp(itemDestroyChance);
    core::QuestTrigger::OnActivate.Raise(false);
    // The next entry must not start from where he died. _isPlayerDead then keeps Update from
    // writing the old position back.
    SetPlayerLocalPosition({});
    _isPlayerDead = true;
    // No more enemies or raiders may appear around the dead player. Either manager can be missing.
    if (Game().Enemys)
        Game().Enemys->SetAllSpawnsActive(false);
    if (Ref<actors::PvpManagerStageComponent> others = GetStageComponent<actors::PvpManagerStageComponent>())
        others->SetAllSpawnsActive(false);
    Game().InputManager->SetIsGameInputEnable(true);
    ui::WindowsManager::Open<windows::GameOverWindowController>();
    Game().Runner->ResetCurrentScene();
}

// The nearest ground where the player can walk: he must be able to reach his body.
Vector3 GeneralStageManager::GetPlayerCorpCreationPosition() const
{
    constexpr float Far = 30;
    // The point is first brought inside the land, then moved to walkable ground within 30 of it.
    // If there is none that near, the clamped point itself is used.
    const Vector3 place = Game().Enviropment->ClampPoint(_mainPlayerPoolableObject.Object().Position());
    return NearestOnMesh(place, Far).value_or(place);
}
// Leaves the player's body with all that he carried, and removes the former one. False when he had nothing: then the former one stays.
bool GeneralStageManager::SavePlayerCorp(float itemDestroyChance)
{
    player::Inventory& things = *Game().Inventory;
    const save::ContainerType carried[] = {save::ContainerType::PlayerProperty};
    // Counted before anything is moved, since it also becomes the size of the body's container:
    // there is room even if nothing is lost.
    const size_t count = things.PermanentRepository().GetItems(carried).size();
    if (count == 0)
        return false;
    // There is one set of keys for one body, so the former has to go before the new one's data is
    // written over it.
    RemovePlayerCorp();
    Data().SetFloat(PP::PLAYER_CORP_LOCATION, float(StageID()));
    Data().SetVector3(PP::PLAYER_CORP_POSITION, GetPlayerCorpCreationPosition());
    // Only the turn about the upright axis is kept. The slope is found again when the body is set
    // up.
    Data().SetVector3(PP::PLAYER_CORP_ROTATION, {0, _mainPlayerPoolableObject.Object().Angles().y, 0});

    // Has to come before the move, because it finds the things by their still being the player's
    // property.
    WearPlayerAssets();
    player::ContainerModel& left = things.PermanentRepository().AddContainer<player::ContainerModel>(int(count), save::ContainerType::Corp);
    things.MovePlayerAssets(left, itemDestroyChance);
    // The link from the body to its container; the keys above tell only where it lies.
    Data().SetString(PP::PLAYER_CORP_UUID, left.UUID().ToText());
    // After the move, so that only what did not get into the body is lost here.
    things.DestroyPlayerAssets();
    return true;
}
void GeneralStageManager::WearPlayerAssets() const
{
    const save::ContainerType carried[] = {save::ContainerType::PlayerProperty};
    for (const player::ItemPtr& item : Game().Inventory->PermanentRepository().GetItems(carried))
        if (item->ItemAsset().IsBreackable())
        {
            // Drawn for each thing by itself. The loss is a share of the asset's durability, not
            // of what is left: with 200 and a share of 0.25 it is 50, so 120 becomes 70, and 30
            // becomes 1, since nothing breaks entirely.
            float share = SharedRandom().Range(_onDeathItemDamageMinMax.x, _onDeathItemDamageMinMax.y);
            item->SetDurability(std::max(item->Durability() - RoundToInt(share * float(item->ItemAsset().GetDurability())), 1));
        }
}

void GeneralStageManager::FindPlayerCorpRestorePosition(Vector3& position, Quaternion& rotation) const
{
    constexpr float Step = 0.4f;                         // metres: the most that a floor lies above the ground
    RayHit floor = GroundBelow(position);
    // The second ray starts 0.4 above the ground and goes 0.8 down. With ground at height 2 it
    // covers 2.4 to 1.6: a floor at 2.3 is found, a table top at 2.5 is not.
    if (floor)
        floor = Raycast({floor.point + Vector3{0, Step, 0}, {0, -1, 0}}, 2 * Step, LayerMask::Of(core::Layers::Ground) | LayerMask::Of(core::Layers::Solid));
    // Without a hit the saved position and rotation stay as they were.
    if (!floor)
        return;
    position = floor.point;
    // The tilt is applied after the saved turn, so the body lies along the slope and still points
    // the way he faced.
    rotation = FromTo({0, 1, 0}, floor.normal) * rotation;
}
void GeneralStageManager::InstantiatePlayerCorp()
{
    Ref<player::ContainerModel> things = PlayerCorp::Things();
    // Nothing is set up if the body lies in another place, if its container is gone or if there is
    // no pool.
    if (!PlayerCorp::LiesIn(core::StageIDs(StageID())) || !things || !People())
        return;
    Vector3 position = Data().GetVector3(PP::PLAYER_CORP_POSITION);
    Quaternion rotation = Rotation(Data().GetVector3(PP::PLAYER_CORP_ROTATION));
    FindPlayerCorpRestorePosition(position, rotation);
    People()->Pop(Game().Presets().PrefabPresets->GetPlayerCorpPoolId(Game().PlayerGender(), things->UUID().ToText()), position, rotation, true, &Game().Enviropment.Object());
}
void GeneralStageManager::RemovePlayerCorp() { player::LocationsDbHelper::RemovePlayerCorp(); }

}
