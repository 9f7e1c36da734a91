#include "game/core/Dependency.h"
#include "game/core/timers/TimerManager.h"
#include "game/core/times/TimeManager.h"
#include "tests/game/save/SaveTest.h"

namespace core {

class TimerTest : public SaveTest
{
protected:
    DateTime start = DateTime::Of(2031, 4, 5);
    Mortal me;
    std::string story;

    ITimerManager& Timers() { return *Dependency::Get<ITimerManager>(); }
    // Ends the game and starts it again some seconds later.
    void Restart(float seconds = 0)
    {
        SaveTest::Restart();
        SetDeviceTime(DeviceTime() + TimeSpan::FromSeconds(seconds));
        Dependency::CreateDependencies({}, [] {
            Dependency::Bind<TimeManager>("clock");
            Dependency::Bind<TimerManager>("timers");
        });
        Dependency::Initialize();
    }
    Ref<ITimer> Listen(const std::string& name)
    {
        Ref<ITimer> timer = Timers().GetOrCreateTimer(name);
        timer->Subscribe({&me, [this](TimeSpan rest, float) { story += "tick " + ToText(rest.TotalSeconds()) + " "; }},
                         {&me, [this](int loops) { story += "loops " + ToText(loops) + " "; }}, {&me, [this, name] { story += Timers().HasTimer(name) ? "?" : "complete "; }});
        return timer;
    }
    void SetUp() override
    {
        SaveTest::SetUp();
        SetDeviceTime(start);
        Restart();
    }
    void TearDown() override
    {
        RunFrame(0);
        SetDeviceTime({});
        SaveTest::TearDown();
    }
    static TimeSpan Seconds(double seconds) { return TimeSpan::FromSeconds(seconds); }
};

TEST_F(TimerTest, LoopsRunOutWhileTheGameIsClosed)
{
    Listen("bench")->Setup({.loops = 3, .loopSpan = Seconds(10)});
    EXPECT_EQ(std::exchange(story, ""), "tick 10 ");
    Restart(25);
    Ref<ITimer> timer = Listen("bench");
    EXPECT_FALSE(timer->IsRunning());
    timer->Setup({.loops = 3, .loopSpan = Seconds(10)});
    EXPECT_EQ(std::exchange(story, ""), "tick -15 loops 2 ");
    EXPECT_EQ(timer->StartTime(), start + Seconds(20));
    timer->Setup({.loops = 9, .loopSpan = Seconds(1)});
    EXPECT_EQ(std::exchange(story, ""), "") << "it runs already";

    SetTimeScale(0);
    RunFrame(5);
    SetTimeScale(1);
    EXPECT_EQ(std::exchange(story, ""), "tick 0 loops 1 complete ");
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT COUNT(*) FROM Timers"), 1);
    Save().OnLateUpdate();
    EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT COUNT(*) FROM Timers"), 0);
}

TEST_F(TimerTest, CompletionMayStartTheSameNameAnew)
{
    Ref<ITimer> timer = Timers().CreateTimer("walk");
    EXPECT_THROW(Timers().CreateTimer("walk"), std::invalid_argument);
    timer->Subscribe({}, {}, {&me, [this] { Timers().CreateTimer("walk")->Setup({.loops = -1, .loopSpan = Seconds(5)}); }});
    timer->Setup({.loops = 0});
    EXPECT_TRUE(Timers().GetTimer("walk")->IsRunning());
    EXPECT_FALSE(timer->IsRunning());
    Save().OnLateUpdate();
    EXPECT_EQ(Save().ExecuteQueryScalar<int64_t>("SELECT StartTime FROM Timers"), start.WithKind(DateTimeKind::Utc).ToBinary());

    Listen("walk")->Complete(2);
    Listen("energy")->Complete(0);
    EXPECT_EQ(story, "loops 2 complete complete ");
}

TEST_F(TimerTest, ClockThatWasAheadDoesNotStopIt)
{
    Listen("energy")->Setup({.loops = -1, .loopSpan = Seconds(10)});
    Restart(-1000);
    Ref<ITimer> timer = Listen("energy");
    timer->Setup({.loops = -1, .loopSpan = Seconds(10)});
    EXPECT_EQ(std::exchange(story, ""), "tick 10 tick 10 ");
    SetDeviceTime(DeviceTime() - Seconds(1000));
    RunFrame(1);
    RunFrame(10);
    EXPECT_EQ(timer->StartTime(), DeviceTime()) << "a loop from the moment it was set back";
}

TEST_F(TimerTest, AnotherSaveBringsItsOwnTimers)
{
    Listen("old")->Setup({.loops = 5, .loopSpan = Seconds(10)});
    Save().OnLateUpdate();
    Save().Close(save::DataBaseManager::Waiting::Drop);
    Database(path).Execute("DELETE FROM Timers; INSERT INTO Timers VALUES ('it''s new', '5'), ('it''s new', '6'), ('broken', 'x')");
    LogCapture log;
    Timers().Clear();
    EXPECT_FALSE(Timers().HasTimer("old"));
    EXPECT_FALSE(Timers().HasTimer("broken"));
    EXPECT_EQ(log.Lines().size(), 1u);
    EXPECT_EQ(Timers().GetTimer("it's new")->StartTime(), DateTime(5));
    Timers().RemoveTimer("it's new");
    Save().OnLateUpdate();
    EXPECT_EQ(Save().ExecuteQueryScalar<std::string>("SELECT group_concat(Name) FROM Timers"), "broken");
}

}
