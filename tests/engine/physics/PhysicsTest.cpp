/*
 * Tests rays, sweeps, overlaps, trigger callbacks and moving bodies against small worlds built in
 * code or loaded from JSON. Scene puts its objects under one root and destroys them with it. Ray
 * tests ask at once after a change, while trigger and body tests run frames first, because their
 * results come with the fixed steps of 0.02 seconds. Layer rules and the hooks of Visitors are
 * shared by all tests in the process, so whoever changes them has to put them back.
 */
#include "engine/physics/Physics.h"
#include "engine/Engine.h"
#include "engine/physics/Rigidbody.h"
#include "engine/physics/TriangleMesh.h"
#include "engine/physics/TriggerListener.h"
#include "engine/picture/Mesh.h"
#include "game/core/settings/Layers.h"
#include <gtest/gtest.h>
#include <set>

using namespace engine;

namespace {

// Objects of a test, gone when it ends.
struct Scene
{
    SceneObject& root = Create("scene");
    // Destroying the root takes the children along, and the empty frame lets the engine finish
    // with them before the next test builds its own world.
    ~Scene() { DestroyNow(root); RunFrame(0); }
    SceneObject& Add(const char* name, Vector3 position) const
    {
        SceneObject& object = Create(name, &root);
        object.SetPosition(position);
        return object;
    }
    BoxCollider& AddBox(const char* name, Vector3 position, Vector3 size = {1, 1, 1}) const
    {
        BoxCollider& box = Add(name, position).Add<BoxCollider>();
        box.SetSize(size);
        return box;
    }
};
constexpr Vector3 Down{0, -1, 0}, Ahead{0, 0, 1};
// Keeps the order of the list, so that a comparison with the result checks the sorting too.
std::string Names(const std::vector<RayHit>& hits)
{
    std::string all;
    for (const RayHit& hit : hits) all += (all.empty() ? "" : " ") + hit.collider.Object().Name();
    return all;
}
std::string Names(const std::vector<Ref<Collider>>& colliders)
{
    std::string all;
    for (const Ref<Collider>& collider : colliders) all += (all.empty() ? "" : " ") + collider.Object().Name();
    return all;
}

}

TEST(Raycast, MeetsEveryKindOfCollider)
{
    Scene scene;
    scene.AddBox("box", {0, 0, 0}, {2, 2, 2}).Object().SetAngles({0, 45, 0});
    scene.Add("ball", {10, 0, 0}).Add<SphereCollider>().SetRadius(1);
    scene.Add("pill", {20, 0, 0}).Add<CapsuleCollider>(); // 2 high, half a metre around
    std::vector<Vector3> points{{-5, 0, -5}, {-5, 0, 5}, {5, 0, 5}, {5, 0, -5}};
    // The last triangle names points 7, 8 and 9 in a list of four. The mesh has to bear this and
    // still be hit on the first two triangles.
    std::vector<uint32_t> triangles{0, 1, 2, 0, 2, 3, 7, 8, 9};
    SceneObject& ground = scene.Add("ground", {30, 1, 0});
    // At half scale the ground reaches from x 27.5 to 32.5, so the ray at 32 meets it and the one
    // at 34 passes by.
    ground.SetLocalScale({0.5f, 1, 0.5f});
    ground.Add<MeshCollider>().SetMesh(std::make_shared<TriangleMesh>(points, triangles));

    struct Case { Ray ray; const char* name; Vector3 point, normal; };
    // Half the diagonal of the box, 1.414: turned by 45 degrees, its edge points at the ray. At x
    // 0.5 the slanted face lies at z 0.5 - 1.414 = -0.914.
    float corner = std::sqrt(2.f);
    // The ball's ray has a direction of length 3, yet its distance must be 4 metres, from y 5 to y
    // 1. The ground is hit from above and from below, with the normal turned towards the ray each
    // time.
    for (const Case& c : {Case{{{0.1f, 5, 0}, Down}, "box", {0.1f, 1, 0}, {0, 1, 0}},
                          {{{0.5f, 0, -5}, Ahead}, "box", {0.5f, 0, 0.5f - corner}, Normalized(Vector3{1, 0, -1})},
                          {{{10, 5, 0}, {0, -3, 0}}, "ball", {10, 1, 0}, {0, 1, 0}},
                          {{{20, 5, 0}, Down}, "pill", {20, 1, 0}, {0, 1, 0}},
                          {{{20, 0.3f, -5}, Ahead}, "pill", {20, 0.3f, -0.5f}, {0, 0, -1}},
                          {{{32, 5, 1}, Down}, "ground", {32, 1, 1}, {0, 1, 0}},
                          {{{32, -5, 1}, -Down}, "ground", {32, 1, 1}, {0, -1, 0}}})
    {
        RayHit hit = Raycast(c.ray);
        ASSERT_TRUE(hit) << c.name;
        EXPECT_EQ(hit.collider.Object().Name(), c.name);
        EXPECT_LT(Distance(hit.point, c.point), 1e-3f) << c.name << " " << hit.point.x << " " << hit.point.y << " " << hit.point.z;
        EXPECT_LT(Distance(hit.normal, c.normal), 1e-3f) << c.name;
        EXPECT_NEAR(hit.distance, Distance(c.ray.origin, c.point), 1e-3f);
        // A ray that ends a centimetre before the surface must miss, which shows that the length
        // limit is in metres as well.
        EXPECT_FALSE(Raycast(c.ray, hit.distance - 0.01f)) << c.name;
    }
    EXPECT_FALSE(Raycast({{34, 5, 1}, Down})); // beside the ground, which is scaled
    EXPECT_FALSE(Raycast({{0, 0, 0}, Down}));  // from inside
    // A miss is a hit that tests false, with its distance and point left at zero.
    RayHit none = Raycast({{0, 50, 0}, -Down});
    EXPECT_EQ(none.distance, 0);
    EXPECT_EQ(none.point, Vector3());
}

