#include "engine/animation/Animator.h"
#include "engine/base/Handler.h"
#include "engine/base/Log.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Frame.h"
#include "engine/object/Operations.h"
#include <set>

namespace engine {

COMPONENT(Animator, _machine, _skeleton, _speed, _keepsState)

static bool shown = false;
void SetBodiesShown(bool value) { shown = value; }
bool BodiesShown() { return shown; }

void RunAnimators()
{
    if (DeltaTime() <= 0) return;
    std::vector<Component*>& all = classOf<Animator>->all.items;
    for (size_t i = 0; i < all.size(); i++)              // what clips call may add others
        if (Animator* animator = static_cast<Animator*>(all[i]); animator && animator->IsOn())
        {
            animator->Advance(DeltaTime() * std::max(0.f, animator->_speed));
            if (shown && all[i] == animator && animator->IsOn()) animator->PlaceBones();
        }
}

// ---- parameters
void Animator::SetParameter(std::string_view name, float value)
{
    if (!_machine) return;
    int index = _machine->FindParameter(name);
    if (index >= 0)
    {
        if (stale) Reset();                              // what is set while it is off counts from its next start on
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
    resets++;
    begun = stale = false;
    parameters.clear();
    layers.clear();
    if (!_machine) return;
    _machine->Prepare();
    for (const AnimationParameter& parameter : _machine->_parameters) parameters.push_back(parameter.start);
    for (size_t i = 0; i < _machine->_layers.size(); i++) layers.emplace_back(*_machine, int(i));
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
    if (!std::exchange(inFrame, true)) AddToPhase(Phase::Animation, RunAnimators);
    skeleton = FindSkeleton(_skeleton);
    if (stale) Reset();
    enabledAt = FrameCount();
    lastPosition = Object().Position();
    ground = 0;
    feet.Forget();
}
void Animator::Disabled()
{
    if (!_keepsState) stale = true;
}

AnimationStep Animator::Step(float seconds) { return {seconds, ground, skeleton ? skeleton->scale : 1, parameters}; }
void Animator::MeasureGround(float seconds)
{
    Vector3 position = Object().Position(), way = position - std::exchange(lastPosition, position);
    float now = std::sqrt(way.x * way.x + way.z * way.z) / seconds;
    if (now > 15)                                        // it was put somewhere else
    {
        feet.Forget();
        return;
    }
    ground += (now - ground) * std::min(1.f, seconds / 0.08f);
}
void Animator::Advance(float seconds)
{
    if (layers.empty()) return;
    MeasureGround(DeltaTime());
    sincePlaced += DeltaTime();
    if (!std::exchange(begun, true))
        for (size_t i = 0; i < layers.size(); i++)
        {
            Enter(int(i), 0, 0);
            TakeWays(int(i), true);
        }
    if (enabledAt == FrameCount()) return;               // the parts of its object have not started yet
    static std::vector<ClipCall> scratch;
    std::vector<ClipCall> calls = std::move(scratch);    // a call may run other animators
    calls.clear();
    for (LayerPlayer& layer : layers) layer.Advance(Step(seconds), calls);
    for (const ClipCall& call : calls)
        if (IsOn()) Call(call);
    scratch = std::move(calls);
    for (size_t i = 0; i < layers.size() && IsOn(); i++)
    {
        TakeWays(int(i), false);
        if (IsOn()) Tell(int(i), layers[i].State(), &StateBehaviour::StateUpdated);
    }
}
void Animator::Call(const ClipCall& call)
{
    std::vector<Ref<Component>> components(Object().Components().begin(), Object().Components().end());
    for (const Ref<Component>& component : components)
        try { if (component) CallOperation(*component, *call.operation, call.weight); }
        catch (...) { LogFailure(component.Life(), *call.operation); }
}
void Animator::Tell(int layer, int state, void (StateBehaviour::*what)(Animator&))
{
    for (size_t i = 0; i < behaviours.size(); i++)
        if (behaviours[i].layer == layer && behaviours[i].state == state)
            try { (static_cast<StateBehaviour&>(*behaviours[i].behaviour).*what)(*this); }
            catch (...) { LogFailure(*this, "a state"); }
}

// At the start everything is as if it had always been so: ways are taken until none is open, and nothing fades.
void Animator::TakeWays(int layer, bool atOnce)
{
    uint32_t before = resets;
    for (int count = 0; count < (atOnce ? 8 : 1); count++)
    {
        const AnimationWay* way = layers[layer].OpenWay(parameters);
        if (!way) return;
        for (const AnimationCondition& condition : way->conditions)
            if (_machine->_parameters[condition.parameter].isTrigger) parameters[condition.parameter] = 0;
        Enter(layer, way->target, atOnce ? 0 : way->fade);
        if (resets != before || !IsOn()) return;
    }
}
void Animator::Enter(int layer, int state, float fade)
{
    uint32_t before = resets;
    const std::vector<AnimationState>& states = layers[layer].Layer().states;
    auto outersOf = [&](int from) {
        std::vector<int> outers;
        for (int s = from < 0 ? -1 : states[from].outer; s >= 0; s = states[s].outer) outers.push_back(s);
        return outers;                                   // the nearest first
    };
    int old = layers[layer].State();
    std::vector<int> left = outersOf(old), entered = outersOf(state);
    auto within = [](const std::vector<int>& list, int s) { return std::find(list.begin(), list.end(), s) != list.end(); };
    if (old >= 0) Tell(layer, old, &StateBehaviour::StateExited);
    for (int s : left)
        if (!within(entered, s) && s != state) Tell(layer, s, &StateBehaviour::MachineExited);
    for (size_t i = entered.size(); i-- > 0;)
        if (!within(left, entered[i])) Tell(layer, entered[i], &StateBehaviour::MachineEntered);
    while (!states[state].inner.empty())
    {
        if (!within(left, state)) Tell(layer, state, &StateBehaviour::MachineEntered);
        state = layers[layer].ChooseInner(state, parameters);
    }
    if (resets != before) return;                        // somebody has begun it anew meanwhile
    layers[layer].Begin(state, fade);
    Tell(layer, state, &StateBehaviour::StateEntered);
}

// ---- bones
void Animator::SetSecondGrip(Ref<SceneObject> point, std::optional<float> share)
{
    secondGrip = point;
    secondGripShare = share;
}
Ref<SceneObject> Animator::Bone(std::string_view name) const { return Object().FindPart(name); }

void Animator::PlaceBones()
{
    if (!skeleton || layers.empty() || !begun) return;
    if (bones.empty())
        for (const Skeleton::Joint& joint : skeleton->joints) bones.push_back(Object().FindPart(joint.name));
    BodyPose pose = RestPose(skeleton->kind);
    for (const LayerPlayer& layer : layers) layer.AddTo(pose, skeleton->kind, Step(0));

    // Who lies on the ground has no feet to stand on.
    float hips = skeleton->joints[0].at.y + pose.value[person::HipsUp] / 100 * skeleton->scale;
    float facing = Object().Angles().y;
    yaw += std::remainder(facing - yaw, 360.f);
    Vector3 at = Object().Position();
    if (hips < skeleton->joints[0].at.y * 0.6f) feet.Forget();
    else feet.Plant(*skeleton, pose, {at.x, at.z}, yaw, sincePlaced);
    sincePlaced = 0;

    SecondGrip grip;
    if (skeleton->kind == BodyKind::Person && secondGrip)
    {
        int right = person::MiddleBones + person::SideBones + person::Grip;
        if (bones[right]) grip.at = bones[right]->FromWorld().Point(secondGrip->Position());
        grip.share = secondGripShare.value_or(pose.value[person::FirstSide + person::HandPin]);
    }
    PlacedBody body = Place(*skeleton, pose, grip);
    for (size_t i = 0; i < bones.size(); i++)
        if (bones[i]) bones[i]->SetLocalPose(body.bones[i].at, body.bones[i].turn);
}

}
