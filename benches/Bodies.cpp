/*
 * Compares the engine's rays, paths and walking agents with direct calls to Bullet and Detour on
 * the same data, and the building of ways over bumpy ground with that over level ground. Each
 * comparison builds its objects under a root and destroys it at the end, so the next one starts
 * without them. The places come from one shared random seed, so a change in how many numbers one
 * part draws also changes the parts after it. Where the two sides give different results, a line
 * is printed, as their times would then not be for the same work.
 */
#include "benches/Compare.h"
#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "engine/navigation/Crowd.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Mesh.h"
#include <recastnavigation/DetourCommon.h>
#include <recastnavigation/DetourCrowd.h>
#include <btBulletCollisionCommon.h>

using namespace engine;

// Both physics worlds get the same boxes, like the trees, stones and walls of a place.
static uint32_t seed = 1;
// The product wraps around at 32 bits. The upper 24 bits fit a float exactly, so the result is at
// least 0 and stays below 1. From seed 1 the first value is about 0.236.
static float Share() { return float((seed = seed * 1664525 + 1013904223) >> 8) / float(1 << 24); }
static Vector3 Spot() { return {Share() * 200, Share() * 2, Share() * 200}; }

// The order of the members matters: the world points to the three before it, so it is made after
// them and destroyed before them. The shapes likewise outlive the objects that use them.
struct RawWorld
{
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btCollisionWorld world{&dispatcher, &broadphase, &configuration};
    std::vector<std::unique_ptr<btCollisionShape>> shapes;
    std::vector<std::unique_ptr<btCollisionObject>> objects;

    // The objects are freed before the world, so they have to leave it first; otherwise its
    // destructor would reach for freed memory.
    ~RawWorld() { for (auto& object : objects) world.removeCollisionObject(object.get()); }
    void Add(Vector3 position, Vector3 size)
    {
        // Bullet wants half the size: a box of 2 × 4 × 2 is given as 1 × 2 × 1.
        shapes.push_back(std::make_unique<btBoxShape>(btVector3(size.x, size.y, size.z) / 2));
        objects.push_back(std::make_unique<btCollisionObject>());
        objects.back()->setCollisionShape(shapes.back().get());
        // Placed before it enters the world, which works out the object's bounds on entry.
        Move(objects.size() - 1, position);
        // The mask leaves out the static group, so the boxes don't form pairs with each other.
        world.addCollisionObject(objects.back().get(), btBroadphaseProxy::StaticFilter, btBroadphaseProxy::AllFilter ^ btBroadphaseProxy::StaticFilter);
    }
    // Changes only the position. For an object already in the world the caller must also update
    // its bounds, or rays are tested against the old ones.
    void Move(size_t i, Vector3 position) { objects[i]->setWorldTransform(btTransform(btQuaternion::getIdentity(), {position.x, position.y, position.z})); }
    // Returns the part of the way up to the nearest hit: 0.25 for a hit after 5 of 20 metres, and
    // 1 if nothing is hit.
    float Ray(Vector3 from, Vector3 to)
    {
        btVector3 a(from.x, from.y, from.z), b(to.x, to.y, to.z);
        btCollisionWorld::ClosestRayResultCallback hit(a, b);
        hit.m_collisionFilterGroup = hit.m_collisionFilterMask = btBroadphaseProxy::AllFilter;
        world.rayTest(a, b, hit);
        return hit.hasHit() ? hit.m_closestHitFraction : 1;
    }
};

