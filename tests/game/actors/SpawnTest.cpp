/*
 * Tests how creatures get into the world: what a spawn queue draws from its settings, when its
 * waves follow one another, and which spots the manager accepts. The fixture supplies two enemy
 * models and a small meadow, and the tests then drive the enemy manager held by the current game,
 * so a scene has to be loaded before the manager is used. Tests of waves let time go by with Pass
 * between their checks. The last test draws names from WaveSettings and needs no scene.
 */
#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationSurface.h"
#include "game/actors/ActorController.h"
#include "game/actors/enemies/EnemyManager.h"
#include "game/actors/enemies/WaveSettings.h"
#include "game/core/CurrentGame.h"
#include "tests/game/player/Life.h"

using namespace actors;
using namespace world;

namespace {

// A meadow with three kinds of creatures.
class SpawnTest : public player::Life
{
protected:
    // Their prefab names begin with different letters, which Names needs to tell them apart.
    config::EnemyModel hare, wolf;

    SpawnTest()
    {
        hare.id = 130011, hare.prefabId = "hare-1", hare.hp = 7;
        wolf.id = 130042, wolf.prefabId = "wolf-2", wolf.hp = 26;
    }
    EnemyManager& Meadow()
    {
        // The ground box is 2 high round a middle at -1, so its top lies at height 0.
        place = LoadObjectsFrom(R"({ "name": "Meadow", "NavigationSurface": { "_layers": ["ground"] }, "children": [ { "name": "Ground", "tag": "Terrain", "BoxCollider": { "_center": [0, -1, 0], "_size": [40, 2, 40] } }, { "like": "/enemies" } ] })", "/meadow");
        // The surface is built once the ground is loaded, so that a test can look for ways on it
        // at once.
        place->Get<NavigationSurface>()->BuildNow();
        return *core::Game().Enemys;
    }
    void Kill()
    {
        // Walks over a copy of the list, so the loop stays valid even if a death changes the
        // manager's own list.
        for (const Ref<Spawn>& spawn : std::vector(core::Game().Enemys->Spawns()))
            spawn->Controller()->Attributes().GetAttribute<player::HealthAttributive>(player::ActorAttributeType::Health)->SetCurrentValue(0);
    }
};

// Writes a queue as one letter per enemy, in the order of waves and their parts, so two queues can
// be compared as strings: two hares and a wolf give "hhw".
std::string Names(const SpawnQueue& queue)
{
    std::string names;
    for (int wave = 0; wave < queue.WavesCount(); wave++)
        for (const SubWave& part : queue[wave].SubWaveArray)
            for (const config::BaseEnemyModel* enemy : part.EnemyModelArray)
                names += enemy->prefabId[0];
    return names;
}

}

TEST_F(SpawnTest, PlacesHaveWhomTheyAlwaysHaveAndOthersByChance)
{
    struct Case { int least, most; std::vector<config::EnemyParam> kinds; size_t fewest, largest; };
    // The first number of a kind is how many surely come, the second its weight when the rest is
    // drawn. With 4 to 6 wanted, one sure hare leaves 3 to 5 places for wolves. Sure ones come
    // even beyond the wanted number (5 for 3), and without any weight nobody fills up (1 for 4).
    // No queue grows beyond 200, however large the numbers are.
    const Case cases[] = {{0, 0, {{2, 0, &hare}}, 2, 2}, {3, 3, {{5, 0, &hare}}, 5, 5}, {4, 6, {{1, 0, &hare}, {0, 3, &wolf}}, 4, 6}, {4, 4, {{1, 0, &hare}}, 1, 1},
                          {INT_MAX, INT_MAX, {{0, 3, &wolf}}, 200, 200}, {0, 0, {{1'000'000, 0, &hare}}, 200, 200}};
    for (const Case& each : cases)
        for (int seed = 0; seed < 20; seed++)
        {
            config::LocationSpawnModel model;
            model.minCount = each.least;
            model.maxCount = each.most;
            model.enemies = each.kinds;
            // The same seed is set again before the second queue is made, so both draw the same
            // numbers and must be equal.
            SharedRandom() = Random(seed);
            SpawnQueue queue(&model);
            EXPECT_GE(queue.SpawnAmountTotal(), int(each.fewest));
            EXPECT_LE(queue.SpawnAmountTotal(), int(each.largest));
            // The sure hares are neither more nor fewer than asked, up to the limit of 200; in the
            // case with wolves alone this expects 0.
            EXPECT_EQ(std::ranges::count(Names(queue), 'h'), std::min(each.kinds[0].count, 200));
            SharedRandom() = Random(seed);
            EXPECT_EQ(Names(SpawnQueue(&model)), Names(queue));
        }
    EXPECT_EQ(SpawnQueue::OfPlace(1).SpawnAmountTotal(), 0) << "there is no such place";
    EXPECT_GT(SpawnQueue::OfPlace(140005).SpawnHPTotal(), 50);
}

