/*
 * Checks what the game tells a player about things: the numbers in their descriptions, the card
 * beside a held cell, the count on a recipe, the energy panel and whether loot can be moved. The
 * descriptions are tested on bare models without a scene. The other cases use a fixture with bags
 * on the screen, put items into the containers, drive fingers and time, and read back texts and
 * places. They depend on the steps before them, as items and values set earlier in a case still
 * count later in it.
 */
#include "engine/canvas/letters/Texts.h"
#include "game/config/balance/Blueprint.h"
#include "game/config/balance/Construction.h"
#include "game/home/HomeStageManager.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/items/EquipableItems.h"
#include "game/windows/WindowsHelper.h"
#include "game/windows/panels/EnergyPanelController.h"
#include "game/windows/things/BaseIngredientItem.h"
#include "game/windows/things/ItemDescriptionHelper.h"
#include "game/windows/things/ItemInfoPopup.h"
#include "tests/game/windows/Bags.h"

namespace windows {

using namespace config;

// Creates a model with its defaults and lets the caller change only the fields that matter. The
// caller owns the result. Models that point to others get raw pointers, so the models they refer
// to must live as long as they do.
template<class Model, class F> static std::unique_ptr<Model> Made(F fill)
{
    auto model = std::make_unique<Model>();
    fill(*model);
    return model;
}
TEST(ItemDescription, SaysInNumbersWhatAThingDoes)
{
    auto armor = Made<ArmorModel>([](auto& m) { m.armor = 4, m.addHeals = 10; });
    auto cap = Made<ArmorModel>([](auto& m) { m.armor = 2; });
    auto pack = Made<BackpackModel>([](auto& m) { m.size = 12; });
    auto food = Made<FoodModel>([](auto& m) { m.hunger = 0.25f, m.energy = 5; });
    // As percentages these are 12.5 and 13.5, which become 12 and 14.
    auto snack = Made<FoodModel>([](auto& m) { m.heals = 3, m.hunger = 0.125f, m.thirst = 0.135f; });  // halves go to the even neighbour
    auto club = Made<WeaponModel>([](auto& m) { m.attack.damage = 16, m.attack.baseTime = 1.2f, m.attack.distance = 2.5f; });
    auto trap = Made<TrapModel>([](auto& m) { m.attack.damage = 40, m.attack.baseTime = 2; });
    auto tool = Made<ToolModel>([&](auto& m) { m.Attack = club.get(); });
    auto bottle = Made<TransmuteModel>([&](auto& m) { m.Use = snack.get(); });
    auto bar = Made<ResourceModel>([](auto&) {});
    auto box = Made<FurnitureModel>([&](auto& m) { m.furnitureType = FurnitureTypes::Box, m.Backpack = pack.get(); });
    auto bed = Made<FurnitureModel>([&](auto& m) { m.furnitureType = FurnitureTypes::Bed, m.Backpack = pack.get(); });
    auto recipe = Made<CraftBlueprintModel>([&](auto& m) { m.target.Item = armor.get(); });
    const std::string armorText = "<sprite=3 color=#C> 4     <sprite=8 color=#C> 10", snackText = "<sprite=8 color=#C> 3     <sprite=5 color=#C> 12     <sprite=4 color=#C> 14";
    const std::string clubText = "<sprite=1 color=#C> 16     <sprite=2 color=#C> 1.2     <sprite=0 color=#C> 2.5";
    // Texts answer with their own key, and the decimal mark is fixed to a point, so the expected
    // "1.2" doesn't depend on a language.
    SetTexts([](const std::string& key) { return key == "number.mark" ? "." : key; });
    // A recipe is described by its target, a tool by its attack and a bottle by what it is used
    // as. A box shows the size of its backpack, but a bed shows nothing although it has one too.
    // Values left at their default are omitted, yet the gap before hunger stays, so the food text
    // begins with five spaces.
    for (auto& [model, text] : std::initializer_list<std::pair<const BaseElementModel*, std::string>>{
             {armor.get(), armorText}, {recipe.get(), armorText}, {cap.get(), "<sprite=3 color=#C> 2"}, {pack.get(), "<sprite=9 color=#C> 12"}, {box.get(), "<sprite=9 color=#C> 12"}, {bed.get(), ""},
             {food.get(), "     <sprite=5 color=#C> 25     <sprite=10 color=#C> 5"}, {snack.get(), snackText}, {bottle.get(), snackText}, {bar.get(), ""},
             {club.get(), clubText}, {tool.get(), clubText}, {trap.get(), "<sprite=1 color=#C> 40     <sprite=2 color=#C> 2"}})
        EXPECT_EQ(ItemDescriptionHelper::GetItemParameters(*model, "C"), text);
    armor->localizationKey = "cap";
    std::string numbers = ItemDescriptionHelper::GetItemParameters(*armor, "E5E5E5"), about = armor->getLocalizedDescription();
    // The flag only swaps the two parts: true puts the numbers before the description. An empty
    // line separates them either way.
    EXPECT_EQ(ItemDescriptionHelper::GetItemDescription(*armor, false), about + "\n\n" + numbers);
    EXPECT_EQ(ItemDescriptionHelper::GetItemDescription(*armor, true), numbers + "\n\n" + about);
}

class Things : public BagsOnScreen
{
protected:
    // Looks the card up anew on each call, so the result is empty while no card is found.
    Ref<ItemInfoPopup> Card() { return Find<ItemInfoPopup>(); }
};

TEST_F(Things, ACardOpensBesideWhatAFingerRestsOn)
{
    Put(Pockets(), 0, Axe);
    Put(Pockets(), 4, Cap);
    BaseContainerComponent &left = Open(Pockets(), {200, 300}), &right = Open(Pockets(), {700, 0});
    FingerDown(1, At(left, 0));
    // The card has to wait for a finger that rests: nothing is there after 0.2 s, but it is after
    // 0.3 s.
    Pass(0.2);
    EXPECT_FALSE(Card());
    Pass(0.1);
    ASSERT_TRUE(Card());
    Area card = Card()->rectTransform->OnCanvas(), cell = AreaOf(left, 0);
    // For a cell on the left, the lower left corner of the card lies to the upper right of the
    // cell, one offset away on both axes.
    EXPECT_EQ(card.x, cell.x + cell.width + ItemInfoPopup::PositionOffset);
    EXPECT_EQ(card.y + card.height, cell.y - ItemInfoPopup::PositionOffset);
    EXPECT_EQ(Card()->nameText->Text(), Asset(Axe).GetLocalizedName());
    EXPECT_NE(Card()->numbersText->Text().find("<sprite=1 "), std::string::npos);
    FingerMoved(1, {5, 5});                                      // it goes with the finger that lifts
    FingerUp(1);
    EXPECT_FALSE(Card());

    FingerDown(1, At(right, 4));                                 // the right half has its cards at the left, none sticks out above
    Pass(0.3);
    card = Card()->rectTransform->OnCanvas(), cell = AreaOf(right, 4);
    EXPECT_EQ(card.x + card.width, cell.x - ItemInfoPopup::PositionOffset);
    EXPECT_EQ(card.y, 0);
    left.Hide(), right.Hide();                                   // the window closes under the finger
    EXPECT_FALSE(Card());
}
// Two ways to break off before the card is due: the finger moves away, or the bag is switched off
// under a finger that stays down. Both waits of 0.5 s exceed the 0.3 s that are enough for a card
// above.
TEST_F(Things, NoCardOpensForAFingerThatLeaves)
{
    Put(Pockets(), 0, Axe);
    BaseContainerComponent& bag = Open(Pockets(), {200, 300});
    FingerDown(1, At(bag, 0));
    FingerMoved(1, {600, 700});
    Pass(0.5);
    FingerUp(1);
    FingerDown(1, At(bag, 0));
    bag.Object().SetActive(false);
    Pass(0.5);
    EXPECT_FALSE(Card());
}

TEST_F(Things, ARecipeCountsWhatIsAtHand)
{
    BaseIngredientItem& need = *LoadObjectsFrom(R"({ "like": "need", "width": 88 })", "/test", root)->Get<BaseIngredientItem>();
    Put(Pockets(), 0, Log, 5);
    Put(Chest(4), 2, Log, 7);
    // Sets a need of three logs for each of the given number of pieces and returns what is at
    // hand, what is needed and whether the mark for enough is shown.
    auto shown = [&](int count) {
        need.Set(player::Ingredient{&Asset(Log), 3}, count);
        return need.labelCount->Text() + "/" + need.labelAllCount->Text() + (need.containsResources->ActiveSelf() ? " enough" : "");
    };
    EXPECT_EQ(shown(1), "5/3 enough");
    EXPECT_EQ(shown(2), "5/6");
    // The chest only counts once a home stage is registered. Until then the 5 logs in the pockets
    // are all there is, afterwards 5 + 7 = 12 meet the need of 4 * 3 exactly. The stage isn't
    // loaded under root, so it is destroyed by hand.
    SceneObject& home = *LoadObjectsFrom(R"({ "name": "Home", "HomeStageManagerMain": { "_stageType": "Home" } })", "/test");
    core::Game().SelfRegisterStageManager(home.Get<world::StageManager>());
    EXPECT_EQ(shown(4), "12/12 enough");                         // with the boxes
    DestroyNow(home);
    need.Hide();
    EXPECT_TRUE(need.labelAllCount->Text().empty() && need.GetItemID() == -1);
}

TEST_F(Things, EnergyIsANumberOrAWayToWait)
{
    EnergyPanelController& panel = *LoadObjectsFrom(R"({ "like": "energy" })", "/test", root)->Get<EnergyPanelController>();
    auto& energy = Player().EnergyAttribute();
    auto text = [&] { return panel.view->labelEnergy->Text(); };
    panel.Show();
    for (auto [value, wanted] : {std::pair{3, "3"}, {999, "999"}, {1000, "999+"}, {0, "0"}})
    {
        // The maximum is raised along with the value, so 1000 isn't held against a limit of 100.
        // Above 999 the panel shows "999+" instead of the number.
        energy.SetValues(value, std::max(value, 100));
        Pass(0.1);
        EXPECT_EQ(text(), wanted);
    }
    // With no energy left, the 0 gives way to a time of five characters with a colon in the
    // middle. As soon as there is energy again, the number returns.
    Pass(2);
    EXPECT_TRUE(text().size() == 5 && text()[2] == ':') << text();
    energy.SetValues(3, 100);
    Pass(2);
    EXPECT_EQ(text(), "3");
    panel.Hide();
    // A hidden panel no longer follows the value, so the old 3 stays although the energy is now 8.
    energy.SetValues(8, 100);
    Pass(0.1);
    EXPECT_EQ(text(), "3");
}

TEST_F(Things, ABoxTakesAndGivesWhatFits)
{
    using player::ContainerType;
    auto& box = Loot(2);
    auto& body = Loot(2, ContainerType::Corp);
    auto take = WindowsHelper::LootButtonTakeAllIsInteractable, give = WindowsHelper::LootButtonGiveAllIsInteractable;
    EXPECT_FALSE(take(nullptr) || give(nullptr) || take(box) || give(box));
    Put(Pockets(), 0, Log, 5);
    EXPECT_TRUE(give(box) && !give(body));                       // nothing goes into a body
    Put(body, 0, Stone);
    EXPECT_TRUE(take(body));
    // Two axes fill both cells of the box, and the logs in the pockets find neither a free cell
    // nor a stack of their kind.
    Put(box, 0, Axe), Put(box, 1, Axe);
    EXPECT_FALSE(give(box));
    box.DestroyItem(1);
    Put(box, 1, Log, 5);
    EXPECT_TRUE(give(box));                                      // full, but the logs can grow
    // Starts at 1 to keep the logs in cell 0. The stone from the body then has no room, while the
    // logs in the box can join that stack. One thing that fits is enough, even though the axe
    // beside it doesn't.
    for (int i = 1; i < Pockets().Size(); i++) Put(Pockets(), i, Axe);
    EXPECT_FALSE(take(body));
    EXPECT_TRUE(take(box));
}

}
