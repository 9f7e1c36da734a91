#pragma once
#include "engine/animation/Animator.h"
#include "engine/canvas/widgets/Button.h"
#include "engine/canvas/widgets/Label.h"
#include "engine/navigation/NavigationAgent.h"
#include "game/Game.h"

// A little play in the clearing: somebody is steered round the hut, fells a tree, and gets company.
namespace playground {

class Gate;

// Stands until it was struck often enough.
class Target : public Component
{
public:
    bool Stands() const { return _blows > 0; }
    float Girth() const { return _girth; }
    void Strike(Vector3 from);
protected:
    int _blows = 4;
    float _girth = 0;                                    // metres from its middle to where it is struck
    // In a direction over the ground.
    virtual void Shake(Vector3 away) = 0;
    virtual void Fall(Vector3 away) = 0;
};

// A tree trembles under each blow, and falls away from whoever strikes it.
class Timber : public Target
{
private:
    Vector3 axis;                                        // about which it leans and falls
    void SetLean(float degrees) { Object().SetRotation(RotationAbout(axis, degrees)); }
    void Shake(Vector3 away) override;
    void Fall(Vector3 away) override;
    void Land();
};

// Goes to a target and strikes it until it falls. Each blow is told by the clip that swings the axe, or the teeth.
class Fighter : public Target
{
public:
    void GoFor(Ref<Target> newTarget);
    void GiveUp();
    bool IsBusy() const { return work.IsRunning(); }
private:
    Ref<SceneObject> _secondGrip;                        // on what is held in the right hand
    float _reach = 1.2f;                                 // metres at which a blow meets
    Ref<Target> target;
    Ref<Animator> animator;
    Ref<NavigationAgent> agent;
    RoutineHandle work;
    bool isStriking = false;
    void Created() override;
    Routine Fight();
    void SetStriking(bool value);
    void Hit();
    void ActionClipEnd() {}
    void WeaponPrepare() {}
    void Shake(Vector3 away) override;
    void Fall(Vector3 away) override;
};

// Lets the player command a fighter: a button strikes what is near, the stick walks away from it.
class Commander : public Component
{
    float _sight = 6;
    Ref<Button> _button;
    void Started() override;
    void Update() override;
    void Strike();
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

// Tells the player what to do next.
class Yard : public Component
{
private:
    Ref<Fighter> _man, _wolf;
    Ref<Target> _tree;
    Ref<Gate> _gate;
    Ref<SceneObject> _hut;
    Ref<Label> _task;
    float turned = 0;                                    // degrees that the man has gone round the hut
    Vector3 last;                                        // where he was, seen from there
    bool hasOpened = false;
    void Begin() { Start(Play()); }
    void Started() override;
    void Update() override;
    void NoteGate(bool open) { hasOpened = hasOpened || open; }
    Routine Play();
    void Say(const std::string& task);
};

}
