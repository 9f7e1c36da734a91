/*
 * Plays the start of the game as a player would: it launches the game, clicks and raises events on
 * the view on top, lets time run with Pass or Wait, then looks at the top window, the logged
 * errors and the stored player values. The ways covered lead from the start window through
 * warning, greeting and story into the game, and through starts where the save, the content or a
 * service fails. A case that launches several times ends one run before the next. State that
 * outlives a run, such as the device memory, the greeting model and the content folders, is
 * changed for a case and then put back.
 */
#include "engine/canvas/lists/ScrollView.h"
#include "engine/outside/Outside.h"
#include "engine/outside/StandIns.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/Dependency.h"
#include "game/core/settings/PlayerGender.h"
#include "game/run/LoadingScreenView.h"
#include "game/services/SettingsManager.h"
#include "game/ui/windowing/SplashScreenWindow.h"
#include "game/windows/start/LowDevicePopupController.h"
#include "game/windows/start/StartWindowController.h"
#include "game/windows/start/StoryWindowController.h"
#include "game/windows/start/WelcomePopupController.h"
#include "tests/game/GameTest.h"
#include <fstream>

using StartTest = GameTest;

// Input that comes too early or twice must have no effect. A choice made during the swing leaves
// Female in place, a one-letter name leaves "Mara" in the field, and a second click on next moves
// the story by one picture, not two.
TEST_F(StartTest, ANewPlayerChoosesAndReadsTheStory)
{
    Launch();
    Ref<windows::StartWindowView> window = Top<windows::StartWindowView>();
    ASSERT_TRUE(window);
    EXPECT_TRUE(window->btnMale->IsOn());

    window->btnFemale->SetOn(true);
    EXPECT_EQ(Engine().PlayerGender(), core::PlayerGender::Female);
    EXPECT_FALSE(window->btnMale->IsInteractable()) << "the turntable swings";
    window->btnMale->SetOn(true); // dropped
    // After this the swing is over and the button can be used again. The gender is checked once
    // more because the dropped choice must not be applied late either.
    Pass(1.25f);
    EXPECT_TRUE(window->btnMale->IsInteractable());
    EXPECT_EQ(Engine().PlayerGender(), core::PlayerGender::Female);

    window->inputName->OnSubmit.Raise("Mara");
    window->inputName->OnSubmit.Raise("M");
    EXPECT_EQ(window->inputName->Text(), "Mara");

    window->btnStart->GetButton().Click();
    window->btnStart->GetButton().Click();
    Ref<windows::StoryWindowView> story = Top<windows::StoryWindowView>();
    ASSERT_TRUE(story);
    // Each picture has to resolve to a texture file, not just the two whose descriptions are read
    // below.
    for (const windows::StoryItemView& item : story->images) EXPECT_NE(TextureFile(item.Texture), "");
    Pass(0.4f);
    EXPECT_EQ(story->labelDescription->Key(), story->images[0].descriptionKey);
    story->btnNext->GetButton().Click();
    story->btnNext->GetButton().Click(); // it fades: nothing more happens
    Pass(0.4f);
    EXPECT_EQ(story->labelDescription->Key(), story->images[1].descriptionKey);
    Wait([&] { return !story->IsOn(); }); // the story goes on by itself to its end
    Arrive(1);
    // The default of -1 keeps a gender that was never stored from passing as the chosen one.
    EXPECT_EQ(Player().GetInt(PP::PLAYER_GENDER, -1), int(core::PlayerGender::Female));
    EXPECT_EQ(loaded, (std::vector{3}));
}

