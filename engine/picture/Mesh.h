#pragma once
#include "engine/base/Color.h"
#include "engine/base/Vector.h"
#include "engine/picture/Resource.h"
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace engine {

// How light treats a corner of a mesh, each 0…255.
struct Finish
{
    uint8_t shade = 255;                 // how much of the sky's light reaches it: soft shade, baked once
    uint8_t glow = 0;                    // shines by itself
    uint8_t leaf = 0;                    // lets the sun shine through
    uint8_t depth = 0;                   // of water
    bool operator==(const Finish&) const = default;
};

// A vertex as files and the graphics card hold it.
struct PackedVertex
{
    Vector3 position;
    int8_t normal[4];                    // 127 is 1
    uint32_t color;
    Finish finish;
};

// A joint that parts of a mesh hang on. Parents stand before their children.
struct Bone
{
    std::string name;                    // "arm.l"
    int parent = -1;                     // in the same list
    Matrix bind;                         // from the mesh to this joint, at rest
};

// A shape out of triangles. All of it can be read, also after it was drawn, and changed; call Changed() then.
class Mesh : public Resource
{
public:
    std::string name;

    // ---- one entry a vertex; all but the first may be empty
    std::vector<Vector3> vertices, normals, tangents;
    std::vector<Color> colors;
    std::vector<Vector2> uv, uv2;
    std::vector<Finish> finish;
    std::vector<uint8_t> bones;          // the joint in `skeleton` that carries the vertex

    // Triangles as numbers of vertices, clockwise seen from outside: one list for each material of the renderer.
    std::vector<std::vector<uint32_t>> parts{1};
    // Those that throw its shadow, when it has only one part; empty: all of them.
    std::vector<uint32_t> shadow;
    // Likewise those that are seen from afar.
    std::vector<uint32_t> far;
    std::vector<Bone> skeleton;
    Box bounds;
    // In place of the lists of vertices, for one that is only drawn: that takes half the memory.
    std::vector<PackedVertex> packed;

    size_t TriangleCount() const;
    int FindBone(std::string_view bone) const;           // -1: it has none of that name
    // Round where triangles share a vertex.
    void RecalculateNormals();
    void RecalculateBounds();
    // Takes the triangles of another mesh over, moved by the matrix. `part` of it alone, or all; they go to part `to` of this one.
    void Append(const Mesh& other, const Matrix& matrix, int part = -1, int to = 0);
};

// The finished model of that name, such as "tree"; the same one each time. Empty, with a line in the log, when there is none.
std::shared_ptr<Mesh> FindMesh(const std::string& name);
// The names of all finished models.
std::vector<std::string> MeshNames();
// Where finished models lie: a folder with NAME.mesh files.
void SetMeshFolder(const std::string& folder);

std::vector<PackedVertex> PackVertices(const Mesh& mesh);

// The file form of a mesh: what the game reads in one go.
bool WriteMesh(const Mesh& mesh, const std::string& file);
std::shared_ptr<Mesh> ReadMesh(const std::string& file);

}
