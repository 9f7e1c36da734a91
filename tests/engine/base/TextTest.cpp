/*
 * Checks the text helpers, number rounding and Guid. Formatting goes through TextArgument, which
 * appends one value in a given form, and Format, which fills such values into placeholders.
 * Parsing either takes the whole text or gives nothing, except that Guid throws. Case changes and
 * letter reading are tested on UTF-8, including broken bytes.
 */
#include "engine/base/Guid.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include <gtest/gtest.h>

using namespace engine;

namespace { enum class Fruit { Apple, Pear }; }

TEST(Text, FormatsNumbers)
{
    // Halves are rounded away from zero: 0.125 gives 0.13. The float 2.675 lies slightly below
    // that number, yet gives 2.68, so rounding goes by its short decimal form. A result of zero
    // loses its minus.
    struct { TextArgument value; const char* form; const char* text; } cases[] = {
        {5, "d2", "05"}, {-5, "d2", "-05"}, {123, "D2", "123"}, {INT64_MIN, "", "-9223372036854775808"}, {UINT64_MAX, "", "18446744073709551615"},
        {0x1E2529, "X6", "1E2529"}, {10, "x4", "000a"}, {5, "f2", "5.00"}, {0, "0.0", "0.0"},
        {0.1f, "", "0.1"}, {1.0f, "", "1"}, {100000.0f, "", "100000"}, {1e20f, "", "1E+20"}, {1e-7, "", "1E-07"}, {-0.0f, "", "0"},
        {2.675f, "f2", "2.68"}, {0.125, "F2", "0.13"}, {9.999f, "f2", "10.00"}, {-0.001f, "f2", "0.00"}, {-0.25f, "f", "-0.25"}, {2.5f, "f0", "3"},
        {1.5f, "0.00", "1.50"}, {1.5f, "0.##", "1.5"}, {2.0f, "0.##", "2"}, {7.25f, "00.0#", "07.25"}, {0.5f, "#.0", "0.5"}, {NAN, "f2", "NaN"},
        {true, "", "True"}, {Fruit::Pear, "", "Pear"}, {Fruit(7), "", "7"}, {"as it is", "d2", "as it is"}};
    for (auto& [value, form, text] : cases)
    {
        std::string got;
        value.AppendTo(got, form);
        EXPECT_EQ(got, text) << form;
    }
}

TEST(Text, FillsPlaceholders)
{
    // Doubled braces stand for single ones, so {{{0}}} puts the value 1.25 between braces.
    EXPECT_EQ(Format("{1:d2}:{0:f1} {{{0}}} {1}", 1.25f, 7), "07:1.3 {1.25} 7");
    // Text that was filled in isn't searched for placeholders again.
    EXPECT_EQ(Format("{0}", std::string("{1}")), "{1}");
    LogCapture log;
    EXPECT_EQ(Format("{0} {1} {x} }", 5), "5 {1} {x} }");
    EXPECT_EQ(Format("{0"), "{0");
    // One line each for {1} without an argument, {x}, the lone brace and the unclosed {0.
    EXPECT_EQ(log.Lines().size(), 4u);
}

TEST(Text, ParsesNumbersWholeOrNotAtAll)
{
    EXPECT_EQ(ParseInt(" +12 "), 12);
    for (const char* wrong : {"", " ", "12a", "1.5", "--1", "+-1", "2147483648", "0x10"}) EXPECT_EQ(ParseInt(wrong), std::nullopt) << wrong;
    EXPECT_EQ(ParseLong("-9223372036854775808"), INT64_MIN);
    EXPECT_EQ(ParseFloat("0.1"), 0.1f);
    // Too small a number becomes zero, while one too large, such as 1e60 below, gives nothing.
    EXPECT_EQ(ParseFloat("1e-60"), 0.0f);
    EXPECT_EQ(ParseDouble("-1.5E3"), -1500);
    for (const char* wrong : {"1,5", "1e60", ".", "f"}) EXPECT_EQ(ParseFloat(wrong), std::nullopt) << wrong;
    EXPECT_EQ(ParseBool("TRUE"), true);
    EXPECT_EQ(ParseBool("1"), std::nullopt);
}