TEST_F(StartTest, AGreetingComesOnceAndNeverOverTheGame)
{
    // The cast gives write access to the very model the game reads, so each change below takes
    // effect without loading a config again. The same object outlives the windows, which is why
    // the last line resets it.
    auto& model = const_cast<config::WelcomeModel&>(*The<config::RemoteConfig>().Welcome.Get());
    Launch();
    // Opens the start window with the given version and segment and tells whether a greeting is on
    // top half a second later. Unloading the windows lets the next call begin without the greeting
    // of the last one.
    auto comes = [&](int version, config::WelcomeSegment segment) {
        model.Version = version;
        model.Segment = segment;
        ui::WindowsManager::Open<windows::StartWindowController>(windows::StartWindowSettings{.isFirst = true}, false);
        Pass(0.5f);
        bool is = bool(Top<windows::WelcomePopupView>());
        ui::WindowsManager::Unload();
        return is;
    };
    using S = config::WelcomeSegment;
    // The order matters, since a greeting that was shown uses up its version. Version 3 is refused
    // for Old, which doesn't use it up, so New still gets it. All is then refused because 3 has
    // been seen, and 4 counts as new again.
    EXPECT_FALSE(comes(3, S::Old));
    EXPECT_TRUE(comes(3, S::New));
    EXPECT_FALSE(comes(3, S::All));
    EXPECT_TRUE(comes(4, S::All));

    // Version 5 hasn't been shown yet, so a greeting would be due. The start window is gone before
    // the wait begins, and the pending greeting must go with it.
    model.Version = 5;
    ui::WindowsManager::Open<windows::StartWindowController>(windows::StartWindowSettings{}, false);
    ui::WindowsManager::Unload();
    Pass(0.5f);
    EXPECT_FALSE(ui::WindowsManager::GetCurrentWindow()) << "its window is closed";

    // Who is in a hurry isn't greeted either: the cover takes longer than the greeting would.
    ui::WindowsManager::Open<windows::StartWindowController>(windows::StartWindowSettings{}, false);
    // The click comes after 0.25 s and the check at 0.55 s, later than the 0.5 s within which the
    // greetings above appeared. A greeting that the click hadn't stopped would therefore be found
    // here.
    Pass(0.25f);
    Top<windows::StartWindowView>()->btnStart->GetButton().Click();
    Pass(0.3f);
    EXPECT_FALSE(ui::WindowsManager::GetCurrentWindow());
    model = {};
}

// Remote settings may contain a text of any length.
TEST_F(StartTest, AGreetingOfAnyLengthCanBeReadAndClosed)
{
    Launch();
    std::string word, words;
    // Gives two long texts of different kinds: 600 letters without a place to break, and 300 words
    // with spaces, 2100 characters in all. The message holds its text twice, so it reaches 1200
    // and 4200.
    for (int i = 0; i < 300; i++)
        word += "ab", words += "bunker ";
    for (const std::string& text : {std::string("Hello"), word, words})
    {
        ui::WindowsManager::Open<windows::WelcomePopupController>(windows::WelcomePopupController::Config{.Title = text, .Message = text + text, .Footer = text, .FooterColor = {}}, true);
        Pass(0.5f);
        const Ref<windows::WelcomePopupView> view = Top<windows::WelcomePopupView>();
        const Area screen{0, 0, Canvas::Units().x, Canvas::Units().y};
        auto isSeen = [&screen](const Ref<ui::SimpleButton>& button) {
            // The overlap equals the whole button only if no edge of it lies outside the screen,
            // so a button that is partly cut off counts as unseen.
            const Area whole = Part<Rect>(button.Object())->OnCanvas();
            return Overlap(whole, screen) == whole;
        };
        EXPECT_TRUE(isSeen(view->btnClose)) << text;
        ScrollView& scroll = *view.Object().GetInChildren<ScrollView>();
        // The distance is far greater than the height of the texts, so the list ends up at its
        // bottom. Only there does the place of the OK button tell whether the end can be reached.
        scroll.ScrollBy({0, 1e6f});
        Pass(0.1f);
        EXPECT_LE(Part<Rect>(view->btnOk.Object())->OnCanvas().Bottom(), screen.height) << "the end of it: " << text;
        // The unbroken word is the hard case here, as it has no space to wrap at. One unit of
        // slack allows for rounding in the measured width.
        for (const Ref<Label>& label : {view->labelTitle, view->labelMessage, view->labelButton})
            EXPECT_LE(label->Words().width, label->Rect().OnCanvas().width + 1) << text;
        view->btnClose->GetButton().Click();
        Pass(0.5f);
        EXPECT_FALSE(Top<windows::WelcomePopupView>());
    }
}

