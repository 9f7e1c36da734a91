#pragma once
#include "engine/base/DateTime.h"
#include <map>
#include <string>

namespace lives {

using namespace engine;

// Checks that nothing waits for ever: all that takes time needs a timer, and the time that this has left must become less.
class Clocks
{
public:
    // Can be called in each frame, and looks once a minute. A timer that hangs is an error in the log.
    void Look();

private:
    struct Hand { DateTime start; TimeSpan rest; };
    std::map<std::string, Hand> seen;
    double looked = 0;
};

}
