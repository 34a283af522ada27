// Pictures of all windows, and what the player does in the mall and the album.
#include "engine/base/Random.h"
#include "engine/canvas/Button.h"
#include "engine/draw/Renderer.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/SDKExtension.h"
#include "framework/data/lang/LangModule.h"
#include "framework/data/UserDataPrefs.h"
#include "framework/tools/AppHooks.h"
#include "framework/ui/UIModule.h"
#include "games/colourparking/data/ConfigMgr.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/skins/SkinControl.h"
#include "games/colourparking/skins/SkinMallUI.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/street/TipControl.h"
#include "games/colourparking/toolkit/CoinFlight.h"
#include "games/colourparking/toolkit/ItemControl.h"
#include "games/colourparking/toolkit/UIShowHelper.h"
#include "sdk/host/HostPhone.h"
#include "tests/play/colourparking/Player.h"
#include "tests/play/LateVideo.h"
#include "tests/play/SettingsPages.h"

#include <gtest/gtest.h>

namespace Proj_Pelk {
namespace {

class ColourParkingWindows : public testing::TestWithParam<Vec2> {
protected:
    bool Begin(int level) { return player.OpenGame() && player.GoToLevel(level); }
    void Shot(const std::string& name) { player.Shot(Format("window-{0}-{1}", name, GetParam().x)); }
    /// Looks at a window that tells something, and closes it.
    void Look(const std::string& window, const std::string& button, Args args = {}) {
        UIShowHelper::Show(window, std::move(args));
        ASSERT_TRUE(player.WaitFor(button, 5)) << window;
        player.Wait(0.9f);
        Shot(window);
        EXPECT_EQ(player.UnderTheNotch(), "") << window;
        EXPECT_TRUE(player.Tap(button)) << window;
        player.Wait(0.3f);
    }
    Player player{GetParam()};
};

TEST_P(ColourParkingWindows, AllCanBeReadAndClosed) {
    ASSERT_TRUE(Begin(11));
    // The tall phone speaks Chinese.
    if (GetParam().y > 2000) GameFramework::LangModule::I().SetLangType(GameFramework::ELangType::ZH_CN);
    ASSERT_TRUE(player.GoToLevel(12));
    player.Wait(0.6f);
    Shot("GameUI");
    LevelDatamanager& record = *LevelControl::I().mlevelDatamanager;
    for (int id = 1; id <= 8; ++id) record.UnlockCollection(id);
    record.SetCurUnlockingCollection(2);
    Look("CollectionUI", "CollectionUI/btn_cancel");
    ItemControl::I().AddItem(1000, 350);
    ItemControl::I().AddItem(1002, 1002);
    Look("SkinMallUI", "SkinMallUI/btn_cancel");
    Look("NewCollectionUnlockUI", "btnNext");
    Look("NewSkinUI", "Btn_Use", {1002, true});
    EXPECT_EQ(SkinControl::I().GetUsingSkinIdBySkinType(SkinTP::Car), 1002);
    Look("NewUnlockUI", "btnContinue", {UnlockNewType::UnlockConveyor});
    Look("SettingUI", "SettingUI/btn_cancel");
    Look("PauseUI", "PauseUI/btn_cancel");
    Look("MainShopUI", "MainShopUI/btnClose");
    Look("ItemBuyUI", "Btn_Close", {1004});
    Look("LuckyBagUI", "LuckyBagUI/btnClose");
    UIShowHelper::Show("LoadingUI");
    player.Wait(0.5f);
    Shot("LoadingUI");
    GameFramework::UIModule::I().CloseForName("LoadingUI");
    const auto seen = [](const char* tip = "Four") {
        const auto texts = Scenes::FindComponents<Text>();
        return std::ranges::count_if(texts,
                                     [&](const Text* text) { return text->text == tip && text->color.a > 0.9f; });
    };
    GameFramework::UIModule::I().CloseForName("TipUI");
    for (const char* text : {"One", "Two, which is longer"}) TipControl::I().ShowTip(text);
    player.Wait(0.3f);
    EXPECT_EQ(seen("One"), 1);
    EXPECT_EQ(seen("Two, which is longer"), 1) << "said while their window still loads";
    for (const char* text : {"Three", "Four"}) {
        TipControl::I().ShowTip(text);
        player.Wait(0.3f);
    }
    Shot("TipUI");
    TipControl::I().ShowTip("Four");
    player.Step();
    EXPECT_EQ(seen(), 1) << "said again, it doesn't blink";
    player.Wait(0.3f);
    EXPECT_EQ(seen(), 1) << "and stands there once";
    player.Wait(3);
    EXPECT_FALSE(player.Find("objTip"));
    EXPECT_EQ(player.Errors(), "");
}

TEST_P(ColourParkingWindows, ResultsCanBeRead) {
    ASSERT_TRUE(Begin(9));
    ASSERT_TRUE(player.Lose());
    player.Wait(0.7f);
    Shot("lost");
    ASSERT_TRUE(player.WaitFor("Btn_ADBuyRelive", 10));
    player.Wait(0.6f);
    Shot("ReliveUI");
    ASSERT_TRUE(player.Tap("ReliveUI/btnClose") && player.WaitFor("btnRestart", 5));
    player.Wait(0.6f);
    Shot("FailUI");
    ASSERT_TRUE(player.Tap("btnRestart") && player.WaitToPlay());
    ASSERT_TRUE(player.Solve());
    player.Wait(0.4f);
    Shot("won");
    ASSERT_TRUE(player.WaitFor("btnNext", 15));
    player.Wait(0.9f);
    Shot("VictoryUI");
    ASSERT_TRUE(player.Tap("btnNext"));
    player.Wait(0.7f);
    Shot("coins");
    ASSERT_TRUE(player.WaitFor("NewCollectionUnlockUI/btnNext", 5)) << "somebody left something in a car";
    player.Wait(0.4f);
    ASSERT_TRUE(player.Tap("NewCollectionUnlockUI/btnNext") && player.WaitFor("Btn_Use", 5))
        << "and level 6 has brought a skin";
    player.Wait(0.1f);
    player.Tap("Btn_Use");  // a second tap on the button before closes no news unread
    player.Wait(0.5f);
    ASSERT_TRUE(player.Tap("Btn_Use") && player.WaitToPlay());
    EXPECT_EQ(player.Errors(), "");
}

TEST_P(ColourParkingWindows, TheSettingsGrowWithTheirPages) {
    ASSERT_TRUE(player.OpenGame() && player.Tap("btnSetting"));
    ExpectSettingsGrow(player, "SettingUI/Board", "btn_userAgreement", "btn_GDPR");
}

INSTANTIATE_TEST_SUITE_P(Sizes, ColourParkingWindows,
                         testing::Values(Vec2(360, 640), Vec2(720, 1280), Vec2(1080, 2400)));

/// A street that nobody touches costs nothing; a touch wakes it.
TEST(ColourParking, ABoardAtRestIsNotDrawn) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(player.GoToLevel(7));
    const auto drawnInFiveSeconds = [&] {
        const int64_t before = Renderer::FramesShown();
        player.Wait(5);
        return Renderer::FramesShown() - before;
    };
    EXPECT_GT(drawnInFiveSeconds(), 200) << "people fidget while they wait";
    player.Wait(20);
    EXPECT_LE(drawnInFiveSeconds(), 5) << "but for the clock of the lucky bag";
    player.TapAt({180, 600});
    EXPECT_GT(drawnInFiveSeconds(), 200);
}

/// Nor does a result that somebody has left lying: its roller halts.
TEST(ColourParking, AResultAtRestIsNotDrawn) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.Solve() && player.WaitFor("btnNext", 10));
    player.Wait(40);
    const int64_t before = Renderer::FramesShown();
    player.Wait(5);
    EXPECT_EQ(Renderer::FramesShown(), before);
}

