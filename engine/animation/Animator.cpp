/*
 * Runs the state machines of animators once in a frame: the clips of the layers move on, their
 * events call components, transitions are taken, behaviours are told, and bones are placed where
 * they are needed. The layers of an animator share its parameters. Callbacks may switch the
 * animator off, restart or destroy it, so the code asks again after them whether it is on, and
 * compares `resets` to notice a restart.
 */
#include "engine/animation/Animator.h"
#include "engine/base/Handler.h"
#include "engine/base/Log.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Frame.h"
#include "engine/object/Operations.h"
#include "engine/physics/Ragdoll.h"
#include "engine/window/Display.h"
#include <set>

namespace engine {

static constexpr float Taken = 2;                        // the value of a trigger that a transition has used in this frame

COMPONENT(Animator, _machine, _speed)

void RunAnimators()
{
    // With no time passed there is nothing to advance, and MeasureGround would divide by zero.
    if (DeltaTime() <= 0) return;
    std::vector<Component*>& all = classOf<Animator>->all.items;
    for (size_t i = 0; i < all.size(); i++)              // the list grows when clips call something that adds animators
        if (Animator* animator = static_cast<Animator*>(all[i]); animator && animator->IsOn())
        {
            animator->Advance(DeltaTime() * std::max(0.f, animator->_speed));
            // Advance may have led to the end of this animator, so its entry in the list is
            // compared before the pointer is used again.
            if (all[i] == animator && animator->IsOn() && ((animator->ragdoll && animator->ragdoll->IsOn()) || (Display::Current() && animator->IsSeen()))) animator->PlaceBones();
        }
}
// For single pictures that are taken without a screen: moves the bones of all bodies that they show.
void PlaceAllSeen()
{
    for (Component* component : classOf<Animator>->all.items)
        if (Animator* animator = static_cast<Animator*>(component); animator && animator->IsOn() && animator->placedAt != FrameCount() && animator->IsSeen()) animator->PlaceBones();
}

// ---- parameters
void Animator::SetParameter(std::string_view name, float value)
{
    if (!_machine) return;
    int index = _machine->FindParameter(name);
    if (index >= 0)
    {
        // Reset fills in the start values and clears `stale`, so Enabled doesn't reset again and
        // the value written here survives. Before the first start, the list would also still be
        // empty.
        if (stale) Reset();                              // parameters that are set while it is off hold for its next start
        parameters[index] = value;
        return;
    }
    static std::set<std::string> said;
    if (said.insert(_machine->Path() + std::string(name)).second) LogWarning("the machine " + _machine->Path() + " has no parameter \"" + std::string(name) + "\"");
}
float Animator::GetFloat(std::string_view name) const
{
    int index = _machine ? _machine->FindParameter(name) : -1;
    return index < 0 ? 0 : stale ? _machine->_parameters[index].start : parameters[index];
}
std::string_view Animator::State(int layer) const
{
    if (layer >= int(layers.size()) || layers[layer].State() < 0) return {};
    return layers[layer].Layer().states[layers[layer].State()].name;
}
bool Animator::IsInTransition(int layer) const { return layer < int(layers.size()) && layers[layer].IsFading(); }

// ---- running
void Animator::Reset()
{
    // Tells Enter and TakeWays, which may be running further up the stack, that the layers they
    // work on were replaced.
    resets++;
    begun = stale = false;
    parameters.clear();
    layers.clear();
    if (!_machine) return;
    _machine->Prepare();
    for (const AnimationParameter& parameter : _machine->_parameters) parameters.push_back(parameter.start);
    for (size_t i = 0; i < _machine->_layers.size(); i++) layers.emplace_back(*_machine, int(i));
    // The copies are made once for an animator and outlive its restarts, with whatever they have
    // stored.
    if (!behaviours.empty()) return;
    for (size_t layer = 0; layer < _machine->_layers.size(); layer++)
    {
        const std::vector<AnimationState>& states = _machine->_layers[layer].states;
        for (size_t state = 0; state < states.size(); state++)
            for (const Ref<StateBehaviour>& behaviour : states[state].behaviours)
                if (behaviour) behaviours.push_back({int(layer), int(state), CopyAsset(*behaviour)});
    }
}
void Animator::Enabled()
{
    static bool inFrame = false;
    if (!std::exchange(inFrame, true))
    {
        AddToPhase(Phase::Animation, RunAnimators);
        AddBeforePictures(PlaceAllSeen);
    }
    ragdoll = Object().Get<Ragdoll>();
    if (stale) Reset();
    enabledAt = FrameCount();
    lastPosition = Object().Position();
    ground = 0;
    feet.Forget();
}
AnimationStep Animator::Step(float seconds) { return {seconds, ground, skeleton ? skeleton->scale : 1, parameters}; }
void Animator::MeasureGround(float seconds)
{
    Vector3 position = Object().Position(), way = position - std::exchange(lastPosition, position);
    // Level speed relative to the object's scale: 0.05 m in 1/60 s is 3 at scale 1, and 1.5 at
    // scale 2.
    float now = std::sqrt(way.x * way.x + way.z * way.z) / seconds / Size();
    if (now > 15)                                        // it didn't walk, but was put somewhere else
    {
        feet.Forget();
        return;
    }
    // Closes a part of the gap that grows with the length of the frame: about 0.21 at 1/60 s, so
    // the first step from 0 towards 3 gives about 0.6. The limit of 1 keeps a long frame from
    // overshooting.
    ground += (now - ground) * std::min(1.f, seconds / 0.08f);
    float angle = now > 0.2f ? SignedAngle(Object().Forward(), {way.x, 0, way.z}, {0, 1, 0}) : 0;
    // Turns the short way round: from 170 towards -170 the gap is 20, not -340, so a frame of 1/60
    // s leads to about 173. The outer remainder brings 181 back as -179.
    aside = std::remainder(aside + std::remainder(angle - aside, 360.f) * std::min(1.f, seconds / 0.12f), 360.f);
}
void Animator::Advance(float seconds)
{
    if (layers.empty()) return;
    // Takes the frame time without `_speed`, since a speed of 0 would lead to a division by zero.
    MeasureGround(DeltaTime());
    sincePlaced += DeltaTime();
    if (!std::exchange(begun, true))
        for (size_t i = 0; i < layers.size(); i++)
        {
            Enter(int(i), 0, 0);
            TakeWays(int(i), true);
        }
    ForgetTaken();
    if (enabledAt == FrameCount()) return;               // the other components of its object haven't started yet
    static std::vector<ClipCall> scratch;
    std::vector<ClipCall> calls = std::move(scratch);    // moved out, since a call may run other animators
    calls.clear();
    for (LayerPlayer& layer : layers) layer.Advance(Step(seconds), calls);
    for (const ClipCall& call : calls)
        if (IsOn()) Call(call);
    scratch = std::move(calls);
    for (size_t i = 0; i < layers.size() && IsOn(); i++)
    {
        TakeWays(int(i), false);
        if (!IsOn()) break;
        const std::vector<AnimationState>& states = layers[i].Layer().states;
        for (int state = layers[i].State(); state >= 0 && IsOn(); state = states[state].outer) Tell(int(i), state, &StateBehaviour::StateUpdated);
    }
    ForgetTaken();
}
void Animator::Call(const ClipCall& call)
{
    static std::vector<Ref<Component>> called;           // a call may lead to others, which add theirs behind these
    size_t first = called.size();
    // Works on a copy of the list, since an operation may change the components of the object.
    // Indices are used because a nested call may move the vector, and a Ref is copied out before
    // its operation runs.
    called.insert(called.end(), Object().Components().begin(), Object().Components().end());
    for (size_t i = first, end = called.size(); i < end; i++)
        try { if (Ref<Component> component = called[i]) CallOperation(*component, *call.operation, call.weight); }
        catch (...) { LogFailure(called[i].Life(), *call.operation); }
    called.resize(first);
}
void Animator::Tell(int layer, int state, void (StateBehaviour::*what)(Animator&))
{
    for (size_t i = 0; i < behaviours.size(); i++)
        if (behaviours[i].layer == layer && behaviours[i].state == state)
            try { (static_cast<StateBehaviour&>(*behaviours[i].behaviour).*what)(*this); }
            catch (...) { LogFailure(*this, "a state"); }
}

// Resets the triggers that were used in this frame. Only now, so that all layers can use them.
void Animator::ForgetTaken()
{
    // A trigger that a callback has set again after its use is 1 by now, so it isn't cleared and
    // stays for a later transition.
    for (size_t i = 0; i < parameters.size(); i++)
        if (_machine->_parameters[i].isTrigger && parameters[i] == Taken) parameters[i] = 0;
}
// Takes the transitions of a layer whose conditions hold: one in a frame, or with `atOnce`, at the start, all of them without fading.
void Animator::TakeWays(int layer, bool atOnce)
{
    uint32_t before = resets;
    // The limit of 8 ends the loop when transitions that are open at the start lead round in a
    // circle.
    for (int count = 0; count < (atOnce ? 8 : 1); count++)
    {
        const AnimationWay* way = layers[layer].OpenWay(parameters);
        if (!way) return;
        bool asked = false;
        for (const AnimationCondition& condition : way->conditions)
            if (_machine->_parameters[condition.parameter].isTrigger)
            {
                parameters[condition.parameter] = Taken;
                asked = true;
            }
        if (asked && layers[layer].IsLooping(way->target, parameters)) return;
        Enter(layer, way->target, atOnce ? 0 : way->fade, asked ? 0 : layers[layer].Late(*way));
        // A taken trigger still counts as set until ForgetTaken, so another round at the start
        // could take the same way again.
        if (asked || resets != before || !IsOn()) return;
    }
}
// Leaves the old state first, then the machines around it from the inside out, and enters the new
// ones from the outside in. From A in M to B in N, both inside P: A exited, M exited, N entered, B
// entered; P hears nothing, since it surrounds both. Begin comes after the exits, so State() still
// names the old state during them.
void Animator::Enter(int layer, int state, float fade, float late)
{
    uint32_t before = resets;
    const std::vector<AnimationState>& states = layers[layer].Layer().states;
    auto outersOf = [&](int from) {
        std::vector<int> outers;
        for (int s = from < 0 ? -1 : states[from].outer; s >= 0; s = states[s].outer) outers.push_back(s);
        return outers;                                   // the innermost first
    };
    int old = layers[layer].State();
    std::vector<int> left = outersOf(old), entered = outersOf(state);
    auto within = [](const std::vector<int>& list, int s) { return std::find(list.begin(), list.end(), s) != list.end(); };
    if (old >= 0) Tell(layer, old, &StateBehaviour::StateExited);
    // A target that itself surrounds the old state is neither left here nor entered again below.
    for (int s : left)
        if (!within(entered, s) && s != state) Tell(layer, s, &StateBehaviour::MachineExited);
    for (size_t i = entered.size(); i-- > 0;)
        if (!within(left, entered[i])) Tell(layer, entered[i], &StateBehaviour::MachineEntered);
    // A state with inner states doesn't play itself: the way goes down until it reaches one
    // without any.
    while (!states[state].inner.empty())
    {
        if (!within(left, state)) Tell(layer, state, &StateBehaviour::MachineEntered);
        state = layers[layer].ChooseInner(state, parameters);
    }
    if (resets != before) return;                        // a behaviour has restarted the animator meanwhile
    layers[layer].Begin(state, fade, late);
    Tell(layer, state, &StateBehaviour::StateEntered);
}

}
