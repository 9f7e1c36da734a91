/*
 * Adapts the handling of interaction messages to actors. At death the actor's own sound id is put
 * into the message before the base class deals with it, and for characters that id ends in a
 * letter for the gender. The player's controller drops messages altogether in two states of the
 * game.
 */
#include "game/actors/health/ActorInteractionController.h"
#include "game/core/CurrentGame.h"
#include "game/interaction/ActorElements.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/run/Runner.h"
#include "game/world/StageManager.h"

namespace actors {

using namespace interaction;

COMPONENT(EnemyActorInteractionController)
COMPONENT(MainPlayerInteractionController)
COMPONENT(FakePvPActorInteractionController)

void ActorInteractionController::OnDead(BaseInteractionInfo& info)
{
    // Must come before the base call, so that whatever the base class does with the message
    // already finds this sound. The id is virtual, which brings in the voice of characters.
    info.AddElement(SoundInfoElement{.SoundEventBody = GetSoundEventId()});
    DamageableInteractionControllerBase::OnDead(info);
}

void MainPlayerInteractionController::Interact(BaseInteractionInfo& info)
{
    const core::CurrentGame& game = core::Game();
    // Runner and StageManager may both be null, and then don't stand in the way. A dropped message
    // has no effect at all, so healing is ignored as well as harm.
    if (!(game.Runner && game.Runner->IsOnTheWay()) && !(game.StageManager && game.StageManager->IsDecided()))
        CharacterActorInteractionController::Interact(info);
}

std::string FakePvPActorInteractionController::Description() const { return ModelContainer() ? ModelContainer()->NameLocalizationKey() : ""; }

std::string CharacterActorInteractionController::GetSoundEventId() const
{
    auto* gender = ModelContainer() ? ModelContainer()->GetElement<CharacterGenderInteractionModelElement>() : nullptr;
    // An id "Hero" becomes "HeroM" or "HeroF". Without a model or a gender element it stays
    // "Hero".
    const char* voice = !gender ? "" : gender->Gender == core::PlayerGender::Male ? "M" : "F";
    return ActorInteractionController::GetSoundEventId() + voice;
}

}
