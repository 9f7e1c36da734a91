/*
 * Tests how pieces of a house are chosen, placed, moved, upgraded, broken and saved. The fixture
 * loads a home over emptied building tables, and tests act through BuildingManager much as the
 * building window does: select, move, then place or cancel. Results are read from the pool
 * monitor, as one line of text from Standing, or straight from the database. ComeBack destroys the
 * home and loads it again, so what is checked after it has come out of the save. The grid tests
 * need neither home nor player.
 */
#include "engine/frame/Clock.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/object/ContentDocuments.h"
#include "engine/sound/Sounds.h"
#include "game/building/BuildingManager.h"
#include "game/building/Furniture.h"
#include "game/core/pools/PoolMonitor.h"
#include "game/core/pools/Pools.h"
#include "game/home/BunkerManager.h"
#include "game/home/HomeStageManager.h"
#include "game/interaction/InfoElements.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/interaction/ThingElements.h"
#include "game/interaction/watchdogs/PoolWatchdog.h"
#include "game/orders/CollectableInteractionControllers.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/AtHand.h"
#include "game/save/tables/BuildingDb.h"
#include "game/things/BenchInteractionController.h"
#include "game/things/ConctructionDoorControll.h"
#include "game/things/RadioInteractionController.h"
#include "game/ui/widgets/Bubbles.h"
#include "game/world/NearbySounds.h"
#include "tests/game/player/Held.h"
#include "tests/game/player/Life.h"

namespace building {

using namespace orders;
using namespace things;
using Cell = world::Cell;
using interaction::IContainerInteractionModelElement;
using interaction::IDamageableInteractionModelElement;
using interaction::PermanentContainerInteractionModelElement;
using player::BuildBlueprintAsset;
using player::BuildingAsset;

// The house in an empty yard, and a player who can pay for everything.
class Building : public player::Life
{
protected:
    // Null while the player is away. House and Monitor dereference it, so they may only be called
    // between Arrive and Leave.
    SceneObject* home = nullptr;

    void Arrive()
    {
        home = LoadObjectsFrom(R"({ "name": "Home", "EnviropmentManager": { "_locationSettings": { "LocationSettings": { "_planeSize": [60, 60], "_quadSize": 1.25, "_borderSizeQuads": 10 } } }, "HomeStageManagerMain": { "_stageType": "Home" },
            "children": [ { "like": "/house", "name": "House" } ] })", "home");
        // The pool's watchdog is told that its data is to be saved before the house loads its
        // pieces.
        House().Pool().Object().Get<interaction::KeepablePoolWatchdogComponent>()->SetNeedSaveData(true);
        House().Load();
    }
    void Leave()
    {
        // The exchange clears the field before destruction begins, so nothing can reach the dying
        // home through it.
        DestroyNow(*std::exchange(home, nullptr));
        RunFrame(0.02f);
    }
    // References to pieces taken before this call point into the destroyed home. Look pieces up
    // again with The or Newest afterwards.
    void ComeBack()
    {
        Leave();
        Continue();
        Arrive();
    }
    void SetUp() override
    {
        Life::SetUp();
        // SQLite then doesn't wait for the disk after each write, which makes the many small
        // commands of these tests faster.
        Save().ExecuteCommandImmediate("PRAGMA synchronous=OFF");
        Player().LevelAttribute().SetCurrentValue(60);
        save::BuildingDataDb();
        // The rows have to go before Arrive, because loading the house would turn them into
        // pieces.
        for (const char* table : {"BuildingFloor", "BuildingWall", "BuildingFurniture"})
            Save().ExecuteCommandImmediate(Format("DELETE FROM {0}", table));
        Arrive();
    }
    void TearDown() override
    {
        // A test may have left by itself, and then there is nothing to destroy.
        if (home)
            Leave();
        Life::TearDown();
    }

    BuildingManager& House() { return *home->GetInChildren<BuildingManager>(); }
    player::Inventory& Things() { return Player().Inventory(); }
    // Puts the ingredients for exactly one piece into a new storage container of 60 places. A test
    // that lays several pieces in a row therefore calls this once for each.
    void Pay(const BuildBlueprintAsset& plan)
    {
        auto& chest = Things().PermanentRepository().AddContainer<player::ContainerModel>(60, player::ContainerType::Storage);
        for (const player::Ingredient& part : plan.GetIngredients())
        {
            int count = part.Count;
            chest.InstantiateItem(*part.Item, count);
        }
    }
    // Finds a plan by the name of the prefab it builds, skipping plans whose building has no
    // prefab. An unknown name throws, so a misspelt piece ends the test with that name in the
    // message.
    static const BuildBlueprintAsset& Plan(std::string_view name)
    {
        for (const auto& [id, plan] : Items().BlueprintBuildings())
            if (plan->GetBuilding().Prefab() && plan->GetBuilding().Prefab()->Name() == name)
                return *plan;
        throw std::invalid_argument(std::string(name));
    }
    // Builds one there, as the window does.
    Ref<BrickBase> Build(std::string_view name, Vector3 at)
    {
        // Paying comes first, because a piece that can't be paid for is selected but blocked. The
        // last step passes false, so no further piece is offered; tests that build a row pass true
        // instead.
        Pay(Plan(name));
        EXPECT_TRUE(House().SelectBlueprint(Plan(name), at)) << name;
        House().MoveCurrentSelected(at);
        EXPECT_FALSE(House().CurrentSelection()->IsBlocked()) << name;
        House().PlaceCurrentPrefab(false, true);
        return Newest();
    }
    // A piece that is merely shown has the row id -1 and is skipped. The last one in the monitor's
    // order wins, and the result is null when no saved piece stands.
    Ref<BrickBase> Newest()
    {
        Ref<BrickBase> newest;
        for (BrickBase& brick : Monitor().GetActiveObjects<BrickBase>())
            if (brick.DbID() != -1)
                newest = brick;
        return newest;
    }
    // Takes the first active piece of that name without asking whether there is one, so at least
    // one must stand.
    BrickBase& The(std::string_view name) { return *Monitor().GetActiveObjects<BrickBase>({core::StringPoolIdentifier(name)}).begin(); }
    core::PoolMonitor& Monitor() { return *home->GetInChildren<core::PoolMonitor>(); }
    // All pieces of the house, each with its cell and its rotation: "chest 1:0/90 ".
    std::string Standing()
    {
        std::vector<std::string> names;
        for (BrickBase& brick : Monitor().GetActiveObjects<BrickBase>())
            if (brick.DbID() != -1)
            {
                // Cells are 2.5 wide, so a floor at (2.5, 0, 0) reads 1:0, and a wall at (2.5, 0,
                // 1.25), half a cell further, reads 1:0.5.
                const Vector3 at = brick.Object().LocalPosition();
                names.push_back(Format("{0} {1:0.#}:{2:0.#}/{3} ", brick.Object().Name(), at.x / 2.5f, at.z / 2.5f, brick.Rotation()));
            }
        // Sorting makes the text independent of the order in which the monitor lists the pieces,
        // so texts from before and after a reload can be compared.
        std::ranges::sort(names);
        std::string all;
        for (const std::string& name : names) all += name;
        return all;
    }
    int Rows(const char* table) { return Saved<int>(Format("SELECT COUNT(*) FROM Building{0}", table)); }
};

