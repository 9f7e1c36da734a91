/*
 * Starts the game, drives its frames and turns the outcome into an exit status. main reads the
 * options and either prints the help or calls Play, which prepares data folder, engine, window and
 * sound before it loads the scene. Then one of two loops runs frames until the script has ended
 * or, with a window, until its events say stop. The status is the script's own, 1 for a scene that
 * can't be loaded, NoScreen without screen and script, and 2 for an exception that reaches main.
 */
#include "app/Options.h"
#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "engine/frame/Hurry.h"
#include "engine/frame/Task.h"
#include "engine/input/Device.h"
#include "engine/outside/StandIns.h"
#include "engine/picture/Surroundings.h"
#include "engine/script/Script.h"
#include "engine/sound/Sounds.h"
#include "engine/storage/Files.h"
#include "engine/web/Request.h"
#include "engine/window/Display.h"
#include "engine/window/ReadAhead.h"
#include <chrono>
#include <cstdio>
#include <thread>

using namespace engine;

// Runs the game without a window, as fast as possible. All frames are equally long in game time, and workers finish between them.
static void RunFreely(ScriptRunner& script)
{
    SetPictureSeen(false);
    while (!script.HasEnded())
    {
        // At a rate of 60 a frame is 1/60 s long. The lower limit of 1 keeps a rate of 0 from
        // dividing by zero.
        RunFrame(1 / float(std::max(ThisDevice().targetFrameRate, 1)));
        WaitForWorkers();
    }
}

static void RunInWindow(Display& display, ScriptRunner& script)
{
    using Clock = std::chrono::steady_clock;
    auto last = Clock::now();
    while (display.HandleEvents() && !script.HasEnded())
    {
        auto now = Clock::now();
        float passed = std::chrono::duration<float>(now - last).count();
        last = now;
        RunFrame(std::min(passed, 0.1f));                // limited, so that a pause of the program doesn't count as game time
        // The limit of 1 protects the division below: 60 frames give 16666 microseconds each, 500
        // give 2000.
        const int mostFrames = framesHurry ? 500 : std::max(ThisDevice().targetFrameRate, 1);
        // Counted from the start of the frame, so its work is part of the time. A frame that took
        // longer doesn't wait at all.
        std::this_thread::sleep_until(now + std::chrono::microseconds(1000000 / mostFrames));
    }
}

constexpr int NoScreen = 3;                              // exit status for ./play

static int Play(Options options)
{
    // This asks whether a seed was given, not what it is, so 0 is a seed too.
    if (options.seed) RepeatChances(*options.seed);
    // Must come before DataFolder() is asked for the journal's place in the next line.
    if (!options.data.empty()) SetDataFolder(options.data);
    SetOutsideJournal(DataFolder().Of("outside.jsonl"));
    StandIns().cloud.document = options.cloud;
    ThisDevice().language = ChosenLanguage();
    StartEngine();
    if (!options.headless)                               // workers do this while the window opens
    {
        ReadModelsAhead(options.scene);
        if (options.scene == Options().scene) ReadInterfaceAhead();                      // other scenes may have no interface
    }
    std::unique_ptr<Display> display;
    if (!options.headless)
        try { display = std::make_unique<Display>(Display::Wish{}); }
        catch (const std::exception& e)
        {
            std::printf("There is no screen to play on (%s).\n", e.what());
            if (options.script.empty()) return NoScreen;
            // With a script the game goes on without a window: display stays empty, so there is no
            // sound and RunFreely is used. The flush brings the message out before the script's
            // own output.
            std::fflush(stdout);
        }
    if (display) StartSound(SoundOutput::OpenSpeakers());
    if (std::shared_ptr<Texture> icon = display ? FindTexture("icon") : nullptr) display->SetIcon(*icon);
    if (!LoadObjects(options.scene)) return 1;
    ScriptRunner& script = Create("Script").Add<ScriptRunner>();
    if (!options.script.empty()) script.Play(options.script);
    if (display) RunInWindow(*display, script);
    else RunFreely(script);
    TellQuitting();
    EndTransfers();
    return script.Status();
}

int main(int argc, char** argv)
{
    try
    {
        Options options = Options::Read(argc, argv);
        // fputs returns a negative number when it fails, so the status is 1 if the help couldn't
        // be written and 0 otherwise.
        if (options.help) return std::fputs(Options::Help(), stdout) < 0;
        return Play(options);
    }
    catch (const std::exception& e)
    {
        std::fprintf(stderr, "%s\n", e.what());
        return 2;
    }
}