// Content names layers as the game does; a slip is reported with the nearest name.
TEST(Raycast, KnowsLayersByTheirNames)
{
    LogCapture log;
    SceneObject* root = LoadObjectsFrom(R"({ "name": "Yard", "children": [ { "name": "wall", "layer": "solid", "BoxCollider": {} }, { "layer": "sold" }, { "layer": 32 } ] })", "/yard");
    EXPECT_EQ(root->FindPart("wall")->Layer(), core::Layers::Solid);
    EXPECT_TRUE(log.Has("did you mean \"solid\"?"));
    EXPECT_TRUE(log.Has("a layer is a number from 0 to 31, or its name"));
    // Two slips give two lines, so the correct "solid" is accepted without a word.
    EXPECT_EQ(log.Lines().size(), 2u);
    DestroyNow(*root);
}

// No frame runs between a change and the next ray, so a query has to take in moves, switches,
// layers and sizes by itself, without waiting for the next step.
TEST(Raycast, SeesWhatChangedInTheSameFrame)
{
    Scene scene;
    Ray down{{0, 10, 0}, Down};
    BoxCollider& box = scene.AddBox("box", {5, 0, 0});
    EXPECT_FALSE(Raycast(down));
    scene.root.SetPosition({-5, 0, 0});                  // moved by its parent
    EXPECT_TRUE(Raycast(down));
    box.SetEnabled(false);
    EXPECT_FALSE(Raycast(down));
    box.SetEnabled(true);
    EXPECT_TRUE(Raycast(down));
    box.Object().SetActive(false);
    EXPECT_FALSE(Raycast(down));
    box.Object().SetActive(true);
    // Rays pass through triggers unless the caller asks for them with Triggers::Seen.
    box.SetTrigger(true);
    EXPECT_FALSE(Raycast(down));
    EXPECT_TRUE(Raycast(down, Far, AllLayers, Triggers::Seen));
    box.SetTrigger(false);
    box.Object().SetLayer(7);
    EXPECT_FALSE(Raycast(down, Far, ~LayerMask::Of(7)));
    EXPECT_TRUE(Raycast(down, Far, LayerMask::Of(7)));
    // With a height of 4 the top is at y 2, so the ray from y 10 travels 8. Doubling the scale
    // below lifts the top to 4 and leaves 6.
    box.SetSize({1, 4, 1});
    EXPECT_NEAR(Raycast(down).distance, 8, 1e-4f);
    box.Object().SetLocalScale({1, 2, 1});
    EXPECT_NEAR(Raycast(down).distance, 6, 1e-4f);
    // The place is given in the world, for the root stands at x -5 and the ray at x 0 still meets
    // the copy. It takes over size and scale, reaches up to y 9 and is hit after 1. Both objects
    // are named "box", so only the distance tells them apart.
    Ref<SceneObject> copy = Copy(Ref<SceneObject>(box.Object()), &scene.root, {0, 5, 0});
    EXPECT_EQ(Raycast(down).collider.Object().Name(), "box");
    EXPECT_NEAR(Raycast(down).distance, 1, 1e-4f);
    Destroy(*copy);                                      // it still exists until the frame ends, but rays don't hit it any more
    EXPECT_NEAR(Raycast(down).distance, 6, 1e-4f);
    DestroyNow(box.Object());
    EXPECT_FALSE(Raycast(down));
}

