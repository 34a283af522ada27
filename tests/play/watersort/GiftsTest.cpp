// What the player is given for coming and staying: cards, the wheel, play time, and an offer.
#include "common/game/GameClock.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/data/DataManagerPool.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/gifts/EvDayRewardCtrl.h"
#include "games/watersort/gifts/OnlineRewardControl.h"
#include "games/watersort/gifts/SpecialGiftUIControl.h"
#include "games/watersort/gifts/WheelRewardUICtrl.h"
#include "games/watersort/screens/home/HomeMenuUICtrl.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "sdk/host/HostPhone.h"
#include "tests/play/watersort/Regular.h"

using namespace DrombPuzzle;
using GameFramework::DateTime;

namespace {

/// Coins and props together, to tell whether anything came or went.
int Belongings() {
    int sum = Coins();
    for (ItemType type : {ItemType::Revoca, ItemType::TipItem, ItemType::AddCup, ItemType::RearrItem})
        sum += 1000 * MainFunUICtrl::Instance().GetMainFunPropControl(type)->curHaveNum();
    return sum;
}

TEST(WaterSortGifts, FitsItsScreens) {
    for (const auto& [size, name, chinese] :
         {std::tuple(Vec2(360, 640), "360", true), std::tuple(Vec2(720, 1280), "720", false),
          std::tuple(Vec2(1080, 2400), "tall", true)}) {
        Regular player(12, size, chinese);
        ASSERT_TRUE(player.isHome) << player.Errors();
        ASSERT_TRUE(player.BackHome());
        player.Shot(std::string("gifts-home-") + name);
        OnlineRewardControl::I().AddTimeCount(330);
        for (const char* window : {"EvDayRewardUI", "OnlineRewardUI", "SpecialGiftUI", "WheelRewardUI"}) {
            if (window == std::string("WheelRewardUI")) {
                UseWheel();
                WheelEvDayRewardControl& wheel = WheelEvDayRewardControl::I();
                wheel.curRewardDatas = wheel.rewardSystem->RefreshRewardDatas({});
            }
            ASSERT_TRUE(OpenWindow(window)) << window;
            player.Wait(2);
            EXPECT_TRUE(player.Shot(std::string("gifts-") + window + "-" + name));
            GameFramework::UIModule::I().CloseForName(window);
            player.Wait(0.2f);
        }
        EXPECT_EQ(player.Errors(), "");
    }
}

/// There are phones that show none.
TEST(WaterSortGifts, WithoutVideosNothingAsksForOne) {
    Regular player(13);
    ASSERT_TRUE(player.isHome && player.BackHome()) << player.Errors();
    ZephSDK::HostPhone::I().Answer("isShowVideoStatic", [](const auto&) { return Value(false); });
    ASSERT_TRUE(player.KillAndRestart());
    player.SetClock(DateTime::Of(2027, 1, 21, 9).Ms());
    ASSERT_TRUE(player.TapWhenReady("WaterSort") && player.WaitFor("EvDayRewardUI", 40));
    ASSERT_TRUE(player.TapWhenReady("GiftCardItem"));
    EXPECT_TRUE(player.WaitFor("btnGetGift", 3)) << "no second card to refuse";
    ASSERT_TRUE(player.TapWhenReady("btnGetGift") && player.BackHome() && player.StartLevel()) << player.Errors();
    for (const auto& [window, offer] : {std::pair{"SpecialGiftUI", "VideoPack"}, {"CollectDiamondUI", "ForVideo"}}) {
        ASSERT_TRUE(OpenWindow(window)) << window;
        player.Wait(1);
        EXPECT_TRUE(player.Shot(std::string("gifts-no-videos-") + window));
        EXPECT_FALSE(player.Find(offer)) << window;
        GameFramework::UIModule::I().CloseForName(window);
        player.Wait(0.2f);
    }
    ASSERT_TRUE(player.Solve()) << player.Errors();
    EXPECT_FALSE(player.Find("objbtnRatioCoinAD"));
    ASSERT_TRUE(player.TakeCoins());
    ASSERT_TRUE(player.ReadUntil([&] { return player.TapIfSeen("btnSkin") && player.WaitFor("btnRandomUnlock", 1); }));
    EXPECT_FALSE(player.Find("objAddAD")) << "coins for a video";
    EXPECT_EQ(player.Errors(), "");
}

/// One is free; a video pays for another, and that one isn't lost when the app ends before it is turned.
TEST(WaterSortGifts, ACardADay) {
    Regular player(13);
    ASSERT_TRUE(player.isHome) << player.Errors();
    ASSERT_TRUE(player.BackHome());
    player.Wait(2);
    EXPECT_FALSE(player.Find("EvDayRewardUI")) << "not on the first day";
    const auto comeAgain = [&](int day) {
        ASSERT_TRUE(player.KillAndRestart());
        player.SetClock(DateTime::Of(2027, 1, day, 9).Ms());
        ASSERT_TRUE(player.TapWhenReady("WaterSort"));
        ASSERT_TRUE(player.WaitFor("HomeMenuUI", 40));
        player.Wait(2);
    };
    comeAgain(21);
    int owned = Belongings();
    ASSERT_TRUE(player.WaitFor("EvDayRewardUI")) << "it comes by itself";
    player.Wait(1);
    player.Shot("gifts-cards");
    ASSERT_TRUE(player.TapWhenReady("GiftCardItem"));
    const int afterFree = Belongings();
    EXPECT_GT(afterFree, owned) << "it is the player's at the tap";
    player.Step(2);  // the save is under way, the card still turns
    comeAgain(21);
    EXPECT_EQ(Belongings(), afterFree);
    EXPECT_FALSE(player.Find("EvDayRewardUI")) << "once a day";

    comeAgain(22);
    ASSERT_TRUE(player.WaitFor("EvDayRewardUI"));
    ASSERT_TRUE(player.TapWhenReady("GiftCardItem"));
    player.Wait(1);
    player.Shot("gifts-cards-one");
    EXPECT_FALSE(player.Find("texTip")) << "a second card isn't free";
    ASSERT_TRUE(player.TapWhenReady("btnInfoShow"));
    const std::string chances = player.TextOf("texInfoContent");
    EXPECT_NE(chances.find("\n50-80 Coins: 25%\n"), std::string::npos) << chances;
    EXPECT_NE(chances.find("\n1 Extra tube: 25%\n"), std::string::npos) << chances;
    owned = Belongings();
    player.NextVideo("watched");
    ASSERT_TRUE(player.TapWhenReady("btnAddGiftAD"));
    ASSERT_TRUE(player.WaitUntil([] { return EvDayRewardCtrl::I().PaidPicks() == 1; }));
    player.Step(2);
    comeAgain(22);
    ASSERT_TRUE(player.WaitFor("EvDayRewardUI")) << "a card is still paid for";
    ASSERT_TRUE(player.TapWhenReady("GiftCardItem"));
    EXPECT_GT(Belongings(), owned);
    owned = Belongings();
    ASSERT_TRUE(player.WaitFor("btnGetGift"));
    player.Wait(1);
    player.Shot("gifts-cards-all");
    ASSERT_TRUE(player.WaitUntil([&] { return !player.Find("EvDayRewardUI"); }, 20)) << "it closes by itself";
    EXPECT_EQ(Belongings(), owned);

    // Where the net comes and goes, the day changes between the phone's and the server's.
    ASSERT_TRUE(player.BackHome() && player.StartLevel());
    for (const int day : {23, 22}) player.SetClock(DateTime::Of(2027, 1, day, 9).Ms()), player.Wait(2);
    NormalLevelControl::I().ExitModel(true, false);
    ASSERT_TRUE(player.WaitFor("EvDayRewardUI"));
    ASSERT_TRUE(player.TapWhenReady("GiftCardItem"));
    EXPECT_GT(Belongings(), owned) << "nobody is left before cards that can't be turned";

    ASSERT_TRUE(player.BackHome());
    SetTime(player, DateTime::Of(2027, 1, 24, 23, 59, 50));
    ASSERT_TRUE(player.WaitFor("EvDayRewardUI"));
    player.Wait(15);
    ASSERT_TRUE(player.TapWhenReady("GiftCardItem"));
    EXPECT_FALSE(EvDayRewardCtrl::I().IsTakenToday()) << "dealt yesterday";
    EXPECT_EQ(player.Errors(), "");
}

TEST(WaterSortGifts, PlayTimePaysOnceADay) {
    Regular player(7);
    ASSERT_TRUE(player.isHome) << player.Errors();
    EXPECT_FALSE(OnlineRewardControl::I().isAreadyUnlock());
    ASSERT_TRUE(player.GoTo(9) && player.GoTo(9) && player.BackHome());
    OnlineRewardControl* time = &OnlineRewardControl::I();
    ASSERT_TRUE(time->isAreadyUnlock());
    time->AddTimeCount(110 - time->CurDayOnlienTime());
    player.Wait(2);
    EXPECT_FALSE(time->CheckHaveRewardGet());
    ASSERT_TRUE(player.WaitUntil([&] { return time->CheckHaveRewardGet(); }, 12)) << "time in the game counts";
    player.Wait(1);
    player.Shot("gifts-time-home");
    ASSERT_TRUE(player.TapWhenReady("btnOnlineReward"));
    ASSERT_TRUE(player.WaitFor("OnlineRewardUI/btnGet"));
    time->AddTimeCount(190);
    const int coins = Coins();
    const int undos = MainFunUICtrl::Instance().revoItemControl->curHaveNum();
    ASSERT_TRUE(player.TapWhenReady("OnlineRewardUI/btnGet"));
    EXPECT_EQ(Coins(), coins + 15);
    EXPECT_EQ(MainFunUICtrl::Instance().revoItemControl->curHaveNum(), undos + 3) << "all stages at once";
    player.Step(2);
    const int owned = Belongings();
    ASSERT_TRUE(player.KillAndRestart());
    ASSERT_TRUE(player.OpenGame() && player.BackHome());
    time = &OnlineRewardControl::I();
    EXPECT_EQ(Belongings(), owned);
    EXPECT_FALSE(time->CheckHaveRewardGet());
    EXPECT_EQ(time->CurAlreadGetStage().size(), 2u);
    time->GetCurGift();
    EXPECT_EQ(Belongings(), owned) << "nothing waits";

    time->AddTimeCount(1200);
    time->GetCurGift();
    player.Wait(1.5f);
    EXPECT_TRUE(time->IsAllTaken());
    EXPECT_FALSE(player.Find("btnOnlineReward")) << "nothing more today";
    SetTime(player, DateTime::Of(2027, 1, 20, 23, 59, 59));
    player.Wait(2);
    EXPECT_LT(time->CurDayOnlienTime(), 3) << "a new day, though the game stayed open";
    EXPECT_TRUE(time->CurAlreadGetStage().empty());
    EXPECT_EQ(player.Errors(), "");
}

TEST(WaterSortGifts, AnOfferForADay) {
    Regular player(38);
    ASSERT_TRUE(player.isHome) << player.Errors();
    Player::Levels().AddCoin(300);
    for (int level = 39; level < 45 && !SpecialGiftUIControl::I().isStart(); ++level)
        ASSERT_TRUE(player.BackHome() && player.GoTo(level)) << "it lets other news go first";
    ASSERT_TRUE(SpecialGiftUIControl::I().isStart());
    ASSERT_TRUE(player.ReadUntil([&] { return player.Find("SpecialGiftUI") != nullptr; }));
    player.Wait(1);
    player.Shot("gifts-offer");
    const int coins = Coins(), price = SpecialGiftUIControl::I().GiftPrice();
    ASSERT_TRUE(player.TapWhenReady("btnCoinGet"));
    EXPECT_EQ(Coins(), coins - price);
    player.TapIfSeen("btnCoinGet");
    EXPECT_EQ(Coins(), coins - price) << "once";
    const int owned = Belongings();
    player.Wait(0.5f);
    player.Shot("gifts-offer-flies");
    ASSERT_TRUE(player.KillAndRestart(3600));
    ASSERT_TRUE(player.OpenGame() && player.BackHome());
    EXPECT_EQ(Belongings(), owned);
    EXPECT_NEAR(SpecialGiftUIControl::I().CurTimeCount(), 86400 - 3600, 120);
    ASSERT_TRUE(player.TapWhenReady("btnSpecialGift"));
    ASSERT_TRUE(player.WaitFor("textSellOut1"));
    player.NextVideo("closed");
    ASSERT_TRUE(player.TapWhenReady("btnAdGet"));
    player.Wait(1.5f);
    EXPECT_EQ(Belongings(), owned) << "a video that was closed pays nothing";
    player.Wait(5);
    player.NextVideo("watched");
    ASSERT_TRUE(player.TapWhenReady("btnAdGet"));
    EXPECT_FALSE(player.TapIfSeen("SpecialGiftUI/btnExit"))
        << "the video is on its way: who left now would lose the pack";
    ASSERT_TRUE(player.WaitFor("textSellOut2"));
    EXPECT_GT(Belongings(), owned);
    player.Wait(1.5f);
    player.Shot("gifts-offer-taken");
    ASSERT_TRUE(player.TapWhenReady("SpecialGiftUI/btnExit"));
    player.Wait(1);
    EXPECT_FALSE(player.Find("btnSpecialGift")) << "both packs are taken";
    EXPECT_EQ(player.Errors(), "");
}

/// In place of the cards.
TEST(WaterSortGifts, TheWheelStopsAtItsPrize) {
    Regular player(13);
    ASSERT_TRUE(player.isHome) << player.Errors();
    ASSERT_TRUE(player.BackHome());
    UseWheel();
    WheelEvDayRewardControl& wheel = WheelEvDayRewardControl::I();
    player.Wait(1.2f);
    EXPECT_EQ(wheel.IsCanFreeGet(), 0) << "not on the first day";
    SetTime(player, DateTime::Of(2027, 1, 21, 23, 59, 30));
    ASSERT_TRUE(player.WaitFor("WheelRewardUI")) << "it comes by itself";
    ASSERT_TRUE(player.WaitFor("WheelRewardUI/btnStart"));
    EXPECT_FALSE(player.Find("WheelRewardUI/btnClose")) << "a free spin waits";
    player.Wait(1);
    player.Shot("gifts-wheel");
    const int owned = Belongings();
    ASSERT_TRUE(player.TapWhenReady("WheelRewardUI/btnStart"));
    EXPECT_GT(Belongings(), owned) << "drawn first, and his";
    player.Wait(2);
    player.Shot("gifts-wheel-turns");
    ASSERT_TRUE(player.WaitFor("GetTaskRewardUI", 15));
    player.Shot("gifts-wheel-prize");
    ASSERT_TRUE(player.TapUntil("GetTaskRewardUI/GetButton", [&] { return !player.Find("GetTaskRewardUI"); }));
    player.NextVideo("silent");
    ASSERT_TRUE(player.TapWhenReady("btnStarAD"));
    player.Wait(11);  // a video that never comes keeps nobody
    for (int videos = wheel.CanVideoGetCount(); videos > 0; --videos) {
        player.NextVideo("watched");
        ASSERT_TRUE(player.TapWhenReady("btnStarAD"));
        ASSERT_TRUE(player.WaitFor("GetTaskRewardUI", 20));
        ASSERT_TRUE(player.TapUntil("GetTaskRewardUI/GetButton", [&] { return !player.Find("GetTaskRewardUI"); }));
    }
    EXPECT_EQ(wheel.CanVideoGetCount(), 0);
    ASSERT_TRUE(player.TapWhenReady("btnStarADGray"));
    player.Wait(0.3f);
    player.Shot("gifts-wheel-empty");
    ASSERT_TRUE(player.TapWhenReady("WheelRewardUI/btnClose"));
    ASSERT_TRUE(player.WaitUntil([&] { return wheel.IsCanFreeGet() == 1; }, 60)) << "past midnight it is full again";
    player.Wait(2);
    ASSERT_TRUE(player.TapWhenReady("WheelRewardUI/btnStart"));
    ASSERT_TRUE(player.WaitFor("GetTaskRewardUI", 15));
    ASSERT_TRUE(player.TapUntil("GetTaskRewardUI/GetButton", [&] { return !player.Find("GetTaskRewardUI"); }));
    ASSERT_TRUE(player.TapWhenReady("WheelRewardUI/btnClose"));
    player.Wait(3);
    EXPECT_EQ(wheel.IsCanFreeGet(), 0) << "once for each day";
    EXPECT_EQ(player.Errors(), "");
}

template <class Record, class Control>
void RunWithDamagedRecord(Regular& player, const std::string& json) {
    SCOPED_TRACE(json);
    const int owned = Belongings();
    Record& record = *GameFramework::DataManagerPool::GetModel<Record>();
    record.UpdateDataCallBack(json);
    Control::I().OnInit();
    player.Wait(1.2f);
    record.OnSave();
    EXPECT_EQ(Belongings(), owned);
    EXPECT_TRUE(player.BackHome());
}

TEST(WaterSortGifts, DamagedRecords) {
    Regular player(12);
    ASSERT_TRUE(player.isHome) << player.Errors();
    ASSERT_TRUE(player.BackHome());
    for (const char* json :
         {"{\"getDay", "[3]", R"({"curDayOnlienTime":-5,"curAlreadGetStage":[0,0,7,-2],"isAreadyUnlock":true})",
          R"({"curDayOnlienTime":2147483647,"getDayLimitTimeSpam_Max":9223372036854775807})"})
        RunWithDamagedRecord<OnlineRewardManager, OnlineRewardControl>(player, json);
    for (const char* json :
         {"{\"isSt", R"({"isStart":true,"curTimeCount":-9,"startLevel":-1})",
          R"({"specialGiftConfig_coin":{"id":9,"gift1":[],"gift2":[4],"giftNum":77},"startLevel":99})"}) {
        RunWithDamagedRecord<SpecialGiftUIManager, SpecialGiftUIControl>(player, json);
        ASSERT_TRUE(OpenWindow("SpecialGiftUI"));
        player.Wait(1);
        GameFramework::UIModule::I().CloseForName("SpecialGiftUI");
    }
}

}  // namespace
