/*
 * Checks that creatures and things taken from a pool are written to the database, come back when
 * their place is entered again, and lose their row when they die or return to the pool. Enter
 * builds the place from JSON and lets each pool's watchdog load its rows, Leave destroys it and
 * writes what is still waiting, and EnterAgain does both, with a restart in between if asked.
 * Tests then compare what At finds in the place with what Rows counts in the tables.
 */
#include "engine/base/Numbers.h"
#include "game/core/pools/PoolMonitor.h"
#include "game/core/pools/Pools.h"
#include "game/interaction/InteractionModelContainerBase.h"
#include "game/playground/Pools.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/save/tables/EntitysDb.h"
#include "game/save/tables/SpawnDb.h"
#include "game/world/StageManager.h"
#include "tests/game/save/SaveTest.h"

using namespace core;
using playground::Beast;

namespace things {

using namespace building;
using namespace places;
using interaction::IWatchdogable;
using interaction::KeepablePoolWatchdogComponent;
using interaction::ModelContainer;
using save::DatabaseLocation;
using save::LocationData;
using save::SpawnDbWrapper;

namespace {
// The wolf's part in Enter has the name "Any name" and the alias "wolf", so the pool finds it
// without help from the name and in spite of the capital letter.
const StringPoolIdentifier wolf("Wolf"), rock("Rock");
constexpr DatabaseLocation here = DatabaseLocation::GasStation;

// Gets the model, as a health bar does.
class HealthBar : public Component, public IWatchdogable, public IPoolable
{
public:
    // One word for each call, in order: "model out " means that the model was there before OnPop.
    // A "? " would show that an empty model was handed over.
    std::string story;
    void AddModel(const ModelContainer& model) override { story += model ? "model " : "? "; }
    void RemoveModel() override { story += "gone "; }
    void OnPop(PoolableObject& po) override { IPoolable::OnPop(po); story += "out "; }
};
// A creature that changes its model when it is restored.
class Hydra : public Beast
{
    void OnAfterRestore() override
    {
        // The numbers change before the callback, so that the 9 is what gets saved in place of the
        // restored value.
        Health().SetValues(9, 9);
        UpdateDataCallback(*this);
    }
};
}
COMPONENT(HealthBar)
COMPONENT(Hydra)

// A place with wolves and rocks, which can be left, entered again, and outlast the game.
class WatchdogTest : public SaveTest
{
protected:
    SceneObject* scene = nullptr;
    // Enter sets these anew. After EnterAgain a creature has to be looked up with At, since an
    // older reference belongs to the place that was destroyed.
    Ref<ObjectPoolBase> wolves, rocks;
    Ref<KeepablePoolWatchdogComponent> watchdog;
    Ref<PoolObjectParent> group;

    void Enter()
    {
        Save().ExecuteCommandImmediate("PRAGMA synchronous=OFF"); // hundreds of saves, none of which has to outlast a power cut
        scene = LoadObjectsFrom(R"({ "name": "Place", "GeneralStageManager": { "_isSaveableStage": true }, "children": [
            { "name": "Enemies", "EnemyPool": { "_objectListAsset": { "EnemyPoolObjectList": { "_objectMap": ["wolf", "hydra"] } } }, "PoolMonitor": {}, "EnemyPoolWatchdog": {} },
            { "name": "Scenery", "EnviropmentPool": { "_objectListAsset": { "EnviropmentPoolObjectList": { "_objectMap": ["rock"] } } }, "PoolMonitor": {}, "EnviropmentPoolWatchdog": {} },
            { "name": "Group", "PoolObjectParent": { "_guid": "den" } } ],
            "parts": { "wolf": { "name": "Any name", "Spawn": { "_alias": "wolf" }, "Beast": {}, "HealthBar": {} }, "hydra": { "name": "Hydra", "Spawn": { "_alias": "hydra" }, "Hydra": {} }, "rock": { "name": "Rock", "EnviropmentObject": {}, "Beast": { "_strength": 1 } } } })", "/place");
        wolves = scene->GetInChildren<EnemyPool>();
        rocks = scene->GetInChildren<EnviropmentPool>();
        watchdog = wolves.Object().Get<KeepablePoolWatchdogComponent>();
        group = scene->GetInChildren<PoolObjectParent>();
        RunFrame(0.02f); // the group looks for its members before they are there
        for (const Ref<ObjectPoolBase>& pool : {wolves, rocks})
        {
            auto saved = pool.Object().Get<KeepablePoolWatchdogComponent>();
            saved->SetNeedSaveData(true);
            // Only the name and the place are used here. The watchdog ties whatever is popped
            // inside this callback to the record being loaded, and gives it the row and the saved
            // numbers.
            saved->Load([&](const std::string& name, int, Vector3 position, Vector3 angles, const Value::List&) { pool->Pop(StringPoolIdentifier(name), position, Rotation(angles)); }, here);
        }
        scene->Get<world::StageManager>()->OnLaunchCompleteEvent.Raise();
    }
    void Leave()
    {
        // The member is cleared before the place is destroyed, so it never points to a dead one,
        // and leaving without a place does no harm.
        if (scene)
            DestroyNow(*std::exchange(scene, nullptr));
        RunFrame(0.02f);
        Save().OnLateUpdate();
    }
    void EnterAgain(bool afterRestart = false)
    {
        Leave();
        if (afterRestart)
            Restart();
        Enter();
    }
    // Changes may still be waiting to be written, so OnLateUpdate runs before the count. The text
    // is pasted in after FROM, which lets callers add a WHERE clause to the table's name.
    int Rows(const char* table)
    {
        Save().OnLateUpdate();
        return Save().ExecuteQueryScalar<int>("SELECT COUNT(*) FROM " + std::string(table));
    }
    // The living creature or thing at that place.
    Ref<Beast> At(int x)
    {
        // Active means out of the pool here, not visible: members of a hidden group are found too.
        // A dead body also stays out, hence the test of Left. Tests give each thing its own x, as
        // the first match wins.
        for (const Ref<ObjectPoolBase>& pool : {wolves, rocks})
            for (Beast& beast : pool.Object().Get<PoolMonitor>()->GetActiveObjects<Beast>())
                if (RoundToInt(beast.Object().Position().x) == x && beast.Left() > 0)
                    return beast;
        return nullptr;
    }
    static void Kill(Ref<Beast> beast)
    {
        while (beast->Left() > 0)
            beast->Strike();
    }
    void SetUp() override
    {
        SaveTest::SetUp();
        Enter();
    }
    void TearDown() override
    {
        Leave();
        SaveTest::TearDown();
    }
};

