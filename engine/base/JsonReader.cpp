/*
 * Walks through a JSON text with one pointer and hands out its values without building a tree.
 * Next looks at the coming value and leaves it there; Enter and Continue take brackets and commas,
 * and TakeScalar takes a number, text or bool, which the Read overloads convert. Fail moves the
 * pointer to the end, so that whatever is tried afterwards finds nothing and the callers' loops
 * stop. The text isn't copied, so it must outlive the reader.
 */
#include "engine/base/JsonReader.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include <charconv>
#include <cmath>
#include <limits>
#include <utility>

namespace engine {

JsonReader::JsonReader(std::string_view text) : at(text.data()), end(text.data() + text.size())
{
    if (text.starts_with("\xEF\xBB\xBF")) at += 3; // the byte order mark that some editors write
}

char JsonReader::Peek()
{
    while (at != end && (*at == ' ' || *at == '\n' || *at == '\r' || *at == '\t')) at++;
    return at != end ? *at : 0;
}
// Peek() also gives 0 for a zero byte inside the text, so the position is compared as well.
bool JsonReader::Finish() { return Peek() == 0 && at == end && !failed; }

JsonKind JsonReader::Next()
{
    switch (Peek())
    {
    case '{': return JsonKind::Object;
    case '[': return JsonKind::List;
    case '"': return JsonKind::Text;
    case 't': case 'f': return JsonKind::Bool;
    case 'n': case 0: return JsonKind::Null;
    }
    const char* past = at;
    while (past != end && (*past == '-' || (*past >= '0' && *past <= '9'))) past++;
    int64_t whole;
    // Up to 18 characters always fit into int64_t, so only longer numbers are tried:
    // 9223372036854775807 is whole, 9223372036854775808 a fraction.
    bool isFraction = (past != end && (*past == '.' || *past == 'e' || *past == 'E'))
        || (past - at > 18 && std::from_chars(at, past, whole).ec == std::errc::result_out_of_range);
    return isFraction ? JsonKind::Fraction : JsonKind::Whole;
}
bool JsonReader::TakeNull()
{
    if (Peek() != 'n') return false;
    if (std::string_view(at, end).starts_with("null")) at += 4;
    else Fail();
    // True even after a misspelt null, so that the caller doesn't try to read a value there; the
    // failure is already noted.
    return true;
}
void JsonReader::Skip()
{
    std::string_view name;
    switch (Next())
    {
    case JsonKind::Object:
        EnterObject();
        while (NextMember(name)) Skip();
        break;
    case JsonKind::List:
        EnterList();
        while (NextItem()) Skip();
        break;
    case JsonKind::Null:
        if (!TakeNull()) Fail();
        break;
    default: TakeScalar();
    }
}

void JsonReader::Enter(char bracket)
{
    constexpr int Deepest = 500; // so that no document can exhaust the stack
    // The depth grows only when the bracket is there. Level 500 is still accepted, level 501
    // fails.
    if (Peek() != bracket || ++depth > Deepest) return Fail();
    at++;
    // One flag is enough for all levels: the first Continue() clears it, and when an inner list
    // ends, the outer one is past its first item anyway. In [[],1] the comma is therefore required
    // after the inner list.
    first = true;
}
// Whether there is another item. At the closing bracket it leaves the list or object.
bool JsonReader::Continue(char bracket)
{
    char next = Peek();
    bool isFirst = first;
    first = false;
    if (next == bracket)
    {
        at++;
        depth--;
        return false;
    }
    if (!isFirst)
    {
        // A comma before the closing bracket, as in [1,], passes here but fails when the next item
        // is read, because ']' starts no value.
        if (next != ',') return Fail(), false;
        at++;
    }
    else if (next == 0) return Fail(), false;
    return true;
}
void JsonReader::EnterList() { Enter('['); }
bool JsonReader::NextItem() { return Continue(']'); }
void JsonReader::EnterObject() { Enter('{'); }
bool JsonReader::NextMember(std::string_view& name)
{
    if (!Continue('}')) return false;
    if (Peek() != '"') return Fail(), false;
    name = TakeQuoted();
    if (Peek() != ':') return Fail(), false;
    at++;
    return true;
}

std::string_view JsonReader::TakeNumber()
{
    const char* start = at;
    auto digits = [this] {
        const char* from = at;
        while (at != end && *at >= '0' && *at <= '9') at++;
        return at != from;
    };
    if (at != end && *at == '-') at++;
    const char* whole = at;
    // Refuses leading zeros: 0 and 0.5 pass, 012 doesn't. `*whole` is read only after digits() has
    // found a digit there.
    bool right = digits() && (*whole != '0' || at - whole == 1);
    if (right && at != end && *at == '.') { at++; right = digits(); }
    if (right && at != end && (*at == 'e' || *at == 'E'))
    {
        at++;
        if (at != end && (*at == '+' || *at == '-')) at++;
        right = digits();
    }
    // Must be taken before Fail(), which moves `at` to the end.
    std::string_view number(start, at);
    if (!right) Fail();
    return number;
}
std::string_view JsonReader::TakeQuoted()
{
    const char* start = ++at;
    auto isPlain = [](char c) { return c != '"' && c != '\\' && static_cast<unsigned char>(c) >= 0x20; };
    while (at != end && isPlain(*at)) at++;
    // Without escapes the result points straight into the document. Otherwise it is put together
    // in `unescaped` and lasts only until the next text with an escape.
    if (at != end && *at == '"') return {start, at++};
    unescaped.assign(start, at);
    while (at != end && *at == '\\')
    {
        at++;
        AppendLetter(unescaped, TakeEscape());
        start = at;
        while (at != end && isPlain(*at)) at++;
        unescaped.append(start, at);
    }
    if (at == end || *at != '"') Fail();
    else at++;
    return unescaped;
}
char32_t JsonReader::TakeEscape()
{
    if (at == end) return Fail(), 0;
    constexpr std::string_view letters = "\"\\/bfnrt", meanings = "\"\\/\b\f\n\r\t";
    char letter = *at++;
    if (size_t i = letters.find(letter); i != letters.npos) return meanings[i];
    auto takeUnit = [this]() -> char32_t {
        uint16_t unit = 0;
        if (end - at < 4 || std::from_chars(at, at + 4, unit, 16).ptr != at + 4) return Fail(), 0;
        at += 4;
        return unit;
    };
    if (letter != 'u') return Fail(), 0;
    char32_t unit = takeUnit();
    if (unit < 0xD800 || unit > 0xDBFF || !std::string_view(at, end).starts_with("\\u")) return unit;
    const char* second = at;
    at += 2;
    char32_t low = takeUnit();
    // Two units make one letter beyond 0xFFFF: D83D and DE00 give 0x10000 + (0x3D << 10) + 0x200 =
    // 0x1F600.
    if (low >= 0xDC00 && low <= 0xDFFF) return 0x10000 + ((unit - 0xD800) << 10) + (low - 0xDC00);
    // The second escape was no low half, so it is read again as a letter of its own. After a
    // failure `at` has to stay at the end.
    if (!failed) at = second;
    return unit;
}
// The text of the next number, text or bool.
std::string_view JsonReader::TakeScalar()
{
    char next = Peek();
    if (next == '"') return TakeQuoted();
    if (next == '-' || (next >= '0' && next <= '9')) return TakeNumber();
    std::string_view rest(at, end);
    for (std::string_view word : {"true", "false"})
        if (rest.starts_with(word))
        {
            at += word.size();
            return word;
        }
    Fail();
    return {};
}

template<class T> void JsonReader::ReadNumber(T& to)
{
    std::string_view text = TakeScalar();
    T value{};
    // Tried first because it is exact for large whole numbers, which a double would round.
    auto [past, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error == std::errc() && past == text.data() + text.size())
    {
        to = value;
        return;
    }
    // what from_chars refuses: " 5", "+5", 5.0 for a whole number, 1e-60 for a float
    std::optional<double> number = ParseDouble(text);
    if (!number) return Fail();
    if constexpr (std::is_integral_v<T>)
    {
        int64_t whole = TruncToLong(*number);
        // The first test refuses 2.5 and NaN. TruncToLong() turns 2^63 into INT64_MAX, which as a
        // double is 2^63 again, so that needs the second test. The third refuses 300 for uint8_t.
        if (double(whole) != *number || *number >= 0x1p63 || !std::in_range<T>(whole)) return Fail();
        to = T(whole);
    }
    else if (std::abs(*number) <= std::numeric_limits<T>::max()) to = T(*number);
    else Fail();
}
void JsonReader::Read(int8_t& to) { ReadNumber(to); }
void JsonReader::Read(uint8_t& to) { ReadNumber(to); }
void JsonReader::Read(int16_t& to) { ReadNumber(to); }
void JsonReader::Read(uint16_t& to) { ReadNumber(to); }
void JsonReader::Read(int32_t& to) { ReadNumber(to); }
void JsonReader::Read(uint32_t& to) { ReadNumber(to); }
void JsonReader::Read(int64_t& to) { ReadNumber(to); }
void JsonReader::Read(uint64_t& to) { ReadNumber(to); }
void JsonReader::Read(float& to) { ReadNumber(to); }
void JsonReader::Read(double& to) { ReadNumber(to); }
void JsonReader::Read(bool& to)
{
    // Has to be asked before TakeScalar(), whose result no longer shows whether the word stood in
    // quotes.
    bool isTruth = Next() == JsonKind::Bool;
    std::string_view text = TakeScalar();
    if (isTruth) to = text == "true";
    else if (std::optional<bool> value = ParseBool(text)) to = *value;
    else if (std::optional<double> number = ParseDouble(text)) to = *number != 0;
    else Fail();
}
void JsonReader::Read(std::string& to)
{
    bool isTruth = Next() == JsonKind::Bool;
    to = TakeScalar();
    // A bare true becomes "True", while a quoted "true" stays as it is. The text is empty if the
    // word was misspelt.
    if (isTruth && !to.empty()) to[0] = char(to[0] - 'a' + 'A');
}

int64_t JsonReader::WholeNumber(std::string_view name)
{
    std::optional<int64_t> number = ParseLong(name);
    if (!number) Fail();
    return number.value_or(0);
}

}
