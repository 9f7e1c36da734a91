/*
 * Passes each call straight on to the stored preferences and keeps no copy of its own. Numbers are
 * read from their text at each call. A changed value is in the preferences at once, while Save is
 * a step of its own.
 */
#include "game/core/data/PrefsDataService.h"
#include "engine/storage/Preferences.h"

namespace core {

namespace {
template<class T> T GetNumber(const std::string& key, T defaultValue)
{
    if (!StoredPreferences().Has(key))
        return defaultValue;
    std::string text = StoredPreferences().Get<std::string>(key);
    // Only an absent key gives the default here; an empty text counts as 0, even with a default of
    // 7.
    return text.empty() ? 0 : ReadStored(key, text, defaultValue);
}
}

std::string PrefsDataService::GetString(const std::string& key, const std::string& defaultValue) { return StoredPreferences().Get(key, defaultValue); }
void PrefsDataService::SetString(const std::string& key, const std::string& value) { StoredPreferences().Set(key, value); }
int PrefsDataService::GetInt(const std::string& key, int defaultValue) { return GetNumber(key, defaultValue); }
int64_t PrefsDataService::GetLong(const std::string& key, int64_t defaultValue)
{
    // A text that ParseLong can't read gives 0, too.
    return Has(key) ? ParseLong(GetString(key, "")).value_or(0) : defaultValue;
}
float PrefsDataService::GetFloat(const std::string& key, float defaultValue) { return GetNumber(key, defaultValue); }

bool PrefsDataService::Has(const std::string& key) { return StoredPreferences().Has(key); }
void PrefsDataService::Delete(const std::string& key) { StoredPreferences().Delete(key); }
void PrefsDataService::Save() { StoredPreferences().Save(); }
void PrefsDataService::Clear() { StoredPreferences().DeleteAll(); }

}
