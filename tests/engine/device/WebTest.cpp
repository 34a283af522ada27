#include "engine/device/Web.h"

#include <dlfcn.h>
#include <netdb.h>

#include <filesystem>

#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "tests/support/LocalServer.h"

namespace {
std::timed_mutex nameServer;  // silent while somebody holds it
std::atomic<int> namesAsked = 0;
}  // namespace

/// Stands in front of the system's.
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* wanted, addrinfo** found) {
    if (name && name == std::string_view("silent.example")) {
        ++namesAsked;
        if (nameServer.try_lock_for(std::chrono::seconds(5))) nameServer.unlock();
        return EAI_AGAIN;
    }
    static const auto system = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    return system(name, service, wanted, found);
}

namespace {

struct WebTest : testing::Test {
    ~WebTest() override {
        WebRequest::SetFake({});
        WebRequest::Shutdown();
    }
    static void DeliverUntil(const std::function<bool()>& done, double seconds = 10) {
        const double end = Clock::I().RealTime() + seconds;
        while (!done() && Clock::I().RealTime() < end) {
            WebRequest::Deliver();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    static WebAnswer Ask(WebCall call) {
        std::optional<WebAnswer> answer;
        WebRequest::Send(std::move(call), [&](const WebAnswer& given) { answer = given; });
        EXPECT_FALSE(answer) << "never inside the call";
        DeliverUntil([&] { return answer.has_value(); });
        return answer.value_or(WebAnswer{.connectionError = "(no answer at all)"});
    }
};

TEST_F(WebTest, GetPostAndHeaders) {
    LocalServer server([&](const std::string& request) {
        if (StartsWith(request, "GET /moved")) return Response("302 Found", "", "Location: /there\r\n");
        if (StartsWith(request, "GET /none")) return Response("404 Not Found", "nothing here");
        return Response("200 OK", request, "X-Mine: yes\r\n");
    });
    WebAnswer answer = Ask({.address = server.address + "page", .headers = {{"token", "abc"}, {"empty", ""}}});
    EXPECT_TRUE(answer.Ok());
    EXPECT_TRUE(StartsWith(answer.body, "GET /page HTTP/1.1\r\n")) << answer.body;
    EXPECT_NE(answer.body.find("token: abc\r\n"), std::string::npos);
    EXPECT_NE(answer.body.find("empty:\r\n"), std::string::npos);
    EXPECT_EQ(
        std::count(answer.headers.begin(), answer.headers.end(), std::pair<std::string, std::string>("X-Mine", "yes")),
        1);

    const std::string raw("{\0\xff}", 4);
    answer = Ask(
        {.address = server.address, .method = "POST", .body = raw, .headers = {{"Content-Type", "application/json"}}});
    EXPECT_TRUE(EndsWith(answer.body, "\r\n\r\n" + raw));
    EXPECT_NE(answer.body.find("Content-Type: application/json"), std::string::npos);

    answer = Ask({.address = server.address + "moved"});
    EXPECT_EQ(answer.finalAddress, server.address + "there");
    EXPECT_TRUE(answer.Ok());

    answer = Ask({.address = server.address + "none"});
    EXPECT_EQ(answer.status, 404);
    EXPECT_EQ(answer.connectionError, "") << "the server did answer";
    EXPECT_EQ(answer.body, "nothing here");

    answer = Ask({.address = server.address, .headers = {{"token", "a\r\nX-Other: b"}}});
    EXPECT_EQ(answer.connectionError, "a header holds a line break");
}

TEST_F(WebTest, RedirectsTakeNothingToStrangers) {
    LocalServer stranger([](const std::string& request) { return Response("200 OK", request); });
    std::string status = "302 Found", place;
    LocalServer server([&](const std::string& request) {
        return request.find(" /there ") != std::string::npos ? Response("200 OK", request)
                                                             : Response(status, "moved", "Location: " + place + "\r\n");
    });
    struct Case {
        const char* status;
        std::string place;
        bool own;
        const char* method;
    };
    for (const Case& c : {Case{"302 Found", "/there", true, "GET"}, Case{"302 Found", stranger.address, false, "GET"},
                          Case{"303 See Other", stranger.address, false, "GET"},
                          Case{"307 Temporary Redirect", "/there", true, "POST"}}) {
        status = c.status, place = c.place;
        std::string streamed;
        for (const bool streams : {false, true}) {
            WebCall call{.address = server.address, .method = "POST", .body = "text", .headers = {{"token", "secret"}}};
            if (streams) call.received = [&](std::string_view bytes) { streamed += bytes; };
            const WebAnswer answer = Ask(call);
            const std::string& seen = streams ? streamed : answer.body;
            EXPECT_TRUE(answer.Ok()) << answer.connectionError;
            EXPECT_TRUE(StartsWith(seen, c.method)) << seen;
            EXPECT_EQ(seen.find("secret") != std::string::npos, c.own) << c.status << " " << c.place;
        }
    }
    status = "307 Temporary Redirect", place = stranger.address;
    EXPECT_EQ(Ask({.address = server.address, .method = "POST", .body = "text"}).connectionError,
              "the answer leads what was sent to another host");
    status = "302 Found", place = "/again";
    EXPECT_EQ(Ask({.address = server.address}).connectionError, "too many redirects");
    place = "file:///etc/hostname";
    EXPECT_FALSE(Ask({.address = server.address}).Ok());
    EXPECT_TRUE(WebRequest::MayLead("http://a/", "https://b/"));
    EXPECT_FALSE(WebRequest::MayLead("HTTPS://a/", "http://a/"));
}

TEST_F(WebTest, AnswersHaveALimit) {
    LocalServer server([](const std::string& request) {
        if (StartsWith(request, "GET /headers"))
            return Response("200 OK", "",
                            Replace(std::string(40000, 'x'), "x", "Name: and what it says goes on and on\r\n"));
        return "HTTP/1.1 200 OK\r\nConnection: close\r\n\r\n" +
               std::string(3000, 'x');  // it doesn't say how long it is
    });
    EXPECT_TRUE(Ask({.address = server.address, .mostBytes = 3000}).Ok());
    const WebAnswer answer = Ask({.address = server.address, .mostBytes = 2999});
    EXPECT_EQ(answer.connectionError, "the answer is too long");
    EXPECT_FALSE(answer.Ok());
    EXPECT_FALSE(Ask({.address = server.address + "headers"}).Ok());
}

TEST_F(WebTest, ConnectionErrors) {
    std::string closedAddress;
    {
        closedAddress = LocalServer([](const std::string&) { return std::string(); }).address;
    }
    WebAnswer answer = Ask({.address = closedAddress});
    EXPECT_EQ(answer.status, 0);
    EXPECT_FALSE(answer.connectionError.empty() || answer.Ok());

    LocalServer silent([](const std::string&) { return std::string(); });
    const double begin = Clock::I().RealTime();
    answer = Ask({.address = silent.address, .timeoutSeconds = 1});
    EXPECT_FALSE(answer.connectionError.empty());
    EXPECT_NEAR(Clock::I().RealTime() - begin, 1, 0.7);

    LocalServer cut([](const std::string&) { return "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf"; });
    answer = Ask({.address = cut.address});
    EXPECT_FALSE(answer.connectionError.empty() || answer.Ok()) << "half an answer is none";
}

TEST_F(WebTest, ASlowNetBringsLargeFilesAllTheSame) {
    const std::string file(350, 'x');  // comes in four seconds
    LocalServer server([&](const std::string&) { return Response("200 OK", file); });
    server.isSlow = true;
    EXPECT_FALSE(Ask({.address = server.address, .timeoutSeconds = 1}).Ok());
    EXPECT_EQ(Ask({.address = server.address, .timeoutSeconds = 3, .isLarge = true}).body, file);
}

TEST_F(WebTest, NobodyWaitsForASilentNameServer) {
    LocalServer server([](const std::string&) { return Response("200 OK", ""); });
    const auto askForName = [] {
        const int before = namesAsked;
        const WebRequest request = WebRequest::Send({.address = "http://silent.example/"});
        DeliverUntil([=] { return namesAsked > before; });
        return request;
    };
    const std::lock_guard silent(nameServer);
    const double begin = Clock::I().RealTime();
    askForName().Abort();
    EXPECT_TRUE(Ask({.address = server.address}).Ok()) << "other requests go on";
    askForName();
    WebRequest::Shutdown();
    EXPECT_LT(Clock::I().RealTime() - begin, 4) << "nor does the app's end wait";
}

TEST_F(WebTest, StreamsMoreThanItHolds) {
    std::string big(12 << 20, 'x');
    for (size_t i = 0; i < big.size(); i += 4096) big[i] = static_cast<char>('a' + i / 4096 % 26);
    LocalServer server([&](const std::string&) { return Response("200 OK", big); });
    std::string received;
    std::optional<WebAnswer> answer;
    const WebRequest request =
        WebRequest::Send({.address = server.address, .received = [&](std::string_view bytes) { received += bytes; }},
                         [&](const WebAnswer& given) { answer = given; });
    std::this_thread::sleep_for(std::chrono::milliseconds(200));  // the download runs into its limit meanwhile
    EXPECT_LT(request.ReceivedBytes(), 8 << 20);
    DeliverUntil([&] { return answer.has_value(); });
    ASSERT_TRUE(answer);
    EXPECT_TRUE(answer->Ok() && answer->body.empty());
    EXPECT_EQ(request.ReceivedBytes(), static_cast<int64_t>(big.size()));
    EXPECT_EQ(request.ExpectedBytes(), static_cast<int64_t>(big.size()));
    EXPECT_TRUE(received == big);
}

TEST_F(WebTest, AbortFromInsideItsOwnCallbacks) {
    LocalServer server([&](const std::string&) { return Response("200 OK", std::string(1 << 20, 'x')); });
    int answers = 0, pieces = 0;
    WebRequest request;
    request =
        WebRequest::Send({.address = server.address, .received = [&](std::string_view) { ++pieces, request.Abort(); }},
                         [&](const WebAnswer&) { ++answers; });
    EXPECT_TRUE(request.Running());
    DeliverUntil([&] { return pieces > 0; });
    EXPECT_FALSE(request.Running());
    DeliverUntil([] { return false; }, 0.1);
    EXPECT_EQ(pieces, 1);
    EXPECT_EQ(answers, 0);

    request = WebRequest::Send({.address = server.address}, [&](const WebAnswer&) { ++answers, request.Abort(); });
    DeliverUntil([&] { return answers > 0; });
    EXPECT_EQ(answers, 1);
    WebRequest::Send({.address = server.address}, [&](const WebAnswer&) { ++answers; }).Abort();
    DeliverUntil([] { return false; }, 0.1);
    EXPECT_EQ(answers, 1);
}

TEST_F(WebTest, WhatCallbacksHoldEndsOnTheMainThread) {
    LocalServer server([](const std::string&) { return Response("200 OK", "text"); });
    std::atomic<int> ended = 0, elsewhere = 0;
    const auto hold = [&, main = std::this_thread::get_id()] {
        return std::shared_ptr<void>(nullptr, [&ended, &elsewhere, main](void*) {
            elsewhere += std::this_thread::get_id() != main;
            ++ended;
        });
    };
    for (int i = 0; i < 50; ++i) {
        WebRequest request = WebRequest::Send({.address = server.address, .received = [held = hold()](auto) {}},
                                              [held = hold()](const WebAnswer&) {});
        DeliverUntil([] { return false; }, 0.001 * (i % 4));
        if (i % 2) request.Abort();
    }
    DeliverUntil([&] { return ended == 100; });
    EXPECT_EQ(ended, 100);
    EXPECT_EQ(elsewhere, 0);
}

TEST_F(WebTest, FilesOfTheAppByAddress) {
    const std::string folder = std::filesystem::temp_directory_path() / ("web_test_" + std::to_string(getpid())) / "";
    Device::SetFolders(folder + "data", folder + "content");
    Files::Write(folder + "content/a b.txt", "inside");
    Files::Write(folder + "secret", "outside");
    struct Case {
        std::string address;
        int status;
        const char* body;
    };
    for (const Case& c :
         {Case{folder + "content/a b.txt", 200, "inside"}, Case{"file://" + folder + "content/a b.txt", 200, "inside"},
          Case{"jar:file:///data/app/base.apk!/assets/a b.txt", 200, "inside"}, Case{folder + "data/missing", 404, ""},
          Case{folder + "content/../secret", 0, ""}, Case{"file:///etc/hostname", 0, ""},
          Case{"ftp://127.0.0.1/x", 0, ""}}) {
        const WebAnswer answer = Ask({.address = c.address});
        EXPECT_EQ(answer.status, c.status) << c.address;
        EXPECT_EQ(answer.body, c.body) << c.address;
        EXPECT_EQ(answer.connectionError.empty(), c.status != 0) << c.address;
    }
    std::filesystem::remove_all(folder);
}

Routine Await(WebRequest request, std::string& body) { body = (co_await request.Answer()).body; }

TEST_F(WebTest, TestsAnswerByThemselves) {
    WebRequest::SetFake([](const WebCall& call, WebAnswer& answer) {
        answer.status = 200;
        answer.body = "answer to " + call.body;
        return StartsWith(call.address, "https://game.example/");
    });
    EXPECT_EQ(Ask({.address = "https://game.example/login", .method = "POST", .body = "hello"}).body,
              "answer to hello");
    std::string body;
    Scope scope;
    scope.Start(Await(WebRequest::Send({.address = "https://game.example/", .body = "routine"}), body));
    WebRequest::Deliver();
    EXPECT_EQ(body, "answer to routine");
}

}  // namespace
