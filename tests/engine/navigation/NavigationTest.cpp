/*
 * Builds navigation meshes and checks where one can stand, which ways are found and how agents
 * walk them. The fixture lays out a small scene of box colliders below one root and builds its
 * mesh once; a test that adds or moves colliders has to call BuildNow again, while obstacles count
 * without a rebuild. Two tests hand triangles straight to a NavigationMesh and need no scene. Time
 * passes only through RunFrame, mostly by way of Walk, so distances follow from the number of
 * frames and not from the speed of the machine.
 */
#include "engine/navigation/Navigation.h"
#include "engine/Engine.h"
#include "engine/base/Text.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Mesh.h"
#include <gtest/gtest.h>
#include <recastnavigation/DetourNavMesh.h>

using namespace engine;

namespace {

// A meadow of 40 × 40 metres with a hut of 6 × 6 in the middle; north of it a platform that no way leads to.
struct NavigationTest : testing::Test
{
    // Members are made in the order they stand in, and surface is added to root, so root must come
    // first.
    SceneObject& root = Create("meadow");
    NavigationSurface& surface = root.Add<NavigationSurface>();

    BoxCollider& AddBox(const char* name, Vector3 position, Vector3 size)
    {
        SceneObject& object = Create(name, &root);
        object.SetPosition(position);
        BoxCollider& box = object.Add<BoxCollider>();
        box.SetSize(size);
        return box;
    }
    // The capsule's centre is a metre above the object, so the object's position is where the feet
    // are.
    NavigationAgent& AddAgent(Vector3 position)
    {
        SceneObject& object = Create("agent", &root);
        object.SetPosition(position);
        object.Add<CapsuleCollider>().SetCenter({0, 1, 0});
        return object.Add<NavigationAgent>();
    }
    // A collider changes the mesh at the next build, an obstacle at the next question asked. That
    // is why tests use this without calling BuildNow.
    NavigationObstacle& AddObstacle(Vector3 position, Vector3 size)
    {
        SceneObject& object = Create("obstacle", &root);
        object.SetPosition(position);
        NavigationObstacle& obstacle = object.Add<NavigationObstacle>();
        obstacle.SetSize(size);
        return obstacle;
    }
    NavigationTest()
    {
        // Positions are centres: the ground's top is at -0.5 + 0.5 = 0, the hut reaches from -3 to
        // 3, and the platform's top is at 2 + 0.1 = 2.1. Many numbers in the tests rest on these.
        AddBox("ground", {0, -0.5f, 0}, {40, 1, 40});
        AddBox("hut", {0, 1.5f, 0}, {6, 3, 6});
        AddBox("platform", {0, 2, 15}, {8, 0.2f, 4});
        surface.BuildNow();
    }
    ~NavigationTest() override
    {
        // Whatever the tests create hangs below root, so this takes all of it away before the next
        // test lays out its own meadow.
        DestroyNow(root);
        RunFrame(0);
    }
    // Runs 60 frames for each second, so Walk(1.5f) is 90 frames. A part of a frame is rounded up.
    static void Walk(float seconds) { for (int i = 0; i < seconds * 60; i++) RunFrame(1 / 60.f); }
};

}

TEST_F(NavigationTest, KnowsWhereOneCanStand)
{
    std::optional<Vector3> on = NearestOnMesh({10, 0.5f, 10}, 1);
    ASSERT_TRUE(on);
    EXPECT_NEAR(on->y, 0, 0.03f);
    EXPECT_NEAR(on->x, 10, 0.01f);
    // The hut's middle is 3 m from its walls, so a search of 2 m finds nothing.
    EXPECT_FALSE(NearestOnMesh({0, 0, 0}, 2));           // inside the hut
    EXPECT_FALSE(NearestOnMesh({30, 0, 0}, 5));
    NavigationMesh::Walk walk = WalkStraight({-10, 0, 0}, {10, 0, 0});
    EXPECT_TRUE(walk.blocked);
    // The wall is at -3, but the mesh ends about half a person's width before it, so that a point
    // on the mesh is a place for the whole body.
    EXPECT_NEAR(walk.point.x, -3.4f, 0.3f);
    walk = WalkStraight({-10, 0, 6}, {10, 0, 6});
    EXPECT_FALSE(walk.blocked);
    EXPECT_EQ(walk.point, Vector3(10, 0, 6));
    // Round a corner of the hut.
    NavigationPath path = FindPath({-10, 0, 0}, {10, 0, 0});
    EXPECT_EQ(path.status, PathStatus::Complete);
    // Past two hut corners near (±3.4, 3.4) the way is 2 × 7.42 + 6.8, or about 21.7 m, against 20
    // m straight through. Start, two corners and end make the four corners below.
    EXPECT_GT(path.Length(), 21);
    EXPECT_LT(path.Length(), 23);
    EXPECT_GE(path.corners.size(), 4u);
}

