/*
 * Tests when special attacks become due and when they take effect. The triggers are fed time,
 * distance or health directly, while the action runs on a creature in the arena, where frames and
 * clip events are given by hand.
 */
#include "engine/sound/Sounds.h"
#include "game/actors/creatures/SpecialActions.h"
#include "game/actors/modules/SpecialAttackTriggers.h"
#include "tests/game/actors/Arena.h"
#include <gtest/gtest.h>

namespace actors {

using core::ActorActionInfo;

TEST(SpecialAttacks, AreDueWhenTheirTriggerSaysSo)
{
    // Ready from the start. After Reset the old 2 seconds still hold: 1.5 is too little, 0.5 more
    // is enough.
    CooldownSpecialAttackTrigger cooldown(2, true);
    EXPECT_TRUE(cooldown.IsReady());
    cooldown.Reset();
    cooldown.ChangeValue(1);
    EXPECT_FALSE(cooldown.TestTrigger(1.5f)) << "the new value counts from the next time on";
    EXPECT_TRUE(cooldown.TestTrigger(0.5f));

    RangeSpecialAttackTrigger range(2);
    // Takes the squared distance, and is due from 2 on.
    EXPECT_TRUE(range.TestTrigger(4));
    EXPECT_FALSE(range.TestTrigger(1.99f * 1.99f));

    HealthSpecialAttackTrigger pain(30);
    Mortal listener;
    int calls = 0;
    pain.OnTriggerReadyCallback = {&listener, [&] { calls++; }};
    // 31 is above the threshold, 30 reaches it, and 12 must not call again.
    for (int health : {31, 30, 12})
        pain.OnHealthChanged(0, health, 100, 0);
    EXPECT_TRUE(pain.IsReady());
    EXPECT_EQ(calls, 1);
}

// The attack comes at the end of its time, whatever events its clip has.
class Specials : public Arena {};
TEST_F(Specials, HappenOnceWhenTheirTimeIsOver)
{
    Brute& bear = Put("Bear", {});
    int done = 0;
    auto rage = std::make_shared<EnemySpecialAction>(nullptr, ActorActionInfo{.Interval = 1}, "Bear");
    rage->OnPerformCallback.Add({&listener, [&](ActorAction&) { done++; }});
    SoundCapture sounds;
    bear.ActionController()->StartAction(nullptr, rage);
    RunFrame(0.5f);
    // Clip events at 0.5 of 1 second must not bring the effect early.
    bear.ActionController()->AttackBegin();
    bear.ActionController()->Hit();
    EXPECT_EQ(done, 0);
    EXPECT_EQ(sounds.Count("Bear"), 0);
    RunFrame(0.6f);
    EXPECT_EQ(done, 1);
    EXPECT_EQ(sounds.Count("Bear"), 1);
    EXPECT_NE(Told().find("mob_special"), std::string::npos);
    EXPECT_TRUE(bear.ActionController()->IsActing()) << "the clip plays on";
    bear.ActionController()->ActionClipEnd();
    RunFrame(0.1f);
    EXPECT_FALSE(bear.ActionController()->IsActing());
}

}
