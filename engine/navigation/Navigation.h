#pragma once
#include "engine/navigation/NavigationMesh.h"

// Questions to the mesh that everybody walks on: that of the surface which was switched on last. They see every obstacle as it
// is now. Without a mesh nothing can be reached.
namespace engine {

// The path from one point to another, for somebody who opens gates or doesn't. An end may lie a little off the mesh.
NavigationPath FindPath(Vector3 from, Vector3 to, bool opensGates = true);
// Walks straight from one point towards another, and gives the point where that ends.
NavigationMesh::Walk WalkStraight(Vector3 from, Vector3 to);
// The nearest point where one can stand.
std::optional<Vector3> NearestOnMesh(Vector3 point, float radius);

}