// The ground is made of pieces. Where their corners meet, no way may end.
TEST(NavigationMesh, IsOpenWherePiecesMeet)
{
    std::vector<Vector3> ground{{-20, 0, -20}, {-20, 0, 20}, {20, 0, 20}, {-20, 0, -20}, {20, 0, 20}, {20, 0, -20}};
    const Vector3 hut[] = {{-1, 0, -1}, {1, 0, -1}, {1, 3, 1}, {-1, 3, 1}};
    NavigationMesh mesh({}, ground, {Block::Around(hut)});
    mesh.BuildAll();
    int corners = 0;
    const dtNavMesh& pieces = mesh.Library();
    // The library has a fixed number of slots for pieces. An empty one has no header, which counts
    // as no vertices here.
    for (int i = 0; i < pieces.getMaxTiles(); i++)
        for (int v = 0; v < (pieces.getTile(i)->header ? pieces.getTile(i)->header->vertCount : 0); v++)
        {
            // Vertices lie one after another as three floats each.
            const float* place = pieces.getTile(i)->verts + v * 3;
            Vector3 corner{place[0], place[1], place[2]};
            float out = std::max(std::abs(corner.x), std::abs(corner.z));
            if (out < 4 || out > 16) continue;           // near the hut, and at the ground's edge
            corners++;
            // Corner * 2 - from mirrors the start at the corner, so the line runs exactly through
            // it. For a corner at (8, 0, 8) and the way (1, 0, 1.5) it goes from (7, 0, 6.5) to
            // (9, 0, 9.5), and then back.
            for (Vector3 way : {Vector3{1, 0, 0}, {0, 0, 1}, {1, 0, 1}, {1, 0, -1}, {1, 0, 1.5f}, {1, 0, 0.5f}, {0.5f, 0, -1}, {1.5f, 0, -1}})
                for (Vector3 from : {corner - way, corner + way}) EXPECT_FALSE(mesh.Straight(from, corner * 2 - from).blocked) << from.x << " " << from.z << " through " << corner.x << " " << corner.z;
        }
    // Without this the test would also pass if the loop had found no corner to try.
    EXPECT_GT(corners, 4);
}

// One climbs a hill, and steps on the low end of a fallen wing; but nobody walks up there, to stand before an edge that he can't step down from.
TEST(NavigationMesh, OnThingsOneStandsOnlyAsHighAsOneSteps)
{
    const std::vector<Vector3> meadow{{-10, 0, -10}, {-10, 0, 10}, {10, 0, 10}, {-10, 0, -10}, {10, 0, 10}, {10, 0, -10}};
    // Rises from 0.1 to 1.7 over 8 m, so by 0.2 a metre. That gives the heights asked for below:
    // 1.3 at x = 2 and 0.2 at x = -3.5.
    const std::vector<Vector3> slope{{-4, 0.1f, -2}, {-4, 0.1f, 2}, {4, 1.7f, 2}, {-4, 0.1f, -2}, {4, 1.7f, 2}, {4, 1.7f, -2}};
    std::vector<Vector3> hill = meadow;
    hill.insert(hill.end(), slope.begin(), slope.end());
    for (bool isThing : {false, true})
    {
        // The same slope is given once as part of the ground and once as a thing lying on it, so
        // only that difference can change the results.
        NavigationMesh mesh({}, isThing ? meadow : hill, {}, isThing ? slope : std::vector<Vector3>());
        mesh.BuildAll();
        EXPECT_EQ(mesh.Nearest({2, 1.3f, 0}, 0.3f).has_value(), !isThing);
        // The search radius is smaller than the height of 0.2, so the meadow underneath can't be
        // what is found.
        EXPECT_TRUE(mesh.Nearest({-3.5f, 0.2f, 0}, 0.15f));
        // Up the hill the way goes on; at the thing it ends where the slope gets too high to step
        // on.
        EXPECT_EQ(mesh.Straight({-8, 0, 0}, {2, 0, 0}).blocked, isThing);
    }
}

