#include "game/quests/marks/QuestTip.h"
#include "engine/canvas/widgets/Label.h"
#include "game/actors/PlayerController.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/player/PlayerManager.h"
#include "game/quests/QuestBehaviour.h"
#include "game/quests/QuestsProxy.h"
#include "game/ui/UIManager.h"
#include "game/ui/toasts/NotificationUI.h"
#include "game/ui/widgets/InworldTransformFollower.h"
#include "game/windows/hud/Bubbles.h"
#include "game/windows/hud/FreeRoom.h"
#include "game/windows/hud/OverPlayer.h"

namespace quests {

COMPONENT(QuestTip, _tipTextComponent, _pointer)

void QuestTip::SetLocalizedKey(const TipWords& words)
{
    if (words.Key.empty())
        _tipTextComponent->SetText("");
    else
        _tipTextComponent->Say(words.Key, words.Changing, words.About);
    shown = words.Key + words.About + (words.IsNews ? "!" : ""); // who gathers needn't read again how much is left
}
void QuestTip::Switch()
{
    const bool isSeen = Part<Rect>(Object())->Opacity() > 0.5f; // while they go, one asks for them
    read[shown] = isSeen ? TimeToRead() : 0;
    asked = isSeen ? "" : shown;
}
float QuestTip::TimeToRead() const
{
    constexpr float Least = 4, LettersASecond = 30;
    return Least + float(_tipTextComponent->PlainText().size()) / LettersASecond;
}
static bool IsFighting()
{
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    const Ref<actors::ICombatTarget> foe = player ? player->CombatSelection() : nullptr;
    return The<player::PlayerManager>().IsFought() || (foe && foe->Tag() != actors::CombatTargetTag::Pacific);
}
void QuestTip::Fade()
{
    constexpr float FadeTime = 0.5f;
    const bool isHidden = shown.empty() || (asked != shown && IsFighting());
    if (!isHidden || read[shown] > 0)                    // what he had begun to read doesn't come back after the fight
        read[shown] += DeltaTime();
    Part<Rect>(Object())->SetOpacity(isHidden ? 0 : std::clamp((TimeToRead() - read[shown]) / FadeTime, 0.f, 1.f));
}
void QuestTip::Follow()
{
    Fade();
    Ref<actors::PlayerController> player = actors::PlayerController::Current();
    Rect& tip = *Part<Rect>(Object());
    if (!player || tip.Opacity() <= 0)
    {
        isPlaced = false;
        return;
    }
    constexpr float OverHead = 130, Gap = 16, Pointer = 28; // units: above all that rises from him; round it; below it
    constexpr float Speed = 1200;                        // units a second
    const Vector2 screen = ui::UIManager::ScreenSize(), half = Vector2{tip.Box().width, tip.Box().height} / 2;
    const Area body = windows::WhereSeen(player.Object());
    const Vector2 at{body.Middle().x, body.y - OverHead};
    Vector2 wanted;
    if (Area{0, 0, screen.x, screen.y}.Contains({at.x, body.Bottom()})) // else it goes with him
        wanted = FindPlace(at, isPlaced ? at + aside : at, half + Vector2{Gap, Gap}) - at;
    // Past him it doesn't slide.
    const float step = Speed * DeltaTime();
    const Vector2 next{MoveTowards(aside.x, wanted.x, step), MoveTowards(aside.y, wanted.y, step)}, corner = at + next - half;
    const Area covered = Overlap({corner.x, corner.y, half.x * 2, half.y * 2}, body);
    aside = std::exchange(isPlaced, true) && covered.width * covered.height == 0 ? next : wanted;
    tip.SetShift(ui::UIManager::FromMiddle(at + aside));
    const bool isOverHim = aside.y < OverHead && std::abs(aside.x) < half.x - Pointer;
    _pointer->SetOpacity(isOverHim ? 1 : 0);
    _pointer->SetShift({-aside.x, 0});
}
// What would cover the words.
static std::vector<Area> WhereCovered()
{
    std::vector<Area> covered = windows::WhereButtonsAre();
    for (const Ref<ui::NotificationUI>& message : FindAll<ui::NotificationUI>())
        covered.push_back(Part<Rect>(message.Object())->OnCanvas());
    return covered;
}
// Where there is no room beside all that is to be seen, buttons and messages come first.
Vector2 QuestTip::FindPlace(Vector2 wanted, Vector2 now, Vector2 half) const
{
    const std::optional<Vector2> free = windows::FindRoom(KeptFree(), wanted, now, half);
    return free ? *free : windows::FindRoom(WhereCovered(), wanted, now, half).value_or(wanted);
}
std::vector<Area> QuestTip::KeptFree() const
{
    const SceneObject& player = actors::PlayerController::Current().Object();
    constexpr Vector2 Gains{220, 84};                    // "+1 Fibre" rises over his head
    const Area body = windows::WhereSeen(player);
    std::vector<Area> kept = WhereCovered();
    kept.insert(kept.end(), {body, {body.Middle().x - Gains.x / 2, body.y - Gains.y, Gains.x, Gains.y}});
    // A sign stands over something, and somebody's face is below it.
    constexpr float Face = 60;
    auto keepOver = [&](const SceneObject& thing, Vector2 size, float below) {
        const Vector2 foot = ui::UIManager::WorldToCanvasPoint(thing.Position());
        kept.push_back({foot.x - size.x / 2, foot.y - size.y, size.x, size.y + below});
    };
    auto keep = [&](const SceneObject& sign, Vector2 size) {
        if (Ref<ui::InworldTransformFollower> follower = sign.Get<ui::InworldTransformFollower>(); follower && follower->Target())
            keepOver(*follower->Target(), size, Face);
    };
    if (const auto& tasks = core::Game().Quests; tasks && tasks->Goal())
        keepOver(*tasks->Goal(), {120, 90}, Face / 2);
    for (const Ref<windows::CraftInfoBubble>& sign : FindAll<windows::CraftInfoBubble>())
        keep(sign.Object(), {64, 80});
    for (const Ref<windows::ReplicaBubble>& speech : FindAll<windows::ReplicaBubble>())
        keep(speech.Object(), {368, 120});
    for (const Area& foe : windows::WhereFoesAre())
        kept.push_back(foe);
    return kept;
}

}
