#pragma once
#include "common/game/LevelMsg.h"

namespace Proj_Tavik {

/// What the parts of the game tell each other through `MsgDispatcher`; [arguments].
struct Msg : CommonGameModule::LevelMsg {
    // the road of a level
    static constexpr const char* GlobalChangeGame = "GlobalChangeGame";              // [GameNameEnum]
    static constexpr const char* LoadingProgress = "TavikLoadingUI_LoadingProAnim";  // [float, adds up to 1]
    static constexpr const char* OnLevelLoadFinish = "OnLevelLoadFinish";
    static constexpr const char* CarOnRoad = "CarOnRoad";  // [the car's object, which follows the road from here on]
    static constexpr const char* DoSceneLight = "DoSceneLight";

    // counters
    static constexpr const char* NormalStep = "OnNormalLevelStepChange";
    static constexpr const char* ChallengeStep = "OnChallengeStepChange";
    static constexpr const char* BossStep = "OnBossChallengeStepChange";
    static constexpr const char* TravelStep = "OnTravelStepChange";
    static constexpr const char* NormalTime = "OnNormalLevelTimeLimit";
    static constexpr const char* ChallengeTime = "OnCLGHardTimeLimitChallenge";
    static constexpr const char* BossTime = "OnBossTimeLimitChallenge";
    static constexpr const char* TravelTime = "OnTravelTimeLimitChallenge";
    static constexpr const char* BusTime = "OnBusTimeLimitChallenge";
    static constexpr const char* CollisionCountUpdate = "CollisionCountUpdate";  // [the car's collisionCarId]

    // screens
    static constexpr const char* ShowMaskView = "ShowMaskView";
    static constexpr const char* HideMaskView = "HideMaskView";
    static constexpr const char* DisabledLuckyDrawBtn = "DisabledLuckyDrawBtn";  // [whether it can be used]
    static constexpr const char* ShowProgressBar = "ShowProgressBar";            // [shown]
    static constexpr const char* SetInitState = "SetInitState";                  // [bool]
    static constexpr const char* HideBusDialog = "HideBusDialog";
    static constexpr const char* UpdateUFONum = "UpdateUFONum";
    static constexpr const char* OnActivityOver = "OnActivityOver";
    static constexpr const char* HideTravelUI = "HideTravelUI";
    static constexpr const char* ShowTravelUI = "ShowTravelUI";
    static constexpr const char* UpdateTravelItemInfo = "UpdateTravelItemInfo";
    static constexpr const char* MoveTravelCar = "MoveTravelCar";  // [true], to the next station
    static constexpr const char* ShowWholeTxt = "Guide_ShowWholeTxt";
    static constexpr const char* UserGoldChange = "UserGoldChange";
    static constexpr const char* OnFullScreenUIOpen = "OnFullScreenUIOpen";
    static constexpr const char* FlyGold = "FlyGold";              // [Vec3 from, Vec3 to, in the world]
    static constexpr const char* AddGoldTween = "AddGoldTween";    // [Vec3 from]
    static constexpr const char* ShowMsg = "ShowMsg";              // [text]
    static constexpr const char* ShowMsgCustom = "ShowMsgCustom";  // [text]
    static constexpr const char* HideChallengeGuide = "HideChallengeGuide";
    static constexpr const char* UpdateRedPointChallenge = "UpdateRedPointChallenge";
    static constexpr const char* UpdateSkinMallRP = "UpdateSkinMallRP";
    static constexpr const char* UpdateLuckyDrawRedPoint = "UpdateLuckyDrawRedPoint";
    static constexpr const char* UpdateRoadProgress = "UpdateRoadProgress";
    static constexpr const char* Act_DateUpdate =
        "Act_DateUpdate";  // [activity, remaining days, hours, minutes, seconds]
    static constexpr const char* RefreshSignLoginState =
        "RefreshSignLoginState";                                           // another day of an activity has begun
    static constexpr const char* GetRoadTripReward = "GetRoadTripReward";  // [road]
    // the screen of an earned scenery tells the result below it
    static constexpr const char* GameCompleteUI_Hide = "GameCompleteUI_Hide";
    static constexpr const char* GameCompleteUI_SetLostGet = "GameCompleteUI_SetLostGet";
    static constexpr const char* GameCompleteUI_SetNewSkinGet = "GameCompleteUI_SetNewSkinGet";
    static constexpr const char* GameCompleteUI_OnCloseNewEnvSkinWin = "GameCompleteUI_OnCloseNewEnvSkinWin";
    static constexpr const char* OnClickDailyTaskBG = "OnClickDailyTaskBG";  // what a box holds is shown no more
    static constexpr const char* HideBoxReward = "HideBoxReward";            // [the box that is looked into]
    static constexpr const char* SetBtnState = "SetBtnState";                // [whether the level's buttons are there]
    static constexpr const char* RefreshTaskRp = "RefreshTaskRp";
    static constexpr const char* RefreshCityRp = "RefreshCityRp";
    static constexpr const char* CloseTip = "CloseTipInTavik";
    static constexpr const char* FlyKey = "FlyKey";  // [the car's object]

    // looks
    static constexpr const char* OnChangeCarSkin = "OnChangeCarSkin";  // [skin id]
    static constexpr const char* OnSwicthTWEff = "OnSwicthTWEff";      // [the trail's name]
    static constexpr const char* OnChangeEnvSkin = "OnChangeEnvSkin";  // [const ISkin*]
    static constexpr const char* OnChangeNPCSkin = "OnChangeNPCSkin";  // [skin id, false]
    static constexpr const char* ChangeSceneSkin = "ChangeSceneSkin";  // [const ISkin*, that the player has chosen]
    static constexpr const char* EndChangeSkin = "EndChangeSkin";
    static constexpr const char* OnSelectUnlockSkinID = "SkinMallUI_OnSelectUnlockSkinID";  // [skin id]
    static constexpr const char* SkinItem_CloseEffect = "SkinItem_CloseEffect";
    static constexpr const char* OnExplodeEff = "OnExplodeEff";
    static constexpr const char* CloseHideCarEff = "CloseHideCarEff";

    // testers' commands
    static constexpr const char* RefreshAllTask = "GM_RefreshAllTask";
    static constexpr const char* CompleteAllTask = "GM_CompleteAllTask";
};

}  // namespace Proj_Tavik
