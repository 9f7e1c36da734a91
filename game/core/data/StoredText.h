#pragma once
#include "game/Game.h"

// One rule for all that was stored as a text, whoever keeps it: a value that can't be read is as good as none, and nothing ends over it.
namespace core {

// What the text says. Whole numbers and yes or no read each other's forms, a fraction loses its end, and what is beyond the kind's range is brought
// back into it. Nothing for what says no such thing, and for a fraction that isn't finite.
template<class T> std::optional<T> ReadStored(std::string_view text);
template<> std::optional<int> ReadStored(std::string_view text);
template<> std::optional<int64_t> ReadStored(std::string_view text);
template<> std::optional<float> ReadStored(std::string_view text);
template<> std::optional<bool> ReadStored(std::string_view text);      // of the whole numbers only 1 is true

// Says in the log that the value of that name counts as absent.
void LogUnreadable(std::string_view name, std::string_view text, std::string_view kind);

// The same with a name, for when it can't be read.
template<class T> T ReadStored(std::string_view name, std::string_view text, T defaultValue)
{
    std::optional<T> value = ReadStored<T>(text);
    if (!value)
        LogUnreadable(name, text, TypeName<T>());
    return value.value_or(defaultValue);
}

}
