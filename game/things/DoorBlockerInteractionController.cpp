/*
 * Gives a thing health for the length of one stay outside the pool, and takes it away stroke by
 * stroke. OnPop puts a damageable element into the model, Interact passes strokes to the damage
 * handler and calls OnDead when the health is gone, and OnPush removes the model.
 */
#include "game/things/DoorBlockerInteractionController.h"
#include "game/interaction/DamageableInteractionModelElement.h"
#include "game/interaction/InteractionBehaviour.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/numbers/ActorAttributes.h"

namespace things {

using namespace interaction;

COMPONENT(DoorBlockerInteractionController, _hitCount)
COMPONENT(NPCInteractionController)

void DoorBlockerInteractionController::OnPop(core::PoolableObject& po)
{
    WorkInteractionControllerBase::OnPop(po);
    if (!ModelContainer())
        SetModelContainer(std::make_shared<InteractionModelContainerBase>());
    // The health is made anew from _hitCount, so earlier strokes don't carry over.
    ModelContainer()->AddElement(std::make_shared<DamageableInteractionModelElement>(std::make_shared<player::HealthAttributive>(_hitCount)));
}
void DoorBlockerInteractionController::OnPush()
{
    WorkInteractionControllerBase::OnPush();
    RemoveModel();
}

void DoorBlockerInteractionController::Interact(BaseInteractionInfo& info)
{
    if (auto* element = DamageableElement())
    {
        interaction::ModelContainer model = ModelContainer(); // keeps the model until the end of this call
        if (DamageHandler())
            DamageHandler()->Damage(info, model);
        if (SoundInfoElement sound; info.TryGetElement(sound))
        {
            // The sound is a local copy, so the changed postfix has to be handed back to info.
            sound.SoundEventPostfix = GetSoundEventId();
            info.AddElement(sound);
        }
        // Tested after the damage, so the stroke that breaks it also calls OnDead.
        if (element->IsDead())
            OnDead(info);
    }
    WorkInteractionControllerBase::Interact(info);
}
void DoorBlockerInteractionController::OnDead(BaseInteractionInfo& info)
{
    DamageableWorkController::OnDead(info);
    if (InteractionBehaviour())
        InteractionBehaviour()->OnDead();
}

}
