/*
 * Runs the start of the game and one trip each to home, the map and a forest, in real time. Player
 * drives the frames and notes the longest one, Answers tells when a button can be pressed, and
 * arrivals counts the stages that have begun. Since each wait starts the longest frame anew, the
 * benchmark copies that value before it waits again. The data folder is a new one for this process
 * and is removed at the end.
 */
#include "benches/Compare.h"
#include "engine/canvas/pointer/Fingers.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/frame/Frame.h"
#include "engine/input/Input.h"
#include "engine/object/Content.h"
#include "engine/picture/Display.h"
#include "engine/picture/Mesh.h"
#include "engine/storage/Files.h"
#include "game/core/Dependency.h"
#include "game/core/GameEngine.h"
#include "game/core/Runner.h"
#include "game/core/input/InputManager.h"
#include "game/core/input/VirtualJoystick.h"
#include "game/save/PlayerDataDb.h"
#include "game/ui/windowing/WindowsManager.h"
#include "game/world/GeneralStageManager.h"
#include <chrono>
#include <filesystem>
#include <fstream>
#include <thread>
#include <unistd.h>

// The first minute as a player lives it: in real time, with every picture drawn.
using namespace engine;

namespace {

using Clock = std::chrono::steady_clock;
// A steady clock doesn't jump when the system time is set.
double Now() { return std::chrono::duration<double>(Clock::now().time_since_epoch()).count(); }

// How long this process has been there.
double ProcessAge()
{
    std::ifstream stat("/proc/self/stat");
    // The count starts after the last parenthesis, since the process name before it may contain
    // spaces. From field 3 there, the loop reads up to field 22, the start time in ticks since
    // boot; the uptime minus that time in seconds is the age.
    std::string text((std::istreambuf_iterator<char>(stat)), {});
    std::istringstream rest(text.substr(text.rfind(')') + 2));
    std::string word;
    for (int i = 3; i <= 22; i++) rest >> word;
    double up = 0;
    std::ifstream("/proc/uptime") >> up;
    return up - std::stod(word) / double(sysconf(_SC_CLK_TCK));
}

struct Player
{
    // The start of the latest frame, and the longest frame since the latest wait began.
    double last = Now(), longest = 0;

    // The game moves on by the time since the former frame began, but by 0.1 s at most: after a
    // halt of 0.4 s it falls 0.3 s behind. The sleep that fills a frame up to 1/60 s isn't part of
    // longest. A frame of 5 ms sleeps for about 11.7 ms.
    void Frame()
    {
        double now = Now();
        RunFrame(float(std::min(now - last, 0.1)));
        last = now;
        double took = Now() - now;
        longest = std::max(longest, took);
        if (took < 1 / 60.0) std::this_thread::sleep_for(std::chrono::duration<double>(1 / 60.0 - took));
    }
    // Returns the seconds waited. If the condition already holds, no frame runs and longest stays
    // 0; if it never holds, this doesn't return.
    template<class F> double Until(F condition)
    {
        double begin = Now();
        longest = 0;
        while (!condition()) Frame();
        return Now() - begin;
    }
    void For(double seconds)
    {
        double end = Now() + seconds;
        Until([&] { return Now() >= end; });
    }
};

bool Answers(const char* widget)
{
    // While the widget can't be found or touched yet, the exception just means no, so Until can go
    // on asking.
    try { TouchPoint(FindWidget(widget)); }
    catch (const std::exception&) { return false; }
    // A widget may be in place while touches are still switched off.
    return AreTouchesOn();
}
void GoTo(int stage, bool anew)
{
    core::Runner& runner = *core::Dependency::Get<core::Runner>();
    if (anew) runner.ResetCurrentScene();
    // Both values are written before ExitStage, so they already name the new stage when the old
    // one ends.
    save::PlayerDataDb::Instance().SetInt(save::PP::STAGE_CURRENT, stage);
    save::PlayerDataDb::Instance().SetInt(save::PP::STAGE_NEXT, stage);
    runner.ExitStage();
}

}

BENCH(launch)
{
    std::string former = DataFolder().Path(), folder = std::filesystem::temp_directory_path() / ("launch" + std::to_string(getpid()));
    SetDataFolder(folder);
    double before = ProcessAge();
    if (before > 1) before = 0;                          // other groups ran before
    Player player;
    double begin = Now();
    ReadMeshesAhead();
    Display display({.width = 640, .height = 360, .offscreen = true});
    LoadObjects("/main");
    player.Until([] { return Answers("btnStart"); });
    bench::Measure("process start to a start button that answers", 1.5, "s", before + Now() - begin);

    // Fixed: half a second and the fade, twice, and half a second before a new place begins.
    size_t arrivals = 0;
    Mortal listener;
    core::Runner& runner = *core::Dependency::Get<core::Runner>();
    runner.StageActivatedEvent.Add({&listener, [&](Ref<world::StageManager>) { arrivals++; }});
    // The number is the total of arrivals since the start: 1 for home, 2 for the map, 3 for the
    // forest. An arrival that came before the wait therefore counts too.
    auto way = [&](size_t number, double fixed) { return player.Until([&] { return arrivals >= number; }) - fixed; };
    ui::WindowsManager::Unload();
    runner.StartGame();
    double longest = 0, slowest = way(1, 3.5);
    longest = player.longest;
    // Lets the place settle for a second. The next wait discards the longest frame of this one.
    player.For(1);
    double standing = 0;
    player.For(3);
    standing = player.longest;
    core::GameEngine::Instance()->Dependency().InputManager->Joystick()->SetIsEnabled(true);
    HoldAxis("Vertical", -1);
    player.For(2);
    HoldAxis("Vertical", std::nullopt);
    // Must be read before the next wait. Letting go of the axis runs no frame, so the value is
    // still that of the walk.
    double walking = player.longest;

    core::GameEngine::Instance()->GetStage<world::GeneralStageManager>()->OnStageExit();
    slowest = std::max(slowest, way(2, 3));
    longest = std::max(longest, player.longest);
    GoTo(5, true);
    slowest = std::max(slowest, way(3, 3.5));
    longest = std::max(longest, player.longest);
    bench::Measure("a stage switch without its fixed waits", 0.5, "s", slowest);
    bench::Measure("the longest frame during a switch", 100, "ms", longest * 1000);
    bench::Measure("the longest frame at home, standing", 50, "ms", standing * 1000);
    bench::Measure("the longest frame at home, walking", 50, "ms", walking * 1000);
    SetDataFolder(former);
    std::filesystem::remove_all(folder);
}
