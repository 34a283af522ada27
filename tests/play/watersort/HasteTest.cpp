// What quick and careless fingers do around the boards.
#include <random>

#include "engine/canvas/Button.h"
#include "engine/scene/Scenes.h"
#include "framework/resources/AssetBundleManager.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/achievements/AchievementCtl.h"
#include "games/watersort/calendar/DairlyLevelControl.h"
#include "games/watersort/calendar/TrophyChall_insertUICtrl.h"
#include "games/watersort/chapters/OnlineLevelPuzzleUICtrl.h"
#include "games/watersort/diamonds/DiamondPuzzleUIControl.h"
#include "games/watersort/gifts/OnlineRewardControl.h"
#include "games/watersort/gifts/SpecialGiftUIControl.h"
#include "games/watersort/guides/ForceGuideCtrl.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/LevelScreen.h"
#include "games/watersort/runs/ActivityLevelFactory.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/skins/HeadSkinUIControl.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "tests/play/watersort/Regular.h"

using namespace DrombPuzzle;

namespace {

/// Once or twice whatever can be tapped; answers its name.
std::string TapAnything(PlayDriver& player, std::minstd_rand& dice) {
    std::vector<std::pair<std::string, Vec2>> seen;
    for (const Button* button : Scenes::FindComponents<Button>())
        if (const auto point = player.PointOf(*button->Owner())) seen.emplace_back(button->Owner()->Name(), *point);
    for (const char* text : {"GiftCardItem", "texNoAdd", "texNoAgin", "FirstPassLevelUI/imgMask"})
        if (const SceneObject* object = player.Find(text))
            if (const auto point = player.PointOf(*object)) seen.emplace_back(text, *point);
    if (seen.empty()) return "";
    const auto& [name, point] = seen[dice() % seen.size()];
    for (int times = dice() % 3 == 0 ? 2 : 1; times > 0; --times) player.TapAt(point);
    return name;
}

/// Who taps whatever can be tapped, at times twice, closes things at once, leaves the game and is interrupted, loses
/// nothing and can play afterwards.
TEST(WaterSortHaste, WildFingers) {
    Regular player(60, {360, 640});
    ASSERT_TRUE(player.isHome && player.BackHome() && player.StartLevel()) << player.Errors();
    NormalLevelControl::I().ExitModel(true, false);
    Player::Levels().AddCoin(3000);
    std::minstd_rand dice(11);
    const auto random = [&](size_t below) { return size_t(dice()) % below; };
    const auto isOpen = [] {
        return LevelControl::TryGet() && GameFramework::GameFrameEntry::HaveModule<GameFramework::UIModule>() &&
               GameFramework::UIModule::I().UIList().Count() > 0;
    };
    const auto props = [] {
        int sum = 0;
        for (ItemType type : {ItemType::Revoca, ItemType::TipItem, ItemType::AddCup, ItemType::RearrItem})
            sum += MainFunUICtrl::Instance().GetMainFunPropControl(type)->curHaveNum();
        return sum;
    };
    const char* const videos[] = {"watched", "watched", "closed", "failed"};
    std::string taps;
    for (int round = 0; round < 4; ++round) {
        taps.clear();
        for (int i = 0; i < 80; ++i) {
            player.NextVideo(videos[random(4)], 0.2f);
            taps += " " + TapAnything(player, dice);
            player.Wait(0.05f * float(random(20)));
            const auto isInGame = [&] {  // or back from all games
                player.TapIfSeen("WaterSort");
                return isOpen();
            };
            ASSERT_TRUE(player.WaitUntil(isInGame, 60)) << taps << '\n' << player.Errors();
            if (random(12) == 0 && GameFramework::UIModule::I().UIList().Count() == 1 && LevelScreen::Shown() &&
                Player::AtRest())
                Player::Levels().QucickPassGM();
        }
        int coins = 0, owned = 0;
        player.onFrame = [&] {  // the last frame before the kill may bring something
            if (isOpen()) coins = Player::Levels().CurCoinNum(), owned = props();
        };
        ASSERT_TRUE(player.KillAndRestart(60));
        player.onFrame = nullptr;
        ASSERT_TRUE(player.TapWhenReady("WaterSort") && player.WaitFor("HomeMenuUI", 40)) << taps;
        EXPECT_EQ(Player::Levels().CurCoinNum(), coins) << taps;
        EXPECT_GE(props(), owned) << "one that was just used comes back with its board:" << taps;
        ASSERT_TRUE(player.BackHome() && player.StartLevel()) << taps << player.Shot("watersort-stuck");
    }
    EXPECT_EQ(player.Errors(), "");
}

/// Time goes on behind what explains the quick pass: the last pour may end there. The home screen had stood still then.
TEST(WaterSortHaste, ALevelIsWonBehindAnExplanation) {
    Regular player(35, {360, 640});
    ASSERT_TRUE(player.isHome && player.BackHome() && player.StartLevel()) << player.Errors();
    player.Wait(1);
    ASSERT_TRUE(player.TapWhenReady("MainFunUI/btnSetting"));
    ASSERT_TRUE(player.TapWhenReady("btnQuickPassLvIntro"));
    ASSERT_TRUE(player.WaitUntil([] { return Clock::I().timeScale == 1; }, 5));
    Player::Levels().QucickPassGM();
    ASSERT_TRUE(player.TapWhenReady("GameSettleUI/btnNext") && player.BackHome());
    EXPECT_EQ(Clock::I().timeScale, 1);
}

/// The settings and the question whether to begin anew had lain over one another, and the first to close had woken the
/// level below the second.
TEST(WaterSortHaste, OfTwoQuickTapsTheFirstCounts) {
    Regular player(35, {360, 640});
    ASSERT_TRUE(player.isHome && player.BackHome() && player.StartLevel()) << player.Errors();
    AdControl::I().aDOnlineConfigData.isOpenRestartInsertAD = ProcessControl::I().curProcessData.isOpenRestartPop =
        true;
    const char* const buttons[][3] = {{"btnSetting", "SettingUI", "btnContinue"},
                                      {"btnRestart", "GameRestartUI", "btnBack"}};
    for (const int first : {0, 1}) {
        const auto& [button, window, back] = buttons[first];
        const auto& [otherButton, other, otherBack] = buttons[1 - first];
        auto* loads = GameFramework::AssetBundleManager::TryGet();
        loads->SetEnabled(false);  // on a slow phone
        ASSERT_TRUE(player.TapWhenReady(button) && player.TapIfSeen(otherButton));
        loads->SetEnabled(true);
        ASSERT_TRUE(player.WaitFor(window));
        player.Wait(1);
        EXPECT_FALSE(GameFramework::UIModule::I().GetUI(other));
        ASSERT_TRUE(player.TapWhenReady(Format("{0}/{1}", window, back)));
        ASSERT_TRUE(player.WaitUntil([&] { return !GameFramework::UIModule::I().GetUI(window); }));
        EXPECT_FALSE(GameFramework::GameFrameEntry::IsPauseGame());
        player.Wait(0.1f);
    }
    EXPECT_EQ(player.Errors(), "");
}

/// Left for the menu in whatever window is open or opens just then, the game comes up again, and leaves nothing behind.
TEST(WaterSortHaste, LeftFromAnyWindow) {
    using GameFramework::GameFrameEntry;
    Regular player(78, {360, 640});
    ASSERT_TRUE(player.isHome) << player.Errors();
    player.frameSeconds = 1 / 30.f;
    const char* seed = std::getenv("SEED");  // another one taps elsewhere
    std::minstd_rand dice(seed ? static_cast<unsigned>(std::atoi(seed)) : 1);
    for (int round = 0; round < 20; ++round) {
        std::string taps;
        for (auto left = 4 + dice() % 14; left > 0 && GameFrameEntry::HaveModule<GameFramework::UIModule>(); --left) {
            player.Step(static_cast<int>(dice() % 25));
            taps += " " + TapAnything(player, dice);
        }
        if (Scenes::ActiveName() == "MineGameMain") GameFrameEntry::BackToGameGameMenu();
        ASSERT_TRUE(player.TapWhenReady("WaterSort", 60) && player.BackHome())
            << taps << player.Shot("watersort-stuck");
    }
    EXPECT_EQ(player.Errors(), "");
}

/// What a window is told of comes at times while it still loads.
TEST(WaterSortHaste, TimePassesWhileAWindowLoads) {
    Regular player(60, {360, 640});
    ASSERT_TRUE(player.isHome && player.BackHome()) << player.Errors();
    const auto offerEnds = [] {
        SpecialGiftUIData& offer = GameFramework::DataManagerPool::GetModel<SpecialGiftUIManager>()->data;
        offer.isStart = true, offer.curTimeCount = 0;
        SpecialGiftUIControl::I().OnInit();
    };
    const auto eventRuns = [] { OnlineLevelPuzzleUICtrl::Instance().RefreshTimeShow(); };
    const std::pair<const char*, std::function<void()>> table[] = {
        {"SpecialGiftUI", offerEnds},
        {"RaceProShowUI", [] { Events().raceLevelCtrl->UpdateRaceRank(); }},
        {"ChampionshipProShowUI", [] { Events().chanpionshipTCtrl->UpdateRaceRank(); }},
        {"OnlineRewardUI", [] { OnlineRewardControl::I().RefreshOnlineRewarsShow(); }},
        {"DairlyChallLevelUI", [] { DairlyLevelControl::I().RefreshDairlyTimeDown(); }},
        {"OnlineLevelUI", eventRuns},
        {"OnlineLevelPuzzleUI", eventRuns},
        {"NewSkinUI", [] { NewSkinUIControl::I().StartVideoCooldown(); }},
        {"HeadSkinUI", [] { HeadSkinUIControl::I().StartVideoCooldown(); }},
        {"TrophyChallUI", [] { TrophyChall_insertUICtrl::Instance().ShowPreMonth(); }},
        {"AchievementUI", [] { AchievementCtl::Instance().ShowRewardPage(RewardPageName::TrophyRewardPage); }},
        {"DiamondPuzzleUI", [] { DiamondPuzzleUIControl::I().ShowNextChapter(); }},
        {"ForceGuideUI", [] { ForceGuideCtrl::SetGuideTexShow("here", 0, 0); }},
        {"HomeMenuUI", [] { Home::I().ShowAnnounced(); }},
        {"HomeMenu_StickModelUI", [] { Home::OfSticks().ShowAnnounced(); }},
    };
    for (const auto& [name, happens] : table) {
        GameFramework::UIModule::I().CloseForName(name);
        player.Wait(0.5f);
        const Ref<GameFramework::BaseUI> window = OpenWindow(name);
        ASSERT_TRUE(window && !window->isInstance) << name;
        EXPECT_NO_THROW(happens()) << name;
        EXPECT_TRUE(player.WaitUntil([&] { return !window || window->isInstance; })) << name;
        player.Wait(0.5f);
        EXPECT_FALSE(player.Find("SpecialGiftUI/textCountDown")) << "it is over";
        GameFramework::UIModule::I().CloseForName(name);
    }
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
