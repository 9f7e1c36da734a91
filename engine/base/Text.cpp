/*
 * Turns numbers into text and back, fills patterns such as "{0:F2}", and changes, splits and
 * measures UTF-8 text. FormatWith hands the form in each placeholder to TextArgument::AppendTo,
 * which takes the digits of a number without its sign, lets Rounded or Shaped work on these
 * characters, and has WithSign put the minus back last. The Parse functions for numbers share one
 * template. Changing case and measuring both read letters with TakeLetter, which takes off at
 * least one byte per call and so brings their loops to an end.
 */
#include "engine/base/Text.h"
#include "engine/base/Log.h"
#include <algorithm>
#include <charconv>
#include <cmath>

namespace engine {

namespace {

constexpr std::string_view Blanks = " \t\r\n\f\v";

// ---- numbers to text
std::string WithSign(bool negative, std::string digits)
{
    // Digits that were rounded to nothing get no minus: -0.001 with two decimals is "0.00", not
    // "-0.00".
    bool isZero = digits.find_first_not_of("0.") == std::string::npos;
    return negative && !isZero ? "-" + digits : digits;
}
// The shortest digits that read back as the same number, without an exponent.
template<class T> std::string Digits(T value)
{
    // Room for the longest case: 5e-324 has 324 decimals and so takes 326 characters.
    char buffer[400];
    return {buffer, std::to_chars(buffer, std::end(buffer), std::abs(value), std::chars_format::fixed).ptr};
}
template<class T> std::string Plain(T value)
{
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value < 0 ? "-Infinity" : "Infinity";
    T size = std::abs(value);
    // Within these limits a number is written out, so 0.00001 stays as it is, while 1e15 becomes
    // "1E+15".
    if (size == 0 || (size >= T(1e-5) && size < T(1e15))) return WithSign(value < 0, Digits(value));
    char buffer[40];
    std::string text(buffer, std::to_chars(buffer, std::end(buffer), value, std::chars_format::scientific).ptr);
    text[text.find('e')] = 'E';
    return text;
}
// Rounds written digits, halves up, so that 2.675 gives 2.68 as a player expects.
std::string Rounded(std::string digits, int decimals)
{
    // The point must be there, since the place to cut is counted from it.
    if (digits.find('.') == std::string::npos) digits += '.';
    size_t end = digits.find('.') + 1 + decimals;
    bool up = end < digits.size() && digits[end] >= '5';
    digits.resize(end, '0');
    // Carries from right to left. "9.96" with one decimal is cut to "9.9", both nines turn to 0,
    // and the 1 inserted below makes it "10.0".
    for (size_t i = end; up && i-- > 0;)
        if (digits[i] != '.')
        {
            up = digits[i] == '9';
            digits[i] = up ? '0' : char(digits[i] + 1);
        }
    if (up) digits.insert(0, 1, '1');
    // Without decimals the point is now the last character.
    if (decimals == 0) digits.pop_back();
    return digits;
}
// Writes digits in a form such as "00.0#": each 0 is a digit that is always written, each # a decimal that is left out when it and all after it are 0.
std::string Shaped(std::string digits, std::string_view shape)
{
    size_t point = std::min(shape.find('.'), shape.size());
    std::string_view decimals = shape.substr(std::min(point + 1, shape.size()));
    // Without a 0 among the decimals, rfind gives npos, and adding 1 wraps it to 0. For "00.0#"
    // wholes is 2 and least is 1, so 3.5 is rounded to "3.50", trimmed to "3.5" and filled up to
    // "03.5".
    size_t wholes = std::count(shape.begin(), shape.begin() + point, '0'), least = decimals.rfind('0') + 1;
    digits = Rounded(std::move(digits), int(decimals.size()));
    // Zeros are dropped only behind the point: for a shape without decimals, before is the whole
    // length, and "100" keeps its zeros.
    size_t before = std::min(digits.find('.'), digits.size());
    while (digits.size() > before + 1 + least && digits.back() == '0') digits.pop_back();
    if (digits.back() == '.') digits.pop_back();
    if (before < wholes) digits.insert(0, wholes - before, '0');
    return digits;
}

// ---- text to numbers
template<class T> std::optional<T> Parse(std::string_view text)
{
    text = Trim(text);
    // from_chars doesn't accept a plus. "+-5" keeps its plus and is refused, rather than read as
    // -5.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    T value{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The number must fill the whole text: "12px" gives nothing.
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return value;
}

// ---- letters
// A range of capital letters, and how far their small letters are behind them. Where that is 1, capital and small letters alternate.
struct Capitals { char32_t first, last; int shift; };
constexpr Capitals capitals[] = {
    {'A', 'Z', 32}, {0xC0, 0xD6, 32}, {0xD8, 0xDE, 32}, {0x100, 0x12E, 1}, {0x132, 0x136, 1}, {0x139, 0x147, 1}, {0x14A, 0x176, 1},
    {0x178, 0x178, -121}, {0x179, 0x17D, 1}, {0x218, 0x21A, 1}, {0x386, 0x386, 38}, {0x388, 0x38A, 37}, {0x38C, 0x38C, 64}, {0x38E, 0x38F, 63},
    {0x391, 0x3A1, 32}, {0x3A3, 0x3AB, 32}, {0x400, 0x40F, 80}, {0x410, 0x42F, 32}, {0x460, 0x480, 1}, {0x48A, 0x4BE, 1},
    {0x4C1, 0x4CD, 1}, {0x4D0, 0x52E, 1}, {0x531, 0x556, 48}, {0x1E00, 0x1E94, 1}, {0x1EA0, 0x1EFE, 1}};

// Calls change with each range until one gives a letter other than 0, which means "not in this
// range". Stopping there keeps a changed letter from being changed again. Malformed bytes come out
// as U+FFFD, so the result can be longer than the text.
template<class Change> std::string ChangeLetters(std::string_view text, Change change)
{
    std::string result;
    result.reserve(text.size());
    while (!text.empty())
    {
        char32_t letter = TakeLetter(text);
        for (const Capitals& c : capitals)
            if (char32_t changed = change(c, letter))
            {
                letter = changed;
                break;
            }
        AppendLetter(result, letter);
    }
    return result;
}
// In a range with shift 1, only every second letter is a capital: from 0x100 on, 0x102 is one and
// 0x101 is not.
bool IsAmong(char32_t capital, const Capitals& c) { return capital >= c.first && capital <= c.last && (c.shift != 1 || (capital - c.first) % 2 == 0); }

}

void TextArgument::AppendTo(std::string& to, std::string_view form) const
{
    if (kind == Kind::Text)
    {
        to += text;
        return;
    }
    bool isWhole = kind == Kind::Whole || kind == Kind::Unsigned;
    bool negative = kind == Kind::Whole ? whole < 0 : kind == Kind::Float ? single < 0 : kind == Kind::Double && fraction < 0;
    bool isFinite = isWhole || std::isfinite(kind == Kind::Float ? single : fraction);
    // Subtracting as unsigned also gives the size of the lowest int64_t, whose negation would
    // overflow.
    uint64_t size = negative ? 0 - uint64_t(whole) : uint64_t(whole);
    auto digits = [&] { return isWhole ? std::to_string(size) : kind == Kind::Float ? Digits(single) : Digits(fraction); };

    // Setting this bit makes a capital small, so "F2" and "f2" are alike; '0', '#' and '.' already
    // have it.
    char type = form.empty() ? 0 : char(form[0] | 0x20);
    std::optional<int> count = form.size() > 1 ? ParseInt(form.substr(1)) : std::nullopt;
    // Bounds how many digits a form can ask for.
    if (count && (*count < 0 || *count > 99)) count = 99;
    // NaN and the infinities have no digits to round or shape, so they ignore the form.
    if (!isFinite || form.empty()) to += isWhole ? WithSign(negative, digits()) : kind == Kind::Float ? Plain(single) : Plain(fraction);
    else if (type == 'f') to += WithSign(negative, Rounded(digits(), count.value_or(2)));
    else if (type == 'd' && isWhole) to += WithSign(negative, Shaped(digits(), std::string(count.value_or(1), '0')));
    else if (type == 'x' && isWhole)
    {
        char buffer[20];
        // A negative number appears as its 64-bit two's complement: -1 gives sixteen f's.
        std::string hex(buffer, std::to_chars(buffer, std::end(buffer), uint64_t(whole), 16).ptr);
        // There is at least one digit, so this is true only when a count was given, and *count can
        // be read.
        if (int(hex.size()) < count.value_or(1)) hex.insert(0, *count - hex.size(), '0');
        to += form[0] == 'X' ? ToUpper(hex) : hex;
    }
    else if (form.find_first_not_of("0#.") == std::string_view::npos) to += WithSign(negative, Shaped(digits(), form));
    else
    {
        // "D" and "X" forms for a number with a fraction end up here too.
        LogWarning("A number can't be written as \"" + std::string(form) + "\"");
        AppendTo(to);
    }
}
std::string ToText(const TextArgument& value)
{
    std::string text;
    value.AppendTo(text);
    return text;
}

std::string FormatWith(std::string_view pattern, std::span<const TextArgument> arguments, char decimalMark)
{
    std::string result;
    if (pattern.size() > 8) result.reserve(pattern.size() + 16); // a shorter text fits into the string object itself
    for (size_t at = 0; at < pattern.size();)
    {
        size_t brace = std::min(pattern.find_first_of("{}", at), pattern.size());
        result += pattern.substr(at, brace - at);
        at = brace;
        if (at == pattern.size()) break;
        // A doubled brace stands for a single one: "{{" writes "{".
        if (at + 1 < pattern.size() && pattern[at + 1] == pattern[at])
        {
            result += pattern[at];
            at += 2;
            continue;
        }
        // A closing brace on its own, or an opening one that is never closed, leaves inside empty,
        // so no index is found and the warning below follows.
        size_t end = pattern[at] == '{' ? pattern.find('}', at) : std::string_view::npos;
        std::string_view inside = end == std::string_view::npos ? std::string_view() : pattern.substr(at + 1, end - at - 1);
        // "{1:F2}" is split into the index 1 and the form "F2"; without a colon the form is empty.
        size_t colon = std::min(inside.find(':'), inside.size());
        std::optional<int> index = ParseInt(inside.substr(0, colon));
        if (index && *index >= 0 && size_t(*index) < arguments.size())
        {
            // A position rather than an iterator, since appending may move the characters. Only
            // what this argument added gets the decimal mark; points in the pattern and in text
            // arguments stay.
            size_t begin = result.size();
            arguments[*index].AppendTo(result, inside.substr(std::min(colon + 1, inside.size())));
            if (arguments[*index].IsFraction())
                std::replace(result.begin() + ptrdiff_t(begin), result.end(), '.', decimalMark);
            at = end + 1;
            continue;
        }
        LogWarning("Nothing fills a placeholder of \"" + std::string(pattern) + "\"");
        // What can't be filled stays visible in the result. A brace without an end is passed
        // alone, so that the text after it is still formatted.
        size_t next = end == std::string_view::npos ? at + 1 : end + 1;
        result += pattern.substr(at, next - at);
        at = next;
    }
    return result;
}

std::optional<int> ParseInt(std::string_view text) { return Parse<int>(text); }
std::optional<int64_t> ParseLong(std::string_view text) { return Parse<int64_t>(text); }
std::optional<double> ParseDouble(std::string_view text) { return Parse<double>(text); }
std::optional<float> ParseFloat(std::string_view text)
{
    if (std::optional<float> value = Parse<float>(text)) return value;
    std::optional<double> tiny = Parse<double>(text); // from_chars refuses numbers that are too close to 0 for a float
    // 1e-50 becomes 0 this way, while 1e50, also refused as a float, isn't below 1 and still gives
    // nothing.
    return tiny && std::abs(*tiny) < 1 ? std::optional(float(*tiny)) : std::nullopt;
}
std::optional<bool> ParseBool(std::string_view text)
{
    std::string small = ToLower(Trim(text));
    return small == "true" ? std::optional(true) : small == "false" ? std::optional(false) : std::nullopt;
}

std::string ToLower(std::string_view text)
{
    return ChangeLetters(text, [](const Capitals& c, char32_t letter) { return IsAmong(letter, c) ? letter + c.shift : 0; });
}
std::string ToUpper(std::string_view text)
{
    // For letters smaller than the shift the subtraction wraps to a huge number, which lies in no
    // range.
    return ChangeLetters(text, [](const Capitals& c, char32_t letter) { return IsAmong(letter - c.shift, c) ? letter - c.shift : 0; });
}
std::string_view Trim(std::string_view text)
{
    // The result is a view into the given text and lasts only as long as its characters.
    size_t start = text.find_first_not_of(Blanks);
    return start == text.npos ? std::string_view() : text.substr(start, text.find_last_not_of(Blanks) + 1 - start);
}
std::vector<std::string> Split(std::string_view text, char separator)
{
    std::vector<std::string> parts;
    // Empty parts are kept: "a,,b" gives "a", "" and "b", and an empty text gives one empty part.
    for (size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1)) parts.emplace_back(text.substr(0, end));
    parts.emplace_back(text);
    return parts;
}
std::string Join(std::span<const std::string> parts, std::string_view separator)
{
    std::string text;
    for (const std::string& part : parts)
    {
        // Compares addresses, not contents, so a later part that equals the first still gets its
        // separator.
        if (&part != parts.data()) text += separator;
        text += part;
    }
    return text;
}
std::string Replace(std::string_view text, std::string_view what, std::string_view with)
{
    std::string result;
    // Goes on behind each match, so inserted text isn't searched again: "aaa" with "aa" replaced
    // by "b" gives "ba". An empty what would match forever without moving on.
    for (size_t at; !what.empty() && (at = text.find(what)) != text.npos; text.remove_prefix(at + what.size()))
        result.append(text.substr(0, at)).append(with);
    return result.append(text);
}

