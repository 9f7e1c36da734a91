#pragma once
#include "engine/base/Record.h"
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// Texts are UTF-8. Nothing here depends on the language of the device.
namespace engine {

// A value that Format and ToText can write: a text, a number, a bool (as "True" or "False"), or an enumeration (as its name).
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

    // `form` is for numbers: "d2" (at least two digits), "f1" (one decimal), "X6" (at least six hexadecimal digits), "0.0#" (one or two decimals).
    void AppendTo(std::string& to, std::string_view form = {}) const;
    bool IsFraction() const { return kind == Kind::Float || kind == Kind::Double; }

private:
    enum class Kind { Text, Whole, Unsigned, Float, Double } kind;
    union { std::string_view text; int64_t whole; float single; double fraction; };
};
std::string ToText(const TextArgument& value);

// Replaces "{0}", "{1:d2}", "{2:0.00}" in the pattern by the arguments, the second part being the form; "{{" gives a brace. A placeholder without an argument
// stays as it is, with a warning in the log. Only texts for players have another decimal mark than a point (see FormatShown).
std::string FormatWith(std::string_view pattern, std::span<const TextArgument> arguments, char decimalMark = '.');
template<class... Args> std::string Format(std::string_view pattern, const Args&... arguments)
{
    if constexpr (sizeof...(Args) == 0) return FormatWith(pattern, {});
    else return FormatWith(pattern, std::initializer_list<TextArgument>{TextArgument(arguments)...});
}

// The number in the text, which may have blanks around it. Nothing when there is anything else in it, or the number is out of range.
std::optional<int> ParseInt(std::string_view text);
std::optional<int64_t> ParseLong(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);
std::optional<double> ParseDouble(std::string_view text);
// "True" and "False", in any case.
std::optional<bool> ParseBool(std::string_view text);

std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
// The text without the blanks at both ends.
std::string_view Trim(std::string_view text);
// The parts between the separators, also empty ones. Without a separator, the whole text is the only part.
std::vector<std::string> Split(std::string_view text, char separator);
std::string Join(std::span<const std::string> parts, std::string_view separator);
// Replaces every `what`.
std::string Replace(std::string_view text, std::string_view what, std::string_view with);

// The length in UTF-16, in which limits for texts are given: letters above U+FFFF count twice.
int Utf16Length(std::string_view text);
// Removes the first letter from the text, which must not be empty, and returns it; U+FFFD when its bytes are no UTF-8.
char32_t TakeLetter(std::string_view& text);
void AppendLetter(std::string& to, char32_t letter);

}
