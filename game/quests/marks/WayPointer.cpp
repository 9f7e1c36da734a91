/*
 * Holds an arrow over the world for four seconds and turns it towards a place. PointAt sets the
 * target, the end time and the beat of the scale; Follow then works out where the arrow stands,
 * how large it is and where it turns. A goal refreshes the place on each Follow, and once the end
 * time has passed the arrow is hidden and the goal let go.
 */
#include "game/quests/marks/WayPointer.h"
#include "engine/picture/Camera.h"
#include "game/actors/PlayerController.h"
#include "game/save/PlayerDataDb.h"
#include "game/ui/UIManager.h"
#include "game/ui/toasts/NotificationHelper.h"
#include "game/windows/hud/FreeRoom.h"

namespace quests {

COMPONENT(WayPointer)

static constexpr float Large = 1.3f;                      // as it grows with each beat
// Once.
static void Explain()
{
    save::PlayerDataDb& data = The<save::PlayerDataDb>();
    if (data.GetBool(save::PP::IS_WAY_EXPLAINED))
        return;
    data.SetBool(save::PP::IS_WAY_EXPLAINED, true);
    ui::NotificationHelper::PushInfoUI("notify.ui.way");
}
void WayPointer::PointAt(const Ref<SceneObject>& what)
{
    PointAt(what->Position());
    // Set after the call, since the overload for a place clears the goal.
    goal = what;
}
void WayPointer::PointAt(Vector3 where)
{
    constexpr float Seconds = 4, Beat = 0.4f;
    goal = nullptr;
    place = where;
    end = UnscaledTime() + Seconds;
    Explain();
    Animate(*Part<Rect>(Object()), &Rect::SetScale, 1, Large, Beat).SetRepeats(int(Seconds / Beat), true);
}
// Beside whom it marks, too.
static Vector2 FindFreePlace(Vector2 wanted, float half)
{
    std::vector<Area> kept = windows::WhereButtonsAre();
    std::ranges::copy(windows::WhatMatters(), std::back_inserter(kept));
    std::ranges::copy(windows::WhereMessagesAre(), std::back_inserter(kept));
    return windows::FindRoom(kept, wanted, wanted, {half, half}).value_or(wanted);
}
void WayPointer::Follow()
{
    constexpr float Above = 90, Beside = 130, Chest = 1, Near = 4, Far = 10, Small = 0.6f; // of the canvas; metres; of its size
    constexpr Vector2 Margin{0.24f, 0.2f};               // of the canvas: most buttons stand there
    Rect& arrow = *Part<Rect>(Object());
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    const bool isAsked = player && UnscaledTime() < end;
    arrow.SetOpacity(isAsked ? 1 : 0);
    if (!isAsked)
    {
        goal = nullptr;
        return;
    }
    if (goal)
        place = goal->Position();
    const Vector2 size = Canvas::Units(), half{size.x * (0.5f - Margin.x), size.y * (0.5f - Margin.y)};
    const Vector2 there = ui::UIManager::WorldToCanvasPoint(place) - size / 2;
    const bool isInPicture = std::abs(there.x) < half.x && std::abs(there.y) < half.y;
    const Vector3 way = Inverse(Camera::FromScreen()) * (place - player.Object().Position());
    const Vector2 aside{way.x, -way.z};
    const Vector2 chest = ui::UIManager::WorldToCanvasPoint(player.Object().Position() + Vector3{0, Chest, 0}) - size / 2;
    // The lower bound avoids a division by zero when the player stands right on the place.
    const Vector2 wanted = isInPicture ? there - Vector2{0, Above} : chest + aside / std::max(Length(aside), 0.001f) * Beside;
    // Up to 4 metres the arrow has 0.6 of its size, from 10 metres on all of it; at 7 metres (7 -
    // 4) / 6 = 0.5 gives 0.8.
    const float scale = Lerp(Small, 1, Clamp01((Length(way) - Near) / (Far - Near)));
    // The first part is scaled here, because the beat already sets the scale of the arrow itself.
    arrow.Parts().front()->SetScale(scale);
    const Vector2 shift = FindFreePlace(wanted + size / 2, arrow.Box().width * scale * Large / 2) - size / 2;
    // Measured by the whole canvas, without the margins: for a place near the edge the arrow stays
    // beside the player, yet points at the exact spot.
    const bool isSeen = std::abs(there.x) < size.x / 2 && std::abs(there.y) < size.y / 2;
    const Vector2 to = isSeen ? there - shift : aside;
    arrow.SetShift(shift);
    // As y grows downwards, zero degrees is straight up, and (1, 0) gives 90.
    arrow.SetAngle(std::atan2(to.x, -to.y) * ToDegrees);
}

}
