/*
 * Tests the game clock, which shows the device's time until a server has answered and then counts
 * on from that answer. The tests move device time, frames and pauses separately, to see which of
 * them the clock follows at each moment. A device time set here lasts beyond the test, so tests
 * that set one clear it at the end. The last test covers the reading of server answers.
 */
#include "game/core/times/TimeManager.h"
#include "game/core/times/TimeProviders.h"
#include "tests/engine/web/LocalServer.h"
#include <gtest/gtest.h>

namespace core {

TEST(TimeManager, FollowsTheServerOnceItHasAnswered)
{
    LocalServer server;
    // The server tells the same moment each time, so a later answer sets the clock back to it.
    server.Set("/", {.headers = "Date: Sun, 06 Apr 2031 08:49:37 GMT\r\n"});
    DateTime device = DateTime::Of(2020, 1, 1), told = DateTime::Of(2031, 4, 6, 8, 49, 37);
    SetDeviceTime(device);
    SceneObject& object = *LoadObjectsFrom(R"({ "TimeManager": { "_serverUrl": ")" + server.Url() + R"(" } })", "clock");
    TimeManager& clock = *object.Get<TimeManager>();
    int synced = 0;
    clock.OnTimeSync.Add({&object, [&] { synced++; }});
    clock.Initialize({});
    EXPECT_EQ(clock.Time(), DeviceTime());

    // The clock is set by the answer to the request that it sends after five seconds.
    for (int i = 0; i < 5000 && !clock.IsSync(); i++)
    {
        // The answer comes over a real connection, so each frame also waits a little real time.
        // The count ends the loop if no answer comes.
        usleep(1000);
        RunFrame(0.05f);
    }
    ASSERT_TRUE(clock.IsSync());
    EXPECT_EQ(clock.Time(), told);
    // Neither a changed device date nor a stopped time scale may touch the clock. It gains just
    // the 2 seconds of the frame.
    SetDeviceTime(device - TimeSpan::FromDays(1000));
    SetTimeScale(0);
    RunFrame(2);
    SetTimeScale(1);
    EXPECT_EQ(clock.Time(), told + TimeSpan::FromSeconds(2));
    EXPECT_EQ(clock.Time(true), DeviceTime());

    // The game was in the background for an hour.
    TellPaused(true);
    SetDeviceTime(DeviceTime() + TimeSpan::FromHours(1));
    TellPaused(false);
    // In the background no frames run, so the hour is taken from the device: 2 + 3600 seconds.
    EXPECT_EQ(clock.Time(), told + TimeSpan::FromSeconds(3602));
    for (int i = 0; i < 5000 && clock.Time() != told; i++)
    {
        usleep(1000);
        // Frames of no length, so that the clock can be exactly at the told moment once the answer
        // is in.
        RunFrame(0);
    }
    EXPECT_EQ(clock.Time(), told) << "the server knows better";
    EXPECT_EQ(synced, 1);
    DestroyNow(object);
    SetDeviceTime({});
}

// The answer was on its way when the game left the screen, and is only read when it is back.
TEST(TimeManager, ForgetsWhatItAskedBeforeItLeftTheScreen)
{
    struct Slow : MockTimeProvider
    {
        Handler<DateTime> answer;
        // Keeps the handler instead of answering, so that the test chooses the moment.
        void SyncTime(Handler<DateTime> onSyncComplete, Handler<>) override { answer = onSyncComplete; }
    };
    SceneObject& object = *LoadObjectsFrom(R"({ "TimeManager": {} })", "clock");
    TimeManager& clock = *object.Get<TimeManager>();
    auto made = std::make_unique<Slow>();
    // Taken before the move, as the clock owns the provider afterwards.
    Slow& server = *made;
    clock.SetProvider(std::move(made));
    const DateTime left = DateTime::Of(2031, 4, 6), back = left + TimeSpan::FromHours(8);
    clock.Sync();
    TellPaused(true);
    TellPaused(false);
    // This answer is eight hours old by now, so taking it would leave the clock that far behind.
    server.answer(left);
    EXPECT_FALSE(clock.IsSync());
    clock.Sync();
    server.answer(back);
    EXPECT_EQ(clock.Time(), back);
    DestroyNow(object);
}

// Nothing tells of that, and no frame counts the time.
TEST(TimeManager, AsksAgainWhenTheComputerHasSlept)
{
    SetDeviceTime(DateTime::Of(2031, 4, 5, 22));
    SceneObject& object = *LoadObjectsFrom(R"({ "TimeManager": {} })", "clock");
    TimeManager& clock = *object.Get<TimeManager>();
    clock.SetProvider(std::make_unique<MockTimeProvider>());
    clock.Sync();
    SetDeviceTime(DateTime::Of(2031, 4, 6, 7));
    // Counting frames alone would lead to six seconds past 22:00 on the 5th. Only a new request
    // can bring the 6th.
    for (int second = 0; second < 6; second++)
        RunFrame(1);
    EXPECT_EQ(clock.Time().Day(), 6);
    DestroyNow(object);
    SetDeviceTime({});
}

TEST(TimeProviders, ReadOnlyRealDates)
{
    // A leap second is read as second 59. 2028 has a 29th of February, but no 30th.
    EXPECT_EQ(ParseWebDate("Wed, 29 Feb 2028 23:59:60 GMT"), DateTime::Of(2028, 2, 29, 23, 59, 59));
    // The month "anF" occurs in "JanFeb", so it would pass a careless search in joined month
    // names.
    for (const char* wrong : {"", "soon", "Wed, 30 Feb 2028 06:07:08 GMT", "Wed, 05 Xyz 2028 06:07:08 GMT", "Wed, 05 anF 2028 06:07:08 GMT"})
        EXPECT_FALSE(ParseWebDate(wrong)) << wrong;
    std::string answer(48, '\0');
    answer[40] = char(0x83), answer[41] = char(0xAA), answer[42] = char(0x7E), answer[43] = char(0x80), answer[44] = char(0x80); // 1970, and half a second
    EXPECT_EQ(ParseTimeAnswer(answer), DateTime::Of(1970, 1, 1) + TimeSpan::FromSeconds(0.5));
    // Too short to reach byte 40, where the time stands in the answer above, so there is no
    // result.
    EXPECT_FALSE(ParseTimeAnswer("short"));
}

}
