/*
 * Plays through nights and the return home with real stage managers in a small yard built from
 * JSON. Go() takes down the old yard, loads a new one and leads its stage through the order it
 * needs: Init, Launch until the routine ends, preparation, activation. Leave() is the way back,
 * and ends by saving. Player data, bunker and enemies are reached through the running game and not
 * through the yard, so a test can compare them across a change of stage. Strike(), Kill() and
 * Await() then drive the fight frame by frame.
 */
#include "engine/Engine.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/object/ContentDocuments.h"
#include "game/actors/MovementModules.h"
#include "game/actors/PlayerController.h"
#include "game/actors/enemies/EnemyManager.h"
#include "game/core/StageIDs.h"
#include "game/home/BunkerInteractionController.h"
#include "game/home/BunkerManager.h"
#include "game/home/DefenceManagers.h"
#include "game/home/NightStageManager.h"
#include "game/player/perks/PerquisiteContainer.h"
#include "tests/game/player/Life.h"

using namespace actors;
using namespace world;
using core::StageIDs;
using places::GeneralStageManager;
using home::HomeStageManagerMain;
using home::NightStageManager;

namespace {

// A bare yard with the lift, by day and at night.
class NightTest : public player::Life
{
protected:
    void SetUp() override
    {
        player::Life::SetUp();
        Embody();
    }
    void TearDown() override
    {
        // The yard goes first, because Leave() still needs the life beneath it for unloading and
        // saving.
        Leave();
        player::Life::TearDown();
    }
    static home::BunkerManager& Bunker() { return *The<run::GameEngine>().BunkerManager(); }
    static EnemyManager& Enemies() { return *core::Game().Enemys; }
    NightStageManager& Night() { return *place->Get<NightStageManager>(); }
    int Value(const char* key) { return Data().GetInt(key); }

    void Go(const std::string& ruler, const std::string& type, StageIDs id)
    {
        Leave();
        // The name of the stage manager is also its key in the JSON, so one yard serves for night
        // and home. Enemies appear in a strip around z = -12: with extents of 2 and 1 it reaches
        // from -2 to 2 in x and from -13 to -11 in z.
        place = LoadObjectsFrom(R"({ "name": "Yard", "StageParams": {}, "EnviropmentManager": {}, "NavigationSurface": { "_layers": ["ground"] },
            ")" + ruler + R"(": { "_stageType": ")" + type + R"(", "_dataBaseId": "Home", "_isSaveableStage": true, "_locationSettings": { "LocationSettings": { "_planeSize": [40, 40] } },
              "_enemySpawnAreas": [ { "center": [0, 5, -12], "extents": [2, 6, 1] } ] }, "children": [
            { "name": "Ground", "tag": "Terrain", "BoxCollider": { "_center": [0, -1, 0], "_size": [40, 2, 40] } }, { "like": "/enemies" }, { "like": "/house" },
            { "name": "Scenery", "EnviropmentPool": { "_objectListAsset": "/everywhere" }, "PoolMonitor": {}, "EnviropmentPoolWatchdog": {}, "PrefabScatterer": {} } ] })", "/yard");
        GeneralStageManager& stage = *place->Get<GeneralStageManager>();
        stage.Init(int(id));
        RoutineHandle launch = stage.Start(stage.Launch());
        // At most 200 frames of 0.02, which is four seconds of game time. A launch that hangs
        // fails at the check below instead of blocking the tests.
        for (int i = 0; i < 200 && launch.IsRunning(); i++)
            RunFrame(0.02f);
        ASSERT_FALSE(launch.IsRunning());
        stage.OnPrepareBeforeLoadScreenOff();
        RunFrame(0.02f);
        stage.OnStageActivated();
    }
    void BeginNight() { Go("NightStageManager", "Night", StageIDs::Night); }
    void GoHome() { Go("HomeStageManagerMain", "Home", StageIDs::Home); }
    void Leave()
    {
        // Go() and TearDown() both come here, so there may be no yard yet, or none any more.
        if (!place)
            return;
        place->Get<GeneralStageManager>()->OnStageDeactivated();
        place->Get<GeneralStageManager>()->OnBeforeStageSceneUnloaded();
        // The field is emptied before the yard is destroyed, so it never points to a dead object
        // and a second call does nothing.
        DestroyNow(*std::exchange(place, nullptr));
        RunFrame(0.02f);
        Save().OnLateUpdate();
    }
    // Waits until so many enemies are alive.
    static void Await(int count)
    {
        // Waits up to 50 seconds of game time for exactly this number. If more are alive it goes
        // on waiting, and fails unless the number drops to it. ASSERT_EQ is the reason why it
        // returns nothing.
        for (int i = 0; i < 500 && Enemies().SpawnAmountAlive() != count; i++)
            RunFrame(0.1f);
        ASSERT_EQ(Enemies().SpawnAmountAlive(), count);
    }
    static void Kill(const Ref<Spawn>& foe) { foe->Controller()->Model()->Health()->SetCurrentValue(0); }
    static void KillAll()
    {
        // It goes through a copy, because killing may change the list of the manager while the
        // loop is still running.
        for (const Ref<Spawn>& foe : std::vector(Enemies().Spawns()))
            Kill(foe);
    }
    static void Strike(interaction::IInteractionController& whom, int power)
    {
        interaction::BaseInteractionInfo blow(nullptr, "Test", nullptr);
        blow.AddElement(interaction::DamagePowerInfoElement{power});
        whom.Interact(blow);
    }
    static void Strike(int power) { Strike(*Bunker().InteractionController(), power); }
};

}