// The hill behind the bunker can't be climbed, and the lift's room is closed.
TEST_F(Building, StandsOnlyWhereOneCanGo)
{
    // The fixture loads the house without its surroundings. The slope and the shaft are taken from
    // the real bunker's data, so the test follows when that data changes.
    for (const JsonNode& part : ContentDocuments::Get("/places/bunker")["children"])
        if (part.value("name", "") == "Yard")
            for (const JsonNode& thing : part["children"])
                if (std::string name = thing.value("name", ""); name == "Slope" || name == "Shaft")
                    LoadObjectsFrom(thing.dump(), name, home);
    struct Spot { Vector3 at; bool isClosed; };
    for (auto [at, isClosed] : {Spot{{0, 0, 5}, true}, Spot{{0, 0, 7.5f}, true}, Spot{{-5, 0, 7.5f}, true}, Spot{{5, 0, 10}, true}, Spot{{2.5f, 0, -5}, false}, Spot{{10, 0, 2.5f}, false}})
    {
        ASSERT_TRUE(House().SelectBlueprint(Plan("bonfire"), at));
        House().MoveCurrentSelected(at);
        // A spot counts as closed in two cases: the piece is blocked there, or it was set down
        // somewhere other than the spot asked for.
        EXPECT_EQ(House().HasBlockerSelected(true) || House().CurrentSelection().Object().Position() != at, isClosed) << at.x << " " << at.z;
        House().CancelCurrentSelection();
    }
}

TEST(BuildingGrid, CellsAndWallsHavePlaces)
{
    using M = BuildingManager;
    // 1.25 / 2.5 is 0.5 and goes to 0, while 3.75 / 2.5 is 1.5 and goes to 2. The height of 9
    // plays no part.
    EXPECT_EQ(M::LocalPosition2Cell({1.25f, 9, 3.75f}), (Cell{0, 2})) << "halves go to the even one";
    EXPECT_EQ(M::Cell2LocalPosition({-1, 2}), Vector3(-2.5f, 0, 5));

    struct Case { Vector3 at; Cell behind; };
    // All points lie in cell 0:0, and the side they are nearest to decides the neighbour: at (1.1,
    // 0, 0.2) x outweighs z, which gives 1:0. The first and the last point are equally near to
    // several sides, and these cases fix which side wins.
    for (auto [at, behind] : {Case{{0, 0, 0}, {0, -1}}, Case{{1.1f, 0, 0.2f}, {1, 0}}, Case{{-1.1f, 0, 0}, {-1, 0}}, Case{{0.1f, 0, 1}, {0, 1}}, Case{{-0.5f, 0, -0.5f}, {0, 1}}})
        EXPECT_EQ(M::Position2WallLocation(at), (WallLocation{{0, 0}, behind})) << at.x << " " << at.z;
    // From wall to position and back must give the same wall for each of the four sides. The cell
    // has a negative coordinate, so rounding below zero is tried as well.
    for (Cell side : {Cell{0, 1}, Cell{0, -1}, Cell{1, 0}, Cell{-1, 0}})
    {
        WallLocation wall{{3, -2}, Cell{3, -2} + side};
        EXPECT_EQ(M::Position2WallLocation(M::WallLocation2Position(wall)), wall);
    }
    // The angle depends on which cell is named first, although both orders mean the same wall when
    // compared.
    EXPECT_EQ(M::GetWallRotation({{0, 0}, {-1, 0}}), Rotation(0, -90, 0));
    EXPECT_EQ(M::GetWallRotation({{0, 1}, {0, 0}}), Rotation(0, 180, 0));
}
TEST(BuildingGrid, AWallIsTheSameFromBothSides)
{
    const WallLocation wall{{1, 2}, {1, 3}}, turned{{1, 3}, {1, 2}};
    EXPECT_EQ(wall, turned);
    // Equal keys must have equal hashes, or a hashed container would miss a wall that is asked for
    // from its other side.
    EXPECT_EQ(std::hash<WallLocation>()(wall), std::hash<WallLocation>()(turned));
    Cell other;
    EXPECT_TRUE(wall.TryGetSecondCell({1, 3}, other));
    EXPECT_EQ(other, (Cell{1, 2}));
    // A cell that doesn't touch the wall gives false, and the out value isn't read after that.
    EXPECT_FALSE(wall.TryGetSecondCell({2, 2}, other));
    // Three walls meet each end of the given one: the one that continues it and the two that turn
    // off. Arrays compare element by element, so the order of the six counts, but not the order of
    // the two cells within a wall.
    const std::array<WallLocation, 6> around{{{{-1, 1}, {-1, 2}}, {{-1, 1}, {0, 1}}, {{-1, 2}, {0, 2}}, {{1, 1}, {1, 2}}, {{1, 1}, {0, 1}}, {{1, 2}, {0, 2}}}};
    EXPECT_EQ(WallLocation::GenerateWallAround({{0, 1}, {0, 2}}), around);
}

