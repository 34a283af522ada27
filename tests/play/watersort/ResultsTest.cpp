// What follows a level: the reward, and the offers of help.
#include "framework/data/lang/LangModule.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/screens/home/HomeMenuUICtrl.h"
#include "games/watersort/screens/results/DeadReplayUI.h"
#include "games/watersort/screens/results/GameEndPopUI.h"
#include "games/watersort/screens/results/GameFailUI.h"
#include "games/watersort/screens/results/GameReliveUI.h"
#include "games/watersort/screens/results/GameSettleUI.h"
#include "games/watersort/screens/results/GameSettleUICtrl.h"
#include "tests/play/watersort/Player.h"

using namespace DrombPuzzle;
using namespace DrombPuzzle::UI::MainMenu;

namespace {

/// The reward of the first level is on the screen, and takes taps.
struct Result : Player {
    explicit Result(Vec2 screen = {720, 1280}, bool chinese = false) : Player(screen) {
        isOpen = OpenGame() && StartLevel();
        if (chinese) LangModule::I().SetLangType(ELangType::ZH_CN);
        isOpen = isOpen && Solve();
        Wait(0.7f);
    }
    bool isOpen;
};

TEST(WaterSortResults, FitTheirScreens) {
    for (const auto& [size, name] : {std::pair(Vec2(360, 640), "360"), std::pair(Vec2(1080, 2400), "tall")}) {
        Result player(size, size.y > 2000);
        ASSERT_TRUE(player.isOpen) << player.Errors();
        EXPECT_TRUE(player.Shot(std::string("watersort-result-") + name));
        for (const char* button : {"btnNext", "btnRatioCoinAD"})
            EXPECT_TRUE(player.PointOf(*player.Find(button))) << button << " on " << name;
        UIModule::I().CloseForName("GameSettleUI");
        const auto look = [&]<class Window>(Window*, const char* shot) {
            UIModule::I().Show<Window>(false);
            player.Wait(1);
            EXPECT_TRUE(player.Shot(std::string("watersort-") + shot + "-" + name));
            UIModule::I().Close<Window>();
        };
        look(static_cast<GameFailUI*>(nullptr), "fail");
        look(static_cast<DeadReplayUI*>(nullptr), "replay");
        look(static_cast<GameReliveUI*>(nullptr), "revive");
        look(static_cast<GameEndPopUI*>(nullptr), "no-way");
        EXPECT_EQ(player.Errors(), "");
    }
}

TEST(WaterSortResults, AVideoMultipliesTheCoins) {
    Result player;
    ASSERT_TRUE(player.isOpen) << player.Errors();
    const int coins = Player::Levels().CurCoinNum(), reward = Player::Levels().curPassLvCoin();
    GameSettleUICtrl& settle = GameSettleUICtrl::Instance();

    player.NextVideo("closed");
    ASSERT_TRUE(player.Tap("btnRatioCoinAD"));
    const int stopped = settle.curRatio;
    player.Wait(0.3f);
    EXPECT_EQ(settle.curRatio, stopped) << "the needle waits";
    EXPECT_FALSE(player.Find("btnNext")->Get<Button>()->CanInteract());
    player.Wait(2);
    EXPECT_TRUE(player.Find("btnNext")->Get<Button>()->CanInteract()) << "nothing was lost";
    EXPECT_EQ(Player::Levels().CurCoinNum(), coins);

    player.Wait(5);  // a video button rests a while
    player.NextVideo("silent");
    ASSERT_TRUE(player.Tap("btnRatioCoinAD"));
    player.Wait(11);
    EXPECT_TRUE(player.Find("btnNext")->Get<Button>()->CanInteract()) << "a video that never comes keeps nobody";

    player.NextVideo("watched", 12);
    ASSERT_TRUE(player.Tap("btnRatioCoinAD"));
    const int ratio = settle.curRatio;
    EXPECT_GE(ratio, 2);
    ASSERT_TRUE(player.WaitFor("btnStart"));
    EXPECT_EQ(Player::Levels().CurCoinNum(), coins + reward * (ratio - 1));
    EXPECT_EQ(player.Errors(), "");
}

TEST(WaterSortResults, OnlyProgressPays) {
    Result player;
    ASSERT_TRUE(player.isOpen && player.TakeCoins()) << player.Errors();
    const int coins = Player::Levels().CurCoinNum();
    player.Wait(4);
    HomeMenuUICtrl::Instance().curSelectLevelIndex = 1;  // the player goes back to a level that is done
    ASSERT_TRUE(player.StartLevel() && player.Solve()) << player.Errors();
    player.Wait(1);
    EXPECT_TRUE(player.Shot("watersort-result-replayed"));
    EXPECT_FALSE(player.Find("btnRatioCoinAD"));
    EXPECT_EQ(Player::Levels().CurCoinNum(), coins);
    ASSERT_TRUE(player.TakeCoins()) << player.Errors();
    EXPECT_EQ(Player::Levels().CurMaxLevelIndex(), 2);
    EXPECT_EQ(player.Errors(), "");
}

TEST(WaterSortResults, GivingUpLeadsHome) {
    Player player;
    ASSERT_TRUE(player.OpenGame() && player.StartLevel()) << player.Errors();
    UIModule::I().Show<GameFailUI>();
    ASSERT_TRUE(player.TapUntil("GameFailUI/btnExit", [&] { return player.Find("btnStart") != nullptr; }));
    EXPECT_EQ(Player::Levels().CurMaxLevelIndex(), 1);
    ASSERT_TRUE(player.StartLevel() && player.Solve()) << player.Errors();
    EXPECT_EQ(player.Errors(), "");
}

/// Some variants of the game offer this instead of the plain notice.
TEST(WaterSortResults, HelpAtADeadEnd) {
    Player player;
    ASSERT_TRUE(player.OpenGame()) << player.Errors();
    Player::UseTestBoards();
    HomeMenuUICtrl::Instance().curSelectLevelIndex = 9;
    ASSERT_TRUE(player.StartLevel()) << player.Errors();
    LevelControl& level = Player::Levels();
    const MainFunUICtrl& props = MainFunUICtrl::Instance();
    const Tubes start = Player::Board();
    const auto take = [&](const char* button) {
        UIModule::I().Show<DeadReplayUI>();
        return player.WaitFor(button) && player.TapUntil(button, [&] { return !player.Find("DeadReplayUI"); }) &&
               player.WaitUntil(Player::AtRest);
    };

    const int price = ConfigMgr::Instance().settingConfig.replayAddPropCoinPrice;
    level.SetCurCoinNum(price);
    level.replayAddCupLvs().push_back(9);  // the tube has been given before
    ASSERT_TRUE(take("btnCoinGet")) << player.Errors();
    EXPECT_EQ(level.CurCoinNum(), 0);
    EXPECT_TRUE(props.tapItemControl->isUsing);

    level.replayAddCupLvs().clear();
    for (int tries = 0; tries < 20 && Player::Board().size() == start.size(); ++tries) {
        ASSERT_TRUE(take("btnAdGet")) << player.Errors();
        player.Wait(6);  // a video button rests a while
    }
    EXPECT_EQ(Player::Board().size(), start.size() + 1) << "one of the two, by chance";
    EXPECT_EQ(level.CurCoinNum(), 0);

    ASSERT_TRUE(player.Pour({0, static_cast<int>(start.size())}) && player.WaitUntil(Player::AtRest));
    ASSERT_TRUE(take("replayText") && player.WaitFor("ContinueGameUI")) << player.Errors();
    ASSERT_TRUE(player.TapUntil("ContinueGameUI/imgMask", [&] { return !player.Find("ContinueGameUI"); }));
    Tubes withExtra = start;
    withExtra.emplace_back();
    EXPECT_EQ(Player::Board(), withExtra);
    ASSERT_TRUE(player.Solve()) << player.Errors();
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
