#pragma once
#include "engine/navigation/NavigationMesh.h"
#include "engine/object/Component.h"

struct dtCrowdAgent;

namespace engine {

// Walks its object to a destination, round obstacles and other agents, and turns it in the direction in which it walks.
//     agent->SetDestination(chest.Position());
//     co_await Until([this] { return !agent->HasPath(); });
// It moves before the Updates of each frame. While it is switched off, only settings such as its speed can be changed.
class NavigationAgent : public Component
{
public:
    // Finds the path at once, so that Status, HasPath, Corners and RemainingDistance are right when this returns.
    void SetDestination(Vector3 point);
    Vector3 Destination() const { return destination; }
    // Invalid without a destination, and when the agent or the destination isn't on the mesh.
    PathStatus Status() const { return status; }
    // Whether it is on its way; false after it has arrived.
    bool HasPath() const { return status != PathStatus::Invalid && !hasArrived; }
    // The rest of the path, from its position to the end. Still there when it has arrived.
    std::vector<Vector3> Corners() const;
    // Metres along the rest of the path; infinite without one. After it has arrived, never more than the stopping distance, even when others push it away.
    float RemainingDistance() const;
    // Forgets the destination and stops.
    void ResetPath();
    // Stops it without forgetting the path, or lets it go on.
    void SetStopped(bool value);

    bool IsOnMesh() const;
    // Puts it on the mesh at a point, and forgets the path. False when the mesh is too far away from there.
    bool Warp(Vector3 point);
    // Moves it by so many metres, but not beyond the edge of the mesh.
    void Move(Vector3 offset);

    Vector3 Velocity() const;
    // The velocity along the path, before it avoids others.
    Vector3 DesiredVelocity() const;
    float Speed() const { return _speed; }
    void SetSpeed(float value);
    float StoppingDistance() const { return _stoppingDistance; }
    void SetStoppingDistance(float value) { _stoppingDistance = value; }
    // Lets a large agent also move away from the edges of the mesh while it stands, if there is room. Without this, it only does so while it walks.
    void SetAtEase(bool value) { isAtEase = value; }
    float Radius() const { return _radius; }
    void SetRadius(float value);

private:
    friend class Crowd;
    void Enabled() override;
    void Disabled() override;

    float _speed = 3.5f, _acceleration = 12, _angularSpeed = 360, _stoppingDistance = 0, _radius = 0.4f, _height = 1.8f;
    float _reach = 0;                                    // metres from its middle to the ends of a long body; only counts when it is more than the radius
    bool _opensGates = true;

    Vector3 destination, end;                            // the given destination, and the end of its path
    PathStatus status = PathStatus::Invalid;
    bool hasDestination = false, hasArrived = false, isStopped = false, isCut = false, isAtEase = false;
    int place = -1;                                      // its number in the crowd; -1: it isn't on the mesh
    Vector3 left;                                        // where the crowd put its object last
    Vector3 pushed;                                      // how far Move has pushed it since then
    Vector3 gotTo;                                       // where it made progress last
    float heldFor = 0;                                   // seconds since then
    std::vector<std::pair<Vector3, Vector3>> edges;      // edges of the mesh that are near `edgesFrom`; without that, they have to be searched again
    std::optional<Vector3> edgesFrom;
    bool squeezes = false;                               // it goes as near to edges as it can, because it was held up
};

}
