#pragma once
#include "engine/base/Text.h"
#include "game/Game.h"

namespace core {

// The debug log, which is written only while DebugSettings::LogsEnabled is on.
//     D::Warning("no loot in", container);    D::ErrorFormat("{0} of {1} failed", done, all);    D::Format("{0} is lost", name).Bold().Red().Warning();
class D
{
public:
    // A message that can be marked as bold, coloured and so on, for logs that show it.
    class LogPrettifier
    {
    public:
        explicit LogPrettifier(std::string text) : text(std::move(text)) {}
        LogPrettifier& Bold() { return Wrap("b", "b"); }
        LogPrettifier& Italic() { return Wrap("i", "i"); }
        LogPrettifier& Color(const std::string& color) { return Wrap("color=" + color, "color"); }
        LogPrettifier& Red() { return Color("red"); }
        LogPrettifier& Yellow() { return Color("yellow"); }
        LogPrettifier& Blue() { return Color("blue"); }
        LogPrettifier& Green() { return Color("green"); }
        LogPrettifier& Size(int size) { return Wrap("size=" + ToText(size), "size"); }
        const std::string& ToString() const { return text; }
        void Warning() const { Write(LogLevel::Warning, text); }
        void Error() const { Write(LogLevel::Error, text); }

    private:
        LogPrettifier& Wrap(const std::string& tag, const std::string& end)
        {
            text = "<" + tag + ">" + text + "</" + end + ">";
            return *this;
        }
        std::string text;
    };

    // Joins all values, each followed by a blank. Null pointers become "Null".
    template<class... T> static LogPrettifier Plain(const T&... args) { return LogPrettifier(((TextOf(args) + " ") + ... + std::string())); }
    // Puts the values into the pattern. When their number doesn't match its places, pattern and values are joined instead.
    template<class... T> static LogPrettifier Format(std::string_view pattern, const T&... args)
    {
        return BracketCount(pattern) == int(sizeof...(T)) ? LogPrettifier(engine::Format(pattern, TextOf(args)...)) : Plain(pattern, args...);
    }
    template<class... T> static void Warning(const T&... args) { Plain(args...).Warning(); }
    template<class... T> static void Error(const T&... args) { Plain(args...).Error(); }
    template<class... T> static void WarningFormat(std::string_view pattern, const T&... args) { Format(pattern, args...).Warning(); }
    template<class... T> static void ErrorFormat(std::string_view pattern, const T&... args) { Format(pattern, args...).Error(); }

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
