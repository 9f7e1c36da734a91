/*
 * Plays the whole game from its start scene: windows, travel between places, saving, new games and
 * wild touches. Launch loads the main scene, waits for the runner and records its events as lists
 * of stage numbers; the tests then act through windows and runner and wait with Wait, Arrive or
 * Pass. In these lists 1 is the start scene, 2 the map and 3 home. End takes the world and the
 * shared instances down, so a test may launch again. Player data, remote configuration and device
 * settings outlive a launch, and a test that changes them has to restore or clear them.
 */
#include "engine/base/Random.h"
#include "engine/canvas/pointer/Fingers.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/input/Device.h"
#include "engine/input/Input.h"
#include "engine/object/Scenes.h"
#include "engine/outside/Outside.h"
#include "engine/physics/Collider.h"
#include "game/config/files/FileLoader.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/Dependency.h"
#include "game/core/GameEngine.h"
#include "game/core/Runner.h"
#include "game/core/connection/ConnectionManager.h"
#include "game/core/input/InputManager.h"
#include "game/core/input/VirtualJoystick.h"
#include "game/core/settings/SettingsManager.h"
#include "game/core/timers/ITimerManager.h"
#include "game/core/times/TimeManager.h"
#include "game/meta/loading/LoadingScreenView.h"
#include "game/meta/start/LowDevicePopupController.h"
#include "game/meta/start/StartWindowController.h"
#include "game/meta/start/StoryWindowController.h"
#include "game/meta/start/WelcomePopupController.h"
#include "game/player/PlayerController.h"
#include "game/player/PlayerGender.h"
#include "game/save/PlayerDataDb.h"
#include "game/save/SaveManager.h"
#include "game/save/tables/EntitysDb.h"
#include "game/services/analytics/ResourceTrackingService.h"
#include "game/ui/toasts/NotificationManager.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/world/GeneralStageManager.h"
#include "tests/game/save/SaveTest.h"
#include <chrono>
#include <fstream>

using core::GameEngine;
using core::StageIDs;
using save::PP;

// The whole game, from its first scene on.
class FirstMinuteTest : public SaveTest
{
protected:
    SceneObject* game = nullptr;
    // Numbers in the order of the events. Arrive counts on activated, so a test with several
    // launches must clear them in between.
    std::vector<int> loaded, unloaded, activated;
    Mortal listener;
    // Read before the game exists, because the input manager changes the shared threshold.
    int threshold = DragThreshold();

    void Launch()
    {
        game = LoadObjects("/main");
        // The runner has to exist before handlers can be added. What it reports earlier isn't
        // recorded, so the start scene is missing from the loaded list.
        Wait([] { return bool(Runner()); });
        Runner()->StageLoadedEvent.Add({&listener, [&](StageIDs stage) { loaded.push_back(int(stage)); }});
        Runner()->StageUnloadedEvent.Add({&listener, [&](int stage) { unloaded.push_back(stage); }});
        Runner()->StageActivatedEvent.Add({&listener, [&](Ref<world::StageManager> stage) { activated.push_back(stage->StageID()); }});
        // The game is ready for a test when the runner rests and a window is open.
        Wait([&] { return !Runner()->IsRunning() && bool(ui::WindowsManager::GetCurrentWindow()); });
    }
    // Windows go first, then the objects, then the instances and services they used. Some tests
    // call this themselves and TearDown calls it again, so it must also work with nothing left.
    void End()
    {
        ui::WindowsManager::Unload();
        for (const Ref<SceneObject>& root : Roots())
            if (root) DestroyNow(*root);
        RunFrame(0.02f);
        GameEngine::SetInstance(nullptr);
        core::TimeManager::SetInstance(nullptr);
        core::ConnectionManager::SetInstance(nullptr);
        ui::NotificationManager::SetInstance(nullptr);
        config::LoadQueue::SetInstance(nullptr);
        core::Dependency::CreateDependencies({}, [] {});
        SetDragThreshold(threshold);
        SetTouchesOn(true);
        // Drops the resolution that a test may have set, so the next test begins with the usual
        // device.
        ThisDevice() = {};
        Save().Wake();
    }
    static std::vector<Ref<SceneObject>> Roots()
    {
        std::vector<Ref<SceneObject>> roots;
        // Climbs from each component to the topmost parent, so objects that scenes left behind are
        // found without knowing their names.
        for (const Ref<Component>& each : FindAll<Component>())
        {
            SceneObject* root = &each.Object();
            while (root->Parent()) root = root->Parent();
            roots.push_back(*root);
        }
        return roots;
    }
    void TearDown() override
    {
        // The game ends before the player's data are cleared, so no object of it can write into
        // them afterwards.
        End();
        save::PlayerDataDb::Instance().Clear();
        SaveTest::TearDown();
    }

