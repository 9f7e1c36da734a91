/*
 * Builds PvpManagers from small pieces of JSON settings and checks the raiders they generate:
 * level, name, healing, gear and loot. Settle pastes the pieces into one model, and GenerateGhost
 * then returns a ghost for a stage, or null if none can come. The generator also depends on shared
 * state, namely the player's name, his items and the shared random numbers, so the first test sets
 * these before it generates. As the results are random, the checks use settings that force an
 * outcome, or ranges that hold for every roll.
 */
#include "engine/base/Json.h"
#include "engine/base/Random.h"
#include "game/actors/ghosts/PvpManager.h"
#include "game/config/balance/DataBase.h"
#include "game/player/equipment/Equipment.h"
#include "game/player/items/EquipableItems.h"
#include "game/services/SettingsManager.h"
#include "tests/game/player/Life.h"

namespace actors {

using core::StageIDs;

// Generates other raiders, with the game's own items.
class Ghosts : public player::Life
{
protected:
    // The settings are chained by ids: a key in "Mobs" names a GhostId, whose "HealId" and
    // "LootTierId" point into "Heals" and "Loots". A break in that chain is what the last test
    // tries out.
    static constexpr const char* Kind = R"({ "GhostId": 7, "Level": { "MinRange": 0, "MaxRange": 1, "MinValue": 60 }, "Heal": { "HealId": 1, "Count": 2, "MinHeals": 50 },
        "Inventory": { "LootTierId": 2, "EquipChance": 1, "StackChance": 0.5, "StackSize": 0.5, "SlotWeight": 0.1, "AmmoStack": 0.5 } })";
    // Two bare elements with no brackets, since Settle puts them inside an array. An empty string
    // therefore gives an empty list.
    static constexpr const char* Tiers = R"({ "LootTierId": 1, "EquipTier": 1, "AxeChance": 1, "PickChance": 1, "Slots": { "MinValue": 1, "MaxValue": 1 } },
        { "LootTierId": 2, "EquipTier": 2, "AxeChance": 0, "PickChance": 1, "BackpackChance": 1, "Slots": { "MinValue": 2, "MaxValue": 4 } })";

    static PvpManager Settle(const std::string& mobs, const std::string& kinds, const std::string& tiers, const std::string& names)
    {
        // The pieces are pasted in as they are: mobs must be an object, names an array, and kinds
        // and tiers elements parted by commas.
        std::optional<config::PvpModel> model = ReadJson<config::PvpModel>(R"({ "Locations": [ { "StageId": 11, "MobCount": 3, "SpawnInterval": 60, "Mobs": )" + mobs + R"( } ], "Heals": [ { "HealId": 1, "HealValues": [20] } ],
            "Ghosts": [ )" + kinds + R"( ], "Loots": [ )" + tiers + R"( ], "Names": )" + names + R"(, "Gender": 0.5 })");
        EXPECT_TRUE(model);
        return PvpManager(*model);
    }
    static int Count(const LootContainer& all, bool (*is)(const player::ItemAsset& item))
    {
        return int(std::ranges::count_if(all, [&](const Loot& loot) { return is(*Items().Items().at(loot.ItemId)); }));
    }
    // Matches derived classes too, and can be passed to Count as a plain function pointer.
    template<class T> static bool Is(const player::ItemAsset& item) { return dynamic_cast<const T*>(&item); }
};

