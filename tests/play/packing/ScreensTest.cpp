#include "engine/canvas/CanvasHits.h"
#include "engine/draw/Renderer.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/core/settings/SDKExtension.h"
#include "framework/data/DataManagerPool.h"
#include "framework/data/lang/LangModule.h"
#include "framework/ui/UI.h"
#include "games/packing/challenge/ReviveUI.h"
#include "games/packing/challenge/TimeChallengeUI.h"
#include "games/packing/data/ConfigMgr.h"
#include "games/packing/data/ProcessControl.h"
#include "games/packing/items/ItemManager.h"
#include "games/packing/ranking/RankControl.h"
#include "games/packing/screens/LoadingUI.h"
#include "games/packing/screens/MainUI.h"
#include "games/packing/screens/RestartUI.h"
#include "games/packing/screens/RewardCoinUI.h"
#include "games/packing/screens/SettingUI.h"
#include "games/packing/screens/SettleUI.h"
#include "games/packing/screens/ShopUI.h"
#include "games/packing/screens/TransitionUI.h"
#include "sdk/host/HostPhone.h"
#include "tests/play/LateVideo.h"
#include "tests/play/packing/Player.h"
#include "tests/play/SettingsPages.h"

#include <gtest/gtest.h>

namespace Proj_Sarn {
namespace {

using namespace UI::MainMenu;
using GameFramework::DataManagerPool;
using GameFramework::UIModule;

TEST(PackingScreens, TheSettingsGrowWithTheirPages) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    UIModule::I().Show<SettingUI>();
    ExpectSettingsGrow(player, "SettingUI/Board", "btnUserDeal", "btnGDPR");
}

TEST(PackingScreens, TheBackKeyLeadsOnAndAsksOnlyOverTheBoard) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    const auto asks = [&] {
        player.Wait(1.2f);
        player.PressBack();
        player.Wait(0.5f);
        return player.Find("Toast") != nullptr;  // "Press again to leave"
    };
    UIModule::I().Show<SettingUI>();
    EXPECT_FALSE(asks());
    EXPECT_FALSE(player.Find("SettingUI"));
    UIModule::I().Show<RestartUI>();
    EXPECT_FALSE(asks());
    EXPECT_FALSE(player.Find("RestartUI"));
    ASSERT_TRUE(player.OpenDoor() && player.OpenDrawer(0));
    EXPECT_FALSE(asks());
    EXPECT_FALSE(player.Open()) << "the drawer";
    EXPECT_TRUE(asks());
    player.Levels().InGridBlockCount = player.Levels().AllBlockCount;
    player.Levels().GMSkipLevel(5);
    ASSERT_TRUE(player.WaitFor("btnCommonGold"));
    for (int presses = 0; presses < 3; ++presses)
        EXPECT_FALSE(asks()) << "the coins, the question for a rating, the shop";
    EXPECT_TRUE(player.WaitForBoard());
}

