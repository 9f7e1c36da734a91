#pragma once
#include "game/actors/body/FollowingCamera.h"

namespace engine { class Camera; }
namespace ui { struct WindowKind; class IWindowController; }

namespace actors {

// What a camera writes down besides its picture.
enum class DepthTextureMode { None, Depth, DepthNormals, MotionVectors = 4 };

// The camera of a place: follows the player, but stops before the edges, and rests while a window hides the world.
class CameraFollowController : public FollowingCamera
{
public:
    // What it looks at, wherever the player is.
    static inline Vector3 WorldPosition;

    const Ref<engine::Camera>& Camera() const { return _camera; }
    // Not used: no effect needs one.
    actors::DepthTextureMode DepthTextureMode{};
    void SetTarget(Ref<SceneObject> value) { _target = value; }
    // How large the place is in which one can walk.
    void SetLocationSize(Vector2 size);
    // Leaves and the like that fly before it.
    void SetParticlesVisible(bool isVisible);

private:
    void LateUpdate() override;
    void Created() override;
    void Enabled() override;
    Vector3 Place() override;
    void OnOpenWindow(Ref<ui::IWindowController> previous, Ref<ui::IWindowController> actual, bool isPopup, bool isOpen);

    Ref<engine::Camera> _camera;
    Ref<SceneObject> _particles;                         // may be none
    float _stopValue1 = 1e6f, _stopValue2 = 1e6f;        // how far from the middle, to the right and the front, and to the left and the back
};

}
