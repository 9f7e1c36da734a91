/*
 * Turns the step calls of clips into effects at the foot bones, and tells the Animator what the
 * left hand grips. Both need the Animator that Created finds. A person's rig and permission to
 * grip are stored, and a change of either passes both on through HoldOffhand.
 */
#include "game/actors/body/ArmatureController.h"
#include "engine/animation/Animator.h"
#include "engine/object/Operations.h"
#include "game/actors/body/StepsController.h"
#include "game/actors/props/RigController.h"

namespace actors {

COMPONENT(ArmatureController, _steps, _leftFoot, _rightFoot)
COMPONENT(EnemyArmatureController)
COMPONENT(QuadrupedEnemyArmatureController, _leftArm, _rightArm)
COMPONENT(PlayerArmatureController, _propTransform, _bowPropTransform, _backpackPropTransform)
OPERATIONS(ArmatureController, StepLeft, StepRight)
OPERATIONS(QuadrupedEnemyArmatureController, StepFrontLeft, StepFrontRight)

void ArmatureController::Created()
{
    _animator = Object().Get<Animator>();
    if (!_steps)
        _steps = Object().Get<StepsController>();
}
void ArmatureController::Step(const std::string& foot, float weight) const
{
    // Where two clips blend at 0.7 and 0.3, just the first makes a step. Exactly 0.5 makes none.
    if (_steps && _animator && !foot.empty() && weight > 0.5f)
        _steps->CreateStepEffect(_animator->BoneInWorld(foot).Point({}));
}

// ---- people
const Ref<SceneObject>& PlayerArmatureController::OnRigControllerChanged(Ref<RigController> rig)
{
    _rigController = rig;
    HoldOffhand();
    // No rig gives the same place as a bow.
    return rig && rig->RigType() != RigType::Bow ? _propTransform : _bowPropTransform;
}
void PlayerArmatureController::SetIsOffhandAdjasted(bool value)
{
    isOffhandAdjasted = value;
    HoldOffhand();
}
// The left hand holds the weapon, too, if that is allowed. How far it does is up to the clips, since it also reloads and throws punches.
void PlayerArmatureController::HoldOffhand() const
{
    // Left without a value the clips decide, while 0 keeps the hand off whatever they say.
    std::optional<float> share;
    if (!isOffhandAdjasted)
        share = 0;
    if (_animator)
        _animator->SetSecondGrip(_rigController ? _rigController->OffHeandPositionTransform() : nullptr, share);
}

}
