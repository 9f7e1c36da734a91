/*
 * Fills the ring between two ellipses with copies of one template, by drawing random points and
 * dropping those that don't fit. Enabled draws and places, while IsFree holds a point against the
 * copies already made and against the glades. Every draw comes from one generator seeded with
 * _seed, so a draw added or moved changes all that follow it.
 */
#include "game/world/Scatter.h"
#include "engine/base/Random.h"
#include "engine/object/Content.h"
#include "engine/picture/MeshRenderer.h"
#include "game/core/tools/Tools.h"

namespace world {

// Templates of the scenery that places are made of.
static const bool added = (AddKit("/places/scenery"), true);

COMPONENT(Scatter, _thing, _meshes, _seed, _count, _apart, _from, _to, _size, _free)

static bool IsWithin(Vector2 place, Vector2 ellipse)
{
    // An ellipse without width or depth holds nothing, so a _from of zero leaves no hole. In {10,
    // 5} the point {6, 3} gives 0.36 + 0.36 = 0.72, which is inside.
    return ellipse.x > 0 && ellipse.y > 0 && SquaredLength(Vector2{place.x / ellipse.x, place.y / ellipse.y}) < 1;
}
bool Scatter::IsFree(Vector2 place) const
{
    auto isNear = [place](Vector2 other, float distance) { return SquaredLength(place - other) < distance * distance; };
    return std::none_of(taken.begin(), taken.end(), [&](Vector2 other) { return isNear(other, _apart); })
        && std::none_of(_free.begin(), _free.end(), [&](const Glade& glade) { return isNear(glade.At, glade.Radius); });
}

void Scatter::Enabled()
{
    // When it is switched on again, `taken` is filled already and nothing is made twice.
    if (!taken.empty() || !_thing || _meshes.empty())
        return;
    Random dice(_seed);                                  // not SharedRandom, from which places are generated
    // Thirty tries for each wanted copy: a ring that is too crowded ends up with fewer, instead of
    // looping forever.
    for (int tries = _count * 30; tries > 0 && int(taken.size()) < _count; tries--)
    {
        Vector2 place{dice.Range(-_to.x, _to.x), dice.Range(-_to.y, _to.y)};
        if (!IsWithin(place, _to) || IsWithin(place, _from) || !IsFree(place))
            continue;
        taken.push_back(place);
        Ref<SceneObject> thing = Copy(_thing, &Object(), Object().WorldMatrix().Point({place.x, 0, place.y}), Rotation(0, dice.Range(0.0f, 360.0f), 0));
        thing->SetLocalScale(Vector3{1, 1, 1} * dice.Range(_size.x, _size.y));
        if (Ref<MeshRenderer> renderer = thing->Get<MeshRenderer>())
            renderer->SetMesh(core::Tools::GetRandomElement(_meshes, dice));
    }
}

}
