/*
 * Checks how loot is drawn from weighted lists, put into containers, saved and redirected by
 * places. Most tests write small lists straight into LootListMap under names of their own and draw
 * from them through the running game's LootManager. The last test leaves the map alone and checks
 * the game's own lists against the items, the enemies and the content files.
 */
#include "engine/base/Random.h"
#include "engine/storage/Files.h"
#include "game/config/balance/Enemy.h"
#include "game/interaction/watchdogs/PoolWatchdog.h"
#include "game/places/GeneralStageManager.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/loot/LootManager.h"
#include "tests/game/player/Life.h"
#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

namespace player {

class LootTest : public Life
{
protected:
    static constexpr int Plank = 20050, Meat = 20090, Stone = 20020;
    LootManager& Loots() { return core::Game().LootManager(); }
};

TEST_F(LootTest, DrawsEachEntryOnceAtMost)
{
    // Two to nine draws from four entries, whose last number is the weight: 10010 has 0 and must
    // never turn up. Meat can be drawn, but its amount is 0.
    Loots().LootListMap["trial"] = {2, 9, {{Plank, 3, 5, 1, 1, 1}, {Stone, 7, 7, 1, 1, 30}, {Meat, 0, 0, 1, 1, 30}, {10010, 9, 9, 1, 1, 0}}};
    // Two draws give two things, or one if meat is among them. Three or more draws use up all
    // three weighted entries and give plank and stone. Hence 1 or 2, but never 0.
    std::set<size_t> counts;
    for (int i = 0; i < 200; i++)
    {
        std::vector<Loot> loot = Loots().GetLoot("trial");
        counts.insert(loot.size());
        for (const Loot& each : loot)
            EXPECT_TRUE(each.ItemId == Plank ? each.Amount >= 3 && each.Amount <= 5 : each == (Loot{Stone, 7, 1}));
    }
    EXPECT_EQ(counts, (std::set<size_t>{1, 2})) << "drawing meat gives nothing, and the bag is empty after three";
    EXPECT_THROW(Loots().GetLoot("nowhere"), std::out_of_range);
}

TEST_F(LootTest, ContainersHoldWhatWasDrawn)
{
    // Seven draws from seven entries of equal weight take every entry, so the outcome doesn't
    // depend on chance.
    LootList many{7, 7, {}};
    for (int item : {20010, 20020, 20030, 20040, 20050, 20060, 5})
        many.LootArray.push_back({item, 35, 35, 1, 1, 1});
    Loots().LootListMap["many"] = many;
    Loots().LootListMap["none"] = {};
    LogCapture errors;
    // The second argument is no list but the source that the message reports further down.
    Ref<ContainerModel> found = Loots().ReserveLootContainer("many", "trial", true);
    EXPECT_EQ(errors.Lines().size(), 1) << "nobody knows the thing 5";
    ASSERT_TRUE(found);
    // Six things get a container of 10 cells; an empty list gets 5 below.
    EXPECT_EQ(found->Size(), 10);
    EXPECT_EQ(found->FilledCellsCount(), 6);
    EXPECT_EQ(found->GetItems()[0]->Amount(), 30) << "a stack at most";
    EXPECT_NE(Told().find(R"(item_generated{"item_id":"item.branch","count":30,"source":"trial")"), std::string::npos);
    EXPECT_EQ(Loots().GetReservedContainer(found->UUID()), found);

    // The last argument decides about empty loot: false still makes a container, true gives none.
    EXPECT_EQ(Loots().ReserveLootContainer("none", "", false)->Size(), 5);
    EXPECT_FALSE(Loots().ReserveLootContainer("none", "", true));
    // Switches reserving off altogether, even for a list that has loot.
    Loots().IsReserveLoot = false;
    EXPECT_FALSE(Loots().ReserveLootContainer("many", "", false));
}

TEST_F(LootTest, ContainersAreSavedWhereThingsAre)
{
    SceneObject& pool = *LoadObjectsFrom(R"({ "name": "Pool", "active": false, "EnviropmentPoolWatchdog": {} })", "pool");
    auto& watchdog = *pool.Get<interaction::KeepablePoolWatchdogComponent>();
    // Hides the fixture's member of the same name, which stays null, so this one has to be
    // destroyed by hand.
    SceneObject& place = *LoadObjectsFrom(R"({ "name": "Place", "StageParams": {}, "KeepableStageManager": {} })", "place");
    Loots().LootListMap["none"] = {};
    // The saved case must come first: it leaves one row, and the unsaved one must not add a
    // second.
    for (bool isKept : {true, false})
    {
        watchdog.SetNeedSaveData(isKept);
        EXPECT_EQ(Loots().UseSaveableRepository, isKept);
        Loots().ReserveLootContainer("none", "", false);
        Save().OnLateUpdate();
        EXPECT_EQ(Save().ExecuteQueryScalar<int>("SELECT COUNT(*) FROM ContainerToLocation"), 1) << "the place remembers only what is saved";
    }
    DestroyNow(place);
    DestroyNow(pool);
}

TEST_F(LootTest, PlacesMayHaveListsOfTheirOwn)
{
    Loots().LootListMap["wood"] = {1, 1, {{Plank, 1, 1, 1, 1, 1}}};
    Loots().LootListMap["stone"] = {1, 1, {{Stone, 1, 1, 1, 1, 1}}};
    // The place sends "wood" to the list "stone", and "stone" to a list that doesn't exist, where
    // the original list is used and an error is logged.
    SceneObject& place = *LoadObjectsFrom(R"({ "name": "Place", "GeneralStageManager": { "_lootConfig": { "wood": "stone", "stone": "nowhere" } } })", "place");
    EXPECT_EQ(Loots().GetLoot("wood")[0].ItemId, Stone);
    LogCapture errors(LogLevel::Error);
    EXPECT_EQ(Loots().GetLoot("stone")[0].ItemId, Stone) << "one that nobody has made is no reason to find nothing";
    EXPECT_EQ(errors.Lines().size(), 1);
    DestroyNow(place);
}

// The game's own lists: all things in them exist and fit into a cell, and all lists that content names exist.
TEST_F(LootTest, ListsAreWhole)
{
    const auto& lists = Loots().LootListMap;
    for (const auto& [alias, list] : lists)
    {
        // Counts the entries that can be drawn at all. As each is drawn once at most, a list
        // asking for more draws than this could never be satisfied.
        int weighted = 0;
        for (const LootListElement& element : list.LootArray)
        {
            weighted += element.Weight > 0;
            // Ends the test at an unknown item, because the lookup below relies on finding it.
            ASSERT_TRUE(Items().Items().contains(element.ItemID)) << alias;
            if (alias != "trolley")                      // it has a cell for each stack
            {
                EXPECT_LE(element.MaxAmount, Items().Items().at(element.ItemID)->GetStackSize()) << alias;
            }
            EXPECT_LE(element.MinAmount, element.MaxAmount) << alias;
        }
        EXPECT_LE(list.MaxAmount, weighted) << alias;
        EXPECT_LE(list.MinAmount, list.MaxAmount) << alias;
    }
    for (const config::EnemyModel& enemy : Items().Source().Enemies)
        EXPECT_TRUE(lists.contains(enemy.prefabId)) << enemy.prefabId;
    // Takes the value of each key that contains lootListAlias, with either case of the first
    // letter, an optional underscore and any ending. From "_lootListAlias": "wood" it captures
    // wood. Empty values and those starting with $ don't match.
    const std::regex named(R"re("_?[lL]ootListAlias\w*": *"([^"$][^"]*)")re");
    for (const auto& file : std::filesystem::recursive_directory_iterator("content"))
        if (file.path().extension() == ".json")
        {
            std::ifstream stream(file.path());
            std::string text{std::istreambuf_iterator<char>(stream), {}};
            for (std::sregex_iterator at(text.begin(), text.end(), named), end; at != end; ++at)
                EXPECT_TRUE((*at)[1].str().starts_with('$') || lists.contains((*at)[1].str())) << file.path() << ": " << (*at)[1];
        }
}

}
