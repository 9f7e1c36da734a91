/*
 * Plays out the death of a character: finds the actor in the model, turns him to free ground,
 * starts the animation and posts the sound. For a FakePvPModel the same steps come first; then the
 * death is reported to analytics, and experience and a quest trigger follow if the main player was
 * the killer.
 */
#include "engine/base/Numbers.h"
#include "engine/navigation/Navigation.h"
#include "game/actors/CharacterActorController.h"
#include "game/actors/body/AnimatorController.h"
#include "game/actors/ghosts/EnemyFakePvpController.h"
#include "game/actors/ghosts/FakePvPModel.h"
#include "game/actors/handlers/DeathHandlers.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/QuestTrigger.h"
#include "game/core/settings/Const.h"
#include "game/core/tools/SrvLogger.h"
#include "game/interaction/ActorElements.h"
#include "game/interaction/InteractionControllerBase.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/player/PlayerManager.h"
#include "game/player/items/ItemAsset.h"
#include "game/services/analytics/AnalyticsHelper.h"

namespace actors {

using namespace interaction;

COMPONENT(FakePvPDeathHandler)

void DeathHandlerComponentBase::OnPush()
{
    // A pooled object is used again, so OnReset is called each time it goes back.
    IPoolable::OnPush();
    OnReset();
}

Ref<ActorController> DeathHandlerComponentBase::ActorOf(const interaction::ModelContainer& model)
{
    // A null model and a model without the element both give null, so callers have a single case
    // to check.
    auto* element = model ? model->GetElement<ActorControllerProviderInteractionModelElement>() : nullptr;
    return element ? element->ActorController : nullptr;
}
void DeathHandlerComponentBase::PostSound(const BaseInteractionInfo& info) const
{
    // The body is the id that ActorInteractionController::OnDead has put into the message: "Wolf"
    // is posted as "Wolf_Dead".
    if (SoundInfoElement sound; info.TryGetElement(sound) && !sound.SoundEventBody.empty())
        core::SrvLogger::PostSoundEvent(sound.SoundEventBody + "_Dead", Object());
}

// He falls forwards. Turns him, as little as possible, to where there is room for that.
static void FaceRoom(SceneObject& who)
{
    constexpr float Long = 1;                            // metres that must be free for walking; his head comes a little farther
    const Vector3 here = who.Position(), ahead = who.Rotation() * Vector3{0, 0, Long};
    // The angles grow in size, so the first free one is the smallest turn. If 0 and 30 are blocked
    // and -30 is free, he turns by -30. If all twelve are blocked he keeps his rotation.
    for (const float turn : {0, 30, -30, 60, -60, 90, -90, 120, -120, 150, -150, 180})
        if (const Quaternion way = Rotation(0, turn, 0); !WalkStraight(here, here + way * ahead).blocked)
            return who.SetRotation(way * who.Rotation());
}
// The animation only: CharacterActorController::OnDeath takes things out of his hands.
void CharacterDeathHandler::OnDeath(BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    if (Ref<ActorController> actor = ActorOf(model); actor && actor->AnimatorController())
    {
        // Turned before the animation starts, because he falls in the direction he then faces.
        FaceRoom(actor.Object());
        actor->AnimatorController()->OnDeath(false);
    }
    PostSound(info);
}

void FakePvPDeathHandler::OnDeath(BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    CharacterDeathHandler::OnDeath(info, model);
    auto* who = model->GetElement<ActorInteractionModelElement<FakePvPModel>>();
    if (!who)
        return;
    const Ghost& ghost = *who->ActorModel().GhostModel;
    ItemInfoElement with;
    // A message without an item, or with a null one, reports the empty asset, so the weapon has a
    // name in any case.
    const player::ItemAsset& weapon = info.TryGetElement(with) && with.Item ? with.Item->ItemAsset() : player::ItemAsset::GetEmpty();
    // If the source is no ActorController, or is gone, the name stored in the message is reported.
    auto* source = dynamic_cast<ActorController*>(info.Source.Get());
    services::AnalyticsHelper::Pvp::pvp_mob_death(ghost.Id, ghost.ILvl, source ? source->ToString() : info.SourceName, weapon.GetElementName());
    ActorTypeInfoElement killer;
    // The report above is made whoever the killer was; what follows is for the main player's kills
    // only.
    if (!info.TryGetElement(killer) || killer.Type != ActorType::MainPlayer)
        return;
    // The product is rounded to whole points: 12.6 gives 13.
    The<player::PlayerManager>().IssueExperience(RoundToInt(ghost.ExpFactor * core::Const::PVP_EXP_BASE));
    core::QuestTrigger::OnPost.Raise(core::QuestTriggerType::EnemyKill, {});
}

}
