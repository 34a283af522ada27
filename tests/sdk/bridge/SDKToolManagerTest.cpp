#include "engine/device/Files.h"
#include "engine/device/Web.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/tools/CLog.h"
#include "sdk/bridge/EvaluateUI.h"
#include "sdk/bridge/IDFAHelper.h"
#include "sdk/bridge/ISDK.h"
#include "sdk/bridge/PermissionMgr.h"
#include "sdk/managers/AppUserManager.h"
#include "tests/sdk/SdkTest.h"

namespace ZephSDK {

using GameFramework::AppSetting;
using GameFramework::GlobalData;
using GameFramework::MsgDispatcher;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

class ToolsTest : public SdkTest {
protected:
    static SDKToolManager& Tools() { return SDKToolManager::Instance(); }
};

TEST_F(ToolsTest, ServerTime) {
    int64_t time = 0;
    Phone().Answer("getServerTimeByServerTimeZoneStatic", [&](const auto&) { return time; });
    EXPECT_EQ(Tools().GetServerTimeByServerTimeZone(), 0);
    time = 28800001;
    EXPECT_EQ(Tools().GetServerTimeByServerTimeZone(), 1);
    AppSetting::UNT = true;
    EXPECT_EQ(Tools().GetServerTimeByServerTimeZone(),
              GameFramework::TimeHelper::ToTimestampLong(GameFramework::DateTime::Now()));
}

TEST_F(ToolsTest, VibrationIsThePlayersChoice) {
    Tools().VibrateStatic_Override(30, 1);
    GlobalData::Vibration = 1;
    Tools().VibrateStatic_Override(30, 1);
    EXPECT_THAT(Calls("vibrateStatic"), ElementsAre("30|1"));
}

TEST_F(ToolsTest, AddressesByCountryAndTeam) {
    struct Case {
        const char *country, *key;
        CdnType type;
        bool cache;
    };
    for (const Case& c : {Case{"100", "cdn-hz", CdnType::New, true}, Case{"100", "cdn-hz-whc", CdnType::New, false},
                          Case{"100", "quenvarapposs", CdnType::Old, false}, Case{"86", "cdn-xjp", CdnType::New, true},
                          Case{"86", "cdn-xjp-whc", CdnType::Old, false}}) {
        Phone().settings.answers["getLocaleCountryCode"] = c.country;
        Phone().settings.domains = {{c.key, "found"}};
        EXPECT_EQ(Tools().GetGameCDNDomainStatic_Override(c.type, c.cache), "found") << c.key;
    }
    Phone().settings.domains = {{"cdn-xjp", "https://x"}, {"TestGame/login", "https://login"}};
    EXPECT_EQ(Tools().GetGameNewCDNDomainByTeam(TeamType::Team2, true), "https://x/u3d/test/u3d/TestGame/Android");
    EXPECT_EQ(Tools().GetGameNewCDNDomainByTeam(TeamType::Team3, true), "https://x/collection/Test/TestGame/Android");
    EXPECT_EQ(Tools().GetGameBizDomainStatic_Override("TestGame", DType::RD, "login"), "https://login");
    EXPECT_EQ(Tools().GetGameBizDomainStatic_Override("TestGame", DType::TD, "login"), "");
}

TEST_F(ToolsTest, ServicesAnswerWhoAsked) {
    std::vector<std::string> answers;
    const auto note = [&](const std::string& who) {
        return [&answers, who](const CheckSensitiveReult& result) {
            answers.push_back(who + ToText(result.IsOk) + result.riskresult);
        };
    };
    Phone().settings.forbiddenWords = {"bad"};
    Tools().CheckThirdSensitiveInfo_M("good name", note("first "), 1, "");
    Tools().CheckThirdSensitiveInfo_M("bad name", note("second "), 1, "");
    Frames(1);
    EXPECT_THAT(std::exchange(answers, {}), ElementsAre("first True", "second False"));

    Phone().settings.answerSeconds = -1;
    Tools().CheckThirdSensitiveInfo_M("never answered", note("lost "), 1, "");
    Frames(11);

    struct Case {
        const char *method, *data, *answer;
    };
    for (const Case& c :
         {Case{"checkThirdSensitiveInfoCallback", "{}", "x False"},
          Case{"checkThirdSensitiveInfoCallback", "{\"result", "x False"},
          Case{"checkThirdSensitiveInfoCallback", R"({"result":"{\"code\":\"201\",\"data\":{\"levelFlag\":true}}"})",
               "x False"},
          Case{"checkThirdSensitiveInfoCallback_XYX", R"({"code":"500","data":{"levelFlag":true,"riskresult":"r"}})",
               "x Falser"},
          Case{"checkThirdSensitiveInfoCallback_XYX", R"({"code":"200","data":{"levelFlag":true}})", "x True"}}) {
        Tools().CheckThirdSensitiveInfo_M("name", note("x "), 1, "");
        Answer(c.method, c.data);
        EXPECT_THAT(std::exchange(answers, {}), ElementsAre(c.answer)) << c.data;
    }
    Answer("checkThirdSensitiveInfoCallback", R"({"result":"{}"})");  // unasked for

