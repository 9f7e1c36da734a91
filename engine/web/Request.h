#pragma once
#include "engine/base/Handler.h"
#include "engine/frame/Routine.h"
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Web requests. They run in the background, and their answers come on the main thread:
//     WebTransfer transfer = Send({.url = "https://example.com/news.json"});
//     const WebAnswer& answer = co_await transfer;       // in a routine
namespace engine {

using WebHeaders = std::vector<std::pair<std::string, std::string>>;

struct WebRequest
{
    enum class Method { Get, Head };

    std::string url;                 // http, https or file
    Method method = Method::Get;
    WebHeaders headers;
    float timeout = 60;              // seconds for the whole request; 0: no limit
    // When this is set, the body is written to this file, and not to WebAnswer::body. An existing file is only replaced after a success.
    std::string file;
    // Called with the body on another thread, to check or convert it. When it throws, the result is Unreadable.
    std::function<void(std::string& body)> read;
};
// For WebRequest::read: throws when the body isn't UTF-8, and removes a byte order mark.
void ReadAsText(std::string& body);

enum class WebResult
{
    Success,
    NoConnection, // wrong address, no network, connection lost, or timeout
    StatusError,  // the server has answered with 4xx or 5xx
    Unreadable,   // the body couldn't be converted, or the file couldn't be written
};
struct WebAnswer
{
    WebResult result = WebResult::Success;
    int status = 0;                  // the HTTP status; 0 for files, and when no server has answered
    std::string error;               // the reason of a failure, for the log
    WebHeaders headers;              // names in lower case
    std::string body;

    // The value of a header; empty when the server didn't send it.
    std::string_view Header(std::string_view lowerCaseName) const;
};

// Refers to a request that was sent. Destroying this object doesn't stop the request. Keep it in a variable for `co_await`, not in a temporary.
class WebTransfer
{
public:
    bool IsDone() const;
    // The received share of the body, 0…1; 0 while its length isn't known.
    float Progress() const;
    // Only valid when IsDone().
    const WebAnswer& Answer() const;
    // Stops the request. Its handler isn't called any more.
    void Stop();

private:
    friend WebTransfer Send(WebRequest, Handler<const WebAnswer&>);
    friend class Transfers;
    struct State;
    std::shared_ptr<State> state;
};
// Sends a request. The handler is called in a later frame, also after a failure. With an invalid address, the transfer is done at once.
WebTransfer Send(WebRequest request, Handler<const WebAnswer&> then = {});
// Stops all requests, and waits until their thread has ended. Call it before the program ends.
void EndTransfers();

struct WebTransferEnd : RoutineCondition
{
    const WebTransfer& transfer;
    explicit WebTransferEnd(const WebTransfer& t)
        : RoutineCondition{[](RoutineCondition& me) { return static_cast<WebTransferEnd&>(me).transfer.IsDone(); }}, transfer(t) {}
    const WebAnswer& await_resume() const { return transfer.Answer(); }
};
inline WebTransferEnd operator co_await(const WebTransfer& transfer) { return WebTransferEnd(transfer); }

}
