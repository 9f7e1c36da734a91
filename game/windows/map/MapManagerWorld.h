// Stands ready: nothing in the game uses it yet.
#pragma once
#include "engine/canvas/pointer/Pointer.h"
#include "engine/physics/LayerMask.h"
#include "game/windows/map/BaseMapManager.h"

namespace engine { class Camera; }

// A map that stands in the world instead of the interface. No scene has one.
namespace windows {

// Looks down on the land. The point under the finger stays there while it is dragged. When the finger lifts, the camera glides on.
class MapCamera : public Component
{
public:
    static constexpr bool UpdatesLast = true;
    // The finger in pixels; empty while two fingers zoom.
    using Place = std::optional<Vector2>;

    void OnBeginDrag(Place place);
    void OnDrag(Place place);
    void OnEndDrag(Place) {}
    // Zooming in also moves the camera forwards.
    void OnZoom(float value);
    void MoveToPosition(Vector3 target, bool smooth);
    Vector3 ClampPosition(Vector3 place) const;
    Ref<Camera> UiCamera() const { return cameraUi; }

private:
    void Created() override;
    void LateUpdate() override;
    SceneObject& Eye() const;

    Ref<Camera> cameraWorld, cameraUi;
    Vector3 minPosition, maxPosition;                    // the limits of its position
    LayerMask layerFilter = AllLayers;                   // what the finger can drag
    float wheelFactor = 0.02f;                           // how much speed it loses in each frame
    float zoomFactor = 0.01f, maxSpeed = 1;

    Vector2 _startScreenPosition;
    Vector3 _startWorldPosition, _cameraDelta, _direction;
    bool isDragged = false;                              // true if it was dragged since the last frame
    float _speed = 0;                                    // in metres per frame
};

// A surface over the map that tells drags from zooming with two fingers. Passes clicks on to the button below it.
class DragHandler : public Component, public IDrag, public IClick, public IScroll
{
public:
    using OnPlace = Handler<MapCamera::Place>;
    void Subscribe(OnPlace onBeginDrag, OnPlace onEndDrag, OnPlace onDrag, Handler<float> onZoom);
    void Unsubscribe() { Subscribe({}, {}, {}, {}); }

    bool TakesMoreFingers() const override { return true; }
    void OnBeginDrag(Pointer& pointer) override;
    void OnDrag(Pointer& pointer) override;
    void OnEndDrag(Pointer& pointer) override;
    void OnPointerClick(Pointer& pointer) override;
    void OnScroll(Pointer& pointer, float lines) override;

private:
    struct Finger { int id; Vector2 place; };
    MapCamera::Place PlaceOf(const Pointer& pointer) const { return isPinching ? MapCamera::Place() : pointer.screen; }
    float Spread() const { return Distance(fingers[0].place, fingers[1].place); }

    std::vector<Finger> fingers;
    bool isPinching = false;                             // until both fingers have been lifted
    OnPlace _onBeginDrag, _onEndDrag, _onDrag;
    Handler<float> _onZoom;
};

class MapManagerWorld : public BaseMapManager
{
public:
    void Subscribe() override;
    void Unsubscribe() override;
    void Read() override;
    void OnDestinationClick() override;
    void OnPlayerClick() override;

private:
    void LookAt(const BaseStagePoint& point) { camera->MoveToPosition(point.Object().Position(), true); }
    Ref<DragHandler> dragHandler;
    Ref<MapCamera> camera;
};

}
