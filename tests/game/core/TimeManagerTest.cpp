#include "game/core/times/TimeManager.h"
#include "game/core/times/TimeProviders.h"
#include "tests/engine/web/LocalServer.h"
#include <gtest/gtest.h>

namespace core {

TEST(TimeManager, FollowsTheServerOnceItHasAnswered)
{
    LocalServer server;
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
        usleep(1000);
        RunFrame(0.05f);
    }
    ASSERT_TRUE(clock.IsSync());
    EXPECT_EQ(clock.Time(), told);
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
    EXPECT_EQ(clock.Time(), told + TimeSpan::FromSeconds(3602));
    for (int i = 0; i < 5000 && clock.Time() != told; i++)
    {
        usleep(1000);
        RunFrame(0);
    }
    EXPECT_EQ(clock.Time(), told) << "the server knows better";
    EXPECT_EQ(synced, 1);
    DestroyNow(object);
    SetDeviceTime({});
}

TEST(TimeProviders, ReadOnlyRealDates)
{
    EXPECT_EQ(ParseWebDate("Wed, 29 Feb 2028 23:59:60 GMT"), DateTime::Of(2028, 2, 29, 23, 59, 59));
    for (const char* wrong : {"", "soon", "Wed, 30 Feb 2028 06:07:08 GMT", "Wed, 05 Xyz 2028 06:07:08 GMT", "Wed, 05 anF 2028 06:07:08 GMT"})
        EXPECT_FALSE(ParseWebDate(wrong)) << wrong;
    std::string answer(48, '\0');
    answer[40] = char(0x83), answer[41] = char(0xAA), answer[42] = char(0x7E), answer[43] = char(0x80), answer[44] = char(0x80); // 1970, and half a second
    EXPECT_EQ(ParseTimeAnswer(answer), DateTime::Of(1970, 1, 1) + TimeSpan::FromSeconds(0.5));
    EXPECT_FALSE(ParseTimeAnswer("short"));
}

}
