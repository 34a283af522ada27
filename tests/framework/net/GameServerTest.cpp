#include "tests/framework/net/NetTest.h"

#include "framework/net/http/HttpNetAcion.h"

namespace GameFramework {

using namespace Net::Http;
using testing::ElementsAre;

namespace {

class GameServerTest : public NetTest {
protected:
    void SetUp() override {
        NetTest::SetUp();
        for (const char* event :
             {GlobalEventType::HttpWebRequestError, GlobalEventType::HttpServerErrorCode,
              GlobalEventType::HttpServerSuccess, GlobalEventType::ReceiveServerTime, GlobalEventType::ReceiveLogin,
              GlobalEventType::ReceiveLoginOut, GlobalEventType::ServerBindOver, GlobalEventType::ReceiveDataUploaded})
            MsgDispatcher::AddEventListener(event, [this, event](const Args& args) {
                events.push_back({event, args});
            });
    }
    HttpManager& Manager() { return HttpManager::Instance(); }
    LoginTransmitter& Server() {
        Manager().Init(server.Address());
        return *Manager().GetLoginTransmitter();
    }
    void LogIn() {
        Server().RequestLogin({.userId = "ann", .phone = "0815", .deviceID = "device-1"});
        ASSERT_TRUE(Until([&] { return Had(GlobalEventType::ReceiveLogin); })) << log.Text();
        events.clear();
    }
    bool Had(std::string_view event) const {
        return std::ranges::any_of(events, [&](const auto& each) { return each.first == event; });
    }
    std::vector<std::string> Names() const {
        std::vector<std::string> names;
        for (const auto& [name, args] : events) names.push_back(name);
        return names;
    }
    std::vector<std::pair<std::string, Args>> events;
};

TEST_F(GameServerTest, LogsInAndNeverShowsWhatIsSecret) {
    for (const bool encrypts : {false, true}) {
        if (encrypts) HttpManager::xxxqqweew();
        Manager().Dispose();
        LogIn();
        const auto asked = server.Seen("/auth/login").back();
        EXPECT_NE(asked.body.find("\"deviceID\":\"device-1\""), std::string::npos) << asked.body;
        EXPECT_EQ(asked.headers.contains("x-encrypted"), encrypts);

        Server().RequestDataUploaded();
        ASSERT_TRUE(Until([&] { return Had(GlobalEventType::ReceiveDataUploaded); }));
        const auto later = server.Seen("/data/user/uploaded").back();
        EXPECT_EQ(later.method, encrypts ? "POST" : "GET");
        const std::string& token = later.headers.at("token");
        for (const std::string& secret :
             {token, std::string("0815"), std::string("device-1"), std::string("open-ann"), HttpManager::NetKey()})
            EXPECT_FALSE(log.Has(secret)) << secret;
    }
}

TEST_F(GameServerTest, TimeAndKeyComeFromTheServer) {
    Server().RequestServerTime();
    ASSERT_TRUE(Until([&] { return Had(GlobalEventType::ReceiveServerTime); }));
    EXPECT_EQ(events.back().second[0].Get<int64_t>(), utcMs);

    const std::string key = HttpManager::NetKey();
    HttpNetAcion::ServerTimeNetAction(R"({"code":0,"data":{"nowTime":1700000000000,"version":"no key at all"}})");
    EXPECT_EQ(HttpManager::NetKey(), key) << "one that can't be read leaves the old one";
}

TEST_F(GameServerTest, NoAnswerButARealOneIsASuccess) {
    LogIn();
    const struct {
        const char* text;
        std::vector<std::string> events;
    } cases[] = {
        {"", {"GF_HttpWebRequestError"}},
        {"<html>Welcome</html>", {"GF_HttpWebRequestError"}},
        {"[1,2]", {"GF_HttpWebRequestError"}},
        {R"({"encrypt":"AAAA"})", {"GF_HttpWebRequestError"}},
        {R"({"code":0,"msg":"ok","data":{"version":)", {"GF_HttpWebRequestError"}},
        {R"({"code":7,"msg":"no"})", {"GF_HttpServerErrorCode"}},
        {R"({"code":0,"msg":"ok"})", {"GF_HttpServerSuccess"}},
        {R"({"code":0,"msg":"ok","data":"nonsense"})", {"GF_HttpServerSuccess"}},
    };
    HttpManager::isEncrypt = true;
    Manager().Dispose();
    const std::string address = server.Address();
    for (const auto& c : cases) {
        events.clear();
        BaseHttpNetTransmitter transmitter;
        transmitter.Setup(address, true);
        int handled = 0;
        transmitter.AddHttpProtocol(HttpProtocolType::Heart, address + "/file", [&](const std::string&) { ++handled; });
        server.PutFile("/file", c.text);
        const int serial = transmitter.Send(HttpProtocolType::Heart, RequestList{{"a"}});
        ASSERT_TRUE(Until([&] { return !events.empty(); })) << c.text;
        EXPECT_EQ(Names(), c.events) << c.text;
        EXPECT_EQ(events[0].second[events[0].second.Count() - 1].Get<int>(), serial);
        EXPECT_EQ(handled, c.events[0] == "GF_HttpWebRequestError" ? 0 : 1) << c.text;
    }
}

TEST_F(GameServerTest, WithoutAServerNothingIsSent) {
    EXPECT_EQ(Manager().UploadGameData({{"a", "{}"}}), -1);
    Manager().RequestServerTime();
    Manager().RequestAllDataVersions();
    ZephSDK::SDKToolManager::Instance().IsDebugVer = false;
    for (const char* address : {"http://game.example", "http://127.0.0.1.evil.example", "ftp://game.example"}) {
        Manager().Init(address);
        EXPECT_EQ(Manager().GetLoginTransmitter(), nullptr) << address;
    }
    EXPECT_EQ(WebRequest::WebRequestManager::TryGet(), nullptr);
    Manager().Init(server.Address());
    Manager().Init("https://another.example");
    Manager().RequestServerTime();
    ASSERT_TRUE(Until([&] { return Had(GlobalEventType::ReceiveServerTime); })) << "the first address counts";
}

TEST_F(GameServerTest, SomeAnswersReachWhoeverAskedEvenAsFailures) {
    Server().RequestLoginOut(1, "ann");  // without a login
    ASSERT_TRUE(Until([&] { return Had(GlobalEventType::ReceiveLoginOut); }));
    EXPECT_THAT(Names(), ElementsAre("GF_HttpServerErrorCode", "GF_ReceiveLoginOut"));
    EXPECT_EQ(events[0].second[0].Get<int>(), HttpErrorCode::TOKEN_NO);
    EXPECT_EQ(events[1].second[0].Get<int>(), -1);
    events.clear();
    HttpNetAcion::ReceiveForcedBind(R"({"code":5,"msg":"taken"})");
    EXPECT_EQ(events.at(0).second[0].Text(), R"({"code":5,"msg":"taken"})");
}

}  // namespace
}  // namespace GameFramework
