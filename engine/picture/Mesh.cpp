/*
 * Works on meshes whose normals, colours and other lists run parallel to the vertices, while each
 * part lists vertex indices, three to a triangle. Append joins another mesh to this one,
 * PackVertices makes the compact form of the vertices, and the Recalculate methods derive normals
 * and bounds from the positions. A list may be empty, in which case defaults stand in for it.
 */
#include "engine/picture/Mesh.h"
#include "engine/base/Log.h"

namespace engine {

size_t Mesh::TriangleCount() const
{
    size_t corners = 0;
    for (const auto& part : parts) corners += part.size();
    return corners / 3;
}

int Mesh::FindBone(std::string_view bone) const
{
    for (size_t i = 0; i < skeleton.size(); i++)
        if (skeleton[i].name == bone) return int(i);
    return -1;
}

void Mesh::RecalculateNormals()
{
    normals.assign(vertices.size(), {});
    for (const auto& part : parts)
        for (size_t i = 0; i + 2 < part.size(); i += 3)
        {
            // The cross product is left at its full length, twice the area of the triangle, so
            // large triangles count for more where several share a vertex. One with short sides of
            // 2 and 3 at a right angle adds a length of 6, one with sides of 1 and 1 adds 1.
            Vector3 a = vertices[part[i]], face = Cross(vertices[part[i + 1]] - a, vertices[part[i + 2]] - a);
            for (size_t k = 0; k < 3; k++) normals[part[i + k]] += face;
        }
    for (Vector3& normal : normals)
    {
        float length = Length(normal);                   // not Normalized(), which gives zero for the short normals of tiny triangles
        normal = length > 0 ? normal / length : Vector3{0, 1, 0};
    }
}

void Mesh::RecalculateBounds()
{
    if (vertices.empty())
    {
        bounds = {};
        return;
    }
    // Starts from a real vertex, because starting from zero would pull the origin into the box.
    Vector3 low = vertices[0], high = low;
    for (Vector3 v : vertices)
    {
        low = {std::min(low.x, v.x), std::min(low.y, v.y), std::min(low.z, v.z)};
        high = {std::max(high.x, v.x), std::max(high.y, v.y), std::max(high.z, v.z)};
    }
    bounds = Box::Between(low, high);
}

std::vector<PackedVertex> PackVertices(const Mesh& mesh)
{
    std::vector<PackedVertex> packed(mesh.vertices.size());
    for (size_t i = 0; i < packed.size(); i++)
    {
        // Maps -1…1 to -127…127, so 0.5 becomes 63.5 and is rounded to 64. Normals must have a
        // length of about 1, or they don't fit into int8_t.
        Vector3 n = i < mesh.normals.size() ? mesh.normals[i] * 127 : Vector3{0, 127, 0};
        packed[i] = {mesh.vertices[i], {int8_t(std::lround(n.x)), int8_t(std::lround(n.y)), int8_t(std::lround(n.z)), 0},
                     i < mesh.colors.size() ? Packed(mesh.colors[i]) : 0xFFFFFFFF, i < mesh.finish.size() ? mesh.finish[i] : Finish{}};
    }
    return packed;
}

// Appends one list of vertices. When only one of the meshes has that list, the other's part is filled with `missing`.
template<class T> static void AppendList(std::vector<T>& to, const std::vector<T>& from, size_t had, size_t comes, T missing)
{
    if (to.empty() && from.empty()) return;
    // First fills up this mesh's share, then the other's after the insertion. With 4 vertices
    // here, 3 to come and colours only in the other mesh, the list gets 4 fillers and then the 3
    // colours.
    to.resize(had, missing);
    to.insert(to.end(), from.begin(), from.end());
    to.resize(had + comes, missing);
}

void Mesh::Append(const Mesh& other, const Matrix& matrix, int part, int to)
{
    // Taken before anything grows, since `had` is both the length to fill up to and the offset for
    // the new indices.
    size_t had = vertices.size(), comes = other.vertices.size();
    AppendList(normals, other.normals, had, comes, {0, 1, 0});
    AppendList(tangents, other.tangents, had, comes, {});
    AppendList(colors, other.colors, had, comes, {});
    AppendList(uv, other.uv, had, comes, {});
    AppendList(uv2, other.uv2, had, comes, {});
    AppendList(finish, other.finish, had, comes, {});
    AppendList(bones, other.bones, had, comes, uint8_t(0));
    vertices.reserve(had + comes);
    for (Vector3 v : other.vertices) vertices.push_back(matrix.Point(v));

    // Normals need the inverse matrix, so that they stay at right angles to their triangles when it stretches them.
    Matrix back = Inverse(matrix);
    // With a stretch of 2 along x, a normal along (1, 1, 0) turns towards (0.5, 1, 0), away from
    // the stretch.
    auto turned = [&](Vector3 n) {
        const float* m = back.m;
        return Normalized(Vector3{m[0] * n.x + m[1] * n.y + m[2] * n.z, m[4] * n.x + m[5] * n.y + m[6] * n.z, m[8] * n.x + m[9] * n.y + m[10] * n.z});
    };
    // Only normals that came from the other mesh are turned; fillers keep pointing up. Tangents
    // lie in the surface, so the matrix itself is right for them.
    for (size_t i = had; i < normals.size() && i - had < other.normals.size(); i++) normals[i] = turned(normals[i]);
    for (size_t i = had; i < tangents.size() && i - had < other.tangents.size(); i++) tangents[i] = Normalized(matrix.Direction(tangents[i]));

    // Negative when the matrix mirrors: a scale of -1 along x gives -1. Corners 0, 1, 2 are then
    // added as 0, 2, 1, or the triangles would face the wrong way.
    bool mirrored = Dot(Cross(matrix.Direction({1, 0, 0}), matrix.Direction({0, 1, 0})), matrix.Direction({0, 0, 1})) < 0;
    if (parts.size() <= size_t(to)) parts.resize(size_t(to) + 1);
    std::vector<uint32_t>& corners = parts[size_t(to)];
    // A negative `part` takes all parts, and they all end up in the single part `to`. The vertices
    // have been added in full even if only one part is taken.
    for (size_t p = 0; p < other.parts.size(); p++)
        if (part < 0 || size_t(part) == p)
            for (size_t i = 0; i + 2 < other.parts[p].size(); i += 3)
            {
                const uint32_t* t = &other.parts[p][i];
                uint32_t first = uint32_t(had);
                corners.insert(corners.end(), {first + t[0], first + t[mirrored ? 2 : 1], first + t[mirrored ? 1 : 2]});
            }
    // Bone indices were copied as they are, so if both meshes have bones, their skeletons must
    // list them in the same order.
    if (skeleton.empty()) skeleton = other.skeleton;
    RecalculateBounds();
    Changed();
}

}