    // Looked up at each call and empty until the service exists, which Launch relies on.
    static Ref<core::Runner> Runner() { return core::Dependency::Get<core::Runner>(); }
    static save::PlayerDataDb& Player() { return save::PlayerDataDb::Instance(); }
    // In real time: other threads read files and find the ways meanwhile.
    template<class F> static void Wait(F condition)
    {
        // The limit is a minute of real time. ASSERT_LT leaves this function alone, so after a
        // timeout the test itself goes on and fails further down.
        auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
        while (!condition())
        {
            ASSERT_LT(std::chrono::steady_clock::now(), end);
            RunFrame(0.05f);
        }
    }
    // The number counts from the launch, not from the last call: the second place needs Arrive(2).
    void Arrive(size_t number) { Wait([&] { return activated.size() >= number; }); RunFrame(0.05f); }
    // Game time in steps of 0.05 seconds, so Pass(1) is about twenty frames and may take far less
    // real time.
    static void Pass(float seconds) { for (float t = 0; t < seconds; t += 0.05f) RunFrame(0.05f); }
    // The window on top, when it is that one.
    template<class View> static Ref<View> Top()
    {
        // Null both without a window and with a different one on top, so one check covers the two.
        Ref<ui::IWindowController> top = ui::WindowsManager::GetCurrentWindow();
        return top ? top->GetView().Get<View>() : nullptr;
    }
    static void NewRun()
    {
        // Waits for the run to begin before waiting for its end, since the second condition may
        // still hold from before.
        Wait([] { return Runner()->IsRunning(); });
        Wait([] { return !Runner()->IsRunning(); });
    }
};

TEST_F(FirstMinuteTest, ANewPlayerChoosesAndReadsTheStory)
{
    Launch();
    Ref<meta::StartWindowView> window = Top<meta::StartWindowView>();
    ASSERT_TRUE(window);
    EXPECT_TRUE(window->btnMale->IsOn());

    window->btnFemale->SetOn(true);
    EXPECT_EQ(GameEngine::Instance()->PlayerGender(), player::PlayerGender::Female);
    EXPECT_FALSE(window->btnMale->IsInteractable()) << "the turntable swings";
    // The buttons are locked during the swing. This wish must not be caught up on later, as the
    // check after the 25 frames, 1.25 seconds, shows.
    window->btnMale->SetOn(true); // dropped
    for (int i = 0; i < 25; i++) RunFrame(0.05f);
    EXPECT_TRUE(window->btnMale->IsInteractable());
    EXPECT_EQ(GameEngine::Instance()->PlayerGender(), player::PlayerGender::Female);

    window->inputName->OnSubmit.Raise("Mara");
    // A single letter is refused and the accepted name stays.
    window->inputName->OnSubmit.Raise("M");
    EXPECT_EQ(window->inputName->Text(), "Mara");

    window->btnStart->GetButton().Click();
    // The second click falls on a button whose work is done and must not disturb the story that
    // has opened.
    window->btnStart->GetButton().Click();
    Ref<meta::StoryWindowView> story = Top<meta::StoryWindowView>();
    ASSERT_TRUE(story);
    for (const meta::StoryItemView& item : story->images) EXPECT_NE(TextureFile(item.Texture), "");
    // Lets the picture fade in; a click on "next" counts after that.
    Pass(0.4f);
    EXPECT_EQ(story->labelDescription->Key(), story->images[0].descriptionKey);
    story->btnNext->GetButton().Click();
    story->btnNext->GetButton().Click(); // it fades: nothing more happens
    Pass(0.4f);
    EXPECT_EQ(story->labelDescription->Key(), story->images[1].descriptionKey);
    Wait([&] { return !story->IsOn(); }); // it tells itself to the end
    Arrive(1);
    // Choosing changes the engine's value at once. The stored one is checked here, after the
    // player has arrived.
    EXPECT_EQ(Player().GetInt(PP::PLAYER_GENDER, -1), int(player::PlayerGender::Female));
    EXPECT_EQ(loaded, (std::vector{3}));
}

