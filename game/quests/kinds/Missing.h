#pragma once
#include "game/player/items/Ingredient.h"

namespace player { class BunkerManager; }

// What tasks say is still missing.
namespace quests {

struct ICollectable;

// "12 logs"
std::vector<std::string> SpellEach(const std::vector<player::Ingredient>& things);
// With that line.
std::string SpellMissing(const std::vector<player::Ingredient>& things);
// Which of them lies at a bench, or else where the rarest of them comes from; empty when there are none.
std::string LineAbout(const std::vector<player::Ingredient>& things);
// Whether one of them lies ready at a bench.
bool IsAnyMade(const std::vector<player::Ingredient>& things);
// What an order has neither got nor would get at home, from the player's bags and boxes.
std::vector<player::Ingredient> MissingFor(const ICollectable& order);
// What the lift wants before its next night.
const ICollectable& OrderOf(const player::BunkerManager& lift);

}
