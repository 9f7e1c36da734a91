#pragma once
#include "engine/animation/Feet.h"
#include "engine/animation/LayerPlayer.h"
#include "engine/animation/Placing.h"
#include "engine/base/Event.h"
#include "engine/physics/Physics.h"
#include "engine/picture/SkinnedRenderer.h"

namespace engine {

class Ragdoll;

// Animates a person, an animal or a thing by an AnimationMachine: the game sets parameters, and the machine chooses the clips.
//     animator.SetFloat("Speed", 3);
//     animator.SetTrigger("OnHit");
// It moves the skinned renderers on its object and below it; of a thing, the children that the clips name. A child with the name of a bone, such as "grip.r",
// follows that bone. Events in clips call operations of the components on this object (see Operations.h). Bones only move while a camera sees
// them; everything else also happens without a screen. When it is switched off and on, it starts again from the first state.
class Animator : public Component
{
public:
    // ---- parameters of the machine; an unknown name is logged once
    void SetFloat(std::string_view name, float value) { SetParameter(name, value); }
    void SetInteger(std::string_view name, int value) { SetParameter(name, float(value)); }
    void SetBool(std::string_view name, bool value) { SetParameter(name, value); }
    // A trigger stays set until a transition with it as a condition is taken. A clip that plays already is started again by it, unless it loops: then it goes on.
    void SetTrigger(std::string_view name) { SetParameter(name, 1); }
    void ResetTrigger(std::string_view name) { SetParameter(name, 0); }
    float GetFloat(std::string_view name) const;
    int GetInteger(std::string_view name) const { return int(GetFloat(name)); }
    bool GetBool(std::string_view name) const { return GetFloat(name) != 0; }

    // The name of the state that a layer is in.
    std::string_view State(int layer = 0) const;
    bool IsInTransition(int layer = 0) const;
    // The speed of all clips; 1 is normal.
    void SetSpeed(float value) { _speed = value; }

    // Sets the point on the tool in the right hand that the left hand holds, too. `share`: how much it does, 0…1; without it, the clips say that.
    void SetSecondGrip(Ref<SceneObject> point, std::optional<float> share = {});
    // Sets the target of blows. The upper body bends down or up towards it, in addition to what the clips do. None: straight ahead.
    void SetAim(Ref<SceneObject> point) { aim = point; }
    // How many degrees the upper body is bent down to the target.
    float Bow() const { return bow; }
    // Moves the bones to the present pose, even when no camera sees them.
    void PlaceBones();
    // The pose of a bone in the world, from the last time that bones were moved.
    Matrix BoneInWorld(std::string_view name) const;
    // Raised when the bones were moved to this pose, for things that follow several bones.
    Event<const BodyPose&> OnPosed;

private:
    friend void RunAnimators();
    friend void PlaceAllSeen();
    struct OwnBehaviour { int layer, state; std::shared_ptr<Asset> behaviour; };

    Ref<AnimationMachine> _machine;
    float _speed = 1;

    struct Body                                          // a renderer that follows the bones
    {
        Ref<SkinnedRenderer> renderer;
        const Mesh* mesh = nullptr;
        std::vector<int> joints;                         // joints of the skeleton, in the order of the mesh's bones
    };
    struct Part { Ref<SceneObject> object; Vector3 at; Quaternion turn; int row; }; // a moving part of a thing, with its pose at rest
    std::vector<Part> parts;
    std::optional<Skeleton> skeleton;
    PlacedBody placed;
    std::vector<Body> bodies;
    bool bodiesKnown = false;
    Ref<Ragdoll> ragdoll;                                // while it is on, bones are also moved when nobody sees them, since it may take over their pose at any time
    int placedAt = -1;                                   // the frame in which bones were last moved
    std::vector<float> parameters;
    std::vector<LayerPlayer> layers;
    std::vector<OwnBehaviour> behaviours;
    Feet feet;
    Underfoot underfoot;
    Vector3 soundedAt{0, -1e6f, 0};                      // where the ground below was last measured
    RayHit floor;
    Vector3 lastPosition;
    float ground = 0, aside = 0;                         // speed over the ground, and its direction in degrees from where the body faces
    float yaw = 0, sincePlaced = 0;
    int enabledAt = -1;
    uint32_t resets = 0;
    bool begun = false, stale = true;                    // stale: it was switched off, and has to start again
    Ref<SceneObject> secondGrip;
    std::optional<float> secondGripShare;
    Ref<SceneObject> aim;
    float bow = 0;

    void Enabled() override;
    void Disabled() override { stale = true; }
    void PartsChanged() override { bodiesKnown = false; }
    void SetParameter(std::string_view name, float value);
    void Reset();
    void Advance(float seconds);
    void MeasureGround(float seconds);
    void Call(const ClipCall& call);
    void TakeWays(int layer, bool atOnce);
    void ForgetTaken();
    void Enter(int layer, int state, float fade, float late = 0);
    void Tell(int layer, int state, void (StateBehaviour::*what)(Animator&));
    AnimationStep Step(float seconds);
    bool IsSeen();
    float Size() const { return std::max(0.01f, Object().Scale().y); }
    void FindBodies();
    void FitTo(Body& body);
    void ShowBones();
    void PlaceParts();
    void FeelGround();
    void BowToAim();
};

}