TEST_F(FirstMinuteTest, LeadsHomeOverTheMapAndBackWithoutLoadingAgain)
{
    LogCapture errors(LogLevel::Error);
    Launch();
    EXPECT_TRUE(Runner()->IsFirstRun());
    EXPECT_EQ(Player().GetInt(PP::RUN_COUNT), 1);
    // The start scene has a stage, but not one of this type, so the typed question gives null.
    EXPECT_FALSE(GameEngine::Instance()->GetStage<world::GeneralStageManager>()) << "the start scene is no place to walk in";

    ui::WindowsManager::Unload();
    Runner()->StartGame();
    Runner()->StartGame(); // a second touch changes nothing
    // Two calls of StartGame, and the lists below still show one place loaded and one unloaded.
    Arrive(1);
    EXPECT_EQ(loaded, (std::vector{3}));
    EXPECT_EQ(unloaded, (std::vector{1}));
    EXPECT_EQ(Player().GetInt(PP::STAGE_LAST_LOADED), 3);
    // The default is 1, so a 0 proves that the value was written.
    EXPECT_EQ(Player().GetInt(PP::IS_FIRST_RUN, 1), 0);
    Ref<world::GeneralStageManager> home = GameEngine::Instance()->GetStage<world::GeneralStageManager>();
    ASSERT_TRUE(home);
    EXPECT_TRUE(player::PlayerController::Current());
    EXPECT_TRUE(GameEngine::Instance()->MainCamera());

    // Leaving home leads to the map. Home isn't among the unloaded: it waits hidden, without
    // camera and without being the current stage.
    home->OnStageExit();
    Arrive(2);
    EXPECT_EQ(loaded, (std::vector{3, 2}));
    EXPECT_TRUE(home) << "it is only hidden";
    EXPECT_FALSE(GameEngine::Instance()->MainCamera());
    EXPECT_FALSE(GameEngine::Instance()->GetStage<world::GeneralStageManager>());

    Player().SetInt(PP::STAGE_NEXT, 3);
    Runner()->ExitStage();
    Arrive(3);
    EXPECT_EQ(unloaded, (std::vector{1, 2}));
    // The same object as before, so home was shown again and not built a second time.
    EXPECT_EQ(GameEngine::Instance()->GetStage<world::GeneralStageManager>(), home);

    // Elsewhere the place that was left goes for good.
    home->OnStageExit();
    Arrive(4);
    // From here the way leads to place 5. The map is unloaded a second time and then home as well,
    // which gives 1, 2, 2, 3.
    Runner()->ResetCurrentScene();
    Player().SetInt(PP::STAGE_CURRENT, 5);
    Player().SetInt(PP::STAGE_NEXT, 5);
    Runner()->ExitStage();
    Arrive(5);
    EXPECT_EQ(unloaded, (std::vector{1, 2, 2, 3}));
    EXPECT_FALSE(home);
    EXPECT_EQ(GameEngine::Instance()->GetStage<world::GeneralStageManager>()->SceneName(), "Forest1");
    EXPECT_EQ(errors.Lines(), std::vector<std::string>{});
}

// Where a player who comes back goes on: the places that were current, next and last, and the one that opens.
TEST_F(FirstMinuteTest, GoesOnAtHomeOrOnTheMap)
{
    struct Case { int current, next, last, opens; };
    // With 4 everywhere the player comes out at home, with 5 on the map. In the last case home is
    // current, but the map was next and last, so the map opens.
    for (Case each : {Case{4, 4, 4, 3}, {3, 3, 3, 3}, {5, 5, 5, 2}, {3, 2, 2, 2}})
    {
        SCOPED_TRACE(each.last);
        Launch();
        ui::WindowsManager::Unload();
        Player().SetInt(PP::STAGE_CURRENT, each.current);
        Player().SetInt(PP::STAGE_NEXT, each.next);
        Player().SetInt(PP::STAGE_LAST_LOADED, each.last);
        Runner()->StartGame();
        Arrive(1);
        EXPECT_EQ(loaded, (std::vector{each.opens}));
        EXPECT_EQ(Player().GetInt(PP::STAGE_LAST_LOADED), each.opens);
        // Arrive(1) in the next round would otherwise be content with the old entry.
        loaded.clear(), unloaded.clear(), activated.clear();
        End();
        Player().Clear();
    }
}

TEST_F(FirstMinuteTest, ManyWishesToSaveMakeOneDump)
{
    Launch();
    int dumps = 0;
    GameEngine::Instance()->OnSaveGameDataCallback.Add({&listener, [&](const std::string& dump) { dumps += !dump.empty(); }});
    // Ten wishes within half a second of game time must not have led to a dump yet; the 1.25
    // seconds after them bring exactly one.
    for (int i = 0; i < 10; i++)
    {
        GameEngine::Instance()->SaveGameData();
        RunFrame(0.05f);
    }
    EXPECT_EQ(dumps, 0);
    for (int i = 0; i < 25; i++) RunFrame(0.05f);
    EXPECT_EQ(dumps, 1);
}

TEST_F(FirstMinuteTest, LoadingPicturesTakeTurnsAndSpecialOnesComeOnce)
{
    Launch();
    Ref<meta::LoadingScreenView> screen = game->GetInChildren<meta::LoadingScreenView>(true);
    ASSERT_TRUE(screen);
    // Shows and hides the screen once and returns the stored number of the picture, which tells
    // whose turn it was.
    auto show = [&] {
        screen->Show(0.1f);
        EXPECT_FALSE(screen->IsComplete());
        Wait([&] { return screen->IsComplete(); });
        screen->Hide(0.1f);
        Wait([&] { return screen->IsComplete(); });
        return Player().GetInt(PP::LOADING_SCREEN_ID);
    };
    EXPECT_EQ(show(), 1);
    EXPECT_EQ(show(), 0);
    // The special picture is used up by one showing and goes back to 0. The ordinary turn stands
    // still meanwhile: 0 stays, and 1 follows next time.
    Player().SetInt(PP::LOADING_SPEC_ID, 2);
    EXPECT_EQ(show(), 0);
    EXPECT_EQ(Player().GetInt(PP::LOADING_SPEC_ID), 0);
    EXPECT_EQ(show(), 1);
}