TEST_F(WatchdogTest, WhatIsOutIsSaved)
{
    Ref<Beast> beast = wolves->Pop<Beast>(wolf, {1, 2, 3}, Rotation(0, 90, 0));
    EXPECT_EQ(beast.Object().Get<HealthBar>()->story, "model out ");
    EXPECT_GT(beast->DataBaseRowId(), 0);
    EXPECT_EQ(watchdog->GetClientFromCache(beast->DataBaseRowId()), beast);
    beast->Strike();

    EnterAgain(true);
    beast = At(1);
    ASSERT_TRUE(beast);
    EXPECT_EQ(beast.Object().Position(), Vector3(1, 2, 3));
    EXPECT_EQ(beast.Object().Forward(), Vector3(1, 0, 0));
    EXPECT_EQ(beast->Left(), 2);
    EXPECT_EQ(beast.Object().Get<HealthBar>()->story, "model out ");
    EXPECT_EQ(Rows("Spawns"), 1);

    // Death alone deletes the row, while the body stays out until it is released.
    Kill(beast);
    EXPECT_EQ(Rows("Spawns"), 0);
    EXPECT_TRUE(beast->PObject()) << "the body stays";
    beast->PObject()->Release();
    EXPECT_EQ(beast.Object().Get<HealthBar>()->story, "model out gone ");
    EXPECT_FALSE(watchdog->GetClientFromCache(beast->DataBaseRowId()));

    wolves->Pop(wolf)->Release();
    EXPECT_EQ(Rows("Spawns"), 0);
    watchdog->SetNeedSaveData(false);
    beast = wolves->Pop<Beast>(PoolIdentifierWithParams(wolf, {"7"}));
    EXPECT_EQ(beast->Left(), 7);
    EXPECT_EQ(beast->DataBaseRowId(), -1);
    beast->Strike();
    EXPECT_EQ(Rows("Spawns"), 0);
}

TEST_F(WatchdogTest, ReturnToThePoolDeletesTheRowOnce)
{
    // Counts and then passes the call on, so the row is really deleted. The watchdog owns the
    // wrapper, so the count lives in the test, where it can be read.
    struct Counting : SpawnDbWrapper
    {
        int& deletions;
        explicit Counting(int& deletions) : deletions(deletions) {}
        void DeleteRecord(const LocationData& data) override { deletions++, SpawnDbWrapper::DeleteRecord(data); }
    };
    int deletions = 0;
    watchdog->SetRepository(std::make_unique<Counting>(deletions));
    wolves->Pop(wolf)->Release();
    EXPECT_EQ(deletions, 1);
    EXPECT_EQ(Rows("Spawns"), 0);
}

TEST_F(WatchdogTest, WhatChangesOnItsReturnIsSavedAnew)
{
    // A new hydra is saved with 3. On its return OnAfterRestore makes that 9, and the row has to
    // follow.
    wolves->Pop(StringPoolIdentifier("hydra"), {1, 0, 0}, {});
    EXPECT_EQ(Rows("Spawns WHERE Params = '3'"), 1);
    EnterAgain();
    EXPECT_EQ(At(1)->Left(), 9);
    EXPECT_EQ(Rows("Spawns WHERE Params = '9'"), 1);
}

