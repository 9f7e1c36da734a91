/*
 * Judges the device by its memory, shader level, and the texts that name its graphics and system.
 * The two answers aren't opposites: a device with 2500 of memory can be neither high nor
 * unsupported.
 */
#include "game/core/tools/Helper.h"
#include "engine/base/Text.h"
#include "engine/outside/Outside.h"
#include "game/Game.h"
#include <fnmatch.h>

namespace core {

static bool Matches(const std::string& text, std::initializer_list<const char*> patterns)
{
    // Only the text is lowered, so patterns must be written in small letters. One without
    // asterisks has to match the whole text.
    std::string lower = ToLower(text);
    return std::any_of(patterns.begin(), patterns.end(), [&](const char* pattern) { return fnmatch(pattern, lower.c_str(), 0) == 0; });
}

// 0 when it is another system.
static int AndroidVersion(const std::string& system)
{
    constexpr std::string_view name = "android os ";
    // The place is found in the lowered copy but used in the original. "Android OS 10 / API-29"
    // gives 10, as atoi stops at the first character that is no digit.
    size_t place = ToLower(system).find(name);
    return place == system.npos ? 0 : std::atoi(system.c_str() + place + name.size());
}

bool Helper::IsDeviseHigh()
{
    const DeviceFacts& device = Outside().device;
    return Matches(device.graphicsVersion, {"*opengl es 3?2*"}) && device.memory >= 3072 && AndroidVersion(device.system) >= 9 && device.shaderLevel > 34;
}
bool Helper::IsDeviseNotSupported()
{
    const DeviceFacts& device = Outside().device;
    return device.shaderLevel < 35 || device.memory < 2048 || Matches(device.graphics, {"rockchip rk3126", "spreadtrum sc7731", "mediatek mt6582m"}) ||
           Matches(device.graphicsVersion, {"*opengl es 2*"}) || Matches(device.system, {"*android os 5*", "*android os 6*", "*android os 7*"});
}

}
