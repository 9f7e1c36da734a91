/*
 * Tests that the game's balance data is read, linked and checked the way play needs it. One half
 * loads the shipped Config resource or the "/data" settings and holds them against level curves,
 * pictures, models, loot lists, the remote map and the database of a new game. The other half
 * writes tiny JSON documents with Document and checks how missing, broken or doubled elements are
 * treated. Data passes through ReadDataBase, then Initialise, then CreateAssets; ReadDataBase
 * returns null for a document it refuses, so the result is checked before use. LogCapture collects
 * the messages, and an empty log means that nothing was wrong.
 */
#include "engine/base/Text.h"
#include "engine/picture/Mesh.h"
#include "engine/storage/Database.h"
#include "engine/storage/Files.h"
#include "game/config/balance/DataBaseSettings.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/Dependency.h"
#include "game/core/settings/Settings.h"
#include <filesystem>
#include <gtest/gtest.h>

using namespace config;

namespace {

// A document that holds the rules, with some of its lists replaced: Document({{"Foods", R"({"id": 5})"}}).
std::string Document(const std::map<std::string_view, std::string>& lists = {})
{
    // ReadDataBase refuses data without a weapon of id 1, the bare hands, so this list gets a
    // default while the others may stay empty. A test that gives its own Weapons replaces the
    // default and has to include id 1 again.
    const std::map<std::string_view, std::string> least{{"Weapons", R"({"id": 1, "attack": {}})"}};
    std::string text;
    // An empty DataBase serves only to walk the list names, so a list that ForLists visits appears
    // in the document without being named here.
    DataBase names;
    ForLists(names, [&](std::string_view name, auto&) {
        // A given list wins over the default, and a list with neither becomes an empty array. With
        // only Foods given, Weapons still holds id 1 and the others are written as [].
        auto given = lists.find(name), needed = least.find(name);
        std::string elements = given != lists.end() ? given->second : needed != least.end() ? needed->second : "";
        text += Format("{0}\"{1}\": [{2}]", text.empty() ? "" : ", ", name, elements);
    });
    return "{" + text + "}";
}

// Reads a small document and runs both later steps on it. Refused data becomes an exception
// carrying the first logged line, so a test stops with the reason instead of following a null
// pointer. The capture ends with this function, so a test that needs the messages has to call
// ReadDataBase itself.
std::shared_ptr<DataBase> Built(const std::map<std::string_view, std::string>& lists)
{
    LogCapture log;
    std::shared_ptr<DataBase> data = ReadDataBase(Document(lists));
    if (!data)
        throw std::runtime_error(log.Lines().empty() ? "no data" : log.Lines()[0]);
    data->Initialise();
    data->CreateAssets();
    return data;
}

}

