/*
 * Grows small wildernesses from seeds and checks that the same seed gives the same trees, that
 * trees stand only where the land suits them, and that the entrance stays open. The land can also
 * be asked without a scene, through WildLand, and the tests use that to judge the trees which the
 * scene has planted.
 */
#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "engine/object/Content.h"
#include "game/world/wild/WildLand.h"
#include <gtest/gtest.h>

using namespace engine;

// Where the trees of a small wild place stand.
static std::vector<Vector3> Trees(int seed)
{
    // The half, pools and seed given here must match those of the WildLand in the test below, or
    // the trees would be judged against another land.
    SceneObject* wild = LoadObjectsFrom(R"({ "name": "Wild", "children": [ { "name": "Ground", "MeshRenderer": {} } ],
        "Wilderness": { "_ground": "Ground", "_lay": { "half": 25, "pools": 0.3 }, "_families": [ { "thing": "/places/yard:tree", "count": 40, "apart": 2, "wood": [0.3, 1], "path": [2, 99], "together": 4 } ], "_seed": )"
                                        + std::to_string(seed) + " } }", "wild");
    std::vector<Vector3> places;
    // The ground is a child like the trees, so it is left out by name.
    for (SceneObject* thing : wild->Children())
        if (thing->Name() != "Ground") places.push_back(thing->LocalPosition());
    DestroyNow(*wild);
    return places;
}

TEST(Wilderness, GrowsTheSamePlaceFromTheSameSeed)
{
    Random before = SharedRandom();
    std::vector<Vector3> trees = Trees(3);
    EXPECT_EQ(SharedRandom(), before);
    EXPECT_EQ(trees.size(), 40);
    EXPECT_EQ(Trees(3), trees);
    EXPECT_NE(Trees(4), trees);
}

TEST(Wilderness, PutsThingsWhereTheyLikeToBe)
{
    const world::WildLand land({.half = 25, .pools = 0.3f}, 3);
    std::vector<Vector3> trees = Trees(3);
    for (size_t i = 0; i < trees.size(); i++)
    {
        // Wood and path are the lower bounds asked for in the family. Water isn't mentioned there,
        // so that distance has to be kept without being asked for.
        world::Site site = land.At({trees[i].x, trees[i].z});
        EXPECT_GE(site.wood, 0.3f);
        EXPECT_GE(site.path, 2);
        EXPECT_GE(site.water, 0.5f);
        for (size_t k = 0; k < i; k++) EXPECT_GE(Length(Vector2{trees[i].x - trees[k].x, trees[i].z - trees[k].z}), 2);
    }
}

TEST(Wilderness, LeavesRoomWhereOneEnters)
{
    // Twenty seeds, as a single one could leave the middle free by luck. The seed is printed with
    // a failure, to grow the same land again.
    for (int seed = 1; seed <= 20; seed++)
    {
        const world::WildLand land({.brook = 1.2f, .pools = 0.5f}, seed);
        world::Site site = land.At({});
        EXPECT_LT(site.wood, 0.05f) << seed;
        EXPECT_GT(site.water, 0.5f) << seed;
    }
}
