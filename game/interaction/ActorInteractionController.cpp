/*
 * Gives the death of an actor its own sound. The sound's id comes from a virtual method, so that
 * characters can add their voice to it before the common handling of death goes on.
 */
#include "game/interaction/ActorInteractionController.h"
#include "game/interaction/ActorElements.h"
#include "game/interaction/InteractionModelContainerBase.h"

namespace interaction {

COMPONENT(EnemyActorInteractionController)
COMPONENT(MainPlayerInteractionController)
COMPONENT(FakePvPActorInteractionController)

void ActorInteractionController::OnDead(BaseInteractionInfo& info)
{
    // This replaces a sound element already in the message, and has to come before the base
    // handles the death with that message.
    info.AddElement(SoundInfoElement{.SoundEventBody = GetSoundEventId()});
    DamageableInteractionControllerBase::OnDead(info);
}

std::string FakePvPActorInteractionController::Description() const { return ModelContainer() ? ModelContainer()->NameLocalizationKey() : ""; }

std::string CharacterActorInteractionController::GetSoundEventId() const
{
    auto* gender = ModelContainer() ? ModelContainer()->GetElement<CharacterGenderInteractionModelElement>() : nullptr;
    // An id "Die" becomes "DieM" or "DieF"; without a model or a known gender it stays "Die".
    const char* voice = !gender ? "" : gender->Gender == player::PlayerGender::Male ? "M" : "F";
    return ActorInteractionController::GetSoundEventId() + voice;
}

}
