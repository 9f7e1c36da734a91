/*
 * Measures what things in the world cost per frame: a trolley that is loaded after a year away,
 * thirty benches at work with their signs, and 300 things far from the player. The benchmark
 * prepares a data folder, a fixed clock and a living player, then loads one place with a camera,
 * under which each measurement puts its own things. The first two remove theirs before the next
 * begins, so that they don't weigh on its frames. Added() gives the cost by switching a group off
 * and on and comparing the frames.
 */
#include "benches/Compare.h"
#include "engine/storage/Files.h"
#include "game/building/BuildingManager.h"
#include "game/core/pools/Pools.h"
#include "game/core/times/TimeProviders.h"
#include "game/things/BenchInteractionController.h"
#include "game/things/RefillableContainerInteractionController.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/widgets/Bubbles.h"
#include "game/ui/windowing/WindowsManager.h"
#include "tests/game/player/Living.h"
#include <chrono>
#include <filesystem>

static void Frame() { RunFrame(1 / 60.f); }
// How many milliseconds longer a frame takes while these things are active.
static double Added(SceneObject& things)
{
    std::vector<double> added;
    // Frames with and without the things are timed in turn, so that a machine that slows down
    // meanwhile affects both alike.
    for (int round = 0; round < 41; round++)
    {
        double taken[2];
        // The flag is also the index: taken[0] is without the things, taken[1] with them.
        for (bool there : {false, true})
        {
            things.SetActive(there);
            // These frames take the work of switching, which is not to be measured.
            for (int i = 0; i < 3; i++) Frame();
            taken[there] = bench::Milliseconds([] { for (int i = 0; i < 30; i++) Frame(); }, 3) / 30;
        }
        added.push_back(taken[1] - taken[0]);
    }
    // The median of 41, so single disturbed rounds don't count. It can be slightly negative when
    // the things cost next to nothing.
    std::ranges::nth_element(added, added.begin() + 20);
    return added[20];
}
static SceneObject& StandInRows(SceneObject& place, const std::vector<std::string>& kinds, int count, Vector3 from)
{
    SceneObject& row = *LoadObjectsFrom(R"({ "name": "Row" })", "bench", &place);
    // Takes the kinds in turn and sets 20 things in a row, 4 apart. With three kinds, number 45 is
    // of the first kind and stands at 20 in x and 8 in z from the start.
    for (int i = 0; i < count; i++)
        LoadObjectsFrom(Format(R"({{ "like": "{0}" }})", kinds[size_t(i) % kinds.size()]), "bench", &row)->SetPosition(from + Vector3{float(i % 20) * 4, 0, float(i / 20) * 4});
    for (int i = 0; i < 30; i++) Frame();
    return row;
}

// Measures many benches that make planks.
static void MeasureBenches(SceneObject& place)
{
    SceneObject& house = *LoadObjectsFrom(R"({ "like": "/house", "name": "House" })", "bench", &place);
    for (int i = 0; i < 30; i++)
    {
        // A new Guid for each, so that no two benches share an identity.
        const core::PoolIdentifierWithParams bench(core::StringPoolIdentifier("wood-bench"), {Guid::New().ToText(), 3});
        // Six in a row, 2 apart: bench 7 stands at x = 1 * 2 - 5 = -3 and z = 1 * 2 - 4 = -2. The
        // division must stay one of integers.
        house.Get<building::BuildingManager>()->Pool()->Pop<building::BrickBase>(bench, {float(i % 6) * 2 - 5, 0, float(i / 6) * 2 - 4}, {});
    }
    for (int i = 0; i < 10; i++) Frame();
    int signs = 0;
    for (const auto& bench : FindAll<things::BenchInteractionController>())
        for (const auto& [id, recipe] : player::Living::Items().BlueprintItems())
            if (recipe->GetModel()->getElementName().ends_with(".plank"))
                bench->Queue()->Add(*recipe, 1000);
    for (int i = 0; i < 330; i++) Frame();                       // until each has made a plank, so that all signs have been shown once
    for (const auto& bubble : FindAll<ui::CraftInfoBubble>()) signs += bubble->IsPopped() && bubble.Object().IsActive();
    bench::Measure("signs that are missing over 30 benches", 0, "signs", 30 - signs);
    size_t before = bench::Allocations();
    for (int i = 0; i < 200; i++) Frame();                       // less than the time for a plank
    // The sum over all 200 frames, not an average, so even a single allocation shows.
    bench::Measure("200 frames with 30 benches at work, their signs in view", 0, "allocations", double(bench::Allocations() - before));
    bench::Measure("what they add to a frame", 0.3, "ms", Added(house));
    DestroyNow(house);
}

