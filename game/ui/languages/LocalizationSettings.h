#pragma once
#include "game/ui/languages/LanguageHelper.h"

namespace ui {

// The texts of one language, by key.
class LocalizationData
{
public:
    // Reads a language file: { "localizationList": [ { "key": "notify.ui.no_money", "value": "Not enough coins" }, … ] }.
    // Throws std::invalid_argument when an entry has no key, or a key is there twice.
    explicit LocalizationData(std::string_view file);

    // Empty when the language lacks the key.
    const std::string* Find(std::string_view key) const;
    // Every letter that occurs in the texts, once.
    std::string Letters() const;

private:
    struct Hash : std::hash<std::string_view> { using is_transparent = void; };
    std::unordered_map<std::string, std::string, Hash, std::equal_to<>> localizationList;
};

struct LocalizationSource
{
    bool Use = true;                                             // false: the game doesn't offer this language
    SystemLanguage lang = SystemLanguage::English;
    std::string langFile;                                        // the file with its texts, such as "texts/en.json"
};

// The languages that the game speaks.
class LocalizationSettings : public Asset
{
public:
    SystemLanguage defaultLang = SystemLanguage::English;
    std::vector<LocalizationSource> localizationItems;

    bool IsExist(SystemLanguage language) const { return Find(language) != nullptr; }
    // Reads the texts of a language. Throws std::out_of_range when the game doesn't speak it.
    std::shared_ptr<const LocalizationData> GetLocalization(SystemLanguage language) const;
    // In the order of localizationItems.
    std::vector<SystemLanguage> GetLanguagesList() const;

private:
    const LocalizationSource* Find(SystemLanguage language) const;
};

}
