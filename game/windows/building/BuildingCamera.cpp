/*
 * Keeps the view as a point on the ground, aim, plus a distance, and derives the camera's position
 * from these two. Dragging, zooming and the tween of MoveCamera all end in SetAim, which holds the
 * point inside the yard. Show stores the surroundings' focus and the camera's sight and Hide gives
 * them back, so the two belong together. A press decides whether the following drag moves the
 * selected piece or the view; taps and piece drags go out through the two handlers from Subscribe.
 */
#include "game/windows/building/BuildingCamera.h"
#include "engine/canvas/Canvas.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Surroundings.h"
#include "game/building/BuildingManager.h"
#include "game/core/CurrentGame.h"
#include "game/player/items/BuildingAsset.h"
#include "game/world/land/EnviropmentManager.h"

namespace windows {

using core::Game;
using building::EditMode;

COMPONENT(BuildingCamera, layerMaskPlace, layerMaskSelectIndoor, layerMaskSelectOutdoor)

void BuildingCamera::Show()
{
    camera = Game().MainCamera();
    if (Ref<Surroundings> air = Surroundings::Main())
        focus = air->Focus();
    constexpr float room = 2.5f;                         // metres around the selected piece in which trees don't hide it
    sight = camera->Sight();
    camera->SetSight(room);
    // The starting aim is what the middle of the picture shows, so distance is measured along the
    // camera's own line of sight.
    aim = GroundUnder(camera->Size() / 2);
    distance = Distance(aim, camera.Object().Position());
    // With a starting distance of 20 the limits are 28 at the far end and 15 at the near end.
    SimpleZoom::Show(distance, distance + MIN_ZOOM_OFFSET, distance - MAX_ZOOM_OFFSET, MOUSE_WHEEL_ZOOM_FACTOR, PINCH_ZOOM_FACTOR * Canvas::PixelsPerUnit());
    // Shifts the view so that the ground point from the middle of the picture ends up at
    // GetPlayerPosition.
    MoveCamera(aim);
}
void BuildingCamera::Hide()
{
    // The tween writes through SetAim and would go on moving the camera after the window is gone.
    _cameraMoveSequence.Stop();
    // Without a brick, Set leaves the surroundings' focus alone, so the stored one can be put back
    // next.
    Set(EditMode::None, nullptr);
    if (Ref<Surroundings> air = Surroundings::Main())
        air->SetFocus(focus);
    if (camera)
        camera->SetSight(sight);
    Release();
}
void BuildingCamera::Subscribe(Handler<const std::vector<RayHit>&> onGroundClick, Handler<Vector3> onPieceDrag)
{
    OnZoomChanged.Add(this, &BuildingCamera::SetZoom);
    _onGroundClick = onGroundClick;
    _onPieceDrag = onPieceDrag;
}
void BuildingCamera::UnsubscribeAll()
{
    OnZoomChanged.Remove(this, &BuildingCamera::SetZoom);
    _onGroundClick = {};
    _onPieceDrag = {};
}
void BuildingCamera::Set(EditMode mode, Ref<building::BrickBase> brick)
{
    _mode = mode;
    if (Ref<Surroundings> air = Surroundings::Main(); air && brick)
        air->SetFocus(&brick.Object());                  // for as long as nothing else is chosen
    // Stays null without a piece or when its model is of another kind; isOutdoor is false then.
    auto* machine = brick ? dynamic_cast<const config::BaseConstructionModel*>(brick->Asset->GetModel()) : nullptr;
    isOutdoor = machine && machine->IsPlaceOnFloor();
}

// ---- the camera's position
Vector3 BuildingCamera::GroundUnder(Vector2 pixel) const
{
    const Ray ray = camera->RayThrough(pixel);
    // Solves for height 0: from a height of 10 with a direction of -0.5 in y, the ray meets the
    // ground after 20. A level or rising ray never meets it and gives the origin of the world.
    return ray.direction.y < 0 ? ray.At(-ray.origin.y / ray.direction.y) : Vector3{};
}
// To the right of the recipes, and below the middle, so that there is room above for the buttons.
Vector3 BuildingCamera::GetPlayerPosition() const
{
    constexpr float recipes = 416, lower = 80;           // canvas units: the width of the recipes, and the distance from the middle
    return GroundUnder(camera->Size() / 2 + Vector2{recipes / 2, lower} * Canvas::PixelsPerUnit());
}
void BuildingCamera::SetZoom(float zoomDistance)
{
    distance = zoomDistance;
    SetAim(aim);
}
Vector3 BuildingCamera::InYard(Vector3 place) const
{
    constexpr float quadsFromBorder = 4;
    const Ref<world::EnviropmentManager> land = Game().Enviropment;
    const float margin = -quadsFromBorder * land->LocationSettings()->QuadSize();
    return land->ClampPoint(place, {margin, margin});
}
void BuildingCamera::SetAim(Vector3 value)
{
    aim = InYard(value);
    // The camera keeps its rotation and is set back from aim along its own view direction.
    camera.Object().SetPosition(aim - camera.Object().Forward() * distance);
}
void BuildingCamera::MoveCamera(Vector3 position)
{
    // Camera and aim shift together, so the aim has to move by the gap between the two points.
    // With aim at x 10, GetPlayerPosition at 12 and the wanted point at 15, the new aim is 13.
    const Vector3 to = aim + position - GetPlayerPosition();
    // Height is dropped to keep the aim on the ground. At the border of the yard the goal may fall
    // short of the wanted point, and WayLeft counts with this limited goal.
    goal = InYard({to.x, 0, to.z});
    _cameraMoveSequence = Animate(*this, &BuildingCamera::SetAim, aim, goal, 0.5f).SetEase(Ease::InOut).SetUnscaled();
}

// ---- touches: the ground under a finger stays under it
void BuildingCamera::OnDrag(Pointer& pointer)
{
    SimpleZoom::OnDrag(pointer);
    _cameraMoveSequence.Stop();
    if (IsPinching())
        return;
    // Adding grip keeps the piece at the same offset from the finger; without it the middle of the
    // piece would jump to the touched point.
    if (grip)
        _onPieceDrag(GroundUnder(pointer.screen) + *grip);
    else
        SetAim(aim + GroundUnder(pointer.screen - pointer.delta * Canvas::PixelsPerUnit()) - GroundUnder(pointer.screen));
}
void BuildingCamera::OnPointerDown(Pointer& pointer)
{
    _cameraMoveSequence.Stop();
    const std::vector<RayHit> hits = RaycastAll(camera->RayThrough(pointer.screen), Far, layerMaskPlace);
    const Ref<building::BrickBase> brick = hits.empty() ? nullptr : hits.front().collider.Object().GetInParents<building::BrickBase>();
    // Clears the grip of the previous touch, or a drag that starts on empty ground would still
    // move the piece.
    grip.reset();
    // Needs the first hit to be the selected piece. In Upgrade mode pieces stay put, so the same
    // drag moves the view.
    if (brick && brick->IsSelected() && _mode != EditMode::Upgrade)
        grip = brick.Object().Position() - GroundUnder(pointer.screen);
}
void BuildingCamera::OnPointerClick(Pointer& pointer)
{
    // Create uses the place layers whatever is selected; Upgrade uses the indoor ones even when an
    // outdoor piece is selected.
    const LayerMask layers = _mode == EditMode::Create ? layerMaskPlace : _mode != EditMode::Upgrade && isOutdoor ? layerMaskSelectOutdoor : layerMaskSelectIndoor;
    if (!IsPinching())
        _onGroundClick(RaycastAll(camera->RayThrough(pointer.screen), Far, layers));
}
}
