#include "game/quests/marks/QuestTip.h"
#include "engine/canvas/widgets/Label.h"
#include "game/actors/PlayerController.h"
#include "game/ui/UIManager.h"

namespace quests {

COMPONENT(QuestTip, _tipTextComponent)

void QuestTip::SetLocalizedKey(const std::string& key)
{
    if (key.empty())
        _tipTextComponent->SetText("");
    else
        _tipTextComponent->Say(key);
    Part<Rect>(Object())->SetOpacity(key.empty() ? 0 : 1);
}
void QuestTip::Follow()
{
    Ref<actors::PlayerController> player = actors::PlayerController::Current();
    if (!player)
        return;
    Rect& tip = *Part<Rect>(Object());
    const Vector2 screen = ui::UIManager::ScreenSize(), half = Vector2{tip.Box().width, tip.Box().height} / 2 + Vector2{Edge, Edge};
    const Vector2 feet = ui::UIManager::WorldToCanvasPoint(player.Object().Position());
    Vector2 at = feet - Vector2{0, Height};
    if (Area{0, 0, screen.x, screen.y}.Contains(feet))   // else it goes with him
        at = {std::clamp(at.x, half.x, std::max(half.x, screen.x - half.x)), std::clamp(at.y, half.y, std::max(half.y, screen.y - half.y))};
    tip.SetShift(ui::UIManager::FromMiddle(at));
}

}
