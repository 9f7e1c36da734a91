#pragma once
#include "engine/base/Vector.h"
#include <recastnavigation/DetourCommon.h>
#include <recastnavigation/DetourNavMeshQuery.h>
#include <vector>

// What this folder's .cpp files share on the library's side.
namespace engine {

constexpr int LongestPath = 256;                         // polygons
inline constexpr Vector3 SnapReach{1, 2, 1};             // how far from the mesh the ends of a path may be
inline constexpr unsigned short OpenFlag = 1, GateFlag = 2; // of polygons
inline const dtQueryFilter Everywhere;                   // every polygon can be walked on, at the same cost
inline const dtQueryFilter OutsideGates = [] {
    dtQueryFilter filter;
    filter.setExcludeFlags(GateFlag);
    return filter;
}();
inline const dtQueryFilter& GroundOf(bool opensGates) { return opensGates ? Everywhere : OutsideGates; }
inline Vector3 From(const float* v) { return {v[0], v[1], v[2]}; }

// None when the mesh is farther than `reach` along each axis.
dtPolyRef NearestPolygon(const dtNavMeshQuery& query, Vector3 point, Vector3 reach, Vector3& on);
// The polygons of a way, and where it ends: at the nearest point to `end` when it doesn't lead there, and for whom gates stay shut before the gate.
struct Way { dtStatus found; int count; };
Way FindWay(const dtNavMeshQuery& query, dtPolyRef first, dtPolyRef last, Vector3 start, Vector3& end, bool opensGates, dtPolyRef* polygons);
std::vector<Vector3> Corners(const dtNavMeshQuery& query, Vector3 start, Vector3 end, const dtPolyRef* polygons, int count);

}
