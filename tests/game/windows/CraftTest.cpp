/*
 * Plays a player at the crafting window, with the backpack alone or at a bench, and checks the
 * goods, the messages and the texts on screen. The fixture puts a home stage under each case,
 * places benches in it and gathers in one string what quests are told has been made. Open brings
 * up the window; Choose and Order work its tabs, list and buttons. In the backpack a craft is done
 * at once, while at a bench it becomes an order in a queue that goes on with game time, even when
 * the window is closed.
 */
#include "game/core/CurrentGame.h"
#include "game/home/HomeStageManager.h"
#include "game/player/craft/NewBlueprintInspector.h"
#include "game/player/inventory/AtHand.h"
#include "game/player/items/BlueprintAsset.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/quests/QuestsManager.h"
#include "game/quests/QuestsProxy.h"
#include "game/ui/questions/SimpleDoublePopupController.h"
#include "game/windows/craft/CraftWindowController.h"
#include "game/windows/craft/SkillWindowController.h"
#include "tests/game/things/Benches.h"
#include "tests/game/ui/Phones.h"
#include "tests/game/windows/Bags.h"

namespace windows {

using config::CraftPlaceTypes;
using player::CraftBlueprintAsset;
using ui::SimpleDoublePopupView;
using ui::WindowsManager;

// Branches and stones become an axe; at benches, logs become planks and arrows come by the dozen.
class CraftWindow : public BagsOnScreen, public Mortal
{
protected:
    // These ids reappear in the expected texts: 20050x1 is one plank.
    static constexpr int Branch = 20010, Fibre = 20030, Plank = 20050, Arrow = 80001, WoodBench = 110520, Furnace = 110560, WeaponBench = 110570;
    static constexpr int PlankRecipe = 102050, ArrowRecipe = 108001, AxeRecipe = 103010;

    std::string crafted;                                         // what quests hear of

    void SetUp() override
    {
        BagsOnScreen::SetUp();
        place = LoadObjectsFrom(R"({ "name": "Home", "HomeStageManagerMain": { "_stageType": "Home" } })", "/test");
        // Entries pile up over a whole case and are not cleared, so an expected text lists all
        // that was made since its start.
        core::Game().Quests->Quests->OnTriggerEvent.Add({this, [this](quests::QuestTriggerType, const quests::QuestTriggerArgs& args) { crafted += Format("{0}x{1} ", args.Id, args.Amount); }});
    }
    void TearDown() override
    {
        // The windows go first, while the quests and bags they work with still exist, and the base
        // class goes last, the reverse of SetUp.
        WindowsManager::Unload();
        core::Game().Quests = nullptr;
        BagsOnScreen::TearDown();
    }
    void Reach(int level) { Player().LevelAttribute().SetCurrentValue(level); }
    const CraftBlueprintAsset& Recipe(int id) { return *Items().BlueprintItems().at(id); }