/// The plus beside the coins is there while the last cars drive; the shop would lie over the next level.
TEST(ColourParking, TheShopClosesWithTheLevel) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.TapWhenReady("img_Add") && player.WaitFor("MainShopUI/btnClose", 5));
    Player::Game().GameEnd(true);
    ASSERT_TRUE(player.WaitFor("btnNext", 10));
    EXPECT_FALSE(player.Find("MainShopUI"));
}

/// Whoever still taps a prop when all spots are full would find its offer over the board that he begins anew; and who
/// means a car where the next chance appears hasn't paid for it.
TEST(ColourParking, HurriedTapsMeanNothingWhenALevelIsLost) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.GoToLevel(9) && player.Lose() && player.WaitFor("GameCompleteBeforeUI"));
    ItemControl::I().AddItem(1000, 200);
    while (!player.Find("ReliveUI/btnClose")) {
        for (const char* button : {"Btn_Sort", "img_Add", "btnPause"}) EXPECT_FALSE(player.TapIfSeen(button)) << button;
        player.Step();
    }
    for (const int64_t left : {200, 0}) {
        player.Wait(0.38f);
        ASSERT_TRUE(player.Tap("Btn_ItemBuyRelive"));
        EXPECT_EQ(ItemControl::I().GoldCount(), left);
    }
}

