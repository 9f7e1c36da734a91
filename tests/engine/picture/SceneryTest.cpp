/*
 * Checks what renderers hand over to be drawn and what a Shot picks from it. Particles and decals
 * write flat pieces into Flats, which Drawn() reads back. Meshes end up in the one Scenery that
 * AllScenery() returns, as things, batches, instances and bones, and Shot::Build sorts these for a
 * camera into what is seen, what casts shadows and who wades. As the scenery is shared, the tests
 * destroy their objects at the end, and they compare counts or use a layer of their own instead of
 * expecting it to be empty.
 */
#include "engine/frame/Frame.h"
#include "engine/object/Content.h"
#include "engine/picture/DecalRenderer.h"
#include "engine/picture/Light.h"
#include "engine/picture/Particles.h"
#include "engine/picture/Scenery.h"
#include "engine/picture/Shot.h"
#include "engine/picture/SkinnedRenderer.h"
#include <gtest/gtest.h>

using namespace engine;

// A flat square on the ground, 2 * half wide, facing up. uv2 runs from 0 to 1 along x and z, so a
// place on the square can be matched to a place on a mask.
static std::shared_ptr<Mesh> Square(float half)
{
    auto mesh = std::make_shared<Mesh>();
    mesh->vertices = {{-half, 0, -half}, {-half, 0, half}, {half, 0, half}, {half, 0, -half}};
    mesh->uv2 = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
    mesh->parts = {{0, 1, 2, 0, 2, 3}};
    mesh->RecalculateNormals();
    mesh->RecalculateBounds();
    return mesh;
}

// The corners of all flat pieces that a renderer draws now.
static std::vector<Vector3> Drawn(FlatRenderer& renderer)
{
    Flats flats;
    // The corners are read after Finish, when the renderer has added its pieces between Begin and
    // Finish.
    flats.Begin({});
    renderer.Draw(flats);
    flats.Finish();
    std::vector<Vector3> places;
    for (const FlatVertex& vertex : flats.vertices) places.push_back(vertex.position);
    return places;
}

TEST(Particles, TheSameSeedGivesTheSameAlsoAfterAnother)
{
    SceneObject* object = LoadObjectsFrom(R"({ "Particles": { "_seed": 7, "_rate": 40, "_life": { "from": 0.5, "to": 1 }, "_radius": 1, "_speed": { "from": 1, "to": 2 }, "_spread": 40 } })", "smoke");
    Particles& smoke = *object->Get<Particles>();
    auto fly = [&] {
        // The smoke may still be flying from the run before, so Play has to start afresh from the
        // seed for both runs to match.
        smoke.Play();
        for (int i = 0; i < 20; i++) RunFrame(0.05f);
        return Drawn(smoke);
    };
    auto first = fly();
    // 20 frames of 0.05 s at a rate of 40 make about 40 particles. The size counts their corners,
    // so it is above 40 even when some have already died.
    EXPECT_GT(first.size(), 40u);
    auto again = fly();
    ASSERT_EQ(first.size(), again.size());
    for (size_t i = 0; i < first.size(); i++) EXPECT_LT(Distance(first[i], again[i]), 0.01f);
    smoke.Stop();
    EXPECT_TRUE(smoke.IsAlive());
    // After Stop nothing new is born, but what flies lives on: 25 frames are 1.25 s, longer than
    // the longest life of 1 s.
    for (int i = 0; i < 25; i++) RunFrame(0.05f);
    EXPECT_FALSE(smoke.IsAlive());
    smoke.Emit(3);
    EXPECT_EQ(smoke.Count(), 3);
    DestroyNow(*object);
}

