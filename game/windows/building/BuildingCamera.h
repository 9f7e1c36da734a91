#pragma once
#include "engine/physics/LayerMask.h"
#include "game/building/BuildingManager.h"
#include "game/ui/widgets/SimpleZoom.h"
#include "game/ui/windowing/AbstractWindowView.h"

namespace engine { class Camera; }

namespace windows {

// Takes the touches behind the building window, and moves the game's camera. One finger drags the selected piece or the view, two zoom, and a tap selects.
class BuildingCamera : public ui::SimpleZoom, public ui::IUnsubscribe, public IClick, public IPress
{
public:
    // Show starts from the camera's current view. After Hide the camera returns to the player by itself.
    void Show();
    void Hide();
    void Subscribe(Handler<const std::vector<RayHit>&> onGroundClick, Handler<Vector3> onPieceDrag);
    void UnsubscribeAll() override;
    // What can be touched depends on the mode and on the selected piece.
    void Set(building::EditMode mode, Ref<building::BrickBase> brick);
    // The point on the ground where MoveCamera puts the selected piece in the picture. When the window opens, the player stands near it.
    Vector3 GetPlayerPosition() const;
    // Moves the view until that point of the world is at GetPlayerPosition.
    void MoveCamera(Vector3 position);
    // How far MoveCamera still has to move the view.
    Vector3 WayLeft() const { return _cameraMoveSequence.IsRunning() ? goal - aim : Vector3(); }

    void OnDrag(Pointer& pointer) override;
    // Stops MoveCamera, so that the touched piece stays under the finger.
    void OnPointerDown(Pointer& pointer) override;
    void OnPointerClick(Pointer& pointer) override;

private:
    static constexpr float MOUSE_WHEEL_ZOOM_FACTOR = 0.5f, PINCH_ZOOM_FACTOR = 40;
    static constexpr float MAX_ZOOM_OFFSET = 5, MIN_ZOOM_OFFSET = 8;       // how many metres nearer and farther than at first one can zoom

    void SetZoom(float zoomDistance);
    void SetAim(Vector3 value);
    Vector3 InYard(Vector3 place) const;
    // The point on the ground that the camera shows at this pixel.
    Vector3 GroundUnder(Vector2 pixel) const;

    LayerMask layerMaskPlace, layerMaskSelectIndoor, layerMaskSelectOutdoor;
    building::EditMode _mode{};
    bool isOutdoor = false;
    Handler<const std::vector<RayHit>&> _onGroundClick;
    Handler<Vector3> _onPieceDrag;                       // called with the point to which the selected piece was dragged
    std::optional<Vector3> grip;                         // set while the finger drags the selected piece: the way from the touched point to the middle of the piece
    Tween _cameraMoveSequence;
    Ref<engine::Camera> camera;
    Ref<SceneObject> focus;                              // the focus of the Surroundings before Show
    float sight = 0;                                     // the camera's sight before Show
    Vector3 aim, goal;                                   // the point that the camera looks at, and the one to which MoveCamera moves it
    float distance = 0;
};

}
