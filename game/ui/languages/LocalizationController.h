#pragma once
#include "game/ui/languages/LocalizationSettings.h"

namespace ui {

// The current language and its texts. The game starts with the language that it had last, else with that of the device, else with the default.
class LocalizationController
{
public:
    explicit LocalizationController(Ref<LocalizationSettings> settings);

    // Raised after each change of the language.
    Event<> onLanguageChange;

    // The text of a key; "[key]" when the language lacks it.
    std::string GetValueByKey(std::string_view key) const;
    std::vector<SystemLanguage> GetLanguagesList() const { return _settings->GetLanguagesList(); }
    SystemLanguage GetActual() const { return _actualLanguage; }
    SystemLanguage GetDefault() const { return _settings->defaultLang; }
    bool IsExist(SystemLanguage language) const { return _settings->IsExist(language); }
    bool IsArabic() const { return _actualLanguage == SystemLanguage::Arabic; }
    // Does nothing when the game doesn't speak that language. Doesn't save the choice: the caller does, with SettingsManager.
    void SetLanguage(SystemLanguage language);
    // Saves the current language again. Needed after a new game has deleted all settings.
    void ResetLanguage();

private:
    Ref<LocalizationSettings> _settings;
    SystemLanguage _actualLanguage;
    std::shared_ptr<const LocalizationData> _actualLocalization;
};

}
