#include "games/watersort/screens/results/GameSettleUICtrl.h"

#include "engine/canvas/Text.h"
#include "engine/scene/SceneObject.h"
#include "framework/tools/CLog.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/calendar/DairlyLevelControl.h"
#include "games/watersort/chapters/OnlineALevelCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/gifts/SpecialGiftUIControl.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/home/HomeInUse.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/ranking/RankControl.h"
#include "games/watersort/runs/ActivityLevelFactory.h"
#include "games/watersort/tasks/TitleControl.h"

namespace DrombPuzzle {

GameSettleUICtrl::GameSettleUICtrl() : taskAnimTime(TimeType::MillTimeCount, Settings().taskBannerAutoHidT) {}

bool GameSettleUICtrl::IsLevelUp() { return PlayerProgress::I().WentOn() && !LevelControl::I().isSkipLevel; }

int GameSettleUICtrl::curLvGetScore() {
    return LevelControl::I().curStep + 2 * static_cast<int>(CupCtrl::Instance().itemControl.Columns().size());
}

// --- the level is over ---

void GameSettleUICtrl::GameSettleInit() {
    LevelControl& levels = LevelControl::I();
    if (levels.Mode().IsOnPath() && !levels.haveUseItem)
        TitleControl::I().AddComLevelNoItem(levels.CurModelLevelIndex());
    // All that follows compares the level that comes next with the highest one reached.
    levels.SetCurModelLevelIndex(levels.CurModelLevelIndex() + 1);
    TitleControl::I().CheckHaveComTitle(TitleType::ComLevel);

    Home::I().initCoinNum = 0;
    lastScore = RankControl::I().CurPlayerScore;
    LevelEvents::TellAll(&LevelEvents::OnLevelWon);
    LevelMode::Current().ComOneLevel();
    if (!levels.WentOn()) return;

    CLog::Log("ShowPopUI:CheckDrombPuzzleUnlock!!!:" + std::string(IsLevelUp() ? "True:" : "False:") +
              (levels.isSkipLevel ? "True" : "False"));
    LevelEvents::TellAll(&LevelEvents::OnNewLevel);
    if (!levels.isSkipLevel) RecordFirstTry();
    levels.SetIsOncePassLv(true);  // from here on it speaks of the next level
}

void GameSettleUICtrl::RecordFirstTry() {
    LevelControl& levels = LevelControl::I();
    if (levels.shouldShowOnceFlag()) {
        levels.AddInOnceComLv(levels.CurLevelIndex() - 1);
        CLog::Log("InstanceLevelItems!!!:" + std::to_string(levels.CurLevelIndex() - 1));
        if (!levels.IsHaveShowOncePassPop()) HomeInUse::Announce(PopUIType::FirstPassFlagUI);
    }
    RankControl::I().AddPlayerScore(curLvGetScore());
}

// --- the multiplier ---

void GameSettleUICtrl::RatioAnimVInit(SceneObject* marks, SceneObject* flag, std::function<void(int)> onChanged) {
    const std::vector<int>& values = Settings().ratioAnimV_f;
    ratioMarks.clear();
    onRatioChanged = std::move(onChanged);
    curRatio = values.empty() ? 1 : std::max(1, values.front());
    for (size_t i = 0; marks && i < values.size(); ++i) {
        SceneObject* mark = marks->Child(static_cast<int>(i));
        if (!mark) break;
        if (Text* text = mark->GetBelow<Text>(true)) text->SetText("×" + std::to_string(values[i]));
        mark->SetActive(true);
        ratioMarks.push_back(mark);
    }
    ratioAnimTw.Stop();
    ratioFlag = flag;
    if (ratioMarks.empty() || !flag) return;

    const SceneObject &first = *ratioMarks.front(), &last = *ratioMarks.back();
    SetRatioFlagX(first.AnchoredPosition().x - first.Size().x / 2);
    ratioAnimTw = Tween::To([this] { return ratioFlag ? ratioFlag->AnchoredPosition().x : 0; },
                            [this](float x) { SetRatioFlagX(x); }, last.AnchoredPosition().x + last.Size().x / 2,
                            InSeconds(Settings().GSRatioAnimT));
    ratioAnimTw.SetEase(Ease::Linear).SetLoops(-1, Loop::Yoyo).SetRest().Under(flag);
}

void GameSettleUICtrl::SetRatioFlagX(float x) {
    if (!ratioFlag) return;
    ratioFlag->SetAnchoredPosition({x, ratioFlag->AnchoredPosition().y});
    UpdateCurRatio();
}

void GameSettleUICtrl::UpdateCurRatio() {
    const float x = ratioFlag->AnchoredPosition().x;
    for (size_t i = 0; i < ratioMarks.size(); ++i) {
        if (!ratioMarks[i]) return;
        if (std::abs(x - ratioMarks[i]->AnchoredPosition().x) > ratioMarks[i]->Size().x / 2) continue;
        curRatio = std::max(1, Settings().ratioAnimV_f[i]);
        break;
    }
    if (onRatioChanged) onRatioChanged(curRatio);
}

void GameSettleUICtrl::CloseUIBefore() {
    taskAnimTime.RemoveTimeCount();
    ratioAnimTw.Stop();
    rankClimb.CloseUIBefore();
    onRatioChanged = nullptr;
}

}  // namespace DrombPuzzle
