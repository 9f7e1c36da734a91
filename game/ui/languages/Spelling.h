#pragma once
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

// Parts of sentences that depend on numbers.
namespace ui {

// Spells a duration with a text that has the places {0}, {1} …, such as "format.timer.hh_mm". Leaves out leading zeros: "1 min", not "00 h 01 min".
std::string SpellSpan(std::string_view key, std::initializer_list<int> numbers);
// The name of an item for this amount: "Logs" for several of "Log", "Berry" for one of "Berries". That needs a text with the key nameKey + ".several" or
// nameKey + ".one"; without one the name stays as it is.
std::string SpellName(const std::string& nameKey, int amount);
// SpellName for the middle of a sentence, in small letters: "logs". German nouns keep their capital letter, but "Leere Flasche" becomes "leere Flasche".
std::string SpellInside(const std::string& nameKey, int amount);
std::string SpellAmount(const std::string& nameKey, int amount);
// "12 logs, 4 bones and level 6"
std::string SpellList(const std::vector<std::string>& parts);

}
