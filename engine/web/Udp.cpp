/*
 * Sends one datagram and blocks the calling thread for a single reply; a failed lookup,
 * connection, send or receive gives nullopt, and nothing is sent again.
 */
#include "engine/web/Udp.h"
#include <netdb.h>
#include <sys/socket.h>
#include <sys/time.h>
#include <unistd.h>

namespace engine {

std::optional<std::string> AskByUdp(const std::string& server, int port, std::string_view question, float seconds)
{
    addrinfo wanted{}, *found = nullptr;
    // The family stays 0 (AF_UNSPEC), so the server may have an IPv4 or an IPv6 address.
    wanted.ai_socktype = SOCK_DGRAM;
    if (getaddrinfo(server.c_str(), std::to_string(port).c_str(), &wanted, &found) != 0) return std::nullopt;
    std::optional<std::string> answer;
    if (int socket = ::socket(found->ai_family, SOCK_DGRAM | SOCK_CLOEXEC, 0); socket >= 0)
    {
        auto microseconds = int64_t(std::max(seconds, 0.001f) * 1e6f); // at least 1 ms, since 0 would mean to wait for ever
        // 1.5 s gives 1 s and 500'000 µs, as the second field must stay below a million.
        timeval limit{time_t(microseconds / 1'000'000), suseconds_t(microseconds % 1'000'000)};
        setsockopt(socket, SOL_SOCKET, SO_RCVTIMEO, &limit, sizeof limit);
        // A longer datagram is cut to this size; an empty one still counts as an answer.
        char buffer[2048];
        // A connected socket only accepts answers from this server.
        if (connect(socket, found->ai_addr, found->ai_addrlen) == 0 && send(socket, question.data(), question.size(), 0) >= 0)
            if (ssize_t size = recv(socket, buffer, sizeof buffer, 0); size >= 0) answer = std::string(buffer, size_t(size));
        close(socket);
    }
    freeaddrinfo(found);
    return answer;
}

}