TEST(Raycast, ListsAreSortedTheSameWayInEachRun)
{
    Scene scene;
    // Created out of order and set 3 apart by letter: a at z 0, b at 3, c at 6, d at 9. From z -5
    // the front faces are 4.5, 7.5, 10.5 and 13.5 away, so a limit of 8.4 leaves a and b.
    for (const char* name : {"d", "b", "a", "c"}) scene.AddBox(name, {0, 0, float(name[0] - 'a') * 3});
    EXPECT_EQ(Names(RaycastAll({{0, 0, -5}, Ahead})), "a b c d");
    EXPECT_EQ(Names(RaycastAll({{0, 0, -5}, Ahead}, 8.4f)), "a b");
    // The callback that accepts hits may cast rays itself.
    EXPECT_EQ(Raycast({{0, 0, -5}, Ahead}, Far, AllLayers, [](const RayHit& hit) { return hit.collider.Object().Name() > "b" && RaycastAll({{0, 0, -5}, Ahead}).size() == 4; }).collider.Object().Name(), "c");
    // Overlaps have no distance to sort by; they come in the order in which the colliders were
    // created.
    EXPECT_EQ(Names(OverlapSphere({0, 0, 3}, 6)), "d b a c");
    std::array<Ref<Collider>, 2> few;
    // Four boxes overlap but the array holds two: it is filled with the first two, and the result
    // is the number written.
    EXPECT_EQ(OverlapSphere({0, 0, 3}, 6, few), 2);
    EXPECT_EQ(few[1].Object().Name(), "b");
    // The box ends at y 0.5. The sphere reaches down to 0.4 here and touches it, and only to 0.6
    // in the next line.
    EXPECT_EQ(Names(OverlapSphere({0, 1.4f, 0}, 1)), "a");
    EXPECT_EQ(Names(OverlapSphere({0, 1.6f, 0}, 1)), "");
}

// A ray that starts inside a box doesn't see it, but a swept shape does report what it overlaps at
// the start, as "near" shows.
TEST(Sweeps, AlsoMeetWhatTheyTouchAtTheStart)
{
    Scene scene;
    scene.AddBox("near", {0, 0, 0});
    // Its left face is at x 0.1. A box 0.4 to the side reaches that, one of 0.05 doesn't, and a
    // quarter turn about y brings the long side of the thin box across again.
    scene.AddBox("far", {0.6f, 0, 5});
    EXPECT_EQ(Names(BoxCastAll({{0, 0, 0}, Ahead}, {0.4f, 0.4f, 0.4f}, {}, 10)), "near far");
    EXPECT_EQ(Names(BoxCastAll({{0, 0, 0}, Ahead}, {0.05f, 0.4f, 0.4f}, {}, 10)), "near");
    EXPECT_EQ(Names(BoxCastAll({{0, 0, 0}, Ahead}, {0.05f, 0.4f, 0.4f}, Rotation(0, 90, 0), 10)), "near far");
    RayHit hit = SphereCast({{0, 0, -5}, Ahead}, 0.5f);
    // The distance is the way of the sphere's centre: it stops at z -1, half a metre before the
    // face, while the point lies on the face itself.
    EXPECT_NEAR(hit.distance, 4, 0.01f);
    EXPECT_LT(Distance(hit.point, {0, 0, -0.5f}), 0.01f);
    EXPECT_LT(Distance(hit.normal, {0, 0, -1}), 0.01f);
    // At height 1.1 the sphere's lowest point is 0.6, above the top of the box at 0.5; at 0.9 it
    // is 0.4 and catches the edge.
    EXPECT_FALSE(SphereCast({{0, 1.1f, -5}, Ahead}, 0.5f));
    EXPECT_TRUE(SphereCast({{0, 0.9f, -5}, Ahead}, 0.5f));
}

// ---- triggers
namespace {

// Writes down what it is told, and may answer with an action.
class Visitors : public Component, public ITriggerListener
{
public:
    // Shared by all visitors, so the text also shows in which order different triggers were told.
    static inline std::string heard;
    static inline std::function<void(Visitors&, Collider&)> answer;
    // Who is inside now, by the number of the placed collider. A second enter without an exit
    // between, or an exit without an enter, fails the test on the spot.
    std::set<uint32_t> guests;
    int inside = 0, stays = 0;

    void TriggerEnter(Collider& other) override
    {
        EXPECT_TRUE(guests.insert(other.Placed().number).second) << "came twice";
        inside++;
        Say('+', other);
    }
    void TriggerStay(Collider&) override { stays++; }
    void TriggerExit(Collider& other) override
    {
        EXPECT_TRUE(guests.erase(other.Placed().number)) << "went without having come";
        inside--;
        Say('-', other);
    }
    void Say(char what, Collider& other)
    {
        heard += (heard.empty() ? "" : " ") + Object().Name() + what + other.Object().Name();
        // Comes last, when guests, inside and heard are already right: the answer may move, switch
        // or destroy either object, this one included, so nothing here may touch them afterwards.
        if (answer) answer(*this, other);
    }
};

}
COMPONENT(Visitors)