TEST_F(FirstMinuteTest, TheStickMovesThePlayerWithinACircle)
{
    // Must be set before Launch, since the input manager looks at it when it starts.
    ThisDevice().dotsPerInch = 320;
    Launch();
    ui::WindowsManager::Unload();
    Runner()->StartGame();
    Arrive(1);
    Ref<core::InputManager> input = GameEngine::Instance()->Dependency().InputManager;
    // Started once more on purpose: were the factor applied to the current value, the threshold
    // would be doubled twice.
    input->Initialize({});
    EXPECT_EQ(DragThreshold(), 2 * threshold) << "nothing makes fingers broader again";
    ThisDevice().dotsPerInch = 120;
    // At 120 the threshold returns to its first value and doesn't sink below it.
    input->Initialize({});
    EXPECT_EQ(DragThreshold(), threshold);
    Ref<core::VirtualJoystick> stick = input->Joystick();
    ASSERT_TRUE(stick);
    // The stick has a dead zone: 0.1 is still rest, 0.11 is movement.
    stick->SetStickPosition({0.1f, 0});
    EXPECT_FALSE(input->IsDrugingEnoughToMove());
    stick->SetStickPosition({0.11f, 0});
    EXPECT_TRUE(input->IsDrugingEnoughToMove());
    // Three lengths upwards are cut back to the edge of the circle, one length.
    stick->SetStickPosition({0, 3});
    EXPECT_EQ(stick->Offset(), (Vector2{0, 1}));
    EXPECT_EQ(input->GetAxisOffsetRelative({0, -1}), (Vector2{0, -1}));
    EXPECT_EQ(input->GetAxisOffsetRelative({1, 0}), (Vector2{-1, 0}));

    Vector3 before = player::PlayerController::Current().Object().Position();
    HoldAxis("Vertical", -1);
    for (int i = 0; i < 20; i++) RunFrame(0.05f);
    // The held axis is shared input. Without letting go, the player would walk on through the
    // checks that follow.
    HoldAxis("Vertical", std::nullopt);
    EXPECT_GT(Distance(player::PlayerController::Current().Object().Position(), before), 2);

    // Straight at the trunk of a tree, and past it; before a wall one stands.
    auto walk = [](Vector3 from, const char* axis, float way) {
        player::PlayerController::Current()->Warp(from, {0, 0, 1});
        HoldAxis(axis, way);
        for (int i = 0; i < 80; i++) RunFrame(0.02f);
        HoldAxis(axis, std::nullopt);
        return player::PlayerController::Current().Object().Position();
    };
    // From -6.6 to below -9.5 is nearly three units, which can't be reached by stopping at the
    // trunk.
    EXPECT_LT(walk({-6.6f, 0, -0.5f}, "Horizontal", -1).x, -9.5f);
    EXPECT_NEAR(walk({0.3f, 0, 2}, "Vertical", 1).x, 0, 1.5f);
}

TEST_F(FirstMinuteTest, APlaceThatCannotBeEnteredLeadsToTheMap)
{
    Launch();
    ui::WindowsManager::Unload();
    LogCapture errors(LogLevel::Error);
    Player().SetInt(PP::STAGE_CURRENT, 3);
    Runner()->StartGame();
    Arrive(1);
    // The number is written directly into the player's data, as if the player had chosen this
    // place on the map.
    Player().SetInt(PP::STAGE_CURRENT, 9); // nobody has made it yet
    Player().SetInt(PP::STAGE_NEXT, 9);
    Runner()->ResetCurrentScene();
    Runner()->ExitStage();
    Arrive(2);
    EXPECT_EQ(loaded.back(), 2);
    EXPECT_TRUE(errors.Has("9"));
    // Input is locked during a journey. One that fails has to unlock it too, or the player would
    // stand on the map unable to act.
    EXPECT_TRUE(GameEngine::Instance()->Dependency().InputManager->IsAllInputEnable());

    // The failure must not leave anything behind that prevents the next journey.
    Player().SetInt(PP::STAGE_CURRENT, 3);
    Player().SetInt(PP::STAGE_NEXT, 3);
    Runner()->ExitStage();
    Arrive(3);
    EXPECT_EQ(loaded.back(), 3);
}

