#include "games/watersort/props/AddCupItemControl.h"

#include "engine/scene/SceneObject.h"
#include "framework/tools/CLog.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/board/Column.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/toolkit/WindowsByName.h"

namespace DrombPuzzle {

namespace {

/// Sticks instead of tubes.
bool AddsStick() { return LevelControl::I().hasSticks; }

}  // namespace

AddCupItemControl::AddCupItemControl() : SavedProp(ItemType::AddCup) {
    isNeedGray = true;
    SetIconName();
    Begin();
    isUsing = isStartUse = IsUsedHere();
}

void AddCupItemControl::ReadOldPropData(const PropData& old) {
    SetCurHaveNum(old.addCupItemNum);
    for (const int level : old.isAlreadyAddCupLevels) AddOnce(PlayerProgress::I().UseAddCupLevels(), level);
}

void AddCupItemControl::SetIconName() {
    iconName = ProcessControl::I().isOpenIOS_CSK ? "jyv_yx_yp" : "jyv_yx_yp1";
    if (AddsStick()) iconName = "jyv_yx_sk";
}

std::string AddCupItemControl::GetGuideStr() const {
    return AddsStick() ? LangConfigHelper::StickModel_addItemTip() : LangConfigHelper::Guide_AddCup();
}
std::string AddCupItemControl::GetGrayTipStr() const {
    if (AddsStick()) return LangConfigHelper::StickModel_AddTip();
    return Switches().isOpenDeadReplay ? LangConfigHelper::DeadReplay_AddD() : LangConfigHelper::MainFunUI_AddTip();
}

bool AddCupItemControl::IsUsedHere() const {
    return Contains(LevelControl::I().UseAddCupLevels(), LevelControl::I().CurModelLevelIndex());
}

void AddCupItemControl::RecodeAddCupLevel() {
    AddOnce(LevelControl::I().UseAddCupLevels(), LevelControl::I().CurModelLevelIndex());
}

bool AddCupItemControl::IsCanClickItem() const {
    return !IsWindowOpen("ItemUseGuideUI") && Cups().CheckWaterOperateIsOver();
}

bool AddCupItemControl::PropOperate() {
    AddOneCup(false);
    return isStartUse;
}

void AddCupItemControl::AddOneCup(bool isDeadReplay) {
    LevelControl::I().haveUseItem = true;
    const std::vector<Ref<Column>> columns = Cups().Columns();
    if (columns.empty()) return Refuse(isDeadReplay);
    scope.Start(Load(columns.back(), isDeadReplay));
}

void AddCupItemControl::Refuse(bool isDeadReplay) {
    if (isDeadReplay)
        AddItemNum(1, true);  // it was paid for, too
    else
        GiveBack();
}

Routine AddCupItemControl::Load(Ref<Column> last, bool isDeadReplay) {
    const Ref<SceneObject> object = co_await Pool().SpawnLater(CupCtrl::Instance().cupItem_ABPath);
    CLog::Log("加载试管完成：AfterAddOneCup！！！");
    // another level, or another tube, may have come meanwhile
    if (const auto columns = Cups().Columns(); object && last && !columns.empty() && columns.back() == last) {
        AfterAddOneCup(object.Get(), *last, isDeadReplay);
        co_return;
    }
    if (object) Pool().UnSpawn(object.Get());
    Refuse(isDeadReplay);
}

namespace {

/// The places of `count` tubes in the last row. All tubes shrink when it becomes the longest.
std::vector<Vec2> MakeRoom(const SceneObject& row, int count) {
    CupCtrl& board = CupCtrl::Instance();
    const Vec2 size = row.Size();
    if (board.levelLoader.Cups().front() < count) {
        board.cupSizeAdpatSystem.SetCurCupSizeV(size.y, size.x, count);
        for (const auto& cup : board.itemControl.Columns())
            if (cup) cup->SetCupSize();
    }
    const LevelConfig* level = LevelControl::I().curLevelConfig;
    const int rows = level ? level->cpuLine : 1;
    CLog::Log(Format("计算位置：{0}：{1}：{2}", count, size.x, rows));
    return Sizes().GetTargetPosMidDif(count, size.x, rows);
}

void MoveLastTubes(const std::vector<Vec2>& places) {
    const std::vector<Ref<Column>> cups = CupCtrl::Instance().itemControl.Columns();
    for (size_t i = 0; i < places.size(); ++i) {
        const size_t index = cups.size() - places.size() + i;
        Column* cup = index < cups.size() ? cups[index].Get() : nullptr;
        if (!cup) continue;
        if (!cup->IsIdle()) cup->isResetCup = true;
        cup->SetInitPos(places[i], true);
        CLog::Log(Format("更新新位置{0}：{1}", index, places[i].x));
    }
}

}  // namespace

void AddCupItemControl::AfterAddOneCup(SceneObject* object, const Column& last, bool isDeadReplay) {
    SceneObject* row = CupCtrl::Instance().cupAreaRect->Child(last.Place().row);
    ExtesionMethod::NodeInitSetV(object, row);  // first, as a tube from the pool may stand in the row already
    const std::vector<Vec2> places = MakeRoom(*row, last.Place().cupsInRow);

    CupItemData data;
    data.index = static_cast<int>(Cups().Columns().size());
    data.waterDates = "#";
    data.lineIndex = last.cupItemData.lineIndex;
    data.initPos = places.back();
    data.isNeedInitShowEff = true;
    CLog::Log(Format("新位置：{0}", data.initPos.x));
    Cups().BindColumn(object, data);
    MoveLastTubes(places);
    AudioCtrl::PlayAudio(SoundId::NewTube);

    LevelControl& level = LevelControl::I();
    if (isDeadReplay)
        level.replayAddCupLvs().push_back(level.CurModelLevelIndex());
    else
        RecodeAddCupLevel();
    level.SaveSoon();
    isUsing = true;
    Screen().CheckCurLevelIsHaveWay();
    LevelEvents::TellAll(&LevelEvents::OnTubeAdded);
}

}  // namespace DrombPuzzle