TEST(ColourParking, TheBackKeyClosesTheWindowOnTop) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.GoToLevel(12));
    const auto back = [&player] {
        player.PressBack();
        player.Wait(0.5f);
        return player.Find("Toast") != nullptr;  // "Press again to leave"
    };
    ASSERT_TRUE(player.TapWhenReady("Btn_Remove") && player.TapWhenReady("Btn_ItemBuy"));
    ASSERT_TRUE(player.WaitFor("MainShopUI/btnClose", 5)) << "he has no coins";
    player.Wait(0.5f);
    EXPECT_FALSE(back());
    EXPECT_FALSE(player.Find("MainShopUI"));
    EXPECT_TRUE(player.Find("ItemBuyUI"));
    EXPECT_FALSE(back());
    EXPECT_FALSE(player.Find("ItemBuyUI"));
    EXPECT_TRUE(back()) << "the phone asks only now";
    Player::Game().GameEnd(true);
    ASSERT_TRUE(player.WaitFor("VictoryUI/btnNext", 10) && (player.Wait(4), true));
    EXPECT_FALSE(back()) << "the result";
    EXPECT_TRUE(player.WaitUntil([&] { return !player.Find("VictoryUI"); }, 3));
}

/// The cars still stand there while the screen is covered on the way to the menu.
TEST(ColourParking, TablesStayAsLongAsTheStreet) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(player.GoToLevel(7));
    UIShowHelper::Show("SettingUI");
    ASSERT_TRUE(player.WaitFor("btn_backHome", 5));
    player.Wait(0.9f);
    ASSERT_TRUE(player.Tap("btn_backHome"));
    for (int frames = 0; frames < 600 && GameManager::Instance(); ++frames) {
        ASSERT_GT(ConfigMgr::Instance().dicSceneModel.Count(), 0) << "after " << frames << " frames";
        player.Step(1);
    }
    EXPECT_FALSE(GameManager::Instance());
}

