#pragma once
#include <string>
#include <string_view>

namespace engine {

// Opens an address such as "https://…" or "mailto:…" with the program that the device has for it. False when it can't.
bool OpenLink(const std::string& address);
// A text as it may stand inside an address: everything but letters, digits and "-_.~" as %XX.
std::string EscapeForLink(std::string_view text);
// The address of a file on this device.
std::string FileLink(const std::string& path);

}