TEST_F(SpawnTest, WavesWaitUntilTheLastOneIsDead)
{
    config::SpawnModel first, second;
    first.subWaves = {{0, 0, {{2, &hare}}}};
    // The 1 is the delay in seconds before this part comes; the hares above have 0.
    second.subWaves = {{0, 1, {{1, &wolf}}}};
    config::SpawnConfigModel night({&first, &second});
    EnemyManager& enemies = Meadow();
    std::vector<std::string> told;
    Mortal listener;
    enemies.OnNextWaveStartEvent.Add({&listener, [&](int wave) { told.push_back("begins " + std::to_string(wave)); }});
    // Reads the flag inside the handler, so the queue must already count as completed when the
    // last wave is told as cleared.
    enemies.OnWaveClearedEvent.Add({&listener, [&](int wave) { told.push_back("cleared " + std::to_string(wave) + (enemies.IsSpawnQueueCompleted ? " at last" : "")); }});
    enemies.StartSpawner({{{0, 5, 0}, {5, 6, 5}}}, SpawnQueue(night));
    Pass(3, 0.02f);
    EXPECT_EQ(enemies.SpawnAmountAlive(), 2);
    for (const Ref<Spawn>& spawn : enemies.Spawns())
        EXPECT_LT(std::abs(spawn.Object().Position().x), 6);
    Kill();
    // Half a second is less than the wolf's delay of one; the further second below makes 1.5 and
    // brings it.
    Pass(0.5, 0.02f);
    EXPECT_EQ(enemies.SpawnAmountAlive(), 0) << "the next part of the wave comes after a second";
    Pass(1, 0.02f);
    EXPECT_EQ(enemies.SpawnAmountAlive(), 1);
    Kill();
    Pass(0.2, 0.02f);
    EXPECT_EQ(told, (std::vector<std::string>{"begins 0", "cleared 0", "begins 1", "cleared 1 at last"}));
}

TEST_F(SpawnTest, NobodyComesWhereNoWayLeads)
{
    EnemyManager& enemies = Meadow();
    // Four obstacles close a pen round the middle: each lies 1.8 out, is 0.4 thick and 4 long, so
    // they overlap at the corners and leave 1.6 free to each side. The spawn box below has the
    // same middle, so spots inside the pen come up too and have to be refused.
    LoadObjectsFrom(R"({ "name": "Place", "EnviropmentManager": { "_locationSettings": { "LocationSettings": { "_planeSize": [24, 24] } } }, "children": [
        { "position": [0, 0, 1.8], "NavigationObstacle": { "_size": [4, 2, 0.4] } }, { "position": [0, 0, -1.8], "NavigationObstacle": { "_size": [4, 2, 0.4] } },
        { "position": [1.8, 0, 0], "NavigationObstacle": { "_size": [0.4, 2, 4] } }, { "position": [-1.8, 0, 0], "NavigationObstacle": { "_size": [0.4, 2, 4] } } ] })", "pen", place);
    for (int i = 0; i < 30; i++)
        enemies.CreateSpawnInBounds({{{0, 5, 0}, {3, 6, 3}}}, core::StringPoolIdentifier("hare-1"));
    // All 30 must come: a bad spot leads to another try, not to a missing creature. This also
    // keeps the loop below from passing on an empty list.
    ASSERT_EQ(enemies.SpawnAmountAlive(), 30);
    for (const Ref<Spawn>& spawn : enemies.Spawns())
        EXPECT_EQ(FindPath(spawn.Object().Position(), {9, 0, 9}).status, PathStatus::Complete);
}

