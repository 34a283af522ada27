#include "engine/canvas/Button.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "sdk/managers/AdsManager.h"
#include "sdk/managers/DomainIsolationMgr.h"
#include "tests/sdk/SdkTest.h"

namespace ZephSDK {

using GameFramework::AppSetting;
using GameFramework::MsgDispatcher;
using testing::ElementsAre;

class ZephSDKManagerTest : public SdkTest {
protected:
    static ZephSDKManager& Sdk() { return ZephSDKManager::Instance(); }
};

TEST_F(ZephSDKManagerTest, StartingAgainKeepsTheManagers) {
    const auto parts = Scenes::Find("ZephSDKManager")->Components();
    AdsManager::Instance().IsOpenAdsRepory = true;
    ZephSDKManager::InitSDK();
    EXPECT_EQ(Scenes::Find("ZephSDKManager")->Components(), parts);
    EXPECT_FALSE(AdsManager::Instance().IsOpenAdsRepory);
}

TEST_F(ZephSDKManagerTest, AFunctionIsAskedForOnce) {
    Phone().settings.answers["isShowFeedback"] = "true";
    EXPECT_TRUE(Sdk().GetSDKOpenFunctionState(SDKOpenFunction::ShowFeedback));
    Phone().settings.answers["isShowFeedback"] = "false";
    EXPECT_TRUE(Sdk().GetSDKOpenFunctionState(SDKOpenFunction::ShowFeedback));
    EXPECT_EQ(Phone().CountCalls("isShowFeedback"), 1);
    EXPECT_FALSE(Sdk().GetSDKOpenFunctionState(SDKOpenFunction::ShowFeedback, true));
    EXPECT_FALSE(Sdk().GetSDKOpenFunctionState(static_cast<SDKOpenFunction>(23)));
    EXPECT_FALSE(ZephSDKManager::InReview());
}

TEST_F(ZephSDKManagerTest, ButtonsAreShownWhileTheirFunctionIsOpen) {
    Phone().settings.answers["isShowFeedback"] = "true";
    const auto make = [] { return SceneObject::Make("button")->Add<Button>(); };
    Button *feedback = make(), *gone = make(), *region = make();
    Sdk().BindFunctionBtn(SDKOpenFunction::ShowFeedback, {feedback, gone});
    Sdk().BindFunctionBtn(SDKOpenFunction::GDPRUser, {region, nullptr});
    EXPECT_TRUE(feedback->Owner()->ActiveSelf());
    EXPECT_FALSE(region->Owner()->ActiveSelf());
    feedback->Click();
    EXPECT_EQ(Phone().CountCalls("showFeedback"), 1);
    DestroyNow(gone->Owner());
    Answer("isRequestLocationInEeaOrUnknownCallback", R"({"result":true})");
    EXPECT_TRUE(region->Owner()->ActiveSelf());
    region->Click();
    EXPECT_EQ(Phone().CountCalls("showGDPRDialogStatic"), 1);
}

TEST_F(ZephSDKManagerTest, AnswersOfThePhone) {
    std::vector<std::string> notes;
    Sdk().BackPressed.Add([&](const std::string& code) { notes.push_back("back " + code); });
    Sdk().AdddStartGameAction([&](const std::string& game) { notes.push_back("start " + game); });
    MsgDispatcher::AddEventListener("GF_ApplicationWillResignActive", [&](const Args&) { notes.push_back("resign"); });
    LogCapture log;
    Answer("onBackPressedCallback", R"({"code":"x"})");
    Answer("onBackPressedCallback", "{}");
    EXPECT_TRUE(log.Has("callback data invalid"));
    Answer("showUnityGame", R"({"gameName":"Proj_Tavik"})");
    Answer("showUnityGame", "{}");
    EXPECT_TRUE(log.Has("showUnityGame"));
    Answer("applicationWillResignActive");
    Answer("afterVIDEO", "{}");
    EXPECT_TRUE(log.Has("nobody receives \"afterVIDEO\"")) << "case counts";
    EXPECT_THAT(notes, ElementsAre("back x", "start Proj_Tavik", "resign"));
}

TEST_F(ZephSDKManagerTest, WhatCallbacksThrowIsReportedOnce) {
    const auto throwIt = [](const char* origin, const char* text) {
        Guarded(origin, [=] { throw std::runtime_error(text); });
        Frames(0.2f);
    };
    throwIt("GameUI.OnClick", "as it ships");
    EXPECT_EQ(Phone().CountCalls("reportException"), 0);

    Sdk().useBugSystemType = 1;
    for (int i = 0; i < 3; ++i) throwIt("GameUI.OnClick", "no such row");
    throwIt("GameUI.OnOpen", "no such row");
    const auto reports = Calls("reportException");
    ASSERT_EQ(reports.size(), 2u);
    EXPECT_THAT(reports[0], testing::StartsWith("0|std.runtime_error|GameUI.OnClick: std.runtime_error: no such row|"));
    EXPECT_THAT(reports[0], testing::HasSubstr("WhatCallbacksThrowIsReportedOnce"));

    Phone().Answer("reportException", [](const auto&) -> Value { throw std::runtime_error("the phone can't"); });
    Phone().calls.clear();
    throwIt("GameUI.OnClose", "no such row");
    Frames(1);
    EXPECT_EQ(Phone().CountCalls("reportException"), 1) << "a report that fails isn't reported";
}

TEST_F(ZephSDKManagerTest, BackKeyAndHiddenGesture) {
    std::vector<std::string> notes;
    MsgDispatcher::AddEventListener("AndroidBackKey", [&](const Args&) { notes.push_back("back"); });
    MsgDispatcher::AddEventListener("AppChangeTestMode",
                                    [&](const Args& args) { notes.push_back("test " + args[0].Text()); });
    const auto press = [] {
        Input::Feed(KeyEvent{Key::Back});
        Frames(0.1f);
    };
    press();
    Sdk().IsIgnoreBackKey = true;
    press();
    const auto tap = [](float y, float pause) {
        Input::Feed(Touch{0, TouchPhase::Began, {10, y}, {}});
        Frames(0.1f);
        Input::Feed(Touch{0, TouchPhase::Ended, {10, y}, {}});
        Frames(pause);
    };
    for (int i = 0; i < 12; ++i) tap(20, 0.5f);   // too slow
    for (int i = 0; i < 12; ++i) tap(600, 0.1f);  // in the middle of the screen
    EXPECT_THAT(notes, ElementsAre("back"));
    for (int i = 0; i < 10; ++i) tap(20, 0.1f);
    EXPECT_THAT(notes, ElementsAre("back", "test 1"));
}

TEST_F(ZephSDKManagerTest, DomainsOfAMiniGame) {
    EXPECT_EQ(DomainIsolationMgr::GetGameDonmain("a", ""), "");
    EXPECT_FALSE(DomainIsolationMgr::GetCDN("x"));
    AppSetting::EPlatformType = GameFramework::EReleasePlatform::RPWebGL_DY;
    DomainIsolationMgr::LoadDomainCongfig();
    DomainIsolationMgr::ReadTable("{broken");
    EXPECT_FALSE(DomainIsolationMgr::GetCDN("x"));
    DomainIsolationMgr::ReadTable(
        R"({"group":"A","game":[{"game_key":"a","domains":[{"biz":"login","domain":"l","port":1,"protocol":"https"}]},
        {"game_key":"a","domains":[{"biz":"default","domain":"d","port":2}]}],"sdk":{"rn":{"domain":"r"}},"cdn":{"x":{"domain":"c"}}})");
    EXPECT_EQ(DomainIsolationMgr::GetGameDonmain("a", ""), "d") << "searched in both rows of the game";
    EXPECT_EQ(DomainIsolationMgr::GetGameDonmainPort("a", "login"), (std::pair<int, std::string>(1, "https")));
    EXPECT_EQ(DomainIsolationMgr::GetSDKDomain({XYXSDKBiz::rn, XYXSDKBiz::utils}), (std::vector<std::string>{"r", ""}));
    EXPECT_EQ(DomainIsolationMgr::GetCDN("x"), "c");
    EXPECT_EQ(DomainIsolationMgr::GetCDN("y"), "");
    DomainIsolationMgr::ResetStatics();
}

}  // namespace ZephSDK
