#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Sends a datagram to a server, and blocks until that answers. Nothing when the server isn't found, or doesn't answer within so many seconds.
std::optional<std::string> AskByUdp(const std::string& server, int port, std::string_view question, float seconds);

}
