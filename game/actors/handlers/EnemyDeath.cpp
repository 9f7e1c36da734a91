/*
 * Plays out the death of a creature: it rewards the player, lets the body fall, and either leaves
 * loot or clears the body away. OnDeath starts this, and the rest follows later through the
 * calm-down event, the tween in offering or the routine for the night. OnReset prepares the pooled
 * body for its next use. A creature that bursts first swells for the length of fuse; its burst
 * handler then sets off the blast and runs the ordinary OnDeath with the message of the fatal
 * blow.
 */
#include "engine/animation/Animator.h"
#include "engine/base/Numbers.h"
#include "engine/picture/MeshRenderer.h"
#include "engine/window/Fingers.h"
#include "game/actors/ActorController.h"
#include "game/actors/body/AnimatorController.h"
#include "game/actors/body/AppearanceController.h"
#include "game/actors/body/RagdollController.h"
#include "game/actors/creatures/AreaOfEffectController.h"
#include "game/actors/creatures/Corpses.h"
#include "game/actors/ghosts/FakePvPModel.h"
#include "game/actors/handlers/DeathHandlers.h"
#include "game/actors/health/ActorInteractionController.h"
#include "game/actors/traps/ExplosionController.h"
#include "game/config/balance/Enemy.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/core/QuestTrigger.h"
#include "game/core/pools/PopFrom.h"
#include "game/core/tools/SrvLogger.h"
#include "game/interaction/ActorElements.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ThingElements.h"
#include "game/player/PlayerManager.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/loot/LootManager.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/world/Here.h"
#include "game/world/land/EnviropmentManager.h"

