#include "benches/Compare.h"
#include "engine/canvas/pointer/SeenWidgets.h"
#include "engine/canvas/widgets/Photo.h"
#include "engine/frame/Frame.h"
#include "engine/object/Content.h"
#include "engine/script/Script.h"
#include "engine/storage/Files.h"
#include "engine/window/Display.h"
#include "engine/window/Fingers.h"
#include "game/core/Dependency.h"
#include "game/places/GeneralStageManager.h"
#include "game/run/GameEngine.h"
#include "game/run/Runner.h"
#include "game/ui/windowing/WindowsManager.h"
#include <chrono>
#include <filesystem>
#include <fstream>
#include <thread>
#include <unistd.h>

// Measures the map as players see it, with every picture drawn.
using namespace engine;

namespace {

double Now() { return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count(); }
// The seconds that a frame takes. There are 60 per second, as in the game: without breaks, the drawing would lag behind, and one frame would wait for many.
double Frame()
{
    double begin = Now();
    RunFrame(1 / 60.f);
    double took = Now() - begin;
    if (took < 1 / 60.0) std::this_thread::sleep_for(std::chrono::duration<double>(1 / 60.0 - took));
    return took;
}
template<class F> double WaitFor(F condition)
{
    double begin = Now();
    while (!condition()) RunFrame(float(std::clamp(Now() - begin, 0.001, 1 / 60.0)));
    return Now() - begin;
}
void Tap(const char* widget)
{
    WaitFor([&] { return IsWithinReach(widget); });
    FingerDown(0, TouchPoint(FindWidget(widget)));
    Frame();
    FingerUp(0);
    Frame();
}
double MemoryInUse()
{
    std::ifstream file("/proc/self/statm");
    double all = 0, resident = 0;
    file >> all >> resident;
    return resident * double(sysconf(_SC_PAGESIZE)) / 1e6;
}

}

BENCH(map)
{
    std::string former = DataFolder().Path(), folder = std::filesystem::temp_directory_path() / ("map" + std::to_string(getpid()));
    SetDataFolder(folder);
    Display display({.width = 640, .height = 360, .offscreen = true});
    // The memory for showing the map's picture, with the copy for the graphics card, which is in the same memory here. Another picture is shown before, since
    // the first one needs more.
    SceneObject& canvas = *LoadObjectsFrom(R"({ "name": "Canvas", "canvas": true, "children": [ { "name": "other", "Photo": { "_picture": "place-home" } }, { "name": "picture", "Photo": {} } ] })", "canvas");
    for (double end = Now() + 1; Now() < end;) Frame();
    double before = MemoryInUse();
    canvas.FindPart("picture")->Get<Photo>()->SetPictureNamed("country");
    for (double end = Now() + 2; Now() < end;) Frame();
    bench::Measure("memory of the country's picture", 32, "MB", MemoryInUse() - before);
    DestroyNow(canvas);

    LoadObjects("/main");
    WaitFor([] { return IsWithinReach("btnStart"); });
    ui::WindowsManager::Unload();
    run::Runner& runner = The<run::Runner>();
    size_t arrivals = 0;
    Mortal listener;
    runner.StageActivatedEvent.Add({&listener, [&](Ref<world::StageManager>) { arrivals++; }});
    runner.StartGame();
    WaitFor([&] { return arrivals == 1; });

    // What a switch always waits (`fixed`) isn't counted: twice half a second, and the fade.
    double opening = 1e9;
    for (int round = 0; round < 3; round++)
    {
        double begin = Now();
        float fixed = 0;
        size_t before = arrivals;
        The<run::GameEngine>().GetStage<places::GeneralStageManager>()->OnStageExit();
        double last = Now();
        while (arrivals == before)
        {
            double now = Now(), passed = std::min(now - last, 0.1);
            last = now;
            RunFrame(float(passed));
        }
        fixed = 3;
        opening = std::min(opening, Now() - begin - fixed);
        if (round == 0) Tap("btnClose");                 // closes the window of the first forest
        if (round == 2) break;
        Tap("btnEnter");
        WaitFor([&] { return arrivals == before + 2; });
    }
    bench::Measure("opening the map out of a place, without the fixed waits", 0.5, "s", opening);

    for (int i = 0; i < 60; i++) Frame();
    double longest = 1e9;
    for (int round = 0; round < 4; round++)              // the best round counts, since in the others this machine may have had other work
    {
        double slowest = 0;
        FingerDown(1, {300, 180}), FingerDown(2, {340, 180});
        for (int i = 0; i < 60; i++)
        {
            float way = float(i < 30 ? i : 60 - i) * 4;
            FingerMoved(1, {300 - way, 180 + way / 2}), FingerMoved(2, {340 + way, 180 + way});
            slowest = std::max(slowest, Frame());
        }
        FingerUp(2);
        for (int i = 0; i < 60; i++) FingerMoved(1, {300 + 2 * float(i % 40), 180 - float(i)}), slowest = std::max(slowest, Frame());
        FingerUp(1);
        longest = std::min(longest, slowest);
    }
    bench::Measure("the longest frame while it is dragged and zoomed", 50, "ms", longest * 1000);
    Tap("btnPlayer");
    Frame();
    bench::Measure("draw calls, with its window", 25, "calls", display.DrawCalls());

    Tap("forest-1/controls/canvas/btnCommon");
    Tap("btnWalk");
    for (int i = 0; i < 130; i++) Frame();
    size_t least = 1000;                                 // the least of many frames, since texts change once a second
    for (int i = 0; i < 30; i++)
    {
        size_t before = bench::Allocations();
        Frame();
        least = std::min(least, bench::Allocations() - before);
    }
    bench::Measure("allocations of a frame on the way, while no text changes", 0, "", double(least));

    SetDataFolder(former);
    std::filesystem::remove_all(folder);
}
