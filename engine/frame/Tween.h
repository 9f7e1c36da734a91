#pragma once
#include "engine/base/Color.h"
#include "engine/base/Handler.h"
#include "engine/base/Vector.h"
#include "engine/frame/Routine.h"
#include <array>

// Values that change by themselves over a time.
namespace engine {

enum class Ease { Linear, In, Out, InOut, InBack, OutBack, OutBounce, OutElastic };
float Eased(Ease ease, float share);

struct TweenState
{
    Operation target;                                    // the property: an object and its setter
    void (*apply)(const TweenState&, float share) = nullptr;
    Handler<> then;
    std::array<float, 4> from{}, to{};
    float seconds = 0, elapsed = 0;
    Ease ease = Ease::Linear;
    int repeats = 0;                                     // more times; -1: for ever
    bool backAndForth = false, unscaled = false, stopped = false;
    uint32_t id = 0, sequence = 0;
};

// Names a running tween. `co_await` it to go on when it ends.
class Tween
{
public:
    Tween& SetEase(Ease ease);
    Tween& SetDelay(float seconds);
    // Back to the start after each time, or forth and back in turn; -1 times: for ever.
    Tween& SetRepeats(int times, bool backAndForth = false);
    // Goes on while the game's time stands still.
    Tween& SetUnscaled();
    // Called when it has ended by itself.
    Tween& Then(Handler<> handler);
    template<class T, class C> Tween& Then(T* who, void (C::*operation)()) { return Then(Handler<>(who, operation)); }
    bool IsRunning() const { return State() != nullptr; }
    // Where it is, it stays.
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
    auto mix = [&](int i) { return s.from[i] + (s.to[i] - s.from[i]) * share; }; // an ease may pass the ends
    if constexpr (std::is_same_v<V, Vector2>) return {mix(0), mix(1)};
    else if constexpr (std::is_same_v<V, Vector3>) return {mix(0), mix(1), mix(2)};
    else if constexpr (std::is_same_v<V, Quaternion>) return Slerp({s.from[0], s.from[1], s.from[2], s.from[3]}, {s.to[0], s.to[1], s.to[2], s.to[3]}, share);
    else if constexpr (std::is_same_v<V, Color>) return {mix(0), mix(1), mix(2), mix(3)};
    else return V(mix(0));
}

// Moves a property from one value to another. The setter is the property: the newest tween on it wins.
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

// Calls an operation later, once or again and again; stop it through the tween.
Tween After(float seconds, Handler<> handler);
template<class T, class C> Tween After(float seconds, T* who, void (C::*operation)()) { return After(seconds, Handler<>(who, operation)); }
Tween Every(float seconds, Handler<> handler);
template<class T, class C> Tween Every(float seconds, T* who, void (C::*operation)()) { return Every(seconds, Handler<>(who, operation)); }

// Ends the tweens of everything that belongs to the target.
void StopTweens(const Mortal& target);

// Tweens one after another: Sequence().Append(Animate(…)).Join(Animate(…)).Wait(1).Call({this, &T::OnEnd})
class Sequence
{
public:
    Sequence();
    // After everything so far.
    Sequence& Append(Tween tween);
    // Together with the last one.
    Sequence& Join(Tween tween);
    Sequence& Wait(float seconds);
    Sequence& Call(Handler<> handler);
    bool IsRunning() const;
    void Stop();

private:
    uint32_t id;
    float start = 0, end = 0;                            // of the last one; of all
    void Place(Tween& tween, float at);
};

}
