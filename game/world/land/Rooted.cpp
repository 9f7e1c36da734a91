#include "game/world/land/Rooted.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/object/Content.h"
#include "engine/physics/Physics.h"
#include "engine/picture/MeshRenderer.h"
#include "game/core/CurrentGame.h"
#include "game/core/tools/Tools.h"
#include "game/world/Grounded.h"
#include "game/world/land/PrefabScatterer.h"
#include "game/world/land/TerrainGenerator.h"

namespace world {

// Templates that all wild places use.
static const bool added = (AddKit("/wilds/plants"), true);

COMPONENT(Rooted, _meshes, _size, _shade, _sink, _lies, _isBroad)
COMPONENT(GroundShade)
COMPONENT(Grove, _members)

// Random numbers that only depend on the place. SharedRandom is kept for what needs a free place.
static Random DiceOf(Vector3 place) { return Random(FloorToInt(place.x * 16) * 7919 + FloorToInt(place.z * 16)); }

void Rooted::OnPop(core::PoolableObject& po)
{
    IPoolable::OnPop(po);
    Root();
}
// Lays a long thing down so that both of its ends touch the ground, also across the edge of a bank.
void Rooted::Lie(const RayHit& middle, float turn)
{
    Object().SetRotation(FromTo({0, 1, 0}, middle.normal) * Rotation(0, turn, 0));
    const Ref<MeshRenderer> renderer = Object().Get<MeshRenderer>();
    if (!renderer || !renderer->GetMesh())
        return;
    const Box& room = renderer->GetMesh()->bounds;
    const bool isAcross = room.extents.x > room.extents.z;
    const Vector3 half = Rotation(0, turn, 0) * (isAcross ? Vector3{room.extents.x, 0, 0} : Vector3{0, 0, room.extents.z}) * Object().LocalScale().x;
    const RayHit one = GroundBelow(middle.point + half), other = GroundBelow(middle.point - half);
    if (!one || !other)
        return;
    const Vector3 along = Normalized(one.point - other.point), up = Normalized(middle.normal - along * Dot(middle.normal, along));
    Object().SetRotation(LookRotation(isAcross ? Cross(along, up) : along, up));
    Object().SetPosition({middle.point.x, (one.point.y + other.point.y) / 2 - _sink, middle.point.z});
}
void Rooted::Root()
{
    Vector3 place = Object().Position();
    Random dice = DiceOf(place);
    if (Ref<MeshRenderer> renderer = Object().Get<MeshRenderer>(); renderer && !_meshes.empty())
        renderer->SetMesh(core::Tools::GetRandomElement(_meshes, dice));
    if (_isBroad)
        Widen();
    float size = dice.Range(_size.x, _size.y), turn = dice.Range(0.0f, 360.0f);
    Object().SetLocalScale(Vector3{1, 1, 1} * size);
    if (const RayHit ground = GroundBelow(place))
    {
        Object().SetPosition(ground.point - Vector3{0, _sink, 0});
        if (_lies)
            Lie(ground, turn);
    }
    if (Ref<TerrainGenerator> land = core::Game().Terrain; land && _shade > 0)
        land->Darken(place, _shade * size, 0.5f);
}

// Fits the capsule to the mesh: along its longer side, and no higher than a waist.
void Rooted::Widen()
{
    constexpr float Inner = 0.85f, Waist = 0.8f;         // of the mesh, whose corners are round; metres
    Ref<MeshRenderer> renderer = Object().Get<MeshRenderer>();
    Ref<CapsuleCollider> body = Object().Get<CapsuleCollider>();
    if (!renderer || !renderer->GetMesh() || !body)
        return;
    const Box& room = renderer->GetMesh()->bounds;
    const bool isAcross = room.extents.x > room.extents.z;
    const float radius = std::min(room.extents.x, room.extents.z) * Inner;
    body->SetAxis(isAcross ? CapsuleCollider::Axis::X : CapsuleCollider::Axis::Z);
    body->SetRadius(radius);
    body->SetHeight(2 * std::max(room.extents.x, room.extents.z) * Inner);
    body->SetCenter({room.center.x, std::min(room.Max().y - radius, Waist), room.center.z});
}

// Darkens the ground below all parts, in steps of a metre. What is flat, or doesn't stand on the ground, has no shade.
void GroundShade::Fall(TerrainGenerator& ground) const
{
    for (const Ref<MeshRenderer>& thing : Object().GetAllInChildren<MeshRenderer>())
    {
        Box room = thing->Bounds();
        if (room.extents.y < 0.15f || room.Min().y > 0.5f)
            continue;
        for (float x = room.Min().x; x <= room.Max().x; x++)
            for (float z = room.Min().z; z <= room.Max().z; z++)
                ground.Darken({x, 0, z}, 1.5f, 0.25f);
    }
}

// Whether a plant can grow there: on bare ground, not on a path, in another tree, or in the water.
static bool IsFree(Vector3 place)
{
    RayHit hit = Raycast({place + Vector3{0, 20, 0}, {0, -1, 0}}, 40, core::Game().FindTerrainLayerMask());
    Ref<TerrainGenerator> land = core::Game().Terrain;
    const bool isWet = land && land->LocationSettings() && land->LocationSettings()->IsUnderWater(hit.point);
    return hit && PrefabScatterer::IsFloor(hit.collider.Object()) && !isWet;
}

void Grove::OnPop(core::PoolableObject& po)
{
    IPoolable::OnPop(po);
    if (Object().Children().empty())
        Grow();
    for (const Ref<Rooted>& thing : Object().GetAllInChildren<Rooted>(true))
        thing->Root();
}
void Grove::Grow()
{
    Random dice = DiceOf(Object().Position());
    std::vector<Vector2> taken;
    for (const GroveMember& member : _members)
        for (int left = member.Count, tries = member.Count * 12; left > 0 && tries > 0; tries--)
        {
            Vector2 way = dice.InsideUnitCircle(), place = way * (member.Within - member.From) + Normalized(way) * member.From;
            if (std::any_of(taken.begin(), taken.end(), [&](Vector2 other) { return SquaredLength(other - place) < member.Apart * member.Apart; }))
                continue;
            Vector3 there = Object().WorldMatrix().Point({place.x, 0, place.y});
            if (!IsFree(there))
                continue;
            taken.push_back(place);
            left--;
            Copy(member.Thing, &Object(), there, Rotation(0, dice.Range(0.0f, 360.0f), 0));
        }
}

}
