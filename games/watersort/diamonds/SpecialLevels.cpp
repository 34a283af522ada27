#include "games/watersort/diamonds/SpecialLevels.h"

#include "framework/data/DataManagerPool.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/diamonds/DiamondPlaxpuzzleControl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/LevelManager.h"
#include "games/watersort/toolkit/WindowsByName.h"

namespace DrombPuzzle {

namespace {

/// They neither shine nor hold a diamond: those come with the next tubes.
bool HasSkewers() { return LevelControl::I().hasSticks; }
bool IsNewest() { return LevelControl::I().CurLevelIndex() == LevelControl::I().CurMaxLevelIndex(); }

LevelData& Saved() {
    static LevelData none;  // where the game has no record
    const auto manager = GameFramework::DataManagerPool::GetModel<LevelManager>();
    return manager ? manager->data : none = LevelData();
}

std::vector<int> ColoursOf(const std::vector<std::string>& tubes) {
    std::vector<int> colours;
    for (const std::string& tube : tubes)
        for (const std::string& layer : Split(tube, '/'))
            if (const auto colour = ParseInt(layer)) AddOnce(colours, *colour);
    return colours;
}

}  // namespace

// --- levels that shine ---

bool SpecialLevels::IsAlreadyShinming() const { return Switches().isOpenShinmingLevel && Saved().isAlreadyShinming; }

/// The first level after it may shine at once.
void SpecialLevels::CheckShinmingIsUnlock() {
    if (IsAlreadyShinming() || LevelControl::I().CurLevelIndex() < Settings().shinmingShowS) return;
    Saved().isAlreadyShinming = true;
    Saved().curShinmingLevelGap = ProcessControl::I().ShinmingShowGap();
}

bool SpecialLevels::IsShinmingLevel(const std::vector<std::string>& tubes) {
    if (!LevelMode::Current().IsOnPath()) return false;
    curIsShinmingLevel = false;
    CupCtrl::Instance().shiningColours.clear();
    CheckShinmingIsUnlock();
    if (!IsAlreadyShinming() || HasSkewers()) return false;
    const LevelControl& level = LevelControl::I();
    if (IsNewest()) {
        constexpr int fiveLayers = 5;
        if (Saved().curShinmingLevelGap < ProcessControl::I().ShinmingShowGap() || !level.curLevelConfig) return false;
        const int kind = level.curLevelConfig->cupWaterNum == fiveLayers ? fiveLayers : level.curLevelConfig->diffType;
        if (!Contains(Settings().shnimingShowL, kind)) return false;
    } else if (!Contains(Saved().shinmingLevelIndexs, level.CurLevelIndex())) {
        return false;
    }
    std::vector<int> colours = ColoursOf(tubes);
    const int share = static_cast<int>(colours.size()) * Settings().shnimingShowN / 100;
    CupCtrl::Instance().shiningColours = RandomHelper::RandomGetNum(colours, std::max(1, share));
    AddOnce(Saved().shinmingLevelIndexs, level.CurLevelIndex());
    return curIsShinmingLevel = true;
}

void SpecialLevels::AddShinmingLevelGap() {
    if (!IsAlreadyShinming()) return;
    if (std::exchange(curIsShinmingLevel, false)) Saved().curShinmingLevelGap = 0;
    ++Saved().curShinmingLevelGap;
}

// --- levels with a diamond ---

void SpecialLevels::CheckIsDiamondLevel() {
    if (!LevelMode::Current().IsOnPath() || HasSkewers()) {
        LevelControl::I().waitGetDiamond = curIsDiamondLevel = false;
        return;
    }
    LevelData& saved = Saved();
    const int level = LevelControl::I().CurLevelIndex();
    if (!DiamondPlaxpuzzleControl::I().EntryAlreadyUnlock()) {
        saved.curDiamondLevelGap = Settings().showDiamondGap;  // the first level afterwards may have one
        curIsDiamondLevel = false;
    } else if (IsNewest()) {
        curIsDiamondLevel =
            saved.curDiamondLevelGap >= Settings().showDiamondGap && !Contains(saved.alGetDiamongLevelIndexs, level);
        if (curIsDiamondLevel) AddOnce(saved.haveDiamondLevelIndexs, level);
    } else {
        curIsDiamondLevel = Contains(saved.haveDiamondLevelIndexs, level);
    }
    LevelControl::I().waitGetDiamond = curIsDiamondLevel;
}

void SpecialLevels::AddDiamondLevelGap() {
    if (!DiamondPlaxpuzzleControl::I().EntryAlreadyUnlock()) return;
    if (std::exchange(curIsDiamondLevel, false)) Saved().curDiamondLevelGap = 0;
    ++Saved().curDiamondLevelGap;
}

void SpecialLevels::OnBoard() {
    const CupCtrl& board = CupCtrl::Instance();
    const auto& tubes = board.itemControl.cupItemCtrls;
    const int filled = LevelControl::I().curNeedComCups;
    if (!curIsDiamondLevel || tubes.empty() || filled < 1) return;
    CheckIsDiamondLevel();
    std::vector<size_t> open;  // nobody completes a tube that is complete from the start
    for (size_t i = 0; i < std::min(tubes.size(), static_cast<size_t>(filled)); ++i)
        if (tubes[i] && !tubes[i]->cupItemData.isFillCom) open.push_back(i);
    const size_t drawn = open.empty() ? tubes.size() : RandomHelper::Random(open);
    for (size_t i = 0; i < tubes.size(); ++i)
        if (tubes[i]) tubes[i]->SetDiamond(curIsDiamondLevel && i == drawn);
}

void SpecialLevels::OnDiamond(CupItemCtrl& tube) {
    if (!curIsDiamondLevel) return;
    tube.SetDiamond(false);
    RecordAlGetDiamond();
    OpenWindow("CollectDiamondUI");
}

void SpecialLevels::RecordAlGetDiamond() {
    const int level = LevelControl::I().CurLevelIndex();
    AddOnce(Saved().alGetDiamongLevelIndexs, level);
    std::erase(Saved().haveDiamondLevelIndexs, level);
    if (IsNewest()) Saved().curDiamondLevelGap = 0;  // begun anew before it is won, it no longer counts as one
    LevelControl::I().SaveSoon();
}

void SpecialLevels::OnLayOut(const std::vector<std::string>& tubes) {
    IsShinmingLevel(tubes);
    CheckIsDiamondLevel();
}

void SpecialLevels::OnNewLevel() {
    if (!LevelMode::Current().IsOnPath()) return;
    AddShinmingLevelGap();
    AddDiamondLevelGap();
    CheckShinmingIsUnlock();
}

}  // namespace DrombPuzzle
