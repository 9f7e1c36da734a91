#pragma once
#include "engine/base/Handler.h"
#include "engine/frame/Routine.h"
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Web requests that run in the background; their answers arrive on the main thread.
namespace engine {

using WebHeaders = std::vector<std::pair<std::string, std::string>>;

struct WebRequest
{
    enum class Method { Get, Head };

    std::string url;                 // http, https or file
    Method method = Method::Get;
    WebHeaders headers;
    float timeout = 60;              // seconds for all of it; 0: as long as it takes
    // The body goes into this file instead, as it arrives; what stands there is replaced only by a success.
    std::string file;
    // Turns the body into what is wanted, on another thread; the answer is unreadable when it throws.
    std::function<void(std::string& body)> read;
};
// For WebRequest::read: the body must be UTF-8. Takes off a byte order mark.
void ReadAsText(std::string& body);

enum class WebResult
{
    Success,
    NoConnection, // no such address, no network, cut off, too late
    StatusError,  // the server said 4xx or 5xx
    Unreadable,   // the body could not be read, or kept
};
struct WebAnswer
{
    WebResult result = WebResult::Success;
    int status = 0;                  // 0 for files and when no server answered
    std::string error;               // for the log; empty after a success
    WebHeaders headers;              // names in lower case
    std::string body;

    // Empty when the server didn't send it.
    std::string_view Header(std::string_view lowerCaseName) const;
};

// Names a request that was sent. Nothing ends when it is dropped. Name it before you `co_await` it.
class WebTransfer
{
public:
    bool IsDone() const;
    // 0…1; 0 while the length isn't known.
    float Progress() const;
    // Once it is done.
    const WebAnswer& Answer() const;
    // Ends it; it never answers then.
    void Stop();

private:
    friend WebTransfer Send(WebRequest, Handler<const WebAnswer&>);
    friend class Transfers;
    struct State;
    std::shared_ptr<State> state;
};
// The handler is called in a later frame, whatever happens. A text that is no address is done at once.
WebTransfer Send(WebRequest request, Handler<const WebAnswer&> then = {});
// For the end of the program, which has to wait for it: none answers any more.
void EndTransfers();

struct WebTransferEnd : RoutineCondition
{
    const WebTransfer& transfer;
    explicit WebTransferEnd(const WebTransfer& t)
        : RoutineCondition{[](RoutineCondition& me) { return static_cast<WebTransferEnd&>(me).transfer.IsDone(); }}, transfer(t) {}
    bool await_ready() const { return transfer.IsDone(); }
    void await_suspend(Routine::Frame frame) { Wait(frame); }
    const WebAnswer& await_resume() const { return transfer.Answer(); }
};
inline WebTransferEnd operator co_await(const WebTransfer& transfer) { return WebTransferEnd(transfer); }

}