// ---- what templates repeat of the game's data
TEST_F(Building, EveryPieceIsWhatTheDataSays)
{
    for (const auto& [id, asset] : Items().Buildings())
    {
        const config::BaseConstructModel& model = *asset->GetModel();
        // The pool is asked for the id before anything is popped, so a prefab missing from it is
        // reported by the name of the model.
        ASSERT_TRUE(House().Pool()->TestID(core::StringPoolIdentifier(model.prefabId))) << model.name;
        Ref<BrickBase> brick = House().Pool()->Pop<BrickBase>(core::PoolIdentifierWithParams(core::StringPoolIdentifier(model.prefabId), {}), {}, {});
        ASSERT_TRUE(brick) << model.name;
        EXPECT_EQ(brick->Asset, asset) << model.name;
        EXPECT_EQ(brick->ConstructionType(), model.constructionType) << model.name;
        // A ruin is itself of a wall type but leaves no further ruin, so it is left out here.
        const bool isWall = asset->Type() != config::BuildPlaceTypes::BrokenWall && BuildingManager::IsWall(asset->Type());
        EXPECT_EQ(bool(brick->RuinPrefab()), isWall) << model.name;
        auto* furniture = dynamic_cast<const config::FurnitureModel*>(&model);
        auto* inside = brick->Model()->GetElement<PermanentContainerInteractionModelElement>();
        // A piece without a container and a model without a backpack both count as size 0, so this
        // also catches a container that the data doesn't mention.
        EXPECT_EQ(inside ? inside->Container()->Size() : 0, furniture && furniture->Backpack ? furniture->Backpack->size : 0) << model.name;
        // Given back at once, so that the pieces of the whole catalogue don't pile up at the same
        // spot.
        brick->Release();
    }
}

