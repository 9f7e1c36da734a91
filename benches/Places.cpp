/*
 * Travels through eleven places and measures entering them, walking in them and hiding a square of
 * grass. Traveller runs the frames and measures each by processor time, while two callbacks around
 * the drawing phase fill its shared drawing counter. Each place is visited in three rounds and
 * keeps its best values, and the worst of these over all places are reported. The game has to
 * reach home before the visits begin.
 */
#include "benches/Compare.h"
#include "benches/RealPlay.h"
#include "engine/base/Random.h"
#include "engine/object/Content.h"
#include "engine/window/Display.h"
#include "game/core/CurrentGame.h"
#include "game/core/StageIDs.h"
#include "game/core/settings/DebugSettings.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/world/land/EnviropmentManager.h"
#include "tests/steps/Walking.h"

using namespace engine;
using namespace bench;
using core::StageIDs;

// Plays the game with a clock that only counts the processor time of the main thread, so that other work on this machine doesn't matter.
// Without a graphics card, this thread also does a part of the drawing, which is counted separately.
struct Traveller
{
    struct Frame { double all = 0, drawing = 0; };
    Frame longest;
    double seconds = 0, last = 0;

    // Runs one frame with the cost of the frame before as its time step. A frame of 30 ms makes
    // the next step 0.03, one of 5 ms is raised to 1/60, and one of 200 ms adds 0.2 to seconds but
    // gives a step of only 0.1.
    Frame Go()
    {
        double begin = ProcessorTime(), start = Now();
        drawing = 0;
        RunFrame(float(std::min(last, 0.1)));
        Frame frame{ProcessorTime() - begin, drawing};
        last = std::max(frame.all, 1 / 60.0);
        seconds += last;
        if (frame.all > longest.all) longest = frame;
        // This wait goes by real time: a frame that was done after 6 ms sleeps for about 10.7 ms.
        if (double left = 1 / 60.0 - (Now() - start); left > 0) std::this_thread::sleep_for(std::chrono::duration<double>(left));
        return frame;
    }
    // Starts longest and seconds anew, so afterwards both describe this wait alone. The condition
    // is asked before the first frame, so one that already holds runs none.
    void Until(const std::function<bool()>& condition)
    {
        longest = {};
        for (seconds = 0; !condition(); Go())
            if (seconds > 60) throw std::runtime_error("it doesn't come within a minute");
    }
    void Rest(double time) { Until([&] { return seconds >= time; }); }

    static inline double drawing = 0;
};

static Ref<world::StageManager> Here() { return core::Game().StageManager; }

