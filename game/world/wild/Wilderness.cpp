/*
 * Fills a place with copies of things and with small plants, on land grown from a seed. Enabled
 * drives it: it makes the land, lets Place seek spots for one family after another, builds ground,
 * collider and water, and last lets Grow switch on the covers. Place asks the land what a spot is
 * like and the list `taken` whether there is room; Put sets the copy down and darkens the land
 * round it. Things must therefore stand before the ground mesh is built.
 */
#include "game/world/wild/Wilderness.h"
#include "engine/base/Random.h"
#include "engine/object/Content.h"
#include "engine/physics/Collider.h"
#include "engine/picture/MeshRenderer.h"
#include "engine/picture/Particles.h"
#include "engine/picture/Texture.h"

namespace world {

// What wild places have in common.
static const bool added = (AddKit("/wilds/plants"), true);

COMPONENT(Wilderness, _seed, _lay, _families, _covers, _ground, _water)

static bool IsWithin(Vector2 range, float value) { return value >= range.x && value <= range.y; }
// Families and covers say in the same words where they like to be.
template<class T> static bool Likes(const T& kind, const Site& site)
{
    // Both ends of a range count. A Site begins with 99 for path and water, which the usual upper
    // end of 999 lets through.
    return IsWithin(kind.wood, site.wood) && IsWithin(kind.path, site.path) && IsWithin(kind.water, site.water);
}

bool Wilderness::IsFree(Vector2 place, float apart) const
{
    return std::none_of(taken.begin(), taken.end(), [&](const Taken& other) {
        // The gap is the mean of both wishes: 2 and 4 make 3 m, so a thing 2.5 m away is too near
        // (6.25 < 9).
        float both = (other.apart + apart) / 2;
        return SquaredLength(other.at - place) < both * both;
    });
}

void Wilderness::Place(const Family& family, Random& dice)
{
    const float reach = _lay.half - 1;
    Vector2 middle;                                      // of the group that is being placed
    int left = 0;                                        // of that group
    // Ten things get 600 tries. On crowded land fewer than `count` may come, but the loop ends.
    for (int placed = 0, tries = family.count * 60; placed < family.count && tries > 0; tries--)
    {
        Vector2 place = left > 0 ? middle + dice.InsideUnitCircle() * family.within : Vector2{dice.Range(-reach, reach), dice.Range(-reach, reach)};
        if (std::max(std::abs(place.x), std::abs(place.y)) > reach || !Likes(family, land->At(place)) || !IsFree(place, family.apart))
        {
            // A failure at a multiple of 12 gives up one place of the group. Four open places are
            // gone after 48 failures in a row, and the search goes on elsewhere; `placed` stays as
            // it is.
            if (left > 0 && tries % 12 == 0)
                left--;                                  // there is no more room
            continue;
        }
        if (left == 0)
        {
            middle = place;
            left = family.together;
        }
        left--;
        placed++;
        taken.push_back({place, family.apart});
        Put(family, place, dice);
    }
}

void Wilderness::Put(const Family& family, Vector2 place, Random& dice)
{
    // The turn is drawn even if it goes unused, so `turned` does not shift the draws that follow.
    float size = dice.Range(family.size.x, family.size.y), turn = dice.Range(0.0f, 360.0f), height = land->Height(place);
    if (family.swims)
        height = std::max(height, WildLand::WaterLevel);
    Quaternion way = Rotation(0, family.turned ? turn : 0, 0);
    if (family.lies)
        way = FromTo({0, 1, 0}, land->Slope(place)) * way;
    Ref<SceneObject> thing = Copy(family.thing, &Object(), Vector3{place.x, height - family.sink, place.y}, way);
    thing->SetLocalScale(Vector3{1, 1, 1} * size);
    if (Ref<MeshRenderer> renderer = thing->Get<MeshRenderer>(); renderer && !family.meshes.empty())
        renderer->SetMesh(family.meshes[size_t(dice.Range(0, int(family.meshes.size())))]);
    if (family.shade > 0)
        land->Darken(place, family.shade * size, 0.5f);
}

void Wilderness::Grow(const Cover& cover)
{
    auto chance = [&](const Site& site, Vector2 place) {
        if (!Likes(cover, site))
            return 0.0f;
        // Noise up to 0.45 leaves the ground bare, 0.5 gives a chance of 0.3, and from about 0.62
        // on the chance is full.
        return cover.patches > 0 ? Clamp01((SmoothNoise(place.x / cover.patches + 40, place.y / cover.patches) - 0.45f) * 6) : 1.0f;
    };
    cover.plants->SetGround(_ground, land->Mask(chance), 0);
    cover.plants->Object().SetActive(true);
}

void Wilderness::Enabled()
{
    // The land is made once: switched off and on again, the place stays as it was.
    if (land || !_ground)
        return;
    int seed = _seed != 0 ? _seed : SharedRandom().Range(1, 1 << 30);
    land = std::make_unique<WildLand>(_lay, seed);
    Random dice(seed);
    for (const Family& family : _families)
        if (family.thing)
            Place(family, dice);
    land->BuildGround(_ground->OwnMesh());
    if (Ref<MeshCollider> collider = _ground->Object().Get<MeshCollider>())
        collider->SetMesh(*_ground->GetMesh());
    if (_water)
        land->BuildWater(_water->OwnMesh());
    for (const Cover& cover : _covers)
        if (cover.plants)
            Grow(cover);
}

}