int Utf16Length(std::string_view text)
{
    // Letters above 0xFFFF take a surrogate pair, two units, in UTF-16.
    int length = 0;
    while (!text.empty()) length += TakeLetter(text) > 0xFFFF ? 2 : 1;
    return length;
}
// Takes the first letter off a UTF-8 text, which must not be empty. Malformed input gives U+FFFD
// and loses just one byte, so that a valid letter right behind it is still found.
char32_t TakeLetter(std::string_view& text)
{
    unsigned char first = text[0];
    size_t size = first < 0x80 ? 1 : first >= 0xC2 && first < 0xE0 ? 2 : first >= 0xE0 && first < 0xF0 ? 3 : first >= 0xF0 && first < 0xF5 ? 4 : 0;
    // The mask keeps the payload of the first byte, and each further byte adds six bits: E2 82 AC
    // starts with 2, becomes 0x82 and then 0x20AC.
    char32_t letter = size == 1 ? first : size ? first & (0x7F >> size) : 0xFFFD;
    bool whole = size > 0 && size <= text.size();
    for (size_t i = 1; whole && i < size; i++)
    {
        whole = (text[i] & 0xC0) == 0x80;
        letter = letter << 6 | (text[i] & 0x3F);
    }
    // The smallest letter that needs each size. E0 80 80 would give 0 in three bytes and is
    // refused, as are surrogates.
    constexpr char32_t least[] = {0, 0, 0x80, 0x800, 0x10000};
    whole = whole && letter >= least[size] && letter <= 0x10FFFF && (letter < 0xD800 || letter > 0xDFFF);
    text.remove_prefix(whole ? size : 1);
    return whole ? letter : 0xFFFD;
}
void AppendLetter(std::string& to, char32_t letter)
{
    // These values have no valid UTF-8 form, and TakeLetter would refuse their bytes.
    if (letter > 0x10FFFF || (letter >= 0xD800 && letter <= 0xDFFF)) letter = 0xFFFD;
    if (letter < 0x80) to += char(letter);
    else if (letter < 0x800) to += {char(0xC0 | letter >> 6), char(0x80 | (letter & 0x3F))};
    else if (letter < 0x10000) to += {char(0xE0 | letter >> 12), char(0x80 | (letter >> 6 & 0x3F)), char(0x80 | (letter & 0x3F))};
    else to += {char(0xF0 | letter >> 18), char(0x80 | (letter >> 12 & 0x3F)), char(0x80 | (letter >> 6 & 0x3F)), char(0x80 | (letter & 0x3F))};
}

}
