/*
 * Tests web transfers, UDP questions and the opening of links against partners that the tests run
 * themselves: a LocalServer, a plain datagram socket and a shell script. Ask is the usual path for
 * a web request: it sends, lets WaitFor run frames until the transfer is done, and returns the
 * answer. Tests that stop transfers or run several at once call Send and WaitFor themselves.
 */
#include "engine/Engine.h"
#include "engine/storage/Files.h"
#include "engine/web/Link.h"
#include "engine/web/Request.h"
#include "engine/web/Udp.h"
#include "tests/engine/web/LocalServer.h"
#include <filesystem>
#include <gtest/gtest.h>
#include <unistd.h>

using namespace engine;

namespace {

// Gives up after 5000 rounds of at least 1 ms each, so a stuck transfer fails the test instead of
// hanging it. The ASSERT leaves only this function; the caller goes on.
void WaitFor(const WebTransfer& transfer)
{
    for (int i = 0; i < 5000 && !transfer.IsDone(); i++)
    {
        usleep(1000);
        RunFrame(0.001f);
    }
    ASSERT_TRUE(transfer.IsDone());
}
WebAnswer Ask(WebRequest request)
{
    WebTransfer transfer = Send(std::move(request));
    WaitFor(transfer);
    return transfer.Answer();
}

TEST(Web, OutcomesAreToldApart)
{
    LocalServer server;
    // The body is a byte order mark of three bytes and six bytes of UTF-8. Read as text it comes
    // without the mark, while the HEAD request further down reports all 9 bytes.
    server.Set("/fine", {.body = "\xef\xbb\xbfgr\xc3\xbc\xc3\x9f", .headers = "Date: Sun, 06 Nov 1994 08:49:37 GMT\r\n"});
    server.Set("/moved", {.status = 302, .headers = "Location: /fine\r\n"});
    server.Set("/teapot", {.body = "no", .status = 418});
    // These are Latin-1 bytes and no valid UTF-8, so reading them as text fails although the
    // status is 200.
    server.Set("/latin", {"gr\xfc\xdf"});
    // A connection that breaks after the head still reports status 200. The slow reply below
    // outlasts the timeout of 0.5 s before any head arrives, so its status is 0.
    server.Set("/cut", {.body = std::string(50000, 'x'), .cutAfter = 20000});
    server.Set("/slow", {.body = "x", .delay = 3});
    struct { const char* path; WebResult result; int status; } cases[] = {
        {"/fine", WebResult::Success, 200}, {"/moved", WebResult::Success, 200}, {"/teapot", WebResult::StatusError, 418},
        {"/latin", WebResult::Unreadable, 200}, {"/cut", WebResult::NoConnection, 200}, {"/slow", WebResult::NoConnection, 0}};
    for (auto& [path, result, status] : cases)
    {
        WebAnswer answer = Ask({.url = server.Url(path), .headers = {{"X-Mark", "7"}}, .timeout = 0.5f, .read = ReadAsText});
        EXPECT_EQ(answer.result, result) << path;
        EXPECT_EQ(answer.status, status) << path;
        EXPECT_EQ(answer.error.empty(), result == WebResult::Success) << path;
        // Only "/fine" and "/moved" get here. The redirect ends at "/fine", so both show the same
        // body and date, and the header is found whatever its case.
        if (result == WebResult::Success)
        {
            EXPECT_EQ(answer.body, "gr\xc3\xbc\xc3\x9f");
            EXPECT_EQ(answer.Header("date"), "Sun, 06 Nov 1994 08:49:37 GMT");
        }
    }
    EXPECT_NE(server.Requests()[0].find("\r\nX-Mark: 7\r\n"), std::string::npos);
    WebAnswer head = Ask({.url = server.Url("/fine"), .method = WebRequest::Method::Head});
    EXPECT_EQ(head.Header("content-length"), "9");
    EXPECT_EQ(head.body, "");
    // 65 MiB is more than an answer may hold in memory. The transfer fails and drops what it had
    // already received.
    server.Set("/endless", {.body = std::string(65 << 20, ' ')});
    const WebAnswer endless = Ask({.url = server.Url("/endless")});
    EXPECT_EQ(endless.result, WebResult::Unreadable);
    EXPECT_EQ(endless.body, "") << "nobody keeps half an answer in memory";
    EXPECT_EQ(Ask({.url = "http://127.0.0.1:1/"}).result, WebResult::NoConnection);
    // An address without a scheme is done as soon as Send returns, without a single frame.
    EXPECT_TRUE(Send({.url = "Config"}).IsDone());
}

TEST(Web, FileIsReplacedOnlyBySuccess)
{
    // The space and the '#' put FileLink to the test: left as it is, '#' would start a fragment
    // and cut the path short. The process id keeps parallel runs apart.
    Folder folder(testing::TempDir() + "web test #" + std::to_string(getpid()));
    folder.Write("map", "old");
    LocalServer server;
    server.Set("/map", {"new"});
    server.Set("/empty", {""});
    server.Set("/cut", {.body = std::string(50000, 'x'), .cutAfter = 20000});
    for (const char* failing : {"/none", "/cut"})
    {
        EXPECT_NE(Ask({.url = server.Url(failing), .file = folder.Of("map")}).result, WebResult::Success);
        EXPECT_EQ(folder.Read("map"), "old") << failing;
    }
    EXPECT_EQ(Ask({.url = server.Url("/map"), .file = folder.Of("map")}).result, WebResult::Success);
    EXPECT_EQ(folder.Read("map"), "new");
    EXPECT_EQ(Ask({.url = FileLink(folder.Of("map"))}).body, "new");
    // An empty body is a success like any other and replaces the file with an empty one.
    EXPECT_EQ(Ask({.url = server.Url("/empty"), .file = folder.Of("map")}).result, WebResult::Success);
    EXPECT_EQ(folder.Read("map"), "");
    // The server answers well, but a folder can't be replaced by the received file.
    EXPECT_EQ(Ask({.url = server.Url("/map"), .file = folder.Path()}).result, WebResult::Unreadable);
    std::filesystem::remove_all(folder.Path());
}

// Collects what reaches it, so a test sees which requests called back and how often.
struct Listener : Mortal
{
    std::vector<std::string> bodies;
    void Take(const WebAnswer& answer) { bodies.push_back(answer.body); }
};

TEST(Web, StoppedAndOrphanedRequestsStaySilent)
{
    LocalServer server;
    server.Set("/slow", {.body = "slow", .delay = 0.05f});
    server.Set("/quick", {"quick"});
    Listener listener;
    {
        // Destroyed before any frame runs, while its request is still under way; the answer must
        // not be delivered to it.
        Listener gone;
        Send({.url = server.Url("/quick")}, {&gone, &Listener::Take});
    }
    WebTransfer stopped = Send({.url = server.Url("/slow")}, {&listener, &Listener::Take});
    stopped.Stop();
    // The same delay as the stopped request, but sent later. When this one is done, the stopped
    // one would have had its time too, so a single "slow" shows that it kept silent.
    WaitFor(Send({.url = server.Url("/slow")}, {&listener, &Listener::Take}));
    EXPECT_EQ(listener.bodies, std::vector<std::string>{"slow"});
    EXPECT_FALSE(stopped.IsDone());
}

TEST(Web, ManyAtOnce)
{
    LocalServer server;
    std::vector<WebTransfer> transfers;
    for (int i = 0; i < 30; i++)
    {
        std::string path = "/" + std::to_string(i);
        // Every path has its own letter, so bytes that end up in the wrong transfer show.
        server.Set(path, {std::string(100000, char('A' + i))});
        transfers.push_back(Send({.url = server.Url(path)}));
    }
    for (int i = 0; i < 30; i++)
    {
        WaitFor(transfers[size_t(i)]);
        EXPECT_EQ(transfers[size_t(i)].Answer().body, std::string(100000, char('A' + i)));
        EXPECT_EQ(transfers[size_t(i)].Progress(), 1);
    }
}

TEST(Web, DatagramIsAnsweredOrTimesOut)
{
    int server = socket(AF_INET, SOCK_DGRAM, 0);
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    bind(server, reinterpret_cast<sockaddr*>(&place), sizeof place);
    socklen_t size = sizeof place;
    getsockname(server, reinterpret_cast<sockaddr*>(&place), &size);
    int port = ntohs(place.sin_port);
    // Nobody answers and the time is 0, but the question has been sent and stays in the socket's
    // queue.
    EXPECT_EQ(AskByUdp("127.0.0.1", port, "time?", 0), std::nullopt);
    std::thread answering([server] {
        char question[100];
        sockaddr_in from;
        for (int i = 0; i < 2; i++) // the unanswered one still waits there
        {
            socklen_t size = sizeof from;
            recvfrom(server, question, sizeof question, 0, reinterpret_cast<sockaddr*>(&from), &size);
        }
        // The last datagram read fills from, so the answer goes to the second question, whose
        // asker is still waiting.
        sendto(server, "noon", 4, 0, reinterpret_cast<sockaddr*>(&from), sizeof from);
    });
    EXPECT_EQ(AskByUdp("127.0.0.1", port, "time?", 3), "noon");
    answering.join();
    close(server);
}

TEST(Web, LinksReachTheirProgramUntouched)
{
    Folder folder(testing::TempDir() + "link-test");
    std::string seen = std::filesystem::absolute(folder.Of("seen")).string();
    // Writes its arguments one to a line. The rename at the end makes "seen" appear only once it
    // is complete, since the test reads it as soon as it exists.
    folder.Write("xdg-open", "#!/bin/sh\nprintf '%s\\n' \"$@\" > '" + seen + ".part'; mv '" + seen + ".part' '" + seen + "'\n");
    std::filesystem::permissions(folder.Of("xdg-open"), std::filesystem::perms::owner_all);
    std::string path = getenv("PATH");
    // The script's folder goes in front so that it is found first; the rest must stay, because the
    // script needs mv.
    setenv("PATH", (std::filesystem::absolute(folder.Path()).string() + ":" + path).c_str(), 1);
    // A shell would run the parts in $() and backticks. They have to arrive as they are, within
    // one argument and so on one line.
    std::string link = "mailto:help?subject=" + EscapeForLink("A & B ü") + "&body=$(touch x);`id`'\"";
    EXPECT_TRUE(OpenLink(link));
    for (int i = 0; i < 2000 && !folder.Has("seen"); i++) usleep(1000);
    EXPECT_EQ(folder.Read("seen"), "mailto:help?subject=A%20%26%20B%20%C3%BC&body=$(touch x);`id`'\"\n");
    LogCapture log;
    setenv("PATH", "/nowhere", 1);
    EXPECT_FALSE(OpenLink(link)) << "nothing opens it";
    setenv("PATH", path.c_str(), 1);
    // PATH is restored by now, so the refusal comes from the text: one looks like an option, one
    // has no scheme, one an empty scheme, and one a space in it.
    for (const char* refused : {"--help", "/etc/passwd", ":", "a b:c"}) EXPECT_FALSE(OpenLink(refused)) << refused;
    std::filesystem::remove_all(folder.Path());
}

}