TEST_F(SpawnTest, NobodyComesIntoWater)
{
    // The water stands at 0.1. The ground's top at 0 is under it, while the shore's top is at -0.9
    // + 1.1 = 0.2 and covers x from 0 to 20. So dry spots have x above 0, and the check allows 0.1
    // for the edge.
    place = LoadObjectsFrom(R"({ "name": "Lake", "NavigationSurface": { "_layers": ["ground"] }, "children": [ { "like": "/enemies" },
        { "name": "Ground", "tag": "Terrain", "BoxCollider": { "_center": [0, -1, 0], "_size": [40, 2, 40] } }, { "name": "Shore", "tag": "Terrain", "BoxCollider": { "_center": [10, -0.9, 0], "_size": [20, 2.2, 40] } },
        { "name": "Place", "EnviropmentManager": { "_locationSettings": { "LocationSettings": { "_planeSize": [24, 24], "_isWaterEnabled": true, "_waterYPosition": 0.1 } } } } ] })", "/lake");
    place->Get<NavigationSurface>()->BuildNow();
    EnemyManager& enemies = *core::Game().Enemys;
    for (int i = 0; i < 20; i++)
        enemies.CreateSpawnInBounds({{{0, 5, 0}, {8, 6, 8}}}, core::StringPoolIdentifier("hare-1"));
    ASSERT_EQ(enemies.SpawnAmountAlive(), 20);
    for (const Ref<Spawn>& spawn : enemies.Spawns())
        EXPECT_GT(spawn.Object().Position().x, -0.1f);
}

TEST_F(SpawnTest, NobodyComesWhereNoGroundIs)
{
    EnemyManager& enemies = Meadow();
    // The meadow ends at x = 20, so there is nothing to stand on round x = 100.
    const Box meadow{{9, 5, 9}, {3, 6, 3}}, air{{100, 5, 0}, {3, 6, 3}};
    enemies.CreateSpawnInBounds({air}, core::StringPoolIdentifier("hare-1"));
    EXPECT_EQ(enemies.SpawnAmountAlive(), 0);
    // With a good box beside the empty one, more than half of the 20 calls must still bring
    // somebody.
    for (int i = 0; i < 20; i++)
        enemies.CreateSpawnInBounds({air, meadow}, core::StringPoolIdentifier("hare-1"));
    EXPECT_GT(enemies.SpawnAmountAlive(), 10);
    for (const Ref<Spawn>& spawn : enemies.Spawns())
        EXPECT_GT(spawn.Object().Position().x, 5);
}

TEST_F(SpawnTest, OnlySoManyLiveAtOnceAndAllGoBackToTheirPlaces)
{
    config::SpawnModel wave;
    wave.subWaves = {{0, 0, {{5, &hare}}}};
    EnemyManager& enemies = Meadow();
    // Set before the spawner starts, so it holds for the wave's first creatures; two of the five
    // hares have to wait.
    enemies.EnemyLimit = 3;
    enemies.StartSpawner({{{0, 5, 0}, {5, 6, 5}}}, SpawnQueue(config::SpawnConfigModel({&wave})));
    Pass(0.5, 0.02f);
    ASSERT_EQ(enemies.SpawnAmountAlive(), 3);
    // From here on the name means the living creature and hides the fixture's model, which the
    // wave above points to.
    Spawn& hare = *enemies.Spawns()[0];
    Vector3 home = hare.Object().Position();
    hare.Object().SetPosition(home + Vector3{3, 0, 0});
    enemies.ResetSpawnsPositions();
    EXPECT_LT(Distance(hare.Object().Position(), home), 0.1f);
    // A name without a prefab gives an empty result.
    EXPECT_FALSE(enemies.Pop(core::StringPoolIdentifier("dragon"), {}, {}));
}

TEST(WaveSettingsTest, FixedNamesComeFirstAndAllAreMixed)
{
    // The first number is the weight for drawing, the second how many are sure. Of four names
    // three are sure wolves and one is drawn. Even a weight of 0 leaves the wolf one draw in six,
    // so 300 rounds give about 250 hares and at least 900 wolves.
    actors::WaveSettings wave{.RandomSpawnSettings = {{nullptr, "wolf", 0, 3}, {nullptr, "hare", 5, 0}}};
    std::map<std::string, int> first, all;
    for (int i = 0; i < 300; i++)
    {
        std::vector<std::string> names = wave.CreateSpawnQueue(4);
        ASSERT_EQ(names.size(), 4u);
        first[names[0]]++;
        for (const std::string& name : names)
            all[name]++;
    }
    EXPECT_GE(all["wolf"], 900);
    EXPECT_NEAR(all["hare"], 250, 40) << "it takes five of six draws";
    // Without mixing the sure wolves would stand in front. Evenly mixed, a hare leads in about 250
    // / 4, or 62, of the rounds.
    EXPECT_GT(first["hare"], 20);
    // When fewer are wanted than are sure, the sure ones are cut to that number.
    EXPECT_EQ(wave.CreateSpawnQueue(2), (std::vector<std::string>{"wolf", "wolf"}));
}