TEST(Particles, AFlashIsSeenInEachQuality)
{
    for (Quality quality : {Quality::Low, Quality::Middle, Quality::High})
    {
        SetPictureQuality(quality);
        SceneObject* object = LoadObjectsFrom(R"({ "Particles": { "_burst": 1 } })", "flash");
        // A burst of one has nothing to spare, so a lower quality mustn't round it down to none.
        // No frame is run: the burst is out as soon as the object is loaded.
        EXPECT_EQ(object->Get<Particles>()->Count(), 1) << int(quality);
        DestroyNow(*object);
    }
}
TEST(Particles, GrowOnlyWhereTheMaskIsOpaque)
{
    SceneObject& object = Create("Meadow");
    MeshRenderer& ground = object.Add<MeshRenderer>();
    ground.SetMesh(Square(10));
    // Two texels across the square: the left one covers x below 0, the right one x above 0.
    auto mask = std::make_shared<Texture>(2, 1, Color{1, 1, 1, 1});
    mask->Set(1, 0, {1, 1, 1, 254 / 255.0f});            // one request to hide it is enough
    Particles& grass = object.Add<Particles>();
    grass.SetGround(&ground, mask);
    grass.SetBurst(200);
    grass.Play();
    // About half of the 200 fall on the right side and are dropped, which leaves some 100; the
    // limits allow for chance.
    EXPECT_GT(grass.Count(), 60);
    EXPECT_LT(grass.Count(), 140);
    // Corners are compared, not the middle of a blade, so one that grows near x = 0 may reach a
    // little beyond it.
    for (Vector3 place : Drawn(grass)) EXPECT_LT(place.x, 0.2f);
    DestroyNow(object);
}

TEST(MeshRenderer, IsDrawnWhenItsMaterialIsMisspelt)
{
    SceneObject* stone = LoadObjectsFrom(R"({ "MeshRenderer": { "_materials": ["sold"] } })", "stone");
    stone->Get<MeshRenderer>()->SetMesh(Square(1));
    EXPECT_TRUE(stone->Get<MeshRenderer>()->GetMaterial());
    DestroyNow(*stone);
}

TEST(DecalRenderer, IsCutToItsSizeAndLiesOnTheGround)
{
    SceneObject* ground = LoadObjectsFrom(R"({ "MeshRenderer": { "_takesMarks": true } })", "ground");
    ground->Get<MeshRenderer>()->SetMesh(Square(10));
    SceneObject& mark = Create("Mark");
    mark.SetPosition({9.5f, 0.5f, 0});
    DecalRenderer& decal = mark.Add<DecalRenderer>();
    decal.SetSize({2, 4});
    // Starts beyond the ground on both sides, so that the first corner replaces the values; if
    // nothing is drawn, the checks below fail.
    Vector3 low{99, 99, 99}, high{-99, -99, -99};
    for (Vector3 p : Drawn(decal))
    {
        low = {std::min(low.x, p.x), std::min(low.y, p.y), std::min(low.z, p.z)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y), std::max(high.z, p.z)};
    }
    // The mark is 2 wide around x = 9.5 and would reach from 8.5 to 10.5. Along z nothing cuts it,
    // so its 4 m stay whole.
    EXPECT_NEAR(low.x, 8.5f, 0.001f);
    EXPECT_NEAR(high.x, 10, 0.001f);                     // the ground ends there
    EXPECT_NEAR(high.z - low.z, 4, 0.001f);
    EXPECT_NEAR(high.y, 0, 0.05f);
    mark.SetPosition({9.5f, 5, 0});                      // too high above it
    // No frame is run after the move, so the scenery is refreshed by hand before the decal is
    // drawn again.
    RefreshScenery();
    EXPECT_TRUE(Drawn(decal).empty());
    DestroyNow(mark);
    DestroyNow(*ground);
}

TEST(DecalRenderer, ClimbsSlopesButNoWalls)
{
    for (float slope : {40.f, 90.f})
    {
        SceneObject* ground = LoadObjectsFrom(R"({ "MeshRenderer": { "_takesMarks": true } })", "ground");
        ground->SetRotation(Rotation(slope, 0, 0));
        ground->Get<MeshRenderer>()->SetMesh(Square(2));
        SceneObject& mark = Create("Mark");
        DecalRenderer& decal = mark.Add<DecalRenderer>();
        decal.SetSize({2, 2});
        // At 40 degrees there must be corners, at 90 none; 80 merely tells the two rounds apart.
        EXPECT_EQ(Drawn(decal).empty(), slope > 80);
        DestroyNow(mark);
        DestroyNow(*ground);
    }
}

