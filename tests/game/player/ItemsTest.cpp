/*
 * Builds small item catalogues in memory and checks what ItemsDatabase makes of them: kinds,
 * slots, powers, recipes, filters and the links between entries. A test first fills data through
 * Add and AddRecipe, then calls Open, which puts that data into the remote configuration, loads
 * the database object and initializes it. After that the assertions read the finished assets
 * through Get, Ids and the database's own lookups. One test opens the game's own data instead and
 * expects it to load without a single log line. TearDown clears the global instances, since they
 * would outlive the test.
 */
#include "engine/picture/Mesh.h"
#include "game/config/balance/DataBase.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/core/Dependency.h"
#include "game/core/settings/PlayerGender.h"
#include "game/core/settings/Presets.h"
#include "game/player/items/EquipableItems.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/player/items/UsableItems.h"
#include "tests/game/services/Told.h"
#include <gtest/gtest.h>

using namespace config;
using namespace player;
using core::PlayerGender;

struct Catalogue : testing::Test
{
    // Open hands this pointer to the configuration, which then shares it. It stays empty and
    // unused when a test opens the game's own data.
    std::shared_ptr<DataBase> data = std::make_shared<DataBase>();
    // Null until Open has loaded it. TearDown destroys just this one, so a test should call Open
    // once at most.
    SceneObject* object = nullptr;

    void SetUp() override { services::BindTold(); }
    void TearDown() override
    {
        if (object)
            DestroyNow(*object);
        // The database belonged to the object destroyed above, so the global pointer must not
        // outlive it.
        ItemsDatabase::SetInstance(nullptr);
        core::Dependency::CreateDependencies({}, [] {});
        RemoteConfig::SetInstance(nullptr);
        ForgetContent();
    }

    // The key follows from the id, so 1 gets "thing.1", and a name found later shows which entry
    // it came from. The caller fills in the rest through the returned reference.
    template<class List> static auto& Add(List& list, int id)
    {
        auto& model = list.Add();
        model.id = id;
        model.localizationKey = "thing." + ToText(id);
        return model;
    }
    // A recipe that needs one of each.
    template<class List> auto& AddRecipe(List& list, int id, int target, std::initializer_list<int> needed)
    {
        // Recipe 100 gets receipt 1100. Craft and build recipes share this one list of receipts,
        // so their ids must differ across both lists, too.
        ReceiptModel& receipt = Add(data->Receipts, id + 1000);
        for (int item : needed)
            receipt.resources.push_back({item, 1});
        auto& recipe = Add(list, id);
        recipe.target = {target, 1};
        recipe.receiptId = receipt.id;
        recipe.show = true;
        return recipe;
    }
    // Opens the items database with the test's data, or with the game's own.
    ItemsDatabase& Open(bool own = false)
    {
        // Replaces just this part of the balance; the rest of the configuration stays as it was.
        if (!own)
            const_cast<BalanceModel&>(*The<RemoteConfig>().Balance.Get()).DataBase = data; // as if it had been fetched
        ForgetContent();
        object = LoadObjectsFrom(R"({ "name": "Items", "ItemsDatabase": { "source": "/data" } })", "items");
        ItemsDatabase& items = The<ItemsDatabase>();
        items.Initialize({});
        return items;
    }
    // A wrong type throws std::bad_cast, because the cast is to a reference, so a test can't go on
    // with an asset of another kind.
    template<class T> const T& Get(int id) { return dynamic_cast<const T&>(*The<ItemsDatabase>().Items().at(id)); }
    // Keeps the order of the assets, so comparing the result checks sorting as well as content.
    template<class T> static std::vector<int> Ids(const std::vector<const T*>& assets)
    {
        std::vector<int> ids;
        for (const T* asset : assets) ids.push_back(asset->GetId());
        return ids;
    }
};

