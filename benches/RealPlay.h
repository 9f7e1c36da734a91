#pragma once
#include "benches/ProcessorTime.h"
#include "engine/frame/Frame.h"
#include "engine/frame/Hurry.h"
#include "engine/input/Input.h"
#include "engine/object/Content.h"
#include "engine/script/Script.h"
#include "engine/storage/Files.h"
#include "engine/window/Display.h"
#include "game/core/CurrentGame.h"
#include "game/core/Dependency.h"
#include "game/places/GeneralStageManager.h"
#include "game/run/Runner.h"
#include "game/save/Whereabouts.h"
#include "game/ui/windowing/WindowsManager.h"
#include <chrono>
#include <filesystem>
#include <thread>
#include <unistd.h>

// Runs the game as for a player: in real time, with every picture drawn.
namespace bench {

using namespace engine;

inline double Now() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }

struct Player
{
    double last = Now(), longest = 0;

    void Frame()
    {
        double now = Now();
        RunFrame(float(std::min(now - last, 0.1)));
        last = now;
        double took = Now() - now;
        longest = std::max(longest, took);
        const double least = framesHurry ? 1 / 500.0 : 1 / 60.0; // as in the game's main loop
        if (took < least) std::this_thread::sleep_for(std::chrono::duration<double>(least - took));
    }
    template<class F> double Until(F condition)
    {
        double begin = Now();
        longest = 0;
        while (!condition()) Frame();
        return Now() - begin;
    }
    // The longest frame of the best of these seconds, since in the others this machine may have had other work.
    double LongestOf(int seconds)
    {
        double least = 1e9;
        for (int i = 0; i < seconds; i++)
        {
            double end = Now() + 1;
            Until([&] { return Now() >= end; });
            least = std::min(least, longest);
        }
        return least;
    }
};

// A data folder for one group, which is deleted at its end.
class OwnSave
{
public:
    explicit OwnSave(const std::string& group) : former(DataFolder().Path()), folder(std::filesystem::temp_directory_path() / (group + std::to_string(getpid())))
    {
        std::filesystem::create_directories(folder);
        SetDataFolder(folder);
    }
    ~OwnSave()
    {
        SetDataFolder(former);
        std::filesystem::remove_all(folder);
    }

private:
    const std::string former, folder;
};

// Travels to another place. With `anew`, the present one is reset first.
inline void GoTo(int stage, bool anew)
{
    run::Runner& runner = The<run::Runner>();
    if (anew) runner.ResetCurrentScene();
    The<save::Whereabouts>().GoInto(core::StageIDs(stage));
    runner.ExitStage();
}

// Starts a new game, and travels over the map into a place.
inline void Visit(Player& player, int stage)
{
    LoadObjects("/main");
    player.Until([] { return IsWithinReach("btnStart"); });
    size_t arrivals = 0;
    Mortal listener;
    run::Runner& runner = The<run::Runner>();
    runner.StageActivatedEvent.Add({&listener, [&](Ref<world::StageManager>) { arrivals++; }});
    ui::WindowsManager::Unload();
    auto go = [&](auto begin) {
        size_t before = arrivals;
        begin();
        player.Until([&] { return arrivals > before; });
    };
    go([&] { runner.StartGame(); });
    go([] { core::Game().GetStage<places::GeneralStageManager>()->OnStageExit(); });
    go([&] { GoTo(stage, true); });
}

}