// ---- building
TEST_F(Building, AHutGrowsAndStandsAfterARestart)
{
    const BuildBlueprintAsset& floor = Plan("wood-floor");
    // One payment more than the three floors that are placed, since the third call too has to
    // report that another piece follows.
    for (int i = 0; i < 4; i++) Pay(floor);
    ASSERT_TRUE(House().SelectBlueprint(floor, {2.5f, 0, 0}));
    EXPECT_EQ(House().Mode(), EditMode::Create);
    EXPECT_EQ(Rows("Floor"), 0) << "nobody remembers what is only shown";
    EXPECT_TRUE(House().PlaceCurrentPrefab(true, true));
    EXPECT_TRUE(House().PlaceCurrentPrefab(true, true));
    EXPECT_TRUE(House().PlaceCurrentPrefab(true, true)) << "one after another";
    House().CancelCurrentSelection();
    EXPECT_EQ(Rows("Floor"), 3);

    // The house itself chose where the later floors went, so the wall and the chest are placed
    // relative to the newest one. Half a cell along z is the edge of that floor.
    const Vector3 first = Newest().Object().LocalPosition();
    Ref<BrickBase> wall = Build("wood-wall", first + Vector3{0, 0, 1.25f});
    auto* health = wall->Model()->GetElement<IDamageableInteractionModelElement>();
    // Lowered on purpose: a wall that came back with full health would show that damage isn't
    // saved.
    health->Health().SetCurrentValue(25);
    Ref<BrickBase> chest = Build("chest", first);
    House().SetCurrentSelection(chest);
    EXPECT_EQ(House().Mode(), EditMode::Move);
    House().RotateCurrentPrefab();
    // The second argument is false here, where Build passes true: the chest already stands and is
    // only turned.
    House().PlaceCurrentPrefab(false, false);
    int count = 7;
    chest->Model()->GetElement<IContainerInteractionModelElement>()->Container()->InstantiateItem(*Items().Items().at(20010), count);

    const std::string before = Standing();
    // Everything below is looked up anew, because the wall and the chest from before are gone with
    // the old home.
    ComeBack();
    EXPECT_EQ(Standing(), before);
    EXPECT_EQ(The("wood-wall").Model()->GetElement<IDamageableInteractionModelElement>()->Health().CurrentValue(), 25);
    EXPECT_EQ(Held(*The("chest").Model()->GetElement<IContainerInteractionModelElement>()->Container()), "20010x7 ");
}
TEST_F(Building, TheNextFloorGoesStraightOn)
{
    // These floors and the one placed at 5, 0, 0 fill the cells 1:1, 2:1, 1:0 and 2:0. Beside 2:0
    // the cells 3:0 and 2:-1 are then free, and 2:-1 is expected, at (5, 0, -2.5).
    for (Cell cell : {Cell{1, 1}, Cell{2, 1}, Cell{1, 0}}) Build("wood-floor", BuildingManager::Cell2LocalPosition(cell));
    for (int i = 0; i < 2; i++) Pay(Plan("wood-floor"));
    House().SelectBlueprint(Plan("wood-floor"), {5, 0, 0});
    House().PlaceCurrentPrefab(true, true);
    EXPECT_EQ(House().CurrentSelection().Object().LocalPosition(), Vector3(5, 0, -2.5f)) << "where the house is closest around it";
}
// Rocks lie at two sides of the floor: after the first wall, only one side is left.
TEST_F(Building, TheNextWallStandsWhereItCan)
{
    // The floor has its edges at x 3.75 and 6.25 and at z 1.25 and -1.25. Rocks take the first and
    // the third, the first wall takes 6.25, and so -1.25 is the only edge left for the next.
    Build("wood-floor", {5, 0, 0});
    for (const char* rock : {R"({ "layer": "solid", "position": [5, 0, 1.25], "SphereCollider": {} })", R"({ "layer": "solid", "position": [3.75, 0, 0], "SphereCollider": {} })"})
        LoadObjectsFrom(rock, "rock", home);
    for (int i = 0; i < 2; i++) Pay(Plan("wood-wall"));
    ASSERT_TRUE(House().SelectBlueprint(Plan("wood-wall"), {}));
    House().MoveCurrentSelected({6.25f, 0, 0});
    ASSERT_TRUE(House().PlaceCurrentPrefab(true, true));
    EXPECT_EQ(House().CurrentSelection().Object().LocalPosition(), Vector3(5, 0, -1.25f));
}
// The squares before the lift count as floors, so that the row leads past them, and none is offered between two floors.
TEST_F(Building, FencesGoRoundTheHouse)
{
    for (Cell cell : {Cell{-1, -1}, Cell{-1, 0}, Cell{1, -1}, Cell{1, 0}}) Build("wood-floor", BuildingManager::Cell2LocalPosition(cell));
    // One more than the eleven walls that are expected, so the row ends for want of a place and
    // not for want of material.
    for (int i = 0; i < 12; i++) Pay(Plan("wood-wall"));
    ASSERT_TRUE(House().SelectBlueprint(Plan("wood-wall"), {-2.5f, 0, 2.5f}));
    int built = 0;
    for (bool isNext = true; isNext; built++)
    {
        // Read before placing, because placing moves the selection on to the next wall. The edges
        // between the middle column and its neighbours lie at x 1.25 and -1.25.
        const Vector3 at = House().CurrentSelection().Object().LocalPosition();
        EXPECT_FALSE(std::abs(at.x) == 1.25f && at.z < 1.25f) << at.z << " is between two floors";
        // The call that places the last wall answers false. The loop still counts that wall, which
        // makes the total eleven.
        isNext = House().PlaceCurrentPrefab(true, true);
    }
    EXPECT_EQ(built, 11) << "from one side of the lift to the other";
}
TEST_F(Building, WhatIsMissingBlocks)
{
    // Without any place for it, nothing is selected at all. A floor that merely can't be paid for
    // is selected but blocked, as the next lines show.
    EXPECT_FALSE(House().SelectBlueprint(Plan("chest"), {})) << "it needs a floor";
    EXPECT_FALSE(House().CurrentSelection());
    ASSERT_TRUE(House().SelectBlueprint(Plan("wood-floor"), {5, 0, 0}));
    EXPECT_TRUE(House().CurrentSelection()->IsBlocked()) << "nothing to pay with";
    // The floor needs six of its first ingredient, so with five at hand one is missing. Nothing of
    // the second is there, so its full six are reported.
    int boards = 5;
    Things().PermanentRepository().AddContainer<player::ContainerModel>(1, player::ContainerType::Storage).InstantiateItem(*Plan("wood-floor").GetIngredients().front().Item, boards);
    const std::vector<player::Ingredient> missing = player::MissingAtHand(Plan("wood-floor").GetIngredients());
    ASSERT_EQ(missing.size(), 2u);
    EXPECT_EQ(missing[0].Count, 1);
    EXPECT_EQ(missing[1].Count, 6);
    House().CancelCurrentSelection();
    EXPECT_EQ(Standing(), "");
}
TEST_F(Building, WhatStandsThereBlocks)
{
    Build("wood-floor", {5, 0, 0});
    // Each case gives the place of the rock, the place where the piece is first asked for, and a
    // free place. The last two cases try the same wall from the floor's side and from the cell
    // opposite, since 3.75 lies between the cells 1:0 and 2:0.
    struct { const char* plan; Vector3 thing, from, elsewhere; } cases[] = {
        {"wood-floor", {10, 0, 0}, {10, 0, 0}, {10, 0, 5}}, {"wood-wall", {3.75f, 0, 0}, {5, 0, 0}, {5, 0, 1.25f}}, {"wood-wall", {3.75f, 0, 0}, {2.5f, 0, 0}, {5, 0, 1.25f}}};
    for (const auto& [plan, thing, from, elsewhere] : cases)
    {
        SceneObject& rock = *LoadObjectsFrom(R"({ "name": "Rock", "layer": "solid", "SphereCollider": {} })", "rock", home);
        rock.SetPosition(thing);
        Pay(Plan(plan));
        auto isBlocked = [&] { return House().HasBlockerSelected(true) || House().CurrentSelection()->IsBlocked(); };
        ASSERT_TRUE(House().SelectBlueprint(Plan(plan), from));
        EXPECT_FALSE(isBlocked()) << plan << " begins where it can stay";
        House().MoveCurrentSelected(thing);
        // On the rock both signs must be set, the blocker and the piece's own state, while
        // elsewhere neither may be.
        EXPECT_TRUE(House().HasBlockerSelected(true) && House().CurrentSelection()->IsBlocked()) << plan;
        House().MoveCurrentSelected(elsewhere);
        EXPECT_FALSE(isBlocked()) << plan;
        House().CancelCurrentSelection();
        // The next case begins without this rock, since two of the cases use the same spot.
        DestroyNow(rock);
    }
}
// The piece goes to the nearest free place, and a text says why it can't stand where the player has touched.
TEST_F(Building, WhatIsntWhereOneTouchedSaysWhy)
{
    // The floors are centred at (2.5, 0, 0), (2.5, 0, -2.5) and (10, 0, 10). The wall takes the
    // far edge of the first and the chair its middle.
    for (Cell cell : {Cell{1, 0}, Cell{1, -1}, Cell{4, 4}}) Build("wood-floor", BuildingManager::Cell2LocalPosition(cell));
    Build("wood-wall", {2.5f, 0, 1.25f});
    Build("chair", {2.5f, 0, 0});
    struct Touch { const char* plan; Vector3 finger, place; std::string why; };
    // Each touch gives the finger, the place where the piece should end up, and the last part of
    // the text's key. The finger at (3.5, 0, 0.4) is nearest to the edge at x 3.75, so the door
    // goes there without a word. At (2.6, 0, 1.1) it is nearest to the edge the wall already has,
    // so the door goes to another edge and a reason is given.
    const Touch touches[] = {
        {"wood-door", {3.5f, 0, 0.4f}, {3.75f, 0, 0}, ""}, {"wood-door", {2.3f, 0, -1.5f}, {2.5f, 0, -1.25f}, ""},
        {"wood-door", {11, 0, 10}, {11.25f, 0, 10}, ""},
        {"wood-door", {0.2f, 0, -1.2f}, {1.25f, 0, -2.5f}, "way"}, {"wood-door", {2.6f, 0, 1.1f}, {3.75f, 0, 0}, "not_suitable_place"}, {"wood-door", {7.5f, 0, -2.4f}, {3.75f, 0, -2.5f}, "need_floor"},
        {"chest", {2.4f, 0, -2.3f}, {2.5f, 0, -2.5f}, ""}, {"chest", {2.4f, 0, 0.3f}, {2.5f, 0, -2.5f}, "not_suitable_place"}, {"chest", {5, 0, -2.5f}, {2.5f, 0, -2.5f}, "need_floor"}, {"chest", {0, 0, -2.5f}, {2.5f, 0, -2.5f}, "way"},
        {"wood-floor", {5, 0, 0}, {5, 0, 0}, ""}, {"wood-floor", {12.5f, 0, 0}, {10, 0, 0}, "too_far"}};
    for (const auto& [plan, finger, place, why] : touches)
    {
        Pay(Plan(plan));
        ASSERT_TRUE(House().SelectBlueprint(Plan(plan), {}));
        const char* said = House().MoveCurrentSelected(finger);
        // The call returns null when the piece is where the player wanted it. Null becomes an
        // empty string here, so both outcomes can be compared as text.
        EXPECT_EQ(said ? said : "", why.empty() ? "" : "notify.building.build." + why) << plan << " " << finger.x << " " << finger.z;
        EXPECT_EQ(House().CurrentSelection().Object().LocalPosition(), place) << plan << " " << finger.x << " " << finger.z;
    }
    House().CancelCurrentSelection();
}
// A plan reaches its limit through pieces that stand. The floor is already built when it is asked
// about, so a limit of 0 must not be read as "none allowed".
TEST_F(Building, OfSomeThingsOneIsEnough)
{
    Build("wood-floor", {});
    EXPECT_FALSE(House().IsMachineLimit(Plan("bed")));
    Build("bed", {});
    EXPECT_TRUE(House().IsMachineLimit(Plan("bed")));
    EXPECT_FALSE(House().IsMachineLimit(Plan("wood-floor"))) << "0 is no limit";
}