TEST_F(Ghosts, SuitThePlayerAndKeepTheirOwnThings)
{
    constexpr int FibreCap = 40110, LeatherCap = 40210, Cudgel = 30110;
    player::Inventory& things = Player().Inventory();
    // The cell is emptied first, as it may already hold something.
    auto put = [](player::ContainerModel& into, int cell, int id) {
        into.DestroyItem(cell);
        into.InstantiateItem(cell, *Items().Items().at(id));
    };
    put(things.Equipment(), int(player::EquipmentSlot::Head), FibreCap);
    put(things.Pockets(), 0, LeatherCap);
    put(things.Pockets(), 1, Cudgel);
    // The leather cap lies in a pocket while the weaker fibre one is worn, so its level counts
    // only if pockets are searched as well.
    int cap = Items().Items().at(LeatherCap)->GetLevel();
    EXPECT_GT(cap, Items().Items().at(FibreCap)->GetLevel());
    EXPECT_GE(PvpManager::GetPlayerILvl(), cap + Items().Items().at(Cudgel)->GetLevel()) << "the best counts, wherever it is";

    services::SettingsManager::SetPlayerName("Ash");
    // Kind 9 has a weight of 0 and no entry among the ghosts, so it must never be drawn beside
    // kind 7.
    PvpManager manager = Settle(R"({ "7": 3, "9": 0 })", Kind, Tiers, R"(["Ash", "Brook"])");
    // A fixed seed makes the run repeatable, including the check that both genders turn up within
    // 40 draws.
    SharedRandom() = Random(1);
    std::shared_ptr<Ghost> first = manager.GenerateGhost(StageIDs::Cargo);
    ASSERT_TRUE(first);
    // A copy, compared with the first ghost again after 40 more were made, to show that they share
    // no gear.
    const LootContainer worn = first->Equip.Container();
    std::set<bool> genders;
    for (int i = 0; i < 40; i++)
    {
        std::shared_ptr<Ghost> next = manager.GenerateGhost(StageIDs::Cargo);
        genders.insert(next->Gender);
        EXPECT_EQ(next->Name, "Brook") << "nobody is called like the player";
        // This is the "MinValue" of the kind, while ILvlFact may lie anywhere from 20 to 70.
        EXPECT_EQ(next->ILvl, 60);
        EXPECT_NEAR(next->ILvlFact, 45, 25);
        // "MinHeals" is an inclusive limit: 50 still gives the single value listed, 51 gives
        // nothing.
        EXPECT_EQ(next->Heal.GetHeal(50), 20);
        EXPECT_EQ(next->Heal.GetHeal(51), 0);
        const LootContainer &gear = next->Equip.EquipContainer, &found = next->Equip.LootContainer;
        // An "EquipChance" of 1 leaves nothing to luck, so the count is exact.
        EXPECT_EQ(Count(gear, Is<player::EquipmentItemAsset>), 4);
        EXPECT_EQ(Count(gear, Is<player::ContainerItemAsset>), 1) << "a backpack, and no belt";
        EXPECT_TRUE(found.size() >= 2 && found.size() <= 4);
        for (const Loot& loot : next->Equip.Container())
            EXPECT_TRUE(loot.Amount > 0 && loot.Durability >= 0 && loot.Durability <= 1);
    }
    EXPECT_EQ(genders.size(), 2);
    EXPECT_EQ(first->Equip.Container(), worn) << "each is somebody of his own";
    // Settle lists a single location, and a stage without one gives null.
    EXPECT_FALSE(manager.GenerateGhost(StageIDs::GasStation)) << "nobody comes there";
}

TEST_F(Ghosts, WithoutLuckHaveTheToolsOfALowerTier)
{
    PvpManager manager = Settle(R"({ "7": 1 })", Kind, Tiers, R"(["Brook"])");
    for (int i = 0; i < 10; i++)
    {
        std::shared_ptr<Ghost> ghost = manager.GenerateGhost(StageIDs::Cargo);
        // A multiset, so that two tools of the same tier would show up as two entries and fail the
        // comparison.
        std::multiset<int> tiers;
        for (const Loot& loot : ghost->Equip.EquipContainer)
            for (const config::ToolModel& tool : Items().Source().Tools)
                if (tool.id == loot.ItemId && loot != ghost->Equip.EquipContainer[0])
                    tiers.insert(tool.tier);
        // In loot tier 2 the axe has a chance of 0 and falls back to tier 1, while the pick has a
        // chance of 1 and stays at tier 2.
        EXPECT_EQ(tiers, (std::multiset<int>{1, 2})) << "the axe, and the pick";
    }
}

// Remote settings may lack anything.
TEST_F(Ghosts, LackWhatTheSettingsCantMakeUp)
{
    // The first lacks level, healing and inventory, the second an upper limit for its slots, and
    // the third asks for at least a million of them.
    const std::string bare = R"({ "GhostId": 7 })", rich = R"({ "LootTierId": 2, "Slots": { "MinValue": 3 } })", greedy = R"({ "LootTierId": 2, "Slots": { "MinValue": 1000000, "MaxValue": 2000000000 } })";
    // In carried, -1 means that no ghost comes at all, and 0 that one comes with no loot.
    struct Case { const char* what; std::string mobs, kinds, tiers, names; int carried; };
    for (const Case& each : {
             Case{"nobody has a weight", R"({ "7": 0 })", Kind, Tiers, R"(["Brook"])", -1},
             {"nobody knows that kind", R"({ "8": 1 })", Kind, Tiers, R"(["Brook"])", -1},
             {"there are no names", R"({ "7": 1 })", Kind, rich, "[]", 3},
             {"there are no tiers", R"({ "7": 1 })", Kind, "", R"(["Brook"])", 0},
             {"he has nothing of his own", R"({ "7": 1 })", bare, Tiers, R"(["Brook"])", 0},
             {"there is no maximum", R"({ "7": 1 })", Kind, rich, R"(["Brook"])", 3},
             {"nobody can carry that much", R"({ "7": 1 })", Kind, greedy, R"(["Brook"])", 20}})
    {
        // The manager is gone after this statement, while the ghost lives on through its shared
        // pointer.
        std::shared_ptr<Ghost> ghost = Settle(each.mobs, each.kinds, each.tiers, each.names).GenerateGhost(StageIDs::Cargo);
        EXPECT_EQ(ghost ? int(ghost->Equip.LootContainer.size()) : -1, each.carried) << each.what;
    }
}

}
