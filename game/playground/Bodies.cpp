/*
 * Gives a scene its ground, its ways and bodies that move on them. Hills makes its mesh and
 * collider when it is created, so they exist when Ways builds the navigation surface at its start;
 * Ways then raises OnReady, for which the Walkers wait. Gate, LetGo and Rain work on their own,
 * driven by triggers, calls and time.
 */
#include "game/playground/Bodies.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Ragdoll.h"
#include "engine/physics/Rigidbody.h"
#include "engine/picture/MeshRenderer.h"

namespace playground {

void Hills::Created()
{
    constexpr int cells = 40;
    Ref<MeshRenderer> renderer = Object().Get<MeshRenderer>();
    Mesh& mesh = (renderer ? *renderer : Object().Add<MeshRenderer>()).OwnMesh();
    for (int z = 0; z <= cells; z++)
        for (int x = 0; x <= cells; x++)
        {
            // 40 cells need 41 points on each side, hence `<=` in the loops. With a _size of 40, x
            // and z run from -20 to 20.
            Vector3 place{(float(x) / cells - 0.5f) * _size, 0, (float(z) / cells - 0.5f) * _size};
            // The last factor is 0 up to a quarter of _size from the middle and 1 from half of it:
            // with 40, level within 10 and full hills from 20 on.
            place.y = std::sin(place.x * 0.35f) * std::sin(place.z * 0.3f) * _height * Clamp01(Length(place) / _size * 4 - 1); // level in the middle
            mesh.vertices.push_back(place);
            mesh.colors.push_back(Lerp(Color{0.36f, 0.45f, 0.2f}, Color{0.5f, 0.5f, 0.28f}, place.y / _height + 0.5f));
        }
    for (uint32_t z = 0; z < cells; z++)
        for (uint32_t x = 0; x < cells; x++)
        {
            // The corners of one cell: a and b in this row, c and d in the next. A row has 41
            // points, so the cell x = 0, z = 1 has 41, 42, 82 and 83. Both triangles turn the same
            // way round, so they face the same side.
            uint32_t a = z * (cells + 1) + x, b = a + 1, c = a + cells + 1, d = c + 1;
            mesh.parts[0].insert(mesh.parts[0].end(), {a, c, b, b, c, d});
        }
    mesh.RecalculateNormals();
    mesh.RecalculateBounds();
    mesh.Changed();
    // Comes last, so the collider gets the finished mesh.
    Object().Add<MeshCollider>().SetMesh(mesh);
}

Routine Ways::Build()
{
    Ref<NavigationSurface> surface = Object().Get<NavigationSurface>();
    // OnReady has to wait for the end of the build, or Walkers would look for paths on an
    // unfinished surface.
    co_await surface->Build();
    OnReady.Raise();
}

void Gate::TriggerEnter(Collider& who)
{
    // Only agents are counted, since `||` stops before `guests++` for anybody else. The first
    // agent finds 0 and opens the gate; later ones are counted and return.
    if (!who.Object().Get<NavigationAgent>() || guests++)
        return;
    // True when the visitor stands on the side to which Forward points: with the gate at 0,
    // Forward along z and the visitor at z = 2, the product is -2.
    bool fromBehind = Dot(Object().Position() - who.Object().Position(), Object().Forward()) < 0;
    Swing(fromBehind ? _openAngle : -_openAngle);
    LogInfo("The gate opens for " + who.Object().Name());
    OnSwing.Raise(true);
}
void Gate::TriggerExit(Collider& who)
{
    // The counterpart of TriggerEnter: the gate closes only when the count is back at 0.
    if (!who.Object().Get<NavigationAgent>() || --guests)
        return;
    Swing(0);
    OnSwing.Raise(false);
}
void Gate::Swing(float angle)
{
    // Angles can come back as 0 to 360. A leaf at -100 then reads 260 and is turned into -100
    // again, so it closes over 100 degrees and not the long way round.
    Vector3 now = _leaf->LocalAngles();
    if (now.y > 180)
        now.y -= 360;
    Animate(_leaf, &SceneObject::SetLocalAngles, now, {0, angle, 0}, _seconds);
}

void Walker::Started()
{
    agent = Object().Get<NavigationAgent>();
    if (Ref<Ways> ways = Find<Ways>())
        ways->OnReady.Add(this, &Walker::Begin);
}
Routine Walker::Walk()
{
    while (!_points.empty())
    {
        agent->SetDestination(_points[next]);
        // The wait ends when the path is gone, whatever the reason, so the status is checked
        // afterwards. A point out of reach is logged, and the walk goes on to the next.
        co_await Until([this] { return !agent->HasPath(); });
        if (agent->Status() != PathStatus::Complete)
            LogWarning(Object().Name() + " can't get there");
        next = (next + 1) % _points.size();
        if (!next)
            rounds++;
        co_await Seconds(0.5f);
    }
}

void LetGo(SceneObject& body, Vector3 speed)
{
    // The Animator is stopped first, or it would go on posing the limbs against the physics.
    if (Ref<Animator> animator = body.Get<Animator>())
        animator->SetEnabled(false);
    const std::vector<Ref<Rigidbody>>& limbs = body.Get<Ragdoll>()->Limbs();
    for (const Ref<Rigidbody>& limb : limbs)
    {
        limb.Object().Get<Collider>()->SetEnabled(true);
        limb->SetKinematic(false);
    }
    // A second loop, so that no limb gets its speed while others are still held.
    for (const Ref<Rigidbody>& limb : limbs)
        limb->SetVelocity(speed);
}

Routine Rain::Fall()
{
    for (int i = 0; i < _count; i++)
    {
        // Each copy is turned differently, the fourth for example by 75 and 120 degrees, so they
        // don't all land alike.
        Copy(_drop, &Object(), Object().Position(), Rotation(i * 25.f, i * 40.f, 0));
        co_await Seconds(_secondsEach);
    }
}

COMPONENT(Hills, _size, _height)
COMPONENT(Ways)
COMPONENT(Gate, _leaf, _openAngle, _seconds)
COMPONENT(Walker, _points)
COMPONENT(Fainter, _seconds, _speed)
COMPONENT(Rain, _drop, _count, _secondsEach)

}
