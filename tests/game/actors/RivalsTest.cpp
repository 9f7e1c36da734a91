/*
 * Lets raiders walk into a small place and checks how they loot, fight, flee, die and go back to
 * their pool. SetUp fixes the random numbers, builds the place, embodies the player and goes
 * online. The tests put chests there before haunt.Open, because a raider who finds nothing to do
 * leaves at once. Next waits for a raider to come, Strike hits him in the player's name, and Pass
 * and Comes let time run. The pool hands out the same raiders again, so several tests check that
 * nothing of their former life is left.
 */
#include "engine/base/Random.h"
#include "engine/sound/Sounds.h"
#include "game/actors/actions/ActionController.h"
#include "game/actors/actions/ActorAction.h"
#include "game/actors/body/CharacterNameBillboard.h"
#include "game/actors/health/ActorInteractionController.h"
#include "game/actors/hud/PlayerDamageUI.h"
#include "game/actors/props/CharacterPropController.h"
#include "game/actors/targets/ContainerInteractionController.h"
#include "game/actors/targets/WorkTargets.h"
#include "game/player/containers/ContainerModel.h"
#include "game/player/containers/IItemsRepository.h"
#include "tests/game/actors/Haunt.h"
#include "tests/game/player/Life.h"

namespace actors {

class Rivals : public player::Life
{
protected:
    Haunt haunt;
    Ref<PlayerController> player;
    Mortal listener;

