#include <filesystem>

#include "engine/app/Engine.h"
#include "engine/assets/Assets.h"
#include "engine/draw/Renderer.h"
#include "framework/data/lang/GameFrameWorkLang.h"
#include "framework/data/lang/LangModule.h"
#include "framework/ui/ConfirmTips.h"
#include "tests/framework/ui/Windows.h"

namespace {

/// With the real built-in screens, drawn as players see them.
struct FrameworkScreens : Windows {
    Ref<Bundle> bundle;
    FrameworkScreens() {
        RegisterEngineClasses(ClassRegistry::I());
        EXPECT_TRUE(Renderer::Running() || Renderer::Start(720, 1280));
        Renderer::Resize(720, 1280);
        module->Canvas()->SetReference({1080, 1920}, 1);
        bundle = Bundle::Open(Device::ContentFolder() + "builtin.bundle");
        if (!bundle) throw std::runtime_error("the content has to be packed before: ninja content");
        BuiltIn::SetBundle(bundle.Get());
        GameFrameWorkLang::ResetStatics();
        GameFrameEntry::Initialize(GameFrameEntry::GetModule<LangModule>(), [] {});
        auto* sky = Box(*module->GetUINode(EUINode::UIMain), "Sky", {}, {1080, 1920})->Get<Image>();
        sky->SetColor(Color::Hex(0x7ec8eb));
        Frames(2);
    }
    ~FrameworkScreens() override {
        BuiltIn::SetBundle(nullptr);
        if (bundle) bundle->Close(true);
        LangModule::ResetStatics();
    }
    static void Shot(const std::string& name) {
        std::filesystem::create_directories("build/shots");
        Frames(2);
        EXPECT_TRUE(Renderer::SavePicture("build/shots/" + name + ".png"));
    }
    static SceneObject* Part(std::string_view name) {
        SceneObject* dialog = UIModule::I().GetUINode(EUINode::UIStory)->Find("ConfirmUI");
        return dialog && dialog->Active() ? dialog->FindDeep(name) : nullptr;
    }
    static std::string Label(std::string_view button) { return Part(button)->GetBelow<Text>()->text; }
};

TEST_F(FrameworkScreens, AsksWithTwoButtonsOrOne) {
    std::string told;
    const auto say = [&](const char* word) { return [&told, word] { told += word; }; };
    ConfirmTips::ShowConfirm("网络不佳，请检查网络。\n要重新连接吗？", say("yes"), say("no"));
    Shot("ui-confirm");
    EXPECT_EQ(Label("btnTrue") + Label("btnFalse"), "确认取消");
    EXPECT_FALSE(Part("btnReconnect")->Active());
    Tap(Part("btnTrue"));
    EXPECT_EQ(std::exchange(told, {}), "yes");
    EXPECT_EQ(Part("btnTrue"), nullptr) << "hidden after the answer";

    LangModule::LangTypeStatic = ELangType::EN;
    ConfirmTips::ShowConfirm(
        "The network is poor, please check the network", GameFrameWorkLangKey::Login_Reconnect, [&] {
            told += "again ";
            ConfirmTips::ShowConfirm("Still no network", GameFrameWorkLangKey::Login_Reconnect, say("last"));
        });
    Shot("ui-reconnect");
    EXPECT_EQ(Label("btnReconnect"), "Reconnect");
    EXPECT_FALSE(Part("btnTrue")->Active());
    Tap(Part("btnReconnect"));
    ASSERT_TRUE(Part("btnReconnect")) << "an answer may ask again";
    Tap(Part("btnReconnect"));
    EXPECT_EQ(std::exchange(told, {}), "again last");

    ConfirmTips::ShowLoadingUI();
    ConfirmTips::ShowLoadingUI();
    Shot("ui-loading");
    EXPECT_EQ(module->GetUINode(EUINode::UIStory)->ChildCount(), 2);
    ConfirmTips::ShowConfirm("Still waiting?", say("above the cover"), nullptr);
    Tap(Part("btnTrue"));
    EXPECT_EQ(told, "above the cover");
    ConfirmTips::CloseLoadingUI();
}

TEST_F(FrameworkScreens, BuiltInTextsFollowTheAppsLanguage) {
    using Key = GameFrameWorkLangKey;
    struct Case {
        ELangType language;
        const char *yes, *noAds;
    };
    for (const Case& c : {Case{ELangType::ZH_CN, "确认", "暂时没有视频，请稍后再试"},
                          {ELangType::KO, "Yes", "지금은 동영상이 없습니다. 나중에 다시 시도하세요"},
                          {ELangType::RU, "Yes", "Сейчас видео нет, попробуйте позже"},
                          {ELangType::Th, "Yes", "No video right now, please try again later"},
                          {static_cast<ELangType>(77), "Yes", "No video right now, please try again later"}}) {
        LangModule::LangTypeStatic = c.language;
        EXPECT_EQ(GameFrameWorkLang::Get(Key::True), c.yes);
        EXPECT_EQ(GameFrameWorkLang::Get("Sdk_NoAdsTips"), c.noAds);
    }
    EXPECT_EQ(GameFrameWorkLang::Get(static_cast<Key>(18)), "");
    EXPECT_EQ(GameFrameWorkLang::Get(static_cast<Key>(-1)), "");
    EXPECT_EQ(GameFrameWorkLang::Get("no\\nrow"), "no\nrow");
    for (const char* key : {"GF.SaveDataError", "Sdk_UserProtocol", "Sdk_Policy", "Sdk_And", "EvaluateUI.xunwenTitle",
                            "EvaluateUI.xunwenNo", "EvaluateUI.xunwenYes", "EvaluateUI.Title", "EvaluateUI.Des",
                            "EvaluateUI.True", "EvaluateUI.False", "EvaluateUI.Ignore"})
        for (int language = 0; language <= static_cast<int>(ELangType::Cs); ++language) {
            const std::string text = GameFrameWorkLang::Get(key, static_cast<ELangType>(language));
            EXPECT_TRUE(!text.empty() && text != key) << key << " " << language;
        }
}

}  // namespace