// However things stand: who is 0.7 m wide fits through 0.9 m, and not through half a metre.
TEST_F(NavigationTest, IsOpenWhereItLooksOpen)
{
    SceneObject *left = &AddBox("left", {}, {2, 2, 1.5f}).Object(), *right = &AddBox("right", {}, {2, 2, 1.5f}).Object();
    for (float width : {0.9f, 0.5f})
        for (float turned : {0.f, 20.f, 45.f, 70.f})
            for (float shifted : {0.f, 0.03f, 0.07f})
            {
                const Vector3 middle{-12 + shifted, 0, 12 + shifted};
                const Quaternion rotation = Rotation(0, turned, 0);
                for (SceneObject* block : {left, right})
                {
                    // Each box is 2 m wide, so its centre is 1 m plus half the gap from the
                    // middle. For 0.9 m the centres are 1.45 m away and the inner faces 0.45 m.
                    block->SetPosition(middle + rotation * Vector3{(block == left ? -1.f : 1.f) * (1 + width / 2), 1, 0});
                    block->SetRotation(rotation);
                }
                // The boxes are colliders, so every new position needs a build.
                surface.BuildNow();
                // The walk begins and ends 2 m from the middle, well outside the boxes, which
                // reach 0.75 m that way. Only the gap can block it.
                const Vector3 way = rotation * Vector3{0, 0, 2};
                EXPECT_EQ(WalkStraight(middle - way, middle + way).blocked, width < 0.7f) << width << " m, turned by " << turned << ", shifted by " << shifted;
            }
}

TEST_F(NavigationTest, FollowsTheGroundUpAndDown)
{
    // Stays between 0 and 2 and rises by at most 0.2 a metre along each axis, which is gentle
    // enough to walk.
    auto height = [](float x, float z) { return 1 + 0.6f * std::sin(x / 3) + 0.4f * std::sin(z / 2); };
    Mesh hills;
    constexpr uint32_t side = 40;                        // half a metre each
    for (uint32_t i = 0; i < side * side; i++)
    {
        // The hills begin at x = 30, ten metres beyond the meadow's edge, so the two don't mix.
        float x = 30 + float(i % side) / 2, z = float(i / side) / 2;
        hills.vertices.push_back({x, height(x, z), z});
        // Two triangles for each square; point 0 gives (0, 40, 41) and (0, 41, 1). The last row
        // and column have no neighbours to make a square with.
        if (i % side + 1 < side && i / side + 1 < side) hills.parts[0].insert(hills.parts[0].end(), {i, i + side, i + side + 1, i, i + side + 1, i + 1});
    }
    Create("hills", &root).Add<MeshCollider>().SetMesh(hills);
    surface.BuildNow();
    // Keeps about a metre from the edges of the hills, as the mesh ends a little before them.
    for (float x = 31; x < 48; x += 1.3f)
        for (float z = 1; z < 18; z += 1.7f)
        {
            std::optional<Vector3> on = NearestOnMesh({x, height(x, z), z}, 0.5f);
            ASSERT_TRUE(on) << x << " " << z;
            // Compared with the height at the point that was found, which may lie a little beside
            // the one asked for.
            EXPECT_NEAR(on->y, height(on->x, on->z), 0.2f) << x << " " << z; // as far as feet still find the ground
        }
}

TEST_F(NavigationTest, AnAgentKnowsItsWayAtOnceAndThatItArrived)
{
    NavigationAgent& agent = AddAgent({-10, 0, 0});
    EXPECT_FALSE(agent.HasPath());
    agent.SetDestination({10, 0, 0});
    // No frame has run since SetDestination: the way is found within the call, and callers may
    // read status, corners and distance at once.
    EXPECT_EQ(agent.Status(), PathStatus::Complete);
    EXPECT_TRUE(agent.HasPath());
    EXPECT_GE(agent.Corners().size(), 4u);
    EXPECT_NEAR(agent.RemainingDistance(), 22, 1);
    Walk(2);
    EXPECT_NEAR(agent.RemainingDistance(), 15.5f, 1);
    // The cosine of the angle between looking and walking: more than 0.9 means less than about 26
    // degrees.
    EXPECT_GT(Dot(agent.Object().Forward(), Normalized(agent.Velocity())), 0.9f);
    Walk(1.5f);
    // Both ways round the hut are equally long, so the side is left open.
    EXPECT_GT(std::abs(agent.Object().Position().z), 3); // round the hut, not through it
    Walk(6);
    EXPECT_LT(Distance(agent.Object().Position(), {10, 0, 0}), 0.15f);
    // Having arrived must last. The status stays Complete and the distance small while HasPath
    // turns false, so a caller can ask in a later frame too.
    for (int i = 0; i < 3; i++)
    {
        EXPECT_EQ(agent.Status(), PathStatus::Complete);
        EXPECT_LE(agent.RemainingDistance(), agent.StoppingDistance());
        EXPECT_FALSE(agent.HasPath());
        Walk(1);
    }
    agent.SetStoppingDistance(2);
    agent.SetDestination({10, 0, 8});
    EXPECT_GT(agent.RemainingDistance(), agent.StoppingDistance());
    Walk(5);
    EXPECT_LE(agent.RemainingDistance(), 2);
    // It stops because it is near enough, not because it has gone all the way to the goal.
    EXPECT_GT(agent.RemainingDistance(), 1);
}

