#pragma once
#include <string>

namespace core {

struct BuildVersion
{
    // The text that the build has left for it; "0" when there is none.
    static std::string GetBuildVersion();
};

}