/// Pictures of every window on a small, a usual and a tall phone.
TEST(PackingScreens, Looks) {
    for (auto [screen, chinese] : {std::pair(Vec2(360, 640), false), std::pair(Vec2(720, 1280), true),
                                   std::pair(Vec2(720, 1280), false), std::pair(Vec2(1080, 2400), false)}) {
        Player player(screen);
        const std::string kind = chinese ? "zh" : ToText(screen.x);
        const auto shot = [&](const char* name) { player.Shot(Format("packing-{0}-{1}", name, kind)); };
        ASSERT_TRUE(player.Started() && player.TapWhenReady("Packing") && player.WaitFor("LoadingUI"));
        if (chinese) GameFramework::LangModule::I().SetLangType(GameFramework::ELangType::ZH_CN);
        ASSERT_TRUE(player.WaitForBoard());
        player.Levels().InGridBlockCount = player.Levels().AllBlockCount;
        player.Levels().GMSkipLevel(5);
        ASSERT_TRUE(player.WaitFor("SettleUI"));
        player.Wait(1.4f);
        shot("settle-stars");
        player.Wait(0.5f);
        shot("settle-flight");
        player.Wait(0.9f);
        shot("settle-rise");
        ASSERT_TRUE(player.WaitFor("btnCommonGold"));
        player.Wait(0.3f);
        shot("settle");
        ASSERT_TRUE(player.TapWhenReady("btnCommonGold"));
        player.Wait(0.3f);
        shot("coins");
        ASSERT_TRUE(player.WaitFor("ShopUI"));
        player.Wait(1);
        if (player.Find("NewBtnNext")) ASSERT_TRUE(player.TapWhenReady("NewBtnNext"));
        player.Wait(0.6f);
        shot("shop");
        Item::ItemManager::AddGoldCount(400);
        ASSERT_TRUE(player.TapWhenReady("btnLBuy"));
        player.Wait(0.8f);
        shot("bought");
        ASSERT_TRUE(player.TapWhenReady("btnNext") && player.WaitForBoard());
        const auto window = [&](const char* name, auto open) {
            open();
            player.Wait(0.9f);
            shot(name);
        };
        window("loading", [] { UIModule::I().Show<LoadingUI>(); });
        GameFramework::MsgDispatcher::SendMessage("LoadingLevelOver");
        player.Wait(0.2f);
        UIModule::I().Show<LoadingUI>();
        GameFramework::MsgDispatcher::SendMessage("LoadingLevelOver");  // before its template has come
        player.Wait(0.2f);
        EXPECT_FALSE(UIModule::I().GetUI<LoadingUI>());
        window("settings", [] { UIModule::I().Show<SettingUI>(); });
        for (const auto& [button, volume] : {std::pair("btnVoiceOn", 0.f), std::pair("btnVoiceOff", 1.f)}) {
            ASSERT_TRUE(player.Tap(button));
            EXPECT_EQ(GameFramework::GlobalData::SoundGameVolume, volume);
        }
        ASSERT_TRUE(player.TapWhenReady("SettingUI/btnClose"));
        window("restart", [] { UIModule::I().Show<RestartUI>(); });
        ASSERT_TRUE(player.TapWhenReady("RestartUI/btnContinue"));
        player.Wait(0.5f);
        window("piggy", [] { UIModule::I().Show<RewardCoinUI>(); });
        ASSERT_TRUE(player.TapWhenReady("btnGetCoin") && player.WaitFor("TransitionUI"));
        player.Wait(0.6f);
        shot("transition");
        ASSERT_TRUE(player.TapWhenReady("imgMask"));
        player.Wait(0.6f);
        window("challenge", [] { UIModule::I().Show<TimeChallengeUI>(); });
        player.Wait(3);
        ASSERT_TRUE(player.OpenDoor());
        player.Levels().isReviving = true;
        window("revive", [] { UIModule::I().Show<ReviveUI>(); });
        EXPECT_EQ(player.Errors(), "");
    }
}

