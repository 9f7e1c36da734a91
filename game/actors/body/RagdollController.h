#pragma once
#include "game/Game.h"

namespace engine { class Ragdoll; class Rigidbody; }

namespace actors {

class ActorController;

// Lets a dead body fall with the blow that killed it, onto the nearest free ground, and says when it has come to rest.
// The engine's Ragdoll stands beside it, before it: that one makes the limbs.
class RagdollController : public Component
{
public:
    Event<> OnRagdollCalmDown;

    // Whose body it is.
    const Ref<actors::ActorController>& ActorController() const { return _actorController; }
    bool IsActive() const { return isActive; }
    void SetIsActive(bool value) { isActive = value; }
    virtual void SetRagdollActive(bool isActive, Vector3 force);
    // It stays as it lies, and nothing touches it.
    virtual void Freeze();
    // Ends the fall, for the next one who gets the body.
    virtual void OnReset();
    void SwitchColliders(bool isActive);
    // The weight of all limbs together. Setting it keeps the share of each.
    float Weight() const { return _weight; }
    void SetWeight(float value);

protected:
    void Created() override;
    void FixedUpdate() override;

    std::vector<Ref<Rigidbody>> _rigibodArray;
    bool _isForced = false;                              // it was pushed: from now on it may come to rest
    bool isActive = false;
    float fallen = 0, calm = 0;                          // for how many seconds, and for how many it has hardly moved

private:
    void FindRest(Vector3 blow);
    std::vector<Vector3> OthersNear() const;             // limbs of the dead
    void Fall();
    void Settle() const;

    static constexpr float Falling = 0.5f;               // seconds
    Ref<actors::ActorController> _actorController;
    Ref<Rigidbody> _headRigibod;                         // takes the push; none: _spineRigibod does
    Ref<Rigidbody> _spineRigibod;                        // the hips, which are led to `rest`; none: the first limb
    float _mass = 0;                                     // 0: as its limbs are made
    Vector3 _flat{1, 0, 0};                              // across its hips; this ends upright: something broad would stand up on its side
    Vector3 longest{0, 1, 0};                            // the way from its hips to its head, as those are turned
    float _weight = 0;
    std::optional<Vector3> push;                         // of the blow, until the next step: whoever is out of sight by then falls when he is seen again
    bool lies = false;                                   // from the fall until the next one gets the body
    Vector3 rest;                                        // where its hips are to lie
    Quaternion lying;                                    // and how they are turned then
    Ref<Ragdoll> limbs;                                  // on only while they may fall: until then nobody need know where they are
};

// Another model takes the place of a body that is torn apart. Stands ready: no content has one yet.
class TorndollController : public RagdollController
{
public:
    void SetRagdollActive(bool isActive, Vector3 force) override;
    void Freeze() override { isActive = false; }
    void OnReset() override;

private:
    Routine Fall();

    Ref<SceneObject> _objectToHide, _objectToShow;
};

}