    // The number of places is how many orders the bench has room for; the window shows five, and
    // those beyond that number appear as locked.
    things::BenchInteractionController& Bench(int machine, int places = 2) { return things::PutBench(machine, places, place); }
    // Without a bench the window opens for the backpack. Some cases go on using the returned view
    // after Back and a second Open, so they count on getting the same view again.
    CraftWindowView& Open(Ref<things::BenchInteractionController> bench = nullptr)
    {
        Frame();
        if (bench)
        {
            interaction::BaseInteractionInfo info(nullptr, "", nullptr);
            // The window may be open already, as when a bench is opened twice without going back,
            // so the first touch is compared with the state before it. That touch carries no work
            // element and must change nothing; the second one has it and opens the window.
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
    // Picks a tab by the name of its object. A name that no tab bears changes nothing and raises
    // no error.
    static void Choose(CraftWindowView& window, std::string_view kinds)
    {
        for (const Ref<CraftFilter>& tab : window.frameBlueprintList->filters)
            if (tab.Object().Name() == kinds)
                tab->toggleSelected->SetOn(true);
        Frame();
    }
    // Searches only the list as it stands, so the recipe's tab has to be chosen first; otherwise
    // this throws.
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
    // Orders a recipe once, or as often as the player has material for.
    static void Order(CraftWindowView& window, std::string_view kinds, int recipe, bool isAll = false)
    {
        Choose(window, kinds), Choose(window, recipe);
        if (isAll)
            Click(window.frameBlueprintCraft->btnMaxCount);
        Click(window.frameBlueprintCraft->btnCraft);
    }
    static bool IsUsable(const Ref<ui::SimpleButton>& button) { return button->Interactable(); }
    // "2/3 take, 0/2 cancel, free, locked"
    static std::string Places(CraftWindowView& window)
    {
        std::vector<std::string> texts;
        // Locked is asked first and empty second, so the count is read only where there is an
        // order. An order with finished pieces can be taken, one without can be cancelled.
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
    // The axe is made at once, so there is no number to choose, no queue and no total time.
    EXPECT_FALSE(craft.panelCraftCount->ActiveSelf() || window.frameCraftQueue.Object().ActiveSelf() || craft.panelTotalTime->ActiveSelf());
    Told();
    Click(craft.btnCraft);
    EXPECT_TRUE(Mine().HasItem(Axe));
    // The axe costs four of each: no branch is left, and three of the seven stones are.
    EXPECT_EQ(player::CountAtHand(Branch), 0);
    EXPECT_EQ(player::CountAtHand(Stone), 3);
    EXPECT_EQ(crafted, "30010x1 ");
    std::string told = Told();
    EXPECT_NE(told.find(R"("count":"1","bench_type":"Backpack","queue_size":"0")"), std::string::npos) << told;
    EXPECT_FALSE(IsUsable(craft.btnCraft));
    // The button counts as unusable but still answers a click, with a message and without making
    // anything.
    Click(craft.btnCraft);
    EXPECT_TRUE(IsTold("notify.ui.need_resources"));
    EXPECT_EQ(crafted, "30010x1 ");
    // One stone on top of the three left makes four again. Nothing here calls Refresh, so the
    // panel has to notice the change by itself.
    Mine().InstantiateItem(Asset(Branch), 4, 1, true), Mine().InstantiateItem(Asset(Stone), 1, 1, true);
    EXPECT_TRUE(IsUsable(craft.btnCraft)) << "he gathers on by himself meanwhile";

    Choose(window, "weapons");                                   // what a bow still needs
    Choose(window, 103220);
    EXPECT_EQ(craft._ingredientList[0]->labelAllCount->Text(), "16");
    Click(craft.btnCraft);
    EXPECT_TRUE(IsTold("notify.ui.need_level", 5));
}

// Also when the last cell has filled under the open window.
TEST_F(CraftWindow, AFullBagRefusesAndTakesNothing)
{
    Mine().Equipment().InstantiateItem(int(player::EquipmentSlot::Weapon), Asset(Cudgel));
    // Eight of each, because a craft takes four: neither stack would run out and so free a cell
    // for the axe.
    Put(Pockets(), 0, Branch, 8), Put(Pockets(), 1, Stone, 8);
    CraftWindowView& window = Open();
    for (int cell = 2; cell < Pockets().Size(); cell++)
        Put(Pockets(), cell, Log, 20);
    const std::string before = Held(Pockets());
    Click(window.frameBlueprintCraft->btnCraft);
    EXPECT_TRUE(IsTold("notify.ui.no_space"));
    // What quests heard is appended to the bag's text, so this also fails if anything was reported
    // as made.
    EXPECT_EQ(Held(Pockets()) + crafted, before);
    Pockets().DestroyItem(5);
    Click(window.frameBlueprintCraft->btnCraft);
    // The first 18 characters cover the two materials, four left of each, and the beginning of the
    // logs in the third cell.
    EXPECT_EQ(Held(Pockets()).substr(0, 18), "20010x4 20020x4 20");
    EXPECT_EQ(crafted, "30010x1 ");
}

TEST_F(CraftWindow, ATabWithoutRecipesIsLocked)
{
    Reach(60);
    auto& furnace = Bench(Furnace);
    CraftWindowView& window = Open(furnace);
    std::string open;
    // Collects the names of the tabs that can be chosen, with a star behind the selected one.
    for (const Ref<CraftFilter>& tab : window.frameBlueprintList->filters)
        open += tab->GetInteractable() ? tab.Object().Name() + (tab->IsSelected() ? "* " : " ") : "";
    EXPECT_EQ(open, "resources* ");
    Tap(Part<Rect>(window.frameBlueprintList->filters[0].Object())->OnCanvas().Middle());
    EXPECT_TRUE(IsTold("notify.ui.craft.none_here"));
    ASSERT_TRUE(window.GetSelectedBlueprint());
    EXPECT_EQ(window.GetSelectedBlueprint()->GetCraftPlace(), CraftPlaceTypes::Furnace);
    EXPECT_EQ(window.labelCraftPlaceName->Text(), ui::Localization::Get("building.furnace.name"));
    constexpr int AlloyBar = 102180;
    Choose(window, AlloyBar);
    EXPECT_EQ(window.frameBlueprintCraft->labelTotalTime->Text(), "1 min");
}

TEST_F(CraftWindow, ItOpensOnItsFirstRecipe)
{
    Reach(20);
    Put(Pockets(), 0, Axe), Put(Pockets(), 1, Fibre, 20);
    CraftWindowView& window = Open();
    EXPECT_EQ(window.GetSelectedBlueprint(), &Recipe(AxeRecipe));
    Choose(window, "food");
    EXPECT_EQ(window.GetSelectedBlueprint()->GetLevel(), 1);
    Click(window.frameBlueprintCraft->btnCraft);
    // Closing the window forgets both the tab and the recipe, unlike in the next case, where
    // another window merely covers it.
    WindowsManager::Back();
    EXPECT_EQ(Open().GetSelectedBlueprint(), &Recipe(AxeRecipe)) << "whatever he has made, or has";
}

TEST_F(CraftWindow, WhatIsChosenStaysChosenUnderAnotherWindow)
{
    Reach(20);
    CraftWindowView& window = Open(Bench(WoodBench));
    Choose(window, "weapons"), Choose(window, ArrowRecipe);
    WindowsManager::Open<SkillWindowController>();
    Frame();
    WindowsManager::Back();
    Frame();
    EXPECT_EQ(window.GetSelectedBlueprint(), &Recipe(ArrowRecipe));
}

TEST_F(CraftWindow, ABenchWhoseRecipesAreStillToComeShowsThem)
{
    // News of 60 levels is given without raising the player's own level, so the bench has to
    // select one of its recipes even if he can't make it yet.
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
    // Puts the look of a recipe's cell into words: full opacity is bright, and each further word
    // stands for a sign that is on.
    auto seen = [&](int recipe) {
        CraftItem& item = *CellOf(window, recipe)->Get<CraftItem>();
        return std::string(item.canvasGroup->Opacity() == 1 ? "bright" : "pale") + (item.panelNeedLevel->ActiveSelf() ? " level" : "") + (item.imageNeedMachine->ActiveSelf() ? " bench" : "") +
               (item.imageNotifyNew->ActiveSelf() ? " new" : "") + (item.IsSelected() ? " chosen" : "");
    };
    EXPECT_EQ(seen(AxeRecipe) + ", " + seen(103060), "bright chosen, bright new");
    EXPECT_EQ(seen(103020), "pale level");                       // of bone
    EXPECT_TRUE(window.frameBlueprintList->filters[0]->mark.Object().ActiveSelf());
    Choose(window, 103060);
    EXPECT_EQ(seen(AxeRecipe) + ", " + seen(103060), "bright, bright chosen");
    // The recipe just chosen was the last new one under this tab, so the tab's mark goes out with
    // it.
    EXPECT_FALSE(window.frameBlueprintList->filters[0]->mark.Object().ActiveSelf());
    // The level sign goes away at level 6, and the missing bench shows in its place.
    Reach(6);
    EXPECT_EQ(seen(103020), "pale bench new") << "as soon as he has reached it";
    Choose(window, "weapons"), Choose(window, "tools");
    EXPECT_EQ(seen(103020), "pale bench new") << "until it is tapped";
}

TEST_F(CraftWindow, AtHomeTheBoxesCount)
{
    Reach(5);
    auto& chest = Chest(4);
    auto& bench = Bench(WoodBench);
    Put(Pockets(), 0, Log, 3), Put(chest, 0, Log, 4);
    // Asks three times for one more and returns the number reached, followed by which of the two
    // buttons still work.
    auto counts = [&] {
        CraftWindowView& window = Open(bench);
        Choose(window, "resources");
        BlueprintCraftPanel& craft = *window.frameBlueprintCraft;
        Click(craft.btnIncreaseCount), Click(craft.btnIncreaseCount), Click(craft.btnIncreaseCount);
        return craft.labelItemCraftCount->Text() + (IsUsable(craft.btnIncreaseCount) ? " more" : "") + (IsUsable(craft.btnDecreaseCount) ? " less" : "");
    };
    // With no stage manager he isn't at home, and only the three logs in his pockets count: at two
    // logs a plank, that is one.
    core::Game().SelfRegisterStageManager(nullptr);
    EXPECT_EQ(counts(), "1");
    WindowsManager::Back();
    core::Game().SelfRegisterStageManager(place->Get<world::StageManager>());
    // The chest's four logs now count as well: seven make three planks, so the number climbs from
    // 1 to 3 and the third click is lost.
    EXPECT_EQ(counts(), "3 less");
    Click(Open(bench).frameBlueprintCraft->btnCraft);
    // Three planks took six logs, the three from the pockets and three from the chest, which
    // leaves one there.
    EXPECT_EQ(Held(Pockets()) + "- " + Held(chest), "- 20040x1 ");
}

TEST_F(CraftWindow, AsManyAsPossibleIsOfferedOfWhatStacks)
{
    Reach(5);
    CraftWindowView& window = Open(Bench(WoodBench));
    BlueprintCraftPanel& craft = *window.frameBlueprintCraft;
    Choose(window, "resources");
    EXPECT_TRUE(IsUsable(craft.btnMaxCount) && !IsUsable(craft.btnIncreaseCount));
    Put(Pockets(), 0, Log, 6);
    craft.Refresh();
    EXPECT_EQ(craft.labelItemCraftCount->Text(), "1");
    Click(craft.btnMaxCount);
    EXPECT_EQ(craft.labelItemCraftCount->Text(), "3");
    // The number chosen before is cut down at the next Refresh to what four logs allow.
    Pockets()[0]->SetAmount(4);
    craft.Refresh();
    EXPECT_EQ(craft.labelItemCraftCount->Text(), "2");
    // An axe doesn't stack, so no greatest number is offered.
    craft.Set(&Recipe(AxeRecipe));
    EXPECT_FALSE(IsUsable(craft.btnMaxCount));
}

TEST_F(CraftWindow, ABenchWorksThroughItsOrders)
{
    Reach(5);
    auto& bench = Bench(WoodBench, 3);
    Put(Pockets(), 0, Log, 6), Put(Pockets(), 1, Branch, 6), Put(Pockets(), 2, Stone, 4);
    CraftWindowView* window = &Open(bench);
    Order(*window, "resources", PlankRecipe, true), Order(*window, "weapons", ArrowRecipe);
    EXPECT_EQ(Places(*window), "0/3 cancel, 0/12 cancel, free, locked, locked");
    // A plank takes five seconds: after seven, one is done and the second is 2 / 5 = 0.4 on its
    // way.
    Pass(7);
    EXPECT_EQ(Places(*window), "1/3 take, 0/12 cancel, free, locked, locked");
    EXPECT_NEAR(window->frameCraftQueue->_queueItems[0]->imageFillProgress->Fill(), 0.4f, 0.02f);
    for (int arrows : {10, 12})                                  // ten, when they were ordered before the recipe made a dozen
    {
        // Time goes by crafts, not by pieces: ten arrows count as one whole craft just as twelve
        // do, so the texts are alike. The loop ends with twelve, the amount the next checks
        // expect.
        bench.Queue()->GetQueue()[1]->ItemsAmount = arrows;
        window->frameCraftQueue->Refresh();
        Frame();
        EXPECT_EQ(window->frameCraftQueue->labelCurrentTime->Text() + " " + window->frameCraftQueue->labelAllTime->Text(), "00:00:07 00:00:27") << arrows;
    }
    // Taking the finished plank leaves the order in its place with the two still to be made.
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
    // The orders outlive the bench object: a new bench of the same kind shows them, with these 30
    // seconds worked off. A finished order drops the slash and shows its count alone.
    Pass(30);
    window = &Open(Bench(WoodBench, 3));
    EXPECT_EQ(Places(*window), "2 take, free, free, locked, locked");
    Click(window->frameCraftQueue->_queueItems[0]->btnTake);
    EXPECT_EQ(crafted, "20050x1 20050x2 ");
    EXPECT_EQ(player::CountAtHand(Plank), 3);
}

TEST_F(CraftWindow, WhatACancelledOrderTookComesBackOrItStays)
{
    CraftWindowView& window = Open(Bench(WoodBench, 3));
    // The order is placed directly, past the button, so it needs no logs in the pockets.
    window.frameCraftQueue->CreateBlueprint(Recipe(PlankRecipe), 2);
    // Stones go in until no cell would take another, which leaves no room for the logs that a
    // cancelled order gives back.
    while (Mine().GetFreeCell(*Items().Items().at(Stone), false).Container)
        Mine().InstantiateItem(*Items().Items().at(Stone), 30, 1, true);
    auto cancel = [&] {
        Click(window.frameCraftQueue->_queueItems[0]->btnCancel);
        Click(WindowsManager::GetCurrentWindow()->GetView().Get<SimpleDoublePopupView>()->btnYes);
    };
    cancel();
    EXPECT_TRUE(IsTold("notify.ui.no_space"));
    EXPECT_EQ(Places(window), "0/2 cancel, free, free, locked, locked");
    Pockets().DestroyItem(0);
    cancel();
    // Two planks at two logs each give back four.
    EXPECT_EQ(Pockets()[0]->Amount(), 4);
    EXPECT_EQ(Places(window), "free, free, free, locked, locked");
}

// Orders move up only when one is taken or cancelled: a touch on "Take" must not cancel another one, and the next touch takes the next one.
TEST_F(CraftWindow, OrdersMoveUpOnlyWhenOneIsTaken)
{
    Reach(5);
    Put(Pockets(), 0, Log, 2), Put(Pockets(), 1, Branch, 6), Put(Pockets(), 2, Stone, 4);
    auto& bench = Bench(WoodBench, 3);
    CraftWindowView& window = Open(bench);
    Order(window, "resources", PlankRecipe), Order(window, "weapons", ArrowRecipe);
    Pass(7);
    EXPECT_EQ(Places(window), "1 take, 0/12 cancel, free, locked, locked");
    WindowsManager::Back();
    EXPECT_EQ(Places(Open(bench)), "1 take, 0/12 cancel, free, locked, locked") << "what is ready comes first";
    Click(window.frameCraftQueue->_queueItems[0]->btnTake);
    EXPECT_EQ(Places(window), "0/12 cancel, free, free, locked, locked");
}
TEST_F(CraftWindow, OrdersKeepTheirPlacesFromVisitToVisit)
{
    Reach(5);
    Put(Pockets(), 0, Log, 6), Put(Pockets(), 1, Branch, 6), Put(Pockets(), 2, Stone, 4);
    auto& bench = Bench(WoodBench, 3);
    CraftWindowView& window = Open(bench);
    // Two orders for the same recipe stay apart: one plank from two logs, then two planks from the
    // remaining four.
    Order(window, "resources", PlankRecipe), Order(window, "resources", PlankRecipe, true), Order(window, "weapons", ArrowRecipe);
    EXPECT_EQ(Places(window), "0/1 cancel, 0/2 cancel, 0/12 cancel, locked, locked");
    WindowsManager::Back();
    // After twelve seconds the first order is done, at five, and so is one plank of the second, at
    // ten.
    Pass(12);
    EXPECT_EQ(Places(Open(bench)), "1 take, 1/2 take, 0/12 cancel, locked, locked");
    Click(window.frameCraftQueue->_queueItems[0]->btnTake);
    WindowsManager::Back();
    EXPECT_EQ(Places(Open(bench)), "1/2 take, 0/12 cancel, free, locked, locked");
}

TEST_F(CraftWindow, ABenchWorksOnWhenNobodyAnswers)
{
    Reach(5);
    auto& bench = Bench(WoodBench, 2);
    Put(Pockets(), 0, Log, 6);
    CraftWindowView& window = Open(bench);
    Order(window, "resources", PlankRecipe, true);
    Click(window.frameCraftQueue->_queueItems[0]->btnCancel);
    // The first step back closes the question and the second the window, with neither yes nor no.
    // The bench had paused for the answer and has to go on all the same.
    WindowsManager::Back(), WindowsManager::Back();              // the player has fallen
    Pass(7);
    EXPECT_EQ(Places(Open(bench)), "1/3 take, free, locked, locked, locked");
}

TEST_F(CraftWindow, AFullQueueSaysSo)
{
    Reach(5);
    Pass(20);                                                    // what the new levels bring has been told
    // Twenty stacks of 30 are 600 logs, enough for 300 planks, so the two places set the limit and
    // not the wood.
    for (int cell = 0; cell < 20; cell++)
        Put(cell < 10 ? Chest(10) : Pockets(), cell % 10, Log, 30);
    CraftWindowView& window = Open(Bench(WoodBench, 2));
    BlueprintCraftPanel& craft = *window.frameBlueprintCraft;
    Choose(window, "resources");
    Told();
    Click(craft.btnMaxCount), Click(craft.btnCraft);
    int stack = Asset(Plank).GetStackSize();
    // A single order is spread over both places, a full stack in each, while the report names the
    // sum of the two.
    EXPECT_EQ(Places(window), Format("0/{0} cancel, 0/{0} cancel, locked, locked, locked", stack));
    EXPECT_NE(Told().find(Format(R"("count":"{0}")", stack * 2)), std::string::npos);
    Click(craft.btnCraft);
    EXPECT_TRUE(IsTold("notify.ui.need_free_craft_queue_cell"));
    EXPECT_NE(Told().find(R"(craft_unlock_click{"placement":"craft"})"), std::string::npos);
}

TEST_F(CraftWindow, AnOrderShowsHowGoodTheThingWillBe)
{
    auto& bench = Bench(WeaponBench, 2);
    const auto better = std::ranges::find_if(Items().BlueprintItems(), [](const auto& each) { return each.second->GetTarget().GetRarity() == core::ItemRarity::Rare; });
    // Both orders go straight into the queue, without level or material, since only their look
    // matters here.
    bench.Queue()->Add(*better->second, 1), bench.Queue()->Add(Recipe(ArrowRecipe), 1);
    const std::vector<Ref<BlueprintQueueItem>>& orders = Open(bench).frameCraftQueue->_queueItems;
    EXPECT_TRUE(orders[0]->quality.Object().ActiveSelf());
    EXPECT_FALSE(orders[1]->quality.Object().ActiveSelf());
}

// It must be possible to make a thing whose pieces don't fit into one cell.
TEST_F(CraftWindow, AnOrderIsOneCraftAtLeast)
{
    struct Many : CraftBlueprintAsset
    {
        using CraftBlueprintAsset::CraftBlueprintAsset;
        int GetAmount() const override { return 1000; }
    };
    Many recipe(dynamic_cast<const config::CraftBlueprintModel&>(*Recipe(PlankRecipe).GetModel()), Asset(Plank));
    CraftWindowView& window = Open(Bench(WoodBench, 2));
    // Each place takes one craft, however many pieces that gives. Of the three wanted, two find a
    // place, and the returned number says so.
    EXPECT_EQ(window.frameCraftQueue->CreateBlueprint(recipe, 3), 2);
    EXPECT_EQ(Places(window).substr(0, 28), "0/1000 cancel, 0/1000 cancel");
    // The recipe is a local of this case and the orders were made from it, so window and bench are
    // taken down before it goes out of scope.
    WindowsManager::Unload();
    DestroyNow(*FindAll<things::BenchInteractionController>().front().Object().Parent()->Children().front());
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
    ui::Phones phones;
    phones.ForEach([&](const std::string& where) {
        for (bool isAtBench : {false, true})
        {
            CraftWindowView& window = Open(isAtBench ? Ref<things::BenchInteractionController>(bench) : nullptr);
            Pass(0.6);
            ui::ExpectThumbsMeetAll(window.Object(), where);
            auto look = [&](const std::string& at) { phones.ExpectRoom(window.Object(), at + " " + where); };
            for (const auto& [id, recipe] : Items().BlueprintItems())
            {
                // Recipes are set directly, past tabs and list, so that even those which this
                // place can't make are measured.
                window.frameBlueprintCraft->Set(recipe);
                look(recipe->GetElementName());
            }
            CraftScrollAdapter& list = *window.frameBlueprintList->scroll;
            for (const Ref<CraftFilter>& tab : window.frameBlueprintList->filters)
                for (tab->toggleSelected->SetOn(true); look(tab.Object().Name()), list.Offset() < list.Range().y; list.ScrollBy(400)) {}
            WindowsManager::Back();
        }
    });
}

}
