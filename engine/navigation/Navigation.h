#pragma once
#include "engine/navigation/NavigationMesh.h"

// Finds paths on the navigation mesh that is in use, which is that of the surface that was switched on last. Obstacles count where they
// are at this moment. Without a mesh, nothing can be reached.
namespace engine {

// Finds the path from one point to another. Both may be up to a metre beside the mesh, or two metres above or below it.
// `opensGates`: whether the path may lead through gates.
NavigationPath FindPath(Vector3 from, Vector3 to, bool opensGates = true);
// Finds out how far one can walk straight from one point towards another.
NavigationMesh::Walk WalkStraight(Vector3 from, Vector3 to);
// The nearest point on the mesh; nothing when that is more than `radius` metres away.
std::optional<Vector3> NearestOnMesh(Vector3 point, float radius);

}
