#include "engine/app/FrameLoop.h"
#include "engine/device/Files.h"
#include "sdk/bridge/Util.h"
#include "sdk/bridge/WXSdkManager.h"
#include "tests/sdk/SdkTest.h"

namespace ZephSDK {

using CacheData::CacheDataUtility;
using GameFramework::AppSetting;
using testing::ElementsAre;

class UtilTest : public SdkTest {};

TEST_F(UtilTest, AnswersReadAsTexts) {
    const Payload payload =
        *Util::DataParse(R"({"result":"0","videoFlag":3,"big":9007199254740993,"half":0.5,"on":true,"none":null})");
    std::vector<std::string> texts;
    for (const char* key : {"result", "videoFlag", "big", "half", "on", "none", "missing"})
        texts.push_back(payload.Text(key));
    EXPECT_THAT(texts, ElementsAre("0", "3", "9007199254740993", "0.5", "True", "", ""));
    EXPECT_EQ(payload.Int("videoFlag"), 3);
    EXPECT_EQ(payload.Int("on"), 0);
    for (const char* text : {"", "[1]", "5", "{\"a\":1", "null", "{} x"}) EXPECT_FALSE(Util::DataParse(text)) << text;

    EXPECT_EQ(Util::DataParses(R"([{"a":1},7])")->size(), 2u);
    EXPECT_FALSE(Util::DataParses("{}"));
}

TEST_F(UtilTest, UserTexts) {
    struct Case {
        const char* text;
        std::string userId, userName, ext;
    };
    for (const Case& c : {Case{"{userId=42, userName=Ann, userId=7}", "42", "Ann", ""},
                          Case{"{ userId =3, ext=a=b=c}", "3", "", "a=b=c"}, Case{"{ext=1,2, icon=}", "", "", "1"},
                          Case{"{}", "", "", ""}}) {
        const auto user = Util::ResolveUserInfo(c.text);
        ASSERT_TRUE(user) << c.text;
        EXPECT_EQ(user->userId + "/" + user->userName + "/" + user->ext, c.userId + "/" + c.userName + "/" + c.ext);
    }
    EXPECT_FALSE(Util::ResolveUserInfo(""));
    EXPECT_FALSE(Util::DataParseUserInfo(nullptr));
}

TEST_F(UtilTest, ADamagedLoginFileReadsAsNone) {
    Files::Write(GameFramework::GamePath::Instance().UserDataPath() + "LoginUserInfo.txt", "no cipher text at all");
    EXPECT_FALSE(Util::ReadLoginUserInfo());
}

TEST_F(UtilTest, EachGameHasItsOwnRecord) {
    CacheDataUtility::LoadCacheData();
    const std::string device = *CacheDataUtility::SDKGlobalCacheData().dev_id;
    EXPECT_EQ(device.size(), 32u + 13u);
    CacheDataUtility::MarkReported("once");
    CacheDataUtility::SaveGlobalCacheData();

    AppSetting::SetMineGameName("Other");  // it still loads
    EXPECT_FALSE(CacheDataUtility::IsLoaded());
    CacheDataUtility::SaveCacheData();
    EXPECT_FALSE(CacheDataUtility::WasReported("once")) << "what one game has sent, another has not";
    CacheDataUtility::MarkReported("other");

    CacheDataUtility::ResetStatics();
    AppSetting::SetMineGameName("TestGame");
    EXPECT_FALSE(CacheDataUtility::WasReported("other"));
    EXPECT_TRUE(CacheDataUtility::WasReported("once"));
    EXPECT_EQ(CacheDataUtility::SDKGlobalCacheData().dev_id, device);
}

TEST_F(UtilTest, DamagedRecordsAreSetAside) {
    const std::string folder = GameFramework::GamePath::Instance().UserDataPath();
    Files::Write(folder + "TestGameCacheData.txt", "damaged");
    LogCapture log;
    CacheDataUtility::LoadCacheData();
    EXPECT_TRUE(log.Has("CacheData数据异常："));
    CacheDataUtility::SaveCacheData();
    EXPECT_EQ(Files::Read(folder + "TestGameCacheData.txt.bad"), "damaged");

    AppSetting::SetMineGameName("../../evil");
    CacheDataUtility::LoadCacheData();
    EXPECT_FALSE(CacheDataUtility::SaveCacheData()) << "no file outside the folder";
}

TEST_F(UtilTest, GuideCounters) {
    std::vector<CacheData::GuideCacheData> list = {{3, 1}, {5, 2}};
    EXPECT_EQ(CacheData::CacheData::GetGuideCacheData(5, &list)->count, 2);
    EXPECT_EQ(CacheData::CacheData::GetGuideCacheData(7, &list)->count, 0);
    EXPECT_EQ(list.size(), 3u);
    EXPECT_EQ(CacheData::CacheData::GetGuideCacheData(7, nullptr), nullptr);
}

TEST_F(UtilTest, AMiniGamesHandlerGetsAnEventOnce) {
    struct Handler : WXSdkHandler {
        int events = 0;
        void Update() override {}
        void CreateBanner(const std::vector<WXCreateBannerAdParam>&) override {}
        void CreateInterstitial(const std::vector<WXCreateInterstitialAdParam>&) override {}
        void CreateVideo(const std::vector<WXCreateRewardedVideoAdParam>&) override {}
        void ShowBanner() override {}
        void HideBanner() override {}
        void ShowInterstitial() override {}
        void ShowVideo(const Delegate<std::string, bool>& over) override { over("0", true); }
        bool AdsIsReady() override { return true; }
        void ReportEventNow(const std::string&, const std::string&) override {}
        void ReportEventCount(const std::string&, const std::string&, WxReportType) override {}
        void OnNewEvent(const std::string&, const std::string&) override { ++events; }
        void ShareAppMessage(const std::string&, const std::string&) override {}
        std::string GetOnlineConfigParams(const std::string& key) override { return key; }
        void ShowToast(const std::string&) override {}
        std::optional<WXAccountInfo> GetAccountInfoSync() override { return WXAccountInfo(); }
    } handler;
    WXSdkManager manager;
    LogCapture log;
    manager.OnNewEventOnlyOnce("a", "");
    EXPECT_TRUE(log.Has("SDK未初始化完成"));
    CacheDataUtility::LoadCacheData();
    EXPECT_FALSE(manager.AdsIsReady());
    EXPECT_FALSE(manager.GetAccountInfoSync());
    manager.OnNewEventOnlyOnce("a", "");
    manager.Init(&handler);
    manager.OnNewEventOnlyOnce("a", "");
    manager.OnNewEventOnlyOnce("a", "");
    EXPECT_EQ(handler.events, 1) << "what nobody took doesn't count as sent";
    EXPECT_TRUE(manager.AdsIsReady());
    EXPECT_EQ(manager.GetOnlineConfigParams("x"), "x");
}

}  // namespace ZephSDK
