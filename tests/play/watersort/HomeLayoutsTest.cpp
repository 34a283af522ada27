// The home screen in its other layout, which nothing chooses but this.
#include "framework/core/settings/GlobalData.h"
#include "framework/data/lang/LangModule.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/path/NormalLevelControl.h"
#include "games/watersort/screens/home/HomeLevelItemCtrl.h"
#include "games/watersort/screens/home/HomeMenuUICtrl.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "tests/play/watersort/Player.h"

using namespace DrombPuzzle;

namespace {

struct OtherHome : Player {
    bool Open() {
        return TapWhenReady("WaterSort") && WaitUntil(
                                                [&] {
                                                    ProcessControl::I().isOpenIOS_CSK = true;
                                                    return Find("btnStart") && PathStands();
                                                },
                                                60);
    }
    /// Home anew; `isPassed`: from the level below.
    bool ComeHome(int level, bool isPassed) {
        GameFramework::UIModule::I().CloseAllNow();  // home counts its levels as reached when it closes
        Levels().SetCurLevelIndex(level);
        Levels().SetCurMaxLevelIndex(isPassed ? level - 1 : level);
        NormalLevelControl::I().ExitModel(true, isPassed);
        return WaitUntil([&] { return Find("btnStart") && PathStands(); });
    }
    static bool PathStands() { return Level(std::max(1, Levels().CurMaxLevelIndex())) != nullptr; }
    static const SceneObject* Level(int index) {
        const HomeLevelItemCtrl* item = HomeMenuUICtrl::Instance().GetHomeLevelItemCtrlByIndex(index);
        return item ? item->RectTrans() : nullptr;
    }
    /// "03 full": the line that leads up to a level.
    static std::string Line(int index) {
        std::string seen;
        for (const char* number : {"01", "02", "03", "04", "05"}) {
            const SceneObject* line = Level(index)->FindDeep(std::string("imgLine") + number);
            if (!line->ActiveSelf()) continue;
            const float amount = line->FindDeep(std::string("imgLineFill") + number)->Get<Image>()->amount;
            seen += std::string(number) + (amount == 0 ? " empty" : amount == 1 ? " full" : " fills");
        }
        return seen;
    }
};

TEST(WaterSortHomeLayouts, LevelsWindAlongALineThatFills) {
    OtherHome app;
    ASSERT_TRUE(app.Open()) << app.Errors();
    app.Wait(1);
    EXPECT_TRUE(app.Shot("home-other-1"));
    EXPECT_EQ(app.Line(1), "01 full");
    EXPECT_EQ(app.Line(2), "02 empty");
    EXPECT_GE(app.Level(1)->FindDeep("imgLine01")->Size().y, Player::Levels().UIScreenHeight());
    EXPECT_FALSE(app.Find("objCup"));

    ASSERT_TRUE(app.ComeHome(5, true));
    EXPECT_EQ(app.Line(3), "03 full");
    EXPECT_EQ(app.Line(4), "04 full");
    const HomeMenuUICtrl& home = HomeMenuUICtrl::Instance();
    ASSERT_TRUE(app.WaitUntil([&] { return app.Line(5) == "05 fills"; }, 3));
    app.Wait(0.3f);
    EXPECT_TRUE(app.Shot("home-other-fills"));
    EXPECT_TRUE(app.WaitUntil([&] { return home.levelUpAnimCom && app.Line(5) == "05 full"; }, 6));
    EXPECT_EQ(Player::Levels().CurMaxLevelIndex(), 5);
    EXPECT_EQ(app.Line(6), "02 empty");

    for (const auto& [level, x] : {std::pair(4, 108.f), std::pair(5, -108.f)}) {
        SCOPED_TRACE(level);
        const SceneObject* node = app.Level(level);
        EXPECT_EQ(node->AnchoredPosition().x, x);
        EXPECT_EQ(node->FindDeep("objOnceComFlg")->AnchoredPosition().x, -x);
        const float group = node->FindDeep("BoxAndGift")->LocalScale().x;
        EXPECT_EQ(group, x < 0 ? -1 : 1);
        EXPECT_EQ(group * node->FindDeep("Img_Key")->LocalScale().x, 1) << "its picture isn't mirrored";
    }
    EXPECT_EQ(app.Errors(), "");
}

/// An event that shows another level cuts the way up short: the new level opens all the same.
TEST(WaterSortHomeLayouts, NothingIsLostWhenTheLineIsCutShort) {
    OtherHome app;
    ASSERT_TRUE(app.Open() && app.ComeHome(7, true)) << app.Errors();
    ASSERT_TRUE(app.WaitUntil([&] { return app.Line(7) == "03 fills"; }, 3));
    HomeMenuUICtrl::Instance().ShowRaceLevelPro();
    EXPECT_TRUE(app.WaitUntil([] { return HomeMenuUICtrl::Instance().levelUpAnimCom; }, 5));
    EXPECT_EQ(Player::Levels().CurMaxLevelIndex(), 7);
}

TEST(WaterSortHomeLayouts, Titles) {
    using GameFramework::ELangType;
    for (const ELangType language : {ELangType::EN, ELangType::ZH_CN}) {
        Player app;
        ASSERT_TRUE(app.OpenGame()) << app.Errors();
        GameFramework::LangModule::LangTypeStatic = language;
        for (const char* layout : {"MainMenu_IOS", "MainMenu_01"}) {
            SCOPED_TRACE(layout);
            GameFramework::UIModule::I().CloseAllNow();
            GameFramework::UIModule::I().Open(std::string("DrombPuzzle.UI.") + layout, "HomeUI", Args::Of(true));
            ASSERT_TRUE(app.WaitFor("imgLogo"));
            app.Wait(1);
            const bool english = language == ELangType::EN;
            EXPECT_TRUE(app.Shot(std::string("title-") + layout + (english ? "-en" : "-zh")));
            if (std::string_view(layout) == "MainMenu_IOS")
                EXPECT_EQ(app.Find("imgLogo")->AnchoredPosition() == Vec2(3, -645), english);
            else
                EXPECT_TRUE(app.Find("imgLogo")->Get<RawImage>()->texture);
        }
        EXPECT_EQ(app.Errors(), "");
        GameFramework::LangModule::ResetStatics();
    }
}

}  // namespace