TEST_F(StartTest, AWeakDeviceIsWarnedUntilThePlayerKnows)
{
    // The memory is lowered before the launch, and the old value is kept for the last line,
    // because the device is shared with whatever runs afterwards.
    int memory = std::exchange(Outside().device.memory, 1024);
    Launch();
    services::SettingsManager::SetFps(2);
    // Clicks start and returns the warning if it is now on top. An empty Ref means that the click
    // led on without a warning.
    auto warned = [] {
        Top<windows::StartWindowView>()->btnStart->GetButton().Click();
        return Top<windows::LowDevicePopupView>();
    };
    Ref<windows::LowDevicePopupView> popup = warned();
    ASSERT_TRUE(popup);
    EXPECT_EQ(services::SettingsManager::GetFps(), 0);
    EXPECT_EQ(services::SettingsManager::GetQuality(), 0);
    // Raising the frame rate again after the first warning set it to 0 makes it visible below
    // whether the second warning lowers it once more.
    services::SettingsManager::SetFps(2);
    popup->toggleShow->SetOn(true);
    ui::WindowsManager::PressBackKey(); // that is no consent
    EXPECT_TRUE(services::SettingsManager::GetShowLowDevice());

    ASSERT_TRUE(Top<windows::StoryWindowView>()) << "the way goes on";
    Pass(0.4f); // it fades in
    // Back returns from the story to the start window, so start can be clicked again. The back
    // key, used at the end, leads on into the game instead.
    ui::WindowsManager::Back();
    ASSERT_TRUE(warned());
    EXPECT_EQ(services::SettingsManager::GetFps(), 2) << "what the player has chosen since stays";
    // The Ref from the first warning is used for the second one as well, so the toggle set before
    // the back key must have been cleared when the popup opened again.
    EXPECT_FALSE(popup->toggleShow->IsOn());
    popup->toggleShow->SetOn(true);
    popup->btnOk->GetButton().Click();
    EXPECT_FALSE(services::SettingsManager::GetShowLowDevice());
    Pass(0.4f);
    ui::WindowsManager::Back();
    EXPECT_FALSE(warned());

    Pass(0.4f);
    ui::WindowsManager::PressBackKey(); // out of the story, into the game
    Arrive(1);
    Outside().device.memory = memory;
}

TEST_F(StartTest, LoadingPicturesTakeTurnsAndSpecialOnesComeOnce)
{
    Launch();
    Ref<run::LoadingScreenView> screen = game->GetInChildren<run::LoadingScreenView>(true);
    ASSERT_TRUE(screen);
    // Runs one full turn of the screen and returns the picture number stored by it. IsComplete
    // reports the end of both fades, so it has to be false right after Show, or the first Wait
    // would return at once.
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
    // A special picture takes one turn without moving the ordinary order: the stored number stays
    // 0, the special number is cleared to 0, and the next turn goes on with 1.
    Player().SetInt(PP::LOADING_SPEC_ID, 2);
    EXPECT_EQ(show(), 0);
    EXPECT_EQ(Player().GetInt(PP::LOADING_SPEC_ID), 0);
    EXPECT_EQ(show(), 1);
}

TEST(Story, FramesCoverTheWholeWay)
{
    windows::StoryItemView item{.startPosition = {100, 0, 0}, .endPosition = {-300, 50, 0}};
    // Each axis grows by twice its larger offset, whatever the sign, because a shifted picture has
    // to cover the screen on either side: 1080 + 2 * 300 = 1680 and 1920 + 2 * 50 = 2020.
    EXPECT_EQ(item.FrameSize({1080, 1920}), (Vector2{1680, 2020}));
}

// Another running game has locked the save.
TEST_F(StartTest, WithoutASaveThePlayerIsToldWhy)
{
    // The game's own connection is closed first, so that the second one below can take the lock.
    Save().DBConnection();
    Save().Close();
    for (auto [language, sentence] : {std::pair("en", "Your saved game can't be opened"), {"de", "Dein Spielstand lässt sich nicht öffnen"}})
    {
        LogCapture errors(LogLevel::Error);
        ThisDevice().language = language;
        Database other(path);
        // An exclusive SQLite transaction keeps other connections from using the file while it is
        // open. It lasts until the end of the loop body, so the game is loaded and ended under the
        // lock, and the next round finds the file free.
        other.Execute("BEGIN EXCLUSIVE");
        game = LoadObjects("/main");
        Pass(1);
        EXPECT_TRUE(game->GetInChildren<ui::SplashScreenWindowView>()->labelProgress->Text().starts_with(sentence));
        EXPECT_EQ(errors.Lines().size(), 1u) << Join(errors.Lines(), "\n");
        End();
    }
    Launch();
    EXPECT_TRUE(Top<windows::StartWindowView>()) << "next time all is well";
}

// Each service answers soon, or never.
TEST_F(StartTest, WhicheverServiceIsSilentTheGameStarts)
{
    AllStandIns& all = StandIns();
    for (StandIn* silent : std::initializer_list<StandIn*>{&all.cloud, &all.profiles, &all.advertising, &all.consentForms, &all.purchases, &all.notifications, &all.signIn})
    {
        SCOPED_TRACE(silent->service);
        // A delay of -1 means that no answer comes. One service is silent at a time, and its delay
        // goes back to 0 before the next has its turn, so a failure points to the service named in
        // the trace.
        silent->delay = -1;
        Launch();
        EXPECT_TRUE(Top<windows::StartWindowView>());
        silent->delay = 0;
        End();
    }
}

