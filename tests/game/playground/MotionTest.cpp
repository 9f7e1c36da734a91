/*
 * Plays the woodcutter's scene until he reports that he is done, or for 60 seconds at most, and
 * compares the blows he reported with the sounds that were heard. The listeners must be in place
 * before the first frame.
 */
#include "engine/sound/Sounds.h"
#include "game/playground/Motion.h"
#include <gtest/gtest.h>

using namespace playground;

struct Watcher : Mortal
{
    int blows = 0;
    bool done = false;
    // Keeps the number last told instead of adding up, so the 8 at the end is a count that runs on
    // over both trees.
    void CountBlow(int count) { blows = count; }
    void Finish() { done = true; }
};

// The man walks to both trees and fells them with the blows of his clip; without a screen, too.
TEST(MotionPlayground, TheWoodcutterFellsHisTrees)
{
    SceneObject* scene = LoadObjects("/playground/motion");
    Ref<Woodcutter> man = scene->GetInChildren<Woodcutter>();
    ASSERT_TRUE(man);
    Watcher watcher;
    man->OnBlow.Add(&watcher, &Watcher::CountBlow);
    man->OnDone.Add(&watcher, &Watcher::Finish);
    SoundCapture sounds;
    for (int i = 0; i < 60 * 60 && !watcher.done; i++) RunFrame(1 / 60.f);
    EXPECT_TRUE(watcher.done);
    EXPECT_EQ(watcher.blows, 8);
    EXPECT_EQ(sounds.Count("Hit_Wood"), 8);
    EXPECT_EQ(sounds.Count("Tree_Fall"), 2);
    EXPECT_GT(man.Object().Get<Footsteps>()->Count(), 8);
    EXPECT_LT(Distance(man.Object(), *scene->FindPart("Wolf")), 5) << "the wolf keeps near";
    DestroyNow(*scene);
}
