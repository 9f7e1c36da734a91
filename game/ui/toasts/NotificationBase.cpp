#include "game/ui/toasts/NotificationBase.h"
#include "game/ui/UIManager.h"

namespace ui {

COMPONENT(NotificationBase, labelText, imageIcon, enableInterval, moveInterval, showInterval, disableInterval, easeType)

void NotificationBase::Created()
{
    if (!labelText)
        labelText = Object().Get<Label>();
}
void NotificationBase::Set(const std::string& text)
{
    guid = text;
    labelText->SetText(text);
}
void NotificationBase::Set(const std::string& text, Color textColor, Color iconColor)
{
    labelText->SetColor(textColor);
    if (imageIcon)
        imageIcon->SetColor(iconColor);
    Set(text);
}

void NotificationBase::Fly(SceneObject* follow, Vector2 startOffset, Vector2 targetOffset)
{
    _parent = follow;
    isOverThing = follow;
    base = {};
    _startOffset = startOffset;
    _targetOffset = targetOffset;
    elapsed = stays = 0;
    Fly(0.f);
}
Vector2 NotificationBase::Offset() const
{
    return _startOffset + (_targetOffset - _startOffset) * Eased(easeType, Clamp01((elapsed - enableInterval) / moveInterval));
}
Vector2 NotificationBase::Place()
{
    if (_parent)
        base = UIManager::FromMiddle(UIManager::WorldToCanvasPoint(_parent->Position()));
    const Vector2 offset = Offset();
    return base + Vector2{offset.x, -offset.y};
}
void NotificationBase::Fly(float seconds)
{
    elapsed += seconds;
    const float fades = FadesAt();
    if (elapsed >= fades + showInterval)
        return Release();
    Rect().SetShift(Place());
    Rect().SetOpacity(Clamp01(std::min(elapsed / enableInterval, 1 - (elapsed - fades) / disableInterval)));
}
void NotificationBase::Hide()
{
    if (IsFading())
        return;
    _targetOffset = Offset();
    elapsed = FadesAt();
}
void NotificationBase::Release()
{
    guid.clear();
    _parent = nullptr;
    Rect().SetOpacity(0);
    PoolableObject::Release();
}

}
