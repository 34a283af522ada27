#include "games/watersort/screens/results/GameReliveUI.h"

#include "engine/base/Texts.h"
#include "framework/ui/OptionalParts.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/LevelScreen.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/screens/level/MainFunUI.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/services/VideoReward.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "shell/widgets/AtlasExtension.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {

/// Where the picture stands in the line "2 [tube] still to fill", and how high its texts stand, by language.
struct TipPlace {
    float iconX, lift;
};
constexpr TipPlace tipPlaces[] = {{410, 26}, {410, 26}, {410, 16}, {380, 18}, {380, 16}, {400, 18},
                                  {360, 18}, {420, 18}, {376, 16}, {446, 16}, {410, 20}, {376, 16},
                                  {430, 17}, {270, 18}, {450, 18}, {360, 16}};

}  // namespace

void GameReliveUI::Awake() {
    isTimeRelive = GetArg<bool>(0);
    MsgDispatcher::AddEventListener(Msg::RefreshCoinShow, Bind<&GameReliveUI::RefreshCoinShow>(this));
    LayOutTip();
    SetText(texTitle, GameFramework::LangText(isTimeRelive ? "Endless_TimeTitle" : "GameReliveUI_Title"));
    SetText(texReliveAD, ProcessControl::I().IsRPAndroidPlatform() ? LangConfigHelper::Guide_Free()
                                                                   : LangConfigHelper::ReliveUI_Cont());
    SetText(texAddStep, isTimeRelive ? "+" + std::to_string(Settings().reliveAddTime) + "s"
                                     : "+" + std::to_string(Settings().reliveAddStep));
    SetText(texPropDesc, isTimeRelive ? LangConfigHelper::RelieveUI_Tip() : LangConfigHelper::mainFUNUI_Step());
    AtlasExtension::SetSpriteNew(imgIcon.Get(), LevelControl::I().hasSticks ? "jyv_fh_kc" : "jyv_fh_sg", "PopUI", true);
}

void GameReliveUI::LayOutTip() {
    if (!imgIcon || !texCupNum || !texCupTipLeft || !objTip) return;
    const auto language = static_cast<size_t>(GameFramework::LangModule::LangTypeStatic);
    const TipPlace place = language < std::size(tipPlaces) ? tipPlaces[language] : TipPlace{410, 20};
    SceneObject* icon = imgIcon.Object();
    icon->SetAnchoredPosition({place.iconX, icon->AnchoredPosition().y});
    const float left = place.iconX - icon->Size().x / 2;
    texCupNum.Object()->SetAnchoredPosition({0, place.lift});
    texCupNum.Object()->SetWidth(left);
    texCupTipLeft->SetAnchoredPosition({0, place.lift});
    texCupTipLeft->SetWidth(objTip->Size().x - left - icon->Size().x);
}

void GameReliveUI::Refresh() {
    CupCtrl& board = CupCtrl::Instance();
    SetText(texCupNum, Format(LangConfigHelper::ReliveUI_cupTip(), board.remainNoComCupNum()));
    Show(objTip, 2 * board.remainNoComCupNum() <= LevelControl::I().curNeedComCups);  // before that it would mock
    for (const auto* price : {&texNeedCoinNum, &texNeedCoinNumGray})
        SetText(*price, std::to_string(Settings().reliveStepCoinNum));
    RefreshCoinShow();
}

void GameReliveUI::RefreshCoinShow() {
    const int coins = LevelControl::I().CurCoinNum();
    SetText(texCoinNum, std::to_string(coins));
    const bool suffices = coins >= Settings().reliveStepCoinNum;
    Show(btnRelive, suffices);
    Show(btnReliveNoCoin, !suffices);
}

void GameReliveUI::RegisterClickEvents() {
    AddClick(btnExit, &GameReliveUI::GiveUp);
    AddClick(btnRelive, &GameReliveUI::ReliveByCoins);
    AddClick(btnReliveNoCoin, &GameReliveUI::OnLackCoins);
    BindVideoReward(btnReliveAD.Get(), this, {}, [this] { ReliveByVideo(); });
}

void GameReliveUI::GiveUp() {
    AudioCtrl::PlayAudio(SoundId::Click);
    LevelControl::I().GameFail();
    CloseSelf();
}

void GameReliveUI::ReliveByCoins() {
    AudioCtrl::PlayAudio(SoundId::Click);
    if (!LevelControl::I().UseCoin(Settings().reliveStepCoinNum)) return RefreshCoinShow();
    Relive();
    CloseSelf();
}

void GameReliveUI::ReliveByVideo() {
    Relive();
    CloseSelf();
    if (LevelControl::I().IsOpenQuickPassLv() && !LevelControl::I().startQuickPass)
        CupCtrl::Instance().levelDataRecoder.CheckCanPassLevelCom();
}

void GameReliveUI::OnLackCoins() {
    AudioCtrl::PlayAudio(SoundId::Click);
    if (NewSkinUIControl::I().isUnlockAllCoinSkin() || ProcessControl::isStickHome)  // there the shop is a page of home
        UtilityHelper::ShowTips(LangConfigHelper::SkinUI_LackCoinTip());
    else
        UIModule::I().Open("DrombPuzzle.UI.MainMenu", "NewSkinUI", {nullptr, nullptr, true});
}

void GameReliveUI::Relive() {
    LevelControl& levels = LevelControl::I();
    if (isTimeRelive)
        levels.StartTimeLevelCount(Settings().reliveAddTime);
    else
        levels.curStep = Settings().reliveAddStep;
    if (LevelScreen* screen = LevelScreen::Shown()) screen->RefreshLevelIndexShow(true);
    AdControl::I().ReportLevelRelive();
}

}  // namespace DrombPuzzle::UI::MainMenu
