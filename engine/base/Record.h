#pragma once
#include <algorithm>
#include <array>
#include <cstdint>
#include <limits>
#include <optional>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <utility>
#include <vector>

// Names and values of the members of records and enumerations, for code that reads, writes or shows any of them. Nothing has to be listed:
//     struct Loot { std::string item; int count = 1; };
//     ForMembers(loot, [](std::string_view name, auto& member) { … });     // "item", then "count"
// A record is a struct with up to 64 members, without a base class, virtual functions or C arrays. Other classes list their fields:
//     class Lock : public Part { int code; … };
//     RECORD(Lock, code, name)                                              // right after the class; also with inherited fields
namespace engine {

// Whether the class lists its fields with RECORD.
template<class T> struct StoredFieldsOf {};
template<class T> concept Listed = requires { StoredFields(StoredFieldsOf<std::remove_const_t<T>>()); };
// Whether ForMembers knows the members of a class.
template<class T> concept Record = Listed<T> || (std::is_class_v<T> && std::is_aggregate_v<T>);

// Calls f(std::string_view name, auto& member) for each member, in declared order.
template<class T, class F> void ForMembers(T& record, F f);

// Names and values of an enumeration, ordered by value: for (auto [name, value] : EnumNames<Rarity>()).
// It finds the values -1…127 and all single bits. An enumeration with larger ones needs a function beside it:
//     constexpr int LargestValue(StageIDs) { return 500; }
template<class E> auto EnumNames();
// The name of the value; empty when it has none.
template<class E> std::string_view NameOf(E value);
// The value of that name, which must be written exactly so; nothing when there is none.
template<class E> std::optional<E> ParseEnum(std::string_view name);

// ---------------------------------------------------------------- how it is done
namespace detail {

struct Anything { template<class T> operator T() const; };
template<size_t> using AnythingFor = Anything;
template<class T, size_t... I> constexpr bool TakesValues(std::index_sequence<I...>) { return requires { T{AnythingFor<I>()...}; }; }
template<class T, int Enough = 0, int TooMany = 66> constexpr int MemberCount()
{
    constexpr int middle = (Enough + TooMany) / 2;
    if constexpr (TooMany - Enough == 1) return Enough;
    else if constexpr (TakesValues<T>(std::make_index_sequence<middle>())) return MemberCount<T, middle, TooMany>();
    else return MemberCount<T, Enough, middle>();
}

// The compiler writes the names of template arguments into __PRETTY_FUNCTION__. LastNames takes them out, without their scopes.
template<auto&... Members> constexpr std::string_view SpellMembers() { return __PRETTY_FUNCTION__; }
template<auto... Values> constexpr std::string_view SpellValues() { return __PRETTY_FUNCTION__; }
// GCC writes "… = {Outer::a, Outer::b}", clang "… = <outer.a, outer.b>".
template<size_t Count> constexpr std::array<std::string_view, Count> LastNames(std::string_view spelling)
{
    std::array<std::string_view, Count> names;
    size_t start = spelling.find("= ") + 3, count = 0;
    for (size_t at = start, depth = 0; count < Count; at++)
    {
        char c = spelling[at];
        if (depth == 0 && (c == ',' || c == '}' || c == '>')) names[count++] = spelling.substr(start, at - start);
        else if (c == '<' || c == '{' || c == '(') depth++;
        else if (c == '>' || c == '}' || c == ')') depth--;
        else if (c == ':' || c == '.' || c == ' ') start = at + 1;
    }
    return names;
}
template<size_t Count> constexpr std::array<std::string_view, Count> ListedNames(std::string_view list)
{
    std::array<std::string_view, Count> names;
    for (std::string_view& name : names)
    {
        size_t end = std::min(list.find_first_of(", "), list.size());
        name = list.substr(0, end);
        list.remove_prefix(std::min(list.find_first_not_of(", ", end), list.size()));
    }
    return names;
}

// Gives the addresses of a record's members without constructing one.
template<class T> union Room
{
    constexpr Room() : nothing() {}
    constexpr ~Room() {}
    char nothing;
    T value;
};
template<class T> constexpr Room<T> sample;
template<int Count> struct Members;
// One case for each number of members: ENGINE_EIGHTS_x names 8·x of them, ENGINE_ONES_y another y.
#define ENGINE_EIGHTS_0
#define ENGINE_EIGHTS_1 a1, a2, a3, a4, a5, a6, a7, a8,
#define ENGINE_EIGHTS_2 ENGINE_EIGHTS_1 b1, b2, b3, b4, b5, b6, b7, b8,
#define ENGINE_EIGHTS_3 ENGINE_EIGHTS_2 c1, c2, c3, c4, c5, c6, c7, c8,
#define ENGINE_EIGHTS_4 ENGINE_EIGHTS_3 d1, d2, d3, d4, d5, d6, d7, d8,
#define ENGINE_EIGHTS_5 ENGINE_EIGHTS_4 e1, e2, e3, e4, e5, e6, e7, e8,
#define ENGINE_EIGHTS_6 ENGINE_EIGHTS_5 f1, f2, f3, f4, f5, f6, f7, f8,
#define ENGINE_EIGHTS_7 ENGINE_EIGHTS_6 g1, g2, g3, g4, g5, g6, g7, g8,
#define ENGINE_ONES_1 z1
#define ENGINE_ONES_2 z1, z2
#define ENGINE_ONES_3 z1, z2, z3
#define ENGINE_ONES_4 z1, z2, z3, z4
#define ENGINE_ONES_5 z1, z2, z3, z4, z5
#define ENGINE_ONES_6 z1, z2, z3, z4, z5, z6
#define ENGINE_ONES_7 z1, z2, z3, z4, z5, z6, z7
#define ENGINE_ONES_8 z1, z2, z3, z4, z5, z6, z7, z8
#define ENGINE_MEMBERS(x, y)                                                                       \
    template<> struct Members<8 * x + y>                                                           \
    {                                                                                              \
        template<class T, class F> static constexpr auto Call(T& record, F f)                      \
        {                                                                                          \
            auto& [ENGINE_EIGHTS_##x ENGINE_ONES_##y] = record;                                    \
            return f(ENGINE_EIGHTS_##x ENGINE_ONES_##y);                                           \
        }                                                                                          \
    };
#define ENGINE_MEMBERS_ROW(x) ENGINE_MEMBERS(x, 1) ENGINE_MEMBERS(x, 2) ENGINE_MEMBERS(x, 3) ENGINE_MEMBERS(x, 4) \
                              ENGINE_MEMBERS(x, 5) ENGINE_MEMBERS(x, 6) ENGINE_MEMBERS(x, 7) ENGINE_MEMBERS(x, 8)
ENGINE_MEMBERS_ROW(0) ENGINE_MEMBERS_ROW(1) ENGINE_MEMBERS_ROW(2) ENGINE_MEMBERS_ROW(3)
ENGINE_MEMBERS_ROW(4) ENGINE_MEMBERS_ROW(5) ENGINE_MEMBERS_ROW(6) ENGINE_MEMBERS_ROW(7)
template<> struct Members<0> { template<class T, class F> static void Call(T&, F) {} };

template<class T> constexpr auto MemberNames()
{
    constexpr int count = MemberCount<T>();
    static_assert(count <= 64, "a record has at most 64 members; split it, or list them with RECORD");
    if constexpr (count == 0) return std::array<std::string_view, 0>();
    else
    {
        constexpr auto addresses = Members<count>::Call(sample<T>.value, [](auto&... member) { return std::tuple(&member...); });
        return [&]<size_t... I>(std::index_sequence<I...>) { return LastNames<count>(SpellMembers<*std::get<I>(addresses)...>()); }(std::make_index_sequence<count>());
    }
}
template<class T> constexpr auto memberNames = MemberNames<T>();

template<class Fields> struct Stored { std::array<std::string_view, std::tuple_size_v<Fields>> names; Fields fields; };
template<class N, class Fields> Stored(N, Fields) -> Stored<Fields>;

}

template<class T, class F> void ForMembers(T& record, F f)
{
    using R = std::remove_const_t<T>;
    if constexpr (Listed<R>)
    {
        static constexpr auto stored = StoredFields(StoredFieldsOf<R>());
        std::apply([&](auto... field) { size_t i = 0; (f(stored.names[i++], record.*field), ...); }, stored.fields);
    }
    else
    {
        static_assert(std::is_aggregate_v<R>, "RECORD(Class, fields…) says what this class stores");
        constexpr const auto& names = detail::memberNames<R>;
        detail::Members<int(names.size())>::Call(record, [&](auto&... member) { size_t i = 0; (f(names[i++], member), ...); });
    }
}

namespace detail {

using EnumTable = std::vector<std::pair<std::string_view, int>>;
// Adds the names in what SpellValues gave for first, first + 1, …, or for the single bits from 1 << first on.
void AddEnumNames(EnumTable& to, std::string_view spelling, int first, bool bits);
std::string_view FindName(const EnumTable& names, int value);
std::optional<int> FindValue(const EnumTable& names, std::string_view name);

template<class E, int First, size_t... I> constexpr std::string_view SpellRange(std::index_sequence<I...>) { return SpellValues<E(First + int(I))...>(); }
template<class E, int First, size_t... I> constexpr std::string_view SpellBits(std::index_sequence<I...>) { return SpellValues<E(1 << (First + int(I)))...>(); }
template<class E> constexpr int LastValue()
{
    if constexpr (requires { LargestValue(E()); }) return LargestValue(E());
    else return std::is_same_v<std::underlying_type_t<E>, uint8_t> ? 255 : 127;
}
template<class E> const EnumTable& EnumTableOf()
{
    static const EnumTable table = [] {
        using Number = std::underlying_type_t<E>;
        constexpr int first = std::is_signed_v<Number> ? -1 : 0, last = LastValue<E>(), bits = std::min(std::numeric_limits<Number>::digits, 31);
        EnumTable names;
        AddEnumNames(names, SpellRange<E, first>(std::make_index_sequence<last - first + 1>()), first, false);
        if constexpr (last == 127 && bits > 7) AddEnumNames(names, SpellBits<E, 7>(std::make_index_sequence<bits - 7>()), 7, true);
        return names;
    }();
    return table;
}

// Gives the entries of an EnumTable as values of type E.
template<class E> class EnumList
{
public:
    struct Iterator
    {
        const std::pair<std::string_view, int>* at;
        std::pair<std::string_view, E> operator*() const { return {at->first, E(at->second)}; }
        Iterator& operator++() { ++at; return *this; }
        bool operator==(const Iterator&) const = default;
    };
    explicit EnumList(const EnumTable& names) : names(&names) {}
    Iterator begin() const { return {names->data()}; }
    Iterator end() const { return {names->data() + names->size()}; }
    size_t size() const { return names->size(); }
    std::pair<std::string_view, E> operator[](size_t index) const { return *Iterator{names->data() + index}; }

private:
    const EnumTable* names;
};

}

template<class E> auto EnumNames() { return detail::EnumList<E>(detail::EnumTableOf<E>()); }
template<class E> std::string_view NameOf(E value) { return detail::FindName(detail::EnumTableOf<E>(), int(value)); }
template<class E> std::optional<E> ParseEnum(std::string_view name)
{
    std::optional<int> value = detail::FindValue(detail::EnumTableOf<E>(), name);
    return value ? std::optional(E(*value)) : std::nullopt;
}

// The addresses of a class's members: ENGINE_EACH(C, a, b) is &C::a, &C::b.
#define ENGINE_PARENS ()
#define ENGINE_X3(...) ENGINE_X2(ENGINE_X2(ENGINE_X2(ENGINE_X2(__VA_ARGS__))))
#define ENGINE_X2(...) ENGINE_X1(ENGINE_X1(ENGINE_X1(ENGINE_X1(__VA_ARGS__))))
#define ENGINE_X1(...) ENGINE_X0(ENGINE_X0(ENGINE_X0(ENGINE_X0(__VA_ARGS__))))
#define ENGINE_X0(...) __VA_ARGS__
#define ENGINE_EACH(C, ...) __VA_OPT__(ENGINE_X3(ENGINE_EACH1(C, __VA_ARGS__)))
#define ENGINE_EACH1(C, field, ...) &C::field __VA_OPT__(, ENGINE_EACH2 ENGINE_PARENS(C, __VA_ARGS__))
#define ENGINE_EACH2() ENGINE_EACH1

#define ENGINE_JOIN(a, b) ENGINE_JOIN1(a, b)
#define ENGINE_JOIN1(a, b) a##b
// Lists the fields of a class for ForMembers, in this order. They may be private, since an explicit instantiation may name private members.
#define RECORD(Class, ...) ENGINE_RECORD(ENGINE_JOIN(StoredFields, __COUNTER__), Class, __VA_ARGS__)
#define ENGINE_RECORD(Holder, Class, ...)                                                                       \
    constexpr auto StoredFields(engine::StoredFieldsOf<Class>);                                                 \
    template<auto... Fields> struct Holder                                                                      \
    {                                                                                                           \
        friend constexpr auto StoredFields(engine::StoredFieldsOf<Class>)                                       \
        {                                                                                                       \
            return engine::detail::Stored{engine::detail::ListedNames<sizeof...(Fields)>(#__VA_ARGS__), std::tuple(Fields...)}; \
        }                                                                                                       \
    };                                                                                                          \
    template struct Holder<ENGINE_EACH(Class, __VA_ARGS__)>;

}
