#include "game/ui/widgets/InworldTransformFollower.h"
#include "engine/frame/Clock.h"
#include "game/actors/PlayerController.h"
#include "game/ui/UIManager.h"
#include "game/ui/toasts/NotificationUI.h"
#include "game/windows/hud/Bubbles.h"
#include "game/windows/hud/FreeRoom.h"
#include "game/windows/hud/OverPlayer.h"

namespace ui {

COMPONENT(InworldTransformFollower, _target, _tall, _tip)

void InworldTransformFollower::Follow()
{
    if (!_target)
        return;
    Vector2 at = UIManager::WorldToCanvasPoint(_target->Position());
    if (at.y > 0)                                        // else it goes with what it stands over
        at.y = std::max(at.y, _tall);
    aside = FindAside(at);
    Part<Rect>(Object())->SetShift(UIManager::FromMiddle(at + aside));
    if (Object().Get<windows::CraftInfoBubble>())
        FadeWhereFar();
    if (_tip)
        Point();
}
// Down at its target, up when it stands below it, or to the side when it stands beside it.
void InworldTransformFollower::Point()
{
    constexpr float Corner = 24;
    const Area words = Part<Rect>(*_tip.Object().Parent())->OnCanvas(), speaker = windows::WhereSeen(_target->Parent() ? *_target->Parent() : *_target);
    const float edge = words.width / 2, most = std::max(edge - Corner, 0.f), half = _tip->Box().height / 2;
    const bool isBelow = words.y > speaker.Bottom() - Corner;
    const float side = isBelow || std::abs(aside.x) <= edge + Corner ? 0 : aside.x > 0 ? -1 : 1;
    const float height = std::min(std::max(speaker.Middle().y, words.y + Corner), words.Bottom() - Corner) - words.Bottom() - half;
    _tip->SetShift(side == 0 ? Vector2{std::clamp(-aside.x, -most, most), isBelow ? -words.height - 2 * half : 0} : Vector2{side * (edge + half), height});
    _tip->SetAngle(isBelow ? 180 : side * -90);
}
// Far from its thing a sign would be taken for another's.
void InworldTransformFollower::FadeWhereFar()
{
    constexpr float Most = 90, Seconds = 0.25f;
    Rect& sign = *Part<Rect>(Object());
    const float change = DeltaTime() / Seconds;
    sign.SetOpacity(std::clamp(sign.Opacity() + (Length(aside) > Most ? -change : change), 0.f, 1.f));
}
Vector2 InworldTransformFollower::FindAside(Vector2 at) const
{
    constexpr float Edge = 10;                           // so far two signs may lie over each other
    const float tall = _tip ? std::min(_tall, Part<Rect>(*_tip.Object().Parent())->Box().height + _tip->Box().height) : _tall;
    const Vector2 screen = UIManager::ScreenSize(), half{Part<Rect>(Object())->Box().width / 2, tall / 2}, middle = at - Vector2{0, half.y};
    if (_tall == 0 || !Area{0, 0, screen.x, screen.y}.Contains(at))
        return {};
    const Vector2 inside{std::clamp(middle.x, half.x, screen.x - half.x), middle.y};
    std::vector<Area> buttons = windows::WhereButtonsAre();
    if (Object().Get<windows::CraftInfoBubble>())        // what is said may lie over signs for a moment
        std::ranges::transform(windows::WhereSignsAre(&Object()), std::back_inserter(buttons), [](const Area& sign) { return sign.Inside(Edge); });
    if (_tip && _target->Parent())
    {
        buttons.push_back(windows::WhereSeen(*_target->Parent()));                   // whoever says it
        for (const Ref<InworldTransformFollower>& sign : FindAll<InworldTransformFollower>())
            if (sign.Get() != this && sign->_target && sign->_target->Parent() == _target->Parent())
                for (const Rect* part : Part<Rect>(sign.Object())->Parts())
                    buttons.push_back(part->OnCanvas());                             // and what he is
        std::ranges::copy(windows::WhatMatters(), std::back_inserter(buttons));
        if (const Ref<actors::PlayerController> player = actors::PlayerController::Current())
            if (const Area seen = windows::WhereSeen(player.Object()); seen.y < at.y)
                buttons.push_back({seen.x, 0, seen.width, seen.Bottom()});           // over the player's head they would seem to be his
    }
    for (const Ref<NotificationUI>& message : FindAll<NotificationUI>())
        if (message->IsStanding())
            buttons.push_back(Part<Rect>(message.Object())->OnCanvas());
    const Area box{inside.x - half.x, inside.y - half.y, half.x * 2, half.y * 2};
    return (windows::IsCovering(box, buttons) ? windows::FindRoom(buttons, inside, middle + aside, half).value_or(inside) : inside) - middle;
}

}
