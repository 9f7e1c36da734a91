/*
 * Measures the craft window at a bench: whether a longer list needs more cells, how long another
 * tab and a touch on + take, and whether a frame with a running order allocates memory. Home sets
 * up a player and a bench once, and the four measurements use them one after the other. Each opens
 * the window through the bench as an interaction does, and goes back at its end so that the next
 * one can open it anew. Progress comes last, since its order stays in the queue.
 */
#include "benches/Compare.h"
#include "engine/storage/Files.h"
#include "game/home/HomeStageManager.h"
#include "game/interaction/watchdogs/WatchdogClientComponent.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/numbers/ActorAttributes.h"
#include "game/things/BenchInteractionController.h"
#include "game/ui/languages/Localization.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/craft/CraftWindowController.h"
#include "tests/game/player/Living.h"
#include <filesystem>

using namespace player;
using windows::CraftWindowView;

namespace {
// Log is looked up among the items, Plank among the recipes.
constexpr int Rounds = 31, Log = 20040, Plank = 102050;

// A player at the wooden bench in his home.
struct Home : Living
{
    SceneObject* place = nullptr;
    Ref<things::BenchInteractionController> bench;

    void Start()
    {
        hasInterface = true;
        Canvas::SetScreen(1280, 720);
        Begin();
        ui::Localization().Initialize({});               // since the length of texts decides how much room the list has
        Player().LevelAttribute().SetCurrentValue(60);
        place = LoadObjectsFrom(R"({ "name": "Home", "HomeStageManagerMain": { "_stageType": "Home" }, "children": [ { "name": "Bench", "BrickBase": {}, "BenchInteractionController": {},
            "BenchWatchdogClient": { "_brick": ".", "_benchConfigId": 110520, "_queueSize": 5 } } ] })", "/bench");
        core::Game().SelfRegisterStageManager(place->Get<world::StageManager>());
        bench = place->GetInChildren<things::BenchInteractionController>();
        bench.Object().Get<interaction::WatchdogClientComponent>()->DefaultWithParams({});
        RunFrame(1 / 60.f);
    }
    // The windows go first, while the bench that they were opened from still exists.
    void Stop()
    {
        ui::WindowsManager::Unload();
        DestroyNow(*place);
    }
    // The window is taken from the manager only after a frame has run. Callers leave it with
    // WindowsManager::Back.
    CraftWindowView& Open()
    {
        interaction::BaseInteractionInfo info(nullptr, "", nullptr);
        info.AddElement(interaction::WorkInteractionInfoElement{});
        bench->Interact(info);
        RunFrame(1 / 60.f);
        return *ui::WindowsManager::GetCurrentWindow()->GetView().Get<CraftWindowView>();
    }
};

