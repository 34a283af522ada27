#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/UserDataPrefs.h"
#include "framework/ui/UIModule.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/luckybag/TimerControl.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/toolkit/ItemControl.h"
#include "tests/play/colourparking/Player.h"
#include "tests/play/SlowPhone.h"

#include <gtest/gtest.h>

namespace Proj_Pelk {
namespace {

/// Something is due as they begin, or once they are won: a found thing, a skin, the rating, news on the board.
constexpr int levels[] = {1, 3, 4, 5, 9, 12, 15, 16, 25, 26, 35, 36};

class HastyPlayer : public Player {
public:
    using Player::Player;

    /// A board comes, or one that he has begun to play is won or lost.
    bool Begin(Random& dice) {
        if (!GameManager::Instance() && (!TapWhenReady("ColourParking") || !WaitToPlay())) return false;
        ItemControl::I().AddItem(1000, dice.Range(0, 1) * 300);
        TimerControl::todayOnlineTime = dice.Range(0, 1) * 301.f;  // the lucky bag is ready, or not
        reached = levels[dice.Range(0, int(std::size(levels)) - 1)];
        GameFramework::MsgDispatcher::SendMessage(Msg::Selectlevel, {reached});
        const int course = dice.Range(0, 4);
        if (course < 2) return true;
        Wait(1);
        if (!WaitToPlay()) return false;
        TapUnwanted();
        const bool won = course == 2;
        reached += won;
        if (course < 4) Game().GameEnd(won);
        Step(dice.Range(0, 200));  // its result comes, and what is told after that
        return true;
    }

    /// The menu must open the game, and there a car must drive off.
    bool Answers() {
        if (!GameManager::Instance() && (!TapWhenReady("ColourParking") || !WaitToPlay())) return false;
        const auto drives = [this] {
            for (const char* later : {"NewBtnNext", "NewBtnFasle"}) TapIfSeen(later);  // he is asked for stars
            Wait(0.3f);
            const Ref<PlayerControl> car = TapSomeCar();
            return car && car->where != PlayerControl::Where::Standing && car->where != PlayerControl::Where::Riding;
        };
        return WaitUntil(drives, 3);
    }

    /// Behind a window for which the board waits. The settings, the shop and the album are looked at while cars drive.
    static bool GoesOn() {
        constexpr const char* waitsFor[] = {"SkinMallUI", "NewUnlockUI", "NewCollectionUnlockUI",
                                            "VictoryUI",  "ReliveUI",    "FailUI"};
        return GameManager::Instance() && !Game().IsPause() &&
               std::ranges::any_of(waitsFor, [](auto window) { return GameFramework::UIModule::I().GetUI(window); });
    }

    /// Null where there is none: he just leaves, or goes on.
    PlayerControl* TapSomeCar() {
        if (!GameManager::Instance() || Game().Cars().empty()) return nullptr;
        const Ref<PlayerControl> car = Game().Cars()[tries++ % Game().Cars().size()];
        TapAt(OnScreen(*car));
        return car.Get();
    }

    std::string Lost() const {
        if (Level() < reached) return "the level that he had won";
        return GameFramework::UserDataPrefs::GetInt(LevelControl::WaitingCoins, 0) > 0 ? "the coins of a win" : "";
    }

private:
    int reached = 0;
    size_t tries = 0;
};

TEST(ColourParkingSlowPhone, PatienceLeadsOn) {
    HastyPlayer player({360, 640});
    SlowPhone{.player = player,
              .begin = [&](Random& dice) { return player.Begin(dice); },
              .answers = [&] { return player.Answers(); },
              .belong = {"GameUI", "GuideUI", "SceneSwitchUI", "TipUI"},
              .lost = [&] { return player.Lost(); },
              .leadOn = {"btnNext", "Btn_Use", "btnRestart"},
              .goesOn = &HastyPlayer::GoesOn,
              .move = [&](Random&) { return player.TapSomeCar() ? "a car" : ""; },
              .times = 5}
        .Run();
}

}  // namespace
}  // namespace Proj_Pelk
