#include "framework/tools/FileManager.h"
#include "sdk/bridge/Util.h"
#include "sdk/managers/AppInfoManager.h"
#include "sdk/managers/AppUserManager.h"
#include "tests/sdk/SdkTest.h"

namespace ZephSDK {

using GameFramework::AppSetting;
using GameFramework::GlobalData;
using GameFramework::MsgDispatcher;
using GameFramework::Login::ILoginProcedure;
using GameFramework::Login::LoginUserData;
using testing::ElementsAre;

struct NotingProcedure : ILoginProcedure {
    std::vector<std::string> notes;
    void LoginInvalid() override { notes.push_back("invalid"); }
    void LoginInvalid(int code) override { notes.push_back("invalid " + ToText(code)); }
    void SdkLinginOutCallBack() override { notes.push_back("out"); }
    void SdkLinginExitCallBack() override { notes.push_back("exit"); }
    void Init(const std::string&, const std::string&) override {}
    void loginCallback(int code, const std::string& userInfo) override {
        notes.push_back(ToText(code) + " " + userInfo);
    }
    void loginCallback3p0(int code, const LoginUserData* user) override {
        notes.push_back(
            ToText(code) +
            (user ? " type " + user->type + " user " + user->userId + " device " + user->deviceId : " nobody"));
    }
};

class LoginTest : public SdkTest {
protected:
    void SetUp() override {
        SdkTest::SetUp();
        ILoginProcedure::current = &procedure;
    }
    void TearDown() override {
        ILoginProcedure::current = nullptr;
        ILoginProcedure::IsLoginInvalid = false;
        SdkTest::TearDown();
    }
    std::vector<std::string> Notes() { return std::exchange(procedure.notes, {}); }
    void UserInfo(const std::string& json) {
        Phone().Answer("serverLoginGetUserInfoStatic", [json](const auto&) { return Value(json); });
    }
    NotingProcedure procedure;
};

TEST_F(LoginTest, ThePhonesOwnLoginAnswersOnce) {
    std::vector<std::string> answers;
    AppUserManager::Instance().LoginComStatic_Override(
        1, [&](int code, const std::string& info) { answers.push_back(ToText(code) + info); });
    Frames(1);
    Answer("loginCallback", "{}");
    EXPECT_THAT(answers, ElementsAre("11001"));
    EXPECT_THAT(Notes(), ElementsAre("1 1001", "0 "));
}

TEST_F(LoginTest, TheServerLoginGivesTheUser) {
    AppUserManager::ServerLoginAppStatic();
    Frames(1);
    EXPECT_THAT(Notes(), ElementsAre("1 type 0 user host-device device host-device"))
        << "a guest is known by the device";
    struct Case {
        const char* shows;
        std::string answer, user, expected;
    };
    for (const Case& c :
         {Case{"an account", R"({"type":"1"})",
               R"({"accountInfo":[{"type":2,"subType":1}],"userId":"u","userInfo":{"deviceId":"d"}})",
               "1 type 2 user u device d"},
          Case{"an unknown kind", R"({"type":1})", R"({"accountInfo":[{"type":2,"subType":4}],"userId":"u"})",
               "1 type  user u device "},
          Case{"without an account", R"({"type":1})", R"({"userId":"u"})", "1 type  user u device "},
          Case{"without user data", R"({"type":1})", "", "0 nobody"},
          Case{"with the user data of nobody", R"({"type":1})", "null", "0 nobody"},
          Case{"with cut user data", R"({"type":1})", R"({"userId":"u)", "0 nobody"},
          Case{"failed", R"({"type":3})", "", "3 nobody"}, Case{"no number", R"({"type":"x"})", "", "0 nobody"},
          Case{"no JSON", "type=1", "", "0 nobody"}, Case{"empty", "", "", "0 nobody"}}) {
        UserInfo(c.user);
        Answer("serverLoginResultCallBack", c.answer);
        EXPECT_THAT(Notes(), ElementsAre(c.expected)) << c.shows;
    }
}

TEST_F(LoginTest, NoSecretReachesTheLog) {
    UserInfo(R"({"accountInfo":[{"type":2,"subType":1,"openId":"SECRET"}],"token":"SECRET","userId":"u"})");
    Phone().Answer("loginGetCurrentUserInfo", [](const auto&) { return Value("{password=SECRET}"); });
    LogCapture log;
    Answer("loginCallback", R"({"code":1,"userInfo":"{password=SECRET}"})");
    Answer("serverNoUiLoginCallBack", R"({"state":1,"token":"SECRET"})");
    Answer("serverLoginResultCallBack", R"({"type":1,"token":"SECRET"})");
    AppUserManager::LoginGetCurrentUserInfo();
    AppUserManager::ServerNoUiLoginAppStatic("1", "id", "SECRET");
    EXPECT_GT(log.Lines().size(), 5u);
    EXPECT_FALSE(log.Has("SECRET")) << log.Text();
}

TEST_F(LoginTest, TheServerCanEndALogin) {
    MsgDispatcher::SendMessage("GF_HttpServerErrorCode", {1005, "", 1, 1});
    EXPECT_FALSE(ILoginProcedure::IsLoginInvalid);
    MsgDispatcher::SendMessage("GF_HttpServerErrorCode", {1006, "", 1, 1});
    EXPECT_TRUE(ILoginProcedure::IsLoginInvalid);
    EXPECT_THAT(Notes(), ElementsAre("invalid", "invalid 1006"));

    ZephSDKManager::InitSDK();
    MsgDispatcher::ClearEvent();  // the player leaves a game
    ZephSDKManager::InitSDK();
    MsgDispatcher::SendMessage("GF_HttpServerErrorCode", {1019, "", 1, 1});
    EXPECT_THAT(Notes(), ElementsAre("invalid", "invalid 1019")) << "in the next game, too";
}

TEST_F(LoginTest, LeavingTheAccount) {
    EXPECT_TRUE(Util::SaveLoginUserInfo({.userId = "42", .userName = "Ann"}));
    EXPECT_EQ(Util::ReadLoginUserInfo()->userName, "Ann");
    Answer("serverNoUiLoginAccountExitCallBack");
    EXPECT_FALSE(Util::ReadLoginUserInfo());
    Answer("serverLoginUserOverCallBack");
    EXPECT_THAT(Notes(), ElementsAre("exit", "out"));
}

TEST_F(LoginTest, SharingAndCertification) {
    Phone().settings.answers["getShareUrl"] = "http://x";
    AppUserManager& user = AppUserManager::Instance();
    user.ShowShare("Play ");
    Phone().settings.online["EnShare"] = "Join ";
    user.ShowShare("Play ");
    EXPECT_THAT(Calls("shareText"),
                ElementsAre("Play http://x|Play http://x|http://x", "Join http://x|Join http://x|http://x"));

    std::vector<std::string> answers;
    user.ShowCertificationDialog_M([&](int type, int status) { answers.push_back(ToText(type) + ToText(status)); });
    Answer("certificationDialogCallback", R"({"type":1})");
    Answer("certificationDialogCallback", "");
    EXPECT_THAT(answers, ElementsAre("10", "00"));
}

TEST_F(LoginTest, StoresByTheirChannelName) {
    struct Case {
        const char* channel;
        std::pair<int, int> family;
    };
    for (const Case& c : {Case{"oppo12", {1, 12}}, Case{"vivo", {2, 0}}, Case{"huaweioppo", {1, 0}},
                          Case{"googleplay", {5, 0}}, Case{"web", {0, 0}}, Case{"", {0, 0}}}) {
        Phone().settings.answers["getAppChannel"] = c.channel;
        EXPECT_EQ(AppInfoManager::Instance().GetAppChannel_Override(), c.family) << c.channel;
    }
}

TEST_F(LoginTest, TheDevicesRegionStandsInForTheNetworks) {
    Phone().settings.answers["getOsCountryCode"] = "";
    std::vector<std::string> regions;
    AppInfoManager::Instance().GetOnlineOsCountryCode_Override(
        [&](const std::string& region) { regions.push_back(region); });
    Phone().settings.answers["getOsCountryCode"] = "CN";
    Frames(1);
    Answer("OnlineIsoCountryCodeCallback", R"({"result":"US"})");
    EXPECT_THAT(regions, ElementsAre("CN", "US"));
}

TEST_F(LoginTest, ChineseIsTraditionalByItsScriptAndItsPlaces) {
    for (const auto& [language, code] : {std::pair("zh_TW.UTF-8", 2),
                                         {"zh_HK", 2},
                                         {"zh_MO", 2},
                                         {"zh-Hant-TW", 2},
                                         {"zh_CN", 1},
                                         {"zh-Hans-CN", 1},
                                         {"zh_SG", 1},
                                         {"en_GB", 0}}) {
        setenv("LC_ALL", language, 1);
        EXPECT_EQ(AppInfoManager::Instance().GetLocaleLanguageCode(), code) << language;
    }
    unsetenv("LC_ALL");
}

TEST_F(LoginTest, ReadingAnOnlineParameterIsReported) {
    Phone().settings.online["a"] = "1";
    EXPECT_EQ(AppInfoManager::GetOnlineConfigParams("a"), "1");
    AppSetting::IsIgnoreSDK = true;
    EXPECT_EQ(AppInfoManager::GetOnlineConfigParams("a"), "");
    AppSetting::IsIgnoreSDK = false;
    EXPECT_THAT(
        Calls("onNewEvent"),
        ElementsAre(R"(unity_online_config_params|{"result":"1","parameter_name":"a","game_name":"TestGame"})"));
}

}  // namespace ZephSDK
