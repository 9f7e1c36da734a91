#pragma once
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

// What a text can't say by itself, since it depends on numbers.
namespace ui {

// How long something takes, from a text with the places {0}, {1} … such as "format.timer.hh_mm": "1 min", not "00 h 01 min".
std::string SpellSpan(std::string_view key, std::initializer_list<int> numbers);
// The name of so many of a thing: "Logs" in place of "Log", and "Berry" in place of "Berries", where the name's key has a text ".several" or ".one"
// below it.
std::string SpellName(const std::string& nameKey, int amount);
// The same for the middle of a sentence: "logs", and "12 logs". German nouns keep their large letter, but not "leere Flasche".
std::string SpellInside(const std::string& nameKey, int amount);
std::string SpellAmount(const std::string& nameKey, int amount);
// "12 logs, 4 bones and level 6"
std::string SpellList(const std::vector<std::string>& parts);

}
