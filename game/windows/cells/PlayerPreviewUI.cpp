/*
 * Switches the player's preview figure on and off together with this component, and turns it by
 * dragging. The figure belongs to PlayerManager and is looked up on each call; without it, nothing
 * happens.
 */
#include "game/windows/cells/PlayerPreviewUI.h"
#include "engine/canvas/widgets/Photo.h"
#include "game/actors/body/PlayerPreviewManager.h"
#include "game/player/PlayerManager.h"

namespace windows {

COMPONENT(PlayerPreviewUI, _defaultRotationAngle)

static Ref<actors::PlayerPreviewManager> Preview()
{
    Ref<player::PlayerManager> player = core::Dependency::Get<player::PlayerManager>();
    return player ? player->PlayerPreviewManager : nullptr;
}

void PlayerPreviewUI::Enabled()
{
    Ref<actors::PlayerPreviewManager> preview = Preview();
    if (!preview)
        return;
    preview.Object().SetActive(true);
    preview->PlayerPreviewTransform().SetLocalAngles({0, _defaultRotationAngle, 0});
    if (Ref<Photo> photo = Object().Get<Photo>())
        photo->SetCamera(preview->Camera());
}
void PlayerPreviewUI::Disabled()
{
    if (Ref<actors::PlayerPreviewManager> preview = Preview())
        preview.Object().SetActive(false);
}
void PlayerPreviewUI::OnDrag(Pointer& pointer)
{
    if (Ref<actors::PlayerPreviewManager> preview = Preview())
    {
        SceneObject& anchor = preview->PlayerPreviewTransform();
        // Adds to the present rotation: dragging 30 to the right turns by -30 about the vertical
        // axis. The turns add up until Enabled() sets the angle again.
        anchor.SetLocalRotation(anchor.LocalRotation() * Rotation(0, -pointer.delta.x, 0));
    }
}

}
