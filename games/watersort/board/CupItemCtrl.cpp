#include "games/watersort/board/CupItemCtrl.h"

#include "framework/tools/CLog.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ConfigHelper.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/modes/LevelControl.h"

namespace DrombPuzzle {
CupItemCtrl::CupItemCtrl(ICupItem* view, CupItemData data) : Column(std::move(data)), m_cupItem(view) {
    SetStrategy(New<NormalPushStrategy>(this));
    SetInitPos(cupItemData.initPos, true);
    InitWaters();
}

void CupItemCtrl::OnDestroyed() {
    DestroyNow(cupStateCtrl);
    DestroyNow(pushWaterStrategy);
}

void CupItemCtrl::InitWaters() {
    cupItemData.InitWaterInfo();
    const std::vector<int>& layers = cupItemData.waterInfo;
    cupItemData.isFillCom = IsFullOneColour(layers, cupItemData.waterNum) && layers[0] != 0;
    waterItemCtrl.StartLoadWaters(layers, cupItemData.maskInfo, scope.Guard([this] { OnWatersLoaded(); }));
    if (!cupItemData.isFillCom) return;
    CLog::Log(Format("{0}:管子已满！！！", cupItemData.waterNum));
    isInitComState = true;
    SetIsCom(true);
    m_cupItem->ShowComState();
}

void CupItemCtrl::OnWatersLoaded() {
    if (!isRev) CheckCupIsCom(false);
    SetStrategy(New<NormalPushStrategy>(this));
    DestroyNow(cupStateCtrl);
    cupStateCtrl = New<CupStateCtrl>();
    cupStateCtrl->CreateAndStartCupFsm(this);
    if (CupCtrl::Instance().IsFaucetOpen()) {
        SetTapState(false, true);
        waterItemCtrl.waterOpAccessor->GetPareOperateColorID(false);
    }
}

// --- questions ---

int CupItemCtrl::GetCurWaterNum() const {
    return CupCtrl::Instance().levelDataRecoder.GetCurWaterNum(cupItemData.index);
}

int CupItemCtrl::CurCanReceiveNum() const { return cupItemData.waterNum - GetCurWaterNum(); }

bool CupItemCtrl::CheckIsPure() const { return CupCtrl::Instance().levelDataRecoder.CheckIsPure(cupItemData.index); }
Vec2 CupItemCtrl::cupAnchoredPosition() const { return m_cupItem ? m_cupItem->AnchoredPosition() : Vec2(); }
Vec2 CupItemCtrl::CurUpPos() const { return cupItemData.initPos + Vec2(0, CupCtrl::Instance().curCupUpH); }
float CupItemCtrl::cupUpT() const { return CupCtrl::Instance().cupUpT / CupCtrl::Instance().cupCurOperateSpRatio; }
float CupItemCtrl::cupDownT() const { return CupCtrl::Instance().cupDownT / CupCtrl::Instance().cupCurOperateSpRatio; }
int CupItemCtrl::cavasOrderSort() const { return m_cupItem ? m_cupItem->SortingOrder() : 0; }

float CupItemCtrl::GetCupLocalEulerAnglesZ() const {
    const float angle = m_cupItem ? m_cupItem->LocalEuler().z : 0;
    return angle > 180 ? 360 - angle : angle;
}

PushDir CupItemCtrl::GetPushDir() const {
    const CupItemCtrl& target = *toCupItemCtrl;
    const CupPlace place = target.m_cupItem->Place();
    PushDir side = cupItemData.initPos.x < target.cupItemData.initPos.x ? PushDir::Left : PushDir::Right;
    if (target.cupItemData.curReceiveDir == side) side = side == PushDir::Left ? PushDir::Right : PushDir::Left;
    if (cupItemData.lineIndex == target.cupItemData.lineIndex) return side;

    // from another row: tubes near the border receive from the middle, so that the source stays on the screen
    const int count = place.cupsInRow, slot = place.slot;
    if (slot < 1 || (count >= 4 && slot < 2)) return PushDir::Right;
    if (slot >= count - 1 || (count > 3 && slot >= count - 2)) return PushDir::Left;
    return side;
}

// --- place and shape ---

void CupItemCtrl::SetCupAnchoredPosition(Vec2 position) {
    if (m_cupItem && !(m_cupItem->AnchoredPosition() == position)) m_cupItem->SetAnchoredPosition(position);
}

void CupItemCtrl::SetInitPos(Vec2 position, bool apply) {
    if (!m_cupItem) return;
    cupItemData.initPos = position;
    m_cupItem->ResetCupPivotPos();
    m_cupItem->SetInitPos(position, apply);
    const CupPlace place = m_cupItem->Place();
    cupItemData.lineIndex = place.row;
    cupItemData.parentRectY = place.rowY;
}

void CupItemCtrl::CupDown() {
    SetCupAnchoredPosition(cupItemData.initPos);
    Ref<CupItemCtrl>& selected = CupCtrl::Instance().itemControl.CurSelectCupItem;
    if (selected == this) selected = nullptr;
}

Tween CupItemCtrl::CupUp(std::function<void()> done) { return m_cupItem->CupUp(std::move(done)); }
Tween CupItemCtrl::CupDown(std::function<void()> done) { return m_cupItem->CupDown(std::move(done)); }

void CupItemCtrl::SetCupSize() {
    if (m_cupItem) m_cupItem->SetCupSize();
    waterItemCtrl.ResetSize();
}

void CupItemCtrl::SetCupPivot(Vec2 pivot) {
    if (m_cupItem) m_cupItem->SetCupPivot(pivot);
}

void CupItemCtrl::ResetPivot() {
    if (m_cupItem) SetCupPivot(m_cupItem->cupOriginPivot);
    waterItemCtrl.ResetPivot();
}

void CupItemCtrl::SetCupPivotByPushDir() {
    SetCupPivot(Sizes().GetCurPushCupPivot(cupItemData.curPushDir));
    waterItemCtrl.SetPivotByPushDir(cupItemData.curPushDir);
}

void CupItemCtrl::ResetCupPivotPos() {
    if (m_cupItem) m_cupItem->ResetCupPivotPos();
}

void CupItemCtrl::SetCupLocalEulerAng(Vec3 degrees) {
    if (!m_cupItem) return;
    m_cupItem->SetLocalEuler(degrees);
    waterItemCtrl.SetLocalEulerAng(-degrees);
    m_cupItem->SetSetDiamondRot();
}

void CupItemCtrl::CupAddlocalEulerAngles(Vec3 degrees) {
    if (m_cupItem) SetCupLocalEulerAng(m_cupItem->LocalEuler() + degrees);
}

// --- marks ---

void CupItemCtrl::SetIsCom(bool complete) {
    cupItemData.isCom = complete;
    if (m_cupItem) m_cupItem->ShowCap(cupItemData.isFillCom);
    if (!complete) haveComAnimOver = isInitComState = false;
}

void CupItemCtrl::SetReceiveParShow(bool show, Color colour) {
    if (m_cupItem) m_cupItem->SetReceiveParShow(show, colour);
}

void CupItemCtrl::SetReceiveWavePos() {
    if (m_cupItem)
        m_cupItem->SetReceiveWavePos(waterItemCtrl.GetWaterLenRatio(), cupItemData.waterNum, waterItemCtrl.waterH());
}

void CupItemCtrl::SetPushWaterPar(bool show, Vec2 position, Vec3 degrees) {
    if (m_cupItem)
        m_cupItem->SetPushWaterPar(show, ConfigHelper::NameToColor(pushWaterStrategy->ParePushColorID), position,
                                   degrees);
}

void CupItemCtrl::SetDiamond(bool on) {
    isDiamondCup = on;
    if (m_cupItem) m_cupItem->SetDiamondShow(on);
}

void CupItemCtrl::SetTapState(bool on, bool show) {
    if (!m_cupItem || tapMark == std::pair(on, show)) return;
    tapMark = {on, show};
    m_cupItem->SetTapSwift(on, show);
}

void CupItemCtrl::PlayCannotReceiAnim() {
    if (!m_cupItem || !Switches().isOpenErrorTipShiver) return;
    m_cupItem->QueueAnima("jyv_animation_huangdong02");
    AudioCtrl::PlayAudio(SoundId::Refuse);
    AudioCtrl::PlayVibrative();
}

void CupItemCtrl::PlayRearrAnima() {
    if (m_cupItem) m_cupItem->QueueAnima("jyv_animation_huangdong01");
}

void CupItemCtrl::StopAnim() {
    if (m_cupItem) m_cupItem->StopAnima();
}

// --- pours ---

bool CupItemCtrl::Expects(const CupItemCtrl* source) const {
    return std::find(pushCupItemCtrl.begin(), pushCupItemCtrl.end(), source) != pushCupItemCtrl.end();
}

void CupItemCtrl::AddPushCupItem(CupItemCtrl* source) {
    if (!Expects(source)) pushCupItemCtrl.emplace_back(source);
}

void CupItemCtrl::RemovePushCupItem(CupItemCtrl* source) { std::erase(pushCupItemCtrl, source); }

void CupItemCtrl::SetStrategy(PushWaterStrategyBase* strategy) {
    DestroyNow(std::exchange(pushWaterStrategy, strategy));
}

void CupItemCtrl::AbandonPour() {
    CupItemControl& cups = CupCtrl::Instance().itemControl;
    cups.CurSelectCupItem = nullptr;  // it may be the target already
    for (const auto& cup : cups.cupItemCtrls)
        if (cup) cup->RemovePushCupItem(this);
    if (pushWaterStrategy->CurPushWaterType() == PushWaterType::TapPush) SetStrategy(New<NormalPushStrategy>(this));
}

void CupItemCtrl::CheckCupIsCom(bool skipWhenComplete) {
    if (!m_cupItem || isLeaving || (skipWhenComplete && cupItemData.isFillCom)) return;
    CupCtrl& board = CupCtrl::Instance();
    if (!LevelControl::I().levelCom) board.TellRest();
    board.levelDataRecoder.RefreshCupState(this);

    if (cupItemData.isFillCom) {
        if (!ShowCompletion()) return;
    } else if (Mode().RefillsTubes() && LevelControl::I().levelLoadCom) {
        board.levelDataRecoder.SyncCupData(this, false);
    } else {
        return;
    }
    Mode().SaveCurLevelCups();
}

void CupItemCtrl::GiveBack(Column& source, int layers, int colour, bool onTop) {
    auto& tube = static_cast<CupItemCtrl&>(source);
    tube.waterItemCtrl.waterOpAccessor->AddWater(layers, colour, onTop);
    waterItemCtrl.waterOpAccessor->SubWater(layers);
    tube.CheckCupIsCom(false);
    CheckCupIsCom(false);
    tube.m_cupItem->Hop();
}

bool CupItemCtrl::ShowCompletion() {
    CupCtrl& board = CupCtrl::Instance();
    if (Mode().BeginsWithFullTubes() && board.levelDataRecoder.cupStepRecoder.empty()) {
        m_cupItem->ShowComState();
        return false;
    }
    if (Contains(board.curInComingCups, cupItemData.index)) return false;
    board.AddInComingCups(cupItemData.index);
    LevelControl::I().SetCurLevelcomCupNum(board.itemControl.GetCurComFillCup());
    if (isInitComState) {
        m_cupItem->AfterCapEffect();
        board.RemoveCoimingCups(cupItemData.index);
    } else {
        m_cupItem->PlayComAnim();
    }
    if (Mode().RefillsTubes()) TakeNextLayers();
    return true;
}

void CupItemCtrl::PlayReceiveWaterAudio(bool isContinue) {
    if (isRecycled) return StopReceiveWaterAudio("回收停止播放倒水音效!!!：{0}");
    const bool wasPlaying = receiveWaterAudioID != -1 || receiveAudioPending;
    if (isContinue != wasPlaying) return;
    if (isContinue) {
        StopReceiveWaterAudio("isContinue停止播放倒水音效!!!{0}");
    } else if (Clock::I().timeScale != 1) {
        CLog::Log("时间缩放不为1，停止倒水音效!!!");
        receiveAudioPending = true;
        return;
    }
    receiveWaterAudioID = AudioCtrl::PlayAudio(SoundId::Pour);
    CLog::Log(Format(isContinue ? "isContinue播放倒水音效!!!{0}" : "播放新倒水音效!!!{0}", receiveWaterAudioID));
}

void CupItemCtrl::CloseReceiveWaterAudio(bool keepId) {
    const bool wasPlaying = receiveWaterAudioID != -1 || receiveAudioPending;
    StopReceiveWaterAudio("CloseReceiveWaterAudio停止倒水音效!!!{0}");
    receiveAudioPending = keepId && wasPlaying;
}

void CupItemCtrl::StopReceiveWaterAudio(const char* note) {
    receiveAudioPending = false;
    if (receiveWaterAudioID == -1) return;
    CLog::Log(Format(note, receiveWaterAudioID));
    AudioCtrl::StopAudio(std::exchange(receiveWaterAudioID, -1));
}

// --- life ---

void CupItemCtrl::ResetCup(bool isRecycle, bool resetWater) {
    if (!m_cupItem) return;
    CupCtrl& board = CupCtrl::Instance();
    isInitComState = false;
    if (cupStateCtrl && (isRecycle || resetWater)) cupStateCtrl->Disable();
    board.StopCheckComCor();
    startReceiveSwift = false;
    pushCupItemCtrl.clear();
    toCupItemCtrl = nullptr;
    speedAdjustor.SetMainDrive(nullptr);

    cupItemData.curPushDir = cupItemData.curReceiveDir = PushDir::None;
    tapMark.reset();
    m_cupItem->ResetCup();
    ResetPivot();
    SetInitPos(cupItemData.initPos, true);
    SetCupLocalEulerAng({});
    const bool isEndless = Mode().RefillsTubes();
    if (!isEndless) m_cupItem->ResetSortingOrder(true);

    if (resetWater && isEndless) {
        waterItemCtrl.ResetWater();
    } else if (resetWater) {
        const Tubes& start = board.levelDataRecoder.originCupDatas;
        const size_t index = static_cast<size_t>(cupItemData.index);
        const Tube layers = index < start.size() ? start[index] : Tube();
        CLog::Log(Format("{0}:{1}", cupItemData.index, layers.size()));
        waterItemCtrl.ResetWater(layers);
    }
    pushWaterStrategy->ResetStrategy();
    cupItemData.operateWaterNum = 0;
    if (isRecycle || resetWater) board.curInComingCups.clear();  // else only this one changes
    if (!resetWater || isRecycle || !waterItemCtrl.waterOpAccessor) return;
    OnWatersLoaded();
    waterItemCtrl.waterOpAccessor->GetPareOperateColorID(true);
}

void CupItemCtrl::Recycle() {
    CLog::Log("回收试管！！！");
    isRecycled = true;
    ResetCup(true, false);
    waterItemCtrl.Recycle();
    if (ICupItem* view = std::exchange(m_cupItem, nullptr).Get()) view->Recycle();
    CloseReceiveWaterAudio(false);
    DestroyNow(this);
}

}  // namespace DrombPuzzle
