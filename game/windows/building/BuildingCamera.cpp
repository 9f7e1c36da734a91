#include "game/windows/building/BuildingCamera.h"
#include "engine/canvas/Canvas.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Surroundings.h"
#include "game/core/CurrentGame.h"
#include "game/interaction/TrapInteractionController.h"
#include "game/interaction/building/BuildingManager.h"
#include "game/player/items/BuildingAsset.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/world/land/EnviropmentManager.h"

namespace windows {

using core::Game;
using interaction::EditMode;

COMPONENT(BuildingCamera, layerMaskPlace, layerMaskSelectIndoor, layerMaskSelectOutdoor)

void BuildingCamera::Show()
{
    camera = Game().MainCamera();
    if (Ref<Surroundings> air = Surroundings::Main())
        focus = air->Focus();
    constexpr float room = 2.5f;                         // metres round the piece at hand that no tree hides
    sight = camera->Sight();
    camera->SetSight(room);
    aim = GroundUnder(camera->Size() / 2);
    distance = Distance(aim, camera.Object().Position());
    SimpleZoom::Show(distance, distance + MIN_ZOOM_OFFSET, distance - MAX_ZOOM_OFFSET, MOUSE_WHEEL_ZOOM_FACTOR, PINCH_ZOOM_FACTOR);
    Bring(aim, BesideRecipes());
}
// The camera finds back to the player by itself.
void BuildingCamera::Hide()
{
    _cameraMoveSequence.Stop();
    Set(EditMode::None, nullptr);
    if (Ref<Surroundings> air = Surroundings::Main())
        air->SetFocus(focus);
    if (camera)
        camera->SetSight(sight);
    Release();
}
void BuildingCamera::Subscribe(Handler<const std::vector<RayHit>&> onGroundClick)
{
    OnZoomChanged.Add(this, &BuildingCamera::SetZoom);
    _onGroundClick = onGroundClick;
}
void BuildingCamera::Unsubscribe()
{
    OnZoomChanged.Remove(this, &BuildingCamera::SetZoom);
    _onGroundClick = {};
}
void BuildingCamera::Set(EditMode mode, Ref<interaction::BrickBase> brick)
{
    _mode = mode;
    _brick = brick;
    if (Ref<Surroundings> air = Surroundings::Main(); air && brick)
        air->SetFocus(&brick.Object());                  // for as long as nothing else is chosen
    auto* machine = brick ? dynamic_cast<const config::BaseConstructionModel*>(brick->Asset->GetModel()) : nullptr;
    isOutdoor = machine && machine->IsPlaceOnFloor();
}

// ---- where it stands
Vector3 BuildingCamera::GroundUnder(Vector2 pixel) const
{
    const Ray ray = camera->RayThrough(pixel);
    return ray.direction.y < 0 ? ray.At(-ray.origin.y / ray.direction.y) : Vector3{};
}
static constexpr float RECIPES = 416;                    // units at the left edge
Vector2 BuildingCamera::BesideRecipes() const { return camera->Size() / 2 + Vector2{RECIPES / 2, 0} * Canvas::PixelsPerUnit(); }
void BuildingCamera::SetZoom(float zoomDistance)
{
    distance = zoomDistance;
    SetAim(aim);
}
void BuildingCamera::SetAim(Vector3 value)
{
    constexpr float quadsFromBorder = 4;
    const Ref<world::EnviropmentManager> place = Game().Enviropment;
    const float margin = -quadsFromBorder * place->LocationSettings()->QuadSize();
    aim = place->ClampPoint(value, {margin, margin});
    camera.Object().SetPosition(aim - camera.Object().Forward() * distance);
}
void BuildingCamera::MoveCamera(Vector3 position, bool isUpgrade)
{
    constexpr float Buttons = 160, Upgrade = 280, Below = 190; // units: half of what stands over a piece, and beside the player; from the middle
    constexpr float Above = 440, AboveUpgrade = 480;         // units: for the buttons, and for the place behind it
    const float unit = Canvas::PixelsPerUnit(), aside = std::max((camera->Size().x / unit - RECIPES) / 2 - (isUpgrade ? Upgrade : Buttons), 0.f) * unit;
    const Vector3 now = camera->ScreenFrom({position.x, 0, position.z});
    const Vector2 middle = BesideRecipes();
    Bring(position, {std::clamp(now.x, middle.x - aside, middle.x + aside), std::clamp(now.y, (isUpgrade ? AboveUpgrade : Above) * unit, middle.y + Below * unit)});
}
void BuildingCamera::Bring(Vector3 position, Vector2 pixel)
{
    const Vector3 to = aim + position - GroundUnder(pixel);
    _cameraMoveSequence = Animate(*this, &BuildingCamera::SetAim, aim, {to.x, 0, to.z}, 0.5f).SetEase(Ease::InOut).SetUnscaled();
}

// ---- what fingers do: the ground stays under them
void BuildingCamera::OnDrag(Pointer& pointer)
{
    SimpleZoom::OnDrag(pointer);
    _cameraMoveSequence.Stop();
    if (!IsPinching())
        SetAim(aim + GroundUnder(pointer.screen - pointer.delta * Canvas::PixelsPerUnit()) - GroundUnder(pointer.screen));
}
void BuildingCamera::OnPointerDown(Pointer&) { _cameraMoveSequence.Stop(); }
// They stand at home, and yet they are no part of the house.
static bool IsTrap(const Ray& ray)
{
    constexpr float Thumb = 0.3f;                        // metres
    const RayHit hit = SphereCast(ray, Thumb, Far, Game().FindTerrainLayerMask());
    return hit && hit.collider.Object().GetInParents<interaction::TrapInteractionController>();
}
void BuildingCamera::OnPointerClick(Pointer& pointer)
{
    if (!IsPinching() && _mode == EditMode::None && IsTrap(camera->RayThrough(pointer.screen)))
        return ui::NotificationHelper::PushInfoUI("notify.building.trap");
    const LayerMask layers = _mode == EditMode::Create ? layerMaskPlace : _mode != EditMode::Upgrade && isOutdoor ? layerMaskSelectOutdoor : layerMaskSelectIndoor;
    if (!IsPinching())
        _onGroundClick(HitsOf(camera->RayThrough(pointer.screen), layers));
}
// A new piece is no more than a picture: whoever touches it touches the place below.
std::vector<RayHit> BuildingCamera::HitsOf(const Ray& ray, LayerMask layers) const
{
    auto isNew = [this](const RayHit& hit) { return _mode == EditMode::Create && hit.collider.Object().GetInParents<interaction::BrickBase>() == _brick; };
    std::vector<RayHit> hits = RaycastAll(ray, Far, layers);
    if (!hits.empty() && isNew(hits.front()))
        hits = RaycastAll({_brick.Object().Position() + Vector3{0, 1, 0}, {0, -1, 0}}, Far, layers);
    std::erase_if(hits, isNew);
    return hits;
}

}
