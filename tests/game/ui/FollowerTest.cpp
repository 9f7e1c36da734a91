#include "engine/picture/Camera.h"
#include "game/ui/widgets/InworldTransformFollower.h"
#include "game/windows/hud/Bubbles.h"
#include "game/windows/hud/FreeRoom.h"
#include "game/windows/hud/OverPlayer.h"
#include "tests/engine/canvas/CanvasFixture.h"
using namespace engine;

class Followers : public CanvasFixture {};

// In each picture a bubble stands over its owner, however fast the camera goes along.
TEST_F(Followers, StandWhereTheCameraOfTheSamePictureSeesTheirTarget)
{
    SceneObject& world = *LoadObjectsFrom(R"({ "children": [
        { "name": "Walker" }, { "name": "Owner", "position": [2, 0, 3] }, { "name": "Eye", "Camera": {}, "FollowingCamera": { "_target": "../Walker" } } ] })", "world");
    SceneObject& bubble = Load(R"({ "width": 20, "height": 20, "at": "center middle", "Plate": { "_fill": "white", "_radius": 0 }, "InworldTransformFollower": {} })");
    SceneObject& owner = *world.FindPart("Owner");
    bubble.Get<ui::InworldTransformFollower>()->SetTarget(&owner);
    for (int i = 0; i < 5; i++)
    {
        world.FindPart("Walker")->SetPosition({float(i), 0, 0});
        Step();
        Vector3 seen = Camera::Main()->ScreenFrom(owner.Position());
        float left = 1e9f, right = -1e9f;
        for (const QuadVertex& corner : canvas->Picture().vertices) left = std::min(left, corner.x), right = std::max(right, corner.x);
        EXPECT_NEAR((left + right) / 2, seen.x, 1);
    }
    DestroyNow(world);
}

// Near an edge a sign comes back a little. Once its owner has left the picture it fades, and isn't cut in two.
TEST_F(Followers, StayInViewWithTheirTarget)
{
    SceneObject& world = *LoadObjectsFrom(R"({ "children": [ { "name": "Owner" }, { "name": "Eye", "Camera": {} } ] })", "world");
    SceneObject& bubble = Load(R"({ "width": 20, "height": 20, "at": "center middle", "Plate": {}, "InworldTransformFollower": { "_tall": 100 } })");
    SceneObject& owner = *world.FindPart("Owner");
    bubble.Get<ui::InworldTransformFollower>()->SetTarget(&owner);
    const struct { Vector2 there, seen; float opacity = 1; } cases[] = {{{640, 360}, {640, 360}}, {{640, 100}, {640, 100}}, {{640, 60}, {640, 100}}, {{640, 20}, {640, 100}}, {{640, -40}, {640, 100}, 0},
                                                                        {{3, 360}, {10, 360}}, {{640, 760}, {640, 720}, 0}, {{1277, 360}, {1270, 360}}, {{-30, 360}, {10, 360}, 0}};
    for (const auto& [there, seen, opacity] : cases)
    {
        owner.SetPosition(Camera::Main()->WorldFromScreen({there.x, there.y, 10}));
        Step(30);
        EXPECT_LT(Distance(Part<Rect>(bubble)->ToScreen({10, 10}), seen), 1) << there.x << ", " << there.y;
        EXPECT_EQ(Part<Rect>(bubble)->Opacity(), opacity) << there.x << ", " << there.y;
    }
    DestroyNow(world);
}

// However long it is, and also near the upper edge or when his head is beyond it.
TEST_F(Followers, WhatIsSaidLeavesTheSpeakersHeadAndSignFree)
{
    SceneObject& world = *LoadObjectsFrom(R"({ "children": [ { "name": "Speaker", "children": [ { "name": "Words", "position": [0, 2.1, 0] }, { "name": "Order", "position": [0, 2.2, 0] } ] }, { "name": "Eye", "Camera": {} } ] })", "world");
    SceneObject& speaker = *world.FindPart("Speaker");
    SceneObject& bubble = CopyTree(*LoadTemplate("/pieces:ReplicaBubble"), root, nullptr, nullptr);
    bubble.SetActive(true);
    SceneObject& sign = CopyTree(*LoadTemplate("/pieces:TradeBubble"), root, nullptr, nullptr);
    sign.SetActive(true);
    sign.Get<ui::InworldTransformFollower>()->SetTarget(speaker.FindPart("Order"));
    for (const char* text : {"No.", "Greet Ida from me. She sees more than she says.", "You have a radio? Then you know my voice. Forgive me. I talk too much, and too long."})
        for (float y : {500.f, 200.f, 60.f, 10.f, -25.f})
        {
            bubble.Get<ui::InworldTransformFollower>()->SetTarget(speaker.FindPart("Words"));
            speaker.SetPosition(Camera::Main()->WorldFromScreen({640, y, 15}) - Vector3{0, 2.1f, 0});
            bubble.Get<windows::ReplicaBubble>()->ShowReplica(text);
            Step(5);
            const Rect& words = *Part<Rect>(*bubble.FindPart("Words"));
            const Vector2 corner = words.ToScreen({}), end = words.ToScreen({words.Box().width, words.Box().height});
            const Area said{corner.x, corner.y, end.x - corner.x, end.y - corner.y};
            EXPECT_FALSE(windows::IsCovering(said, {windows::WhereSeen(speaker)})) << text << " at " << y;
            EXPECT_FALSE(windows::IsCovering(said.Inside(1), windows::WhereSignsAre())) << text << " at " << y;
            EXPECT_GE(corner.y, 0) << text << " at " << y;
            EXPECT_GT(Part<Rect>(bubble)->Opacity(), 0) << text << " at " << y;
        }
    EXPECT_EQ(Part<Rect>(sign)->Opacity(), 0) << "the tip of his words would lie over it";
    bubble.SetActive(false);
    speaker.SetPosition(Camera::Main()->WorldFromScreen({640, 500, 15}) - Vector3{0, 2.1f, 0});
    Step(30);
    EXPECT_EQ(Part<Rect>(sign)->Opacity(), 1);
    DestroyNow(world);
}

