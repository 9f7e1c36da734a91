/*
 * Starts the game with an empty data folder, waits for the start button and then plays three
 * rounds from home to the map, a forest and the map again. An event counts the arrivals, and each
 * trip lasts until that count grows. Times are kept as the best of the rounds, and the slowest
 * kind of trip is reported. The former data folder returns at the end.
 */
#include "benches/Compare.h"
#include "benches/RealPlay.h"
#include "engine/object/Content.h"
#include "engine/storage/Files.h"
#include "engine/window/ReadAhead.h"
#include "game/places/GeneralStageManager.h"
#include "game/run/GameEngine.h"
#include "game/ui/windowing/WindowsManager.h"
#include <filesystem>
#include <fstream>
#include <unistd.h>

// Measures the first minute of the game for a player, in real time and with every picture drawn.
using namespace bench;

namespace {

// The seconds since this process was started.
double ProcessAge()
{
    // The process name stands in parentheses and may itself hold spaces or parentheses, so the
    // fields are counted from the last one. The first word after it is field 3, and the loop stops
    // at field 22, the start in clock ticks since boot. With 100 ticks per second, 99900 ticks and
    // an uptime of 1000.5 s give an age of 1.5 s.
    std::ifstream stat("/proc/self/stat");
    std::string text((std::istreambuf_iterator<char>(stat)), {});
    std::istringstream rest(text.substr(text.rfind(')') + 2));
    std::string word;
    for (int i = 3; i <= 22; i++) rest >> word;
    double up = 0;
    std::ifstream("/proc/uptime") >> up;
    return up - std::stod(word) / double(sysconf(_SC_CLK_TCK));
}

}

BENCH(launch)
{
    std::string former = DataFolder().Path(), folder = std::filesystem::temp_directory_path() / ("launch" + std::to_string(getpid()));
    SetDataFolder(folder);
    double before = ProcessAge();
    Player player;
    double begin = Now();
    ReadModelsAhead("/main");                            // as at the start of the game
    ReadInterfaceAhead();
    Display display({.width = 640, .height = 360, .offscreen = true});
    LoadObjects("/main");
    player.Until([] { return IsWithinReach("btnStart"); });
    bench::Measure("process start to a start button that answers", 1.5, "s", before + Now() - begin);

    // What a switch always waits (`fixed`) isn't counted: twice half a second, the fade, and half a second before a new place begins.
    size_t arrivals = 0;
    Mortal listener;
    run::Runner& runner = The<run::Runner>();
    runner.StageActivatedEvent.Add({&listener, [&](Ref<world::StageManager>) { arrivals++; }});
    struct Way { double seconds = 1e9, longest = 1e9; };
    // The count is read before the trip begins, so an arrival during begin() is noticed too.
    auto go = [&](Way& way, double fixed, auto begin) {
        size_t before = arrivals;
        begin();
        way.seconds = std::min(way.seconds, player.Until([&] { return arrivals > before; }) - fixed);
        way.longest = std::min(way.longest, player.longest);
    };
    Way home, map, forest;
    double standing = 1e9, walking = 1e9;
    ui::WindowsManager::Unload();
    for (int round = 0; round < 3; round++)              // the best round counts, as above
    {
        // The first round starts the game; later ones come home from the map.
        go(home, 3.5, [&] { round ? GoTo(3, true) : runner.StartGame(); });
        standing = std::min(standing, player.LongestOf(2));
        // The direction alternates: -1, 1, -1.
        HoldAxis("Vertical", round % 2 ? 1 : -1);
        walking = std::min(walking, player.LongestOf(2));
        HoldAxis("Vertical", std::nullopt);
        go(map, 3, [] { The<run::GameEngine>().GetStage<places::GeneralStageManager>()->OnStageExit(); });
        go(forest, 3.5, [] { GoTo(5, true); });
        go(map, 3, [] { The<run::GameEngine>().GetStage<places::GeneralStageManager>()->OnStageExit(); });
    }
    // These are the worst of the best: 0.4, 0.6 and 0.5 s give 0.6 s.
    double slowest = std::max({home.seconds, map.seconds, forest.seconds}), longest = std::max({home.longest, map.longest, forest.longest});
    bench::Measure("a stage switch without its fixed waits", 0.8, "s", slowest);
    bench::Measure("the longest frame during a switch", 100, "ms", longest * 1000);
    bench::Measure("the longest frame at home, standing", 50, "ms", standing * 1000);
    bench::Measure("the longest frame at home, walking", 50, "ms", walking * 1000);
    SetDataFolder(former);
    std::filesystem::remove_all(folder);
}
