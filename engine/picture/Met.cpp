#include "engine/picture/Met.h"
#include "engine/object/SceneObject.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/MeshRenderer.h"
#include <limits>

namespace engine {

static constexpr float Never = std::numeric_limits<float>::infinity();

static float WhereMet(const Ray& look, Vector3 a, Vector3 b, Vector3 c)
{
    const Vector3 ab = b - a, ac = c - a, across = Cross(look.direction, ac), from = look.origin - a, over = Cross(from, ab);
    const float scale = Dot(ab, across);
    if (scale == 0)
        return Never;
    const float toB = Dot(from, across) / scale, toC = Dot(look.direction, over) / scale, far = Dot(ac, over) / scale;
    return std::min({toB, toC, 1 - toB - toC, far}) >= 0 ? far : Never;
}
float WhereMet(const Ray& look, const MeshRenderer& drawn)
{
    const Box room = drawn.Bounds();
    const Vector3 near = look.At(Dot(room.center - look.origin, look.direction));
    if (!drawn.GetMesh() || Distance(near, room.center) > Length(room.extents))
        return Never;
    const Matrix inside = drawn.Object().FromWorld();
    const Ray local{inside.Point(look.origin), inside.Direction(look.direction)};
    const Mesh& mesh = *drawn.GetMesh();
    float nearest = Never;
    for (const std::vector<uint32_t>& part : mesh.parts)
        for (size_t i = 0; i + 2 < part.size(); i += 3)
            nearest = std::min(nearest, WhereMet(local, mesh.vertices[part[i]], mesh.vertices[part[i + 1]], mesh.vertices[part[i + 2]]));
    return nearest;
}

}
