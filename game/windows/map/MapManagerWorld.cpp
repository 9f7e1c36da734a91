/*
 * Moves a camera over a map in the world by drags, pinches, the wheel and clicks. DragHandler
 * keeps the list of fingers and passes a place to MapCamera, or an empty one during a pinch, so
 * that zooming does not also drag. MapCamera only notes the wanted step in OnDrag and carries it
 * out in LateUpdate, where it also glides. MapManagerWorld connects the two in Subscribe and sends
 * the camera to places and to the player.
 */
#include "game/windows/map/MapManagerWorld.h"
#include "engine/canvas/Canvas.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Camera.h"
#include "game/core/tools/SrvLogger.h"
#include "game/windows/map/MapPaths.h"

namespace windows {

COMPONENT(MapCamera, cameraWorld, cameraUi, minPosition, maxPosition, layerFilter, wheelFactor, zoomFactor, maxSpeed)
COMPONENT(DragHandler)
COMPONENT(MapManagerWorld, interactPoints, catmullPath, playerTransition, dragHandler, camera)

// ---- the camera

SceneObject& MapCamera::Eye() const { return cameraWorld.Object(); }
void MapCamera::Created() { Eye().SetPosition({0, (minPosition.y + maxPosition.y) / 2, 0}); }
Vector3 MapCamera::ClampPosition(Vector3 place) const
{
    return {std::clamp(place.x, minPosition.x, maxPosition.x), std::clamp(place.y, minPosition.y, maxPosition.y), std::clamp(place.z, minPosition.z, maxPosition.z)};
}
void MapCamera::OnBeginDrag(Place place)
{
    if (!place)
        return;
    // A ray that hits nothing leaves the earlier start points as they were.
    if (RayHit hit = Raycast(cameraWorld->RayThrough(*place), 1000, layerFilter))
    {
        _startWorldPosition = hit.point;
        _startScreenPosition = *place;
    }
}
void MapCamera::OnDrag(Place place)
{
    RayHit hit = place ? Raycast(cameraWorld->RayThrough(*place), 1000, layerFilter) : RayHit{};
    if (!hit)
        return;
    isDragged = Distance(*place, _startScreenPosition) > 0.00001f;
    // If the drag began at x 10 and the finger is now over x 12, the camera has to move by -2 to
    // bring 10 back under it. Several drags in one frame start from the same camera position, so
    // the last step replaces the others instead of adding to them.
    Vector3 from = Eye().LocalPosition(), way = _startWorldPosition - hit.point;
    // Clamping before the subtraction shortens the step at the limits, so LateUpdate can add it as
    // it is.
    _cameraDelta = ClampPosition(from + Vector3{way.x, 0, way.z}) - from;
    _speed = Length(_cameraDelta);
    // A tiny step gives no direction, which avoids a division by 0.
    _direction = _speed > 0.00001f ? _cameraDelta / _speed : Vector3{};
}
void MapCamera::LateUpdate()
{
    // Takes the step once and resets the flag. A frame without a new drag goes to the glide below.
    if (std::exchange(isDragged, false))
        Eye().SetLocalPosition(Eye().LocalPosition() + _cameraDelta);
    else
    {
        // With a loss of 0.02, a speed of 0.5 lasts about 25 frames. A faster drag is cut to
        // maxSpeed when the glide begins.
        _speed = std::min(_speed - wheelFactor, maxSpeed);
        if (_speed <= 0)
        {
            _speed = 0;
            return;
        }
        Eye().SetLocalPosition(ClampPosition(Eye().LocalPosition() + _direction * _speed));
    }
    core::SrvLogger::SetSoundParameter("Map_Camera_Speed", _speed / maxSpeed / 10);
}
void MapCamera::OnZoom(float value)
{
    Vector3 place = Eye().LocalPosition();
    place.y = std::clamp(place.y - zoomFactor * value, minPosition.y, maxPosition.y);
    // At the upper or lower limit the camera must not creep forwards or back while its height
    // stands still.
    if (place.y > minPosition.y && place.y < maxPosition.y)
        place.z += zoomFactor * value;
    Eye().SetLocalPosition(place);
}
void MapCamera::MoveToPosition(Vector3 target, bool smooth)
{
    // The height stays, and with it the zoom. The camera stops short of the target in z, the
    // further the higher it is, because it looks down at a slant.
    Vector3 from = Eye().Position(), to{target.x, from.y, target.z - from.y * std::tan(Eye().Angles().x * ToRadians)};
    if (smooth)
        Animate(Eye(), &SceneObject::SetPosition, from, to, 0.5f).SetEase(Ease::Out);
    else
        Eye().SetPosition(to);
}

// ---- fingers

void DragHandler::Subscribe(OnPlace onBeginDrag, OnPlace onEndDrag, OnPlace onDrag, Handler<float> onZoom)
{
    _onBeginDrag = onBeginDrag;
    _onEndDrag = onEndDrag;
    _onDrag = onDrag;
    _onZoom = onZoom;
}
void DragHandler::OnBeginDrag(Pointer& pointer)
{
    fingers.push_back({pointer.finger, pointer.screen});
    // Set before PlaceOf is asked, so the second finger already reports an empty place and does
    // not start a drag.
    isPinching = isPinching || fingers.size() == 2;
    _onBeginDrag(PlaceOf(pointer));
}
void DragHandler::OnDrag(Pointer& pointer)
{
    // Measured before the finger's place is updated; the difference afterwards is the zoom,
    // positive when the fingers move apart.
    float before = fingers.size() == 2 ? Spread() : 0;
    for (Finger& finger : fingers)
        if (finger.id == pointer.finger)
            finger.place = pointer.screen;
    if (isPinching && fingers.size() == 2)
        _onZoom(Spread() - before);
    _onDrag(PlaceOf(pointer));
}
void DragHandler::OnEndDrag(Pointer& pointer)
{
    std::erase_if(fingers, [&](const Finger& finger) { return finger.id == pointer.finger; });
    // Stays true while one finger of a pinch is left, otherwise the map would jump to that finger.
    isPinching = isPinching && !fingers.empty();
    _onEndDrag(PlaceOf(pointer));
}
void DragHandler::OnScroll(Pointer&, float lines)
{
    if (!isPinching)
        _onZoom(lines);
}
void DragHandler::OnPointerClick(Pointer& pointer)
{
    std::vector<Rect*> under = WidgetsUnder(pointer.screen);
    // Goes on only when no drag is under way and this surface is the first widget under the
    // pointer, with another one below it.
    if (!fingers.empty() || under.size() < 2 || &under[0]->Object() != &Object())
        return;
    if (Ref<IClick> below = Above<IClick>(&under[1]->Object()))
        below->OnPointerClick(pointer);
}

// ---- the map

void MapManagerWorld::Subscribe()
{
    dragHandler->Subscribe({camera.Get(), &MapCamera::OnBeginDrag}, {camera.Get(), &MapCamera::OnEndDrag}, {camera.Get(), &MapCamera::OnDrag}, {camera.Get(), &MapCamera::OnZoom});
    OnLocationShowClick = {this, [this](BaseStagePoint& point) { LookAt(point); }};
    BaseMapManager::Subscribe();
}
void MapManagerWorld::Unsubscribe()
{
    BaseMapManager::Unsubscribe();
    dragHandler->Unsubscribe();
}
void MapManagerWorld::Read()
{
    BaseMapManager::Read();
    // Needs _currentPoint, so it follows the base's Read.
    LookAt(*_currentPoint);
}
void MapManagerWorld::OnDestinationClick() { LookAt(*_destinationPoint); }
void MapManagerWorld::OnPlayerClick()
{
    if (IsOnTheWay())
        camera->MoveToPosition(playerTransition->MarkerInWorld()->Position(), true);
    else
        LookAt(*_currentPoint);
}

}