TEST_F(FirstMinuteTest, ANewGameKeepsNothingOfTheOldOne)
{
    Launch();
    ui::WindowsManager::Unload();
    Player().SetString("settings_player_name", "Mara");
    Runner()->StartGame();
    Arrive(1);
    {
        LogCapture errors(LogLevel::Error);
        // The capture ends with this block: the complaint about the unreadable text is expected
        // here and nowhere else.
        GameEngine::Instance()->OnLoadGameData("no save at all");
        RunFrame(0.05f);
    }
    EXPECT_FALSE(Runner()->IsRunning()) << "what can't be read changes nothing";
    auto startAnew = [] {
        GameEngine::Instance()->StartNewGame();
        Wait([] { return Runner()->IsRunning(); });
        Wait([] { return !Runner()->IsRunning(); });
    };

    // Writes out what is pending, so that the name is in the dump taken next.
    Save().OnLateUpdate();
    std::string saved = Save().CreateDump().value();
    // Makes a change that is still unsaved when the world is replaced. It belongs to the old game
    // and must not flow into the new save.
    auto spend = [] { core::Dependency::Get<services::ResourceTrackingService>()->ChangeResource(20010, -5); }; // stored with the frame
    spend();
    GameEngine::Instance()->OnLoadGameData(saved);
    Wait([] { return Runner()->IsRunning(); });
    Wait([] { return !Runner()->IsRunning(); });
    EXPECT_EQ(Player().GetString("settings_player_name"), "Mara");
    EXPECT_EQ(Player().GetString("resources_tracking"), "");

    spend();
    // The file is deleted and opened anew while the change still waits, which is the moment when
    // it could slip into the new one.
    Save().DeleteDataBaseFile();
    Save().DBConnection(); // whoever still looks for something opens the new one
    startAnew();
    EXPECT_EQ(Player().GetString("resources_tracking"), "");

    Player().SetString("settings_player_name", "Mara");
    GameEngine::Instance()->ClearDataBase();
    // After the clearing, reading still works but writing has no lasting effect: "wood" is unknown
    // after the new start.
    Player().SetInt("wood", 12); // the old world's last breath
    EXPECT_EQ(Player().GetString("settings_player_name"), "Mara") << "what is known can still be read";
    startAnew();
    EXPECT_TRUE(Runner()->IsFirstRun());
    EXPECT_EQ(Player().GetInt(PP::RUN_COUNT), 1);
    EXPECT_NE(Player().GetString("settings_player_name"), "Mara");
    // The default of -1 tells a missing value from a stored 0.
    EXPECT_EQ(Player().GetInt("wood", -1), -1);
}

// Statements from afar mend a new save, and reach nothing else.
TEST_F(FirstMinuteTest, ANewSaveCanBeMendedFromAfar)
{
    auto& command = config::RemoteConfig::Instance().InitDbCommand;
    constexpr const char* gift = "INSERT INTO Player VALUES ('gift', '7')";
    // Lies just ahead of the counter of record numbers, so the first case puts a record where the
    // game's own are about to go.
    int row = save::EntitysDb::rowNumber.Next() + 1;
    // firstRun is the value expected after the launch: -1 when the statements went through, 1 when
    // one of them was refused or failed.
    struct Case { std::string text; int firstRun; bool gift; };
    // Each line is a statement of its own, and empty lines are passed over. In the last three
    // cases the first line is refused, so the gift after it isn't inserted.
    std::vector<Case> cases{{std::string(gift) + "\n\nINSERT INTO Entitys (rowid, EntityId, EntityType, ParamName, Value) VALUES (" + ToText(row) + ", 9, 'PLR', 'gift', '')", -1, true},
                            {std::string(gift) + "\nnonsense\nDELETE FROM Player", 1, true}, // what came before the mistake stays
                            {"ATTACH DATABASE 'other.db' AS other\n" + std::string(gift), 1, false},
                            {"PRAGMA journal_mode=OFF\n" + std::string(gift), 1, false},
                            {"BEGIN\n" + std::string(gift), 1, false}};
    for (const Case& each : cases)
    {
        SCOPED_TRACE(each.text);
        command.Set(each.text, {});
        Launch();
        EXPECT_EQ(Player().GetInt(PP::IS_FIRST_RUN, 1), each.firstRun);
        Player().SetInt("later", 5);
        // Adds a record of the game's own after the statements. The counts below ask the database
        // itself, not the values held in memory.
        save::EntitysDb::AddRecord(save::EntityDbType::PLR, "itemUnseenBpId", "1");
        RunFrame(0.05f);
        EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Count(*) FROM Player WHERE Key = 'later'"), 1) << "later writes go on";
        EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT Count(*) FROM Player WHERE Key = 'gift'"), int(each.gift));
        End();
        // Calls the base class directly, because End has just run and a fresh save is needed for
        // the next case.
        SaveTest::TearDown();
        SaveTest::SetUp();
        Player().Clear();
    }
    // The configuration is shared, so a command left here would change the saves of other tests.
    command.Set("", {});
}

// A save that was mended begins as a first run once more, but isn't mended again.
TEST_F(FirstMinuteTest, AMendedSaveStaysAsItIs)
{
    auto& command = config::RemoteConfig::Instance().InitDbCommand;
    command.Set("INSERT INTO Player VALUES ('gift', '7')", {});
    Launch();
    // The save stays on disk; End takes down the game alone.
    End();
    command.Set("UPDATE Player SET Value = '8' WHERE Key = 'gift'", {});
    // Forgets the values held in memory, so the second launch has to read them from the save.
    Player().Clear();
    Launch();
    EXPECT_TRUE(Runner()->IsFirstRun());
    // The second command would have made it 8. The 7 shows that it wasn't carried out.
    EXPECT_EQ(Player().GetInt("gift"), 7);
    command.Set("", {});
}

