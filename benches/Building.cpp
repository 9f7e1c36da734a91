/*
 * Measures a home of several hundred saved pieces: loading it, choosing and moving a recipe's
 * ghost in it, and the draw calls that its pieces add. SaveHouse writes rows straight into the
 * building tables, and the BuildingManager of a Home reads them with Load. The measurements share
 * one Home, which is destroyed and made anew between them, so that none starts among the pieces of
 * the one before. All of it runs in a data folder of its own, which is deleted at the end.
 */
#include "benches/Compare.h"
#include "engine/picture/Camera.h"
#include "engine/storage/Files.h"
#include "engine/window/Display.h"
#include "game/building/BuildingManager.h"
#include "game/core/pools/PoolMonitor.h"
#include "game/core/pools/Pools.h"
#include "game/interaction/watchdogs/PoolWatchdog.h"
#include "game/save/tables/BuildingDb.h"
#include "tests/game/player/Living.h"
#include <filesystem>
#include <unistd.h>

using namespace interaction;
using building::BrickBase;
using building::BuildingManager;

// The name of cell number i, in rows of 20 before the lift.
static std::string CellOf(int i) { return Format("{0}:{1}", i % 20 - 10, 2 + i / 20); }
static void Fill(const std::string& statement) { The<save::DataBaseManager>().ExecuteCommandImmediate(statement); }
// Empties the three tables first, so the counts describe the whole house and don't add to an
// earlier call.
static void SaveHouse(int floors, int walls, int beds)
{
    save::BuildingDataDb();
    for (const char* table : {"Floor", "Wall", "Furniture"}) Fill(Format("DELETE FROM Building{0}", table));
    for (int i = 0; i < floors; i++) Fill(Format("INSERT INTO BuildingFloor (BuildID, Angle, Cell) VALUES ({0}, 0, '{1}')", 110010 + 10 * (i % 3), CellOf(i)));
    // The two remainders together give six kinds of wall: i = 0 to 5 makes 110110, 110220, 110130,
    // 110210, 110120 and 110230. The second cell is one row further, such as -10:2 and -10:3.
    for (int i = 0; i < walls; i++)
        Fill(Format("INSERT INTO BuildingWall (BuildID, Angle, Cell_0, Cell_1, Heals) VALUES ({0}, 0, '{1}', '{2}', 20)", 110110 + 100 * (i % 2) + 10 * (i % 3), CellOf(i), CellOf(i + 20)));
    for (int i = 0; i < beds; i++) Fill(Format("INSERT INTO BuildingFurniture (BuildID, Angle, Cell, Heals, Guid) VALUES (110620, 0, '{0}', 100, '{1}')", CellOf(i), Guid::New().ToText()));
}

// The player's home, just after it was loaded.
class Home
{
public:
    Home() { Arrive(); }
    ~Home() { DestroyNow(*home); }
    BuildingManager& House() { return *home->GetInChildren<BuildingManager>(); }
    core::PoolMonitor& Monitor() { return *home->GetInChildren<core::PoolMonitor>(); }
    // References from House() and Monitor() belong to the destroyed home afterwards, so callers
    // have to ask for them again.
    void ComeAgain()
    {
        DestroyNow(*home);
        RunFrame(0);
        Arrive();
    }

private:
    void Arrive()
    {
        home = LoadObjectsFrom(R"({ "name": "Home", "EnviropmentManager": { "_locationSettings": { "LocationSettings": { "_planeSize": [120, 120], "_quadSize": 1.25 } } }, "HomeStageManagerMain": { "_stageType": "Home" },
            "children": [ { "like": "/house", "name": "House", "BuildingManager": { "buildAreaExtents": [40, 40] } }, { "name": "Camera", "position": [0, 70, 25], "angles": [90, 0, 0], "Camera": { "_far": 200 } } ] })", "bench");
        House().Pool().Object().Get<interaction::KeepablePoolWatchdogComponent>()->SetNeedSaveData(true);
    }
    SceneObject* home = nullptr;
};

