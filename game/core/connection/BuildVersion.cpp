#include "game/core/connection/BuildVersion.h"
#include "engine/storage/Files.h"

namespace core {

std::string BuildVersion::GetBuildVersion()
{
    static std::string version;
    if (version.empty())
        try { version = engine::ReadResource("utils_version"); }
        catch (const engine::FileError&) { return "0"; }
    return version;
}

}
