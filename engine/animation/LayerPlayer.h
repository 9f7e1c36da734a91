#pragma once
#include "engine/animation/Machine.h"
#include <span>

namespace engine {

// What a frame is to a layer.
struct AnimationStep
{
    float seconds = 0;
    float ground = 0;                                    // how fast the body moves over the ground, m/s
    float scale = 1;                                     // of the body
    std::span<float> parameters;
};
// An operation that a clip calls, with the weight that the clip has among all that play in its layer.
struct ClipCall
{
    const std::string* operation;
    float weight;
};

// One layer of a machine as it runs: the state it is in, and those that still fade out below it.
class LayerPlayer
{
public:
    LayerPlayer(const AnimationMachine& machine, int layer) : machine(&machine), layer(layer) {}

    // Lets time pass, and adds what the clips call meanwhile: each event once, however long the frame.
    void Advance(const AnimationStep& step, std::vector<ClipCall>& calls);
    // The way that is open now, or none.
    const AnimationWay* OpenWay(std::span<const float> parameters) const;
    // Begins a state without states of its own.
    void Begin(int state, float fade);
    // Lays what is to be seen over the pose of the layers below.
    void AddTo(BodyPose& pose, BodyKind kind, const AnimationStep& step) const;

    int State() const { return played.empty() ? -1 : played.back().state; }
    bool IsFading() const { return played.size() > 1; }
    const AnimationLayer& Layer() const { return machine->_layers[layer]; }
    // The first state inside whose condition holds; -1 when there are none inside.
    int ChooseInner(int state, std::span<const float> parameters) const;

private:
    struct Played
    {
        int state;
        float share = 1, fade = 0;                       // of what is seen; how much of that a second
        double frame = 0, round = 0;                     // of clips that stay on their place; of steps over the ground
        double from = 0, to = 0;                         // the frames of its first clip that the last step passed
        bool fresh = true, left = false;
    };
    const AnimationMachine* machine;
    int layer;
    std::vector<Played> played;
    uint32_t begun = 0;

    void AdvanceState(Played& p, float weight, const AnimationStep& step, std::vector<ClipCall>& calls);
    void CallPassed(const AnimationState& state, const Clip& clip, double from, double to, float weight, std::vector<ClipCall>& calls) const;
    bool HasPassed(const Played& p, float share) const;
    BodyPose StatePose(const Played& p, const BodyPose& below, const AnimationStep& step) const;
};

bool Holds(std::span<const AnimationCondition> conditions, std::span<const float> parameters);

}
