#include "common/statistics/GameStatistics.h"
#include "framework/data/DataManagerPool.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/race/RaceManager.h"
#include "tests/play/parking/CityVisitor.h"
#include "tests/play/SlowPhone.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

/// In which something comes up or is new: presents, bosses, races, keys, the city, the journey, the wheel.
constexpr int levels[] = {2, 8, 9, 10, 11, 15, 17, 20, 22, 25, 30, 41, 44, 45, 50, 61, 75, 98, 100};

class HastyPlayer : public CityVisitor {
public:
    using CityVisitor::CityVisitor;

    /// A level begins, or was just won; or he goes to the city, or follows its guide there.
    bool Begin(Random& dice) {
        if (!GameManager::Instance() && (!TapWhenReady("Parking") || !WaitUntil([this] { return CanPlay(); })))
            return false;
        Levels().userDataManager->AddGold(dice.Range(0, 1) * 500);
        for (int lost = dice.Range(0, 3); lost > 0; --lost) Levels().AddReviveCount();  // from two on he may skip it
        const int level = levels[dice.Range(0, int(std::size(levels)) - 1)], where = dice.Range(0, 4);
        if (dice.Chance(0.5f)) User().userData.SignDataStr.clear();
        if (dice.Chance(0.5f)) GameFramework::DataManagerPool::GetModel<RaceManager>()->data.todayPassLevel = 1;
        UIModuleHelp::Close("tavik_GamePlayNewUI");  // its entries come in again
        GameFramework::MsgDispatcher::SendMessage(Msg::ChangeGameMode, {Tavik_MineGameModel::LevelModel});
        GameFramework::MsgDispatcher::SendMessage(Msg::Selectlevel, {level});
        if (where > 2) return true;
        Wait(1);
        if (!WaitToPlay()) return false;
        if (where == 0) {
            while (Game().TotalCars() > 0) Game().UnRegisterCar(*Game().Cars().front());
        } else if (where == 1 && TapIfSeen("btn_city")) {
            for (int steps = dice.Range(0, 8); steps > 0; --steps) Step(dice.Range(1, 30)), FollowGuide();
        }
        return true;
    }
    /// The menu must open the game, the city's way home must lead to the street, and there a car must move.
    bool Answers() {
        if (!GameManager::Instance() && !OpenGame()) return false;
        if (IsInCity() && !LeaveCity()) return false;
        const auto aCarMoves = [&] {
            if (DragNext(false); !GameManager::Instance()) return false;  // he just leaves for the menu
            return std::ranges::any_of(Game().Cars(), [](const auto& car) { return car && car->InMotion(); });
        };
        return WaitUntil(aCarMoves, 3);
    }
    static std::string Lost() {
        using Statistics = CommonGameModule::GameStatisticsExpansion;
        using CommonGameModule::StatisticId;
        constexpr int gold = 1001;
        const auto earned = Statistics::EventCount(StatisticId::ItemsGained, gold) -
                            Statistics::EventCount(StatisticId::ItemsSpent, gold);
        return earned == Gold() ? "" : Format("{0} gold of {1}", earned - Gold(), earned);
    }
};

TEST(ParkingSlowPhone, PatienceLeadsOn) {
    HastyPlayer player({360, 640});
    SlowPhone{.player = player,
              .begin = [&](Random& dice) { return player.Begin(dice); },
              .answers = [&] { return player.Answers(); },
              .belong = {"GameShowSpriteUI", "SceneSwitchUI", "MessageBoxUI", "FlyGoldUI", "MaskViewUI", "ActivityUI",
                         "tavik_GamePlayNewUI", "ChangeGameUI", "ProcessBarUI", "CollectKeyUI", "TipTextUI",
                         "CollisionLimitUI", "BossLevelUI", "GameChallengePlayUI", "MainUI", "GuideUI"},
              .lost = [] { return HastyPlayer::Lost(); },
              .goesOn = [&] { return player.CanPlay() && !player.Sees("TravelLevelUI"); },  // its map stays open
              .move = [&](Random&) { return player.DragNext(false) ? "a car" : ""; },
              .times = 10}
        .Run(4);
}

}  // namespace
}  // namespace Proj_Tavik
