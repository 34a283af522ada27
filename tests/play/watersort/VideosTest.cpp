// What a watched video brings, though its window has gone meanwhile.
#include "framework/core/GameFrameEntry.h"
#include "framework/core/games/MineGameLogicModule.h"
#include "framework/data/DataManagerPool.h"
#include "games/watersort/calendar/TrophyLevelCtrl.h"
#include "games/watersort/diamonds/DiamondPlaxpuzzleControl.h"
#include "games/watersort/endgames/EndgameLevelContrl.h"
#include "games/watersort/endless/EndlessLevelFactory.h"
#include "games/watersort/endless/EndLessTLevelControl.h"
#include "games/watersort/festivals/Festivals.h"
#include "games/watersort/gifts/SpecialGiftUIControl.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/screens/results/GameSettleUICtrl.h"
#include "games/watersort/speed/ThreeRatioUIControl.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "tests/play/LateVideo.h"
#include "tests/play/watersort/Regular.h"

using namespace DrombPuzzle;
using GameFramework::DateTime;

namespace {

int64_t CoinsOwned() { return LevelControl::I().CurCoinNum(); }
int64_t PropsOwned() {
    int64_t sum = 0;
    for (const ItemType type :
         {ItemType::Revoca, ItemType::TipItem, ItemType::AddCup, ItemType::AddTap, ItemType::RearrItem})
        if (const auto* prop = MainFunUICtrl::Instance().GetMainFunPropControl(type)) sum += prop->curHaveNum();
    return sum;
}
int64_t AllOwned() { return CoinsOwned() + 1000 * PropsOwned(); }

std::function<void()> Opening(const char* name, const Args& args = {}) {
    return [=] { OpenWindow(name, args); };
}

TEST(WaterSortVideos, PayThoughTheirWindowIsGone) {
    Regular player(30);
    ASSERT_TRUE(player.isHome && player.BackHome()) << player.Errors();
    const auto turn = [] {
        UseWheel();
        auto& wheel = WheelEvDayRewardControl::I();
        wheel.curRewardDatas = wheel.rewardSystem->RefreshRewardDatas({});
        OpenWindow("WheelRewardUI");
    };
    auto& switches = ProcessControl::I().curProcessData;
    switches.isOpenThreeRatioCtrl = switches.isOpenThreeRatioInMainFun = true;
    ThreeRatioUIControl::I().OnInit();
    ProcessControl::I().curDyProcessConfig.endlessModelType = CurEndlessType::TimeLimit;
    GameFramework::GameFrameEntry::GetModule<GameFramework::MineGameLogicModule>()->RegisterLogicCtr(
        EndLessTLevelControl::I(), true);
    const auto win = [] {
        GameSettleUICtrl::Instance().curRatio = 3;  // as the needle stands
        OpenWindow("GameSettleUI");
    };
    const auto endless = [] {
        GameFramework::DataManagerPool::GetModel<EndLessTLevelManager>()->data.culComCupNum = 5;
        OpenWindow("EndLessEndUI");
    };
    const auto endgames = [] {
        GameFramework::DataManagerPool::GetModel<EndgameLevelManager>()->data.unlockButNotStartIndexs.clear();
        OpenWindow("EndgameSelectUI");
    };
    const auto triesOwned = [] { return int64_t(EndgameLevelContrl::I().IsFresh(1)); };
    const auto calendar = [month = 12]() mutable { OpenWindow("TrophyChallUI", Args::Of(nullptr, 2026, month--)); };
    const auto daysOwned = [] {
        int64_t days = 0;
        for (DataInfo day(2026, 11, 1); day.year < 2027; day = day.AddDays(1))
            days += TrophyLevelCtrl::I().CheckeDayUnlock(day);
        return days;
    };
    for (const VideoOffer& offer :
         {VideoOffer{"HeadSkinUI", "btnAddIconAD", Opening("HeadSkinUI"), CoinsOwned},
          VideoOffer{"NewSkinUI", "btnAddIconAD", Opening("NewSkinUI"), CoinsOwned},
          VideoOffer{"EvDayRewardUI", "btnAddGiftAD", Opening("EvDayRewardUI"),
                     [] { return int64_t(EvDayRewardCtrl::I().PaidPicks()); }},
          VideoOffer{"WheelRewardUI", "btnStarAD", turn, AllOwned},
          VideoOffer{"GiftGetUI", "btnOpenAD", Opening("GiftGetUI", Args::Of(0)), AllOwned},
          VideoOffer{"EndLessEndUI", "btnRatioCoinAD", endless, CoinsOwned},
          VideoOffer{"Endgame_GameSettleUI", "btnRatioCoinAD", Opening("Endgame_GameSettleUI"), CoinsOwned},
          VideoOffer{"GameSettle_LipstickUI", "btnRatioCoinAD_NoCom", Opening("GameSettle_LipstickUI"), CoinsOwned},
          VideoOffer{"GameSettle_LipstickUI", "btnRatioCoinAD_Com", Opening("GameSettle_LipstickUI"), CoinsOwned},
          VideoOffer{"CollectDiamondUI", "btnGetAD", Opening("CollectDiamondUI"),
                     [] { return int64_t(Album().CurDiamondNum()); }},
          VideoOffer{"ThreeRatioPopUI", "btnOpenThreeRatio", Opening("ThreeRatioPopUI"),
                     [] { return int64_t(ThreeRatioUIControl::I().CurTimeCount()); }},
          VideoOffer{"DeadReplayUI", "btnAdGet", Opening("DeadReplayUI"), PropsOwned},
          VideoOffer{"GameSettleUI", "btnRatioCoinAD", win, CoinsOwned},
          VideoOffer{"EndgameSelectUI", "btnStartAD", endgames, triesOwned},
          VideoOffer{"TrophyChallUI", "btnStartAD", calendar, daysOwned}})
        ExpectPaidWithoutWindow(player, offer);
}

/// Once a day there is one.
TEST(WaterSortVideos, PayForTheGiftsOfADayThoughTheirWindowIsGone) {
    for (const auto& [name, button] : {std::pair("SpecialGiftUI", "btnAdGet"), {"NewYearActivityUI", "btnGetDouAD"}}) {
        Regular player(13);
        ASSERT_TRUE(player.isHome) << player.Errors();
        int day = 3;
        const auto open = [&, name = name] {
            player.SetClock(DateTime::Of(2027, 2, day++, 12).Ms());
            player.Wait(2);
            EXPECT_TRUE(player.BackHome());
            GameFramework::DataManagerPool::GetModel<SpecialGiftUIManager>()->data.isSellOut2 = false;
            OpenWindow(name);
        };
        ExpectPaidWithoutWindow(player, {name, button, open, AllOwned});
    }
}

TEST(WaterSortVideos, PayAFestivalsGiftOnceTheGameIsPlayedAgain) {
    Regular player(13);
    ASSERT_TRUE(player.isHome) << player.Errors();
    player.SetClock(DateTime::Of(2027, 2, 3, 12).Ms());
    player.Wait(2);
    ASSERT_TRUE(player.BackHome());
    OpenWindow("NewYearActivityUI");
    player.NextVideo("silent");
    ASSERT_TRUE(player.TapWhenReady("btnGetDouAD"));
    EXPECT_EQ(NewYearLevelControl::I().LoadGetRewardNum(), 0);
    LeaveGameAndEndVideo(player);
    ASSERT_TRUE(player.OpenGame());
    EXPECT_EQ(NewYearLevelControl::I().LoadGetRewardNum(), 1);
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
