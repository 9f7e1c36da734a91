/*
 * Builds small places out of JSON, enters and leaves them, and checks what the save brings back:
 * trees, chests, creatures, the player's body and values kept by name. Visit() loads a place, runs
 * frames until its launch is complete and returns a Sight, the positions of what stands there;
 * Leave() unloads it and lets the save write. Later() moves the clock between two visits, which
 * decides whether a place is kept or generated anew. The tests therefore follow the order Visit,
 * Leave, Later, Visit. The last ones look at the borders and at the choice of the nearest way out.
 */
#include "engine/Engine.h"
#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/picture/DecalRenderer.h"
#include "game/actors/PlayerController.h"
#include "game/actors/body/PlayerCorpController.h"
#include "game/actors/enemies/EnemyManager.h"
#include "game/actors/targets/ContainerInteractionController.h"
#include "game/core/CurrentGame.h"
#include "game/core/StageIDs.h"
#include "game/core/times/TimeProviders.h"
#include "game/places/LocationStageManagers.h"
#include "game/places/placing/SceneBorders.h"
#include "game/player/PlayerCorp.h"
#include "game/player/PlayerManager.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/containers/LocationsDbHelper.h"
#include "game/player/inventory/Inventory.h"
#include "game/save/tables/ContainerToLocationDb.h"
#include "game/save/tables/EnvironmentDb.h"
#include "game/windows/hud/WayOutMark.h"
#include "game/world/EnviropmentObject.h"
#include "game/world/StageParams.h"
#include "tests/game/player/Life.h"

using namespace world;
using actors::Spawn;
using core::StageIDs;
using places::GeneralStageManager;
using places::SceneBorderElement;
using places::SceneBordersController;

namespace {

// Places with a few trees, a chest and some hares. The player does nothing there.
class KeptPlacesTest : public player::Life
{
protected:
    // A piece of JSON that Load() sets before the chest in the list of children, so it has to end
    // with a comma.
    std::string more;                                    // of what is there
    // Goes into the stage manager's own block before its other values and needs a comma at its end
    // as well.
    std::string settings;                                // its own

