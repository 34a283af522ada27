#pragma once
#include "common/timers/Countdown.h"
#include "framework/core/games/ControlBase.h"
#include "framework/data/SavedRecord.h"
#include "games/watersort/modes/LevelEvents.h"

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

struct ThreeRatioUIData {
    int curTimeCount = 0;      // seconds left of the offer
    int64_t lastTimeSpan = 0;  // when the player left while it ran
    bool isUnlock = false;
    int curRatio = 1;
    FIELDS(curTimeCount, lastTimeSpan, isUnlock, curRatio)
};
class ThreeRatioUIManager : public CommonGameModule::CountdownManager<ThreeRatioUIData, &ThreeRatioUIData::curTimeCount,
                                                                      &ThreeRatioUIData::lastTimeSpan> {
public:
    void OnSave() override;
};

/// Pours that are faster than usual: three times for a while, for a watched video, or as chosen in the settings. Where
/// the process has neither, nothing here does anything.
class ThreeRatioUIControl : public GameFramework::ControlBase<ThreeRatioUIControl>, public LevelEvents {
public:
    bool isStart = false;  // a speed of the offer or of the settings is in force
    /// The screen of a level offers it.
    static bool HasOffer();
    bool isUnlock() const;
    int CurTimeCount() const { return record->curTimeCount; }
    int CurRatio() const { return std::max(1, record->curRatio); }
    int timeCountStartT() const;  // seconds that a video gives

    void OpenThreeRatio(int ratio);
    void StopThreeRatio();
    /// The offer runs from now on.
    void AddTimeCount(int seconds);
    void CheckUnlockThreeRatioModel();

    void OnInit() override;
    void OnNewLevel() override { CheckUnlockThreeRatioModel(); }
    static void RegisterClasses(ClassRegistry& registry);

private:
    void RefreshScreen();

    GameFramework::SavedRecord<ThreeRatioUIManager> record;
    CommonGameModule::Countdown time{[this] {
        return GameFramework::AwayCountdown{record->curTimeCount, record->lastTimeSpan};
    }};
};

}  // namespace DrombPuzzle
