#pragma once
#include <string>

namespace core {

struct BuildVersion
{
    // The text that the build has left in the resource "utils_version"; "0" when there is none.
    static std::string GetBuildVersion();
};

}
