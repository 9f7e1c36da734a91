/*
 * Plays whole trips between the start scene (1), the map (2), home (3) and other places, and
 * checks which scenes are loaded, unloaded or only hidden. StartGame, ExitStage or a stage's
 * OnStageExit begins a trip, and the STAGE values in Player() tell where it leads. Arrive then
 * waits until that many scenes have been activated since the launch, counting a hidden home that
 * is shown again. The lists `loaded` and `unloaded` keep the order of what happened, so the tests
 * compare them whole.
 */
#include "engine/base/Random.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/sound/Sounds.h"
#include "game/actors/PlayerController.h"
#include "game/actors/health/Influences.h"
#include "game/core/input/InputManager.h"
#include "game/places/GeneralStageManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/windows/map/BaseMapManager.h"
#include "game/windows/map/StageControls.h"
#include "game/windows/start/StartWindowController.h"
#include "tests/game/GameTest.h"
#include <fstream>

class RunnerTest : public GameTest
{
protected:
    // Continues a saved game in which these places were the current, the next and the last one.
    void GoOnFrom(int current, int next, int last)
    {
        Launch();
        Player().SetInt(PP::STAGE_CURRENT, current);
        Player().SetInt(PP::STAGE_NEXT, next);
        Player().SetInt(PP::STAGE_LAST_LOADED, last);
        Enter();
    }
};

TEST_F(RunnerTest, LeadsHomeOverTheMapAndBackWithoutLoadingAgain)
{
    LogCapture errors(LogLevel::Error);
    Launch();
    EXPECT_TRUE(Runner()->IsFirstRun());
    EXPECT_EQ(Player().GetInt(PP::RUN_COUNT), 1);
    EXPECT_FALSE(Engine().GetStage<places::GeneralStageManager>()) << "the start scene is no place to walk in";

    ui::WindowsManager::Unload();
    Runner()->StartGame();
    Runner()->StartGame(); // a second touch changes nothing
    Arrive(1);
    EXPECT_EQ(loaded, (std::vector{3}));
    EXPECT_EQ(unloaded, (std::vector{1}));
    EXPECT_EQ(Player().GetInt(PP::STAGE_LAST_LOADED), 3);
    EXPECT_EQ(Player().GetInt(PP::IS_FIRST_RUN, 1), 0);
    // This Ref does not keep the stage alive: it is still true while home is hidden behind the
    // map, and turns false when home is unloaded further below.
    Ref<places::GeneralStageManager> home = Engine().GetStage<places::GeneralStageManager>();
    ASSERT_TRUE(home);
    EXPECT_TRUE(actors::PlayerController::Current());
    EXPECT_TRUE(Engine().MainCamera());

    SoundCapture sounds;
    home->OnStageExit();
    Arrive(2);
    EXPECT_TRUE(sounds.Count("Global_Scene_Map") == 1 && sounds.Count("Global_Scene_Home") == 0);
    EXPECT_EQ(loaded, (std::vector{3, 2}));
    EXPECT_TRUE(home) << "it is only hidden";
    EXPECT_FALSE(Engine().MainCamera());
    EXPECT_FALSE(Engine().GetStage<places::GeneralStageManager>());

    Player().SetInt(PP::STAGE_NEXT, 3);
    Runner()->ExitStage();
    Arrive(3);
    EXPECT_EQ(unloaded, (std::vector{1, 2}));
    // The very same object is back, so home was shown again and not loaded a second time.
    EXPECT_EQ(Engine().GetStage<places::GeneralStageManager>(), home);

    // Any other place is unloaded when the player leaves it.
    home->OnStageExit();
    Arrive(4);
    Runner()->ResetCurrentScene();
    Player().SetInt(PP::STAGE_CURRENT, 5);
    Player().SetInt(PP::STAGE_NEXT, 5);
    Runner()->ExitStage();
    Arrive(5);
    // The start (1) went first, then the map (2) on the way home. The trip from the map to the
    // forest unloads the map once more, and with it the hidden home (3).
    EXPECT_EQ(unloaded, (std::vector{1, 2, 2, 3}));
    EXPECT_FALSE(home);
    EXPECT_EQ(Engine().GetStage<places::GeneralStageManager>()->SceneName(), "Forest1");
    EXPECT_EQ(errors.Lines(), std::vector<std::string>{});
}

// Each case: the places that were current, next and last when the game was closed, and the one that opens.
TEST_F(RunnerTest, GoesOnAtHomeOrOnTheMap)
{
    struct Case { int current, next, last, opens; };
    // 4 is a night, which goes on at home; 5 is a place that goes on at the map. In the last case
    // the game was closed on the map, and so it opens there although home is still the current
    // place.
    for (Case each : {Case{4, 4, 4, 3}, {3, 3, 3, 3}, {5, 5, 5, 2}, {3, 2, 2, 2}})
    {
        SCOPED_TRACE(each.last);
        GoOnFrom(each.current, each.next, each.last);
        EXPECT_EQ(loaded, (std::vector{each.opens}));
        EXPECT_EQ(Player().GetInt(PP::STAGE_LAST_LOADED), each.opens);
        End();
    }
}