namespace {

struct TriggerTest : testing::Test
{
    Scene scene;
    Visitors& Room(const char* name, Vector3 position)
    {
        BoxCollider& box = scene.AddBox(name, position, {4, 4, 4});
        box.SetTrigger(true);
        return box.Object().Add<Visitors>();
    }
    // Returns what was heard during the steps, such as "room+guest", and clears it, so each
    // expectation covers only its own steps.
    std::string Step(int count = 1)
    {
        for (int i = 0; i < count; i++) RunFrame(0.0201f); // a little more than a fixed step
        return std::exchange(Visitors::heard, {});
    }
    TriggerTest()
    {
        // If the time is 0.513, it is 0.013 past a step; a frame of 0.0071 brings it to 0.5201.
        // From there each frame of Step crosses the next step by a small margin. The frame is
        // never negative, as the remainder stays below 0.02.
        RunFrame(float(0.0201 - std::fmod(Time(), 0.02))); // to just behind a fixed step, whatever time earlier tests have left
        Visitors::heard.clear();
    }
    // Runs before the scene member is destroyed, so the exits heard during that find no answer to
    // call.
    ~TriggerTest() override { Visitors::answer = nullptr; }
};

}

TEST_F(TriggerTest, TellsWhoComesAndGoesOnce)
{
    Visitors& room = Room("room", {});
    BoxCollider& guest = scene.AddBox("guest", {10, 0, 0});
    EXPECT_EQ(Step(), "");
    guest.Object().SetPosition({1, 0, 0});
    EXPECT_EQ(Step(), "room+guest");
    EXPECT_EQ(Step(5), "");
    // The step that tells of the arrival doesn't count as a stay, so five further steps give
    // exactly five.
    EXPECT_EQ(room.stays, 5);
    guest.Object().SetPosition({10, 0, 0});
    EXPECT_EQ(Step(2), "room-guest");
    // An overlap that exists when the trigger is switched on; and either side may be switched off.
    guest.Object().SetPosition({1, 0, 0});
    room.Object().SetActive(false);
    EXPECT_EQ(Step(), "");
    room.Object().SetActive(true);
    EXPECT_EQ(Step(), "room+guest");
    guest.SetEnabled(false);
    // Switching a collider off tells the exit inside the call; no frame has run since. Switching
    // it on again is noticed only with the next step.
    EXPECT_EQ(std::exchange(Visitors::heard, {}), "room-guest");
    EXPECT_EQ(Step(2), "");
    guest.SetEnabled(true);
    EXPECT_EQ(Step(), "room+guest");
    room.Object().Get<Collider>()->SetTrigger(false);    // no trigger is left
    EXPECT_EQ(Step(2), "room-guest");
    room.Object().Get<Collider>()->SetTrigger(true);
    EXPECT_EQ(Step(), "room+guest");
    // The room stays on layer 0. The pair is separated and joined by the layer rule alone, without
    // either box moving.
    guest.Object().SetLayer(3);
    SetLayersMeet(3, 0, false);
    EXPECT_EQ(Step(2), "room-guest");
    SetLayersMeet(3, 0, true);
    EXPECT_EQ(Step(2), "room+guest");
    // Destroy takes effect later, yet the room must still hear of the exit, or its counter would
    // stay at 1 for good.
    Destroy(guest.Object());
    EXPECT_EQ(Step(2), "room-guest");
    EXPECT_EQ(room.inside, 0);
}

TEST_F(TriggerTest, TriggersNoticeTriggersAndMeshes)
{
    Room("a", {});
    Room("b", {3, 0, 0});
    // The rooms reach from -2 to 2 and from 1 to 5, so they overlap, and each hears of the other.
    EXPECT_EQ(Step(), "a+b b+a");
    std::vector<Vector3> points{{-5, 0, -5}, {-5, 0, 5}, {5, 0, 5}};
    std::vector<uint32_t> triangles{0, 1, 2};
    // Only the triangle itself counts. Room b starts 3 metres along it in x, where the triangle
    // begins at z 3, but b ends at z 2. A box drawn around the triangle would have touched b.
    scene.Add("ground", {-2, 0, 0}).Add<MeshCollider>().SetMesh(std::make_shared<TriangleMesh>(points, triangles));
    EXPECT_EQ(Step(), "a+ground");
}

