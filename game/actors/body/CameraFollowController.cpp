#include "game/actors/body/CameraFollowController.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "game/actors/PlayerController.h"
#include "game/actors/creatures/EnemyController.h"
#include "game/actors/targets/ITarget.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/Layers.h"
#include "game/ui/UIManager.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/building/BuildingWindowController.h"
#include "game/windows/hud/FreeRoom.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/windows/night/GameOverWindowController.h"
#include "game/windows/night/NightWindows.h"
#include "game/world/enemies/EnemyManager.h"
#include "game/world/land/EnviropmentManager.h"

namespace actors {

using core::Game;
using ui::IWindowController;

COMPONENT(CameraFollowController, _particles)

void CameraFollowController::Created()
{
    _camera = Object().Get<engine::Camera>();
    Game().SelfRegisterCameraController(this);
    ui::WindowsManager::OnOpenWindow.Add(this, &CameraFollowController::OnOpenWindow);
}
void CameraFollowController::Enabled()
{
    Game().SelfRegisterMainCamera(_camera);
    FollowingCamera::Enabled();
}
void CameraFollowController::SetParticlesVisible(bool isVisible)
{
    if (_particles)
        _particles->SetActive(isVisible);
}

// The ground under what he would open or take.
static std::optional<Vector3> ThingAtHand()
{
    const Ref<PlayerController> player = PlayerController::Current();
    const Ref<IWorkTarget> thing = player ? player->WorkSelection() : nullptr;
    if (!thing || !thing->Transform())
        return {};
    const Vector3 middle = thing->Transform()->Position();
    const RayHit ground = Raycast({middle, {0, -1, 0}}, 2, LayerMask::Of(core::Layers::Ground));
    return ground ? ground.point : middle;
}
// Whoever is near him, the one he aims at first, and that thing.
static Camera::Others WhomToSee(const std::optional<Vector3>& atHand)
{
    constexpr float Near = 9, Room = 1.7f, ThingRoom = 1.5f; // metres
    const Ref<PlayerController> player = PlayerController::Current();
    if (!player)
        return {};
    const Vector3 he = player.Object().Position();
    std::vector<KeptSeen> those;
    auto add = [&](const SceneObject& one, float room) { those.push_back({one.Position(), room * Clamp01(Near - Distance(one.Position(), he))}); };
    if (Ref<world::EnemyManager> foes = Game().Enemys)
        for (const Ref<world::Spawn>& foe : foes->Spawns())
            if (foe && Distance(foe.Object().Position(), he) < Near)
                add(foe.Object(), Room);
    std::ranges::sort(those, {}, [he](const KeptSeen& one) { return SquaredLength(one.place - he); });
    if (Ref<ICombatTarget> aimedAt = player->CombatSelection(); aimedAt && aimedAt->Transform())
    {
        const Vector3 there = aimedAt->Transform()->Position();
        std::erase_if(those, [there](const KeptSeen& one) { return one.place == there; });
        those.insert(those.begin(), {there, Room});
    }
    if (atHand)
        those.push_back({*atHand, ThingRoom * Clamp01(Near - Distance(*atHand, he))});
    Camera::Others first;
    std::copy_n(those.begin(), std::min(those.size(), first.size()), first.begin());
    return first;
}
// A hill opens when he stands behind it.
void CameraFollowController::LateUpdate()
{
    FollowingCamera::LateUpdate();
    constexpr float Shin = 0.3f;                         // metres over the ground
    const Vector3 eye = Object().Position(), way = (_target ? _target->Position() + Vector3{0, Shin, 0} : eye) - eye;
    if (!_camera)
        return;
    constexpr float Fallen = 0.2f;                       // metres
    const Ref<PlayerController> player = PlayerController::Current();
    _camera->SetSeenFrom(player && player->IsDead() ? Fallen : Camera::Waist);
    const std::optional<Vector3> atHand = ThingAtHand();
    _camera->SetAtHand(atHand);
    _camera->SetAlsoSeen(WhomToSee(atHand));
    _camera->SetGroundGivesWay(_target && bool(Raycast({eye, way}, Length(way), Game().DefaultFloorLayerMask())));
}

// ---- before the edges
void CameraFollowController::SetLocationSize(Vector2 size)
{
    _stopValue1 = size.x < SMALL ? ENDLESS : size.x / 2 - 6;
    _stopValue2 = size.x < SMALL ? ENDLESS : size.x / 2 - 8;
}
// How far somebody stands outside what one sees well.
static Vector3 Outside(Vector3 way)
{
    constexpr float aside = 6.5f, above = 12, below = 3;
    return {way.x - std::clamp(way.x, -aside, aside), 0, way.z - std::clamp(way.z, -below, above)};
}
// Towards whom the player aims at, or else whoever may come for him; between two sides it stays in the middle.
static Vector3 LeanTo(const SceneObject& land, Vector3 he)
{
    constexpr float Far = 14, Near = 10;                 // metres
    const Ref<PlayerController> player = PlayerController::Current();
    auto way = [&](const SceneObject& to) { return land.FromWorld().Point(to.Position()) - he; };
    if (auto* foe = player ? dynamic_cast<ICombatTarget*>(player->Target().Get()) : nullptr; foe && foe->Transform())
        return Outside(way(*foe->Transform()));
    Vector3 lean;
    if (Ref<world::EnemyManager> foes = Game().Enemys)
        for (const Ref<world::Spawn>& foe : foes->Spawns())
            if (auto* creature = foe ? dynamic_cast<EnemyController*>(foe->Controller().Get()) : nullptr; creature && creature->IsHunting() && !creature->IsDead())
                lean += Outside(way(foe.Object())) * Clamp01((Far - Length(way(foe.Object()))) / (Far - Near));
    return lean;
}
Vector3 CameraFollowController::FromUnderButtons(Vector3 from) const
{
    constexpr float Half = 44, Most = 5;                 // units of the canvas; metres
    const Ref<PlayerController> player = PlayerController::Current();
    const Ref<ICombatTarget> foe = player ? player->CombatSelection() : nullptr;
    const Ref<IWorkTarget> thing = player && !foe ? player->WorkSelection() : nullptr;
    const Ref<SceneObject> seen = foe ? foe->AimTransform() : thing ? thing->Transform() : nullptr;
    if (!seen)
        return {};
    const Vector3 ahead = Object().Forward(), up = Normalized(Vector3{ahead.x, 0, ahead.z}), right{up.z, 0, -up.x};
    const Vector3 now = Object().Position() - _aim + Object().Rotation() * Vector3{0, 0, _distance}, there = seen->Position() + now - from;
    const Vector2 at = ui::UIManager::WorldToCanvasPoint(there);
    const std::vector<Area> buttons = windows::WhereButtonsAre();
    if (!windows::IsCovering({at.x - Half, at.y - Half, Half * 2, Half * 2}, buttons))
        return {};
    const Vector2 way = windows::FindRoom(buttons, at, at, {Half, Half}).value_or(at) - at;
    const float wide = Distance(ui::UIManager::WorldToCanvasPoint(there + right), at), high = Distance(ui::UIManager::WorldToCanvasPoint(there + up), at);
    const Vector3 lean = up * (way.y / high) - right * (way.x / wide);
    return Length(lean) < Most ? lean : Vector3{};
}
// How far it may look beside him, and how far it leans: he doesn't go to the panels at the sides. Metres.
constexpr float ASIDE = 2.5f, LEAN = 1.5f, ABOVE = 3, BELOW = 1;
static Vector3 Near(Vector3 he, Vector3 at, float aside = ASIDE) { return {std::clamp(at.x, he.x - aside, he.x + aside), at.y, std::clamp(at.z, he.z - ABOVE, he.z + BELOW)}; }
Vector3 CameraFollowController::Place()
{
    Ref<world::EnviropmentManager> land = Game().Enviropment;
    if (!land)
        return WorldPosition = _target->Position();
    // Where there is a way out he goes on, but not out of the picture.
    const Vector3 he = land.Object().FromWorld().Point(_target->Position());
    const Vector3 at = Near(he, {std::clamp(he.x, -_stopValue2, _stopValue1), he.y, std::clamp(he.z, -_stopValue1, _stopValue2)});
    WorldPosition = land.Object().WorldMatrix().Point(at);
    // So slowly that nobody gets sick.
    constexpr float Pace = 1.5f;
    const float aside = std::max(std::abs(at.x - he.x), LEAN);
    const Vector3 leant = Near(he, at + LeanTo(land.Object(), he), aside), there = land.Object().WorldMatrix().Point(leant);
    const Vector3 free = Near(he, land.Object().FromWorld().Point(there + FromUnderButtons(there)), aside);
    lean = Lerp(lean, free - at, 1 - std::exp(-Pace * DeltaTime()));
    return land.Object().WorldMatrix().Point(Near(he, at + lean, aside));
}
// It comes after him, and he may run from where it leans to: he doesn't leave the middle of the picture, however wide that is.
Vector3 CameraFollowController::Kept(Vector3 place)
{
    constexpr float Middle = 0.34f;                      // of the way to the edge
    Ref<world::EnviropmentManager> land = Game().Enviropment;
    if (!land || !_camera)
        return place;
    const Vector2 size = _camera->Size();
    const float edge = std::tan(_camera->Lens() * ToRadians / 2) * _distance * size.x / std::max(size.y, 1.0f);
    const Vector3 at = land.Object().FromWorld().Point(place), near = Near(land.Object().FromWorld().Point(_target->Position()), at, std::min(ASIDE, edge * Middle));
    isThere = isThere || near == at;
    return isThere ? land.Object().WorldMatrix().Point(near) : place;
}

// ---- windows
// Whether one still sees the world behind it.
static bool ShowsWorld(const IWindowController& window)
{
    return window.Is<windows::GameWindowController>() || window.Is<windows::BuildingWindowController>() || window.Is<windows::GameOverWindowController>()
        || window.Is<windows::NightVictoryWindowController>() || window.Is<windows::NightDefeatWindowController>();
}
void CameraFollowController::OnOpenWindow(Ref<IWindowController>, Ref<IWindowController>, bool, bool)
{
    const Ref<IWindowController> ground = ui::WindowsManager::GetGround();
    if (_camera)
        _camera->SetEnabled(!ground || ShowsWorld(*ground));
}

}
