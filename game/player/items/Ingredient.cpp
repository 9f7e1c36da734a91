/*
 * Spells each ingredient as an amount with its name, in the order given; every Item pointer must
 * be set.
 */
#include "game/player/items/Ingredient.h"
#include "game/player/items/ItemAsset.h"
#include "game/ui/languages/Spelling.h"

namespace player {

std::vector<std::string> SpellEach(const std::vector<Ingredient>& things)
{
    std::vector<std::string> names;
    for (const Ingredient& thing : things)
        names.push_back(ui::SpellAmount(thing.Item->GetNameKey(), thing.Count));
    return names;
}

}
