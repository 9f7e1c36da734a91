/*
 * Checks small helpers that need no running game: text formatting, version numbers, the rating of
 * a device, switched logs and weighted draws. The tests that replace the device facts or seed the
 * shared generator keep the former value and put it back at the end, so that tests after them do
 * not depend on the order of running.
 */
#include "engine/outside/Outside.h"
#include "game/core/settings/DebugSettings.h"
#include "game/core/tools/AppVersion.h"
#include "game/core/tools/D.h"
#include "game/core/tools/FastFormat.h"
#include "game/core/tools/RandomObjectList.h"
#include "game/core/tools/RangeList.h"
#include "game/core/tools/Tools.h"
#include "game/windows/settings/Helper.h"
#include <gtest/gtest.h>

namespace core {

using windows::Helper;

TEST(FastFormat, FillsPlacesAndDoublesQuotes)
{
    enum class Kind { SYS, SPN };
    EXPECT_EQ(FastFormat("{1}{0}, '{0}' {x} {").ToString("it's", 5), "5it''s, 'it''s' {x} {");
    EXPECT_EQ(FastFormat("'{0}' '{1}' {2}").ToString(Kind::SPN, nullptr, int64_t(-1) << 40), "'SPN' '' -1099511627776");
    EXPECT_EQ(FastFormat("'{0}'").ToString(Guid{1, 2}), "'00000000-0000-0001-0000-000000000002'");
    // Each quote in an argument is doubled while those of the pattern stay: two become four, and
    // with the outer pair that makes six.
    EXPECT_EQ(FastFormat("'{0}'").ToString("''"), "''''''");
    // The view is three characters long, and the zero in its middle is left out.
    EXPECT_EQ(FastFormat("'{0}'").ToString(std::string_view("a\0b", 3)), "'ab'");
    // A missing argument shows only in ToString, but a number too large for a place is refused by
    // the constructor.
    EXPECT_THROW(FastFormat("{1}").ToString("only one"), std::out_of_range);
    EXPECT_THROW(FastFormat("{99999999999}"), std::invalid_argument);
}

TEST(AppVersion, ComparesByNumber)
{
    EXPECT_LT(AppVersion("1.10.0").CompareTo(AppVersion("1.9.5")), 0);
    // A missing third part counts as zero, and a fourth is ignored even if it is no number.
    EXPECT_EQ(AppVersion("1.2"), AppVersion("1.2.0.x"));
    EXPECT_THROW(AppVersion("1..2"), std::invalid_argument);
}

TEST(Helper, NewPhonesAreStrong)
{
    DeviceFacts former = std::exchange(Outside().device, {});
    DeviceFacts& device = Outside().device;
    device.graphicsVersion = "OpenGL ES 3.2 v1", device.memory = 4096, device.shaderLevel = 50;
    // The other facts stay the same, so the system text alone decides. API 28 is the first of
    // these to pass, and a text without an API number does not.
    for (auto [system, isHigh] : {std::pair("Android OS 8.1 / API-27", false), {"Android OS 9 / API-28", true}, {"Android OS 11 / API-30", true}, {"Android OS 16 / API-36", true}, {"Linux", false}})
    {
        device.system = system;
        EXPECT_EQ(Helper::IsDeviseHigh(), isHigh) << system;
    }
    device = former;
}

TEST(D, WritesOnlyWhenLogsAreOn)
{
    LogCapture log;
    D::Warning("unheard");
    DebugSettings::Current().LogsEnabled = true;
    D::WarningFormat("{0} and {1}", 1, "two");
    D::ErrorFormat("{0}", 1, nullptr);
    D::Error("loot", 2.5f, true);
    DebugSettings::Current().LogsEnabled = false;
    // "unheard" is missing because logs were still off. Error puts a space after each value, the
    // last one included.
    EXPECT_EQ(log.Lines(), (std::vector<std::string>{"1 and two", "{0} 1 Null ", "loot 2.5 True "}));
    EXPECT_EQ(D::Format("{0} left", 3).Bold().Red().Size(20).ToString(), "<size=20><color=red><b>3 left</b></color></size>");
}

TEST(RandomObjectList, DrawsByWeight)
{
    Random former = SharedRandom();
    SharedRandom() = Random(5);
    RandomObjectList<char> list({{'a', 0}, {'b', 10}});
    int first = 0;
    for (int i = 0; i < 11000; i++)
        first += list.GetRandomObject() == 'a';
    // Even a weight of 0 gets drawn from this list, about once in eleven: 11000 / 11 = 1000.
    EXPECT_NEAR(first, 1000, 150);
    EXPECT_THROW(RandomObjectList<int>().GetRandomObject(), std::logic_error);
    SharedRandom() = former;
}

TEST(RangeList, PicksByShareAndLeavesTheGeneratorAlone)
{
    RangeList<char> list;
    list.Add(2, 'a');
    list.Add(0, '-');
    list.Add(3, 'b');
    std::string picks;
    for (float share : {-1.f, 0.f, 0.39f, 0.4f, 1.f})
        picks += list.Evalute(share);
    // The shares add up to 5, so 'a' covers everything below 2 / 5 = 0.4 and 'b' the rest. Shares
    // outside the range go to the nearest end.
    EXPECT_EQ(picks, "aaabb");
    Random before = SharedRandom();
    std::string taken;
    // Ends because Evalute(true) takes out what it picks. The entry with share 0 never turns up.
    while (!list.IsEmpty())
        taken += list.Evalute(true);
    EXPECT_TRUE(taken == "ab" || taken == "ba") << taken;
    EXPECT_EQ(SharedRandom(), before);
}

TEST(SrvMath, DrawsThePlacesOfWeights)
{
    Random former = std::exchange(SharedRandom(), Random(5));
    int drawn[4] = {};
    for (int i = 0; i < 4000; i++)
        drawn[SrvMath::GetRandomIndex({0, 1, 0, 3})]++;
    EXPECT_EQ(drawn[0] + drawn[2], 0);
    // Weights 1 and 3 share 4000 draws, so place 1 gets a quarter of them.
    EXPECT_NEAR(drawn[1], 1000, 100);
    // With no weight to draw from, the answer is -1 rather than a place.
    EXPECT_EQ(SrvMath::GetRandomIndex({0, 0}), -1);
    EXPECT_EQ(SrvMath::GetRandomIndex({}), -1);
    SharedRandom() = former;
}

}
