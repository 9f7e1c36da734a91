#include "benches/Idle.h"
#include "engine/storage/Files.h"
#include "game/player/items/ItemAsset.h"
#include "game/shop/CalendarReward.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/windows/shop/ShopWindowController.h"
#include "tests/game/player/Living.h"
#include <filesystem>

using ui::WindowsManager;
using windows::ShopPanel;
using windows::ShopWindowController;
using windows::ShopWindowView;

namespace {

constexpr ShopPanel Tabs[]{ShopPanel::Popular, ShopPanel::Resources, ShopPanel::Equip, ShopPanel::Money, ShopPanel::Calendar, ShopPanel::Storage};
constexpr int Rounds = 21;

// A player with offers that run, and mail.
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
        for (const auto& [id, asset] : Items().Items())
            if (asset->IsStackable() && Mail().FilledCellsCount() < 30)
                Mail().AddResources(*asset, asset->GetStackSize());
    }
    static ShopWindowView& Open(ShopPanel panel)
    {
        Ref<ShopWindowController> shop = WindowsManager::Open<ShopWindowController>(ShopWindowController::Settings{panel}, false);
        return *shop->GetView().Get<ShopWindowView>();
    }
    static void Close()
    {
        WindowsManager::Back();
        RunFrame(1 / 60.f);
    }
};

void OpenAgain()
{
    double slowest = 0;
    for (ShopPanel tab : Tabs)
        slowest = std::max(slowest, bench::Milliseconds([&] { Part<Canvas>(Customer::Open(tab).Object())->Prepare(); }, Rounds, Customer::Close));
    bench::Measure("opening the shop again, on the slowest of its tabs", 5, "ms", slowest);
}
void Redraw()
{
    const shop::MerchantPurchase& bought = *The<shop::Store>().Merchant().Find("good-tools");
    double slowest = 0;
    for (ShopPanel tab : Tabs)
    {
        Canvas& canvas = *Part<Canvas>(Customer::Open(tab).Object());
        RunFrame(1 / 60.f);
        slowest = std::max(slowest, bench::Milliseconds([&] {
            The<shop::Store>().Merchant().OnPurchase.Raise(bought);
            canvas.Prepare();
        }, Rounds, [] { RunFrame(1 / 60.f); }));
        Customer::Close();
    }
    bench::Measure("redrawing a tab after a purchase, the slowest of them", 2, "ms", slowest);
}
void Idle()
{
    double most = 0;
    for (ShopPanel tab : {ShopPanel::Popular, ShopPanel::Money, ShopPanel::Calendar})
    {
        Customer::Open(tab);
        for (int i = 0; i < 60; i++)
            RunFrame(1 / 60.f);
        most = std::max(most, bench::IdleAllocations());
        Customer::Close();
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
    for (float way = 0; way < list.Length(); way += 60, RunFrame(1 / 60.f))
        list.ScrollBy(60);
    constexpr float Row = 96 + 8;
    double visible = std::ceil(Part<Rect>(list.Object())->Box().height / Row);
    bench::Measure("rows made while scrolling 1,000 stacks of mail, more than are seen at once", 4, "rows", double(list.Object().Children().size()) - visible);
    Customer::Close();
}

}

BENCH(shop)
{
    const std::string former = DataFolder().Path(), folder = std::filesystem::temp_directory_path() / "bench-shop";
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    SetDataFolder(folder);
    SetContentFolders({"content", "build/made"});
    SetDeviceTime(DateTime::Of(2031, 4, 5, 10));
    {
        Customer customer;
        customer.Start();
        shop::CalendarReward::RewardGet(0);                      // the next one counts down
        OpenAgain();
        Redraw();
        Idle();
        Scroll(customer);
        WindowsManager::Unload();
    }
    SetDeviceTime({});
    SetDataFolder(former);
    std::filesystem::remove_all(folder);
}