// Enters the place at which the player stands on the map, with its button.
static void GoInFromMap(core::StageIDs stage)
{
    // Only the first matching point is clicked, and the return keeps a found one from reaching
    // FAIL. That ends just this helper, not the test that called it.
    for (const Ref<windows::BaseMapManager>& map : FindAll<windows::BaseMapManager>())
        for (const Ref<windows::BaseStagePoint>& point : map->Points())
            if (point->SettingsBase().stageId == stage)
                return point->ControlsBase().btnEnter->GetButton().Click();
    FAIL() << "it isn't on the map";
}

// The game is killed at any moment. The next time the player is at home, and can return there from the map.
TEST_F(RunnerTest, HomeIsOpenWhateverWasCutOff)
{
    struct Case { const char* when; int current, next, last; };
    for (Case each : {Case{"while a night loads", 4, 4, 3}, {"in a night", 4, 4, 4}, {"before home knew of its nights", 4, 2, 2}})
    {
        SCOPED_TRACE(each.when);
        GoOnFrom(each.current, each.next, each.last);
        // With 2 as the last place the game opens on the map itself. The other cases open at home
        // and must leave it first.
        if (each.last != 2)
        {
            EXPECT_EQ(loaded, (std::vector{3}));
            Engine().GetStage<places::GeneralStageManager>()->OnStageExit();
            Arrive(2);
        }
        EXPECT_EQ(loaded.back(), 2);
        GoInFromMap(core::StageIDs::Home);
        // The number depends on the case: coming home is the second arrival for a game that opened
        // on the map, and the third for the others.
        Arrive(activated.size() + 1);
        EXPECT_EQ(loaded.back(), 3);
        End();
    }
}
TEST_F(RunnerTest, WhoHasOnlyLookedAtTheMapBeginsAtHome)
{
    Launch();
    Enter();
    Engine().GetStage<places::GeneralStageManager>()->OnStageExit();
    Arrive(2);
    GoInFromMap(core::StageIDs::Home);
    Arrive(3);
    End();
    Launch();
    Enter();
    // `loaded` is empty again after a new launch, so this is the second start alone. Had the look
    // at the map been remembered as a trip, 2 would stand here.
    EXPECT_EQ(loaded, (std::vector{3}));
}

TEST_F(RunnerTest, WhoHasLeftDoesNotBleedToDeath)
{
    Launch();
    Enter();
    Ref<actors::PlayerController> player = actors::PlayerController::Current();
    player::HealthAttributive& health = The<player::PlayerManager>().HealthAttribute();
    Ref<actors::InfluencesContainer> wounds = player.Object().GetInChildren<actors::InfluencesContainer>();
    ASSERT_TRUE(wounds);
    auto wound = std::make_shared<actors::InfluenceBase>(-1);
    wound->AffectTime = 100, wound->TriggerInterval = 0.2f;
    // 1000 is more than the player has, as the end of the test shows. Any health left on the map
    // therefore means that the wound has not acted at all.
    wound->Effects = {{actors::InfluenceAffectionType::Health, 1000}};
    Engine().GetStage<places::GeneralStageManager>()->OnStageExit();
    // Added after leaving has begun, so that it falls into the time in which the player is still
    // in the scene but already on his way.
    wounds->AddInfluence(wound, nullptr);
    Arrive(2);
    EXPECT_GT(health.CurrentValue(), 0);
    EXPECT_EQ(Player().GetInt(PP::IS_PLAYER_DEAD), 0);
    EXPECT_EQ(loaded.back(), 2);

    GoInFromMap(core::StageIDs::Home);
    Arrive(3);
    Wait([&] { return health.CurrentValue() == 0; }); // it has waited for him
    EXPECT_EQ(Player().GetInt(PP::IS_PLAYER_DEAD), 1);
}

TEST_F(RunnerTest, APlaceThatCannotBeEnteredLeadsToTheMap)
{
    Launch();
    LogCapture errors(LogLevel::Error);
    Player().SetInt(PP::STAGE_CURRENT, 3);
    Enter();
    Player().SetInt(PP::STAGE_CURRENT, 99); // there is no such place
    Player().SetInt(PP::STAGE_NEXT, 99);
    Runner()->ResetCurrentScene();
    Runner()->ExitStage();
    Arrive(2);
    EXPECT_EQ(loaded.back(), 2);
    EXPECT_TRUE(errors.Has("99"));
    // Were the input still shut after the failed trip, the player would stand on the map and could
    // touch nothing.
    EXPECT_TRUE(Engine().Dependency().InputManager->IsAllInputEnable());

    Player().SetInt(PP::STAGE_CURRENT, 3);
    Player().SetInt(PP::STAGE_NEXT, 3);
    // A failed trip must not block the next one. From the map the way home still works.
    Runner()->ExitStage();
    Arrive(3);
    EXPECT_EQ(loaded.back(), 3);
}