// From wherever there is room for the words.
TEST_F(Followers, TheTipOfWhatIsSaidPointsAtTheSpeaker)
{
    SceneObject& world = *LoadObjectsFrom(R"({ "children": [ { "name": "Speaker", "children": [ { "name": "Words", "position": [0, 2.1, 0] } ] }, { "name": "Eye", "Camera": {} } ] })", "world");
    SceneObject& speaker = *world.FindPart("Speaker");
    SceneObject& bubble = CopyTree(*LoadTemplate("/pieces:ReplicaBubble"), root, nullptr, nullptr);
    bubble.SetActive(true);
    bubble.Get<ui::InworldTransformFollower>()->SetTarget(speaker.FindPart("Words"));
    bubble.Get<windows::ReplicaBubble>()->ShowReplica("Greet Ida from me. She sees more than she says.");
    SceneObject& sign = Load(R"({ "width": 1280, "height": 2, "at": "center middle", "active": false, "InworldTransformFollower": {}, "children": [ { "width": 1280, "height": 420, "at": "center middle" } ] })");
    sign.Get<ui::InworldTransformFollower>()->SetTarget(speaker.FindPart("Words"));
    const Rect& tip = *Part<Rect>(*bubble.FindPart("Words/tip"));
    const struct { Vector2 head; bool isOnlyBelowFree; } cases[] = {{{640, 500}, false}, {{640, 5}, false}, {{30, 200}, false}, {{1250, 30}, false}, {{640, 150}, true}};
    for (const auto& [head, isOnlyBelowFree] : cases)
    {
        sign.SetActive(isOnlyBelowFree);
        speaker.SetPosition(Camera::Main()->WorldFromScreen({head.x, head.y, 15}) - Vector3{0, 2.1f, 0});
        Step(5);
        const float width = tip.Box().width, height = tip.Box().height;
        const Vector2 middle = tip.ToScreen({width / 2, height / 2}), points = Normalized(tip.ToScreen({width / 2, height}) - middle);
        const Area seen = windows::WhereSeen(speaker);
        const Vector2 end = middle + points * bubble.FindPart("Words/tip")->Get<windows::BubbleTip>()->Length();
        EXPECT_TRUE(seen.Inside(-12).Contains(end)) << head.x << ", " << head.y << ": it ends at " << end.x << ", " << end.y;
        EXPECT_GT(Dot(points, Normalized(Vector2{seen.Middle().x, std::clamp(middle.y, seen.y, seen.Bottom())} - middle)), 0.7f) << head.x << ", " << head.y;
    }
    DestroyNow(world);
}

// Where there is no room over its thing, it stands below that place and leads up to it, whatever else lies there.
TEST_F(Followers, ASignAtTheUpperEdgeLeadsToItsThing)
{
    SceneObject& world = *LoadObjectsFrom(R"({ "children": [ { "name": "Bench", "children": [ { "name": "Sign" } ] }, { "name": "Eye", "Camera": {} } ] })", "world");
    SceneObject& sign = CopyTree(*LoadTemplate("/pieces:CraftBubble"), root, nullptr, nullptr);
    sign.SetActive(true);
    sign.Get<ui::InworldTransformFollower>()->SetTarget(world.FindPart("Bench/Sign"));
    const Rect& circle = *Part<Rect>(*sign.FindPart("Seen"));
    const Ref<windows::BubbleTip> tip = sign.FindPart("Seen/tip")->Get<windows::BubbleTip>();
    for (const float y : {300.f, 60.f, 20.f, 3.f})
    {
        const Vector2 thing{640, y};
        world.FindPart("Bench")->SetPosition(Camera::Main()->WorldFromScreen({thing.x, thing.y, 15}));
        Step(3);
        const Vector2 middle = circle.ToScreen({32, 32}), way = tip->Rect().ToScreen({1, 2}) - tip->Rect().ToScreen({1, 1});
        EXPECT_GE(middle.y, 32) << y;
        EXPECT_GT(tip->Length(), 40) << "it is seen beside the circle, " << y;
        EXPECT_LT(Distance(middle + Normalized(way) * tip->Length(), thing), 12) << y;
    }
    DestroyNow(world);
}
