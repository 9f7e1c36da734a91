#include "app/Options.h"
#include "engine/Engine.h"
#include "engine/outside/StandIns.h"
#include "engine/script/Script.h"
#include "engine/storage/Files.h"
#include <cstdio>

using namespace engine;

// Until the game has a first scene of its own, it opens the playground.
static int Play(const Options& options)
{
    if (!options.data.empty()) SetDataFolder(options.data);
    SetOutsideJournal(DataFolder().Of("outside.jsonl"));
    StandIns().cloud.document = options.cloud;
    StartEngine();
    if (!LoadObjects(options.scene)) return 1;
    ScriptRunner& script = Create("Script").Add<ScriptRunner>();
    if (!options.script.empty()) script.Play(options.script);
    while (!script.HasEnded()) RunFrame(1 / 60.f);
    TellQuitting();
    return script.Status();
}

int main(int argc, char** argv)
{
    try
    {
        Options options = Options::Read(argc, argv);
        if (options.help) return std::fputs(Options::Help(), stdout) < 0;
        return Play(options);
    }
    catch (const std::exception& e)
    {
        std::fprintf(stderr, "%s\n%s", e.what(), Options::Help());
        return 2;
    }
}
