/*
 * Keeps the chosen language and its loaded texts in step, and looks up texts by key.
 */
#include "game/ui/languages/LocalizationController.h"
#include "game/services/SettingsManager.h"

namespace ui {

using services::SettingsManager;

LocalizationController::LocalizationController(Ref<LocalizationSettings> settings) : _settings(settings)
{
    // The device's language goes in as a code and comes back as one, so a language without its own
    // code arrives here as English.
    _actualLanguage = LanguageHelper::GetLanguage(SettingsManager::GetLanguage(LanguageHelper::GetLanguageCode(LanguageHelper::GetSystemLanguage())));
    if (!IsExist(_actualLanguage))
        _actualLanguage = GetDefault();
    _actualLocalization = _settings->GetLocalization(_actualLanguage);
    ResetLanguage();
}

std::string LocalizationController::GetValueByKey(std::string_view key) const
{
    // An empty key gives an empty text instead of "[]".
    if (key.empty())
        return "";
    const std::string* text = _actualLocalization->Find(key);
    return text ? *text : "[" + std::string(key) + "]";
}
void LocalizationController::SetLanguage(SystemLanguage language)
{
    if (!IsExist(language))
        return;
    // Loaded before anything else changes: if GetLocalization throws, the old language and its
    // texts both stay.
    _actualLocalization = _settings->GetLocalization(language);
    _actualLanguage = language;
    onLanguageChange.Raise();
}
void LocalizationController::ResetLanguage() { SettingsManager::SetLanguage(LanguageHelper::GetLanguageCode(_actualLanguage), true); }

}
