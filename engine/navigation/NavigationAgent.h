#pragma once
#include "engine/navigation/NavigationMesh.h"
#include "engine/object/Component.h"

struct dtCrowdAgent;

namespace engine {

// Walks its object over the mesh, around obstacles and other agents, and turns it to where it goes. Moves happen before the
// frame's updates. While it is switched off it ignores everything.
class NavigationAgent : public Component
{
public:
    // Finds the path at once: all that is said below is right when this returns.
    void SetDestination(Vector3 point);
    Vector3 Destination() const { return destination; }
    // Invalid while there is no destination, and when it or the agent is off the mesh.
    PathStatus Status() const { return status; }
    // It is on its way. No longer once it has arrived.
    bool HasPath() const { return status != PathStatus::Invalid && !hasArrived; }
    // What is left of the path, from where it stands to where it ends. Stays when it has arrived.
    std::vector<Vector3> Corners() const;
    // Along the path; endless without one. Once it has arrived, this never again exceeds the stopping distance.
    float RemainingDistance() const;
    // Forgets the destination and stops.
    void ResetPath();
    // Stands still, and keeps its path.
    bool IsStopped() const { return isStopped; }
    void SetStopped(bool value);

    bool IsOnMesh() const;
    // Puts it on the mesh at a point, wherever it was, and forgets the path. False when the mesh is too far from there.
    bool Warp(Vector3 point);
    // Pushes it over the mesh, but not off it.
    void Move(Vector3 offset);

    Vector3 Velocity() const;
    // The velocity that the path asks for, before others are avoided.
    Vector3 DesiredVelocity() const;
    float Speed() const { return _speed; }
    void SetSpeed(float value);
    float StoppingDistance() const { return _stoppingDistance; }
    void SetStoppingDistance(float value) { _stoppingDistance = value; }
    // A large one that is at ease also stands clear of the mesh's edges where there is room; others stand as near as they came.
    void SetAtEase(bool value) { isAtEase = value; }
    float Radius() const { return _radius; }
    void SetRadius(float value);

private:
    friend class Crowd;
    void Enabled() override;
    void Disabled() override;

    float _speed = 3.5f, _acceleration = 12, _angularSpeed = 360, _stoppingDistance = 0, _radius = 0.4f, _height = 1.8f;
    float _reach = 0;                                    // how far a long body reaches from its middle; less than the radius: that
    bool _opensGates = true;

    Vector3 destination, end;                            // where it is told to go, and where its path ends
    PathStatus status = PathStatus::Invalid;
    bool hasDestination = false, hasArrived = false, isStopped = false, isCut = false, isAtEase = false;
    int place = -1;                                      // in the crowd
    Vector3 left;                                        // where the crowd left its object
    Vector3 pushed;                                      // over the mesh, since then
    Vector3 gotTo;                                       // where it last got on
    float heldFor = 0;                                   // seconds since then
    std::vector<std::pair<Vector3, Vector3>> edges;      // of the mesh around it, as seen from there; none: it may have changed
    std::optional<Vector3> edgesFrom;
    bool squeezes = false;                               // it comes as near to others and to edges as it must
};

}
