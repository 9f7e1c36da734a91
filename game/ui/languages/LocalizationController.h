#pragma once
#include "game/ui/languages/LocalizationSettings.h"

namespace ui {

// Which language the game speaks, and its texts. At first that is the one that it spoke last, else the device's, else the default.
class LocalizationController
{
public:
    explicit LocalizationController(Ref<LocalizationSettings> settings);

    // Raised after a switch.
    Event<> onLanguageChange;

    // The text; "[key]" when the language lacks it.
    std::string GetValueByKey(std::string_view key) const;
    std::vector<SystemLanguage> GetLanguagesList() const { return _settings->GetLanguagesList(); }
    SystemLanguage GetActual() const { return _actualLanguage; }
    SystemLanguage GetDefault() const { return _settings->defaultLang; }
    bool IsExist(SystemLanguage language) const { return _settings->IsExist(language); }
    bool IsArabic() const { return _actualLanguage == SystemLanguage::Arabic; }
    // Nothing happens when the game doesn't speak it. Who lets the player choose also stores the choice, in the SettingsManager.
    void SetLanguage(SystemLanguage language);
    // Stores the language once more, since a new game forgets all that is stored.
    void ResetLanguage();

private:
    Ref<LocalizationSettings> _settings;
    SystemLanguage _actualLanguage;
    std::shared_ptr<const LocalizationData> _actualLocalization;
};

}
