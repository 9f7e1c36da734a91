#include "benches/Compare.h"
#include "engine/outside/StandIns.h"
#include "engine/storage/Files.h"
#include "game/shop/OfferManager.h"
#include "game/shop/Store.h"
#include "tests/game/player/Living.h"
#include <filesystem>
#include <random>
#include <signal.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

// Checks that the player always gets what he has paid for, even when the game is killed, and measures how offers are chosen.
using namespace player;

namespace {

constexpr int Paid = 30;                                 // coins that one purchase gives

// Starts a game whose store is ready.
void Begin(Living& living)
{
    living.hasPurse = true;
    living.Begin();
    while (!The<shop::Store>().Market().IsStoreInitialized())
        RunFrame(1 / 60.0f);
}
// Buys something and is killed soon after that: before the answer, while it is being saved, or later.
[[noreturn]] void PayAndDie()
{
    Living living;
    Begin(living);
    The<shop::Store>().Market().Buy(*The<shop::Store>().PurchasesReal().Get("coins-1"), {}); // when this returns, it is paid
    std::thread([wait = std::random_device()() % 40000] {
        std::this_thread::sleep_for(std::chrono::microseconds(wait));
        kill(getpid(), SIGKILL);
    }).detach();
    while (true)
        RunFrame(1 / 60.0f);
}
// How many coins the player has after the next start of the game.
int CoinsAfterStart()
{
    Living living;
    Begin(living);
    for (int i = 0; i < 90; i++)
        RunFrame(1 / 60.0f);
    return The<shop::Store>().MoneyCount();
}

}

BENCH(purse)
{
    const std::string former = DataFolder().Path(), folder = std::filesystem::temp_directory_path() / "bench-purse";
    SetDataFolder(folder);
    SetContentFolders({"content", "build/made"});
    if (getenv("PURSE_PLAYER"))
        PayAndDie();
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);

    int lost = 0, doubled = 0, coins = 0;
    for (int i = 0; i < 50; i++)
    {
        pid_t player = fork();
        if (player == 0)
        {
            setenv("PURSE_PLAYER", "1", 1);
            execl("/proc/self/exe", "benchmarks", "purse", nullptr);
            _exit(1);
        }
        int status = 0;
        waitpid(player, &status, 0);
        int now = CoinsAfterStart();
        lost += now < coins + Paid || !WIFSIGNALED(status);
        doubled += now > coins + Paid;
        coins = now;
    }
    bench::Measure("of 50 purchases, the game killed after each: lost", 0, "purchases", lost);
    bench::Measure("of these came twice", 0, "purchases", doubled);

    {
        Living living;
        Begin(living);
        shop::OfferManager& offers = The<shop::OfferManager>();
        The<save::PlayerDataDb>().SetInt(save::PP::RUN_COUNT, 2);
        for (int i = 0; i < 500; i++)
            offers.WriteCraftTrigger(1);
        for (int i = 0; i < 50; i++)
            offers.WritePurchaseTrigger("anything", 4.99);
        offers.WriteDeathTrigger();
        offers.WriteWantTrigger();
        bench::Measure("choosing an offer, after 500 crafts and 50 purchases", 1, "ms", bench::Milliseconds([&] {
            bench::Use(offers.FindOffer({"offer.started", "offer.money", "offer.resources", "offer.police", "offer.food", "offer.armor"}));
        }));
    }
    SetDataFolder(former);
    std::filesystem::remove_all(folder);
}
