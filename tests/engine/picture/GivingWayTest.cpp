/*
 * Checks which trees turn see-through so that a person stays visible behind them. The tests share
 * a small scene: a place whose Surroundings take the person as focus, a camera turned to a point 1
 * m above the origin, and trees made of plain boxes. Two tests ask a MeshRenderer directly whether
 * it is looked through. The other two run frames, refresh the scenery and build the same Shot
 * repeatedly, then read from its veils how much of a tree is still drawn.
 */
#include "engine/frame/Frame.h"
#include "engine/picture/Camera.h"
#include "engine/picture/MeshRenderer.h"
#include "engine/picture/Renderer.h"
#include "engine/picture/Shot.h"
#include "engine/picture/Surroundings.h"
#include <gtest/gtest.h>

using namespace engine;

// Adds the four sides of an upright box, 2 * half wide and open at top and bottom, to the first
// part. Indices count from the vertices already there, so a second block doesn't reuse the corners
// of the first.
static void AddBlock(Mesh& mesh, float half, float from, float to)
{
    const uint32_t first = uint32_t(mesh.vertices.size());
    for (float y : {from, to})
        for (Vector2 corner : {Vector2{-1, -1}, Vector2{-1, 1}, Vector2{1, 1}, Vector2{1, -1}}) mesh.vertices.push_back({corner.x * half, y, corner.y * half});
    for (uint32_t i = 0; i < 4; i++)
    {
        const uint32_t a = first + i, b = first + (i + 1) % 4;
        // a + 4 and b + 4 lie straight above a and b; in this order the triangles face outward.
        mesh.parts[0].insert(mesh.parts[0].end(), {a, b, b + 4, a, b + 4, a + 4});
    }
}
// A trunk, and a crown from three quarters of its height on.
static std::shared_ptr<Mesh> Tree(float high)
{
    auto mesh = std::make_shared<Mesh>();
    // For 11 m this gives a thin trunk up to 8.25 m and above it a crown 3 m wide.
    AddBlock(*mesh, 0.2f, 0, high * 0.75f);
    AddBlock(*mesh, 1.5f, high * 0.75f, high);
    mesh->RecalculateNormals();
    mesh->RecalculateBounds();
    return mesh;
}

// However far back the eye draws: in a fight it stands higher than the highest crown.
TEST(GivingWay, NoBareTrunkStandsNearTheEyeLikeAPole)
{
    SceneObject &place = Create("Place"), &person = Create("Person", &place), &view = Create("View", &place), &plant = Create("Tree", &place);
    place.Add<Surroundings>().SetFocus(person);
    view.Add<Camera>().SetSight(5);
    MeshRenderer& tree = plant.Add<MeshRenderer>();
    struct Case { const char* what; float high; Vector3 at; bool givesWay; };
    // Negative z is towards the eye: a tree at -6 stands on its side of the person, one at 4
    // behind him.
    for (const Case& each : {Case{"beside him on the picture", 11, {2, 0, -6}, true}, Case{"at the edge of the picture", 11, {-4, 0, -6}, true}, Case{"beside him", 11, {2, 0, 0}, false},
             Case{"behind him", 11, {0.5f, 0, 4}, false}, Case{"low, at the edge", 6, {-8, 0, -5}, false}})
        for (Vector3 eye : {Vector3{0, 9, -13.5f}, Vector3{0, 12, -16.5f}})
        {
            view.SetPosition(eye);
            view.SetRotation(LookRotation(Vector3{0, 1, 0} - eye));
            plant.SetPosition(each.at);
            tree.SetMesh(Tree(each.high));
            EXPECT_EQ(tree.IsLookedThrough(), each.givesWay) << each.what << ", seen from " << eye.y << " m";
        }
    DestroyNow(place);
}