TEST(DecalRenderer, RisesNoHigherThanItMay)
{
    SceneObject* ground = LoadObjectsFrom(R"({ "MeshRenderer": { "_takesMarks": true } })", "ground");
    ground->SetRotation(Rotation(40, 0, 0));
    ground->Get<MeshRenderer>()->SetMesh(Square(2));
    SceneObject* mark = LoadObjectsFrom(R"({ "DecalRenderer": { "_size": [2, 2], "_rise": 0.2 } })", "mark");
    float low = 99, high = -99;
    for (Vector3 p : Drawn(*mark->Get<DecalRenderer>())) low = std::min(low, p.y), high = std::max(high, p.y);
    EXPECT_NEAR(high, 0.2f, 0.05f);
    // The slope passes through the mark, which reaches 1 m to both sides, so it would span tan 40°
    // = 0.84 m up and down. The upper part is cut at 0.2, the lower one runs on to about -0.84.
    EXPECT_LT(low, -0.7f);
    DestroyNow(*mark);
    DestroyNow(*ground);
}

static std::shared_ptr<Mesh> Skinned()
{
    auto mesh = Square(1);
    mesh->bones = {0, 1, 1, 0};
    // The bind poses lead from the mesh to the joint, so the joints rest at the opposite places:
    // the hips at {0, 1, 0}, the grip at {1, 1, 0}.
    mesh->skeleton = {{"hips", -1, Pose({0, -1, 0}, {})}, {"grip.r", 0, Pose({-1, -1, 0}, {})}};
    return mesh;
}
TEST(SkinnedRenderer, KeepsItsPoseWhenTheMeshIsReplacedAndCarriesWhatHangsOnIt)
{
    // The tool bears the name of a joint and is a child of the person; by that it follows the
    // joint.
    SceneObject &person = Create("Person"), &tool = Create("grip.r", &person);
    SkinnedRenderer& renderer = person.Add<SkinnedRenderer>();
    renderer.SetMesh(Skinned());
    EXPECT_EQ(tool.LocalPosition(), (Vector3{1, 1, 0}));
    std::vector<Matrix> pose = renderer.Rest();
    // Poses are given in the space of the person, not of the parent joint: the tool ends at {2, 3,
    // 0} although the hips are at {0, 1, 0}.
    pose[1] = Pose({2, 3, 0}, Rotation(0, 90, 0));
    renderer.SetPose(pose);
    renderer.SetMesh(Skinned());
    EXPECT_EQ(tool.LocalPosition(), (Vector3{2, 3, 0}));
    EXPECT_EQ(tool.LocalRotation(), Rotation(0, 90, 0));
    person.SetPosition({10, 0, 0});
    EXPECT_EQ(renderer.JointInWorld(1).Position(), (Vector3{12, 3, 0}));
    // What the card gets: from the mesh at rest to where the joint is now.
    const Scenery& scenery = AllScenery();
    bool found = false;
    // The bind pose takes {1, 1, 0} to the joint's origin, and the pose takes that to {2, 3, 0}.
    // The person's own place, 10 along x, isn't part of the bone matrix. Other renderers may have
    // bones here too, hence the search.
    for (const Matrix& bone : scenery.bones) found = found || bone.Point({1, 1, 0}) == Vector3{2, 3, 0};
    EXPECT_TRUE(found);
    DestroyNow(person);
}

