#pragma once
#include <string>
#include <string_view>

namespace engine {

// Opens an address such as "https://…" or "mailto:…" with the browser or another program of the device. False when that fails.
bool OpenLink(const std::string& address);
// Converts a text so that it can be a part of an address: everything except letters, digits and "-_.~" becomes %XX.
std::string EscapeForLink(std::string_view text);
// The address of a file on this device.
std::string FileLink(const std::string& path);

}
