#pragma once
#include "engine/base/Vector.h"
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <vector>

class dtNavMesh;
class dtNavMeshQuery;

namespace engine {

// For whom a mesh is made: his radius and height, how high he can step up, and how steep he can walk. `cell` is the precision. In metres and degrees.
struct WalkerSize
{
    float radius = 0.35f, height = 1.8f, climb = 0.4f, slope = 45, cell = 0.1f;
};

// A space in which nobody can stand: its outline seen from above, and the heights of its lower and upper end. Those who open gates can walk through a gate.
struct Block
{
    std::vector<Vector3> outline;                        // convex
    float low = 0, high = 0;
    bool isGate = false;
    // The smallest block that contains all the points.
    static Block Around(std::span<const Vector3> points);
    bool operator==(const Block&) const = default;
};

enum class PathStatus
{
    Complete,
    Partial,                                             // the end can't be reached: the path leads to the nearest point that can
    Invalid                                              // there is no path, since one of the ends isn't on the mesh
};
struct NavigationPath
{
    PathStatus status = PathStatus::Invalid;
    std::vector<Vector3> corners;                        // from start to end, with both; empty when it is invalid
    float Length() const;
};

// The area in which one can walk. It consists of square tiles that are built one by one. It doesn't know about scene objects; see NavigationSurface for them.
class NavigationMesh
{
public:
    // `ground` and `things` are triangles, three corners for each, clockwise seen from outside. Nobody can walk inside of `solids`.
    // One can only stand on things that are low enough to step onto from the ground. Throws when the ground is too large.
    NavigationMesh(const WalkerSize& size, std::vector<Vector3> ground, std::vector<Block> solids, const std::vector<Vector3>& things = {});
    ~NavigationMesh();
    NavigationMesh(const NavigationMesh&) = delete;

    // ---- building
    int TileCount() const { return int(tiles.size()); }
    // Calculates a tile. Different tiles can be done on different threads.
    void Measure(int tile);
    // Adds a calculated tile to the mesh, and logs what went wrong in it. Main thread only.
    void Insert(int tile);
    void BuildAll();
    // Sets all obstacles, which can change at any time. Builds the tiles again that this changes; false when there are none.
    bool SetObstacles(std::vector<Block> blocks);

    // ---- questions
    // The nearest point on the mesh, at most `radius` metres away.
    std::optional<Vector3> Nearest(Vector3 point, float radius) const;
    // `opensGates`: whether the path may lead through gates.
    NavigationPath FindPath(Vector3 from, Vector3 to, bool opensGates = true) const;
    // How far one can walk straight towards a point, and whether something is in the way.
    struct Walk { Vector3 point; bool blocked; };
    Walk Straight(Vector3 from, Vector3 to) const;

    const WalkerSize& Size() const { return size; }
    dtNavMesh& Library() const { return *mesh; }
    dtNavMeshQuery& Query() const { return *query; }

private:
    struct Tile;
    float Reach() const;
    void Voxelize(Tile& tile) const;
    void Carve(Tile& tile) const;

    WalkerSize size;
    std::vector<Vector3> triangles;                      // corners of all triangles, those of the ground first
    size_t groundCorners;
    std::vector<Block> solids, obstacles;
    std::vector<std::unique_ptr<Tile>> tiles;
    Vector3 origin, top;
    int columns = 0;
    struct Free { void operator()(dtNavMesh* mesh) const; void operator()(dtNavMeshQuery* query) const; };
    std::unique_ptr<dtNavMesh, Free> mesh;
    std::unique_ptr<dtNavMeshQuery, Free> query;
};

}
