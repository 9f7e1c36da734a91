/*
 * Passes an actor's state on to its animator. Plain values go there at once, while switches of
 * weapon and work, and a death that is played, go through SetTrigger, which holds them back until
 * a running transition is over. The rig type, the ranged flag and death are remembered here, so
 * that Enabled can tell them again. Once _isDead is set, weapon switches and SetTrigger do nothing
 * until OnReset.
 */
#include "game/actors/body/AnimatorController.h"
#include "engine/animation/Animator.h"
#include "game/core/CurrentGame.h"
#include "game/core/input/InputManager.h"

namespace actors {

COMPONENT(AnimatorController)

void AnimatorController::Created() { animator = Object().Get<engine::Animator>(); }
// Switched on, the animator begins anew: it has to be told the state again.
void AnimatorController::Enabled()
{
    _isTakingUpWork = false;
    animator->SetEnabled(true);
    // A dead actor goes straight back into the pose; the rig isn't told.
    if (_isDead)
        return OnDeath(true);
    animator->SetInteger("RigType", int(_rigType));
    animator->SetBool("IsRanged", _isRigRanged);
    SetSwitchWeaponTrigger();
}
void AnimatorController::Disabled()
{
    if (animator)
        animator->SetEnabled(false);
}

// ---- moving
void AnimatorController::Update() { SetSpeedNormalized(std::min(1.f, Length(Vector2{_directionX, _directionZ}))); }
// Update calls this with the length of both directions: 0.3 and 0.4 give 0.5, while 1 and 1 give
// about 1.41, which is cut to 1.
void AnimatorController::SetSpeedNormalized(float value) { animator->SetFloat("Speed", _speedNormalized = value); }
void AnimatorController::SetDirectionX(float value) { animator->SetFloat("DirectionX", _directionX = value); }
void AnimatorController::SetDirectionZ(float value) { animator->SetFloat("DirectionZ", _directionZ = value); }
void AnimatorController::SetIdle()
{
    SetDirectionX(0);
    SetDirectionZ(0);
}
bool AnimatorController::IsCrouching() const { return animator->GetBool("IsCrouching"); }
void AnimatorController::SetCrouching(bool value) { animator->SetBool("IsCrouching", value); }

// ---- acting
float AnimatorController::ActionSpeed() const { return animator->GetFloat("ActionSpeed"); }
void AnimatorController::SetActionSpeed(float value) { animator->SetFloat("ActionSpeed", value); }
void AnimatorController::OnAction(bool acting) { animator->SetBool("IsActing", _isActing = acting); }
void AnimatorController::SetWorkType(player::WorkAnimationType value)
{
    _workType = value;
    animator->SetInteger("WorkType", int(value));
    // Must be set before SetTrigger, which clears it again if the trigger can't be started. It
    // bridges the frames in which the animator doesn't show a transition yet.
    _isTakingUpWork = true;
    SetTrigger("SwitchWork");
}
bool AnimatorController::IsTakingUpWork() const
{
    constexpr int Hands = 1;                             // the layer of people's hands; animals don't have it
    // The work type is tested before the layer, so an animal without work is never asked about a
    // layer it lacks.
    return _isTakingUpWork || (_workType != player::WorkAnimationType::None && animator->IsInTransition(Hands));
}
void AnimatorController::ForgetWork()
{
    _workType = player::WorkAnimationType::None;
    _isTakingUpWork = false;
    animator->SetInteger("WorkType", 0);
}
void AnimatorController::OnEnemyAbility() { animator->SetTrigger("OnAbility"); }
void AnimatorController::SetRandom(int value) { animator->SetInteger("Random", value); }

// ---- weapons
// Empty hands are told again each time, since the weapon that was in them may have gone.
void AnimatorController::SwitchWeapon(RigType rigType, bool isRanged)
{
    if (_isDead || (rigType != RigType::Unarmed && rigType == _rigType && isRanged == _isRigRanged))
        return;
    _rigType = rigType;
    animator->SetInteger("RigType", int(rigType));
    SetRanged(isRanged);
    SetSwitchWeaponTrigger();
}
void AnimatorController::SetSwitchWeaponTrigger()
{
    if (!_isDead && !_isSwitchWeaponLocked)
        SetTrigger("SwitchWeapon");
}
bool AnimatorController::IsRanged() const { return animator->GetBool("IsRanged"); }
void AnimatorController::SetRanged(bool value) { animator->SetBool("IsRanged", _isRigRanged = value); }

void AnimatorController::SetIsAiming(bool value)
{
    if (std::exchange(_isAiming, value) != value)
        animator->SetBool("IsAiming", value);
}
void AnimatorController::SetAiming(bool value)
{
    // Stopped first, so that a switch-off left from the last blow can't end the aiming of a new
    // one. Aiming ends at once where no routine could run.
    _aimingSwitchOffCoroutine.Stop();
    if (value || !_isAiming || !IsOn() || !Object().IsActive())
        SetIsAiming(value);
    else
        _aimingSwitchOffCoroutine = Start(SwitchAimingOff());
}
Routine AnimatorController::SwitchAimingOff()
{
    auto isAttackHeld = [] { return core::Game().InputManager && core::Game().InputManager->IsAttackButtonPressed; };
    while (_isActing || isAttackHeld())
        co_await NextFrame();
    SetIsAiming(false);
}

// ---- hits, stuns and death
void AnimatorController::OnGetHit() { animator->SetTrigger("OnHit"); }
void AnimatorController::SetIsStunned(bool value)
{
    if (std::exchange(_isStunned, value) == value)
        return;
    // The lock must be lifted before SetSwitchWeaponTrigger, which does nothing while it holds.
    _isSwitchWeaponLocked = value;
    if (value)
        animator->SetTrigger("OnStun");
    else
        SetSwitchWeaponTrigger();
}
void AnimatorController::OnDeath(bool poseOnly)
{
    SetRandom(poseOnly);
    SetIsAiming(false);
    SetRanged(false);
    // Set directly, because Enabled calls this with _isDead already true, and SetTrigger would
    // then drop it.
    if (poseOnly)
        animator->SetTrigger("SwitchDead");
    else
        SetTrigger("SwitchDead");
    // Comes last, since SetTrigger above refuses the dead.
    _isDead = true;
}
void AnimatorController::OnReset()
{
    // Cleared before enabling, so that Enabled, if it runs, tells the rig instead of the dead
    // pose.
    _isDead = false;
    SetEnabled(true);
}

void AnimatorController::SetTrigger(std::string name)
{
    if (_isDead || !IsOn() || !Object().IsActive())
    {
        _isTakingUpWork = false;
        return;
    }
    // The latest trigger wins: one that still waits for its transition is dropped.
    StopAllRoutines();
    Start(SetTriggerSoon(std::move(name)));
}
Routine AnimatorController::SetTriggerSoon(std::string name)
{
    co_await NextFrame();
    while (animator->IsInTransition())
        co_await NextFrame();
    animator->SetTrigger(name);
    // Gives the animator a frame to act on the trigger before the flag falls; from then on
    // IsTakingUpWork relies on the transition.
    co_await NextFrame();
    _isTakingUpWork = false;
}

}
