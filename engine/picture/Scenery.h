#pragma once
#include "engine/picture/Material.h"
#include "engine/picture/Mesh.h"

namespace engine {

// What the graphics card gets about each thing that is drawn.
struct Instance
{
    float rows[3][4] = {{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}};        // rows of the matrix that transforms it
    uint32_t tint = 0xFFFFFFFF;                          // its opacity is the strength of what shines by itself
    uint16_t firstBone = 0;
    uint8_t leastShade = 0, flat = 0;                    // see "_AOLightClamp" and "_Flat"
    uint8_t open = 0;                                    // how transparent a tree is now, from 1 to 255; 0: it is no tree, or hides nobody

    void Place(const Matrix& matrix);
};

struct Sphere { Vector3 center; float radius = 0; };

// All meshes in the world, in simple lists, so that those that a camera sees can be found quickly.
class Scenery
{
public:
    // Things with the same mesh and surface, which are drawn by one call.
    struct Batch
    {
        std::shared_ptr<Mesh> mesh;
        std::shared_ptr<Material> material;              // only for water
        int part = 0;
        bool skinned = false;
        float crown = 0;                 // the share of a tree's width that hides what is behind it; 0: it is no tree
        int users = 0;
    };
    // A part of a mesh that is somewhere in the world. With a batch of -1, this entry is free.
    struct Thing
    {
        Sphere sphere;
        Vector3 half;                                    // half the size of the box round it
        int batch = -1;
        uint32_t layers = 1;
        bool castsShadow = true;
        bool staysWhole = false;         // never becomes transparent for what is behind it
    };
    std::vector<Batch> batches;
    std::vector<Thing> things;
    std::vector<Instance> instances;     // one for each thing, at the same index
    // Matrices of the joints of skinned things, from their rest to their present pose. The first 64 never change: they are for meshes that nothing animates.
    std::vector<Matrix> bones = std::vector<Matrix>(64);

    int AddThing(const std::shared_ptr<Mesh>& mesh, int part, const std::shared_ptr<Material>& material);
    void RemoveThing(int id);
    // Reserves matrices for one skeleton, and returns the index of the first.
    int AddBones(size_t count);
    void RemoveBones(int first, size_t count);

private:
    std::vector<int> freeThings;
    std::vector<std::pair<int, size_t>> freeBones;
    int FindBatch(const std::shared_ptr<Mesh>& mesh, int part, const std::shared_ptr<Material>& material);
    void Leave(int batch);
};
Scenery& AllScenery();

// The sphere round a box that is transformed by a matrix.
Sphere Around(const Box& box, const Matrix& matrix);

}