// Walls make the way so long that it is found piece by piece, and each piece ends near enough, but behind walls.
TEST_F(NavigationTest, AnAgentGoesALongWayThoughItsEndIsNear)
{
    // Both would stand in the lanes between the walls.
    for (const char* thing : {"hut", "platform"}) DestroyNow(*root.FindPart(thing));
    // Each wall leaves a gap of 1.2 m at one end: even ones reach from -20 to 18.8, odd ones from
    // -18.8 to 20. So the way runs the whole width of the meadow between one wall and the next.
    for (int i = 0; i < 32; i++) AddBox("wall", {i % 2 ? 0.6f : -0.6f, 1, -18.7f + 1.2f * float(i)}, {38.8f, 2, 0.1f});
    surface.BuildNow();
    NavigationAgent& agent = AddAgent({0, 0, -19.3f});
    // More than the 38.6 m between start and goal as the crow flies. An agent that measured
    // straight, or only to the end of the piece found so far, would think it had arrived.
    agent.SetStoppingDistance(60);
    agent.SetDestination({0, 0, 19.3f});
    EXPECT_GT(agent.RemainingDistance(), 500);
    Walk(1);
    EXPECT_GT(std::abs(agent.Object().Position().x), 2);
}

// Round the hut's corners, and through the only gap in a long wall beside it.
TEST_F(NavigationTest, ALargeAgentKeepsClearOfThingsAndStillGetsThroughGaps)
{
    const Vector3 goal{10, 0, 0};
    for (bool isWalled : {false, true})
    {
        SCOPED_TRACE(isWalled);
        if (isWalled)
        {
            // The walls reach from z = -21 to -4.2 and from 3 to 20. Together with the hut's side
            // at -3 this leaves one gap of 1.2 m, narrower than the agent's 2 m.
            AddObstacle({0, 1, -12.6f}, {1, 2, 16.8f});
            AddObstacle({0, 1, 11.5f}, {1, 2, 17});
        }
        NavigationAgent& agent = AddAgent({-10, 0, 0});
        agent.SetRadius(1);
        agent.SetDestination(goal);
        float nearest = 100;
        for (int i = 0; i < 60 * 12; i++)
        {
            RunFrame(1 / 60.f);
            const Vector3 at = agent.Object().Position();
            // Distance to the hut's square: what each axis has beyond 3, or 0 within it. At (-4,
            // 0, 3.5) that is the length of (1, 0.5), about 1.12.
            nearest = std::min(nearest, Length(Vector2{std::max(std::abs(at.x) - 3, 0.f), std::max(std::abs(at.z) - 3, 0.f)}));
        }
        EXPECT_LT(Distance(agent.Object().Position(), goal), 0.2f);
        // In the gap the middle is only 0.6 m from the hut, so the clearance can't be asked for
        // there.
        EXPECT_TRUE(isWalled || nearest > 0.75f) << nearest;
        // Otherwise the first agent would stand at the goal when the second one arrives.
        DestroyNow(agent.Object());
    }
}

// Along a fence and round its end, by the way that is found and led by hand.
TEST_F(NavigationTest, WhoeverWalksRoundAWallsEndKeepsHisShouldersClearOfIt)
{
    // Half sizes: the fence reaches from 8.75 to 11.25 in x and from 9.85 to 10.15 in z, right
    // between start and goal.
    const Vector3 half{1.25f, 0.65f, 0.15f}, fence{10, half.y, 10};
    AddObstacle(fence, half * 2);
    for (bool isLed : {false, true})
    {
        SCOPED_TRACE(isLed);
        NavigationAgent& person = AddAgent({10, 0, 8});
        person.SetRadius(0.35f);
        if (!isLed) person.SetDestination({10, 0, 12});
        float nearest = 100;
        for (int i = 0; i < 60 * 3 && person.Object().Position().z < 11.8f; i++)
        {
            const Vector3 before = person.Object().Position();
            // Leads at about 4 m a second, slantwise until x is 11.57 and then north. That line
            // passes the fence's end at 11.25 by less than 0.4 m, so Move itself has to make room
            // to keep the distance of 0.42 asked for below.
            if (isLed) person.Move((before.x < 11.57f ? Vector3{0.7f, 0, 0.7f} : Vector3{0, 0, 1}) * (4 / 60.f));
            RunFrame(1 / 60.f);
            const Vector3 from = person.Object().Position() - fence;
            nearest = std::min(nearest, Length(Vector2{std::max(std::abs(from.x) - half.x, 0.f), std::max(std::abs(from.z) - half.z, 0.f)}));
        }
        EXPECT_GT(person.Object().Position().z, 11.7f);
        EXPECT_GT(nearest, 0.42f);
        DestroyNow(person.Object());
    }
}

