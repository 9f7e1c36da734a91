#pragma once
#include "engine/animation/Machine.h"
#include <span>

namespace engine {

// What a layer has to know about a frame.
struct AnimationStep
{
    float seconds = 0;
    float ground = 0;                                    // how fast the body moves over the ground, in m/s divided by the scale of its object
    float scale = 1;                                     // the size of its skeleton; 1 is that for which the clips were made
    std::span<float> parameters;
};
// A call by an event of a clip. `weight` is the share that the clip has of its layer while clips fade or blend.
struct ClipCall
{
    const std::string* operation;
    float weight;
};

// Plays one layer of a machine: the clips of its state, and those of earlier states that are still fading out.
class LayerPlayer
{
public:
    LayerPlayer(const AnimationMachine& machine, int layer) : machine(&machine), layer(layer) {}

    // Moves the clips on, and adds the events that they pass to `calls`, each once, however long the frame is.
    void Advance(const AnimationStep& step, std::vector<ClipCall>& calls);
    // The transition whose conditions hold now; a null pointer when there is none.
    const AnimationWay* OpenWay(std::span<const float> parameters) const;
    // Starts a state, which must have no inner states, and fades to it in so many seconds. It should have begun `late` seconds ago, and makes up for them.
    void Begin(int state, float fade, float late = 0);
    // How many seconds ago the clip came to the point that this transition waits for. Frames are long on slow phones, and the next clip makes up for that.
    float Late(const AnimationWay& way) const;
    // Puts the pose of this layer over that of the layers below.
    void AddTo(BodyPose& pose, BodyKind kind, const AnimationStep& step) const;

    int State() const { return played.empty() ? -1 : played.back().state; }
    bool IsFading() const { return played.size() > 1; }
    const AnimationLayer& Layer() const { return machine->_layers[layer]; }
    // The first inner state whose condition holds, or simply the first one when none does; -1 when the state has no inner states.
    int ChooseInner(int state, std::span<const float> parameters) const;
    // Whether the clip that this state would start plays already, round after round.
    bool IsLooping(int state, std::span<const float> parameters) const;

private:
    struct Played
    {
        int state;
        float share = 1, fade = 0;                       // how much of it is visible, and how much that grows per second
        float late = 0;                                  // by how many seconds its next Advance is longer
        double frame = 0, round = 0;                     // the time of clips that stay in place, in frames; the time of walking clips, in rounds
        double from = 0, to = 0;                         // the frames of its first clip at the beginning and end of the last Advance
        float passed = 0;                                // the seconds of the last Advance
        bool fresh = true, mirrored = false;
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
