/*
 * Measures object pools against the plainest code that does the same work: switching one object on
 * and off, a loop over everything, and taking objects without a save behind them. The first half
 * needs just a scene, while the second also writes to a database in a folder of its own. Each half
 * destroys its scene before it returns, so nothing from the first is still there to be updated or
 * found in the second.
 */
#include "benches/Compare.h"
#include "engine/frame/Frame.h"
#include "engine/storage/Files.h"
#include "game/core/Dependency.h"
#include "game/core/pools/PoolMonitor.h"
#include "game/core/pools/Pools.h"
#include "game/interaction/watchdogs/PoolWatchdog.h"
#include "game/save/DataBaseManager.h"
#include <filesystem>

using namespace core;

namespace {
// A typical component: it is told when it is switched on and off, and is updated in each frame.
class Busy : public Component, public IPoolable
{
public:
    // The callbacks only change this number, so the time measured is mostly that of reaching them.
    int count = 0;
    void Enabled() override { count++; }
    void Disabled() override { count--; }
    void Update() override { count += 2; }
};
}
COMPONENT(Busy)

static void TakeAndFind()
{
    // A spark has this component on itself and on three children, so switching it on or off
    // concerns four of them.
    SceneObject& scene = *LoadObjectsFrom(R"({ "name": "Pool", "EffectsPool": { "_objectListAsset": { "PoolableObjectList": { "_objectMap": ["spark", "stone"] } } }, "PoolMonitor": {}, "parts": {
        "spark": { "name": "Spark", "PoolableObject": { "_minCount": 1 }, "Busy": {}, "children": [ { "Busy": {} }, { "Busy": {} }, { "Busy": {} } ] },
        "stone": { "name": "Stone", "PoolableObject": {}, "Busy": {} } } })", "/bench-pools");
    Ref<ObjectPoolBase> pool = scene.Get<ObjectPoolBase>();
    Ref<PoolMonitor> monitor = scene.Get<PoolMonitor>();
    StringPoolIdentifier spark("Spark"), stone("Stone");
    std::vector<Ref<SceneObject>> others;
    // 7919 and 5000 have no common factor, so each x from 0 to 4999 occurs exactly once, but in
    // scattered order: 0, 2919, 838 and so on. Neighbours in the pool are therefore far apart in
    // the scene.
    for (int i = 0; i < 5000; i++)
        others.push_back(pool->Pop(stone, {float(i * 7919 % 5000), 0, float(i % 71)}, {}).Object());

    // This spark goes straight back to the pool, but the reference is used further down for the
    // loop without a pool. That relies on the pool keeping a released object instead of destroying
    // it.
    SceneObject& same = pool->Pop(spark).Object();
    Ref<PoolableObject> copy = same.Get<PoolableObject>();
    copy->Release();
    auto take = [&] {
        for (int i = 0; i < 1000; i++)
            pool->Pop(spark, {1, 2, float(i)}, {})->Release();
    };
    bench::Compare("taking and giving back", 4, take, [&] {
        for (int i = 0; i < 1000; i++)
        {
            same.SetActive(true);
            same.SetActive(false);
        }
    }, 31, [] { RunFrame(0.02f); });
    // One more round and a frame before counting, so that lists which still had to grow have done
    // so.
    take();
    RunFrame(0.02f);
    size_t before = bench::Allocations();
    take();
    bench::Measure("allocations of 1,000 times", 0, "calls", double(bench::Allocations() - before));

    Vector3 from{2500, 0, 30};
    bench::Compare("the nearest of 5,000", 1.5, [&] { bench::Use(monitor->GetNearestObject<Busy>(from)); }, [&] {
        SceneObject* nearest = nullptr;
        float least = 1e30f;
        // An object that is gone gets `least` as its distance. That isn't less than itself, so the
        // object is passed over without being touched.
        for (const Ref<SceneObject>& object : others)
            if (float distance = object ? SquaredLength(object->Position() - from) : least; distance < least)
            {
                least = distance;
                nearest = object.Get();
            }
        bench::Use(nearest);
    }, 301);
    DestroyNow(scene);
    RunFrame(0);
}

static void LoadSaved()
{
    constexpr save::DatabaseLocation here = save::DatabaseLocation::Forest1;
    std::string former = DataFolder().Path(), folder = "build/bench-pools";
    std::filesystem::remove_all(folder);
    SetDataFolder(folder);
    The<save::DataBaseManager>().DBConnection();
    SceneObject& scene = *LoadObjectsFrom(R"({ "name": "Pool", "EnviropmentPool": { "_objectListAsset": { "PoolableObjectList": { "_objectMap": ["stone"] } } }, "PoolMonitor": {}, "EnviropmentPoolWatchdog": {}, "parts": {
        "stone": { "name": "Stone", "EnviropmentObject": {}, "SimpleWatchdogClient": {}, "MeshRenderer": { "_mesh": "stone" }, "BoxCollider": {} } } })", "/bench-return");
    Ref<ObjectPoolBase> pool = scene.Get<ObjectPoolBase>();
    Ref<interaction::KeepablePoolWatchdogComponent> watchdog = scene.Get<interaction::KeepablePoolWatchdogComponent>();
    SceneObject& place = Create("Place");
    // Everything taken goes under `place`, so its children are exactly what has to be counted and
    // cleared away.
    auto pop = [&](const std::string& name, Vector3 position, Vector3 angles) { pool->Pop(StringPoolIdentifier(name), position, Rotation(angles), true, &place); };
    // The loop ends because DestroyNow takes the child out of the list at once. Taking the last
    // one first spares moving the others.
    auto leave = [&] {
        while (!place.Children().empty())
            DestroyNow(*place.Children().back());
        RunFrame(0.02f);
    };
    // A grid 50 wide: number 123 stands at x = 23, z = 2, and 2,000 things fill 40 rows.
    auto placeOf = [](int i) { return Vector3{float(i % 50), 0, float(i / 50)}; };

    // The place and the saving are set before the first stone is taken, since the stones are to be
    // recorded there.
    watchdog->SetLocation(here);
    watchdog->SetNeedSaveData(true);
    for (int i = 0; i < 2000; i++)
        pop("stone", placeOf(i), {0, float(i), 0});
    // Writes what is queued before the stones are destroyed, so that the save has them when they
    // are loaded.
    The<save::DataBaseManager>().OnLateUpdate();
    leave();
    size_t back = 0;
    bench::Compare("the return of 2,000 saved things", 1.5, [&] {
        watchdog->SetNeedSaveData(true);
        watchdog->Load([&](const std::string& name, int, Vector3 position, Vector3 angles, const Value::List&) { pop(name, position, angles); }, here);
        // Counted inside the run, because `leave` empties the place afterwards. The last run's
        // number is what the check below sees.
        back = place.Children().size();
    }, [&] {
        // The same 2,000 stones at the same spots, but without saving or reading, so the ratio
        // shows what the database adds.
        watchdog->SetNeedSaveData(false);
        for (int i = 0; i < 2000; i++)
            pop("stone", placeOf(i), {0, float(i), 0});
    }, 31, leave);
    bench::Measure("saved things that didn't return", 0, "things", 2000 - double(back));
    DestroyNow(place);
    DestroyNow(scene);
    RunFrame(0);
    // The database has its file in this folder, so it is closed before the folder is deleted.
    The<save::DataBaseManager>().Close();
    std::filesystem::remove_all(folder);
    SetDataFolder(former);
}

BENCH(pools)
{
    TakeAndFind();
    LoadSaved();
}