/// Somebody who taps whatever lies under his finger, at once and twice, finds the game playable afterwards.
TEST(ColourParking, NothingBreaksUnderHastyFingers) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(player.GoToLevel(7));
    ItemControl::I().AddItem(1000, 2000);
    Random fingers(7);
    for (int taps = 0; taps < 1000; ++taps) {
        if (!GameManager::Instance()) ASSERT_TRUE(player.OpenGame()) << "back from the menu, after " << taps;
        std::vector<Vec2> places;
        for (Button* each : Scenes::FindComponents<Button>())
            if (const auto place = player.PointOf(*each->Owner())) places.push_back(*place);
        if (fingers.Chance(0.5f))
            for (const auto& car : Player::Game().Cars())
                places.push_back(Player::Game().mainCamera()->WorldToScreen(car->Owner()->Position()));
        if (places.empty()) continue;
        const Vec2 place = places[size_t(fingers.Range(0, int(places.size()) - 1))];
        player.TapAt(place);
        if (fingers.Chance(0.3f)) player.TapAt(place);
        player.Wait(fingers.Range(0.f, 0.8f));
    }
    EXPECT_EQ(player.Errors(), "");
    player.Shot("window-after-haste");
    EXPECT_TRUE(player.KillAndRestart() && player.OpenGame() && player.Solve());
}

/// Whatever the frame rate, and whatever flies already, the counter ends with the true amount, and each flight tells
/// its end once.
TEST(ColourParking, CoinsInFlightAreCountedOnce) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(UIShowHelper::Show("MainShopUI") && player.WaitFor("MainShopUI/btnClose", 5));
    auto* purse = player.Find("CoinsDisplay")->Get<CoinsDisplay>();
    auto* flight = player.Find("GoldFlyEffect")->Get<SpendCurrencyDisplay>();
    int ends = 0;
    const auto earn = [&](int coins) {
        ItemControl::I().AddItem(1000, coins);
        purse->SetAmount(ItemControl::I().GoldCount());
        FlyItemControl::FlyCurrency(flight, {}, coins, [&] { ++ends; });
    };
    for (const float rate : {15.f, 60.f, 144.f}) {
        player.frameSeconds = 1 / rate;
        earn(37);
        player.Step(2);
        EXPECT_LT(purse->Amount, ItemControl::I().GoldCount()) << rate;
        player.Wait(3);
        EXPECT_EQ(purse->Amount, ItemControl::I().GoldCount()) << rate;
    }
    EXPECT_EQ(ends, 3);

    earn(500);
    player.Wait(0.7f);
    earn(20);
    player.Wait(3);
    EXPECT_EQ(purse->Amount, ItemControl::I().GoldCount());
    EXPECT_EQ(ends, 5);

    earn(80);
    player.Wait(0.3f);
    flight->Owner()->SetActive(false);
    player.Wait(1);
    EXPECT_EQ(purse->Amount, ItemControl::I().GoldCount()) << "hidden in flight";
    EXPECT_EQ(ends, 6);

    flight->Owner()->SetActive(true);
    FlyItemControl::FlyCurrency(flight, {}, 0, [&] { ++ends; });
    player.Wait(1);
    EXPECT_EQ(ends, 6) << "nothing flies";

    for (const float after : {0.2f, 0.9f}) {  // while coins set out, and once they have landed
        earn(20);
        player.Wait(after);
        flight->Hurry();
        flight->Hurry();
        EXPECT_EQ(purse->Amount, ItemControl::I().GoldCount());
        EXPECT_EQ(ends, after < 0.5f ? 7 : 8) << after;
    }
    player.Wait(2);
    EXPECT_EQ(ends, 8);
}