    // The comparison is exact to the last bit: a place that is kept must put its things at the
    // very same positions.
    struct Sight
    {
        std::vector<Vector3> trees, hares, chests;
        bool operator==(const Sight&) const = default;
    };
    void SetUp() override
    {
        player::Life::SetUp();
        Embody();
    }
    // The place must be gone before the base class takes down the game, since Leave() still uses
    // the save.
    void TearDown() override
    {
        Leave();
        player::Life::TearDown();
    }
    GeneralStageManager& Stage() { return *place->Get<GeneralStageManager>(); }
    // The name of the stage manager's component is put into the JSON, so one description serves
    // all kinds of places. It asks for eight trees and one chest; the chest lies under an inactive
    // object that is switched on when loading finishes.
    void Load(const std::string& kind, StageIDs stage)
    {
        place = LoadObjectsFrom(R"({ "name": "Place", "StageParams": {}, ")" + kind + R"(": { )" + settings + R"("_isSaveableStage": true, "spawnId": 140005, "_lootConfig": { "basic1": "forest-1" }, "_objectsToActivateOnLoadFinish": [ "Goods" ],
              "_enemySpawnAreas": [ { "center": [0, 5, 0], "extents": [15, 6, 15] } ], "_locationSettings": { "LocationSettings": { "_planeSize": [40, 40] } },
              "_biom": { "BiomSettings": { "_prefabs": [ { "ObjectType": "Tree", "TypeToPrefabArray": [ { "Prefab": "tree" } ] } ] } } },
            "EnviropmentManager": {}, "NatureScattererKeepableStageManagerComponent": { "_nature": { "NatureSettings": { "_densityMin": 8, "_densityMax": 8, "_objectsAmountsConfig": [ { "Type": "Tree", "MinAmount": 8 } ] } },
              "_prefabScatterAreas": [ { "center": [0, 5, 0], "extents": [15, 10, 15] } ] }, "children": [
            { "name": "Ground", "tag": "Terrain", "BoxCollider": { "_center": [0, -1, 0], "_size": [40, 2, 40] } }, { "like": "/enemies" },
            { "name": "Goods", "active": false, "children": [ )" + more + R"({ "name": "Chest", "position": [3, 0, 2], "PrefabPlacer": { "_config": [ { "Prefab": "/found:chest" } ], "_needKeep": true } } ] },
            { "name": "Scenery", "EnviropmentPool": { "_objectListAsset": { "EnviropmentPoolObjectList": { "_objectMap": [ "tree", "/found:chest" ] } } }, "PoolMonitor": {}, "EnviropmentPoolWatchdog": {}, "PrefabScatterer": {} } ],
            "parts": { "tree": { "name": "tree", "EnviropmentObject": {}, "SimpleWatchdogClient": {} } } })", "/kept");
        // Seeds by the clock, so two visits at different times would differ if the place didn't
        // bring its own seed.
        SharedRandom() = Random(int32_t(DeviceTime().Ticks()));
        Stage().Init(int(stage));
    }
    // A plane of 40 by 40 with the borders as a child of the place, so that Leave() removes them
    // together with it.
    SceneObject* LoadForestWithBorders()
    {
        Load("ForestStageManager", StageIDs::Forest1);
        SceneObject* borders = LoadObjectsFrom(R"({ "like": "borders" })", "/borders", place);
        LocationSettings land;
        land._planeSize = {40, 40};
        land._borderSizeQuads = 5;
        borders->Get<SceneBordersController>()->Resize(land);
        return borders;
    }
    Sight Look()
    {
        Sight seen;
        // Whatever isn't named "tree" counts as a chest; the description has no third kind.
        for (const Ref<EnviropmentObject>& thing : place->GetAllInChildren<EnviropmentObject>())
            (thing.Object().Name() == "tree" ? seen.trees : seen.chests).push_back(thing.Object().Position());
        // Takes all creatures, whether they are saved or not. SpawnAreasAddCreaturesThatArentSaved
        // needs both and relies on their order.
        for (const Ref<Spawn>& spawn : core::Game().Enemys->Spawns())
            seen.hares.push_back(spawn.Object().Position());
        return seen;
    }
    // Enters the place until the player could act there.
    Sight Visit(const std::string& kind, StageIDs stage)
    {
        Load(kind, stage);
        bool isThere = false;
        Mortal listener;
        // Has to be registered before Start(), or a launch that completes early would be missed.
        Stage().OnLaunchCompleteEvent.Add({&listener, [&] { isThere = true; }});
        Stage().Start(Stage().Launch());
        // At most 100 frames of 0.02, two seconds of game time; a launch that hangs fails the test
        // and doesn't block it.
        for (int i = 0; i < 100 && !isThere; i++)
            RunFrame(0.02f);
        EXPECT_TRUE(isThere);
        // These two calls, with a frame in between, finish the entry. The look around comes after
        // them, when the place is in the state in which the player would act.
        Stage().OnPrepareBeforeLoadScreenOff();
        RunFrame(0.02f);
        Stage().OnStageActivated();
        return Look();
    }
    void Leave()
    {
        // TearDown() calls this too, often after the test itself has already left.
        if (!place)
            return;
        // Comes before the destruction, while the stage still has its objects.
        Stage().OnBeforeStageSceneUnloaded();
        DestroyNow(*std::exchange(place, nullptr));
        RunFrame(0.02f);
        // Lets the save write what is pending, so that the next visit and the queries find it.
        Save().OnLateUpdate();
    }
    void Later(double minutes)
    {
        SetDeviceTime(DeviceTime() + TimeSpan::FromMinutes(minutes));
        // The game's time follows the device clock here at once and not at some later moment.
        The<core::TimeManager>().Sync();
    }
};

}

