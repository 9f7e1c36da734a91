#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Sends one datagram and waits for the answer of that server. Nothing when it can't be found or doesn't answer in time.
std::optional<std::string> AskByUdp(const std::string& server, int port, std::string_view question, float seconds);

}
