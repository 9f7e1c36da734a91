/*
 * Hands out places around a target and keeps them up to date while it moves. A request makes a
 * socket at the mover's position or the end of its path, and moves it to a place near the target
 * if that is out of reach. Two containers share the sockets: _interactionSockets knows the socket
 * of each mover, _preferedSockets which numbered places on the circle are taken. Whoever removes a
 * socket must clear both. Update() later moves the sockets through the same choice of places, and
 * movers learn of it by IsChanged.
 */
#include "game/actors/targets/TargetBase.h"
#include "engine/base/Numbers.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"
#include "game/actors/MovementModules.h"
#include "game/actors/targets/InteractionSocket.h"
#include "game/interaction/InteractionControllerBase.h"
#include "game/interaction/ModelElements.h"

namespace actors {

COMPONENT(TargetBase, _priority, _interactionController, _needKeepDistance, _isStationary, _preferedSocketsAmount, _lookAtTransform, _followTransform)

// ---- in and out of the pool
void TargetBase::Created()
{
    collider = Object().Get<engine::Collider>();
    _preferedSockets.resize(size_t(_preferedSocketsAmount));
    // With 8 places the spacing is 45 degrees; with none it stays 0, and the division by the
    // amount is never made.
    if (_preferedSocketsAmount > 0)
        _perSocketOffset = SocketSpacing();
}
void TargetBase::Enabled()
{
    if (collider)
        collider->SetEnabled(true);
}
void TargetBase::Disabled()
{
    if (collider)
        collider->SetEnabled(false);
}
// The part of the target's model that tells when it dies; none for things that can't die.
static interaction::IDamageableInteractionModelElement* LifeOf(const Ref<interaction::IInteractionController>& controller)
{
    // The cast of a null pointer gives null, so a target without a controller simply has no life
    // to listen to.
    auto* damageable = dynamic_cast<interaction::IDamageableInteractionController*>(controller.Get());
    return damageable ? damageable->DamageableElement() : nullptr;
}
void TargetBase::OnPop(core::PoolableObject& po)
{
    IPoolable::OnPop(po);
    // OnPush() takes this handler off again; otherwise each reuse from the pool would add another
    // one.
    if (auto* life = LifeOf(InteractionController()))
        life->OnDeadEvent.Add(this, &TargetBase::OnDead);
    Object().SetActive(InteractionController() && InteractionController()->IsSelectable());
}
void TargetBase::OnPush()
{
    // Undoes what OnDead() or OnPop() may have switched off, before the object goes back.
    Object().SetActive(true);
    if (auto* life = LifeOf(InteractionController()))
        life->OnDeadEvent.Remove(this, &TargetBase::OnDead);
    IPoolable::OnPush();
}
void TargetBase::OnDead() { Object().SetActive(false); }

// ---- what it is
Ref<interaction::IInteractionController> TargetBase::InteractionController() const
{
    return _interactionController ? _interactionController : Object().Get<interaction::IInteractionController>();
}
Ref<SceneObject> TargetBase::Transform() const
{
    Ref<interaction::IInteractionController> controller = InteractionController();
    return controller ? &controller.Object() : nullptr;
}
std::string TargetBase::Description() const
{
    Ref<interaction::IInteractionController> controller = InteractionController();
    return controller ? controller->Description() : "";
}
bool TargetBase::IsSelectable() const
{
    Ref<interaction::IInteractionController> controller = InteractionController();
    return Object().IsActive() && controller && controller->IsSelectable();
}

// ---- from where it is in reach
bool TargetBase::IsInInteractionDistance(Vector3 sourcePosition, float distance) const
{
    // The extra 0.1 lets a mover count as arrived when it stops slightly short. For a distance of
    // 1.5 the squares are compared with 1.6 * 1.6 = 2.56, which saves the root.
    float reach = distance + 0.1f;
    return SquaredLength(SocketTransform()->Position() - sourcePosition) <= reach * reach;
}
Vector3 TargetBase::GetInteractionPosition(Vector3 sourcePosition, float distance) const
{
    if (!_needKeepDistance && IsInInteractionDistance(sourcePosition, distance))
        return sourcePosition;
    // A follow transform fixes the place, whatever the distance. Otherwise it is the point on the
    // line to the source: from 10 m east with distance 2, it lies 2 m east of the middle.
    if (_followTransform)
        return _followTransform->Position();
    Vector3 middle = Transform()->Position();
    return middle + Normalized(sourcePosition - middle) * distance;
}
Vector3 TargetBase::GetInteractionDirection(Vector3 sourcePosition) const
{
    Vector3 way = LookAtTransform()->Position() - sourcePosition;
    return Normalized(Vector3{way.x, 0, way.z});
}

// ---- sockets
std::shared_ptr<InteractionSocket> TargetBase::MakeSocket(MovementModuleBase& mmb, float distance, Vector3 start)
{
    // A mover has one socket at most. Its old one goes first, so that the place it held can be
    // chosen again.
    RemoveInteractionSocket(mmb);
    auto socket = std::make_shared<InteractionSocket>(start, this, distance);
    // A start within reach is kept as it is and takes none of the numbered places.
    if (!IsInInteractionDistance(start, distance))
        socket->SetPosition(TakePreferedPlace(socket, GetInteractionPosition(start, distance)));
    _interactionSockets.push_back({mmb, socket});
    return socket;
}
std::shared_ptr<InteractionSocket> TargetBase::RequestInteractionSocket(MovementModuleBase& mmb, float distance)
{
    auto socket = MakeSocket(mmb, distance, mmb.Transform()->Position());
    // This walk goes from the socket to the target, while the overload below walks from the target
    // outwards. Stationary targets skip the check in both.
    if (!_isStationary)
        if (NavigationMesh::Walk walk = WalkStraight(socket->Position(), Transform()->Position()); walk.blocked)
            socket->SetPosition(walk.point);
    return socket;
}
bool TargetBase::RequestInteractionSocket(MovementModuleBase& mmb, float distance, Vector3 nearestPathEndPosition, std::shared_ptr<InteractionSocket>& socket)
{
    // An infinite x means that there is no path end to start from, so the mover's own position is
    // used.
    socket = MakeSocket(mmb, distance, std::isinf(nearestPathEndPosition.x) ? mmb.Transform()->Position() : nearestPathEndPosition);
    if (!_isStationary)
        if (NavigationMesh::Walk walk = WalkStraight(Transform()->Position(), socket->Position()); walk.blocked)
            socket->SetPosition(walk.point);
    return true;
}
std::shared_ptr<InteractionSocket> TargetBase::GetInteractionSocket(const MovementModuleBase& mmb) const
{
    auto place = std::ranges::find(_interactionSockets, &mmb, [](const Place& p) { return p.mover.Get(); });
    return place != _interactionSockets.end() ? place->socket : nullptr;
}
void TargetBase::RemoveInteractionSocket(const MovementModuleBase& mmb)
{
    // This shared pointer keeps the socket alive while both containers drop it; the call gets only
    // a reference.
    if (std::shared_ptr<InteractionSocket> socket = GetInteractionSocket(mmb))
        RemoveInteractionSocket(*socket);
}
void TargetBase::RemoveInteractionSocket(const InteractionSocket& socket)
{
    Free(socket);
    std::erase_if(_interactionSockets, [&](const Place& place) { return place.socket.get() == &socket; });
}
void TargetBase::OnReset()
{
    // Movers that still hold a socket keep it, but Update() no longer moves it.
    _interactionSockets.clear();
    std::ranges::fill(_preferedSockets, nullptr);
}

void TargetBase::Free(const InteractionSocket& socket)
{
    for (std::shared_ptr<InteractionSocket>& holder : _preferedSockets)
        if (holder.get() == &socket)
            holder = nullptr;
}
Vector3 TargetBase::TakePreferedPlace(const std::shared_ptr<InteractionSocket>& socket, Vector3 wanted)
{
    // Must come before the search, which divides by the spacing and takes remainders by the
    // amount, both 0 here.
    if (_preferedSocketsAmount == 0)
        return wanted;
    int id = FindNearestFreeID(GetSocketIDByPosition(wanted));
    if (id < 0)
        return GetRandomSocketPosition(wanted, socket->ActionDistance);
    _preferedSockets[size_t(id)] = socket;
    return GetPositionBySocketID(id, socket->ActionDistance);
}

// ---- sockets on a circle, numbered from the east towards the north
int TargetBase::GetSocketIDByPosition(Vector3 worldPosition) const
{
    Vector3 way = worldPosition - Transform()->Position();
    float angle = std::atan2(way.z, way.x) * ToDegrees;
    // With 8 places, −90 degrees becomes 270 and gives place 6. 350 / 45 rounds to 8, which the
    // remainder turns into place 0.
    return RoundToInt((angle < 0 ? angle + 360 : angle) / _perSocketOffset) % _preferedSocketsAmount;
}
Vector3 TargetBase::GetPositionBySocketID(int id, float distance) const
{
    float angle = _perSocketOffset * float(id) * ToRadians;
    return Transform()->Position() + Vector3{std::cos(angle), 0, std::sin(angle)} * distance;
}
Vector3 TargetBase::GetRandomSocketPosition(Vector3 worldPosition, float distance) const
{
    Vector3 middle = Transform()->Position();
    // Nothing is drawn by lot: it is the point of the circle in the wanted direction, even if that
    // is close to a taken place.
    return middle + Normalized(worldPosition - middle) * distance;
}
int TargetBase::FindNearestFreeID(int id) const
{
    int count = _preferedSocketsAmount;
    // Searches both ways at once. From 1 of 6 the order is 1, 0, 2, 5, 3, 4, so half the count
    // reaches every place. Adding the count keeps the left side from going negative.
    for (int step = 0; step <= count / 2; step++)
        for (int near : {(id - step + count) % count, (id + step) % count})
            if (IsFree(near))
                return near;
    return -1;
}

// ---- following: around a moving target, the sockets are moved twice a second
void TargetBase::Update()
{
    if (_isStationary || _interactionSockets.empty())
        return;
    Ref<SceneObject> moving = Transform();
    if (!moving || !moving->HasMoved())
        return;
    // Runs down only while a move is waiting to be handled, so a target that has rested for long
    // may react at once.
    _nextSoketUpdateTime -= DeltaTime();
    if (_nextSoketUpdateTime > 0)
        return;
    moving->ClearMoved();                                // not before, so that its last steps count, too
    // Adding instead of setting keeps the rhythm: a timer at −0.02 goes on from 0.48.
    _nextSoketUpdateTime += SOKET_UPDATE_INTERVAL;
    for (const Place& place : _interactionSockets)
        if (place.mover)
            UpdateSocket(place);
}
void TargetBase::UpdateSocket(const Place& place)
{
    InteractionSocket& socket = *place.socket;
    Vector3 mover = place.mover->Transform()->Position();
    // The mover can act from where it is, so the socket comes to it instead of sending it on.
    if (IsInInteractionDistance(mover, socket.ActionDistance))
        return socket.SetPosition(mover);
    // A socket still in reach stays unless it is farther from the mover than the target's object.
    // With the object 5 m away, one at 4 m is kept, but one at 6 m would lead him past the target.
    if (socket.IsInInteractionDistance() && Distance(socket.Position(), mover) <= Distance(Object().Position(), mover))
        return;
    // Its own place is freed before the search, so that it may get the same one again and never
    // holds two.
    Free(socket);
    Vector3 there = TakePreferedPlace(place.socket, GetInteractionPosition(mover, socket.ActionDistance));
    if (NavigationMesh::Walk walk = WalkStraight(Transform()->Position(), there); walk.blocked)
        there = walk.point;
    socket.SetPosition(there);
}

}
