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

// Who walks on a mesh, and how finely it is measured. In metres and degrees.
struct WalkerSize
{
    float radius = 0.35f, height = 1.8f, climb = 0.4f, slope = 45, cell = 0.1f;
};

// A space that nobody can stand in: an outline seen from above, and from where to where it reaches upwards. A gate lets those through for whom it opens.
struct Block
{
    std::vector<Vector3> outline;                        // convex
    float low = 0, high = 0;
    bool isGate = false;
    // The least that holds all the points.
    static Block Around(std::span<const Vector3> points);
    bool operator==(const Block&) const = default;
};

enum class PathStatus
{
    Complete,
    Partial,                                             // it ends at the nearest point that can be reached
    Invalid                                              // no path at all: one of the ends is off the mesh
};
struct NavigationPath
{
    PathStatus status = PathStatus::Invalid;
    std::vector<Vector3> corners;                        // with both ends; empty when it is invalid
    float Length() const;
};

// The places where one can walk, made of squares that are built one by one. Knows nothing of objects.
class NavigationMesh
{
public:
    // Three corners a triangle, clockwise seen from outside. Blocks are solid: their insides can't be walked in.
    // On things one stands only as high as one steps up from the ground. Ground that is too large is an error.
    NavigationMesh(const WalkerSize& size, std::vector<Vector3> ground, std::vector<Block> solids, const std::vector<Vector3>& things = {});
    ~NavigationMesh();
    NavigationMesh(const NavigationMesh&) = delete;

    // ---- building
    int TileCount() const { return int(tiles.size()); }
    // Measures a square. Different ones can be measured on different threads.
    void Measure(int tile);
    // Puts a measured square into use, and says what of it couldn't be built; on the main thread.
    void Insert(int tile);
    void BuildAll();
    // What stands in the way for now. Squares that it changes are built again; true when there are any.
    bool SetObstacles(std::vector<Block> blocks);

    // ---- questions
    // The point on the mesh that is nearest, at most `radius` away.
    std::optional<Vector3> Nearest(Vector3 point, float radius) const;
    // `opensGates`: of whoever is to walk there.
    NavigationPath FindPath(Vector3 from, Vector3 to, bool opensGates = true) const;
    // Walks straight ahead; gives the point where that ends, and whether something was in the way.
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
    std::vector<Vector3> triangles;                      // those of the ground first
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
