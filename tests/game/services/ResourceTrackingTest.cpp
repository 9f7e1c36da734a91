/*
 * Tests the sums of received and spent resources, and the snapshot that notices changes in the
 * containers which nobody reported. Things supplies the containers, ChangeResource reports a
 * change, Send tells the sums, and Compare holds the containers against the last snapshot. Start
 * can be called again within a test to play a restart: the services are built anew, and what was
 * stored is read back. Stored sums need a late update of the save before that.
 */
#include "game/core/Dependency.h"
#include "game/save/PlayerDataDb.h"
#include "game/services/analytics/InventorySnapshotService.h"
#include "game/services/analytics/ResourceTrackingService.h"
#include "tests/game/save/SaveTest.h"
#include "tests/game/services/Told.h"

using namespace services;
using save::ContainerType;

namespace {
struct Things : Mortal, core::IInitializable, IPermanentContainers
{
    // Item 3 lies in all three containers, but the one of type Corp is left out of the current
    // sums: 10 + 5 = 15 of item 3 and 2 of item 7.
    std::vector<ContainerModel> containers{{Guid{1, 2}, {{3, 10}}, ContainerType::PlayerProperty}, {Guid{1, 3}, {{3, 5}, {7, 2}}, ContainerType::Mail}, {Guid{1, 4}, {{3, 100}}, ContainerType::Corp}};
    void Initialize(Handler<> then) override { then(); }
    std::vector<ContainerModel> GetContainers() const override { return containers; }
};
}

struct JournalOfThings : SaveTest
{
    ToldService* told = nullptr;
    Ref<ResourceTrackingService> tracking;
    Ref<InventorySnapshotService> snapshot;

    void SetUp() override { SaveTest::SetUp(); Start(); }
    void TearDown() override
    {
        core::Dependency::CreateDependencies({}, [] {});
        SaveTest::TearDown();
    }
    void Start()
    {
        Restart();
        save::PlayerDataDb::SetInstance(std::make_unique<save::PlayerDataDb>());
        // Replaces the services of the previous start, so the three members below must be fetched
        // again.
        core::Dependency::CreateDependencies({}, [] {
            core::Dependency::Bind<ToldService>("told");
            core::Dependency::Bind<Things>("things");
            core::Dependency::Bind<ResourceTrackingService>("tracking");
            core::Dependency::Bind<InventorySnapshotService>("snapshot");
        });
        core::Dependency::Initialize();
        told = core::Dependency::Get<ToldService>().Get();
        tracking = core::Dependency::Get<ResourceTrackingService>();
        snapshot = core::Dependency::Get<InventorySnapshotService>();
        // Throws away what the start itself has told, so that the tests see their own events
        // alone.
        told->Take();
    }
    std::vector<ContainerModel>& Containers() { return The<Things>().containers; }
};

TEST_F(JournalOfThings, SumsOutlastARestart)
{
    tracking->ChangeResource(3, 5);
    tracking->ChangeResource(9, 1);
    tracking->ChangeResource(3, -3);
    EXPECT_FALSE(The<save::PlayerDataDb>().Has("resources_tracking")) << "stored once a frame";
    Save().OnLateUpdate();
    Start();
    tracking->ChangeResource(3, 1);
    tracking->Send();
    // Item 3 received 5 before the restart and 1 after it, which makes 6, and the 3 spent are kept
    // apart instead of being subtracted. The lists hold the ids first, then the amounts in the
    // same order. In a raw string \n is two characters, as JSON writes a line break.
    EXPECT_EQ(told->Take(), R"(resourses_current{"level":1,"resources":"3,7,\n15,2,"} resourses_receive{"level":1,"resources":"3,9,\n6,1,"} resourses_spend{"level":1,"resources":"3,\n3,"} )");
}
TEST_F(JournalOfThings, BrokenSumsBeginAnew)
{
    // Both texts break off in the middle. They must be read as nothing at all, with one log line
    // for each of the two, and not stop the start.
    The<save::PlayerDataDb>().SetString("resources_tracking", R"({"Received":{"3")");
    DataFolder().Write("ITEMS_DATA.cfg", R"([{"UUID)");
    Save().OnLateUpdate();
    LogCapture log;
    Start();
    tracking->Send();
    EXPECT_TRUE(told->Take().find(R"(resourses_receive{"level":1,"resources":"\n"})") != std::string::npos);
    snapshot->Compare();
    EXPECT_EQ(told->Take(), "");
    EXPECT_EQ(log.Lines().size(), 2u);
}
TEST_F(JournalOfThings, NewGameForgetsTheOldOne)
{
    tracking->ChangeResource(3, 5);
    snapshot->Compare();
    Save().DeleteDataBaseFile();
    The<save::PlayerDataDb>().Clear();
    // The snapshot still knows full containers, and the sum of 5 hasn't been stored yet. Neither
    // may reach the new game: no error is told about the emptied containers, and the late update
    // writes no old sums.
    Containers().clear();
    snapshot->Compare();
    Save().DBConnection();
    Save().OnLateUpdate();
    EXPECT_FALSE(The<save::PlayerDataDb>().Has("resources_tracking"));
    EXPECT_EQ(told->Take(), "");
}
TEST_F(JournalOfThings, ChangesPastTheRulesAreTold)
{
    snapshot->Compare();
    // The count goes from 10 to 11 and the tracking hears of the same 1, so after these frames the
    // comparison has nothing to tell.
    Containers()[0].Slots[0].Count = 11;
    tracking->ChangeResource(3, 1);
    RunFrame(0.6f);
    RunFrame(0.1f);
    snapshot->Compare();
    EXPECT_EQ(told->Take(), "");
    Start();
    std::swap(Containers()[0], Containers()[1]);
    snapshot->Compare();
    EXPECT_EQ(told->Take(), "inventory_compare_error ") << "the order counts, too, also after a restart";
    // The comparison before has also taken the new state as its snapshot, so one difference is
    // told once.
    snapshot->Compare();
    EXPECT_EQ(told->Take(), "");
    // Guid{1, 3} now comes first in the file, which follows the order of the containers.
    EXPECT_TRUE(DataFolder().Read("ITEMS_DATA.cfg").starts_with(R"([{"UUID":"00000000-0000-0001-0000-000000000003","Slots":[{"Item":3,"Count":5},{)"));
}
