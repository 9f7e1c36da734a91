/*
 * Measures the window that shows a body's things beside the player's bag: opening it again, taking
 * everything, and carrying one thing across it. The three measurements share one Bags, whose Start
 * must come first because it makes the body; each then fills the containers as it needs them. All
 * this happens in a temporary data folder and at a set time.
 */
#include "benches/Compare.h"
#include "engine/storage/Files.h"
#include "engine/window/Fingers.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/bag/LootWindowController.h"
#include "tests/game/player/Living.h"
#include <chrono>
#include <filesystem>

using namespace player;
using ui::WindowsManager;

namespace {
constexpr int Stone = 20020, Log = 20040, LargePack = 60020, Rounds = 21;

struct Bags : Living
{
    // Null until Start; the container itself is kept by the temporary repository.
    ContainerModel* body = nullptr;

    Inventory& Mine() { return Player().Inventory(); }
    const ItemAsset& Asset(int id) { return *Items().Items().at(id); }
    // Clears each cell first, so earlier contents don't matter and measurements can follow each
    // other.
    void Fill(ContainerModel& container, int id, int amount)
    {
        for (int cell = 0; cell < container.Size(); cell++)
        {
            container.DestroyItem(cell);
            container.InstantiateItem(cell, Asset(id), amount);
        }
    }
    static void Empty(ContainerModel& container)
    {
        for (int cell = 0; cell < container.Size(); cell++)
            container.DestroyItem(cell);
    }
    void Start()
    {
        hasInterface = true;
        Canvas::SetScreen(1280, 720);
        Begin();
        // OpenAgain and TakeAll use Backpack() without asking whether there is one, so a pack is
        // put on here.
        Mine().Equipment().InstantiateItem(int(EquipmentSlot::Backpack), Asset(LargePack));
        body = &Mine().TemporaryRepository().AddContainer<ContainerModel>(41, ContainerType::Corp);
    }
    windows::LootWindowView& Open()
    {
        Ref<windows::LootWindowController> window = WindowsManager::Open<windows::LootWindowController>(windows::LootWindowController::Config{{}, *body, true}, false);
        return *window->GetView().Get<windows::LootWindowView>();
    }
};

template<class F> double Time(F piece)
{
    auto start = std::chrono::steady_clock::now();
    piece();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}
// Works on a copy, since nth_element changes the order. Of 21 values it returns the one at index
// 10 in sorted order; there must be at least one value.
double Median(std::vector<double> values)
{
    std::ranges::nth_element(values, values.begin() + long(values.size() / 2));
    return values[values.size() / 2];
}

void OpenAgain(Bags& bags)
{
    bags.Fill(*bags.body, Log, 7);
    bags.Fill(bags.Mine().Pockets(), Stone, 20);
    bags.Fill(*bags.Mine().Backpack(), Stone, 20);
    // This first opening is not timed and comes before the count, so what follows is about opening
    // the window again.
    bags.Open();
    RunFrame(1 / 60.f);
    WindowsManager::Back();
    SceneObject& all = The<ui::UIManager>().Object();
    std::vector<Ref<Rect>> before = all.GetAllInChildren<Rect>(true);
    std::vector<double> times;
    for (int i = 0; i < Rounds; i++)
    {
        // The time includes preparing the canvas, but not the closing and the frame after it.
        times.push_back(Time([&] { Part<Canvas>(bags.Open().Object())->Prepare(); }));
        WindowsManager::Back();
        RunFrame(1 / 60.f);
    }
    // A reference whose object is gone counts as false. If there were 500 objects, 20 of them went
    // and there are 500 now, then 500 - 480 = 20 were made, which the plain difference would hide.
    auto old = std::ranges::count_if(before, [](const Ref<Rect>& rect) { return bool(rect); });
    bench::Measure("opening a body of 41 things beside a full bag again: objects made", 0, "objects", double(all.GetAllInChildren<Rect>(true).size()) - double(old));
    bench::Measure("its time", 2, "ms", Median(times));
}

// Each round makes the same moves twice, first directly and then through the window's button, and
// keeps the ratio. So a slower machine slows both parts, and the result stays comparable.
void TakeAll(Bags& bags)
{
    std::vector<double> ratios;
    for (int i = 0; i < Rounds; i++)
    {
        auto prepare = [&] {
            bags.Fill(*bags.body, Log, 10);
            // Cell 40 is the last of the 41, so 40 stacks remain.
            bags.body->DestroyItem(40);
            bags.Empty(bags.Mine().Pockets());
            bags.Empty(*bags.Mine().Backpack());
        };
        prepare();
        RunFrame(1 / 60.f);                                      // so that neither finds its data in the processor's cache
        double alone = Time([&] {
            for (int cell = 39; cell >= 0; cell--)
                bags.Mine().SwapInto(*bags.body, *(*bags.body)[cell], false, false);
        });
        prepare();
        windows::LootWindowView& window = bags.Open();
        RunFrame(1 / 60.f);
        ratios.push_back(Time([&] { window.loot->view->btnTakeAll->GetButton().Click(); }) / alone);
        // With something left behind, the click would have moved less than the direct moves did,
        // and the ratio would mean nothing.
        if (!bags.body->IsEmpty())
            throw std::runtime_error("there was no room for 40 stacks");
        RunFrame(1 / 60.f);
    }
    // The window also sorts the stacks, shows what is left and closes, which takes half a millisecond.
    bench::Measure("taking 40 stacks at once, against the same moves without a window", 6, "x", Median(ratios));
}

void Carry(Bags& bags)
{
    bags.Fill(*bags.body, Log, 7);
    windows::LootWindowView& window = bags.Open();
    // The sum includes writes from before, so only the difference between two calls says something
    // about the carrying.
    auto writes = [] {
        int sum = 0;
        for (const Ref<Canvas>& canvas : FindAll<Canvas>())
            sum += canvas->WholeWrites();
        return sum;
    };
    for (int i = 0; i < 120; i++)                            // until the former window has closed completely
        RunFrame(1 / 60.f);
    auto& cells = dynamic_cast<windows::CellsContainerComponent&>(*window.loot->view->container).Cells();
    Vector2 from = cells[1].Object().Get<Rect>()->OnCanvas().Middle(), to{80, 200};
    FingerDown(1, from);
    int before = 0;
    for (int i = 1; i <= 60; i++)
    {
        // Sixty even steps, one for each frame: at i = 30 the finger is half way.
        FingerMoved(1, from + (to - from) * (float(i) / 60));
        RunFrame(1 / 60.f);
        // Read after the first frame in which something is carried, so the writes of that frame
        // are left out. Zero also means that nothing has been carried yet.
        if (!before && windows::Inventory::Dragged())
            before = writes();
    }
    if (!before)
        throw std::runtime_error("nothing was carried");
    bench::Measure("carrying a thing over these cells: canvases written whole after its first frame", 0, "canvases", writes() - before);
    FingerUp(1);
    WindowsManager::Back();
}
}

BENCH(bag)
{
    const std::string former = DataFolder().Path(), folder = std::filesystem::temp_directory_path() / "bench-bag";
    // A run that broke off may have left files here.
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    SetDataFolder(folder);
    SetContentFolders({"content", "build/made"});
    SetDeviceTime(DateTime::Of(2031, 4, 5));
    {
        // This block ends the life of Bags while the temporary folder is still in use; only then
        // does the former folder come back and the temporary one go.
        Bags bags;
        bags.Start();
        OpenAgain(bags);
        TakeAll(bags);
        Carry(bags);
        WindowsManager::Unload();
    }
    SetDeviceTime({});
    SetDataFolder(former);
    std::filesystem::remove_all(folder);
}