// Dead creatures and things that were taken stay away until the place is generated anew, in every time zone.
TEST_F(KeptPlacesTest, ComeBackAsTheyWereLeft)
{
    The<core::TimeManager>().SetProvider(std::make_unique<core::MockTimeProvider>());
    // kept is the number of minutes after which the place must be the same, gone the further
    // minutes after which it must be new; 0 means that it isn't made anew.
    struct Case { const char* kind; StageIDs stage; double kept, gone; const char* zone; };
    // 59.5 minutes keep the gas station and 60.5 renew it. The mine still stands after a million
    // minutes, nearly two years.
    for (auto [kind, stage, kept, gone, zone] : {Case{"GasStationStageManager", StageIDs::GasStation, 59.5, 1, "EAST-2"}, Case{"GasStationStageManager", StageIDs::GasStation, 59.5, 1, "WEST5"},
             Case{"NonRecreatableStageManager", StageIDs::OldMine, 1e6, 0, "UTC0"}})
    {
        // POSIX counts the offset westwards: EAST-2 is two hours ahead of UTC, WEST5 five behind.
        // tzset() makes the C library take the new value over.
        setenv("TZ", zone, 1);
        tzset();
        Later(0);
        Sight first = Visit(kind, stage);
        EXPECT_EQ(first.trees.size(), 8);
        EXPECT_EQ(first.chests.size(), 1);
        // An assertion, because the first hare is taken out by its index below.
        ASSERT_GT(first.hares.size(), 2);
        EXPECT_EQ(Saved<int>("SELECT COUNT(*) FROM Spawns"), int(first.hares.size()));
        core::Game().Enemys->Spawns()[0]->Release();
        // The first object has to be a tree, since the first tree is struck from the expected ones
        // two lines on. Look() keeps the same order.
        place->GetAllInChildren<EnviropmentObject>()[0]->Release();
        first.hares.erase(first.hares.begin());
        first.trees.erase(first.trees.begin());
        Leave();
        Later(kept);
        Sight again = Visit(kind, stage);
        EXPECT_EQ(again.trees, first.trees) << kind;
        EXPECT_EQ(again.chests, first.chests) << kind;
        // Creatures are compared by number and not by position, unlike the trees.
        EXPECT_EQ(again.hares.size(), first.hares.size()) << kind;
        Leave();
        if (gone == 0)
            continue;
        Later(gone);
        Sight other = Visit(kind, stage);
        EXPECT_EQ(other.trees.size(), 8);
        EXPECT_NE(other.trees, first.trees);
        EXPECT_EQ(other.chests.size(), 1);
        Leave();
        // Eight trees and one chest. Rows of the former place would raise the number.
        EXPECT_EQ(Saved<int>("SELECT COUNT(*) FROM Environment"), 9) << "nothing is left of the former one";
        // The next case can be the same place in another time zone and must find no trace of this
        // one.
        Save().ExecuteCommandImmediate("DELETE FROM Environment; DELETE FROM Spawns; DELETE FROM Locations");
    }
}

TEST_F(KeptPlacesTest, AnEmptiedBoxStaysOpen)
{
    // Looked up at each call, because the second visit builds new objects.
    auto box = [this] { return place->GetInChildren<actors::LootContainerInteractionController>(); };
    auto isOpen = [&] { return box().Object().GetInParents<Animator>()->GetBool("IsOpened"); };
    Visit("NonRecreatableStageManager", StageIDs::OldMine);
    EXPECT_FALSE(isOpen());
    player::ContainerModel& things = *box()->Container();
    // A box that was empty from the start would prove nothing about emptying it.
    ASSERT_FALSE(things.IsEmpty());
    for (int cell = 0; cell < things.Size(); cell++)
        things.DestroyItem(cell);
    // The end of the raid is what makes the emptied box open; the next visit has to know it from
    // the save.
    box()->OnRaidFinish();
    EXPECT_TRUE(isOpen());
    Leave();
    Visit("NonRecreatableStageManager", StageIDs::OldMine);
    EXPECT_TRUE(isOpen());
}

// Else whoever comes from there would find the same forest each time.
TEST_F(KeptPlacesTest, TheirSeedDecidesNothingAfterwards)
{
    std::set<int> drawn;
    for (int visit = 0; visit < 3; visit++)
    {
        Visit("NonRecreatableStageManager", StageIDs::OldMine);
        // A place that left its own seed in the shared generator would give the same number three
        // times, and the set would hold one. Three free draws out of a million coincide about
        // three times in a million.
        drawn.insert(SharedRandom().Range(0, 1'000'000));
        Leave();
        // Another time gives Load() another seed for the next round.
        Later(1);
    }
    EXPECT_EQ(drawn.size(), 3u);
}

