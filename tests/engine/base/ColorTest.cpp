/*
 * Checks that colours are read from HTML notation and names, and that a newly named colour is
 * found.
 */
#include "engine/base/ColorNames.h"
#include <gtest/gtest.h>
using namespace engine;

TEST(Color, ReadsHtmlAndNames)
{
    // Red is packed into the lowest byte and alpha into the highest: #12345678 gives 0x78563412.
    // Without alpha, FF is used.
    struct { const char* text; uint32_t packed; } cases[] = {{"#1E2529", 0xFF29251E}, {"#1E2529EB", 0xEB29251E}, {"#FfF", 0xFFFFFFFF}, {"#12345678", 0x78563412}, {"red", 0xFF0000FF}};
    for (auto& c : cases)
    {
        ASSERT_TRUE(ParseColor(c.text)) << c.text;
        EXPECT_EQ(Packed(*ParseColor(c.text)), c.packed) << c.text;
    }
    for (const char* wrong : {"", "#", "#12345", "#1234567", "#GG0000", "#-10000", "1E2529", "rosy"}) EXPECT_FALSE(ParseColor(wrong)) << wrong;
    NameColor("test-panel", {0, 1, 0, 1});
    EXPECT_EQ(FindColor("test-panel"), ParseColor("lime"));
}
