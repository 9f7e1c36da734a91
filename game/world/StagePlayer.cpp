/*
 * Takes the player's body from a pool, keeps his position saved while he walks, and turns his
 * death into a stored corpse with his things. CreatePlayer leaves him hidden and without targets
 * until ShowPlayer warps him to his place and hands him over to the game. OnPlayerDead stores the
 * corpse's location, position, rotation and container id, and InstantiatePlayerCorp later reads
 * them back to lay a body there.
 */
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/navigation/Navigation.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Surroundings.h"
#include "engine/sound/Sounds.h"
#include "game/actors/PlayerController.h"
#include "game/actors/body/AppearanceController.h"
#include "game/actors/body/CameraFollowController.h"
#include "game/actors/body/RoomToLie.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/input/InputManager.h"
#include "game/core/pools/PoolsManager.h"
#include "game/core/settings/PrefabPresets.h"
#include "game/core/tools/Tools.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemAsset.h"
#include "game/quests/QuestsProxy.h"
#include "game/quests/ghosts/PvpManagerStageComponent.h"
#include "game/run/Runner.h"
#include "game/save/PlayerDataDb.h"
#include "game/save/tables/LocationsDb.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/windows/night/GameOverWindowController.h"
#include "game/world/GeneralStageManager.h"
#include "game/world/Grounded.h"
#include "game/world/PlayerCorp.h"
#include "game/world/enemies/EnemyManager.h"
#include "game/world/land/EnviropmentManager.h"

