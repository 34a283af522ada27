#pragma once
#include "common/game/GameClock.h"
#include "common/statistics/GameStatistics.h"
#include "framework/core/games/ControlBase.h"
#include "games/parking/flow/LevelEvents.h"

namespace Proj_Tavik {

struct PopUIRegisterEvent;

/// The days on which the player comes.
class GameTaskC : public GameFramework::ControlBase<GameTaskC>, public LevelEvents {
public:
    GameFramework::DateTime GetDateTime() const { return CommonGameModule::GameClock::GetCurDataTime(); }
    static bool IsGreaterDay(GameFramework::DateTime a, GameFramework::DateTime b) { return a.Date() > b.Date(); }
    /// Whether a later day than the saved one has come. One that lies further ahead than any journey explains is a
    /// wrong clock's: it is brought back to today, so that the next day counts again, and today not twice.
    static bool IsNewDay(std::string& last);
    /// A day counts once.
    void OnRoadLevelStands() override;
    static std::vector<PopUIRegisterEvent> PopUps();
    /// Whether the sign-in screen has a reason to come.
    bool CheckSignIn() const;

    // Moments in saved records: always in one form; what can't be read is none.
    static std::string DateText(GameFramework::DateTime time) { return time.Text("yyyy-MM-dd HH:mm:ss"); }
    static std::optional<GameFramework::DateTime> ReadDate(std::string_view text);
};

/// What the shared clock tells, while the game's time runs.
inline const std::string& EachSecond() {
    return CommonGameModule::GameStatisticsExpansion::MessageKey(CommonGameModule::StatisticId::Now);
}

}  // namespace Proj_Tavik
