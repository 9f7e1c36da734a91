#pragma once
#include "engine/picture/Material.h"
#include "engine/picture/Mesh.h"

namespace engine {

// What the graphics card reads of each thing that is drawn.
struct Instance
{
    float rows[3][4] = {{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}};        // of the matrix that places it
    uint32_t tint = 0xFFFFFFFF;                          // its opacity is the share of the glow that is left
    uint16_t firstBone = 0;
    uint8_t leastShade = 0, flat = 0;                    // see "_AOLightClamp" and "_Flat"
    uint8_t open = 0;                                    // how far a crown gives way, from 1 to 255; 0: it has none

    void Place(const Matrix& matrix);
};

struct Sphere { Vector3 center; float radius = 0; };

// Everything out of triangles that stands in the world, in flat lists: what a camera sees is found by running along them.
class Scenery
{
public:
    // Things that share a mesh and a surface are drawn by one call.
    struct Batch
    {
        std::shared_ptr<Mesh> mesh;
        std::shared_ptr<Material> material;              // of water; otherwise empty
        int part = 0;
        bool skinned = false;
        float crown = 0;                 // how much of a tree's width hides what is behind it; 0: it is no tree
        int users = 0;
    };
    // Takes part in drawing while `batch` is not -1.
    struct Thing
    {
        Sphere sphere;
        Vector3 half;                                    // of the box round it
        int batch = -1;
        uint32_t layers = 1;
        bool castsShadow = true;
        bool staysWhole = false;         // never gives way to what stands behind it
    };
    std::vector<Batch> batches;
    std::vector<Thing> things;
    std::vector<Instance> instances;     // of each thing, at the same place
    // Of skinned things, from the mesh to where they are now. The first ones never move: they are those of whatever nobody poses, such as a pack on a back.
    std::vector<Matrix> bones = std::vector<Matrix>(64);

    int AddThing(const std::shared_ptr<Mesh>& mesh, int part, const std::shared_ptr<Material>& material);
    void RemoveThing(int id);
    // A run of matrices for one skeleton; the number of the first.
    int AddBones(size_t count);
    void RemoveBones(int first, size_t count);

private:
    std::vector<int> freeThings;
    std::vector<std::pair<int, size_t>> freeBones;
    int FindBatch(const std::shared_ptr<Mesh>& mesh, int part, const std::shared_ptr<Material>& material);
    void Leave(int batch);
};
Scenery& AllScenery();

// Round a box, after it was placed by a matrix.
Sphere Around(const Box& box, const Matrix& matrix);

}
