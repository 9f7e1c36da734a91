#include "benches/Compare.h"
#include "benches/GameProgram.h"
#include "benches/RealPlay.h"
#include "benches/VirtualScreen.h"
#include "engine/base/Random.h"
#include "engine/frame/Task.h"
#include "game/actors/PlayerController.h"
#include "game/actors/body/CameraFollowController.h"
#include "game/actors/targets/ContainerInteractionController.h"
#include "game/building/BuildingManager.h"
#include "game/home/BunkerManager.h"
#include "game/home/HomeStageManager.h"
#include "game/player/PlayerManager.h"
#include "game/player/containers/IItemsRepository.h"
#include "game/player/inventory/Inventory.h"
#include "game/player/items/ItemsDatabase.h"
#include "game/run/GameEngine.h"
#include "game/world/land/EnviropmentManager.h"
#include <poll.h>
#include <random>
#include <signal.h>
#include <sys/wait.h>

// Measures the game of somebody who has played for weeks, with a full home, full chests and the highest levels.
using namespace bench;
using core::StageIDs;
using player::ContainerModel;

namespace {

constexpr int Alloy = 20180;                             // an item that can't be found anywhere, so that its total never changes

player::Inventory& Things() { return The<player::PlayerManager>().Inventory(); }
int Wealth()
{
    int sum = 0;
    for (const player::ItemPtr& item : Things().FindItemsInAllStorages([](const player::InventoryItem& item) { return item.ItemAsset().GetId() == Alloy; }))
        sum += item->Amount();
    return sum;
}
// The containers of all chests at home.
std::vector<Ref<ContainerModel>> Chests()
{
    std::vector<Ref<ContainerModel>> chests;
    for (const auto& chest : FindAll<actors::StorageInteractionController>()) chests.push_back(chest->Container());
    return chests;
}
void GrowRich()
{
    constexpr int ofEachKind = 12;
    player::ItemsDatabase& catalogue = The<player::ItemsDatabase>();
    building::BuildingManager& house = *core::Game().GetStage<home::HomeStageManagerBase>()->Buildings();
    for (const auto& [id, plan] : catalogue.BlueprintBuildings())
        for (int i = 0; i < ofEachKind && !house.IsMachineLimit(*plan) && house.SelectBlueprint(*plan, {}); i++)
            house.PlaceCurrentPrefab(false, false);
    for (const Ref<ContainerModel>& chest : Chests())
        for (int cell : chest->GetEmptyCells())
            chest->InstantiateItem(cell, *catalogue.Items().at(Alloy), 5);
    The<player::PlayerManager>().LevelAttribute().Reset(true);
    The<run::GameEngine>().BunkerManager()->LevelAttribute().SetCurrentValue(39);
}

// ---- processes that are killed while they play

// Runs a frame without a picture.
void Frame()
{
    RunFrame(1 / 60.f);
    WaitForWorkers();
}
void Travel(auto begin)
{
    bool isThere = false;
    Mortal listener;
    The<run::Runner>().StageActivatedEvent.Add({&listener, [&](Ref<world::StageManager>) { isThere = true; }});
    begin();
    while (!isThere) Frame();
}
constexpr int Word = 3;                                  // the file descriptor to which a life writes
// Writes how much alloy it finds in its save, then carries items between chests and travels until it is killed.
[[noreturn]] void Live(const std::string& folder)
{
    SetDataFolder(folder);
    LoadObjects("/main");
    while (!IsWithinReach("btnStart")) Frame();
    ui::WindowsManager::Unload();
    Travel([] { The<run::Runner>().StartGame(); });
    if (!core::Game().GetStage<home::HomeStageManagerBase>()) Travel([] { GoTo(int(StageIDs::Home), true); });
    if (Wealth() == 0)
    {
        GrowRich();
        Frame();
    }
    dprintf(Word, "%d\n", std::filesystem::exists(folder + "/data.buf.broken1") ? -1 : Wealth());

    std::mt19937 random(std::random_device{}());
    const std::vector<Ref<ContainerModel>> chests = Chests();
    auto any = [&](auto count) { return int(random() % unsigned(count)); };
    for (int frame = 1;; frame++)
    {
        ContainerModel &from = *chests[size_t(any(chests.size()))], &to = *chests[size_t(any(chests.size()))];
        if (int cell = any(from.Size()); !from.IsCellEmpty(cell)) to.Swap(any(to.Size()), from, cell);
        Frame();
        if (frame % 100 == 0) Travel([&] { GoTo(int(frame % 200 ? StageIDs::Forest1 : StageIDs::Home), true); });
    }
}
class Life
{
public:
    explicit Life(const std::string& folder)
    {
        int ends[2];
        if (pipe(ends) != 0) throw std::runtime_error("no pipe");
        process = fork();
        if (!process)
        {
            dup2(ends[1], Word);
            setenv("WHOLE_LIFE", folder.c_str(), 1);
            execl("/proc/self/exe", "benchmarks", "whole", nullptr);
            _exit(127);
        }
        close(ends[1]);
        word = ends[0];
    }
    ~Life()
    {
        if (process > 0)                                 // with -1, kill() would end all processes
        {
            kill(process, SIGKILL);
            waitpid(process, nullptr, 0);
        }
        close(word);
    }
    // The amount of alloy that the life has written; -1 when it has ended, has written nothing for a minute, or has found a damaged save.
    int Wealth() const
    {
        pollfd wait{word, POLLIN, 0};
        char text[16] = "";
        return poll(&wait, 1, 60000) > 0 && read(word, text, sizeof text - 1) > 0 ? std::atoi(text) : -1;
    }

private:
    pid_t process = 0;
    int word = -1;
};

// Kills one life after another; each goes on with the save of the one before. One in four is killed while the game starts.
int BrokenSaves(const std::string& folder, int wealth, int kills)
{
    std::mt19937 random(std::random_device{}());
    int broken = 0;
    for (int i = 0; i <= kills; i++)
    {
        Life life(folder);
        if (i % 4 != 1) broken += life.Wealth() != wealth;
        std::this_thread::sleep_for(std::chrono::milliseconds(random() % 400));
    }
    return broken;
}
// The same with several at once, each in its own folder.
int BrokenSaves(int wealth, int kills)
{
    constexpr int lives = 8;
    const std::string rich = DataFolder().Path();
    std::vector<pid_t> processes;
    for (int i = 0; i < lives; i++)
    {
        const std::string folder = rich + "/life" + std::to_string(i);
        std::filesystem::create_directory(folder);
        std::filesystem::copy_file(rich + "/data.buf", folder + "/data.buf");
        if (pid_t process = fork()) processes.push_back(process);
        else _exit(BrokenSaves(folder, wealth, kills / lives));
    }
    int broken = 0;
    for (pid_t process : processes)
    {
        int status = -1;                                 // stays so when the process couldn't be started
        if (process > 0) waitpid(process, &status, 0);
        broken += WIFEXITED(status) ? WEXITSTATUS(status) : kills / lives;
    }
    return broken;
}

// ---- all places

// The memory of this process without mapped files, which mostly belong to the library that replaces a graphics card here.
double MegabytesTaken()
{
    std::ifstream file("/proc/self/statm");
    double all = 0, resident = 0, fromFiles = 0;
    file >> all >> resident >> fromFiles;
    return (resident - fromFiles) * double(sysconf(_SC_PAGESIZE)) / (1 << 20);
}
// The most draw calls at any of many positions.
int BusiestView(const Display& display)
{
    int calls = 0;
    for (int x = -3; x <= 3; x++)
        for (int z = -3; z <= 3; z++)
        {
            constexpr float apart = 10;
            The<player::PlayerManager>().HealthAttribute().Reset(true);
            actors::PlayerController::Current()->Warp(core::Game().Enviropment->ClampPoint({float(x) * apart, 0, float(z) * apart}), {0, 0, 1});
            core::Game().CameraController->Warp();
            RunFrame(0.02f);
            calls = std::max(calls, display.DrawCalls());
        }
    return calls;
}
void SeeAllPlaces()
{
    Player player;
    Display display({.width = 640, .height = 360, .offscreen = true});
    LoadObjects("/main");
    player.Until([] { return IsWithinReach("btnStart"); });
    ui::WindowsManager::Unload();
    size_t arrivals = 0;
    Mortal listener;
    The<run::Runner>().StageActivatedEvent.Add({&listener, [&](Ref<world::StageManager>) { arrivals++; }});
    auto go = [&](auto begin) {
        size_t before = arrivals;
        begin();
        player.Until([&] { return arrivals > before; });
    };
    go([] { The<run::Runner>().StartGame(); });

    double megabytes = 0;
    int calls = 0;
    for (auto [name, stage] : EnumNames<StageIDs>())
    {
        if (stage < StageIDs::Home) continue;
        SharedRandom() = Random(1);                              // what grows there is a matter of chance, which the limits aren't
        go([&, to = stage] { GoTo(int(to), true); });
        for (int i = 0; i < 10 && !IsWithinReach("btnInventory"); i++) // closes windows that open at the arrival
        {
            ui::WindowsManager::PressBackKey();
            player.LongestOf(1);
        }
        const int here = BusiestView(display);
        std::printf("%s: %d calls, %.0f MB\n", std::string(name).c_str(), here, MegabytesTaken());
        calls = std::max(calls, here);
        megabytes = std::max(megabytes, MegabytesTaken());
    }
    Measure("memory in the largest place", 600, "MB", megabytes);
    Measure("draw calls of the busiest view", 200, "calls", calls);
}

}

// The largest night is measured by `./bench night`.
BENCH(whole)
{
    if (const char* folder = std::getenv("WHOLE_LIFE")) Live(folder);
    VirtualScreen screen;
    OwnSave own("whole");
    const int wealth = Life(DataFolder().Path()).Wealth();
    if (wealth <= 0) throw std::runtime_error("nobody has become rich");
    Measure("process start to a start button that answers, with a rich save", 1.5, "s", SecondsOfGame("--scene /main --data " + DataFolder().Path(), "until btnStart 20", 5));
    constexpr int kills = 200;
    Measure("saves that a kill broke, of 200", 0, "saves", BrokenSaves(wealth, kills));
    SeeAllPlaces();
}