TEST_F(NavigationTest, ALargeAgentAtEaseStandsClearOfThings)
{
    NavigationAgent& agent = AddAgent({-3.5f, 0, 0});    // beside the hut
    // The wall is half a metre away, nearer than the radius, yet only an agent at ease may move
    // away by itself. It then goes to x = -3 - 1 = -4.
    agent.SetRadius(1);
    Walk(2);
    EXPECT_GT(agent.Object().Position().x, -3.6f) << "it may be at work there";
    agent.SetAtEase(true);
    Walk(2);
    EXPECT_NEAR(agent.Object().Position().x, -4, 0.15f);
    const Vector3 there = agent.Object().Position();
    Walk(2);
    // Compared exactly: once it has room it must not tremble or creep on.
    EXPECT_EQ(agent.Object().Position(), there) << "it rests";
    // Being at ease doesn't keep it from going where it is sent.
    agent.SetDestination({-10, 0, 0});
    Walk(5);
    EXPECT_LT(agent.Object().Position().x, -9.8f);
}

TEST_F(NavigationTest, ALongAgentKeepsItsHeadOutOfWhoeverWalksIntoIt)
{
    SceneObject& beast = *LoadObjectsFrom(R"({ "name": "Beast", "position": [-10, 0, 0], "NavigationAgent": { "_reach": 1 } })", "beast", &root); // it looks north
    NavigationAgent& person = AddAgent({-10, 0, 3});
    for (int i = 0; i < 90; i++)
    {
        // Two metres a second for 90 frames are 3 m, which would end right in the beast's middle.
        person.Move({0, 0, -2 / 60.f});
        RunFrame(1 / 60.f);
        // Measured from a point 0.6 m ahead of the beast's middle, since a circle round the middle
        // alone would leave the head uncovered.
        EXPECT_GT(Distance(beast.Position() + beast.Forward() * 0.6f, person.Object().Position()), 0.6f) << i;
    }
}

TEST_F(NavigationTest, LongAgentsKeepTheirEndsApart)
{
    const char* beast = R"({ "name": "Beast", "position": [-10, 0, {0}], "NavigationAgent": { "_reach": 1 } })"; // it looks north
    SceneObject &behind = *LoadObjectsFrom(Replace(beast, "{0}", "0"), "beast", &root), &before = *LoadObjectsFrom(Replace(beast, "{0}", "1.3"), "beast", &root);
    // Neither has a goal, so only their keeping apart can turn the 1.3 m between them into more
    // than 1.8 m.
    Walk(2);
    EXPECT_GT(Distance(behind.Position(), before.Position()), 1.8f);
}

TEST_F(NavigationTest, OutOfReachIsToldApartFromOffTheMesh)
{
    NavigationAgent& agent = AddAgent({-10, 0, 0});
    // The platform is part of the mesh, but nothing joins it to the meadow. So there is a way, and
    // it ends on the ground as near as one can get.
    agent.SetDestination({0, 2.1f, 15});                 // on the platform
    EXPECT_EQ(agent.Status(), PathStatus::Partial);
    ASSERT_FALSE(agent.Corners().empty());
    EXPECT_LT(agent.Corners().back().y, 0.1f);
    Walk(10);
    // Having walked as far as it can doesn't turn Partial into Complete: callers can still tell
    // this from an arrival.
    EXPECT_EQ(agent.Status(), PathStatus::Partial);
    EXPECT_FALSE(agent.Corners().empty());
    agent.SetDestination({100, 0, 0});
    EXPECT_EQ(agent.Status(), PathStatus::Invalid);
    EXPECT_TRUE(agent.Corners().empty());
    EXPECT_FALSE(agent.HasPath());
    // With no way at all the distance is huge, so that comparing it with the stopping distance
    // doesn't look like an arrival.
    EXPECT_GT(agent.RemainingDistance(), 1e6f);
}

