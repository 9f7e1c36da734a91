#pragma once
#include "engine/picture/Camera.h"
#include "engine/picture/Light.h"
#include "game/Game.h"

namespace engine { class Material; }
namespace core { class PoolableObject; }

namespace windows {

// Stands on an object that can be shown, and says how the camera shows it.
class ObjectPreviewComponent : public Component
{
public:
    Vector3 StartObjectRotation() const { return _startObjectRotation; }
    Vector3 CameraLocalPosition() const { return _cameraLocalPosition; }
    float CameraOrthographicSize() const { return _cameraOrthographicSize; }
    float HalfWidth() const { return _halfWidth; }
    float ShadowScale() const { return _shadowScale; }

private:
    Vector3 _startObjectRotation;                                // degrees
    Vector3 _cameraLocalPosition;
    float _cameraOrthographicSize = 1;                           // half the visible height, in metres
    float _halfWidth = 0;                                        // at least this much is visible to each side, in metres
    float _shadowScale = 1;
};

// Shows a model of what an order is about. It stands on a turntable far below the world, in front of a camera of its own, which is off while nothing is shown.
// There is one of these for the whole session.
class ObjectPreviewManager : public Component
{
public:
    // `objectName` is the name of its template in the PreviewPool.
    void Show(const std::string& objectName);
    // Turns it by so many degrees to the right, seen from above.
    void Rotate(float angle);
    void Hide();
    const Ref<Camera>& PreviewCamera() const { return previewCamera; }

private:
    void Created() override;
    void Update() override { Frame(); }
    void Switch(bool on);
    // Called in each frame, because the part of the window that shows the object can change its size.
    void Frame();

    Ref<SceneObject> parentTransform;                            // the turntable
    Ref<Camera> previewCamera;
    std::shared_ptr<Material> material;                          // used for all shown objects
    Ref<SceneObject> shadowPlaneTransform;
    Ref<Lamp> light;
    Vector3 defaultRotation;                                     // of the turntable, in degrees

    std::vector<std::vector<std::shared_ptr<Material>>> _materials;  // the object's own materials, a list for each of its meshes
    Ref<core::PoolableObject> _showed;
    Vector3 _cameraDefaultPosition;
    float _cameraDefaultSize = 1, _shadowScaleDefault = 1;
};

}
