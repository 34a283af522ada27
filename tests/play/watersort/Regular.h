#pragma once
#include "common/game/GameClock.h"
#include "framework/core/time/DateTime.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/data/lang/LangModule.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/gifts/EvDayRewardCtrl.h"
#include "games/watersort/gifts/WheelEvDayRewardControl.h"
#include "games/watersort/path/NormalLevelControl.h"
#include "tests/play/watersort/Player.h"

namespace DrombPuzzle {

/// The daily gifts are on the wheel.
inline void UseWheel() {
    EvDayRewardCtrl::I().OnDispose();
    WheelEvDayRewardControl::Drop();  // the games before had it outside their features
    ProcessControl::I().curDyProcessConfig.evdayRewardModel = static_cast<int>(EvdayRewardModel::EvDayWheelReward);
    WheelEvDayRewardControl::I().OnInit();
}

/// On the day and at the hour that the game reads, whatever the time zone.
inline void SetTime(Player& player, const GameFramework::DateTime& to) {
    player.SetClock(to.Ms());
    player.SetClock(to.Ms() -
                    (CommonGameModule::GameClock::GetCurTimeSpan() - GameFramework::TimeHelper::ToTimestampLong(to)));
}

/// Who has played for a while.
struct Regular : Player {
    explicit Regular(int level, Vec2 screen = {720, 1280}, bool chinese = false) : Player(screen) {
        SetClock(GameFramework::DateTime::Of(2027, 1, 20, 12).Ms());
        if (chinese) {
            WaitFor("btn_setting");
            GameFramework::LangModule::LangTypeStatic = GameFramework::ELangType::ZH_CN;
        }
        isHome = OpenGame();
        if (chinese) GameFramework::LangModule::I().SetLangType(GameFramework::ELangType::ZH_CN);
        isHome = isHome && GoTo(level);
    }
    /// Hasn't opened the game yet.
    explicit Regular(Vec2 screen) : Player(screen) { SetClock(GameFramework::DateTime::Of(2027, 1, 20, 12).Ms()); }
    ~Regular() { GameFramework::LangModule::ResetStatics(); }

    /// Home again, with that level reached just now; it stands once that part is seen.
    bool GoTo(int level, const char* stands = "objCup") {
        if (!StartLevel()) return false;
        Levels().SetCurLevelIndex(level);
        LevelEvents::TellAll(&LevelEvents::OnNewLevel);
        Levels().SetCurMaxLevelIndex(level);
        Levels().SetIsFirstUnlockQucikPass(false);  // knows it, and where it is switched
        Levels().SetIsComQucikPassGuide(true);
        NormalLevelControl::I().ExitModel(true, false);
        return WaitFor(stands, 120);
    }
    /// Reads what the home screen announces and follows where it points, one after the other, until it holds.
    bool ReadUntil(const std::function<bool()>& condition) {
        return WaitUntil(
            [&] {
                if (condition()) return true;
                ReadGifts();
                for (const char* read :
                     {"ForceGuideUI/Finger", "btnOK", "btnBack", "btnExit", "FirstPassLevelUI/imgMask"})
                    if (TapIfSeen(read)) break;
                Wait(0.4f);
                return false;
            },
            40);
    }
    /// Nothing covers the home screen any more.
    bool BackHome() {
        return ReadUntil([&] {
            const SceneObject* start = Find("HomeMenuUI/btnStart");
            return start && PointOf(*start);
        });
    }
    bool TapEntry(const char* button, const std::function<void()>& seen = {}) {
        return ReadUntil([&] {
            if (seen) seen();
            return TapIfSeen(button);
        });
    }
    bool isHome = false;
};

}  // namespace DrombPuzzle
