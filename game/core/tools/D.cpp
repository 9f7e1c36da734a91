/*
 * Counts the places in a pattern, and writes a log line if the settings allow logs at that moment.
 */
#include "game/core/tools/D.h"
#include "game/core/settings/DebugSettings.h"

namespace core {

int D::BracketCount(std::string_view pattern)
{
    int count = 0;
    // A place that stands twice counts twice: "{0} and {0}" gives 2, so Format with one value
    // joins instead. An opening brace that is never closed isn't counted.
    for (size_t open = pattern.find('{'), close; open != pattern.npos && (close = pattern.find('}', open)) != pattern.npos; open = pattern.find('{', close))
        count++;
    return count;
}

void D::Write(LogLevel level, std::string_view text)
{
    if (DebugSettings::Current().LogsEnabled)
        Log(level, text);
}

}
