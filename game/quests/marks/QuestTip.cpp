/*
 * Shows the text of a task and decides in each frame whether it is seen. Say only sets the text
 * and remembers it in `shown`; Update reads that, and Stand applies the visibility and places the
 * tip with the messages.
 */
#include "game/quests/marks/QuestTip.h"
#include "engine/canvas/widgets/Label.h"
#include "game/actors/PlayerController.h"
#include "game/player/PlayerManager.h"
#include "game/ui/toasts/NotificationManager.h"
#include "game/world/Here.h"

namespace quests {

COMPONENT(QuestTip, _tipTextComponent)

void QuestTip::Say(const std::string& key, const std::string& first, const std::string& subject)
{
    if (key.empty())
        _tipTextComponent->SetText("");
    else
        _tipTextComponent->Say(key, first, subject);
    // exchange returns the old text, while the right side is a reference read after it, so old and
    // new are compared.
    if (std::exchange(shown, key + subject) != shown)  // draws the player's attention to a new text
        Animate(*Part<Rect>(Object()), &Rect::SetScale, 1.2f, 1, 0.4f).SetEase(Ease::Out);
}
static bool IsFighting()
{
    const Ref<actors::PlayerController> player = actors::PlayerController::Current();
    const Ref<actors::ICombatTarget> foe = player ? player->CombatSelection() : nullptr;
    // Merely selecting a Pacific target doesn't hide the tip.
    return The<player::PlayerManager>().IsFought() || (foe && foe->Tag() != actors::CombatTargetTag::Pacific);
}
void QuestTip::Update() { Stand(!shown.empty() && !IsFighting()); }
void QuestTip::Stand(bool isSeen)
{
    Rect& tip = *Part<Rect>(Object());
    tip.SetOpacity(isSeen);
    tip.SetTouchable(isSeen && !world::IsIn(world::StageType::Map)); // on the map, a place can be behind the tip
    const Ref<ui::NotificationManager> messages = ui::NotificationManager::Instance();
    if (!messages || !messages->_queueUI)
        return;
    // Reset when the tip is hidden or disabled, so the messages stop making room for it.
    messages->_queueUI->partAbove = isSeen ? &tip : nullptr;
    const Area place = messages->_queueUI->PlaceOverWorld().OnCanvas();
    tip.SetShift({place.x, place.y});
}

}