TEST_F(FirstMinuteTest, AGreetingComesOnceAndNeverOverTheGame)
{
    // The configuration hands out a constant model, and the test changes it in place so that the
    // game sees the change. The last line sets it back.
    auto& model = const_cast<config::WelcomeModel&>(*config::RemoteConfig::Instance().Welcome.Get());
    Launch();
    // Opens the start window as for a first run, gives the greeting half a second to come, says
    // whether it did and closes the windows for the next question.
    auto comes = [&](int version, config::WelcomeSegment segment) {
        model.Version = version;
        model.Segment = segment;
        ui::WindowsManager::Open<meta::StartWindowController>(meta::StartWindowSettings{.isFirst = true}, false);
        Pass(0.5f);
        bool is = bool(Top<meta::WelcomePopupView>());
        ui::WindowsManager::Unload();
        return is;
    };
    using S = config::WelcomeSegment;
    // The window is opened for a new player, so a greeting for old ones stays away and doesn't use
    // up version 3. The next one does, so "all" needs version 4.
    EXPECT_FALSE(comes(3, S::Old));
    EXPECT_TRUE(comes(3, S::New));
    EXPECT_FALSE(comes(3, S::All));
    EXPECT_TRUE(comes(4, S::All));

    model.Version = 5;
    ui::WindowsManager::Open<meta::StartWindowController>(meta::StartWindowSettings{}, false);
    // Closed at once, while the greeting is still to come; it must not open over an empty screen
    // later.
    ui::WindowsManager::Unload();
    Pass(0.5f);
    EXPECT_FALSE(ui::WindowsManager::GetCurrentWindow()) << "its window is closed";

    // Who is in a hurry isn't greeted either: the cover takes longer than the greeting would.
    ui::WindowsManager::Open<meta::StartWindowController>(meta::StartWindowSettings{}, false);
    // A quarter of a second before the click and 0.3 after it go beyond the half second in which a
    // greeting came above.
    Pass(0.25f);
    Top<meta::StartWindowView>()->btnStart->GetButton().Click();
    Pass(0.3f);
    EXPECT_FALSE(ui::WindowsManager::GetCurrentWindow());
    model = {};
}

TEST_F(FirstMinuteTest, AWeakDeviceIsWarnedUntilThePlayerKnows)
{
    // The device's memory is shared between tests, so the former value is kept for the last line.
    int memory = std::exchange(Outside().device.memory, 1024);
    Launch();
    // A high setting, so that the lowering to 0 by the warning can be seen.
    core::SettingsManager::SetFps(2);
    auto warned = [] {
        Top<meta::StartWindowView>()->btnStart->GetButton().Click();
        return Top<meta::LowDevicePopupView>();
    };
    Ref<meta::LowDevicePopupView> popup = warned();
    ASSERT_TRUE(popup);
    EXPECT_EQ(core::SettingsManager::GetFps(), 0);
    EXPECT_EQ(core::SettingsManager::GetQuality(), 0);
    // The player raises the rate again, and the second warning below must respect that.
    core::SettingsManager::SetFps(2);
    popup->toggleShow->SetOn(true);
    // Closes the warning with the box ticked. The tick counts with the OK button alone, so the
    // warning is still wanted.
    ui::WindowsManager::PressBackKey(); // that is no consent
    EXPECT_TRUE(core::SettingsManager::GetShowLowDevice());

    ASSERT_TRUE(Top<meta::StoryWindowView>()) << "the way goes on";
    Pass(0.4f); // it fades in
    ui::WindowsManager::Back();
    ASSERT_TRUE(warned());
    EXPECT_EQ(core::SettingsManager::GetFps(), 2) << "what the player has chosen since stays";
    // The earlier reference still serves, so the same popup has come back, with its tick cleared.
    EXPECT_FALSE(popup->toggleShow->IsOn());
    popup->toggleShow->SetOn(true);
    popup->btnOk->GetButton().Click();
    EXPECT_FALSE(core::SettingsManager::GetShowLowDevice());
    Pass(0.4f);
    ui::WindowsManager::Back();
    // Null means that the click led on without a warning.
    EXPECT_FALSE(warned());

    Pass(0.4f);
    ui::WindowsManager::PressBackKey(); // out of the story, into the game
    Arrive(1);
    Outside().device.memory = memory;
}

