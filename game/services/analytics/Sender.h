#pragma once
#include "engine/base/Text.h"
#include "game/Game.h"
#include "game/core/ParameterMap.h"
#include <span>

// The parts of which the events in AnalyticsHelper are made. An event is called with one argument for each part, in their order:
//     inline constexpr Sender build_place{"build_place", Text("item_id"), Text("from")};
//     build_place("wall", "button");
namespace services::telling {

// An event that is being put together.
struct Message
{
    std::string name;
    std::optional<core::ParameterMap> parameters;
    std::vector<std::string> around; // names of the maps around the parameters, the outermost first

    void Add(core::Parameter parameter);
    // Adds the parameters of another message before the parameter `name`.
    void AddBefore(std::string_view name, const Message& other);
    void Send();
};

// ---- parameters
// Takes numbers and members of enumerations, too.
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
// A parameter for each number: "slot_01", "slot_02", …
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
// A part that is put before the parameter `name`, although its argument comes later.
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
// Puts all parameters into a map. Its name is the pattern, with the argument in place of "{0}".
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

// An event with an empty map.
struct EmptySender
{
    const char* name;
    void operator()() const { Message{name, core::ParameterMap()}.Send(); }
};

// Two events that share a name in code, and differ in their arguments.
template<class First, class Second> struct Either : First, Second
{
    using First::operator(), Second::operator();
};
template<class First, class Second> Either(First, Second) -> Either<First, Second>;

}