// ---- moving
TEST_F(Building, ALiftedPieceIsNeverLost)
{
    for (Cell cell : {Cell{1, 0}, Cell{2, 0}}) Build("wood-floor", BuildingManager::Cell2LocalPosition(cell));
    Ref<BrickBase> chest = Build("chest", {2.5f, 0, 0});
    // Kept to show that closing the window while the chest is lifted updates its row and doesn't
    // replace it with a new one.
    const int64_t row = chest->DbID();
    House().SetEnabled(true);
    House().SetCurrentSelection(chest);
    House().MoveCurrentSelected({5, 0, 0});
    EXPECT_EQ(House().GetFurnitureCount(config::ConstructionTypes::FurnitureBox), 1);
    House().SetEnabled(false);                           // the window closes
    EXPECT_EQ(House().GetFurnitureCount(config::ConstructionTypes::FurnitureBox), 1);
    EXPECT_EQ(chest->DbID(), row);
    // The chest was moved to x 5 but never placed. Closing the window settles it there, and 5 /
    // 2.5 gives the saved cell 2:0.
    EXPECT_EQ(Saved<std::string>("SELECT Cell FROM BuildingFurniture"), "2:0");

    House().SetCurrentSelection(chest);
    // The position is set directly, past MoveCurrentSelected, so the blocked state has to be set
    // by hand. Cancelling must then fall back to the last good place.
    chest.Object().SetLocalPosition({50, 0, 0});
    chest->SetIsBlocked(true);
    House().CancelCurrentSelection();
    EXPECT_EQ(chest.Object().LocalPosition(), Vector3(5, 0, 0)) << "back where it stood";
}

// ---- saved rows that make no sense
TEST_F(Building, ABrokenRowEndsNothing)
{
    Build("wood-floor", {2.5f, 0, 0});
    // The rows are added while no house is loaded, so that it first meets them in the next Arrive.
    Leave();
    // An unknown building, a cell that can't be read, a cell that already has a floor, the square
    // before the lift, and one good row. Four complaints are expected, and the good row must still
    // be loaded after them.
    for (const char* row : {"999, 0, '2:0'", "110010, 0, 'x'", "110010, 0, '1:0'", "110010, 0, '0:0'", "110010, 90, '3:0'"})
        Save().ExecuteCommandImmediate(Format("INSERT INTO BuildingFloor (BuildID, Angle, Cell) VALUES ({0})", row));
    LogCapture log;
    Arrive();
    EXPECT_EQ(log.Lines().size(), 4u);
    EXPECT_NE(Standing().find("wood-floor 3:0/90"), std::string::npos);
    // One row from the floor built above and the five added here: a row that can't be used is
    // skipped, not deleted.
    EXPECT_EQ(Rows("Floor"), 6) << "all stay in the save";
}

