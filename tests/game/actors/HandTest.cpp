/*
 * Puts things round a worker and asks on which of them his work selection falls, or whether a
 * thing can be reached from a spot on the ground. `Meant` gives the selected object after one more
 * frame, and `IsReached` asks the thing's own target component. The tables run many layouts
 * through one scene, so they take their things away after each row; the other tests check that a
 * choice is kept, that full bags change it, and how walls and lids limit the reach.
 */
#include "tests/game/actors/Worker.h"

namespace actors {

// Tests which thing the work button is for.
class Hand : public Worker
{
protected:
    // Runs a frame first, so that the selection takes in what was put down or moved since the last
    // one. Null if nothing is selected.
    Ref<SceneObject> Meant()
    {
        RunFrame(0.02f);
        return body->WorkSelection() ? body->WorkSelection()->Transform() : nullptr;
    }
    // Whether he can reach it from where he stands.
    static bool IsReached(const Ref<SceneObject>& thing, Vector3 here = {}) { return thing->GetInChildren<PlayerTargetWork>()->IsInInteractionDistance(here, 1.6f); }
};

// In each case the button must be for the first thing of the list. He looks so many degrees to the east of north.
TEST_F(Hand, IsForWhatOneWouldGoToFirst)
{
    Give(Axe);
    // A row that leaves out `look` and `here` has him look north from the origin. With a look of
    // 90 he faces east, so the branch at x = 1.4 lies straight before him and the one at z = 2 to
    // his left.
    struct { const char* why; std::vector<Thing> things; float look = 0; Vector3 here{}; } cases[] = {
        {"what lies ahead", {{"branch", {0, 0, 2}}, {"branch", {1.4f, 0, 0}}}},
        {"what lies nearly ahead", {{"branch", {0, 0, 2}}, {"branch", {1.4f, 0, 0}}}, 10},
        {"what lies beside him, when he turns there", {{"branch", {1.4f, 0, 0}}, {"branch", {0, 0, 2}}}, 90},
        {"what lies beside him, not what lies far ahead", {{"branch", {1.4f, 0, 0}}, {"branch", {0, 0, 2}}, {"branch", {0, 0, -6}}}, -170},
        {"what lay down at his feet, though he has turned away", {{"Dead hare", {0.2f, 0, -0.9f}}, {"branch", {-0.5f, 0, 0.3f}}}},
        {"what the dead had, not the tree before them", {{"Dead hare", {0.4f, 0, 2.3f}}, {"log-tree", {0, 0, 1.5f}}}},
        {"what the dead had at his feet, not a new box some steps ahead", {{"Dead hare", {1.2f, 0, 0.3f}}, {"New box", {0, 0, 2.8f}}}},
        {"a new box some steps ahead, not what the dead had farther beside him", {{"New box", {0, 0, 2.8f}}, {"Dead hare", {2.2f, 0, 0.3f}}}},
        {"the nearer of two boxes", {{"New box", {0.6f, 0, 1.4f}}, {"New box", {-0.6f, 0, 2.4f}}}},
        {"what grows some steps ahead, not the box before him that he knows", {{"branch", {0, 0, 3}}, {"Known box", {0.3f, 0, 0.9f}}}},
        {"the box that he knows, where nothing else is", {{"Known box", {0.3f, 0, 0.9f}}}},
        {"a new box far behind him, not the one before him that he has emptied", {{"Filled box", {0, 0, -7}}, {"Emptied box", {0.3f, 0, 0.9f}}}},
        {"the box before him, not an emptied one that is nearer", {{"Filled box", {0, 0, 2}}, {"Emptied box", {0.3f, 0, 0.9f}}}},
        {"what grows here, not a box that is far away", {{"branch", {0, 0, 1}}, {"New box", {0, 0, 6}}}},
        {"what grows before him, not a box some steps behind", {{"branch", {0, 0, 1}}, {"New box", {0, 0, -3}}}},
        {"the box before him, not the tree beside him", {{"New box", {0, 0, 1.9f}}, {"log-tree", {0.9f, 0, 0.2f}}}},
        {"the lift before him, not the tree beside him", {{"Lift", {0, 1, 2.2f}}, {"log-tree", {0.9f, 0, 0.2f}}}},
        {"his trap, beside which he stands, where nothing else is near", {{"Trap", {0.6f, 0, -0.5f}}, {"branch", {0, 0, 8}}}},
        {"the bench some steps ahead, not his trap, beside which he stands", {{"Bench", {0, 0, 3.2f}}, {"Trap", {0.6f, 0, -0.5f}}}},
        {"the bench, not his trap some steps away", {{"Bench", {0, 0, 3.2f}}, {"Trap", {1.6f, 0, 0}}}},
        {"the bench that he touches, though it stands diagonally behind him", {{"Bench", {0.6f, 0, -0.6f}}, {"branch", {0, 0, 1.2f}}}},
        {"the bench before whose end he stands", {{"Long bench", {0.8f, 0.5f, 1.2f}}, {"branch", {-0.9f, 0, 0}}}},
        {"that bench, when he turns to it", {{"Long bench", {0.8f, 0.5f, 1.2f}}, {"branch", {-0.9f, 0, 0}}}, 40},
        {"the bench along which he has slid, though he looks past it", {{"Long bench", {0.8f, 0.5f, 1.2f}}, {"branch", {3.2f, 0, 0.3f}}}, 90, {0.8f, 0, 0.3f}},
        {"the tree, though a foe stands before him", {{"log-tree", {1.6f, 0, 0}}, {"Foe", {0, 0, 0.8f}}}},
        {"the farther one, where a long way leads round a wall to the nearer", {{"New box", {-3, 0, -1}}, {"Dead hare", {0, 0, 2.2f}}, {"Wall", {0, 1, 1.5f}}}},
        {"what lies beside him, not the box right behind the wall before him", {{"Dead hare", {-2, 0, -0.5f}}, {"New box", {0, 0, 1.65f}}, {"Wall", {0, 1, 1.5f}}}},
        {"what the dead had behind him, not a new box to which a long way leads", {{"Dead hare", {0, 0, -3.5f}}, {"New box", {0, 0, 2.3f}}, {"Wall", {0, 1, 1.5f}}}},
        {"the branch, while he can't get through the wall", {{"branch", {-1, 0, 0}}, {"New box", {0, 0, 2.5f}}, {"Wall", {0, 1, 1.5f}}}}};
    for (const auto& [why, things, look, here] : cases)
    {
        // Keeps the order of the row, because `front()` is compared with the selection below.
        std::vector<Ref<SceneObject>> there;
        for (const Thing& thing : things)
            there.push_back(Put(thing));
        body->Warp(here, Rotation(0, look, 0) * Vector3{0, 0, 1});
        Pass(0.1f);
        EXPECT_EQ(Meant(), there.front()) << why;
        // The same body serves the next row, where leftovers would compete for the button.
        std::ranges::for_each(there, TakeAway);
    }
}

TEST_F(Hand, StaysWithWhatItIsForUntilSomethingElseIsClearlyNearer)
{
    const Ref<SceneObject> left = Put({"branch", {-1.2f, 0, 0}}), right = Put({"branch", {1.2f, 0, 0}});
    // The order of the rows matters, as the choice before counts. At 0.05 the right branch is
    // nearer, 1.15 metres against 1.25, yet the left one is kept; at 0.5 it is 0.7 against 1.7,
    // and the button changes over. At -0.05 the right one is kept in the same way.
    struct { float x; Ref<SceneObject> meant; } cases[] = {{-0.5f, left}, {0.05f, left}, {0.5f, right}, {-0.05f, right}};
    for (const auto& [x, meant] : cases)
    {
        body.Object().SetPosition({x, 0, 0});
        EXPECT_EQ(Meant(), meant) << x;
    }
}
TEST_F(Hand, StaysWithWhatHeGoesToWhateverHePasses)
{
    // Lies close to the way to the target, so that he passes it and it could draw the button to
    // itself.
    Put({"branch", {0, 0, -2}});
    const auto far = Plant("branch", {0.5f, 0, -6});
    body->SetTarget(far);
    for (int i = 0; i < 20 && body->Target(); i++)
    {
        EXPECT_EQ(Meant(), far->Transform());
        Pass(0.1f);
    }
}
TEST_F(Hand, IsForWhatStillFindsRoom)
{
    const Ref<SceneObject> branch = Put({"branch", {0, 0, 2}}), tree = Put({"log-tree", {0, 0, -2.2f}});
    Give(Axe);
    // Looking east, he has one on either side and neither ahead; the branch is nearer by 0.2
    // metres.
    body->Object().SetAngles({0, 90, 0});
    EXPECT_EQ(Meant(), branch);
    Give(Log);
    FillBags();
    EXPECT_EQ(Meant(), tree) << "it stands hardly farther";
    // Now the branch is 0.6 metres away and the tree 3.6, which outweighs the lack of room.
    body.Object().SetPosition({0, 0, 1.4f});
    EXPECT_EQ(Meant(), branch) << "whoever goes there is told that there is no room";
}

TEST_F(Hand, ReachesOverWhatIsLowAndThroughNoWall)
{
    // The things are 1.2 metres away along the ground, within the 1.6 that `IsReached` allows, so
    // that what stands between decides. The wall comes at different heights: at -0.3 it still bars
    // the way, at -0.6 he reaches over it.
    struct { const char* why; bool isReached; Thing thing; std::vector<Thing> between; } cases[] = {
        {"nothing between", true, {"Bench", {0, 0.5f, 1.2f}}, {}},
        {"a wall", false, {"Bench", {0, 0.5f, 1.2f}}, {{"Wall", {0, 1, 0.6f}}}},
        {"a wall that is as high as it", false, {"Bench", {0, 0.5f, 1.2f}}, {{"Wall", {0, -0.3f, 0.6f}}}},
        {"a low wall", true, {"Bench", {0, 0.5f, 1.2f}}, {{"Wall", {0, -0.6f, 0.6f}}}},
        {"what stands in the way from every side", true, {"Bench", {0, 0.5f, 1.2f}}, {{"Crate", {0, 1.7f, 1.2f}}}},
        {"its own body", true, {"Cupboard", {0, 0.7f, 1.2f}}, {}},
        {"a wall before its own body", false, {"Cupboard", {0, 0.7f, 1.2f}}, {{"Wall", {0, 1, 0.6f}}}}};
    for (const auto& [why, isReached, thing, between] : cases)
    {
        std::vector there{Put(thing)};
        for (const Thing& each : between)
            there.push_back(Put(each));
        EXPECT_EQ(IsReached(there.front()), isReached) << why;
        std::ranges::for_each(there, TakeAway);
    }
}
TEST_F(Hand, ReachesRoundAWall)
{
    const Ref<SceneObject> bench = Put({"Bench", {0, 0.5f, 1.2f}});
    Put({"Wall", {0, 1, 0.6f}});
    // The wall stands at z = 0.6, so a larger z means that he is sent to the bench's side of it.
    EXPECT_GT(bench->Get<PlayerTargetWork>()->GetInteractionPosition({}, 1.4f).z, 0.6f);
}
TEST_F(Hand, OpensNoLidOntoHisOwnHead)
{
    const Ref<SceneObject> box = Put({"Box with a lid", {0, 0.5f, 1.2f}});
    // `there` is where the box itself sends someone who comes from the origin.
    const Vector3 middle = box->Position(), there = box->Get<PlayerTargetWork>()->GetInteractionPosition({}, 1.6f);
    EXPECT_FALSE(IsReached(box)) << "from behind";
    EXPECT_GT(there.z, middle.z - 0.5f) << "he goes to its side";
    // The box is put half a metre up, so -0.5 brings the points beside and beyond it down to the
    // ground.
    for (const Vector3 free : {there, middle + Vector3{1, -0.5f, 0}, middle + Vector3{0, -0.5f, 1}})
        EXPECT_TRUE(IsReached(box, free)) << free.x << " " << free.z;
}

}
