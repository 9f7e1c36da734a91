/*
 * Checks named timers that live in the Timers table of the save, against clocks the tests move by
 * hand. TimerTest keeps the save but builds the time and timer managers anew on each Restart, so a
 * test has to fetch its timer and set it up again, and Listen writes what the timer reports into
 * one string in the order it happens. WrongClockTest replaces that string with a count of loops
 * and adds a time server that may answer or fail, so that real time, device time and server time
 * can differ within one play.
 */
#include "engine/storage/Preferences.h"
#include "game/core/Dependency.h"
#include "game/core/times/TimeManager.h"
#include "game/save/TimerManager.h"
#include "tests/game/save/SaveTest.h"

namespace core {

using save::TimerManager;

class TimerTest : public SaveTest
{
protected:
    DateTime start = DateTime::Of(2031, 4, 5);
    Mortal me;
    // Gathers the callbacks in order. Tests take it with std::exchange, which empties it for the
    // next step.
    std::string story;

    ITimerManager& Timers() { return The<ITimerManager>(); }
    // Ends the game and starts it again some seconds later.
    void Restart(float seconds = 0)
    {
        SaveTest::Restart();
        // The clock moves before the managers are made, so to them the seconds went by while the
        // game was closed. A negative number sets the clock back.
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
        // The last handler writes "complete" only if the name is already free when it runs, and
        // "?" otherwise, so the word also checks the order of removal and callback.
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

// A timer of five minutes, while the server and the device may tell different times.
class WrongClockTest : public TimerTest
{
protected:
    struct Server : ITimeProvider
    {
        DateTime real;
        // The moment at which "real" was right. The server's answer is "real" plus the unscaled
        // seconds since then: ten seconds after SetClocks it tells real + 10 s.
        double since = UnscaledTime();
        bool isReached = false;
        void Init(const std::string&, bool) override {}
        void SyncTime(Handler<DateTime> onSyncComplete, Handler<> onSyncError) override
        {
            isReached ? onSyncComplete(real + Seconds(UnscaledTime() - since)) : onSyncError();
        }
        DateTime LastSyncTime() const override { return {}; }
    };
    // Owned by the TimeManager once SetProvider has taken it. Each Play makes another one, so this
    // is good only until the next Play.
    Server* server = nullptr;
    int loops = 0;

    void SetClocks(DateTime real, int hoursAhead)
    {
        server->real = real;
        server->since = UnscaledTime();
        SetDeviceTime(real + TimeSpan::FromHours(hoursAhead));
    }
    // Runs frames of one second rather than a single long one. The count must not be negative, as
    // the loop stops only at zero.
    void Pass(int seconds) { while (seconds--) RunFrame(1); }
    // Plays for forty seconds. The server answers after ten, or never.
    void Play(DateTime real, int hoursAhead, bool isOnline)
    {
        Restart();
        Save().ExecuteCommandImmediate("PRAGMA synchronous=OFF"); // many saves, none of which has to outlast a power cut
        auto made = std::make_unique<Server>();
        // The bare pointer has to be taken before the move below empties "made".
        server = made.get();
        SetClocks(real, hoursAhead);
        The<TimeManager>().SetProvider(std::move(made));
        Ref<ITimer> timer = Timers().GetOrCreateTimer("energy");
        timer->Subscribe({}, {&me, [this](int more) { loops += more; }}, {});
        timer->Setup({.loops = -1, .loopSpan = TimeSpan::FromMinutes(5)});
        Pass(10);
        // The assignment is meant: it makes the server answer from now on, and only then is a sync
        // asked for.
        if ((server->isReached = isOnline))
            The<TimeManager>().Sync();
        Pass(30);
        // Changes to timers reach the database here. Until this call the table still shows the
        // former rows.
        Save().OnLateUpdate();
    }
};

TEST_F(TimerTest, LoopsRunOutWhileTheGameIsClosed)
{
    Listen("bench")->Setup({.loops = 3, .loopSpan = Seconds(10)});
    EXPECT_EQ(std::exchange(story, ""), "tick 10 ");
    Restart(25);
    Ref<ITimer> timer = Listen("bench");
    EXPECT_FALSE(timer->IsRunning());
    timer->Setup({.loops = 3, .loopSpan = Seconds(10)});
    // The loop had 10 s and 25 s went by, hence the rest of -15. Two whole loops fit into 25 s, so
    // the start moves on to 20 s, and the third loop has 5 s to go.
    EXPECT_EQ(std::exchange(story, ""), "tick -15 loops 2 ");
    EXPECT_EQ(timer->StartTime(), start + Seconds(20));
    timer->Setup({.loops = 9, .loopSpan = Seconds(1)});
    EXPECT_EQ(std::exchange(story, ""), "") << "it runs already";

    // The timer must not heed the time scale: at scale zero a frame of five seconds still brings
    // the third loop to its end.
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
    // CreateTimer throws on a name in use, so this handler works only if the finished timer has
    // given up its name before it is called.
    timer->Subscribe({}, {}, {&me, [this] { Timers().CreateTimer("walk")->Setup({.loops = -1, .loopSpan = Seconds(5)}); }});
    // With no loops to run the timer completes inside Setup, so the handler has already made the
    // second "walk" when the next line looks for it.
    timer->Setup({.loops = 0});
    EXPECT_TRUE(Timers().GetTimer("walk")->IsRunning());
    EXPECT_FALSE(timer->IsRunning());
    Save().OnLateUpdate();
    // The start is stored as the number ToBinary gives, which carries the kind too, so the
    // expected date is marked as UTC first.
    EXPECT_EQ(Save().ExecuteQueryScalar<int64_t>("SELECT StartTime FROM Timers"), start.WithKind(DateTimeKind::Utc).ToBinary());

    Listen("walk")->Complete(2);
    Listen("energy")->Complete(0);
    // Complete(2) reports its loops before completing, while Complete(0) leaves the loops handler
    // out.
    EXPECT_EQ(story, "loops 2 complete complete ");
}

TEST_F(TimerTest, ClockThatWasAheadDoesNotStopIt)
{
    Listen("bench")->Setup({.loops = -1, .local = true, .loopSpan = Seconds(10)});
    Restart(-1000);
    Ref<ITimer> timer = Listen("bench");
    timer->Setup({.loops = -1, .local = true, .loopSpan = Seconds(10)});
    // The first tick is from before the restart. The second shows a full loop of 10 s, not 1010 s,
    // although the stored start now lies 1000 s ahead of the clock.
    EXPECT_EQ(std::exchange(story, ""), "tick 10 tick 10 ");
    SetDeviceTime(DeviceTime() - Seconds(1000));
    RunFrame(1);
    RunFrame(10);
    EXPECT_EQ(timer->StartTime(), DeviceTime()) << "a loop from the moment it was set back";
}

// Each case says how wrong the device's clock is, and whether a server answers.
TEST_F(WrongClockTest, GivesNothingAndTakesNothing)
{
    constexpr int day = 24;
    struct { int ahead, aheadThen; bool isOnline, isOnlineThen; } cases[] = {
        {0, 0, true, true}, {0, 0, true, false}, {0, 0, false, true}, {0, 0, false, false},
        {day, day, true, true}, {day, day, true, false}, {day, day, false, true}, {day, day, false, false},
        {-day, -day, true, true}, {-day, -day, true, false}, {-day, -day, false, true}, {-day, -day, false, false},
        // The device's clock was changed while the game was closed.
        {0, day, true, true}, {0, -day, true, true}, {day, -day, true, true}, {0, -day, false, true},
    };
    for (auto& [ahead, aheadThen, isOnline, isOnlineThen] : cases)
    {
        SCOPED_TRACE(Format("{0} hours ahead, online {1}; then {2}, {3}", ahead, isOnline, aheadThen, isOnlineThen));
        loops = 0;
        Play(start, ahead, isOnline);
        EXPECT_EQ(loops, 0);
        Play(start + TimeSpan::FromMinutes(10), aheadThen, isOnlineThen);
        // Ten minutes hold two loops of five, whatever the clocks say. The count is not reset
        // between plays, so ten minutes more make it 4.
        EXPECT_EQ(loops, 2);
        Play(start + TimeSpan::FromMinutes(20), aheadThen, true);
        EXPECT_EQ(loops, 4);
        // What one case left in the preferences must not reach the next.
        StoredPreferences().DeleteAll();
        SetUp(); // a new player, on a new device
    }
}

TEST_F(WrongClockTest, IsSetWhileTheGameIsOffTheScreen)
{
    for (int ahead : {0, 24, -24})
    {
        loops = 0;
        Play(start, 0, true);
        server->isReached = false;
        TellPaused(true);
        SetClocks(start + TimeSpan::FromMinutes(10), ahead);
        TellPaused(false);
        Pass(12);
        EXPECT_EQ(loops, 0) << "only a server knows";
        // Sync is not called here: the TimeManager has to ask again by itself within the ten
        // seconds that follow.
        server->isReached = true;
        Pass(10);
        EXPECT_EQ(loops, 2) << ahead;
        SetUp();
    }
}

TEST_F(TimerTest, AnotherSaveBringsItsOwnTimers)
{
    Listen("old")->Setup({.loops = 5, .loopSpan = Seconds(10)});
    Save().OnLateUpdate();
    Save().Close(save::DataBaseManager::Waiting::Drop);
    // One name comes twice and contains a quote, and one start is no number. The start of 5 wins
    // over 6, and "broken" becomes no timer.
    Database(path).Execute("DELETE FROM Timers; INSERT INTO Timers VALUES ('it''s new', '5'), ('it''s new', '6'), ('broken', 'x')");
    LogCapture log;
    Timers().Clear();
    EXPECT_FALSE(Timers().HasTimer("old"));
    EXPECT_FALSE(Timers().HasTimer("broken"));
    EXPECT_EQ(log.Lines().size(), 1u);
    EXPECT_EQ(Timers().GetTimer("it's new")->StartTime(), DateTime(5));
    Timers().RemoveTimer("it's new");
    Save().OnLateUpdate();
    // Removing the timer deletes both rows of its name, while the row that could not be read stays
    // in the table.
    EXPECT_EQ(Save().ExecuteQueryScalar<std::string>("SELECT group_concat(Name) FROM Timers"), "broken");
}

}
