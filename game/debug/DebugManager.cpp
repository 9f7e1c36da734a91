/*
 * Reads the stored debug settings into the one object that DebugSettings::Current() gives out, and
 * writes them back on Save. Loading and saving share the same key.
 */
#include "game/debug/DebugManager.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/Dependency.h"
#include "game/core/data/PrefsDataService.h"
#include "game/debug/FpsCounter.h"

namespace debug {

using core::DebugSettings;

COMPONENT(DebugManager)

static constexpr const char* key = "debug_settings";

void DebugManager::Initialize(Handler<> onInitialize)
{
    // This assigns through a reference, so everyone who asks for the current settings sees the
    // loaded values.
    Settings() = core::PrefsDataService().GetObject<DebugSettings>(key);
    SwitchFpsCounter(Settings().IsFpsCounterEnabled);
    if (The<config::RemoteConfig>().CheatPanel.Get())
    {
        Settings() = {};
        Save();
    }
    // Called last, so that whoever waits for it finds the settings in their final state.
    onInitialize();
}
void DebugManager::Save() { core::PrefsDataService().SetObject(key, Settings()); }

void DebugManager::SwitchFpsCounter(bool value) { FpsCounter::Switch(value); }

}
