#pragma once
#include "game/Game.h"

// How stored texts become values, whoever has stored them. A value that can't be read counts as absent; it is never an error.
namespace core {

// Reads a value from its text. Whole numbers and booleans read each other's forms, a fraction is cut to a whole number where one is wanted, and numbers out of
// the type's range become its limit. Returns nothing for any other text, and for fractions that aren't finite.
template<class T> std::optional<T> ReadStored(std::string_view text);
template<> std::optional<int> ReadStored(std::string_view text);
template<> std::optional<int64_t> ReadStored(std::string_view text);
template<> std::optional<float> ReadStored(std::string_view text);
template<> std::optional<bool> ReadStored(std::string_view text);      // true, or a number that is 1

// Logs that the stored value `name` counts as absent.
void LogUnreadable(std::string_view name, std::string_view text, std::string_view kind);

// Reads a value from its text; logs and returns the default when that can't be read.
template<class T> T ReadStored(std::string_view name, std::string_view text, T defaultValue)
{
    std::optional<T> value = ReadStored<T>(text);
    if (!value)
        LogUnreadable(name, text, TypeName<T>());
    return value.value_or(defaultValue);
}

}
