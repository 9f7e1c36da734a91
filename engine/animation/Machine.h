#pragma once
#include "engine/animation/Clip.h"
#include "engine/object/Component.h"

namespace engine {

class Animator;

// What happens besides when a state begins, goes on and ends. It stands in the state's "behaviours"; each animator has one of its own.
class StateBehaviour : public Asset
{
public:
    virtual void StateEntered(Animator&) {}
    virtual void StateUpdated(Animator&) {}
    virtual void StateExited(Animator&) {}
    // When it stands on a state that has states: before the first of them is chosen, and after the last was left.
    virtual void MachineEntered(Animator&) {}
    virtual void MachineExited(Animator&) {}
};

struct AnimationParameter
{
    std::string name;
    float start = 0;                                     // truth is 1
    bool isTrigger = false;                              // stays set until a way takes it
};

// "Speed > 0.1, not IsAiming, OnHit": all must hold.
struct AnimationCondition
{
    enum Test { Equal, Unequal, Greater, Less };
    int parameter = 0;
    Test test = Unequal;
    float value = 0;
};

// From a state to another. In content the condition alone will do, "Dead": "SwitchDead", or a list of ways.
struct AnimationWay
{
    std::string to, when;
    float fade = 0.13f;                                  // seconds
    float after = -1;                                    // only when that share of the clip has passed; "done" is 1

    int target = -1;
    std::vector<AnimationCondition> conditions;
};

// A part of a blend: the clip that is seen when the body moves over the ground at that speed.
struct AnimationBlend
{
    std::string name;
    float at = 0;

    const Clip* clip = nullptr;
};

struct AnimationState
{
    std::string name;
    std::string when;                                    // among the states of a state, the first whose condition holds is entered
    std::vector<AnimationBlend> clips;                   // one, or several by speed; none: what lies below is seen
    float from = 0;                                      // where in the clip it begins, 0…1: with speed 0 a pose out of it
    float speed = 1;
    std::string speedBy;                                 // a parameter that multiplies it
    bool alternates = false;                             // every second time left and right are swapped
    std::map<std::string, std::string> events;           // clip event to operation; besides those of the machine
    std::vector<Ref<StateBehaviour>> behaviours;
    std::vector<AnimationWay> ways;                      // those of an outer state hold in all its states

    int outer = -1;
    std::vector<int> inner;
    int speedParameter = -1;
    std::vector<AnimationCondition> conditions;
};

enum class LegUse { Always, Standing, Never };
struct AnimationLayer
{
    LegUse legs = LegUse::Always;                        // whether its clips also move hips and legs: Standing leaves them to the layer below while the body walks
    std::vector<AnimationState> states;                  // the first is the layer itself
};
void ReadContent(Reader& reader, AnimationLayer& layer);
void ReadContent(Reader& reader, std::vector<AnimationParameter>& parameters);

// What a body does when: parameters, and layers of states with ways between them.
class AnimationMachine : public Asset
{
public:
    // Connects names; tells what is wrong. Once.
    void Prepare();
    int FindParameter(std::string_view name) const;      // -1: none
    // The body that its clips were made for, such as "person"; empty when it has none.
    const std::string& Skeleton() const { return skeleton; }
    // Whether its clips move parts of a thing instead of a body.
    bool MovesThing() const { return movesThing; }
    // The operation that a clip's event calls while in a state; none when it calls nothing.
    const std::string* OperationFor(const AnimationState& state, const std::string& event) const;

    std::vector<AnimationParameter> _parameters;
    std::map<std::string, std::string> _events;
    std::vector<AnimationLayer> _layers;

private:
    std::string skeleton;
    bool prepared = false, movesThing = false;
    void Fail(const AnimationState& state, const std::string& what) const;
    void Connect(AnimationLayer& layer);
    std::vector<AnimationCondition> Conditions(const AnimationState& state, const std::string& text, float* after) const;
};

}
