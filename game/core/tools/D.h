#pragma once
#include "engine/base/Text.h"
#include "game/Game.h"

namespace core {

// The debug log: written only while a developer has switched logs on.
//     D::Warning("no loot in", container);    D::ErrorFormat("{0} of {1} failed", done, all);
class D
{
public:
    template<class... T> static void Warning(const T&... args) { Write(LogLevel::Warning, Plain(args...)); }
    template<class... T> static void Error(const T&... args) { Write(LogLevel::Error, Plain(args...)); }
    // Where places and values don't match, everything is written one after another.
    template<class... T> static void WarningFormat(std::string_view pattern, const T&... args) { Write(LogLevel::Warning, Format(pattern, args...)); }
    template<class... T> static void ErrorFormat(std::string_view pattern, const T&... args) { Write(LogLevel::Error, Format(pattern, args...)); }

    // Each value and a blank; "Null" for none.
    template<class... T> static std::string Plain(const T&... args) { return ((TextOf(args) + " ") + ... + std::string()); }
    template<class... T> static std::string Format(std::string_view pattern, const T&... args)
    {
        return BracketCount(pattern) == int(sizeof...(T)) ? engine::Format(pattern, TextOf(args)...) : Plain(pattern, args...);
    }

private:
    template<class T> static std::string TextOf(const T& value)
    {
        if constexpr (std::is_null_pointer_v<T>)
            return "Null";
        else if constexpr (std::is_pointer_v<T>)
            return value ? ToText(value) : "Null";
        else
            return ToText(value);
    }
    static int BracketCount(std::string_view pattern);
    static void Write(LogLevel level, std::string_view text);
};

}
