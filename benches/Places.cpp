#include "benches/Compare.h"
#include "benches/RealPlay.h"
#include "engine/input/Input.h"
#include "engine/object/Content.h"
#include "engine/storage/Files.h"
#include "engine/window/Display.h"
#include "game/core/CurrentGame.h"
#include "game/core/StageIDs.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/world/land/EnviropmentManager.h"
#include <filesystem>
#include <unistd.h>

using namespace engine;
using namespace bench;
using core::StageIDs;

// Every place but home is entered and walked through, new each time.
BENCH(places)
{
    std::string former = DataFolder().Path(), folder = std::filesystem::temp_directory_path() / ("places" + std::to_string(getpid()));
    SetDataFolder(folder);
    Player player;
    Display display({.width = 640, .height = 360, .offscreen = true});
    LoadObjects("/main");
    player.Until([] { return core::Dependency::Get<run::Runner>() && !The<run::Runner>().IsRunning() && ui::WindowsManager::GetCurrentWindow(); });

    size_t arrivals = 0;
    Mortal listener;
    run::Runner& runner = The<run::Runner>();
    runner.StageActivatedEvent.Add({&listener, [&](Ref<world::StageManager>) { arrivals++; }});
    auto arrive = [&](auto begin) {
        size_t before = arrivals;
        begin();
        return player.Until([&] { return arrivals > before; });
    };
    ui::WindowsManager::Unload();
    arrive([&] { runner.StartGame(); });

    double slowest = 0, longest = 0, walking = 0, hiding = 0;
    int calls = 0;
    for (StageIDs stage : {StageIDs::Forest1, StageIDs::Forest2, StageIDs::Forest3, StageIDs::Forest4, StageIDs::GasStation, StageIDs::AbandonedCamp, StageIDs::Cargo, StageIDs::Settlement, StageIDs::OldMine,
                           StageIDs::StoneWastland, StageIDs::Marshland})
    {
        double seconds = 1e9, frame = 1e9, walk = 1e9;   // the calmest of some rounds: the others tell what else this machine had to do
        for (int round = 0; round < 3; round++)
        {
            seconds = std::min(seconds, arrive([&] { GoTo(int(stage), true); }) - 3.5);
            frame = std::min(frame, player.longest);
            HoldAxis("Vertical", round % 2 ? 1 : -1);
            for (double end = Now() + 2; Now() < end; player.Frame())
                calls = std::max(calls, display.DrawCalls());
            walk = std::min(walk, player.LongestOf(2));
            HoldAxis("Vertical", std::nullopt);
        }
        auto spend = [&](bool hides) {
            return Milliseconds([&, visible = true]() mutable {
                if (hides)
                    core::Game().Enviropment->SetGrassVisible(visible = !visible, {{46, 46}});
                PictureChanged();
                RunFrame(0.02f);
            });
        };
        hiding = std::max(hiding, spend(true) - spend(false));
        std::printf("%s: %.2f s, %.0f ms, %.0f ms\n", std::string(NameOf(stage)).c_str(), seconds, frame * 1000, walk * 1000);
        slowest = std::max(slowest, seconds);
        longest = std::max(longest, frame);
        walking = std::max(walking, walk);
    }
    Measure("entering the slowest place without the fixed waits", 0.8, "s", slowest);
    Measure("the longest frame meanwhile", 100, "ms", longest * 1000);
    Measure("the longest frame walking there", 50, "ms", walking * 1000);
    Measure("draw calls in the fullest view", 130, "calls", calls);
    Measure("hiding the grass of one square", 5, "ms", hiding);
    SetDataFolder(former);
    std::filesystem::remove_all(folder);
}
