#pragma once
#include "engine/base/DateTime.h"
#include <map>
#include <string>

namespace lives {

using namespace engine;

// Sees to it that nothing waits for ever: whatever takes time needs a timer that runs, and one that runs has to run down.
class Clocks
{
public:
    // Once a minute. What hangs is an error in the log.
    void Look();

private:
    struct Hand { DateTime start; TimeSpan rest; };
    std::map<std::string, Hand> seen;
    double looked = 0;
};

}
