#pragma once
#include "game/Game.h"

namespace engine { class Animator; }

// The limbs of a body: where its feet come down, and what hangs on it.
namespace actors {

class RigController;
class StepsController;

// Clips call it with each step. Feet are bones; without a name there is no such foot.
class ArmatureController : public Component
{
public:
    void StepLeft(float weight) { Step(_leftFoot, weight); }
    void StepRight(float weight) { Step(_rightFoot, weight); }

protected:
    void Created() override;
    // Clips that are hardly seen make no steps.
    void Step(const std::string& foot, float weight) const;

    static std::string Left(std::string bone) { return bone + ".l"; }
    static std::string Right(std::string bone) { return bone + ".r"; }

    Ref<StepsController> _steps;                         // none: the one beside it
    std::string _leftFoot = Left("foot"), _rightFoot = Right("foot");
    Ref<Animator> _animator;
};

class EnemyArmatureController : public ArmatureController {};
class QuadrupedEnemyArmatureController : public EnemyArmatureController
{
public:
    QuadrupedEnemyArmatureController() { _leftFoot = Left("hock"), _rightFoot = Right("hock"); }
    void StepFrontLeft(float weight) { Step(_leftArm, weight); }
    void StepFrontRight(float weight) { Step(_rightArm, weight); }

private:
    std::string _leftArm = Left("paw"), _rightArm = Right("paw");
};

// A person's: says where things are held and carried, and lays the left hand on what the right one holds.
class PlayerArmatureController : public ArmatureController
{
public:
    const Ref<SceneObject>& RightArmTransform() const { return _propTransform; }
    const Ref<SceneObject>& LeftArmTransform() const { return _bowPropTransform; }
    const Ref<SceneObject>& BackTransform() const { return _backpackPropTransform; }

    // Whether the left hand holds the weapon, too.
    bool IsOffhandAdjasted() const { return isOffhandAdjasted; }
    void SetIsOffhandAdjasted(bool value);
    // Called when another rig is held, or none. Returns the object to which the rig has to be attached.
    const Ref<SceneObject>& OnRigControllerChanged(Ref<RigController> rig);

private:
    void HoldOffhand() const;

    Ref<SceneObject> _propTransform, _bowPropTransform, _backpackPropTransform;
    Ref<RigController> _rigController;
    bool isOffhandAdjasted = false;
};

}
