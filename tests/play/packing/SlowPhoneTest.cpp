#include "tests/play/SlowPhone.h"

#include "engine/base/Json.h"
#include "engine/tween/Tween.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/DataManagerPool.h"
#include "framework/ui/UIModule.h"
#include "games/packing/data/ProcessControl.h"
#include "games/packing/items/ItemManager.h"
#include "tests/play/LateVideo.h"
#include "tests/play/packing/Player.h"

#include <gtest/gtest.h>

namespace Proj_Sarn {
namespace {

using GameFramework::EUINode;
using GameFramework::UIModule;

/// With challenges against the clock, on drawers and groups, with locks, and those before which something is new.
constexpr int levels[] = {1, 2, 3, 4, 8, 12, 15, 22, 25, 42, 45};

class HastyPacker : public Player {
public:
    using Player::Player;

    bool Begin(Random& dice) {
        // A video that opens a lock is for the level in which it was asked for.
        if (!WaitUntil([] { return !ZephSDK::AdsManager::Instance().AwaitsVideo(); })) return false;
        if (!MoveControl::Instance() && !OpenGame()) return false;
        GameFramework::DataManagerPool::GetModel<LevelDataManager>()->GMSkipLevel(
            levels[dice.Range(0, int(std::size(levels)) - 1)]);
        ProcessControl::chapingcelue = dice.Range(0, 3);  // the belt may hide, stars may pay
        Levels().SetLevel();
        Levels().StartNextLevel();
        if (!WaitForBoard()) return false;
        if (dice.Chance(0.1f)) return true;  // the door is still shut
        if (!OpenDoor()) return false;
        enum { Packing, Star, LastSeconds, Won, Result, Shop };
        const int due = dice.Range(Packing, Shop);
        if (due < Won) TapTheBoard(dice);  // a drawer opens, or a challenge begins
        if (due == Star) PackUpTo(dice.Chance(0.5f) ? Stars().one : Stars().two);
        if (due == LastSeconds && WaitUntil(&AtRest, 5)) Levels().AddTimeForLimitChallenge(dice.Range(1, 3));
        if (due >= Won) PackUpTo(Stars().all);
        if (due == Shop && !TapWhenReady("btnCommonGold")) return false;
        Wait(dice.Range(0.f, due == Result ? 7.f : 3.f));
        return true;
    }
    bool OpenGame() {
        if (!Player::OpenGame()) return false;
        WatchVideos();
        return true;
    }
    /// The menu must open the game, and there a drawer must open.
    bool Answers() {
        if (!MoveControl::Instance() && !OpenGame()) return false;
        TapIfSeen("NewBtnNext");  // the question for a rating is no window
        if (!AtRest() || !WaitForBoard() || !OpenDoor()) return false;
        for (const auto& drawer : drawers) {
            if (Open()) return true;
            if (!drawer->isUnlockChain || !drawer->isLimitChallenge) continue;
            TapAt(FrontOf(*drawer));
            Wait(0.2f);
        }
        return Open();
    }
    /// A drawer or a group: a challenge may begin, or a video open a lock.
    std::string TapTheBoard(Random& dice) {
        std::vector<Vec2> places;
        if (!AtRest()) return "";
        for (const auto& drawer : drawers) places.push_back(FrontOf(*drawer));
        for (const auto& group : groups) places.push_back(OnScreen(group->Owner()->ToWorld({3, 0.5f, 0})));
        const size_t place = size_t(dice.Range(0, int(places.size()) - 1));
        TapAt(places[place]);
        return place < drawers.size() ? "a drawer" : "a group";
    }
    std::string unpaid;

private:
    static void PackUpTo(float things) {
        while (float(Levels().InGridBlockCount) < things) Levels().AddScore();
    }
    static Vec2 FrontOf(const GridEntity& drawer) {
        return OnScreen(drawer.Owner()->ToWorld({float(drawer.cells.SizeX) / 2, 0.3f, 0}));
    }
    std::string Owned() const {
        const auto locked = [](const auto& all) {
            return std::ranges::count_if(all, [](const auto& each) { return !each->isUnlockChain; });
        };
        return Format("{0} gold, {1} drawers and {2} groups locked, {3}", Item::ItemManager::GetGoldCount(),
                      locked(drawers), locked(groups), ToJson(Levels().GetLevelData()));
    }
    /// Whoever has watched one has something else then.
    void WatchVideos() {
        using GameFramework::GlobalEventType;
        const auto on = [](const char* event, auto action) {
            GameFramework::MsgDispatcher::AddEventListener(event, {MoveControl::Instance(), action});
        };
        on(GlobalEventType::ShowAdsVideo, [this] { isForTime = Levels().isReviving; });
        on(GlobalEventType::AdsPlayCallBack, [this](const Args& args) {
            const bool gaveUp = isForTime && !Levels().isReviving;  // he finds nothing locked
            if (args[0].As<bool>() && !gaveUp) CompareLater(Owned());
        });
    }
    /// Where the level begins anew, a lock breaks once it is seen.
    void CompareLater(const std::string& had) {
        const auto compare = [this, had, isSeen = Board().locksSeen && !Levels().DisableOperateUI()] {
            if (!MoveControl::Instance() || Owned() != had) return;
            if (!isSeen) return CompareLater(had);
            unpaid = "what a video pays: there is " + had;
        };
        Tween::Call(compare, 0.05f).SetUnscaled();
    }

