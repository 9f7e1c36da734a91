/*
 * Moves a message along its path and fades it. Place and opacity are computed anew from one clock,
 * elapsed: the public Fly starts it at zero, the protected one advances it, and Release ends the
 * flight.
 */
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
    base = {};
    _startOffset = startOffset;
    _targetOffset = targetOffset;
    elapsed = 0;
    Fly(0.f);
}
Vector2 NotificationBase::Offset() const
{
    // Moving begins only after enableInterval. With the default times it lasts from 0.25 s to 1.5
    // s, and the clamp holds the start offset before and the target after that.
    return _startOffset + (_targetOffset - _startOffset) * Eased(easeType, Clamp01((elapsed - enableInterval) / moveInterval));
}
void NotificationBase::Fly(float seconds)
{
    elapsed += seconds;
    float fades = enableInterval + moveInterval;
    // With the default times fading begins at 1.5 s and is complete at 2 s, but the object goes
    // back to the pool only at 2.75 s.
    if (elapsed >= fades + showInterval)
        return Release();
    // Offsets count y upwards and the canvas counts it downwards, hence the minus.
    const Vector2 offset{Offset().x, -Offset().y}, size{Rect().Box().width, Rect().Box().height};
    // Without an object to follow, base keeps its last value, which is zero from the start of the
    // flight.
    if (_parent)
        base = UIManager::FloatOver(_parent->Position(), {offset.x - size.x / 2, offset.y - size.y / 2, size.x, size.y});
    Rect().SetShift(base + offset);
    // The smaller of two ramps, one rising and one falling. At 1.75 s the falling one gives 1 -
    // 0.25 / 0.5 = 0.5.
    Rect().SetOpacity(Clamp01(std::min(elapsed / enableInterval, 1 - (elapsed - fades) / disableInterval)));
}
void NotificationBase::Hide()
{
    float fades = enableInterval + moveInterval;
    if (elapsed >= fades)
        return;
    // The current offset becomes the target before the clock jumps to the end of the movement, so
    // the message fades where it stands. The other order would read the old target.
    _targetOffset = Offset();
    elapsed = fades;
}
void NotificationBase::Release()
{
    guid.clear();
    _parent = nullptr;
    Rect().SetOpacity(0);
    PoolableObject::Release();
}

}
