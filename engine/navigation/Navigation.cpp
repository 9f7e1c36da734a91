/*
 * Each question goes to the mesh in use, fetched anew per call so that obstacle changes count;
 * without one, the answer is an empty path, a walk blocked at its start, or no point.
 */
#include "engine/navigation/Navigation.h"
#include "engine/frame/Frame.h"
#include "engine/navigation/Crowd.h"

namespace engine {

NavigationPath FindPath(Vector3 from, Vector3 to, bool opensGates)
{
    NavigationMesh* mesh = Crowd::Mesh();
    return mesh ? mesh->FindPath(from, to, opensGates) : NavigationPath{};
}
NavigationMesh::Walk WalkStraight(Vector3 from, Vector3 to)
{
    NavigationMesh* mesh = Crowd::Mesh();
    return mesh ? mesh->Straight(from, to) : NavigationMesh::Walk{from, true};
}
std::optional<Vector3> NearestOnMesh(Vector3 point, float radius)
{
    NavigationMesh* mesh = Crowd::Mesh();
    return mesh ? mesh->Nearest(point, radius) : std::nullopt;
}

// Initializing this constant registers the crowd's step for the navigation phase.
static const bool steps = [] { AddToPhase(Phase::Navigation, Crowd::Step); return true; }();

}
