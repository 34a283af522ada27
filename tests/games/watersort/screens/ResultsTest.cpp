#include "engine/app/Engine.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "games/watersort/calendar/DairlyLevelControl.h"
#include "games/watersort/gifts/SpecialGiftUIControl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/ranking/RankControl.h"
#include "games/watersort/rewards/RewardShower.h"
#include "games/watersort/screens/home/HomeMenuUICtrl.h"
#include "games/watersort/screens/results/GameSettleUICtrl.h"
#include "games/watersort/tasks/TaskControl.h"
#include "shell/widgets/FlyCoinAnima.h"
#include "tests/games/watersort/data/GameTables.h"

namespace DrombPuzzle {
namespace {

void Step(float seconds, int times = 1) {
    while (times-- > 0) Clock::I().Advance(seconds), Tween::StepAll();
}

struct Cell {
    SceneObject* object = SceneObject::Make("Cell");
    RewardShower* shower = object->Add<RewardShower>();
    Cell() {
        shower->imgItemBg = SceneObject::Make("Plate", object)->Add<Image>();
        shower->imgIcon = SceneObject::Make("Icon", object)->Add<Image>();
        shower->texNum = SceneObject::Make("Number", object)->Add<Text>();
    }
    ~Cell() { DestroyNow(object); }
};

TEST(RewardShower, LaysPictureAndNumberSideBySide) {
    const GameTables tables;
    const int tubeSkin = ConfigMgr::Instance().cupSkinConfig.begin()->second->id;
    struct Case {
        const char* shows;
        ItemType type;
        int id, count;
        bool plate, number;
        float icon, numberAt, width;
    };
    for (const Case& c : {Case{"coins", ItemType::Coin, 0, 150, false, true, 76, 76, 166},
                          Case{"a prop", ItemType::TipItem, 0, 2, true, true, 64, 74, 110},
                          Case{"a tube skin", ItemType::Skin, tubeSkin, 1, false, false, 88, 88, 88}}) {
        Cell cell;
        ComRewardData reward;
        reward.RewardType = static_cast<int>(c.type), reward.RewardId = c.id, reward.RewardNum = c.count;
        EXPECT_EQ(cell.shower->ShowReward(reward), c.width) << c.shows;
        EXPECT_EQ(cell.object->Size().x, c.width) << c.shows;
        EXPECT_EQ(cell.shower->imgItemBg->Owner()->ActiveSelf(), c.plate) << c.shows;
        EXPECT_EQ(cell.shower->texNum->Owner()->ActiveSelf(), c.number) << c.shows;
        EXPECT_EQ(cell.shower->imgIcon->Owner()->Size(), Vec2(c.icon, c.icon)) << c.shows;
        EXPECT_EQ(cell.shower->texNum->Owner()->AnchoredPosition().x, c.numberAt) << c.shows;
    }
}

TEST(Settlement, OnlyProgressCounts) {
    struct Case {
        const char* shows;
        int next;  // level; the newest so far is 7
        bool skipped, firstTry, special;
    };
    for (const Case& c : {Case{"the newest level", 8, false, true, true}, Case{"a skipped one", 8, true, false, true},
                          Case{"an old one", 5, false, false, false}}) {
        SCOPED_TRACE(c.shows);
        const GameTables tables({{"SettingConfig", R"({"oncePassFlagShow": 3})"}});
        LevelControl& levels = LevelControl::I();
        LevelConfig hard;
        hard.Difficult = 1;
        levels.curLevelConfig = &hard;
        levels.curStep = 4;
        levels.SetCurMaxLevelIndex(7);
        levels.SetCurLevelIndex(c.next - 1);
        levels.SetCurLevelModelType(LevelControl::LevelModelType::NormalModel);
        levels.SetIsOncePassLv(true);
        GameSettleUICtrl& settle = GameSettleUICtrl::Instance();
        LevelControl::I().isSkipLevel = c.skipped;
        SpecialGiftUIControl::I().OnNewLevel();
        SpecialGiftUIControl::I().OnTryLost();  // lost tries: a feature that hears of new levels
        TaskControl::I();                       // counts special levels
        DairlyLevelControl::I();                // one that is switched off, though somebody has asked it
        settle.GameSettleInit();

        EXPECT_EQ(SpecialGiftUIControl::I().RePlayTime(), c.special ? 0 : 1);
        EXPECT_FALSE(HomeMenuUICtrl::Instance().popups.Waits(static_cast<int>(PopUIType::UnlockDairlyModel)));
        EXPECT_EQ(levels.oncePassLv(), c.firstTry ? std::vector{c.next - 1} : std::vector<int>());
        EXPECT_EQ(HomeMenuUICtrl::Instance().popups.Waits(static_cast<int>(PopUIType::FirstPassFlagUI)), c.firstTry);
        EXPECT_EQ(RankControl::I().CurPlayerScore, BigInteger(int64_t{c.firstTry ? 400 : 0}));
        EXPECT_EQ(TaskControl::I().ComSpecialLvNum(), c.special);
        LevelControl::Drop(), RankControl::Drop(), TaskControl::Drop(), SpecialGiftUIControl::Drop();
        DairlyLevelControl::Drop();
    }
}

TEST(Settlement, TheNeedleKeepsItsLastMark) {
    const GameTables tables({{"SettingConfig", R"({"ratioAnimV_f": [2, 3, 5], "GSRatioAnimT": 1000})"}});
    SceneObject *marks = SceneObject::Make("Marks"), *flag = SceneObject::Make("Flag");
    for (const float x : {-200.f, 0.f, 200.f}) {
        SceneObject* mark = SceneObject::Make("Mark", marks);
        mark->SetSize({100, 50});
        mark->SetAnchoredPosition({x, 0});
        SceneObject::Make("Text", mark)->Add<Text>();
    }
    GameSettleUICtrl& settle = GameSettleUICtrl::Instance();
    std::vector<int> told;
    settle.RatioAnimVInit(marks, flag, [&](int ratio) {
        if (told.empty() || told.back() != ratio) told.push_back(ratio);
    });
    EXPECT_EQ(marks->Child(2)->GetBelow<Text>()->text, "×5");
    EXPECT_EQ(told, std::vector{2}) << "from the first mark's edge on";

    Input::Wake();
    Step(0.01f, 200);
    EXPECT_EQ(told, (std::vector{2, 3, 5, 3, 2})) << "to and fro; between two marks nothing changes";
    settle.CloseUIBefore();
    Step(0.5f);
    EXPECT_EQ(told.size(), 5u);
    DestroyNow(marks), DestroyNow(flag);
}

TEST(FlyCoinAnima, FliesOnceAndCanBeStopped) {
    SceneObject *group = SceneObject::Make("Coins"), *purse = SceneObject::Make("Purse");
    purse->SetPosition({3, 4, 0});
    SceneObject* coin = SceneObject::Make("Coin", group);
    group->SetActive(false);
    int begun = 0, landed = 0;
    Clock::I().timeScale = 0;  // a paused game
    FlyCoinAnima flight;
    flight.Set(
        group, purse, [&] { ++begun; }, [&] { ++landed; });
    flight.StartFlyCoin(), flight.StartFlyCoin();
    EXPECT_EQ(begun, 1);
    EXPECT_TRUE(group->ActiveSelf());
    Step(0.02f, 10);
    flight.KillAnimaSqe();
    const Vec3 stopped = coin->Position();
    EXPECT_NE(stopped, Vec3());
    Step(1);
    EXPECT_EQ(coin->Position(), stopped);
    EXPECT_EQ(landed, 0);

    flight.StartFlyCoin();
    Step(0.02f, 50);
    EXPECT_EQ(begun, 2);
    EXPECT_EQ(landed, 1);
    EXPECT_FALSE(group->ActiveSelf());
    EXPECT_EQ(coin->AnchoredPosition(), Vec2()) << "ready for the next time";

    flight.SetAfterCoinFlyCom([&] {
        flight.SetAfterCoinFlyCom({});
        flight.StartFlyCoin();
    });
    flight.StartFlyCoin();
    Step(0.02f, 40);
    EXPECT_EQ(begun, 4) << "the landing lets the next ones fly";
    EXPECT_TRUE(group->ActiveSelf());
    DestroyNow(group), DestroyNow(purse);
    Clock::I().timeScale = 1;
}

}  // namespace
}  // namespace DrombPuzzle
