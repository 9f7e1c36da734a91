/*
 * Adds the quality to the localized name of an item as a Roman number.
 */
#include "game/player/items/Qualities.h"
#include "game/config/balance/Item.h"
#include "game/ui/languages/Spelling.h"

namespace player {

static std::string WithQuality(const std::string& name, const config::BaseElementModel& thing)
{
    static constexpr const char* Ranks[] = {"", "\u00A0II", "\u00A0III", "\u00A0IV", "\u00A0V"}; // no-break spaces, so that the number isn't alone on a line
    auto* item = dynamic_cast<const config::BaseItemModel*>(&thing);
    // Quality 3 picks index 2, III; the clamp turns 0 into 1 and 9 into 5, and things that are no
    // items count as 1, without a number.
    return name + Ranks[std::clamp(item ? int(item->quality) : 1, 1, int(std::size(Ranks))) - 1];
}
std::string NameWithQuality(const config::BaseElementModel& thing) { return WithQuality(thing.getLocalizedName(), thing); }
std::string NameWithQuality(const config::BaseElementModel& thing, int amount) { return WithQuality(ui::SpellName(thing.getNameKey(), amount), thing); }

}