    void SetUp() override
    {
        // Raiders decide by chance, so a fixed seed makes each run of a test go the same way.
        SharedRandom() = Random(38);
        hasInterface = true;
        Life::SetUp();
        haunt.Build(20);
        player = Embody();
        // He starts at z = -8, far from z = 4, around which the raiders walk in, so that they
        // don't meet before a test wants it.
        player->Warp({0, 0, -8}, {0, 0, 1});
        Haunt::SetOnline();
    }
    void TearDown() override
    {
        Pass(0.1f);
        haunt.Close();
        Life::TearDown();
        // The instance is static and would otherwise be carried over into the next test.
        PlayerDamageUI::SetInstance(nullptr);
    }
    static void Pass(float seconds) { Life::Pass(seconds, 0.02f); }
    // Waits up to 4 seconds until somebody is alive. With several raiders, it gives the first in
    // the list.
    Ref<EnemyFakePvpController> Next()
    {
        EXPECT_TRUE(Comes([&] { return haunt.Others().SpawnAmountAlive() > 0; }, 4));
        return haunt.Others().Everybody().front();
    }
    static ContainerInteractionControllerBase& LidOf(const Ref<core::PoolableObject>& chest) { return *chest.Object().GetInChildren<ContainerInteractionControllerBase>(); }
    // The target of an action may sit on a child of the chest, hence the question whether it is
    // part of the thing and not whether it is the same object.
    static bool IsAt(const Ref<EnemyFakePvpController>& who, const Ref<core::PoolableObject>& thing)
    {
        const auto& action = who->ActionController()->Action();
        return action && action->Target && action->Target.Object().IsPartOf(thing.Object());
    }
    // The blow goes in through the victim's own interaction controller. Besides the power it says
    // who strikes, and the victim is expected to turn against that actor.
    void Strike(const Ref<EnemyFakePvpController>& who, int power)
    {
        interaction::BaseInteractionInfo blow(player, "player", who->SelfTargetComponent());
        blow.AddElement(interaction::DamagePowerInfoElement{power});
        blow.AddElement(interaction::ActorTypeInfoElement{interaction::ActorType::MainPlayer, player.Get(), player->SelfTargetComponent(), player->Model()});
        who->SelfDamaegableInteractionController()->Interact(blow);
    }
};

// A time server that never answers.
struct Silence : core::ITimeProvider
{
    void Init(const std::string&, bool) override {}
    // The error comes back within the call itself, so the game is offline from the first attempt
    // until SetOnline.
    void SyncTime(Handler<DateTime>, Handler<> onSyncError) override { onSyncError(); }
    DateTime LastSyncTime() const override { return {}; }
};

TEST_F(Rivals, ComeWhileThePlayerIsThereAndOnline)
{
    The<core::ConnectionManager>().SetProvider(std::make_unique<Silence>());
    // This sets the shared numbers and keeps a copy of their state. The two are equal after Open
    // only if Open has drawn nothing from them, or has put them back.
    Random world = SharedRandom() = Random(5);
    haunt.Open(2);
    EXPECT_EQ(SharedRandom(), world) << "the world grows on as if nobody had been made up";
    EXPECT_EQ(haunt.Others().SpawnAmountTotal(), 2);
    Pass(4);
    EXPECT_EQ(haunt.Others().SpawnAmountAlive(), 0) << "offline nobody comes";
    Haunt::SetOnline();
    // The 2 seconds here and the 0.8 after the break make 2.8, which is too early; 0.4 more make
    // 3.2, and the first one is there. The 4 seconds in which the stage was off mustn't count, or
    // he would have come long before.
    Pass(2);
    haunt.Others().OnStageActivated(false);
    Pass(4);
    haunt.Others().OnStageActivated(true);
    Pass(0.8f);
    EXPECT_EQ(haunt.Others().SpawnAmountAlive(), 0) << "only time that the player spends there counts";
    Pass(0.4f);
    ASSERT_EQ(haunt.Others().SpawnAmountAlive(), 1);
    Ref<EnemyFakePvpController> first = haunt.Others().Everybody()[0];
    EXPECT_EQ(first->Object().Name(), "Brook ");
    EXPECT_LT(Length(first->Object().Position() - Vector3{0, 0, 4}), 2) << "he walks in from where they come";
    EXPECT_TRUE(first->IsRunningAway()) << "there is nothing to do here";
}

TEST_F(Rivals, LookThroughEachChestOnceAndLeave)
{
    Ref<core::PoolableObject> near = Haunt::Put("chest", {4, 0, 4}), far = Haunt::Put("chest", {-6, 0, 2}), branch = Haunt::Put("branch", {2, 0, -2});
    std::string before = LidOf(near).Container()->ToString();
    std::vector<std::string> visits;
    // Both chests report to the same list, under a name that each handler keeps for itself. Two
    // entries that differ thus prove that he was at both and at neither twice.
    for (const auto& chest : {near, far})
        LidOf(chest).OnLootFinishEvent.Add({&listener, [&, name = chest == near ? "near" : "far"](Ref<player::ContainerModel>) { visits.push_back(name); }});
    haunt.Open(1);
    Ref<EnemyFakePvpController> looter = Next();
    EXPECT_FALSE(looter->IsRunningAway()) << "he sees them in his first frame";
    // Which chest he takes first is left open, so either will do.
    ASSERT_TRUE(Comes([&] { return IsAt(looter, near) || IsAt(looter, far); }, 6));

    EXPECT_TRUE(Comes([&] { return visits.size() == 2; }, 20));
    EXPECT_NE(visits[0], visits[1]);
    EXPECT_EQ(LidOf(near).Container()->ToString(), before) << "he takes nothing";
    EXPECT_TRUE(Comes([&] { return looter->IsRunningAway(); }, 20));
    EXPECT_FALSE(branch.Object().GetInChildren<PlayerTargetResource>(true)->IsSelectable()) << "he has gathered what there was";

    // He must get through the borders of the place, however small its squares are.
    EXPECT_TRUE(Comes([&] { return !looter->Object().IsActive(); }, 12));
    EXPECT_EQ(haunt.Others().SpawnAmountAlive(), 0);
    Pass(5);
    EXPECT_FALSE(looter->Object().IsActive()) << "he doesn't come back";
}

TEST_F(Rivals, StrikeBackAndLeaveWhatTheyHad)
{
    // With nothing to loot he would run away instead of staying for the fight.
    Haunt::Put("chest", {0, 0, 6});
    haunt.Open(1);
    Ref<EnemyFakePvpController> victim = Next();
    Pass(0.1f);
    player->Warp({0, 0, 1}, {0, 0, 1});
    SoundCapture sounds;
    const std::string voice = victim->SelfDamaegableInteractionController()->GetSoundEventId();
    EXPECT_TRUE(voice.starts_with("Raider")) << "his death would end the music like the player's own";
    Strike(victim, 5);
    EXPECT_EQ(sounds.Count(voice + "_Hit"), 1);
    EXPECT_EQ(victim->Target(), Ref<ITarget>(player->SelfTargetComponent()));
    // Both values are noted before the fight, since the checks below look at how they change and
    // not at what they are.
    int health = Player().HealthAttribute().CurrentValue(), experience = Player().ExperienceAttribute().CurrentValue();
    EXPECT_TRUE(Comes([&] { return Player().HealthAttribute().CurrentValue() < health; }, 8)) << "whatever the player's buttons say";

    ContainerInteractionControllerBase& gear = *victim->Object().FindPart("Things")->Get<ContainerInteractionControllerBase>();
    EXPECT_FALSE(gear.Object().IsActive());
    // The result is dropped on purpose: it clears away what was told so far, and the next call
    // finds what his death adds.
    Told();
    Strike(victim, 10000);
    EXPECT_TRUE(victim->IsDead());
    EXPECT_EQ(sounds.Count(voice + "_Hit"), 1) << "who dies cries otherwise";
    EXPECT_NE(Told().find("pvp_mob_death"), std::string::npos);
    EXPECT_EQ(haunt.Others().SpawnAmountAlive(), 0);
    EXPECT_EQ(Player().ExperienceAttribute().CurrentValue() - experience, 10);
    EXPECT_FALSE(victim->Object().GetInChildren<CharacterNameBillboard>());
    // His things were hidden while he lived. His death must switch them on and make them something
    // the player can open.
    ASSERT_TRUE(gear.Object().IsActive() && gear.IsSelectable());
    std::vector<player::ItemPtr> left = gear.Container()->GetItems();
    EXPECT_GE(left.size(), 5);
    for (const player::ItemPtr& item : left)
        EXPECT_TRUE(!item->ItemAsset().IsBreackable() || item->DurabilityNormalized() <= 0.91f) << item->ItemAsset().GetElementName();
    // The lid hides when looting ends with nothing left inside, so the container is emptied before
    // the event is raised.
    for (const player::ItemPtr& item : left)
        gear.Container()->DestroyItem(gear.Container()->GetCell(*item));
    gear.OnLootFinishEvent.Raise(gear.Container());
    EXPECT_FALSE(gear.Object().IsActive());

    // The next raider from the pool has full health, and his own things.
    size_t containers = Player().Inventory().TemporaryRepository().GetContainers().size();
    haunt.Others().OnStageSceneUnload();
    EXPECT_EQ(Player().Inventory().TemporaryRepository().GetContainers().size(), containers - 1);
    haunt.Open(1);
    EXPECT_FALSE(Next()->IsDead());
    EXPECT_TRUE(haunt.Others().Everybody()[0]->AutoWorkMode());

    haunt.Others().OnStageActivated(false);
    haunt.Others().OnStageActivated(true);
    Pass(0.1f);
    EXPECT_TRUE(haunt.Others().Everybody()[0]->IsRunningAway()) << "whoever was there leaves when the player comes back from the map";
}

TEST_F(Rivals, FightOnWithTheirFistsWhenAllTheirWeaponsAreBroken)
{
    Haunt::Put("chest", {0, 0, 6});
    haunt.Open(1);
    Ref<EnemyFakePvpController> raider = Next();
    player->Warp({0, 0, 1}, {0, 0, 1});
    Strike(raider, 1);
    int weapons = 0;
    // Each round wears the current weapon down to a durability of 1 and waits until his own blows
    // finish it and he holds something else. An empty item instead of a weapon ends the loop, so
    // the count is that of the weapons he went through.
    for (player::ItemPtr weapon; !(weapon = raider->PropController()->Weapon())->IsEmpty(); weapons++)
    {
        weapon->SetDurability(1);
        ASSERT_TRUE(Comes([&] { return raider->PropController()->Weapon() != weapon; }, 8));
    }
    EXPECT_GE(weapons, 2) << "his axe is one, too";
    const int health = Player().HealthAttribute().CurrentValue();
    EXPECT_TRUE(Comes([&] { return Player().HealthAttribute().CurrentValue() < health; }, 8));
}

TEST_F(Rivals, ForgetThePlayerWhenTheyLeave)
{
    // With a radius of 6 and a chance of 1, he is bound to notice a player who stands about 3 m
    // from where he walks in.
    const char* keen = R"(, "Attention": { "Radius": 6, "Chance": 1 })";
    Haunt::Put("chest", {0, 0, 6});
    haunt.Open(1, keen);
    Ref<EnemyFakePvpController> raider = Next();
    player->Warp({0, 0, 1}, {0, 0, 1});
    Pass(0.1f);
    ASSERT_EQ(raider->Target(), Ref<ITarget>(player->SelfTargetComponent()));
    // He goes back to the pool while he still has his target, which is the state that mustn't
    // last.
    haunt.Others().Push(raider->Object());               // he has come too near to the border
    haunt.Others().OnStageSceneUnload();
    // The player is now about 12 m from where they walk in, twice the radius. A selection after
    // this could only be left over from before.
    player->Warp({0, 0, -8}, {0, 0, 1});
    haunt.Open(1, keen);
    // It has to be the same object again, or the check below would say nothing about what the pool
    // keeps.
    ASSERT_EQ(Next(), raider);
    Pass(0.1f);
    EXPECT_FALSE(raider->CombatSelection()) << "the next one from the pool would attack him from afar";
}

// The chest stands in a nook with room for one person. In cases without a second raider, he must reach it although he is pressed against the wall.
TEST_F(Rivals, OneOfTwoGetsToAChestInANook)
{
    struct Way { float width, depth; Vector3 one, other; };
    // The first two cases send two raiders from mirrored places, so that they want to enter
    // together. The third has an empty second place and thus one raider, who comes from the side.
    for (const Way& way : {Way{0.9f, 1.8f, {-0.2f, 0, -4.5f}, {0.2f, 0, -4.5f}}, {1.4f, 1.7f, {-3, 0, -2.2f}, {3, 0, -2.2f}}, {1.3f, 1.5f, {3.8f, 0, -4.3f}, {}}})
    {
        Ref<core::PoolableObject> chest = Haunt::Put("chest", {0, 0, 3});
        // The side walls are 0.4 thick, so adding 0.2 to half the width leaves exactly the width
        // between them: for 0.9 they stand at 0.65 and their inner faces at 0.45. They reach from
        // z = 3 - depth, which is 1.2 for a depth of 1.8, to z = 4, where they meet the back wall
        // and leave no gap behind the chest.
        SceneObject* walls = LoadObjectsFrom(Format(R"({{ "name": "Nook", "children": [
            {{ "name": "Left", "position": [-{0}, 0, {1}], "NavigationObstacle": {{ "_size": [0.4, 2, {2}] }} }}, {{ "name": "Right", "position": [{0}, 0, {1}], "NavigationObstacle": {{ "_size": [0.4, 2, {2}] }} }},
            {{ "name": "Back", "position": [0, 0, 3.9], "NavigationObstacle": {{ "_size": [{3}, 2, 0.4] }} }} ] }})", way.width / 2 + 0.2f, 3.5f - way.depth / 2, way.depth + 1, way.width + 1), "/nook");
        int visits = 0;
        Handler<Ref<player::ContainerModel>> count(&listener, [&](Ref<player::ContainerModel>) { visits++; });
        LidOf(chest).OnLootFinishEvent.Add(count);
        haunt.Open(2, "", 3600);
        // The raiders are popped by hand, because this test depends on where they start.
        haunt.Others().Pop(core::IntPoolIdentifier(0), way.one);
        if (way.other != Vector3())
            haunt.Others().Pop(core::IntPoolIdentifier(1), way.other);
        EXPECT_TRUE(Comes([&] { return visits > 0; }, 20)) << way.width << " wide, " << way.depth << " deep";
        // The handler refers to the counter of this round, and the chest goes back to a pool that
        // may give it out again. It has to be removed before the counter is gone.
        LidOf(chest).OnLootFinishEvent.Remove(count);
        haunt.Others().OnStageSceneUnload();
        chest->Release();
        DestroyNow(*walls);
        Pass(2);                                         // nobody is on his way through the border any more
    }
}