TEST_F(NavigationTest, ObstaclesFollowTheirObjects)
{
    NavigationAgent& agent = AddAgent({-10, 0, 0});
    agent.SetDestination({-10, 0, 10});
    float straight = agent.RemainingDistance();
    NavigationObstacle& wall = AddObstacle({-10, 1, 5}, {8, 2, 1});
    agent.SetDestination({-10, 0, 10});                  // in the same frame
    EXPECT_GT(agent.RemainingDistance(), straight + 1);
    // Wider than the 40 m of the meadow, so there is no way round.
    wall.SetSize({100, 2, 1});                           // right through the meadow
    agent.SetDestination({-10, 0, 10});
    EXPECT_EQ(agent.Status(), PathStatus::Partial);
    wall.Object().SetActive(false);
    EXPECT_EQ(FindPath({-10, 0, 0}, {-10, 0, 10}).status, PathStatus::Complete);
    EXPECT_EQ(agent.Status(), PathStatus::Complete);     // an agent on its way gets the new status
    Walk(1);
    wall.Object().SetActive(true);
    // The wall now covers z from 14.5 to 15.5: a goal at 10 lies before it, one at 19 behind it.
    wall.Object().SetPosition({-10, 1, 15});
    EXPECT_EQ(FindPath({-10, 0, 0}, {-10, 0, 10}).status, PathStatus::Complete);
    EXPECT_EQ(FindPath({-10, 0, 0}, {-10, 0, 19}).status, PathStatus::Partial);
    DestroyNow(wall.Object());
    EXPECT_EQ(FindPath({-10, 0, 0}, {-10, 0, 19}).status, PathStatus::Complete);
}

TEST_F(NavigationTest, AGateLetsThoseThroughForWhomItOpens)
{
    // The fences cover z from -20 to -1 and from 2 to 20. The gate, 3 m wide round 0.5, fills
    // exactly what is left.
    AddObstacle({10, 1, -10.5f}, {1, 2, 19});             // a fence from border to border, with a gap behind the hut
    AddObstacle({10, 1, 11}, {1, 2, 18});
    SceneObject& gate = *LoadObjectsFrom(R"({ "name": "Gate", "position": [10, 1, 0.5], "NavigationObstacle": { "_size": [0.6, 2, 3], "_isGate": true } })", "gate", &root);
    SceneObject& beast = *LoadObjectsFrom(R"({ "name": "Beast", "position": [13, 0, 0], "NavigationAgent": { "_opensGates": false } })", "beast", &root);
    const Vector3 there{7, 0, 0};
    EXPECT_EQ(FindPath({13, 0, 0}, there).status, PathStatus::Complete);
    // The last argument says whether gates may be passed; without it they may.
    EXPECT_EQ(FindPath({13, 0, 0}, there, false).status, PathStatus::Partial);
    NavigationAgent &person = AddAgent({13, 0, 2}), &stranger = *beast.Get<NavigationAgent>();
    person.SetDestination(there);
    stranger.SetDestination(there);
    EXPECT_EQ(stranger.Status(), PathStatus::Partial);
    // The fence straight ahead is only about 4 m from the goal and the gate more than 8 m, but
    // going on is possible only at the gate once it opens.
    EXPECT_LT(Distance(FindPath({13, 0, 9}, {7, 0, 9}, false).corners.back(), {10.7f, 0, 1.5f}), 1) << "not at the fence, which is nearer";
    Walk(4);
    EXPECT_LT(person.Object().Position().x, 8);
    EXPECT_GT(beast.Position().x, 10) << "it stays before it";
    // A gate that is switched off blocks nobody. The beast goes on without being sent again.
    gate.SetActive(false);
    Walk(4);
    EXPECT_LT(beast.Position().x, 8) << "it is open";
}