TEST_F(WatchdogTest, ARecordBelongsToItsOwnThing)
{
    constexpr int taken = 1 << 20;                       // no other test has saved so much
    watchdog->ProccessRecord("dragon", taken, {}, {}, {"1"}, [&](const std::string& name, auto&&...) { EXPECT_FALSE(wolves->Pop(StringPoolIdentifier(name))); });
    LogCapture log;
    watchdog->ProccessRecord("wolf", taken + 1, {}, {}, {"1"}, [&](auto&&...) { throw std::runtime_error("no ground"); });
    EXPECT_TRUE(log.Has("no ground"));
    // Neither record before this found a creature, one for want of a kind and one because of the
    // exception. A wolf popped now must inherit nothing from them: it has the usual 3 instead of
    // 1, and a row number of its own.
    Ref<Beast> other = wolves->Pop<Beast>(wolf);
    EXPECT_EQ(other->Left(), 3);
    EXPECT_LT(other->DataBaseRowId(), taken);

    // A place that is loaded twice: the newer one counts, and outlives the older one's return.
    std::vector<Ref<Beast>> twins;
    // Both wolves claim row 80 and the second takes over the entry. When the first is released, it
    // may only remove an entry that is still its own.
    for (int i = 0; i < 2; i++)
        watchdog->ProccessRecord("wolf", 80, {}, {}, {"2"}, [&](auto&&...) { twins.push_back(wolves->Pop<Beast>(wolf)); });
    EXPECT_EQ(watchdog->GetClientFromCache(80), twins[1]);
    twins[0]->PObject()->Release();
    EXPECT_EQ(watchdog->GetClientFromCache(80), twins[1]);
}

// A den of two wolves and a rock, beside a wolf and a rock of nobody. Wolves and rocks have the same row numbers.
// All that can happen to it, in every order: only those who live in the den hide with it, and only they are remembered as its own.
TEST_F(WatchdogTest, AGroupKeepsItsMembers)
{
    struct Thing { int x; bool isMember; };
    std::vector<Thing> living;
    auto place = [&](const IPoolIdentifier& kind, int x, bool isMember) {
        Ref<Beast> beast = (kind == wolf ? wolves : rocks)->Pop<Beast>(kind, {float(x), 0, 0}, {});
        if (isMember)
            group->Associate(*beast);
        living.push_back({x, isMember});
    };
    auto forget = [&](int x) { std::erase_if(living, [x](const Thing& thing) { return thing.x == x; }); };
    auto kill = [&](int x) {
        // An event can come twice in one order, so the wolf or rock may be gone already.
        if (Ref<Beast> beast = At(x))
        {
            Kill(beast);
            forget(x);
        }
    };
    struct { const char* name; std::function<void()> act; } events[] = {
        {"a wolf dies", [&] { kill(1); }},
        {"a rock breaks", [&] { kill(3); }},
        {"a wolf goes back to the pool, and out again as another one", [&] {
            // The pool may hand out the same object again, so its membership must end with the
            // release. The new wolf at 20 belongs to nobody.
            if (Ref<Beast> beast = At(2))
            {
                beast->PObject()->Release();
                forget(2);
                place(wolf, 20, false);
            }
        }},
        {"the group hides or returns", [&] { group.Object().SetActive(!group.Object().ActiveSelf()); }},
        {"the place is loaded again", [&] { EnterAgain(); }},
        {"the game is started again", [&] { EnterAgain(true); }},
    };
    constexpr int kinds = std::size(events), length = 3;
    // Each number stands for one order of three events, read as digits to base 6 from the lowest:
    // 8 = 2 + 1 * 6 gives events 2, 1 and 0. The 216 rounds fit a length of 3, so the two must
    // change together.
    for (int order = 0; order < kinds * kinds * kinds; order++)
    {
        // Leaving still writes rows, so the tables are emptied only after it.
        Leave();
        for (const char* table : {"Spawns", "Environment", "Entitys WHERE ParamName = 'prefab_parent'"})
            Save().ExecuteCommandImmediate("DELETE FROM " + std::string(table));
        living.clear();
        Enter();
        place(wolf, 1, true);
        place(wolf, 2, true);
        place(rock, 3, true);
        place(wolf, 8, false);
        place(rock, 9, false);
        std::string path;
        for (int i = 0, rest = order; i < length; i++, rest /= kinds)
        {
            path += std::string(events[rest % kinds].name) + "; ";
            events[rest % kinds].act();
            int members = 0;
            for (const Thing& thing : living)
            {
                Ref<Beast> beast = At(thing.x);
                ASSERT_TRUE(beast) << path << thing.x;
                // The group is read afresh each time, as entering again replaces it. Members
                // follow it, and all others stay visible whatever it does.
                ASSERT_EQ(beast.Object().IsActive(), !thing.isMember || group.Object().IsActive()) << path << thing.x;
                members += thing.isMember;
            }
            ASSERT_EQ(Rows("Spawns") + Rows("Environment"), living.size()) << path;
            // One row for each living member: a death or a return to the pool has to delete this
            // one as well.
            ASSERT_EQ(Rows("Entitys WHERE ParamName = 'prefab_parent'"), members) << path;
        }
    }
}

}
