#pragma once
#include "game/ui/languages/LanguageHelper.h"

namespace ui {

// The texts of one language, by key.
class LocalizationData
{
public:
    // Reads a language file: { "localizationList": [ { "key": "notify.ui.no_money", "value": "Not enough coins" }, … ] }.
    // Throws what is wrong with it, such as an entry without a key or a key that stands there twice.
    explicit LocalizationData(std::string_view file);

    // None when the language lacks it.
    const std::string* Find(std::string_view key) const;
    // Each letter that any text needs, once.
    std::string Letters() const;

private:
    struct Hash : std::hash<std::string_view> { using is_transparent = void; };
    std::unordered_map<std::string, std::string, Hash, std::equal_to<>> localizationList;
};

struct LocalizationSource
{
    bool Use = true;                                             // off: the game doesn't offer it
    SystemLanguage lang = SystemLanguage::English;
    std::string langFile;                                        // "texts/en.json"
};

// Which languages the game speaks.
class LocalizationSettings : public Asset
{
public:
    SystemLanguage defaultLang = SystemLanguage::English;
    std::vector<LocalizationSource> localizationItems;

    bool IsExist(SystemLanguage language) const { return Find(language) != nullptr; }
    // Reads its texts. Throws when the game doesn't speak it.
    std::shared_ptr<const LocalizationData> GetLocalization(SystemLanguage language) const;
    // In their order.
    std::vector<SystemLanguage> GetLanguagesList() const;

private:
    const LocalizationSource* Find(SystemLanguage language) const;
};

}
