#include "game/core/tools/AppVersion.h"
#include "game/core/tools/FastFormat.h"
#include <gtest/gtest.h>

namespace core {

TEST(FastFormat, FillsPlacesAndDoublesQuotes)
{
    enum class Kind { SYS, SPN };
    EXPECT_EQ(FastFormat("{1}{0}, '{0}' {x} {").ToString("it's", 5), "5it''s, 'it''s' {x} {");
    EXPECT_EQ(FastFormat("'{0}' '{1}' {2}").ToString(Kind::SPN, nullptr, int64_t(-1) << 40), "'SPN' '' -1099511627776");
    EXPECT_EQ(FastFormat("'{0}'").ToString(Guid{1, 2}), "'00000000-0000-0001-0000-000000000002'");
    EXPECT_EQ(FastFormat("'{0}'").ToString("''"), "''''''");
    EXPECT_THROW(FastFormat("{1}").ToString("only one"), std::out_of_range);
    EXPECT_THROW(FastFormat("{99999999999}"), std::invalid_argument);
}

TEST(AppVersion, ComparesByNumber)
{
    EXPECT_LT(AppVersion("1.10.0").CompareTo(AppVersion("1.9.5")), 0);
    EXPECT_EQ(AppVersion("1.2"), AppVersion("1.2.0.x"));
    EXPECT_THROW(AppVersion("1..2"), std::invalid_argument);
}

}
