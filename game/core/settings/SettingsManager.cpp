/*
 * Keeps the language code in the player's save; a change is stored before analytics and the
 * listeners hear of it.
 */
#include "game/core/settings/SettingsManager.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/PlayerProperties.h"

namespace core {

static const std::string languageKey = "settings_language";

std::string SettingsManager::GetLanguage(const std::string& defaultValue) { return save::PlayerDataDb::Instance().GetString(languageKey, defaultValue); }
void SettingsManager::SetLanguage(const std::string& langCode, bool shadow)
{
    save::PlayerDataDb::Instance().SetString(languageKey, langCode);
    if (!shadow)
        services::PlayerProperties::ReportLang(langCode);
    // Raised for shadow changes too, and also when the code is the same as before.
    OnLangChange.Raise(langCode);
}

}