void Recipes(Home& home)
{
    CraftWindowView& window = home.Open();
    windows::CraftScrollAdapter& list = *window.frameBlueprintList->scroll;
    const CraftBlueprintAsset& recipe = *home.Items().BlueprintItems().at(Plank);
    // Every row shows the same recipe, so only the number of rows differs between the two lists.
    list.Initialize({&list, [&](int) { return std::make_shared<windows::CraftModel>(recipe, config::CraftPlaceTypes::WoodBench, Handler<windows::CraftModel&>()); }});
    // Scrolls by 8,000 in all before it counts, so that cells which are only made on the way are
    // included.
    auto cells = [&](int count) {
        list.ResetData(count);
        for (int i = 0; i < 200; i++)
            list.ScrollBy(40);
        return double(list.Object().Children().size());
    };
    // The short list comes first, because spare cells left over from the long one would otherwise
    // count for it, too.
    double few = cells(50);
    bench::Measure("500 recipes in a tab instead of 50: more cells", 0, "cells", cells(500) - few);
    ui::WindowsManager::Back();
}
void Tabs(Home& home)
{
    CraftWindowView& window = home.Open();
    Canvas& canvas = *Part<Canvas>(window.Object());
    Ref<Toggle> tools = window.frameBlueprintList->filters[0]->toggleSelected, weapons = window.frameBlueprintList->filters[1]->toggleSelected;
    // Shows weapons and tools twice each, so that the work of a first showing isn't timed. The
    // last one is tools, which is why isTools starts as true.
    for (int i = 0; i < 4; i++)
        (i % 2 ? tools : weapons)->SetOn(true), RunFrame(1 / 60.f);
    bool isTools = true;
    int before = window.frameBlueprintList->scroll->Bindings();
    bench::Measure("another tab, until its picture is written", 1, "ms", bench::Milliseconds([&] {
        // Flips before it switches, so each run really changes the tab.
        isTools = !isTools;
        (isTools ? tools : weapons)->SetOn(true);
        canvas.Prepare();
    }, Rounds));
    // The piece runs 32 times, once untimed and 31 times timed. Fewer than 93 bindings, about
    // three for each switch, mean that the tabs were as good as empty.
    if (window.frameBlueprintList->scroll->Bindings() - before < Rounds * 3)
        throw std::runtime_error("the tabs show nothing");
    ui::WindowsManager::Back();
}
void Plus(Home& home)
{
    // 16 boxes of 20 cells make the 320 stacks. Odd boxes hold only logs, even ones take turns
    // with 20010, 20020 and 20030.
    for (int box = 0; box < 16; box++)
    {
        auto& chest = home.Player().Inventory().PermanentRepository().AddContainer<ContainerModel>(20, ContainerType::Storage);
        for (int cell = 0; cell < 20; cell++)
            chest.InstantiateItem(cell, *home.Items().Items().at(box % 2 ? Log : 20010 + cell % 3 * 10), 20);
    }
    CraftWindowView& window = home.Open();
    window.frameBlueprintCraft->Set(home.Items().BlueprintItems().at(108001)); // arrows: branches and stones
    Button& plus = window.frameBlueprintCraft->btnIncreaseCount->GetButton();
    bench::Measure("a touch on + at home, with 320 stacks in the boxes", 1, "ms", bench::Milliseconds([&] {
        plus.Click();
        Part<Canvas>(window.Object())->Prepare();
    }, Rounds));
    // If the label still says 1 after all the clicks, the button did nothing and the time means
    // nothing.
    if (window.frameBlueprintCraft->labelItemCraftCount->Text() == "1")
        throw std::runtime_error("nothing was counted");
    ui::WindowsManager::Back();
}
void Progress(Home& home)
{
    home.bench->Queue()->Add(*home.Items().BlueprintItems().at(103020), 2); // takes minutes
    CraftWindowView& window = home.Open();
    Gauge& bar = *window.frameCraftQueue->_queueItems.front()->imageFillProgress;
    // Two seconds of frames let the newly opened window settle before anything is counted.
    for (int i = 0; i < 120; i++)
        RunFrame(1 / 60.f);
    float before = bar.Fill();
    size_t least = SIZE_MAX;
    for (int i = 0; i < 120; i++)                                // the least of many frames, since the time is written once a second
    {
        size_t count = bench::Allocations();
        RunFrame(1 / 60.f);
        least = std::min(least, bench::Allocations() - count);
    }
    // The bar has to have moved during the counted frames, or a window that does nothing would
    // pass with 0 allocations.
    if (bar.Fill() <= before)
        throw std::runtime_error("the bar stands still");
    bench::Measure("a frame in which only the running order's bar moves", 0, "allocations", double(least));
    ui::WindowsManager::Back();
}
}

BENCH(craft)
{
    const std::string former = DataFolder().Path(), folder = std::filesystem::temp_directory_path() / "bench-craft";
    // The folder has the same name in each run, so what a broken run left behind is removed first.
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    SetDataFolder(folder);
    SetContentFolders({"content", "build/made"});
    // Each run starts from the same device time, so the order's progress doesn't depend on the
    // day.
    SetDeviceTime(DateTime::Of(2031, 4, 5));
    {
        Home home;
        home.Start();
        Recipes(home);
        Tabs(home);
        Plus(home);
        Progress(home);
        home.Stop();
    }
    SetDeviceTime({});
    SetDataFolder(former);
    std::filesystem::remove_all(folder);
}
