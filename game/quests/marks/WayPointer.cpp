#include "game/quests/marks/WayPointer.h"
#include "engine/picture/Camera.h"
#include "game/actors/PlayerController.h"
#include "game/ui/UIManager.h"

namespace quests {

COMPONENT(WayPointer)

void WayPointer::PointAt(const Ref<SceneObject>& what)
{
    constexpr float Seconds = 4, Beat = 0.4f, Large = 1.3f;
    goal = what;
    end = UnscaledTime() + Seconds;
    Animate(*Part<Rect>(Object()), &Rect::SetScale, 1, Large, Beat).SetRepeats(int(Seconds / Beat), true);
}
void WayPointer::Follow()
{
    constexpr float Above = 90;
    constexpr Vector2 Margin{0.24f, 0.2f};               // of the canvas: buttons stand there
    Rect& arrow = *Part<Rect>(Object());
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    const bool isSeen = goal && player && UnscaledTime() < end;
    arrow.SetOpacity(isSeen ? 1 : 0);
    if (!isSeen)
        return;
    const Vector2 size = Canvas::Units(), half{size.x * (0.5f - Margin.x), size.y * (0.5f - Margin.y)};
    const Vector2 there = ui::UIManager::WorldToCanvasPoint(goal->Position()) - size / 2;
    if (std::abs(there.x) < half.x && std::abs(there.y) < half.y)
    {
        arrow.SetShift(there - Vector2{0, Above});
        arrow.SetAngle(180);
        return;
    }
    const Vector3 way = Inverse(Camera::FromScreen()) * (goal->Position() - player.Object().Position());
    const Vector2 aside{way.x, -way.z};
    arrow.SetShift(aside / std::max({std::abs(aside.x) / half.x, std::abs(aside.y) / half.y, 0.001f}));
    arrow.SetAngle(std::atan2(way.x, way.z) * ToDegrees);
}

}
