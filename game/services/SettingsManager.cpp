/*
 * Reads and writes the player's settings in two stores, the save and the device, and passes
 * changes on. A setter stores the value before it raises its event, so a listener that calls the
 * getter finds the new value. Frame rate and quality raise no event and go straight to the
 * QualityManager instead. At the start OnRun applies what is stored, without raising events.
 */
#include "game/services/SettingsManager.h"
#include "engine/base/Random.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/Dependency.h"
#include "game/core/data/PrefsDataService.h"
#include "game/core/settings/Const.h"
#include "game/core/settings/QualityManager.h"
#include "game/core/tools/SrvLogger.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/PlayerProperties.h"

namespace services {

using namespace core;
using save::PP;

namespace Report = services::PlayerProperties;

namespace {
// The keys of the device's own settings. Those of the save are in PP.
constexpr const char* fpsKey = "settings_fps";
constexpr const char* qualityKey = "settings_graphic_quality";
constexpr const char* syncKey = "settings_google_sync_enabled";
constexpr const char* lowDeviceKey = "settings_show_low_device";

save::PlayerDataDb& Player() { return The<save::PlayerDataDb>(); }
IDataService& Device() { return The<PrefsDataService>(); }
QualityManager& Quality() { return The<QualityManager>(); }
}

void SettingsManager::OnRun()
{
    ApplyVolumes();
    // Calls the QualityManager directly, since SetFps and SetQuality would also write the defaults
    // to the device as if the player had chosen them.
    Quality().ChangeFps(GetFps());
    Quality().OnQuality(GetQuality());
}
void SettingsManager::ApplyVolumes()
{
    // The settings are mere switches: the volume is 100 or 0, with nothing between. SetSound and
    // SetMusic don't touch it themselves.
    SrvLogger::SetSoundParameter(Const::PARAMETER_VOLUME_SOUND, GetSound() ? 100 : 0);
    SrvLogger::SetSoundParameter(Const::PARAMETER_VOLUME_MUSIC, GetMusic() ? 100 : 0);
}

bool SettingsManager::GetSound() { return Player().GetBool(PP::SETTINGS_SOUND, true); }
void SettingsManager::SetSound(bool value)
{
    Report::ReportSound(value);
    Player().SetBool(PP::SETTINGS_SOUND, value);
    OnSoundChange.Raise(value);
}
bool SettingsManager::GetMusic() { return Player().GetBool(PP::SETTINGS_MUSIC, true); }
void SettingsManager::SetMusic(bool value)
{
    Report::ReportMusic(value);
    Player().SetBool(PP::SETTINGS_MUSIC, value);
    OnMusicChange.Raise(value);
}

int SettingsManager::GetFps() { return Device().GetInt(fpsKey, 0); }
void SettingsManager::SetFps(int value)
{
    Device().SetInt(fpsKey, value);
    Quality().ChangeFps(value);
}
int SettingsManager::GetQuality() { return Device().GetInt(qualityKey, 1); }
void SettingsManager::SetQuality(int value)
{
    Device().SetInt(qualityKey, value);
    Quality().OnQuality(value);
}

std::string SettingsManager::GetPlayerName()
{
    std::string name = Player().GetString(PP::PLAYER_NAME);
    // Reading can write: an empty name is made, stored, reported and announced here. When the id
    // is empty too, GetPlayerId draws it first, so OnPlayerIdChange is raised before
    // OnPlayerNameChange.
    if (name.empty())
        SetPlayerName(name = "PLAYER#" + GetPlayerId());
    return name;
}
void SettingsManager::SetPlayerName(const std::string& value)
{
    Player().SetString(PP::PLAYER_NAME, value);
    Report::ReportName(value);
    OnPlayerNameChange.Raise(value);
}
std::string SettingsManager::GetPlayerId()
{
    std::string id = Player().GetString(PP::PLAYER_ID);
    // Both bounds have six digits, so the id has no leading zero and keeps its length as text.
    // Nothing here checks whether another player has drawn the same number.
    if (id.empty())
        SetPlayerId(id = std::to_string(SharedRandom().Range(100000, 999999)));
    return id;
}
void SettingsManager::SetPlayerId(const std::string& value)
{
    Player().SetString(PP::PLAYER_ID, value);
    OnPlayerIdChange.Raise(value);
}

std::string SettingsManager::GetLanguage(const std::string& defaultValue) { return Player().GetString(PP::LANGUAGE, defaultValue); }
void SettingsManager::SetLanguage(const std::string& langCode, bool shadow)
{
    Player().SetString(PP::LANGUAGE, langCode);
    // `shadow` holds back the report alone; the language is stored and OnLangChange raised in
    // either case.
    if (!shadow)
        Report::ReportLang(langCode);
    OnLangChange.Raise(langCode);
}

// Until a choice is stored on the device, the remote settings decide, and they are asked anew at
// each call. A number other than 1 counts as off.
bool SettingsManager::GetGoogleAttach() { return Device().GetInt(syncKey, The<config::RemoteConfig>().GoogleServices.Get()) == 1; }
void SettingsManager::SetGoogleAttach(bool value, bool notify)
{
    // Stored as 1 or 0, to match the comparison in GetGoogleAttach.
    Device().SetInt(syncKey, value);
    if (notify)
        OnGoogleSyncChange.Raise(value);
}
bool SettingsManager::GetShowLowDevice() { return Device().GetInt(lowDeviceKey, 1) == 1; }
void SettingsManager::SetShowLowDevice(bool value) { Device().SetInt(lowDeviceKey, value); }

}
