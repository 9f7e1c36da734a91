/*
 * Checks that a save with odd values still opens, and how the local save and one from elsewhere
 * are exchanged. The provider Elsewhere plays the far side: it answers a read at once with its
 * info and puts what it is given to store into the test's own string. Setting it as the provider
 * makes the manager read from it, and a save that is taken over replaces the player's values and
 * timers.
 */
#include "game/core/Dependency.h"
#include "game/core/timers/ITimerManager.h"
#include "game/run/SaveManager.h"
#include "game/save/DataBaseManager.h"
#include "game/services/SettingsManager.h"
#include "tests/game/GameTest.h"

using SaveManagerTest = GameTest;

// The start window must open, whatever an old save contains.
TEST_F(SaveManagerTest, AnOldSaveWithOddValuesOpens)
{
    // The old save has pockets; the other containers that every player has are added here.
    std::string old = Folder("tests/game/save/old").Read("1-home-only.sql") + R"(
        INSERT INTO Container VALUES ('b2a90e5d-4c3f-4f18-9d6b-7e0832c4a15f', 7, 1), ('d84b7f36-0a1e-4c92-b5f3-29c6e8107da4', 0, 15);
        INSERT INTO Player VALUES ('pockets_uuid', '6f1c2a74-93d5-4b0e-8a27-1f5c0d9e3b61'), ('equipment_uuid', 'b2a90e5d-4c3f-4f18-9d6b-7e0832c4a15f'),
            ('mail_uuid', 'd84b7f36-0a1e-4c92-b5f3-29c6e8107da4');)";
    for (const char* odd : {"'level', '10.5'", "'level', ''", "'level', NULL"})
    {
        SCOPED_TRACE(odd);
        // The statements build the whole save, so each round needs a path without a file; that is
        // why the round ends with a deletion.
        Database(path).Execute(Replace(old, "'level', '10'", odd));
        Launch();
        EXPECT_TRUE(ui::WindowsManager::GetCurrentWindow());
        End();
        Save().DeleteDataBaseFile();
    }
}

// A save from elsewhere that has come further takes the place of a new one, unless it can't be read.
TEST_F(SaveManagerTest, ASaveFromElsewhereIsTakenOver)
{
    struct Elsewhere : run::MockSaveProvider
    {
        run::GameSaveInfo info;
        // The provider is moved into the manager, so it writes through this pointer to a string
        // that the test can still read.
        std::string* written = nullptr;
        void ReadSaveGame(Handler<const run::GameSaveInfo&> onReadComplete, run::SaveConflict) override { onReadComplete(info); }
        void WriteSaveGame(const run::GameSaveInfo& data, Handler<const run::GameSaveInfo&>, run::SaveConflict) override { written->assign(data.Data.begin(), data.Data.end()); }
    };
    Launch();
    Player().SetString("settings_player_name", "Mara");
    Save().OnLateUpdate();
    std::string dump = Save().CreateDump().value(), written;
    // Changed after the dump, so the name tells which of the two saves is being played.
    Player().SetString("settings_player_name", "Ben");
    The<core::ITimerManager>().GetOrCreateTimer("kept");
    // The unreadable one comes first: it must leave "Ben" and his timer alone, before the real
    // dump replaces both.
    for (const std::string& data : {std::string("no save"), dump})
    {
        SCOPED_TRACE(data.substr(0, 10));
        LogCapture errors(LogLevel::Error);
        auto provider = std::make_unique<Elsewhere>();
        provider->info.TotalExp = 500;
        provider->written = &written;
        provider->info.Data.assign(data.begin(), data.end());
        ui::WindowsManager::Unload();
        Engine().Dependency().SelfRegisterStageManager(nullptr); // as before the first run
        The<run::SaveManager>().SetProvider(std::move(provider));
        Wait([] { return !Runner()->IsRunning(); });
        EXPECT_EQ(Player().GetString("settings_player_name"), data == dump ? "Mara" : "Ben");
        EXPECT_EQ(The<core::ITimerManager>().HasTimer("kept"), data != dump);
    }
    // The order matters. `written` isn't emptied between the rounds, so after a round with true it
    // would hold "Mara" anyway.
    for (bool isKeptThere : {false, true})
    {
        services::SettingsManager::SetGoogleAttach(isKeptThere, false);
        The<save::DataBaseManager>().SaveGameData();
        // Wishes to save are gathered for a while, so the dump is only there after a second or so.
        Pass(1.2f);
        EXPECT_EQ(written.find("Mara") != written.npos, isKeptThere);
    }
}
