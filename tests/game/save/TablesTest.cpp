/*
 * Writes rows through the save tables' helpers and reads them back as text, to see that values,
 * links and row numbers survive. The reading callbacks append to the shared `story`, and Told
 * commits the frame before it runs them, so one string comparison covers both the content and the
 * order of the rows. The set-up goes from an empty folder and a new DataBaseManager to
 * PlayerDataDb and then the connection. Some tests write SQL directly, to get rows that the
 * helpers wouldn't make.
 */
#include "game/core/Dependency.h"
#include "game/player/containers/LocationsDbHelper.h"
#include "game/save/PlayerDataDb.h"
#include "game/save/tables/CollectableDb.h"
#include "game/save/tables/ContainerDb.h"
#include "game/save/tables/ContainerToLocationDb.h"
#include "game/save/tables/EntitysDb.h"
#include "game/save/tables/EnvironmentDb.h"
#include "game/save/tables/ItemsDb.h"
#include "game/save/tables/ItemsToContainersDb.h"
#include "game/save/tables/LocationsDb.h"
#include "game/save/tables/PerquisitesDb.h"
#include "game/save/tables/SpawnDb.h"
#include "tests/game/save/SaveTest.h"

namespace save {

using player::LocationsDbHelper;

class TablesTest : public SaveTest
{
protected:
    const Guid chest = Guid::Parse("aaaaaaaa-0000-0000-0000-000000000001"), sword = Guid::Parse("bbbbbbbb-0000-0000-0000-000000000001");
    std::string story;