static std::shared_ptr<Mesh> YoungTree()
{
    auto mesh = std::make_shared<Mesh>();
    AddBlock(*mesh, 0.4f, 0, 1.9f);
    mesh->RecalculateNormals();
    mesh->RecalculateBounds();
    return mesh;
}
// Who stands is seen over young trees that only hide his legs; who bends down would vanish behind them.
TEST(GivingWay, WhatHidesHisLegsGivesWayWhileHeBendsDown)
{
    SceneObject &place = Create("Place"), &person = Create("Person", &place), &view = Create("View", &place), &fir = Create("Fir", &place);
    place.Add<Surroundings>().SetFocus(person);
    Camera& camera = view.Add<Camera>();
    camera.SetSight(5);
    view.SetPosition({0, 9, -13.5f});
    view.SetRotation(LookRotation(Vector3{0, 1, 0} - view.Position()));
    MeshRenderer& leaves = fir.Add<MeshRenderer>();
    leaves.SetMesh(YoungTree());
    auto isLookedThrough = [&](float away) {
        fir.SetPosition({0, 0, -away});
        RefreshScenery();
        return leaves.IsLookedThrough();
    };
    // From the eye at 9 m, the line over the back edge of the fir's top (1.9 m high, z = -2) meets
    // his place at about 0.67 m, so his legs are hidden and the rest is seen.
    EXPECT_FALSE(isLookedThrough(2.4f));
    camera.SetSeenFrom(Camera::Knee);
    EXPECT_TRUE(isLookedThrough(2.4f));
    EXPECT_FALSE(isLookedThrough(-2.4f)) << "behind him";
    DestroyNow(place);
}

TEST(GivingWay, ManyInARowAreNoVeilOverHim)
{
    constexpr float OneAlone = 0.5f, Frame = 0.05f;
    SceneObject &place = Create("Place"), &person = Create("Person", &place), &view = Create("View", &place);
    place.Add<Surroundings>().SetFocus(person);
    Camera& camera = view.Add<Camera>();
    camera.SetSight(5);
    // The eye is low, so that even the fourth tree stands before him: at z = -4 the line to the 1
    // m point is 1.59 m high, below the tops at 1.9 m.
    view.SetPosition({0, 3, -13.5f});
    view.SetRotation(LookRotation(Vector3{0, 1, 0} - view.Position()));
    Shot shot;
    for (int trees = 1; trees <= 4; trees++)
    {
        SceneObject& tree = Create("Tree", &place);
        tree.SetPosition({0, 0, -float(trees)});
        tree.Add<MeshRenderer>().SetMesh(YoungTree());
        // 40 frames of 0.05 s give the fading 2 s to settle after a tree is added.
        for (int i = 0; i < 40; i++)
        {
            RunFrame(Frame);
            RefreshScenery();
            shot.Build(AllScenery(), camera, 0);
        }
        ASSERT_EQ(shot.veils.size(), size_t(trees));
        float seen = 1;
        // What passes several veils multiplies: four that keep 0.15 let 0.85^4 = 0.52 through,
        // four that keep 0.5 just 0.06.
        for (const Shot::Run& veil : shot.veils) seen *= 1 - veil.left;
        EXPECT_GT(seen, 1 - OneAlone) << trees << " trees";
    }
    DestroyNow(place);
}

// Its shadow stays on the ground. After a night one looks from below, where a foot near the eye would be large.
TEST(GivingWay, ATreeKeepsItsFootUnlessSeenFromBelow)
{
    SceneObject &place = Create("Place"), &person = Create("Person", &place), &view = Create("View", &place), &tree = Create("Tree", &place);
    place.Add<Surroundings>().SetFocus(person);
    Camera& camera = view.Add<Camera>();
    camera.SetSight(5);
    tree.SetPosition({0, 0, -3});
    tree.Add<MeshRenderer>().SetMesh(Tree(5));
    struct Case { float up; bool hasFoot; };
    // The crown begins at 3.75 m: the first eye looks down on it, the second stands below it.
    for (const Case& each : {Case{9, true}, Case{2.5f, false}})
    {
        view.SetPosition({0, each.up, -13.5f});
        view.SetRotation(LookRotation(Vector3{0, 1, 0} - view.Position()));
        Shot shot;
        for (int i = 0; i < 20; i++)
        {
            RunFrame(0.05f);
            RefreshScenery();
            shot.Build(AllScenery(), camera, 0);
        }
        ASSERT_EQ(shot.veils.size(), 1u);
        EXPECT_LT(shot.veils[0].left, 0.5f);
        EXPECT_EQ(shot.veils[0].foot > 0.5f, each.hasFoot) << "seen from " << each.up << " m";
    }
    DestroyNow(place);
}
