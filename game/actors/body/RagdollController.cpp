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
#include "game/core/tools/SrvLogger.h"
#include "game/interaction/InteractionControllerBase.h"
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
    return way.z > way.y * 1.5f;                         // a margin, since some people stoop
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
        _spineRigibod = all.front();                     // not the first of its own children, which may be a hand, or what that holds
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
// How many metres are free that way: one can walk there, and no body lies there.
static float FreeWay(Vector3 from, Vector3 way, float length, const std::vector<Vector3>& others)
{
    constexpr float Broad = 0.3f;                        // metres to each side
    float free = Length(Level(WalkStraight(from, from + way * length).point - from));
    for (const Vector3 other : others)
        if (const float along = Dot(other - from, way); along > Broad && Length(Level(other - from - way * along)) < Broad)
            free = std::min(free, along);
    return free;
}
// Chooses where and how the body will lie: with room from head to feet, across the view, and with the legs away from the camera. Otherwise as the blow
// pushes it, and with little turning.
void RagdollController::FindRest(Vector3 blow)
{
    constexpr float Clear = 1.6f, Room = 0.5f;           // metres that should be free before him, as the camera sees him, and to the other sides
    constexpr float Squeezed = 4, AlongView = 2, Legs = 0.5f, Turned = 0.002f; // how much a metre, the whole, or a degree counts
    const float Struck = longest.z > 0 ? 0 : 0.2f;       // an animal that is thrown back would stand on its head: it rolls over instead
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
            if (worth < least && (up > 0 || _flat.y == 0)) // with `_flat` along y it lies on its belly, and never on its back
                least = worth, rest = here + head * moved, lying = turned;
        }
    }
}
// The rotation as degrees about each axis.
static Vector3 TurnFrom(Quaternion from, Quaternion to)
{
    const Quaternion left = to * Inverse(from);
    return Normalized(Vector3{left.x, left.y, left.z}) * (left.w < 0 ? -1.f : 1.f) * Angle(from, to);
}
static Vector3 MiddleOf(const Ref<Rigidbody>& limb) { return limb.Object().WorldMatrix().Point(limb->CenterOfMass()); }
// Turns and moves the whole body towards its rest. The limbs stay loose, since stiff legs would hold it up.
void RagdollController::Fall()
{
    constexpr float Haste = 40, Weight = 14;             // Weight: m/s², beyond gravity, since the legs hold him up at first
    const SceneObject& back = _spineRigibod.Object();
    const float share = fallen * Haste;                  // of the way that is left, each second
    const Vector3 way = Level(rest - back.Position()) * share + Vector3{0, std::min(0.f, _spineRigibod->Velocity().y) - Weight * FixedDeltaTime, 0};
    const Vector3 turn = TurnFrom(back.Rotation(), lying) * share;
    for (const Ref<Rigidbody>& limb : _rigibodArray)     // limbs come after those on which they hang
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
// Lets the limbs sink. The body doesn't slide down a bank, and water carries it.
void RagdollController::Settle() const
{
    constexpr float Held = 0.5f, Haste = 4, Fast = 1.5f; // the share of the sliding that is taken away each step; the speed upwards in water, for each metre and at most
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
    const bool hasLain = fallen >= Falling;
    fallen += FixedDeltaTime;
    if (!_isForced)
        return;
    if (fallen < Falling)
        return Fall();
    if (!hasLain && _actorController)
        core::SrvLogger::PostSoundEvent(_actorController->SelfDamaegableInteractionController()->GetSoundEventId() + "_Fell", Object());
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

// ---- bodies that are torn apart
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
