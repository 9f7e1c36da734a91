#include "game/ui/languages/LocalizationController.h"
#include "game/core/settings/SettingsManager.h"

namespace ui {

LocalizationController::LocalizationController(Ref<LocalizationSettings> settings) : _settings(settings)
{
    std::string code = core::SettingsManager::GetLanguage(LanguageHelper::GetLanguageCode(LanguageHelper::GetSystemLanguage()));
    _actualLanguage = LanguageHelper::GetLanguage(code);
    if (!IsExist(_actualLanguage))
        _actualLanguage = GetDefault();
    _actualLocalization = _settings->GetLocalization(_actualLanguage);
    ResetLanguage();
}

std::string LocalizationController::GetValueByKey(std::string_view key) const
{
    if (key.empty())
        return "";
    const std::string* text = _actualLocalization->Find(key);
    return text ? *text : "[" + std::string(key) + "]";
}
void LocalizationController::SetLanguage(SystemLanguage language)
{
    if (!IsExist(language))
        return;
    _actualLocalization = _settings->GetLocalization(language);
    _actualLanguage = language;
    onLanguageChange.Raise();
}
void LocalizationController::ResetLanguage() { core::SettingsManager::SetLanguage(LanguageHelper::GetLanguageCode(_actualLanguage), true); }

}
