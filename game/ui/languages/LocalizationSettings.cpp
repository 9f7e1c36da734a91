/*
 * Reads the language files and decides which languages the game offers. LocalizationSettings picks
 * a source from localizationItems, and LocalizationData parses its file into a map from key to
 * text. Broken files are reported by exceptions instead of being loaded in part.
 */
#include "game/ui/languages/LocalizationSettings.h"
#include "engine/base/Json.h"
#include "engine/storage/Files.h"
#include <set>

namespace ui {

ASSET(LocalizationSettings, defaultLang, localizationItems)

LocalizationData::LocalizationData(std::string_view file)
{
    std::optional<Json> document = Json::Parse(file);
    // Text that can't be parsed and a document without the list end in the same error.
    if (!document || document->operator[]("localizationList").Kind() != JsonKind::List)
        throw std::invalid_argument("it holds no \"localizationList\"");
    for (const Json& entry : (*document)["localizationList"].Items())
    {
        const Json& key = entry["key"];
        if (key.Kind() != JsonKind::Text)
            throw std::invalid_argument("an entry has no \"key\": " + entry.ToText());
        // emplace keeps an existing entry and gives false in second, which is how a repeated key
        // is noticed.
        if (!localizationList.emplace(key.Text(), entry["value"].Text()).second)
            throw std::invalid_argument("\"" + key.Text() + "\" stands there twice");
    }
}
const std::string* LocalizationData::Find(std::string_view key) const
{
    auto found = localizationList.find(key);
    return found == localizationList.end() ? nullptr : &found->second;
}
std::string LocalizationData::Letters() const
{
    // The set drops repeated letters and sorts the rest by code point: "Abba" gives "Aab".
    std::set<char32_t> letters;
    for (const auto& [key, value] : localizationList)
        for (std::string_view rest = value; !rest.empty();)
            letters.insert(TakeLetter(rest));
    std::string text;
    for (char32_t letter : letters)
        AppendLetter(text, letter);
    return text;
}

const LocalizationSource* LocalizationSettings::Find(SystemLanguage language) const
{
    // Skips sources that are switched off, so IsExist and GetLocalization treat them as missing.
    // Of two active sources for one language, the first wins.
    for (const LocalizationSource& source : localizationItems)
        if (source.Use && source.lang == language)
            return &source;
    return nullptr;
}
std::shared_ptr<const LocalizationData> LocalizationSettings::GetLocalization(SystemLanguage language) const
{
    const LocalizationSource* source = Find(language);
    if (!source)
        throw std::out_of_range("File from language " + std::string(NameOf(language)) + " is not exist");
    // Each call reads and parses the file again. The file's name is put before a parse error,
    // since LocalizationData doesn't know it.
    try { return std::make_shared<LocalizationData>(ReadShippedFile(source->langFile)); }
    catch (const std::invalid_argument& error) { throw std::invalid_argument(source->langFile + ": " + error.what()); }
}
std::vector<SystemLanguage> LocalizationSettings::GetLanguagesList() const
{
    std::vector<SystemLanguage> list;
    for (const LocalizationSource& source : localizationItems)
        if (source.Use)
            list.push_back(source.lang);
    return list;
}

}
