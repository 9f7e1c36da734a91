#pragma once
#include "game/Game.h"
#include "game/actors/RigType.h"
#include "game/player/items/ItemKinds.h"

namespace engine { class Animator; }

namespace actors {

// Tells the animation machine beside it how its actor moves, works, fights and dies.
class AnimatorController : public Component
{
public:
    const Ref<engine::Animator>& Animator() const { return animator; }
    bool IsDead() const { return _isDead; }

    // ---- moving: shares of the full speed, to the right and ahead
    void SetDirectionX(float value);
    void SetDirectionZ(float value);
    void SetIdle();
    float SpeedNormalized() const { return _speedNormalized; }
    void SetSpeedNormalized(float value);
    bool IsCrouching() const;
    void SetCrouching(bool value);

    // ---- acting
    float ActionSpeed() const;
    void SetActionSpeed(float value);
    void OnAction(bool acting);
    player::WorkAnimationType WorkType() const { return _workType; }
    void SetWorkType(player::WorkAnimationType value);
    // Whether the movement of new work has yet to begin. What clips tell until then belongs to the blow or stroke before.
    bool IsTakingUpWork() const;
    // Forgets the kind of work that was set last, since a blow follows.
    void ForgetWork();
    void StopWorking() { SetTrigger("StopWorking"); }
    void OnEnemyAbility();
    // Chooses which of several similar movements comes next.
    void SetRandom(int value);

    // ---- weapons
    void SwitchWeapon(RigType rigType, bool isRanged);
    void SetSwitchWeaponTrigger();
    bool IsRanged() const;
    void SetRanged(bool value);
    bool IsAiming() const { return _isAiming; }
    void SetIsAiming(bool value);
    // With false, aiming ends only when the action is over and the attack button is released.
    void SetAiming(bool value);
    void BreakAiming() { SetIsAiming(false); }

    // ---- suffering
    void OnGetHit();
    bool IsStunned() const { return _isStunned; }
    void SetIsStunned(bool value);
    // `poseOnly`: it lies there already.
    void OnDeath(bool poseOnly);
    // Undoes OnDeath, for the next one who gets the body.
    void OnReset();

    // Sets a trigger once no transition runs. The newest request wins, also over the end of aiming.
    void SetTrigger(std::string name);

private:
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Update() override;
    Routine SetTriggerSoon(std::string name);
    Routine SwitchAimingOff();

    Ref<engine::Animator> animator;
    float _speedNormalized = 0, _directionX = 0, _directionZ = 0;
    RigType _rigType = RigType::Unarmed;
    player::WorkAnimationType _workType{};
    bool _isAiming = false, _isActing = false, _isDead = false, _isRigRanged = false, _isSwitchWeaponLocked = false, _isStunned = false, _isTakingUpWork = false;
    RoutineHandle _aimingSwitchOffCoroutine;
};

}