static void CompareRays()
{
    SceneObject& root = Create("bench");
    RawWorld raw;
    std::vector<SceneObject*> boxes;
    for (int i = 0; i < 2000; i++)
    {
        Vector3 position = Spot(), size{Share() * 2 + 0.2f, Share() * 4 + 0.2f, Share() * 2 + 0.2f};
        SceneObject& box = Create("box", &root);
        box.SetPosition(position);
        box.Add<BoxCollider>().SetSize(size);
        boxes.push_back(&box);
        raw.Add(position, size);
    }
    raw.world.updateAabbs();
    // Half of the rays go down to the ground, half of them ahead, as in the game.
    std::vector<std::pair<Vector3, Vector3>> rays;
    for (int i = 0; i < 10000; i++)
    {
        Vector3 from = Spot(), way = Vector3{Share() - 0.5f, 0, Share() - 0.5f} * 60;
        // Odd rays start at a height of 10 and end at -10; even ones stay level and go up to 30
        // metres along each axis.
        if (i % 2) from.y = 10, way = {0, -20, 0};
        rays.emplace_back(from, from + way);
    }
    // Counting the hits keeps the results in use and lets the two worlds be compared at the end.
    int ourHits = 0, rawHits = 0;
    auto ours = [&](size_t i) { ourHits += bool(Raycast({rays[i].first, rays[i].second - rays[i].first}, Distance(rays[i].first, rays[i].second))); };
    auto theirs = [&](size_t i) { rawHits += raw.Ray(rays[i].first, rays[i].second) < 1; };
    bench::Compare("10,000 rays among 2,000 boxes", 1.1, [&] { for (size_t i = 0; i < rays.size(); i++) ours(i); },
                   [&] { for (size_t i = 0; i < rays.size(); i++) theirs(i); });

    uint32_t ourSeed = 7, rawSeed = 7;
    // Lends the shared seed to one side for the time of its moves. Both sides start at 7 and so
    // draw the same boxes and places, however their rounds are mixed. The second swap also leaves
    // the shared seed as it was, so later parts don't depend on the number of rounds.
    auto move = [&](uint32_t& own, auto place) {
        std::swap(seed, own);
        for (int i = 0; i < 100; i++)
        {
            size_t which = size_t(Share() * 1999);
            place(which, Spot());
        }
        std::swap(seed, own);
    };
    bench::Compare("10,000 rays, 100 colliders moving before each 100", 1.5,
        [&] {
            for (size_t i = 0; i < rays.size(); i++)
            {
                // True for ray 0, 100, 200 and so on: 100 times in a run, with 100 moves each.
                if (i % 100 == 0) move(ourSeed, [&](size_t which, Vector3 to) { boxes[which]->SetPosition(to); });
                ours(i);
            }
        },
        [&] {
            for (size_t i = 0; i < rays.size(); i++)
            {
                // Besides the move, the box's bounds in the search tree are renewed, without which
                // the rays would miss it at its new place.
                if (i % 100 == 0) move(rawSeed, [&](size_t which, Vector3 to) { raw.Move(which, to); raw.world.updateSingleAabb(raw.objects[which].get()); });
                theirs(i);
            }
        });
    // Tolerates a difference of 2%: with 5,000 raw hits, up to 100 more or fewer.
    if (std::abs(ourHits - rawHits) > rawHits / 50) std::printf("the two worlds differ: %d hits, %d hits\n", ourHits, rawHits);
    DestroyNow(root);
}

