// What the SDK layer shows by itself: the rating dialog, the tracking reward, the age notice, the feed ad's place.
#include "engine/assets/Assets.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Text.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Scenes.h"
#include "framework/components/AntiAddiction.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/tools/AppHooks.h"
#include "framework/ui/UIModule.h"
#include "sdk/bridge/EvaluateUI.h"
#include "sdk/bridge/SDKToolManager.h"
#include "sdk/host/HostPhone.h"
#include "sdk/managers/AdsManager.h"
#include "sdk/managers/AppUserManager.h"
#include "tests/play/PlayDriver.h"

using namespace GameFramework;
using namespace ZephSDK;

namespace {

class PhonePrompts : public testing::Test {
protected:
    void SetUp() override {
        ASSERT_TRUE(app.WaitFor("MoreGame")) << app.Errors();
        // A game's canvas over the menu, without the game.
        SceneObject* canvas = SceneObject::Make("Canvas");
        canvas->SetTag("GFUICanvas");
        canvas->Add<Canvas>()->SetReference({1080, 1920}, 0);
        canvas->Add<PointerReceiver>();
        canvas->Get<Canvas>()->SetSorting("UIMessage", 10);
        auto* camera = SceneObject::Make("UICamera", canvas)->Add<Camera>();
        camera->SetEnabled(false);  // measures, while the menu's draws
        UIModule& ui = UIModule::I();
        ui.canvas = canvas;
        ui.UICamera = camera;
        ui.UIRoot = SceneObject::Make("UIRoot", canvas);
        ui.UIRoot->Stretch();
        SceneObject::Make("UIMessage", ui.UIRoot.Get())->Stretch();
        AppSetting::IsPortrait = true;
        app.Step();
    }
    void TearDown() override {
        EvaluateUI::Drop();
        EXPECT_EQ(app.Errors(), "");
    }
    SceneObject* Make(const char* path) {
        auto* made = BuiltIn::Load<Template>(path);
        return made ? made->Make(UIModule::I().GetUINode(EUINode::UIMessage)) : nullptr;
    }
    static int Calls(const char* method) { return HostPhone::I().CountCalls(method); }
    PlayDriver app;
};

TEST_F(PhonePrompts, RatingByStars) {
    HostPhone::I().keepsCalls = true;
    HostPhone::I().settings.online["pingjia2020"] = "2.5";
    bool closed = false;
    ASSERT_TRUE(AppUserManager::Instance().ShowEvaluate_M([&] { closed = true; }));
    app.Wait(1);
    EXPECT_TRUE(app.Shot("rating"));
    ASSERT_TRUE(app.Tap("4"));
    app.Wait(0.3f);
    EXPECT_TRUE(app.Shot("rating-4-stars"));
    EXPECT_EQ(Calls("showEvaluate"), 0);
    ASSERT_TRUE(app.Tap("NewBtnTrue"));
    app.Wait(0.3f);
    EXPECT_EQ(Calls("showFeedback"), 1);
    EXPECT_TRUE(closed);
    EXPECT_FALSE(AppUserManager::Instance().ShowEvaluate_M()) << "asked and answered";
}

TEST_F(PhonePrompts, OtherRatings) {
    HostPhone::I().keepsCalls = true;
    for (const auto& [version, shot, button] :
         {std::tuple("1", "rating-old", "btnGoEvaluate"), std::tuple("2.51", "rating-question", "btnXwGoEvaluate")}) {
        HostPhone::I().settings.online["pingjia2020"] = version;
        GlobalData::IsShowEvaluate = 0;
        GlobalData::LastShowEvaluateUIDay = -1;
        ASSERT_TRUE(AppUserManager::Instance().ShowEvaluate_M());
        app.Wait(1);
        EXPECT_TRUE(app.Shot(shot));
        ASSERT_TRUE(app.Tap(button));
        app.Wait(0.3f);
        EvaluateUI::Drop();
        app.Step();
    }
    EXPECT_EQ(Calls("showEvaluate"), 2);
}

TEST_F(PhonePrompts, EachPublishersRating) {
    for (const DomainGroup group : {DomainGroup::A, DomainGroup::B, DomainGroup::C, DomainGroup::D, DomainGroup::E,
                                    DomainGroup::F, DomainGroup::G, DomainGroup::H}) {
        GlobalData::IsShowEvaluate = 0;
        GlobalData::LastShowEvaluateUIDay = -1;
        ASSERT_TRUE(AppUserManager::Instance().ShowEvaluate_M(group, {})) << EnumName(group);
        app.Wait(0.5f);
        EXPECT_TRUE(app.Shot("rating-" + EnumName(group)));
        ASSERT_TRUE(app.Tap("NewBtnNext"));
        EvaluateUI::Drop();
        app.Step();
    }
}

TEST_F(PhonePrompts, TrackingReward) {
    SceneObject* panel = Make("UI/IDFAPanel");
    ASSERT_TRUE(panel);
    app.Wait(0.5f);
    EXPECT_TRUE(app.Shot("tracking-reward"));
    EXPECT_TRUE(app.Tap("btnOpenIDFA"));
    Destroy(panel);
    app.Step();
}

TEST_F(PhonePrompts, AgeNotice) {
    AntiAddiction::IsShowAntiAddiction = false;  // the menu had its turn
    appHooks.isChinaPhone = [] { return true; };
    AppUserManager::Instance().ShowAntiAddiction(false, -5, "#ffffff", "");
    const SceneObject& strip = *app.Find("AntiAddiction");
    const auto& advice = *strip.GetBelow<Text>();
    const auto fromLeftEdge = [&](const Text::Character& letter) {
        return strip.ToLocal(advice.Owner()->ToWorld({letter.box.x, 0, 0})).x + strip.Size().x / 2;
    };
    app.Wait(1);
    EXPECT_GT(fromLeftEdge(advice.Characters().front()), 0) << "it begins with its first word";
    EXPECT_TRUE(app.Shot("age-notice"));
    EXPECT_THAT(app.TextOf("AntiAddiction"), testing::HasSubstr("适度游戏益脑"));
    app.Wait(18.9f);
    EXPECT_LT(fromLeftEdge(advice.Characters().back()), 0) << "and ends with its last one";
    AppUserManager::Instance().CloseAntiAddiction();
}

TEST_F(PhonePrompts, Toast) {
    SDKToolManager::ShowToast("A word from the phone, long enough to need a second line on a small screen");
    app.Wait(0.2f);
    EXPECT_TRUE(app.Shot("toast"));
    app.Wait(3);
    EXPECT_FALSE(app.Find("Toast"));
}

TEST_F(PhonePrompts, FeedAd) {
    HostPhone::I().settings.feedStatus = 2;
    SceneObject* place = Make("UI/FeedAdPlace");
    ASSERT_TRUE(place);
    app.Step();
    EXPECT_GT(AdsManager::Instance().ShowInformationFlow(place), 0);
    app.Wait(0.3f);
    EXPECT_TRUE(app.Shot("feed-ad"));
    AdsManager::Instance().RemoveInformationFlow(1);
    app.Wait(0.3f);
    EXPECT_TRUE(app.Shot("feed-ad-place"));
    Destroy(place);
    app.Step();
}

}  // namespace