// The player's things stay where he died until he has fetched them.
TEST_F(KeptPlacesTest, ABodyOutlivesThePlaceAroundIt)
{
    constexpr int Log = 20040;
    const Vector3 where{4, 0, -3};
    // Searches everywhere and not just below the place, so a second body would be noticed wherever
    // it stood.
    auto bodies = [] { return FindAll<actors::PlayerCorpController>(); };
    Visit("GasStationStageManager", StageIDs::GasStation);
    Leave();
    // Stands for a death: a container with seven logs, and the three values that say where the
    // body lies and which container belongs to it.
    player::ContainerModel& things = Player().Inventory().PermanentRepository().AddContainer<player::ContainerModel>(1, save::ContainerType::Corp);
    things.InstantiateItem(0, *Items().Items().at(Log), 7);
    Data().SetFloat(PP::PLAYER_CORP_LOCATION, float(StageIDs::GasStation));
    Data().SetVector3(PP::PLAYER_CORP_POSITION, where);
    Data().SetString(PP::PLAYER_CORP_UUID, things.UUID().ToText());
    // After 7 minutes the place is still the same; 61 more have it generated anew, and the body
    // must be there both times.
    for (double minutes : {7, 61})
    {
        Later(minutes);
        Visit("GasStationStageManager", StageIDs::GasStation);
        ASSERT_EQ(bodies().size(), 1u) << minutes;
        EXPECT_LT(Distance(bodies()[0].Object().Position(), where), 0.1f);
        EXPECT_EQ(player::PlayerCorp::Things()->GetItems()[0]->Amount(), 7);
        Leave();
    }
    // Fetching the last thing ends it: at the next visit there is no body, and the record of its
    // place is deleted too.
    things.DestroyItem(0);
    Later(61);
    Visit("GasStationStageManager", StageIDs::GasStation);
    EXPECT_TRUE(bodies().empty());
    EXPECT_FALSE(Data().Has(PP::PLAYER_CORP_LOCATION));
}

// Creatures of a spawn area are new at each visit; all others are saved.
TEST_F(KeptPlacesTest, SpawnAreasAddCreaturesThatArentSaved)
{
    // Without _needSave, so this pack isn't written to the save.
    more = R"({ "name": "Den", "EnemySpawnArea": { "_spawnConfigID": 140005, "_bounds": [ { "center": [5, 5, 5], "extents": [2, 6, 2] } ] } },)";
    for (int visit = 0; visit < 2; visit++)
    {
        std::vector<Vector3> all = Visit("NonRecreatableStageManager", StageIDs::OldMine).hares;
        int saved = Saved<int>("SELECT COUNT(*) FROM Spawns");
        EXPECT_GT(saved, 2);
        // At least three creatures more than the saved ones, which are the den's.
        EXPECT_GT(int(all.size()), saved + 2);
        // The unsaved ones stand behind the saved ones in the list. The area reaches 2 to each
        // side of (5, 5), so its corner is 2.83 away and 3 is enough.
        for (size_t i = size_t(saved); i < all.size(); i++)
            EXPECT_LT(Distance(all[i], {5, 0, 5}), 3);
        Leave();
    }
}

// Else another pack would join it at each visit, and a dead one would be back.
TEST_F(KeptPlacesTest, ASavedPackComesOnce)
{
    more = R"({ "name": "Den", "EnemySpawnArea": { "_spawnConfigID": 140106, "_needSave": true, "_bounds": [ { "center": [5, 5, 5], "extents": [2, 6, 2] } ] } },)";
    const std::vector<Vector3> all = Visit("NonRecreatableStageManager", StageIDs::OldMine).hares;
    ASSERT_GT(all.size(), 3u);
    EXPECT_EQ(Saved<int>("SELECT COUNT(*) FROM Spawns"), int(all.size()));
    // The last one in the list is released, and the save must remember that: one fewer at the next
    // visit, neither the old number nor a second pack on top.
    core::Game().Enemys->Spawns().back()->Release();
    Leave();
    EXPECT_EQ(Visit("NonRecreatableStageManager", StageIDs::OldMine).hares.size(), all.size() - 1);
}

