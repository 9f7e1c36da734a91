#include "game/actors/body/CameraFollowController.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "game/actors/PlayerController.h"
#include "game/actors/targets/ITarget.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/Layers.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/building/BuildingWindowController.h"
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

// Whoever is near him, the one he aims at first, and what he would open or take.
static Camera::Others WhomToSee()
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
    if (Ref<IWorkTarget> thing = player->WorkSelection(); thing && thing->Transform())
    {
        add(*thing->Transform(), ThingRoom);             // its middle
        if (RayHit ground = Raycast({those.back().place, {0, -1, 0}}, 2, LayerMask::Of(core::Layers::Ground)))
            those.back().place = ground.point;
    }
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
    _camera->SetAlsoSeen(WhomToSee());
    _camera->SetGroundGivesWay(_target && bool(Raycast({eye, way}, Length(way), Game().DefaultFloorLayerMask())));
}

// ---- before the edges
void CameraFollowController::SetLocationSize(Vector2 size)
{
    _stopValue1 = size.x < SMALL ? ENDLESS : size.x / 2 - 6;
    _stopValue2 = size.x < SMALL ? ENDLESS : size.x / 2 - 8;
}
// Towards whom the player aims at, as far as that one would stand outside the picture.
static Vector3 LeanTo(const SceneObject& land, Vector3 he)
{
    constexpr float aside = 7, above = 12, below = 3;
    const Ref<PlayerController> player = PlayerController::Current();
    auto* foe = player ? dynamic_cast<ICombatTarget*>(player->Target().Get()) : nullptr;
    if (!foe || !foe->Transform())
        return {};
    const Vector3 way = land.FromWorld().Point(foe->Transform()->Position()) - he;
    return {way.x - std::clamp(way.x, -aside, aside), 0, way.z - std::clamp(way.z, -below, above)};
}
Vector3 CameraFollowController::Place() const
{
    Ref<world::EnviropmentManager> land = Game().Enviropment;
    if (!land)
        return WorldPosition = _target->Position();
    // Where there is a way out he goes on, but not out of the picture.
    constexpr float aside = 2.5f, above = 3, below = 1;
    const Vector3 he = land.Object().FromWorld().Point(_target->Position());
    Vector3 at = he + LeanTo(land.Object(), he);
    at.x = std::clamp(std::clamp(at.x, -_stopValue2, _stopValue1), he.x - aside, he.x + aside);
    at.z = std::clamp(std::clamp(at.z, -_stopValue1, _stopValue2), he.z - above, he.z + below);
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
