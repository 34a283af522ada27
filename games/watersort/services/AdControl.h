#pragma once
#include "framework/core/games/ControlBase.h"
#include "framework/data/SavedRecord.h"
#include "games/watersort/data/OnlineValues.h"
#include "games/watersort/modes/LevelEvents.h"
#include "games/watersort/services/GameReports.h"

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

/// What paces the ads.
struct ADData {
    int lastShowCupInsertADT = -1000;  // milliseconds since the last timed ad; below 0: there was none yet
    int culLevelNumHaveGS = -1;
    int culLevelNumHaveStart = 0;
    int culComCupNum = 0;
    FIELDS(lastShowCupInsertADT, culLevelNumHaveGS, culLevelNumHaveStart, culComCupNum)
};
class ADManager : public GameFramework::RecordManager<ADData> {
public:
    void OnSave() override;
    void UpdateDataCallBack(const std::string& json) override;
};

/// When interstitials, the banner and the rating prompt show, by online parameters and what the player has done; and
/// all reports. An ad that isn't there counts as shown: nobody waits for it.
class AdControl : public GameFramework::ControlBase<AdControl>, public GameReports, public LevelEvents {
public:
    float lastSpT = -1;  // seconds since the last timed ad; below 0: there was none yet
    InsertADOnlineConfigData insertADOnlineConfigData;
    ADOnlineConfigData aDOnlineConfigData;
    JyvGamingInsertControlData jyvGamingInsertControlData;
    JyvTimingInsertControlData jyvTimingInsertControlData;
    JyvEndlessInsertControlData jyvEndlessInsertControlData;
    bool haveShowJyvGamingInsertControlData = false;    // the offer was made on this level
    bool isShowJyvGamingInsertControlInsertAD = false;  // it waits for its tube to be done
    int insertAdShowLevel = 0, evaluateShowLevel = 0, bannerShowLevel = 0;

    static void RegisterClasses(ClassRegistry& registry);
    void OnInit() override;
    void Updata(float elapseSeconds, float realElapseSeconds) override;
    void OnPaid(int coins) override { ReportCoins(coins); }
    void OnLevel() override { ReportStartLeve(); }
    void OnLost() override { ReportLevelFail(); }
    void OnLeave() override { ReportGameQuit(); }

    /// Levels begun since the last offer; counted on the path only.
    int CulLevelNumStart() const;
    void SetCulLevelNumStart(int levels);

    /// After a level, or at a restart.
    void ShowInsertAD(bool isRestart, bool skipSettle);
    void ShowSettleInsertAD();
    /// After a completed tube, so often in time.
    void ShowCupComInsertADByTime();
    /// After a number of pours, once a level.
    void ShowJyvTimingInsertControlInsertAD();
    /// Coins for an ad after a number of completed tubes: one more becomes complete ...
    void CheckShowJyvGamingInsertControlInsertAD(int completed);
    /// ... and has been celebrated.
    void ShowJyvGamingInsertControlInsertAD();
    /// The same in the endless mode without a limit, where so many are completed by now.
    void ShowJyvEndlessInsertInsertAD(int completed);
    /// The in-level screen has a bar that leads there.
    bool CheckIsShowPro() const;
    void ShowComCupPro(int completed) const;
    void ShowBanner();
    void HideBanner();
    /// True when the rating prompt has been shown.
    bool ShowEvaluate();
    /// For the debug console: the offer after completed tubes goes by that text.
    void SetJyvGamingInsertControlInsertADValue_GM(const std::string& text);

private:
    GameFramework::SavedRecord<ADManager> adManager;
};

}  // namespace DrombPuzzle