TEST_F(Catalogue, HasEverythingOfTheGame)
{
    // Must exist before Open, or messages logged while loading would be missed.
    LogCapture log;
    ItemsDatabase& items = Open(true);
    EXPECT_EQ(Join(log.Lines(), "\n"), "");
    const DataBase& source = items.Source();
    // Equal sizes mean that no recipe was dropped for naming something that doesn't exist.
    EXPECT_EQ(items.BlueprintItems().size(), source.CraftBlueprints.size());
    EXPECT_EQ(items.BlueprintBuildings().size(), source.BuildBlueprints.size());
    for (const auto& [id, item] : items.Items())
    {
        EXPECT_TRUE(item->GetRarity() >= core::ItemRarity::Regular && item->GetRarity() <= core::ItemRarity::Legendary) << item->ToString();
        auto* worn = dynamic_cast<const EquipmentItemAsset*>(item);
        EXPECT_TRUE(!worn || worn->EquipmentSlot() != EquipmentSlot::None) << item->ToString();
        // An empty mesh name is allowed; one that is set must lead to a mesh, for either gender.
        for (const PlayerGender gender : {PlayerGender::Male, PlayerGender::Female})
            EXPECT_TRUE(!worn || worn->GetMesh(gender).empty() || FindMesh(worn->GetMesh(gender))) << item->ToString() << " is seen on everybody";
    }
    EXPECT_EQ(items.GetLevel(60)->level, 60);
    EXPECT_FALSE(items.GetLevel(0));
    EXPECT_TRUE(Get<ToolItemAsset>(30010).WorkActionInfo().PowerMin > 0);
    EXPECT_EQ(items.GetInfluenceModel(150001)->id, 150001);
    EXPECT_FALSE(items.GetInfluenceModel(1));
}

TEST_F(Catalogue, TellsWhatThingsAre)
{
    // The last column lists the expected abilities in the order in which the text is put together
    // below, each with a space after it. Entry 12 has a durability of 2 and type 10001, hence
    // "break use ". A stack of 1 doesn't count as stackable, nor a durability of 1 as breakable.
    struct { int id, type, stack, durability, quality; const char* can; } cases[] = {
        {10, 2, 2, 1, 1, "stack "}, {11, 10000, 1, 1, 2, ""}, {12, 10001, 1, 2, 3, "break use "}, {13, 1001, 1, 1, 4, "wear "}, {14, 9999, 1, 1, 1, "wear "}};
    for (auto& [id, type, stack, durability, quality, can] : cases)
    {
        ResourceModel& model = Add(data->Resources, id);
        model.itemType = ItemTypes(type), model.stack = stack, model.maxDurability = durability, model.quality = ItemQualityTypes(quality);
    }
    auto slot = [](auto& model, EquipmentSlotTypes value) { model.slot = value; };
    slot(Add(data->Armors, 20), EquipmentSlotTypes::Feet);
    slot(Add(data->Backpacks, 21), EquipmentSlotTypes::Belt);
    slot(Add(data->Backpacks, 22), EquipmentSlotTypes::Head);
    data->Armors[0].femaleMesh = "her", data->Armors[0].maleMesh = "his";
    BaseCriticalAttack& attack = Add(data->Weapons, 30).attack;
    attack.damage = 10, attack.minFactor = 0.25f, attack.maxFactor = 1.25f, attack.criticalChance = 15;
    // Shares the id 30 with the weapon above: the finished tool takes its attack from the weapon,
    // and its work and durability from here.
    ToolModel& axe = Add(data->Tools, 30);
    axe.toolType = ToolActionTypes::Mine, axe.maxDurability = 50, axe.action.basePower = 3, axe.action.minFactor = 0.5f;
    Open();

    for (auto& [id, type, stack, durability, quality, can] : cases)
    {
        const ItemAsset& item = Get<ItemAsset>(id);
        std::string does = std::string(item.IsStackable() ? "stack " : "") + (item.IsBreackable() ? "break " : "") + (item.IsUsable() ? "use " : "") + (item.IsEquipable() ? "wear " : "");
        EXPECT_EQ(does, can) << id;
        // Qualities in the data start at 1 and rarities at 0.
        EXPECT_EQ(int(item.GetRarity()), quality - 1);
    }
    EXPECT_EQ(Get<EquipableItemAsset>(20).EquipmentSlot(), EquipmentSlot::Feet);
    EXPECT_EQ(Get<EquipableItemAsset>(21).EquipmentSlot(), EquipmentSlot::Belt);
    EXPECT_EQ(Get<EquipableItemAsset>(22).EquipmentSlot(), EquipmentSlot::None) << "its cells open only where packs are worn";
    EXPECT_EQ(Get<EquipmentItemAsset>(20).GetMesh(PlayerGender::Male) + Get<EquipmentItemAsset>(20).GetMesh(PlayerGender::Female), "hisher");

    const ToolItemAsset& pick = Get<ToolItemAsset>(30);            // of one id, the later counts
    // Halves go to the even neighbour: 10 * 0.25 = 2.5 gives 2, 10 * 1.25 = 12.5 gives 12, and for
    // work 3 * 0.5 = 1.5 gives 2. Cutting off the fraction would turn the last into 1.
    EXPECT_EQ(pick.AttackAction().PowerMin, 2);
    EXPECT_EQ(pick.AttackAction().PowerMax, 12);
    // The data holds percent, the asset a fraction: 15 becomes 0.15.
    EXPECT_FLOAT_EQ(pick.AttackAction().CritChance, 0.15f);
    EXPECT_EQ(pick.WorkActionInfo().PowerMin, 2);
    EXPECT_EQ(pick.ToolType(), ToolType::Pick);
    EXPECT_EQ(pick.WorkType(), WorkAnimationType::Pick);
    EXPECT_EQ(pick.EquipmentSlot(), EquipmentSlot::Weapon);
    EXPECT_EQ(pick.GetDurability(), 50);
    EXPECT_FALSE(pick.IsAmmoRequired());
    EXPECT_EQ(pick.AmmoAsset().GetId(), 0);
    EXPECT_EQ(pick.AmmoAsset().GetStackSize(), 1);

    const ItemAsset& nothing = ItemAsset::GetEmpty();
    // Both have the id 0, so being empty can't be told from the id alone.
    EXPECT_TRUE(ItemAsset::IsEmpty(nothing) && !ItemAsset::IsEmpty(pick.AmmoAsset()));
    EXPECT_TRUE(nothing.GetId() == 0 && nothing.GetStackSize() == 1 && nothing.GetRarity() == core::ItemRarity::Regular && !nothing.IsUsable());
}

