/*
 * Changes what the bubbles show: a replica fades through its canvasGroup, while SetIsDone switches
 * a craft bubble's icon and ring together.
 */
#include "game/ui/widgets/Bubbles.h"

namespace ui {

COMPONENT(ReplicaBubble, label, canvasGroup)
COMPONENT(NameBubble, labelName)
COMPONENT(CraftInfoBubble, _iconImage, _progressImage, _notReadySprite, _readySprite, _visiblePartTransform, _notReadyAlphaValue)
COMPONENT(WorkInfoBubble, _rectBase, _imgProgress, _imgIcon, _spriteReady, _spriteNotReady)

void ReplicaBubble::ShowReplica(const std::string& replica)
{
    label->SetText(replica);
    // Starts from the present opacity, so a replica shown during a fade-out goes on from, say, 0.4
    // without a jump.
    Animate(canvasGroup, &Rect::SetOpacity, canvasGroup->Opacity(), 1, 0.1f);
}
void ReplicaBubble::HideReplica(Handler<> callback) { Animate(canvasGroup, &Rect::SetOpacity, canvasGroup->Opacity(), 0, 0.3f).Then(callback); }

void CraftInfoBubble::SetIsDone(bool value)
{
    _isDone = value;
    _iconImage->SetSprite(value ? _readySprite : _notReadySprite);
    // Only true touches the fill; after false the ring keeps its old progress until SetProgress is
    // called.
    if (value)
        SetProgress(1);
    Part<Rect>(_progressImage.Object())->SetOpacity(value ? 1 : _notReadyAlphaValue);
}
// A bubble faded to 0 can still be active, so its opacity is tested too.
bool CraftInfoBubble::IsSeenAt(Vector2 place) const { return _visiblePartTransform->IsActive() && Part<Rect>(Object())->Opacity() > 0 && Part<Rect>(*_visiblePartTransform)->OnCanvas().Contains(place); }
void CraftInfoBubble::ChangeBubbleSprite(Sprite notReadySprite, Sprite readySprite)
{
    _notReadySprite = notReadySprite;
    _readySprite = readySprite;
}

}
