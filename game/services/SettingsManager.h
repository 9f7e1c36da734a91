#pragma once
#include "game/Game.h"

namespace services {

// The player's settings. Sound, music, name and language belong to the save, and a new game forgets them; the others belong to the device, and stay.
class SettingsManager
{
public:
    // Applies the stored settings when the game starts.
    static void OnRun();
    // Applies the settings of sound and music.
    static void ApplyVolumes();

    static bool GetSound();
    static void SetSound(bool value);
    static bool GetMusic();
    static void SetMusic(bool value);

    // 0, 1 and 2 stand for 30, 45 and 60 frames a second.
    static int GetFps();
    static void SetFps(int value);
    static int GetQuality();
    static void SetQuality(int value);

    // A player without a name gets one with his id, such as "PLAYER#123456".
    static std::string GetPlayerName();
    static void SetPlayerName(const std::string& value);
    // The player's id: six digits, drawn once, which stay the same when he changes his name.
    static std::string GetPlayerId();
    static void SetPlayerId(const std::string& value);

    // The code of the language in which the game was last played, such as "de".
    static std::string GetLanguage(const std::string& defaultValue);
    // `shadow`: the game itself has chosen the language, and analytics isn't told.
    static void SetLanguage(const std::string& langCode, bool shadow);

    // Whether the save is kept in the cloud, too.
    static bool GetGoogleAttach();
    static void SetGoogleAttach(bool value, bool notify);
    // Whether the player is warned that his device is weak.
    static bool GetShowLowDevice();
    static void SetShowLowDevice(bool value);

    static inline Event<bool> OnGoogleSyncChange, OnSoundChange, OnMusicChange;
    static inline Event<const std::string&> OnPlayerNameChange, OnPlayerIdChange, OnLangChange;
};

}
