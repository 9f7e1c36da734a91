/*
 * Keeps a list of the states that a layer plays, oldest first, and turns it into event calls and a
 * pose. Begin adds a state at the end, Advance moves the time of each and drops those that a newer
 * one covers, and AddTo mixes their poses without moving time. OpenWay and Late look at what the
 * last Advance passed, so they belong after it. Each state carries two clocks, frames for clips
 * that stay in place and rounds for walking ones, and both run on without wrapping.
 */
#include "engine/animation/LayerPlayer.h"
#include "engine/base/Vector.h"

namespace engine {

// All conditions must hold, so an empty list holds as well. Each `parameter` must be a valid
// index, since it isn't checked here.
bool Holds(std::span<const AnimationCondition> conditions, std::span<const float> parameters)
{
    for (const AnimationCondition& c : conditions)
    {
        float value = parameters[c.parameter];
        bool holds = c.test == AnimationCondition::Equal ? value == c.value : c.test == AnimationCondition::Unequal ? value != c.value
                   : c.test == AnimationCondition::Greater ? value > c.value : value < c.value;
        if (!holds) return false;
    }
    return true;
}

// The two clips of a blend that are next to a speed, and the share of the second one.
struct BlendPair
{
    const Clip* first = nullptr;
    const Clip* second = nullptr;
    float share = 0;
    float Stride() const { return first->stride * (1 - share) + second->stride * share; }
};
static BlendPair PairAt(const AnimationState& state, float speed)
{
    // Needs at least one clip, and speeds that rise. With clips at 0, 2 and 5, a speed of 3 gives
    // the second and third with a share of 1/3; speeds outside of the range get the clip at that
    // end.
    const std::vector<AnimationBlend>& clips = state.clips;
    size_t i = 0;
    while (i + 2 < clips.size() && clips[i + 1].at <= speed) i++;
    if (clips.size() < 2) return {clips[0].clip, clips[0].clip, 0};
    return {clips[i].clip, clips[i + 1].clip, Clamp01((speed - clips[i].at) / (clips[i + 1].at - clips[i].at))};
}
// The frame that a clip is at. Walking clips of different lengths are at the same share of their round, so that steps fit when they blend.
static double FrameOf(const Clip& clip, double frame, double round) { return clip.stride > 0 ? round * clip.frames : frame; }

void LayerPlayer::Begin(int state, float fade, float late)
{
    // Without older states the new one keeps its share of 1 and is visible at once, which also
    // avoids dividing by a fade of 0.
    if (fade <= 0) played.clear();
    Played next{state};
    next.late = late;
    if (!played.empty())
    {
        next.share = 0;
        next.fade = 1 / fade;
    }
    const AnimationState& form = Layer().states[state];
    // Only states that alternate count `begun` up, and they share it within the layer: every
    // second start among them is mirrored.
    next.mirrored = form.alternates && begun++ % 2;
    next.round = played.empty() || form.from > 0 ? form.from : played.back().round; // a new walking clip begins where the last one is in its step
    if (!form.clips.empty()) next.frame = form.from * form.clips[0].clip->frames;
    played.push_back(next);
}
int LayerPlayer::ChooseInner(int state, std::span<const float> parameters) const
{
    const std::vector<AnimationState>& states = Layer().states;
    for (int inner : states[state].inner)
        if (Holds(states[inner].conditions, parameters)) return inner;
    return states[state].inner.empty() ? -1 : states[state].inner[0];
}

bool LayerPlayer::IsLooping(int state, std::span<const float> parameters) const
{
    const std::vector<AnimationState>& states = Layer().states;
    while (!states[state].inner.empty()) state = ChooseInner(state, parameters);
    return state == State() && !states[state].clips.empty() && states[state].clips[0].clip->loops;
}

void LayerPlayer::Advance(const AnimationStep& step, std::vector<ClipCall>& calls)
{
    float above = 1;                                     // how much of this state isn't covered by newer ones
    // From the newest to the oldest: with shares of 0.25, 0.5 and 1, the weights are 0.25, 0.375
    // and 0.375, the same as AddTo gives by mixing in the other order.
    for (size_t i = played.size(); i-- > 0;)
    {
        Played& p = played[i];
        AnimationStep own = step;
        // The lateness counts once only. `passed` includes it, because Late divides the same
        // stretch of time.
        own.seconds = p.passed = step.seconds + std::exchange(p.late, 0.f);
        p.share = Clamp01(p.share + p.fade * own.seconds);
        AdvanceState(p, above * p.share, own, calls);
        above *= 1 - p.share;
        if (p.share >= 1)                                // it covers the older states completely
        {
            // The erasing moves the elements, so `p` must not be used after it.
            played.erase(played.begin(), played.begin() + int(i));
            return;
        }
    }
}
void LayerPlayer::AdvanceState(Played& p, float weight, const AnimationStep& step, std::vector<ClipCall>& calls)
{
    const AnimationState& state = Layer().states[p.state];
    if (state.clips.empty()) return;
    BlendPair pair = PairAt(state, step.ground);
    float speed = std::max(0.f, state.speed * (state.speedParameter < 0 ? 1 : step.parameters[state.speedParameter]));
    // At 1.5 m/s and scale 1, a stride of 150 cm makes one round per second. A single clip goes by
    // its own length instead, even when it has a stride.
    float stride = pair.Stride(), rounds = 0;
    if (state.clips.size() == 1) rounds = speed * step.seconds / pair.first->Seconds();
    else if (stride > 0) rounds = step.seconds * step.ground * 100 / (stride * step.scale); // as fast as the body moves, so that feet don't slide

    double frame = p.frame + speed * step.seconds * 30, round = p.round + rounds;
    // Taken before the small step back below, so that HasPassed and Late see the true times.
    p.from = FrameOf(*pair.first, p.frame, p.round);
    p.to = FrameOf(*pair.first, frame, round);
    if (std::exchange(p.fresh, false)) p.frame -= 0.001, p.round -= 1e-5; // so that events at the very start are passed, too
    // A state with one clip has it as both first and second. The second then has weight 0, so its
    // events aren't called twice.
    CallPassed(state, *pair.first, FrameOf(*pair.first, p.frame, p.round), p.to, weight * (1 - pair.share), calls);
    CallPassed(state, *pair.second, FrameOf(*pair.second, p.frame, p.round), FrameOf(*pair.second, frame, round), weight * pair.share, calls);
    p.frame = frame;
    p.round = round;
}
void LayerPlayer::CallPassed(const AnimationState& state, const Clip& clip, double from, double to, float weight, std::vector<ClipCall>& calls) const
{
    if (weight <= 0 || clip.events.empty()) return;
    // A loop of 30 frames that goes from 25 to 65 touches rounds 0 to 2, and an event at frame 5
    // is called at 35 and at 65.
    int first = clip.loops ? int(std::floor(from / clip.frames)) : 0, last = clip.loops ? int(std::floor(to / clip.frames)) : 0;
    for (int round = first; round <= last; round++)
        for (const Clip::Event& event : clip.events)
        {
            double frame = double(round) * clip.frames + event.frame;
            // The start is left out and the end counts, so an event on the border of two frames
            // belongs to the first of them only.
            if (frame <= from || frame > to) continue;
            if (const std::string* operation = machine->OperationFor(state, event.name)) calls.push_back({operation, weight});
        }
}
bool LayerPlayer::HasPassed(const Played& p, float share) const
{
    const AnimationState& state = Layer().states[p.state];
    if (share < 0 || state.clips.empty()) return true;
    const Clip& clip = *state.clips[0].clip;
    // Stays true once the point is reached, so a transition can still wait for its other
    // conditions.
    if (!clip.loops) return p.to >= share * clip.frames;
    // With 30 frames and a share of 0.5, going from 40 to 50 passes 45: the floor rises from 0 to
    // 1.
    return std::floor(p.to / clip.frames - share) > std::floor(p.from / clip.frames - share); // once in each round
}

float LayerPlayer::Late(const AnimationWay& way) const
{
    const Played& p = played.back();
    const std::vector<AnimationBlend>& clips = Layer().states[p.state].clips;
    if (way.after < 0 || clips.empty() || clips[0].clip->loops || p.to <= p.from) return 0;
    // A clip of 30 frames that went from 28 to 32 in 0.13 s was done halfway, so the result is
    // about 0.067 s. Before that point it would be negative.
    return p.passed * float((p.to - way.after * clips[0].clip->frames) / (p.to - p.from));
}

// Whether a state is `outer`, or inside of it.
static bool IsInside(const std::vector<AnimationState>& states, int state, int outer)
{
    while (state >= 0 && state != outer) state = states[state].outer;
    return state >= 0;
}
const AnimationWay* LayerPlayer::OpenWay(std::span<const float> parameters) const
{
    const std::vector<AnimationState>& states = Layer().states;
    int now = State();
    // Ways of inner states come before those of outer ones, and within a state the first one
    // written wins. `after` is measured on the state that plays, also for ways of outer states.
    for (int state = now; state >= 0; state = states[state].outer)
        for (const AnimationWay& way : states[state].ways)
        {
            if (!Holds(way.conditions, parameters) || !HasPassed(played.back(), way.after)) continue;
            // A transition of an outer state also holds in its target. It only starts that again for a trigger, or when `after` is set.
            bool asked = std::any_of(way.conditions.begin(), way.conditions.end(), [&](const AnimationCondition& c) { return machine->_parameters[c.parameter].isTrigger; });
            if (state == now || asked || way.after >= 0 || !IsInside(states, now, way.target)) return &way;
        }
    return nullptr;
}

// ---- poses
static const float* LegShares(BodyKind kind, float share)
{
    // One table serves all calls, so the result is valid only until the next call.
    static float shares[MostRows];
    const std::vector<RowInfo>& rows = Rows(kind);
    for (size_t i = 0; i < rows.size(); i++) shares[i] = rows[i].isLeg ? share : 1;
    return shares;
}
BodyPose LayerPlayer::StatePose(const Played& p, const BodyPose& below, const AnimationStep& step) const
{
    const AnimationState& state = Layer().states[p.state];
    // Fading to a state without clips thus uncovers the layers below.
    if (state.clips.empty()) return below;
    BlendPair pair = PairAt(state, step.ground);
    BodyKind kind = pair.first->kind;
    // Otherwise the legs belong to this layer while the body stands, and pass to the layers below
    // as it speeds up: fully its own up to 0.1, half at 0.3, none from 0.5.
    float legs = Layer().legs == LegUse::Always ? 1 : Layer().legs == LegUse::Never ? 0 : 1 - Clamp01((step.ground - 0.1f) / 0.4f);
    const float* shares = legs < 1 ? LegShares(kind, legs) : nullptr;
    auto over = [&](const Clip& clip) {
        double frame = FrameOf(clip, p.frame, p.round);
        // The clocks run on over all rounds, so frame 65 of a loop of 30 is sampled at 5.
        BodyPose pose = below, own = clip.Sample(float(clip.loops ? std::fmod(frame, clip.frames) : frame));
        Lay(kind, pose, p.mirrored ? Mirrored(kind, own) : own, 1, shares);
        return pose;
    };
    BodyPose pose = over(*pair.first);
    if (pair.share > 0) Mix(kind, pose, over(*pair.second), pair.share);
    return pose;
}
void LayerPlayer::AddTo(BodyPose& pose, BodyKind kind, const AnimationStep& step) const
{
    // Each state is laid over this copy. Laid over `pose`, which changes in the loop, a newer
    // state would keep rows of older ones.
    const BodyPose below = pose;
    for (const Played& p : played) Mix(kind, pose, StatePose(p, below, step), p.share);
}

}
