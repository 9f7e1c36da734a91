/*
 * Keeps the settings and path state of an agent, while its walker in the crowd holds the position,
 * velocity and corridor of polygons. Commands change the state here and then have the crowd find a
 * way, place the walker or take over new settings. Questions read the walker, and answer with
 * nothing, zero or infinity when there is none. Whatever moves the object here also stores its
 * position in `left`.
 */
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/Crowd.h"
#include "engine/navigation/Library.h"
#include "engine/object/SceneObject.h"
#include <recastnavigation/DetourCrowd.h>
#include <limits>

namespace engine {

void NavigationAgent::Enabled()
{
    left = Object().Position();
    Crowd::Add(*this);
}
void NavigationAgent::Disabled()
{
    ResetPath();
    Crowd::Remove(*this);
}

void NavigationAgent::SetDestination(Vector3 point)
{
    if (!IsOn()) return;
    Crowd::Mesh(); // first, since it finds all paths again when obstacles have changed
    destination = point;
    hasDestination = true;
    Crowd::FindWay(*this);
}
void NavigationAgent::ResetPath()
{
    hasDestination = hasArrived = isCut = false;
    status = PathStatus::Invalid;
    // Placing the walker where it already stands drops the path in its corridor.
    if (dtCrowdAgent* walker = Crowd::Walker(*this)) Crowd::PutAt(*this, From(walker->npos), SnapReach);
}
void NavigationAgent::SetStopped(bool value)
{
    if (isStopped == value) return;
    isStopped = value;
    Crowd::ParamsChanged(*this);
}
std::vector<Vector3> NavigationAgent::Corners() const
{
    NavigationMesh* mesh = Crowd::Mesh(); // first, since it finds all paths again when obstacles have changed
    const dtCrowdAgent* walker = Crowd::Walker(*this);
    if (!walker || status == PathStatus::Invalid) return {};
    Vector3 position = From(walker->npos);
    if (hasArrived) return {position, end};
    return engine::Corners(mesh->Query(), position, end, walker->corridor.getPath(), walker->corridor.getPathCount());
}
float NavigationAgent::RemainingDistance() const
{
    const dtCrowdAgent* walker = Crowd::Walker(*this);
    if (!walker || status == PathStatus::Invalid) return std::numeric_limits<float>::infinity();
    // With a stopping distance of 2, an agent pushed 5 metres from the end reports 2, and one at
    // 0.5 metres reports 0.5.
    if (hasArrived) return std::min(Distance(From(walker->npos), end), _stoppingDistance);
    return NavigationPath{status, Corners()}.Length();
}

bool NavigationAgent::IsOnMesh() const { return IsOn() && Crowd::Mesh() && Crowd::Walker(*this); }
bool NavigationAgent::Warp(Vector3 point)
{
    if (!IsOn()) return false;
    Crowd::Mesh();
    // The path state is only cleared after this succeeds, so a failed warp doesn't forget the
    // destination.
    if (!Crowd::PutAt(*this, point, SnapReach)) return false;
    hasDestination = hasArrived = isCut = false;
    status = PathStatus::Invalid;
    dtCrowdAgent* walker = Crowd::Walker(*this);
    dtVset(walker->vel, 0, 0, 0);
    Object().SetPosition(From(walker->npos));
    left = Object().Position();
    return true;
}
void NavigationAgent::Move(Vector3 offset)
{
    if (!IsOnMesh()) return;
    dtCrowdAgent* walker = Crowd::Walker(*this);
    Vector3 to = From(walker->npos) + offset;
    // The corridor slides along the mesh and stops at its edges, and at gates if the agent can't
    // open them, so it may end short of `to`. The walker then takes the corridor's position, which
    // keeps the two in step.
    walker->corridor.movePosition(&to.x, &Crowd::Mesh()->Query(), &GroundOf(_opensGates));
    dtVcopy(walker->npos, walker->corridor.getPos());
    Object().SetPosition(From(walker->npos));
    left = Object().Position();
    // Counts the whole offset, even when an edge cut the move short.
    pushed += offset;
}

Vector3 NavigationAgent::Velocity() const
{
    const dtCrowdAgent* walker = Crowd::Walker(*this);
    return walker ? From(walker->vel) : Vector3{};
}
Vector3 NavigationAgent::DesiredVelocity() const
{
    const dtCrowdAgent* walker = Crowd::Walker(*this);
    return walker ? From(walker->dvel) : Vector3{};
}
void NavigationAgent::SetSpeed(float value)
{
    if (_speed == value) return;
    _speed = value;
    Crowd::ParamsChanged(*this);
}
void NavigationAgent::SetRadius(float value)
{
    if (_radius == value) return;
    _radius = value;
    Crowd::ParamsChanged(*this);
}

COMPONENT(NavigationAgent, _speed, _acceleration, _angularSpeed, _stoppingDistance, _radius, _height, _reach, _opensGates)

}