    void SetUp() override
    {
        // The base comes first: it empties the folder and replaces the DataBaseManager, and the
        // connection below has to be opened on that new one.
        SaveTest::SetUp();
        PlayerDataDb::SetInstance(std::make_unique<PlayerDataDb>());
        Save().DBConnection();
    }
    // Commits the frame, calls `read`, and returns what it has told.
    std::string Told(const std::function<void()>& read)
    {
        Save().OnLateUpdate();
        // Emptied before each reading, so that a test can call Told several times without mixing
        // the answers.
        story.clear();
        read();
        return story;
    }
    ILocationDataRepository::CreateMethod Things()
    {
        // The callback keeps `this` and writes to `story`, so it must not outlive the test. The
        // number after the name is ignored.
        return [this](std::string name, int, Vector3 position, Vector3 rotation, Value::List params) {
            story += Format("{0} {1} {2}", name, DataBaseManager::Vector3ToString(position), DataBaseManager::Vector3ToString(rotation));
            // Each parameter gets its own brackets, which keeps an empty text visible: it appears
            // as " []".
            for (const Value& param : params)
                story += " [" + param.As<std::string>().value() + "]";
            story += "\n";
        };
    }
};

TEST_F(TablesTest, ContainersAndTheirThings)
{
    Save().ExecuteCommandImmediate("DELETE FROM Items");                 // what a new game begins with
    ContainerDb::AddRecord(chest, 2, ContainerType::Storage);
    // Cell 1 goes in before cell 0, while the text below expects 0 first, so the order of adding
    // isn't enough to pass.
    ItemsToContainersDb::AddRecord(chest, 1, {});
    ItemsToContainersDb::AddRecord(chest, 0, {});
    // Only cell 0 gets the sword. Cell 1 keeps its empty Guid, prints False, and is the one that
    // DeleteEmptyCellRecords takes away.
    ItemsToContainersDb::UpdateRecord(chest, 0, sword);
    ItemsDb::AddRecord(sword, 30010, 1, 1);
    ItemsDb::UpdateRecord(sword, 2, 0.5f);
    auto cells = [&] { ItemsToContainersDb::GetRecords([&](Guid container, int cell, Guid item) { story += Format("{0}{1}{2} ", container == chest, cell, item == sword); }, chest); };
    EXPECT_EQ(Told(cells), "True0True True1False ");
    ItemsToContainersDb::DeleteEmptyCellRecords(chest);
    EXPECT_EQ(Told(cells), "True0True ");
    auto read = [&] {
        EXPECT_TRUE(ContainerDb::GetRecord([&](int size, ContainerType type) { story += Format("{0} {1} ", size, type); }, chest));
        EXPECT_TRUE(ItemsDb::GetRecord([&](int id, int amount, float durability) { story += Format("{0} {1} {2}", id, amount, durability); }, sword));
        // No item has the chest's identity, so the result is false and the callback must not run;
        // a "?" would show up in the text.
        EXPECT_FALSE(ItemsDb::GetRecord([&](int, int, float) { story += "?"; }, chest));
    };
    EXPECT_EQ(Told(read), "2 Storage 30010 2 0.5");

    // The mail of an older version.
    Save().ExecuteCommandImmediate("DROP TABLE Container; CREATE TABLE Container (UUID TEXT, Size INTEGER, ContainerType INTEGER);"
                                   "INSERT INTO Container VALUES ('aaaaaaaa-0000-0000-0000-000000000005', NULL, 15), ('aaaaaaaa-0000-0000-0000-000000000006', '', 15)");
    // A size of NULL and a size of '' both have to be read as 0, hence "mail0" twice.
    auto mails = [&] { ContainerDb::GetRecords([&](Guid, int size, ContainerType type) { if (type == ContainerType::Mail) story += Format("mail{0} ", size); }); };
    EXPECT_EQ(Told(mails), "mail0 mail0 ");

    // Only the broken row is lost.
    LogCapture log;
    // The first row's UUID is no Guid, so its id 1 must be missing below. The second row stays,
    // with its durability written as text, next to the sword from above.
    Save().ExecuteCommandImmediate("INSERT INTO Items VALUES ('no identity', 1, 1, '1'), ('aaaaaaaa-0000-0000-0000-000000000002', 20010, 5, '1.00')");
    EXPECT_EQ(Told([&] { ItemsDb::GetRecords([&](Guid, int id, int, float) { story += ToText(id) + " "; }); }), "30010 20010 ");
    EXPECT_TRUE(log.Has("a saved row is left out"));
}

TEST_F(TablesTest, ThingsOfAPlaceComeAndGoWithIt)
{
    EnvironmentDbWrapper scenery;
    SpawnDbWrapper creatures;
    const int place = int(DatabaseLocation::Forest1);
    // The apostrophe checks that quotes get through the SQL. The returned row number is the key
    // for the update and for the linked records below.
    int64_t tree = scenery.AddRecord({{"prefab_name", "pine's"}, {"position", Vector3(1, 2.5f, -3)}, {"rotation", Vector3(0, 90, 0)}, {"location", place}, {"params", Value::List{5, Value(), "abc"}}});
    scenery.AddRecord({{"prefab_name", "rock"}, {"position", Vector3()}, {"rotation", Vector3()}, {"location", place}, {"params", Value()}});
    // A creature's rotation is one number, and it comes back as the second component: 90 is read
    // as 0.00:90.00:0.00.
    creatures.AddRecord({{"spawn_name", "wolf"}, {"position", Vector3(1, 0, 1)}, {"rotation", 90}, {"location", place}, {"params", Value()}});
    EXPECT_EQ(Told([&] { scenery.GetRecords(Things(), place); creatures.GetRecords(Things(), place); }),
              "pine's 1.00:2.50:-3.00 0.00:90.00:0.00 [5] [null] [abc]\nrock 0.00:0.00:0.00 0.00:0.00:0.00 []\nwolf 1.00:0.00:1.00 0.00:90.00:0.00 []\n");
    // Only the parameters change: the new position and rotation are passed too, yet the text below
    // still has the old ones.
    scenery.UpdateRecord({{"rowid", tree}, {"position", Vector3(9, 9, 9)}, {"rotation", Vector3()}, {"params", Value::List{true}}});
    EXPECT_TRUE(Told([&] { scenery.GetRecords(Things(), place); }).starts_with("pine's 1.00:2.50:-3.00 0.00:90.00:0.00 [True]\n"));
    // A row is named by "rowid"; with another key the call throws instead of deleting something.
    EXPECT_THROW(scenery.DeleteRecord({{"id", tree}}), std::out_of_range);

    EntitysDb::AddRecord(tree, EntityDbType::ENV, "prefab_parent", "camp");
    // This record points 1000 rows past the tree, where there is no scenery. After the deletion
    // for Home only "camp" is left, and the tree in Forest1 keeps its link.
    EntitysDb::AddRecord(tree + 1000, EntityDbType::ENV, "prefab_parent", "gone already");
    EnvironmentDb::DeleteRecordsByLocation(int(DatabaseLocation::Home));
    EXPECT_EQ(Told([&] { EntitysDb::GetRecordsByParamName([&](int64_t id, EntityDbType type, std::string, std::string value) { story += Format("{0}{1}{2}", id == tree, type, value); }, "prefab_parent"); }), "TrueENVcamp");

    SetDeviceTime(DateTime::Of(2031, 4, 5));
    LocationDataRecord record = LocationsDbHelper::CreateDataRecord(place);
    SetDeviceTime({});
    ContainerToLocationDb::AddRecord(place, chest.ToText());
    EXPECT_EQ(Told([&] { LocationsDb::GetRecords([&](std::string name, int seed, int64_t time) { story += Format("{0} {1} {2}", name, seed, DateTime::FromFileTime(time) == record.CreationTime); }, place); }), "Forest1 0 True");
    // Deleting the place has to take its scenery, creatures and container links along with its own
    // row.
    LocationsDbHelper::DeleteDataRecord(place);
    EXPECT_EQ(Told([&] { scenery.GetRecords(Things(), place); creatures.GetRecords(Things(), place); ContainerToLocationDb::GetRecords([&](std::string uuid) { story += uuid; }, place); }), "");
    EXPECT_FALSE(LocationsDb::HasRecord(place));
    EXPECT_EQ(The<PlayerDataDb>().GetString(PP::MAP_LOCATIONS_OPEN), R"({"310":false})");
}

TEST_F(TablesTest, RowNumbersNeverComeTwice)
{
    int first = EntitysDb::AddRecord(EntityDbType::PLR, "itemUnseenBpId", "it's 1");
    // Only the distance to `first` is checked, so the test doesn't depend on where the numbering
    // starts.
    EXPECT_EQ(EntitysDb::AddRecord(EntityDbType::PLR, "itemUnseenBpId", "2"), first + 1);
    auto read = [&] { EntitysDb::GetRecordsByParamName([&](int64_t id, EntityDbType, std::string, std::string value) { story += Format("{0}={1} ", id, value); }, "itemUnseenBpId"); };
    EXPECT_EQ(Told(read), "0=it's 1 1=2 ");
    EntitysDb::DeleteRecord(EntityDbType::PLR, "itemUnseenBpId", "it's 1");
    EXPECT_EQ(Told(read), "1=2 ");

    // A row written past AddRecord, far above the others. After the restart the numbering has to
    // go on from the highest row found, so the next one is far + 1.
    int far = first + 1000;
    Save().ExecuteCommandImmediate(Format("INSERT INTO Entitys (rowid, EntityId, EntityType, ParamName, Value) VALUES ({0}, 50, 'PLR', 'x', '')", far));
    Restart();
    Save().DBConnection();
    EXPECT_EQ(EntitysDb::AddRecord(EntityDbType::PLR, "itemUnseenBpId", "3"), far + 1);
    // Commits record "3" before its file is deleted. The new file has no rows, and still the next
    // number is far + 2.
    Save().OnLateUpdate();
    Save().DeleteDataBaseFile();
    Save().DBConnection();
    EXPECT_EQ(EntitysDb::AddRecord(EntityDbType::PLR, "itemUnseenBpId", "4"), far + 2) << "not back, also in a new save";

    LogCapture log;
    Save().ExecuteCommandImmediate("DROP TABLE Spawns");
    // A missing table ends up in the log and doesn't stop the test with an exception.
    Save().RaiseRowNumbers();
    EXPECT_TRUE(log.Has("no such table: Spawns"));
    EXPECT_THROW(EntitysDb::StringToEntityDbType("sys"), std::out_of_range);
}

TEST_F(TablesTest, PerksAndOrders)
{
    PerquisitesDb::AddRecord(160010, true);
    PerquisitesDb::AddRecord(160020, true);
    PerquisitesDb::UpdateRecord(160010, false);
    // Both perks begin as offered and 160010 has just been set to false, so this deletes 160020
    // alone.
    PerquisitesDb::DeleteRecordsOffered(true);
    CollectableDb::AddRecord(sword, chest, 200010, 0, 0);
    // The sword, the chest and the receipt together name the order; the last two numbers are its
    // new status and count.
    CollectableDb::UpdateRecord(sword, chest, 200010, 3, 2);
    EXPECT_EQ(Told([&] {
        PerquisitesDb::GetRecords([&](int id, bool isOffer) { story += Format("{0} {1} ", id, isOffer); });
        CollectableDb::GetRecords([&](Guid uuid, Guid container, int receipt, int status, int count) { story += Format("{0} {1} {2} {3} {4}", uuid == sword, container == chest, receipt, status, count); });
    }), "160010 False True True 200010 3 2");
}

}