    Phone().settings.answerSeconds = 0.2f;
    Tools().ShowPhotoCameraAuthorizationStatic_Override(
        3, [&](int type, int result) { answers.push_back(ToText(type) + ToText(result)); });
    Tools().createQRcodeAsyncStatic_Override(
        "x", 9, 9, 0, [&](const std::string& path) { answers.push_back(path.substr(path.rfind('/'))); });
    Tools().PullCloudArchiveCallBack.Add(
        [&](const PullCloudArchiveResult& result) { answers.push_back(ToText(result.code) + result.value); });
    Answer("pullCloudArchiveCallback", "null");
    Tools().UploadCloudArchive("key", "{\"a\":1}");
    Tools().PullCloudArchive("key");
    Frames(1);
    EXPECT_THAT(answers, ElementsAre("31", "/qrcode.png", "1{\"a\":1}"));
}

TEST_F(ToolsTest, RedeemCodes) {
    std::vector<std::string> notes;
    Tools().CDKActivityInfo.Add([&](int code, const std::optional<std::vector<CDKActivity>>& list) {
        notes.push_back(ToText(code) + (list ? ToText(list->size()) + list->front().name : " none"));
    });
    Tools().VerifyCdk.Add([&](int code, const std::optional<CDKInfo>& info) {
        notes.push_back(ToText(code) + (info ? info->name + ToText(info->status) : " none"));
    });
    LogCapture log;
    Answer("redeemGetAllInfoCallback", R"({"code":"1","msg":"[{\"id\":\"7\",\"name\":\"a\"}]"})");
    Answer("redeemGetAllInfoCallback", R"({"code":"0"})");
    Answer("redeemGetAllInfoCallback", R"({"code":"1","msg":"{}"})");
    EXPECT_TRUE(log.Has("解析CDK活动信息错误====="));
    Answer("redeemVerifyCodeCallback", R"({"code":1,"msg":"{\"name\":\"n\",\"status\":4}"})");
    Answer("redeemVerifyCodeCallback", R"({"code":"2","msg":"x"})");
    Answer("redeemVerifyCodeCallback", R"({"code":"1","msg":"x"})");
    EXPECT_TRUE(log.Has("no JSON object"));
    EXPECT_THAT(notes, ElementsAre("11a", "0 none", "1n4", "2 none"));

    std::vector<int> results;
    MsgDispatcher::AddEventListener("GF_CertificationCallback",
                                    [&](const Args& args) { results.push_back(args[0].Get<int>()); });
    Answer("certificationCallback", R"({"result":"1"})");
    Answer("certificationCallback", R"({"result":"ok"})");
    EXPECT_TRUE(log.Has("实名认证结果解析失败，原始值：ok"));
    EXPECT_THAT(results, ElementsAre(1));
}

TEST_F(ToolsTest, WhatAPlayerOwnsStandsInNoLog) {
    EXPECT_FALSE(GlobalData::IsReleaseVersion()) << "not even in a test build";
    LogCapture log;
    for (const char* method : {"uploadCloudArchiveCallback", "pullCloudArchiveCallback"})
        Answer(method, R"({"code":1,"value":"mine"})");
    for (const char* method : {"redeemGetCodeCallback", "redeemVerifyCodeCallback", "redeemOffCodeCallback"})
        Answer(method, R"({"code":"1","msg":"{\"name\":\"mine\"}"})");
    Answer("serverFileSelectorCallBack", R"({"path":"mine"})");
    Tools().UploadCloudArchive("key", "mine");
    Phone().Answer("serverLoginGetUserInfoStatic", [](const auto&) {
        return Value(
            R"({"userId":"mine","userInfo":{"deviceId":"mine"},"accountInfo":[{"type":2000000000,"subType":1}]})");
    });
    Answer("serverNoUiLoginCallBack", R"({"state":"1"})");
    EXPECT_TRUE(log.Has("Login:登录用户信息"));
    EXPECT_FALSE(log.Has("mine")) << log.Text();
}

TEST_F(ToolsTest, AssetPacks) {
    EXPECT_EQ(Tools().GetGameAssetState("a"), 0) << "no table yet";
    Files::Write(Device::ContentFolder() + "GADConfig",
                 R"([{"GameName":"a","GPAssetPackType":3},{"GameName":"a","GPAssetPackType":0},{"GameName":"b"}])");
    ZephSDKManager::Shutdown();  // the next SDK object reads the table
    Tools();
    for (int i = 0; i < 100 && Tools().GetGameAssetType("a") == GPAssetPackType::Disable; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
        Frames(0.125f);
    }
    EXPECT_EQ(Tools().GetGameAssetType("a"), GPAssetPackType::Ondemand);
    EXPECT_EQ(Tools().GetGameAssetState("b"), 1);
    Tools().DownGameAsset("b");
    EXPECT_EQ(Tools().GetGameAssetState("a"), 0);
    std::vector<std::string> notes;
    Tools().DownloadGoogleAssetResultCallBack.Add(
        [&](const std::string& name, int code) { notes.push_back(name + ToText(code)); });
    Tools().DownloadGoogleAssetProgressEvent.Add([&](const std::string& name, int64_t got, int64_t all) {
        notes.push_back(name + ToText(got) + "/" + ToText(all));
    });
    Tools().DownGameAsset("a");
    EXPECT_EQ(Tools().GetGameAssetState("a"), 2);
    Frames(1);
    Answer("downloadGoogleAssetFailCallBack", R"({"moduleName":"a"})");
    Answer("downloadGoogleAssetFailCallBack", R"({"moduleName":"a","errorCode":"-6"})");
    EXPECT_THAT(notes, ElementsAre("a100/100", "a0", "a2", "a-6"));
    Phone().settings.answers["getGoogleAssetPath"] = "/packs/a";
    EXPECT_EQ(Tools().GetGameAssetState("a"), 1);
    EXPECT_THAT(Calls("downloadGoogleAsset"), ElementsAre("a"));
}

TEST_F(ToolsTest, TestDomainsAreForTestBuilds) {
    for (const bool debug : {true, false}) {
        Phone().settings.answers["isDebugVersion"] = ToText(debug);
        Phone().settings.online["NetDType"] = "2";
        ZephSDKManager::Shutdown();
        Phone().calls.clear();
        Tools();
        Frames(0.125f);
        EXPECT_EQ(Tools().IsActiveD, debug);
        EXPECT_THAT(Calls("showToast"),
                    Contains(debug ? "请注意，这个包是测试包！！！！" : "错误!，非法的域名获取模式"));
    }
    EXPECT_THAT(Calls("onNewEvent"), Contains(testing::HasSubstr("GetDomain_illegal")));
}

TEST_F(ToolsTest, WithoutTheSdkTheAppIsForPlayers) {
    AppSetting::IsIgnoreSDK = true;
    ZephSDKManager::Shutdown();
    EXPECT_TRUE(GlobalData::IsReleaseVersion()) << "the testers' tools lay over every game";
    EXPECT_FALSE(ZephSDKManager::Instance().GetSDKOpenFunctionState(GameFramework::SDKOpenFunction::ShowGameBanHao))
        << "a button that leads nowhere";
}

TEST_F(ToolsTest, WhoMayOpenTheDebugTools) {
    struct Case {
        const char *shows, *debug, *logSupport, *online;
        bool opens;
    };
    for (const Case& c :
         {Case{"a test build", "true", "false", "", true}, Case{"the SDK's test build", "false", "true", "", true},
          Case{"nobody", "false", "false", "", false},
          Case{"not against the online parameter", "false", "true", "0", false},
          Case{"anybody by the online parameter", "false", "false", "1", true}}) {
        Tools().IsDebugVer = std::string(c.debug) == "true";
        Phone().settings.answers["isSupportLogStatic"] = c.logSupport;
        Phone().settings.online["gm_tool_param"] = c.online;
        std::optional<bool> opens;
        const auto ask = [](std::optional<bool>& opens) -> Routine { opens = co_await Tools().IsCanShowGM(); };
        Phone().calls.clear();
        Tools().scope.Start(ask(opens));
        Frames(0.25f);
        EXPECT_EQ(opens, c.opens) << c.shows;
        EXPECT_EQ(!Calls("showToast").empty(), c.opens && !Tools().IsDebugVer) << c.shows;
    }
}

// --- permissions, tracking, rating ---

TEST_F(ToolsTest, PermissionsWaitForThresholds) {
    using namespace Permission;
    struct Platform : ISDK {
        int tracking = -1, push = 0;
        std::vector<std::string> asked;
        int GetATTrackStateStatic() override { return tracking; }
        int IsAllowedUserNotificationStatic() override { return push; }
        void ShowAllowedUserATTrackStatic() override { asked.push_back("IDFA"); }
        void ShowAllowedUserNotificationStatic() override { asked.push_back("Push"); }
        std::string GetOnlineConfigParams(TextArg name) override { return online[name.Text()]; }
        int GetDesignModeStatic() override { return review; }
        std::map<std::string, std::string> online;
        int review = 0;
    } platform;
    AppSetting::EPlatformType = GameFramework::EReleasePlatform::RPWebGL_DY;
    ZephSDKManager::Instance().SetOtherPlatformSdk(&platform);
    struct Case {
        const char* shows;
        std::map<std::string, std::string> online;
        int review;
        std::string stored;
        std::vector<std::pair<int, float>> openings;
        std::vector<std::string> asked;
    };
    for (const Case& c : std::initializer_list<Case>{
             {"push at the first opening", {}, 0, "", {{1, 0}}, {"Push"}},
             {"push by online thresholds",
              {{"Notice_touchtime", "3_90"}},
              0,
              "",
              {{2, 100}, {3, 80}, {3, 90}},
              {"Push"}},
             {"push by stored thresholds", {{"Notice_touchtime", "abc"}}, 0, "2_30", {{1, 40}, {2, 30}}, {"Push"}},
             {"stored nonsense doesn't count", {{"Notice_touchtime", "abc"}}, 0, "x", {{1, 0}}, {"Push"}},
             {"tracking comes first", {{"IDFA_touchtime", "1_5"}}, 0, "", {{1, 9}}, {"IDFA"}},
             {"under review only tracking", {}, 1, "", {{1, 99}, {2, 59}, {2, 60}}, {"IDFA"}}}) {
        platform.online = c.online;
        platform.review = c.review;
        platform.asked.clear();
        ZephSDKManager::Instance().GetSDKOpenFunctionState(SDKOpenFunction::DesignMode, true);
        GlobalData::NoticeCount = 0;
        GlobalData::NoticeTouchtime = c.stored;
        PermissionMgr::DefineRequestPermission(PermissionType::IDFA);
        PermissionMgr::DefineRequestPermission(PermissionType::Push);
        for (const auto& [count, seconds] : c.openings) PermissionMgr::TriggerPermissionRequest(count, seconds);
        EXPECT_EQ(platform.asked, c.asked) << c.shows;
        PermissionMgr::Clear();
        PermissionMgr::TriggerPermissionRequest(99, 999);
        EXPECT_EQ(platform.asked, c.asked) << c.shows << ", then cleared";
    }
}

TEST_F(ToolsTest, TheTrackingRewardIsPaidOnce) {
    struct Platform : ISDK {
        int tracking = 0;
        int GetATTrackStateStatic() override { return tracking; }
    } platform;
    AppSetting::EPlatformType = GameFramework::EReleasePlatform::RPWebGL_DY;
    ZephSDKManager::Instance().SetOtherPlatformSdk(&platform);
    SceneObject* object = SceneObject::Make("panel");
    auto* panel = object->Add<IDFAMono>();
    panel->objReceiveTips = SceneObject::Make("tips", object);
    panel->btnReceiveAward = SceneObject::Make("receive", object)->Add<Button>();
    panel->btnOpenIDFA = SceneObject::Make("open", object)->Add<Button>();
    const auto shown = [&] {
        std::string names;
        for (SceneObject* each : object->Children())
            if (each->ActiveSelf()) names += each->Name();
        return names;
    };
    Frames(1);
    EXPECT_EQ(shown(), "open");
    platform.tracking = 1;
    Frames(3);
    EXPECT_EQ(GlobalData::IDFAReceiveAward, 0) << "nobody grants it yet";
    EXPECT_EQ(shown(), "receive");
    int paid = 0;
    panel->ReceiveAwardCallBack = [&] {
        ++paid;
        throw std::runtime_error("the game pays, then fails");
    };
    Frames(3);
    EXPECT_EQ(shown(), "tips");
    EXPECT_EQ(paid, 1);
    EXPECT_EQ(IDFAHelper::RefreshIDFAState(), IDFAState::ReceiveAward);
    platform.tracking = 2;
    EXPECT_EQ(IDFAHelper::RefreshIDFAState(), IDFAState::NoIDFA);
    IDFAHelper::ResetStatics();
}

TEST_F(ToolsTest, WhenTheRatingMayComeUp) {
    const std::map<std::string, std::string> open = {
        {"getNetworkingStateStatic", "1"}, {"isShowEvaluate", "true"}, {"getDesignModeStatic", "0"}};
    struct Case {
        const char *reason, *setting, *value;
        std::function<void()> change;
    };
    for (const Case& c : std::initializer_list<Case>{
             {"", "", "", [] {}},
             {"网络未打开", "getNetworkingStateStatic", "0", [] {}},
             {"已经弹出了评价", "", "", [] { GlobalData::IsShowEvaluate = 1; }},
             {"今天已经弹出了评价了", "", "", [] { GlobalData::LastShowEvaluateUIDay = 0; }},
             {"评价开关被关闭", "isShowEvaluate", "false", [] {}},
             {"pingjia2020在线参数为0", "", "", [] { Phone().settings.online["pingjia2020"] = "0"; }},
             {"开了审核", "getDesignModeStatic", "1", [] {}},
             {"时长还未达到", "", "", [] { AppUserManager::Instance().SetFirstEvaluateTimes(1e6f); }},
             {"使用激励评价", "", "", [] { Phone().settings.online["pingjia2020"] = "3.5"; }}}) {
        Phone().settings.online.Clear();
        for (const auto& [name, value] : open) Phone().settings.answers[name] = name == c.setting ? c.value : value;
        GlobalData::IsShowEvaluate = 0;
        GlobalData::LastShowEvaluateUIDay = -1;
        AppUserManager::Instance().SetFirstEvaluateTimes(0);
        for (const auto function : {SDKOpenFunction::ShowEvaluate, SDKOpenFunction::DesignMode})
            ZephSDKManager::Instance().GetSDKOpenFunctionState(function, true);
        c.change();
        LogCapture log;
        EXPECT_EQ(AppUserManager::Instance().IsCanShowEvaluate(), !*c.reason) << c.reason;
        EXPECT_TRUE(log.Has(c.reason)) << c.reason;
    }
}

TEST_F(ToolsTest, TheRatingComesOnceADayAndThreeTimesInAll) {
    Phone().settings.answers = {{"getNetworkingStateStatic", "1"}, {"isShowEvaluate", "true"}};
    std::string shown;
    for (int day = 0; day < 4; ++day, utcMs += 24 * 3600 * 1000)
        for (int time = 0; time < 2; ++time)
            shown += AppUserManager::Instance().ShowEvaluate_M(SceneObject::Make("layout"), {}) ? '+' : '-';
    EXPECT_EQ(shown, "+-+-+---");
    EvaluateUI::Drop();
}

TEST_F(ToolsTest, ARewardForAGoodRatingComesOnceAndLater) {
    struct Rating : IDriveEvaluateProcedure {
        int opened = 0, rewards = 0;
        void OpenDirveEvaluateUI() override { ++opened; }
        void SendReward() override { ++rewards; }
        void CloseDirveEvaluateUI() override { --opened; }
    };
    for (const auto& [version, stars, rewards] : {std::tuple("3.4", 4, 1), std::tuple("3.5", 4, 0)}) {
        Rating* rating = New<Rating>();
        AppUserManager::Instance().SetDriveEvaluateProcedure(rating);
        rating->StartDriveEvaluate(version);
        AppUserManager::Instance().DriveEvaluateUserChoise(stars);
        AppUserManager::Instance().DriveEvaluateUserChoise(5);
        EXPECT_EQ(rating->opened, 0);
        Clock::I().timeScale = 0;  // also while the game is paused
        Frames(4);
        EXPECT_EQ(rating->rewards, 0);
        Frames(2);
        EXPECT_EQ(rating->rewards, rewards) << version;
        DestroyNow(rating);
    }
}

}  // namespace ZephSDK
