/*
 * Appends values to one growing text. Whether a comma is due follows from the last character
 * alone, so open lists and objects needn't be tracked; calling Begin and End in pairs is up to the
 * caller.
 */
#include "engine/base/JsonWriter.h"
#include "engine/base/Text.h"
#include <charconv>
#include <cmath>

namespace engine {

void JsonWriter::Separate()
{
    // A text that ends in a bracket can't mislead this, since its closing quote comes last.
    if (!text.empty() && text.back() != '{' && text.back() != '[' && text.back() != ':') text += ',';
}
void JsonWriter::Write(int64_t value)
{
    Separate();
    char buffer[24];
    text.append(buffer, std::to_chars(buffer, std::end(buffer), value).ptr);
}
void JsonWriter::Write(uint64_t value)
{
    Separate();
    char buffer[24];
    text.append(buffer, std::to_chars(buffer, std::end(buffer), value).ptr);
}
template<class T> void JsonWriter::WriteFraction(T value)
{
    // Returns before Separate(), because Write() separates by itself.
    if (!std::isfinite(value)) return Write(std::string_view(ToText(value)));
    Separate();
    size_t start = text.size();
    TextArgument(value).AppendTo(text);
    // Searches from `start`, so that points in earlier values don't count.
    if (text.find_first_of(".E", start) == text.npos) text += ".0";
}
void JsonWriter::Write(float value) { WriteFraction(value); }
void JsonWriter::Write(double value) { WriteFraction(value); }
void JsonWriter::Write(std::string_view value)
{
    Separate();
    text += '"';
    // Runs one step past the end, where c = 0 makes it append the remaining plain part.
    for (size_t start = 0, at = 0; at <= value.size(); at++)
    {
        unsigned char c = at < value.size() ? value[at] : 0;
        if (c >= 0x20 && c != '"' && c != '\\') continue;
        text += value.substr(start, at - start);
        start = at + 1;
        if (at == value.size()) break;
        constexpr std::string_view special = "\"\\\b\f\n\r\t", letters = "\"\\bfnrt";
        text += '\\';
        if (size_t i = special.find(char(c)); i != special.npos) text += letters[i];
        else text += {'u', '0', '0', char('0' + c / 16), "0123456789abcdef"[c % 16]};
    }
    text += '"';
}

}
