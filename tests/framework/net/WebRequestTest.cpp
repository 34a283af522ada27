#include "tests/framework/net/NetTest.h"

namespace GameFramework {

using namespace WebRequest;
using testing::ElementsAre;

namespace {

class WebRequestTest : public NetTest {
protected:
    WebRequestManager& Requests() { return WebRequestManager::Instance(); }
    /// Notes each event of a request under a name: "a0 a1".
    WebRequestManager::Result Note(const std::string& name) {
        return [this, name](int event, GameFrameworkEventArgs* args) {
            events.push_back(name + ToText(event));
            if (event == RequestSucceeded)
                answer = static_cast<WebRequestSuccessEventArgs*>(args)->GetWebResponseBytes();
            if (event == RequestFailed) answer = static_cast<WebRequestFailureEventArgs*>(args)->ErrorMessage;
        };
    }
    std::string At(const std::string& path) const { return server.Address() + path; }
    std::vector<std::string> events;
    std::string answer;
};

TEST_F(WebRequestTest, OneAgentSendsWhatOneFrameAsksInOrderOfPriority) {
    for (const char* name : {"a", "b", "c", "d"}) server.PutFile(std::string("/") + name, name);
    const int first = Requests().AddWebRequest(At("/a"), Note("a"));
    EXPECT_EQ(Requests().AddWebRequest(At("/b"), Note("b"), {.priority = 5}), first + 1);
    Requests().AddWebRequest(At("/c"), Note("c"), {.priority = 5});
    Requests().AddWebRequest(At("/d"), Note("d"), {.priority = 1});
    EXPECT_EQ(Requests().TotalAgentCount(), 1);
    ASSERT_TRUE(Until([&] { return events.size() == 8; }));
    EXPECT_THAT(events, ElementsAre("b0", "b1", "c0", "c1", "d0", "d1", "a0", "a1"));
    EXPECT_EQ(answer, "a");
    EXPECT_THROW(Requests().AddWebRequest("", Note("x")), GameFrameworkException);
}

TEST_F(WebRequestTest, WhatIsSecretGoesToItsServerAlone) {
    GameServer stranger;
    Requests().SetRequestHeader("token", "secret", server.Address());
    Requests().SetRequestHeader("lang", "de");
    Requests().AddWebRequest(At("/mine"), Note("a"), {.postData = "{}"});
    Requests().AddWebRequest(stranger.Address() + "/patch", Note("b"));
    Requests().AddWebRequest(stranger.Address() + "/?" + server.Address() + "/", Note("c"));
    Requests().SetRequestHeader("late", "yes");
    ASSERT_TRUE(Until([&] { return events.size() == 6; }));
    auto own = server.Seen().at(0);
    EXPECT_EQ(own.method, "POST");
    EXPECT_EQ(own.headers["token"], "secret");
    EXPECT_EQ(own.headers["content-type"], "application/json;charset=UTF-8");
    EXPECT_FALSE(own.headers.contains("late")) << "set after the request was made";
    EXPECT_FALSE(own.headers.contains("x-encrypted"));
    for (auto& seen : stranger.Seen()) {
        EXPECT_EQ(seen.headers["lang"], "de");
        EXPECT_FALSE(seen.headers.contains("token"));
    }
    EXPECT_FALSE(log.Has("secret")) << log.Text();
}

TEST_F(WebRequestTest, EveryRequestEndsOnce) {
    server.Spoil("/refused", GameServer::Fault::Refused);
    server.Spoil("/silent", GameServer::Fault::Silent);
    server.Spoil("/cut", GameServer::Fault::Cut);
    server.PutFile("/cut", std::string(10000, 'x'));
    server.PutFile("/empty", "");
    const struct {
        std::string address, event, answer;
    } cases[] = {
        {At("/none"), "2", "HTTP error 404"},
        {At("/refused"), "2", "HTTP error 503"},
        {At("/silent"), "2", "Timeout"},
        {At("/cut"), "2", ""},
        {At("/empty"), "1", ""},
        {"http://127.0.0.1:1/", "2", ""},
    };
    Clock::I().timeScale = 0;  // a paused game waits no longer
    Requests().Timeout = 2;
    for (const auto& c : cases) {
        events.clear();
        Requests().AddWebRequest(c.address, Note(""));
        ASSERT_TRUE(Until([&] { return events.size() == 2; })) << c.address;
        EXPECT_THAT(events, ElementsAre("0", c.event)) << c.address;
        if (!c.answer.empty()) EXPECT_EQ(answer, c.answer);
    }
}

TEST_F(WebRequestTest, NothingIsToldOfARequestThatWasTakenBack) {
    server.Spoil("/", GameServer::Fault::Silent, 1);
    int running = 0;
    running = Requests().AddWebRequest(At("/"), Note("a"));
    const int waiting = Requests().AddWebRequest(At("/"), Note("b"));
    ASSERT_TRUE(Until([&] { return server.Count("/") == 1; }));
    EXPECT_TRUE(Requests().RemoveWebRequest(running));
    EXPECT_TRUE(Requests().RemoveWebRequest(waiting));
    EXPECT_FALSE(Requests().RemoveWebRequest(waiting));

    // One that takes itself back as it starts, and one that asks again from its answer.
    int own = 0;
    own = Requests().AddWebRequest(At("/own"), [&](int, GameFrameworkEventArgs*) { Requests().RemoveWebRequest(own); });
    Requests().AddWebRequest(At("/none"), [&](int event, GameFrameworkEventArgs*) {
        if (event == RequestFailed) Requests().AddWebRequest(At("/none"), Note("c"));
    });
    ASSERT_TRUE(Until([&] { return events.size() == 3; }));
    EXPECT_THAT(events, ElementsAre("a0", "c0", "c2"));
    EXPECT_EQ(server.Count("/own"), 0);

    // The end takes all back; who asks next is answered again.
    events.clear();
    Requests().AddWebRequest(At("/none"), Note("d"));
    Requests().Shutdown();
    Requests().AddWebRequest(At("/none"), Note("e"));
    ASSERT_TRUE(Until([&] { return events.size() == 2; }));
    EXPECT_THAT(events, ElementsAre("e0", "e2"));
}

}  // namespace
}  // namespace GameFramework