TEST_F(NavigationTest, WarpMoveStopAndSwitchOff)
{
    NavigationAgent& agent = AddAgent({100, 0, 0});
    EXPECT_FALSE(agent.IsOnMesh());
    agent.SetDestination({0, 0, 10});
    EXPECT_EQ(agent.Status(), PathStatus::Invalid);
    EXPECT_FALSE(agent.Warp({200, 0, 0}));
    // Warp puts the agent down on the mesh, here half a metre lower than asked.
    EXPECT_TRUE(agent.Warp({-10, 0.5f, 0}));
    EXPECT_TRUE(agent.IsOnMesh());
    EXPECT_LT(Distance(agent.Object().Position(), {-10, 0, 0}), 0.05f);
    // Ten metres in all, which would end in the hut at x = 0. Move acts at once, without a frame,
    // and stops at the edge of the mesh.
    for (int i = 0; i < 100; i++) agent.Move({0.1f, 0, 0}); // against the hut's wall
    EXPECT_NEAR(agent.Object().Position().x, -3.4f, 0.3f);
    agent.SetDestination({-10, 0, 0});
    // Stopping keeps the way, also across a new mesh, so the agent can go on later without a new
    // goal.
    agent.SetStopped(true);
    Vector3 place = agent.Object().Position();
    Walk(1);
    EXPECT_EQ(agent.Object().Position(), place);
    surface.BuildNow();
    Walk(1);
    EXPECT_LT(Distance(agent.Object().Position(), place), 0.1f) << "nor on a new mesh";
    EXPECT_TRUE(agent.HasPath());
    agent.SetStopped(false);
    Walk(1);
    EXPECT_GT(Distance(agent.Object().Position(), place), 1);
    agent.SetEnabled(false);
    // While it is off, a goal, a warp and a move do nothing, but the order to stop is remembered
    // and holds when it is on again.
    agent.SetDestination({-10, 0, 10});
    EXPECT_FALSE(agent.Warp({-10, 0, 10}));
    agent.Move({0, 0, 5});
    agent.SetStopped(true);
    place = agent.Object().Position();
    Walk(1);
    EXPECT_EQ(agent.Object().Position(), place);
    EXPECT_EQ(agent.Status(), PathStatus::Invalid);
    agent.SetEnabled(true);
    agent.Object().SetPosition({-10, 0, 10});            // moved by others, it goes on from there
    agent.SetDestination({-10, 0, 0});
    Walk(1);
    EXPECT_GT(agent.Object().Position().z, 9.9f) << "it was told to stop while it was off";
    agent.SetStopped(false);
    Walk(1);
    // It walks on from z = 10, where it was put, not from its old place near z = 0.
    EXPECT_GT(agent.Object().Position().z, 5);
}

TEST_F(NavigationTest, ANewMeshChangesNothingForThoseWhoHaveArrived)
{
    NavigationAgent &agent = AddAgent({-10, 0, 0}), &other = AddAgent({10, 0, 0});
    agent.SetDestination({-10, 0, 1});
    Walk(1.5f);
    EXPECT_FALSE(agent.HasPath());
    // It has arrived and doesn't walk back when pushed. A new mesh finds ways anew for those still
    // walking, and must not send this one back to its old goal.
    agent.Move({0, 0, 4});                               // pushed away
    Walk(0.5f);
    const Vector3 place = agent.Object().Position();
    other.SetDestination({10, 0, 10});
    surface.BuildNow();
    Walk(0.5f);
    EXPECT_LT(Distance(agent.Object().Position(), place), 0.1f);
    EXPECT_TRUE(other.HasPath());
    surface.SetEnabled(false);
    EXPECT_FALSE(other.HasPath()) << "there is no mesh any more";
}

namespace {

class Builder : public Component
{
public:
    int frames = 0;
    bool isReady = false;
    void Begin() { Start(Run()); }
    Routine Run()
    {
        int start = FrameCount();
        Ref<NavigationSurface> surface = Find<NavigationSurface>();
        // Goes on when the new mesh is in use, so FindPath two lines below already asks that one.
        co_await surface->Build();
        frames = FrameCount() - start;
        isReady = FindPath({-10, 0, 0}, {10, 0, 0}).status == PathStatus::Complete;
    }
};

}
COMPONENT(Builder)

TEST_F(NavigationTest, TheMeshIsReadyWhenTheRoutineEnds)
{
    Builder& builder = root.Add<Builder>();
    // Cuts the meadow in two, but as a collider it counts only from the next build. This shows
    // which mesh answers.
    AddBox("wall", {0, 1, 8}, {41, 2, 1});
    NavigationAgent& agent = AddAgent({-10, 0, 0});
    agent.SetDestination({10, 0, 15});
    EXPECT_EQ(agent.Status(), PathStatus::Complete);     // the old mesh is used until the new one is ready
    builder.Begin();
    EXPECT_FALSE(builder.isReady);
    // The frames are very short because the build is shared out by frames, not by time.
    for (int i = 0; i < 20; i++) RunFrame(0.001f);
    EXPECT_TRUE(builder.isReady);
    // The squares are 4.8 m wide, so the meadow takes 9 × 9 = 81: 64 in the first frame and 17 in
    // the second.
    EXPECT_EQ(builder.frames, 2);                        // 81 squares, 64 a frame
    EXPECT_EQ(agent.Status(), PathStatus::Partial);
    surface.SetEnabled(false);
    EXPECT_FALSE(agent.IsOnMesh());
    EXPECT_EQ(FindPath({-10, 0, 0}, {10, 0, 0}).status, PathStatus::Invalid);
    // The mesh comes back without a build, and the agent is on it at once.
    surface.SetEnabled(true);
    EXPECT_TRUE(agent.IsOnMesh());
}