// ---- becoming something else
TEST_F(Building, AWallGrowsWithItsFloor)
{
    Ref<BrickBase> floor = Build("wood-floor", {2.5f, 0, 0}), wall = Build("wood-wall", {2.5f, 0, 1.25f});
    House().SetCurrentSelection(wall);
    EXPECT_EQ(House().Mode(), EditMode::Upgrade);
    // The wall can't be of a higher tier than the floor it belongs to, so the floor has to be
    // upgraded first.
    EXPECT_FALSE(House().CanUpgradeSelected());
    House().SetCurrentSelection(floor);
    ASSERT_TRUE(House().CanUpgradeSelected());
    House().UpgradeSelected();
    // Read through the selection and not through "floor", because upgrading puts another piece in
    // the place of the old one and selects it.
    EXPECT_EQ(House().CurrentSelection()->Asset->Tier(), 2);
    House().SetCurrentSelection(wall);
    ASSERT_TRUE(House().CanUpgradeSelected());
    House().UpgradeSelected();
    House().CancelCurrentSelection();
    const std::string before = Standing();
    EXPECT_NE(before.find("stone-wall 1:0.5/0"), std::string::npos) << before;
    ComeBack();
    EXPECT_EQ(Standing(), before);
}
TEST_F(Building, DoorsStayShutWhileOneBuilds)
{
    Build("wood-floor", {2.5f, 0, 0});
    Ref<BrickBase> brick = Build("wood-door", {2.5f, 0, 1.25f});
    ConctructionDoorControll& door = *brick.Object().GetInChildren<ConctructionDoorControll>();
    Collider& trigger = *door.Object().Get<Collider>();
    // Opening takes the gate away, so that one can walk through, and also the lintel, so that one
    // can shoot through. Both must be back whenever the door is shut.
    SceneObject &gate = *door.Object().FindPart("Gate"), &lintel = *brick.Object().FindPart("Lintel");
    EXPECT_TRUE(gate.IsActive());
    door.SetState(1);
    EXPECT_TRUE(door.IsOpened() && !gate.IsActive());
    House().SetCurrentSelection(brick);
    EXPECT_TRUE(!door.IsOpened() && gate.IsActive()) << "nobody comes through";
    House().CancelCurrentSelection();
    door.SetState(1);
    EXPECT_FALSE(lintel.IsActive()) << "one shoots through";
    // Building mode does more than a selection: it also switches off the trigger, so the door
    // can't be opened by someone who walks up to it.
    brick->OnBuldingModeChanged(true);
    EXPECT_TRUE(!trigger.IsEnabled() && !door.IsOpened() && lintel.IsActive());
    brick->OnBuldingModeChanged(false);
    EXPECT_TRUE(trigger.IsEnabled());

    Ref<BrickBase> other = Build("wood-door", {3.75f, 0, 0});
    other->OnBuldingModeChanged(false);
    // Both doors break while building mode is off and their triggers are on. The one built next,
    // with the mode on, must start with its trigger off.
    for (const Ref<BrickBase>& broken : {brick, other})
        broken->SetBroken();
    House().SetEnabled(true);
    Build("wood-door", {2.5f, 0, 1.25f});
    EXPECT_FALSE(The("wood-door").Object().GetInChildren<ConctructionDoorControll>().Object().Get<Collider>()->IsEnabled()) << "he builds up again what has broken";
    House().SetEnabled(false);
}
TEST_F(Building, ABenchAtWorkHidesItsBubbleWhileItIsChosen)
{
    // SetUp has loaded the home before this flag is set, so the home is loaded once more with the
    // interface present.
    hasInterface = true;
    ComeBack();
    BrickBase& bench = *Build("bonfire", {5, 0, 0});
    auto isSeen = [] {
        // A bubble can exist without being shown, so it must be out of its pool, active and of the
        // right name.
        return std::ranges::any_of(FindAll<ui::CraftInfoBubble>(), [](const auto& bubble) { return bubble->IsPopped() && bubble.Object().IsActive() && bubble.Object().Name() == "CraftBubble"; });
    };
    bench.Object().GetInChildren<BenchInteractionController>()->Queue()->Add(*Items().BlueprintItems().at(101040), 5);
    RunFrame(0.1f);
    EXPECT_TRUE(isSeen());
    House().SetCurrentSelection(bench);
    // Hiding takes effect with a frame, while after the cancelling below the bubble must be back
    // at once.
    RunFrame(0.1f);
    EXPECT_FALSE(isSeen());
    House().RotateCurrentPrefab();
    House().CancelCurrentSelection();
    EXPECT_TRUE(isSeen());
    // Whatever the cancelling does with the rotation, the saved angle and the one the bench shows
    // must agree.
    EXPECT_EQ(Saved<int>("SELECT Angle FROM BuildingFurniture"), bench.Rotation());
}
// Only a bench with work in its queue can be found as something heard nearby. Eight seconds are
// enough for the single item, and after that the bench must no longer be listed.
TEST_F(Building, ABenchIsHeardNowAndThenWhileItWorks)
{
    Build("wood-floor", {2.5f, 0, 0});
    SceneObject& bench = Build("wood-bench", {2.5f, 0, 0}).Object();
    EXPECT_TRUE(FindAll<world::IHeardNearby>().empty());
    bench.GetInChildren<BenchInteractionController>()->Queue()->Add(*Items().BlueprintItems().at(102050), 1);
    ASSERT_EQ(FindAll<world::IHeardNearby>().size(), 1);
    EXPECT_EQ(Find<world::IHeardNearby>()->NearbySound(), "WoodBench_Work");
    Pass(8);
    EXPECT_TRUE(FindAll<world::IHeardNearby>().empty());
}
TEST_F(Building, ABenchIsOnlyHeardToBeDoneWhenItIs)
{
    Build("wood-floor", {2.5f, 0, 0});
    SceneObject& bench = Build("wood-bench", {2.5f, 0, 0}).Object();
    bench.GetInChildren<BenchInteractionController>()->Queue()->Add(*Items().BlueprintItems().at(102050), 1);
    // Listening starts after the work has been queued. Switching the bench off in the middle must
    // not sound like finishing, and the real end must be heard exactly once.
    SoundCapture sounds;
    bench.SetActive(false);
    EXPECT_EQ(sounds.Count("WoodBench_Done"), 0) << "the player has left";
    bench.SetActive(true);
    Pass(8);
    EXPECT_EQ(sounds.Count("WoodBench_Done"), 1);
}
TEST_F(Building, AWallIsHeardToBreak)
{
    Build("wood-floor", {2.5f, 0, 0});
    SceneObject& wall = Build("wood-wall", {2.5f, 0, 1.25f}).Object();
    // The blow has no actor and no target in its info, and is handed straight to the wall's own
    // controller. This breaks the wall through damage, where other tests call SetBroken.
    interaction::BaseInteractionInfo blow(nullptr, "Test", nullptr);
    blow.AddElement(interaction::DamagePowerInfoElement{100000});
    SoundCapture sounds;
    wall.Get<interaction::IInteractionController>()->Interact(blow);
    EXPECT_EQ(sounds.Count("Wood_Dead"), 1);
    EXPECT_NE(Standing().find("wood-ruin"), std::string::npos);
}
TEST_F(Building, ARadioCallsAgainWhenOneComesBack)
{
    hasInterface = true;
    ComeBack();
    SoundCapture sounds;
    // Taken directly from the pool, so it is neither selected nor saved, and the sound comes from
    // its appearing alone.
    SceneObject& radio = House().Pool()->Pop<BrickBase>(core::PoolIdentifierWithParams(core::StringPoolIdentifier("radio"), {}), {}, {}).Object();
    EXPECT_EQ(sounds.Count("Tool_Radio_On"), 1);
    radio.SetActive(false);
    radio.SetActive(true);
    // The count is a total: one call on appearing, none on being switched off, one on being
    // switched on again.
    EXPECT_EQ(sounds.Count("Tool_Radio_On"), 2);
}
TEST_F(Building, ARadioAsksForPartsBeforeItSpeaks)
{
    Build("wood-floor", {2.5f, 0, 0});
    Ref<BrickBase> broken = Build("broken-radio", {2.5f, 0, 0});
    auto* order = broken->Model()->GetElement<CollectableInteractionModelElement>();
    ASSERT_TRUE(order);
    EXPECT_EQ(order->Collectable()->GetStatus(), CollectableStatus::Started);
    // A whole radio is popped just to see that it carries the element for speaking, and goes back
    // before the broken one is mended.
    Ref<BrickBase> whole = House().Pool()->Pop<BrickBase>(core::PoolIdentifierWithParams(core::StringPoolIdentifier("radio"), {}), {}, {});
    EXPECT_TRUE(whole->Model()->GetElement<RadioInteractionModelElement>());
    whole->Release();

    EXPECT_TRUE(broken->CanBeRemoved());
    ICollectable& mending = *order->Collectable();
    // All the parts are put in, which the mending needs. From then on the piece holds something
    // and may no longer be removed.
    for (auto [item, count] : mending.GetModel().GetReceipt())
        mending.GetContainer().GetContainer().InstantiateItem(*item, count);
    EXPECT_FALSE(broken->CanBeRemoved()) << "what is in it would be lost";
    // The view has to know which piece it belongs to before Complete, which puts a whole radio in
    // place of the broken one.
    mending.GetView().SetPoolableObject(*broken);
    mending.Complete();
    EXPECT_EQ(Standing().find("broken-radio"), std::string::npos);
    // The word "radio" is also part of "broken-radio", so this line proves something only after
    // the one before it.
    EXPECT_NE(Standing().find("radio"), std::string::npos);
    Build("wood-floor", {5, 0, 0});
    ASSERT_TRUE(House().SelectBlueprint(Plan("broken-radio"), {5, 0, 0}));
    // The plan is still that of the broken radio, but once one has been mended it yields a whole
    // one.
    EXPECT_EQ(House().CurrentSelection()->Asset->GetModel()->prefabId, "radio");
    House().CancelCurrentSelection();
}
TEST_F(Building, WhatLiesInAChestOutlastsTheChest)
{
    Build("wood-floor", {2.5f, 0, 0});
    Ref<StorageBrick> chest = dynamic_cast<StorageBrick*>(Build("chest", {2.5f, 0, 0}).Get());
    int count = 3;
    chest->Model()->GetElement<IContainerInteractionModelElement>()->Container()->InstantiateItem(*Items().Items().at(20010), count);
    EXPECT_FALSE(chest->CanBeRemoved());
    // The content has to be handed over before the chest is released. Passed on as a parameter of
    // the next Pop, it fills another chest.
    const Value::List belongings = chest->HandOver();
    chest->Release();
    Ref<StorageBrick> next = House().Pool()->Pop<StorageBrick>(core::PoolIdentifierWithParams(core::StringPoolIdentifier("chest"), belongings), {}, {});
    Ref<player::ContainerModel> inside = next->Model()->GetElement<IContainerInteractionModelElement>()->Container();
    EXPECT_EQ(Held(*inside), "20010x3 ");
    next->Release();
    // This time nothing was handed over, so the container goes with its chest. The Ref doesn't
    // keep it alive and turns false.
    EXPECT_FALSE(inside) << "nobody has it now";
}
TEST_F(Building, ARuinStaysUntilSomethingIsBuiltOverIt)
{
    Build("wood-floor", {2.5f, 0, 0});
    Build("wood-wall", {2.5f, 0, 1.25f})->SetBroken();
    // The floor's rotation is read from the piece, since the test doesn't choose it. The ruin
    // stands where the wall stood, at 1:0.5.
    EXPECT_EQ(Standing(), Format("wood-floor 1:0/{0} wood-ruin 1:0.5/0 ", The("wood-floor").Rotation()));
    Pay(Plan("wood-wall"));
    ASSERT_TRUE(House().SelectBlueprint(Plan("wood-wall"), {2.5f, 0, 1.2f}));
    House().MoveCurrentSelected({2.5f, 0, 1.25f});
    House().PlaceCurrentPrefab(false, true);
    // The new wall takes the ruin's place in the save as well, so there is one row and not two.
    EXPECT_EQ(Rows("Wall"), 1);
    EXPECT_EQ(Standing().find("ruin"), std::string::npos);

    Ref<BrickBase> bed = Build("bed", {2.5f, 0, 0});
    bed->SetBroken();
    // Furniture leaves no ruin. It goes back to the pool, and its count and its row vanish with
    // it.
    EXPECT_FALSE(bed->IsPopped());
    EXPECT_EQ(House().GetFurnitureCount(config::ConstructionTypes::FurnitureBed001), 0);
    EXPECT_EQ(Rows("Furniture"), 0);
}
TEST_F(Building, WhatBrokeIsBuiltUpAgain)
{
    for (float x : {2.5f, 5.f})
        Build("wood-floor", {x, 0, 0});
    // The places cover both directions: the door stands at 3.75 between the two floors, the others
    // on edges along z.
    struct { const char *piece, *ruin; Vector3 place; } cases[] = {{"wood-wall", "wood-ruin", {2.5f, 0, 1.25f}}, {"steel-wall", "steel-ruin", {2.5f, 0, -1.25f}},
        {"wood-door", "wood-door-ruin", {3.75f, 0, 0}}, {"stone-window", "stone-window-ruin", {5, 0, 1.25f}}};
    for (const auto& [piece, ruin, place] : cases)
    {
        Build(piece, place)->SetBroken();
        House().SetCurrentSelection(The(ruin));
        ASSERT_TRUE(House().CanUpgradeSelected()) << piece;
        // Upgrading a ruin brings back the piece it came from, of the same material and at the
        // same place.
        House().UpgradeSelected();
        EXPECT_EQ(House().CurrentSelection().Object().Name(), piece);
        EXPECT_EQ(House().CurrentSelection().Object().LocalPosition(), place) << piece;
        House().CancelCurrentSelection();
    }
    EXPECT_EQ(Standing().find("ruin"), std::string::npos);
}
// The outer walls of these floors are beyond the border that holds for all other pieces.
TEST_F(Building, ARuinAtTheOutermostFloorIsBuiltOver)
{
    // The floor's cell is 4:0, and its outer edge lies at 10 + 1.25 = 11.25.
    Build("wood-floor", {10, 0, 0});
    Build("wood-wall", {11.25f, 0, 0})->SetBroken();
    Pay(Plan("wood-wall"));
    ASSERT_TRUE(House().SelectBlueprint(Plan("wood-wall"), {}));
    // The selection starts elsewhere and is then moved onto the ruin, so the border is checked by
    // the move itself.
    House().MoveCurrentSelected(The("wood-ruin").Object().Position());
    EXPECT_EQ(House().CurrentSelection().Object().LocalPosition(), Vector3(11.25f, 0, 0));
    EXPECT_FALSE(House().CurrentSelection()->IsBlocked());
    House().PlaceCurrentPrefab(false, true);
    EXPECT_EQ(Standing().find("ruin"), std::string::npos);
}
// The enemies that are left strike the lift, and then one wall after the other. The other walls are mended.
TEST_F(Building, ALostNightBreaksTheFarthestWalls)
{
    auto health = [](BrickBase& wall) -> player::HealthAttributive& { return wall.Model()->GetElement<IDamageableInteractionModelElement>()->Health(); };
    player::HealthAttributive& lift = run::GameEngine::Instance()->BunkerManager()->HealthAttribute();
    for (float x : {2.5f, 5.f, 7.5f})
    {
        Build("wood-floor", {x, 0, 0});
        Build("wood-wall", {x, 0, 1.25f});
    }
    const int whole = health(The("wood-wall")).MaxValue();
    // Damaged before the first night, so that the check after it shows the mending even where no
    // wall falls.
    health(The("wood-wall")).SetCurrentValue(12);
    struct Case { int foes, strength, lift, liftAfter; size_t walls; };
    // The cases build on one another. A wall falls for each full measure of health in the
    // strength: whole - 1 breaks none, whole * 2 - 1 breaks one, and whole * 3 breaks the two that
    // are left. One foe takes 50 from the lift, from 300 to 250. Three would take 150 from 100,
    // but the lift keeps 1.
    for (auto [foes, strength, before, after, walls] : {Case{0, 0, 0, 0, 3}, {0, whole - 1, 300, 300, 3}, {1, whole * 2 - 1, 300, 250, 2}, {3, whole * 3, 100, 1, 0}})
    {
        lift.SetCurrentValue(before);
        House().ProccessAfterNight(foes, strength);
        EXPECT_EQ(lift.CurrentValue(), after);
        std::vector<Ref<BrickBase>> standing = Monitor().GetActiveObjects<BrickBase>({core::StringPoolIdentifier("wood-wall")}).Copy();
        EXPECT_EQ(standing.size(), walls) << strength;
        for (const Ref<BrickBase>& wall : standing)
            EXPECT_EQ(health(*wall).CurrentValue(), whole);
    }
    ComeBack();
    // All three walls have fallen by now, and their ruins must come out of the save too.
    EXPECT_EQ(Monitor().GetActiveObjects<BrickBase>({core::StringPoolIdentifier("wood-ruin")}).Copy().size(), 3);
}

