/*
 * Compares what solid things look like with where people can walk. SurfaceOf strews points over
 * the drawn triangles between knee and hip height, and CanStand asks for each of them whether the
 * player could get to the ground below it. Solid does this for the shown meshes on the solid layer
 * and fails if too many points of one can be walked into. It all happens within one frame, from
 * where the player stands.
 */
#include "engine/base/Text.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/picture/MeshRenderer.h"
#include "engine/script/Script.h"
#include "game/actors/PlayerController.h"
#include "game/core/settings/Layers.h"

// Checks that people go round things, and that these are as wide as they look.
namespace debug {

static constexpr float Knee = 0.45f, Hip = 1.3f, Step = 0.2f; // metres

// Points of the surface over which one can't step. Leaves don't count.
static std::vector<Vector3> SurfaceOf(const MeshRenderer& thing)
{
    const Mesh& mesh = *thing.GetMesh();
    const Matrix& there = thing.Object().WorldMatrix();
    const float low = thing.Object().Position().y + Knee, high = thing.Object().Position().y + Hip;
    std::vector<Vector3> points;
    for (const std::vector<uint32_t>& part : mesh.parts)
        for (size_t i = 0; i + 2 < part.size(); i += 3)
        {
            // The finish belongs to vertices, so the first corner speaks for the whole triangle. A
            // mesh without any finish has no leaves.
            if (!mesh.finish.empty() && mesh.finish[part[i]].leaf)
                continue;
            const Vector3 a = there.Point(mesh.vertices[part[i]]), b = there.Point(mesh.vertices[part[i + 1]]) - a, c = there.Point(mesh.vertices[part[i + 2]]) - a;
            // If the longer of these two sides is 0.9 m, this gives 5 steps of at most 0.18 m, and
            // 15 points. A triangle smaller than a step still gives its first corner.
            const int steps = int(std::max(Length(b), Length(c)) / Step) + 1;
            for (int u = 0; u < steps; u++)
                for (int v = 0; u + v < steps; v++)
                    if (const Vector3 point = a + b * (float(u) / float(steps)) + c * (float(v) / float(steps)); point.y > low && point.y < high)
                        points.push_back(point);
        }
    return points;
}
static bool CanStand(Vector3 here, Vector3 point)
{
    const RayHit ground = Raycast({point, {0, -1, 0}}, Hip * 2, LayerMask::Of(core::Layers::Ground));
    const std::optional<Vector3> on = ground ? NearestOnMesh(ground.point, Step) : std::nullopt;
    // The mesh must lie right under the point. If its edge is 0.1 m to the side, the thing does
    // keep people out there. The path rules out patches of mesh that nobody can reach, such as one
    // enclosed by the thing.
    return on && Length(Vector3{on->x - point.x, 0, on->z - point.z}) < 0.03f && FindPath(here, *on).status == PathStatus::Complete;
}
static Routine Solid(ScriptWords)
{
    constexpr size_t Least = 20;                         // points
    const Ref<actors::PlayerController> person = actors::PlayerController::Current();
    if (!person)
        throw std::runtime_error("nobody can walk here");
    int things = 0;
    std::vector<std::string> open;
    for (const MeshRenderer* thing : MeshRenderer::Shown())
    {
        const SceneObject& object = thing->Object();
        if (object.Layer() != core::Layers::Solid || !thing->GetMesh())
            continue;
        const std::vector<Vector3> points = SurfaceOf(*thing);
        if (points.size() < Least)
            continue;
        things++;
        // Up to a third may be free: of 30 points, 10 pass and 11 are reported.
        if (const auto free = std::ranges::count_if(points, [&](Vector3 point) { return CanStand(person.Object().Position(), point); }); size_t(free) * 3 > points.size())
            open.push_back(Format("{0}, {1}, at {2:0.0} {3:0.0}", object.Path(), thing->GetMesh()->name, object.Position().x, object.Position().z));
    }
    LogInfo(Format("{0} solid things, {1} of them walked into", things, open.size()));
    if (!open.empty())
        throw std::runtime_error("walked into: " + Join(open, "; "));
    // Nothing here waits, so this is what makes the function a coroutine.
    co_return;
}

static const bool added = (AddScriptStep("solid", Solid), true);

}