TEST(Balance, OurOwnDataHoldsEveryRule)
{
    LogCapture log;
    std::shared_ptr<DataBase> data = ReadDataBase(ReadResource("Config"));
    ASSERT_TRUE(data);
    data->Initialise();
    data->CreateAssets();
    // Comparing joined text rather than a count makes a failure print the messages themselves.
    EXPECT_EQ(Join(log.Lines(), "\n"), "");

    // All ids that the game's code uses must exist. An id belongs to one thing; only tools are also weapons, and boxes also backpacks.
    for (int id : {0, 10101, 80003, 100143, 100144, 150001, 150002, 150003, 150004, 150005, 150006, 150007, 150008, 150009, 200001})
        EXPECT_TRUE(data->GetElement(id)) << id;
    // Remembers the list in which each id was met first. The two permitted pairs are checked in
    // one direction, so they rely on ForLists visiting Weapons before Tools and Backpacks before
    // Furnitures.
    std::map<int, std::string_view> seen;
    ForLists(*data, [&](std::string_view name, const AnyElementList& list) {
        for (size_t i = 0; i < list.size(); i++)
        {
            // emplace leaves an existing entry alone, so on a repeated id first still points to
            // the earlier list and isNew is false.
            const auto [first, isNew] = seen.emplace(list.At(i).id, name);
            EXPECT_TRUE(isNew || (first->second == "Weapons" && name == "Tools") || (first->second == "Backpacks" && name == "Furnitures")) << list.At(i).id;
        }
    });
    // exchange hands back the previous level's experience while storing the current one. Starting
    // from 0, values of 10 and 25 are compared as 10 > 0 and then 25 > 10, so equal neighbours
    // fail and the first level must need more than 0.
    int experience = 0;
    for (const LevelModel& level : data->Levels)
        EXPECT_GT(level.experience, std::exchange(experience, level.experience)) << level.level;
    for (const ToolModel& tool : data->Tools)
        EXPECT_TRUE(tool.Attack) << tool.name;

    // The shop and the first night rely on these.
    EXPECT_EQ(data->Levels.size(), 60u);
    EXPECT_EQ(data->SpawnConfigs.size(), 39u);
    // Levels from both kinds of blueprint go into one set, so a level counts once however many
    // things it opens, and crafting or building alone is enough to fill it.
    std::set<int> opened;
    for (const CraftBlueprintModel& blueprint : data->CraftBlueprints) opened.insert(blueprint.level);
    for (const BuildBlueprintModel& blueprint : data->BuildBlueprints) opened.insert(blueprint.level);
    EXPECT_EQ(opened.size(), 60u) << "every level opens something";
    for (const BuildBlueprintModel& blueprint : data->BuildBlueprints)
        if (auto* machine = dynamic_cast<const BaseConstructionModel*>(blueprint.target.Item))
        {
            // Finds the lowest level at which something can be crafted at this machine's kind of
            // place. The search starts at 60, the last level, so a machine with no recipes fails
            // unless it is itself opened at 60.
            int first = 60;
            for (const CraftBlueprintModel& each : data->CraftBlueprints)
                first = each.craftPlace == machine->craftPlaceType ? std::min(first, each.level) : first;
            EXPECT_LE(first, blueprint.level) << machine->name << " can be built before it can make anything";
        }
    // An absent id makes at() throw, and a wrong type makes the reference cast throw, so either
    // one fails the test without a separate check.
    const auto& axe = dynamic_cast<const ToolModel&>(*data->Items().at(30010));
    ASSERT_TRUE(axe.Attack);
    EXPECT_EQ(axe.Attack->id, axe.id);
    EXPECT_EQ(axe.Targets.size(), 3u);
    for (int tier = 2; tier <= 5; tier++)
    {
        // The id is put together from tier and quality: tier 2 with quality 3 gives 30023, and
        // tier 5 with quality 0 gives 30050. Power must rise at the first and last step of
        // quality, while the middle two may be equal.
        auto pieces = [&](int quality) { return dynamic_cast<const ToolModel&>(*data->Items().at(30000 + 10 * tier + quality)).action.basePower; };
        EXPECT_TRUE(pieces(0) < pieces(1) && pieces(1) <= pieces(2) && pieces(2) < pieces(3)) << tier;
    }
    // The bottle turns into another transmutable thing whose target is the bottle again, so the
    // pair must link back to the very same object.
    const auto& bottle = dynamic_cast<const TransmuteModel&>(*data->Items().at(10101));
    EXPECT_TRUE(dynamic_cast<const FoodModel*>(bottle.Use));
    EXPECT_EQ(dynamic_cast<const TransmuteModel&>(*bottle.Target).Target, &bottle);
}