TEST_F(Catalogue, LeavesOutEntriesThatNameMissingOnes)
{
    // The id 1 is used twice on purpose; the food comes out as the one that counts.
    Add(data->Resources, 1), Add(data->Foods, 1), Add(data->Resources, 2);
    Add(data->Tools, 3);                                            // it has no weapon
    AddRecipe(data->CraftBlueprints, 100, 1, {2});
    AddRecipe(data->CraftBlueprints, 101, 3, {2});
    AddRecipe(data->CraftBlueprints, 102, 1, {2, 77});
    AddRecipe(data->CraftBlueprints, 103, 1, {}).receiptId = 0;
    AddRecipe(data->BuildBlueprints, 104, 88, {2});
    LogCapture log;
    ItemsDatabase& items = Open();
    // One line each for the ingredient 77, the receipt 0 and the target 88. Neither the doubled id
    // 1 nor the tool without a weapon adds a line.
    EXPECT_EQ(log.Lines().size(), 3u) << Join(log.Lines(), "\n");
    EXPECT_TRUE(log.Has("104 \"\" names 88, which is missing"));
    // These are 1, 2 and 3, so the tool is kept even without a weapon, and recipe 101 can name it
    // as its target.
    EXPECT_EQ(items.Items().size(), 3u);
    EXPECT_EQ(items.Items().begin()->first, 1);
    EXPECT_TRUE(dynamic_cast<const ConsumableItemAsset*>(items.Items().at(1)));
    // Recipe 103 is gone without its receipt, while 102 stays and merely loses the ingredient that
    // is missing, as the size of 1 below shows.
    EXPECT_EQ(Ids(items.GetBlueprintList(CraftPlaceTypes::None, ElementTypes(-1))), (std::vector{100, 101, 102}));
    EXPECT_EQ(items.GetIngredientAmount(*items.BlueprintItems().at(102)).size(), 1u);
    EXPECT_TRUE(ItemAsset::IsEmpty(items.ItemOf(4)));
}

