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
    // Only kept: no effect of ours needs one.
    actors::DepthTextureMode DepthTextureMode{};
    void SetTarget(Ref<SceneObject> value) { _target = value, isThere = false; }
    // How large the place is in which one can walk. A small one has no stops: one would walk out of the picture.
    void SetLocationSize(Vector2 size);
    // Leaves and the like that fly before it.
    void SetParticlesVisible(bool isVisible);

private:
    void LateUpdate() override;
    static constexpr float SMALL = 40, ENDLESS = 1e6f;     // metres

    void Created() override;
    void Enabled() override;
    Vector3 Place() override;
    Vector3 Kept(Vector3 place) override;
    float Away() const override { return FollowingCamera::Away() + back; }
    // Near where it would look, so that whom he fights comes out from under the buttons, or else what he would work on. In the land's own measures.
    Vector3 FromUnderButtons(const SceneObject& land, Vector3 he, Vector3 wanted) const;
    // How far from his side it may look.
    float Aside() const;
    // How far below him: there is more room on a tablet.
    float Under() const;
    void OnOpenWindow(Ref<ui::IWindowController> previous, Ref<ui::IWindowController> actual, bool isPopup, bool isOpen);

    Ref<engine::Camera> _camera;
    Ref<SceneObject> _particles;                         // may be none
    bool isThere = false;                                // has come to its target, and stays with it
    Vector3 lean;                                        // towards foes outside the picture
    float back = 0;                                      // metres that it stands farther away, so that one sees who is about
    Vector3 stood;                                       // where he was in the last picture
    float _stopValue1 = ENDLESS, _stopValue2 = ENDLESS;  // how far from the middle, to the right and the front, and to the left and the back
};

}