// Raiders decide by chance; here the chances are 1.
TEST_F(Rivals, HealAndFleeWhenItGoesBadly)
{
    // A blow of 0 means that nobody strikes him, so what he does then comes from seeing the player
    // alone.
    struct Case { const char *what, *kind; int blow; bool flees; const char* told; };
    for (const Case& each : {
             // Chances of 1 and -1 make a reaction certain or rule it out. In the third case he is
             // hurt below the 95 for healing, while the 0 in Scary keeps him from fleeing; in the
             // last he has no way to heal, and the same blow drives him off.
             Case{"he has seen the player", R"(, "Attention": { "Radius": 20, "Chance": 1 })", 0, false, "pvp_state_attention"},
             {"he has thought better of it", R"(, "Attention": { "Radius": 20, "Chance": 1 }, "Cowardice": { "Chance": 1 })", 0, true, "cowardice"},
             {"he heals himself first", R"(, "Heal": { "HealId": 1, "Count": 1, "MinHeals": 95, "Delay": 1 }, "Scary": { "MinHeals": 0 })", 20, false, "pvp_state_heal"},
             {"nothing helps him", R"(, "Scary": { "MinHeals": 95, "Chance": 1 }, "Cowardice": { "Chance": -1 })", 20, true, "scary"}})
    {
        Ref<core::PoolableObject> chest = Haunt::Put("chest", {0, 0, 7});
        haunt.Open(1, each.kind);
        Ref<EnemyFakePvpController> who = Next();
        Told();
        if (each.blow)
            Strike(who, each.blow);
        // Read after the blow, so that a higher value later can only come from healing.
        int health = who->Model()->Health()->CurrentValue();
        Pass(0.1f);
        EXPECT_EQ(who->IsRunningAway(), each.flees) << each.what;
        EXPECT_NE(Told().find(each.told), std::string::npos) << each.what;
        // The rise must be there in the case of healing and missing in the other three. Without
        // std::string, this would compare two pointers and not the words.
        EXPECT_EQ(who->Model()->Health()->CurrentValue() > health, std::string(each.told) == "pvp_state_heal") << each.what;
        // The raider and the chest go back before the next case, which brings its own kind of
        // raider and must not find this one still there.
        haunt.Others().OnStageSceneUnload();
        chest->Release();
    }
}

}
