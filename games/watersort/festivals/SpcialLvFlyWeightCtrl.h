#pragma once
#include "common/timers/DayWindow.h"
#include "framework/data/SavedRecord.h"
#include "games/watersort/home/HomeEntries.h"
#include "games/watersort/modes/LevelMode.h"
#include "games/watersort/services/GameReports.h"

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

/// With the day of the last gift.
struct SpecialLevelData : CommonGameModule::DayWindow {
    bool isComCupLevel = false, isComBgLevel = false;
    int loadGetRewardDay = 0;  // how many are taken
    bool isHaveAutoPopNotice = false;
    int year = 0;  // of the festival that all this belongs to
    FIELDS(isComCupLevel, isComBgLevel, loadGetRewardDay, getDayLimitTimeSpam_Max, getDayLimitTimeSpam_Min,
           isHaveAutoPopNotice, year)
};

/// Each festival has one of its own.
class SpecialLvManager : public GameFramework::RecordManager<SpecialLevelData> {
public:
    bool isOpen = false;  // the festival is; else nothing is saved
    void OnSave() override {
        if (isOpen) RecordManager::OnSave();
    }
};

/// Between two dates of the year: a gift a day, three in all, and two levels that each win a skin. It is announced some
/// days before.
class ISpecialActivityLevel : public LevelMode {
public:
    // --- what sets one festival apart ---
    struct Rules {
        ActivityLevelType activityLevelType = ActivityLevelType::NewYearActivity;
        int showLevel = 0;                                // who hasn't reached it sees nothing of the festival
        std::vector<int> noticeDate, startDate, endDate;  // year, month, day
        std::vector<int> loadRewardList;                  // of each day: kind x 1000 + number
        std::vector<int> skinIds, levelReportIndexs;      // of the tube's level and of the background's
        std::string cupLevelName, bgLevelName;            // keys of texts
        int firstRow = 1;                                 // in the festivals' table, followed by that of the background
        PopUIType activityUIType = PopUIType::NewYearActivityUI, noticeUIType = PopUIType::NewYearNoticeUI;
    };
    Rules rules;
    bool IsUnlockActivity() const;

    // --- when ---
    bool IsInAct() const { return phase == Phase::Festival; }
    bool IsInNoticeAct() const { return phase == Phase::Notice; }
    int NoticeTime() const { return noticeTime; }  // seconds until it begins, or ends

    // --- its gifts ---
    static constexpr int Days = 3;
    int LoadGetRewardNum() const { return lvManager->loadGetRewardDay; }
    bool LoadRewardIsAllGet() const { return LoadGetRewardNum() >= Days; }
    bool CheckIsCanGetLoadReward() const;
    /// Today's. Nothing where none is due.
    void GetCurLoadReward(bool doubled);
    /// For a video: that day's twice, or once more where the player has taken it meanwhile.
    void DoubleReward(int day);

    // --- its levels ---
    bool IsCupLevel = true;  // the one that is played; else that of the background
    bool IsCom(bool cupLevel) const { return cupLevel ? lvManager->isComCupLevel : lvManager->isComBgLevel; }
    std::string LevelName(bool cupLevel) const;
    int RewardSkinID() const;  // of the level that is played
    /// Both levels are won and all gifts taken.
    bool ActivityIsCom() const { return isOpen && IsCom(true) && IsCom(false) && LoadRewardIsAllGet(); }
    void SetHaveAutoPopNotice() { lvManager->isHaveAutoPopNotice = true; }

    const LevelConfig* GetModelLevelConfig() override;
    int GetLevelReportIndex() override;
    std::string Title() const override;
    std::optional<LevelHeader> Header() override;
    void EnterModel() override;
    void ComOneLevel() override;
    void ExitModel(bool backHome, bool isPassLevelBack) override;

protected:
    void Start(LevelModelType mode, Ref<SpecialLvManager> records, Rules festival);
    void CheckInAct(float seconds);
    void OnModelLevelStart() override;
    bool StaysInMode() const override { return true; }  // who has lost tries again
    /// Its button on the home screen.
    static HomeEntry Entry(const char* button, const char* window, ISpecialActivityLevel& (*festival)());

private:
    enum class Phase : int { Before, Notice, Festival, Over };
    void FindPhase();
    void GiveReward(int day, int times);

    GameFramework::SavedRecord<SpecialLvManager> lvManager;
    bool isOpen = false;
    Phase phase = Phase::Before;
    int noticeTime = 0;
    bool wasGiftDue = false;
    float checkTimer = 0;
};

template <class T>
class SpcialLvFlyWeightCtrl : public GameFramework::ControlBase<T>, public ISpecialActivityLevel {
public:
    void Updata(float, float realElapse) override { CheckInAct(realElapse); }

protected:
    static ISpecialActivityLevel& Festival() { return T::I(); }
};

}  // namespace DrombPuzzle
