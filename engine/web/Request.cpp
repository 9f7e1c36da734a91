#include "engine/web/Request.h"
#include "engine/base/Text.h"
#include "engine/frame/Frame.h"
#include "engine/storage/Files.h"
#include <atomic>
#include <curl/curl.h>
#include <dlfcn.h>
#include <mutex>
#include <thread>

namespace engine {

struct WebTransfer::State
{
    WebRequest request;
    Handler<const WebAnswer&> then;
    WebAnswer answer;
    std::atomic<float> progress = 0;
    std::atomic<bool> stopped = false;
    bool done = false; // only used on the main thread

    // Only used on the thread of the transfers.
    std::unique_ptr<FileWriter> file;
    std::string failure; // why the body couldn't be stored
    CURL* curl = nullptr;
    curl_slist* headers = nullptr;
};

// The functions of libcurl, under their own names. The library is loaded when it is first needed.
struct Curl
{
    void* library = nullptr;
#define FUNCTION(name) decltype(&::name) name = library ? reinterpret_cast<decltype(&::name)>(dlsym(library, #name)) : nullptr
    FUNCTION(curl_global_init);
    FUNCTION(curl_slist_append);
    FUNCTION(curl_slist_free_all);
    FUNCTION(curl_easy_init);
    FUNCTION(curl_easy_setopt);
    FUNCTION(curl_easy_getinfo);
    FUNCTION(curl_easy_strerror);
    FUNCTION(curl_easy_cleanup);
    FUNCTION(curl_multi_init);
    FUNCTION(curl_multi_add_handle);
    FUNCTION(curl_multi_remove_handle);
    FUNCTION(curl_multi_perform);
    FUNCTION(curl_multi_info_read);
    FUNCTION(curl_multi_poll);
    FUNCTION(curl_multi_wakeup);
    FUNCTION(curl_multi_cleanup);
#undef FUNCTION
};

// Runs all transfers on one thread. That also loads the library, which needs thirty others, so that the start of the game doesn't wait for them.
class Transfers : Curl
{
public:
    using Item = std::shared_ptr<WebTransfer::State>;

    static Transfers& Instance()
    {
        static Transfers transfers;
        return transfers;
    }
    void Add(Item item)
    {
        {
            std::lock_guard guard(lock);
            if (isMissing) return Refuse(std::move(item), "libcurl.so.4 is missing");
            fresh.push_back(std::move(item));
        }
        Wake();
    }
    void Wake()
    {
        if (CURLM* ready = multi) curl_multi_wakeup(ready);
    }
    static inline std::atomic<bool> isMade = false;
    // Must be called before the program ends: then the libraries free their own data, and nothing may use them any more.
    void End()
    {
        if (!thread.joinable()) return;
        ending = true;
        Wake();
        thread.join();
        if (CURLM* last = multi.exchange(nullptr)) curl_multi_cleanup(last);
    }
    // Can be called on any thread.
    static void Refuse(Item item, std::string why)
    {
        item->answer.result = WebResult::NoConnection;
        item->answer.error = std::move(why);
        Post([item = std::move(item)] { Answer(*item); });
    }
    // Called on the main thread.
    static void Answer(WebTransfer::State& item)
    {
        if (item.stopped) return;
        item.done = true;
        if (item.answer.result == WebResult::Success) item.progress = 1;
        item.then(item.answer);
    }

private:
    Transfers() : thread([this] { Run(); }) { isMade = true; }
    ~Transfers() { End(); }

