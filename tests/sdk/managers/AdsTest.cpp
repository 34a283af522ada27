#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/draw/Camera.h"
#include "engine/input/PointerEvents.h"
#include "framework/ui/UIModule.h"
#include "sdk/managers/AdsManager.h"
#include "tests/sdk/SdkTest.h"

namespace ZephSDK {

using GameFramework::AppSetting;
using GameFramework::GlobalData;
using testing::ElementsAre;

class AdsTest : public SdkTest {
protected:
    static AdsManager& Ads() { return AdsManager::Instance(); }
    /// Asks for a video; what its callback gets is noted as "a:1:True".
    void Ask(const std::string& who, VideFlag kind = VideFlag::Flag2) {
        Ads().ShowVide(
            kind,
            [this, who](const std::string& flag, bool watched) {
                paid.push_back(who + ":" + flag + ":" + ToText(watched));
            },
            0);
    }
    std::vector<std::string> paid;
};

TEST_F(AdsTest, AVideoPaysOnce) {
    struct Case {
        const char* shows;
        std::vector<HostSettings::Ad> videos;
        std::function<void()> play;
        std::vector<std::string> paid;
    };
    const std::string watched = R"({"videoFlag":"1","result":"0"})";
    for (const Case& c : std::initializer_list<Case>{
             {"watched", {}, [&] { Ask("a"), Frames(3); }, {"a:1:True"}},
             {"closed", {{"closed", 1}}, [&] { Ask("a"), Frames(3); }, {"a:1:False"}},
             {"failed", {{"failed", 1}}, [&] { Ask("a"), Frames(3); }, {"a:1:False"}},
             {"answered twice", {}, [&] { Ask("a"), Frames(3), Answer("afterVideo", watched); }, {"a:1:True"}},
             {"asked twice by a quick finger", {}, [&] { Ask("a"), Frames(0.5f), Ask("b"), Frames(6); }, {"a:1:True"}},
             {"one right after the other",
              {},
              [&] { Ask("a"), Frames(1.5f), Ask("b"), Frames(3); },
              {"a:1:True", "b:1:True"}},
             {"answered without a question", {}, [&] { Answer("afterVideo", watched); }, {}},
             {"never answered: the next one pays",
              {{"silent", 0}},
              [&] { Ask("a"), Frames(5), Ask("b"), Frames(3); },
              {"b:1:True"}},
             {"the first answers after the second was asked",
              {{"watched", 6}, {"watched", 3}},
              [&] { Ask("a"), Frames(5), Ask("b"), Frames(9); },
              {"b:1:True"}},
             {"an answer without a result",
              {{"silent", 0}},
              [&] { Ask("a"), Frames(1), Answer("afterVideo", "{}"), Frames(5); },
              {"a::False"}},
             {"an answer that is cut",
              {{"silent", 0}},
              [&] { Ask("a"), Frames(1), Answer("afterVideo", R"({"result":"0")"), Frames(5); },
              {"a::False"}},
             {"an answer of the wrong type",
              {{"silent", 0}},
              [&] { Ask("a"), Frames(1), Answer("afterVideo", R"(["0"])"), Frames(5); },
              {"a::False"}},
             {"an empty answer",
              {{"silent", 0}},
              [&] { Ask("a"), Frames(1), Answer("afterVideo", ""), Frames(5); },
              {"a::False"}}}) {
        paid.clear();
        Phone().nextVideos.assign(c.videos.begin(), c.videos.end());
        c.play();
        Frames(5);
        EXPECT_EQ(paid, c.paid) << c.shows;
    }
}

TEST_F(AdsTest, OnlyWatchedVideosAreReported) {
    Ads().IsOpenAdsRepory = true;
    for (const char* end : {"watched", "closed", "failed"}) {
        Phone().nextVideos = {{end, 1}};
        Ask(end, VideFlag::Flag2), Frames(5);
    }
    EXPECT_EQ(paid.size(), 3u);
    EXPECT_EQ(Calls("onEvent").size(), 1u);
    Ads().IsOpenAdsRepory = false;
    Ask("unreported"), Frames(5);
    EXPECT_EQ(Calls("onEvent").size(), 1u);
}

TEST_F(AdsTest, ACallbackMayAskForTheNextVideo) {
    Ads().ShowVide(
        VideFlag::Flag1,
        [this](const std::string&, bool) {
            paid.push_back("a");
            Ads().ShowVide(
                VideFlag::Flag1, [this](const std::string&, bool) { paid.push_back("b"); }, 0);
        },
        0);
    Phone().nextVideos = {{"watched", 5}};
    Frames(12);
    EXPECT_THAT(paid, ElementsAre("a", "b"));
}

TEST_F(AdsTest, AListenerThatFailsCostsNoReward) {
    for (const char* event : {"GF_ShowAdsVideo", "GF_AdsPlayCallBack"})
        GameFramework::MsgDispatcher::AddEventListener(event,
                                                       [](const Args&) { throw std::runtime_error("listener"); });
    Ask("a"), Frames(3);
    EXPECT_THAT(paid, ElementsAre("a:1:True"));
}

TEST_F(AdsTest, WhileAVideoRunsTheAppKnows) {
    Ask("a");
    Frames(0.5f);
    EXPECT_TRUE(GlobalData::IsLookVideo);
    Frames(2);
    EXPECT_FALSE(GlobalData::IsLookVideo);
}

TEST_F(AdsTest, BuildsThatPayWithoutAVideo) {
    AppSetting::IsVersionPackage = true;
    Ask("store package"), Frames(0.4f), Ask("at once again"), Frames(0.4f);
    AppSetting::IsVersionPackage = false;
    GlobalData::SetJumpVideo(true);
    Ask("test build"), Frames(0.4f), Ask("and again"), Frames(0.4f);
    EXPECT_THAT(paid,
                ElementsAre("store package:1:True", "at once again:1:True", "test build:1:True", "and again:1:True"));
    EXPECT_EQ(Phone().CountCalls("showVideoStatic"), 0);
}

TEST_F(AdsTest, InterstitialsWaitForTheirTimeAndStopTheGameForAMoment) {
    int runTime = 10;
    Phone().Answer("getDurationTimeStatic", [&](const auto&) { return runTime; });
    Phone().settings.answers["isInterstitialReadyStatic"] = "true";
    Ads().SetFirstInterstTimes(30);
    Ads().ShowInterst(true);
    EXPECT_EQ(Phone().CountCalls("showInterstitialStatic"), 0);
    EXPECT_FALSE(Ads().IsCanShowInters());

    runTime = 30;
    Clock::I().timeScale = 2;
    std::vector<std::string> events;
    Ads().InterstPlayCallBack.Add([&](bool opened) { events.push_back(opened ? "open" : "failed"); });
    Ads().InterstCloseCallBack.Add([&] { events.push_back("closed"); });
    Ads().ShowInterst(true);
    EXPECT_EQ(Clock::I().timeScale, 0);
    EXPECT_FALSE(Pointers::On());
    Frames(0.3f);
    Ads().ShowTimerInterst("level", true);  // overlaps
    Frames(0.3f);
    EXPECT_EQ(Clock::I().timeScale, 0);
    Frames(0.4f);
    EXPECT_EQ(Clock::I().timeScale, 2) << "as it was before the first one";
    EXPECT_TRUE(Pointers::On());
    Frames(2);
    EXPECT_THAT(events, ElementsAre("open", "open", "closed", "closed"));
    EXPECT_THAT(Calls("showInterstitialResult"), ElementsAre("SDKTest|level|1"));

    Pointers::SetOn(false);  // while a level loads
    Ads().ShowInterst(true);
    Pointers::SetOn(true);
    Frames(1);
    EXPECT_TRUE(Pointers::On()) << "nobody could tap again";
}

TEST_F(AdsTest, PlatformRectanglesCountFromTheUpperLeftCorner) {
    Device::SetScreen({1080, 1920}, {0, 0, 1080, 1920});
    EXPECT_EQ(
        AdsManager::CalculationPlatformRect({Vec2(100, 1520), Vec2(100, 1320), Vec2(400.9f, 1520), Vec2(400.9f, 1320)}),
        (Ints{100, 400, 300, 200}));
}

TEST_F(AdsTest, AFeedAdFollowsItsPlace) {
    Device::SetScreen({1080, 1920}, {0, 0, 1080, 1920});
    auto* camera = SceneObject::Make("UICamera")->Add<Camera>();
    GameFramework::UIModule::I().UICamera = camera;
    SceneObject* root = SceneObject::Make("Feed");
    SceneObject* picture = SceneObject::Make("PictureRect", root);
    SceneObject* footer = SceneObject::Make("FooterRect", root);
    picture->Add<Image>();
    footer->Add<Image>();
    SceneObject::Make("Text", picture)->Add<engine::Text>();
    const auto look = [&] {
        return ToText(picture->Get<Image>()->EnabledSelf()) + ToText(picture->Find("PictureMask")->ActiveSelf()) +
               ToText(footer->Get<Image>()->EnabledSelf()) + ToText(picture->GetBelow<engine::Text>(true)->color.a);
    };
    struct Case {
        int status, id;
        const char* look;
    };
    for (const Case& c : {Case{0, -1, "TrueFalseFalse0"}, Case{1, 1, "FalseTrueFalse0"}, Case{2, 2, "FalseTrueTrue0"},
                          Case{3, 3, "TrueFalseTrue1"}}) {
        Phone().settings.feedStatus = c.status;
        EXPECT_EQ(Ads().ShowInformationFlow(root), c.id);
        EXPECT_EQ(look(), c.look) << c.status;
        EXPECT_EQ(picture->ChildCount(), 2) << "one mask, however often";
    }
    // In the camera's view 10 world units are as high as the screen.
    root->SetSize({4.002f, 2.002f});
    root->SetPosition({0.0026f, 0.9974f, 1});  // half a pixel inside, so that rounding doesn't matter
    Phone().calls.clear();
    Answer("notifyScreenSizeChanged", "{}");
    Frames(0.4f);
    const auto shown = std::find_if(Phone().calls.begin(), Phone().calls.end(),
                                    [](const auto& call) { return call.method == "showAdsStatic"; });
    ASSERT_NE(shown, Phone().calls.end());
    EXPECT_EQ(shown->arguments[2].Get<Ints>(), (Ints{156, 576, 768, 384}));
    EXPECT_THAT(Calls("removeAdsWidgetStatic"), ElementsAre("3"));
    Ads().RemoveInformationFlow(-1);
    Answer("notifyScreenSizeChanged", "{}");
    Ads().RemoveInformationFlow(99);
    EXPECT_THAT(Calls("removeAdsWidgetStatic"), ElementsAre("3", "4")) << "the one on screen, whatever id is given";
    Frames(0.4f);
    EXPECT_EQ(Phone().CountCalls("showAdsStatic"), 1) << "an ad that was taken away doesn't come back by itself";
    Answer("requestGameOverBigAdsCallback", R"({"result":"3"})");
    EXPECT_EQ(Ads().ShowInformationFlowNew(root, 4), -1) << "its parts are outlets, and the root has none";
    root->Add<GameFramework::UIOutlet>();
    EXPECT_GT(Ads().ShowInformationFlowNew(root, 4), 0);
    DestroyNow(root);
    GameFramework::GameFrameEntry::ResetStatics();
    Answer("notifyScreenSizeChanged", "{}");
    EXPECT_EQ(Ads().ShowInformationFlowNew(SceneObject::Make("empty"), 4), -1) << "a root without the parts";
}

TEST_F(AdsTest, VideoButtonsFollowTheSdk) {
    Answer("setVideoButtonStatus", R"({"status":"1"})");
    EXPECT_FALSE(ZephSDKManager::Instance().GetSDKOpenFunctionState(SDKOpenFunction::VideoIsReady));
    Answer("setVideoButtonStatus", R"({"status":"2"})");
    EXPECT_TRUE(ZephSDKManager::Instance().GetSDKOpenFunctionState(SDKOpenFunction::VideoIsReady));
}

}  // namespace ZephSDK
