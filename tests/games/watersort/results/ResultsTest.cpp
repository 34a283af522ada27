#include "engine/app/Engine.h"
#include "engine/scene/SceneObject.h"
#include "games/watersort/controllers/GameSettleUICtrl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/screens/results/FlyCoinAnima.h"
#include "games/watersort/screens/results/RewardShower.h"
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
    DestroyNow(group), DestroyNow(purse);
    Clock::I().timeScale = 1;
}

}  // namespace
}  // namespace DrombPuzzle
