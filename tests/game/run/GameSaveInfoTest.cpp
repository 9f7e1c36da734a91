/*
 * Checks how versions are read and compared, and that the information about a save survives being
 * turned into text and back.
 */
#include "game/run/GameSaveInfo.h"
#include "game/save/DBVersion.h"
#include <gtest/gtest.h>

namespace run {

using save::DBVersion;

TEST(DBVersion, ComparesByNumber)
{
    EXPECT_GT(DBVersion("1.10"), DBVersion("1.9.99"));
    // The third number carries over at 100: 1.2.100 is as high as 1.3, while 1.9.99 stays just
    // below 1.10.
    EXPECT_EQ(DBVersion("1.2.100"), DBVersion("1.3"));
    EXPECT_EQ(DBVersion("").GetHashCode(), 0);
    EXPECT_EQ(DBVersion("").ToString(), "0");
    for (const char* broken : {"1", "1.x", "a.1"})
        EXPECT_THROW(DBVersion{broken}, std::invalid_argument) << broken;
}

TEST(GameSaveInfo, ComesBackFromItsText)
{
    GameSaveInfo info;
    info.Name = "Mara";
    info.TotalExp = 120;
    info.Data = {1, 2, 255};
    GameSaveInfo back = GameSaveInfo::FromString(info.ToString());
    EXPECT_EQ(back, info);
    EXPECT_EQ(back.Data, info.Data);
    back.Data.clear();
    EXPECT_EQ(back, info) << "the data doesn't count";
    // Text that can't be read gives an empty info instead of an exception.
    EXPECT_EQ(GameSaveInfo::FromString("no save"), GameSaveInfo{});
}

}
