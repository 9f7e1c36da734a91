#pragma once
#include "engine/picture/Camera.h"
#include "engine/picture/Light.h"
#include "game/Game.h"

namespace engine { class Material; }
namespace core { class PoolableObject; }

namespace windows {

// Stands on what can be shown: how it is framed.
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
    float _cameraOrthographicSize = 1;                           // half the height that is seen, in metres
    float _halfWidth = 0;                                        // at least so much is seen to either side, in metres
    float _shadowScale = 1;
};

// Shows what an order is about on a turntable far below the world, before a camera of its own. While it shows nothing, that camera is off.
// There is one for each session.
class ObjectPreviewManager : public Component
{
public:
    // By its name in the PreviewPool.
    void Show(const std::string& objectName);
    // Degrees to the right, seen from above.
    void Rotate(float angle);
    void Hide();
    const Ref<Camera>& PreviewCamera() const { return previewCamera; }

private:
    void Created() override;
    void Update() override { Frame(); }
    void Switch(bool on);
    // Its place may grow while it is shown.
    void Frame();

    Ref<SceneObject> parentTransform;                            // the turntable
    Ref<Camera> previewCamera;
    std::shared_ptr<Material> material;                          // of everything that is shown
    Ref<SceneObject> shadowPlaneTransform;
    Ref<Lamp> light;
    Vector3 defaultRotation;                                     // of the turntable, in degrees

    std::vector<std::vector<std::shared_ptr<Material>>> _materials;  // its own, a list for each of its meshes
    Ref<core::PoolableObject> _showed;
    Vector3 _cameraDefaultPosition;
    float _cameraDefaultSize = 1, _shadowScaleDefault = 1;
};

}
