/*
 * Fills the name table of an enumeration from the compiler's spelling of its values, and searches
 * that table from the front, so the first match wins.
 */
#include "engine/base/Record.h"

namespace engine::detail {

void AddEnumNames(EnumTable& to, std::string_view spelling, int first, bool bits)
{
    // "… = {Rarity::Common, (Rarity)2, …}", or in "<…>" with clang. Values without a name are written as a number after the type.
    size_t at = spelling.find("= ") + 3, last = spelling[at - 1] == '{' ? spelling.find('}') : spelling.rfind('>');
    // Counts nameless entries too, which keeps names and values in step.
    for (int64_t value = first; at < last; value++)
    {
        size_t end = std::min(spelling.find(',', at), last);
        std::string_view name = spelling.substr(at, end - at), number = name.substr(name.rfind(')') + 1);
        // "(Rarity)2" leaves "2" and is skipped; "(anonymous namespace)::Common" leaves "::Common"
        // and is named.
        bool isNamed = number.size() == name.size() || number[0] == ':';
        if (isNamed) to.emplace_back(name.substr(name.rfind(':') + 1), bits ? 1 << value : int(value));
        at = end + 2;
    }
}
std::string_view FindName(const EnumTable& names, int value)
{
    for (auto& [name, known] : names)
        if (known == value) return name;
    return {};
}
std::optional<int> FindValue(const EnumTable& names, std::string_view name)
{
    for (auto& [known, value] : names)
        if (known == name) return value;
    return {};
}

}
