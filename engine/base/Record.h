#pragma once
#include <array>
#include <string>
#include <string_view>
#include <utility>
#include <vector>
namespace engine {
template<class T> struct Sample { static const T value; };
struct Anything { template<class T> operator T() const; };
template<class T, class... A> constexpr size_t MemberCount()
{
    if constexpr (requires { T{A{}..., Anything{}}; }) return MemberCount<T, A..., Anything>();
    else return sizeof...(A);
}
template<auto P> constexpr std::string_view MemberName()
{
    std::string_view s = __PRETTY_FUNCTION__;
    s = s.substr(0, s.find(')', s.find("P = ")));
    return s.substr(s.rfind(':') + 1);
}
template<class T, class F> void ForMembers(T& t, F f)
{
    constexpr size_t n = MemberCount<std::remove_const_t<T>>();
    using S = Sample<std::remove_const_t<T>>;
    static_assert(n > 0 && n <= 4, "the prototype knows records of up to four members");
    if constexpr (n == 1) { auto& [a] = t; constexpr auto N = [] { auto& [a] = S::value; return std::array{MemberName<&a>()}; }(); f(N[0], a); }
    if constexpr (n == 2) { auto& [a, b] = t; constexpr auto N = [] { auto& [a, b] = S::value; return std::array{MemberName<&a>(), MemberName<&b>()}; }(); f(N[0], a); f(N[1], b); }
    if constexpr (n == 3) { auto& [a, b, c] = t; constexpr auto N = [] { auto& [a, b, c] = S::value; return std::array{MemberName<&a>(), MemberName<&b>(), MemberName<&c>()}; }(); f(N[0], a); f(N[1], b); f(N[2], c); }
    if constexpr (n == 4) { auto& [a, b, c, d] = t; constexpr auto N = [] { auto& [a, b, c, d] = S::value; return std::array{MemberName<&a>(), MemberName<&b>(), MemberName<&c>(), MemberName<&d>()}; }(); f(N[0], a); f(N[1], b); f(N[2], c); f(N[3], d); }
}
template<class E, E... V> constexpr std::string_view EnumText() { return __PRETTY_FUNCTION__; }
template<class E> const std::vector<std::pair<std::string_view, E>>& EnumNames()
{
    static const auto names = []<size_t... I>(std::index_sequence<I...>) { 
        std::vector<std::pair<std::string_view, E>> names;
        std::string_view text = EnumText<E, static_cast<E>(I)...>();
        text = text.substr(text.find('{') + 1); text = text.substr(0, text.find('}'));
        for (int value = 0; !text.empty(); value++) {
            size_t end = std::min(text.find(','), text.size()); auto name = text.substr(0, end); text.remove_prefix(std::min(end + 2, text.size()));
            if (name[0] != '(') names.push_back({name.substr(name.rfind(':') + 1), E(value)});
        }
        return names; }(std::make_index_sequence<64>());
    return names;
}
}
