// Events over normal levels: gifts, the treasure hunt, races, the championship; and the festivals.
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/sound/Sound.h"
#include "framework/core/settings/SDKExtension.h"
#include "framework/ui/UIModule.h"
#include "framework/ui/UIOutlet.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/festivals/Festivals.h"
#include "games/watersort/modes/LevelScreen.h"
#include "games/watersort/runs/ActivityLevelFactory.h"
#include "games/watersort/screens/home/HomeMenuUICtrl.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "sdk/host/HostPhone.h"
#include "tests/play/watersort/Regular.h"

using namespace DrombPuzzle;
using GameFramework::DateTime;

namespace {

ActivityLevelFactory& Events() { return ActivityLevelFactory::Instance(); }

TEST(WaterSortRuns, FitTheirScreens) {
    for (const auto& [size, name, chinese] :
         {std::tuple(Vec2(360, 640), "360", true), std::tuple(Vec2(720, 1280), "720", false),
          std::tuple(Vec2(1080, 2400), "tall", true)}) {
        Regular player(5, size, chinese);
        ASSERT_TRUE(player.isHome) << player.Errors();
        player.Wait(1);
        const auto look = [&](const char* window, const Args& args = {}, const char* kind = "") {
            ASSERT_TRUE(OpenWindow(window, args)) << window;
            player.Wait(2.6f);
            EXPECT_TRUE(player.Shot(std::string("runs-") + window + kind + "-" + name));
            EXPECT_EQ(player.UnderTheNotch(), "") << window;
            GameFramework::UIModule::I().CloseForName(window);
            player.Wait(0.1f);
        };
        const auto on = [&](int month, int day) {
            player.SetClock(DateTime::Of(2027, month, day, 12).Ms());
            player.Wait(2);
            EXPECT_TRUE(player.BackHome()) << "the day's card is drawn";
        };
        on(2, 3);
        for (const char* window :
             {"RaceStartUI", "RaceProShowUI", "RaceCompleSucUI", "RaceCompleFailUI", "NTreasureBoxFindUI",
              "OpenNTreasurePopUI", "NewYearActivityUI", "NewYearLvGameSucUI"})
            look(window);
        for (int tip : {0, 1, 2}) look("TreasureTipUI", Args::Of(tip), std::to_string(tip).c_str());
        for (int gift : {0, 1}) look("GiftGetUI", Args::Of(gift), std::to_string(gift).c_str());
        on(2, 13);
        look("ValentineActivityUI");
        on(1, 31);
        look("NewYearNoticeUI");
        Events().raceLevelCtrl->isOpenAcitivityFunc = false;
        Events().chanpionshipTCtrl->isOpenAcitivityFunc = true;
        look("RaceStartUI", {}, "2");
        Events().chanpionshipTCtrl->Data().curShowTimeCount = 100000;
        look("ChampionshipProShowUI");
        look("RaceCompleSucUI", {}, "2");
        EXPECT_EQ(player.Errors(), "");
    }
}

constexpr int64_t Minute = 60'000, Hour = 60 * Minute, Day = 24 * Hour;
constexpr int64_t ServerZone = 8 * Hour;  // its days begin and end there

/// Somebody who wins levels one after the other.
struct RaceRunner : Regular {
    using Regular::Regular;
    int64_t now = DateTime::Of(2027, 1, 20, 12).Ms();
    void Later(int64_t passed) { SetClock(now += passed); }
    /// The newest level; what else can be played announces itself with a start button, too.
    bool Begin() {
        const auto isInside = [&] { return LevelScreen::Shown() || (TapIfSeen("HomeMenuUI/btnStart"), false); };
        return ReadUntil(isInside) && WaitForBoard();
    }
    bool Win() { return Begin() && Solve() && TakeCoins(); }
    /// Killed; a popup may cover the home screen then.
    bool Restart() {
        Wait(0.2f);
        if (!KillAndRestart()) return false;
        SetClock(now);
        return TapWhenReady("WaterSort") && WaitFor("objCup", 120);
    }
    bool Sees(const char* window) {
        return WaitUntil([&] {
            const auto* open = GameFramework::UIModule::I().GetUI(window);
            return open && open->isInstance;
        });
    }
    bool Tells(const char* window) {  // among what else the home screen announces
        return ReadUntil([&] { return GameFramework::UIModule::I().GetUI(window) != nullptr; });
    }
    static std::vector<int> Owned() {
        std::vector<int> owned = {Levels().CurCoinNum()};
        for (ItemType prop : {ItemType::Revoca, ItemType::TipItem, ItemType::AddCup, ItemType::RearrItem})
            owned.push_back(MainFunUICtrl::Instance().GetMainFunPropControl(prop)->curHaveNum());
        return owned;
    }
};

/// It waits for whoever is cut off, and is opened once.
TEST(WaterSortRuns, ALevelHoldsAGift) {
    RaceRunner player(15);
    ASSERT_TRUE(player.isHome) << player.Errors();
    ASSERT_TRUE(player.Win()) << player.Errors();
    ASSERT_TRUE(player.Sees("GiftGetUI"));
    ASSERT_TRUE(player.Restart());
    ASSERT_TRUE(player.Sees("GiftGetUI")) << "not opened yet";
    player.Wait(1);
    const std::vector<int> before = RaceRunner::Owned();
    ASSERT_TRUE(player.TapWhenReady("GiftGetUI/btnOpen"));
    const std::vector<int> after = RaceRunner::Owned();
    EXPECT_NE(after, before) << "his at the tap";
    ASSERT_TRUE(player.WaitFor("btnOpenAD"));
    player.Shot("runs-gift-open");
    ASSERT_TRUE(player.Restart());
    player.Wait(3);
    EXPECT_FALSE(player.Find("GiftGetUI"));
    EXPECT_EQ(RaceRunner::Owned(), after) << "kept, and not given again";
    EXPECT_EQ(Events().giftLevelCtrl->Data().startLevelIndex, 25);

    constexpr float banner = 256;  // pixels of the screen
    GameServices::I().bannerH = banner * GameServices::I().UIScreenHeight() / 1280;
    HomeMenuUICtrl::Instance().AddInPopUI(PopUIType::GetGiftUI);
    HomeMenuUICtrl::Instance().ShowPopUI();
    ASSERT_TRUE(player.TapWhenReady("GiftGetUI/btnOpen") && player.WaitFor("texNoAgin"));
    EXPECT_GT(player.PointOf(*player.Find("texNoAgin"))->y, banner) << "no ad lies over the way out";
    ASSERT_TRUE(player.TapWhenReady("btnOpenAD"));
    ASSERT_TRUE(player.TapWhenReady("btnGet"));
    ASSERT_TRUE(player.WaitUntil([&] { return !player.Find("GiftGetUI"); }));
    EXPECT_TRUE(player.StartLevel()) << "the home screen is free";
    EXPECT_EQ(player.Errors(), "");
}

TEST(WaterSortRuns, KeysOfWonLevelsOpenChests) {
    RaceRunner player(25);
    ASSERT_TRUE(player.isHome) << player.Errors();
    ASSERT_TRUE(player.Tells("NTreasureBoxFindUI")) << player.Errors();
    ASSERT_TRUE(player.TapWhenReady("NTreasureBoxFindUI/btnFindKey"));
    ASSERT_TRUE(player.WaitFor("btnTreasureBox"));
    ASSERT_TRUE(player.Win() && player.Sees("GiftGetUI")) << "the 25th holds a gift, too";
    ASSERT_TRUE(player.TapWhenReady("GiftGetUI/btnOpen") && player.TapWhenReady("texNoAgin"));
    ASSERT_TRUE(player.WaitUntil([&] { return !player.Find("GiftGetUI"); }));
    NTreasureLevelData* hunt = &Events().nTreasureLevelCtrl->Data();
    EXPECT_EQ(hunt->haveKeyNum, 1);
    ASSERT_TRUE(player.Win()) << player.Errors();
    EXPECT_EQ(hunt->haveKeyNum, 2);
    player.Wait(2);
    player.Shot("runs-hunt-home");
    ASSERT_TRUE(player.TapEntry("btnTreasureBox"));
    ASSERT_TRUE(player.TapWhenReady("btnBox02")) << "any chest can be chosen";
    player.Wait(0.5f);
    const std::vector<int> before = RaceRunner::Owned();
    ASSERT_TRUE(player.TapWhenReady("OpenNTreasurePopUI/btnOpen") && player.Sees("GiftGetUI"));
    player.Wait(0.5f);
    EXPECT_EQ(player.Find("GiftGetUI/imgGift")->Get<Image>()->sprite->Name(), "chest-blue")
        << "the one that was chosen";
    ASSERT_TRUE(player.TapWhenReady("GiftGetUI/btnOpen"));
    const std::vector<int> after = RaceRunner::Owned();
    EXPECT_NE(after, before);
    ASSERT_TRUE(player.Restart()) << "while the key flies";
    hunt = &Events().nTreasureLevelCtrl->Data();
    EXPECT_EQ(RaceRunner::Owned(), after);
    EXPECT_EQ(hunt->curBoxStates, (std::vector{0, 1, 0}));
    EXPECT_EQ(hunt->haveKeyNum, 0);

    hunt->haveKeyNum = 3;
    ASSERT_TRUE(player.BackHome() && player.Win()) << player.Errors();
    player.Wait(3);
    EXPECT_NEAR(player.Find("btnTreasureBox")->LocalScale().x, 1, 0.01) << "it swells as the next key comes";
    ASSERT_TRUE(player.TapEntry("btnTreasureBox"));
    ASSERT_TRUE(player.TapWhenReady("OpenNTreasurePopUI/btnOpen") && player.TapWhenReady("GiftGetUI/btnOpen"));
    ASSERT_TRUE(player.TapWhenReady("GiftGetUI/btnGet") && player.Sees("OpenNTreasurePopUI")) << "back at the chests";
    player.Wait(1);
    player.Shot("runs-hunt-chests");
    EXPECT_EQ(hunt->curBoxStates, (std::vector{1, 1, 0}));
    ASSERT_TRUE(player.TapWhenReady("OpenNTreasurePopUI/btnExit"));

    hunt->haveKeyNum = 5;  // the last one was won before the end
    Player::Levels().SaveSoon();
    player.now += 6 * Day;
    ASSERT_TRUE(player.Restart() && player.Tells("OpenNTreasurePopUI")) << "they open a chest";
    ASSERT_TRUE(player.Tells("TreasureTipUI")) << "its time is over";
    ASSERT_TRUE(player.TapWhenReady("btnLoseKey"));
    player.Wait(1);
    EXPECT_FALSE(player.Find("btnTreasureBox"));
    EXPECT_EQ(player.Errors(), "");
}

/// What goes on until it is stopped.
std::set<std::string> Music() {
    std::set<std::string> tunes;
    for (const SoundSource* source : Scenes::FindComponents<SoundSource>())
        if (source->loop && source->Playing()) tunes.insert(source->clip->Name());
    return tunes;
}

TEST(WaterSortRuns, ARaceHasItsMusic) {
    const std::set<std::string> calm{"music"}, race{"music-race"};
    RaceRunner player(31);
    ASSERT_TRUE(player.isHome && player.Tells("RaceStartUI")) << player.Errors();
    ASSERT_TRUE(player.TapWhenReady("RaceStartUI/btnStart") && player.BackHome()) << player.Errors();
    player.Wait(1);
    EXPECT_EQ(Music(), calm);
    ASSERT_TRUE(player.Begin()) << player.Errors();
    EXPECT_EQ(Music(), race);
    ASSERT_TRUE(player.TapWhenReady("MainFunUI/btnSetting") && player.TapWhenReady("SettingUI/btnContinue"));
    player.Wait(1);
    EXPECT_EQ(Music(), race) << "a window changes nothing";
    ASSERT_TRUE(player.Solve()) << player.Errors();
    EXPECT_EQ(Music(), std::set<std::string>()) << "the win has its jingle";
    ASSERT_TRUE(player.TakeCoins()) << player.Errors();
    player.Wait(1);
    EXPECT_EQ(Music(), calm);
    Player::Levels().SetCurLevelIndex(5);
    NormalLevelControl::I().EnterModel();
    ASSERT_TRUE(player.WaitForBoard()) << player.Errors();
    EXPECT_EQ(Music(), calm) << "an old level is none of the race";
}

TEST(WaterSortRuns, ARaceGoesOverFourLevels) {
    RaceRunner player(31);
    ASSERT_TRUE(player.isHome) << player.Errors();
    ASSERT_TRUE(player.Tells("RaceStartUI")) << player.Errors();
    ASSERT_TRUE(player.TapWhenReady("RaceStartUI/btnStart"));
    RaceLevelCtrl* race = Events().raceLevelCtrl.Get();
    std::vector<std::string> rivals;
    for (const RaceJointData& one : race->raceJointDatas) rivals.push_back(one.infoName);
    ASSERT_TRUE(player.Win()) << player.Errors();
    EXPECT_EQ(race->Player().racePro, 1);
    EXPECT_EQ(race->Player().raceRank, 1);
    player.Later(5 * Minute);
    ASSERT_TRUE(player.WaitUntil([&] { return race->Player().raceRank == 2; }))
        << "the fastest needs two minutes a level";
    ASSERT_TRUE(player.BackHome());
    player.Wait(2);
    player.Shot("runs-race-home");
    const std::vector<SceneObject*>& faces = player.Find("objPlayers")->Children();
    EXPECT_GT(faces.back()->AnchoredPosition().y, faces[faces.size() - 2]->AnchoredPosition().y + 100)
        << "ahead of the player";
    ASSERT_TRUE(player.TapEntry("objCompetition"));
    player.Wait(1.5f);
    player.Shot("runs-race-standings");
    player.Later(4 * Minute);
    player.Wait(2);
    EXPECT_EQ(race->raceJointDatas.front().racePro, 4) << "it goes on while somebody looks";
    EXPECT_EQ(player.TextOf("RaceProShowUI/texTip"), "The race ends with level 34") << "nobody can be the first now";
    ASSERT_TRUE(player.TapWhenReady("RaceProShowUI/btnOK"));
    player.Wait(1);
    ASSERT_TRUE(OpenWindow("RaceProShowUI"));
    race->UpdateRaceRank();  // a second passes while it loads

    player.Later(30 * Minute);
    ASSERT_TRUE(player.Restart());
    race = Events().raceLevelCtrl.Get();
    EXPECT_EQ(race->Player().racePro, 1) << "he stands where he stood";
    for (const RaceJointData& one : race->raceJointDatas)
        EXPECT_TRUE(std::find(rivals.begin(), rivals.end(), one.infoName) != rivals.end()) << one.infoName;
    for (int level = 32; level < 34; ++level) ASSERT_TRUE(player.Win()) << player.Errors();
    ASSERT_TRUE(player.Begin() && player.PourAll()) << player.Errors();
    player.now += 12 * Hour;
    ASSERT_TRUE(player.Restart() && player.Begin()) << "the app ended in the ad after the last pour";
    ASSERT_TRUE(player.WaitFor("GameSettleUI/btnNext")) << player.Errors();
    race = Events().raceLevelCtrl.Get();
    EXPECT_EQ(race->Player().raceRank, 2) << "second at the finish";
    ASSERT_TRUE(player.Restart()) << "before he was told";
    const int coins = Player::Levels().CurCoinNum();
    ASSERT_TRUE(player.Tells("RaceCompleSucUI"));
    player.Wait(1);
    player.Shot("runs-race-won");
    EXPECT_EQ(Player::Levels().CurCoinNum(), coins + 60);
    ASSERT_TRUE(player.Restart());
    player.Wait(3);
    EXPECT_FALSE(player.Find("RaceCompleSucUI"));
    EXPECT_FALSE(player.Find("objCompetition"));
    EXPECT_EQ(Player::Levels().CurCoinNum(), coins + 60) << "once";
    EXPECT_GT(Events().raceLevelCtrl->Data().startLevelIndex, 50);
    EXPECT_EQ(player.Errors(), "");
}

/// The phone's calendar has other hours than the server's. What takes its time doesn't jump when the net comes or goes.
TEST(WaterSortRuns, TimePassesAlikeWithoutNet) {
    for (const char* zone : {"<+01>-1", "<+10>-10"}) {
        SCOPED_TRACE(zone);
        setenv("TZ", zone, 1), tzset();
        RaceRunner player(31);
        ASSERT_TRUE(player.isHome && player.Tells("RaceStartUI")) << player.Errors();
        ASSERT_TRUE(player.TapWhenReady("RaceStartUI/btnStart") && player.BackHome());
        NewSkinUIControl::I().StartVideoCooldown();
        Player::Levels().SaveSoon();  // as the coins of its video do
        const int cooldown = NewSkinUIControl::I().CurTimeCount();
        player.Wait(0.5f);
        ASSERT_TRUE(player.KillAndRestart(60));
        for (const bool hasNet : {false, true}) {
            ZephSDK::HostPhone::I().Answer("getServerTimeByServerTimeZoneStatic", [=](const auto&) {
                return hasNet ? Clock::I().UtcMs() + ServerZone : int64_t{0};
            });
            if (!hasNet) ASSERT_TRUE(player.TapWhenReady("WaterSort") && player.WaitFor("objCup", 120));
            player.Wait(3);
            EXPECT_NEAR(NewSkinUIControl::I().CurTimeCount(), cooldown - 70, 10) << hasNet;
            for (const RaceJointData& one : Events().raceLevelCtrl->raceJointDatas)
                EXPECT_EQ(one.racePro, 0) << "the fastest needs two minutes";
        }
    }
    unsetenv("TZ"), tzset();
}

/// To the second, by the server's calendar wherever the player is; by the phone's where no server answers.
TEST(WaterSortRuns, AFestivalKeepsItsDates) {
    RaceRunner player(5);
    ASSERT_TRUE(player.isHome) << player.Errors();
    NewYearLevelControl& festival = NewYearLevelControl::I();
    enum class When { Before, Announced, Now, Over };
    using enum When;
    int64_t ahead = ServerZone;
    const auto seen = [&](DateTime local) {
        player.SetClock(local.Ms() - ahead);
        player.Wait(1.5f);
        return festival.IsInNoticeAct()    ? Announced
               : festival.IsInAct()        ? Now
               : festival.NoticeTime() > 0 ? Before
                                           : Over;
    };
    const auto lastSecond = [](int year, int month, int day) { return DateTime::Of(year, month, day, 23, 59, 55); };
    const char* serverTime = "getServerTimeByServerTimeZoneStatic";
    for (const auto& [zone, hours] : {std::pair("<+14>-14", 0), {"<-08>8", 0}, {"<+14>-14", 14}, {"<-08>8", -8}}) {
        setenv("TZ", zone, 1), tzset();
        ahead = hours ? hours * Hour : ServerZone;
        ZephSDK::HostPhone::I().Answer(serverTime,
                                       [=](const auto&) { return hours ? 0 : Clock::I().UtcMs() + ServerZone; });
        EXPECT_EQ(seen(lastSecond(2027, 1, 29)), Before) << zone;
        EXPECT_EQ(seen(DateTime::Of(2027, 1, 30)), Announced) << zone;
        EXPECT_EQ(seen(lastSecond(2027, 1, 31)), Announced) << zone;
        EXPECT_EQ(seen(DateTime::Of(2027, 2, 1)), Now) << zone;
        EXPECT_EQ(seen(lastSecond(2027, 2, 11)), Now) << zone;
        EXPECT_EQ(seen(DateTime::Of(2027, 2, 12)), Over) << zone;
        EXPECT_EQ(seen(DateTime::Of(2028, 2, 1)), Over) << zone;
    }
    unsetenv("TZ"), tzset();
    ahead = 0;

    EXPECT_EQ(seen(DateTime::Of(2027, 2, 2)), Now);
    festival.GetCurLoadReward(false);
    EXPECT_EQ(festival.LoadGetRewardNum(), 1);
    SettingConfig& dates = ConfigMgr::Instance().settingConfig;  // those of the next year
    dates.NewYearNoticeShowT = {2028, 2, 27};
    dates.NewYearStartT = dates.NewYearEndT = {2028, 2, 29};
    festival.OnInit();
    EXPECT_EQ(seen(lastSecond(2028, 2, 28)), Announced);
    EXPECT_EQ(seen(DateTime::Of(2028, 2, 29)), Now);
    EXPECT_TRUE(festival.CheckIsCanGetLoadReward());
    EXPECT_EQ(festival.LoadGetRewardNum(), 0) << "all can be won again";
    EXPECT_EQ(seen(DateTime::Of(2028, 3, 1)), Over);
}

/// Announced, opened, a gift a day, a level that wins a skin.
TEST(WaterSortRuns, AFestivalHasGiftsAndLevels) {
    RaceRunner player(5);
    ASSERT_TRUE(player.isHome) << player.Errors();
    EXPECT_FALSE(player.Find("btnNewYear"));
    player.Later(11 * Day);
    ASSERT_TRUE(player.Tells("NewYearNoticeUI"));
    ASSERT_TRUE(player.TapWhenReady("btnGood"));
    ASSERT_TRUE(player.Restart());
    player.Wait(4);
    EXPECT_FALSE(player.Find("NewYearNoticeUI")) << "announced once";

    player.Later(Day);
    ASSERT_TRUE(player.TapEntry("btnNewYear"));
    player.Wait(1);
    const int coins = Player::Levels().CurCoinNum();
    ASSERT_TRUE(player.TapWhenReady("NewYearActivityUI/btnGet"));
    EXPECT_EQ(Player::Levels().CurCoinNum(), coins + 60);
    ASSERT_TRUE(player.Restart());
    ASSERT_TRUE(player.TapEntry("btnNewYear"));
    player.Wait(1);
    player.Shot("runs-festival-taken");
    EXPECT_FALSE(player.Find("NewYearActivityUI")->FindDeep("btnGet")->Active()) << "one a day";

    ASSERT_TRUE(player.TapUntil("btnChallengCup", [] { return LevelControl::I().IsInLevel(); }));
    ASSERT_TRUE(player.WaitForBoard());
    player.Shot("runs-festival-level");
    Player::Levels().StepOperate(-1);
    EXPECT_EQ(player.TextOf("texLevel"), Player::Levels().GetStepTexShow());
    EXPECT_EQ(player.TextOf("texDownStep").find_first_of("0123456789"), std::string::npos) << "moves are told once";
    Player::Levels().StepOperate(-Player::Levels().curStep);
    ASSERT_TRUE(player.TapWhenReady("GameFailUI/btnRestart"));
    ASSERT_TRUE(player.WaitForBoard());
    ASSERT_TRUE(NewYearLevelControl::I().isInModelState) << "who has lost tries the same level again";
    ASSERT_TRUE(player.PourAll() && player.Sees("NewYearLvGameSucUI")) << player.Errors();
    player.Wait(1);
    ASSERT_TRUE(player.TapWhenReady("NewYearLvGameSucUI/btnGet"));
    ASSERT_TRUE(player.Tells("NewYearActivityUI"));
    player.Wait(1);
    player.Shot("runs-festival-won");
    EXPECT_TRUE(NewYearLevelControl::I().IsCom(true));
    EXPECT_FALSE(player.Find("NewYearActivityUI")->FindDeep("btnChallengCup")->Active());

    const auto shortBeforeMidnight = [&](int day) {
        player.now = DateTime::Of(2027, 2, day, 23, 59, 57).Ms() - ServerZone;
        player.Later(0);
        player.Wait(1.5f);
    };
    shortBeforeMidnight(1);
    const SceneObject* take = player.Find("NewYearActivityUI")->FindDeep("btnGet");
    EXPECT_FALSE(take->Active());
    ZephSDK::HostPhone::I().Answer("isShowVideoStatic", [](const auto&) { return Value(false); });
    GameFramework::SDKExtension::IsOpen(GameFramework::SDKOpenFunction::AdsVideo, true);
    player.Wait(3);
    EXPECT_TRUE(take->Active()) << "the next day's comes while he looks";
    EXPECT_FALSE(player.Find("objGetDouAD"));
    EXPECT_EQ(take->AnchoredPosition().x, 0) << "alone where there are no videos";
    shortBeforeMidnight(11);
    EXPECT_TRUE(player.Find("NewYearActivityUI"));
    player.Wait(3);
    EXPECT_FALSE(player.Find("NewYearActivityUI")) << "it is over";
    EXPECT_FALSE(player.Find("btnNewYear"));
    EXPECT_EQ(player.Errors(), "");
}

/// The twins that are switched off: a championship in place of the race, a key in place of the hunt.
struct OtherEvents : RaceRunner {
    explicit OtherEvents(int level) : RaceRunner(5) {
        ProcessControl::I().curProcessData.isOpenChampionship = true;
        ProcessControl::I().curProcessData.isOpenNTreasure = false;
        ActivityLevelFactory::Drop();
        isHome = isHome && BackHome() && GoTo(level);
    }
};

TEST(WaterSortRuns, AChampionshipCountsTubes) {
    OtherEvents player(26);
    ASSERT_TRUE(player.isHome) << player.Errors();
    ASSERT_TRUE(player.Tells("RaceStartUI")) << player.Errors();
    player.Wait(2);
    ASSERT_TRUE(player.TapWhenReady("RaceStartUI/btnStart"));
    ASSERT_TRUE(player.Win()) << player.Errors();
    EXPECT_TRUE(player.WaitFor("objChampionFlag", 1)) << "his points fly to their entry";
    ChanpionshipTCtrl& event = *Events().chanpionshipTCtrl;
    const int points = event.Player().racePro;
    EXPECT_GT(points, 2);
    EXPECT_FALSE(player.Find("objCompetition"));
    player.Wait(0.5f);  // what the home screen announces comes first
    ASSERT_TRUE(player.TapEntry("btnChampionship"));
    player.Wait(1);
    player.Shot("runs-championship");
    const auto rivals = [&event] {
        int score = 0;
        for (const RaceJointData& one : event.raceJointDatas) score += one.isPlayer ? 0 : one.racePro;
        return score;
    };
    const int before = rivals();
    player.Later(3 * Hour);
    ASSERT_TRUE(player.WaitUntil([&] { return rivals() > before; }));
    int shown = 0;
    for (SceneObject* row : player.Find("ChampionshipProShowUI/objPro")->Children())
        shown += ParseInt(GameFramework::UIOutlet::Find(*row, "texValue")->Get<Text>()->text).value_or(0);
    EXPECT_EQ(shown, rivals() + points) << "the standings move while he looks";
    ASSERT_TRUE(player.TapWhenReady("ChampionshipProShowUI/btnOK"));
    for (RaceJointData& one : event.raceJointDatas) one.racePro = one.isPlayer ? 500 : one.racePro;
    event.UpdateRaceRank();
    event.Data().curShowTimeCount = 2;
    const int coins = Player::Levels().CurCoinNum();
    ASSERT_TRUE(player.Tells("RaceCompleSucUI"));
    player.Wait(0.5f);
    EXPECT_EQ(Player::Levels().CurCoinNum(), coins + 250);
    EXPECT_EQ(event.Player().racePro, 500) << "points stay as they were";
    ASSERT_TRUE(player.TapWhenReady("RaceCompleSucUI/btnOK"));
    player.Wait(2);
    EXPECT_FALSE(player.Find("btnChampionship")) << "the next one waits for its day";
    event.UpdateRaceInfo();
    EXPECT_EQ(event.Player().racePro, 0) << "and begins anew";
    EXPECT_EQ(player.Errors(), "");
}

TEST(WaterSortRuns, AKeyMustBeReachedInTime) {
    OtherEvents player(18);
    ASSERT_TRUE(player.isHome) << player.Errors();
    TreasureLevelCtrl& treasure = *Events().treasureLevelCtrl;
    ASSERT_TRUE(player.Tells("TreasureTipUI")) << player.Errors();
    ASSERT_TRUE(player.TapWhenReady("TreasureTipUI/btnFindKey"));
    EXPECT_TRUE(treasure.IsInActivity());
    player.Wait(1);
    treasure.Data().curTimeCount = 2;
    ASSERT_TRUE(player.Tells("TreasureTipUI")) << "the time is up";
    ASSERT_TRUE(player.TapWhenReady("TreasureTipUI/btnLoseKey"));
    player.Wait(2);
    EXPECT_EQ(treasure.Data().endLevelIndex, 21) << "the key lies on another level";
    EXPECT_GT(treasure.CurTimeCount(), 5000);
    for (int level = 18; level < 22; ++level) ASSERT_TRUE(player.Win()) << player.Errors();
    ASSERT_TRUE(player.Tells("TreasureTipUI"));
    ASSERT_TRUE(player.TapWhenReady("btnOpenKey") && player.Sees("GiftGetUI"));
    HomeMenuUICtrl::Instance().RefreshEntries();  // others may do so at any time: the key was announced already
    ASSERT_TRUE(player.TapWhenReady("GiftGetUI/btnOpen"));
    const std::vector<int> after = RaceRunner::Owned();
    ASSERT_TRUE(player.TapWhenReady("GiftGetUI/btnGet"));
    EXPECT_FALSE(treasure.IsInActivity());
    EXPECT_GT(treasure.Data().startLevelIndex, 30);
    ASSERT_TRUE(player.BackHome());
    EXPECT_EQ(RaceRunner::Owned(), after);
    EXPECT_EQ(player.Errors(), "");
}

/// Records and clocks that are wrong stop nobody.
TEST(WaterSortRuns, DamageIsBorne) {
    RaceRunner player(40);
    ASSERT_TRUE(player.isHome) << player.Errors();
    ASSERT_TRUE(player.BackHome());
    const auto put = [](auto& event, const char* json) { ASSERT_TRUE(FromJson(json, event.Data())) << json; };
    put(*Events().raceLevelCtrl,
        R"({"startLevelIndex":39,"endLevelIndex":42,"isInActivity":true,"lastTimeSpan":99999999999999,)"
        R"("raceAiInfos":["","head_02","head_03;Ana;x;y;z","head_04;Bo;-5;0;2147483647;f"]})");
    put(*Events().giftLevelCtrl, R"({"startLevelIndex":-7,"endLevelIndex":-7})");
    put(*Events().nTreasureLevelCtrl,
        R"({"isAlreadyUnlock":true,"isInActivity":true,"curTimeCount":-5,"curInitTimeCount":2147483647,)"
        R"("haveKeyNum":-3,"curBoxStates":[7]})");
    ASSERT_TRUE(player.Restart() && player.BackHome()) << player.Errors();
    const RaceLevelCtrl& race = *Events().raceLevelCtrl;
    EXPECT_EQ(race.raceJointDatas.size(), 5u) << "others take the places of those who can't be read";
    for (const RaceJointData& one : race.raceJointDatas) EXPECT_FALSE(one.Name().empty());
    EXPECT_GE(Events().giftLevelCtrl->Data().startLevelIndex, 40);
    player.Later(-3 * Day);
    player.Wait(3);
    player.Later(400 * Day);
    player.Wait(3);
    EXPECT_LE(race.raceJointDatas.front().racePro, 4);
    EXPECT_TRUE(player.BackHome() && player.Win()) << player.Errors();
    for (const std::string& error : Split(player.Errors(), '\n'))
        EXPECT_TRUE(error.empty() || error.find("竞赛") != std::string::npos) << error;
}

}  // namespace