TEST(Balance, NothingIsWithoutAPicture)
{
    Ref<DataBaseSettings> settings = Settings<DataBaseSettings>("/data");
    DataBase& data = settings->dataBase();
    // Compares addresses, not contents: a second call has to return the same object, or pointers
    // into the first one would belong to different data.
    EXPECT_EQ(&settings->dataBase(), &data) << "it is built once";
    auto check = [](const AnyElementList& list) {
        // Goes through the common base of the lists, so one lambda serves them all. Elements with
        // id 0 are passed over and need no sprite.
        for (size_t i = 0; i < list.size(); i++)
            if (const BaseElementModel& element = list.At(i); element.id != 0)
            {
                EXPECT_TRUE(element.getSprite()) << element.id << " " << element.name;
            }
    };
    for (const AnyElementList* list : std::initializer_list<const AnyElementList*>{&data.Ammos, &data.Weapons, &data.Armors, &data.Backpacks, &data.Buildings,
             &data.Foods, &data.Furnitures, &data.Machines, &data.Resources, &data.Tools, &data.Transmute, &data.Traps, &data.Special, &data.Influences,
             &data.Perquisites, &data.CraftBlueprints, &data.BuildBlueprints})
        check(*list);
    // The last digit of these ids is the quality, so 30043 and 30040 are one axe in two qualities
    // and must share the same sprite object.
    EXPECT_EQ(data.Items().at(30043)->getSprite(), data.Items().at(30040)->getSprite()) << "a legendary axe looks like a regular one";
}

// These traps harm by an influence, while players read the trap's own numbers.
TEST(Balance, TrapsSayWhatTheirInfluencesDo)
{
    const DataBase& data = Settings<DataBaseSettings>("/data")->dataBase();
    // Maps the id of an influence to the id of the trap that uses it; other influences are
    // skipped.
    const std::map<int, int> traps{{150001, 70010}, {150011, 70040}, {150004, 70060}};
    for (const InfluenceModel& influence : data.Influences)
        if (auto of = traps.find(influence.id); of != traps.end())
        {
            const TrapModel& trap = dynamic_cast<const TrapModel&>(*data.Items().at(of->second));
            // The trap's damage must equal the value of the influence's first effect, and its
            // attack time the interval at which the influence triggers. Changing one side of the
            // balance data means changing the other.
            EXPECT_EQ(trap.attack.damage, influence.effects[0].value) << trap.name;
            EXPECT_EQ(trap.attack.baseTime, influence.triggerInterval) << trap.name;
        }
}

// Turrets have their own rounds, so players who find or buy some couldn't use them.
TEST(Balance, NobodyGetsRoundsThatNoWeaponTakes)
{
    const DataBase& data = Settings<DataBaseSettings>("/data")->dataBase();
    // Both documents are searched as plain text, so a mention counts wherever it stands, whether
    // in a recipe, an order or a loot list.
    const std::string given = ReadResource("Config") + ReadResource("lootLists");
    std::set<int> taken;
    for (const WeaponModel& weapon : data.Weapons)
        taken.insert(weapon.targetAmmo);
    int useless = 0;
    for (const AmmoModel& round : data.Ammos)
        if (!taken.contains(round.id))
        {
            const std::string id = std::to_string(round.id);
            // The first hit is taken as the round's own definition, and a second one means that
            // somebody can be given it. The digits are matched anywhere, so an id inside a longer
            // number counts as a mention too.
            const size_t own = given.find(id);
            EXPECT_EQ(given.find(id, own + 1), given.npos) << round.name << " is in some box, shop, order or recipe";
            useless++;
        }
    // Exactly one round is fit for no weapon. Adding another turret round means raising this
    // number.
    EXPECT_EQ(useless, 1);
}