TEST_F(Catalogue, FindsRecipes)
{
    Add(data->Foods, 1), Add(data->Resources, 2), Add(data->Special, 3), Add(data->Resources, 4);
    // Recipe 4 has the same id as the resource 4 but makes the thing 2, which matters for
    // GetReceipt below.
    struct { int id, target, level, sort; bool show; CraftPlaceTypes place; } recipes[] = {
        {10, 1, 2, 1, true, CraftPlaceTypes::Bonfire}, {11, 2, 1, 5, true, CraftPlaceTypes::Bonfire}, {12, 3, 1, 5, true, CraftPlaceTypes::Bonfire},
        {13, 1, 1, 4, true, CraftPlaceTypes::Bonfire}, {14, 1, 1, 1, false, CraftPlaceTypes::Bonfire}, {4, 2, 1, 1, true, CraftPlaceTypes::Furnace}};
    for (auto& [id, target, level, sort, show, place] : recipes)
    {
        CraftBlueprintModel& recipe = AddRecipe(data->CraftBlueprints, id, target, {2, 1});
        recipe.level = level, recipe.sortingOrder = sort, recipe.show = show, recipe.craftPlace = place, recipe.creationTime = 5;
    }
    // Walls of tiers 1 to 6, and their recipes; the highest can't be reached.
    for (int tier = 1; tier <= 6; tier++)
    {
        BuildingModel& wall = Add(data->Buildings, 50 + tier);
        wall.tier = tier, wall.constructionType = ConstructionTypes::ConstructionWall, wall.filterType = FilterTypes::Building;
        wall.buildPlaceType = tier == 3 ? BuildPlaceTypes::BrokenWall : BuildPlaceTypes::Wall;
        AddRecipe(data->BuildBlueprints, 60 + tier, wall.id, {2}).tier = tier;
    }
    // Recipe 61 is still expected in the build list below, whereas the hidden craft recipe 14 is
    // left out of its list.
    data->BuildBlueprints[0].show = false;
    ItemsDatabase& items = Open();

    // Sorted by level, then by sorting order: 13 (1, 4) comes before 11 and 12 (both 1, 5), and 10
    // is last with level 2 despite its sorting order of 1. The tie between 11 and 12 leaves the
    // lower id first.
    EXPECT_EQ(Ids(items.GetBlueprintList(CraftPlaceTypes::Bonfire, ElementTypes(-1))), (std::vector{13, 11, 12, 10}));
    EXPECT_EQ(Ids(items.GetBlueprintList(CraftPlaceTypes::Bonfire, ElementTypes::Food)), (std::vector{13, 12, 10})) << "what has no kind passes every filter";
    // Just the recipe for the thing 3, which comes from Special and has no kind.
    EXPECT_EQ(Ids(items.GetBlueprintList(ElementTypes::None)), std::vector{12});
    // Without a place, recipes of all places are searched, so 4 from the furnace stands beside 11
    // and 12 from the bonfire.
    EXPECT_EQ(Ids(items.GetBlueprintList(ElementTypes::Resource)), (std::vector{4, 11, 12}));
    EXPECT_EQ(Ids(items.GetBuildBlueprintList(FilterTypes::Building)), (std::vector{61, 62, 63, 64, 65, 66}));

    // Turns a missing next tier into 0, so that it can be compared like an id.
    auto next = [&](int id) { auto* found = items.GetBlueprintNextTier(items.BlueprintBuildings().at(id)); return found ? found->GetId() : 0; };
    EXPECT_EQ(next(61), 62);
    EXPECT_EQ(next(65), 0);
    EXPECT_FALSE(items.GetBlueprintNextTier(nullptr));
    // The argument is a tier: the wall of tier 3 is the one with the place BrokenWall, and tier 2
    // has none.
    EXPECT_EQ(items.GetBlueprintBroken(3)->GetId(), 63);
    EXPECT_FALSE(items.GetBlueprintBroken(2));
    // A building is looked up by what the recipe makes: 64 has the target 54.
    EXPECT_EQ(items.GetReceipt(*items.Buildings().at(54))->GetId(), 64);
    EXPECT_EQ(items.GetReceipt(Get<ItemAsset>(4))->GetTarget().GetId(), 2) << "by its own id";
    // Recipes 10, 13 and 14 make the thing 1, yet none has that id, so an item isn't looked up by
    // target.
    EXPECT_FALSE(items.GetReceipt(Get<ItemAsset>(1)));

    const CraftBlueprintAsset& soup = *items.BlueprintItems().at(10);
    // Name and kind come from the target 1; the recipe's own key would have given "thing.10.name".
    EXPECT_EQ(soup.GetNameKey(), "thing.1.name");
    EXPECT_EQ(soup.GetItemType(), ElementTypes::Food);
    // In the order of the receipt, not sorted by id.
    EXPECT_EQ(soup.GetIngredients(), (std::vector<Ingredient>{{&Get<ItemAsset>(2), 1}, {&Get<ItemAsset>(1), 1}}));
    EXPECT_TRUE(soup.GetStackSize() == 1 && soup.GetRarity() == core::ItemRarity::Regular && !soup.IsUsable());
}