    bool isForTime = false;
};

TEST(PackingSlowPhone, PatienceLeadsOn) {
    HastyPacker player({360, 640});
    SlowPhone{.player = player,
              .begin = [&](Random& dice) { return player.Begin(dice); },
              .answers = [&] { return player.Answers(); },
              .belong = {"MainUI", "MaskRayUI"},
              .lost = [&] { return std::exchange(player.unpaid, ""); },
              .leadOn = {"btnCommonGold", "btnNext", "btnGetCoin", "imgMask", "btnGoOn", "btnLose", "NewBtnNext"},
              .goesOn = [] { return Player::AtRest(); },
              .move = [&](Random& dice) { return player.TapTheBoard(dice); },
              .times = 10}
        .Run(4);
}

/// What the second tap had opened lay over the first window, or below it.
TEST(PackingSlowPhone, OfTwoQuickTapsTheFirstCounts) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    player.Levels().GMSkipLevel(25);
    ASSERT_TRUE(player.GoOn() && player.OpenDoor());
    const Vec2 settings = *player.PointOf(*player.Find("btnSetting")),
               restart = *player.PointOf(*player.Find("btnReStart")),
               challenge = Player::OnScreen(player.drawers[0]->Owner()->ToWorld({2, 0.3f, 0}));
    for (const auto& [first, second, window] : {std::tuple(settings, restart, "SettingUI"),
                                                {settings, challenge, "SettingUI"},
                                                {restart, settings, "RestartUI"},
                                                {challenge, settings, "TimeChallengeUI"}}) {
        for (const Vec2 at : {first, second}) {  // before a window can have loaded
            Input::Feed({0, TouchPhase::Began, at, {}});
            player.Step();
            Input::Feed({0, TouchPhase::Ended, at, {}});
            player.Step();
        }
        player.Wait(1);
        std::string open;
        for (const auto& [name, each] : UIModule::I().UIList())
            if (each && each->UINode == EUINode::UIWindow && name != "MainUI") open += name;
        EXPECT_EQ(open, window);
        UIModule::I().CloseForName(window);
        player.Wait(0.5f);
    }
    EXPECT_EQ(player.Errors(), "");
}

/// The video that finishes a level ends while that begins anew: the level is won as soon as it stands. It has earned no
/// coins, so no other video offers to multiply them.
TEST(PackingSlowPhone, ALevelIsSkippedThoughItBeginsAnew) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame() && player.Pack(1)) << player.trouble;
    player.NextVideo("silent");
    ASSERT_TRUE(player.TapWhenReady("btnNextLevelByAD") && player.TapWhenReady("btnReStart") &&
                player.TapWhenReady("btnRestart"));
    ASSERT_TRUE(player.WaitUntil([] { return Player::Levels().isLoading; }, 5));
    EndVideo();
    ASSERT_TRUE(player.TapWhenReady("btnResetContinue") && player.WaitFor("btnCommonGold"));
    player.Wait(1);
    EXPECT_FALSE(player.Find("btnGetGoldByAD"));
    EXPECT_EQ(player.Levels().GetCurrentLevel(), 2);
}