// The first night has two waves of three. It must also end when one dies in the moment in which the last one comes.
TEST_F(NightTest, IsWonOnceAllAreDead)
{
    player::LimitedIntValueAttribute& points = Player().Perquisites().PerquisitePointsAttribute();
    // Noted before the night begins, so that the reward can be checked as a difference.
    const int before = points.CurrentValue();
    BeginNight();
    EXPECT_EQ(Value(PP::STAGE_CURRENT), int(StageIDs::Home));
    Await(1);
    // The night counts as started once its first enemy is there, not when the stage is activated.
    EXPECT_EQ(Value(PP::NIGHT_FINISHED), int(home::NightState::Started));
    Await(3);
    // The total is read while nobody is hurt yet, so killing one must lower it by exactly the full
    // health of that one.
    const int health = Value(PP::NIGHT_ENEMY_TOTAL_HP), first = Enemies().Spawns()[0]->Controller()->Model()->Health()->MaxValue();
    EXPECT_EQ(Value(PP::NIGHT_ENEMY_AMOUNT), 6);
    Kill(Enemies().Spawns()[0]);
    EXPECT_EQ(Value(PP::NIGHT_ENEMY_AMOUNT), 5);
    EXPECT_EQ(Value(PP::NIGHT_ENEMY_TOTAL_HP), health - first);
    KillAll();
    Mortal listener;
    // Whoever appears from now on is killed within the event that announces him. So the last enemy
    // dies while it is still being spawned, when a count that is updated too late would keep the
    // night open.
    Enemies().OnEnemySpawnedEvent.Add({&listener, [](Spawn&) { KillAll(); }});
    for (int i = 0; i < 400 && !Night().IsComplete(); i++)
        RunFrame(0.1f);
    ASSERT_TRUE(Night().IsComplete());
    EXPECT_EQ(Value(PP::NIGHT_FINISHED), int(home::NightState::Victory));
    EXPECT_FALSE(Value(PP::NIGHT_ENEMY_AMOUNT));

    Strike(1000);                                        // an arrow was still on its way
    EXPECT_FALSE(Night().IsFailed());
    const int whole = Player().HealthAttribute().CurrentValue();
    Strike(*Player().Controller()->SelfDamaegableInteractionController(), 10);
    EXPECT_EQ(Player().HealthAttribute().CurrentValue(), whole) << "he can't step aside from the last one who bursts";
    // The reward isn't there at once. After five more seconds the lift has its next level and full
    // health, and the player has one more point.
    Pass(5, 0.1f);
    EXPECT_EQ(Bunker().LevelAttribute().CurrentValue(), 2);
    EXPECT_EQ(Bunker().HealthAttribute().NormalizedValue(), 1);
    EXPECT_EQ(points.CurrentValue(), before + 1);
    EXPECT_FALSE(Bunker().IsNightWindowReady()) << "it is told and paid";
}

