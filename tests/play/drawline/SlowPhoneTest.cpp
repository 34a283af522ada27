#include "tests/play/SlowPhone.h"

#include "framework/ui/UIModule.h"
#include "games/drawline/play/props/Solution.h"
#include "games/drawline/race/RaceControl.h"
#include "games/drawline/screens/GameUI.h"
#include "games/drawline/skin/SkinControl.h"
#include "tests/play/drawline/Player.h"

#include <gtest/gtest.h>

namespace Proj_Quib {
namespace {

using GameFramework::UIModule;
using Skin::SkinControl;

class HastyPlayer : public Player {
public:
    using Player::Player;

    /// A level after which something comes: a special one, a race or its end, the question for a rating. It begins, is
    /// played, was just won, or is left behind; or an old one is played again.
    bool Begin(Random& dice) {
        if (!IsInGame() && !OpenGame()) return false;
        auto& race = Race::RaceControl::I();
        const int level = dice.Chance(0.5f) ? 5 * dice.Range(1, 6) : dice.Range(1, 30), due = dice.Range(0, 4);
        SkinControl::I().SetCurMoney(300 * dice.Range(0, 1));
        Levels().lastLevelisSpecial = Levels().curlevelisSpecial = false;
        Levels().SetLevelId(std::max(level, dice.Chance(0.2f) ? 31 : 0));
        race.Racedata() = {};
        if (due == 0) race.Racedata().todayCompleteLevelCount = 3;
        if (due == 1 || due == 2) {
            race.Offer();
            race.Start();
            race.Racedata().raceTargetLevel = Levels().MaxLevel() + 1;
            if (due == 2) race.Racedata().raceStartTime -= 100 * Race::TicksAnHour;
        }
        before = Belongings();

        UIModule::I().Close<UI::MainMenu::GameUI>();
        Levels().SelectLevel_Skip(level);
        UIModule::I().Show<UI::MainMenu::GameUI>();
        Levels().restartTime = dice.Range(0, 2);  // from two on he may skip it
        const int where = dice.Range(0, 5);
        if (where == 0) return true;
        if (!WaitToDraw() || !WaitFor("Restart")) return false;
        if (where > 1) Draw(), Wait(dice.Range(0.f, 3.f));
        if (where > 2) Levels().Win();
        if (where > 3) WaitUntil([] { return UIModule::I().GetUI("VictoryUI")->IsVisible(); }, 3);
        if (where > 4 && GoOn()) TapAt({10, 10});  // he doesn't wait for the coins
        return true;
    }

    /// Goes on from the result, begins anew, and draws.
    bool Answers() {
        if (!IsInGame() && !OpenGame()) return false;  // he has left for the menu
        if (GoOn()) return false;
        const int begun = Levels().DeadTime;
        if (!TapIfSeen("Restart") || !WaitUntil([&] { return Levels().DeadTime > begun; }, 2) || !WaitToDraw())
            return false;
        Draw();
        return !Levels().IsCanDraw;
    }

    /// The line that solves the level, as fast as a finger goes. The level may end meanwhile.
    std::string Draw() {
        const auto* solution = Scenes::FindComponent<Solution>();
        if (!solution) return "no level";
        Stroke way;
        for (const Vec2 at : solution->stroke) way.push_back(OnScreen(at));
        for (const Vec2& at : way) {
            Input::Feed({0, &at == &way.front() ? TouchPhase::Began : TouchPhase::Moved, at, {}});
            Step(2);
        }
        Input::Feed({0, TouchPhase::Ended, way.back(), {}});
        Step();
        return "a line";
    }

    std::string Lost() const {
        const auto now = Belongings();
        std::string lost;
        for (size_t i = 0; i < now.size(); ++i)
            if (now[i] < before[i])
                lost += Format("{0} {1} ", before[i] - now[i], std::array{"coins", "levels", "stars"}[i]);
        return lost;
    }

private:
    /// From a result, or the question for a rating.
    bool GoOn() {
        return std::ranges::any_of(
            std::initializer_list<const char*>{"btn_Continue", "btn_specialContinue", "btn_RepeatContinue",
                                               "NewBtnNext", "NewBtnFasle"},
            [this](const char* button) { return TapIfSeen(button); });
    }
    static bool IsInGame() { return bool(Level::LevelProgress::current); }
    /// Coins, for which skins stand, too; levels; stars.
    static std::array<int, 3> Belongings() {
        const auto& ids = ConfigMgr::Instance().dicSkin.Keys();
        const auto skins =
            std::count_if(ids.begin(), ids.end(), [](int id) { return SkinControl::I().GetAreUnlocked(id); });
        int stars = 0;
        for (const XingData& each : Levels().LevelXingCount()) stars += each.xingNumber;
        return {SkinControl::I().CurMoney() + SkinControl::Price * static_cast<int>(skins), Levels().MaxLevel(), stars};
    }
    std::array<int, 3> before{};
};

TEST(DrawLineSlowPhone, PatienceLeadsOn) {
    HastyPlayer player({360, 640});
    SlowPhone{.player = player,
              .begin = [&](Random& dice) { return player.Begin(dice); },
              .answers = [&] { return player.Answers(); },
              .belong = {"GameUI", "VictoryUI"},
              .lost = [&] { return player.Lost(); },
              .leadOn = {"btnNoPlay", "btnOK", "btnGet", "Exit"},
              .move = [&](Random&) { return player.Draw(); },
              .times = 10}
        .Run();
}

}  // namespace
}  // namespace Proj_Quib
