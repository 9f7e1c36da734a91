/*
 * Tests how the player gathers wood and ore: with a target he is given, by himself in auto mode,
 * or with the work button held. The fixture's helpers plant things from the pool, give him tools
 * and fill his bags. Some tests let him walk and strike until a condition comes true within a time
 * limit, others strike the thing directly to check the sums. What is gathered shows in the
 * inventory, the experience and what is left of the thing. A planted thing is released before the
 * next one takes its place.
 */
#include "game/actors/actions/ActionController.h"
#include "game/actors/modules/HybridInteractionModule.h"
#include "game/actors/modules/WorkInteractionModule.h"
#include "game/actors/props/CharacterPropController.h"
#include "tests/game/actors/Worker.h"

namespace actors {

// Tests how the player gathers: with the button, by himself, and with which tool.
class Work : public Worker
{
protected:
    HybridInteractionModule& Modules() { return static_cast<HybridInteractionModule&>(*body->InteractionModule()); }
    // Puts four walls round a place, with that thickness and distance from its middle.
    void Pen(Vector3 middle, Vector2 half, float thick)
    {
        // The walls' middles lie on the given half sizes, so half the thickness is lost inside:
        // 2.5 with 0.2 leaves 2.4 to each side. The walls meet at the corners without a gap. The
        // first entry is written as a tuple so that the braced ones after it take its type.
        for (const auto& [x, z, width, depth] : {std::tuple(0.f, -half.y, half.x * 2, thick), {0.f, half.y, half.x * 2, thick}, {-half.x, 0.f, thick, half.y * 2}, {half.x, 0.f, thick, half.y * 2}})
            LoadObjectsFrom(Format(R"({{ "name": "Pen", "NavigationObstacle": {{ "_size": [{0}, 2, {1}] }} }})", width, depth), "pen", place)->SetPosition(middle + Vector3{x, 1, z});
    }
};

TEST_F(Work, AnAxeFellsATreeForLogsAndExperience)
{
    player::ItemPtr axe = Give(Axe);
    auto tree = Plant("log-tree", {0, 0, 5});
    // Kept from before the first stroke, because the checks below compare with them.
    int whole = Left(tree), before = Player().ExperienceAttribute().CurrentValue(), lasted = axe->Durability();
    Vector3 upright = NodeOf(tree).Object().FindPart("Trunk")->Up();

    body->SetTarget(tree);
    ASSERT_TRUE(Comes([&] { return Left(tree) < whole; }, 6)) << "he walks there and strikes";
    EXPECT_LT(Distance(body.Object(), NodeOf(tree).Object()), 1.8f);
    EXPECT_EQ(body->PropController()->Tool(), axe);
    // He drops his target between strokes, so it is set again whenever he has none and the tree
    // can still be picked.
    ASSERT_TRUE(Comes([&] {
        if (!body->Target() && tree->IsSelectable())
            body->SetTarget(tree);                       // as long as the button is held
        return Left(tree) == 0;
    }, 60));
    // At least, not exactly, since a lucky stroke gives more than it takes.
    EXPECT_GE(Count(Log), whole);
    EXPECT_GT(Player().ExperienceAttribute().CurrentValue(), before);
    EXPECT_LT(axe->Durability(), lasted);
    EXPECT_FALSE(tree->IsSelectable());

    // The tree falls away from him, and only its stump stays.
    Pass(3);
    SceneObject* trunk = NodeOf(tree).Object().FindPart("Trunk");
    // Up has length 1, so a height below 0.35 means the trunk leans by more than 69 degrees.
    EXPECT_LT(trunk->Up().y, 0.35f);
    // Positive when the trunk points the same way as the line from him to the tree.
    EXPECT_GT(Dot(trunk->Up(), NodeOf(tree).Object().Position() - body.Object().Position()), 0);
    Pass(3);
    EXPECT_FALSE(trunk->IsActive());
    EXPECT_TRUE(NodeOf(tree).Object().FindPart("Stump")->IsActive());

    // When it comes out of its pool again, it is whole.
    NodeOf(tree).Release();
    auto next = Plant("log-tree", {3, 0, 3});
    // The pool has to hand out the very same object. Otherwise the checks below, and the trunk
    // pointer from before, would say nothing about its being made whole.
    ASSERT_EQ(next, tree);
    EXPECT_EQ(Left(next), whole);
    EXPECT_TRUE(next->IsSelectable());
    EXPECT_TRUE(trunk->IsActive());
    EXPECT_NEAR(Distance(trunk->Up(), upright), 0, 1e-3f);
    EXPECT_TRUE(NodeOf(next).Object().FindPart("Stump")->Get<Collider>()->IsOn());
}

TEST_F(Work, AStrokeTakesAsLongOnASlowPhone)
{
    Give(Axe);
    // The seconds from one stroke to the next. Time left over at the end of a frame has to be
    // carried on: at 15 frames a second 1.3 seconds are 19.5 frames, and rounding each stroke up
    // to 20 would give 1.333, more than the 0.03 allowed.
    const struct { const char* what; double every; } cases[] = {{"log-tree", 1.3}, {"branch", 0.9}};
    for (const auto& [what, every] : cases)
        for (const float frame : {1 / 60.f, 1 / 30.f, 1 / 15.f, 0.1f})
        {
            const auto thing = Plant(what, {0, 0, 1.3f});
            std::vector<double> strokes;
            int left = Left(thing);
            // The time limit ends the loop if he stops striking; the check for six strokes then
            // fails.
            for (const double end = Time() + 20; strokes.size() < 6 && Time() < end;)
            {
                // Set in each frame, as a held button would.
                body->SetTarget(thing);
                RunFrame(frame);
                // Stores the new rest and compares the old one with it, so a stroke is noted in
                // the frame in which it lands.
                if (std::exchange(left, Left(thing)) > Left(thing))
                    strokes.push_back(Time());
            }
            ASSERT_EQ(strokes.size(), 6u) << what << " at " << frame;
            // Six strokes have five gaps between them.
            EXPECT_NEAR((strokes.back() - strokes.front()) / 5, every, 0.03) << what << " at " << frame;
            NodeOf(thing).Release();
        }
}

// The nearest place beside the thing is between walls, and no way leads there.
TEST_F(Work, WhatStandsBehindAWallIsReachedFromTheOtherSide)
{
    // The far wall's middle is at 3.9 + 0.8 = 4.7, just short of the branch at 5. The near side of
    // the branch is therefore closed, and he has to end up beyond 4.7.
    Pen({0, 0, 3.9f}, {1.4f, 0.8f}, 0.2f);
    const auto branch = Plant("branch", {0, 0, 5});
    body->SetTarget(branch);
    EXPECT_TRUE(Comes([&] { return Count(Branch) > 0; }, 15));
    EXPECT_GT(body.Object().Position().z, 4.7f);
}
TEST_F(Work, GivesUpWhereNoWayLeads)
{
    Pen({0, 0, 5}, {2.5f, 2.5f}, 0.2f);
    const auto branch = Plant("branch", {0, 0, 5});
    body->SetTarget(branch);
    // He doesn't give up at once: after half a second the target is still his.
    Pass(0.5f);
    EXPECT_EQ(body->Target(), branch);
    EXPECT_TRUE(Comes([&] { return !body->Target(); }, 8)) << "nobody stands before a wall for ever";
}

TEST_F(Work, WhatIsStruckGivesWhatIsLeftOfItAndNoMore)
{
    using Who = interaction::ActorType;
    // The thing holds 18, so a blow of 3 leaves 15. A crit is rounded and added to what the blow
    // gives: 1.5 and 2.5 both become 2, which makes 5, while still only 3 are taken. A blow of 500
    // gives no more than the 18. Experience is 2 for a blow of any size, and nothing if another
    // one strikes.
    struct { const char* why; int power; std::optional<float> crit; Who who; int gives, left, experience; } cases[] = {
        {"a blow", 3, {}, Who::MainPlayer, 3, 15, 2},
        {"a lucky one gives more than it takes", 3, 1.5f, Who::MainPlayer, 5, 15, 2},
        {"halves go to the even side", 3, 2.5f, Who::MainPlayer, 5, 15, 2},
        {"all at once", 500, {}, Who::MainPlayer, 18, 0, 2},
        {"what others gather is theirs", 4, {}, Who::FakePvP, 0, 14, 0}};
    for (const auto& [why, power, crit, who, gives, left, experience] : cases)
    {
        const auto bush = Plant("branch", {0, 0, 5});
        const int before = Count(Branch), learned = Player().ExperienceAttribute().CurrentValue();
        Strike(bush, power, crit, who);
        EXPECT_EQ(Count(Branch) - before, gives) << why;
        EXPECT_EQ(Left(bush), left) << why;
        EXPECT_EQ(Player().ExperienceAttribute().CurrentValue() - learned, experience) << why;
        if (left == 0)
            Strike(bush, 1);
        EXPECT_EQ(Count(Branch) - before, gives) << "a clip may strike once more";
        NodeOf(bush).Release();
    }
}
TEST_F(Work, WhatFindsNoRoomIsLost)
{
    const auto bush = Plant("branch", {0, 0, 5});
    Give(Branch);
    FillBags();
    const int stack = Asset(Branch).GetStackSize();
    // Given before the bags were filled, so this stack has its place, and room for exactly one
    // more.
    Carried(Branch).front()->SetAmount(stack - 1);
    int experience = Player().ExperienceAttribute().CurrentValue();
    Strike(bush, 2);
    EXPECT_EQ(Count(Branch), stack);
    // One of the two fits, and that is enough for the full 2. The sum is raised here because the
    // next check starts from it.
    EXPECT_EQ(Player().ExperienceAttribute().CurrentValue(), experience += 2) << "what fits counts";
    // Takes the remaining 16, but none of them fits, so the thing is used up and no experience
    // comes.
    Strike(bush, 16);
    EXPECT_FALSE(bush->IsSelectable());
    EXPECT_EQ(Player().ExperienceAttribute().CurrentValue(), experience);
}

TEST_F(Work, HarvestsUntilTheBagIsFull)
{
    // Three branches of 18 hold 54, more than the 30 he can carry, so it is the bag that ends the
    // work.
    for (int i = 0; i < 3; i++)
        Plant("branch", {float(i) * 2, 0, 3});
    Plant("iron-ore", {0, 0, 1.5f});                // nearer, but he has no pick
    FillBags();
    // An amount of 0 makes room in bags that are otherwise full.
    Things().FindItems([](const player::InventoryItem& item) { return item.ItemAsset().GetId() == 20060; }).front()->SetAmount(0);
    std::vector<bool> changes;
    Mortal listener;
    body->OnAutoWorkChangedEvent.Add({&listener, [&](bool on) { changes.push_back(on); }});

    body->SetAutoWorkMode(true);
    EXPECT_TRUE(Comes([&] { return !body->AutoWorkMode(); }, 90));
    EXPECT_EQ(Count(Branch), 30);
    // Told once for each change, and also when he stops by himself.
    EXPECT_EQ(changes, (std::vector{true, false}));
    auto work = Modules().GetModule<WorkInteractionModule>();
    EXPECT_EQ(work->GetTargetProblem(), WorkInteractionModule::ProblemType::NoSpaceInInventory);
}
TEST_F(Work, WhoeverIsLeftToGatherTakesTheNearestFirst)
{
    Give(Axe);
    const auto branch = Plant("branch", {0, 0, 4}), tree = Plant("log-tree", {0, 0, 6});
    Plant("branch", {0, 0, -7});
    body->SetAutoWorkMode(true);
    Pass(0.1f);
    EXPECT_EQ(body->Target(), branch);
    Strike(branch, Left(branch));
    // The tree at 6 is now nearer than the other branch at -7.
    EXPECT_TRUE(Comes([&] { return body->Target() == tree; }, 5));
}
TEST_F(Work, ByHimselfHeGoesOnlyWhereAWayLeads)
{
    // The branch inside is the nearer one, 4 against 9, but the walls keep him from it.
    Pen({0, 0, 4}, {1.8f, 1.8f}, 0.2f);
    Plant("branch", {0, 0, 4});
    const auto free = Plant("branch", {0, 0, -9});
    body->SetAutoWorkMode(true);
    Pass(0.1f);
    EXPECT_EQ(body->Target(), free);
    NodeOf(free).Release();
    // Only the walled one is left, which counts as nothing to harvest, and the mode switches
    // itself off.
    EXPECT_TRUE(Comes([&] { return !body->AutoWorkMode(); }, 8));
    EXPECT_EQ(Modules().GetModule<WorkInteractionModule>()->GetTargetProblem(), WorkInteractionModule::ProblemType::NoResourceForHarvest);
}
TEST_F(Work, TheWorkButtonGoesFromBushToBushAndOpensABoxOnlyWhenItIsTouchedAnew)
{
    core::InputManager& input = GiveButtons();
    const auto first = Plant("branch", {0, 0, 1.5f}), second = Plant("branch", {2, 0, 1.5f});
    // The inner function keeps its own copy of the thing, because it is called later, when isAt
    // has returned.
    auto isAt = [&](const Ref<IWorkTarget>& thing) { return [&, thing] { return dynamic_cast<IWorkTarget*>(body->Target().Get()) == thing.Get(); }; };
    input.IsWorkButtonPressed = true;
    EXPECT_TRUE(Comes(isAt(first), 1));
    Strike(first, Left(first));
    EXPECT_TRUE(Comes(isAt(second), 4));
    // Put within reach while the button is still held from before.
    const Ref<IWorkTarget> box = Put({"New box", body.Object().Position() + Vector3{0, 0, -1}})->Get<IWorkTarget>();
    Strike(second, Left(second));
    EXPECT_FALSE(Comes(isAt(box), 2)) << "a window under a finger that rests";
    EXPECT_FALSE(input.IsWorkButtonPressed) << "there is nothing more to do";
    // Lets frames go by with the button up, so the next press counts as a new touch.
    Pass(0.1f);
    input.IsWorkButtonPressed = true;
    Player().HasAgro = true;
    EXPECT_TRUE(Comes(isAt(box), 1)) << "whoever is after him";
    ASSERT_TRUE(Comes([&] { return body->ActionController()->HasAction(); }, 2));
    body->OnDamage();
    // The blow breaks off his work. He comes back to the box between 0.9 and 1.4 seconds later,
    // with the button still held.
    EXPECT_FALSE(Comes(isAt(box), 0.9f));
    EXPECT_TRUE(Comes(isAt(box), 0.5f)) << "hurt, he begins anew";
}

TEST_F(Work, OneWorksAtATimeAndWithTheRightTool)
{
    auto ore = Plant("iron-ore", {0, 0, 2}), branch = Plant("branch", {3, 0, 2});
    Give(Pick);
    EXPECT_FALSE(Modules().GetCompatableAction(ore)) << "stone doesn't break iron ore";
    EXPECT_TRUE(Modules().GetCompatableAction(branch));
    HybridInteractionModule other;
    // Whoever holds the lock works there, so another module gets no action for it. The lock is
    // taken off again for the checks below.
    branch->SetLocked(&other);
    EXPECT_FALSE(Modules().GetCompatableAction(branch));
    branch->SetLocked(nullptr);

    FillBags();
    auto action = Modules().GetCompatableAction(branch);
    ASSERT_TRUE(action);
    // Full bags don't hide the action: it is still found, and refuses only when asked whether it
    // can start.
    EXPECT_FALSE(action->CanStartAction()) << "without room for it nobody begins";
}
TEST_F(Work, ABrokenToolEndsTheWork)
{
    player::ItemPtr axe = Give(Axe);
    auto tree = Plant("log-tree", {0, 0, 1.3f});
    // The next stroke uses up the last point. The test keeps the axe itself, so it can be asked
    // about after it has left the inventory.
    axe->SetDurability(1);
    body->SetTarget(tree);
    ASSERT_TRUE(Comes([&] { return axe->IsBroken(); }, 5));
    EXPECT_TRUE(Comes([&] { return !body->ActionController()->HasAction(); }, 1));
    EXPECT_EQ(Count(Axe), 0);
}

}