/// Two levels are won, one reward is taken plainly and one with a video; a skin is bought, worn, and still there after
/// the app was killed.
TEST(PackingScreens, RewardsAreKept) {
    Player player;
    const auto gold = [] { return Item::ItemManager::GetGoldCount(); };
    const auto result = [&] { return UIModule::I().GetUI<SettleUI>(); };
    ASSERT_TRUE(player.OpenGame());
    const int rank = RankControl::I().CurPlayerRank();
    ASSERT_TRUE(player.Pack()) << player.trouble;
    ASSERT_TRUE(player.WaitFor("btnCommonGold"));
    EXPECT_EQ(gold(), 100) << "paid when the result comes";
    EXPECT_LT(RankControl::I().CurPlayerRank(), rank);
    EXPECT_EQ(RankControl::I().CurPlayerScore(), BigInteger(300));
    ASSERT_TRUE(player.TapWhenReady("btnCommonGold") && player.WaitForBoard());
    EXPECT_EQ(gold(), 100);
    EXPECT_EQ(player.TextOf("textGold"), "100");

    ASSERT_TRUE(player.Pack()) << player.trouble;
    ASSERT_TRUE(player.WaitFor("btnGetGoldByAD"));
    player.NextVideo("closed");
    ASSERT_TRUE(player.TapWhenReady("btnGetGoldByAD"));
    EXPECT_FALSE(ZephSDK::AdsManager::Instance().AwaitsVideo()) << "it came under a finger that was still tapping";
    player.Wait(0.5f);
    ASSERT_TRUE(player.TapWhenReady("btnGetGoldByAD"));
    player.Wait(6);
    EXPECT_EQ(gold(), 200) << "a video that was left brings nothing";
    ASSERT_TRUE(result());
    player.NextVideo("watched");
    ASSERT_TRUE(player.TapWhenReady("btnGetGoldByAD"));
    player.Wait(0.2f);
    const int rate = result()->imgRate->GetRatio();
    EXPECT_GE(rate, 2);
    ASSERT_TRUE(player.WaitFor("ShopUI"));
    EXPECT_EQ(gold(), 100 + rate * 100);

    ASSERT_TRUE(player.TapWhenReady("btnLBuy"));
    EXPECT_EQ(gold(), rate * 100 - 100);
    ASSERT_EQ(player.Levels().GetLevelData().skins.Count(), 1u);
    const SkinData skin = player.Levels().GetLevelData().skins.begin()->second;
    player.Wait(0.6f);
    EXPECT_FALSE(player.Find("btnLBuy")) << "one is enough";
    ASSERT_TRUE(player.TapWhenReady("btnNext") && player.WaitForBoard());
    const std::string model = ConfigMgr::Instance().dicShopItem.Find(skin.itemId)->ItemName;
    player.Wait(1);  // models come one after the other
    player.Shot("packing-skin");
    EXPECT_TRUE(player.Board().items->FindDeep(model)) << "the next level's group wears it";

    const int newRank = RankControl::I().CurPlayerRank();
    ASSERT_TRUE(player.KillAndRestart() && player.OpenGame());
    EXPECT_EQ(player.Levels().GetCurrentLevel(), 3);
    EXPECT_EQ(gold(), rate * 100 - 100);
    EXPECT_EQ(RankControl::I().CurPlayerRank(), newRank);
    EXPECT_EQ(RankControl::I().CurPlayerScore(), BigInteger(600));
    EXPECT_TRUE(player.WaitUntil([&] { return player.Board().items->FindDeep(model) != nullptr; }, 3));
    EXPECT_EQ(player.Errors(), "");
}

/// Days without play cost places, but a date that is years off costs those of a month.
TEST(PackingScreens, DaysAwayCostPlaces) {
    Player player;
    constexpr int64_t day = 86'400'000, noon = 1'800'000'000'000 / day * day + day / 2;
    const auto rankOn = [&](int64_t date) {
        player.SetClock(date);
        EXPECT_TRUE(player.KillAndRestart() && player.OpenGame());
        DataManagerPool::SaveData();
        return RankControl::I().CurPlayerRank();
    };
    const int first = rankOn(noon);
    EXPECT_EQ(rankOn(noon + day / 24), first) << "the same day";
    const int next = rankOn(noon + day);
    EXPECT_GT(next, first);
    EXPECT_LE(next, first + 120);
    EXPECT_LE(rankOn(noon + 3000 * day), next + 30 * 120);
}

/// Who keeps his place has the level's points from the beginning: those behind him never seem to have more.
TEST(PackingScreens, AStillRankingIsInOrder) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    ConfigMgr::Instance().dicRankSub.Find(7)->randValue = {0, 0};  // of newcomers
    player.Levels().InGridBlockCount = player.Levels().AllBlockCount;
    player.Levels().LevelSuccess();
    ASSERT_TRUE(player.WaitFor("SettleUI"));
    player.Step();
    const SceneObject* row = UIModule::I().GetUI<SettleUI>()->imgContent->Children().back();
    ASSERT_TRUE(row->FindDeep("imgPlayerBg")->Active());
    EXPECT_EQ(row->FindDeep("texScore")->Get<Text>()->text, "3");
}

