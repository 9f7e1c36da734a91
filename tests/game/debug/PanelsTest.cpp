/*
 * Works the testers' debug window the way a tester would, by moving sliders, typing and clicking,
 * and then looks at the player, timers, offers or rules behind it. The Panels fixture loads only
 * the window's content: Open joins a page to its configurator, which supplies the rows, and Close
 * undoes that before the page is opened again. Many actions make the rows anew, so tests fetch a
 * row by its place each time instead of keeping it. TestersWindow launches the whole game and
 * opens the window through WindowsManager, to see what lasts after it is closed.
 */
#include "engine/picture/Camera.h"
#include "game/actors/body/CameraFollowController.h"
#include "game/actors/ghosts/PvpManager.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/debug/DebugPopupSpawner.h"
#include "game/debug/DebugWindowController.h"
#include "game/debug/cells/DebugCells.h"
#include "game/debug/cells/SliderDebugCell.h"
#include "game/debug/cells/TimerDebugCell.h"
#include "game/debug/panels/CommonPanel.h"
#include "game/debug/panels/GameObjectsPanel.h"
#include "game/debug/panels/PerquisitePanel.h"
#include "game/debug/panels/PlayerPanel.h"
#include "game/debug/panels/PvpPanel.h"
#include "game/debug/panels/ResourcePanel.h"
#include "game/debug/panels/StorePanel.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/perks/PerquisiteContainer.h"
#include "game/save/PP.h"
#include "game/shop/Offers.h"
#include "tests/game/GameTest.h"
#include "tests/game/player/Life.h"

namespace debug {

using core::DebugSettings;
using player::ContainerModel;

// The window's pages and rows as its content has them, and a player to change. A row is named by its place.
class Panels : public player::Life
{
protected:
    SceneObject* window = nullptr;
    // The pages get bare pointers to these, so they are kept until the fixture itself goes, even
    // when a page is opened more than once.
    std::vector<std::unique_ptr<BasePanelConfigurator>> configurators;

    void SetUp() override
    {
        hasInterface = hasPurse = true;
        Canvas::SetScreen(1280, 720);
        Life::SetUp();
        core::Dependency::Bind<actors::PvpManager>("people on the way");
        window = LoadObjects("/windows/debug");
    }
    void TearDown() override
    {
        // The window goes first, while the player and the timers its rows refer to are still
        // there.
        DestroyNow(*window);
        config::RemoteConfig::SetInstance(nullptr);
        // These settings are shared by the whole program, and a test here switches one of them on.
        DebugSettings::Current() = {};
        Life::TearDown();
    }

