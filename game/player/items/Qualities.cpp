#include "game/player/items/Qualities.h"
#include "game/config/balance/Item.h"

namespace player {

std::string NameWithQuality(const config::BaseElementModel& thing)
{
    static constexpr const char* ranks[] = {"", "\u00A0II", "\u00A0III", "\u00A0IV"}; // never alone on a line
    auto* item = dynamic_cast<const config::BaseItemModel*>(&thing);
    return thing.getLocalizedName() + (item ? ranks[std::clamp(int(item->quality) - 1, 0, 3)] : "");
}

}