/// Who asks is told of each coin, and once of the last.
TEST(ColourParking, CoinsInFlightTellOfThemselves) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(UIShowHelper::Show("MainShopUI") && player.WaitFor("MainShopUI/btnClose", 5));
    auto* purse = player.Find("CoinsDisplay")->Get<CoinsDisplay>();
    auto* flight = player.Find("GoldFlyEffect")->Get<SpendCurrencyDisplay>();
    EXPECT_EQ(flight->CoinIconPosition(), purse->IconPosition());
    int each = 0, all = 0;
    const std::function<void()> one = [&] { ++each; }, last = [&] { ++all; };
    const auto expectAll = [&](const char* how) {
        player.Wait(3);
        EXPECT_GT(each, 1) << how;
        EXPECT_EQ(all, 1) << how;
        each = all = 0;
    };
    flight->EmitEarning({}, 12, one, last);
    expectAll("earned");
    flight->EmitSpending({}, 12, one, last);
    expectAll("spent");
    flight->ReceiveParticles({}, 12, {}, one, last);
    player.Wait(0.1f);
    flight->EmitEarning({}, 5);
    expectAll("while others set out");
    flight->ReceiveParticles({}, 12, {}, one, last);
    player.Wait(0.1f);
    flight->Hurry();
    expectAll("hurried");
    flight->Owner()->SetActive(false);
    flight->EmitEarning({}, 12, one, last);
    player.Wait(1);
    EXPECT_EQ(all, 1) << "nobody sees them";
    flight->SetCoinsDisplayVisibility(false);
    EXPECT_FALSE(purse->Owner()->Active());
}

/// Another kind of skins slides in beside the cars; what is chosen of each is kept until the window closes.
TEST(ColourParking, TheMallHasAPageForEachKind) {
    Player player({720, 1280});
    ASSERT_TRUE(player.OpenGame());
    for (const auto& [id, row] : ConfigMgr::Instance().dicSkinMall) ItemControl::I().AddItem(row.itemID, id);
    using UI::MainMenu::SkinMallItem;
    using UI::MainMenu::SkinMallUI;
    const auto shown = [&] {
        const auto states = Scenes::FindComponents<StateComponent>();
        return std::ranges::count_if(states, [&](const StateComponent* state) {
            return state->Owner()->Active() && state->Owner()->Name() == "State";
        });
    };
    int masks = 0;
    struct Counter : Object {
        int& masks;
        explicit Counter(int& masks) : masks(masks) {}
        void Up() { ++masks; }
        void Down() { --masks; }
    };
    Counter counter(masks);
    using GameFramework::MsgDispatcher;
    MsgDispatcher::AddEventListener(Msg::ShowMaskView, Bind<&Counter::Up>(&counter));
    MsgDispatcher::AddEventListener(Msg::HideMaskView, Bind<&Counter::Down>(&counter));

    UIShowHelper::Show("SkinMallUI");
    ASSERT_TRUE(player.WaitUntil([] { return GameFramework::UIModule::I().GetUI<SkinMallUI>(); }, 5));
    ASSERT_TRUE(player.WaitFor("SkinMallUI/btn_cancel", 5));
    GameFramework::UIModule::I().GetUI<SkinMallUI>()->CloseSelf();
    player.Wait(1);
    EXPECT_EQ(masks, 0) << "closed while it held back taps";

    UIShowHelper::Show("SkinMallUI");
    ASSERT_TRUE(player.WaitFor("SkinMallUI/btn_cancel", 5));
    player.Wait(1);
    EXPECT_EQ(masks, 0);
    auto* mall = GameFramework::UIModule::I().GetUI<SkinMallUI>();
    EXPECT_EQ(shown(), 9);
    MsgDispatcher::SendMessage(Msg::OnSelectUnlockSkinID, {1006});
    mall->ShowPage(SkinTP::Env);
    mall->ShowCarPage();  // it still moves
    player.Wait(0.1f);
    player.Shot("window-mall-slides");
    player.Wait(0.5f);
    player.Shot("window-mall-places");
    EXPECT_EQ(shown(), 1);
    mall->ShowCarPage();
    player.Wait(0.5f);
    player.Shot("window-mall-back");
    EXPECT_EQ(shown(), 9);
    ASSERT_TRUE(player.Tap("SkinMallUI/btn_cancel"));
    EXPECT_EQ(SkinControl::I().GetUsingSkinIdBySkinType(SkinTP::Car), 1006);
    player.Wait(0.5f);
    MsgDispatcher::RemoveEventListener(Msg::ShowMaskView, Bind<&Counter::Up>(&counter));
    MsgDispatcher::RemoveEventListener(Msg::HideMaskView, Bind<&Counter::Down>(&counter));
    EXPECT_EQ(player.Errors(), "");
}

