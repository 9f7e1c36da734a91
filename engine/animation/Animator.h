#pragma once
#include "engine/animation/Feet.h"
#include "engine/animation/LayerPlayer.h"
#include "engine/animation/Placing.h"
#include "engine/base/Event.h"
#include "engine/physics/Physics.h"
#include "engine/picture/SkinnedRenderer.h"

namespace engine {

class Ragdoll;

// Runs an animation machine on its object. What clips call, they call on the components of this object. The bodies that move
// are the skinned renderers on it and below it; of a thing, it is the parts that its clips name. What hangs on a bone is a child
// with the bone's name, such as "grip.r". Bones move only where somebody can see them; all else happens without a screen, too.
class Animator : public Component
{
public:
    // ---- parameters of the machine; an unknown name is logged once
    void SetFloat(std::string_view name, float value) { SetParameter(name, value); }
    void SetInteger(std::string_view name, int value) { SetParameter(name, float(value)); }
    void SetBool(std::string_view name, bool value) { SetParameter(name, value); }
    // It stays set until a way takes it.
    void SetTrigger(std::string_view name) { SetParameter(name, 1); }
    void ResetTrigger(std::string_view name) { SetParameter(name, 0); }
    float GetFloat(std::string_view name) const;
    int GetInteger(std::string_view name) const { return int(GetFloat(name)); }
    bool GetBool(std::string_view name) const { return GetFloat(name) != 0; }

    // The name of the state a layer is in.
    std::string_view State(int layer = 0) const;
    bool IsInTransition(int layer = 0) const;
    // How fast all of it runs.
    void SetSpeed(float value) { _speed = value; }
    // Switching it off and on begins anew, unless it keeps its state: the dead stay down.
    void SetKeepsState(bool value) { _keepsState = value; }

    // Where the left hand holds on to what the right hand has. Without a share the clips say how far it does.
    void SetSecondGrip(Ref<SceneObject> point, std::optional<float> share = {});
    // What it strikes: its upper body bows or rises to that, whatever its clips do. None: straight ahead.
    void SetAim(Ref<SceneObject> point) { aim = point; }
    // So many degrees down.
    float Bow() const { return bow; }
    // Puts the bones where they are now, also when nobody looks.
    void PlaceBones();
    // Where a bone was last put, in the world.
    Matrix BoneInWorld(std::string_view name) const;
    // Its bones have just been put where this pose wants them: for what goes along with more than one of them.
    Event<const BodyPose&> OnPosed;

private:
    friend void RunAnimators();
    friend void PlaceAllSeen();
    struct OwnBehaviour { int layer, state; std::shared_ptr<Asset> behaviour; };

    Ref<AnimationMachine> _machine;
    float _speed = 1;
    bool _keepsState = false;

    struct Body                                          // that follows the bones
    {
        Ref<SkinnedRenderer> renderer;
        const Mesh* mesh = nullptr;
        std::vector<int> joints;                         // ours, in the order of the mesh
    };
    struct Part { Ref<SceneObject> object; Vector3 at; Quaternion turn; int row; }; // of a thing, as it stands by itself
    std::vector<Part> parts;
    std::optional<Skeleton> skeleton;
    PlacedBody placed;
    std::vector<Body> bodies;
    bool bodiesKnown = false;
    Ref<Ragdoll> ragdoll;                                // while it is on, it may take over at any time: bones stand right without a screen, too
    int placedAt = -1;                                   // frame
    std::vector<float> parameters;
    std::vector<LayerPlayer> layers;
    std::vector<OwnBehaviour> behaviours;
    Feet feet;
    Underfoot underfoot;
    Vector3 soundedAt{0, -1e6f, 0};                      // where the ground was last asked for
    RayHit floor;
    Vector3 lastPosition;
    float ground = 0, aside = 0;                         // how fast it moves over the ground, and which way: degrees from where it faces
    float yaw = 0, sincePlaced = 0;
    int enabledAt = -1;
    uint32_t resets = 0;
    bool begun = false, stale = true;                    // stale: it was off, and begins anew
    Ref<SceneObject> secondGrip;
    std::optional<float> secondGripShare;
    Ref<SceneObject> aim;
    float bow = 0;

    void Enabled() override;
    void Disabled() override;
    void PartsChanged() override { bodiesKnown = false; }
    void SetParameter(std::string_view name, float value);
    void Reset();
    void Advance(float seconds);
    void MeasureGround(float seconds);
    void Call(const ClipCall& call);
    void TakeWays(int layer, bool atOnce);
    void ForgetTaken();
    void Enter(int layer, int state, float fade);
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
