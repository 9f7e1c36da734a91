/*
 * Measures the shop window as a player with running offers and a filled mail sees it: opening it,
 * buying in it, leaving it idle and scrolling through its storage. The benchmark sets up its own
 * save and a fixed clock, then runs the four measurements on one customer, so each starts from
 * what the ones before have left in the save. They all open the window with Customer::Open and
 * close it again before the next tab. Where several tabs are tried, the worst one is reported, not
 * an average.
 */
#include "benches/OpenWindow.h"
#include "benches/RealPlay.h"
#include "game/player/items/ItemAsset.h"
#include "game/shop/CalendarReward.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/shop/ShopWindowController.h"
#include "tests/game/player/Living.h"

using ui::WindowsManager;
using windows::ShopPanel;
using windows::ShopWindowController;
using windows::ShopWindowView;

namespace {

constexpr ShopPanel Tabs[]{ShopPanel::Popular, ShopPanel::Resources, ShopPanel::Equip, ShopPanel::Money, ShopPanel::Calendar, ShopPanel::Storage};

// A player with running offers and with mail.
struct Customer : player::Living
{
    static player::Mail& Mail() { return core::Game().Inventory->Mail(); }

    void Start()
    {
        hasInterface = hasPurse = true;
        Canvas::SetScreen(1280, 720);
        Begin();
        for (int i = 0; i < 10; i++)
            RunFrame(1 / 60.f);
        for (const char* offer : {"offer.started", "offer.money", "offer.police", "offer.food"})
            The<shop::OfferManager>().StartOffer(offer);
        // Each stackable kind is added at most once, and the limit is tested before each addition,
        // so a short catalogue leaves the mail with fewer than 30 cells filled.
        for (const auto& [id, asset] : Items().Items())
            if (asset->IsStackable() && Mail().FilledCellsCount() < 30)
                Mail().AddResources(*asset, asset->GetStackSize());
    }
    // The reference keeps nothing alive, so use it only until the window is closed.
    static ShopWindowView& Open(ShopPanel panel)
    {
        Ref<ShopWindowController> shop = WindowsManager::Open<ShopWindowController>(ShopWindowController::Settings{panel}, false);
        return *shop->GetView().Get<ShopWindowView>();
    }
};

void OpenAgain()
{
    double slowest = 0;
    for (ShopPanel tab : Tabs)
        slowest = std::max(slowest, bench::MillisecondsOf([&] { bench::DrawOpened(Customer::Open(tab)); }, bench::CloseWindow));
    bench::Measure("opening the shop again, on the slowest of its tabs", 5, "ms", slowest);
}
void Redraw()
{
    shop::Store& store = The<shop::Store>();
    // Enough coins for all repetitions on all tabs, since each run really pays.
    store.Inventory().Set(store.MoneyProduct(), 100000);
    double slowest = 0;
    for (ShopPanel tab : Tabs)
    {
        ShopWindowView& window = Customer::Open(tab);
        bench::DrawOpened(window);
        slowest = std::max(slowest, bench::MillisecondsOf([&] {
            // A refused purchase would be quick and change nothing, so it must not pass as a good
            // time.
            if (!store.Merchant().Buy("good-tools"))
                throw std::runtime_error("nothing was bought");
            Part<Canvas>(window.Object())->Prepare();
        }, [] { RunFrame(1 / 60.f); }));
        bench::CloseWindow();
    }
    bench::Measure("a purchase for coins, and its tab drawn anew, the slowest of them", 2, "ms", slowest);
}
void Idle()
{
    double most = 0;
    for (ShopPanel tab : {ShopPanel::Popular, ShopPanel::Money, ShopPanel::Calendar})
    {
        Customer::Open(tab);
        // One second of frames lets the work of opening end before allocations are counted.
        for (int i = 0; i < 60; i++)
            RunFrame(1 / 60.f);
        most = std::max(most, bench::IdleAllocations());
        bench::CloseWindow();
    }
    bench::Measure("an idle frame with countdowns in view", 0, "allocations", most);
}
void Scroll(Customer& customer)
{
    const player::ItemAsset& log = *customer.Items().Items().at(20040);
    while (Customer::Mail().FilledCellsCount() < 1000)
        Customer::Mail().AddResources(log, log.GetStackSize() * 10);
    windows::StorageScrollAdapter& list = *Customer::Open(ShopPanel::Storage).storage->scroll;
    RunFrame(1 / 60.f);
    // A frame follows each step of 60, so the list gets to lay out its rows at every stop instead
    // of jumping to the end.
    for (float way = 0; way < list.Length(); way += 60, RunFrame(1 / 60.f))
        list.ScrollBy(60);
    constexpr float Row = 96 + 8;
    // A row takes 104 with its gap. A list 530 high shows ceil(530 / 104) = 6 rows; if it then has
    // 9 children, 3 are reported.
    double visible = std::ceil(Part<Rect>(list.Object())->Box().height / Row);
    bench::Measure("rows made while scrolling 1,000 stacks of mail, more than are seen at once", 4, "rows", double(list.Object().Children().size()) - visible);
    bench::CloseWindow();
}

}

BENCH(shop)
{
    bench::OwnSave save("shop");
    SetContentFolders({"content", "build/made"});
    SetDeviceTime(DateTime::Of(2031, 4, 5, 10));
    {
        // The block ends the customer's life before the clock is changed again.
        Customer customer;
        customer.Start();
        shop::CalendarReward::RewardGet(0);                      // so that the countdown to the next one runs
        OpenAgain();
        Redraw();
        Idle();
        Scroll(customer);
        WindowsManager::Unload();
    }
    SetDeviceTime({});
}
