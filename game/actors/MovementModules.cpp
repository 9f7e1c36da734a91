#include "game/actors/MovementModules.h"
#include "engine/physics/Physics.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationAgent.h"
#include "game/actors/ActorController.h"
#include "game/actors/body/AnimatorController.h"
#include "game/actors/targets/InteractionSocket.h"
#include "game/actors/targets/ITarget.h"
#include "game/player/numbers/ActorModels.h"

namespace actors {

using player::MovementType;

MovementModuleBase::MovementModuleBase(Ref<NavigationAgent> agent, Ref<AnimatorController> animator, player::IActorPropertiesProvider& propertiesProvider)
    : _animator(animator), _agent(agent), _propertiesProvider(propertiesProvider)
{
    _agent->SetEnabled(true);
}
Ref<SceneObject> MovementModuleBase::Transform() const { return _agent.Object(); }

// ---- walking
void MovementModuleBase::SetSocket(std::shared_ptr<InteractionSocket> value)
{
    if (value == _socket || !_agent->IsEnabled())
        return;
    if (!value)
        _socket->OnSocketFinalize();
    _socket = std::move(value);
    _agent->SetStopped(!_socket);
    if (!_socket)
        return;
    _agent->SetDestination(_socket->Position());
    _socket->IsChanged = false;
    heldUpFor = 0;
    heldUpAt = Transform()->Position();
}
void MovementModuleBase::StartMoving(Ref<ITarget> target, float distance, Handler<> onSocketReachedCallback)
{
    _onSocketReachedCallback = std::move(onSocketReachedCallback);
    SetSocket(target->RequestInteractionSocket(*this, distance));
}
void MovementModuleBase::StartMoving(Vector3 worldPosition, Handler<> onSocketReachedCallback)
{
    _onSocketReachedCallback = std::move(onSocketReachedCallback);
    SetSocket(std::make_shared<InteractionSocket>(worldPosition));
}
bool MovementModuleBase::TryStartMoving(Ref<ITarget> target, float distance, Vector3& nearestReachablePosition)
{
    Vector3 here = _agent.Object().Position();
    NavigationPath path = FindPath(here, target->GetInteractionPosition(here, distance));
    nearestReachablePosition = path.corners.empty() ? Vector3{Far, Far, Far} : path.corners.back();
    if (path.status != PathStatus::Complete)
        return false;
    std::shared_ptr<InteractionSocket> socket;
    if (target->RequestInteractionSocket(*this, distance, nearestReachablePosition, socket) && socket)
    {
        socket->Target = target;
        socket->ActionDistance = distance;
        SetSocket(std::move(socket));
    }
    return true;
}
void MovementModuleBase::BreakMoving()
{
    SetSocket(nullptr);
    _onSocketReachedCallback = {};
}
void MovementModuleBase::SetActive(bool isActive)
{
    if (!isActive)
        BreakMoving();
    _agent->SetEnabled(isActive);
}
void MovementModuleBase::Warp(Vector3 worldPosition) { _agent->Warp(worldPosition); }
void MovementModuleBase::Move(Vector3 offset) { _agent->Move(offset); }

void MovementModuleBase::OnUpdate()
{
    constexpr float Patience = 1;                        // seconds
    if (_animator)
        _animator->SetDirectionZ(MovementSpeedNormalized());
    if (!_socket || !_agent->IsOnMesh())
        return;
    if (_socket->IsChanged)
    {
        _agent->SetDestination(_socket->Position());
        _socket->IsChanged = false;
        return;
    }
    // Stops when nothing has to be done at the end of the way, or no way leads there.
    if (!_agent->HasPath() && (!_onSocketReachedCallback || _agent->Status() == PathStatus::Invalid))
        return BreakMoving();
    if (_agent->Status() == PathStatus::Partial)
        return OnDestinationCantBeReached(_agent->Corners().back());
    WatchProgress();
    if (!_agent->HasPath() || IsNearEnough())
        OnDestinationReached();
    else if (heldUpFor > Patience)
        GiveWay();
}
void MovementModuleBase::WatchProgress()
{
    const float step = 0.05f + 0.3f * heldUpFor;         // metres on his way: somebody who is pressed against others trembles, and drifts to the sides
    const Vector3 here = Transform()->Position();
    heldUpFor += DeltaTime();
    if (Dot(here - heldUpAt, Normalized(_agent->DesiredVelocity())) <= step)
        return;
    heldUpAt = here;
    heldUpFor = 0;
}
// Whether he can stop before he reaches his socket, since the target is in reach: when that moves, as they would run into each other, and when he shoots. Before a thing
// he goes on to stand a little nearer than he has to, unless somebody is in the way, or it is only a foot more.
bool MovementModuleBase::IsNearEnough() const
{
    constexpr float Moment = 0.25f, Foot = 0.3f, Arm = 5; // seconds; metres
    const Ref<ITarget>& target = _socket->Target;
    const Vector3 here = Transform()->Position();
    const bool isAlmostThere = heldUpFor > Moment || (target && target->IsStationary() && Distance(_socket->Position(), here) < Foot);
    const float reach = _socket->ActionDistance + (isAlmostThere ? ActorController::TARGET_FOLLOW_TOLERANCE : 0);
    return target && (isAlmostThere || !target->IsStationary() || _socket->ActionDistance > Arm) && target->IsInInteractionDistance(here, reach);
}
// Others are in his way for too long. Round a moving target he goes to another side; a thing he gives up.
void MovementModuleBase::GiveWay()
{
    heldUpFor = 0;
    const Vector3 here = Transform()->Position();
    if (!_socket->Target)
        return OnDestinationReached();                   // as near as the others let him come
    if (_socket->Target->IsStationary())
        return OnDestinationCantBeReached(here);
    const Vector3 middle = _socket->Target->Transform()->Position();
    _socket->SetPosition(middle + Rotation(0, 90, 0) * Normalized(here - middle) * _socket->ActionDistance);
}
void MovementModuleBase::OnDestinationReached()
{
    std::exchange(_onSocketReachedCallback, {})();
    BreakMoving();
}

// ---- speed
float MovementModuleBase::MovementSpeedNormalized() const
{
    return _agent->Speed() > 0 && movementSpeed > 0 ? Length(_agent->DesiredVelocity()) / movementSpeed : 0;
}
void MovementModuleBase::UpdateSpeed(const player::PropertyFilterSet& filter)
{
    const player::ActorPropertyContainer& properties = _propertiesProvider.Properties();
    movementSpeedFactor = properties[player::ActorPropertyType::MovementSpeedFactor].GetValue(filter);
    movementSpeed = properties[player::ActorPropertyType::MovementSpeedValue].GetValue(filter);
    _agent->SetSpeed(movementSpeed * movementSpeedFactor);
}

// ---- people
PlayerMovementModule::PlayerMovementModule(Ref<NavigationAgent> agent, Ref<AnimatorController> animator, player::IActorPropertiesProvider& propertiesProvider)
    : MovementModuleBase(agent, animator, propertiesProvider)
{
    for (size_t i = 0; i < _propertyFiltersCahce.size(); i++)
        _propertyFiltersCahce[i] = {player::PropertyFilterKey::MOVEMENT_TYPE, player::MovementType(i)};
}
player::MovementType PlayerMovementModule::MovementType() const
{
    if (_animator->IsCrouching())
        return MovementType::Crouching;
    return _animator->IsAiming() && _animator->IsRanged() ? MovementType::Aiming : MovementType::Normal;
}
void PlayerMovementModule::UpdateSpeed(const player::PropertyFilterSet&) { MovementModuleBase::UpdateSpeed(GetMovementTypePropertyFilter()); }

}
