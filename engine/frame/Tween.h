#pragma once
#include "engine/base/Color.h"
#include "engine/base/Handler.h"
#include "engine/base/Vector.h"
#include "engine/frame/Routine.h"
#include <array>

// Tweens: values that change by themselves over time, and calls after some time.
//     Animate(door, &SceneObject::SetLocalPosition, closed, open, 0.5f).SetEase(Ease::Out).Then(this, &Door::OnOpened);
//     After(3, this, &Door::Close);
namespace engine {

enum class Ease { Linear, In, Out, InOut, InBack, OutBack, OutBounce, OutElastic };
float Eased(Ease ease, float share);

struct TweenState
{
    Operation target;                                    // the object and its setter
    void (*apply)(const TweenState&, float share) = nullptr;
    Handler<> then;
    std::array<float, 4> from{}, to{};
    float seconds = 0, elapsed = 0;
    Ease ease = Ease::Linear;
    int repeats = 0;                                     // how often it runs again; -1: for ever
    bool backAndForth = false, unscaled = false, stopped = false;
    uint32_t id = 0, sequence = 0;
};

// Refers to a tween. `co_await` waits in a routine until it ends. The setters do nothing when it has ended.
class Tween
{
public:
    Tween& SetEase(Ease ease);
    Tween& SetDelay(float seconds);
    // Runs it so many times more (-1: for ever), each time from the start, or with `backAndForth` in turn backwards and forwards.
    Tween& SetRepeats(int times, bool backAndForth = false);
    // Runs it in unscaled time, so that it also moves while the game's time stands still.
    Tween& SetUnscaled();
    // Calls the handler when the tween has ended, but not when it was stopped.
    Tween& Then(Handler<> handler);
    template<class T, class C> Tween& Then(T* who, void (C::*operation)()) { return Then(Handler<>(who, operation)); }
    bool IsRunning() const { return State() != nullptr; }
    // Ends it. The value stays as it is now.
    void Stop();

private:
    friend class Sequence;
    friend Tween AddTween(const TweenState& state);
    TweenState* State() const;
    uint32_t id = 0, slot = 0;
};
inline auto operator co_await(Tween tween) { return Until([tween] { return !tween.IsRunning(); }); }
Tween AddTween(const TweenState& state);

inline void Pack(std::array<float, 4>& to, float v) { to[0] = v; }
inline void Pack(std::array<float, 4>& to, Vector2 v) { to = {v.x, v.y}; }
inline void Pack(std::array<float, 4>& to, Vector3 v) { to = {v.x, v.y, v.z}; }
inline void Pack(std::array<float, 4>& to, Quaternion v) { to = {v.x, v.y, v.z, v.w}; }
inline void Pack(std::array<float, 4>& to, Color v) { to = {v.r, v.g, v.b, v.a}; }
template<class V> V Between(const TweenState& s, float share)
{
    auto mix = [&](int i) { return s.from[i] + (s.to[i] - s.from[i]) * share; }; // not Lerp, since with some eases the share goes beyond 0…1
    if constexpr (std::is_same_v<V, Vector2>) return {mix(0), mix(1)};
    else if constexpr (std::is_same_v<V, Vector3>) return {mix(0), mix(1), mix(2)};
    else if constexpr (std::is_same_v<V, Quaternion>) return Slerp({s.from[0], s.from[1], s.from[2], s.from[3]}, {s.to[0], s.to[1], s.to[2], s.to[3]}, share);
    else if constexpr (std::is_same_v<V, Color>) return {mix(0), mix(1), mix(2), mix(3)};
    else return V(mix(0));
}

// Changes a value from `from` to `to` within so many seconds, by calling the setter in each frame. A new tween with the same object and setter ends the older one.
template<class Target, class C, class V>
Tween Animate(Target&& target, void (C::*set)(V), std::type_identity_t<std::decay_t<V>> from, std::type_identity_t<std::decay_t<V>> to, float seconds)
{
    using Value = std::decay_t<V>;
    C* who = Ref<C>(target).Get();
    if (!who) return {};
    TweenState state;
    state.target = Operation::Of(who, set);
    state.apply = [](const TweenState& s, float share) {
        (static_cast<C*>(s.target.object)->*s.target.Method<void (C::*)(V)>())(Between<Value>(s, share));
    };
    Pack(state.from, from);
    Pack(state.to, to);
    state.seconds = seconds;
    return AddTween(state);
}

// Call a handler after some seconds of game time: After once, Every again and again. The tween can stop that.
Tween After(float seconds, Handler<> handler);
template<class T, class C> Tween After(float seconds, T* who, void (C::*operation)()) { return After(seconds, Handler<>(who, operation)); }
Tween Every(float seconds, Handler<> handler);
template<class T, class C> Tween Every(float seconds, T* who, void (C::*operation)()) { return Every(seconds, Handler<>(who, operation)); }

// Stops all tweens and delayed calls whose object is the target.
void StopTweens(const Mortal& target);

// Runs tweens one after another: Sequence().Append(Animate(…)).Join(Animate(…)).Wait(1).Call({this, &T::OnEnd})
class Sequence
{
public:
    Sequence();
    // Starts the tween when everything before it has ended.
    Sequence& Append(Tween tween);
    // Starts the tween together with the one before it.
    Sequence& Join(Tween tween);
    Sequence& Wait(float seconds);
    Sequence& Call(Handler<> handler);
    bool IsRunning() const;
    void Stop();

private:
    uint32_t id;
    float start = 0, end = 0;                            // seconds from the start of the sequence: when the last tween begins, and when all have ended
    void Place(Tween& tween, float at);
};

}
