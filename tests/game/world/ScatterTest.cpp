/*
 * Scatters a wood from a seed and checks that its trees keep to the ring they are given, away from
 * the glade and from each other, and that the seed alone decides where they stand.
 */
#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "engine/object/Content.h"
#include <gtest/gtest.h>

using namespace engine;

static std::vector<Vector3> Places(int seed)
{
    SceneObject* wood = LoadObjectsFrom(R"({ "position": [100, 0, 0],
        "Scatter": { "_thing": "/places/yard:tree", "_meshes": [ "fir", "stone" ], "_count": 30, "_apart": 2, "_from": [5, 5], "_to": [20, 10], "_free": [ { "At": [12, 0], "Radius": 4 } ], "_seed": )" + std::to_string(seed) + " } }", "wood");
    // Were the trees scattered anew on showing, there would be more than the 30 that the test
    // counts.
    wood->SetActive(false);
    wood->SetActive(true);                               // shown again, it is the same wood
    std::vector<Vector3> places;
    // Local positions, because the wood itself stands at x = 100 and its bounds are measured from
    // its own middle.
    for (SceneObject* tree : wood->Children()) places.push_back(tree->LocalPosition());
    DestroyNow(*wood);
    return places;
}

TEST(Scatter, KeepsItsThingsApartAndGladesFree)
{
    Random before = SharedRandom();
    std::vector<Vector3> places = Places(3);
    EXPECT_EQ(SharedRandom(), before);
    EXPECT_EQ(places.size(), 30);
    for (size_t i = 0; i < places.size(); i++)
    {
        Vector3 at = places[i];
        // Both bounds are ellipses: a tree at x = 12, z = 6 gives 0.6 and 0.6, a length of about
        // 0.85, and so lies inside the outer one.
        EXPECT_LE(Length(Vector2{at.x / 20, at.z / 10}), 1);
        EXPECT_GE(Length(Vector2{at.x / 5, at.z / 5}), 1);
        EXPECT_GE(Distance(at, Vector3{12, 0, 0}), 4);
        for (size_t k = 0; k < i; k++) EXPECT_GE(Distance(at, places[k]), 2);
    }
    EXPECT_EQ(Places(3), places);
    EXPECT_NE(Places(4), places);
}