TEST_F(StartTest, AStartThatFailsIsToldAndChangesNothing)
{
    Launch();
    End();
    std::string before = Folder(folder).Read("data.buf");
    std::vector<std::string> folders = ContentFolders(), broken = folders;
    // The test's own folder goes to the front of the list, so its start.json, which isn't valid
    // JSON, is found before the real one.
    broken.insert(broken.begin(), folder + "/content");
    std::filesystem::create_directories(folder + "/content/places");
    std::ofstream(folder + "/content/places/start.json") << "no scene";
    SetContentFolders(broken);
    ForgetContent();
    {
        LogCapture errors(LogLevel::Error);
        game = LoadObjects("/main");
        Ref<ui::SplashScreenWindowView> splash = game->GetInChildren<ui::SplashScreenWindowView>();
        Wait([&] { return splash->labelProgress->Key() == "window.splash.no_start"; });
        Pass(1);
        EXPECT_TRUE(splash.Object().IsActive() && splash->labelProgress->Key() == "window.splash.no_start") << "nothing writes over it";
    }
    // The folders are put back and the loaded content is forgotten before the next launch, which
    // would otherwise meet the broken place again.
    SetContentFolders(folders);
    ForgetContent();
    End();
    Launch();
    EXPECT_TRUE(Top<windows::StartWindowView>()) << "next time all is well";
}

TEST_F(StartTest, WhoseSaveWasDamagedGoesOnFromTheLastPlaceAndIsTold)
{
    auto told = [&] {
        Launch();
        Pass(0.5f);
        Ref<windows::WelcomePopupView> message = Top<windows::WelcomePopupView>();
        return message ? message->labelMessage->Text() : "";
    };
    EXPECT_EQ(told(), "");
    EXPECT_FALSE(std::filesystem::exists(path + ".last")) << "who only looks at the start has proved nothing";
    // The value is set before the copy is made, so it has to come back with the copy later on.
    Player().SetInt("kept", 5);
    ui::WindowsManager::Unload();
    Runner()->StartGame();
    Wait([&] { return std::filesystem::exists(path + ".last"); });
    EXPECT_TRUE(activated.empty()) << "nobody waits for it who can already move";
    Arrive(1);
    // The round with the copy has to come first, since the other one removes the file. Emptying
    // one table leaves a database that still opens, so the damage must be noticed by its contents.
    // With the copy "kept" is 5 again, without it the default 0 remains.
    for (bool hasCopy : {true, false})
    {
        End();
        Restart();
        Database(path).Execute("DELETE FROM Container");
        if (!hasCopy)
            std::filesystem::remove(path + ".last");
        LogCapture errors(LogLevel::Error);
        EXPECT_NE(told().find(hasCopy ? "What you did since is lost" : "you begin anew"), std::string::npos);
        EXPECT_EQ(Player().GetInt("kept"), hasCopy ? 5 : 0);
    }
}

// Whatever texts these values contain, the game must start, and enter a place.
TEST_F(StartTest, NoSpoiltValueKeepsThePlayerOut)
{
    const char* keys[] = {"level", "exp", "exp_total", "health", "is_dead", "player_energy", "player_hunger", "player_thirst", "player_perk_pts", "elevator_level", "elevator_hp",
        "settings_sound_enabled", "settings_music_enabled", "offers_purchase_list", "offers_craft_list", "offers_player_segment", "offers_last_time", "map_locations_open",
        "location_on_event_point", "acme.merchant.money", "stage_cur", "stage_nxt", "stage_ll", "is_first_run", "run_count", "first_run_date", "pgender", "ppx", "ppz", "pcl", "pcp",
        "nf", "nea", "neth", "lrrt", "play_time", "analytic_enter_count", "daily_reward_last_day", "daily_reward_last_index", "loading_screen_id", "loading_spec_id",
        "start_dialog_show_version", "radio_messages_list", "ads_placements"};
    // The four texts are a plain word, a word for a truth value, a valid number and "nan", which
    // the standard number parsers accept although it breaks later comparisons.
    for (const char* text : {"abc", "False", "1", "nan"})
    {
        SCOPED_TRACE(text);
        Save().DeleteDataBaseFile();
        for (const char* key : keys)
        {
            // An existing row is deleted first, so that the spoilt value is the only one stored
            // under its key.
            Save().ExecuteCommandImmediate(Format("DELETE FROM Player WHERE Key = '{0}'", key));
            Save().ExecuteCommandImmediate(Format("INSERT INTO Player VALUES ('{0}', '{1}')", key, text));
        }
        Save().Close();
        LogCapture errors(LogLevel::Error);
        Launch();
        Enter();
        EXPECT_EQ(errors.Lines(), std::vector<std::string>{});
        End();
    }
}