TEST_F(TriggerTest, HidingAndShowingTheSceneKeepsCountersRight)
{
    Visitors& room = Room("room", {});
    for (const char* name : {"x", "y"}) scene.AddBox(name, {1, 0, 0});
    Step();
    EXPECT_EQ(room.inside, 2);
    scene.root.SetActive(false);
    // The exits have been told during SetActive, before any frame: a hidden trigger gets no step
    // in which to hear them.
    EXPECT_EQ(room.inside, 0);
    Step(3);
    scene.root.SetActive(true);
    Step(3);
    EXPECT_EQ(room.inside, 2);
    // Off and on with no step between: the two guests must be counted out and in again, ending at
    // 2 and not at 0 or 4.
    scene.root.SetActive(false);
    scene.root.SetActive(true);
    Step(3);
    EXPECT_EQ(room.inside, 2);
}

// Whatever callbacks do to each other: whoever was told that somebody came is told once that he went, and in the end all know the truth.
TEST_F(TriggerTest, StaysRightWhenCallbacksMoveSwitchAndDestroy)
{
    // These are static so that the lambdas below need no captures and can call one another, even
    // from within a trigger callback.
    static std::vector<Ref<SceneObject>> things;
    static uint32_t seed;
    static SceneObject* root;
    // Gives 0 to count - 1, so count must not be zero. It takes the upper bits because the low
    // bits of such a generator repeat after short cycles. Overflow of the unsigned seed is meant
    // to wrap.
    static auto pick = [](int count) { seed = seed * 1664525 + 1013904223; return int((seed >> 16) % uint32_t(count)); };
    // Unit boxes on neighbouring spots overlap by 0.03, and two spots apart they are clear by
    // 0.94. The braces fix the order of the two picks, so a seed gives the same places with any
    // compiler.
    static auto spot = [] { return Vector3{float(pick(9)), 0, float(pick(9))} * 0.97f; }; // so that boxes never just touch
    static auto add = [] {
        SceneObject& object = Create(std::to_string(things.size()), root);
        object.SetPosition(spot());
        if (pick(2)) object.Add<SphereCollider>().SetRadius(float(pick(4)) / 2 + 0.3f);
        else object.Add<BoxCollider>().SetTrigger(pick(2));
        if (pick(3) == 0)
        {
            Rigidbody& body = object.Add<Rigidbody>();
            body.SetUsesGravity(false);                  // or it would soon have fallen away from the others
            body.SetKinematic(pick(2));
            // The new object joins the list only at the end, so it can't be connected to itself.
            // The empty list is tested first, as pick(0) would divide by zero.
            if (Ref<SceneObject> other = things.empty() ? nullptr : things[size_t(pick(int(things.size())))]; other && pick(2))
                object.Add<Joint>().Connect(other->Get<Rigidbody>(), {}, {0, 1, 0});
        }
        if (pick(3)) object.Add<Visitors>();
        things.push_back(object);
    };
    static auto meddle = [] {
        // A copy, not a reference: add() may make the vector grow, and a callback may meddle again
        // before this call is over.
        Ref<SceneObject> thing = things[pick(int(things.size()))];
        if (!thing) return;
        Ref<Collider> collider = thing->Get<Collider>();
        // Values 10 to 13 fall to the default, so moving is the commonest change. The two ways to
        // destroy come up once in 42 picks each, which leaves enough objects to go on with.
        switch (pick(14))
        {
        case 0: thing->SetActive(!thing->ActiveSelf()); break;
        case 1: collider->SetEnabled(!collider->IsEnabled()); break;
        case 2: collider->SetTrigger(!collider->IsTrigger()); break;
        case 3: if (pick(3) == 0) DestroyNow(*thing); break;
        case 4: if (pick(3) == 0) Destroy(*thing); break;
        case 5: if (things.size() < 400) add(); break;
        case 6: thing->SetLayer(pick(3)); break;
        // A parent taken from the thing's own children would close a ring, and one that is leaving
        // would take the thing along.
        case 7: if (Ref<SceneObject> parent = things[pick(int(things.size()))]; parent && !parent->IsPartOf(*thing) && !parent->IsLeaving()) thing->SetParent(parent.Get()); break;
        case 8: if (Ref<Rigidbody> body = thing->Get<Rigidbody>()) body->SetKinematic(!body->IsKinematic()); break;
        case 9: if (Ref<Rigidbody> body = thing->Get<Rigidbody>()) body->AddImpulse({1, 0, 1}); break;
        default: thing->SetPosition(spot()); break;
        }
    };
    root = &scene.root;
    SetLayersMeet(1, 2, false);
    Visitors::answer = [](Visitors&, Collider&) { if (pick(4) == 0) meddle(); };
    const char* given = std::getenv("SEED");             // the first of 200
    uint32_t first = given ? uint32_t(std::atoi(given)) : 1;
    // The seed is both the loop counter and the state of pick, hence the copy in start, which is
    // put back before the loop counts on. A failure prints start; run with SEED set to it, the
    // test begins with that round.
    for (seed = first; seed < first + 200; seed++)
    {
        uint32_t start = seed;
        things.clear();
        for (int i = 0; i < 25; i++) add();
        for (int step = 0; step < 40; step++)
        {
            for (int i = pick(5); i > 0; i--) meddle();
            RunFrame(0.02f);
        }
        // Callbacks stop meddling, and two frames let the triggers catch up with the last changes.
        // Only then can the counters be compared with the places.
        auto answer = std::exchange(Visitors::answer, nullptr);
        RunFrame(0.02f);
        RunFrame(0.02f);
        // The expected result, found in another way: by testing the colliders one by one.
        for (const Ref<SceneObject>& thing : things)
        {
            if (!thing) continue;
            Ref<Visitors> visitors = thing->Get<Visitors>();
            if (!visitors) continue;
            int expected = 0;
            Ref<Collider> mine = thing->Get<Collider>();
            for (const Ref<SceneObject>& other : things)
            {
                Ref<Collider> its = other ? other->Get<Collider>() : nullptr;
                // A pair counts when both colliders are on and at least one is a trigger.
                if (!its || its == mine || !its->IsOn() || !mine->IsOn() || !(its->IsTrigger() || mine->IsTrigger())) continue;
                // Colliders of one body don't notice each other. Without the test for a body, two
                // colliders that have none would compare equal and be left out.
                if (!LayersMeet(thing->Layer(), other->Layer()) || (mine->Body() && mine->Body() == its->Body())) continue;
                expected += Overlap(its->Placed().shape, mine->Placed().shape);
            }
            EXPECT_EQ(visitors->inside, expected) << "seed " << start << ", " << thing->Name();
        }
        // The answer is still switched off, or a callback could add to the list while the loop
        // walks through it. Children that went with their parent test false here.
        for (const Ref<SceneObject>& thing : things)
            if (thing) DestroyNow(*thing);
        RunFrame(0);
        Visitors::answer = answer;
        seed = start;
        if (HasFailure()) break;
    }
    // The rule would outlast this test. The loop above ends with a break and not a return, so this
    // line is reached after a failure too.
    SetLayersMeet(1, 2, true);
}

