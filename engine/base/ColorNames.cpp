/*
 * Keeps one table of named colours for the whole program, and asks it before ParseColor, so that a
 * name given here can also replace a built-in one such as "red".
 */
#include "engine/base/ColorNames.h"
#include "engine/base/Log.h"

namespace engine {

static std::map<std::string, Color, std::less<>> names;

void NameColor(std::string_view name, Color color) { names.insert_or_assign(std::string(name), color); }
std::optional<Color> FindColor(std::string_view text)
{
    auto found = names.find(text);
    return found == names.end() ? ParseColor(text) : found->second;
}
Color ColorOf(std::string_view name)
{
    std::optional<Color> color = FindColor(name);
    if (!color) LogError("there is no colour \"" + std::string(name) + "\"");
    return color.value_or(Color{});
}

}
