#pragma once
#include "engine/base/Vector.h"
#include <recastnavigation/DetourCommon.h>
#include <recastnavigation/DetourNavMeshQuery.h>
#include <vector>

// What the .cpp files in this folder share: constants and functions for the navigation library.
namespace engine {

constexpr int LongestPath = 255;                         // polygons; the library's agents take no more
inline constexpr Vector3 SnapReach{1, 2, 1};             // metres that the ends of a path may be away from the mesh
inline constexpr unsigned short OpenFlag = 1, GateFlag = 2; // flags of polygons
inline const dtQueryFilter Everywhere;                   // for those who open gates: all polygons, at the same cost
inline const dtQueryFilter OutsideGates = [] {
    dtQueryFilter filter;
    filter.setExcludeFlags(GateFlag);
    return filter;
}();
inline const dtQueryFilter& GroundOf(bool opensGates) { return opensGates ? Everywhere : OutsideGates; }
inline Vector3 From(const float* v) { return {v[0], v[1], v[2]}; }

// The polygon that is nearest to a point, and in `on` the point on it. 0 when there is none within `reach`, which is measured along each axis.
dtPolyRef NearestPolygon(const dtNavMeshQuery& query, Vector3 point, Vector3 reach, Vector3& on);
// Finds the polygons of a way. When `end` can't be reached, it becomes the nearest point that can, or without `opensGates` the place before the gate on the way.
struct Way { dtStatus found; int count; };
Way FindWay(const dtNavMeshQuery& query, dtPolyRef first, dtPolyRef last, Vector3 start, Vector3& end, bool opensGates, dtPolyRef* polygons);
std::vector<Vector3> Corners(const dtNavMeshQuery& query, Vector3 start, Vector3 end, const dtPolyRef* polygons, int count);

}
