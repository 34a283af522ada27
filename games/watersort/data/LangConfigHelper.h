#pragma once
#include "framework/data/lang/LangModule.h"

namespace DrombPuzzle {

// Texts that are looked up under their own name.
// clang-format off
#define WATERSORT_TEXTS(X)                                                                                             \
    X(AlreadyGetAll) X(Championship_T) X(ClickTip_NoWay) X(ComeffSkin_T) X(DairlyModelLevel_ComD)                      \
    X(DairlyModelLevel_ComTip) X(DairlyModelLevel_PreD) X(DairlyModelLevel_RunD) X(DeadReplay_AddD)                    \
    X(DiamondAUnlockDesc) X(DiamondSp_tipLackDiamond) X(EndgameGuideT) X(EndgameModelLevelBtn) X(EndgameModelLevelS)   \
    X(EndgameModelN) X(EndlessEnd_Tip) X(EndlessGS_Tip) X(EndlessGS_TipZ) X(EndlessMainFun_T)                          \
    X(EndlessRestartUI_DescT) X(EndlessRestartUI_T) X(EndlessTimeCount) X(EndlessTipNoWay_Tip)                         \
    X(EndlessTip_MaxRecord) X(EvDayR_Probability) X(EvDayR_Tip) X(EvDayR_TipB) X(GameSettleUI_Get)                     \
    X(GameSettleUI_LevelCom) X(GameSettleUI_Next) X(GameSettleUI_SavePortFill) X(Guide_AddCup) X(Guide_Free)           \
    X(HomeUI_StartGame) X(Home_Diff01) X(Home_Diff02) X(Home_Diff03) X(Home_Diff04) X(Home_Diff05) X(Home_Diff06)      \
    X(Home_Diff07) X(InsertUI_comCupTip) X(ItemAlreadyUse_Tip) X(itemName_AddCup) X(itemName_Coin) X(itemName_Revo)    \
    X(itemName_Tap) X(itemName_Tip) X(LockTipTex) X(MainFunUI_AddTip) X(MainFunUI_Level) X(MainFunUI_RevocationAll)    \
    X(mainFUNUI_Step) X(MainFunUI_TipGuide) X(ModelUnlock_title) X(NEveryChallSkinDescr_T) X(NewYearActiSuc_Lv)        \
    X(NewYearActi_ChallN01) X(NewYearActi_ChallN02) X(NewYearActi_Day01) X(NewYearActi_Tip) X(NewYearActi_Title03)     \
    X(NoWay_btnTip) X(NTreasure_LoseKeyDec) X(NTreasure_OpenBoxBtn) X(NTreasure_OpenBoxDec01)                          \
    X(NTreasure_OpenBoxDec02) X(OnlineLevelDiff_e) X(OnlineLevelDiff_m) X(OnlineLevelExitBtn)                          \
    X(OnlineLevel_DescriPre) X(OnlineLevel_DescriStart) X(OnlineLevel_preBtnT) X(OnlineLevel_preTitle)                 \
    X(OnlineLevel_startTitle) X(OnlineLevel_timeD) X(OnlineLevel_timeH) X(OnlineLevel_timeM) X(OnlineRewardUI_BoxT)    \
    X(OnlineRewardUI_desc) X(PlaxpuzzleGetTimeS) X(PlaxpuzzleUI_Btn) X(PlaxpuzzleUI_GetTip) X(PlaxpuzzleUI_Sort01)     \
    X(PlaxpuzzleUI_Sort02) X(Plaxpuzzle_ComData) X(RaceStart_Btn) X(RaceStart_Tip) X(Race_Title) X(RankUI_PlayerN)     \
    X(rankUI_Tip) X(RankUI_Title) X(RelieveUI_Tip) X(ReliveUI_Cont) X(ReliveUI_cupTip) X(RewardPlaxpuzzleUI_T)         \
    X(SavePortUI_Fill) X(SavePortUI_NoFill) X(SavePort_Open) X(SavePort_Open_format) X(SkinTitle03)                    \
    X(SkinTitle03_01) X(SkinUI_FoodItemTip) X(SkinUI_LackCoinTip) X(SkinUI_TaskSkinDes) X(SkinUI_TipBg)                \
    X(SkinUI_Title) X(SkinUI_TitleReAD) X(SpecialGiftCountDown) X(StickLevel_FShowTip01) X(StickLevel_FShowTip02)      \
    X(StickModel_addItemTip) X(StickModel_AddTip) X(StickModel_DiffTip) X(StickModel_FillTip) X(StickModel_GuiTip01)   \
    X(TaskUI_Title) X(ThreeRatioPop_Desc) X(Tip_Calculate) X(Treasure_LoseKey) X(Treasure_Ok) X(TrophyCad_T)           \
    X(TrophyGBack_btn) X(ValentineActi_ChallN01) X(ValentineActi_ChallN02) X(wheelStartDes) X(wheelTip01)              \
    X(wheelTip02) X(wheelTip03)
// clang-format on

/// Texts of the game in the app's language: `LangConfigHelper::Home_Diff01()`.
class LangConfigHelper {
public:
    static GameFramework::LangModule& LangModule_P() { return GameFramework::LangModule::I(); }

#define X(key) \
    static std::string key() { return GameFramework::LangText(#key); }
    WATERSORT_TEXTS(X)
#undef X

    // --- texts that depend on the game ---
    static std::string SkinUI_SkinIsAllUnlock();
    static std::string SkinUI_tipCup();
    static std::string SkinTitle03_02() { return SkinTitle03_01(); }
    /// The month's name where the language writes dates with names (or `force`), else two digits.
    static std::string GetMonthLang(int month, bool force);
};

}  // namespace DrombPuzzle
