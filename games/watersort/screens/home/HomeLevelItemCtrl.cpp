#include "games/watersort/screens/home/HomeLevelItemCtrl.h"

#include "engine/draw/Renderer.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/EffectCtrl.h"
#include "games/watersort/data/LevelConfig.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/path/NormalLevelControl.h"
#include "games/watersort/screens/home/HomeMenuUICtrl.h"

namespace DrombPuzzle {
namespace {

using GameFramework::Fsm::FsmState;
using GameFramework::Fsm::IFsm;

const std::type_info& StateType(LevelShowState state);

template <LevelShowState State>
class HomeItemState final : public FsmState<HomeLevelItemCtrl> {
    void OnEnter(IFsm<HomeLevelItemCtrl>* fsm) override { fsm->Owner()->Enter(State); }
    void OnUpdate(IFsm<HomeLevelItemCtrl>* fsm, float, float) override {
        fsm->Owner()->FollowSelection();
        fsm->Owner()->RefreshSpecialFlag();
        const LevelShowState now = fsm->Owner()->StateByProgress();
        if (now != State) ChangeState(fsm, StateType(now));
    }
};
using ComLevelState = HomeItemState<LevelShowState::Com>;
using LockLevelState = HomeItemState<LevelShowState::Lock>;
using UnlockNoComState = HomeItemState<LevelShowState::UnlockNoCom>;

const std::type_info& StateType(LevelShowState state) {
    if (state == LevelShowState::Lock) return typeid(LockLevelState);
    return state == LevelShowState::Com ? typeid(ComLevelState) : typeid(UnlockNoComState);
}

}  // namespace

void HomeLevelItemCtrl::RefreshShowIndex(int levelIndex) {
    showIndex = levelIndex;
    if (!view) return;
    if (const LevelConfig* level = NormalLevelControl::I().GetRealLvConfig(levelIndex)) {
        view->RefreshDiffFlag(static_cast<DiffType>(level->Difficult));
        const std::vector<int>& firstTry = PlayerProgress::I().oncePassLv();
        const bool isNewest = levelIndex == PlayerProgress::I().CurMaxLevelIndex();  // its mark still flies there
        ShowOnceFlg(Contains(firstTry, levelIndex) && (!isNewest || HomeMenuUICtrl::Instance().onceFlgAnimIsCom));
    }
    view->RefreshShowIndex(levelIndex);
}

void HomeLevelItemCtrl::RefreshSpecialFlag() {
    if (view) view->RefreshSpecialFlag(showIndex);
}

void HomeLevelItemCtrl::FlyKeyToTreasure() {
    if (view) view->FlyKeyToTreasure();
}

void HomeLevelItemCtrl::FillLinePro(std::function<void()> done) {
    if (view) view->FillLinePro(std::move(done));
}

void HomeLevelItemCtrl::ForceComFillLinePro() {
    if (view) view->ForceComFillLinePro();
}

void HomeLevelItemCtrl::CreateFsm() {
    showState = LevelShowState::None;
    FollowSelection();
    machine.Regist(std::to_string(Id()), this, {New<ComLevelState>(), New<LockLevelState>(), New<UnlockNoComState>()});
    machine.StartState(StateType(StateByProgress()));
}

LevelShowState HomeLevelItemCtrl::StateByProgress() const {
    const int reached = PlayerProgress::I().CurMaxLevelIndex();
    return showIndex > reached    ? LevelShowState::Lock
           : showIndex == reached ? LevelShowState::UnlockNoCom
                                  : LevelShowState::Com;
}

void HomeLevelItemCtrl::Enter(LevelShowState state) {
    if (!view) return;
    view->onClick = {};
    if (state != LevelShowState::Lock)
        view->onClick = scope.Guard([this] { HomeMenuUICtrl::Instance().curSelectLevelIndex = showIndex; });
    if (std::exchange(showState, state) != state) view->RefreshShow(state);
}

void HomeLevelItemCtrl::FollowSelection() {
    const bool selected = HomeMenuUICtrl::Instance().curSelectLevelIndex == showIndex;
    if (std::exchange(isSelect, selected) != selected && view) view->RefreshSelectState();
}

void HomeLevelItemCtrl::ShowOnceFlg(bool show) {
    if (view) view->ShowOnceFlg(show);
}

void HomeLevelItemCtrl::PlayUnlockEffect() {
    constexpr int Effect = 1004, Order = 55;
    AudioCtrl::PlayAudio(SoundId::Unlock);
    if (unlockEffect == -1 && RectTrans())
        unlockEffect = EffectCtrl::Instance().ShowEffect(Effect, {0, -HomeMenuUICtrl::Instance().homeItemH / 2},
                                                         RectTrans(), SortingLayers::Find("UIWindow"), Order);
    PlayerProgress& level = PlayerProgress::I();
    level.SetCurMaxLevelIndex(level.ReachedLevel());
}

void HomeLevelItemCtrl::Recycle() {
    if (unlockEffect != -1) EffectCtrl::Instance().CloseEffect(std::exchange(unlockEffect, -1));
    machine.DestoryFsm();
    if (IHomeLevelItem* shown = std::exchange(view, nullptr).Get()) shown->Recycle();
}

}  // namespace DrombPuzzle
