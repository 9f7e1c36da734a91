#include "game/core/settings/SettingsManager.h"
#include "game/save/PlayerDataDb.h"

namespace core {

static const std::string languageKey = "settings_language";

std::string SettingsManager::GetLanguage(const std::string& defaultValue) { return save::PlayerDataDb::Instance().GetString(languageKey, defaultValue); }
void SettingsManager::SetLanguage(const std::string& langCode, bool)
{
    save::PlayerDataDb::Instance().SetString(languageKey, langCode);
    OnLangChange.Raise(langCode);
}

}