// ---- bodies
TEST(Bodies, FallRestAndWake)
{
    Scene scene;
    BoxCollider& ground = scene.AddBox("ground", {0, -0.5f, 0}, {20, 1, 20});
    SceneObject& crate = scene.AddBox("crate", {0, 3, 0}).Object();
    Rigidbody& body = crate.Add<Rigidbody>();
    body.SetMass(10);
    RunFrame(0.2f);
    EXPECT_LT(body.Velocity().y, -1.5f);
    EXPECT_LT(crate.Position().y, 2.9f);
    for (int i = 0; i < 300; i++) RunFrame(0.02f);
    // The top of the ground is at y 0 and the crate is 1 high, so its centre comes to rest at 0.5.
    EXPECT_NEAR(crate.Position().y, 0.5f, 0.02f);
    EXPECT_TRUE(body.IsAsleep());
    EXPECT_NEAR(Raycast({{0, 5, 0}, Down}).distance, 4, 0.03f); // rays see where it lies now

    body.AddImpulse({50, 0, 0});                         // 5 m/s
    EXPECT_NEAR(body.Velocity().x, 5, 0.01f);
    RunFrame(0.1f);
    EXPECT_GT(crate.Position().x, 0.3f);
    // A kinematic body stops where it is: the speed from the push is gone, and not even gravity
    // moves it.
    body.SetKinematic(true);
    Vector3 place = crate.Position();
    RunFrame(0.1f);
    EXPECT_EQ(crate.Position(), place);
    EXPECT_EQ(body.Velocity(), Vector3());
    body.SetKinematic(false);
    crate.SetPosition({3, 2, 3});                        // moved by hand, it goes on from there
    RunFrame(0.02f);
    EXPECT_NEAR(crate.Position().x, 3, 0.01f);
    for (int i = 0; i < 300; i++) RunFrame(0.02f);
    EXPECT_TRUE(body.IsAsleep());
    // The new top is at y -2, so the crate should end at -1.5. It is asleep by now, and a body
    // that stayed asleep would hang in the air.
    ground.Object().SetPosition({0, -2.5f, 0});          // the ground is put lower, or goes: it wakes and falls
    for (int i = 0; i < 100; i++) RunFrame(0.02f);
    EXPECT_NEAR(crate.Position().y, -1.5f, 0.02f);
    for (int i = 0; i < 200; i++) RunFrame(0.02f);
    EXPECT_TRUE(body.IsAsleep());
    ground.SetEnabled(false);
    RunFrame(0.5f);
    EXPECT_LT(crate.Position().y, -2);
}