    const BaseDebugPanel::CellTemplates& Templates() { return window->Get<DebugWindowView>()->cellTemplates; }
    template<class Configurator, class View> View& Open()
    {
        View& page = *window->GetInChildren<View>(true);
        page.Open(configurators.emplace_back(std::make_unique<Configurator>()).get(), Templates());
        page.Show();
        page.Subscribe();
        return page;
    }
    // Takes the three steps of Open back in reverse order.
    static void Close(BaseDebugPanel& page)
    {
        page.Unsubscribe();
        page.Hide();
        page.Release();
    }
    // A wrong place or a wrong kind of row throws, and so fails the test, instead of handing out
    // something else.
    template<class Cell> static Cell& Row(BaseDebugPanel& page, size_t number) { return dynamic_cast<Cell&>(*Rows(page).at(number)); }
    static std::vector<Ref<BaseDebug>> Rows(BaseDebugPanel& page) { return page.Object().GetAllInChildren<BaseDebug>(); }
    static std::string Names(BaseDebugPanel& page)
    {
        std::string names;
        for (const Ref<BaseDebug>& row : Rows(page))
            names += row->labelName->Text() + "|";
        return names;
    }
    static void Click(const Ref<ui::SimpleButton>& button) { button->GetButton().Click(); }
    // Empties the field key by key, so the row hears the same changes as from a person. The loop
    // relies on Back taking a character away each time.
    static void Type(BaseDebug& row, const std::string& text)
    {
        InputField& field = *row.Object().GetInChildren<InputField>();
        field.Focus();
        while (!field.Text().empty())
            TypeKey(TypedKey::Back);
        TypeText(text);
        EndTyping();
    }
    // Shows one row by itself.
    template<class Cell, class Config> Cell& Show(Config config)
    {
        // A row is copied from the template whose CellTypes equals that of the config. There has
        // to be one, as the result is used without a check.
        auto model = std::ranges::find(Templates(), config.CellType, [](const Ref<BaseDebug>& cell) { return cell->CellTypes; });
        Cell& cell = dynamic_cast<Cell&>(*Copy(*model, window));
        cell.Show(std::make_shared<Config>(std::move(config)));
        cell.Subscribe({});
        return cell;
    }
};

// ---------------------------------------------------------------- rows

TEST_F(Panels, SlidersCountInWholeStepsAndApplyOnlyWhenTold)
{
    std::vector<float> told;
    // The slider counts in steps of 1 / 100: the range 0 to 1 becomes 0 to 100, and 0.37 stands at
    // 37. On the way back 50 is told as 0.5.
    auto& share = Show<SliderDebugCellFloat>(SliderDebugConfig("share", CellTypes::SliderFloat, 0.f, 1.f, 0.37f, 100, {window, [&](float value) { told.push_back(value); }}));
    EXPECT_TRUE(share.slider->Least() == 0 && share.slider->Most() == 100 && share.slider->Value() == 37);
    share.slider->SetValue(50);
    EXPECT_TRUE(told.empty());
    Click(share.btnSet);
    EXPECT_EQ(told, std::vector{0.5f});

    std::vector<int> numbers;
    Handler<int> keep{window, [&](int value) { numbers.push_back(value); }};
    auto& level = Show<SliderDebugCellInt>(SliderDebugConfig("level", CellTypes::SliderInt, 1, 30, 4, 1, keep));
    EXPECT_EQ(level.labelMin->Text() + " " + level.labelCurrent->Text() + " " + level.labelMax->Text(), "1 4 30");
    // Least and most only move the slider, and the set button tells the value. So five clicks tell
    // three numbers: 4, 1 and 30.
    for (const Ref<ui::SimpleButton>& button : {level.btnSet, level.btnMin, level.btnSet, level.btnMax, level.btnSet})
        Click(button);
    auto& nothing = Show<SliderDebugCellInt>(SliderDebugConfig("nothing", CellTypes::SliderInt, 0, 30, 4, 0, keep));
    // With a multiplier of 0 the range is given by hand, so that the slider can stand at 3. What
    // is told is still 0, the last of the numbers below.
    nothing.slider->SetRange(0, 5);
    nothing.slider->SetValue(3);
    Click(nothing.btnSet);
    EXPECT_EQ(numbers, (std::vector{4, 1, 30, 0}));
}
TEST_F(Panels, OnlyTouchedListsAndFieldsAreToldOf)
{
    std::string told;
    auto& list = Show<DropdownButtonDebugCell>(DropdownButtonDebugConfig("list", {"a", "b", "c"}, 2, {window, [&](int index) { told += ToText(index); }}));
    EXPECT_EQ(list._dropdown->Value(), 2);
    Click(list.btnSet);
    list._dropdown->SetValue(1);
    Click(list.btnSet);
    auto& field = Show<ValueButtonDebugCell>(ValueButtonDebugConfig("field", "7", {window, [&](const std::string& text) { told += "<" + text + ">"; }}));
    Click(field.btnSet);
    Type(field, "12");
    Click(field.btnSet);
    Show<CheckboxDebugCell>(CheckboxDebugConfig("switch", true, {window, [&](bool value) { told += ToText(value); }})).checkbox->SetOn(false);
    // A list nobody touched tells 0 though it shows 2, and an untouched field tells an empty text
    // though it shows 7. The checkbox needs no button and tells at once.
    EXPECT_EQ(told, "01<><12>False");
}
TEST_F(Panels, ATimerThatHasJustRunOutKeepsItsLength)
{
    core::ITimerManager& timers = Timers();
    int started = 0;
    bool makes = false;
    auto& row = Show<TimerDebugCell>(TimerDebugConfig("timer", 1, 3600, "test", {window, [&] {
        started++;
        // While "makes" is false the handler is called but leaves no timer behind, and the row has
        // to cope with finding none.
        if (makes)
            timers.GetOrCreateTimer("test")->Setup({.force = true, .local = true, .loopSpan = TimeSpan::FromHours(1)});
    }}));
    EXPECT_EQ(row.slider->Value(), 3600);
    EXPECT_EQ(row.labelUpdateTime->Text(), "00:00:00:00");
    Click(row.btnRun);
    EXPECT_TRUE(started == 1 && !timers.HasTimer("test")) << "nobody has made one";
    makes = true;
    Click(row.btnRun);
    EXPECT_EQ(timers.GetTimer("test")->LoopRest(), TimeSpan::FromHours(1));

    timers.GetTimer("test")->Setup({.startTime = DeviceTime(), .force = true, .loops = -1, .local = true, .loopSpan = TimeSpan::FromMinutes(10)});
    timers.GetTimer("test")->Pause(true);
    // The clock jumps by exactly one loop while the timer is paused, so Run is then pressed on a
    // timer whose time has just run out.
    SetDeviceTime(DeviceTime() + TimeSpan::FromMinutes(10));
    timers.GetTimer("test")->Pause(false);
    Click(row.btnRun);
    // The timer's own ten minutes count, not the hour of the one before it. As the timer exists,
    // the handler is not asked for one, and "started" stays at 2.
    EXPECT_EQ(timers.GetTimer("test")->LoopRest(), TimeSpan::FromMinutes(10));
    EXPECT_EQ(started, 2);
    Pass(61, 1);
    Click(row.btnBreak);
    EXPECT_FALSE(timers.HasTimer("test"));
    row.Unsubscribe();
}

// ---------------------------------------------------------------- pages

TEST_F(Panels, ThePlayersPageShowsWhatItHasSet)
{
    Player().HungerAttribute().SetCurrentValue(0.37f);
    Player().HealthAttribute().SetCurrentValue(50);
    auto& page = Open<PlayerPanelConfigurator, PlayerPanelView>();
    // Two rows bear the same name, which is one reason to find rows by place.
    EXPECT_EQ(Names(page), "Здоровье|Голод|Жажда|Энергия|Опыт|Опыт|Уровень|");
    EXPECT_EQ(Row<SliderDebugCellFloat>(page, 1).slider->Value(), 37);
    // A Ref turns false once its object is destroyed. Setting a value makes the rows anew, and
    // this one is gone after the next frame.
    Ref<BaseDebug> former = Rows(page)[0];
    Click(Row<SliderDebugCellInt>(page, 0).btnMin);
    Click(Row<SliderDebugCellInt>(page, 0).btnSet);
    // The slider's least is 1, so this button cannot bring health down to zero.
    EXPECT_EQ(Player().HealthAttribute().CurrentValue(), 1);
    EXPECT_EQ(Rows(page).size(), 7u) << "those that were there before are off at once";
    EXPECT_EQ(Row<SliderDebugCellInt>(page, 0).slider->Value(), 1);
    RunFrame(0.02f);
    EXPECT_FALSE(former);

    int before = Player().ExperienceAttribute().CurrentValue();
    // An empty text and a word add nothing, while spaces and a plus sign around a number do no
    // harm: only the 7 counts.
    for (const char* text : {"", "much", " +7 "})
    {
        Type(*Rows(page)[4], text);
        Click(Rows(page)[4]->btnSet);
    }
    EXPECT_EQ(Player().ExperienceAttribute().CurrentValue(), before + 7);
}

TEST_F(Panels, TheTrolleysPageMovesTheStartOfItsTimerAlone)
{
    SetDeviceTime(DateTime::Of(2031, 4, 5, 10));
    DebugSettings::Current().IsLocalTimeEnabled = true;
    auto& page = Open<GameObjectsPanelConfigurator, GameObjectsPanelView>();
    EXPECT_EQ(Rows(page).size(), 1u);
    // The page finds the trolley's timer by this name, so the container below must be added under
    // the same uuid.
    const std::string uuid = "53a80c96-0db6-4eff-acc3-6cebbc4f9bf8", name = Format(save::PP::REFILLABLE_LOOT_TIMER, uuid);
    auto& trolley = Player().Inventory().PermanentRepository().AddContainer<ContainerModel>(Guid::Parse(uuid), 10, player::ContainerType::Refillable);
    // Rows are made when the page opens, so a change from outside shows only after reopening. The
    // view is the same object each time, and "page" stays good.
    auto again = [&] {
        Close(page);
        Open<GameObjectsPanelConfigurator, GameObjectsPanelView>();
    };
    again();
    EXPECT_EQ(Rows(page).size(), 3u) << "how to begin";

    Ref<core::ITimer> timer = Timers().GetOrCreateTimer(name);
    int generations = 0;
    timer->Subscribe({}, {window, [&](int loops) { generations += loops; }}, {});
    timer->Setup({.startTime = DeviceTime() - TimeSpan::FromMinutes(34.5), .force = true, .loops = -1, .loopSpan = TimeSpan::FromHours(1)});
    again();
    // 34.5 of 60 minutes have gone and 25.5 are left, which the slider shows as 25 whole minutes.
    EXPECT_EQ(Row<SliderDebugCellInt>(page, 0).slider->Value(), 25);
    Row<SliderDebugCellInt>(page, 0).slider->SetValue(10);
    Click(Row<SliderDebugCellInt>(page, 0).btnSet);
    // Only the start moves, to 50 minutes ago. The loop is still an hour long, so the progress
    // below, which is the share left, is 10 / 60.
    EXPECT_EQ(timer->LoopRest(), TimeSpan::FromMinutes(10));
    EXPECT_EQ(timer->Progress(), 10 / 60.f);
    EXPECT_EQ(Row<SliderDebugCellInt>(page, 0).slider->Value(), 10);
    Row<SliderDebugCellInt>(page, 1).slider->SetValue(5);
    Click(Row<SliderDebugCellInt>(page, 1).btnSet);
    // The second slider runs loops at once: the value 5 reaches the loops handler as five.
    EXPECT_EQ(generations, 5);
    // A hundred pieces in one slot make the trolley overfull, and the page begins with that
    // notice. With one piece left the usual rows return.
    trolley.InstantiateItem(0, *Items().Items().at(20020), 100);
    again();
    EXPECT_EQ(Names(page).find("Вагонетка переполнена"), 0u) << "its timer rests or not";
    trolley[0]->SetAmount(1);
    again();
    Click(Row<ButtonDebugCell>(page, 2).button);
    EXPECT_TRUE(!Timers().HasTimer(name) && Rows(page).size() == 3);
}

TEST_F(Panels, EachThingLiesBehindOneTabAndCellsAreUsedAgain)
{
    auto& page = Open<ResourcePanelConfigurator, ResourcePanelView>();
    const std::vector<Ref<windows::CraftFilter>>& tabs = page.filtersView->filters;
    // The page opens on the second tab, not on the first.
    EXPECT_TRUE(tabs[1]->IsSelected() && !tabs[0]->IsSelected());
    std::map<int, int> seen;
    std::vector<size_t> counts;
    for (const Ref<windows::CraftFilter>& tab : tabs)
    {
        tab->toggleSelected->SetOn(true);
        counts.push_back(Rows(page).size());
        // Counts how often an item turns up over all tabs together.
        for (const Ref<BaseDebug>& row : Rows(page))
            seen[dynamic_cast<ItemDebugCell&>(*row).Config()->Item.GetId()]++;
    }
    for (const auto& [id, item] : Items().Items())
    {
        bool isHidden = std::ranges::count(std::array{0, 1, 10001, 10115, 50008, 50021, 50030}, id);
        // The condition counts as 1 or 0, so an item has to be seen exactly once, or not at all if
        // it is in the list above or has no element type. An item never seen reads as 0.
        EXPECT_EQ(seen[id], !isHidden && item->GetModel()->baseType != config::ElementTypes::None) << id;
    }
    size_t made = page.itemsView.Object().Children().size();
    tabs[0]->toggleSelected->SetOn(true);
    EXPECT_EQ(Rows(page).size(), counts[0]);
    // Going back to the first tab creates no further cells: those made so far are enough and are
    // filled again.
    EXPECT_EQ(page.itemsView.Object().Children().size(), made);

    const player::ItemAsset& item = Row<ItemDebugCell>(page, 0).Config()->Item;
    ContainerModel& pockets = Player().Inventory().Pockets();
    // Items are compared by the address of their asset, and the entries in the pockets are
    // counted, not the amounts in them.
    auto carried = [&] { return std::ranges::count(pockets.GetItems(), &item, [](const player::ItemPtr& each) { return &each->ItemAsset(); }); };
    auto before = carried();
    Click(Rows(page)[0]->btnSet);
    EXPECT_EQ(carried(), before + 1);
}

TEST_F(Panels, APerkIsTakenWithItsNextRankOnOffer)
{
    auto& page = Open<PerquisitePanelConfigurator, PerquisitePanelView>();
    player::PerquisiteContainer& perks = Player().Perquisites();
    for (const char* text : {"", "5", "-2"})
    {
        if (*text)
            Type(*Rows(page)[0], text);
        Click(Rows(page)[0]->btnSet);
    }
    // The empty text gives nothing, then 5 - 2 = 3. The greatest value follows the current one.
    EXPECT_TRUE(perks.PerquisitePointsAttribute().CurrentValue() == 3 && perks.PerquisitePointsAttribute().MaxValue() == 3);
    Click(Row<ButtonDebugCell>(page, 1).button);
    EXPECT_EQ(perks.PerquisitePointsAttribute().CurrentValue(), 0);

    std::string first = Row<DropdownButtonDebugCell>(page, 2)._dropdown->Options()[0];
    // The list has not been touched, so the click takes its first option, the one remembered
    // above.
    Click(Rows(page)[2]->btnSet);
    ASSERT_EQ(perks.GetActivePerquisites().size(), 1u);
    std::vector<std::string> options = Row<DropdownButtonDebugCell>(page, 2)._dropdown->Options();
    EXPECT_EQ(std::ranges::count(options, first), 0);
    // The perk comes back at the head of the list with its next rank. The "<" after the 2 ends the
    // number, so a rank such as 20 would not match.
    EXPECT_NE(options[0].find(perks.GetActivePerquisites()[0]->CreateNextRankPerquisite()->GetModel().getLocalizedName() + " - 2<"), std::string::npos);
    Close(page);
}

TEST_F(Panels, TheChosenOfferStays)
{
    auto& page = Open<OfferPanelConfigurator, StorePanelView>();
    const std::vector<Ref<shop::BaseOffer>>& offers = The<shop::OfferManager>().OfferList();
    EXPECT_EQ(Rows(page)[1]->labelName->Text(), "Рекламный сундук активен");
    // Options stand in the order of OfferList, so the value 2 means offers[2] in the lines below.
    Row<DropdownDebugCell>(page, 5)._dropdown->SetValue(2);
    EXPECT_EQ(Row<DropdownDebugCell>(page, 5)._dropdown->Value(), 2);
    // Choosing an offer fits the timer row to it: its hours become the slider's greatest value in
    // seconds.
    EXPECT_EQ(Row<TimerDebugCell>(page, 6).slider->Most(), float(offers[2]->durationTimeHours * 3600));
    Click(Row<TimerDebugCell>(page, 6).btnRun);
    EXPECT_TRUE(offers[2]->IsActive());
    EXPECT_EQ(Rows(page)[7]->labelName->Text(), "Лимит покупок: " + ToText(offers[2]->limit));
    Close(page);
    Open<OfferPanelConfigurator, StorePanelView>();
    // Opening again made a new configurator, so the choice has to be kept outside the one that was
    // used first.
    EXPECT_EQ(Row<DropdownDebugCell>(page, 5)._dropdown->Value(), 2);
}

TEST_F(Panels, WhatIsWrittenChangesTheRulesOfThePeopleOnTheWay)
{
    auto& page = Open<PvpPanelConfigurator, PvpPanelView>();
    // The page writes into this very object, so what is typed can be read here without asking for
    // the rules again.
    std::shared_ptr<const config::PvpModel> rules = The<config::RemoteConfig>().Pvp.Get();
    auto turnTo = [&](int section) { Row<DropdownDebugCell>(page, 1)._dropdown->SetValue(section); };
    // Looks among the present rows on each call, since turning to another section replaces them.
    // The name must be there, as the result is used without a check.
    auto row = [&](const char* name) -> BaseDebug& {
        std::vector<Ref<BaseDebug>> rows = Rows(page);
        return **std::ranges::find(rows, name, [](const Ref<BaseDebug>& each) { return each->labelName->Text(); });
    };
    Type(row("MobCount"), "3");
    // A choice among named values is typed as its number: 4 stands for Top.
    Type(row("SpawnPoint"), "4");
    Type(row("StealChance"), "0.35");
    // Typing is enough here, no button has to be pressed.
    EXPECT_TRUE(rules->Locations[0].MobCount == 3 && rules->Locations[0].SpawnPoint == config::SpawnPoints::Top && rules->Locations[0].StealChance == 0.35);
    turnTo(1);
    Type(row("MinValue"), "12");
    row("MinValue").Object().GetInChildren<InputField>()->Focus();
    TypeText("x");
    // The letter leaves no readable number, and the last good value stays.
    EXPECT_EQ(rules->Ghosts[0].Level.MinValue, 12);
    Row<DropdownDebugCell>(page, 2)._dropdown->SetValue(1);
    Type(row("MinValue"), "34");
    // The second list picks the ghost. Both have a row called "MinValue", and only the chosen one
    // may change.
    EXPECT_TRUE(rules->Ghosts[0].Level.MinValue == 12 && rules->Ghosts[1].Level.MinValue == 34);
    turnTo(3);
    // The values of a plain list are named by their index, so "0" is the first heal value.
    Type(row("0"), "9");
    EXPECT_EQ(rules->Heals[0].HealValues[0], 9);
    Close(page);
    EXPECT_EQ(The<actors::PvpManager>().GetLocation(rules->Locations[0].StageId)->MobCount, 3) << "whoever comes now goes by them";
    Open<PvpPanelConfigurator, PvpPanelView>();
    turnTo(3);

    // New remote settings may come while the page is open. Then nothing may be written to the old ones.
    const_cast<config::PvpModel&>(*rules).Heals.clear();
    // The row is still on the page, but the entry it would write to is gone.
    Type(row("0"), "8");
    // Leaving the section and coming back has its rows made from the list as it is now, which is
    // empty.
    turnTo(2);
    turnTo(3);
    EXPECT_EQ(Rows(page).size(), 3u) << "an empty list has no rows";
    Close(page);
}

// ---------------------------------------------------------------- the window

class TestersWindow : public GameTest
{
protected:
    void TearDown() override
    {
        DebugSettings::Current() = {};
        GameTest::TearDown();
        // The spawner and the remote settings outlive a test unless they are dropped, and the test
        // of the spawner begins by expecting none.
        DebugPopupSpawner::SetInstance(nullptr);
        config::RemoteConfig::SetInstance(nullptr);
    }
    DebugWindowView& Open()
    {
        ui::WindowsManager::Open<DebugWindowController>();
        // Gives the window time to open before it is looked for on top.
        Pass(0.2f);
        return *Top<DebugWindowView>();
    }
};

TEST_F(TestersWindow, StaysOnItsPageAndGivesTheCameraBack)
{
    Launch();
    Enter();
    Ref<actors::CameraFollowController> camera = core::Game().CameraController;
    DebugWindowView& window = Open();
    // The slider's value is the index of the panel, here and in the test below.
    window.sliderDebugPanel->SetValue(2);
    auto& page = dynamic_cast<CommonPanelView&>(*window.Panels()[2]);
    EXPECT_TRUE(page.Object().IsActive());
    std::vector<Ref<BaseDebug>> rows = page.Object().GetAllInChildren<BaseDebug>();
    dynamic_cast<CheckboxDebugCell&>(*rows[2]).checkbox->SetOn(true);
    dynamic_cast<ButtonDebugCell&>(*rows[6]).button->GetButton().Click();
    // The free camera turns off only what makes the camera follow, not the camera itself, and the
    // page hides to leave the screen free for dragging.
    EXPECT_TRUE(!camera->IsEnabled() && camera->Camera()->IsEnabled() && !page.Object().IsActive());
    Vector3 before = camera.Object().Position();
    Pointer finger{.delta = {50, -25}};
    page.freeCamera->OnDrag(finger);
    // A drag of (50, -25) becomes a step of (-1, 0, -0.5) times cameraSpeed: a fiftieth of the
    // distance, with the height unchanged.
    EXPECT_NEAR(Distance(camera.Object().Position(), before - Vector3{1, 0, 0.5f} * page.freeCamera->cameraSpeed), 0, 1e-3);
    Pass(0.2f);
    EXPECT_NEAR(Distance(camera.Object().Position(), before - Vector3{1, 0, 0.5f} * page.freeCamera->cameraSpeed), 0, 1e-3) << "it follows nobody";

    ui::WindowsManager::Back();
    Pass(0.2f);
    EXPECT_TRUE(camera->IsEnabled() && camera->Camera()->IsEnabled());
    // The panel is the one left open before, with the slider not touched again.
    EXPECT_TRUE(Open().Panels()[2].Object().IsActive());
    // The window's view is used again rather than made anew, so "page" is still good and its
    // switch still on.
    EXPECT_TRUE(dynamic_cast<CheckboxDebugCell&>(*page.Object().GetAllInChildren<BaseDebug>()[2]).checkbox->IsOn());
    ui::WindowsManager::Back();
}

// The spawner is created when the testers' window opens for the first time, and lies over the game.
TEST_F(TestersWindow, ShowsTheSpawnerWhileAKindIsChosen)
{
    Launch();
    Enter();
    EXPECT_FALSE(Find<DebugPopupSpawner>());
    DebugWindowView& window = Open();
    DebugPopupSpawner& popup = *Find<DebugPopupSpawner>();
    EXPECT_FALSE(popup.spawner->IsOn());
    window.sliderDebugPanel->SetValue(6);
    // Fetched anew on each call, because the window is closed and opened in between.
    auto toggles = [&] { return window.Panels()[6].Object().GetAllInChildren<Toggle>(); };
    toggles()[0]->SetOn(true);
    EXPECT_EQ(popup.SelectedSpawnerType(), SpawnerTypes::Mobs);
    ui::WindowsManager::Back();
    Pass(0.2f);
    EXPECT_TRUE(popup.spawner->IsOn());
    Open();
    EXPECT_TRUE(toggles()[0]->IsOn());
    toggles()[0]->SetOn(false);
    ui::WindowsManager::Back();
    // With its only chosen kind taken back, the spawner is off as soon as the window closes,
    // without waiting for a frame.
    EXPECT_FALSE(popup.spawner->IsOn());
}

}
