// Skewers outside the mode that is theirs, the foods that they bring, and demonstrations that look like the board.
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/lipstick/LipstickLevelControl.h"
#include "games/watersort/screens/results/GameSettleUICtrl.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "games/watersort/sticks/CupStickControl.h"
#include "games/watersort/sticks/PickItem.h"
#include "games/watersort/sticks/StickLevelControl.h"
#include "games/watersort/tasks/TaskControl.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "games/watersort/tutorials/ItemUseGuideUICtrl.h"
#include "tests/play/watersort/Regular.h"

using namespace DrombPuzzle;

namespace {

SceneObject* Shown(const char* window) {
    const auto* ui = GameFramework::UIModule::I().GetUI(window);
    return ui ? ui->gameObject.Get() : nullptr;
}

/// Those of that name that are seen.
int Pictures(const SceneObject* parent, std::string_view name) {
    int count = 0;
    if (!parent) return 0;
    for (const Image* image : parent->GetAllBelow<Image>(false)) count += image->Owner()->Name() == name;
    return count;
}

/// A level of the path whose row says "skewers", while the switch for them is on.
struct Mixed : Regular {
    explicit Mixed(Vec2 screen = {720, 1280}) : Regular(20, screen) {
        UseTestBoards();
        ProcessControl::I().curProcessData.isAddStickModelInL = true;
    }
    static LevelConfig& Row(int level) {
        return const_cast<LevelConfig&>(*NormalLevelControl::I().GetRealLvConfig(level));
    }
    bool EnterSkewers(int level) {
        Row(level).Difficult = static_cast<int>(DiffType::Stick);
        return isHome && BackHome() && EnterLevel(level);
    }
};

/// Food goes over piece by piece, a lipstick tube turns into a lipstick; and the board isn't touched by it.
TEST(WaterSortSkewers, DemonstrationsLookLikeTheBoard) {
    for (const Vec2 size : {Vec2(720, 1280), Vec2(1080, 2400)}) {
        const std::string tall = size.y > 2000 ? "-tall" : "";
        Mixed app(size);
        ASSERT_TRUE(app.EnterSkewers(20)) << app.Errors();
        const Tubes board = Player::Board();
        for (const char* window : {"QuickPassPopUI", "ThreeRatioPopUI"}) {
            ASSERT_TRUE(OpenWindow(window));
            ASSERT_TRUE(app.WaitUntil([&] { return Pictures(Shown(window), "imgStick") > 1; }, 5));
            EXPECT_EQ(Pictures(Shown(window), "imgMidLine"), 0) << "no tubes";
            for (int i = 0; i < 3; ++i) app.Shot(Format("demo-skewers-{0}-{1}{2}", window, i, tall)), app.Wait(0.45f);
            GameFramework::UIModule::I().CloseForName(window);
            app.Wait(0.3f);
            EXPECT_FALSE(LevelControl::I().isExplaining);
        }
        EXPECT_EQ(Player::Board(), board);
        ASSERT_TRUE(app.Solve()) << app.Errors();

        // the lipsticks
        LipstickLevelControl& lipsticks = LipstickLevelControl::I();
        GameFramework::UIModule::I().CloseAllNow();
        lipsticks.ResetTodayData();
        lipsticks.EnterModel();
        ASSERT_TRUE(app.WaitForBoard()) << app.Errors();
        ASSERT_TRUE(OpenWindow("QuickPassPopUI"));
        ASSERT_TRUE(app.WaitUntil([] { return Pictures(Shown("QuickPassPopUI"), "imgFrame") > 1; }, 5));
        app.Wait(1);
        for (int i = 0; i < 6; ++i) app.Shot(Format("demo-lipsticks-{0}{1}", i, tall)), app.Wait(0.4f);
        GameFramework::UIModule::I().CloseForName("QuickPassPopUI");
        app.Wait(0.3f);
        EXPECT_EQ(app.Errors(), "");
    }
}

TEST(WaterSortSkewers, ALevelOfThePathCountsAndOffersWhatFits) {
    Mixed app;
    const int offered = ConfigMgr::Instance().settingConfig.lipstickLevelUnlockLv;
    Player::Levels().SetCurMaxLevelIndex(offered);
    Mixed::Row(offered) = Mixed::Row(20);
    ASSERT_TRUE(app.EnterSkewers(offered)) << app.Errors();
    EXPECT_TRUE(app.Find("MainFun_StickModelUI/objScene"));
    EXPECT_TRUE(app.Shot("skewers-on-path"));
    EXPECT_EQ(GameSettleUICtrl::curLvGetScore(),
              Player::Levels().curStep + 2 * static_cast<int>(Player::Cups().itemControl.Columns().size()));
    EXPECT_FALSE(SpecialLevels::Instance().curIsDiamondLevel || SpecialLevels::Instance().curIsShinmingLevel);
    ASSERT_TRUE(app.Solve()) << app.Errors();
    EXPECT_FALSE(LipstickLevelControl::I().IsAlreadyStart()) << "there is no way out of it on this screen";
    EXPECT_EQ(app.Errors(), "");
}

/// On the stick mode's home a covered level wraps up its food.
TEST(WaterSortSkewers, CoveredFoodIsUnwrappedWhenItCanBeTaken) {
    Mixed app;
    ASSERT_TRUE(app.isHome && app.BackHome()) << app.Errors();
    ProcessControl::isStickHome = true;
    const std::unique_ptr<bool, void (*)(bool*)> usual(&ProcessControl::isStickHome, [](bool* on) { *on = false; });
    ASSERT_TRUE(app.EnterLevel(27)) << app.Errors();
    const auto covered = [&] { return Pictures(Shown("MainFun_StickModelUI"), "imgMaskIcon"); };
    const auto hidden = [] {
        int count = 0;
        for (const Tube& skewer : Player::Board())
            if (!skewer.empty()) count += static_cast<int>(skewer.size()) - RunLength(skewer);
        return count;
    };
    EXPECT_EQ(covered(), hidden());
    EXPECT_GT(covered(), 8);
    EXPECT_TRUE(app.Shot("skewers-covered"));
    ASSERT_TRUE(app.Solve([&](int pour) {
        if (pour == 5) app.Shot("skewers-covered-5");
    })) << app.Errors();
    EXPECT_EQ(covered(), 0);
    EXPECT_EQ(app.Errors(), "");
}

TEST(WaterSortSkewers, FoodsAreLookedAtInTheShop) {
    for (const Vec2 size : {Vec2(720, 1280), Vec2(1080, 2400)}) {
        const std::string tall = size.y > 2000 ? "-tall" : "";
        Regular app(13, size);
        ASSERT_TRUE(app.isHome && app.BackHome()) << app.Errors();
        NewSkinUIControl& shop = NewSkinUIControl::I();
        shop.isNeedShowFoodPage = true;
        for (const int food : {1, 3, 16, 3}) shop.RecordFoodGet(food);  // one isn't collected
        ASSERT_TRUE(app.TapWhenReady("btnSkin") && app.TapWhenReady("btnFoodLable")) << app.Errors();
        app.Wait(1.5f);
        EXPECT_TRUE(app.Shot("foods" + tall));
        EXPECT_EQ(Pictures(Shown("NewSkinUI"), "imgLock"), NewSkinUIControl::foods - 2);
        EXPECT_TRUE(app.Find("FoodLableRedPoint"));
        for (const int food : {1, 2, 3}) {
            SCOPED_TRACE(food);
            const auto place = app.PointOf(*app.Find("FoodContent")->Child(food - 1));
            ASSERT_TRUE(place);
            app.TapAt(*place);
            app.Wait(0.8f);
            EXPECT_EQ(Shown("GetFoodShowUI") != nullptr, food != 2) << "that one isn't found yet";
            if (food == 2) continue;
            EXPECT_EQ(app.TextOf("texGetData"), "Got on 2027.01.20");
            app.Shot("food-shown" + tall);
            ASSERT_TRUE(app.TapWhenReady("GetFoodShowUI/btnBack"));
            app.Wait(0.5f);
        }
        EXPECT_EQ(shop.AlreadyShowFoods(), (std::vector{1, 3}));
        EXPECT_FALSE(app.Find("FoodLableRedPoint"));
        EXPECT_EQ(app.Errors(), "");
    }
}

/// What nobody can finish on a home isn't asked for there.
TEST(WaterSortSkewers, TheirHomeHasTasksOfItsOwn) {
    Regular app(13);
    ASSERT_TRUE(app.isHome && app.BackHome()) << app.Errors();
    const auto listed = [] {
        std::set<int> types;
        for (const TaskConfig* task : TaskControl::I().ShowItemList()) types.insert(task->TaskID / 1000);
        return types;
    };
    EXPECT_THAT(listed(), testing::IsSupersetOf({106, 107}));
    EXPECT_THAT(listed(), testing::Not(testing::Contains(testing::Ge(110))));
    ProcessControl::isStickHome = true;
    const std::unique_ptr<bool, void (*)(bool*)> after(&ProcessControl::isStickHome, [](bool* on) { *on = false; });
    EXPECT_THAT(listed(), testing::IsSupersetOf({110, 111, 112}));
    EXPECT_FALSE(listed().contains(106) || listed().contains(107)) << "hunts and races";
    TaskControl::I().SetGetRaceFirst(5);
    EXPECT_TRUE(listed().contains(107)) << "won before, not paid yet";
    NewSkinUIControl::I().UnlockFoods() = {1, 2, 3, 4, 5};
    ASSERT_TRUE(app.TapWhenReady("btnRank") && app.WaitFor("TaskItem")) << app.Errors();
    app.Wait(1);
    EXPECT_EQ(app.TextOf("TaskItem/TaskNameText"), "Level by level 1");
    app.Drag({360, 900}, {360, 300});
    app.Wait(1);
    EXPECT_TRUE(app.Shot("skewers-tasks"));
    EXPECT_EQ(app.Errors(), "");
}

/// Whichever a table or the server chooses.
TEST(WaterSortSkewers, EachFileOfLevelsIsPlayed) {
    Regular app(13);
    ASSERT_TRUE(app.isHome && app.BackHome()) << app.Errors();
    for (int file = 1; file <= static_cast<int>(LevelConfigType::LevelD3Config); ++file) {
        SCOPED_TRACE(file);
        const LevelConfig* before = &NormalLevelControl::I().dicLevel().At(14);
        ProcessControl::I().curDyProcessConfig.useLevelConfig = file;
        NormalLevelControl::I().OnInit();
        ASSERT_TRUE(app.WaitUntil([&] { return &NormalLevelControl::I().dicLevel().At(14) != before; }, 5));
        ASSERT_TRUE(app.EnterLevel(14)) << app.Errors();
        app.Shot("level-file-" + std::to_string(file));
        GameFramework::UIModule::I().CloseAllNow();
    }
    EXPECT_EQ(app.Errors(), "");
}

}  // namespace
