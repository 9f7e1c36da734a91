#pragma once
#include "engine/base/Text.h"
#include "game/Game.h"
#include "game/core/ParameterMap.h"
#include <span>

// What the rows of AnalyticsHelper are made of. A row is called with one argument for each of its parts, in their order:
//     inline constexpr Sender build_place{"build_place", Text("item_id"), Text("from")};
//     build_place("wall", "button");
namespace services::telling {

// An event on its way.
struct Message
{
    std::string name;
    std::optional<core::ParameterMap> parameters;
    std::vector<std::string> around; // names of the maps that the parameters stand in, the outermost first

    void Add(core::Parameter parameter);
    // Those of another message, before one that is known already.
    void AddBefore(std::string_view name, const Message& other);
    void Send();
};

// ---- parameters
// Numbers and members of enumerations may be given, too.
struct Text
{
    using Argument = const TextArgument&;
    const char* name;
    void AddTo(Message& to, Argument value) const { to.Add({name, ToText(value)}); }
};
struct Int
{
    using Argument = int;
    const char* name;
    void AddTo(Message& to, Argument value) const { to.Add({name, value}); }
};
struct Bool
{
    using Argument = bool;
    const char* name;
    void AddTo(Message& to, Argument value) const { to.Add({name, value}); }
};
struct Float
{
    using Argument = float;
    const char* name;
    void AddTo(Message& to, Argument value) const { to.Add({name, value}); }
};
struct Details
{
    using Argument = const core::ParameterMap&;
    const char* name;
    void AddTo(Message& to, Argument value) const { to.Add({name, value}); }
};
// One of two texts.
struct Choice
{
    using Argument = bool;
    const char* name;
    const char* yes;
    const char* no;
    void AddTo(Message& to, Argument value) const { to.Add({name, value ? yes : no}); }
};
// One for each number: "slot_01", "slot_02", …
struct Each
{
    using Argument = std::span<const int>;
    const char* pattern;
    void AddTo(Message& to, Argument values) const;
};
// The argument is the parameter's name; its value is always the same, or nothing.
struct Key
{
    using Argument = std::string_view;
    const char* value = nullptr;
    void AddTo(Message& to, Argument name) const { to.Add(value ? core::Parameter(name, value) : core::Parameter(name)); }
};
// A part that is told before that parameter, although it comes later among the arguments.
template<class Part> struct Before
{
    using Argument = typename Part::Argument;
    const char* name;
    Part part;
    void AddTo(Message& to, Argument value) const
    {
        Message alone;
        part.AddTo(alone, value);
        to.AddBefore(name, alone);
    }
};
template<class Part> Before(const char*, Part) -> Before<Part>;

// ---- other parts
// Fills the "{0}" in the event's name.
struct InName
{
    using Argument = const TextArgument&;
    void AddTo(Message& to, Argument value) const { to.name = Format(to.name, value); }
};
// All parameters stand in a map of that name, whose "{0}" is filled.
struct Within
{
    using Argument = const TextArgument&;
    const char* pattern;
    void AddTo(Message& to, Argument value) const { to.around.push_back(Format(pattern, value)); }
};

template<class... Parts> class Sender
{
public:
    constexpr Sender(const char* name, Parts... parts) : name(name), parts(parts...) {}

    void operator()(typename Parts::Argument... arguments) const
    {
        Message message{name};
        std::apply([&](const Parts&... part) { (part.AddTo(message, arguments), ...); }, parts);
        message.Send();
    }

private:
    const char* name;
    std::tuple<Parts...> parts;
};

// Tells an empty map.
struct EmptySender
{
    const char* name;
    void operator()() const { Message{name, core::ParameterMap()}.Send(); }
};

// Two rows that share a name and differ in their arguments.
template<class First, class Second> struct Either : First, Second
{
    using First::operator(), Second::operator();
};
template<class First, class Second> Either(First, Second) -> Either<First, Second>;

}
