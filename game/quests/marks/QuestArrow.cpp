/*
 * Hangs an arrow or a frame on a rect and starts its endless animation.
 */
#include "game/quests/marks/QuestArrow.h"
#include "engine/base/Numbers.h"
#include "game/config/remote/RemoteConfig.h"

namespace quests {

COMPONENT(QuestArrow, arrow)
COMPONENT(QuestSelector, imageSelector)

void QuestArrow::Set(Rect& parent, Vector3 offset, Vector3 rotation)
{
    constexpr float Swing = 20;
    // 90 and 270 degrees, of either sign, swing sideways; 0 and 180 swing up and down.
    horizontal = RoundToInt(std::abs(rotation.z)) % 180 != 0;
    arrow->SetAngle(-rotation.z);                        // Rect turns to the right, and its y points down
    Object().SetParent(&parent.Object(), Keep::Nothing);
    Part<Rect>(Object())->SetShift({offset.x, -offset.y});
    // Otherwise a second call would leave two animations moving the same part.
    _tweener.Stop();
    const double speed = The<config::RemoteConfig>().Tutorial.Get()->ArrowAnimationSpeed;
    // At speed 0 the arrow stands still and nothing is divided by zero; speed 2 gives a duration
    // of 0.5.
    if (speed > 0)
        _tweener = Animate(arrow, &Rect::SetShift, {}, horizontal ? Vector2{-Swing, 0} : Vector2{0, Swing}, float(1 / speed)).SetEase(Ease::InOut).SetRepeats(-1, true);
}

void QuestSelector::SetTarget(Rect& rect)
{
    constexpr float Pale = 0.5f, FadeTime = 0.5f;
    Object().SetParent(&rect.Object(), Keep::Nothing);
    Animate(imageSelector, &Rect::SetOpacity, 1, Pale, FadeTime).SetRepeats(-1, true);
}

}
