#include "game/core/CurrentGame.h"
#include "game/interaction/BenchInteractionController.h"
#include "game/player/craft/NewBlueprintInspector.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/items/BlueprintAsset.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/quests/QuestsManager.h"
#include "game/quests/QuestsProxy.h"
#include "game/save/watchdogs/WatchdogClientComponent.h"
#include "game/windows/craft/CraftWindowController.h"
#include "game/windows/craft/SkillWindowController.h"
#include "game/windows/questions/SimpleDoublePopupController.h"
#include "game/world/HomeStageManager.h"
#include "tests/game/ui/Bags.h"
#include "tests/game/ui/Thumbs.h"
#include <set>

namespace windows {

using config::CraftPlaceTypes;
using player::CraftBlueprintAsset;
using ui::WindowsManager;

// Branches and stones become an axe; at benches, logs become planks and arrows come by the dozen.
class CraftWindow : public ui::BagsOnScreen, public Mortal
{
protected:
    static constexpr int Branch = 20010, Fibre = 20030, Plank = 20050, Arrow = 80001, WoodBench = 110520, Furnace = 110560, WeaponBench = 110570;
    static constexpr int PlankRecipe = 102050, ArrowRecipe = 108001, AxeRecipe = 103010;

    SceneObject* place = nullptr;
    std::string crafted;                                         // what quests hear of

    void SetUp() override
    {
        BagsOnScreen::SetUp();
        place = LoadObjectsFrom(R"({ "name": "Home", "HomeStageManagerMain": {} })", "/test");
        core::Game().Quests->Quests->OnTriggerEvent.Add({this, [this](quests::QuestTriggerType, const quests::QuestTriggerArgs& args) { crafted += Format("{0}x{1} ", args.Id, args.Amount); }});
    }
    void TearDown() override
    {
        WindowsManager::Unload();
        core::Game().Quests = nullptr;
        DestroyNow(*place);
        BagsOnScreen::TearDown();
    }
    void Reach(int level) { Player().LevelAttribute().SetCurrentValue(level); }
    const CraftBlueprintAsset& Recipe(int id) { return *Items().BlueprintItems().at(id); }

