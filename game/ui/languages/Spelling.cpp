/*
 * Builds the parts of sentences that depend on an amount or a duration, from texts that
 * Localization::Get supplies. SpellAmount builds on SpellInside, and that on SpellName.
 */
#include "game/ui/languages/Spelling.h"
#include "engine/base/Text.h"
#include "game/ui/languages/Localization.h"

namespace ui {

std::string SpellSpan(std::string_view key, std::initializer_list<int> numbers)
{
    std::vector<std::string> digits;
    for (int number : numbers)
        digits.push_back(Format("{0:D2}", number));
    std::string span = FormatWith(Localization::Get(key), std::vector<TextArgument>(digits.begin(), digits.end()));
    // "00 h 01 min" is cut to "01 min", and the last line makes it "1 min". "00 h 00 min" stops at
    // "00 min", where no further digit follows, and ends as "0 min".
    for (size_t next; span.starts_with("00") && (next = span.find_first_of("0123456789", 2)) != span.npos;)
        span.erase(0, next);
    return span.starts_with('0') ? span.substr(1) : span;
}
std::string SpellName(const std::string& nameKey, int amount)
{
    std::string name = Localization::Get(nameKey + (amount == 1 ? ".one" : ".several"));
    return name.starts_with('[') ? Localization::Get(nameKey) : name;                        // Get gives a missing text in brackets
}
std::string SpellInside(const std::string& nameKey, int amount)
{
    std::string name = SpellName(nameKey, amount);
    // Without a space, find gives npos, and adding 1 wraps to 0. That marks a single word.
    const size_t next = name.find(' ') + 1;
    const bool isGerman = Localization::Controller() && Localization::Controller()->GetActual() == SystemLanguage::German;
    const bool beginsWithNoun = next == 0 || std::islower(static_cast<unsigned char>(name[next])); // "Flasche" and "Flasche mit Wasser", but not "Leere Flasche"
    if (!isGerman || !beginsWithNoun)
        name[0] = char(std::tolower(static_cast<unsigned char>(name[0])));
    return name;
}
std::string SpellAmount(const std::string& nameKey, int amount) { return Format("{0} {1}", amount, SpellInside(nameKey, amount)); }
std::string SpellList(const std::vector<std::string>& parts)
{
    std::string list;
    // Three parts: the second is joined with a comma, the third with the language's own text for
    // the last place. A single part stays as it is.
    for (size_t i = 0; i < parts.size(); i++)
        list = i == 0 ? parts[i] : Format(i + 1 < parts.size() ? "{0}, {1}" : Localization::Get("format.list.last"), list, parts[i]);
    return list;
}

}
