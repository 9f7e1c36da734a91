/*
 * Shows the player's figure as a picture in the interface and lets a drag turn it. The
 * PlayerPreviewManager's object is switched on and off together with this component, and
 * LateUpdate asks it for a new picture when the size on screen changes.
 */
#include "game/ui/cells/PlayerPreviewUI.h"
#include "engine/canvas/widgets/Photo.h"
#include "game/actors/body/PlayerPreviewManager.h"
#include "game/player/PlayerManager.h"

namespace ui {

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
    // Each opening starts from the default angle, whatever an earlier drag left behind.
    preview->PlayerPreviewTransform().SetLocalAngles({0, _defaultRotationAngle, 0});
}
// The picture is as sharp as its place.
void PlayerPreviewUI::LateUpdate()
{
    Area place = Part<Rect>(Object())->OnCanvas();
    // Rounded before scaling: 200.4 by 300.2 units at 2 pixels per unit give 400 by 600.
    Vector2 size = Vector2{std::round(place.width), std::round(place.height)} * Canvas::PixelsPerUnit();
    Ref<actors::PlayerPreviewManager> preview = Preview();
    if (!preview || size == _shown || size.x < 1 || size.y < 1)
        return;
    _shown = size;
    if (Ref<Photo> photo = Object().Get<Photo>())
        photo->SetPicture(preview->Picture(int(size.x), int(size.y)));
}
void PlayerPreviewUI::Disabled()
{
    // Forgets the size, so the next LateUpdate after enabling requests a picture again.
    _shown = {};
    if (Ref<actors::PlayerPreviewManager> preview = Preview())
        preview.Object().SetActive(false);
}
void PlayerPreviewUI::OnDrag(Pointer& pointer)
{
    if (Ref<actors::PlayerPreviewManager> preview = Preview())
    {
        SceneObject& anchor = preview->PlayerPreviewTransform();
        // The minus turns the figure against the sign of the drag: a delta of 40 gives -40 around
        // its own vertical axis.
        anchor.SetLocalRotation(anchor.LocalRotation() * Rotation(0, -pointer.delta.x, 0));
    }
}

}
