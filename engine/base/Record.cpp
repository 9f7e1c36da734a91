#include "engine/base/Record.h"

namespace engine::detail {

void AddEnumNames(EnumTable& to, std::string_view spelling, int first, bool bits)
{
    // "… = {Rarity::Common, (Rarity)2, …}": what has no name is spelt as a number behind a type.
    size_t at = spelling.find("= {") + 3;
    for (int64_t value = first; at < spelling.size(); value++)
    {
        size_t end = spelling.find_first_of(",}", at);
        std::string_view name = spelling.substr(at, end - at);
        if (name[0] != '(') to.emplace_back(name.substr(name.rfind(':') + 1), bits ? 1 << value : int(value));
        if (spelling[end] == '}') break;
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
