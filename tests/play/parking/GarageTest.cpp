#include "common/statistics/GameStatistics.h"
#include "games/parking/data/GameTypes.h"
#include "tests/play/parking/ScreensPlayer.h"

namespace Proj_Tavik {
namespace {

/// The garage, and the looks that a player gets.
class ParkingGarage : public ScreensPlayer {
protected:
    SkinDataManager& Skins() { return *Levels().skinDataManager; }
    UserData& User() { return Levels().userDataManager->userData; }
    int OwnedCars() {
        int owned = 0;
        for (const auto& [id, row] : ConfigMgr::Instance().dicSkinMallAfterProcessCheck)
            owned += row.skin_tp == int(SkinTP::Car) && row.skin_unlock_tp == ISkin::Gold && Skins().Has(id);
        return owned;
    }
    bool OpenGarage() {
        if (!TapWhenReady("btn_skinMall") || !WaitForWindow("SkinMall_NewUI")) return false;
        Wait(0.5f);
        return true;
    }
};

TEST_F(ParkingGarage, ACarIsBoughtOnceAndDrivenAfterwards) {
    Levels().userDataManager->AddGold(300);
    ASSERT_TRUE(OpenGarage());
    EXPECT_EQ(Clock::I().timeScale, 0) << "the level waits";
    EXPECT_EQ(TextOf("buyText"), "250");
    ASSERT_TRUE(TapWhenReady("btn_buy"));
    ASSERT_TRUE(WaitUntil([&] { return Gold() == 50; }, 3));
    EXPECT_EQ(OwnedCars(), 1);
    Wait(0.5f);
    Shot("parking-garage-bought");
    // Ended now, the car is paid and his.
    ASSERT_TRUE(Kill());
    EXPECT_EQ(Gold(), 50);
    EXPECT_EQ(OwnedCars(), 1);
    ASSERT_TRUE(OpenGarage());
    EXPECT_EQ(TextOf("buyText"), "500");
    ASSERT_TRUE(TapWhenReady("btn_buy"));
    Wait(1.5f);
    EXPECT_EQ(Gold(), 50) << "too dear";

    int bought = 0;
    for (const GameSkinData& record : Skins().skinDatas)
        if (record.get_status == GameSkinData::Got &&
            ConfigMgr::Instance().Skin(record.skin_id)->skin_unlock_tp == ISkin::Gold)
            bought = record.skin_id;
    ASSERT_TRUE(TapWhenReady("btn_npc"));  // the cars are still sliding away
    GameFramework::MsgDispatcher::SendMessage(Msg::OnSelectUnlockSkinID, {bought});
    EXPECT_NE(User().carSkin, bought) << "not before he leaves";
    Wait(0.6f);
    ASSERT_TRUE(TapWhenReady("btn_cars"));
    Wait(0.6f);
    ASSERT_TRUE(Find("sel_img"));
    EXPECT_EQ(Find("sel_img")->Parent()->Find("Icon")->Get<Image>()->sprite->Name(),
              ConfigMgr::Instance().Skin(bought)->skin_icon)
        << "his choice is still marked";
    ASSERT_TRUE(TapWhenReady("btn_cancel"));
    ASSERT_TRUE(WaitUntilClosed("SkinMall_NewUI"));
    EXPECT_EQ(User().carSkin, bought);
    EXPECT_EQ(User().npc_Skin, UserData().npc_Skin) << "a car is no person";
    EXPECT_TRUE(WaitToPlay());
    EXPECT_EQ(Clock::I().timeScale, 1);
    Wait(0.5f);
    Shot("parking-garage-driven");
}

TEST_F(ParkingGarage, EachKindHasItsPage) {
    ASSERT_TRUE(OpenGarage());
    const struct {
        const char *tab, *title;
    } pages[] = {{"btn_env", "Places"}, {"btn_npc", "People"}, {"btn_trail", "Trails"}, {"btn_cars", "Cars"}};
    for (const auto& page : pages) {
        ASSERT_TRUE(TapWhenReady(page.tab));
        Wait(0.6f);
        EXPECT_EQ(TextOf("title"), page.title);
        Shot(Format("parking-garage-{0}", page.title));
    }
    ASSERT_TRUE(TapWhenReady("btn_click"));  // the first car is still to be won
    ASSERT_TRUE(TapWhenReady("btn_cancel"));
    ASSERT_TRUE(WaitUntilClosed("SkinMall_NewUI"));
    EXPECT_EQ(User().carSkin, UserData().carSkin);
}

/// On the board, one after the other: build/shots/parking-look-*.
TEST_F(ParkingGarage, EachLookOfTheTableIsThere) {
    ASSERT_TRUE(GoToLevel(14));
    for (const auto& [id, row] : ConfigMgr::Instance().dicSkinMallAfterProcessCheck) {
        Levels().userDataManager->SetUseSkinIDWithSkinType(SkinTP(row.skin_tp), id);
        Wait(0.3f);
        if (row.skin_tp == int(SkinTP::Trail)) {
            DragNext(true);
            Wait(1.2f);
        }
        Shot(Format("parking-look-{0}", id));
        EXPECT_EQ(Errors(), "") << id;
    }
}

TEST_F(ParkingGarage, GoldComesForAVideoThatWasWatched) {
    ASSERT_TRUE(OpenGarage());
    NextVideo("closed");
    ASSERT_TRUE(TapWhenReady("btn_video_getGold"));
    Wait(6);
    EXPECT_EQ(Gold(), 0);
    NextVideo("watched");
    ASSERT_TRUE(TapWhenReady("btn_video_getGold"));
    ASSERT_TRUE(WaitUntil([&] { return Gold() == 80; }, 3));
    Wait(2.5f);
    EXPECT_EQ(TextOf("gold_Text"), "80");
}

TEST_F(ParkingGarage, ANewPlaceIsOfferedForAVideo) {
    const auto offer = [&] {
        Skins().SaveSkinData({.skin_id = 3001, .get_status = GameSkinData::WaitsForVideo});
        UIModuleHelp::Open("NewEnvSkinUI", {3001});
        return WaitFor("btn_notGet", 5);
    };
    ASSERT_TRUE(offer());
    ASSERT_TRUE(TapWhenReady("btn_notGet"));
    ASSERT_TRUE(WaitUntilClosed("NewEnvSkinUI"));
    EXPECT_FALSE(Skins().Has(3001));
    EXPECT_EQ(User().tryOut_giveUpTimes, 1);
    ASSERT_TRUE(OpenGarage());
    EXPECT_TRUE(Find("btn_env/News")) << "it still waits there";
    EXPECT_FALSE(Find("btn_cars/News"));
    ASSERT_TRUE(TapWhenReady("btn_cancel") && WaitUntilClosed("SkinMall_NewUI"));
    ASSERT_TRUE(offer());
    NextVideo("watched");
    ASSERT_TRUE(TapWhenReady("btn_adGetSkin"));
    ASSERT_TRUE(WaitUntilClosed("NewEnvSkinUI"));
    EXPECT_TRUE(Skins().Has(3001));
    EXPECT_EQ(User().env_Skin, 3001);
    EXPECT_EQ(User().tryOut_giveUpTimes, 0);
    EXPECT_EQ(CommonGameModule::GameStatisticsExpansion::EventCount(Stat::SkinGot), 1);
}

}  // namespace
}  // namespace Proj_Tavik