// The map, the settings and the save of a new game speak of things by their ids.
TEST(Balance, WhatOtherDocumentsNameExists)
{
    DataBase& data = Settings<DataBaseSettings>("/data")->dataBase();
    for (const MapModel::StageModel& stage : The<RemoteConfig>().Map.Get()->Locations)
        for (const std::vector<int>* shown : {&stage.Resources, &stage.Items, &stage.Enemies})
            for (int id : *shown)
                EXPECT_TRUE(data.Items().contains(id)) << "place " << stage.StageId << " shows " << id;
    // The path is relative, so the test has to run from the directory that holds build. ReadOnly
    // keeps the new game's save as it was made.
    Database newGame("build/made/resources/data.buf", Database::Mode::ReadOnly);
    int given = 0;
    for (Row row : newGame.Query("SELECT ItemID, Amount FROM Items"))
    {
        auto thing = data.Items().find(row.Get<int>(0));
        // ASSERT leaves the test here, because the next line would otherwise read through the end
        // iterator.
        ASSERT_NE(thing, data.Items().end()) << "a new game begins with " << row.Get<int>(0);
        EXPECT_LE(row.Get<int>(1), thing->second->stack) << thing->second->name;
        given++;
    }
    // Without this, an empty table would pass, since the loop would have checked nothing.
    EXPECT_GT(given, 0);
    core::Settings settings;
    // The cast gives null both for an absent id and for an element of another kind, so the single
    // assertion below covers both.
    auto lift = dynamic_cast<const CollectableModel*>(data.GetElement(settings.Get<int>("ElevaorRecipeId")));
    ASSERT_TRUE(lift);
    int orders = 0;
    for (const CollectableModel& order : data.Collectables)
    {
        // Adds one for each order that shares the lift's baseCollectable. Their number must equal
        // the highest lift level in the settings, so a new level needs an order of its own.
        orders += order.baseCollectable == lift->baseCollectable;
        // The cost is looked up by baseCollectable written as text, not by the order's own id, so
        // orders of one base share a cost entry.
        EXPECT_GT(The<RemoteConfig>().Collectable.Get()->GetCost(std::to_string(order.baseCollectable)), 0) << "nobody can pay nothing for " << order.name;
    }
    EXPECT_EQ(orders, settings.Get<int>("ElevatorMaxLevel"));
}

// An element that names a missing or broken one stays in the data, without that.
TEST(Balance, OnlyTheBrokenPieceIsLeftOut)
{
    // Begins a Weapons list that replaces the default one, which is why it repeats id 1 and ends
    // in a comma for the weapon that follows.
    const char* fist = R"({"id": 1, "attack": {}}, )";
    // An empty message means that nothing may be logged; otherwise the log must contain that text.
    // left is how many elements of the checked list remain, so a broken reference leaves 1, while
    // a Foods list with an unreadable id drops from 2 to 1.
    const struct { std::map<std::string_view, std::string> lists; const char* message = ""; size_t left = 1; } cases[] = {
        // ---- as it may be
        {{{"Levels", R"({"id": 902, "level": 2, "experience": 10}, {"id": 901, "level": 1, "experience": 10})"}}, "", 2},
        {{{"Weapons", fist + std::string(R"({"id": 7, "attack": {"baseTime": 0}})")}}, "", 2},
        {{{"Tools", R"({"id": 7, "action": {}}, {"id": 8, "action": null})"}}, "", 2},
        {{{"Enemies", R"({"id": 5, "baseAttack": null}, {"ID": 6, "baseattack": {}})"}}, "", 2},
        {{{"Special", R"({"id": 1}, {"id": 5})"}}},                // only a weapon is bare hands
        // ---- what is missing
        {{{"Receipts", R"({"id": 70, "resources": [{"id": 5, "count": 1}]})"}}, "70 \"\" names 5, which is missing"},
        {{{"CraftBlueprints", R"({"id": 71, "receiptId": 72})"}}, "71 \"\" names 72"},
        {{{"Collectables", R"({"id": 73, "receiptId": 72})"}}, "73 \"\" names 72"},
        {{{"Transmute", R"({"id": 74, "targetItem": 75})"}}, "74 \"\" names 75"},
        {{{"Spawns", R"({"id": 90, "sourceEnemies": [{"count": 1, "enemy": 5}]})"}}, "90 \"\" names 5"},
        {{{"LocationSpawns", R"({"id": 91, "sourceEnemies": [{"count": 1, "enemy": 5}]})"}}, "91 \"\" names 5"},
        {{{"Perquisites", R"({"id": 80, "filters": [81]})"}}, "80 \"\" names 81"},
        // ---- what is wrong
        {{{"Perquisites", R"({"id": 80, "filters": [82]})"}, {"PerquisiteFilterList", R"({"id": 82, "key": "itemid", "list": ["5"]})"}}, "no filter is called \"itemid\""},
        {{{"Perquisites", R"({"id": 80, "filters": [82]})"}, {"PerquisiteFilterList", R"({"id": 82, "key": "item_id", "list": []})"}}, "accepts nothing"},
        {{{"Perquisites", R"({"id": 80, "filters": [82]})"}, {"PerquisiteFilterList", R"({"id": 82, "key": "item_id", "list": ["12", "wood"]})"}}, "\"wood\" is of another kind than \"12\""},
        {{{"Foods", R"({"id": "x"}, {"id": 5})"}}, "Foods, number 1"},
    };
    for (const auto& each : cases)
    {
        LogCapture log;
        // The map is sorted by name, so with two lists the first in order is checked, not the
        // first written. For the filter cases that is PerquisiteFilterList, as "F" sorts before
        // "s".
        const auto& [list, elements] = *each.lists.begin();
        std::shared_ptr<DataBase> data = ReadDataBase(Document(each.lists));
        ASSERT_TRUE(data) << elements;
        data->Initialise();
        data->CreateAssets();
        EXPECT_TRUE(*each.message ? log.Has(each.message) : log.Lines().empty()) << elements << "\n" << Join(log.Lines(), "\n");
        ForLists(*data, [&](std::string_view name, const AnyElementList& all) { EXPECT_TRUE(name != list || all.size() == each.left) << elements; });
    }
    LogCapture log;
    // Both documents are refused as a whole: one has no weapon 1, in the other weapon 1 asks for
    // ammunition. Bare hands must work with nothing in the bag.
    for (const char* weapons : {"", R"({"id": 1, "attack": {}, "targetAmmo": 5})"})
        EXPECT_FALSE(ReadDataBase(Document({{"Weapons", weapons}})));
    EXPECT_TRUE(log.Has("bare hands"));
    EXPECT_TRUE(ReadDataBase(R"({"Weapons": [{"id": 1}]})")) << "a list may be missing";
    // Text that breaks off in the middle has to give null, not an exception.
    EXPECT_FALSE(ReadDataBase("{\"Foods\": ["));
}