TEST_F(FirstMinuteTest, DeletesOnlyWhatLiesInItsOwnFolder)
{
    std::string elsewhere = folder + "-elsewhere";
    std::filesystem::create_directories(elsewhere);
    std::ofstream(elsewhere + "/letter") << "mine";
    // A link inside the folder that leads out of it. Deleting must take away the link and not
    // follow it to the letter.
    std::filesystem::create_directory_symlink(elsewhere, folder + "/link");
    DataFolder().Write("configs/map.json", "{}");
    GameEngine::DeleteSavedData();
    EXPECT_TRUE(std::filesystem::is_empty(folder));
    EXPECT_TRUE(std::filesystem::exists(elsewhere + "/letter"));
    // This folder lies beside the test's own, so the test has to clear it away itself.
    std::filesystem::remove_all(elsewhere);
}

TEST_F(FirstMinuteTest, FindsFreeGroundWhereTheMatrixSays)
{
    Launch();
    SceneObject& ground = Create("Ground");
    // The search accepts ground by this tag, as the last lines show by taking it away.
    ground.SetTag("Terrain");
    ground.SetPosition({500, 0, 300});
    ground.Add<BoxCollider>().SetSize({4, 1, 4});
    Box bounds{{0, 0, 0}, {1, 2, 1}};
    // The ground is one unit high around y = 0, so its surface lies at 0.5. The point is expected
    // there, within one unit of the centre sideways.
    Vector3 found = GameEngine::Utils::FindFreePointOnTerrainSurface(bounds, ground.WorldMatrix());
    EXPECT_LE(std::abs(found.x - 500), 1);
    EXPECT_LE(std::abs(found.z - 300), 1);
    EXPECT_NEAR(found.y, 0.5f, 0.01f);
    ground.SetTag("");
    // Without ground that counts, the answer is the zero vector, which a caller can't tell from a
    // point found at the origin.
    EXPECT_EQ(GameEngine::Utils::FindFreePointOnTerrainSurface(bounds, ground.WorldMatrix()), Vector3{});
}

// Neither the place nor the map can be loaded.
TEST_F(FirstMinuteTest, WithoutAMapThePlayerIsBackAtTheStart)
{
    Launch();
    ui::WindowsManager::Unload();
    std::vector<std::string> folders = ContentFolders(), broken = folders;
    // Stands before the usual folders, so the spoiled map.json is found in place of the real one.
    broken.insert(broken.begin(), folder + "/content");
    std::filesystem::create_directories(folder + "/content/places");
    std::ofstream(folder + "/content/places/map.json") << "no scene";
    SetContentFolders(broken);
    // Content read earlier would otherwise hide the change of folders. The same holds when they
    // are set back.
    ForgetContent();
    // Place 5 can't be returned to directly, so the game turns to the map, which is spoiled here.
    Player().SetInt(PP::STAGE_LAST_LOADED, 5);
    Runner()->StartGame();
    Wait([] { return bool(Top<meta::StartWindowView>()); });
    SetContentFolders(folders);
    // With the real map back, the same runner must be able to start again. The list then holds the
    // map alone, since the failed attempt never counted as loaded.
    ForgetContent();
    Pass(2);
    ui::WindowsManager::Unload();
    Runner()->StartGame();
    Arrive(1);
    EXPECT_EQ(loaded, (std::vector{2}));
}

TEST_F(FirstMinuteTest, ANewGameWaitsUntilThePlayerHasArrived)
{
    Launch();
    ui::WindowsManager::Unload();
    Runner()->StartGame();
    // A second into the journey the player is still on the way, so the wish for a new game has to
    // wait.
    Pass(1);
    GameEngine::Instance()->StartNewGame();
    GameEngine::Instance()->StartNewGame();
    Arrive(1);
    // The new game has precedence by now, and this exit must not start a journey beside it.
    Runner()->ExitStage(); // too late
    NewRun();
    EXPECT_EQ(FindAll<world::StageManager>().size(), 1u);
    EXPECT_TRUE(Top<meta::StartWindowView>());
    // Two wishes for a new game make one: the launch is the first run and the new game the second.
    EXPECT_EQ(Player().GetInt(PP::RUN_COUNT), 2);
    EXPECT_TRUE(GameEngine::Instance()->Dependency().InputManager->IsAllInputEnable());
}