TEST_F(Building, HalfOfItComesBack)
{
    Ref<BrickBase> floor = Build("wood-floor", {2.5f, 0, 0}), bed = Build("bed", {2.5f, 0, 0});
    House().SetCurrentSelection(floor);
    EXPECT_FALSE(House().CanDestroySelected()) << "a bed stands on it";
    House().SetCurrentSelection(bed);
    EXPECT_TRUE(House().CanDestroySelected());
    EXPECT_TRUE(House().DestroySelected(0.5f));
    // The pockets were empty before, since Pay puts its goods into a storage container, so they
    // now hold only what came back. The first count is halved as a whole number, so an odd one
    // would be rounded down.
    EXPECT_EQ(Held(Things().Pockets()), Format("{0}x{1} ", Plan("bed").GetIngredients()[0].Item->GetId(), Plan("bed").GetIngredients()[0].Count / 2) + Format("{0}x30 ", Plan("bed").GetIngredients()[1].Item->GetId()) + Format("{0}x4 ", Plan("bed").GetIngredients()[2].Item->GetId()));
    EXPECT_EQ(Rows("Furniture"), 0);

    Build("wood-wall", {2.5f, 0, 1.25f});
    // The bed is gone by now, so the wall alone is what holds the floor.
    House().SetCurrentSelection(floor);
    EXPECT_FALSE(House().CanDestroySelected()) << "the wall would hang in the air";
}

}
