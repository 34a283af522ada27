#include "games/watersort/board/CupItemControl.h"

#include "engine/scene/SceneObject.h"
#include "framework/tools/CLog.h"
#include "framework/tools/RandomHelper.h"
#include "games/watersort/board/BoardSticks.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/board/Reshuffle.h"
#include "games/watersort/board/views/CupItem.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/LevelMode.h"

namespace DrombPuzzle {
namespace {

/// They answer instead of the tubes, where they stand.
BoardSticks* Sticks() { return LevelControl::I().hasSticks ? &BoardSticks::I() : nullptr; }

template <class F>
void ForEach(const std::vector<Ref<CupItemCtrl>>& cups, F&& change) {
    for (const auto& cup : std::vector(cups))
        if (cup) change(*cup);
}

const Tube& LayersOf(const Column& column) {
    return CupCtrl::Instance().levelDataRecoder.TubeAt(column.cupItemData.index);
}
int RoomIn(const Column& column) { return column.cupItemData.waterNum - static_cast<int>(LayersOf(column).size()); }

/// The faucet lets out what lies at the bottom, where the top finds no colour of its own.
bool FaucetLeadsOn(const Column& from, const Column& to) {
    const Tube &source = LayersOf(from), &target = LayersOf(to);
    return CupCtrl::Instance().IsFaucetReady() && !target.empty() && RunColour(source) != RunColour(target) &&
           CanPour(source, target, to.cupItemData.waterNum, PushWaterType::TapPush);
}

}  // namespace

// --- questions ---

bool CupItemControl::CheckAllCupIsIdel() const {
    if (const auto* sticks = Sticks()) return sticks->CheckAllCupIsIdel();
    return std::all_of(cupItemCtrls.begin(), cupItemCtrls.end(), [](const auto& cup) {
        return cup && cup->cupStateCtrl && cup->cupStateCtrl->CurCupIsIdelState();
    });
}

bool CupItemControl::CheckWaterOperateIsOver() const {
    if (const auto* sticks = Sticks()) return sticks->CheckWaterOperateIsOver();
    return !cupItemCtrls.empty() && std::all_of(cupItemCtrls.begin(), cupItemCtrls.end(), [](const auto& cup) {
        return cup && cup->cupStateCtrl && cup->cupStateCtrl->CheckWaterOperateIsOver();
    });
}

bool CupItemControl::CheckHaveEmptyCup() const {
    if (const auto* sticks = Sticks()) return sticks->CheckHaveEmptyStick();
    return std::any_of(cupItemCtrls.begin(), cupItemCtrls.end(),
                       [](const auto& cup) { return cup && cup->IsEmptyCup(); });
}

int CupItemControl::GetCurComFillCup() const {
    if (const auto* sticks = Sticks()) return sticks->GetCurComFillStick();
    return static_cast<int>(std::count_if(cupItemCtrls.begin(), cupItemCtrls.end(),
                                          [](const auto& cup) { return cup && cup->cupItemData.isFillCom; }));
}

CupItemCtrl* CupItemControl::GetCupItemCtrlByIndex(int index) const {
    for (const auto& cup : cupItemCtrls)
        if (cup && cup->cupItemData.index == index) return cup.Get();
    return nullptr;
}

// --- columns ---

std::vector<Ref<Column>> CupItemControl::Columns() const {
    if (const auto* sticks = Sticks()) return sticks->Columns();
    return {cupItemCtrls.begin(), cupItemCtrls.end()};
}

Column* CupItemControl::GetColumnByIndex(int index) const {
    for (const Ref<Column>& column : Columns())
        if (column && column->cupItemData.index == index) return column.Get();
    return nullptr;
}

Column* CupItemControl::BindColumn(SceneObject* object, const CupItemData& data) {
    if (auto* sticks = Sticks()) return sticks->AddStick(object, data);
    const auto index = static_cast<size_t>(data.index);
    cupItemCtrls.insert(cupItemCtrls.begin() + data.index, nullptr);
    CupItemCtrl* own = LevelMode::Current().BindTube(object, data);
    cupItemCtrls[index] = own ? own : BindItem<UI::MainMenu::CupItem>(object)->SetData(data);
    return cupItemCtrls[index].Get();
}

void CupItemControl::PutDownSelected() {
    if (auto* sticks = Sticks()) return sticks->PutDownSelected();
    if (!CurSelectCupItem || CurSelectCupItem->IsIdle()) return;
    CurSelectCupItem->isResetCup = true;
    CurSelectCupItem = nullptr;
}

/// Layers that can only be pushed to and fro between tubes of their colour lead nowhere.
bool CupItemControl::LeadsOn(const Column& from, const Column& to) const {
    const Tube &source = LayersOf(from), &target = LayersOf(to);
    if (source.empty() || IsFullOneColour(source, from.cupItemData.waterNum)) return false;
    if (target.empty()) return !IsPure(source);
    const int run = RunLength(source), colour = RunColour(source);
    if (RunColour(target) != colour || RoomIn(to) < 1) return false;
    if (RoomIn(to) >= run || IsPure(target)) return true;
    int room = 0;  // several may take the run between them
    for (const Ref<Column>& column : Columns())
        if (column && column != &from && RunColour(LayersOf(*column)) == colour) room += RoomIn(*column);
    return room >= run;
}

bool CupItemControl::IsRefillDue() const {
    const LevelDataRecoder& record = CupCtrl::Instance().levelDataRecoder;
    return LevelMode::Current().RefillsTubes() &&
           (!CupCtrl::Instance().curInComingCups.empty() ||
            std::any_of(cupItemCtrls.begin(), cupItemCtrls.end(),
                        [&](const auto& cup) { return cup && record.IsTubeFullOneColour(cup.Get()); }));
}

bool CupItemControl::CanCompleteOne() const {
    Tube layers;
    int capacity = std::numeric_limits<int>::max();
    for (const Tube& tube : CupCtrl::Instance().levelDataRecoder.curCupDatas)
        layers.insert(layers.end(), tube.begin(), tube.end());
    for (const Ref<Column>& column : Columns())
        if (column) capacity = std::min(capacity, column->cupItemData.waterNum);
    return HasWholeColour(layers, capacity);
}

std::optional<IStep> CupItemControl::GetNextStep() const {
    if (!CanCompleteOne()) return {};
    const std::vector<Ref<Column>> columns = Columns();
    std::optional<IStep> withFaucet;  // which a hint spends only where nothing else leads on
    for (size_t from = 0; from < columns.size(); ++from)
        for (size_t to = 0; to < columns.size(); ++to) {
            if (from == to || !columns[from] || !columns[to]) continue;
            const IStep step{static_cast<int>(from), static_cast<int>(to)};
            if (LeadsOn(*columns[from], *columns[to])) return step;
            if (!withFaucet && FaucetLeadsOn(*columns[from], *columns[to])) withFaucet = step;
        }
    return withFaucet;
}

void CupItemControl::GetCurCupDatas(Tubes& board) const {
    if (const auto* sticks = Sticks()) return sticks->GetCurCupDatas(board);
    board.clear();
    for (const auto& cup : cupItemCtrls) {
        Tube& layers = board.emplace_back();
        if (cup) cup->waterItemCtrl.GetWaterInfoList(layers);
    }
}

std::vector<std::string> CupItemControl::GetCurCupStrA() const {
    std::vector<std::string> texts;
    if (const auto* sticks = Sticks()) {
        Tubes board;
        sticks->GetCurCupDatas(board);
        for (const Tube& pieces : board) texts.push_back(TubeText(pieces));
        return texts;
    }
    for (const auto& cup : cupItemCtrls) texts.push_back(cup ? cup->waterItemCtrl.GetWaterInfoStr(true) : "");
    return texts;
}

bool CupItemControl::HaveCupInRev() const {
    return !LevelMode::Current().IsRefilling() &&
           std::any_of(cupItemCtrls.begin(), cupItemCtrls.end(), [](const auto& cup) { return cup && cup->isRev; });
}

bool CupItemControl::IsLoaded() const {
    return std::all_of(cupItemCtrls.begin(), cupItemCtrls.end(),
                       [](const auto& cup) { return cup && cup->cupStateCtrl && cup->waterItemCtrl.waterOpAccessor; });
}

std::vector<int> CupItemControl::CupsPerRow() const {
    std::vector<int> rows;
    for (const auto& cup : cupItemCtrls) {
        const auto row = static_cast<size_t>(cup ? cup->cupItemData.lineIndex : 0);
        if (row >= rows.size()) rows.resize(row + 1);
        ++rows[row];
    }
    return rows;
}

// --- changes of the whole board ---

void CupItemControl::ResetAllCups() {
    if (!cupItemCtrls.empty()) {
        // an endless board has no start to go back to: it is dealt anew
        if (LevelMode::Current().RefillsTubes())
            ResetAllCups_Endless();
        else
            CupCtrl::Instance().levelDataRecoder.Restart();
        CupCtrl::Instance().levelDataRecoder.cupStepRecoder.clear();
        ForEach(cupItemCtrls, [](CupItemCtrl& cup) {
            if (cup.isLeaving) return;  // the deal itself may have completed it: its show must go on to the next layers
            cup.ResetCup(false, true);
            if (cup.m_cupItem) cup.m_cupItem->Hop();
        });
        ForEach(cupItemCtrls, [](CupItemCtrl& cup) {
            if (cup.isLeaving) CupCtrl::Instance().AddInComingCups(cup.cupItemData.index);
        });
        CurSelectCupItem = nullptr;
        LevelMode::Current().SaveCurLevelCups();
    }
    BoardSticks::I().ResetAllCups();
}

void CupItemControl::ResetAllCups_Endless() {
    CupCtrl::Instance().isReRanking = true;
    LevelDataRecoder& record = CupCtrl::Instance().levelDataRecoder;
    std::vector<int> capacities;
    for (const Ref<Column>& column : Columns()) capacities.push_back(column ? column->cupItemData.waterNum : 0);
    Tubes board;
    record.CopyLevelDatas(board);
    board.resize(capacities.size());
    record.UpdateLevelDatas(ReshuffleToSolvable(board, capacities, RandomHelper::Shuffle<int>));
    record.cupStepRecoder.clear();  // what was poured before can't be taken back on the new board
    if (auto* sticks = Sticks()) return sticks->Deal(record.curCupDatas);

    ForEach(cupItemCtrls, [&](CupItemCtrl& cup) {
        cup.waterItemCtrl.ResetCurColors(record.GetCupData(cup.cupItemData.index));
        if (auto& layers = cup.waterItemCtrl.waterOpAccessor) layers->GetPareOperateColorID(true);
        // the deal may have filled it with one colour; a lifted one must not pour that away
        if (cup.cupStateCtrl && cup.cupStateCtrl->CurCupIsUpState()) cup.isResetCup = true;
        cup.CheckCupIsCom(true);
    });
}

void CupItemControl::Cheer() {
    if (auto* sticks = Sticks()) return sticks->Cheer();
    const float apart = 0.8f / static_cast<float>(std::max(8, GetCurComFillCup()));
    float delay = 0;
    ForEach(cupItemCtrls, [&](CupItemCtrl& cup) {
        if (cup.m_cupItem && cup.cupItemData.isFillCom) cup.m_cupItem->Cheer(std::exchange(delay, delay + apart));
    });
}

void CupItemControl::RecycleCups() {
    CLog::Log("回收所有试管");
    StopAllReceiveWaterAudio(false);
    ForEach(std::exchange(cupItemCtrls, {}), [](CupItemCtrl& cup) { cup.Recycle(); });
    CurSelectCupItem = CurEnterCupItem = nullptr;
}

Vec2 CupItemControl::ResetCurCupSizeAndPos(SceneObject* area, SceneObject* reservedRow, int reservedSlot,
                                           const std::vector<int>& cupsPerRow) {
    constexpr int Rows = 2;  // only boards of two rows change their length
    ForEach(cupItemCtrls, [](CupItemCtrl& cup) { cup.SetCupSize(); });
    Vec2 reserved;
    size_t next = 0;
    for (size_t row = 0; row < cupsPerRow.size(); ++row) {
        SceneObject* rowObject = area->Child(static_cast<int>(row));
        if (!rowObject) break;
        CLog::Log(Format("刷新第{0}行管子数：{1}", row + 1, cupsPerRow[row]));
        const std::vector<Vec2> places = Sizes().GetTargetPosMidDif(cupsPerRow[row], rowObject->Size().x, Rows);
        for (size_t slot = 0; slot < places.size(); ++slot) {
            if (rowObject == reservedRow && static_cast<int>(slot) == reservedSlot) {
                reserved = places[slot];  // the new tube takes its number only when it arrives
                continue;
            }
            const size_t index = next++;
            CupItemCtrl* cup = index < cupItemCtrls.size() ? cupItemCtrls[index].Get() : nullptr;
            if (!cup) continue;
            cup->cupItemData.index = static_cast<int>(index);
            cup->SetInitPos(places[slot], cup->cupStateCtrl && cup->cupStateCtrl->CurCupIsInitPos());
        }
    }
    return reserved;
}

void CupItemControl::StopAllReceiveWaterAudio(bool keepId) {
    ForEach(cupItemCtrls, [&](CupItemCtrl& cup) { cup.CloseReceiveWaterAudio(keepId); });
}

void CupItemControl::ContinueReceiveWaterAudio() {
    ForEach(cupItemCtrls, [](CupItemCtrl& cup) {
        CLog::Log("继续播放倒水音效!!!");
        cup.PlayReceiveWaterAudio(true);
    });
}

void CupItemControl::PlayRearrAnim() {
    ForEach(cupItemCtrls, [](CupItemCtrl& cup) { cup.PlayRearrAnima(); });
}

void CupItemControl::StopAnim() {
    ForEach(cupItemCtrls, [](CupItemCtrl& cup) { cup.StopAnim(); });
}

// --- one tube more ---

void CupItemControl::LoadCupItemInEndless(SceneObject* row, Vec2 position, int index, int slot, std::string waters) {
    const InsertedCup request{row, position, index, slot, std::move(waters)};
    Pool().SpawnFor(this, "ui/MainMenu/items/cupitem", [this, request](SceneObject* object) {
        if (request.row) OnEndlessCupSpawned(object, request);
        return static_cast<bool>(request.row);
    });
}

CupItemControl::InsertedCup CupItemControl::LayOutRows(int reserved) {
    SceneObject* area = CupCtrl::Instance().cupAreaRect.Get();
    const int count = static_cast<int>(cupItemCtrls.size()) + (reserved >= 0);
    const int first = CupsPerRow().size() > 1 ? (count + 1) / 2 : count;
    InsertedCup place;
    for (int number = 0, next = 0; number < count; ++number) {
        const int row = number < first ? 0 : 1, slot = row == 0 ? number : number - first;
        SceneObject* rowObject = area->Child(row);
        if (!rowObject) break;
        if (number == reserved) {
            place.row = rowObject;
            place.slot = slot;
            continue;
        }
        if (CupItemCtrl* cup = cupItemCtrls[static_cast<size_t>(next++)].Get()) cup->m_cupItem->StandIn(rowObject);
    }
    place.position = CupCtrl::Instance().ResetCurCupSizeAndPos(area, place.row.Get(), place.row ? place.slot : -1,
                                                               first, {first, count - first});
    if (reserved >= 0)
        CLog::Log(Format("RefreshEndlessModelWater:{0}:{1}:{2}:{3}:{4}:{5}", first, place.row ? place.row->Name() : "",
                         place.slot, reserved, first, count - first));
    return place;
}

void CupItemControl::InsertBehind(CupItemCtrl& cup, std::string waters) {
    const int index = cup.cupItemData.index + 1;
    const InsertedCup place = LayOutRows(index);
    if (place.row) LoadCupItemInEndless(place.row.Get(), place.position, index, place.slot, std::move(waters));
}

void CupItemControl::TakeOut(CupItemCtrl& cup) {
    CupCtrl::Instance().levelDataRecoder.RemoveCupData(cup.cupItemData.index);
    std::erase(cupItemCtrls, &cup);
    for (size_t i = 0; i < cupItemCtrls.size(); ++i)  // nobody asks for a neighbour's layers meanwhile
        if (cupItemCtrls[i]) cupItemCtrls[i]->cupItemData.index = static_cast<int>(i);
    cup.Recycle();
    LayOutRows(-1);
}

void CupItemControl::OnEndlessCupSpawned(SceneObject* object, const InsertedCup& request) {
    ExtesionMethod::NodeInitSetV(object, request.row.Get());
    object->SetPlace(request.slot);
    CupItemData data;
    data.isNeedInitShowEff = true;
    data.index = std::clamp(request.index, 0, static_cast<int>(cupItemCtrls.size()));
    data.waterDates = request.waters;
    data.initPos = request.position;
    data.waterNum = LevelMode::Current().LayersPerTube();

    // record, list, numbers and steps change together, so that no pour meets a neighbour's layers
    CupCtrl::Instance().levelDataRecoder.InsertCupData(data.index, "");
    for (auto cup = cupItemCtrls.begin() + data.index; cup != cupItemCtrls.end(); ++cup)
        if (*cup) ++(*cup)->cupItemData.index;
    const int below = data.index - 1;
    const int firstStep = below >= 0 && cupItemCtrls[static_cast<size_t>(below)]
                              ? cupItemCtrls[static_cast<size_t>(below)]->recodeIndex
                              : 0;
    for (int& completing : CupCtrl::Instance().curInComingCups) completing += completing >= data.index;
    BindColumn(object, data);
    CupCtrl::Instance().RemoveCoimingCups(below);  // now it has come back with all that belongs to it
    CupCtrl::Instance().levelDataRecoder.StepCorrect(firstStep, below);
}

}  // namespace DrombPuzzle
