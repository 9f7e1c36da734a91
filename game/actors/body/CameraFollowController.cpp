#include "game/actors/body/CameraFollowController.h"
#include "engine/picture/Camera.h"
#include "game/core/CurrentGame.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/building/BuildingWindowController.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/windows/night/GameOverWindowController.h"
#include "game/windows/night/NightWindows.h"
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

// ---- before the edges
void CameraFollowController::SetLocationSize(Vector2 size)
{
    _stopValue1 = size.x < SMALL ? ENDLESS : size.x / 2 - 6;
    _stopValue2 = size.x < SMALL ? ENDLESS : size.x / 2 - 8;
}
Vector3 CameraFollowController::Place() const
{
    Ref<world::EnviropmentManager> land = Game().Enviropment;
    if (!land)
        return WorldPosition = _target->Position();
    // Where there is a way out he goes on, but not out of the picture.
    constexpr float aside = 7, above = 7, below = 2;
    const Vector3 he = land.Object().FromWorld().Point(_target->Position());
    Vector3 at = he;
    at.x = std::clamp(std::clamp(he.x, -_stopValue2, _stopValue1), he.x - aside, he.x + aside);
    at.z = std::clamp(std::clamp(he.z, -_stopValue1, _stopValue2), he.z - above, he.z + below);
    return WorldPosition = land.Object().WorldMatrix().Point(at);
}

// ---- windows
// Whether one still sees the world behind it.
static bool ShowsWorld(const IWindowController& window)
{
    return window.Is<windows::GameWindowController>() || window.Is<windows::BuildingWindowController>() || window.Is<windows::GameOverWindowController>()
        || window.Is<windows::NightVictoryWindowController>() || window.Is<windows::NightDefeatWindowController>();
}
void CameraFollowController::OnOpenWindow(Ref<IWindowController>, Ref<IWindowController> actual, bool isPopup, bool isOpen)
{
    if (!_camera)
        return;
    bool isSeen = !actual || ShowsWorld(*actual);
    if (isSeen || (isOpen && !isPopup))
        _camera->SetEnabled(isSeen);
}

}
