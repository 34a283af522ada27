#include "common/statistics/GameStatistics.h"
#include "tests/play/parking/CityVisitor.h"
#include "tests/play/SlowPhone.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

/// Of levels in which something comes up or is new: presents, bosses, races, the wheel, keys, the city, the journey.
constexpr int levels[] = {2, 8, 9, 10, 11, 15, 17, 20, 22, 24, 25, 30, 41, 44, 45, 50, 61, 75};

class HastyPlayer : public CityVisitor {
public:
    using CityVisitor::CityVisitor;

    bool Begin(Random& dice) {
        if (!TapWhenReady("Parking") || !WaitUntil([this] { return CanPlay(); })) return false;
        const int level = levels[dice.Range(0, int(std::size(levels)) - 1)];
        GameFramework::MsgDispatcher::SendMessage(Msg::Selectlevel, {level});
        Levels().userDataManager->AddGold(dice.Range(0, 1) * 5000);
        Wait(0.5f);
        if (!WaitUntil([this] { return CanPlay(); })) return false;
        if (level >= 8 && dice.Range(0, 3) == 0) {
            WaitToPlay();
            if (!TapWhenReady("btn_city") || !WaitUntil([] { return IsInCity(); })) return false;
        }
        Step(dice.Range(0, 60));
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
    SlowPhone{player,
              [&](Random& dice) { return player.Begin(dice); },
              [&] { return player.Answers(); },
              {"GameShowSpriteUI", "SceneSwitchUI", "MessageBoxUI", "FlyGoldUI", "MaskViewUI", "ActivityUI",
               "tavik_GamePlayNewUI", "ChangeGameUI", "ProcessBarUI", "CollectKeyUI", "MainUI", "GuideUI"},
              [] { return HastyPlayer::Lost(); }}
        .Run();
}

}  // namespace
}  // namespace Proj_Tavik
