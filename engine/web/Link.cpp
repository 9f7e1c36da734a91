#include "engine/web/Link.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include <SDL.h>
#include <filesystem>
#include <unistd.h>

namespace engine {

static bool IsPlain(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9'); }

// Whether there is a program that opens links. Without one, SDL_OpenURL would seem to succeed.
static bool HasOpener()
{
#if defined(__linux__) && !defined(__ANDROID__)
    const char* folders = std::getenv("PATH");
    return std::ranges::any_of(Split(folders ? folders : "", ':'), [](const std::string& folder) { return access((folder + "/xdg-open").c_str(), X_OK) == 0; });
#else
    return true;
#endif
}

bool OpenLink(const std::string& address)
{
    // An address without a scheme could be taken for a file, or for an option of the program that opens it.
    size_t scheme = address.find(':');
    if (scheme == address.npos || scheme == 0 || !std::all_of(address.begin(), address.begin() + ptrdiff_t(scheme), IsPlain))
    {
        LogError("\"" + address + "\" is no address to open");
        return false;
    }
    // This starts the program directly, without a shell that could misread the address.
    const bool hasOpener = HasOpener();
    if (hasOpener && SDL_OpenURL(address.c_str()) == 0) return true;
    LogWarning(std::string("a link was not opened: ") + (hasOpener ? SDL_GetError() : "nothing here opens any"));
    return false;
}

std::string EscapeForLink(std::string_view text)
{
    std::string escaped;
    for (char c : text)
        if (IsPlain(c) || std::strchr("-_.~", c ? c : ' ')) escaped += c;
        else
            for (char part : {'%', "0123456789ABCDEF"[uint8_t(c) >> 4], "0123456789ABCDEF"[c & 15]}) escaped += part;
    return escaped;
}

std::string FileLink(const std::string& path)
{
    std::string link = "file://";
    for (const std::filesystem::path& part : std::filesystem::absolute(path))
        link += part == "/" ? "" : "/" + EscapeForLink(part.string());
    return link;
}

}
