/*
 * Fills the settings table while a Settings object is being constructed, turning each member of a
 * JSON object into a string, int, bool or float; the kind of the JSON value picks the type that
 * Get can later read.
 */
#include "game/core/settings/Settings.h"
#include "engine/base/Json.h"
#include "engine/storage/Files.h"

namespace core {

void Settings::LoadSettings()
{
    std::optional<Json> document = Json::Parse(ReadResource("Settings"));
    if (!document || document->Kind() != JsonKind::Object)
        throw std::runtime_error("the resource \"Settings\" is no JSON object");
    for (const Json::Member& member : document->Members())
    {
        auto add = [&](auto value) {
            // emplace doesn't replace an existing entry and returns false for it, so a repeated
            // name stops the loading.
            if (!_settings.emplace(member.name, std::move(value)).second)
                throw std::invalid_argument("the resource \"Settings\" holds \"" + member.name + "\" twice");
        };
        switch (member.value.Kind())
        {
        case JsonKind::Text: add(member.value.Text()); break;
        case JsonKind::Whole: add(int(member.value.Whole())); break;
        case JsonKind::Bool: add(member.value.Bool()); break;
        case JsonKind::Fraction: add(float(member.value.Fraction())); break;
        default: throw std::logic_error(Format("the resource \"Settings\" holds \"{0}\", a {1}", member.name, member.value.Kind()));
        }
    }
}

}
