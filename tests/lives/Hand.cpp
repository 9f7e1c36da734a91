#include "engine/base/Text.h"
#include "engine/frame/Clock.h"
#include "engine/script/Script.h"
#include <cstdio>
#include <iostream>

// For playing by hand without a window: steps are typed one by one, and time stands still in between.
namespace lives {

using namespace engine;

static Routine Play(ScriptWords)
{
    SetDeviceTime(DeviceTime());                         // so that journeys and benches wait, too
    for (std::string line; std::getline(std::cin, line) && line != "quit";)
    {
        if (Trim(line).empty() || line.starts_with('#'))
            continue;
        std::string failure;
        try
        {
            Routine step = ScriptLine(line);
            co_await step;
        }
        catch (const std::exception& e) { failure = e.what(); }
        std::printf("-- minute %.1f, %s: %s\n", UnscaledTime() / 60, line.c_str(), failure.empty() ? "done" : failure.c_str());
        std::fflush(stdout);
    }
}
static const bool added = (AddScriptStep("hand", Play), true);

}
