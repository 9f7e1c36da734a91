/*
 * Shows one pooled model at a time in front of its own camera and light. Show first runs Hide,
 * takes the model from the PreviewPool, swaps in the preview material and sets camera, shadow and
 * turntable from the model's ObjectPreviewComponent. Hide undoes all of that with the defaults
 * that Created recorded, so Created has to run before either.
 */
#include "game/windows/orders/ObjectPreviewManager.h"
#include "engine/picture/MeshRenderer.h"
#include "game/core/pools/Pools.h"
#include "game/core/pools/PoolsManager.h"

namespace windows {

COMPONENT(ObjectPreviewComponent, _startObjectRotation, _cameraLocalPosition, _cameraOrthographicSize, _halfWidth, _shadowScale)
COMPONENT(ObjectPreviewManager, parentTransform, previewCamera, material, shadowPlaneTransform, light, defaultRotation)

void ObjectPreviewManager::Created()
{
    _cameraDefaultPosition = previewCamera.Object().LocalPosition();
    _cameraDefaultSize = previewCamera->Flat();
    _shadowScaleDefault = shadowPlaneTransform->LocalScale().x;
    Switch(false);
}
void ObjectPreviewManager::Switch(bool on)
{
    light->SetEnabled(on);
    previewCamera->SetEnabled(on);
}

void ObjectPreviewManager::Show(const std::string& objectName)
{
    Hide();
    Ref<core::PreviewPool> pool = The<core::PoolsManager>().GetPool<core::PreviewPool>();
    _showed = pool ? pool->Pop(core::StringPoolIdentifier(objectName), parentTransform.Get()) : nullptr;
    // Hide has already run, so after an unknown name the camera and light are off and nothing is
    // shown.
    if (!_showed)
        return LogError("nobody knows how \"" + objectName + "\" looks");
    SceneObject& shown = _showed.Object();
    for (const Ref<MeshRenderer>& mesh : shown.GetAllInChildren<MeshRenderer>())
    {
        // Kept in the order in which the meshes are visited; Hide walks the same children again
        // and relies on that order to give each mesh its own list back.
        _materials.push_back(mesh->Materials());
        mesh->SetMaterial(material);
    }
    Switch(true);
    const ObjectPreviewComponent& frame = *shown.Get<ObjectPreviewComponent>();
    shown.SetLocalPose({}, Rotation(frame.StartObjectRotation()));
    shown.SetLocalScale({1, 1, 1});
    previewCamera.Object().SetLocalPosition(frame.CameraLocalPosition());
    Frame();
    shadowPlaneTransform->SetLocalScale(Vector3{1, 1, 1} * frame.ShadowScale());
    parentTransform->SetLocalAngles(defaultRotation);
}
void ObjectPreviewManager::Frame()
{
    if (!_showed)
        return;
    const ObjectPreviewComponent& frame = *_showed.Object().Get<ObjectPreviewComponent>();
    const Vector2 size = previewCamera->Size();
    // A narrow picture needs more height to keep HalfWidth visible: with a half width of 1 and a
    // picture of 400 by 800, 1 * 800 / 400 = 2, which replaces a smaller orthographic size. A
    // width of 0 skips the division.
    previewCamera->SetFlat(std::max(frame.CameraOrthographicSize(), size.x > 0 ? frame.HalfWidth() * size.y / size.x : 0));
}
void ObjectPreviewManager::Rotate(float angle) { parentTransform->SetLocalRotation(parentTransform->LocalRotation() * Rotation(0, angle, 0)); }

void ObjectPreviewManager::Hide()
{
    if (_showed)
    {
        auto own = _materials.begin();
        for (const Ref<MeshRenderer>& mesh : _showed.Object().GetAllInChildren<MeshRenderer>())
            mesh->SetMaterials(*own++);
        _showed->Release();
    }
    _showed = nullptr;
    _materials.clear();
    Switch(false);
    previewCamera.Object().SetLocalPosition(_cameraDefaultPosition);
    previewCamera->SetFlat(_cameraDefaultSize);
    shadowPlaneTransform->SetLocalScale(Vector3{1, 1, 1} * _shadowScaleDefault);
    parentTransform->SetLocalRotation({});
}

}