// Enters every place except home, and walks through it. Places are reset before each visit.
BENCH(places)
{
    OwnSave save("places");
    Traveller player;
    // Added before the display exists, and its counterpart after it, so that the two enclose the
    // display's own drawing. Subtracting 2.0 and then adding 2.3 leaves 0.3 seconds.
    AddToPhase(Phase::Drawing, [] { Traveller::drawing -= ProcessorTime(); });
    Display display({.width = 640, .height = 360, .offscreen = true});
    AddToPhase(Phase::Drawing, [] { Traveller::drawing += ProcessorTime(); });
    LoadObjects("/main");
    player.Until([] { return core::Dependency::Get<run::Runner>() && !The<run::Runner>().IsRunning() && ui::WindowsManager::GetCurrentWindow(); });

    int arrivedAt = 0;
    Mortal listener;
    run::Runner& runner = The<run::Runner>();
    runner.StageActivatedEvent.Add({&listener, [&](Ref<world::StageManager> stage) { arrivedAt = stage->StageID(); }});
    // 0 means that no stage was activated yet, so it is set before the journey begins. An arrival
    // anywhere else throws, since its times would be booked under the wrong place.
    auto arrive = [&](StageIDs stage, auto begin) {
        arrivedAt = 0;
        begin();
        player.Until([&] { return arrivedAt != 0; });
        if (arrivedAt != int(stage)) throw std::runtime_error("the way to " + std::string(NameOf(stage)) + " led to " + std::string(NameOf(StageIDs(arrivedAt))));
    };
    ui::WindowsManager::Unload();
    arrive(StageIDs::Home, [&] { runner.StartGame(); });
    core::DebugSettings::Current().IsGodModeEnabled = true;            // so that the player can't die, which would bring him home

    double slowest = 0, hiding = 0;
    Traveller::Frame longest, walking;
    auto keepLonger = [](Traveller::Frame& most, Traveller::Frame frame) { if (frame.all > most.all) most = frame; };
    int calls = 0;
    for (StageIDs stage : {StageIDs::Forest1, StageIDs::Forest2, StageIDs::Forest3, StageIDs::Forest4, StageIDs::GasStation, StageIDs::AbandonedCamp, StageIDs::Cargo, StageIDs::Settlement, StageIDs::OldMine,
                           StageIDs::StoneWastland, StageIDs::Marshland})
    {
        double seconds = 1e9;
        Traveller::Frame frame{1e9}, walk{1e9};          // the best of several rounds, since processors are slower while other programs use them, too
        int most = 0;
        for (int round = 0; round < 3; round++)
        {
            // Every place gets the same three seeds, so chance doesn't depend on what was visited
            // before.
            SharedRandom() = Random(round);
            arrive(stage, [&] { GoTo(int(stage), true); });
            // Takes off the fixed waits, so 4.1 counted seconds become 0.6.
            seconds = std::min(seconds, player.seconds - 3.5);
            if (player.longest.all < frame.all) frame = player.longest;
            for (int second = 0; second < 4; second++)
            {
                debug::WalkTowards({});                  // away from the edge, where the player would leave for the map
                player.Rest(1);
                most = std::max(most, display.DrawCalls());
                // Rest has reset longest, so this compares single seconds. The calmest of the 12
                // in three rounds is kept.
                if (player.longest.all < walk.all) walk = player.longest;
            }
            debug::LetGoOfStick();
            if (!Here() || Here()->StageID() != int(stage) || !Here()->Object().IsActive()) throw std::runtime_error("the player has left " + std::string(NameOf(stage)));
        }
        // Gives the median of 15 frames without their drawing. With hides, the grass is switched
        // in every frame, and the last one, i = 14, leaves it hidden.
        auto spend = [&](bool hides) {
            std::vector<double> times;
            for (int i = 0; i < 15; i++)
            {
                if (hides) core::Game().Enviropment->SetGrassVisible(i % 2, {{46, 46}});
                Traveller::Frame now = player.Go();
                times.push_back(now.all - now.drawing);
            }
            std::ranges::sort(times);
            return times[times.size() / 2];
        };
        // The same frames without switching are subtracted, which leaves the cost of the switch.
        // Noise can make it negative, but hiding starts at 0 and never falls below.
        double hidden = spend(true) - spend(false);
        std::printf("%s: %.2f s to enter, at most %.0f ms a frame, %.0f of them to draw; walking %.0f and %.0f ms; %d calls; grass %.1f ms\n", std::string(NameOf(stage)).c_str(), seconds, frame.all * 1000,
                    frame.drawing * 1000, walk.all * 1000, walk.drawing * 1000, most, hidden * 1000);
        std::fflush(stdout);
        slowest = std::max(slowest, seconds);
        keepLonger(longest, frame);
        keepLonger(walking, walk);
        calls = std::max(calls, most);
        hiding = std::max(hiding, hidden);
    }
    Measure("entering the slowest place without the fixed waits", 0.8, "s", slowest);
    Measure("the longest frame meanwhile", 100, "ms", longest.all * 1000);
    Measure("the longest frame walking there", 50, "ms", walking.all * 1000);
    Measure("draw calls in the fullest view", 130, "calls", calls);
    Measure("hiding the grass of one square", 5, "ms", hiding * 1000);
}