TEST(Balance, ARecipeKeepsItsOtherGoods)
{
    auto data = Built({{"Resources", R"({"id": 5}, null, {"id": 6})"},
                       {"Receipts", R"({"id": 71, "resources": [{"id": 404, "count": 1}, null, {"id": 6}, {"id": 5, "count": 2}]})"},
                       {"CraftBlueprints", R"({"id": 81, "receiptId": 71, "target": {"id": 6, "count": 1}})"}});
    const CraftBlueprintModel& left = data->CraftBlueprints[0];
    EXPECT_EQ(left.target.Item, data->GetElement(6));
    // One good of four stays: 404 names nothing, null is no entry, and 6 has no count. Only 5 with
    // its count of 2 is left, and the blueprint itself survives.
    ASSERT_EQ(left.receipt->resources.size(), 1u);
    EXPECT_EQ(left.receipt->resources[0].Item, data->Items().at(5));
}

TEST(Balance, TheLaterOfTwoWithOneIdIsRegistered)
{
    // The order written here doesn't matter, because Document writes the lists in the order of
    // ForLists. Id 20 is both backpack and furniture, and id 22 both furniture and building.
    auto data = Built({{"Backpacks", R"({"id": 20, "size": 12}, {"id": 21})"},
                       {"Furnitures", R"({"id": 20, "furnitureType": 1}, {"id": 22})"},
                       {"Buildings", R"({"id": 22})"}});
    EXPECT_EQ(data->GetElement(20), &data->Furnitures[0]);
    EXPECT_FALSE(data->Items().contains(20)) << "a box is no item";
    EXPECT_TRUE(data->Items().contains(21));
    // A box finds its storage through the shared id: furniture 20 gets backpack 20, while
    // furniture 22 has no backpack with its id and stays without.
    EXPECT_EQ(data->Furnitures[0].Backpack, &data->Backpacks[0]);
    EXPECT_FALSE(data->Furnitures[1].Backpack);
    EXPECT_EQ(data->GetConstructionModelById(22), &data->Buildings[0]);
    EXPECT_FALSE(data->GetConstructionModelById(404));
}