TEST_F(NavigationTest, TellsWhatCanNotBeBuilt)
{
    // All the floors stand over one another within a single square, so only that one has too many
    // layers and one line is logged.
    for (int floor = 1; floor <= 80; floor++) AddBox("floor", {11.2f, floor * 2.5f, 11.2f}, {2, 0.2f, 2});
    LogCapture log;
    surface.BuildNow();                                  // the library can link at most 62 layers
    ASSERT_EQ(log.Lines().size(), 1u);
    EXPECT_TRUE(log.Has("the ground from (8.8, -1.1, 8.8) to (13.6, 202, 13.6) may have holes")) << log.Lines()[0];
    EXPECT_TRUE(log.Has("too many layers"));
    // At 4.8 m a square this land would need more than a million of them. The build throws and
    // leaves the mesh in use as it was.
    AddBox("land", {0, -5, 0}, {5000, 1, 5000});
    EXPECT_THROW(surface.BuildNow(), std::runtime_error);
    EXPECT_EQ(FindPath({-10, 0, 0}, {10, 0, 0}).status, PathStatus::Complete) << "the old mesh stays";
}

// Whatever comes, goes and moves: nobody walks off the mesh, into the hut or into an obstacle. SEED=7 makes it another story.
TEST_F(NavigationTest, StaysRightWhenEverythingChanges)
{
    const char* given = std::getenv("SEED");
    uint32_t seed = given ? uint32_t(std::atoi(given)) : 5;
    // A generator of its own, so a seed tells the same story with every standard library. It takes
    // the upper bits, as the low bits of such a generator repeat after a few steps. The result is
    // from 0 to count - 1.
    auto pick = [&](int count) { seed = seed * 1664525 + 1013904223; return int((seed >> 16) % uint32_t(count)); };
    // Whole metres from -18 to 17, on purpose also inside the hut and the obstacles.
    auto spot = [&] { return Vector3{float(pick(36) - 18), 0, float(pick(36) - 18)}; };
    // Refs turn empty when their object is destroyed. The lists keep the empty ones, so at most
    // 100 agents and 30 walls are made in one run.
    std::vector<Ref<SceneObject>> agents, walls;
    for (int i = 0; i < 1500; i++)
    {
        if (agents.size() < 100 && pick(6) == 0) agents.push_back(AddAgent(spot()).Object());
        if (walls.size() < 30 && pick(40) == 0) walls.push_back(AddObstacle(spot(), {float(pick(5) + 1), 2, float(pick(5) + 1)}).Object());
        Ref<SceneObject> who = agents.empty() ? nullptr : agents[size_t(pick(int(agents.size())))];
        if (who)
            switch (pick(12))
            {
            case 0: who->SetActive(!who->ActiveSelf()); break;
            case 1: if (pick(4) == 0) DestroyNow(*who); break;
            case 2: who->Get<NavigationAgent>()->Warp(spot()); break;
            case 3: who->Get<NavigationAgent>()->Move(spot() * 0.1f); break;
            case 4: who->SetPosition(spot()); break;
            case 5: who->Get<NavigationAgent>()->SetStopped(pick(2)); break;
            case 6: who->Get<NavigationAgent>()->ResetPath(); break;
            default: who->Get<NavigationAgent>()->SetDestination(spot()); break;
            }
        Ref<SceneObject> wall = walls.empty() ? nullptr : walls[size_t(pick(int(walls.size())))];
        if (wall && pick(30) == 0) wall->SetActive(!wall->ActiveSelf());
        if (wall && pick(30) == 0) wall->SetPosition(spot());
        if (wall && pick(100) == 0) DestroyNow(*wall);
        if (pick(300) == 0) surface.BuildNow();
        RunFrame(1 / 60.f);
        for (const Ref<SceneObject>& object : agents)
        {
            Ref<NavigationAgent> agent = object ? object->Get<NavigationAgent>() : nullptr;
            // Agents that are switched off or were put down beside the mesh have no place on it to
            // be checked.
            if (!agent || !agent->IsOnMesh()) continue;
            std::optional<Vector3> on = NearestOnMesh(object->Position(), 1);
            ASSERT_TRUE(on) << "frame " << i;
            ASSERT_LT(Distance(*on, object->Position()), 0.3f) << "frame " << i;
        }
    }
}
