#include "engine/app/FrameLoop.h"
#include "engine/scene/Scenes.h"
#include "framework/components/ModelVideoBtn.h"
#include "framework/components/UIVideoBtn.h"
#include "framework/components/ZEPHVideoBtn.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/tools/AppHooks.h"
#include "sdk/host/HostPhone.h"
#include "sdk/managers/SdkHooks.h"
#include "sdk/managers/ZephSDKManager.h"

using namespace GameFramework;
using ZephSDK::HostPhone;

namespace {

class VideoButtonsTest : public testing::Test {
protected:
    VideoButtonsTest() {
        Clear();
        HostPhone::I().keepsCalls = true;
        for (const char* method : {"isShowVideoStatic", "isVideoReadyStatic"})
            HostPhone::I().Answer(method, [](const auto&) { return Value(true); });
        ZephSDK::FillAppHooks();
        AppSetting::SetMineGameName("alpha");
        ZephSDK::ZephSDKManager::InitSDK();
        VideoBtnManager::SetVideoBtnData({{1, Row(BtnShowType::SingleShow, "once")},
                                          {2, Row(BtnShowType::MultipleShow, "often")},
                                          {3, Row(BtnShowType::Condition, "")}});
        Pass(10);  // cool-downs of the test before
        HostPhone::I().calls.clear();
    }
    ~VideoButtonsTest() override {
        Clear();
        appHooks = saved;
    }
    void Clear() {
        VideoBtnManager::ClearState();
        ZephSDK::ZephSDKManager::Shutdown();
        MsgDispatcher::ClearEvent();
        Scenes::Clear();
        HostPhone::Reset();
        AppSetting::ResetStatics();
    }
    static VideoBtnData Row(BtnShowType show, const char* label) {
        VideoBtnData row;
        row.showType = show;
        row.AudioId = -1;
        row.ReportLable = label;
        return row;
    }
    template <class T>
    T* Make(int id) {
        SceneObject* object = SceneObject::Make("button");
        object->SetActive(false);
        T* button = object->Add<T>();
        button->videoID = id;
        button->AddVideoBtnEvent([this](bool active) { heard += active ? "click " : "no video "; });
        button->AddVideoPlayCallBack([this](bool earned) { heard += earned ? "earned " : "failed "; });
        object->SetActive(true);
        FrameLoop::Step();
        return button;
    }
    static void Pass(float seconds) {
        for (float passed = 0; passed < seconds; passed += 0.1f) FrameLoop::Step(0.1f);
    }
    std::string Heard() { return std::exchange(heard, {}); }
    const AppHooks saved = appHooks;
    std::string heard;
};

}  // namespace

TEST_F(VideoButtonsTest, AClickPlaysAVideoAndTellsTheOutcome) {
    auto* button = Make<UIVideoBtn>(1);
    ASSERT_TRUE(button->Owner()->Active());
    EXPECT_EQ(button->State(), BtnState::Active);
    appHooks.showToast = [this](const std::string&) { heard += "too early "; };
    LogCapture log;
    button->Click(), button->Click();
    EXPECT_EQ(Heard(), "click ");
    EXPECT_EQ(log.Count("目前正处于视频播放CD中:5"), 1);
    Pass(2);
    EXPECT_EQ(Heard(), "earned ");
    auto* second = Make<UIVideoBtn>(1);
    HostPhone::I().nextVideos = {{.end = "failed", .seconds = 1}};
    second->Click();
    Pass(2);
    EXPECT_EQ(Heard(), "click failed ") << "the next video comes right after one that was watched";
    button->Click();
    EXPECT_EQ(Heard(), "too early ");
    const std::string events = HostPhone::I().EventLines();
    EXPECT_NE(events.find("once"), std::string::npos);

    auto* model = Make<ModelVideoBtn>(2);
    HostPhone::I().nextVideos = {{.end = "closed", .seconds = 1}};
    Pass(3);
    model->OnColliderTap();
    Pass(2);
    EXPECT_EQ(Heard(), "click failed ") << "a model doesn't share the buttons' cool-down";
    second->Click();
    EXPECT_EQ(Heard(), "click too early ") << "but the phone takes no request so soon after it";
}

TEST_F(VideoButtonsTest, WithoutAVideoNothingIsAskedFor) {
    auto* button = Make<UIVideoBtn>(1);
    ZephSDK::ZephSDKManager::Instance().ChangeVideoBtnState(false);
    EXPECT_EQ(button->State(), BtnState::ActiveNotClick);
    button->Click();
    Pass(2);
    EXPECT_EQ(Heard(), "no video ");

    auto* model = Make<ModelVideoBtn>(1);
    MsgDispatcher::SendMessage(GlobalEventType::VideoButtonStatus);
    EXPECT_NE(model->State(), BtnState::Hide);
    MsgDispatcher::SendMessage(GlobalEventType::VideoButtonStatus, {"0"});
    EXPECT_FALSE(model->Owner()->Active());
}

TEST_F(VideoButtonsTest, RowsDecideWhenAButtonIsSeen) {
    EXPECT_FALSE(Make<UIVideoBtn>(99)->Owner()->Active()) << "no such row";
    auto* button = Make<UIVideoBtn>(3);
    EXPECT_FALSE(button->Owner()->Active()) << "waits until the game asks for it";
    EXPECT_TRUE(button->CheckCanShowVideo());
    EXPECT_TRUE(button->Owner()->Active());
    button->ResetVideoBtnData(99);
    EXPECT_FALSE(button->Owner()->Active());

    HostPhone::I().Answer("isShowVideoStatic", [](const auto&) { return Value(false); });
    SDKExtension::IsOpen(SDKOpenFunction::AdsVideo, true);
    SceneObject* never = Make<UIVideoBtn>(1)->Owner();
    EXPECT_FALSE(never->Active());
    never->SetActive(true);
    EXPECT_FALSE(never->Active()) << "a window that shows its buttons once more must not show one that leads nowhere";
}

/// Whoever is still there is told, too; what has closed with the button isn't.
TEST_F(VideoButtonsTest, AButtonThatIsGoneStillReports) {
    auto* button = Make<UIVideoBtn>(2);
    button->AddVideoPlayCallBack({button->Owner(), [this](bool) { heard += "window "; }});
    button->Click();
    DestroyNow(button->Owner());
    FreeDestroyedObjects();
    HostPhone::I().calls.clear();
    Pass(2);
    EXPECT_EQ(Heard(), "click earned ");
    EXPECT_NE(HostPhone::I().EventLines().find("often"), std::string::npos);
}

TEST_F(VideoButtonsTest, ThePlainGate) {
    auto* button = SceneObject::Make("gate")->Add<ZEPHVideoBtn>();
    button->AddClick([this] { heard += "click "; });
    button->TSonClick.Add([this] { heard += "not ready "; });
    for (const BtnState state : {BtnState::Active, BtnState::ActiveNotClick, BtnState::Hide}) {
        button->SetButtonState(state);
        button->Click();
    }
    EXPECT_EQ(heard, "click not ready ");
}
