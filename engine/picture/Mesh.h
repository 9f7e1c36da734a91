#pragma once
#include "engine/base/Color.h"
#include "engine/base/Vector.h"
#include "engine/picture/Resource.h"
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace engine {

// How a vertex reacts to light, each 0…255.
struct Finish
{
    uint8_t shade = 255;                 // how much light from the sky reaches it, baked into the model
    uint8_t glow = 0;                    // how much it shines by itself
    uint8_t leaf = 0;                    // how much sunlight comes through it
    uint8_t depth = 0;                   // the depth of water
    bool operator==(const Finish&) const = default;
};

// A vertex in the form that files and the graphics card have.
struct PackedVertex
{
    Vector3 position;
    int8_t normal[4];                    // 127 is 1
    uint32_t color;
    Finish finish;
};

// A joint that moves vertices of a mesh. Parents come before their children.
struct Bone
{
    std::string name;                    // "arm.l"
    int parent = -1;                     // index in the same list; -1: none
    Matrix bind;                         // from points of the mesh to points seen from this joint at rest
};

// A shape made of triangles. Everything in it can be read and changed at any time; call Changed() after a change.
class Mesh : public Resource
{
public:
    std::string name;

    // ---- one entry for each vertex; all but `vertices` can be empty
    std::vector<Vector3> vertices, normals, tangents;
    std::vector<Color> colors;
    std::vector<Vector2> uv, uv2;
    std::vector<Finish> finish;
    std::vector<uint8_t> bones;          // the index in `skeleton` of the joint that moves the vertex

    // Triangles, each as three indices of vertices, clockwise seen from outside. There is one list for each material of the renderer.
    std::vector<std::vector<uint32_t>> parts{1};
    // For a mesh with one part: the triangles that cast its shadow; empty: all.
    std::vector<uint32_t> shadow;
    // The same for the triangles that are drawn from afar.
    std::vector<uint32_t> far;
    std::vector<Bone> skeleton;
    Box bounds;
    // Replaces the lists of vertices in a mesh that is only drawn, which halves its memory.
    std::vector<PackedVertex> packed;

    size_t TriangleCount() const;
    int FindBone(std::string_view bone) const;           // -1: there is none of that name
    // Calculates the normals. Surfaces look round where triangles share a vertex.
    void RecalculateNormals();
    void RecalculateBounds();
    // Adds the triangles of another mesh, transformed by the matrix, to part `to` of this one: those of its part `part`, or with -1 all.
    void Append(const Mesh& other, const Matrix& matrix, int part = -1, int to = 0);
};

// The model of that name, such as "tree". It is kept for the next call. A null pointer, with an error in the log, when there is none.
std::shared_ptr<Mesh> FindMesh(const std::string& name);
// The names of all models.
std::vector<std::string> MeshNames();
// Sets the folder with the models, as NAME.mesh files.
void SetMeshFolder(const std::string& folder);

std::vector<PackedVertex> PackVertices(const Mesh& mesh);

// Write and read a NAME.mesh file. They give false and a null pointer when that fails.
bool WriteMesh(const Mesh& mesh, const std::string& file);
std::shared_ptr<Mesh> ReadMesh(const std::string& file);

}
