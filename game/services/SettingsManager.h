#pragma once
#include "game/Game.h"

namespace services {

// What the player has chosen. Sound, name and language belong to the save, and a new game forgets them; what depends on the device stays.
class SettingsManager
{
public:
    // Puts in force what is stored, at the start.
    static void OnRun();
    // Makes sound and music as loud as they are set.
    static void ApplyVolumes();

    static bool GetSound();
    static void SetSound(bool value);
    static bool GetMusic();
    static void SetMusic(bool value);

    // 0, 1, 2: 30, 45, 60 pictures a second.
    static int GetFps();
    static void SetFps(int value);
    static int GetQuality();
    static void SetQuality(int value);

    // Who has none is called by his number, such as "PLAYER#123456".
    static std::string GetPlayerName();
    static void SetPlayerName(const std::string& value);
    // His number, drawn once. It stays his, whatever he calls himself.
    static std::string GetPlayerId();
    static void SetPlayerId(const std::string& value);

    // The code of the language that the game last spoke, such as "de".
    static std::string GetLanguage(const std::string& defaultValue);
    // `shadow`: the game itself chose it, and analytics isn't told.
    static void SetLanguage(const std::string& langCode, bool shadow);

    // Whether the save is kept in the cloud, too.
    static bool GetGoogleAttach();
    static void SetGoogleAttach(bool value, bool notify);
    // Whether a weak device is warned.
    static bool GetShowLowDevice();
    static void SetShowLowDevice(bool value);

    static inline Event<bool> OnGoogleSyncChange, OnSoundChange, OnMusicChange;
    static inline Event<const std::string&> OnPlayerNameChange, OnPlayerIdChange, OnLangChange;
};

}