// Whatever holds an enemy up: players mustn't have to look for the last one of a wave. Before their eyes it takes longer.
TEST_F(NightTest, WhoeverDoesntGetOnComesFromAnotherSide)
{
    for (bool isSeen : {false, true})
    {
        SCOPED_TRACE(isSeen ? "seen" : "unseen");
        BeginNight();
        Await(3);
        const Ref<Spawn> foe = Enemies().Spawns()[0];
        // Killed from the back, so that index 1 still means the same enemy if the dead leave the
        // list at once. The one at index 0 was kept before and stays alive.
        Kill(Enemies().Spawns()[2]);
        Kill(Enemies().Spawns()[1]);
        const Vector3 here = foe.Object().Position();
        SceneObject& eye = *LoadObjectsFrom(R"({ "name": "Eye", "Camera": { "_lens": 20 } })", "eye", place);
        // Forward is +z. From z - 8 the camera has the enemy before it, from z + 8 it has him
        // behind it.
        eye.SetPosition(here + Vector3{0, 0, isSeen ? -8.f : 8.f}); // it looks forward
        for (float side : {-1.f, 1.f})
            for (bool isAcross : {true, false})
            {
                const Vector3 to = isAcross ? Vector3{side, 0, 0} : Vector3{0, 0, side};
                // Four fences close him in. They stand 1 away and are 2.3 long and 0.3 thick, so
                // those across x reach to 1.15 in z, past the inner side of the others at 0.85,
                // and no corner stays open.
                SceneObject& fence = *LoadObjectsFrom(isAcross ? R"({ "name": "Fence", "NavigationObstacle": { "_size": [0.3, 2, 2.3] } })" : R"({ "name": "Fence", "NavigationObstacle": { "_size": [2.3, 2, 0.3] } })", "fence", place);
                fence.SetPosition(here + to);
            }
        // He must still be there after 8 seconds unseen or 16 seen, and outside the fence at most
        // 30 seconds later. The limit of 1.5 lies beyond the fence, so pushing against it isn't
        // taken for getting away.
        Pass(isSeen ? 16 : 8, 0.1f);
        EXPECT_LT(Distance(foe.Object().Position(), here), 1.5f);
        Pass(30, 0.1f);
        EXPECT_GT(Distance(foe.Object().Position(), here), 1.5f);
    }
}

// They get as near as they let each other, and then go on to the lift.
TEST_F(NightTest, TwoWhoWalkToOnePlaceDontWaitThereForEver)
{
    BeginNight();
    // This is a point on the ground. It hides the yard, which has the same name in the fixture.
    const Vector3 place{10, 0, -12};
    for (float x : {8.f, 12.f})
    {
        // The bounds have no width in x and z, so the place is fixed and only the height is left
        // open. One starts 2 to the left of the goal and the other 2 to the right.
        Enemies().CreateSpawnInBounds({{{x, 5, -12}, {0, 6, 0}}}, core::StringPoolIdentifier("walker-1"));
        Enemies().Spawns().back()->Controller()->MovementModule()->StartMoving(place);
    }
    const std::vector<Ref<Spawn>> both = Enemies().Spawns();
    Pass(8, 0.02f);
    // More than 2 away from the meeting point means that they have gone on. Two who block each
    // other would still be standing close to it.
    for (const Ref<Spawn>& foe : both)
        EXPECT_GT(Distance(foe.Object().Position(), place), 2);
}

