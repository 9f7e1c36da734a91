#pragma once
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationSurface.h"

namespace engine {

// All agents on the mesh in use. For this folder's own files.
class Crowd
{
public:
    static void Add(NavigationSurface& surface);
    static void Remove(NavigationSurface& surface);
    // Another mesh is in use, or the same one built anew.
    static void MeshChanged();
    static void Add(NavigationObstacle& obstacle);
    static void Remove(NavigationObstacle& obstacle);
    static void ObstaclesChanged();
    // Where obstacles stand now.
    static std::vector<Block> Blocks();
    // The mesh in use, with all obstacles where they are now; none without a surface.
    static NavigationMesh* Mesh();

    static void Add(NavigationAgent& agent);
    static void Remove(NavigationAgent& agent);
    // The library's agent; none off the mesh.
    static dtCrowdAgent* Walker(const NavigationAgent& agent);
    static void FindWay(NavigationAgent& agent);
    static void ParamsChanged(NavigationAgent& agent);
    // Puts it on the mesh near a point, without a path; false when there is none near.
    static bool PutAt(NavigationAgent& agent, Vector3 point, Vector3 reach);
    static void Step();

private:
    static NavigationMesh* InUse();
    static void Join(NavigationAgent& agent);
    static void NoteArrival(NavigationAgent& agent, dtCrowdAgent& walker);
    static const std::vector<std::pair<Vector3, Vector3>>& EdgesAround(NavigationAgent& agent, const dtCrowdAgent& walker, float room);
    static void KeepClear(NavigationAgent& agent, dtCrowdAgent& walker, float seconds);
    static void KeepOut(const NavigationAgent& agent, dtCrowdAgent& walker, float seconds);
    static void Follow(NavigationAgent& agent, float seconds);
};

}
