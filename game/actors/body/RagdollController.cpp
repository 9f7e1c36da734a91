#include "game/actors/body/RagdollController.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Ragdoll.h"
#include "engine/physics/Rigidbody.h"
#include "engine/picture/Camera.h"
#include "engine/picture/SkinnedRenderer.h"
#include "game/actors/ActorController.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/Layers.h"
#include "game/world/land/EnviropmentManager.h"

namespace actors {

COMPONENT(RagdollController, _actorController, _headRigibod, _spineRigibod, _mass, _flat)
COMPONENT(TorndollController, _objectToHide, _objectToShow)

static bool IsOnAllFours(const Mesh& body)
{
    const int hips = body.FindBone("hips"), head = body.FindBone("head");
    if (hips < 0 || head < 0)
        return false;
    const Vector3 way = Inverse(body.skeleton[size_t(head)].bind).Position() - Inverse(body.skeleton[size_t(hips)].bind).Position();
    return way.z > way.y * 1.5f;                         // some stoop
}
void RagdollController::Created()
{
    limbs = Object().Get<Ragdoll>();
    if (limbs)
        for (const Ref<Rigidbody>& limb : limbs->Limbs())
            limb.Object().SetLayer(core::Layers::Limb);
    _rigibodArray = Object().GetAllInChildren<Rigidbody>(true);
    for (const Ref<Rigidbody>& body : _rigibodArray)
        _weight += body->Mass();
    if (_mass > 0)
        SetWeight(_mass);
    if (const std::vector<Ref<Rigidbody>>& all = limbs ? limbs->Limbs() : _rigibodArray; !_spineRigibod && !all.empty())
        _spineRigibod = all.front();                     // of its own children a hand may be the first, with what it holds
    if (!_headRigibod)
        _headRigibod = _spineRigibod;
    if (const Ref<SkinnedRenderer> look = Object().Get<SkinnedRenderer>(); look && look->GetMesh() && IsOnAllFours(*look->GetMesh()))
        longest = {0, 0, 1};
    SetRagdollActive(false, {});
}
void RagdollController::SetWeight(float value)
{
    if (value == _weight || _weight <= 0)
        return;
    for (const Ref<Rigidbody>& body : _rigibodArray)
        body->SetMass(body->Mass() * value / _weight);
    _weight = value;
}

void RagdollController::SwitchColliders(bool isActive)
{
    for (const Ref<Rigidbody>& body : _rigibodArray)
        if (Ref<Collider> collider = body.Object().Get<Collider>())
            collider->SetEnabled(isActive);
}
void RagdollController::SetRagdollActive(bool value, Vector3 force)
{
    if (Ref<Animator> animator = Object().Get<Animator>(); value && animator)
        animator->PlaceBones();
    if (limbs)
        limbs->SetEnabled(value);
    SwitchColliders(value);
    for (const Ref<Rigidbody>& body : _rigibodArray)
        body->SetKinematic(!value);
    isActive = value;
    lies |= value;
    calm = fallen = 0;
    _isForced = false;
    push = value ? std::optional(force) : std::nullopt;
    if (value && _spineRigibod)
        FindRest(Normalized(force));
}

static Vector3 Level(Vector3 way) { return {way.x, 0, way.z}; }
std::vector<Vector3> RagdollController::OthersNear() const
{
    constexpr float Near = 4;                            // metres
    std::vector<Vector3> limbs;
    for (const Ref<RagdollController>& other : FindAll<RagdollController>())
        if (other->lies && other.Get() != this && other->_spineRigibod && Distance(other->_spineRigibod.Object().Position(), Object().Position()) < Near)
            for (const Ref<Rigidbody>& limb : other->_rigibodArray)
                limbs.push_back(limb.Object().Position());
    return limbs;
}
// How far one could walk that way, and meets nobody who lies there.
static float FreeWay(Vector3 from, Vector3 way, float length, const std::vector<Vector3>& others)
{
    constexpr float Broad = 0.3f;                        // metres to each side
    float free = Length(Level(WalkStraight(from, from + way * length).point - from));
    for (const Vector3 other : others)
        if (const float along = Dot(other - from, way); along > Broad && Length(Level(other - from - way * along)) < Broad)
            free = std::min(free, along);
    return free;
}
// Where he has room from head to feet, and as one sees him best: across the view, with his legs away from the eye. Else he falls away from the blow, and turns little.
void RagdollController::FindRest(Vector3 blow)
{
    constexpr float Clear = 1.6f, Room = 0.5f;           // metres before him, as one sees him, and to the other sides
    constexpr float Squeezed = 4, AlongView = 2, Legs = 0.5f, Turned = 0.002f; // what a metre, all of it, or a degree is worth
    const float Struck = longest.z > 0 ? 0 : 0.2f;       // thrown back, an animal would stand on its head: it rolls over
    const SceneObject& back = _spineRigibod.Object();
    const std::vector<Vector3> others = OthersNear();
    const Quaternion view = Rotation(0, Camera::Main() ? Camera::Main().Object().Angles().y : 0, 0);
    const Vector3 away = view * Vector3{0, 0, 1};
    Vector3 here{back.Position().x, Object().Position().y, back.Position().z};
    here += away * std::min(FreeWay(here, away, Clear, others) - Room, Clear - FreeWay(here, away * -1, Clear, others));
    float ahead = Room, behind = Room, least = Far;
    for (const Ref<Rigidbody>& limb : _rigibodArray)
    {
        const float along = Dot(limb.Object().Position() - back.Position(), back.Rotation() * longest);
        ahead = std::max(ahead, along);
        behind = std::max(behind, -along);
    }
    for (int angle = 0; angle < 360; angle += 30)
    {
        const Vector3 head = view * (Rotation(0, float(angle), 0) * Vector3{1, 0, 0});
        const float before = FreeWay(here, head, ahead + behind, others), after = FreeWay(here, head * -1, ahead + behind, others);
        const float moved = std::max(0.f, behind - after) - std::max(0.f, ahead - before), squeezed = std::max(0.f, ahead + behind - before - after);
        for (const float up : {1.f, -1.f})
        {
            const Quaternion turned = LookRotation(head) * Inverse(LookRotation(longest, _flat * up));
            const float worth = squeezed * Squeezed + std::abs(Dot(head, away)) * AlongView + Dot(turned * Vector3{0, 1, 0}, away) * Legs
                              - Dot(head, blow) * Struck + Angle(back.Rotation(), turned) * Turned;
            if (worth < least && (up > 0 || _flat.y == 0)) // whoever lies on his belly doesn't lie on his back
                least = worth, rest = here + head * moved, lying = turned;
        }
    }
}
// Degrees about each axis.
static Vector3 TurnFrom(Quaternion from, Quaternion to)
{
    const Quaternion left = to * Inverse(from);
    return Normalized(Vector3{left.x, left.y, left.z}) * (left.w < 0 ? -1.f : 1.f) * Angle(from, to);
}
static Vector3 MiddleOf(const Ref<Rigidbody>& limb) { return limb.Object().WorldMatrix().Point(limb->CenterOfMass()); }
// All of him at once, and his limbs fold: stiff legs would hold him up.
void RagdollController::Fall()
{
    constexpr float Haste = 40, Weight = 14;             // and metres a second, each second, beyond what pulls everybody: his legs hold him up at first
    const SceneObject& back = _spineRigibod.Object();
    const float share = fallen * Haste;                  // of what is left, each second
    const Vector3 way = Level(rest - back.Position()) * share + Vector3{0, std::min(0.f, _spineRigibod->Velocity().y) - Weight * FixedDeltaTime, 0};
    const Vector3 turn = TurnFrom(back.Rotation(), lying) * share;
    for (const Ref<Rigidbody>& limb : _rigibodArray)     // what others hang on comes first
    {
        Vector3 from = back.Position(), speed = way, spin = turn;
        if (const Ref<Joint> tie = limb.Object().Get<Joint>(); tie && tie->Other() && tie->Middle())
        {
            const Ref<Rigidbody>& other = tie->Other();
            from = limb.Object().Position();
            speed = other->Velocity() + Cross(other->AngularVelocity() * ToRadians, from - MiddleOf(other));
            spin = other->AngularVelocity() + TurnFrom(limb.Object().Rotation(), other.Object().Rotation() * *tie->Middle()) * share;
        }
        limb->SetAngularVelocity(spin);
        limb->SetVelocity(speed + Cross(spin * ToRadians, MiddleOf(limb) - from));
    }
}
// His limbs sink to the ground, but he slides down no bank, and water bears him.
void RagdollController::Settle() const
{
    constexpr float Held = 0.5f, Haste = 4, Fast = 1.5f; // of its speed, each step; metres a second
    const Ref<world::EnviropmentManager>& place = core::Game().Enviropment;
    const bool hasWater = place && place->LocationSettings() && place->LocationSettings()->IsWaterEnabled();
    Vector3 slide;
    for (const Ref<Rigidbody>& limb : _rigibodArray)
        slide += Level(limb->Velocity()) / float(_rigibodArray.size());
    for (const Ref<Rigidbody>& limb : _rigibodArray)
    {
        Vector3 speed = limb->Velocity() - slide * Held;
        if (const float under = hasWater ? place->LocationSettings()->WaterYPosition() - limb.Object().Position().y : 0; under > 0)
            speed.y = std::min(under * Haste, Fast);
        limb->SetVelocity(speed);
    }
}
void RagdollController::FixedUpdate()
{
    constexpr float Rest = 0.4f, Longest = 2.5f;         // seconds
    if (!isActive || !_spineRigibod)
        return;
    if (push)
    {
        _headRigibod->AddImpulse(*push);
        push.reset();
        _isForced = true;
        return;
    }
    fallen += FixedDeltaTime;
    if (!_isForced)
        return;
    if (fallen < Falling)
        return Fall();
    Settle();
    const bool moves = std::ranges::any_of(_rigibodArray, [](const Ref<Rigidbody>& limb) { return SquaredLength(limb->Velocity()) > 0.01f; });
    calm = moves ? 0 : calm + FixedDeltaTime;
    if (calm < Rest && fallen < Longest)
        return;
    _isForced = false;
    OnRagdollCalmDown.Raise();
}
void RagdollController::Freeze() { SetRagdollActive(false, {}); }
void RagdollController::OnReset()
{
    SetRagdollActive(false, {});
    lies = false;
}

// ---- torn apart
void TorndollController::SetRagdollActive(bool value, Vector3)
{
    for (const Ref<Rigidbody>& body : _rigibodArray)
        body->SetKinematic(!value);
    _objectToShow->SetActive(value);
    isActive = value;
    _isForced = false;
    calm = fallen = 0;
    if (!value)
        return;
    _objectToHide->SetActive(false);
    Start(Fall());
}
Routine TorndollController::Fall()
{
    co_await Seconds(1);
    _isForced = true;
}
void TorndollController::OnReset()
{
    RagdollController::OnReset();
    _objectToHide->SetActive(true);
    _objectToShow->SetActive(false);
}

}