TEST_F(NightTest, IsLostWithTheLift)
{
    BeginNight();
    Await(3);
    SetTimeScale(0);                                     // he is being asked whether he wants to leave
    Strike(1000);
    EXPECT_EQ(TimeScale(), 1) << "nobody is left to answer";
    EXPECT_TRUE(Night().IsFailed());
    // A blow that would kill at any other time must do nothing decisive once the night is lost.
    Strike(*Player().Controller()->SelfDamaegableInteractionController(), 1000);
    EXPECT_GT(Player().HealthAttribute().CurrentValue(), 0) << "he can't step aside any more";
    // The lift took 1000 and is left with 1, not 0.
    EXPECT_EQ(Bunker().HealthAttribute().CurrentValue(), 1);
    EXPECT_EQ(Value(PP::LOADING_SPEC_ID), 3) << "the way home shows it";
    // The three in the yard die, but that no longer wins a lost night. Of the six, the three who
    // hadn't come yet stay in the count until home clears it.
    KillAll();
    Pass(3, 0.1f);
    EXPECT_FALSE(Night().IsComplete());
    EXPECT_EQ(Value(PP::NIGHT_ENEMY_AMOUNT), 3) << "who was still to come is in the yard in the morning";

    GoHome();
    EXPECT_EQ(Value(PP::NIGHT_ENEMY_AMOUNT), 0);
    EXPECT_EQ(Value(PP::NIGHT_ENEMY_TOTAL_HP), 0);
}

// A night never begins behind the loading screen, so that a new one isn't taken for the one that was cut off.
TEST_F(NightTest, ThatWasCutOffIsToldOnceAtHome)
{
    BeginNight();
    EXPECT_FALSE(Bunker().IsNightWindowReady());
    Await(1);
    // The yard is destroyed without Leave(), so the stage hears nothing of its end and nothing is
    // saved on the way out, as when the game is cut off. Continue() then goes on from what was
    // saved before.
    DestroyNow(*std::exchange(place, nullptr));
    Continue();
    Embody();
    // Full health first, so that the 1 at the end can only come from what is done at home.
    Bunker().HealthAttribute().Reset(true);
    EXPECT_TRUE(Bunker().IsNightWindowReady());
    GoHome();
    EXPECT_FALSE(Bunker().IsNightWindowReady());
    EXPECT_EQ(Bunker().HealthAttribute().CurrentValue(), 1);
}

// The player can leave while the night is still being announced.
TEST_F(NightTest, ThatIsLostBeforeItBeganIsntToldTwice)
{
    BeginNight();
    // Nobody has been waited for here, so the lift is lost before the first enemy appears. The
    // frame after the blow lets the stage take notice.
    Strike(1000);
    RunFrame(0.02f);
    EXPECT_TRUE(Night().IsFailed());
    EXPECT_FALSE(Bunker().IsNightWindowReady());
}

TEST_F(NightTest, DoesntBeginWhenNobodyWouldCome)
{
    // There is no night to come at the highest level, nor at level 0.
    for (int level : {Bunker().LevelAttribute().MaxValue(), 0})
    {
        Bunker().LevelAttribute().SetCurrentValue(level);
        EXPECT_FALSE(Bunker().StartNight()) << level;
    }
}