// The map asks for a new one by a record without a seed.
TEST_F(KeptPlacesTest, PassingOnesAreNewWhenTheMapSaysSo)
{
    // The settings name no _dataBaseId here, and the place is then kept under Home, so this is the
    // record it reads.
    player::LocationsDbHelper::CreateDataRecord(int(save::DatabaseLocation::Home));
    Save().OnLateUpdate();
    Sight first = Visit("TemporaryStageManager", StageIDs::AbandonedCamp);
    Leave();
    // More than the hour that renews a gas station, but this kind of place doesn't go by the
    // clock.
    Later(100);
    EXPECT_EQ(Visit("TemporaryStageManager", StageIDs::AbandonedCamp).trees, first.trees);
    Leave();
    player::LocationsDbHelper::DeleteDataRecord(int(save::DatabaseLocation::Home));
    // Moves the clock before the new record, so the new place is seeded from another moment than
    // the first.
    Later(1);
    player::LocationsDbHelper::CreateDataRecord(int(save::DatabaseLocation::Home));
    Save().OnLateUpdate();
    EXPECT_NE(Visit("TemporaryStageManager", StageIDs::AbandonedCamp).trees, first.trees);
    EXPECT_EQ(Data().GetInt("Home_generate_count"), 3);
}

// Tasks rather lead to places that aren't as the player left them. One that he has just emptied is no such place, even while he is in it.
TEST_F(KeptPlacesTest, AreAsLeftFromTheFirstVisitUntilTheyAreMadeAnew)
{
    // The gas station grows old by the clock, hence 61 minutes. The camp is renewed by its record,
    // so no time has to pass.
    const struct { const char *kind, *place; StageIDs stage; double minutes; } cases[] = {{"GasStationStageManager", "GasStation", StageIDs::GasStation, 61}, {"TemporaryStageManager", "AbandonedCamp", StageIDs::AbandonedCamp, 0}};
    for (const auto& [kind, name, stage, minutes] : cases)
    {
        // IsAsLeft() asks by stage, so the place has to be kept under its proper name here.
        settings = Format(R"("_dataBaseId": "{0}", )", name);
        EXPECT_FALSE(places::IsAsLeft(stage)) << name;
        Visit(kind, stage);
        Save().OnLateUpdate();
        EXPECT_TRUE(places::IsAsLeft(stage)) << name;
        Leave();
        EXPECT_TRUE(places::IsAsLeft(stage)) << name;
        Later(minutes);
        if (stage == StageIDs::AbandonedCamp)            // the map opens it again
        {
            player::LocationsDbHelper::DeleteDataRecord(int(save::DatabaseLocation::AbandonedCamp));
            player::LocationsDbHelper::CreateDataRecord(int(save::DatabaseLocation::AbandonedCamp));
            Save().OnLateUpdate();
        }
        // Asked from outside, before anybody enters again: the answer must come from the record
        // and the time alone.
        EXPECT_FALSE(places::IsAsLeft(stage)) << name;
    }
}

TEST_F(KeptPlacesTest, BeginAgainWhenTheGameWasClosedWhileTheyGrew)
{
    settings = R"("_dataBaseId": "GasStation", )";       // whose values by names are cleared away each time the save is opened
    Load("NonRecreatableStageManager", StageIDs::OldMine);
    Stage().Start(Stage().Launch());
    // Six frames, 0.12 seconds, take the launch far enough to have written something, which the
    // check of half confirms.
    for (int i = 0; i < 6; i++)
        RunFrame(0.02f);
    int half = Saved<int>("SELECT COUNT(*) FROM Environment") + Saved<int>("SELECT COUNT(*) FROM Spawns");
    EXPECT_GT(half, 0);
    // Not by Leave(): a game that is closed doesn't get to unload its stage properly.
    DestroyNow(*std::exchange(place, nullptr));
    RunFrame(0.02f);
    Save().Close();
    Later(5);
    Sight seen = Visit("NonRecreatableStageManager", StageIDs::OldMine);
    // Exactly eight, so the trees of the broken start neither remain beside the new ones nor count
    // towards them.
    EXPECT_EQ(seen.trees.size(), 8);
    EXPECT_EQ(seen.chests.size(), 1);
    EXPECT_GT(seen.hares.size(), 2);
    Leave();
    // The place that was begun again is kept like any other.
    EXPECT_EQ(Visit("NonRecreatableStageManager", StageIDs::OldMine).trees, seen.trees);
}