/// Who has seen enough of the ranking taps, and may go on as soon as the finger has calmed down.
TEST(PackingScreens, ATapEndsTheRise) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    player.Levels().InGridBlockCount = player.Levels().AllBlockCount;
    player.Levels().LevelSuccess();
    ASSERT_TRUE(player.WaitFor("SettleUI"));
    player.Wait(0.5f);
    player.TapAt({180, 600});
    EXPECT_TRUE(player.WaitFor("btnCommonGold", 2.1f));

    // So do the coins of the result, and the pig in the middle of a level; it pays once.
    const auto tapTwice = [&](const char* button, const char* window) {
        ASSERT_TRUE(player.TapWhenReady(button));
        player.Wait(0.1f);
        ASSERT_TRUE(player.Tap(button));
        EXPECT_TRUE(player.WaitUntil([&] { return !player.Find(window); }, 0.4f)) << window;
    };
    tapTwice("btnCommonGold", "SettleUI");
    ASSERT_TRUE(player.WaitForBoard());
    const int64_t gold = Item::ItemManager::GetGoldCount();
    player.Levels().isGetFirstProcessReward = true;
    UIModule::I().Show<RewardCoinUI>();
    ASSERT_TRUE(player.WaitFor("btnGetCoin"));
    EXPECT_EQ(player.TextOf("textTitle"), "Reward for star 1");
    tapTwice("btnGetCoin", "RewardCoinUI");
    EXPECT_EQ(Item::ItemManager::GetGoldCount(), gold + ConfigMgr::Instance().settingConfig.RewardCoin);
    // The bar still shows how that star was reached; who packs on sees how far he is.
    player.Levels().AddScore();
    const Slider& bar = *UIModule::I().GetUI<MainUI>()->ScoreSlider;
    const float packed = bar.value;
    player.Wait(3);
    EXPECT_EQ(bar.value, packed);
    EXPECT_EQ(player.Errors(), "");
}

/// Where there are no videos, nothing shows by how much one would multiply the coins, and they wait for nothing.
TEST(PackingScreens, WithoutVideosAResultOffersItsCoinsAtOnce) {
    Player player({360, 640});
    ZephSDK::HostPhone::I().Answer("isShowVideoStatic", [](const auto&) { return Value(false); });
    GameFramework::SDKExtension::IsOpen(GameFramework::SDKOpenFunction::AdsVideo, true);
    ASSERT_TRUE(player.OpenGame());
    player.Levels().LevelSuccess();
    ASSERT_TRUE(player.WaitFor("SettleUI"));
    player.Wait(0.5f);
    player.TapAt({180, 600});  // ends the rise
    player.Wait(0.5f);
    EXPECT_TRUE(player.Find("btnCommonGold"));
    EXPECT_FALSE(player.Find("imgRate"));
}

/// Its rows go at once, the window a frame later: the climb ends with the rows.
TEST(PackingScreens, AResultMayCloseWhileItsRankingRises) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    player.Levels().LevelSuccess();
    ASSERT_TRUE(player.WaitFor("SettleUI"));
    player.Wait(3);
    ASSERT_FALSE(player.Find("btnGetGoldByAD"));
    UIModule::I().CloseForName("SettleUI");
    player.Wait(0.5f);
    EXPECT_EQ(player.Errors(), "");
}

/// Coins that still fly as the app ends find neither purse nor next level any more.
TEST(PackingScreens, TheAppMayEndWhileCoinsFly) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.Pack()) << player.trouble;
    ASSERT_TRUE(player.TapWhenReady("btnCommonGold"));
    player.Wait(0.1f);
    ASSERT_TRUE(player.Find("SettleUI") && player.KillAndRestart());
    EXPECT_EQ(player.Errors(), "");
}

