#include "games/watersort/board/LevelLoader.h"

#include "engine/scene/SceneObject.h"
#include "framework/tools/CLog.h"
#include "games/watersort/board/BoardSticks.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/board/views/CupItem.h"
#include "games/watersort/data/ExtesionMethod.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/modes/LevelControl.h"

namespace DrombPuzzle {

void LevelLoader::LoadLevelCups(SceneObject* area, std::function<void()> loaded) {
    CupCtrl& board = CupCtrl::Instance();
    LevelControl& level = LevelControl::I();
    StopLoadCupItemCor();
    board.isHaveComing = false;
    level.curNeedComCups = 0;
    loadComAction = std::move(loaded);
    areaRect = area;

    board.itemControl.isCheckDrag = false;
    board.cupItem_ABPath = level.hasSticks ? "ui/MainMenu/items/StickItem" : level.Mode().TubePath();
    level.InitLevel();
    waters = level.Mode().LevelStrings();
    // the tubes of a kept board have their order already, and its steps count on it
    if (!level.Mode().IsBoardKept()) level.LevelDataMix(waters);
    LevelEvents::TellAll(&LevelEvents::OnLayOut, waters);

    LoadCupByDatas(area, Cups(), [this](SceneObject* object, int) {
        if (areaRect)
            OnCupSpawned(object);
        else
            Pool().UnSpawn(object);
    });
}

void LevelLoader::LoadCupByDatas(SceneObject* area, std::vector<int> cupsPerRow,
                                 GameFramework::ObjectPool::PooledRows::ShowRow spawned) {
    curCupLines = cupsPerRow;
    PrepareRows(area, static_cast<int>(cupsPerRow.size()));
    totalCupNum = std::accumulate(cupsPerRow.begin(), cupsPerRow.end(), 0);
    tubes.Fill(Pool(), CupCtrl::Instance().cupItem_ABPath, totalCupNum, std::move(spawned));
}

void LevelLoader::PrepareRows(SceneObject* area, int rows) {
    targetInitPos.clear();
    if (!area || rows < 1) return;
    const Vec2 size = area->Size();
    const BoardSticks& sticks = BoardSticks::I();
    const bool isStick = LevelControl::I().hasSticks && rows == 2;
    constexpr float StickFoot = 112;
    const float rowHeight = size.y / static_cast<float>(rows) - (isStick ? StickFoot : 0);
    const float rowDistance = rowHeight + (isStick ? sticks.RowGap() : 0);

    CupCtrl::Instance().cupSizeAdpatSystem.SetCurCupSizeV(rowHeight, size.x, 0);
    CLog::Log(Format("PrepareLoad:{0}:{1}", rowHeight, sticks.PieceHeight()));
    for (int row = 0; row < rows; ++row) {
        SceneObject* object = area->Child(row);
        if (!object) object = SceneObject::Make("obj" + std::to_string(row), area);
        object->SetAnchors({0.5f, 1});
        object->SetSize({size.x, rowHeight});
        object->SetAnchoredPosition(
            {0, rows == 1 ? -size.y / 2 : -(rowHeight / 2 + static_cast<float>(row) * rowDistance)});
        targetInitPos.push_back(Sizes().GetTargetPosMidDif(curCupLines[static_cast<size_t>(row)], size.x, rows));
    }
}

void LevelLoader::OnCupSpawned(SceneObject* object) {
    CupItemControl& board = CupCtrl::Instance().itemControl;
    const size_t index = board.Columns().size();
    size_t row = 0, slot = index;
    while (row < curCupLines.size() && slot >= static_cast<size_t>(curCupLines[row]))
        slot -= static_cast<size_t>(curCupLines[row++]);
    if (row == curCupLines.size()) row = 0;
    ExtesionMethod::NodeInitSetV(object, areaRect->Child(static_cast<int>(row)));

    CupItemData data;
    data.index = static_cast<int>(index);
    data.waterDates = index < waters.size() ? waters[index] : "#";
    data.lineIndex = static_cast<int>(row);
    if (slot < targetInitPos[row].size()) data.initPos = targetInitPos[row][slot];
    data.waterNum = std::max(CurCupWaterNum(), static_cast<int>(Split(data.waterDates, '/').size()));
    const bool isFilled = data.waterDates.size() > 1 && data.waterDates[0] != '0' && data.waterDates[0] != '#';
    LevelControl::I().curNeedComCups += isFilled;

    if (Column* column = board.BindColumn(object, data))
        column->DropIn(0.035f * static_cast<float>(slot) + 0.07f * static_cast<float>(row));
    if (static_cast<int>(index) + 1 == totalCupNum) Loaded();
}

void LevelLoader::Loaded() {
    CLog::Log("关卡加载完成");
    CupCtrl& board = CupCtrl::Instance();
    if (loadComAction) std::exchange(loadComAction, {})();
    board.levelDataRecoder.RecordOriginLevelDatas(true);
    LevelControl::I().levelLoadCom = true;
    LevelEvents::TellAll(&LevelEvents::OnBoard);
    board.GoOnIfWon();
}

// --- the current level ---

std::vector<int> LevelLoader::Cups() const {
    LevelControl& level = LevelControl::I();
    std::vector<int> cups = level.Mode().CupsPerRow();
    if (cups.empty() || level.Mode().RefillsTubes()) return cups;
    const int number = level.CurModelLevelIndex();
    cups.back() += Contains(level.UseAddCupLevels(), number) + Contains(level.replayAddCupLvs(), number);
    return cups;
}

int LevelLoader::CurCupWaterNum() const { return LevelMode::Current().LayersPerTube(); }

int LevelLoader::GetCurCupLinesMaxCupNum() const {
    return curCupLines.empty() ? 0 : *std::max_element(curCupLines.begin(), curCupLines.end());
}

}  // namespace DrombPuzzle