TEST(Balance, WhatAToolWorksOnFollowsTheResources)
{
    auto data = Built({{"Resources", R"({"id": 7}, {"id": 5}, {"id": 6})"},
                       {"Tools", R"({"id": 30, "action": {"baseTime": 1}, "targetResources": [5, 404, 7]})"},
                       {"Weapons", R"({"id": 1, "attack": {}}, {"id": 30, "attack": {}})"}});
    ASSERT_EQ(data->Tools.size(), 1u);
    // The tool names 5, 404 and 7, but Targets follows the Resources list, where 7 stands before
    // 5. The unknown 404 is dropped and the tool stays.
    EXPECT_EQ(data->Tools[0].Targets, (std::vector<const ResourceModel*>{&data->Resources[0], &data->Resources[1]}));
}

TEST(Balance, PartsOfAWaveAreJoinedAndWavesMakeANight)
{
    // Records 1002 and 1003 are parts 3 and 2 of wave 1001 and are merged into it in order of
    // their number. Record 1006 is a second part with no first one at level 4, so it disappears.
    // That leaves 1001, 1004, 1005 and 1007.
    auto data = Built({{"Enemies", R"({"id": 50, "hp": 10, "baseAttack": {}})"}, {"Spawns",
        R"({"id": 1001, "spawnType": 2, "targetLevel": 3, "wave": 1, "sourceEnemies": [{"count": 2, "enemy": 50}, null]},
           {"id": 1002, "spawnType": 2, "targetLevel": 3, "wave": 1, "subWaveNumber": 3, "delay": 9, "sourceEnemies": [{"count": 1, "enemy": 50}]},
           {"id": 1003, "spawnType": 2, "targetLevel": 3, "wave": 1, "subWaveNumber": 2},
           {"id": 1004, "spawnType": 1, "targetLevel": 3, "wave": 1},
           {"id": 1005, "spawnType": 2, "targetLevel": 3, "wave": 2, "sourceEnemies": [{"count": 4, "enemy": 50}]},
           {"id": 1006, "spawnType": 2, "targetLevel": 4, "wave": 1, "subWaveNumber": 2},
           {"id": 1007, "spawnType": 2, "targetLevel": 9, "wave": 1, "subWaveNumber": 0})"}});
    EXPECT_EQ(data->Spawns.size(), 4u) << "a part without its wave is gone";
    const SpawnModel& wave = data->Spawns[0];
    ASSERT_EQ(wave.subWaves.size(), 3u);
    EXPECT_EQ(wave.subWaves[1].subWaveIndex, 2);
    EXPECT_EQ(wave.subWaves[2].delay, 9);
    // GetWaveInfo counts from 0, so 2 is the third part, which came from record 1002, and 3 is
    // past the end and gives null.
    EXPECT_EQ(wave.GetWaveInfo(2)->Enemies[0].enemy, &data->Enemies[0]);
    EXPECT_FALSE(wave.GetWaveInfo(3));

    // Waves are grouped by spawn type and level: 1001 with 1005, then 1004 alone, then 1007 alone.
    ASSERT_EQ(data->SpawnConfigs.size(), 3u);
    const SpawnConfigModel& night = data->SpawnConfigs[0];
    EXPECT_EQ(night.id, 1001);
    EXPECT_EQ(night.GetWavesCount(), 2);
    // Wave 1 has three parts and wave 2 has one, which makes 4. The part without enemies still
    // counts here but adds nothing below, where 2 + 0 + 1 + 4 gives 7.
    EXPECT_EQ(night.GetSubWavesCount(), 4);
    EXPECT_EQ(night.GetEnemyCount(), 7);
    EXPECT_EQ(data->SpawnConfigs[2].GetSubWavesCount(), 0) << "a wave that is no first part has none";
}

TEST(Balance, AWaveCanBeCounted)
{
    auto data = Built({{"Enemies", R"({"id": 50, "hp": 10, "baseAttack": {}})"}, {"Spawns",
        R"({"id": 1001, "spawnType": 2, "wave": 1, "sourceEnemies": [{"count": 2000000000, "enemy": 50}, {"count": 2000000000, "enemy": 50}]},
           {"id": 1002, "spawnType": 2, "wave": 2, "sourceEnemies": [{"count": -1, "enemy": 50}]},
           {"id": 1003, "spawnType": 2, "wave": 3, "sourceEnemies": [{"count": 9, "enemy": 50}]})"}});
    // The two huge counts together bring 20000, -1 brings nothing and 9 stays 9. Added as written,
    // they would exceed a 32-bit int.
    EXPECT_EQ(data->SpawnConfigs[0].GetEnemyCount(), 20'009);
}

TEST(Balance, FilterValuesAreOfTheKindOfTheFirst)
{
    PerquisiteFilterModel filter;
    // The first value decides the type of the whole list, and case doesn't matter for true and
    // false. A list that begins with "wood" keeps "12" as text, whereas "12" followed by "wood" is
    // reported as a mix of kinds.
    filter.list = {"True", "false"};
    EXPECT_EQ(filter.GetObjectList(), (std::vector<FilterValue>{true, false}));
    filter.list = {"12", "7"};
    EXPECT_EQ(filter.GetObjectList(), (std::vector<FilterValue>{12, 7}));
    filter.list = {"wood", "12"};
    EXPECT_EQ(filter.GetObjectList(), (std::vector<FilterValue>{std::string("wood"), std::string("12")}));
}

TEST(Balance, KindsOfItemsFollowTheirNumbers)
{
    ResourceModel item;
    // Tries both sides of each border: 1001 and 9999 can be worn, 10001 can be used, and the round
    // numbers 1000 and 10000 are neither.
    for (auto [type, wearable, usable] : {std::tuple(1000, false, false), {1001, true, false}, {9999, true, false}, {10000, false, false}, {10001, false, true}})
    {
        item.itemType = ItemTypes(type);
        EXPECT_EQ(item.isEquippable(), wearable) << type;
        EXPECT_EQ(item.isUsable(), usable) << type;
    }
    BaseConstructionModel machine;
    for (int place = 0; place <= 10; place++)
    {
        machine.craftPlaceType = CraftPlaceTypes(place);
        EXPECT_EQ(machine.IsPlaceOnFloor(), place == 2 || place == 10) << place;
    }
}

// All that is held, worn, laid, built or met needs a model. Things that only lie in bags need a picture.
TEST(Balance, EverythingThatIsShownHasAModel)
{
    // Initialise and CreateAssets aren't run here, because the checks need only the names and
    // slots that come straight from the document.
    std::shared_ptr<DataBase> data = ReadDataBase(ReadResource("Config"));
    ASSERT_TRUE(data);
    auto seek = [](const std::string& name) { EXPECT_TRUE(engine::FindMesh(name)) << name << " has no model"; };
    auto check = [&](const auto& elements) {
        for (const auto& element : elements)
        {
            const std::string& key = element.localizationKey;
            // prefabId wins when it is set; otherwise the name is what follows the first dot of
            // the key, so "items.axe" gives "axe". Without a dot, find returns npos, adding 1
            // wraps to 0, and the whole key is used.
            std::string name = element.prefabId.empty() ? key.substr(key.find('.') + 1) : element.prefabId;
            // Bare hands are a weapon with nothing to show, so this one name is exempt.
            if (name != "fist") seek(name);
            // Decided at compile time for each element type, so types without a slot member still
            // compile. Whatever is worn in a slot needs a second model with the suffix "-woman".
            if constexpr (requires { element.slot; })
                if (element.slot != EquipmentSlotTypes::None) seek(name + "-woman");
        }
    };
    check(data->Ammos), check(data->Weapons), check(data->Armors), check(data->Backpacks), check(data->Tools), check(data->Traps);
    check(data->Buildings), check(data->Machines), check(data->Furnitures), check(data->Enemies);
}