/// The level begins anew while the video for a locked drawer is on its way: it opens on the new board.
TEST(PackingSlowPhone, ADrawerIsUnlockedThoughItsLevelBeginsAnew) {
    using Wait = bool (*)(Player&);
    constexpr Wait atOnce = [](Player&) { return true; };
    constexpr Wait loads = [](Player& player) {
        return player.WaitUntil([] { return Player::Levels().isLoading; }, 5);
    };
    constexpr Wait stands = [](Player& player) { return player.Wait(1), player.Clear() && player.WaitForBoard(); };
    constexpr Wait isOpen = [](Player& player) {
        return stands(player) && player.OpenDoor() && (player.Wait(1), true);
    };
    constexpr Wait isAnother = [](Player& player) {
        if (!stands(player)) return false;
        player.Levels().GMSkipLevel(52);  // the same drawer is locked there
        return player.GoOn();
    };
    for (const auto& [when, until, locked] : {std::tuple("before the board goes", atOnce, 0),
                                              {"while the level loads", loads, 0},
                                              {"behind the new door", stands, 0},
                                              {"before the new lock", isOpen, 0},
                                              {"in another level", isAnother, 1}}) {
        SCOPED_TRACE(when);
        Player player({360, 640});
        ASSERT_TRUE(player.OpenGame());
        player.Levels().GMSkipLevel(22);
        ASSERT_TRUE(player.GoOn() && player.OpenDoor());
        player.Wait(1);
        const auto isLocked = [](const auto& drawer) { return !drawer->isUnlockChain; };
        const auto chained = std::ranges::find_if(player.drawers, isLocked);
        ASSERT_NE(chained, player.drawers.end());
        player.NextVideo("silent");
        player.TapAt(player.OnScreen((*chained)->Owner()->ToWorld({1, 0.3f, 0})));
        player.Wait(1.5f);
        ASSERT_TRUE(player.TapWhenReady("btnReStart") && player.TapWhenReady("btnRestart") && until(player));
        EndVideo();
        ASSERT_TRUE(stands(player) && player.OpenDoor()) << player.trouble;
        player.Wait(1);
        EXPECT_EQ(std::ranges::count_if(player.drawers, isLocked), locked);
        EXPECT_EQ(player.Errors(), "");
    }
}

/// More time was asked for, but the video took too long to come: who gives up then and watches it finds nothing locked.
TEST(PackingSlowPhone, WhoWaitsForAVideoGivesUpNothing) {
    for (const int level : {8, 45}) {
        Player player({360, 640});
        ASSERT_TRUE(player.OpenGame());
        player.Levels().GMSkipLevel(level);
        ASSERT_TRUE(player.GoOn() && player.OpenDoor() && (level == 8 ? player.Choose(0) : player.OpenDrawer(1)));
        ASSERT_TRUE(player.WaitFor("btnGetTimeByAD", 60));
        player.Wait(1);
        player.NextVideo("silent");
        ASSERT_TRUE(player.TapWhenReady("btnGetTimeByAD") && player.TapWhenReady("btnLose"));
        player.Wait(1);
        EndVideo();
        EXPECT_TRUE(player.groups[0]->isUnlockChain && player.drawers[1]->isUnlockChain);
        ASSERT_TRUE(player.Pack()) << player.trouble;
        EXPECT_EQ(player.Errors(), "");
    }
}

/// The look was bought for gold while the video that brings all of them was still to come.
TEST(PackingSlowPhone, ALookThatIsPaidTwiceIsWornTwiceAsLong) {
    Player player({360, 640});
    ASSERT_TRUE(player.OpenGame());
    Item::ItemManager::AddGoldCount(200);
    UIModule::I().Open("Proj_Sarn.UI.MainMenu", "ShopUI");
    player.Wait(1);
    player.NextVideo("silent");
    ASSERT_TRUE(player.TapWhenReady("btnGetItemAD") && player.TapWhenReady("btnLBuy"));
    const auto& skins = player.Levels().GetLevelData().skins;
    ASSERT_EQ(skins.Count(), 1u);
    const int once = skins.begin()->second.itemCount;
    EndVideo();
    EXPECT_EQ(skins.begin()->second.itemCount, 2 * once);
}

}  // namespace
}  // namespace Proj_Sarn