static void CompareWalks()
{
    SceneObject& root = Create("bench");
    auto add = [&](Vector3 position, Vector3 size) {
        SceneObject& box = Create("box", &root);
        box.SetPosition(position);
        box.Add<BoxCollider>().SetSize(size);
    };
    // The centre lies half a metre down, so the top of the ground is at height 0; the boxes below,
    // 2 metres high with their centre at 1, stand on it.
    add({50, -0.5f, 50}, {100, 1, 100});
    for (int i = 0; i < 300; i++) add({Share() * 100, 1, Share() * 100}, {Share() * 2 + 0.5f, 2, Share() * 2 + 0.5f});
    root.Add<NavigationSurface>().BuildNow();

    // Both crowds walk on the same mesh, between the same points.
    constexpr int count = 300;
    std::vector<std::pair<Vector3, Vector3>> ways;
    // A point inside a box may have no mesh near it, so pairs are drawn until 300 have both ends
    // on the mesh. This needs a mesh that was built.
    while (int(ways.size()) < count)
        if (auto from = NearestOnMesh({Share() * 100, 0, Share() * 100}, 1), to = NearestOnMesh({Share() * 100, 0, Share() * 100}, 1); from && to) ways.emplace_back(*from, *to);
    dtNavMeshQuery& query = Crowd::Mesh()->Query();
    const dtQueryFilter everywhere;
    const float reach[] = {1, 2, 1};

    float ourLength = 0, rawLength = 0;
    // Joins the start of one way with the end of another: i = 2 goes from start 2 to end 14. The
    // pairs repeat after 300, so the 1,000 queries cover 300 different ones.
    bench::Compare("1,000 path queries", 1.1,
        [&] { for (int i = 0; i < 1000; i++) ourLength += float(FindPath(ways[size_t(i % count)].first, ways[size_t(i * 7 % count)].second).corners.size()); },
        [&] {
            for (int i = 0; i < 1000; i++)
            {
                Vector3 from = ways[size_t(i % count)].first, to = ways[size_t(i * 7 % count)].second, start, end, corners[256];
                dtPolyRef first = 0, last = 0, polygons[256];
                int polygonCount = 0, cornerCount = 0;
                // Detour takes a point as three floats in a row, so Vector3 has to keep x, y and z
                // next to each other. A path is searched between polygons, so both ends are first
                // brought onto the mesh.
                query.findNearestPoly(&from.x, reach, &everywhere, &first, &start.x);
                query.findNearestPoly(&to.x, reach, &everywhere, &last, &end.x);
                query.findPath(first, last, &start.x, &end.x, &everywhere, polygons, &polygonCount, 256);
                query.findStraightPath(&start.x, &end.x, polygons, polygonCount, &corners[0].x, nullptr, nullptr, &cornerCount, 256);
                rawLength += float(cornerCount);
            }
        });
    // Sums of whole corners are exact in a float up to 2^24, so they may be compared without a
    // tolerance.
    if (ourLength != rawLength) std::printf("the paths differ: %g corners, %g corners\n", ourLength, rawLength);

    std::vector<NavigationAgent*> agents;
    dtCrowd* raw = dtAllocCrowd();
    raw->init(512, 1, &Crowd::Mesh()->Library());
    for (auto& [from, to] : ways)
    {
        SceneObject& object = Create("agent", &root);
        object.SetPosition(from);
        agents.push_back(&object.Add<NavigationAgent>());
        // Takes over the settings of the engine's agent, so both crowds walk by the same ones.
        dtCrowdAgentParams params = Crowd::Walker(*agents.back())->params;
        // A new crowd gives out its places from 0 upwards, so agent i belongs to way i; the loops
        // below count on that.
        raw->addAgent(&from.x, &params);
    }
    auto frames = [](auto step) { for (int i = 0; i < 300; i++) step(); };
    float ourWay = 0, rawWay = 0;
    bool there = false, rawThere = false;
    bench::Compare("300 agents walking for 300 frames", 1.15,
        [&] {
            // Turns the direction in each round. Sent to the same goal again, agents that had
            // arrived would just stand there.
            there = !there;
            for (int i = 0; i < count; i++) agents[size_t(i)]->SetDestination(there ? ways[size_t(i)].second : ways[size_t(i)].first);
            frames([] { RunFrame(1 / 60.f); });
            for (int i = 0; i < count; i++) ourWay += Distance(agents[size_t(i)]->Object().Position(), ways[size_t(i)].first);
        },
        [&] {
            rawThere = !rawThere;
            for (int i = 0; i < count; i++)
            {
                Vector3 to = rawThere ? ways[size_t(i)].second : ways[size_t(i)].first, end;
                dtPolyRef polygon = 0;
                // Detour wants the goal as a polygon and a point on it, not as a free position.
                query.findNearestPoly(&to.x, reach, &everywhere, &polygon, &end.x);
                raw->requestMoveTarget(i, polygon, &end.x);
            }
            frames([&] { raw->update(1 / 60.f, nullptr); });
            for (int i = 0; i < count; i++) rawWay += Distance({raw->getAgent(i)->npos[0], raw->getAgent(i)->npos[1], raw->getAgent(i)->npos[2]}, ways[size_t(i)].first);
        }, 7);
    // Compares how far the agents are from their first points after each round, summed up, and
    // tolerates 10%.
    if (std::abs(ourWay - rawWay) > rawWay / 10) std::printf("the crowds differ: %g m, %g m\n", ourWay, rawWay);
    // This crowd walks on the engine's mesh, so it goes before the root with the surface.
    dtFreeCrowd(raw);
    DestroyNow(root);
}

// A field of 40 × 40 metres with hills and bumps of these heights.
static NavigationSurface& MakeGround(SceneObject& root, float hills, float bumps)
{
    constexpr int side = 80;
    constexpr float step = 0.5f;
    Mesh mesh;
    for (int z = 0; z <= side; z++)
        for (int x = 0; x <= side; x++)
        {
            float height = hills * SmoothNoise(float(x) * 0.06f, float(z) * 0.06f) + bumps * SmoothNoise(float(x) * 0.45f, float(z) * 0.45f);
            mesh.vertices.push_back({float(x) * step, height, float(z) * step});
            // The rows have 81 corners, one more than squares: x = 2, z = 1 is corner 83, and the
            // one behind it in the next row is 164.
            uint32_t corner = uint32_t(z * (side + 1) + x), above = corner + side + 1;
            // Two triangles for each square, both turned upwards. The last row and column only
            // close the squares before them and start none.
            if (x < side && z < side) mesh.parts[0].insert(mesh.parts[0].end(), {corner, above, above + 1, corner, above + 1, corner + 1});
        }
    SceneObject& ground = Create("ground", &root);
    ground.Add<MeshCollider>().SetMesh(mesh);
    return ground.Add<NavigationSurface>();
}
static void CompareGrounds()
{
    SceneObject& root = Create("bench");
    NavigationSurface &bumpy = MakeGround(root, 2, 0.3f), &level = MakeGround(root, 0, 0);
    // Both grounds have the same 12,800 triangles, so only their shape makes the difference.
    bench::Compare("the ways over bumpy ground, beside those over a level one", 1.5, [&] { bumpy.BuildNow(); }, [&] { level.BuildNow(); });
    DestroyNow(root);
}

BENCH(bodies)
{
    CompareRays();
    CompareGrounds();
    CompareWalks();
}