static void MeasureTrolley(SceneObject& place)
{
    using things::RefillableContainerInteractionController;
    auto come = [&]() -> SceneObject& { return *LoadObjectsFrom(R"({ "like": "trolley" })", "bench", &place); };
    std::vector<double> taken;
    for (int round = 0; round < 9; round++)
    {
        SceneObject& trolley = come();
        Frame();
        auto& controller = *trolley.Get<RefillableContainerInteractionController>();
        player::ContainerModel& inside = *controller.Container();
        // Each round begins with an empty container.
        for (int cell = 0; cell < inside.Size(); cell++) inside.DestroyItem(cell);
        interaction::BaseInteractionInfo info(nullptr, "bench", nullptr);
        info.AddElement(interaction::WorkInteractionInfoElement{});
        controller.Interact(info);
        ui::WindowsManager::Unload();
        DestroyNow(trolley);
        // The clock moves on by a year in each round and isn't set back here, so the benches are
        // measured nine years later. Sync() has to follow before the second trolley is loaded,
        // whose first frame is to meet the new time.
        SetDeviceTime(DeviceTime() + TimeSpan::FromDays(365));
        The<core::TimeManager>().Sync();
        SceneObject& again = come();
        // Started after the loading, so only the frame itself is timed.
        auto start = std::chrono::steady_clock::now();
        Frame();                                                 // its first frame, in which its timer starts, too
        taken.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
        DestroyNow(again);
    }
    // The median of the nine rounds.
    std::ranges::nth_element(taken, taken.begin() + 4);
    bench::Measure("the trolley's first tick after a year away", 5, "ms", taken[4]);
}

BENCH(things)
{
    // The process id keeps runs at the same time out of each other's folder.
    const std::string former = DataFolder().Path(), folder = std::filesystem::temp_directory_path() / ("bench-things" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    SetDataFolder(folder);
    SetContentFolders({"content", "build/made"});
    SetDeviceTime(DateTime::Of(2031, 4, 5));
    {
        // The block ends the player's life before the clock and the data folder are changed and
        // the folder is deleted.
        player::Living living;
        ui::Localization().Initialize({});
        living.hasInterface = true;
        living.Begin();
        The<save::DataBaseManager>().ExecuteCommandImmediate("PRAGMA synchronous=OFF"); // so that a busy disk doesn't count
        The<core::TimeManager>().SetProvider(std::make_unique<core::MockTimeProvider>());
        The<core::TimeManager>().Sync();
        living.Embody();
        SceneObject& place = *LoadObjectsFrom(R"({ "name": "Place", "StageManager": { "_stageType": "Home" }, "children": [ { "name": "Camera", "position": [0, 12, -12], "angles": [45, 0, 0], "Camera": {} } ] })", "bench");
        MeasureTrolley(place);
        MeasureBenches(place);
        // A hundred of each kind in 15 rows, from 30 to 106 in x and from 30 to 86 in z.
        SceneObject& far = StandInRows(place, {"trolley", "swing-door", "marta"}, 300, {30, 0, 30});
        bench::Measure("what 300 trolleys, doors and speakers add that nobody is near", 0.05, "ms", Added(far));
        DestroyNow(place);
    }
    SetDeviceTime({});
    SetDataFolder(former);
    std::filesystem::remove_all(folder);
}
