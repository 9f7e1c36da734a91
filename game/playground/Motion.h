#pragma once
#include "engine/animation/Animator.h"
#include "engine/navigation/NavigationAgent.h"
#include "game/Game.h"

namespace playground {

// Sounds where a foot comes down: called by the clips of people and animals.
class Footsteps : public Component
{
public:
    int Count() const { return count; }
    void StepLeft(float weight) { Step(weight); }
    void StepRight(float weight) { Step(weight); }
    void StepFrontLeft(float weight) { Step(weight); }
    void StepFrontRight(float weight) { Step(weight); }
private:
    int count = 0;
    void Step(float weight);
};

// Trembles under each blow, and falls after the last.
class Timber : public Component
{
public:
    Event<> OnFell;
    void Strike(Vector3 from);
    bool Stands() const { return _blows > 0; }
private:
    int _blows = 4;
    Vector3 axis;                                        // about which it leans and falls
    void SetLean(float degrees) { Object().SetRotation(RotationAbout(axis, degrees)); }
    void Land() { OnFell.Raise(); }
};

// Goes from tree to tree and fells them. Each blow is told by the clip that swings the axe.
class Woodcutter : public Component
{
public:
    Event<int> OnBlow;
    Event<> OnDone;
private:
    std::vector<Ref<Timber>> _trees;
    Ref<SceneObject> _secondGrip;                        // on the axe
    float _reach = 1.15f;                                // metres from the trunk at which the axe bites
    int blows = 0;
    Ref<Timber> tree;
    Ref<Animator> animator;
    void Begin() { Start(Work()); }
    void Started() override;
    Routine Work();
    Routine Fell();
    void Hit();
    void ActionClipEnd() {}
    void WeaponPrepare() {}
};

// Keeps near somebody, and sits the time out when he stands.
class Follower : public Component
{
private:
    Ref<SceneObject> _whom;
    float _distance = 3;
    void Begin() { Start(Follow()); }
    void Started() override;
    Routine Follow();
};

}
