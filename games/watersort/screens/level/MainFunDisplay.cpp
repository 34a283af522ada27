// What the screen of a level shows while it is played; its opening and its buttons are in MainFunUI.cpp.
#include "framework/ui/OptionalParts.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/endless/EndlessLevelFactory.h"
#include "games/watersort/lipstick/LipstickLevelControl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/runs/ActivityLevelFactory.h"
#include "games/watersort/screens/level/MainFunUI.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/speed/ThreeRatioUIControl.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {

constexpr float barWidth = 482;  // of the progress bar when full

/// Its marks are explained.
bool IsFirstWithMarks() {
    const std::vector<int>& range = Settings().OpTipShowLvRange;
    return !range.empty() && LevelControl::I().CurLevelIndex() == range[0];
}

/// Only levels of the path wait for a player who accepts.
bool IsLipstickOffered() {
    LipstickLevelControl& lipsticks = LipstickLevelControl::I();
    return !lipsticks.IsAlreadyStart() && Mode().IsOnPath() && lipsticks.CheckModelStart();
}

}  // namespace

// --- header ---

void MainFunUI::RefreshStepShow() {
    constexpr int few = 3;
    const int steps = LevelControl::I().curStep;
    SetText(texLevel, LevelControl::I().GetStepTexShow());
    if (!texLevel) return;
    texLevel->SetColor(steps <= few ? Color::Hex(0xff9a8a) : Color::White());
    if (steps > 0 && steps <= few) {
        Tween::StopAll(texLevel.Object(), true);
        PunchScale(texLevel.Object(), {0.2f, 0.2f, 0}, 0.35f, 3);
    }
}

void MainFunUI::RefreshCoins() { SetText(texCoin, ToText(LevelControl::I().CurCoinNum())); }

void MainFunUI::RefreshRestartTipShow(bool show) { Show(objRestartTip, show); }
void MainFunUI::RefreshRestartGuideTipShow(bool show) { Show(objRestartGuideTip, show); }

void MainFunUI::RefreshLevelIndexShow(bool forceTop) {
    RefreshCoins();
    endlessCounter.Refresh();
    SetText(texLevelName, Mode().Title());
    if (const auto header = Mode().Header()) {
        ShowHeader(*header);
    } else {
        ShowLevelHeader();
        if (forceTop || MainFunUICtrl::Instance().isStartRestart) Show(objTop, true);
    }
    RefreshStickTip();
}

void MainFunUI::ShowHeader(const LevelHeader& header) {
    SetText(texLevel, header.first);
    SetText(texDownStep, header.second);
    Show(texDownStep, !header.second.empty());
    ShowClock(header.secondsLeft);
    Show(btnExit, header.hasExit);
    Show(btnSetting, !header.hasExit);
}

/// In place of the steps.
void MainFunUI::ShowClock(std::optional<int> seconds) {
    clock.Show(seconds.has_value());
    Show(texLevel, !seconds);
    if (seconds) clock.SetTime(*seconds);
}

void MainFunUI::ShowLevelHeader() {
    const auto& level = LevelControl::I();
    if (!level.curIsTimeLimtLevel) RefreshStepShow();
    ShowClock(level.curIsTimeLimtLevel ? std::optional(level.curTimeLevelCount) : std::nullopt);
    Show(texDownStep, false);
    Show(objTop, false);
    ShowSkinBtnShow();
    Show(btnExit, false);
    Show(btnSetting, true);
    SetText(texStickModel,
            Mode().HasSticks() ? LangConfigHelper::StickLevel_FShowTip02() : LangConfigHelper::StickLevel_FShowTip01());
    if (lipstick && !IsLipstickOffered()) lipstick->Refresh();
}

void MainFunUI::RefreshStickTip() {
    if (!LevelControl::I().hasSticks || ProcessControl::I().isVideoStickModel) return;
    const bool isNew = Mode().IsOnPath() && !LevelControl::I().IsHaveShowStickModel();
    if (!isNew && !Mode().EndGuide()) return;
    if (isNew) LevelControl::I().SetIsHaveShowStickModel(true);
    Show(objStickModelTip, true);
    constexpr float belowFood = -440;  // and above the props; else it stands between two rows
    if (objStickModelTip && CupCtrl::Instance().levelLoader.Cups().size() < 2)
        objStickModelTip->SetAnchoredPosition({0, belowFood});
    stickTipTimer.AddTimeCount({this, [this](int) {
                                    stickTipTimer.RemoveTimeCount();
                                    Show(objStickModelTip, false);
                                }});
}

void MainFunUI::RefreshPushTipShow() {
    Show(texPushTip, IsFirstWithMarks() && !ProcessControl::I().isVideoStickModel);
    SetText(texPushTip, LangText(LevelControl::I().hasSticks ? "Sticks_PushTip" : "MainFunUI_PushTip"));
}

// --- notices and covers ---

