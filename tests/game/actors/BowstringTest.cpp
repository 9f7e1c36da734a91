/*
 * Plays the shot of an archer frame by frame and checks that the middle point of the string
 * follows his hand while the bow is drawn, and is back at rest with the arrow hidden as soon as he
 * is struck. The scene has an animation machine of two states, and the trigger "Struck" leads out
 * of the shot without a fade.
 */
#include "engine/animation/Animator.h"
#include "engine/frame/Frame.h"
#include "engine/object/Content.h"
#include "engine/picture/LineRenderer.h"
#include <gtest/gtest.h>

using namespace engine;

// The string must be in the hand from the moment in which that takes it until it lets go, also when the archer is struck meanwhile.
TEST(Bowstring, IsInTheHandWhileTheBowIsDrawn)
{
    SceneObject* scene = LoadObjectsFrom(R"({ "like": "/things", "name": "Range", "children": [
        { "name": "Man", "SkinnedRenderer": { "_mesh": "man" }, "Animator": { "_machine": { "AnimationMachine": { "_parameters": { "Struck": "trigger" }, "_layers": [ { "states": {
            "Shoot": { "clip": "person/bow", "ways": { "Stand": { "when": "Struck", "fade": 0 } } }, "Stand": { "clip": "person/idle" } } } ] } } },
          "children": [ { "name": "grip.l", "children": [ { "like": "bow" } ] } ] } ] })", "test");
    Ref<Animator> man = scene->GetInChildren<Animator>();
    Ref<LineRenderer> string = scene->GetInChildren<LineRenderer>();
    SceneObject& arrow = *string.Object().FindPart("Arrow");
    const Vector3 rest = string->Points()[1];
    // The points of the string are local to its object, so they are brought into the world before
    // they are compared with the bone.
    auto isInHand = [&] { return Distance(string.Object().WorldMatrix().Point(string->Points()[1]), man->BoneInWorld("grip.r").Position()) < 0.01f; };
    auto runTo = [&](float frame) {
        // Kept between calls, so that runTo(20) after runTo(11) plays nine frames more. A smaller
        // number starts the count again.
        static float now = 0;
        if (frame < now) now = 0;
        for (; now < frame; now++) RunFrame(1 / 30.f), man->PlaceBones();
    };
    runTo(5);
    EXPECT_EQ(string->Points()[1], rest);
    EXPECT_FALSE(arrow.IsActive());
    for (float frame : {11.f, 20.f, 26.f})
    {
        runTo(frame);
        EXPECT_TRUE(isInHand()) << frame;
        EXPECT_TRUE(arrow.IsActive()) << frame;
    }
    man->SetTrigger("Struck");
    // With a fade of 0 a single frame must be enough to let go.
    RunFrame(1 / 30.f);
    man->PlaceBones();
    EXPECT_EQ(string->Points()[1], rest);
    EXPECT_FALSE(arrow.IsActive());
    DestroyNow(*scene);
}
