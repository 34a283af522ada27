#pragma once
#include "framework/core/games/ControlBase.h"
#include "framework/core/settings/AppSetting.h"
#include "games/watersort/data/ConfigRows.h"
#include "games/watersort/data/ProcessDyConfig.h"

namespace engine {
class SceneObject;
}

namespace DrombPuzzle {

using GameFramework::EReleasePlatform;
enum class ChannelType : int { NoAB = -1, ChannelA, ChannelB, ChannelC, ChannelD, ChannelE };
enum class RankFlagType : int { CountryFlg, HeadshotFlgInCountry, HeadshotFlgOutCountry };
enum class ComEffSetRule : int { Origin, OptimizeOrigin, RandomSet, SkinPageSet };
enum class EvdayRewardModel : int { EvDayCardReward = 1, EvDayWheelReward = 2 };

/// The switches of the chosen process row.
struct CurProcessData {
    bool isOpenThreeRatioCtrl = false;  // the speed offer, in either place
    bool isOpenThreeRatioInMainFun = false, isOpenThreeRatioInSet = false, isOpenDairlyModel = false;
    bool isRemoveHome = true;
    std::string settingUIName = "DrombPuzzle.UI.MainMenu";
    bool isAddMusicCtrl = true;  // the game menu has a switch for music, too: what was chosen there holds here
    bool isOpenNewYearActivity = false, isOpenValentineActivity = false, isOpenSelectLevel = false,
         isOpenWaterMask = false, isOpenNewUserFirstEnter = false, isMergeDiffLvFlag = false, isOpenArchieve = false,
         isOpenEndlessModel = false, isOpenChampionship = false, isOpenNewPop = false, isOpenDeadReplay = false,
         isOpenRestartPop = false, isOpenSpecialGift = false, isOpenNTreasure = false, isOpenNEveryChall = false,
         isShowRank = false, isOpenOnTimelevel = false, isOpenTrophyChall = false, isOpenTrophyChall_N = false,
         isAddBubbyEff = false, isAddRearrItem = false, openQuickPassLv = false, isOpenDragPush = false,
         isUseNewWarterWave = false, isUseReTap = false, isUseNewResReaIcon = false, isOpenSkipLevel = false,
         tipItemUsePop = false, isOpenEndgameLevelModel = false, isAddStickModelInL = false,
         isOpenStickLevelModel = false, isOpenLipstickM = false, isOpenShinmingLevel = false,
         isOpenErrorTipShiver = false, isOpenOnlineReward = false, isOpenPlayerInfo = false,
         isOpenWorldTraActivity = false;
};

/// Which variant of the game runs: one row of the process table, and what follows from it. Good to ask at any time;
/// before the tables are read every switch is off.
class ProcessControl : public GameFramework::ControlBase<ProcessControl> {
public:
    ProcessDyConfig curDyProcessConfig;
    bool IsHaveLoadingUI = false, stickModelOpenTip = false, isUseApplicationGame = false;
    bool isVideoStickModel = false;  // for recording films of the stick mode; never in release builds
    bool isOpenIOS_CSK = false;      // the other layout; nothing turns it on
    bool isUseCountryFlg = false;    // in rankings, flags of countries stand for people in place of portraits
    /// The stick mode's home in place of the usual one: its levels are those of the path, with food on skewers in place
    /// of liquid in tubes.
    static inline bool isStickHome = false;
    EReleasePlatform platform = EReleasePlatform::None;
    bool raceModelNeedFrame = false;
    CurProcessData curProcessData;
    std::pair<int, int> channelInfo;
    ChannelType channelType = ChannelType::NoAB;

    /// Picks the row. Called while the tables are read.
    void InitChannelData();

    /// The value that this process fixes for an online parameter; empty where it fixes none.
    std::string GetIsOpenOnline(int parameterId, const OnlineValueConfig*& row) const;
    int IsOpenOnline() const { return curDyProcessConfig.isOpenOnline; }

    bool IsRPAndroidPlatform() const { return Runs(EReleasePlatform::RPAndroid); }
    bool IsGooglePlatform() const { return Runs(EReleasePlatform::RPGoogle); }

    int curLevelConfigType() const { return curDyProcessConfig.useLevelConfig; }
    int SkinRawIndex() const { return curDyProcessConfig.skinRawIndex; }
    int SkinUnlockParam() const { return curDyProcessConfig.skinUnLockParam; }
    int ItemRawIndex() const { return curDyProcessConfig.ItemRawIndex; }
    EvdayRewardModel evdayRewardModel() const {
        return static_cast<EvdayRewardModel>(curDyProcessConfig.evdayRewardModel);
    }
    int endlessType() const { return curDyProcessConfig.endlessModelType; }
    ComEffSetRule comEffSetRule() const { return static_cast<ComEffSetRule>(curDyProcessConfig.comEffSetRule); }
    const std::vector<int>& DarilyLevelConfig() const { return curDyProcessConfig.dairlyLevelConfig; }
    int ShinmingShowGap() const { return curDyProcessConfig.iShinmingLevelGap; }
    float cupSpeeaRatioBase() const { return static_cast<float>(curDyProcessConfig.cupBaseSpRatio) / 100; }
    bool IsOpenWorldTraActivity() const { return curDyProcessConfig.isOpenWorldTraActivity == 1; }
    std::string exitGameBtnNameInSet() const;
    RankFlagType CurRankFlg() const { return RankFlagType::HeadshotFlgOutCountry; }

    /// Place of a skin on its page, from 1; 0 for a skin that this process doesn't show.
    int GetSkinRawIndex(int skinId) const;
    int GetSkinUnlockParam(int skinId) const;
    /// Place of a prop's button, from 0.
    int GetItemRawIndex(const ItemConfig* row) const;

    std::string mainFunUI_AtlasN() const { return isOpenIOS_CSK ? "MainFunUI_IOS" : "MainFunUI"; }
    std::string homeMenuUI_NameSpace() const {
        return isOpenIOS_CSK ? "DrombPuzzle.UI.MainMenu_IOS" : "DrombPuzzle.UI.MainMenu";
    }
    std::string RestartIconName() const { return curProcessData.isUseNewResReaIcon ? "jyv_zz" : "jyv_yx_cz"; }

private:
    void ReadSwitches();
    bool Runs(EReleasePlatform asked) const {
        return platform == asked || GameFramework::AppSetting::EPlatformType == asked;
    }
};

inline const CurProcessData& Switches() { return ProcessControl::I().curProcessData; }

}  // namespace DrombPuzzle