// Packs are fitted to a body, but lie on its back as they are.
TEST(MeshRenderer, WhatNobodyPosesKeepsItsFormWhoeverMoves)
{
    SceneObject &person = Create("Person"), &pack = Create("Pack");
    SkinnedRenderer& body = person.Add<SkinnedRenderer>();
    body.SetMesh(Skinned());
    // Both joints are moved away from rest, so a pack that used the body's bones would be noticed.
    body.SetPose(std::vector<Matrix>{Pose({5, 0, 0}, {}), Pose({5, 5, 0}, {})});
    const std::shared_ptr<Mesh> mesh = Skinned();
    pack.Add<MeshRenderer>().SetMesh(mesh);
    const Scenery& scenery = AllScenery();
    // Things without a batch have a negative index, which must be ruled out before it is used on
    // the batches.
    auto thing = std::ranges::find_if(scenery.things, [&](const Scenery::Thing& each) { return each.batch >= 0 && scenery.batches[size_t(each.batch)].mesh == mesh; });
    ASSERT_NE(thing, scenery.things.end());
    // Things and instances share their index; firstBone is where the thing's run of matrices
    // begins, one for each joint of the mesh.
    const size_t first = scenery.instances[size_t(thing - scenery.things.begin())].firstBone;
    for (size_t i = 0; i < mesh->skeleton.size(); i++) EXPECT_EQ(scenery.bones[first + i].Point({1, 2, 3}), (Vector3{1, 2, 3}));
    DestroyNow(person);
    DestroyNow(pack);
}

TEST(MeshRenderer, ThingsOfOneMeshShareABatchWhateverTheirColour)
{
    auto mesh = Square(1);
    size_t before = 0, after = 0;
    // Batches without users can stay in the list, so those in use are counted, not the size of the
    // list.
    auto count = [&] { return size_t(std::count_if(AllScenery().batches.begin(), AllScenery().batches.end(), [](const auto& batch) { return batch.users > 0; })); };
    before = count();
    SceneObject& root = Create("Root");
    for (int i = 0; i < 5; i++)
    {
        MeshRenderer& renderer = Create("Thing", &root).Add<MeshRenderer>();
        renderer.SetMesh(mesh);
        auto paint = std::make_shared<Material>();
        paint->SetColor("_MainColor", {float(i) / 5, 1, 1});
        renderer.SetMaterial(paint);
    }
    after = count();
    EXPECT_EQ(after, before + 1);
    DestroyNow(root);
    EXPECT_EQ(count(), before);
}

// The sun is low in the east, and the camera looks down between two posts that it doesn't see.
TEST(Shot, ShadowsAreCastWhereTheyAreSeen)
{
    SceneObject &root = Create("Root"), &sun = Create("Sun", &root), &eye = Create("Eye", &root);
    // The light runs west and down at 45 degrees, so a top 6 m high throws its shadow 6 m to the
    // west.
    sun.SetAngles({45, -90, 0});
    sun.Add<Sun>();
    eye.SetPosition({0, 20, 0});
    eye.SetAngles({90, 0, 0});
    constexpr int Own = 30;                              // whatever else stands about isn't on this layer
    Camera& camera = eye.Add<Camera>();
    camera.SetLayers(1u << Own);
    const std::shared_ptr<Mesh> mesh = Square(1);
    // Stands the square upright, from y = 0 to 6; the bounds must follow, as they were made for
    // the flat one.
    for (Vector3& corner : mesh->vertices) corner = {corner.x, 3 + 3 * corner.z, 0};
    mesh->RecalculateBounds();
    // The eastern post spans x = 12 to 14 and its shadow reaches west to 6, into the picture. That
    // of the western one falls from -12 to -20, away from it.
    for (auto [east, casts] : {std::pair{13.f, true}, {-13.f, false}})
    {
        SceneObject& post = Create("Post", &root);
        post.SetLayer(Own);
        post.SetPosition({east, 0, 0});
        post.Add<MeshRenderer>().SetMesh(mesh);
        Shot shot;
        shot.Build(AllScenery(), camera, 1024);
        EXPECT_TRUE(shot.seen.empty()) << east;
        // true counts as 1, so this asks for exactly one caster or none.
        EXPECT_EQ(shot.casters.size(), casts) << east;
        DestroyNow(post);
    }
    DestroyNow(root);
}

