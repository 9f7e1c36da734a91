#pragma once
#include "engine/base/Record.h"
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// Texts are UTF-8. Nothing here depends on the language of the device.
namespace engine {

// What Format and ToText can write: texts, numbers, True and False, and enumerations by name.
class TextArgument
{
public:
    TextArgument(std::string_view value) : kind(Kind::Text), text(value) {}
    TextArgument(const std::string& value) : TextArgument(std::string_view(value)) {}
    TextArgument(const char* value) : TextArgument(std::string_view(value)) {}
    TextArgument(bool value) : TextArgument(std::string_view(value ? "True" : "False")) {}
    TextArgument(float value) : kind(Kind::Float), single(value) {}
    TextArgument(double value) : kind(Kind::Double), fraction(value) {}
    template<class T> requires std::is_integral_v<T>
    TextArgument(T value) : kind(std::is_signed_v<T> ? Kind::Whole : Kind::Unsigned), whole(int64_t(value)) {}
    template<class E> requires std::is_enum_v<E>
    TextArgument(E value) : TextArgument(std::underlying_type_t<E>(value)) { if (auto name = NameOf(value); !name.empty()) *this = name; }

    // In a form such as "d2" (two digits or more), "f1" (one decimal), "X6" (hexadecimal) or "0.0#"; empty gives the plain form.
    void AppendTo(std::string& to, std::string_view form = {}) const;
    bool IsFraction() const { return kind == Kind::Float || kind == Kind::Double; }

private:
    enum class Kind { Text, Whole, Unsigned, Float, Double } kind;
    union { std::string_view text; int64_t whole; float single; double fraction; };
};
std::string ToText(const TextArgument& value);

// Fills "{0}", "{1:d2}", "{2:0.00}" with the arguments; "{{" is a brace. A placeholder that can't be filled stays, and is logged.
// Numbers have that decimal mark; only what players read has another one than a point (see FormatShown).
std::string FormatWith(std::string_view pattern, std::span<const TextArgument> arguments, char decimalMark = '.');
template<class... Args> std::string Format(std::string_view pattern, const Args&... arguments)
{
    if constexpr (sizeof...(Args) == 0) return FormatWith(pattern, {});
    else return FormatWith(pattern, std::initializer_list<TextArgument>{TextArgument(arguments)...});
}

// The number that a text holds, blanks around it aside; nothing when there is anything else or it is out of range.
std::optional<int> ParseInt(std::string_view text);
std::optional<int64_t> ParseLong(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);
std::optional<double> ParseDouble(std::string_view text);
// "True" and "False", in any case.
std::optional<bool> ParseBool(std::string_view text);

std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
// Without the blanks at both ends.
std::string_view Trim(std::string_view text);
// The parts between the separators, empty ones too; one part when there is no separator.
std::vector<std::string> Split(std::string_view text, char separator);
std::string Join(std::span<const std::string> parts, std::string_view separator);
// Every occurrence of `what` replaced.
std::string Replace(std::string_view text, std::string_view what, std::string_view with);

// The length that the game's rules speak of: letters beyond U+FFFF count twice.
int Utf16Length(std::string_view text);
// Takes the first letter off a text that isn't empty; U+FFFD for broken bytes.
char32_t TakeLetter(std::string_view& text);
void AppendLetter(std::string& to, char32_t letter);

}
