#pragma once

namespace core {

// The developers' switches.
struct DebugSettings
{
    struct Sound
    {
        float SoundDangerZoneRadius = 22.6f;
        float SoundCombatDelay = 0;
    };

    bool IsDebugEnabled = false;
    bool IsRemoteEnabled = true;            // off: the remote configuration isn't fetched
    bool IsFpsCounterEnabled = false;
    bool IsCraftingNotSpendsResources = false;
    bool IsGetAmmoByClickEnabled = false;
    bool IsGodModeEnabled = false;
    bool IsElevatorGodModeEnabled = false;
    bool IsLocalTimeEnabled = false;        // the game takes the device's time in place of a server's
    bool IsTestAdsEnabled = false;
    bool IsOfferTriggered = false;
    bool IsILvlEnabled = false;
    bool LogsEnabled = false;
    Sound SoundSettings;

    // The switches in force. Read and change them in place; DebugManager stores them.
    static DebugSettings& Current()
    {
        static DebugSettings settings;
        return settings;
    }
};

}
