/*
 * Decides when the bubbles over the bunker are shown, and keeps them in step with its health. Each
 * SetBubbleActive adds its own condition to the flag and passes the result to its base class, so a
 * bubble appears only if the caller and every level agree. Changes of health lead back into this
 * chain, so the conditions are tested anew each time.
 */
#include "game/home/BunkerBubbles.h"
#include "game/core/Dependency.h"
#include "game/home/BunkerManager.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/run/GameEngine.h"
#include "game/ui/widgets/Bubbles.h"
#include "game/world/Here.h"

namespace home {

using interaction::IDamageableInteractionModelElement;

COMPONENT(BunkerRepairBubbleController)
COMPONENT(BunkerCollectableBubbleController)

void BunkerBubbleControllerBase::SetBubbleActive(bool isActive)
{
    things::BubbleControllerBase::SetBubbleActive(isActive && !world::IsIn(world::StageType::Night));
}

void BunkerRepairBubbleController::Subscribe()
{
    auto* element = Element<IDamageableInteractionModelElement>();
    if (!element)
        return;
    // Kept for SetBubbleActive, which hides the bubble as long as no health was found.
    _bunkerHealth = element->Health();
    element->OnHealthValueChangedEvent.Add(this, &BunkerRepairBubbleController::OnHealthChanged);
    // The event tells only of later changes, so the present value is set by hand.
    Bubble()->SetProgress(_bunkerHealth->NormalizedValue());
}
void BunkerRepairBubbleController::Unsubscribe()
{
    if (auto* element = Element<IDamageableInteractionModelElement>())
        element->OnHealthValueChangedEvent.Remove(this, &BunkerRepairBubbleController::OnHealthChanged);
}
void BunkerRepairBubbleController::SetBubbleActive(bool isActive)
{
    BunkerBubbleControllerBase::SetBubbleActive(isActive && _bunkerHealth && _bunkerHealth->NormalizedValue() < 1);
}
void BunkerRepairBubbleController::OnHealthChanged(int, int, int, float normalized)
{
    // Goes through the override above, so that night still hides the bubble when the health drops.
    SetBubbleActive(normalized < 1);
    Bubble()->SetProgress(normalized);
}

void BunkerCollectableBubbleController::Subscribe()
{
    OrderBubble::Subscribe();
    // Health is one of the conditions below, so a change of it has to update the bubble even when
    // nothing happens to the order.
    if (auto* health = Element<IDamageableInteractionModelElement>())
        health->OnHealthValueChangedEvent.Add(this, &BunkerCollectableBubbleController::UpdateBubbleState);
}
void BunkerCollectableBubbleController::Unsubscribe()
{
    OrderBubble::Unsubscribe();
    if (auto* health = Element<IDamageableInteractionModelElement>())
        health->OnHealthValueChangedEvent.Remove(this, &BunkerCollectableBubbleController::UpdateBubbleState);
}
void BunkerCollectableBubbleController::SetBubbleActive(bool isActive)
{
    auto* health = Element<IDamageableInteractionModelElement>();
    Ref<BunkerManager> bunker = The<run::GameEngine>().BunkerManager();
    // Once the level attribute is full, or while there is no manager, no order is offered.
    const bool wantsMore = bunker && bunker->LevelAttribute().NormalizedValue() < 1;
    OrderBubble::SetBubbleActive(isActive && wantsMore && health && health->Health().NormalizedValue() >= 1);
}

}
