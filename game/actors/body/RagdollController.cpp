#include "game/actors/body/RagdollController.h"
#include "engine/animation/Animator.h"
#include "engine/base/Numbers.h"
#include "engine/frame/Clock.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Ragdoll.h"
#include "engine/physics/Rigidbody.h"
#include "engine/picture/Camera.h"
#include "game/actors/PlayerController.h"
#include "game/actors/body/RoomToLie.h"
#include "game/core/CurrentGame.h"
#include "game/core/settings/Layers.h"
#include "game/world/Grounded.h"
#include "game/world/enemies/EnemyManager.h"
#include "game/world/land/EnviropmentManager.h"

namespace actors {

COMPONENT(RagdollController, _actorController, _headRigibod, _spineRigibod, _mass, _flat)
COMPONENT(TorndollController, _objectToHide, _objectToShow)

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
    if (_spineRigibod)
        longest = FindLength();
    SetRagdollActive(false, {});
}
// People stand upright; animals stretch, though some have long legs.
Vector3 RagdollController::FindLength() const
{
    Vector3 least{Far, Far, Far}, most = least * -1;
    for (const Ref<Rigidbody>& limb : _rigibodArray)
        if (limb != _spineRigibod)                       // that isn't at its place yet
        {
            const Vector3 at = Object().FromWorld().Point(limb.Object().Position());
            least = {0, std::min(least.y, at.y), std::min(least.z, at.z)};
            most = {0, std::max(most.y, at.y), std::max(most.z, at.z)};
        }
    return most.y - least.y > (most.z - least.z) * 1.5f ? Vector3{0, 1, 0} : Vector3{0, 0, 1};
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
    calm = fallen = side = 0;
    _isForced = false;
    push = value ? std::optional(force) : std::nullopt;
    if (value)
        FindRest(force);
}
// Where a limb ends: a head reaches farther than to the neck.
static Vector3 EndOf(const Rigidbody& limb)
{
    const Vector3 joint = limb.Object().Position();
    const Ref<Collider> flesh = limb.Object().Get<Collider>();
    return flesh && flesh->IsOn() ? joint + (flesh->Bounds().center - joint) * 2 : joint;
}
// How far it reaches to all sides, in metres: a heavy one needs more room.
static float Thickness(const Rigidbody& limb)
{
    const Ref<Collider> flesh = limb.Object().Get<Collider>();
    const Vector3 half = flesh && flesh->IsOn() ? flesh->Bounds().extents : Vector3{};
    return std::min({half.x, half.y, half.z});
}
// On free ground, onto the side where there is room, and rather the way that it was struck. An animal whose legs lie towards the eye looks as if it stood.
void RagdollController::FindRest(Vector3 force)
{
    constexpr float Struck = 0.1f, Seen = 0.3f, Near = 4; // what that is worth; metres
    if (!_spineRigibod)
        return;
    const SceneObject& back = _spineRigibod.Object();
    const Vector3 across = back.Rotation() * _flat, middle{back.Position().x, Object().Position().y, back.Position().z};
    std::vector<Vector3> others;
    for (const Ref<RagdollController>& other : FindAll<RagdollController>())
        if (other->lies && other.Get() != this && other->_spineRigibod && Distance(other->_spineRigibod.Object().Position(), middle) < Near)
            for (const Ref<Rigidbody>& limb : other->_rigibodArray)
                others.push_back(limb.Object().Position());
    float thick = 0;
    for (const Ref<Rigidbody>& limb : _rigibodArray)
        thick = std::max(thick, Thickness(*limb));
    const Ref<Camera> eye = longest.z > 0 ? Camera::Main() : nullptr;
    const Vector3 towardsEye = eye ? Normalized(Level(eye.Object().Position() - middle)) : Vector3{};
    float least = Far;
    for (const float to : {-1.f, 1.f})
    {
        if (LiesOnBelly() && to > 0)
            break;
        const Quaternion fall = FromTo(across * to, {0, -1, 0});
        std::vector<Vector3> lying;
        for (const Ref<Rigidbody>& limb : _rigibodArray)
            lying.push_back(middle + fall * (EndOf(*limb) - back.Position()));
        const Vector3 length = fall * (back.Rotation() * longest);
        const RoomToLie room = FindRoomToLie(lying, middle, length, others, thick);
        const Vector3 legs = Rotation(0, room.Turned, 0) * (fall * Vector3{0, -1, 0});
        if (const float worth = room.Worth - Dot(Normalized(force), across) * to * Struck + Dot(legs, towardsEye) * Seen; worth < least)
        {
            least = worth;
            down = to;
            rest = middle + room.Moved;
            head = Rotation(0, room.Turned, 0) * length;
        }
    }
}
float RagdollController::Lowest() const
{
    float lowest = Far;
    for (const Ref<Rigidbody>& limb : _rigibodArray)
        lowest = std::min(lowest, limb.Object().Position().y);
    return lowest;
}
// Whether something still holds a part of it up.
bool RagdollController::IsPropped() const
{
    constexpr float Flat = 0.6f;                         // metres
    return std::ranges::any_of(_rigibodArray, [](const Ref<Rigidbody>& limb) { const Vector3 at = limb.Object().Position(); return at.y > world::GroundAt(at) + Flat; });
}
constexpr float Patience = 2.5f, Longest = 5;           // seconds until he rests as soon as he lies, and until he rests anyway
// He turns to where he is to lie as he falls. Degrees a second.
float RagdollController::Turn(Vector3 lower) const
{
    constexpr float Soon = 0.8f, Aslant = 20, Speed = 150; // seconds, degrees
    if (fallen > Soon)
        return 0;
    const Vector3 length = _spineRigibod.Object().Rotation() * longest, along = std::abs(length.y) > 0.5f ? lower : length;
    const float off = std::remainder((std::atan2(along.x, along.z) - std::atan2(head.x, head.z)) / ToRadians, 360.f);
    return std::abs(off) < Aslant ? 0 : off > 0 ? -Speed : Speed;
}
// Legs, or a rock beside him, would hold him up: he rolls onto his side, or else onto the other one.
bool RagdollController::Topple()
{
    constexpr float Lying = 0.9f, Tilted = 0.6f, Speed = 220; // degrees a second
    const SceneObject& back = _spineRigibod.Object();
    const Vector3 across = back.Rotation() * _flat;
    const bool lies = (LiesOnBelly() ? across.y : std::abs(across.y)) > ((side == 0 && fallen > 0) || fallen > Patience / 2 ? Tilted : Lying); // whoever sinks back a little doesn't roll on
    if ((fallen += FixedDeltaTime) > Longest || (lies && side == 0 && Turn(across) == 0))
        return false;
    if (side == 0)
        side = down;
    const Vector3 lower = across * (LiesOnBelly() || int(fallen / Patience * 2) % 2 == 0 ? side : -side);
    const float turn = Turn(lower);
    const Vector3 roll = (lies ? Vector3{} : Normalized(Cross(lower, {0, -1, 0})) * Speed) + Vector3{0, turn, 0};
    const Vector3 fall = ToRest() + Vector3{0, std::min(0.f, _spineRigibod->Velocity().y), 0}; // he would roll far, or be thrown up by his own legs
    for (const Ref<Rigidbody>& body : _rigibodArray)     // all of him at once: legs that spread would hold him up
    {
        body->SetAngularVelocity(roll);
        body->SetVelocity(fall + Cross(roll * ToRadians, body.Object().Position() - back.Position()));
    }
    if (lies && turn == 0)
        side = 0;
    return true;
}
Vector3 RagdollController::ToRest() const
{
    constexpr float There = 0.1f, Haste = 4, Fast = 1.6f; // metres, metres a second
    const Vector3 way = Level(rest - _spineRigibod.Object().Position());
    return Length(way) < There ? Vector3{} : ClampLength(way * Haste, Fast);
}
// Away from others who lie there, and from what it hangs on.
Vector3 RagdollController::Aside() const
{
    constexpr float Near = 0.35f, Hanging = 0.35f, Touch = 0.25f, Fast = 1.6f, Haste = 4; // metres, metres a second
    Vector3 aside;
    for (const Ref<RagdollController>& other : FindAll<RagdollController>())
    {
        if (!other->lies || other.Get() == this || SquaredLength(other->_spineRigibod.Object().Position() - _spineRigibod.Object().Position()) > 9)
            continue;
        const Vector3 apart = Level(_spineRigibod.Object().Position() - other->_spineRigibod.Object().Position());
        for (const Ref<Rigidbody>& limb : _rigibodArray)
            for (const Ref<Rigidbody>& its : other->_rigibodArray)
                if (const Vector3 away = Level(limb.Object().Position() - its.Object().Position()); SquaredLength(away) < Near * Near)
                    aside += (Normalized(away) + Normalized(apart) * 0.5f) * (Near - Length(away));
    }
    const float hanging = Lowest() + Hanging;
    std::array<Ref<Collider>, 8> near;
    for (const Ref<Rigidbody>& limb : _rigibodArray)
        if (const Vector3 at = limb.Object().Position(); at.y > hanging)
            for (int i = OverlapSphere(at, Touch, near, WhatStands()); i-- > 0;)
            {
                const Vector3 off = Level(at - near[size_t(i)]->ClosestPoint(at)), out = Level(at - near[size_t(i)]->Bounds().center); // a roof's middle lies beyond its post
                aside += Normalized(SquaredLength(off) > 0.0001f ? off : out) * Touch;
            }
    // Nor does he lie through a fence: all of him comes to the side where his back is.
    const Vector3 back = _spineRigibod.Object().Position();
    for (const Ref<Rigidbody>& limb : _rigibodArray)
        if (const Vector3 way = limb.Object().Position() - back; SquaredLength(way) > 0)
            if (const RayHit fence = Raycast({back, Normalized(way)}, Length(way), WhatStands()); fence && !fence.collider.Object().IsPartOf(Object()))
                aside -= Normalized(Level(way)) * Touch;
    return ClampLength(aside * Haste, Fast);
}
// What lies on a bank would slide into the stream. Its limbs still sink to the ground.
void RagdollController::Hold() const
{
    constexpr float Held = 0.5f;                         // of its speed, each step
    Vector3 slide;
    for (const Ref<Rigidbody>& limb : _rigibodArray)
        slide += Level(limb->Velocity()) / float(_rigibodArray.size());
    for (const Ref<Rigidbody>& limb : _rigibodArray)
        limb->SetVelocity(limb->Velocity() - slide * Held);
}
// On the water, where one sees it and gets at what it had.
void RagdollController::Float() const
{
    constexpr float Haste = 4, Fast = 1.5f;              // metres a second
    const Ref<world::EnviropmentManager>& place = core::Game().Enviropment;
    if (!place || !place->LocationSettings() || !place->LocationSettings()->IsWaterEnabled())
        return;
    const float level = place->LocationSettings()->WaterYPosition();
    for (const Ref<Rigidbody>& limb : _rigibodArray)
        if (const float under = level - limb.Object().Position().y; under > 0)
            limb->SetVelocity({limb->Velocity().x, std::min(under * Haste, Fast), limb->Velocity().z});
}
// Who hasn't begun to fall, or turns over, is slow for a moment, too.
void RagdollController::FixedUpdate()
{
    constexpr float Rest = 0.4f, Sliding = 1.8f; // seconds
    if (!isActive || !_spineRigibod)
        return;
    if (push)
    {
        _headRigibod->AddImpulse(*push);
        push.reset();
        _isForced = true;
        return;
    }
    if (!_isForced)
        return;
    const bool hangs = std::ranges::any_of(_rigibodArray, [](const Ref<Rigidbody>& limb) { return SquaredLength(limb->Velocity()) > 0.01f; });
    const bool topples = Topple();
    if (!topples)
        Hold();
    const bool isPropped = fallen > Sliding && IsPropped();
    if (const Vector3 aside = !topples && (fallen < Sliding || isPropped) ? Aside() + ToRest() : Vector3{}; SquaredLength(aside) > 0)
        for (const Ref<Rigidbody>& body : _rigibodArray)
            body->SetVelocity({aside.x, body->Velocity().y, aside.z});
    Float();
    calm = !topples && !hangs && !isPropped && SquaredLength(_spineRigibod->Velocity()) < 0.001f ? calm + FixedDeltaTime : 0;
    const bool isDown = !topples && !isPropped && fallen > Patience && SquaredLength(_spineRigibod->Velocity()) < 0.1f; // its legs would raise it again
    if (calm < Rest && fallen < Longest && !isDown)
        return;
    _isForced = false;
    OnRagdollCalmDown.Raise();
}
// Something as large as a bear would stand up to the hips of whoever walks into it: he shoves it aside.
void RagdollController::Update()
{
    constexpr float Large = 0.6f, Thick = 0.65f, High = 0.25f, Haste = 5, Fast = 3, Near = 0.1f; // metres, metres a second
    const Ref<NavigationAgent> agent = lies && !isActive && _spineRigibod ? Object().Get<NavigationAgent>() : nullptr;
    if (!agent || agent->Radius() < Large)
        return;
    const Vector3 back = _spineRigibod.Object().Position();
    const float ground = world::GroundAt(back);
    Vector3 push;
    auto meet = [&](const SceneObject& who) {
        const Vector3 from = Level(who.Position() - back);
        for (const Ref<Rigidbody>& limb : _rigibodArray)
        {
            const Vector3 bone = limb.Object().Position() - back, apart = Level(bone) * Clamp01(Dot(from, Level(bone)) / std::max(SquaredLength(Level(bone)), 0.01f)) - from;
            if (back.y + bone.y > ground + High && SquaredLength(apart) < Thick * Thick)
                push += Normalized(apart) * (Thick - Length(apart));
        }
    };
    if (const Ref<PlayerController> player = PlayerController::Current())
        meet(player.Object());
    if (const Ref<world::EnemyManager>& foes = core::Game().Enemys)
        for (const Ref<world::Spawn>& each : foes->Spawns())
            meet(each.Object());
    if (push == Vector3{})
        return;
    const Vector3 from = Object().Position(), step = ClampLength(push * Haste, Fast) * DeltaTime(), to = back + step;
    if (const std::optional<Vector3> free = NearestOnMesh({to.x, from.y, to.z}, 1); free && SquaredLength(Level(*free - to)) < Near * Near)
        Object().SetPosition(from + step + Vector3{0, world::GroundAt(to) - world::GroundAt(to - step), 0});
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