    bool Load()
    {
        static_cast<Curl&>(*this) = {dlopen("libcurl.so.4", RTLD_NOW)};
        if (!library) return false;
        curl_global_init(CURL_GLOBAL_ALL);
        multi = curl_multi_init();
        return multi != nullptr;
    }
    void Run()
    {
        if (!Load())
        {
            std::lock_guard guard(lock);
            isMissing = true;
            for (Item& item : fresh) Refuse(std::move(item), "libcurl.so.4 is missing");
            fresh.clear();
            return;
        }
        while (!ending)
        {
            for (Item& item : TakeFresh()) Start(std::move(item));
            for (size_t i = running.size(); i-- > 0;)
                if (running[i]->stopped) Release(Take(i));
            int count = 0;
            curl_multi_perform(multi, &count);
            for (int left; CURLMsg* message = curl_multi_info_read(multi, &left);)
                if (message->msg == CURLMSG_DONE) Finish(message->easy_handle, message->data.result);
            curl_multi_poll(multi, nullptr, 0, running.empty() ? 3600'000 : 1000, nullptr);
        }
        while (!running.empty()) Release(Take(running.size() - 1));
    }
    Item Take(size_t index)
    {
        Item item = std::move(running[index]);
        running.erase(running.begin() + ptrdiff_t(index));
        return item;
    }
    std::vector<Item> TakeFresh()
    {
        std::lock_guard guard(lock);
        return std::exchange(fresh, {});
    }

    void Start(Item item)
    {
        const WebRequest& request = item->request;
        CURL* curl = item->curl = curl_easy_init();
        curl_easy_setopt(curl, CURLOPT_URL, request.url.c_str());
        curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https,file");
        curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
        curl_easy_setopt(curl, CURLOPT_MAXREDIRS, 10L);
        curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(curl, CURLOPT_QUICK_EXIT, 1L);  // otherwise the end of a transfer, and of the game, waits for a name server that doesn't answer
        curl_easy_setopt(curl, CURLOPT_NOBODY, long(request.method == WebRequest::Method::Head));
        curl_easy_setopt(curl, CURLOPT_TIMEOUT_MS, long(request.timeout * 1000));
        curl_easy_setopt(curl, CURLOPT_BUFFERSIZE, 256L * 1024);
        for (auto& [name, value] : request.headers)
            item->headers = curl_slist_append(item->headers, (name + ": " + value).c_str());
        curl_easy_setopt(curl, CURLOPT_HTTPHEADER, item->headers);
        curl_easy_setopt(curl, CURLOPT_PRIVATE, item.get());
        curl_easy_setopt(curl, CURLOPT_HEADERDATA, item.get());
        curl_easy_setopt(curl, CURLOPT_HEADERFUNCTION, TakeHeader);
        curl_easy_setopt(curl, CURLOPT_WRITEDATA, item.get());
        curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, TakeBody);
        curl_easy_setopt(curl, CURLOPT_XFERINFODATA, item.get());
        curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, TakeProgress);
        curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
        curl_multi_add_handle(multi, curl);
        running.push_back(std::move(item));
    }

