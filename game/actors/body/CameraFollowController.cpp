#include "game/actors/body/CameraFollowController.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "game/actors/PlayerController.h"
#include "game/actors/targets/ITarget.h"
#include "game/core/CurrentGame.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/world/land/EnviropmentManager.h"

namespace windows { class BuildingWindowController; class GameOverWindowController; class GameWindowController; class NightDefeatWindowController; class NightVictoryWindowController; }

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

// Lets one see through a hill when the player stands behind it.
void CameraFollowController::LateUpdate()
{
    FollowingCamera::LateUpdate();
    constexpr float Shin = 0.3f;                         // metres over the ground
    const Vector3 eye = Object().Position(), way = (_target ? _target->Position() + Vector3{0, Shin, 0} : eye) - eye;
    if (_camera)
        _camera->SetGroundGivesWay(_target && bool(Raycast({eye, way}, Length(way), Game().DefaultFloorLayerMask())));
}

// ---- at the borders of the place
void CameraFollowController::SetLocationSize(Vector2 size)
{
    _stopValue1 = std::max(size.x / 2 - 6, 0.f);
    _stopValue2 = std::max(size.x / 2 - 8, 0.f);
}
// How far the camera moves towards the player's target: as far as that would be outside the picture.
static Vector3 LeanTo(const SceneObject& land, Vector3 he)
{
    constexpr float Aside = 7, Above = 12, Below = 3;    // metres
    const Ref<PlayerController> player = PlayerController::Current();
    auto* foe = player ? dynamic_cast<ICombatTarget*>(player->Target().Get()) : nullptr;
    if (!foe || !foe->Transform())
        return {};
    const Vector3 way = land.FromWorld().Point(foe->Transform()->Position()) - he;
    return {way.x - std::clamp(way.x, -Aside, Aside), 0, way.z - std::clamp(way.z, -Below, Above)};
}
Vector3 CameraFollowController::Place()
{
    const Ref<world::EnviropmentManager> land = Game().Enviropment;
    if (!land)
        return WorldPosition = _target->Position();
    // At the border the camera stops, and the player goes on. But he stays in the picture, and isn't covered by what stands in its corners.
    constexpr float Aside = 4, Above = 7, Below = 5;     // metres
    const Vector3 he = land.Object().FromWorld().Point(_target->Position());
    Vector3 at = he + LeanTo(land.Object(), he);
    const Vector2 off{std::clamp(at.x, -_stopValue2, _stopValue1) - he.x, std::clamp(at.z, -_stopValue1, _stopValue2) - he.z};
    const float most = std::max(Length(Vector2{off.x / Aside, off.y / (off.y < 0 ? Above : Below)}), 1.f);
    return WorldPosition = land.Object().WorldMatrix().Point(he + Vector3{off.x, 0, off.y} / most);
}

// ---- windows
// Whether one can see the world behind that window.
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
