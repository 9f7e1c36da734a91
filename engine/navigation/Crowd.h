#pragma once
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationSurface.h"

struct dtCrowdAgentParams;

namespace engine {

// All agents, and the mesh that is in use. Only for the files in this folder.
class Crowd
{
public:
    static void Add(NavigationSurface& surface);
    static void Remove(NavigationSurface& surface);
    // To call when another mesh is in use, or the same one was built again.
    static void MeshChanged();
    static void Add(NavigationObstacle& obstacle);
    static void Remove(NavigationObstacle& obstacle);
    static void ObstaclesChanged();
    // The spaces of all obstacles at this moment.
    static std::vector<Block> Blocks();
    // The mesh in use, updated with all obstacles; a null pointer when no surface is switched on.
    static NavigationMesh* Mesh();

    static void Add(NavigationAgent& agent);
    static void Remove(NavigationAgent& agent);
    // The agent of the navigation library; a null pointer when the agent isn't on the mesh.
    static dtCrowdAgent* Walker(const NavigationAgent& agent);
    static void FindWay(NavigationAgent& agent);
    static void ParamsChanged(NavigationAgent& agent);
    // Puts the agent on the mesh at the nearest place to a point, without a path. False when the mesh is farther than `reach`.
    static bool PutAt(NavigationAgent& agent, Vector3 point, Vector3 reach);
    static void Step();

private:
    static NavigationMesh* InUse();
    static dtCrowdAgentParams ParamsOf(NavigationAgent& agent);
    // Puts the agent on the mesh, or takes it off when that is farther than `reach`, and finds its way again, unless it has arrived.
    static void Join(NavigationAgent& agent, Vector3 point, Vector3 reach);
    static void NoteArrival(NavigationAgent& agent, dtCrowdAgent& walker);
    static const std::vector<std::pair<Vector3, Vector3>>& EdgesAround(NavigationAgent& agent, const dtCrowdAgent& walker, float room);
    static void KeepClear(NavigationAgent& agent, dtCrowdAgent& walker, float seconds);
    static void KeepOut(const NavigationAgent& agent, dtCrowdAgent& walker, float seconds);
    static void Follow(NavigationAgent& agent, float seconds);
};

}
