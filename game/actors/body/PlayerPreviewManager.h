#pragma once
#include "game/actors/body/PlayerPreviewController.h"

namespace engine { class Camera; }

namespace actors {

// Has the player stand somewhere beside the world, before a camera of his own, as windows show him. It is on only while one does.
class PlayerPreviewManager : public Component
{
public:
    void Construct();
    // The player has other bags and equipment from now on.
    void Dress();
    // What he stands on; turning it turns him.
    SceneObject& PlayerPreviewTransform() const { return *_playerPreviewPosition; }
    // It looks at the player.
    const Ref<engine::Camera>& Camera() const { return _camera; }

private:
    Ref<SceneObject> _playerPreviewPosition;
    Ref<PlayerPreviewController> _playerPreviewController;
    Ref<engine::Camera> _camera;
};

}
