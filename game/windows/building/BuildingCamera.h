#pragma once
#include "engine/physics/LayerMask.h"
#include "game/building/BuildingManager.h"
#include "game/ui/widgets/SimpleZoom.h"

namespace engine { class Camera; }

namespace windows {

// The whole screen behind the building window. One finger moves the piece at hand, or else the view over the yard; two bring it nearer, and a touch tells what lies under it.
class BuildingCamera : public ui::SimpleZoom, public IClick, public IPress
{
public:
    // From where the player sees the place, and back there.
    void Show();
    void Hide();
    void Subscribe(Handler<const std::vector<RayHit>&> onGroundClick, Handler<Vector3> onPieceDrag);
    void Unsubscribe();
    // What can be touched depends on what the player does, and with which piece.
    void Set(building::EditMode mode, Ref<building::BrickBase> brick);
    // The ground where the piece at hand lies in the picture: at first the player stands there.
    Vector3 GetPlayerPosition() const;
    // Slowly, until that place lies there.
    void MoveCamera(Vector3 position);
    // How far it still goes by itself.
    Vector3 WayLeft() const { return _cameraMoveSequence.IsRunning() ? goal - aim : Vector3(); }

    void OnDrag(Pointer& pointer) override;
    // Whatever is touched stays where it is.
    void OnPointerDown(Pointer& pointer) override;
    void OnPointerClick(Pointer& pointer) override;

private:
    static constexpr float MOUSE_WHEEL_ZOOM_FACTOR = 0.5f, PINCH_ZOOM_FACTOR = 40;
    static constexpr float MAX_ZOOM_OFFSET = 5, MIN_ZOOM_OFFSET = 8;       // metres nearer and farther than the player sees the place

    void SetZoom(float zoomDistance);
    void SetAim(Vector3 value);
    Vector3 InYard(Vector3 place) const;
    // Where the camera sees the ground.
    Vector3 GroundUnder(Vector2 pixel) const;

    LayerMask layerMaskPlace, layerMaskSelectIndoor, layerMaskSelectOutdoor;
    building::EditMode _mode{};
    bool isOutdoor = false;
    Handler<const std::vector<RayHit>&> _onGroundClick;
    Handler<Vector3> _onPieceDrag;                       // where it is to stand
    std::optional<Vector3> grip;                         // from the finger that lies on it to its middle
    Tween _cameraMoveSequence;
    Ref<engine::Camera> camera;
    Ref<SceneObject> focus;                              // of the place, before
    float sight = 0;                                     // of the camera, before
    Vector3 aim, goal;                                   // what it looks at, and will
    float distance = 0;
};

}
