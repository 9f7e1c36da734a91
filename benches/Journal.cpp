/*
 * Measures what the analytics and tracking services cost: sending events, following item changes
 * and sampling frames. It works in a data folder of its own, binds just the four services it needs
 * and puts the former folder back at the end. The event is compared with building a JSON text of
 * the same parameters. The parts run in sequence on the same services, so the clean-up has to wait
 * for the last one.
 */
#include "benches/Compare.h"
#include "engine/outside/StandIns.h"
#include "engine/storage/Files.h"
#include "game/core/Dependency.h"
#include "game/player/inventory/InventorySnapshotService.h"
#include "game/player/inventory/ResourceTrackingService.h"
#include "game/save/DataBaseManager.h"
#include "game/services/analytics/AnalyticsFPSCounter.h"
#include "game/services/analytics/AnalyticsHelper.h"
#include "game/services/analytics/AnalyticsManager.h"
#include "game/services/analytics/CloudAppManager.h"
#include <filesystem>
#include <nlohmann/json.hpp>

using namespace services;
using player::InventorySnapshotService;
using player::ResourceTrackingService;

namespace {

std::string SameText(int i)
{
    // ordered_json keeps the parameters in the order written here, which is also that of the
    // event.
    return nlohmann::ordered_json{{"location", "Forest1"}, {"ghost", i}, {"version", "3.00"}, {"ilvl", 30}, {"ilvl_player", 31}, {"ilvl_fact", 29},
        {"spawn_time", 12}, {"spawn_number", 1}}.dump();
}

}

BENCH(journal)
{
    std::string former = DataFolder().Path();
    SetDataFolder("build/bench-journal");
    // Removes what an interrupted run may have left, before any service is created.
    std::filesystem::remove_all(DataFolder().Path());
    core::Dependency::CreateDependencies({}, [] {
        core::Dependency::Bind<CloudAppManager>("cloud");
        core::Dependency::Bind<AnalyticsManager>("analytics");
        core::Dependency::Bind<ResourceTrackingService>("tracking");
        core::Dependency::Bind<InventorySnapshotService>("snapshot");
    });
    core::Dependency::Initialize();
    RunFrame(0.01f);
    RunFrame(0.01f);

    // An event with the parameters of SameText, with which it is compared.
    static constexpr telling::Sender event{"mob_spawned", telling::Text("location"), telling::Int("ghost"), telling::Text("version"), telling::Int("ilvl"),
        telling::Int("ilvl_player"), telling::Int("ilvl_fact"), telling::Int("spawn_time"), telling::Int("spawn_number")};
    // Both sides handle 1,000 events, so their ratio is also that of a single one.
    bench::Compare("an event with 8 parameters", 2, [] {
        for (int i = 0; i < 1000; i++)
            event("Forest1", i, "3.00", 30, 31, 29, 12, 1);
    }, [] {
        for (int i = 0; i < 1000; i++)
            bench::Use(SameText(i));
    }, 51);

    Ref<ResourceTrackingService> tracking = core::Dependency::Get<ResourceTrackingService>();
    The<save::DataBaseManager>().DBConnection();
    int change = 0;
    // Each of 100 resources changes five times. Two changes of +5 are followed by one of -5: in
    // the first run, resource 0 gets changes 1, 101, 201, 301 and 401, which add up to 15.
    // OnCommit is raised inside the measured function, so the work of its listeners counts too.
    bench::Measure("500 item changes in one frame", 1, "ms", bench::Milliseconds([&] {
        for (int i = 0; i < 500; i++)
            tracking->ChangeResource(i % 100, ++change % 3 ? 5 : -5);
        The<save::DataBaseManager>().OnCommit.Raise();
    }, 101));

    AnalyticsFPSCounter& counter = *The<AnalyticsManager>().FPSCounter;
    counter.SetIsAvgEventSuspended(false);
    // This update comes before the count starts, so whatever is allocated just once isn't counted.
    counter.Update();
    size_t before = bench::Allocations();
    for (int i = 0; i < 100; i++)
        counter.Update();
    bench::Measure("allocations of the sampler in 100 frames", 0, "allocations", double(bench::Allocations() - before));

    // The manager is looked up here, so this must come before the bindings are replaced by an
    // empty set. The database is closed before its folder is removed.
    DestroyNow(core::Dependency::Get<AnalyticsManager>().Object());
    core::Dependency::CreateDependencies({}, [] {});
    The<save::DataBaseManager>().Close();
    std::filesystem::remove_all(DataFolder().Path());
    SetDataFolder(former);
}
