#include "game/ui/widgets/InworldTransformFollower.h"
#include "engine/base/Numbers.h"
#include "engine/frame/Clock.h"
#include "engine/physics/Collider.h"
#include "game/actors/PlayerController.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/core/Dependency.h"
#include "game/player/PlayerManager.h"
#include "game/quests/marks/QuestTip.h"
#include "game/ui/UIManager.h"
#include "game/ui/toasts/NotificationIW.h"
#include "game/ui/toasts/NotificationUI.h"
#include "game/windows/hud/Bubbles.h"
#include "game/windows/hud/FreeRoom.h"
#include "game/windows/hud/GameWindowController.h"
#include "game/windows/hud/OverPlayer.h"

namespace ui {

COMPONENT(InworldTransformFollower, _target, _tall, _tip)

static Vector2 Nearest(const Area& area, Vector2 to) { return {std::clamp(to.x, area.x, std::max(area.x, area.Right())), std::clamp(to.y, area.y, std::max(area.y, area.Bottom()))}; }
static Area HeadOf(const SceneObject& somebody)
{
    const Area seen = windows::WhereSeen(somebody);
    return {seen.x + seen.width / 4, seen.y, seen.width / 2, seen.height / 2};
}

bool InworldTransformFollower::IsSaid() const { return _tip && _target->Parent() && !Object().Get<windows::CraftInfoBubble>(); }
void InworldTransformFollower::SetTarget(SceneObject* value)
{
    _target = value;
    if (StaysInView())
        Part<Rect>(Object())->SetOpacity(0);             // until it has its place
}
void InworldTransformFollower::Follow()
{
    if (!_target)
        return;
    const Vector2 at = UIManager::WorldToCanvasPoint(_target->Position()), screen = UIManager::ScreenSize();
    const Vector2 near = StaysInView() ? Nearest({0, 0, screen.x, screen.y}, at) : at;
    Rect& sign = *Part<Rect>(Object());
    const bool isInPicture = near == at || (IsSaid() && windows::IsCovering({0, 0, screen.x, screen.y}, {windows::WhereSeen(*_target->Parent())}));
    if (!isInPicture && sign.Opacity() <= 0)
        return;
    place = FindPlace(near);
    aside = place - near;
    sign.SetShift(UIManager::FromMiddle(place));
    if (StaysInView())
        Fade(isInPicture);
    if (_tip)
        Point(at);
}
static bool IsCut(const Area& words, const Area& head, const std::vector<Area>& between)
{
    constexpr float Step = 8;                            // units of the canvas
    const Vector2 from = Nearest(words, head.Middle()), way = Nearest(head, from) - from;
    for (float at = Step; at < Length(way); at += Step)
        if (std::ranges::any_of(between, [point = from + way * (at / Length(way))](const Area& each) { return each.Contains(point); }))
            return true;
    return false;
}
Vector2 InworldTransformFollower::FindEnd(const Area& bubble, Vector2 wanted, const std::vector<Area>& hides) const
{
    constexpr float Edge = 12, Seen = 20;                // units of the canvas: so far the tip looks out at least
    const SceneObject* owner = _target->Parent();
    if (!owner || (!IsCut(bubble, {wanted.x, wanted.y, 0, 0}, hides) && !windows::IsCovering({wanted.x, wanted.y, 1, 1}, hides)))
        return wanted;
    const Ref<actors::PlayerTargetWork> thing = IsSaid() ? nullptr : owner->GetInChildren<actors::PlayerTargetWork>();
    const Area seen = thing && thing->Collider() ? windows::WhereSeen(thing->Collider()->Bounds()) : windows::WhereSeen(*owner);
    const Vector2 screen = UIManager::ScreenSize(), near = Nearest(seen, bubble.Middle());
    std::vector<Area> kept = hides;
    kept.insert(kept.end(), {bubble.Inside(-Seen), {0, 0, seen.x, screen.y}, {seen.Right(), 0, screen.x - seen.Right(), screen.y}, {0, 0, screen.x, seen.y}, {0, seen.Bottom(), screen.x, screen.y - seen.Bottom()}});
    return windows::FindRoom(kept, near, near, {Edge, Edge}).value_or(wanted);
}
// Under a button it would seem to lead there.
static float FreeLength(Vector2 from, Vector2 way, const std::vector<Area>& kept)
{
    constexpr float Step = 4, Broad = 6;                 // units of the canvas
    const float whole = Length(way);
    for (float length = 0; length < whole; length += Step)
        if (const Vector2 end = from + way * (length / whole); windows::IsCovering({end.x - Broad / 2, end.y - Broad / 2, Broad, Broad}, kept))
            return length;
    return whole;
}
Area InworldTransformFollower::WhereNow(const Rect& part) const
{
    const Area before = part.OnCanvas();
    const Vector2 moved = _target ? place - Part<Rect>(Object())->OnCanvas().Middle() : Vector2();
    return {before.x + moved.x, before.y + moved.y, before.width, before.height};
}
void InworldTransformFollower::Point(Vector2 at)
{
    constexpr float Edge = 32, Gap = 10;                 // units of the canvas
    const Area bubble = WhereNow(*Part<Rect>(*_tip.Object().Parent()));
    const Area head = IsSaid() ? HeadOf(*_target->Parent()) : Area{at.x, at.y, 0, 0};
    const std::vector<Area> kept = windows::WhatHidesTips();
    const Vector2 to = FindEnd(bubble, Nearest(head, bubble.Middle()), kept), from = Nearest(bubble.Inside(std::min(Edge, bubble.height / 2)), to), way = to - from;
    Rect& tip = _tip->Rect();
    tip.SetShift(from - bubble.Middle());
    tip.SetAngle(std::atan2(-way.x, way.y) / ToRadians);
    _tip->SetLength(std::max(FreeLength(from, way, kept) - Gap, 0.f));
}
// Far from its thing a sign would be taken for another's.
static constexpr float FarForSigns = 90, FarForWords = 260;  // units of the canvas
void InworldTransformFollower::Fade(bool isInPicture)
{
    constexpr float Seconds = 0.25f;
    const bool isOfThing = bool(Object().Get<windows::CraftInfoBubble>());
    const bool canWait = isOfThing && core::Dependency::Get<player::PlayerManager>() && quests::QuestTip::IsFighting();
    const bool isNear = away <= FarForSigns || !isOfThing;
    const bool isUnderWords = isOfThing && std::ranges::any_of(FindAll<InworldTransformFollower>(), [this](const auto& each) {
        return each->_target && each->IsSaid() && each->_target->Parent() == _target->Parent(); // their tip lies over it
    });
    Rect& sign = *Part<Rect>(Object());
    sign.SetOpacity(MoveTowards(sign.Opacity(), isInPicture && isNear && !canWait && !isUnderWords ? 1 : 0, DeltaTime() / Seconds));
}

// Over the other things that he could work on it would seem to be theirs.
static void AddOtherThings(std::vector<Area>& areas, const SceneObject* own)
{
    for (const Ref<actors::PlayerTargetWork>& thing : FindAll<actors::PlayerTargetWork>())
        if (thing->Collider() && !(own && thing.Object().IsPartOf(*own)))
            areas.push_back(windows::WhereSeen(thing->Collider()->Bounds()));
}
// Buttons and the player: between words and whoever says them they would make those seem somebody else's.
static std::vector<Area> WhatCuts(const SceneObject& speaker)
{
    std::vector<Area> those = windows::WhereButtonsAre();
    if (const Ref<actors::PlayerController> player = actors::PlayerController::Current(); player && !speaker.IsPartOf(player.Object()))
        those.push_back(windows::WhereSeen(player.Object()));
    return those;
}
void InworldTransformFollower::AddInWay(std::vector<Area>& areas) const
{
    constexpr float Edge = 4;                            // so far two signs may lie over each other
    std::ranges::copy(windows::WhereButtonsAre(), std::back_inserter(areas));
    std::ranges::copy(windows::WhereBarsAre(), std::back_inserter(areas));
    areas.push_back(windows::WhereTaskIs());
    for (const Ref<NotificationUI>& message : FindAll<NotificationUI>())
        if (message->IsStanding())
            areas.push_back(Part<Rect>(message.Object())->OnCanvas());
    for (const Ref<NotificationIW>& number : FindAll<NotificationIW>())
        if (number->IsFixed() && !number->IsGone())
            areas.push_back(number->labelText->Words());
    std::ranges::transform(windows::WhereSignsAre(&Object()), std::back_inserter(areas), [](const Area& sign) { return sign.Inside(Edge); });
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    if (!IsSaid())
    {
        if (player && !_target->IsPartOf(player.Object()))
            areas.push_back(HeadOf(player.Object()));
        return;
    }
    const SceneObject& speaker = *_target->Parent();
    areas.push_back(windows::WhereSeen(speaker));
    for (const Ref<InworldTransformFollower>& sign : FindAll<InworldTransformFollower>())
        if (sign.Get() != this && sign->_target && sign->_target->Parent() == &speaker)
            for (const Rect* part : Part<Rect>(sign.Object())->Parts())
                areas.push_back(part->OnCanvas());       // what he is
    if (player)
        areas.push_back(windows::WhereSeen(player.Object()));
}
Vector2 InworldTransformFollower::FindPlace(Vector2 at)
{
    constexpr float Tip = 16, Slack = 28, Under = 8;     // units of the canvas
    if (!StaysInView())
        return at;
    const Vector2 screen = UIManager::ScreenSize();
    const float tall = IsSaid() ? std::min(_tall, Part<Rect>(*_tip.Object().Parent())->Box().height + Tip) : _tall;
    const Vector2 half{Part<Rect>(Object())->Box().width / 2, tall / 2}, above{0, half.y};
    isBelow = _tip && !IsSaid() && at.y < _tall - (isBelow ? 0 : Slack);
    const Vector2 wanted{std::clamp(at.x, half.x, screen.x - half.x), isBelow ? at.y + half.y + Under : std::max(at.y, _tall) - half.y};
    auto boxAt = [half](Vector2 middle) { return Area{middle.x - half.x, middle.y - half.y, half.x * 2, half.y * 2}; };
    const std::vector<Area> between = IsSaid() ? WhatCuts(*_target->Parent()) : std::vector<Area>();
    const Area head = IsSaid() ? HeadOf(*_target->Parent()) : Area();
    auto find = [&](std::vector<Area> kept) {
        std::optional<Vector2> first;
        for (int tries = 0; tries < 5; tries++)
        {
            const std::optional<Vector2> found = windows::IsCovering(boxAt(wanted), kept) ? windows::FindRoom(kept, wanted, at + aside - above, half) : wanted;
            if (!found || !IsSaid() || !IsCut(boxAt(*found), head, between))
                return found ? found : first;
            first = first ? first : found;
            kept.push_back({found->x - 1, found->y - 1, 2, 2}); // not there
        }
        return first;
    };
    std::vector<Area> inWay, all;
    AddInWay(inWay);
    all = inWay;
    if (IsSaid())
        std::ranges::copy(windows::WhatMatters(), std::back_inserter(all));
    else if (isBelow)
        AddOtherThings(all, _target->Parent());
    std::optional<Vector2> free = find(all);
    if (all.size() > inWay.size() && (!free || Distance(*free, wanted) > (IsSaid() ? FarForWords : FarForSigns)))
        free = find(inWay);
    away = Distance(free.value_or(wanted), wanted);
    return free.value_or(wanted) + above;
}

}