// A frame of 1/90 second is shorter than a fixed step of 0.02, so some frames contain no step.
// Shown only at its steps, the crate would stand still in one frame and jump in the next.
TEST(Bodies, MoveALittleInEveryFrame)
{
    Scene scene;
    SceneObject& crate = scene.AddBox("crate", {0, 100, 0}).Object();
    crate.Add<Rigidbody>();
    for (int i = 0; i < 60; i++) RunFrame(1 / 90.f);
    float speed = 0;
    for (int i = 0; i < 60; i++)
    {
        float height = crate.Position().y;
        RunFrame(1 / 90.f);
        // The drop within one frame times 90 is the speed in metres per second.
        float now = (height - crate.Position().y) * 90;
        EXPECT_GT(now, speed - 0.01f) << i;              // ever faster, without a jerk
        // In the first round there is no earlier speed to compare with, so only a rough limit of
        // 20 applies.
        EXPECT_LT(now, speed < 1 ? 20 : speed + 0.4f) << i;
        speed = now;
    }
}

// A double pyramid tips over and lies on a face; the box around it would stand.
TEST(Bodies, MeshesFallInTheirOwnShape)
{
    Scene scene;
    scene.AddBox("ground", {0, -0.5f, 0}, {20, 1, 20});
    SceneObject& stone = scene.Add("stone", {0, 0.6f, 0});
    // Tilted a little, so that it doesn't balance on its lower point.
    stone.SetAngles({5, 0, 8});
    Mesh mesh;
    mesh.vertices = {{0.5f, 0, 0}, {0, 0, 0.5f}, {-0.5f, 0, 0}, {0, 0, -0.5f}, {0, 0.5f, 0}, {0, -0.5f, 0}};
    // Corners 0 to 3 form a ring, 4 is the top and 5 the bottom. Each side of the ring gives an
    // upper and a lower face, (0, 1, 4) and (0, 1, 5) for the first; the remainder closes the ring
    // from 3 back to 0.
    for (uint32_t i = 0; i < 4; i++) mesh.parts[0].insert(mesh.parts[0].end(), {i, (i + 1) % 4, 4, i, (i + 1) % 4, 5});
    stone.Add<MeshCollider>().SetMesh(mesh);
    stone.Add<Rigidbody>();
    for (int i = 0; i < 250; i++) RunFrame(0.02f);
    // Half a metre over the root of three, about 0.289, is the distance from the centre to a face.
    // Standing on its point, it would be at 0.5.
    EXPECT_NEAR(stone.Position().y, 0.5f / std::sqrt(3.f), 0.03f);
}
TEST(Bodies, FallThroughWhatDoesNotHold)
{
    constexpr int Mist = 5;
    Scene scene;
    scene.AddBox("ground", {0, -0.5f, 0}, {20, 1, 20});
    scene.AddBox("mist", {0, 1.5f, 0}, {4, 1, 4}).Object().SetLayer(Mist);
    SceneObject& crate = scene.AddBox("crate", {0, 4, 0}).Object();
    crate.Add<Rigidbody>();
    // The mist's top is at y 2. While its layer doesn't hold, the crate falls through to 0.5; once
    // all layers hold again, it stops at 2.5. This setting is shared too, so it has to end at
    // AllLayers.
    SetLayersThatHold(~LayerMask::Of(Mist));
    for (int i = 0; i < 150; i++) RunFrame(0.02f);
    EXPECT_NEAR(crate.Position().y, 0.5f, 0.02f);
    SetLayersThatHold(AllLayers);
    crate.SetPosition({0, 4, 0});
    for (int i = 0; i < 150; i++) RunFrame(0.02f);
    EXPECT_NEAR(crate.Position().y, 2.5f, 0.02f);
}
TEST(Bodies, GroundLiftsWhatSomebodyHasTroddenIntoIt)
{
    Scene scene;
    Mesh mesh;
    mesh.vertices = {{-5, 0, -5}, {-5, 0, 5}, {5, 0, 5}, {5, 0, -5}};
    mesh.parts[0] = {0, 1, 2, 0, 2, 3};
    scene.Add("ground", {}).Add<MeshCollider>().SetMesh(mesh);
    // With a radius of 0.1 it reaches from y -0.16 to 0.04. The shortest way out of the flat mesh
    // would be down, yet it must come up and lie at 0.1.
    SceneObject& bone = scene.Add("bone", {1, -0.06f, 0}); // the greater part of it lies below
    CapsuleCollider& form = bone.Add<CapsuleCollider>();
    form.SetRadius(0.1f);
    form.SetHeight(0.5f);
    form.SetAxis(CapsuleCollider::Axis::X);
    bone.Add<Rigidbody>();
    for (int i = 0; i < 250; i++) RunFrame(0.02f);
    EXPECT_NEAR(bone.Position().y, 0.1f, 0.02f);
    EXPECT_TRUE(bone.Get<Rigidbody>()->IsAsleep());
}
// Nobody has to push it: its collider leans by a few degrees.
TEST(Bodies, AFelledTreeFallsOnceItIsLetGo)
{
    Scene scene;
    scene.AddBox("ground", {0, -0.5f, 0}, {40, 1, 40});
    SceneObject* tree = LoadObjectsFrom(R"({ "Rigidbody": { "_isKinematic": true, "_mass": 200 }, "children": [
        { "angles": [4, 0, 0], "CapsuleCollider": { "_center": [0, 2, 0], "_radius": 0.25, "_height": 4 } } ] })", "test", &scene.root);
    for (int i = 0; i < 50; i++) RunFrame(0.02f);
    EXPECT_EQ(tree->Position(), Vector3());
    // Scaled while it is still held. The centre of mass is given in the tree's own space, so the
    // matrix must bring it from 2 to about 2.4 metres; the lean of 4 degrees takes off less than a
    // centimetre.
    tree->SetLocalScale({1.2f, 1.2f, 1.2f});
    tree->Get<Rigidbody>()->SetKinematic(false);
    EXPECT_NEAR(tree->WorldMatrix().Point(tree->Get<Rigidbody>()->CenterOfMass()).y, 2.4f, 0.02f);
    for (int i = 0; i < 150; i++) RunFrame(0.02f);
    // The tree's own up direction has less than 0.1 of height left, so it leans by more than 84
    // degrees.
    EXPECT_LT(tree->WorldMatrix().Direction({0, 1, 0}).y, 0.1f);
}