// Neither the place nor the map can be loaded.
TEST_F(RunnerTest, WithoutAMapThePlayerIsBackAtTheStart)
{
    Launch();
    ui::WindowsManager::Unload();
    std::vector<std::string> folders = ContentFolders(), broken = folders;
    // The folder that comes first wins, so its unreadable map.json hides the real one while all
    // other content can still be found.
    broken.insert(broken.begin(), folder + "/content");
    std::filesystem::create_directories(folder + "/content/places");
    std::ofstream(folder + "/content/places/map.json") << "no scene";
    SetContentFolders(broken);
    ForgetContent();
    // A game that was last at 5 goes on at the map, which is just what can't be loaded now.
    Player().SetInt(PP::STAGE_LAST_LOADED, 5);
    Runner()->StartGame();
    Wait([] { return bool(Top<windows::StartWindowView>()); });
    SetContentFolders(folders);
    ForgetContent();
    Pass(2);
    Enter();
    // The failed try left no entry here. With the real folders back, the same save opens the map.
    EXPECT_EQ(loaded, (std::vector{2}));
}

TEST_F(RunnerTest, ANewGameWaitsUntilThePlayerHasArrived)
{
    Launch();
    ui::WindowsManager::Unload();
    Runner()->StartGame();
    // One second is too short for the trip to end, so both wishes for a new game fall into the
    // middle of it.
    Pass(1);
    Engine().StartNewGame();
    Engine().StartNewGame();
    Arrive(1);
    Runner()->ExitStage(); // too late
    NewRun();
    EXPECT_EQ(FindAll<world::StageManager>().size(), 1u);
    EXPECT_TRUE(Top<windows::StartWindowView>());
    // The launch counted 1 and the new run 2. A 3 would mean that both wishes had been carried
    // out, and a 1 that the save had been cleared.
    EXPECT_EQ(Player().GetInt(PP::RUN_COUNT), 2);
    EXPECT_TRUE(Engine().Dependency().InputManager->IsAllInputEnable());
}

// The game must go on, whatever the player touches, and however fast.
TEST_F(RunnerTest, WildTouchesStrandNobody)
{
    // Two rounds run unless SEEDS asks for another number. Text that is no number counts as 0, and
    // then no round runs at all.
    const char* more = std::getenv("SEEDS");
    for (int seed = 1; seed <= (more ? std::atoi(more) : 2); seed++)
    {
        SCOPED_TRACE(seed);
        LogCapture errors(LogLevel::Error);
        // The same seed draws the same touches again, so a failed round can be repeated by its
        // number.
        Random chance(seed);
        Launch();
        std::string trace;
        for (int i = 0; i < 150; i++)
        {
            int what = chance.Range(0, 100);
            Vector2 place(chance.Range(0.f, 1280.f), chance.Range(0.f, 720.f));
            std::vector<SeenWidget> seen = SeenWidgets();
            std::erase_if(seen, [](const SeenWidget& widget) { return widget.kind != "Button" && widget.kind != "Toggle"; });
            // Of the draws from 0 to 99, those below 60 aim at a button or toggle if one is seen,
            // and those up to 79 touch just anywhere. Then come the back key (80 to 89), a new
            // game (90) and leaving the place (91); the rest only let time pass.
            if (what < 60 && !seen.empty())
            {
                const SeenWidget& widget = seen[size_t(chance.Range(0, int(seen.size())))];
                trace += " " + widget.path.substr(widget.path.rfind('/') + 1);
                place = widget.area.Middle();
            }
            if (what < 80)
            {
                FingerDown(what % 2, place);
                FingerMoved(what % 2, place + Vector2(chance.Range(0.f, 40.f), 0));
                // When the draw can be divided by 3, the finger comes down, moves and is lifted
                // within one frame.
                if (what % 3) RunFrame(0.02f);
                FingerUp(what % 2);
            }
            else if (what < 90)
                ui::WindowsManager::PressBackKey();
            else if (what == 90)
                trace += " NEW", Engine().StartNewGame();
            else if (what == 91)
                trace += " STAGE", Runner()->ExitStage();
            // Three pauses in four are shorter than 0.3 s and hit a trip or an opening window
            // halfway. The fourth may last up to 3 s, so that some trips also end.
            Pass(chance.Range(0, 4) ? chance.Range(0.f, 0.3f) : chance.Range(0.f, 3.f));
        }
        AllFingersLost();
        Pass(10);
        Wait([] { return !Runner()->IsRunning() && Engine().Dependency().InputManager->IsAllInputEnable(); });
        std::vector<std::string> told = errors.Lines();
        std::erase_if(told, [](const std::string& line) { return line.starts_with("There is no window for "); });    // yet
        EXPECT_EQ(told, std::vector<std::string>{}) << trace;
        EXPECT_TRUE(ui::WindowsManager::GetCurrentWindow()) << trace;
        size_t shown = 0;
        // A hidden home still counts among the stages, so only the active ones are added up.
        for (const Ref<world::StageManager>& stage : FindAll<world::StageManager>()) shown += stage.Object().IsActive();
        EXPECT_EQ(shown, 1u) << trace;
        End();
    }
}
