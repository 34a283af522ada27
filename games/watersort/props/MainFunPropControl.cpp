#include "games/watersort/props/MainFunPropControl.h"

#include "engine/scene/SceneObject.h"
#include "framework/tools/CLog.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/ConfigHelper.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/props/MainFunPropItem.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/services/AdControl.h"

namespace DrombPuzzle {

using GameFramework::DataManagerPool;

// --- making ---

MainFunPropControl::MainFunPropControl(ItemType type)
    : propType(type), itemConfig(ConfigHelper::GetItemConfigByItemType(static_cast<int>(type))) {
    if (!itemConfig) {
        CLog::Error(Format("不存在道具配置：{0}", type));
        return;
    }
    const ProcessControl& process = ProcessControl::I();
    unlockLv = process.isVideoStickModel ? 1 : itemConfig->UnlockLv;
    initNum = itemConfig->InitItemNum;
    addNumByAD = itemConfig->AddNumByAD;
    videoID = itemConfig->VideoID;
    iconName = itemConfig->IconImgName;
    iconAtlasName = process.mainFunUI_AtlasN();
    rawIndex = process.GetItemRawIndex(itemConfig);
}

void MainFunPropControl::Begin() {
    CheckUnlockItem();
    const auto old = DataManagerPool::GetModel<PropManager>();
    if (old && old->propData()) ReadOldPropData(*old->propData());
}

void MainFunPropControl::CheckUnlockItem() {
    if (!IsOffered()) {
        Data().isUnlock = false;
    } else if (!IsUnlock() && itemConfig && LevelControl::I().CurLevelIndex() >= unlockLv) {
        Data().isUnlock = true;
        SetCurHaveNum(curHaveNum() + initNum);  // a festival may have given some before
        constexpr float IntroSeconds = 7;
        const bool isNews = LevelControl::I().CurLevelIndex() == unlockLv;
        if (isNews && !ProcessControl::I().isVideoStickModel) introTime = IntroSeconds;  // films show all at once
    }
}

void MainFunPropControl::SetCurHaveNum(int count) {
    const bool isMore = count > curHaveNum();
    Data().curHaveNum = count;
    if (isMore) LevelControl::I().SaveSoon();
}

// --- using ---

CupItemControl& MainFunPropControl::Cups() { return CupCtrl::Instance().itemControl; }
MainFunUICtrl& MainFunPropControl::Screen() { return MainFunUICtrl::Instance(); }

bool MainFunPropControl::IsCanClickItem() const { return !isStartUse && !isUsing && Cups().CheckWaterOperateIsOver(); }

void MainFunPropControl::Use(int num, bool) {
    if (curHaveNum() < num) return;
    SetCurHaveNum(curHaveNum() - num);
    StartUse(num, num, true);
}

bool MainFunPropControl::StartUse(int payment, int num, bool report) {
    Cups().PutDownSelected();
    paid = payment;
    isBegun = false;
    isStartUse = true;
    LevelControl::I().haveUseItem = true;
    if (!PropOperate()) return false;
    if (report) {
        isBegun = true;
        ReportItemCost(-num);
    }
    return true;
}

void MainFunPropControl::GiveBack() {
    if (const int payment = std::exchange(paid, 0)) AddItemNum(payment, isBegun);
    UseOver();
}

void MainFunPropControl::UseItemByAD() {
    if (addNumByAD != 0 || !LevelControl::I().IsInLevel())  // left meanwhile: it is for the next level
        AddItemNum(std::max(addNumByAD, 1), true);
    else
        StartUse(1, 1, false);  // the video has paid for it
}

void MainFunPropControl::AddItemNum(int num, bool report) {
    SetCurHaveNum(curHaveNum() + num);
    if (report) ReportItemGet(num);
}

// --- reports ---

void MainFunPropControl::ReportItemCost(int num) {
    if (itemConfig) AdControl::I().ReportPropCost(*itemConfig, num, curHaveNum());
}
void MainFunPropControl::ReportItemGet(int num) {
    if (itemConfig) AdControl::I().ReportPropGet(*itemConfig, num, curHaveNum());
}

// --- its button ---

void MainFunPropControl::AfterLoadMainFunItem(SceneObject* object) {
    if (!object) return;
    if (mainFunPropItem) return Pool().UnSpawn(object);
    if (const auto& placed = Screen().AfterLoadItem_MainFunUI) placed(object);
    BindItem<UI::MainMenu::MainFunPropItem>(object)->SetData(this);
    SetPosX(posX);
}

void MainFunPropControl::SetPosX(float x) {
    posX = x;
    if (mainFunPropItem && mainFunPropItem->gameObject) mainFunPropItem->gameObject->SetAnchoredPosition({x, 0});
}

void MainFunPropControl::RecycleItem() {
    fsmManager.DestoryFsm();
    curItemState = ItemState::None;
    auto* item = std::exchange(mainFunPropItem, nullptr).Get();
    if (!item) return;
    if (item->gameObject) item->gameObject->SetParent(LevelControl::I().UIRootRect(), Keep::Local);
    item->Recycle();
}

ItemState MainFunPropControl::Step(ItemState face) {
    if (introTime > 0) isShowTipGuide = (introTime -= Clock::I().delta) > 0;
    if (mainFunPropItem) {
        if (!isStartUse && !isUsing) mainFunPropItem->RefreshTipGuideAima();
        const bool buys = addNumByAD != 0 && curHaveNum() == 0;  // a video can always be watched
        mainFunPropItem->SetMask(!buys && !IsCanClickItem());
    }
    const bool has = curHaveNum() > 0;
    switch (face) {
        case ItemState::NormalBtn:
            if (isStartForceGuide) return ItemState::ForceGuide;
            if (!has) return ItemState::VideoBtnGray;
            if (isStartUse) return ItemState::NormalBtnGray;
            if (mainFunPropItem) mainFunPropItem->RefreshCurItemState(face);
            return face;
        case ItemState::NormalBtnGray: return isStartUse ? face : ItemState::NormalBtn;
        case ItemState::VideoBtn:
            if (isStartForceGuide) return ItemState::ForceGuide;
            return isStartUse ? ItemState::VideoBtnGray : has ? ItemState::NormalBtn : face;
        case ItemState::VideoBtnGray: return !isStartUse ? ItemState::VideoBtn : has ? ItemState::NormalBtnGray : face;
        case ItemState::ForceGuide:
            return !isStartUse ? face : has ? ItemState::NormalBtnGray : ItemState::VideoBtnGray;
        case ItemState::None: return face;
    }
    return face;
}

using PropFsm = GameFramework::Fsm::IFsm<MainFunPropControl>;

/// A state of the button's machine shows one face.
template <ItemState Face>
class PropButtonState final : public GameFramework::Fsm::FsmState<MainFunPropControl> {
    void OnEnter(PropFsm* fsm) override {
        CLog::LogByColor(LogTAG::GameTAG1, "00FF00", Format("{0}进入{1}按钮状态", fsm->Owner()->propType, Face));
        if (auto* item = fsm->Owner()->mainFunPropItem.Get()) item->RefreshCurItemState(Face);
    }
    void OnUpdate(PropFsm* fsm, float, float) override;
    void OnLeave(PropFsm* fsm, bool) override {
        if (Face != ItemState::ForceGuide) return;
        LevelEvents::TellAll(&LevelEvents::OnForcedProp);
        fsm->Owner()->isStartForceGuide = false;
    }
};

namespace {

using NormalBtnState = PropButtonState<ItemState::NormalBtn>;
using NormalBtnGrayState = PropButtonState<ItemState::NormalBtnGray>;
using VideoBtnState = PropButtonState<ItemState::VideoBtn>;
using VideoBtnGrayState = PropButtonState<ItemState::VideoBtnGray>;
using ForceGuideState = PropButtonState<ItemState::ForceGuide>;

const std::type_info& StateOf(ItemState face) {
    switch (face) {
        case ItemState::NormalBtnGray: return typeid(NormalBtnGrayState);
        case ItemState::VideoBtn: return typeid(VideoBtnState);
        case ItemState::VideoBtnGray: return typeid(VideoBtnGrayState);
        case ItemState::ForceGuide: return typeid(ForceGuideState);
        default: return typeid(NormalBtnState);
    }
}

}  // namespace

template <ItemState Face>
void PropButtonState<Face>::OnUpdate(PropFsm* fsm, float, float) {
    if (const ItemState next = fsm->Owner()->Step(Face); next != Face) ChangeState(fsm, StateOf(next));
}

void MainFunPropControl::CreateFsm() {
    fsmManager.Regist(EnumName(propType), this,
                      {New<NormalBtnState>(), New<NormalBtnGrayState>(), New<VideoBtnState>(), New<VideoBtnGrayState>(),
                       New<ForceGuideState>()});
    const bool has = curHaveNum() > 0;
    fsmManager.StartState(StateOf(isUsing ? (has ? ItemState::NormalBtnGray : ItemState::VideoBtnGray)
                                          : (has ? ItemState::NormalBtn : ItemState::VideoBtn)));
}

}  // namespace DrombPuzzle
