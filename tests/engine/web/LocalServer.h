/*
 * Listens on the loopback address and answers each HTTP request with the reply a test has set for
 * its path. One thread accepts connections and starts a further thread for each, which reads the
 * head, records it and copies the reply under the lock, then waits and sends without it. A test
 * may therefore call Set, Release and Requests while answers are under way. The destructor ends
 * the waits and joins all threads before the members go.
 */
#pragma once
#include <arpa/inet.h>
#include <atomic>
#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>
#include <vector>

// A web server on this machine that says what a test wants, late or half if it must.
class LocalServer
{
public:
    // An aggregate, so tests can write {"new"} or name single fields; named fields must keep the
    // order of declaration.
    struct Reply
    {
        std::string body;
        int status = 200;
        std::string headers;        // further headers; each line ends with "\r\n"
        float delay = 0;            // seconds before anything is sent
        size_t cutAfter = SIZE_MAX; // bytes of the body after which the connection breaks
        bool held = false;          // sends nothing before Release
    };

    LocalServer()
    {
        listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
        sockaddr_in place{};
        place.sin_family = AF_INET;
        place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        // The port is still 0, which lets the system choose a free one; getsockname then tells
        // which.
        bind(listener, reinterpret_cast<sockaddr*>(&place), sizeof place);
        listen(listener, 64);
        socklen_t size = sizeof place;
        getsockname(listener, reinterpret_cast<sockaddr*>(&place), &size);
        address = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port));
        // Only this thread touches guests until the destructor has joined it, so the list needs no
        // lock. The loop ends when accept fails after the shutdown.
        accepting = std::thread([this] {
            for (int guest; (guest = accept(listener, nullptr, nullptr)) >= 0;)
                guests.emplace_back([this, guest] { Serve(guest); });
        });
    }
    ~LocalServer()
    {
        // The flag goes first so that delayed and held replies stop waiting. The accepting thread
        // is joined before the guests because it could still add one.
        ending = true;
        shutdown(listener, SHUT_RDWR);
        accepting.join();
        for (std::thread& guest : guests) guest.join();
        close(listener);
    }

    // "http://127.0.0.1:PORT" and the path.
    std::string Url(const std::string& path = "/") const { return address + path; }
    void Set(const std::string& path, Reply reply)
    {
        std::lock_guard guard(lock);
        replies[path] = std::move(reply);
    }
    // Stays in force: replies held later are sent at once too.
    void Release() { released = true; }
    // The first line and headers of all requests so far, such as "GET /map HTTP/1.1\r\nHost: …".
    std::vector<std::string> Requests() const
    {
        std::lock_guard guard(lock);
        return requests;
    }
    size_t Count(const std::string& path) const
    {
        size_t count = 0;
        // The spaces on both sides keep "/map" from counting requests for "/map2" or "/old/map".
        for (const std::string& head : Requests()) count += head.find(" " + path + " ") != head.npos;
        return count;
    }

private:
    void Serve(int guest)
    {
        std::string head;
        char buffer[4096];
        while (head.find("\r\n\r\n") == head.npos)
        {
            ssize_t size = recv(guest, buffer, sizeof buffer, 0);
            if (size <= 0)
            {
                close(guest);
                return;
            }
            head.append(buffer, size_t(size));
        }
        // For "GET /map HTTP/1.1" start is 4 and the next space is at 8, which leaves "/map". A
        // path without a reply gets an empty 404.
        size_t start = head.find(' ') + 1;
        Reply reply{"", 404};
        {
            std::lock_guard guard(lock);
            requests.push_back(head);
            if (auto found = replies.find(head.substr(start, head.find(' ', start) - start)); found != replies.end()) reply = found->second;
        }
        for (float waited = 0; waited < reply.delay && !ending; waited += 0.005f) usleep(5000);
        while (reply.held && !released && !ending) usleep(1000);
        // Content-Length names the whole body even if cutAfter shortens it, which is how a client
        // can tell that something is missing. HEAD gets the same length and no body.
        std::string answer = "HTTP/1.1 " + std::to_string(reply.status) + (reply.status == 200 ? " OK" : " Something else")
            + "\r\nConnection: close\r\nContent-Length: " + std::to_string(reply.body.size()) + "\r\n" + reply.headers + "\r\n";
        if (!head.starts_with("HEAD")) answer.append(reply.body, 0, reply.cutAfter);
        for (size_t sent = 0; sent < answer.size();)
        {
            // Without MSG_NOSIGNAL, a client that has hung up would end the whole test program by
            // SIGPIPE. One call may send only a part, hence the loop.
            ssize_t size = send(guest, answer.data() + sent, answer.size() - sent, MSG_NOSIGNAL);
            if (size <= 0) break;
            sent += size_t(size);
        }
        close(guest);
    }

    int listener;
    std::string address;
    std::atomic<bool> ending = false, released = false;
    std::thread accepting;
    std::vector<std::thread> guests;
    mutable std::mutex lock;
    std::map<std::string, Reply> replies;
    std::vector<std::string> requests;
};
