// The shop of skins: looked through, bought in, used, and kept.
#include "framework/ui/UIModule.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/skins/NewSkinItem.h"
#include "games/watersort/skins/NewSkinUI.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "tests/play/watersort/Regular.h"

using namespace DrombPuzzle;

namespace {

NewSkinUIControl& Shop() { return NewSkinUIControl::I(); }

TEST(WaterSortSkins, FitsItsScreens) {
    for (const auto& [size, name, chinese] :
         {std::tuple(Vec2(360, 640), "360", true), std::tuple(Vec2(720, 1280), "720", false),
          std::tuple(Vec2(1080, 2400), "tall", true)}) {
        Regular player(13, size, chinese);
        ASSERT_TRUE(player.isHome && player.BackHome()) << player.Errors();
        ASSERT_TRUE(player.TapWhenReady("btnSkin"));
        for (const char* tab : {"btnCupSkinLable", "btnComEffectSkinLable", "btnBgSkinLable"}) {
            ASSERT_TRUE(player.TapWhenReady(tab)) << player.Shot("skins-dbg");
            player.Wait(1.5f);
            EXPECT_TRUE(player.Shot(std::string("skins-") + tab + "-" + name));
        }
        for (const char* shelf : {"CupSkinScrollView", "HeadSkinScrollView"})
            EXPECT_TRUE(GameFramework::UIModule::I()
                            .GetUI("NewSkinUI")
                            ->gameObject->FindDeep(shelf)
                            ->Get<ScrollView>()
                            ->content);
        ASSERT_TRUE(OpenWindow("HeadSkinUI"));
        player.Wait(1.5f);
        EXPECT_TRUE(player.Shot(std::string("skins-heads-") + name));
        ASSERT_TRUE(player.TapWhenReady("btnHeadFrameSkinLable"));
        player.Wait(0.5f);
        EXPECT_TRUE(player.Shot(std::string("skins-frames-") + name));
        ASSERT_TRUE(player.TapWhenReady("HeadSkinUI/btnExit"));
        ASSERT_TRUE(OpenWindow("ComEffPreViewPopUI", Args::Of(503)));
        player.Wait(2.4f);
        EXPECT_TRUE(player.Shot(std::string("skins-preview-") + name));
        GameFramework::UIModule::I().CloseForName("ComEffPreViewPopUI");
        player.Wait(0.5f);
        EXPECT_EQ(Shop().comEffectSkinControl.CurUseSkinId(), 501);
        EXPECT_EQ(player.Errors(), "");
    }
}

/// The tables may hold more of them than the design has pages.
TEST(WaterSortSkins, EachPortraitHasItsPage) {
    Regular player(13);
    ASSERT_TRUE(player.isHome && player.BackHome()) << player.Errors();
    ConfigMgr& tables = ConfigMgr::Instance();
    static std::vector<NewSkinConfig> more(10, *tables.headSkinConfig.At(301));
    for (NewSkinConfig& row : more) {
        row.id = 350 + static_cast<int>(&row - more.data());
        row.rawIndex01 = row.rawIndex02 = row.rawIndex03 = row.id - 333;  // after the 16 that are there
        tables.dicNewSkin.Put(row.id, row);
        tables.headSkinConfig.Put(row.id, &row);
    }
    Shop().headSkinControl.UnlockSkin(more.back().id);
    Shop().headSkinControl.UseSkin(more.back().id);
    ASSERT_TRUE(OpenWindow("HeadSkinUI") && player.WaitFor("objHeadSelectTab"));
    const SceneObject& marks = *player.Find("objHeadSelectTab");
    ASSERT_EQ(marks.ChildCount(), 4);
    EXPECT_TRUE(marks.Child(3)->Find("On")->ActiveSelf()) << "it opens where the chosen one is";
    EXPECT_EQ(player.Errors(), "");
}

TEST(WaterSortSkins, ASurpriseIsBoughtUsedAndKept) {
    Regular player(13);
    ASSERT_TRUE(player.isHome && player.BackHome()) << player.Errors();
    Player::Levels().SetCurCoinNum(2300);
    ASSERT_TRUE(player.TapWhenReady("btnSkin"));
    player.Wait(1);
    ASSERT_TRUE(player.TapWhenReady("btnRandomUnlock"));
    player.Wait(0.3f);
    EXPECT_TRUE(player.Shot("skins-surprise"));
    ASSERT_TRUE(player.Tap("btnRandomUnlock")) << "whoever can't wait";
    ASSERT_TRUE(player.WaitFor("UnlockUI", 1));
    const int tube = Shop().cupSkinControl.CurUseSkinId();
    EXPECT_NE(tube, 201);
    EXPECT_EQ(Player::Levels().CurCoinNum(), 1300) << "buys no second one";

    ASSERT_TRUE(player.KillAndRestart());
    ASSERT_TRUE(player.OpenGame() && player.BackHome());
    EXPECT_EQ(Shop().cupSkinControl.CurUseSkinId(), tube);
    EXPECT_EQ(Player::Levels().CurCoinNum(), 1300);
    Player::Levels().SetCurCoinNum(300);
    ASSERT_TRUE(player.TapWhenReady("btnSkin"));
    player.Wait(1);
    player.Shot("skins-owned");
    ASSERT_TRUE(player.TapWhenReady("btnRandomUnlock"));
    player.Wait(0.5f);
    EXPECT_EQ(Player::Levels().CurCoinNum(), 300) << "too few coins buy nothing";
    EXPECT_EQ(Shop().cupSkinControl.unlockSkinNums(), 2);

    const int coins = Shop().adCanAddCoinNum;
    ASSERT_TRUE(player.TapWhenReady("btnAddIconAD"));
    ASSERT_TRUE(player.WaitUntil([&] { return Player::Levels().CurCoinNum() == 300 + coins; }));
    player.Wait(1);
    EXPECT_TRUE(player.Find("btnAddIconADGray")->Active()) << "once in a while";
    player.Shot("skins-wait");

    ASSERT_TRUE(player.TapWhenReady("NewSkinItem")) << "the first tube again";
    EXPECT_EQ(Shop().cupSkinControl.CurUseSkinId(), 201);
    Shop().cupSkinControl.UseSkin(tube);
    Shop().bgSkinControl.UnlockSkin(103);
    ASSERT_TRUE(player.TapWhenReady("btnHome"));
    ASSERT_TRUE(player.StartLevel());
    player.Wait(1);
    player.Shot("skins-board");
    EXPECT_TRUE(player.Solve());
    EXPECT_EQ(player.Errors(), "");
}

TEST(WaterSortSkins, ThePlusLeadsToWhatIsStillForSale) {
    Regular player(13);
    ASSERT_TRUE(player.isHome && player.BackHome()) << player.Errors();
    while (Shop().cupSkinControl.RandomUnlockOneSkin({})) {}
    ASSERT_TRUE(player.TapWhenReady("HomeMenuUI/btnAddCoin") && player.WaitFor("NewSkinItem"));
    player.Wait(1);
    EXPECT_EQ(Shop().curShowPageType, SkinUIPageType::BgSkinPage) << "though the shop hadn't been there yet";
    EXPECT_FALSE(player.Find("HomeMenuUI/btnAddCoin")) << "it would lead nowhere";
    ASSERT_TRUE(player.TapWhenReady("btnCupSkinLable"));
    player.Wait(1);
    EXPECT_EQ(player.TextOf("NewSkinUI/texTip"), "You have all tube skins that coins can buy") << "others are earned";
    player.Shot("skins-sold-out");
    ASSERT_TRUE(player.TapWhenReady("HomeMenuUI/btnAddCoin"));
    player.Wait(1);
    EXPECT_EQ(Shop().curShowPageType, SkinUIPageType::BgSkinPage);
    EXPECT_EQ(player.Errors(), "");
}

/// Over a level the shop has a purse of its own.
TEST(WaterSortSkins, CoinsFlyIntoTheMiddleOfThePursesCoin) {
    Regular player(13);
    ASSERT_TRUE(player.isHome) << player.Errors();
    GameFramework::UIModule::I().Open("DrombPuzzle.UI.MainMenu", "NewSkinUI", {nullptr, nullptr, true});
    player.NextVideo("watched");
    ASSERT_TRUE(player.TapWhenReady("NewSkinUI/btnAddIconAD") && player.WaitFor("objFlyCoins "));
    const auto corners = player.Find("NewSkinUI/objCoin/Icon")->Corners();
    const Ref<SceneObject> coin = player.Find("objFlyCoins ")->Child(0);
    Vec3 last;
    while (coin && coin->Active()) {
        last = coin->Position();
        player.Step();
    }
    EXPECT_LT(Distance(Vec2(last), Vec2(corners[0] + corners[2]) / 2), 0.25f) << "half a coin";
    EXPECT_EQ(player.Errors(), "");
}

/// The tubes of a preview are those of the next board.
TEST(WaterSortSkins, APreviewThatIsClosedWhileItPoursLeavesTheBoardInOrder) {
    Regular player(13);
    ASSERT_TRUE(player.isHome && player.BackHome() && OpenWindow("ComEffPreViewPopUI", Args::Of(503)))
        << player.Errors();
    const auto pours = [&] {
        const SceneObject* tubes = player.Find("ComEffPreViewPopUI/Tubes");
        const auto& shown = tubes ? tubes->Children() : std::vector<SceneObject*>();
        return std::any_of(shown.begin(), shown.end(), [](const SceneObject* tube) { return tube->Pivot().x != 0.5f; });
    };
    ASSERT_TRUE(player.WaitUntil(pours));
    ASSERT_TRUE(player.Tap("ComEffPreViewPopUI/btnExit"));
    player.Wait(1);
    ASSERT_TRUE(player.StartLevel()) << player.Errors();
    for (int i = 0; i < static_cast<int>(Player::Board().size()); ++i)
        EXPECT_EQ(Player::ObjectOf(i)->Pivot(), Vec2(0.5f, 1)) << i;

    ASSERT_TRUE(OpenWindow("ComEffPreViewPopUI", Args::Of(503)) && player.WaitUntil(pours));
    GameFramework::GameFrameEntry::BackToGameGameMenu();
    player.Wait(1);
    EXPECT_EQ(player.Errors(), "") << "nor does it miss a board that has gone with the game";
}

TEST(WaterSortSkins, ADoubleTapBuysOnePortrait) {
    Regular player(13);
    ASSERT_TRUE(player.isHome && player.BackHome()) << player.Errors();
    LevelControl& levels = Player::Levels();
    levels.AddCoin(2000 - levels.CurCoinNum());
    ASSERT_TRUE(OpenWindow("HeadSkinUI"));
    ASSERT_TRUE(player.TapWhenReady("HeadSkinUI/btnRandomUnlock"));
    for (int i = 0; i < 3; ++i) player.TapIfSeen("HeadSkinUI/btnRandomUnlock");
    ASSERT_TRUE(player.TapWhenReady("UnlockUI/btnGet"));
    EXPECT_EQ(levels.CurCoinNum(), 2000 - Shop().headSkinControl.unlockCoinParam());
    EXPECT_EQ(player.Errors(), "");
}

/// Windows close at a tap beside them, and what lies there costs coins.
TEST(WaterSortSkins, ADoubleTapThatClosesAWindowBuysNothing) {
    Regular player(13);
    ASSERT_TRUE(player.isHome && player.BackHome()) << player.Errors();
    LevelControl& levels = Player::Levels();
    levels.AddCoin(2000 - levels.CurCoinNum());
    ASSERT_TRUE(player.TapWhenReady("HomeMenuUI/btnAddCoin") && player.WaitFor("NewSkinItem"));
    player.Wait(1);
    const auto place = player.PointOf(*player.Find("NewSkinUI/btnRandomUnlock"));
    ASSERT_TRUE(place && player.TapWhenReady("HomeMenuUI/btnSetting") && player.WaitFor("SettingUI"));
    player.Wait(1);
    for (int i = 0; i < 2; ++i) player.TapAt(*place), player.Wait(0.15f);
    EXPECT_FALSE(player.Find("SettingUI"));
    EXPECT_EQ(levels.CurCoinNum(), 2000);
    player.Wait(0.6f);
    player.TapAt(*place);
    player.Wait(0.1f);
    EXPECT_LT(levels.CurCoinNum(), 2000) << "a tap of its own does";
    EXPECT_EQ(player.Errors(), "");
}

TEST(WaterSortSkins, AVideoPaysThoughItsWindowHasClosed) {
    Regular player(13);
    ASSERT_TRUE(player.isHome && player.BackHome() && OpenWindow("HeadSkinUI")) << player.Errors();
    const int coins = Player::Levels().CurCoinNum();
    player.Wait(1);
    ASSERT_TRUE(player.TapWhenReady("HeadSkinUI/btnAddIconAD"));
    EXPECT_FALSE(player.TapIfSeen("HeadSkinUI/btnExit")) << "the video is on its way";
    GameFramework::UIModule::I().CloseForName("HeadSkinUI");
    EXPECT_TRUE(player.WaitUntil([&] { return Player::Levels().CurCoinNum() > coins; }, 5));
    player.Wait(2);
    EXPECT_FALSE(player.Find("HeadSkinUI"));
    EXPECT_EQ(Player::Levels().CurCoinNum(), coins + Shop().adCanAddCoinNum);
    EXPECT_EQ(player.Errors(), "");
}

TEST(WaterSortSkins, ComeAsRewards) {
    Regular player(13);
    ASSERT_TRUE(player.isHome) << player.Errors();
    ProcessControl::I().curProcessData.isOpenPlayerInfo = false;  // portraits are counted in the shop
    ComRewardData reward;
    reward.RewardType = static_cast<int>(ItemType::Skin), reward.RewardNum = 1;
    for (const int id : {208, static_cast<int>(NewSkinConst::headSkin), 999}) {
        const int before = Shop().curUnlockSkinNum();
        reward.RewardId = id;
        reward.GetReward({.coins = true});
        EXPECT_EQ(Shop().curUnlockSkinNum(), before + (id != 999)) << id;
    }
    EXPECT_EQ(Shop().cupSkinControl.CurUseSkinId(), 208);
    int surprises = 0;
    while (Shop().cupSkinControl.RandomUnlockOneSkin({})) ++surprises;
    EXPECT_EQ(surprises, 6) << "never one twice";
    EXPECT_TRUE(Shop().cupSkinControl.isUnlockAllCoinSkin());
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
