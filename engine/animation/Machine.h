#pragma once
#include "engine/animation/Clip.h"
#include "engine/object/Component.h"

namespace engine {

class Animator;

// Code that runs when a state begins, while it lasts, and when it ends. Content lists it in the state's "behaviours", and each animator gets its own copy.
class StateBehaviour : public Asset
{
public:
    virtual void StateEntered(Animator&) {}
    virtual void StateUpdated(Animator&) {}
    virtual void StateExited(Animator&) {}
    // For states that have inner states: called before the first of them is entered, and after the last one is left.
    virtual void MachineEntered(Animator&) {}
    virtual void MachineExited(Animator&) {}
};

struct AnimationParameter
{
    std::string name;
    float start = 0;                                     // its first value; true is 1
    bool isTrigger = false;                              // it is reset when a transition has used it
};

// One condition of a text such as "Speed > 0.1, not IsAiming, OnHit", in which all must hold.
struct AnimationCondition
{
    enum Test { Equal, Unequal, Greater, Less };
    int parameter = 0;
    Test test = Unequal;
    float value = 0;
};

// A transition from one state to another. Content can write only its condition, "Dead": "SwitchDead", or a list of several transitions.
struct AnimationWay
{
    std::string to, when;
    float fade = 0.13f;                                  // seconds
    float after = -1;                                    // only after that share of the clip, for which content can write "done" (1); -1: at any time

    int target = -1;
    std::vector<AnimationCondition> conditions;
};

// A clip of a blend, and the speed over the ground at which it is played alone.
struct AnimationBlend
{
    std::string name;
    float at = 0;

    const Clip* clip = nullptr;
};

struct AnimationState
{
    std::string name;
    std::string when;                                    // condition of an inner state: the first one whose condition holds is entered
    std::vector<AnimationBlend> clips;                   // one, or several for different speeds; none: the layer below stays visible
    float from = 0;                                      // where in the clip it begins, 0…1; with speed 0 it shows only this pose
    float speed = 1;
    std::string speedBy;                                 // a parameter that `speed` is multiplied by
    bool alternates = false;                             // swaps left and right every second time
    std::map<std::string, std::string> events;           // which operation an event of the clip calls; without an entry here, that of the machine counts
    std::vector<Ref<StateBehaviour>> behaviours;
    std::vector<AnimationWay> ways;                      // those of a state also hold in all its inner states

    int outer = -1;
    std::vector<int> inner;
    int speedParameter = -1;
    std::vector<AnimationCondition> conditions;
};

enum class LegUse { Always, Standing, Never };
struct AnimationLayer
{
    LegUse legs = LegUse::Always;                        // when its clips also move hips and legs; Standing: not while the body walks
    std::vector<AnimationState> states;                  // the first one stands for the layer itself, and contains the others
};
void ReadContent(Reader& reader, AnimationLayer& layer);
void ReadContent(Reader& reader, std::vector<AnimationParameter>& parameters);

// Says which clips an Animator plays when: parameters, and layers of states with transitions between them.
class AnimationMachine : public Asset
{
public:
    // Finds everything that is named in it, and reports mistakes. Only the first call does something.
    void Prepare();
    int FindParameter(std::string_view name) const;      // -1: none
    // The skeleton that its clips were made for: "person", "animal", or "thing" when they move the parts of a thing.
    const std::string& Skeleton() const { return skeleton; }
    // Whether its clips move the parts of a thing, and not the bones of a body.
    bool MovesThing() const { return movesThing; }
    // The operation that an event of a clip calls in a state; a null pointer when it calls none.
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