// The player in a place: how he comes, where he is, and what stays when he falls.
namespace world {

using core::Game;
using save::PP;

static save::PlayerDataDb& Data() { return The<save::PlayerDataDb>(); }
static Ref<core::CompositeObjectPool> People() { return The<core::PoolsManager>().GetPool<core::CompositeObjectPool>(); }

// ---------------------------------------------------------------- he comes

EnterPosition GeneralStageManager::GetEnterPosition()
{
    return _enterPoints.empty() ? EnterPosition{} : core::Tools::GetRandomElement(_enterPoints, SharedRandom());
}
Ref<actors::PlayerController> GeneralStageManager::PlayerHere() const
{
    // Null until CreatePlayer has got a body, so the other methods test it. CreatePlayer needn't,
    // because it has thrown by then if there is none.
    return _mainPlayerPoolableObject ? _mainPlayerPoolableObject.Object().Get<actors::PlayerController>() : nullptr;
}

void GeneralStageManager::CreatePlayer()
{
    core::IPoolIdentifier id = Game().Presets().PrefabPresets->GetMainPlayerPoolId(Game().PlayerGender());
    _mainPlayerPoolableObject = People() ? People()->Pop(id, {}, {}, true, &Object()) : nullptr;
    if (!_mainPlayerPoolableObject)
        throw std::runtime_error("there is no body for the player");
    // He stays without targets, silhouette and visibility until ShowPlayer undoes all three.
    PlayerHere()->SetCanSearchForTarget(false);
    PlayerHere()->AppearanceController()->SetSilhouette(false);
    SetPlayerVisible(false);
    SceneObject& player = _mainPlayerPoolableObject.Object();
    if (Ref<Surroundings> air = Object().GetInChildren<Surroundings>())
        air->SetFocus(player);
    // The listener is on the player but takes its facing from the camera, so that sounds come from
    // the side on which they are seen.
    if (Ref<Camera> camera = Object().GetInChildren<Camera>(); camera && player.Get<SoundListener>())
        player.Get<SoundListener>()->SetFacing(camera.Object());
}
void GeneralStageManager::SetPlayerVisible(bool value)
{
    Ref<actors::PlayerController> player = PlayerHere();
    if (!player)
        return;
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
    Game().InputManager->SetIsGameInputEnable(true);
}
void GeneralStageManager::ShowPlayer()
{
    // Warped while he is still hidden, so that he isn't seen at the spot where the pool put him.
    WarpPlayerToPoint(PlayerLocalPosition());
    SetPlayerVisible(true);
    FinalizePlayerInit();
}
void GeneralStageManager::KeepFoesAway()
{
    if (const Ref<actors::PlayerController> player = PlayerHere(); player && Game().Enemys)
        Game().Enemys->KeepAwayFrom(player.Object().Position());
}
// Into the place, so that one sees what lies there.
void GeneralStageManager::WarpPlayerToPoint(Vector3 point)
{
    Ref<actors::PlayerController> player = PlayerHere();
    if (!player)
        return;
    // The point is local to the place, as SavePlayerPosition stores it. The second argument of
    // Warp leads from him towards the world's origin: at {10, 0, 4} it is {-10, 0, -4}.
    Vector3 place = Object().WorldMatrix().Point(point);
    player->SetEnabled(true);
    player->Warp(place, -place);
    // After the player, so that the camera starts from his new place.
    if (Ref<actors::CameraFollowController> camera = Game().CameraController)
        camera->Warp();
}
void GeneralStageManager::ChangePlayerAutoWorkMode(bool value)
{
    if (Ref<actors::PlayerController> controller = actors::PlayerController::Current())
        controller->SetAutoWorkMode(value);
}

// ---------------------------------------------------------------- where he is

void GeneralStageManager::Update()
{
    // Once he is dead nothing more is saved here, or the position that OnPlayerDead resets would
    // be overwritten.
    if (!_isSavePlayerPosition || _isPlayerDead || !_mainPlayerPoolableObject)
        return;
    _lastPlayerPositionSaveTimer += DeltaTime();
    if (_lastPlayerPositionSaveTimer > SAVE_PALYER_POSITION_INTERVAL)
        SavePlayerPosition();
}
// Never on the border: whoever comes back would leave at once.
void GeneralStageManager::SavePlayerPosition()
{
    // Reset here and not in Update, so that a save from elsewhere starts the interval anew too.
    _lastPlayerPositionSaveTimer = 0;
    Vector3 place = Object().FromWorld().Point(_mainPlayerPoolableObject.Object().Position());
    Vector2 extents = _locationSettings->LocationLocalExtents();
    // With extents {40, 30}, a local place of {43, 1, -35} is saved as {40, 1, -30}. The height
    // isn't limited.
    SetPlayerLocalPosition({std::clamp(place.x, -extents.x, extents.x), place.y, std::clamp(place.z, -extents.y, extents.y)});
}

// ---------------------------------------------------------------- he falls

void GeneralStageManager::OnPlayerDead(float itemDestroyChance)
{
    ui::WindowsManager::BackToSelectWindow<windows::GameWindowController>();
    SavePlayerCorp(itemDestroyChance);
    if (Game().Quests)
        Game().Quests->SetQuestsActive(false);
    // The next start is from the place's origin, not from where he fell. The flag below keeps
    // Update from saving over it.
    SetPlayerLocalPosition({});
    _isPlayerDead = true;
    if (Game().Enemys)
        Game().Enemys->SetAllSpawnsActive(false);
    if (Ref<quests::PvpManagerStageComponent> others = GetStageComponent<quests::PvpManagerStageComponent>())
        others->SetAllSpawnsActive(false);
    Game().InputManager->SetIsGameInputEnable(true);
    ui::WindowsManager::Open<windows::GameOverWindowController>();
    Game().Runner->ResetCurrentScene();
}

// Whoever comes to `from` finds his body a step away.
Vector3 GeneralStageManager::StepAside(Vector3 place, Vector3 from)
{
    // Step is longer than Least, so a walk that is cut short by less than 0.4 m still counts as a
    // step away.
    constexpr float Step = 1.8f, Least = 1.4f;           // metres
    constexpr int Sides = 8;
    // Only the distance on the level counts, so a difference in height alone doesn't keep the body
    // where it is.
    if (Length(Vector3{place.x - from.x, 0, place.z - from.z}) > Least)
        return place;
    Vector3 best = place;
    for (int i = 0; i < Sides; i++)
    {
        // Tries eight directions around `from`, 45 degrees apart, and takes the point where each
        // walk ends.
        const Vector3 side = WalkStraight(from, from + Rotation(0, float(i) * 360 / Sides, 0) * Vector3{Step, 0, 0}).point;
        // Of the ends that are far enough, the one nearest to where he fell wins. While `best ==
        // place`, none has been found yet; if all walks are too short, the place stays as it was.
        if (Distance(side, from) > Least && (best == place || Distance(side, place) < Distance(best, place)))
            best = side;
    }
    return best;
}
Vector3 GeneralStageManager::GetPlayerCorpCreationPosition() const
{
    Vector3 place = Game().Enviropment->ClampPoint(_mainPlayerPoolableObject.Object().Position());
    // Enter points are local to the place, so each is brought into the world before it is
    // compared.
    for (const EnterPosition& each : _enterPoints)
        place = StepAside(place, Object().WorldMatrix().Point(each.Point));
    return place;
}
// Not through a fence, nor in a bed.
void GeneralStageManager::LayDown(Vector3& place, float& facing)
{
    // The body lies forward from where he stood. From -0.6 to 1.3 in steps of 0.19 makes about
    // eleven points along it, and these are what the search for room gets.
    constexpr float Feet = -0.6f, Middle = 0.35f, Head = 1.3f, Each = 0.19f; // metres before where he stood
    const Vector3 ahead = Rotation(0, facing, 0) * Vector3{0, 0, 1}, middle = place + ahead * Middle;
    std::vector<Vector3> body;
    for (float at = Feet; at <= Head; at += Each)
        body.push_back(place + ahead * at);
    const actors::RoomToLie room = actors::FindRoomToLie(body, middle, ahead);
    // The turn is added first, because the next line measures back along the new direction. The
    // room found fixes the body's middle, and the place lies 0.35 m behind it. With no turn and no
    // move, the place comes out as it went in.
    facing += room.Turned;
    place = middle + room.Moved - Rotation(0, facing, 0) * Vector3{0, 0, Middle};
    // The move may have changed what lies beneath. Where no floor is found, the height stays as
    // computed.
    if (const std::optional<Vector3> floor = FloorBelow(place))
        place = *floor;
}
// There is one body at a time.
void GeneralStageManager::SavePlayerCorp(float itemDestroyChance)
{
    constexpr float Near = 1.7f, Falling = 0.6f;         // metres, seconds
    // Must come before anything of the new corpse is stored, so that it concerns the old one only.
    RemovePlayerCorp();
    Data().SetFloat(PP::PLAYER_CORP_LOCATION, float(StageID()));
    Vector3 place = GetPlayerCorpCreationPosition();
    SceneObject& body = _mainPlayerPoolableObject.Object();
    // Both angles are kept: the body turns from `faced` to `facing` as it falls, and only the
    // latter is saved.
    const float faced = body.Angles().y;
    float facing = faced;
    LayDown(place, facing);
    Data().SetVector3(PP::PLAYER_CORP_POSITION, place);
    Data().SetVector3(PP::PLAYER_CORP_ROTATION, {0, facing, 0});
    // When the corpse had to be moved farther than this, the body isn't animated, or it would
    // slide across the ground. What is saved is the same either way.
    if (Distance(place, body.Position()) < Near)         // one sees him fall there
    {
        Animate(body, &SceneObject::SetPosition, body.Position(), place, Falling);
        Animate(body, &SceneObject::SetAngles, {0, faced, 0}, {0, facing, 0}, Falling);
    }

    player::Inventory& things = *Game().Inventory;
    // Before the move, while the things are still in the player's own containers, where the wear
    // looks for them.
    WearPlayerAssets();
    const save::ContainerType carried[] = {save::ContainerType::PlayerProperty};
    int count = int(things.PermanentRepository().GetItems(carried).size());
    // Sized by what he carried, counted before anything is moved. It is at least one, so that a
    // player with nothing still leaves a container whose UUID can be saved.
    player::ContainerModel& left = things.PermanentRepository().AddContainer<player::ContainerModel>(std::max(count, 1), save::ContainerType::Corp);
    things.MovePlayerAssets(left, itemDestroyChance);
    Data().SetString(PP::PLAYER_CORP_UUID, left.UUID().ToText());
    // Has to follow the move, or there would be nothing left to put into the corpse.
    things.DestroyPlayerAssets();
}
void GeneralStageManager::WearPlayerAssets() const
{
    const save::ContainerType carried[] = {save::ContainerType::PlayerProperty};
    for (const player::ItemPtr& item : Game().Inventory->PermanentRepository().GetItems(carried))
        if (item->ItemAsset().IsBreackable())
        {
            // Each item draws its own share, and it is taken from the full durability, not from
            // what is left. With 200 in full and a share of 0.25 the loss is 50: an item at 120
            // drops to 70, and one at 30 stops at 1.
            float share = SharedRandom().Range(_onDeathItemDamageMinMax.x, _onDeathItemDamageMinMax.y);
            item->SetDurability(std::max(item->Durability() - RoundToInt(share * float(item->ItemAsset().GetDurability())), 1));
        }
}

// Nobody would see him on the ground of a river.
static void Float(Vector3& position, Quaternion& rotation)
{
    const Ref<LocationSettings>& place = Game().Enviropment->LocationSettings();
    // A body above the water's level stays where it is; one at or below it is lifted to the
    // surface.
    if (!place || !place->IsWaterEnabled() || position.y > place->WaterYPosition())
        return;
    position.y = place->WaterYPosition();
    // Only the saved turn about the upright axis is kept, so that he lies level on the water,
    // without a tilt.
    rotation = Rotation(0, Data().GetVector3(PP::PLAYER_CORP_ROTATION).y, 0);
}
void GeneralStageManager::InstantiatePlayerCorp()
{
    Ref<player::ContainerModel> things = PlayerCorp::Things();
    // Nothing is laid down when the corpse belongs to another place, when its container is gone or
    // when there is no pool of people.
    if (!PlayerCorp::LiesIn(core::StageIDs(StageID())) || !things || !People())
        return;
    Vector3 position = Data().GetVector3(PP::PLAYER_CORP_POSITION);
    Quaternion rotation = Rotation(Data().GetVector3(PP::PLAYER_CORP_ROTATION));
    FindPlayerCorpRestorePosition(position, rotation);
    // Comes last, so that it corrects the position just found for the ground.
    Float(position, rotation);
    // The container's UUID is part of the pool id, which ties this body to the things left in it.
    People()->Pop(Game().Presets().PrefabPresets->GetPlayerCorpPoolId(Game().PlayerGender(), things->UUID().ToText()), position, rotation, true, &Game().Enviropment.Object());
}
void GeneralStageManager::RemovePlayerCorp() { save::LocationsDbHelper::RemovePlayerCorp(); }

}