TEST(Scenery, KnowsTreesFromOvergrownHouses)
{
    SceneObject& object = Create("Thing");
    MeshRenderer& renderer = object.Add<MeshRenderer>();
    // 1 stands for a full crown, 0.5 for a sparse one and 0 for what is no tree, even where the
    // name speaks of wood or a canopy.
    for (auto [name, crown] : {std::pair("fir", 1.f), {"tree-autumn", 1.f}, {"burnt-tree-3", 0.5f}, {"bog-tree", 0.5f}, {"crag-4", 0.f}, {"station-canopy", 0.f}, {"station-shop", 0.f}, {"wood-door", 0.f}})
    {
        renderer.SetMesh(FindMesh(name));
        const auto& batches = AllScenery().batches;
        EXPECT_EQ(std::ranges::find(batches, renderer.GetMesh(), &Scenery::Batch::mesh)->crown, crown) << name;
    }
    DestroyNow(object);
}

// The camera looks down at a focus in a pond, with a tree beside it, and a foe behind that tree.
TEST(Shot, CrownsGiveWayToWhoeverIsNearTheFocusAndWaterKnowsThem)
{
    constexpr int Own = 30;
    SceneObject &root = Create("Root"), &eye = Create("Eye", &root), &focus = Create("Focus", &root), &tree = Create("Tree", &root), &foe = Create("Foe", &root), &pond = Create("Pond", &root);
    eye.SetPosition({0, 10, -10});
    eye.SetAngles({45, 0, 0});
    Camera& camera = eye.Add<Camera>();
    camera.SetLayers(1u << Own);
    camera.SetSight(1);
    root.Add<Surroundings>().SetFocus(focus);
    for (SceneObject* each : {&tree, &foe, &pond}) each->SetLayer(Own);
    const std::shared_ptr<Mesh> leaves = Square(1);
    // Stands the square upright and turns it askew; with the tree at {4, 2, 0} the leaves reach
    // from 1 to 3 m.
    for (Vector3& corner : leaves->vertices) corner = {corner.x, corner.z, corner.x};
    leaves->RecalculateBounds();
    // One finish per corner; the leaf value is what marks this nameless mesh as a crown.
    leaves->finish.assign(4, {.leaf = 100});
    tree.SetPosition({4, 2, 0});
    tree.Add<MeshRenderer>().SetMesh(leaves);
    foe.Add<SkinnedRenderer>().SetMesh(Skinned());
    pond.SetPosition({0, 0.3f, 0});
    pond.Add<MeshRenderer>().SetMesh(Square(6));
    auto water = std::make_shared<Material>();
    water->surface = Surface::Water;
    pond.Get<MeshRenderer>()->SetMaterial(water);

    Shot shot;
    auto isOpen = [&](Vector3 place) {
        foe.SetPosition(place);
        // A whole second lets the crown finish opening or closing, as 255 asks for fully open.
        RunFrame(1);
        RefreshScenery();
        shot.Build(AllScenery(), camera, 0);
        return std::ranges::any_of(shot.seen, [&](const Shot::Run& run) { return run.givesWay && AllScenery().batches[size_t(run.batch)].mesh == leaves && shot.instances[run.first].open == 255; });
    };
    EXPECT_FALSE(isOpen({-4, 0, 0}));
    // The water stands at 0.3 and reaches 6 m to all sides: a foe at y = 0 wades in it, one at 0.5
    // doesn't.
    ASSERT_EQ(shot.wading.size(), 1u);
    EXPECT_EQ(shot.wading[0].place, (Vector3{-4, 0, 0}));
    // The line from the eye to his hips, at {4.7, 1, 2}, passes z = 0 at about x = 3.9 and y =
    // 2.5, amid the leaves.
    EXPECT_TRUE(isOpen({4.7f, 0, 2}));
    EXPECT_FALSE(isOpen({4, 0.5f, -3}));                 // before it
    EXPECT_TRUE(shot.wading.empty());                    // above the water
    DestroyNow(root);
}
