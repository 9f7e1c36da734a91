/*
 * Moves values over time by calling a setter in each frame, and calls handlers after a delay; the
 * latter are tweens without `apply`. AddTween puts a state into a slot and lists the slot in
 * `added`. RunTweens moves that list to `running`, advances each tween and then frees the slots of
 * those that have stopped. Whatever ends a tween early only sets `stopped`, so slots are given
 * back in one place. A sequence is just an id on its tweens, each of which it delays by a negative
 * elapsed time.
 */
#include "engine/frame/Tween.h"
#include "engine/frame/Schedule.h"
#include <algorithm>
#include <cmath>
#include <limits>

namespace engine {

// A tween keeps its slot until it ends, so that a Tween finds its state at once. New ones are in `added` until the next RunTweens.
static std::vector<TweenState> tweens;
static std::vector<uint32_t> running, added, freeSlots;
static std::vector<uint32_t> endedBy;                    // by slot: the newer tween with the same setter that has ended the one there
static uint32_t lastId = 0, lastSequence = 0;

float Eased(Ease ease, float t)
{
    constexpr float back = 1.70158f;
    float s = t - 1;
    switch (ease)
    {
    case Ease::Linear: return t;
    case Ease::In: return t * t;
    case Ease::Out: return 1 - s * s;
    case Ease::InOut: return t * t * (3 - 2 * t);
    case Ease::InBack: return t * t * ((back + 1) * t - back);
    // Goes beyond the end and comes back: a share of 0.5 already gives about 1.088.
    case Ease::OutBack: return 1 + s * s * ((back + 1) * s + back);
    case Ease::OutElastic: return t <= 0 || t >= 1 ? t : 1 + std::pow(2.f, -10 * t) * std::sin((t * 10 - 0.75f) * 2 * Pi / 3);
    // Four parabolas that meet at 1. The second one, for example, is lowest in its middle, at 1.5
    // / 2.75, where it gives 0.75.
    case Ease::OutBounce:
        if (t < 1 / 2.75f) return 7.5625f * t * t;
        if (t < 2 / 2.75f) { t -= 1.5f / 2.75f; return 7.5625f * t * t + 0.75f; }
        if (t < 2.5f / 2.75f) { t -= 2.25f / 2.75f; return 7.5625f * t * t + 0.9375f; }
        t -= 2.625f / 2.75f;
        return 7.5625f * t * t + 0.984375f;
    }
    return t;
}

Tween AddTween(const TweenState& state)
{
    const uint32_t id = ++lastId;
    // Delayed calls have no `apply`, so they neither end others nor are ended here. The older
    // tween is only marked, and `endedBy` remembers by whom, so that Sequence::Place can undo it.
    if (state.apply)
        for (auto* list : {&running, &added})
            for (uint32_t slot : *list)
                if (TweenState& other = tweens[slot]; other.apply && other.target == state.target && !other.stopped) other.stopped = true, endedBy[slot] = id;
    if (freeSlots.empty())
    {
        freeSlots.push_back(uint32_t(tweens.size()));
        tweens.emplace_back();
        endedBy.push_back(0);
    }
    Tween made;
    made.slot = freeSlots.back();
    freeSlots.pop_back();
    tweens[made.slot] = state;
    // A new id for each use of a slot: a Tween that still refers to the slot's former tween no
    // longer matches and finds nothing.
    made.id = tweens[made.slot].id = id;
    added.push_back(made.slot);
    return made;
}
TweenState* Tween::State() const
{
    return id && slot < tweens.size() && tweens[slot].id == id && !tweens[slot].stopped ? &tweens[slot] : nullptr;
}
Tween& Tween::SetEase(Ease ease) { if (TweenState* s = State()) s->ease = ease; return *this; }
// A delay is negative elapsed time: after SetDelay(2) the tween begins when `elapsed` has climbed
// from -2 to 0.
Tween& Tween::SetDelay(float seconds) { if (TweenState* s = State()) s->elapsed = -seconds; return *this; }
Tween& Tween::SetRepeats(int times, bool backAndForth)
{
    if (TweenState* s = State()) s->repeats = times, s->backAndForth = backAndForth;
    return *this;
}
Tween& Tween::SetUnscaled() { if (TweenState* s = State()) s->unscaled = true; return *this; }
Tween& Tween::Then(Handler<> handler) { if (TweenState* s = State()) s->then = handler; return *this; }
void Tween::Stop() { if (TweenState* s = State()) s->stopped = true; }
void StopTweens(const Mortal& target)
{
    for (auto* list : {&running, &added})
        for (uint32_t slot : *list)
            if (tweens[slot].target.life == target.Life()) tweens[slot].stopped = true;
}

static Tween Call(float seconds, const Handler<>& handler, int repeats)
{
    if (!handler) return {};
    TweenState state;
    state.target.life = handler.Owner();
    state.then = handler;
    state.seconds = seconds;
    state.repeats = repeats;
    return AddTween(state);
}
Tween After(float seconds, Handler<> handler) { return Call(seconds, handler, 0); }
Tween Every(float seconds, Handler<> handler) { return Call(seconds, handler, -1); }

// Moves a tween on by a frame. True when it has ended.
static bool Advance(uint32_t slot, float delta, float unscaledDelta)
{
    TweenState* t = &tweens[slot];
    if (t->stopped) return true;
    bool calls = !t->apply;
    // A tween ends with its object. Only a call whose handler is a plain function goes on without
    // one.
    if (!t->target.life.Lasts() && !(calls && t->then.IsFunction())) return true;
    float before = t->elapsed;
    t->elapsed += t->unscaled ? unscaledDelta : delta;
    if (t->elapsed < 0 || (t->elapsed == before && t->seconds > 0)) return false; // it is still delayed, or time stands still
    uint32_t id = t->id;
    // With 0 seconds this is true as soon as the delay is over, so the next line never divides by
    // zero.
    bool end = t->elapsed >= t->seconds;
    float share = end ? 1 : t->elapsed / t->seconds;
    if (t->apply)
    {
        TweenState now = *t; // a copy, since the setter may add tweens, which moves all of them in memory
        now.apply(now, Eased(now.ease, share));
        t = &tweens[slot];
        // The setter may have stopped this very tween, for example by starting a newer one for the
        // same value.
        if (t->id != id || t->stopped) return true;
    }
    if (!end) return false;
    if (t->repeats)
    {
        if (t->repeats > 0) t->repeats--;
        // Keeps what is left over, so that repeats don't drift: with 1 second, an `elapsed` of
        // 1.25 goes on from 0.25.
        t->elapsed = t->seconds > 0 ? std::fmod(t->elapsed, t->seconds) : 0;
        if (t->backAndForth) std::swap(t->from, t->to);
        // Calls a copy, since the handler may add tweens, which can move the stored one in memory
        // during the call. For the same reason the next line looks the slot up again.
        if (calls) { Handler<> then = t->then; then(); }
        return tweens[slot].stopped;
    }
    t->stopped = true; // before the call, so that IsRunning is false in the handler
    Handler<> then = t->then;
    then();
    return true;
}
void RunTweens(float delta, float unscaledDelta)
{
    // Tweens that handlers and setters add during the loop go to `added` and wait for the next
    // frame, so `running` doesn't change while it is walked through.
    running.insert(running.end(), added.begin(), added.end());
    added.clear();
    for (size_t i = 0; i < running.size(); i++)
    {
        uint32_t slot = running[i];
        LifeMark who = tweens[slot].target.life;
        try
        {
            if (!Advance(slot, delta, unscaledDelta)) continue;
        }
        catch (...) { LogFailure(who, "tween"); }
        // Reached when the tween has ended and also when it has thrown, so a failing one isn't
        // tried again in the next frame.
        tweens[slot].stopped = true;
    }
    std::erase_if(running, [](uint32_t slot) {
        if (!tweens[slot].stopped) return false;
        tweens[slot] = {};
        freeSlots.push_back(slot);
        return true;
    });
}

// ---- sequences
Sequence::Sequence() : id(++lastSequence) {}
// Shifts a tween to its time in the sequence. Two appended tweens of 0.5 and 1 seconds get the
// places 0 and 0.5, and `end` becomes 0.5, then 1.5. Set delay and repeats before handing the
// tween over: they count for its length, and a later SetDelay would overwrite the shift.
void Sequence::Place(Tween& tween, float at)
{
    TweenState* s = tween.State();
    if (!s) return;
    // AddTween has already ended the earlier tween of this sequence for the same setter, so it is
    // revived here.
    for (uint32_t slot : added)                          // a sequence may change the same value several times
        if (tweens[slot].sequence == id && endedBy[slot] == s->id) tweens[slot].stopped = false;
    // With 1 second, one repeat and a delay of 0.2 this is 1 * 2 + 0.2 = 2.2. After an endless
    // tween `end` is infinite, so whatever is appended then never begins.
    const float lasts = s->repeats < 0 ? std::numeric_limits<float>::infinity() : s->seconds * float(1 + s->repeats) - s->elapsed;
    s->sequence = id;
    start = at;
    end = std::max(end, at + lasts);
    s->elapsed -= at;
}
Sequence& Sequence::Append(Tween tween) { Place(tween, end); return *this; }
Sequence& Sequence::Join(Tween tween) { Place(tween, start); return *this; }
// Moves `start` too, so that a Join after the pause begins at its end and not with the tween
// before it.
Sequence& Sequence::Wait(float seconds) { start = end += seconds; return *this; }
Sequence& Sequence::Call(Handler<> handler) { return Append(After(0, handler)); }
bool Sequence::IsRunning() const
{
    for (auto* list : {&running, &added})
        for (uint32_t slot : *list)
            if (tweens[slot].sequence == id && !tweens[slot].stopped) return true;
    return false;
}
void Sequence::Stop()
{
    for (auto* list : {&running, &added})
        for (uint32_t slot : *list)
            if (tweens[slot].sequence == id) tweens[slot].stopped = true;
}

}