void MainFunUI::RefreshLvStateTip(bool show, const std::string& text, bool autoHide) {
    NormalTimeHelper& timer = MainFunUICtrl::Instance().tipShowTime;
    if (texStateTip && texStateTip->text == text && timer.timeId != -1) return;
    SetText(texStateTip, text);
    Show(objStateTip, show);
    if (!autoHide) {
        Mode().noWayIsShow = show;
        return;
    }
    timer.AddTimeCount({this, [this](int) {
                            MainFunUICtrl::Instance().tipShowTime.RemoveTimeCount();
                            SetText(texStateTip, "");
                            Show(objStateTip, false);
                            MainFunUICtrl::Instance().CheckCurLevelIsHaveWay();
                        }});
}

void MainFunUI::SetFullMask(bool on) { Show(imgFullMask, on); }

// --- quick pass ---

void MainFunUI::RefreshQuickMask() {
    const bool on = LevelControl::I().startQuickPass;
    if (btnRestart) btnRestart->SetInteractable(!on);
    Show(imgQuickPassMask, on);
    Show(texQutoPass, on);
    if (lipstick) lipstick->SetInteractable(!on);
}

void MainFunUI::StartQuickPassGuide() {
    guideTween.Stop();
    if (!objSettingGuide) return;
    objSettingGuide->SetLocalScale(1);
    Show(objSettingGuide, true);
    guideTween = ScaleTo(objSettingGuide.Get(), 0.8f, 0.5f).SetEase(Ease::Linear).SetLoops(-1, Loop::Yoyo).SetRest();
}

void MainFunUI::StopQuickPassGuide() {
    auto& level = LevelControl::I();
    if (!level.IsAlreadyUnlockPassLv() || level.IsComQucikPassGuide()) return;
    guideTween.Stop();
    Show(objSettingGuide, false);
    level.SetIsComQucikPassGuide(true);
}

void MainFunUI::ShowSkinBtnShow() { Show(objSkip, LevelControl::I().CheckIsShowSkip()); }

// --- speed offer ---

void MainFunUI::RefreshThreeRatioShow() {
    if (!ThreeRatioUIControl::HasOffer()) return;
    Show(objThreeRatio, ThreeRatioUIControl::I().isUnlock());
    RefreshThreeRatioTimeShow(false);
}

void MainFunUI::RefreshThreeRatioTimeShow(bool alsoBlock) {
    if (!ThreeRatioUIControl::HasOffer()) return;
    const int seconds = ThreeRatioUIControl::I().CurTimeCount();
    SetText(texThreeRatTimeCount, ExtesionMethod::GetMinSecStr(seconds));
    Show(btnThreeRatio, seconds == 0);
    Show(objThreeTimeCount, seconds != 0);
    if (alsoBlock) Show(objThreeRatio, seconds != 0);
}

void MainFunUI::CheckHideThreeRatio() {
    if (!ThreeRatioUIControl::HasOffer() || ThreeRatioUIControl::I().isStart || !objThreeRatio ||
        !objThreeRatio->Active())
        return;
    if (CupCtrl::Instance().levelDataRecoder.cupStepRecoder.size() > 2) Show(objThreeRatio, false);
}

void MainFunUI::RefreshLipstickLevelShow() {
    if (lipstick) lipstick->Refresh();
}

void MainFunUI::HideBtnEnterLipModelShow() {
    if (lipstick) lipstick->Hide();
}

// --- counters ---

void MainFunUI::RefreshChampionCupNumShow() {
    if (!Events().chanpionshipTCtrl->IsAlreadyUnlock()) return;
    SetText(texChampionshipGNum,
            Format("{0}/{1}", LevelControl::I().CurLevelcomCupNum(), LevelControl::I().curNeedComCups));
}

void MainFunUI::RefreshInitComCupShow() {
    const bool show = AdControl::I().CheckIsShowPro();
    if (show) {
        SetText(texInsertCupNum,
                ExtesionMethod::GetMulSignCoinStr(AdControl::I().jyvGamingInsertControlData.needInlvComCupNum));
        SetText(texAllCupNum, ExtesionMethod::GetMulSignCoinStr(LevelControl::I().curNeedComCups));
        RefreshComCupShow(0, false, false);
    }
    Show(objComPro_timeInsert, show);
}

void MainFunUI::RefreshComCupShow(float fill, bool insertLit, bool allLit) {
    barTween.Stop();
    if (SceneObject* bar = imgComProV.Get()) {
        if (fill == 0)
            bar->SetWidth(0);
        else
            barTween = Tween::To([bar] { return bar->Size().x; }, [bar](float width) { bar->SetWidth(width); },
                                 fill * barWidth, 0.2f)
                           .SetEase(Ease::Linear)
                           .Under(bar);
    }
    UIExtension::SetAlpha(imgAllCupNumLig.Get(), allLit ? 1 : 0);
    UIExtension::SetAlpha(imgInsertCupNumLig.Get(), insertLit ? 1 : 0);
}

void MainFunUI::RefreshEndlessComCupShow() { endlessCounter.Roll(Endless().curComCupNum()); }

void MainFunUI::RefreshEndlessTimeShow(const Args& args) {
    clock.Tick(args[0].As<int>(), args[1].As<bool>(), ClockLook());
}

LevelClock::Look MainFunUI::ClockLook() const {
    return {.calm = Color::Hex(0x403748), .late = Color::Hex(0xd43e3e), .mark = 60, .last = 10};
}

}  // namespace DrombPuzzle::UI::MainMenu