namespace actors {

using namespace interaction;
using core::Game;

COMPONENT(EnemyDeathHandler, _ragdollController, _containerPrefabName, _containerRootBone, _corpCollider)
COMPONENT(KamikazeDeathHandler, _areaOfEffectController, _explodionEffectID, _swollenMesh, _burstMesh)

// Friendly creatures give experience, but don't count for tasks.
static void Reward(const config::EnemyModel& enemy)
{
    if (enemy.symbioteType != config::SymbioteTypes::Friendly)
        core::QuestTrigger::OnPost.Raise(core::QuestTriggerType::EnemyKill, {});
    The<player::PlayerManager>().IssueExperience(enemy.xp);
}

// The push that lets the body fall: along the blow, away from an explosion, or else to the side, since it could stay standing on its stiff legs.
static Vector3 PushOf(const BaseInteractionInfo& info, const SceneObject& body)
{
    constexpr float blow = 10;
    if (CollisionInfoElement hit; info.TryGetElement(hit))
        return hit.Direction * blow;
    // Without an explosion this stays zero, and the body is pushed to its right. The same happens
    // when the source is within 0.1 (0.01 squared), where there is hardly a direction to go by. An
    // offset of (3, 2, 4) loses its height, becomes (0.6, 0, 0.8) and gives a push of (6, 0, 8).
    Vector3 away = info.HasElement<ExplosionInfoElement>() && info.Source ? body.Position() - info.Source.Object().Position() : Vector3{};
    away.y = 0;
    return (SquaredLength(away) > 0.01f ? Normalized(away) : body.Right()) * blow;
}

void EnemyDeathHandler::OnDeath(BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    services::AnalyticsHelper::Mobs::mob_death(world::SceneNameHere(), PoolId().ToString(), info.SourceName.empty() ? "" : "_" + info.SourceName);
    ActorTypeInfoElement killer;
    auto* enemy = model->GetElement<EnemyConfigProviderInteractionModelElement>();
    // Remembered because the type in killer means nothing when the message names no killer.
    const bool isKnown = info.TryGetElement(killer);
    if (enemy && isKnown && killer.Type == ActorType::MainPlayer)
        Reward(enemy->ConfigModel);
    if (auto* other = dynamic_cast<FakePvPModel*>(killer.ActorModel.Get()))
        services::AnalyticsHelper::Pvp::pvp_mob_kill(other->GhostModel->Id, other->GhostModel->ILvl, PoolId().ToString(), info.SourceName);

    // Kept in a field, since DoAfterDeathFinish and OnReset still need it after this call.
    actor = ActorOf(model);
    if (actor && actor->AppearanceController())
        actor->AppearanceController()->SetLifeless(true);
    if (_ragdollController)
    {
        // The animator goes off first, or it would go on posing the bones that the ragdoll now
        // moves.
        if (actor && actor->AnimatorController())
            actor->AnimatorController()->SetEnabled(false);
        _ragdollController->SetRagdollActive(true, PushOf(info, Object()));
        _ragdollController->OnRagdollCalmDown.Add(this, &EnemyDeathHandler::DoAfterDeathFinish);
    }
    else if (actor && actor->AnimatorController())
        actor->AnimatorController()->OnDeath(false);
    if (world::IsIn(world::StageType::Night))
        Start(LeaveByNight());
    else if (!_containerPrefabName.empty())
        CreateContainer(model);
    PostSound(info);
}
Routine EnemyDeathHandler::LeaveByNight()
{
    co_await Seconds(7.5f);
    if (PObject())
        PObject()->Release();
}
void EnemyDeathHandler::CreateContainer(const interaction::ModelContainer& model)
{
    auto* enemy = model->GetElement<EnemyConfigProviderInteractionModelElement>();
    auto* loot = model->GetElement<ReservableContainerInteractionModelElement>();
    // Only marks the body as searched when there is nothing to find; the checks below decide
    // whether a container is placed.
    if (actor && actor->AppearanceController() && (!loot || !loot->Container() || loot->Container()->IsEmpty()))
        ShowSearched(*actor->AppearanceController());
    if (!enemy || !loot || !loot->Container() || !Game().LootManager().GetReservedContainer(loot->UUID()) || !Game().Enviropment)
        return;
    core::PoolIdentifierWithParams key(core::StringPoolIdentifier(_containerPrefabName), {enemy->ConfigModel.id, loot->UUID(), false});
    Ref<SceneObject> container = Game().Enviropment->PlacePrefabSimple(key, Object().Position(), Object().Rotation());
    if (!container)
        return;
    container->SetActive(false);
    // Ties the container to the body, so that it goes back when the body does and no loot is left
    // behind without one.
    container->Get<core::PoolableObject>()->ReleaseWith(Object());
    if (_containerRootBone)
    {
        container->SetParent(_containerRootBone.Get());
        container->SetLocalPose({}, {});
    }
    // Kept in offering so that OnReset can stop it; otherwise a body taken back within the half
    // second would still offer its old loot.
    offering = After(0.5f, {this, [this, container] { Offer(*container); }}); // also while the player is away
}
void EnemyDeathHandler::Offer(SceneObject& container)
{
    container.SetActive(true);
    if (!_corpCollider)
        return;
    if (Ref<IInteractionController> lid = container.GetInChildren<IInteractionController>())
        _corpCollider->SetBlockerObject(lid.Object());
    _corpCollider.Object().SetActive(true);
}
// Takes itself off the event, so a body that is stirred up and calms down again doesn't run it
// twice.
void EnemyDeathHandler::DoAfterDeathFinish()
{
    if (_ragdollController)
    {
        _ragdollController->Freeze();
        _ragdollController->OnRagdollCalmDown.Remove(this, &EnemyDeathHandler::DoAfterDeathFinish);
    }
    if (actor && actor->AppearanceController())
        actor->AppearanceController()->SetSilhouette(false);
}
// The event is dropped here too, for a body that goes back before it has calmed down. actor is
// cleared last, because its appearance has to be restored first.
void EnemyDeathHandler::OnReset()
{
    offering.Stop();
    if (_ragdollController)
    {
        _ragdollController->OnRagdollCalmDown.Remove(this, &EnemyDeathHandler::DoAfterDeathFinish);
        _ragdollController->OnReset();
    }
    if (actor && actor->AppearanceController())
    {
        actor->AppearanceController()->SetSilhouette(true);
        actor->AppearanceController()->SetLifeless(false);
    }
    actor = nullptr;
}

// ---- creatures that burst
void KamikazeDeathHandler::Swell(ActorController& who)
{
    constexpr int swelling = 3;                          // the number of that movement in the animator
    who.AnimatorController()->Animator()->SetInteger("Special", swelling);
    who.AnimatorController()->OnEnemyAbility();
    if (_swollenMesh)
        who.AppearanceController()->SetSkinedRendererMesh(_swollenMesh);
    core::SrvLogger::PostSoundEvent(who.SelfDamaegableInteractionController()->GetSoundEventId() + "_Attack_Ability", Object());
}
void KamikazeDeathHandler::OnDeath(BaseInteractionInfo& info, const interaction::ModelContainer& model)
{
    auto* enemy = model->GetElement<EnemyConfigProviderInteractionModelElement>();
    if (!enemy || !enemy->ConfigModel.specialAttack)
        return;
    const config::BaseSpecialAttack& attack = *enemy->ConfigModel.specialAttack;
    Ref<ActorController> who = ActorOf(model);
    if (who && who->AnimatorController() && who->AppearanceController())
        Swell(*who);
    _areaOfEffectController->SetRadius(attack.debuffRange);
    fuse = attack.castTime;
    // The handler outlives this call, so it holds copies of the message and the model. attack is
    // held by reference, so the settings must stay in place until the burst. mutable lets OnDeath
    // change the copied message.
    burst = {this, [this, &attack, info, model, who]() mutable {
        burst = nullptr;
        if (who && who->AppearanceController() && _burstMesh)
            who->AppearanceController()->SetSkinedRendererMesh(_burstMesh);
        // The blast gets the same radius as the warning circle. Its damage is cut to a whole
        // number: 12.9 gives 12.
        if (auto blast = core::PopFrom<core::EffectsPool, ExplosionController>(_explodionEffectID, Object().Position() + Object().Up() * 1.5f))
        {
            blast->Radius = attack.debuffRange;
            blast->Power = TruncToInt(attack.damage);
            blast->Source = this;
            blast->SourceName = Object().Name();
        }
        // Experience, loot and falling come only now, once the fuse has run out, and the killer is
        // still the one named in info.
        EnemyDeathHandler::OnDeath(info, model);
    }};
    _areaOfEffectController->BeginAOEEffect(fuse, burst);
}
// The player has left while it swelled, and comes back.
void KamikazeDeathHandler::Enabled()
{
    // burst is set from the fatal blow until the body bursts or is reset, so a living creature or
    // one that has burst skips this.
    if (burst)
        Start(SwellAnew());
}
Routine KamikazeDeathHandler::SwellAnew()
{
    co_await Until(AreTouchesOn);                        // behind the loading screen he couldn't see it, and run
    // The whole fuse runs again: with 3 seconds, a player who left after 2 gets 3 more on his
    // return, not 1.
    _areaOfEffectController->BeginAOEEffect(fuse, burst);
}
void KamikazeDeathHandler::OnReset()
{
    EnemyDeathHandler::OnReset();
    // A body taken back before it burst would otherwise begin to swell again when it is next
    // enabled.
    burst = nullptr;
}

}