    static size_t TakeHeader(char* text, size_t, size_t size, WebTransfer::State* item)
    {
        std::string_view line(text, size);
        while (!line.empty() && (line.back() == '\r' || line.back() == '\n')) line.remove_suffix(1);
        size_t colon = line.find(':');
        if (line.starts_with("HTTP/"))
        {
            // A status line begins a new answer. After a redirection only the last one counts.
            item->answer.headers.clear();
            item->answer.error = line.substr(std::min(line.find(' ') + 1, line.size()));
        }
        else if (colon != line.npos)
        {
            std::string name = ToLower(line.substr(0, colon));
            line.remove_prefix(std::min(line.find_first_not_of(" \t", colon + 1), line.size()));
            item->answer.headers.emplace_back(std::move(name), line);
        }
        return size;
    }
    static size_t TakeBody(const char* bytes, size_t, size_t size, WebTransfer::State* item)
    {
        try
        {
            if (!item->request.file.empty())
            {
                if (!item->file) item->file = std::make_unique<FileWriter>(item->request.file);
                item->file->Append({bytes, size});
                return size;
            }
            constexpr size_t most = 64 << 20;            // bytes, since a server may send without end
            std::string& body = item->answer.body;
            if (body.empty())
            {
                curl_off_t length = 0;
                Instance().curl_easy_getinfo(item->curl, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
                body.reserve(size_t(std::clamp<curl_off_t>(length, 0, most))); // servers may send a wrong length
            }
            if (size > most - body.size()) throw std::length_error("the answer is too long");
            body.append(bytes, size);
            return size;
        }
        catch (const std::exception& error)
        {
            item->failure = error.what();
            return size + 1; // another number than `size` ends the transfer
        }
    }
    static int TakeProgress(WebTransfer::State* item, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t)
    {
        item->progress = total > 0 ? float(double(now) / double(total)) : 0;
        return 0;
    }

    void Finish(CURL* curl, CURLcode code)
    {
        auto found = std::find_if(running.begin(), running.end(), [&](const Item& item) { return item->curl == curl; });
        Item item = Take(size_t(found - running.begin()));
        WebAnswer& answer = item->answer;
        long status = 0;
        curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
        answer.status = int(status);
        if (code != CURLE_OK) answer.body = {};          // half of it is of no use
        if (!item->failure.empty()) answer.result = WebResult::Unreadable, answer.error = item->failure;
        else if (code != CURLE_OK) answer.result = WebResult::NoConnection, answer.error = curl_easy_strerror(code);
        else if (status >= 400) answer.result = WebResult::StatusError;
        else
        {
            answer.error.clear();
            try
            {
                if (!item->request.file.empty())
                {
                    if (!item->file)
                        item->file = std::make_unique<FileWriter>(item->request.file); // for an empty body, which no write call has come for
                    item->file->Commit();
                }
                if (item->request.read) item->request.read(answer.body);
            }
            catch (const std::exception& error) { answer.result = WebResult::Unreadable, answer.error = error.what(); }
        }
        Release(std::move(item));
    }

    // Hands the transfer to the main thread, since what callers gave to it must be destroyed there.
    void Release(Item item)
    {
        curl_multi_remove_handle(multi, item->curl);
        curl_easy_cleanup(item->curl);
        curl_slist_free_all(item->headers);
        item->file.reset();
        Post([item = std::move(item)] { Answer(*item); });
    }

    std::atomic<CURLM*> multi = nullptr;                 // when it is set, the thread can be woken
    std::atomic<bool> ending = false;
    std::mutex lock;
    bool isMissing = false;
    std::vector<Item> fresh, running;
    std::thread thread;                                  // the last member, since it uses the others
};

bool WebTransfer::IsDone() const { return state && state->done; }
float WebTransfer::Progress() const { return state ? state->progress.load() : 0; }
const WebAnswer& WebTransfer::Answer() const { return state->answer; }
void WebTransfer::Stop()
{
    if (state && !state->stopped.exchange(true) && !state->done) Transfers::Instance().Wake();
}

void EndTransfers()
{
    if (Transfers::isMade) Transfers::Instance().End();
}

WebTransfer Send(WebRequest request, Handler<const WebAnswer&> then)
{
    WebTransfer transfer;
    transfer.state = std::make_shared<WebTransfer::State>();
    transfer.state->request = std::move(request);
    transfer.state->then = std::move(then);
    // An address without a scheme would be taken for the name of a server.
    if (transfer.state->request.url.find("://") != std::string::npos) Transfers::Instance().Add(transfer.state);
    else
    {
        transfer.state->done = true;
        Transfers::Refuse(transfer.state, "\"" + transfer.state->request.url + "\" is no address");
    }
    return transfer;
}

std::string_view WebAnswer::Header(std::string_view name) const
{
    for (auto& [known, value] : headers)
        if (known == name) return value;
    return {};
}

void ReadAsText(std::string& body)
{
    if (body.starts_with("\xef\xbb\xbf")) body.erase(0, 3);
    for (std::string_view rest = body; !rest.empty();)
    {
        std::string_view from = rest;
        if (TakeLetter(rest) == 0xFFFD && !from.starts_with("\uFFFD")) // unless the text really has this letter
            throw std::runtime_error("byte " + std::to_string(body.size() - from.size()) + " is no text");
    }
}

}
