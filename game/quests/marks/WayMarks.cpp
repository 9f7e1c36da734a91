#include "game/quests/marks/WayMarks.h"
#include "engine/picture/Camera.h"
#include "game/actors/PlayerController.h"
#include "game/core/pools/Decal.h"
#include "game/core/pools/PopFrom.h"

namespace quests {

template<class Mark> static Ref<Mark> MarkUnder(SceneObject& holder, const char* kind)
{
    auto mark = core::PopFrom<core::DecalsPool, Mark>(kind, holder.Position(), holder.Rotation(), &holder, true);
    if (mark)
        mark->ReleaseWith(holder);
    return mark;
}
void WayMarks::LeadTo(const Ref<SceneObject>& to)
{
    if (underPlayer)
        underPlayer->Release();
    if (atGoal)
        atGoal->Release();
    underPlayer = nullptr;
    atGoal = nullptr;
    goal = to;
    direction = {};
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    if (!player || !goal)
        return;
    underPlayer = MarkUnder<core::DirectedDecal>(player.Object(), "quest-way");
    atGoal = MarkUnder<core::Decal>(*goal, "quest-goal");
}
// The distance of the mark from the player. If it points away from the camera, he would hide it, so it lies farther away.
static float DistanceOfMark(Vector3 way, float left)
{
    constexpr float Near = 1, Beyond = 4;                // metres
    const Ref<Camera> camera = Camera::Main();
    if (!camera)
        return Near;
    Vector3 away = camera->Object().Forward();
    away.y = way.y = 0;
    const float share = std::max(0.f, Dot(Normalized(away), Normalized(way)));
    return std::clamp(left - 3.2f, Near, Near + (Beyond - Near) * share * share);
}
// The mark is fitted to the ground again when it turns, so small changes are ignored.
void WayMarks::Follow()
{
    constexpr float Enough = 0.02f;
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    if (!player || !underPlayer)
        return;
    if (!goal)                                           // the goal was destroyed
        return Release();
    const Vector3 whole = goal->Position() - player.Object().Position(), way = Normalized(whole);
    underPlayer->SetScale(Length(whole) > 5 ? 1 : 0);    // near the goal, the mark there is enough
    const float ahead = DistanceOfMark(way, Length(whole));
    if (SquaredLength(way - direction) < Enough * Enough && std::abs(ahead - distance) < Enough)
        return;
    direction = way;
    distance = ahead;
    underPlayer->SetDirection(way);
    underPlayer->SetDistance(ahead);
}

}
