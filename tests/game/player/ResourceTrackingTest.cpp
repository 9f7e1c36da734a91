/*
 * Checks two services against the bags: one sums what came and went and tells the sums on Send,
 * the other compares the bags with a stored picture of them and tells when they differ. Start
 * closes and opens the game over the same saved data, so what a service still knows afterwards
 * came from storage. ToldService gathers what is told as text, and Told empties it with each call.
 */
#include "game/player/inventory/InventorySnapshotService.h"
#include "game/player/inventory/ResourceTrackingService.h"
#include "tests/game/player/BagsTest.h"

using namespace services;
using player::InventorySnapshotService;
using player::ResourceTrackingService;

struct JournalOfThings : BagsTest
{
    Ref<ResourceTrackingService> tracking;
    Ref<InventorySnapshotService> snapshot;

    void SetUp() override
    {
        BagsTest::SetUp();
        // The 20 branches in the Corp chest are left out of the current sums: 10 in the pockets
        // and 5 in the Collectable chest give the 15 for item 20010.
        Put(Pockets(), 0, Branch, 10), Put(Chest(1, Type::Collectable), 0, Branch, 5), Put(Chest(1), 0, Stone, 2), Put(Chest(1, Type::Corp), 0, Branch, 20);
        Start();
    }
    void Start()
    {
        core::Dependency::CreateDependencies({}, [] {});
        bags->Restart();
        core::Dependency::CreateDependencies({}, [] {
            core::Dependency::Bind<ToldService>("told");
            core::Dependency::Bind<ResourceTrackingService>("tracking");
            core::Dependency::Bind<InventorySnapshotService>("snapshot");
        });
        core::Dependency::Initialize();
        tracking = core::Dependency::Get<ResourceTrackingService>();
        snapshot = core::Dependency::Get<InventorySnapshotService>();
        Told();
    }
    static std::string Told() { return The<ToldService>().Take(); }
    save::DataBaseManager& Save() { return bags->Save(); }
};

TEST_F(JournalOfThings, SumsOutlastARestart)
{
    tracking->ChangeResource(3, 5);
    tracking->ChangeResource(9, 1);
    tracking->ChangeResource(3, -3);
    EXPECT_FALSE(The<save::PlayerDataDb>().Has("resources_tracking")) << "stored once a frame";
    // Writes the sums out before the restart. Item 3 then goes on from 5 received, 5 + 1 = 6,
    // while the 3 spent are summed apart.
    Save().OnLateUpdate();
    Start();
    tracking->ChangeResource(3, 1);
    tracking->Send();
    EXPECT_EQ(Told(), R"(resourses_current{"level":1,"resources":"20010,20020,\n15,2,"} resourses_receive{"level":1,"resources":"3,9,\n6,1,"} resourses_spend{"level":1,"resources":"3,\n3,"} )");
}
TEST_F(JournalOfThings, BrokenSumsBeginAnew)
{
    The<save::PlayerDataDb>().SetString("resources_tracking", R"({"Received":{"3")");
    DataFolder().Write("ITEMS_DATA.cfg", R"([{"UUID)");
    Save().OnLateUpdate();
    LogCapture log;
    Start();
    tracking->Send();
    EXPECT_TRUE(Told().find(R"(resourses_receive{"level":1,"resources":"\n"})") != std::string::npos);
    snapshot->Compare();
    EXPECT_EQ(Told(), "");
    EXPECT_EQ(log.Lines().size(), 2u);
}
TEST_F(JournalOfThings, NewGameForgetsTheOldOne)
{
    // This change is still waiting to be stored when the save is cleared, and mustn't be written
    // into the new game.
    tracking->ChangeResource(3, 5);
    snapshot->Compare();
    Save().DeleteDataBaseFile();
    The<save::PlayerDataDb>().Clear();
    bags->Continue();
    snapshot->Compare();
    Save().OnLateUpdate();
    EXPECT_FALSE(The<save::PlayerDataDb>().Has("resources_tracking"));
    EXPECT_EQ(Told(), "");
}
TEST_F(JournalOfThings, ChangesPastTheRulesAreTold)
{
    snapshot->Compare();
    Pockets()[0]->SetAmount(11);
    RunFrame(0.6f);
    RunFrame(0.1f);
    snapshot->Compare();
    EXPECT_EQ(Told(), "");
    // Brings the 11 into the table first, or the UPDATE would find no row to change.
    Save().OnLateUpdate();
    Save().ExecuteCommandImmediate("UPDATE Items SET Amount = 12 WHERE Amount = 11");
    Start();
    snapshot->Compare();
    EXPECT_EQ(Told(), "inventory_compare_error ") << "also when the game was closed meanwhile";
    // The comparison before this one has taken the found state as the new one, so the same
    // difference isn't told twice.
    snapshot->Compare();
    EXPECT_EQ(Told(), "");
    EXPECT_NE(DataFolder().Read("ITEMS_DATA.cfg").find(R"("Slots":[{"Item":20010,"Count":12}])"), std::string::npos);
}
