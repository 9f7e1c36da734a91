/*
 * Checks a crafting bench that comes out of a pool: when it shows that it works, how its queue
 * goes on without it, and how many orders it holds. The pool's event gives each bench its saved
 * data when it comes out and cleans it up when it goes back; whatever the bench's client changes
 * flows back into `saved`. WorkInSight writes the starts and stops into `story`, which Told reads
 * and empties.
 */
#include "game/building/BrickBase.h"
#include "game/building/watchdogs/ConstructionWatchdogClient.h"
#include "game/core/pools/Pools.h"
#include "game/interaction/InteractionBehaviour.h"
#include "game/player/items/BlueprintAsset.h"
#include "game/things/BenchInteractionController.h"
#include "tests/game/player/Life.h"

namespace things {

using namespace building;
using interaction::InteractionBehaviour;

// It is static because the component has no way to the fixture, so it outlives a test and SetUp
// must clear it.
static std::string story;

class WorkInSight : public InteractionBehaviour
{
    void OnWorkStart() override { story += "works "; }
    void OnWorkFinish() override { story += "rests "; }
};
COMPONENT(WorkInSight)

// A wooden bench out of a pool that gives it its model.
class Benches : public player::Life, public Mortal
{
protected:
    static constexpr int Plank = 102050;

    Value::List saved;                                           // what its client was given, or has told since

    void SetUp() override
    {
        Life::SetUp();
        story.clear();
        place = LoadObjectsFrom(R"({ "name": "Home", "ConstructionPool": { "_objectListAsset": { "PoolableObjectList": { "_objectMap": ["bench"] } } }, "parts": {
            "bench": { "name": "Bench", "BrickBase": {}, "BenchInteractionController": {}, "WorkInSight": {}, "BenchWatchdogClient": { "_brick": ".", "_type": "Furniture", "_benchConfigId": 110520, "_queueSize": 2 } } } })", "/test");
        place->Get<core::ConstructionPool>()->ActiveCountChangedEvent.Add({this, [this](bool isOut, core::PoolableObject& brick, const core::IPoolIdentifier&) {
            interaction::WatchdogClientComponent& client = *brick.Object().Get<interaction::WatchdogClientComponent>();
            // The callback is set before the client gets its data, so that changes made while it
            // starts are caught too.
            client.UpdateDataCallback = {this, [this](interaction::WatchdogClientComponent& changed) { saved = changed.GetParams(); }};
            if (isOut)
                client.DefaultWithParams(saved);
            else
                client.CleanUp();
        }});
    }
    // Taking a bench out raises the pool's event, so `saved` must be set before this call.
    BenchInteractionController& Place() { return *place->Get<core::ConstructionPool>()->Pop<BenchInteractionController>(core::StringPoolIdentifier("Bench")); }
    const player::CraftBlueprintAsset& Recipe(int id) { return *Items().BlueprintItems().at(id); }
    static std::string Told() { return std::exchange(story, ""); }
};

TEST_F(Benches, ShowThatTheyWork)
{
    BenchInteractionController& bench = Place();
    EXPECT_EQ(bench.CraftPlace(), config::CraftPlaceTypes::WoodBench);
    EXPECT_EQ(Told(), "");
    bench.Queue()->Add(Recipe(Plank), 1);
    // A second order doesn't start the work anew, so "works" is told once.
    bench.Queue()->Add(Recipe(Plank), 1);
    EXPECT_EQ(Told(), "works ");
    Pass(7);
    EXPECT_EQ(Told(), "");
    Pass(7);
    EXPECT_EQ(Told(), "rests ");
    bench.Queue()->Add(Recipe(Plank), 1);
    // Hiding the bench ends the show although its order isn't done, and showing it again resumes
    // it.
    bench.Object().SetActive(false);
    EXPECT_EQ(Told(), "works rests ");
    bench.Object().SetActive(true);
    EXPECT_EQ(Told(), "works ");
}

TEST_F(Benches, WorkOnHoweverTheyGo)
{
    saved = {"11111111-2222-3333-4444-555555555555", 2};
    Place().Queue()->Add(Recipe(Plank), 10);
    Pass(6);
    DestroyNow(*std::exchange(place, nullptr));                  // the place is unloaded, and nobody has taken it back
    Pass(10);
    // A queue is found by its identity alone. 6 + 10 seconds gave three pieces, so one takes more
    // than 4 and at most about 5.3 seconds.
    player::CraftQueue next(Guid::Parse("11111111-2222-3333-4444-555555555555"), 2);
    EXPECT_EQ(next.GetQueue().at(0)->CraftedCount, 3);
}

TEST_F(Benches, KeepTheirPlaces)
{
    BenchInteractionController& bench = Place();
    bench.ExpandCraftQueue(1);
    EXPECT_EQ(saved.at(1).ToText(), "3");
    EXPECT_EQ(bench.Queue()->QueueMaxSize(), 3);
    // The saved number of places is kept between 2, the size in the bench's own data, and 5: "1"
    // gives 2, "4" gives 4, "7" gives 5, and a missing number gives 2. New identities keep the
    // rows apart.
    const std::pair<Value::List, int> cases[] = {{{}, 2}, {{Guid::New().ToText()}, 2}, {{Guid::New().ToText(), "1"}, 2}, {{Guid::New().ToText(), "4"}, 4}, {{Guid::New().ToText(), "7"}, 5}};
    for (const auto& [data, places] : cases)
    {
        saved = data;
        EXPECT_EQ(Place().CraftQueueSize(), places);
    }
}

}