static void MeasureLoading(Home& home)
{
    SaveHouse(400, 300, 300);
    home.House().Load();
    std::vector<std::pair<core::IPoolIdentifier, Vector3>> pieces;
    for (BrickBase& brick : home.Monitor().GetActiveObjects<BrickBase>())
        pieces.push_back({core::PoolIdentifierWithParams(brick.ID(), {}), brick.Object().Position()});
    // 400 floors, 300 walls and 300 beds make 1,000, and the lift's place one more. If 990 pieces
    // were active, the value would be 11 and miss the limit.
    bench::Measure("pieces that are missing", 0, "pieces", 1001 - double(pieces.size())); // the lift's place counts, too
    home.ComeAgain();
    auto pop = [&] {
        core::ConstructionPool& pool = *home.House().Pool();
        pool.Object().Get<interaction::KeepablePoolWatchdogComponent>()->SetNeedSaveData(false);
        for (const auto& [id, at] : pieces) pool.Pop<BrickBase>(id, at, {})->OnBuild();
    };
    // ComeAgain runs untimed after every piece, so both load into a fresh home, whose flag for
    // saving Arrive has switched on again after pop switched it off.
    bench::Compare("loading 1,000 saved pieces, against popping the same pieces unsaved", 1.5, [&] { home.House().Load(); }, pop, 9, [&] { home.ComeAgain(); });
}
static void MeasureBuilding(Home& home)
{
    SaveHouse(400, 0, 0);
    BuildingManager& house = home.House();
    house.Load();
    const Vector3 middle{0, 0, 30};
    // Each keeps the largest of the three recipes' medians, so the slowest recipe decides.
    double choosing = 0, moving = 0;
    for (const auto& [id, plan] : The<player::ItemsDatabase>().BlueprintBuildings())
    {
        const int building = plan->GetBuilding().ID();
        if (building != 110010 && building != 110110 && building != 110620) // a floor, a wall, a bed
            continue;
        choosing = std::max(choosing, bench::Milliseconds([&] { house.SelectBlueprint(*plan, middle); }));
        int step = 0;
        // The place goes through x = 0 to 7 and starts over, so no two calls in a row ask for the
        // same one.
        moving = std::max(moving, bench::Milliseconds([&] { house.MoveCurrentSelected(middle + Vector3{float(step++ % 8), 0, 20}); }));
        house.CancelCurrentSelection();
    }
    bench::Measure("choosing a recipe among 400 floors", 5, "ms", choosing);
    bench::Measure("one step of moving a ghost there", 1, "ms", moving);
}
static void MeasurePicture(Home& home)
{
    Display display({.width = 640, .height = 360, .offscreen = true});
    RunFrame(0.02f);
    const int before = display.DrawCalls();
    // Three kinds of floor, six of wall and one bed are the ten kinds, so the limit of 30 allows
    // three draw calls for each.
    SaveHouse(200, 160, 40);
    home.House().Load();
    RunFrame(0.02f);
    bench::Measure("draw calls that 400 pieces of ten kinds add", 30, "calls", display.DrawCalls() - before);
}

BENCH(building)
{
    // The process number keeps two runs at the same time out of each other's folder.
    const std::string former = DataFolder().Path(), folder = std::filesystem::temp_directory_path() / ("bench-building" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    SetDataFolder(folder);
    SetContentFolders({"content", "build/made"});
    {
        // The block ends the home and then the player before the data folder is switched back and
        // deleted.
        player::Living living;
        living.Begin();
        // SQLite then doesn't wait for the disk after a statement, and SaveHouse sends up to a
        // thousand single INSERTs.
        Fill("PRAGMA synchronous=OFF");
        Home home;
        MeasureLoading(home);
        home.ComeAgain();
        MeasureBuilding(home);
        home.ComeAgain();
        MeasurePicture(home);
    }
    SetDataFolder(former);
    std::filesystem::remove_all(folder);
}