TEST(Bodies, LimbsHangTogether)
{
    Scene scene;
    scene.AddBox("ground", {0, -0.5f, 0}, {20, 1, 20});
    // Each joint names its parent with ".." and sits at its anchor, given in the limb's own space.
    // The doll is loaded without a parent, so the scene doesn't clean it up and the last line has
    // to.
    SceneObject* doll = LoadObjectsFrom(R"({ "name": "Doll", "position": [0, 2, 0], "Rigidbody": { "_mass": 20 }, "BoxCollider": { "_size": [0.4, 0.6, 0.3] }, "children": [
        { "name": "Head", "position": [0, 0.5, 0], "Rigidbody": { "_mass": 4 }, "SphereCollider": { "_radius": 0.15 }, "Joint": { "_connected": "..", "_anchor": [0, -0.15, 0] } },
        { "name": "Arm", "position": [0.5, 0.2, 0], "Rigidbody": { "_mass": 4 }, "CapsuleCollider": { "_radius": 0.08, "_height": 0.6, "_axis": "X" },
          "Joint": { "_connected": "..", "_anchor": [-0.3, 0, 0], "_axis": [1, 0, 0] }, "children": [
          { "name": "Hand", "position": [0.5, 0, 0], "Rigidbody": { "_mass": 1 }, "SphereCollider": { "_radius": 0.08 }, "Joint": { "_connected": "..", "_anchor": [-0.2, 0, 0] } } ] } ] })", "test");
    ASSERT_TRUE(doll);
    SceneObject &head = *doll->FindPart("Head"), &hand = *doll->FindPart("Arm/Hand");
    head.Get<Rigidbody>()->AddImpulse({10, 0, 0});
    for (int i = 0; i < 500; i++)
    {
        RunFrame(0.02f);
        // The head sits at 0.5 with its anchor at -0.15, so the neck is at 0.35 in the doll's
        // space; likewise the wrist is at 0.5 - 0.2 = 0.3 in the arm's. Both ends must stay within
        // 8 centimetres in every frame, not just at rest.
        ASSERT_NEAR(Distance(doll->WorldMatrix().Point({0, 0.35f, 0}), head.WorldMatrix().Point({0, -0.15f, 0})), 0, 0.08f) << i;
        ASSERT_NEAR(Distance(hand.Parent()->WorldMatrix().Point({0.3f, 0, 0}), hand.WorldMatrix().Point({-0.2f, 0, 0})), 0, 0.08f) << i;
    }
    EXPECT_LT(doll->Position().y, 0.5f);
    // The thinnest side of the trunk is 0.3, so lying flat its centre is at 0.15. Anything below
    // 0.1 has sunk into the ground.
    EXPECT_GT(doll->Position().y, 0.1f);
    EXPECT_LT(SquaredLength(doll->Get<Rigidbody>()->Velocity()), 0.001f); // it came to rest
    DestroyNow(*doll);
}
