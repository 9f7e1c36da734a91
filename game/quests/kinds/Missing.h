#pragma once
#include "game/player/items/Ingredient.h"

namespace player { class BunkerManager; }

// What tasks say is still missing.
namespace quests {

struct ICollectable;

// "12 logs"
std::vector<std::string> SpellEach(const std::vector<player::Ingredient>& things);
// With a line about where the rarest of them comes from, when there are any.
std::string SpellMissing(const std::vector<player::Ingredient>& things);
std::string LineAbout(const std::vector<player::Ingredient>& things);
// What an order has neither got nor would get at home, from the player's bags and boxes.
std::vector<player::Ingredient> MissingFor(const ICollectable& order);
// What the lift wants before its next night.
const ICollectable& OrderOf(const player::BunkerManager& lift);

}
