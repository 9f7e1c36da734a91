/*
 * Drives a launched game through its engine and checks what happens to its save, its notices and
 * its search for free ground. The tests set values through Player() and Save(), let frames pass or
 * commit by hand, and then look at the same stores again. Many writes wait for the end of a frame,
 * so the order of writing, dumping, loading and restarting is what most of these tests are about.
 */
#include "engine/physics/Collider.h"
#include "engine/sound/SoundMixer.h"
#include "engine/storage/Preferences.h"
#include "game/core/Dependency.h"
#include "game/core/settings/Const.h"
#include "game/home/BunkerManager.h"
#include "game/player/inventory/ResourceTrackingService.h"
#include "game/save/DataBaseManager.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/toasts/NotificationUI.h"
#include "tests/game/GameTest.h"

using GameEngineTest = GameTest;

TEST_F(GameEngineTest, ANewGameKeepsNothingOfTheOldOne)
{
    Launch();
    Player().SetString("settings_player_name", "Mara");
    Enter();
    {
        LogCapture errors(LogLevel::Error);
        Engine().OnLoadGameData("no save at all");
        RunFrame(0.05f);
    }
    EXPECT_FALSE(Runner()->IsRunning()) << "what can't be read changes nothing";
    auto startAnew = [] {
        Engine().StartNewGame();
        NewRun();
    };

    Player().SetBool(PP::SETTINGS_MUSIC, false);
    // The dump has to hold the name and the music setting, so what still waits for the end of the
    // frame is committed first.
    Save().OnLateUpdate();
    std::string saved = Save().CreateDump().value();
    auto spend = [] { The<player::ResourceTrackingService>().ChangeResource(20010, -5); }; // stored with the frame
    // Spent after the dump was made and still waiting when the load begins. If it were written to
    // the loaded save, resources_tracking would not be empty below.
    spend();
    Engine().OnLoadGameData(saved);
    NewRun();
    EXPECT_EQ(Player().GetString("settings_player_name"), "Mara");
    EXPECT_EQ(Player().GetString("resources_tracking"), "");
    EXPECT_EQ(SoundParameter(core::Const::PARAMETER_VOLUME_MUSIC, nullptr, 100), 0) << "that save's player wants no music";
    EXPECT_FALSE(Engine().BunkerManager()) << "the former game's lift is gone";

    spend();
    Save().DeleteDataBaseFile();
    Save().DBConnection(); // something of the old game still asks for the save, and so opens the new one
    startAnew();
    EXPECT_EQ(Player().GetString("resources_tracking"), "");

    Player().SetString("settings_player_name", "Mara");
    Engine().ClearDataBase();
    Player().SetInt("wood", 12); // something of the old game still writes a value
    EXPECT_EQ(Player().GetString("settings_player_name"), "Mara") << "what is known can still be read";
    startAnew();
    EXPECT_TRUE(Runner()->IsFirstRun());
    EXPECT_EQ(Player().GetInt(PP::RUN_COUNT), 1);
    EXPECT_NE(Player().GetString("settings_player_name"), "Mara");
    // The fallback of -1 comes back, so the 12 that was written between the clearing and the new
    // start has not reached the new save.
    EXPECT_EQ(Player().GetInt("wood", -1), -1);
}

// The player may have named a folder that holds other things, too.
TEST_F(GameEngineTest, DeletesOnlyWhatItKeepsItself)
{
    DataFolder().Write("letters/home.txt", "mine");
    // The save is called data.buf, so a deletion of all that begins with "data" would take this
    // file along.
    DataFolder().Write("data.txt", "mine");
    Save().DBConnection();
    StoredPreferences().Set("volume", 3);
    run::GameEngine::DeleteSavedData();
    // Saving after the deletion writes the file anew. Its "{}" shows that the volume of 3 was
    // forgotten in memory too, and not only on the disk.
    StoredPreferences().Save();
    std::set<std::string> left;
    for (const auto& entry : std::filesystem::directory_iterator(folder))
        left.insert(entry.path().filename());
    EXPECT_EQ(left, (std::set<std::string>{"data.txt", "letters", "preferences.json"}));
    EXPECT_EQ(DataFolder().Read("letters/home.txt"), "mine");
    EXPECT_EQ(DataFolder().Read("preferences.json"), "{}");
}

// Hours of play may wait for a little room.
TEST_F(GameEngineTest, WhoPlaysOnAFullDiskIsToldUntilThereIsRoom)
{
    Launch();
    auto isTold = [] {
        return std::ranges::any_of(FindAll<ui::NotificationUI>(), [](const auto& card) { return card->GUID() == ui::Localization::Get("notify.ui.unsaved.failed"); });
    };
    EXPECT_FALSE(isTold());
    LogCapture errors(LogLevel::Error);
    // It is optional so that the disk can get room again in the middle of the test, when it is
    // emptied below.
    std::optional<FullDisk> disk(std::in_place);
    Save().ExecuteCommand("INSERT INTO Player VALUES ('a', '1')");
    int told = 0;
    for (int second = 0; second < 10; second++)
    {
        Pass(1);
        // Looks once after each second; 10 of 10 means that the card did not vanish while the disk
        // was full.
        told += isTold();
    }
    disk = {};
    EXPECT_EQ(told, 10);
    for (int second = 0; second < 10; second++)
        RunFrame(1);
    EXPECT_FALSE(isTold());
}

TEST_F(GameEngineTest, ManyWishesToSaveMakeOneDump)
{
    Launch();
    int dumps = 0;
    The<save::DataBaseManager>().OnSaveGameDataCallback.Add({&listener, [&](const std::string& dump) { dumps += !dump.empty(); }});
    for (int i = 0; i < 10; i++)
    {
        The<save::DataBaseManager>().SaveGameData();
        RunFrame(0.05f);
    }
    // Ten wishes 0.05 s apart take half a second, in which nothing is dumped. The one dump for all
    // of them comes within the next 1.25 s.
    EXPECT_EQ(dumps, 0);
    Pass(1.25f);
    EXPECT_EQ(dumps, 1);
}

TEST_F(GameEngineTest, FindsFreeGroundWhereTheMatrixSays)
{
    Launch();
    SceneObject& ground = Create("Ground");
    ground.SetTag("Terrain");
    ground.SetPosition({500, 0, 300});
    ground.Add<BoxCollider>().SetSize({4, 1, 4});
    Box bounds{{0, 0, 0}, {1, 2, 1}};
    Vector3 found = run::GameEngine::Utils::FindFreePointOnTerrainSurface(bounds, ground.WorldMatrix());
    EXPECT_LE(std::abs(found.x - 500), 1);
    EXPECT_LE(std::abs(found.z - 300), 1);
    // The ground stands at height 0 and is 1 high, so its top is at 0 + 1 / 2 = 0.5.
    EXPECT_NEAR(found.y, 0.5f, 0.01f);
    ground.SetTag("");
    // Without the tag the same collider is no ground, and a search that finds none gives the zero
    // vector.
    EXPECT_EQ(run::GameEngine::Utils::FindFreePointOnTerrainSurface(bounds, ground.WorldMatrix()), Vector3{});
}