/// The day's coins are free once, also for who is at the shop in the first second.
TEST(ColourParking, FreeCoinsThatWereTakenAreNoNews) {
    for (const int videos : {3, 0}) {
        Player player({360, 640});
        ZephSDK::HostPhone::I().Answer("isShowVideoStatic", [=](const auto&) { return Value(videos > 0); });
        GameFramework::SDKExtension::IsOpen(GameFramework::SDKOpenFunction::AdsVideo, true);
        ASSERT_TRUE(player.Started() && player.TapWhenReady("ColourParking"));
        ASSERT_TRUE(player.TapWhenReady(videos > 0 ? "Btn_Shop" : "img_Add"));
        EXPECT_TRUE(player.Find("shop_Rp"));
        ASSERT_TRUE(player.TapWhenReady("Btn_FreeBuyDailyCoin"));
        player.Wait(2);
        EXPECT_FALSE(player.Find("Btn_FreeBuyDailyCoin"));
        EXPECT_FALSE(player.Find("shop_Rp"));
        for (int video = 0; video < videos; ++video) {
            EXPECT_TRUE(player.TapWhenReady("Btn_ADBuyDailyCoin")) << video;
            player.Wait(6);
        }
        EXPECT_FALSE(player.Find("Btn_ADBuyDailyCoin"));
        EXPECT_TRUE(player.Find("txt_Tomorrow")) << "an empty window tells nobody when there are more";
        player.Shot(Format("colour-no-more-coins-{0}", videos));
    }
}

/// The second tap on "Next" ends the flight of the coins; they are paid once.
TEST(ColourParking, WhoTapsOnGoesOnAtOnce) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.Solve() && player.TapWhenReady("btnNext", 10));
    const int64_t gold = ItemControl::I().GoldCount();
    player.Wait(0.1f);
    ASSERT_TRUE(player.Tap("btnNext"));
    player.Wait(0.1f);
    EXPECT_FALSE(player.Find("VictoryUI"));
    ASSERT_TRUE(player.WaitToPlay());
    EXPECT_EQ(Player::Level(), 2);
    EXPECT_EQ(ItemControl::I().GoldCount(), gold);
    EXPECT_EQ(player.Errors(), "");
}

TEST(ColourParking, AVideoIsPaidThoughItsWindowIsGone) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    const auto open = [](const char* window, const Args& args = {}) {
        return [=] {
            GameFramework::UserDataPrefs::SetInt(LevelControl::WaitingCoins, 20);
            UIShowHelper::Show(window, args);
        };
    };
    const auto gold = [] { return ItemControl::I().GoldCount(); };
    constexpr int Prop = 1004;
    ExpectPaidWithoutWindow(player, {"MainShopUI", "Btn_ADBuyDailyCoin", open("MainShopUI"), gold});
    ExpectPaidWithoutWindow(player, {"ItemBuyUI", "Btn_VideoBuy", open("ItemBuyUI", {Prop}),
                                     [] { return ItemControl::I().GetItemCount(Prop); }});
    ExpectPaidWithoutWindow(player, {"VictoryUI", "btnADReward", open("VictoryUI"), gold});
}

TEST(ColourParking, TheSpaceBarGivesDiamondsToTestersOnly) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    const auto diamonds = [&player] {
        Input::Feed(KeyEvent{Key::Space});
        player.Step(2);
        return ItemControl::I().GetItemCount(CommonGameModule::ItemConst::ItemId_Diamond);
    };
    EXPECT_EQ(diamonds(), 0) << "in a released app";
    const auto released = std::exchange(GameFramework::appHooks.isDebugVersion, [] { return true; });
    EXPECT_EQ(diamonds(), 1000);
    GameFramework::appHooks.isDebugVersion = released;
}

}  // namespace
}  // namespace Proj_Pelk
