/*
 * Follows the debug switches through saving, loading, damaged text and the remote CheatPanel
 * value. The steps share one stored key, "debug_settings", and each Initialize reads what the step
 * before it left there, so their order matters.
 */
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/Dependency.h"
#include "game/debug/DebugManager.h"
#include "game/debug/FpsCounter.h"
#include <gtest/gtest.h>

namespace debug {

TEST(DebugManager, KeepsTheSwitches)
{
    SceneObject& object = Create("Debug");
    DebugManager& manager = object.Add<DebugManager>();
    StoredPreferences().Delete("debug_settings");
    manager.Initialize({});
    EXPECT_TRUE(manager.Settings().IsRemoteEnabled && !manager.Settings().IsGodModeEnabled);

    manager.Settings().IsGodModeEnabled = manager.Settings().IsFpsCounterEnabled = true;
    manager.Settings().SoundSettings.SoundCombatDelay = 2;
    manager.Save();
    // Empties the settings in memory, so that what is found after Initialize can only come from
    // the store.
    manager.Settings() = {};
    manager.Initialize({});
    EXPECT_TRUE(manager.Settings().IsGodModeEnabled);
    EXPECT_EQ(manager.Settings().SoundSettings.SoundCombatDelay, 2);
    EXPECT_EQ(manager.Settings().SoundSettings.SoundDangerZoneRadius, 22.6f);
    ASSERT_EQ(FindAll<FpsCounter>().size(), 1u);         // it is seen from the start on
    EXPECT_TRUE(FindAll<FpsCounter>()[0].Object().IsActive());
    manager.SwitchFpsCounter(false);

    LogCapture log;
    // The text breaks off after a readable god mode switch. None of it may be used, yet the start
    // handler must still be called.
    StoredPreferences().Set("debug_settings", std::string(R"({"IsGodModeEnabled":true,"IsRem)"));
    bool isStarted = false;
    manager.Initialize({&manager, [&] { isStarted = true; }});
    EXPECT_TRUE(isStarted && !manager.Settings().IsGodModeEnabled);
    EXPECT_TRUE(log.Has("debug_settings"));

    StoredPreferences().Set("debug_settings", std::string(R"({"IsGodModeEnabled":true})"));
    The<config::RemoteConfig>().CheatPanel.Set("true", {});
    manager.Initialize({});
    EXPECT_FALSE(manager.Settings().IsGodModeEnabled);
    // The switch is turned off in the store too, so the next start does not bring it back.
    EXPECT_TRUE(StoredPreferences().Get<std::string>("debug_settings").find(R"("IsGodModeEnabled":false)") != std::string::npos);
    config::RemoteConfig::SetInstance(nullptr);
    StoredPreferences().Delete("debug_settings");
    DestroyNow(object);
}

}
