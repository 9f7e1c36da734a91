/*
 * Handles an enemy's death: it reports it, rewards the player for his own kills and lets the body
 * fall, by ragdoll if there is one and by animation otherwise. A ragdoll calls back once it lies
 * still, and is then frozen and its silhouette switched off. OnReset undoes this for the next
 * life, and the actor found at death is kept until then.
 */
#include "game/actors/ActorController.h"
#include "game/actors/body/AnimatorController.h"
#include "game/actors/body/AppearanceController.h"
#include "game/actors/body/RagdollController.h"
#include "game/config/balance/Enemy.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/interaction/ActorElements.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/handlers/DeathHandlers.h"
#include "game/player/PlayerManager.h"
#include "game/quests/QuestsProxy.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/world/StageManager.h"

namespace interaction {

using core::Game;

COMPONENT(EnemyDeathHandler, _ragdollController)

// Friendly ones count for no quest, but one learns from them, too.
static void Reward(const config::EnemyModel& enemy)
{
    // Without quests the experience below is still given.
    if (const auto& quests = Game().Quests; quests && enemy.symbioteType != config::SymbioteTypes::Friendly)
        quests->PostQuestTrigger(quests::QuestTriggerType::EnemyKill);
    The<player::PlayerManager>().IssueExperience(enemy.xp);
}

void EnemyDeathHandler::OnDeath(BaseInteractionInfo& info, const save::ModelContainer& model)
{
    Ref<world::StageManager> stage = Game().StageManager;
    // Every death is reported, whoever caused it; a source named Trap is sent as _Trap, an empty
    // one stays empty.
    services::AnalyticsHelper::Mobs::mob_death(stage ? stage->SceneName() : "", PoolId().ToString(), info.SourceName.empty() ? "" : "_" + info.SourceName);
    ActorTypeInfoElement killer;
    auto* enemy = model->GetElement<EnemyConfigProviderInteractionModelElement>();
    if (enemy && info.TryGetElement(killer) && killer.Type == ActorType::MainPlayer)
        Reward(enemy->ConfigModel);

    actor = ActorOf(model);
    CollisionInfoElement hit;
    // The answer is ignored, as a death without a collision must still bring the body down.
    info.TryGetElement(hit);
    if (_ragdollController)
    {
        // The animator has to stop first, or it would go on posing the body that physics now
        // moves.
        if (actor && actor->AnimatorController())
            actor->AnimatorController()->SetEnabled(false);
        _ragdollController->SetRagdollActive(true, hit.Direction * 10);
        _ragdollController->OnRagdollCalmDown.Add(this, &EnemyDeathHandler::DoAfterDeathFinish);
    }
    else if (actor && actor->AnimatorController())
        actor->AnimatorController()->OnDeath(false);
    if (stage && stage->StageType() == world::StageType::Night)
        Start(LeaveByNight());
    PostSound(info);
}
Routine EnemyDeathHandler::LeaveByNight()
{
    co_await Seconds(7.5f);
    // The object may have gone during the wait.
    if (PObject())
        PObject()->Release();
}
void EnemyDeathHandler::DoAfterDeathFinish()
{
    if (_ragdollController)
    {
        _ragdollController->Freeze();
        // Taken off after the first call, so that the next death doesn't add it a second time.
        _ragdollController->OnRagdollCalmDown.Remove(this, &EnemyDeathHandler::DoAfterDeathFinish);
    }
    if (actor && actor->AppearanceController())
        actor->AppearanceController()->SetSilhouette(false);
}
void EnemyDeathHandler::OnReset()
{
    if (_ragdollController)
    {
        // A body may be reset before it has calmed down; the handler would then still be waiting
        // for the old fall.
        _ragdollController->OnRagdollCalmDown.Remove(this, &EnemyDeathHandler::DoAfterDeathFinish);
        _ragdollController->OnReset();
    }
    if (actor && actor->AppearanceController())
        actor->AppearanceController()->SetSilhouette(true);
    actor = nullptr;
}

}
