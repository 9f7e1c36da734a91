/*
 * Translates between the cells of the save and the game's values. The Column functions read a
 * cell; the functions of DataBaseManager write and read the text forms, in which floats have two
 * decimals and the parts of a list or vector are joined by colons. Text that can't be read throws,
 * so damage isn't mistaken for a 0.
 */
#include "game/core/data/StoredText.h"
#include "game/save/DataBaseManager.h"
#include <charconv>
#include <cmath>
#include <limits>

namespace save {

namespace {
std::invalid_argument IsNo(const char* wanted, std::string_view text) { return std::invalid_argument("\"" + std::string(text) + "\" is no " + wanted); }

// Writes 2.5 as "2.50", with a dot whatever the locale is. Returns the end of the text and adds no
// closing zero. The longest float takes 43 characters, so 64 are enough for one, and 192 for three
// with their colons.
char* WriteFloat(char* to, char* end, float value) { return std::to_chars(to, end, value, std::chars_format::fixed, 2).ptr; }
}

template<> int64_t Column(Row row, int column)
{
    // A cell that holds a whole number needs no parsing; the rest goes the way over its text.
    if (row.IsWhole(column))
        return row.Get<int64_t>(column);
    auto text = row.Get<std::string_view>(column);
    if (text.empty())
        return 0; // older versions wrote an empty text for 0
    std::optional<int64_t> number = core::ReadStored<int64_t>(text);
    return number ? *number : throw IsNo("whole number", text);
}
template<> int Column(Row row, int column)
{
    // Limits the number instead of cutting off its upper bits: 3000000000 becomes 2147483647, not
    // a negative number.
    return int(std::clamp<int64_t>(Column<int64_t>(row, column), std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}
// The limit in Column<int> matters here, too: 4294967297 would otherwise be cut down to 1 and
// count as true.
template<> bool Column(Row row, int column) { return Column<int>(row, column) == 1; }
template<> float Column(Row row, int column)
{
    auto text = row.Get<std::string_view>(column);
    std::optional<float> number = ParseFloat(text);
    // ParseFloat serves only to find infinity and NaN, which become 0. The value itself comes from
    // StringToFloat, which throws when the text is no number.
    return text.empty() || (number && !std::isfinite(*number)) ? 0 : DataBaseManager::StringToFloat(text);
}
template<> Guid Column(Row row, int column) { return Guid::Parse(row.Get<std::string_view>(column)); }
template<> std::string Column(Row row, int column) { return row.Get<std::string>(column); }
template<> Value::List Column(Row row, int column)
{
    Value::List parts;
    for (std::string_view rest = row.Get<std::string_view>(column);;)
    {
        // An empty part is kept: "a::b" gives "a", "" and "b". The last part has no colon behind
        // it and ends the loop.
        size_t end = rest.find(':');
        parts.emplace_back(rest.substr(0, end));
        if (end == rest.npos)
            return parts;
        rest.remove_prefix(end + 1);
    }
}
template<> Vector3 Column(Row row, int column) { return DataBaseManager::StringToVector3(row.Get<std::string_view>(column)); }

std::string DataBaseManager::FloatToString(float value)
{
    char text[64];
    return {text, WriteFloat(text, std::end(text), value)};
}
float DataBaseManager::StringToFloat(std::string_view value)
{
    std::optional<float> number = core::ReadStored<float>(value);
    return number ? *number : throw IsNo("number", value);
}
std::string DataBaseManager::Vector3ToString(Vector3 value)
{
    // Each call goes on where the one before ended: (1, 2.5, -3) becomes "1.00:2.50:-3.00".
    char text[192], *end = std::end(text), *at = WriteFloat(text, end, value.x);
    *at++ = ':';
    at = WriteFloat(at, end, value.y);
    *at++ = ':';
    return {text, WriteFloat(at, end, value.z)};
}
Vector3 DataBaseManager::StringToVector3(std::string_view value)
{
    float parts[3];
    int count = 0;
    for (size_t end = 0; count < 3 && end != value.npos; value.remove_prefix(end == value.npos ? 0 : end + 1))
    {
        end = value.find(':');
        parts[count++] = StringToFloat(value.substr(0, end));
    }
    // One number is the height, two are x and z: "5" gives (0, 5, 0), and "1:2" gives (1, 0, 2).
    // Parts after the third are never read.
    return count == 1 ? Vector3(0, parts[0], 0) : count == 2 ? Vector3(parts[0], 0, parts[1]) : Vector3(parts[0], parts[1], parts[2]);
}
std::string DataBaseManager::AggregateParams(std::span<const Value> paramSet)
{
    std::string text;
    // The first value is known by its address, so an equal value later on still gets its colon.
    for (const Value& param : paramSet)
        text += (&param == paramSet.data() ? "" : ":") + param.ToText();
    return text;
}

}
