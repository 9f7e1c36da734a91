#include "game/quests/marks/QuestArrow.h"
#include "engine/base/Numbers.h"
#include "engine/frame/Clock.h"
#include "game/config/remote/RemoteConfig.h"

namespace quests {

COMPONENT(QuestArrow, arrow)
COMPONENT(QuestSelector, imageSelector)

Vector2 QuestArrow::SwingOf(float angle)
{
    constexpr float Swing = 20;
    return RoundToInt(std::abs(angle)) % 180 != 0 ? Vector2{-Swing, 0} : Vector2{0, Swing};
}
void QuestArrow::Set(Rect& parent, Vector3 offset, Vector3 rotation)
{
    Object().SetParent(&parent.Object(), Keep::Nothing);
    wanted = {{offset.x, -offset.y}, -rotation.z};       // canvases turn the other way, and their y points down
    StandAt(wanted);
}
void QuestArrow::StandAt(const ArrowStand& where)
{
    stand = where;
    arrow->SetAngle(stand.angle);
    Part<Rect>(Object())->SetShift(stand.middle);
    arrow->SetScale(stand.scale);
    _tweener.Stop();
    const double speed = The<config::RemoteConfig>().Tutorial.Get()->ArrowAnimationSpeed;
    if (speed > 0)
        _tweener = Animate(arrow, &Rect::SetShift, {}, SwingOf(stand.angle) * stand.scale, float(1 / speed)).SetEase(Ease::InOut).SetRepeats(-1, true);
}
// Words around it may change, and lists move.
void QuestArrow::LateUpdate()
{
    constexpr double Pause = 0.2;                        // seconds between two looks
    Rect* target = Part<Rect>(*Object().Parent());
    if (!target || UnscaledTime() < nextLook)
        return;
    nextLook = UnscaledTime() + Pause;
    const ArrowView& view = LookAround(*target);
    if (IsReadable(stand, view))
        return;
    if (const ArrowStand free = FindStand(wanted, {target->Box().width, target->Box().height}, view); free != stand)
        StandAt(free);
}

void QuestArrow::Beat() { Animate(*Part<Rect>(Object()), &Rect::SetScale, 1.8f, 1, 0.8f).SetEase(Ease::Out); }

void QuestSelector::SetTarget(Rect& rect)
{
    constexpr float Pale = 0.5f, FadeTime = 0.5f;
    Object().SetParent(&rect.Object(), Keep::Nothing);
    Animate(imageSelector, &Rect::SetOpacity, 1, Pale, FadeTime).SetRepeats(-1, true);
}

}
