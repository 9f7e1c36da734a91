#pragma once
#include "engine/base/Guid.h"
#include "engine/base/Text.h"
#include "game/Game.h"

namespace core {

// An SQL statement with places for values, which is parsed only once:
//     FastFormat deleteRecord("DELETE FROM 'Player' WHERE Key = '{0}';");
//     save.ExecuteCommand(deleteRecord.ToString(key));
// Quotes in a value are doubled, so that it can't end the text in which it stands. A place without quotes around it must only get whole numbers.
class FastFormat
{
public:
    explicit FastFormat(std::string_view formatString);
    template<class... T> std::string ToString(const T&... args) const
    {
        return Fill(std::initializer_list<Argument>{Argument(args)...});
    }

private:
    // Texts, whole numbers, Guids, and enumerations, which are written by name. Pass fractions as texts.
    class Argument
    {
    public:
        Argument(std::string_view value) : text(value) {}
        Argument(const std::string& value) : text(value) {}
        Argument(const char* value) : text(value) {}
        Argument(std::nullptr_t) {}
        Argument(const Guid& value) : made(value.ToText()), text(made) {}
        template<class T> requires std::is_integral_v<T> Argument(T value) : made(ToText(value)), text(made) {}
        template<class T> requires std::is_enum_v<T> Argument(T value) : text(NameOf(value)) {}
        Argument(const Argument&) = delete;
        std::string_view Text() const { return text; }
    private:
        std::string made;
        std::string_view text;
    };
    // A piece of the statement, and the index of the argument that follows it; −1 after the last piece.
    struct Token { std::string text; int id; };

    std::string Fill(std::span<const Argument> args) const;

    std::vector<Token> _tokens;
};

}