TEST(PackingScreens, AVideoIsPaidThoughItsWindowIsGone) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    const auto gold = [] { return Item::ItemManager::GetGoldCount(); };
    const auto looks = [&] { return static_cast<int64_t>(player.Levels().GetLevelData().skins.Count()); };
    const auto win = [&] {
        player.Levels().CurLevelGold = 50;
        player.Levels().InGridBlockCount = player.Levels().AllBlockCount;
        UIModule::I().Show<SettleUI>();
    };
    const auto shop = [&] {
        player.Levels().GetLevelData().skins.Clear();
        UIModule::I().Show<ShopUI>();
    };
    for (const VideoOffer& offer :
         {VideoOffer{"RewardCoinUI", "btnGetCoinByAD", [] { UIModule::I().Show<RewardCoinUI>(); }, gold},
          VideoOffer{"ShopUI", "btnMBuy", shop, looks}, VideoOffer{"ShopUI", "btnGetItemAD", shop, looks},
          VideoOffer{"SettleUI", "btnGetGoldByAD", win, gold}}) {
        ExpectPaidWithoutWindow(player, offer);
        EXPECT_EQ(UIModule::I().GetUI<MainUI>()->textGold->text, ToText(gold())) << offer.window;
    }
    // The shop that follows the result counts them, too.
    win();
    ASSERT_TRUE(player.WaitFor("btnCommonGold"));
    player.NextVideo("silent");
    ASSERT_TRUE(player.TapWhenReady("btnGetGoldByAD") && player.TapWhenReady("btnCommonGold"));
    ASSERT_TRUE(player.WaitFor("ShopUI"));
    player.Wait(1);
    const int64_t before = gold();
    EndVideo();
    EXPECT_GT(gold(), before);
    player.Wait(0.6f);
    EXPECT_EQ(player.TextOf("ShopUI/textGold"), ToText(gold()));
}

TEST(PackingScreens, AVideoIsPaidOnceItsPlayerPlaysAgain) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    UIModule::I().Show<RewardCoinUI>();
    player.Wait(0.7f);
    player.NextVideo("silent");
    GlobalData::SetLoginUserID("7");
    ASSERT_TRUE(player.TapWhenReady("btnGetCoinByAD"));
    GlobalData::SetLoginUserID("");
    const auto gold = Item::ItemManager::GetGoldCount();
    LeaveGameAndEndVideo(player);
    // Nobody else gets it. He does, who has nothing else on this phone; and not again.
    for (const int64_t owned : {int64_t(gold), int64_t(60), int64_t(60)}) {
        ASSERT_TRUE(player.OpenGame()) << player.trouble;
        EXPECT_EQ(Item::ItemManager::GetGoldCount(), owned);
        GlobalData::SetLoginUserID("7");
        GameFrameEntry::BackToGameGameMenu();
        player.Wait(3);
    }
    EXPECT_EQ(player.Errors(), "");
}

/// Its arrow rests once nobody is there.
TEST(PackingScreens, AResultAtRestIsNotDrawn) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.OpenDoor() && player.OpenDrawer(0) && player.Pack()) << player.trouble;
    player.Wait(50);
    const int64_t before = Renderer::FramesShown();
    player.Wait(5);
    EXPECT_LE(Renderer::FramesShown() - before, 5) << "but for a clock";
}

/// Where a channel plays without the ranking, the result tells how much was packed.
TEST(PackingScreens, AResultWithoutRanking) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    ConfigMgr::Instance().dicChannelProcedure.Find(1)->IsUseRank = 0;
    ProcessControl::I().InitProcedure();
    player.Levels().InGridBlockCount = player.Levels().AllBlockCount * 7 / 10;
    player.Levels().LevelSuccess();
    ASSERT_TRUE(player.WaitFor("btnCommonGold"));
    player.Wait(0.3f);
    player.Shot("packing-settle-plain");
    EXPECT_EQ(player.TextOf("textProgressBXNew"), "70%");
    EXPECT_EQ(Item::ItemManager::GetGoldCount(), 70);
    EXPECT_FALSE(player.Find("imgRank"));
    EXPECT_TRUE(player.TapWhenReady("btnCommonGold") && player.WaitForBoard());
    EXPECT_EQ(player.Errors(), "");
}

/// What keeps taps from the board while a level changes or a window loads does so beside the windows of a tablet, too.
TEST(PackingScreens, CoversReachTheEdgesOfATablet) {
    Player player({768, 1024});
    ASSERT_TRUE(player.OpenGame());
    player.Wait(2);  // the game's own cover goes
    for (const char* name : {"MaskRay", "Loading"}) {
        SceneObject* cover = UIModule::I().UIRoot->FindDeep(name);
        ASSERT_TRUE(cover) << name;
        cover->SetActive(true);
        cover->SetLocalScale(1);
        player.Step(3);
        const auto hits = CanvasHitsAt({20, 500});
        EXPECT_TRUE(!hits.empty() && hits.front().object->IsUnder(cover)) << name;
        cover->SetActive(false);
    }
}

}  // namespace
}  // namespace Proj_Sarn