TEST(Text, ChangesCaseInAllOfTheGamesAlphabets)
{
    // The sign × lies among the capitals of Latin-1, 32 places before ÷, so a plain shift by 32
    // would turn one into the other.
    EXPECT_EQ(ToLower("AXE ÄÖÉŁŹŽŞ ΆΣΩ ЁЖЯҐ Ế×ß"), "axe äöéłźžş άσω ёжяґ ế×ß");
    EXPECT_EQ(ToUpper("axe äöéłźžÿ άω ёжяґ ế÷"), "AXE ÄÖÉŁŹŽŸ ΆΩ ЁЖЯҐ Ế÷");
}

TEST(Text, SplitsAndJoins)
{
    // Empty pieces are kept, and empty text gives one empty piece.
    EXPECT_EQ(Split("a::b", ':'), (std::vector<std::string>{"a", "", "b"}));
    EXPECT_EQ(Split("", ':'), std::vector<std::string>{""});
    EXPECT_EQ(Join(Split("1,2,3", ','), ", "), "1, 2, 3");
    EXPECT_EQ(Trim(" \n a b\t"), "a b");
    EXPECT_EQ(Trim("  "), "");
    // Each X is replaced once; the X in the replacement isn't searched again.
    EXPECT_EQ(Replace("aXbXX", "X", "XY"), "aXYbXYXY");
}

TEST(Text, CountsUtf16UnitsAndSurvivesBrokenBytes)
{
    EXPECT_EQ(Utf16Length("aä€😀"), 5);
    std::string_view broken = "\xC3(\xE2\x82\xF0\x9F\x98\xED\xA0\x80\xC0\x80z\xF4\x90\x80\x80";
    std::string mended;
    while (!broken.empty()) AppendLetter(mended, TakeLetter(broken));
    // Each byte that belongs to no valid letter counts as one unit: 1 for C3, 1 for the bracket, 2
    // and 3 for the letters cut short, 3 for the surrogate, 2 for the overlong zero, 1 for z and 4
    // for the letter beyond Unicode.
    EXPECT_EQ(Utf16Length(mended), 1 + 1 + 2 + 3 + 3 + 2 + 1 + 4);
    EXPECT_EQ(ToLower(mended), mended);
}

TEST(Numbers, RoundsHalfToEvenAndStaysInRange)
{
    // Halves go to the even number here, unlike in formatting: 2.5 gives 2. For
    // 0.49999999999999994, adding a half and cutting would give 1. Values out of range stop at the
    // ends of int, and NaN gives 0.
    struct { double value; int round, trunc, floor, ceil; } cases[] = {
        {2.5, 2, 2, 2, 3}, {3.5, 4, 3, 3, 4}, {-2.5, -2, -2, -3, -2}, {-0.5, 0, 0, -1, 0}, {0.49999999999999994, 0, 0, 0, 1},
        {2147483647.4, INT_MAX, INT_MAX, INT_MAX, INT_MAX}, {1e20, INT_MAX, INT_MAX, INT_MAX, INT_MAX}, {-2147483648.9, INT_MIN, INT_MIN, INT_MIN, INT_MIN},
        {-INFINITY, INT_MIN, INT_MIN, INT_MIN, INT_MIN}, {NAN, 0, 0, 0, 0}};
    for (auto& [value, round, trunc, floor, ceil] : cases)
    {
        EXPECT_EQ(RoundToInt(value), round) << value;
        EXPECT_EQ(TruncToInt(value), trunc) << value;
        EXPECT_EQ(FloorToInt(value), floor) << value;
        EXPECT_EQ(CeilToInt(value), ceil) << value;
    }
    EXPECT_EQ(RoundToLong(1e30), INT64_MAX);
    EXPECT_EQ(RoundToLong(-1e30), INT64_MIN);
    EXPECT_EQ(RoundToLong(NAN), 0);
}

TEST(Guid, TextAndBack)
{
    Guid guid = Guid::New();
    EXPECT_EQ(Guid::Parse(guid.ToText()), guid);
    EXPECT_NE(Guid::New(), guid);
    EXPECT_EQ(Guid().ToText(), "00000000-0000-0000-0000-000000000000");
    // Capitals are read, but small letters are written.
    EXPECT_EQ(Guid::Parse("0123ABCD-4567-89ab-cdef-0123456789AB").ToText(), "0123abcd-4567-89ab-cdef-0123456789ab");
    // The last one has the right length, but a digit where the first dash belongs.
    for (const char* wrong : {"", "0123abcd", "0123abcd-4567-89ab-cdef-0123456789a", "0123abcd-4567-89ab-cdef-0123456789ag", "0123abcd04567-89ab-cdef-0123456789ab"})
        EXPECT_THROW(Guid::Parse(wrong), std::invalid_argument) << wrong;
}