TEST_F(KeptPlacesTest, RememberValuesByTheirNames)
{
    Load("NonRecreatableStageManager", StageIDs::OldMine);
    StageParams& values = *place->Get<StageParams>();
    EXPECT_FALSE(values.GetValue("doors"));
    values.SetValue("doors", "123");
    // The second value has to replace the first, which shows in the single row counted below.
    values.SetValue("doors", "213");
    Save().OnLateUpdate();
    EXPECT_EQ(Saved<int>("SELECT COUNT(*) FROM Entitys WHERE ParamName = 'doors'"), 1);
    // Reads the values back from the save, so the next line doesn't merely see what was still in
    // memory.
    values.ReadData(int(save::DatabaseLocation::Home));
    EXPECT_EQ(values.GetValue("doors"), "213");
    values.DeleteAll();
    values.ReadData(int(save::DatabaseLocation::Home));
    EXPECT_EQ(Saved<int>("SELECT COUNT(*) FROM Entitys WHERE ParamName = 'doors'"), 0);
}

// ---------------------------------------------------------------- borders

TEST_F(KeptPlacesTest, TheirBordersLieJustOutside)
{
    SceneObject* borders = LoadForestWithBorders();
    std::vector<Ref<SceneBorderElement>> walls = borders->GetAllInChildren<SceneBorderElement>();
    ASSERT_EQ(walls.size(), 4);
    // The walls stand 16.5 from the middle. Each is 33 wide, twice that distance, plus the depth
    // of a collider at both ends, so the corners are closed.
    EXPECT_EQ(walls[0]->Edge(), 16.5f);
    EXPECT_EQ(walls[0]->Width(), 33 + 2 * walls[0]->ColliderSizeZ());

    // Runs a frame first, so the borders can react to the player's new position. Inactive arrows
    // are searched too and then left out of the count.
    auto arrows = [&] {
        RunFrame(0.02f);
        return std::ranges::count_if(borders->GetAllInChildren<DecalRenderer>(true), [](const Ref<DecalRenderer>& arrow) { return arrow.Object().IsActive(); });
    };
    SceneObject& player = actors::PlayerController::Current().Object();
    // At 9 the player is 7.5 away from the wall at 16.5 and sees no arrow; at 15 he is 1.5 away.
    player.SetPosition({0, 0, 9});
    EXPECT_EQ(arrows(), 0);
    player.SetPosition({0, 0, 15});
    EXPECT_GT(arrows(), 3) << "whoever comes near one sees it coming";
}

// When the player walks to and fro between two ways out, the mark mustn't jump at each step.
TEST_F(KeptPlacesTest, TheirWayOutStaysUntilAnotherIsClearlyNearer)
{
    settings = R"("_enterPoints": [ { "Point": [0, 0, -14] }, { "Point": [0, 0, 14] } ], )";
    LoadForestWithBorders();
    std::optional<Vector3> way;
    // At -2 the southern way is nearer, 12 against 16, yet the northern one stays. At -9 it is 5
    // against 23 and the mark changes. Back at 1 the northern one leads by 13 to 15, too little to
    // change again; at 9 it does.
    const std::pair<float, bool> steps[] = {{1, true}, {-1, true}, {-2, true}, {-9, false}, {1, false}, {9, true}}; // north of the middle; whether the northern one is shown
    for (const auto& [north, isNorthern] : steps)
    {
        // The former choice goes in again at each step, since the function can prefer it only if
        // it is told.
        way = windows::NearestWayOut({0, 0, north}, way);
        ASSERT_TRUE(way);
        EXPECT_EQ(way->z > 0, isNorthern) << north;
    }
}