    // It is always the same one.
    interaction::BenchInteractionController& Bench(int machine, int places = 2)
    {
        SceneObject& bench = *LoadObjectsFrom(Format(R"({{ "name": "Bench", "BrickBase": {{}}, "BenchInteractionController": {{}}, "BenchWatchdogClient": {{ "_brick": ".", "_benchConfigId": {0}, "_queueSize": {1} }} }})",
                                                     machine, places), "bench", place);
        bench.Get<save::WatchdogClientComponent>()->DefaultWithParams({"11111111-2222-3333-4444-555555555555"});
        return *bench.Get<interaction::BenchInteractionController>();
    }
    CraftWindowView& Open(Ref<interaction::BenchInteractionController> bench = nullptr)
    {
        Frame();
        if (bench)
        {
            interaction::BaseInteractionInfo info(nullptr, "", nullptr);
            const bool wasOpen = WindowsManager::IsActive<CraftWindowController>();
            bench->Interact(info);
            EXPECT_EQ(WindowsManager::IsActive<CraftWindowController>(), wasOpen) << "only for whoever works there, not for a blow";
            info.AddElement(interaction::WorkInteractionInfoElement{});
            bench->Interact(info);
        }
        else
            WindowsManager::Open<CraftWindowController>(CraftWindowController::Config{CraftPlaceTypes::Backpack}, false);
        Frame();
        return *WindowsManager::GetCurrentWindow()->GetView().Get<CraftWindowView>();
    }
    static void Choose(CraftWindowView& window, std::string_view kinds)
    {
        for (const Ref<CraftFilter>& tab : window.frameBlueprintList->filters)
            if (tab.Object().Name() == kinds)
                tab->toggleSelected->SetOn(true);
        Frame();
    }
    static Ref<SceneObject> CellOf(CraftWindowView& window, int recipe)
    {
        CraftScrollAdapter& list = *window.frameBlueprintList->scroll;
        for (int i = 0; i < list.Count(); i++)
            if (list.Data[i]->Blueprint.GetId() == recipe)
            {
                list.Show(i);
                return list.CellAt(i);
            }
        throw std::runtime_error("that recipe isn't there");
    }
    static void Choose(CraftWindowView& window, int recipe) { CellOf(window, recipe)->Get<Button>()->Click(), Frame(); }
    // Others may come first.
    static bool IsToasted(std::string_view key) { return IsRead(ui::Localization::Get(key)); }
    static bool IsRead(std::string_view words)
    {
        bool isTold = false;
        for (int i = 0; i < 12 && !isTold; i++)
        {
            Pass(0.5);
            isTold = ListWidgets().find(words) != std::string::npos;
        }
        return isTold;
    }
    static bool IsUsable(const Ref<ui::SimpleButton>& button) { return button->Interactable(); }
    // "2/3 take, 0/2 cancel, free, locked"
    static std::string Places(CraftWindowView& window)
    {
        std::vector<std::string> texts;
        for (const Ref<BlueprintQueueItem>& place : window.frameCraftQueue->_queueItems)
            texts.push_back(place->btnLock.Object().ActiveSelf() ? "locked" : place->panelEmpty->ActiveSelf() ? "free"
                            : place->labelCount->Text() + (place->btnCancel.Object().ActiveSelf() ? " cancel" : " take"));
        return Join(texts, ", ");
    }
};

TEST_F(CraftWindow, ANewPlayerMakesAnAxe)
{
    Put(Pockets(), 0, Branch, 4), Put(Pockets(), 1, Stone, 7);
    CraftWindowView& window = Open();
    BlueprintCraftPanel& craft = *window.frameBlueprintCraft;
    ASSERT_EQ(window.GetSelectedBlueprint(), &Recipe(AxeRecipe));
    EXPECT_FALSE(craft.panelCraftCount->ActiveSelf() || window.frameCraftQueue.Object().ActiveSelf() || craft.panelTotalTime->ActiveSelf());
    Told();
    Click(craft.btnCraft);
    EXPECT_TRUE(Mine().HasItem(Axe));
    EXPECT_EQ(player::CountAtHand(Branch), 0);
    EXPECT_EQ(player::CountAtHand(Stone), 3);
    EXPECT_EQ(crafted, "30010x1 ");
    std::string told = Told();
    EXPECT_NE(told.find(R"("count":"1","bench_type":"Backpack","queue_size":"0")"), std::string::npos) << told;
    EXPECT_FALSE(IsUsable(craft.btnCraft));
    Click(craft.btnCraft);
    EXPECT_TRUE(IsToasted("notify.ui.need_resources"));
    EXPECT_EQ(crafted, "30010x1 ");

    Choose(window, "weapons");                                   // what a bow still needs
    Choose(window, 103220);
    EXPECT_EQ(craft._ingredientList[0]->labelAllCount->Text(), "16");
    Click(craft.btnCraft);
    Pass(1);
    EXPECT_NE(ListWidgets().find("You need level 5 for this"), std::string::npos);
}

TEST_F(CraftWindow, MedicineHangsOnANewBelt)
{
    constexpr int BeltRecipe = 106110, Bandage = 10210;
    Reach(6);
    Put(Pockets(), 0, Fibre, 20), Put(Pockets(), 1, Branch, 4), Put(Pockets(), 2, Bandage, 3);
    ASSERT_TRUE(Mine().FindBuriedMedicine().Container);
    CraftWindowView& window = Open();
    Choose(window, "clothes");
    Choose(window, BeltRecipe);
    Click(window.frameBlueprintCraft->btnCraft);
    ASSERT_TRUE(Mine().Belt());
    EXPECT_EQ(Held(*Mine().Belt()), "10210x3 ");
    EXPECT_FALSE(Mine().FindBuriedMedicine().Container);
}

TEST_F(CraftWindow, AFullBagRefusesWhatDoesntFitWhereItsPartsLay)
{
    for (int cell = 0; cell < Pockets().Size(); cell++)
        Put(Pockets(), cell, cell % 2 ? Stone : Branch, 20);
    Mine().Equipment().InstantiateItem(int(player::EquipmentSlot::Weapon), Asset(Cudgel));
    CraftWindowView& window = Open();
    std::string before = Held(Pockets());
    Click(window.frameBlueprintCraft->btnCraft);
    EXPECT_TRUE(IsToasted("notify.ui.no_space"));
    EXPECT_EQ(Held(Pockets()) + crafted, before);
    Pockets()[2]->SetAmount(1);
    window.Refresh();
    Click(window.frameBlueprintCraft->btnCraft);
    EXPECT_NE(Held(Pockets()).find("30010x1 "), std::string::npos) << Held(Pockets());
}

TEST_F(CraftWindow, ATabWithoutRecipesIsLocked)
{
    Reach(60);
    auto& furnace = Bench(Furnace);
    CraftWindowView& window = Open(furnace);
    std::string open;
    for (const Ref<CraftFilter>& tab : window.frameBlueprintList->filters)
        open += tab->GetInteractable() ? tab.Object().Name() + (tab->IsSelected() ? "* " : " ") : "";
    EXPECT_EQ(open, "resources* ");
    ASSERT_TRUE(window.GetSelectedBlueprint());
    EXPECT_EQ(window.GetSelectedBlueprint()->GetCraftPlace(), CraftPlaceTypes::Furnace);
    EXPECT_EQ(window.labelCraftPlaceName->Text(), ui::Localization::Get("building.furnace.name"));
    constexpr int AlloyBar = 102180;
    Choose(window, AlloyBar);
    EXPECT_EQ(window.frameBlueprintCraft->labelTotalTime->Text(), "1 min 30 s") << "24 take 36 minutes";
}

// What he can make and has none of, or nothing better; then news, and then where he was.
TEST_F(CraftWindow, ItOpensOnWhatMatters)
{
    constexpr int Stone = 20020, Scrap = 20080, Bottle = 10100, Axe = 30010, Cudgel = 30110, RopeBelt = 60110, LeatherPack = 60020;
    auto tab = [&] {
        CraftWindowView& window = Open();
        const auto chosen = std::ranges::find_if(window.frameBlueprintList->filters, [](const Ref<CraftFilter>& each) { return each->IsSelected(); });
        const std::string name = chosen->Object().Name();
        WindowsManager::Back();
        return name;
    };
    EXPECT_EQ(tab(), "tools");
    Put(Pockets(), 0, Branch, 20), Put(Pockets(), 1, Fibre, 20), Put(Pockets(), 2, Stone, 20), Put(Pockets(), 3, Axe), Put(Pockets(), 4, 30060);
    EXPECT_EQ(tab(), "weapons") << "he has an axe and a pick";
    Put(Pockets(), 5, Cudgel);
    Reach(5);
    Put(Pockets(), 6, Scrap, 5);
    EXPECT_EQ(tab(), "food") << "a bottle";
    Put(Pockets(), 7, Bottle);
    EXPECT_EQ(tab(), "clothes") << "a belt";
    Put(Pockets(), 8, RopeBelt), Put(Pockets(), 9, LeatherPack);
    EXPECT_EQ(tab(), "weapons") << "a spear";
    Choose(Open(), "food");
    WindowsManager::Back();
    EXPECT_EQ(tab(), "food") << "he has just been there";
}

TEST_F(CraftWindow, ABenchOpensOnWhatHeHasComeFor)
{
    Reach(20);
    auto& bench = Bench(WoodBench);
    const CraftBlueprintAsset* usual = Open(bench).GetSelectedBlueprint();
    ASSERT_NE(usual, &Recipe(ArrowRecipe));
    WindowsManager::Back();
    CraftWindowView& window = Open();
    Choose(window, "weapons");
    Choose(window, ArrowRecipe);
    Click(window.frameBlueprintCraft->btnCraftPlace);
    while (WindowsManager::IsActive<CraftWindowController>())
        WindowsManager::Back();
    EXPECT_EQ(Open(bench).GetSelectedBlueprint(), &Recipe(ArrowRecipe));
    EXPECT_TRUE(window.frameBlueprintList->Bring(PlankRecipe)) << "a task wants something else, too";
    EXPECT_EQ(window.GetSelectedBlueprint(), &Recipe(ArrowRecipe));
    WindowsManager::Back();
    EXPECT_EQ(Open(bench).GetSelectedBlueprint(), usual) << "the next time he comes for nothing";
}

TEST_F(CraftWindow, ABenchOpensOnWhatCanBeMade)
{
    constexpr int EmptyBottle = 10100, Bottle = 10101, WaterBench = 110540, BottleRecipe = 101101;
    Reach(34);
    Put(Pockets(), 0, EmptyBottle), Put(Pockets(), 1, Bottle);
    EXPECT_EQ(Open(Bench(WaterBench)).GetSelectedBlueprint(), &Recipe(BottleRecipe)) << "he has no newer bottle to fill";
}

// Whoever only hears where it is made, too, also when he looks what else can be made by hand on his way.
TEST_F(CraftWindow, ABenchOpensOnWhatHeWasSentThereFor)
{
    constexpr int BowRecipe = 103220;
    Reach(20);
    auto& bench = Bench(WoodBench);
    for (int cell = 0; int recipe : {ArrowRecipe, BowRecipe})
        for (const player::Ingredient& part : Recipe(recipe).GetIngredients())
            Put(Pockets(), cell++, part.Item->GetId(), part.Count);
    for (int recipe : {ArrowRecipe, BowRecipe})
    {
        CraftWindowView& window = Open();
        Choose(window, "weapons"), Choose(window, recipe);
        Click(window.frameBlueprintCraft->btnCraft);
        WindowsManager::Back();
        Open();
        WindowsManager::Back();
        EXPECT_EQ(Open(bench).GetSelectedBlueprint(), &Recipe(recipe));
        WindowsManager::Back();
    }
}

// A quick touch would else make something of the wrong things.
TEST_F(CraftWindow, WhatIsChosenStaysChosenWhileItIsOpen)
{
    Reach(20);
    CraftWindowView& window = Open(Bench(WoodBench));
    Choose(window, "weapons"), Choose(window, ArrowRecipe);
    Pass(1);
    EXPECT_TRUE(window.frameBlueprintList->Bring(PlankRecipe)) << "a task has just begun";
    EXPECT_EQ(window.GetSelectedBlueprint(), &Recipe(ArrowRecipe));
    WindowsManager::Open<SkillWindowController>();
    Frame();
    WindowsManager::Back();
    Frame();
    EXPECT_EQ(window.GetSelectedBlueprint(), &Recipe(ArrowRecipe));
}

// A bottle has become possible: who makes his next bandages without looking doesn't spend his scrap.
TEST_F(CraftWindow, WhatIsMadeAgainAndAgainStaysChosenWhereItIs)
{
    constexpr int Bandage = 101210, Scrap = 20080;
    auto chosen = [&] {
        CraftWindowView& window = Open();
        const int recipe = window.GetSelectedBlueprint()->GetId();
        Choose(window, "clothes"), Choose(window, "food");
        EXPECT_EQ(window.GetSelectedBlueprint()->GetId(), recipe) << "also when he comes back to the tab";
        const Vector2 at = CellOf(window, Bandage)->Get<Rect>()->OnCanvas().Middle();
        WindowsManager::Back();
        return std::pair(recipe, at.x);
    };
    Put(Pockets(), 0, Fibre, 20), Put(Pockets(), 1, Fibre, 20);
    CraftWindowView& window = Open();
    Choose(window, "food"), Choose(window, Bandage);
    Click(window.frameBlueprintCraft->btnCraft);
    WindowsManager::Back();
    const auto before = chosen();
    EXPECT_EQ(before.first, Bandage);
    Reach(5);
    Put(Pockets(), 5, Scrap, 5);
    EXPECT_EQ(chosen(), before);
    Pockets()[0]->SetAmount(4), Pockets().DestroyItem(1);
    EXPECT_NE(chosen().first, Bandage) << "there is too little for another one";
}

// Bandages, which he could make meanwhile, would take their fibres.
TEST_F(CraftWindow, WhatHeWentToGetPartsForIsThereAgain)
{
    constexpr int StrawCoat = 104120;
    Reach(3);
    Put(Pockets(), 0, Fibre, 16);
    CraftWindowView& window = Open();
    Choose(window, "clothes"), Choose(window, StrawCoat);
    WindowsManager::Back();
    EXPECT_EQ(Open().GetSelectedBlueprint(), &Recipe(StrawCoat));
    WindowsManager::Back();
    Put(Pockets(), 1, Branch, 10);
    EXPECT_EQ(Open().GetSelectedBlueprint(), &Recipe(StrawCoat));
    Click(window.frameBlueprintCraft->btnCraft);
    WindowsManager::Back();
    EXPECT_NE(Open().GetSelectedBlueprint(), &Recipe(StrawCoat)) << "he has one";
}

// He was shown his own kind of cudgel when he looked at the weapons, and hasn't chosen it.
TEST_F(CraftWindow, NobodyGoesForPartsOfWhatHeHas)
{
    constexpr int Stone = 20020, Cudgel = 30110, SpearRecipe = 103210;
    Put(Pockets(), 0, Cudgel), Put(Pockets(), 1, Branch, 20);
    Choose(Open(), "weapons");
    WindowsManager::Back();
    Reach(3);
    Put(Pockets(), 2, Fibre, 20), Put(Pockets(), 3, Stone, 20);
    EXPECT_EQ(Open().GetSelectedBlueprint(), &Recipe(SpearRecipe));
}

TEST_F(CraftWindow, ABenchWhoseRecipesAreStillToComeShowsThem)
{
    for (int level = 1; level <= 60; level++)
        Player().NewBlueprintInspector().AddBlueprintsByLevel(level, true, 0);
    CraftWindowView& window = Open(Bench(WeaponBench));
    ASSERT_TRUE(window.GetSelectedBlueprint());
    EXPECT_EQ(window.GetSelectedBlueprint()->GetCraftPlace(), CraftPlaceTypes::WeaponBench);
    WindowsManager::Back();
    for (const Ref<CraftFilter>& tab : Open().frameBlueprintList->filters)
        EXPECT_EQ(tab->mark.Object().ActiveSelf(), tab->GetInteractable()) << tab.Object().Name() << ": news lead somewhere";
}

TEST_F(CraftWindow, RecipesSayWhatTheyLackAndWhatIsNew)
{
    Player().NewBlueprintInspector().AddBlueprintsByLevel(1, true, 0);
    CraftWindowView& window = Open();
    auto seen = [&](int recipe) {
        CraftItem& item = *CellOf(window, recipe)->Get<CraftItem>();
        return std::string(item.canvasGroup->Opacity() == 1 ? "bright" : "pale") + (item.panelNeedLevel->ActiveSelf() ? " level" : "") + (item.imageNeedMachine->ActiveSelf() ? " bench" : "") +
               (item.imageNotifyNew->ActiveSelf() ? " new" : "") + (item.IsSelected() ? " chosen" : "");
    };
    EXPECT_EQ(seen(AxeRecipe), "bright new chosen");
    EXPECT_EQ(seen(103020), "pale level");                       // of bone
    EXPECT_TRUE(window.frameBlueprintList->filters[0]->mark.Object().ActiveSelf());
    Choose(window, 103060);
    EXPECT_EQ(seen(AxeRecipe) + ", " + seen(103060), "bright new, bright chosen");
    Choose(window, AxeRecipe);
    EXPECT_EQ(seen(AxeRecipe), "bright chosen");
    EXPECT_FALSE(window.frameBlueprintList->filters[0]->mark.Object().ActiveSelf());
    Reach(6);
    EXPECT_EQ(seen(103020), "pale bench new") << "as soon as he has reached it";
    Choose(window, "weapons"), Choose(window, "tools");
    EXPECT_EQ(seen(103020), "pale bench");                       // once seen, it is no news
}

TEST_F(CraftWindow, AtHomeTheBoxesCount)
{
    Reach(5);
    auto& chest = Chest(4);
    auto& bench = Bench(WoodBench);
    Put(Pockets(), 0, Log, 3), Put(chest, 0, Log, 4);
    auto counts = [&] {
        CraftWindowView& window = Open(bench);
        Choose(window, "resources");
        BlueprintCraftPanel& craft = *window.frameBlueprintCraft;
        Click(craft.btnIncreaseCount), Click(craft.btnIncreaseCount), Click(craft.btnIncreaseCount);
        return craft.labelItemCraftCount->Text() + (IsUsable(craft.btnIncreaseCount) ? " more" : "") + (IsUsable(craft.btnDecreaseCount) ? " less" : "");
    };
    core::Game().SelfRegisterStageManager(nullptr);
    EXPECT_EQ(counts(), "1");
    WindowsManager::Back();
    core::Game().SelfRegisterStageManager(place->Get<world::StageManager>());
    EXPECT_EQ(counts(), "3 less");
    Click(Open(bench).frameBlueprintCraft->btnCraft);
    EXPECT_EQ(Held(Pockets()) + "- " + Held(chest), "- 20040x1 ");
}

TEST_F(CraftWindow, AsManyAsPossibleIsOfferedWhileThereAreMore)
{
    Reach(5);
    CraftWindowView& window = Open(Bench(WoodBench));
    BlueprintCraftPanel& craft = *window.frameBlueprintCraft;
    Choose(window, "resources");
    EXPECT_FALSE(IsUsable(craft.btnMaxCount)) << "of nothing";
    Put(Pockets(), 0, Log, 6);
    craft.Refresh();
    EXPECT_TRUE(IsUsable(craft.btnMaxCount));
    Click(craft.btnMaxCount);
    EXPECT_EQ(craft.labelItemCraftCount->Text(), "3");
    EXPECT_FALSE(IsUsable(craft.btnMaxCount));
    Click(craft.btnIncreaseCount);
    EXPECT_TRUE(IsToasted("notify.ui.craft.not_enough"));

    craft.Set(&Recipe(AxeRecipe));                               // which doesn't stack
    Put(Pockets(), 1, Branch, 20), Put(Pockets(), 2, Stone, 20);
    craft.Refresh();
    Click(craft.btnMaxCount);
    EXPECT_EQ(craft.labelItemCraftCount->Text(), "2") << "the bench has room for so many";
    Click(craft.btnIncreaseCount);
    EXPECT_TRUE(IsToasted("notify.ui.craft.no_more"));

    Choose(window, "weapons"), Choose(window, "resources");
    Click(craft.btnMaxCount), Click(craft.btnIncreaseCount);
    Click(craft.btnCraft);
    EXPECT_FALSE(IsToasted("notify.ui.craft.not_enough")) << "they are ordered";
}

TEST_F(CraftWindow, ABenchWorksThroughItsOrders)
{
    Reach(5);
    auto& bench = Bench(WoodBench, 3);
    Put(Pockets(), 0, Log, 6), Put(Pockets(), 1, Branch, 6), Put(Pockets(), 2, Stone, 4);
    CraftWindowView* window = &Open(bench);
    BlueprintCraftPanel& craft = *window->frameBlueprintCraft;
    Choose(*window, "resources");
    Click(craft.btnMaxCount), Click(craft.btnCraft);
    Choose(*window, "weapons");
    Choose(*window, ArrowRecipe);
    Click(craft.btnCraft);
    EXPECT_EQ(Places(*window), "0/3 cancel, 0/12 cancel, free, locked, locked");
    Pass(7);
    EXPECT_EQ(Places(*window), "1/3 take, 0/12 cancel, free, locked, locked");
    EXPECT_NEAR(window->frameCraftQueue->_queueItems[0]->imageFillProgress->Fill(), 0.4f, 0.02f);
    EXPECT_EQ(window->frameCraftQueue->labelCurrentTime->Text() + " " + window->frameCraftQueue->labelAllTime->Text(), "00:00:07 00:00:27");
    Click(window->frameCraftQueue->_queueItems[0]->btnTake);
    EXPECT_EQ(Places(*window), "0/2 cancel, 0/12 cancel, free, locked, locked");
    EXPECT_EQ(crafted, "20050x1 ");

    Click(window->frameCraftQueue->_queueItems[1]->btnCancel);   // the bench waits for the answer
    Click(WindowsManager::GetCurrentWindow()->GetView().Get<SimpleDoublePopupView>()->btnYes);
    EXPECT_EQ(Places(*window), "0/2 cancel, free, free, locked, locked");
    EXPECT_EQ(player::CountAtHand(Branch), 6);
    EXPECT_EQ(crafted, "20050x1 ") << "what comes back isn't made";

    WindowsManager::Back();
    DestroyNow(bench.Object());                                  // the player leaves home
    Pass(30);
    window = &Open(Bench(WoodBench, 3));
    EXPECT_EQ(Places(*window), "2 take, free, free, locked, locked");
    Click(window->frameCraftQueue->_queueItems[0]->btnTake);
    EXPECT_EQ(crafted, "20050x1 20050x2 ");
    EXPECT_EQ(player::CountAtHand(Plank), 3);
}

// Into his boxes when his bags are full; when those are, too, he needn't be asked.
TEST_F(CraftWindow, WhatACancelledOrderTookComesBackWhereThereIsRoom)
{
    auto& chest = Chest(1);
    auto& bench = Bench(WoodBench, 3);
    CraftWindowView& window = Open(bench);
    window.frameCraftQueue->CreateBlueprint(Recipe(PlankRecipe), 2), window.frameCraftQueue->CreateBlueprint(Recipe(ArrowRecipe), 1);
    while (Mine().GetFreeCell(*Items().Items().at(Stone), false).Container)
        Mine().InstantiateItem(*Items().Items().at(Stone), 30, 1, true);
    auto cancel = [&](size_t order) { Click(window.frameCraftQueue->_queueItems[order]->btnCancel); };
    cancel(0);
    Click(WindowsManager::GetCurrentWindow()->GetView().Get<SimpleDoublePopupView>()->btnYes);
    EXPECT_EQ(Held(chest), "20040x4 ");
    cancel(1);
    EXPECT_TRUE(WindowsManager::IsActive<CraftWindowController>());
    EXPECT_TRUE(IsRead("You would get this back, and have no room for it"));
    EXPECT_EQ(Places(window), "free, 0/12 cancel, free, locked, locked");
}

// What is ready waits at the bench.
TEST_F(CraftWindow, WhoseBagsAreFullHearsThatAChestHasRoom)
{
    constexpr const char* HasRoom = "notify.ui.box.has_room";
    auto& bench = Bench(WoodBench, 3);
    CraftWindowView& window = Open(bench);
    window.frameCraftQueue->CreateBlueprint(Recipe(PlankRecipe), 12);
    bench.Queue()->QuickFinish();
    while (Mine().GetFreeCell(*Items().Items().at(Stone), false).Container)
        Mine().InstantiateItem(*Items().Items().at(Stone), 30, 1, true);
    auto take = [&] { Click(window.frameCraftQueue->_queueItems[0]->btnTake); };
    take();
    EXPECT_TRUE(IsToasted("notify.ui.no_space"));
    EXPECT_FALSE(IsToasted(HasRoom)) << "he has none";
    auto& chest = Chest(1);
    take();
    EXPECT_TRUE(IsToasted(HasRoom));
    EXPECT_EQ(Places(window), "12 take, free, free, locked, locked");
    EXPECT_TRUE(chest.IsEmpty());
}

// As he ordered them, however many stacks that makes.
TEST_F(CraftWindow, OneTouchTakesAllOfAKindThatIsReady)
{
    auto& bench = Bench(WoodBench, 4);
    CraftWindowView& window = Open(bench);
    window.frameCraftQueue->CreateBlueprint(Recipe(PlankRecipe), 60);
    window.frameCraftQueue->CreateBlueprint(Recipe(ArrowRecipe), 1);
    bench.Queue()->QuickFinish();
    ASSERT_EQ(Places(window), "30 take, 30 take, 12 take, free, locked");
    while (Mine().GetFreeCell(*Items().Items().at(Log), false).Container)
        Mine().InstantiateItem(*Items().Items().at(Log), 30, 1, true);
    Pockets().DestroyItem(0);
    Click(window.frameCraftQueue->_queueItems[1]->btnTake);
    EXPECT_EQ(crafted, "20050x30 ");
    EXPECT_EQ(Places(window), "30 take, free, 12 take, free, locked") << "there is no room for more";
    EXPECT_TRUE(IsRead("No room for Plank × 30"));
    Pockets().DestroyItem(0), Pockets().DestroyItem(1);
    window.frameCraftQueue->CreateBlueprint(Recipe(PlankRecipe), 30);
    bench.Queue()->QuickFinish();
    Click(window.frameCraftQueue->_queueItems[0]->btnTake);
    EXPECT_EQ(crafted, "20050x30 20050x60 ");
    EXPECT_EQ(Places(window), "free, free, 12 take, free, locked");
}

// Whoever touches "Take" must not cancel what has moved there meanwhile.
TEST_F(CraftWindow, OrdersKeepTheirPlaces)
{
    Reach(5);
    Put(Pockets(), 0, Log, 2), Put(Pockets(), 1, Branch, 6), Put(Pockets(), 2, Stone, 4);
    auto& bench = Bench(WoodBench, 3);
    CraftWindowView& window = Open(bench);
    Choose(window, "resources");
    Click(window.frameBlueprintCraft->btnCraft);
    Choose(window, "weapons");
    Choose(window, ArrowRecipe);
    Click(window.frameBlueprintCraft->btnCraft);
    Pass(7);
    EXPECT_EQ(Places(window), "1 take, 0/12 cancel, free, locked, locked");
    WindowsManager::Back();
    EXPECT_EQ(Places(Open(bench)), "1 take, 0/12 cancel, free, locked, locked") << "what is ready comes first";
    Click(window.frameCraftQueue->_queueItems[0]->btnTake);
    EXPECT_EQ(Places(window), "free, 0/12 cancel, free, locked, locked");
}
TEST_F(CraftWindow, OrdersKeepTheirPlacesFromVisitToVisit)
{
    Reach(5);
    Put(Pockets(), 0, Log, 6), Put(Pockets(), 1, Branch, 6), Put(Pockets(), 2, Stone, 4);
    auto& bench = Bench(WoodBench, 3);
    CraftWindowView& window = Open(bench);
    Choose(window, "resources");
    Click(window.frameBlueprintCraft->btnCraft);
    Click(window.frameBlueprintCraft->btnMaxCount), Click(window.frameBlueprintCraft->btnCraft);
    Choose(window, "weapons");
    Choose(window, ArrowRecipe);
    Click(window.frameBlueprintCraft->btnCraft);
    EXPECT_EQ(Places(window), "0/1 cancel, 0/2 cancel, 0/12 cancel, locked, locked");
    WindowsManager::Back();
    Pass(12);
    EXPECT_EQ(Places(Open(bench)), "1 take, 1/2 take, 0/12 cancel, locked, locked");
    Click(window.frameCraftQueue->_queueItems[0]->btnTake);
    WindowsManager::Back();
    EXPECT_EQ(Places(Open(bench)), "free, 0/1 cancel, 0/12 cancel, locked, locked") << "nothing moves up meanwhile";
}

TEST_F(CraftWindow, ABenchWorksOnWhenNobodyAnswers)
{
    Reach(5);
    auto& bench = Bench(WoodBench, 2);
    Put(Pockets(), 0, Log, 6);
    CraftWindowView& window = Open(bench);
    Choose(window, "resources");
    Click(window.frameBlueprintCraft->btnMaxCount), Click(window.frameBlueprintCraft->btnCraft);
    Click(window.frameCraftQueue->_queueItems[0]->btnCancel);
    WindowsManager::Back(), WindowsManager::Back();              // the player has fallen
    Pass(7);
    EXPECT_EQ(Places(Open(bench)), "1/3 take, free, locked, locked, locked");
}

TEST_F(CraftWindow, AFullQueueSaysSo)
{
    Reach(5);
    Pass(20);                                                    // what the new levels bring has been told
    for (int cell = 0; cell < 20; cell++)
        Put(cell < 10 ? Chest(10) : Pockets(), cell % 10, Log, 30);
    CraftWindowView& window = Open(Bench(WoodBench, 2));
    BlueprintCraftPanel& craft = *window.frameBlueprintCraft;
    Choose(window, "resources");
    Told();
    Click(craft.btnMaxCount), Click(craft.btnCraft);
    int stack = Asset(Plank).GetStackSize();
    EXPECT_EQ(Places(window), Format("0/{0} cancel, 0/{0} cancel, locked, locked, locked", stack));
    EXPECT_NE(Told().find(Format(R"("count":"{0}")", stack * 2)), std::string::npos);
    EXPECT_TRUE(craft.panelOffer->ActiveSelf());
    Click(craft.btnCraft);
    EXPECT_TRUE(IsToasted("notify.ui.need_free_craft_queue_cell"));
    EXPECT_NE(Told().find(R"(craft_unlock_click{"placement":"craft"})"), std::string::npos);
}

TEST_F(CraftWindow, AnOrderShowsHowGoodTheThingWillBe)
{
    auto& bench = Bench(WeaponBench, 2);
    const auto better = std::ranges::find_if(Items().BlueprintItems(), [](const auto& each) { return each.second->GetTarget().GetRarity() == player::ItemRarity::Rare; });
    bench.Queue()->Add(*better->second, 1), bench.Queue()->Add(Recipe(ArrowRecipe), 1);
    const std::vector<Ref<BlueprintQueueItem>>& orders = Open(bench).frameCraftQueue->_queueItems;
    EXPECT_TRUE(orders[0]->quality.Object().ActiveSelf());
    EXPECT_FALSE(orders[1]->quality.Object().ActiveSelf());
}

// A thing that comes in more pieces than fit in a cell is still made.
TEST_F(CraftWindow, AnOrderIsOneCraftAtLeast)
{
    struct Many : CraftBlueprintAsset
    {
        using CraftBlueprintAsset::CraftBlueprintAsset;
        int GetAmount() const override { return 1000; }
    };
    Many recipe(dynamic_cast<const config::CraftBlueprintModel&>(*Recipe(PlankRecipe).GetModel()), Asset(Plank));
    CraftWindowView& window = Open(Bench(WoodBench, 2));
    EXPECT_EQ(window.frameCraftQueue->CreateBlueprint(recipe, 3), 2);
    EXPECT_EQ(Places(window).substr(0, 28), "0/1000 cancel, 0/1000 cancel");
    WindowsManager::Unload();
    DestroyNow(*FindAll<interaction::BenchInteractionController>().front().Object().Parent()->Children().front());
}

// ---- room for every word and every thumb, on every phone
TEST_F(CraftWindow, EveryRecipeHasRoom)
{
    Reach(5);
    Put(Pockets(), 0, Log, 20), Put(Pockets(), 1, Branch, 20), Put(Pockets(), 2, Stone, 20);
    auto& bench = Bench(WoodBench, 4);
    Frame();
    bench.Queue()->Add(Recipe(PlankRecipe), 20);
    bench.Queue()->Add(Recipe(ArrowRecipe), 5);
    Pass(20);                                                    // no message lies over the buttons any more
    std::set<std::string> known;
    for (ui::SystemLanguage language : ui::Localization::Controller()->GetLanguagesList())
        for (auto [width, height] : {std::pair{1280, 720}, {1600, 720}, {1024, 768}, {1920, 1080}})
        {
            ui::Localization::Controller()->SetLanguage(language);
            Canvas::SetScreen(width, height);
            std::string where = Format("{0} {1}x{2}", ui::LanguageHelper::GetLanguageCode(language), width, height);
            for (bool isAtBench : {false, true})
            {
                CraftWindowView& window = Open(isAtBench ? Ref<interaction::BenchInteractionController>(bench) : nullptr);
                Pass(0.6);
                ExpectThumbsMeetAll(window.Object(), where);
                auto look = [&](const std::string& at) {
                    for (const std::string& misfit : Part<Canvas>(window.Object())->Misfits())
                        if (known.insert(misfit).second)
                            ADD_FAILURE() << at << " " << where << ": " << misfit;
                };
                for (const auto& [id, recipe] : Items().BlueprintItems())
                {
                    window.frameBlueprintCraft->Set(recipe);
                    look(recipe->GetElementName());
                }
                CraftScrollAdapter& list = *window.frameBlueprintList->scroll;
                for (const Ref<CraftFilter>& tab : window.frameBlueprintList->filters)
                    for (tab->toggleSelected->SetOn(true); look(tab.Object().Name()), list.Offset() < list.Range().y; list.ScrollBy(400)) {}
                WindowsManager::Back();
            }
        }
}

}
