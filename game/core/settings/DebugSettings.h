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
    bool IsRemoteEnabled = true;            // off: nothing is fetched from the cloud's configuration
    bool IsFpsCounterEnabled = false;
    bool IsCraftingNotSpendsResources = false;
    bool IsGetAmmoByClickEnabled = false;
    bool IsGodModeEnabled = false;
    bool IsElevatorGodModeEnabled = false;
    bool IsLocalTimeEnabled = false;        // the game's clock goes by the device
    bool IsTestAdsEnabled = false;
    bool IsOfferTriggered = false;
    bool IsILvlEnabled = false;
    bool LogsEnabled = false;
    Sound SoundSettings;

    // Those in force: read and written in place. DebugManager keeps them.
    static DebugSettings& Current()
    {
        static DebugSettings settings;
        return settings;
    }
};

}
