/*
 * Runs a special attack as a timed sequence: show the ability, wait for the interval, perform,
 * then go on with the ordinary attack action. ActionCoroutine calls the virtual
 * SpecialActionCoroutine, so the AOE action can put its circle in front of the same wait. Its
 * Reset removes the circle, both after the attack and on a break.
 */
#include "game/actors/creatures/SpecialActions.h"
#include "game/actors/ActorController.h"
#include "game/actors/body/AnimatorController.h"
#include "game/actors/creatures/AreaOfEffectController.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/world/Here.h"

namespace actors {

Routine EnemySpecialAction::ActionCoroutine()
{
    co_await SpecialActionCoroutine();
    // The special movement ran at the action's own speed; the rest goes at normal speed.
    if (AnimatorController)
        AnimatorController->SetActionSpeed(1);
    co_await EnemyAttackAction::ActionCoroutine();
}
Routine EnemySpecialAction::SpecialActionCoroutine()
{
    if (AnimatorController)
    {
        AnimatorController->SetActionSpeed(GetActionSpeed());
        AnimatorController->OnEnemyAbility();
    }
    co_await Seconds(ActionInfo.Interval);
    Perform(false);
}
void EnemySpecialAction::Perform(bool isClipEvent)
{
    // Only the coroutine's call after the wait gets past here, so an event in the clip can't set
    // off a second attack.
    if (isClipEvent)
        return;
    auto* actor = dynamic_cast<ActorController*>(Source.Get());
    PostSound();
    services::AnalyticsHelper::Mobs::mob_special(actor ? actor->PoolId().ToString() : "", world::SceneNameHere());
    // Listeners come before Reset, so they still find the action as it was during the wait.
    OnPerformCallback.Raise(*this);
    Reset();
}

// ---- attacks on everybody around
Routine EnemySpecialAOEAction::SpecialActionCoroutine()
{
    NeedLookAtTarget = false;
    if (_areaOfEffectController)
        _areaOfEffectController->BeginAOEEffect(ActionInfo.Interval);
    co_await EnemySpecialAction::SpecialActionCoroutine();
}
void EnemySpecialAOEAction::Reset()
{
    if (_areaOfEffectController)
        _areaOfEffectController->KillAOEEffect();
    EnemySpecialAction::Reset();
}
// When the creature is stunned or dies before the attack, there is none, and the circle on the ground is removed.
void EnemySpecialAOEAction::OnBreak() { Reset(); }

}
