/*
 * Runs a bench's craft queue through measured stretches of time and compares its orders, timer and
 * save with results worked out by hand. Time moves on either with the queue open or through Away,
 * which drops the queue and has it rebuilt from the save. The queue counts finished pieces, while
 * a timer kept under the bench's id tells how long the present piece has been in work. Orders
 * turns the whole list into one line of text to compare.
 */
#include "game/player/craft/CraftQueue.h"
#include "engine/base/Random.h"
#include "tests/game/player/Life.h"

namespace player {

// Planks take 5 seconds, iron 20, roast meat 10; arrows come by the dozen.
class CraftQueueTest : public Life
{
protected:
    static constexpr int Plank = 102050, Iron = 102110, Meat = 101020, Arrows = 108001;
    const Guid bench = Guid::Parse("11111111-2222-3333-4444-555555555555");
    std::unique_ptr<CraftQueue> queue;

    const CraftBlueprintAsset& Recipe(int id) { return *Items().BlueprintItems().at(id); }
    void Open() { queue = std::make_unique<CraftQueue>(bench, 4); }
    // Lets time pass without a queue. The old one has to go first, since assigning alone would
    // build the second while the first still lives. Known is asked in between, while no queue is
    // open, and its counts must add up to what the reopened queue has finished.
    void Away(float seconds)
    {
        queue = nullptr;
        Continue(seconds);
        int known = 0, made = 0;
        for (const QueueItem& order : CraftQueue::Known(bench))
            known += order.count;
        Open();
        for (const CraftQueue::Order& order : queue->GetAllList())
            made += order->CraftedCount;
        EXPECT_EQ(known, made) << "one knows it from afar";
    }
    // "102050 2/3*, 102110 0/2": those in the making with a star.
    std::string Orders()
    {
        std::string text;
        for (const CraftQueue::Order& order : queue->GetAllList())
            text += Format("{0} {1}/{2}{3} ", order->Blueprint.GetId(), order->CraftedCount, order->ItemsAmount, order->CraftedCount < order->ItemsAmount ? "*" : "");
        return text;
    }
    // Seconds since the present piece was begun. The timer is there only while something is being
    // made, so ask IsCrafting first where the bench may be idle.
    double Running() { return (DeviceTime() - Timers().GetTimer(bench.ToText())->StartTime()).TotalSeconds(); }
    void TearDown() override
    {
        // Left alone, the queue would live until the fixture is destroyed, which is after the base
        // has torn down.
        queue = nullptr;
        Life::TearDown();
    }
};

TEST_F(CraftQueueTest, WorksOnWhileTheGameIsClosed)
{
    Open();
    queue->Add(Recipe(Plank), 3);
    queue->Add(Recipe(Meat), 2);
    queue->Add(Recipe(Iron), 2);
    Pass(7);
    EXPECT_EQ(Orders(), "102050 1/3* 101020 0/2* 102110 0/2* ");
    Away(43); // 50 in all: planks until 15, meat until 35, iron since then
    EXPECT_EQ(Orders(), "102110 0/2* 102050 3/3 101020 2/2 ");
    // Three planks take 15 seconds and two meats 20, so the iron began at 35 and is 15 seconds
    // into its first 20.
    EXPECT_NEAR(Running(), 15, 0.01);
    Away(1000);
    EXPECT_EQ(Orders(), "102050 3/3 101020 2/2 102110 2/2 ");
    EXPECT_FALSE(queue->IsCrafting());
    EXPECT_FALSE(Timers().HasTimer(bench.ToText()));
    // Taking two of the three planks lowers both numbers, 3/3 to 1/1. Index 1 is the meat. The
    // restart that follows shows that both changes were saved.
    queue->DecreaseAmountAndCount(*queue->GetAllList()[0], 2);
    queue->Remove(*queue->GetAllList()[1]);
    Away(1);
    EXPECT_EQ(Orders(), "102050 1/1 102110 2/2 ");
}

TEST_F(CraftQueueTest, TellsHowFarItIs)
{
    Open();
    std::string told;
    Mortal me;
    // The time left spans both batches, the progress is the share left of the batch in work: after
    // a quarter of the first, 1.75 batches and 0.75.
    queue->OnElementProgress.Add({&me, [&](QueueElement&, TimeSpan rest, float progress) { told = Format("{0:0.0} {1:0.00}", rest.TotalSeconds(), progress); }});
    queue->Add(Recipe(Arrows), 2);
    float seconds = float(Recipe(Arrows).GetTime());
    EXPECT_EQ(told, Format("{0:0.0} 1.00", seconds * 2));
    RunFrame(seconds / 4);
    EXPECT_EQ(told, Format("{0:0.0} 0.75", seconds * 1.75f));
    RunFrame(seconds);
    EXPECT_EQ(Orders(), "108001 12/24* ");
}

TEST_F(CraftQueueTest, OrdersAreFinishedHurriedAndTakenBack)
{
    Open();
    auto begin = [&](float passed) {
        for (const CraftQueue::Order& order : queue->GetAllList())
            queue->Remove(*order);
        queue->Add(Recipe(Plank), 2);
        queue->Add(Recipe(Iron), 1);
        RunFrame(passed);
    };
    // A running of -1 means that nothing is being made.
    struct Case { const char* name; std::function<void()> act; const char* orders; double running; };
    // All cases start 4 seconds into the first plank. A boost of 3 makes 7: one plank at 5 and 2
    // seconds of the next. A boost of 9 makes 13: both planks at 10 and 3 seconds of iron. A pause
    // holds back the counting but not the timer, which reaches 7; after resuming, the plank is
    // counted and 2.02 seconds go to the next.
    const Case cases[] = {
        {"the waiting one goes", [&] { queue->Remove(*queue->GetQueue()[1]); }, "102050 0/2* ", 4},
        {"the running one goes", [&] { queue->Remove(*queue->GetQueue()[0]); }, "102110 0/1* ", 0},
        {"three seconds less", [&] { queue->BoostQueue(TimeSpan::FromSeconds(3)); }, "102050 1/2* 102110 0/1* ", 2},
        {"over the end of the order", [&] { queue->BoostQueue(TimeSpan::FromSeconds(9)); }, "102110 0/1* 102050 2/2 ", 3},
        {"the first one now", [&] { EXPECT_TRUE(queue->QuickFinishCurrent()); }, "102110 0/1* 102050 2/2 ", 0},
        {"all now", [&] { queue->QuickFinish(); }, "102050 2/2 102110 1/1 ", -1},
        {"paused", [&] { queue->PauseCraftTimer(true); RunFrame(3); }, "102050 0/2* 102110 0/1* ", 7},
        {"resumed", [&] { queue->PauseCraftTimer(true); RunFrame(3); queue->PauseCraftTimer(false); RunFrame(0.02f); }, "102050 1/2* 102110 0/1* ", 2.02},
    };
    for (const Case& each : cases)
    {
        begin(4);
        each.act();
        EXPECT_EQ(Orders(), each.orders) << each.name;
        EXPECT_EQ(queue->IsCrafting(), each.running >= 0) << each.name;
        EXPECT_NEAR(queue->IsCrafting() ? Running() : -1, each.running, 0.02) << each.name;
    }
}

TEST_F(CraftQueueTest, HandsWorkAtOnceAndKeepNothing)
{
    CraftQueue hands(Guid(), 1);
    hands.Add(Recipe(Plank), 2);
    EXPECT_TRUE(hands.IsDone() && hands.IsQueueComplete() && !hands.IsCrafting());
    EXPECT_EQ(hands.GetAllList()[0]->CraftedCount, 2);
    EXPECT_EQ(Saved<int>("SELECT COUNT(*) FROM Player WHERE Key LIKE 'bench_%'"), 0);
}

TEST_F(CraftQueueTest, RecipesThatAreGoneStayInTheSave)
{
    LogCapture errors;
    // There is no recipe 5. That order is logged once and not listed, yet it is still written back
    // when the plank is removed, until Destroy deletes the key.
    Data().SetString("bench_" + bench.ToText(), R"([{"item":5,"total":2,"count":1},{"item":102050,"total":1,"count":1}])");
    Open();
    EXPECT_EQ(Orders(), "102050 1/1 ");
    EXPECT_EQ(errors.Lines().size(), 1);
    queue->Remove(*queue->GetAllList()[0]);
    EXPECT_EQ(Data().GetString("bench_" + bench.ToText()), R"([{"item":5,"total":2,"count":1}])");
    queue->Destroy();
    EXPECT_FALSE(Data().Has("bench_" + bench.ToText()));
}

TEST_F(CraftQueueTest, ArrowsThatWereOrderedByTensAreAllMade)
{
    // Neither total is a multiple of twelve. The last batch is cut to what was ordered: the first
    // ends at 10 and not 12, the second at 30 and not 34.
    Data().SetString("bench_" + bench.ToText(), R"([{"item":108001,"total":10,"count":0},{"item":108001,"total":30,"count":10}])");
    Open();
    EXPECT_EQ(Orders(), "108001 0/10* 108001 10/30* ");
    Away(1000);
    EXPECT_EQ(Orders(), "108001 10/10 108001 30/30 ");
}

// However often the game is closed, the same things are finished at the same time.
TEST_F(CraftQueueTest, RestartsChangeNothing)
{
    Random random(7);
    for (int turn = 0; turn < 6; turn++)
    {
        std::vector<std::string> ends;
        // Both passes of a turn replay the same draws from this copy, first without and then with
        // restarts.
        Random same = random;
        for (bool restarts : {false, true})
        {
            random = same;
            Open();
            // Closing doesn't empty the bench: what the former pass ordered comes back from the
            // save and has to go.
            for (const CraftQueue::Order& order : queue->GetAllList())
                queue->Remove(*order);
            std::string story;
            for (int step = 0; step < 12; step++)
            {
                if (random.Range(0, 2) == 0)
                    queue->Add(Recipe(std::array{Plank, Iron, Meat}[size_t(random.Range(0, 3))]), random.Range(1, 4));
                float seconds = float(random.Range(1, 40));
                if (restarts && random.Range(0, 2) == 0)
                    Away(seconds);
                else
                {
                    // The condition above draws a number for the restart only in the second pass.
                    // The first pass draws one here, otherwise the two would get different orders
                    // and times from the next step on.
                    restarts ? void() : void(random.Range(0, 2));
                    RunFrame(seconds);
                }
                story += Orders() + "| ";
            }
            ends.push_back(story);
            queue = nullptr;
        }
        EXPECT_EQ(ends[0], ends[1]);
    }
}

}
