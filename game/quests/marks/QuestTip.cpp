#include "game/quests/marks/QuestTip.h"
#include "engine/canvas/widgets/Label.h"
#include "game/actors/PlayerController.h"
#include "game/actors/targets/ITarget.h"
#include "game/core/Dependency.h"
#include "game/player/PlayerManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/widgets/InworldTransformFollower.h"
#include "game/windows/hud/Bubbles.h"
#include "game/windows/hud/GameWindowController.h"

namespace quests {

COMPONENT(QuestTip, _tipTextComponent)

void QuestTip::SetLocalizedKey(const std::string& key)
{
    if (key.empty())
        _tipTextComponent->SetText("");
    else
        _tipTextComponent->Say(key);
    shown = key;
}
// While tasks change it only goes for a moment.
void QuestTip::Enabled()
{
    constexpr double Moment = 0.7;
    if (UnscaledTime() - hidden > Moment)
        read.clear();
}
void QuestTip::Fade()
{
    constexpr float TimeToRead = 5, FadeTime = 0.5f;
    const bool isHidden = shown.empty() || The<player::PlayerManager>().DangerLevelState() == player::DangerLevel::Combat;
    if (!isHidden || read[shown] > 0)                    // what he had begun to read doesn't come back after the fight
        read[shown] += DeltaTime();
    Part<Rect>(Object())->SetOpacity(isHidden ? 0 : std::clamp((TimeToRead - read[shown]) / FadeTime, 0.f, 1.f));
}
// Buttons and bars along the upper edge leave that much less of the screen there.
static float RowAbove(float left, float right)
{
    constexpr float Row = 112, Tallest = 200;
    Ref<ui::UIManager> interface = core::Dependency::Get<ui::UIManager>();
    if (!interface || !interface->GameWindowView || !interface->GameWindowView.Object().IsActive())
        return 0;
    float lowest = 0;
    for (SceneObject* part : interface->GameWindowView.Object().Children())
        if (Rect* rect = Part<Rect>(*part); rect && part->IsActive())
            if (Area area = rect->OnCanvas(); area.y < Row && area.height < Tallest && area.x < right && area.Right() > left)
                lowest = std::max(lowest, area.Bottom());
    return lowest;
}
void QuestTip::Follow()
{
    Fade();
    Ref<actors::PlayerController> player = actors::PlayerController::Current();
    if (!player)
        return;
    Rect& tip = *Part<Rect>(Object());
    const Vector2 screen = ui::UIManager::ScreenSize(), half = Vector2{tip.Box().width, tip.Box().height} / 2 + Vector2{Edge, Edge};
    const Vector2 feet = ui::UIManager::WorldToCanvasPoint(player.Object().Position());
    Vector2 at = feet - Vector2{0, Height};
    if (Area{0, 0, screen.x, screen.y}.Contains(feet))   // else it goes with him
        at = {std::clamp(at.x, half.x, std::max(half.x, screen.x - half.x)), std::clamp(at.y, half.y, std::max(half.y, screen.y - half.y))};
    const float highest = half.y + RowAbove(at.x - half.x, at.x + half.x);
    at.y = std::max(at.y, highest);
    constexpr float Speed = 800;                         // units a second
    raised = MoveTowards(raised, RoomForSigns(at, half, highest), Speed * DeltaTime());
    tip.SetShift(ui::UIManager::FromMiddle(at - Vector2{0, raised}));
}
float QuestTip::RoomForSigns(Vector2 at, Vector2 half, float highest) const
{
    constexpr float Lowest = 80;                         // just above his head
    float up = 0, down = 0;
    auto leave = [&](const SceneObject* target, Vector2 size) {
        constexpr float Face = 60;                       // below the sign
        if (!target)
            return;
        const Vector2 foot = ui::UIManager::WorldToCanvasPoint(target->Position());
        const bool isCovered = std::abs(foot.x - at.x) < half.x + size.x / 2 && at.y + half.y > foot.y - size.y && at.y - half.y < foot.y + Face;
        const float above = foot.y - size.y - half.y, below = foot.y + Face + half.y;
        if (isCovered && above >= highest)
            up = std::max(up, at.y - above);
        else if (isCovered && below <= at.y + Lowest)
            down = std::max(down, below - at.y);
    };
    auto under = [](const SceneObject& sign) {
        Ref<ui::InworldTransformFollower> follower = sign.Get<ui::InworldTransformFollower>();
        return follower ? follower->Target() : nullptr;
    };
    for (const Ref<windows::CraftInfoBubble>& sign : FindAll<windows::CraftInfoBubble>())
        leave(under(sign.Object()), {64, 80});
    for (const Ref<windows::ReplicaBubble>& speech : FindAll<windows::ReplicaBubble>())
        leave(under(speech.Object()), {368, 120});
    if (Ref<actors::ICombatTarget> foe = actors::PlayerController::Current()->CombatSelection())
        leave(foe->AimTransform().Get(), {80, 100});
    return up > 0 ? up : -down;
}

}