// A save from elsewhere that has come further takes the place of a new one, unless it can't be read.
TEST_F(FirstMinuteTest, ASaveFromElsewhereIsTakenOver)
{
    // Answers a read at once with the prepared save and copies each written one into the test's
    // text. It does so through a pointer, because the provider itself is handed over to the save
    // manager.
    struct Elsewhere : save::MockSaveProvider
    {
        save::GameSaveInfo info;
        std::string* written = nullptr;
        void ReadSaveGame(Handler<const save::GameSaveInfo&> onReadComplete, save::SaveConflict) override { onReadComplete(info); }
        void WriteSaveGame(const save::GameSaveInfo& data, Handler<const save::GameSaveInfo&>, save::SaveConflict) override { written->assign(data.Data.begin(), data.Data.end()); }
    };
    Launch();
    Player().SetString("settings_player_name", "Mara");
    Save().OnLateUpdate();
    std::string dump = Save().CreateDump().value(), written;
    // Changed after the dump, so the name tells which save is in force: "Mara" from elsewhere or
    // "Ben" from here.
    Player().SetString("settings_player_name", "Ben");
    // Timers don't survive a change of the save, so this one shows whether the game was started
    // over.
    core::Dependency::Get<core::ITimerManager>()->GetOrCreateTimer("kept");
    // The unreadable text comes first, because taking over the dump replaces the name and the
    // timer that it is checked by.
    for (const std::string& data : {std::string("no save"), dump})
    {
        SCOPED_TRACE(data.substr(0, 10));
        LogCapture errors(LogLevel::Error);
        auto provider = std::make_unique<Elsewhere>();
        // More experience than the new save has, which makes the one from elsewhere the one to
        // prefer.
        provider->info.TotalExp = 500;
        provider->written = &written;
        provider->info.Data.assign(data.begin(), data.end());
        ui::WindowsManager::Unload();
        GameEngine::Instance()->Dependency().SelfRegisterStageManager(nullptr); // as before the first run
        // Setting the provider leads to the read and, with a usable save, to a new run; the wait
        // below covers both outcomes.
        core::Dependency::Get<save::SaveManager>()->SetProvider(std::move(provider));
        Wait([] { return !Runner()->IsRunning(); });
        EXPECT_EQ(Player().GetString("settings_player_name"), data == dump ? "Mara" : "Ben");
        EXPECT_EQ(core::Dependency::Get<core::ITimerManager>()->HasTimer("kept"), data != dump);
    }
    // The order matters: nothing empties the text in between, so the case without writing has to
    // come first.
    for (bool isKeptThere : {false, true})
    {
        core::SettingsManager::SetGoogleAttach(isKeptThere, false);
        GameEngine::Instance()->SaveGameData();
        // Longer than the pause by which a wish to save is put off.
        Pass(1.2f);
        EXPECT_EQ(written.find("Mara") != written.npos, isKeptThere);
    }
}

// Whatever somebody touches, and however fast: the game goes on.
TEST_F(FirstMinuteTest, WildTouchesStrandNobody)
{
    // SEEDS sets how many games are played; without it there are two. The same seed repeats the
    // same choices, and SCOPED_TRACE names the one that failed.
    const char* more = std::getenv("SEEDS");
    for (int seed = 1; seed <= (more ? std::atoi(more) : 2); seed++)
    {
        SCOPED_TRACE(seed);
        LogCapture errors(LogLevel::Error);
        Random chance(seed);
        Launch();
        std::string trace;
        for (int i = 0; i < 150; i++)
        {
            // Below 60 a button or toggle is touched if one is to be seen, up to 79 otherwise a
            // place anywhere, 80 to 89 is the back key, 90 a new game and 91 an exit. The rest
            // just lets time pass.
            int what = chance.Range(0, 100);
            Vector2 place(chance.Range(0.f, 1280.f), chance.Range(0.f, 720.f));
            std::vector<SeenWidget> seen = SeenWidgets();
            std::erase_if(seen, [](const SeenWidget& widget) { return widget.kind != "Button" && widget.kind != "Toggle"; });
            if (what < 60 && !seen.empty())
            {
                const SeenWidget& widget = seen[size_t(chance.Range(0, int(seen.size())))];
                trace += " " + widget.path.substr(widget.path.rfind('/') + 1);
                place = widget.area.Middle();
            }
            if (what < 80)
            {
                // Even and odd numbers use different fingers. When the number divides by 3, no
                // frame lies between pressing and lifting, the fastest touch there is.
                FingerDown(what % 2, place);
                FingerMoved(what % 2, place + Vector2(chance.Range(0.f, 40.f), 0));
                if (what % 3) RunFrame(0.02f);
                FingerUp(what % 2);
            }
            else if (what < 90)
                ui::WindowsManager::PressBackKey();
            else if (what == 90)
                trace += " NEW", GameEngine::Instance()->StartNewGame();
            else if (what == 91)
                trace += " STAGE", Runner()->ExitStage();
            // Three times out of four a short pause, otherwise up to three seconds, so that
            // touches fall both into transitions and after them.
            Pass(chance.Range(0, 4) ? chance.Range(0.f, 0.3f) : chance.Range(0.f, 3.f));
        }
        // Lets go of what is still held and gives the last journey time to end before the state is
        // judged.
        AllFingersLost();
        Pass(10);
        Wait([] { return !Runner()->IsRunning(); });
        EXPECT_EQ(errors.Lines(), std::vector<std::string>{}) << trace;
        EXPECT_TRUE(GameEngine::Instance()->Dependency().InputManager->IsAllInputEnable()) << trace;
        EXPECT_TRUE(ui::WindowsManager::GetCurrentWindow()) << trace;
        // Home may exist hidden beside the current place, so the active stages are counted, and
        // exactly one must be.
        size_t shown = 0;
        for (const Ref<world::StageManager>& stage : FindAll<world::StageManager>()) shown += stage.Object().IsActive();
        EXPECT_EQ(shown, 1u) << trace;
        End();
        Player().Clear();
    }
}