// If he quits the game on the way up, he stands before the lift the next time, not in it.
TEST_F(NightTest, WhoHasDiedComesUpWithTheLift)
{
    const core::InputManager& input = *core::Game().InputManager;
    // Set before home is loaded, because the stage decides on arrival whether he comes up with the
    // lift.
    Data().SetInt(PP::IS_PLAYER_DEAD, 1);
    GoHome();
    // Asked in the middle of the ride. He can't be steered yet, but the position that home reports
    // for him is already the one before the lift, at z = -2.5.
    Pass(1.5, 0.02f);
    EXPECT_FALSE(input.IsGameInputEnable());
    EXPECT_NEAR(place->Get<HomeStageManagerMain>()->PlayerLocalPosition().z, -2.5f, 0.1f);
    // The ride may take ten more seconds. When input is given back, he must really stand where
    // home reported him, and the mark of his death must be gone.
    for (int i = 0; i < 500 && !input.IsGameInputEnable(); i++)
        RunFrame(0.02f);
    EXPECT_TRUE(input.IsGameInputEnable());
    EXPECT_NEAR(Player().Controller().Object().Position().z, -2.5f, 0.3f);
    EXPECT_EQ(Value(PP::IS_PLAYER_DEAD), 0);
}

TEST_F(NightTest, TheBedWaitsForItsEnd)
{
    GoHome();
    home::NormalDefenceManager normal;
    home::LevelCapDefenceManager late;
    int told = 0;
    Mortal listener;
    // Adding a bool counts the calls that allow the bed and passes over those that forbid it. It
    // must be allowed once, not again with each frame.
    late.CanInteractBedEvent.Add({&listener, [&](bool can) { told += can; }});
    EXPECT_TRUE(normal.CanSelectBed());
    EXPECT_FALSE(normal.CanStartFinish());
    EXPECT_FALSE(late.CanStartFinish());
    Pass(302);                                           // the day is long enough at the highest level
    EXPECT_TRUE(late.CanStartFinish());
    EXPECT_EQ(told, 1);

    BeginNight();
    // By night both managers follow the same rule: no bed and no finish until the defence is
    // complete.
    for (home::BunkerDefenceManagerBase* each : std::initializer_list<home::BunkerDefenceManagerBase*>{&normal, &late})
    {
        EXPECT_FALSE(each->CanSelectBed() || each->CanStartFinish());
        each->SetIsDefenceComplete(true);
        EXPECT_TRUE(each->CanSelectBed() && each->CanStartFinish());
    }
    // A new defence must take back the completion set above and the time that had passed, or the
    // bed would be ready at once.
    late.OnDefenceStarted();
    GoHome();
    EXPECT_FALSE(late.CanStartFinish()) << "it begins anew";
    late.Clear();
}

// From all places where enemies appear, in the game's own home.
TEST_F(NightTest, EverybodyFindsAWayToTheLift)
{
    // Kept in the field of the fixture, so that Leave() takes down this place as well. The stage
    // is launched but not activated, as the test asks for nothing but paths.
    place = LoadObjects("/places/night");
    GeneralStageManager& stage = *place->Get<GeneralStageManager>();
    stage.Init(int(StageIDs::Night));
    RoutineHandle launch = stage.Start(stage.Launch());
    for (int i = 0; i < 500 && launch.IsRunning(); i++)
        RunFrame(0.02f);
    ASSERT_FALSE(launch.IsRunning());
    for (const JsonNode& box : ContentDocuments::Get("/places/night")["NightStageManager"]["_enemySpawnAreas"])
        for (float side : {-0.9f, -0.3f, 0.3f, 0.9f})
        {
            // Both axes use the same side, so the four points lie on a diagonal through the area.
            // With a centre of -12 and an extent of 1 they are at -12.9, -12.3, -11.7 and -11.1.
            auto at = [&](int axis) { return box["center"][size_t(axis)].get<float>() + side * box["extents"][size_t(axis)].get<float>(); };
            // The point is taken at height 0 and may be moved by up to 2 to reach walkable ground.
            // If there is none, there is no path to ask for, so the test ends here.
            std::optional<Vector3> begin = NearestOnMesh({at(0), 0, at(2)}, 2);
            ASSERT_TRUE(begin) << at(0) << " " << at(2);
            // An incomplete path isn't enough: it would lead towards the lift and end somewhere
            // before it.
            EXPECT_EQ(FindPath(*begin, {0, 0, 2.5f}).status, PathStatus::Complete) << at(0) << " " << at(2);
        }
}
