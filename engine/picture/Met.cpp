/*
 * Finds how far along a ray the nearest triangle of a drawn mesh lies. The public WhereMet first
 * compares the ray with the bounds, then brings it into the space of the mesh and tries each
 * triangle there, which spares taking the vertices to the world. For a body, PosedVertices
 * supplies the vertices as its joints have moved them.
 */
#include "engine/picture/Met.h"
#include "engine/object/SceneObject.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/SkinnedRenderer.h"
#include <limits>

namespace engine {

static constexpr float Never = std::numeric_limits<float>::infinity();

static float WhereMet(const Ray& look, Vector3 a, Vector3 b, Vector3 c)
{
    const Vector3 ab = b - a, ac = c - a, across = Cross(look.direction, ac), from = look.origin - a, over = Cross(from, ab);
    const float scale = Dot(ab, across);
    // The ray runs parallel to the triangle's plane, or the triangle has no area.
    if (scale == 0)
        return Never;
    // toB and toC are the weights of b and c at the point met, far is the distance in lengths of
    // the direction. For a (0, 0, 0), b (1, 0, 0), c (0, 1, 0) and a ray from (0.25, 0.25, -2)
    // along z, they are 0.25, 0.25 and 2.
    const float toB = Dot(from, across) / scale, toC = Dot(look.direction, over) / scale, far = Dot(ac, over) / scale;
    return std::min({toB, toC, 1 - toB - toC, far}) >= 0 ? far : Never;
}
// Where a body's joints have taken them; none: it has none.
static std::vector<Vector3> PosedVertices(const MeshRenderer& drawn)
{
    auto* body = dynamic_cast<const SkinnedRenderer*>(&drawn);
    const Mesh& mesh = *drawn.GetMesh();
    // The sizes must match, or the indices below could leave the lists; the caller then takes the
    // vertices at rest.
    if (!body || body->Pose().size() != mesh.skeleton.size() || mesh.bones.size() != mesh.vertices.size())
        return {};
    std::vector<Matrix> moved;
    for (size_t i = 0; i < mesh.skeleton.size(); i++)
        moved.push_back(body->Pose()[i] * mesh.skeleton[i].bind);
    std::vector<Vector3> posed;
    for (size_t i = 0; i < mesh.vertices.size(); i++)
        posed.push_back(moved[mesh.bones[i]].Point(mesh.vertices[i]));
    return posed;
}
float WhereMet(const Ray& look, const MeshRenderer& drawn)
{
    if (!drawn.GetMesh())
        return Never;
    const Mesh& mesh = *drawn.GetMesh();
    const std::vector<Vector3> posed = PosedVertices(drawn);
    const std::vector<Vector3>& vertices = posed.empty() ? mesh.vertices : posed;
    const Box room = drawn.Bounds();
    // The point of the ray's line nearest to the middle, for a direction of length 1.
    const Vector3 near = look.At(Dot(room.center - look.origin, look.direction));
    if (posed.empty() && Distance(near, room.center) > Length(room.extents)) // a fallen body lies beside its bounds
        return Never;
    const Matrix inside = drawn.Object().FromWorld();
    const Ray local{inside.Point(look.origin), inside.Direction(look.direction)};
    float nearest = Never;
    for (const std::vector<uint32_t>& part : mesh.parts)
        for (size_t i = 0; i + 2 < part.size(); i += 3)
            nearest = std::min(nearest, WhereMet(local, vertices[part[i]], vertices[part[i + 1]], vertices[part[i + 2]]));
    return nearest;
}

}
