#pragma once
#include <string>
#include <vector>

namespace DrombPuzzle {

/// A spacing (of ads, in levels or pours) that holds below a level.
struct GapData {
    int endlevelIndex = 0, gap = 0;
};

/// What may be tuned from outside, one record a parameter. Closed until something opens it. `Take` gets the numbers of
/// the value in their order, or the whole text; `OnLineConfigs.h` reads them.
struct OnLineConfigDataBase {
    bool isOpen = false;
    std::string key;  // also the ad's placement

    /// `gap` becomes what holds at `level`, the player's highest: 0 past the last band. Passed bands never come back.
    static void UpdateShowInsertADGap(std::vector<GapData>& bands, int& gap, int level);

protected:
    /// The last entry is the first band.
    static std::vector<GapData> Bands(GapData third, GapData second);
};

/// 1001: an interstitial after a completed tube, at most so often.
struct InsertADOnlineConfigData : OnLineConfigDataBase {
    float showInsertT = 0;  // seconds
    void Take(const std::vector<int>& values);
};

/// 1002: interstitials after a level and after a restart, and the levels from which things show.
struct ADOnlineConfigData : OnLineConfigDataBase {
    bool isOpenRestartInsertAD = false;
    int evaluateShowLevel = 0, insertADShowLevel = 0;
    int startShowInsertGap3 = 0, startShowInsertGap2 = 0;  // up to there every third level, every second
    int bannerShowLevel = 0;
    std::vector<GapData> showInsertGaps;
    int showInsertGap = 0;
    void Take(const std::vector<int>& values);
    void UpdateShowInsertADGap(int level) {
        OnLineConfigDataBase::UpdateShowInsertADGap(showInsertGaps, showInsertGap, level);
    }
};

/// 1003: the offer after a number of completed tubes.
struct JyvGamingInsertControlData : OnLineConfigDataBase {
    int needInlvComCupNum = 0, startShowInsert = 0, startShowInsertGap3 = 0, startShowInsertGap2 = 0;
    std::vector<GapData> showInsertGaps;
    int showInsertGap = 0;
    void Take(const std::vector<int>& values);
    void UpdateShowInsertADGap(int level) {
        OnLineConfigDataBase::UpdateShowInsertADGap(showInsertGaps, showInsertGap, level);
    }
    bool IsCanShowInsert(int level) const { return isOpen && level >= startShowInsert; }
};

/// 1004: an interstitial after a number of pours.
struct JyvTimingInsertControlData : OnLineConfigDataBase {
    int curMinStep = 0;  // none while only so many steps are left
    int startShowInsert = 0, startShowInsertGap3 = 0, startShowInsertGap2 = 0;
    int step01 = 0, step02 = 0, step03 = 0;  // pours, by band
    std::vector<GapData> showInsertGaps;
    int needInlvStepNum = 0;
    void Take(const std::vector<int>& values);
    void UpdateShowInsertADGap(int level);
    bool IsCanShowInsert(int level, int stepsLeft) const {
        return isOpen && level >= startShowInsert && stepsLeft > curMinStep;
    }
};

/// 1005: the offer in the endless mode.
struct JyvEndlessInsertControlData : OnLineConfigDataBase {
    int firstInsertCon = 0, perInsertCon = 0;  // completed tubes before the first one, and between two
    void Take(const std::vector<int>& values);
    bool isCanShowInsert(int tubes) const { return isOpen && tubes >= firstInsertCon; }
};

/// 1006: the way to the web games.
struct JyvEnterH5SwiftControlData : OnLineConfigDataBase {
    int unlockLv = 0, perTipGuideLv = 0;
    bool isOpenTipGuide = false;
    void Take(const std::vector<int>& values);
};
struct JyvEnterH5GameURLData : OnLineConfigDataBase {  // 1007
    std::string h5GameUrl;
    void Take(const std::string& text) { h5GameUrl = text; }
};
struct JyvEnterH5GameNameData : OnLineConfigDataBase {  // 1008
    std::string h5GameName;
    void Take(const std::string& text) { h5GameName = text; }
};
struct JyvEnterH5GameCenterURLData : OnLineConfigDataBase {  // 1009
    std::string gameCenterUrl;
    void Take(const std::string& text) { gameCenterUrl = text; }
};

/// 1010: another file of normal levels, 1 to 3; 0: the process's own.
struct JyvLevelListControlData : OnLineConfigDataBase {
    int levelTypeIndex = 0;
    void Take(const std::string& text);
};

}  // namespace DrombPuzzle
