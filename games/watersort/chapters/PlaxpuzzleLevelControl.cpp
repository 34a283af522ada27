#include "games/watersort/chapters/PlaxpuzzleLevelControl.h"

#include "common/game/GameClock.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/data/AddClasses.h"
#include "framework/data/DataManagerPool.h"
#include "framework/tools/CLog.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/chapters/LevelPuzzleUI.h"
#include "games/watersort/chapters/LevelPuzzleUICtrl.h"
#include "games/watersort/chapters/RewardPlaxPuzzleShow.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/LevelRules.h"
#include "games/watersort/modes/PlayerProgress.h"

namespace DrombPuzzle {

using GameFramework::TimeHelper;

// --- the record ---

void PictureRecord::ReadDataInfos() {
    constexpr size_t wanted = 7;
    dataList.clear();
    for (const std::string& saved : dataStr) {
        if (saved.empty()) continue;
        CLog::Log("dataStr[i]:" + saved);
        const std::vector<std::string> parts = Split(saved, '+');
        if (parts.size() < wanted) {
            CLog::Error("a record of a picture can't be read: " + saved);
            continue;
        }
        const auto chapter = std::make_shared<ChapterData_S>(NumberAt(parts, 0));
        chapter->isUnlock = true;
        chapter->plaxpuzzleIndex = NumberAt(parts, 0);
        chapter->acticityNameKey = parts[1];
        chapter->showActivityTexName = parts[2];
        chapter->showActivityNum = NumberAt(parts, 3);
        chapter->drombpuzzleNameKey = parts[4];
        chapter->showTexName = parts[5];
        ReadLast(*chapter, parts[6]);
        dataList.push_back(chapter);
    }
}

void PictureRecord::SaveDataInfos() {
    dataStr.clear();
    for (const auto& chapter : dataList)
        dataStr.push_back(Format("{0}+{1}+{2}+{3}+{4}+{5}+", chapter->plaxpuzzleIndex, chapter->acticityNameKey,
                                 chapter->showActivityTexName, chapter->showActivityNum, chapter->drombpuzzleNameKey,
                                 chapter->showTexName) +
                          Last(*chapter));
}

void UnlockPlaxpuzzleRecord::ReadLast(ChapterData_S& chapter, const std::string& text) const {
    for (const std::string& piece : Split(text, '#')) {
        const std::vector<std::string> parts = Split(piece, ':');
        const bool isCom = NumberAt(parts, 3) == 1;
        chapter.plaxpuzzleLevelDataRecords.push_back({NumberAt(parts, 0), NumberAt(parts, 2), isCom});
        chapter.reportLevelIndex.push_back(NumberAt(parts, 1));
        chapter.comLevelNum += isCom;
    }
    chapter.LevelNum = static_cast<int>(chapter.plaxpuzzleLevelDataRecords.size());
}

std::string UnlockPlaxpuzzleRecord::Last(const ChapterData_S& chapter) const {
    std::vector<std::string> pieces;
    for (size_t i = 0; i < chapter.plaxpuzzleLevelDataRecords.size(); ++i) {
        const PlaxpuzzleLevelDataRecord& piece = chapter.plaxpuzzleLevelDataRecords[i];
        pieces.push_back(Format("{0}:{1}:{2}:{3}", piece.realIndex, chapter.reportLevelIndex[i], piece.cirParam,
                                piece.isCom ? 1 : 0));
    }
    return Join(pieces, "#");
}

void GetPlaxpuzzleLevelRecord::ReadLast(ChapterData_S& chapter, const std::string& text) const {
    constexpr int64_t latest = 100'000'000'000'000;  // far beyond any calendar's use
    chapter.getTimeDateTime = TimeHelper::ToDateTime(std::clamp(ParseInt64(text).value_or(0), int64_t{0}, latest));
}

std::string GetPlaxpuzzleLevelRecord::Last(const ChapterData_S& chapter) const {
    return std::to_string(TimeHelper::ToTimestampLong(chapter.getTimeDateTime));
}

void PlaxpuzzleCirParamRecords::ReadDataInfos() {
    dataDir.Clear();
    for (const std::string& saved : dataStr) {
        const std::vector<std::string> parts = Split(saved, '_');
        if (!saved.empty()) dataDir.Add(NumberAt(parts, 0), NumberAt(parts, 1));
    }
}

void PlaxpuzzleCirParamRecords::SaveDataInfos() {
    dataStr.clear();
    for (const auto& [row, times] : dataDir) dataStr.push_back(Format("{0}_{1}", row, times));
}

void PlaxpuzzleLevelManager::UpdateDataCallBack(const std::string& json) {
    RecordManager::UpdateDataCallBack(json);
    unlockPlaxpuzzleRecord.ReadDataInfos();
    getPlaxpuzzleLevelRecord.ReadDataInfos();
    plaxpuzzleCirParamRecords.ReadDataInfos();
}

void PlaxpuzzleLevelManager::OnSave() {
    unlockPlaxpuzzleRecord.SaveDataInfos();
    getPlaxpuzzleLevelRecord.SaveDataInfos();
    plaxpuzzleCirParamRecords.SaveDataInfos();
    RecordManager::OnSave();
}

// --- chapters ---

void PlaxpuzzleLevelControl::RegisterClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddRecords<PlaxpuzzleLevelManager>(registry, "DrombPuzzle");
    GameFramework::AddAll<LevelPuzzleUI, RewardPlaxPuzzleShow>(registry);
}

void PlaxpuzzleLevelControl::OnInit() {
    levelManager = GameFramework::DataManagerPool::GetModel<PlaxpuzzleLevelManager>();
    levelModelType = LevelModelType::PlaxpuzzleLevel;
    LevelModelName = Settings().BarbecuePuzzleLevelModelName;
    isInModelState = false;
    ReadLevels(LevelConfigType::PlaxpuzzleLevelChallConfig);
    LevelPuzzleUICtrl::Instance().InitCurNeedShowChapterDatas();
}

void PlaxpuzzleLevelControl::OnNewLevel() {
    if (ProcessControl::isStickHome && CheckDrombPuzzleUnlock())
        Home::OfSticks().AddInPopUI(PopUIType::OnlineLevelStartUI);
}

bool PlaxpuzzleLevelControl::CheckDrombPuzzleUnlock() {
    const ConfigMgr& tables = ConfigMgr::Instance();
    const auto* event = tables.unlockPlaxpuzzleDic.Find(PlayerProgress::I().CurLevelIndex() - 1);
    if (!event) return false;
    LevelPuzzleUICtrl& page = LevelPuzzleUICtrl::Instance();
    page.curChapterIndex = static_cast<int>(page.curNeedShowChapterDatas.size()) + 1;  // theirs, not the last one won
    for (const int id : (*event)->chapterIDs)
        if (const auto* row = tables.dicDrombPuzzleChapter.Find(id)) UnlockChapter(*row, **event);
    curChapterData = page.CurChapter();
    curUnlockConfig = *event;
    PlayerProgress::I().SaveSoon();
    return true;
}

int PlaxpuzzleLevelControl::NextUnlockLevel() const {
    const PlayerProgress& path = PlayerProgress::I();
    int next = 0;
    for (const auto& [level, event] : ConfigMgr::Instance().unlockPlaxpuzzleDic)
        if (level >= path.ReachedLevel() && (next == 0 || level < next)) next = level;
    return next;
}

void PlaxpuzzleLevelControl::LoadCurActivityIcon(const Delegate<Texture*>& done) const {
    if (curUnlockConfig)
        GameServices::I().loadSpriteCtrl.SetTexture(GetActivityIconPath(curUnlockConfig->iconImgName), done);
}

std::string PlaxpuzzleLevelControl::GetActivityIconPath(const std::string& name) {
    return "BlockShaps/Plaxpuzzle/Icon/" + name + ".png";
}

void PlaxpuzzleLevelControl::UnlockChapter(const DrombPuzzleChapterConfig& row,
                                           const PlaxpuzzleLvActivityConfig& event) {
    const auto chapter = std::make_shared<ChapterData_S>(row.showTexNameIndex);
    chapter->isUnlock = true;
    chapter->plaxpuzzleIndex = row.showTexNameIndex;
    chapter->drombpuzzleNameKey = row.nameLangKey;
    chapter->showTexName = row.imgName;
    chapter->acticityNameKey = event.nameLangKey;
    chapter->showActivityTexName = event.iconImgName;
    chapter->showActivityNum = static_cast<int>(event.chapterIDs.size());
    chapter->LevelNum = row.levelNum;
    chapter->SetLevelWeight(row.levelWeight);
    DrawLevels(*chapter);
    Saved().unlockPlaxpuzzleRecord.dataList.push_back(chapter);
    LevelPuzzleUICtrl::Instance().AddCurNeedShowChapterData(chapter);
}

/// A row that comes again, in whatever picture, is shifted by one more step each time.
void PlaxpuzzleLevelControl::DrawLevels(ChapterData_S& chapter) {
    std::vector<LevelRandomData> rows;
    for (const auto& [id, level] : dicLevel())
        if (const int* weight = chapter.levelWeight.Find(level.levelDiffId)) rows.emplace_back(id, *weight);
    if (rows.empty()) CLog::Error("there are no levels for the picture " + chapter.showTexName);
    OrderedMap<int, int>& timesAgain = Saved().plaxpuzzleCirParamRecords.dataDir;
    for (int i = 0; i < chapter.LevelNum; ++i) {
        PlaxpuzzleLevelDataRecord piece;
        if (const LevelRandomData* drawn = rows.empty() ? nullptr : RandomHelper::GetRandomWeight(rows)) {
            piece.realIndex = drawn->levelIndexInConfig;
            if (!timesAgain.Add(piece.realIndex, 0)) piece.cirParam = ++timesAgain[piece.realIndex];
        }
        chapter.plaxpuzzleLevelDataRecords.push_back(piece);
        chapter.reportLevelIndex.push_back(Saved().data.curReportMaxLevelInex++);
    }
}

// --- the mode ---

PlaxpuzzleLevelDataRecord* PlaxpuzzleLevelControl::CurPiece() const {
    if (!curChapterData) return nullptr;
    auto& pieces = curChapterData->plaxpuzzleLevelDataRecords;
    const auto place = static_cast<size_t>(curSPBlockItemIndex);
    return place < pieces.size() ? &pieces[place] : nullptr;
}

const LevelConfig* PlaxpuzzleLevelControl::GetModelLevelConfig() {
    const PlaxpuzzleLevelDataRecord* piece = CurPiece();
    return NearestPlayable(dicLevel(), piece && dicLevel().Has(piece->realIndex) ? piece->realIndex : 1);
}

int PlaxpuzzleLevelControl::GetLevelReportIndex() {
    constexpr int first = 720000;
    const auto place = static_cast<size_t>(curSPBlockItemIndex);
    return first + (curChapterData && place < curChapterData->reportLevelIndex.size()
                        ? curChapterData->reportLevelIndex[place]
                        : 0);
}

void PlaxpuzzleLevelControl::OnLevelDataMixed() {
    const PlaxpuzzleLevelDataRecord* piece = CurPiece();
    curCirMixParam = piece ? piece->cirParam : 0;
}

void PlaxpuzzleLevelControl::ComOneLevel() {
    PlaxpuzzleLevelDataRecord* piece = CurPiece();
    if (!piece || std::exchange(piece->isCom, true)) return;
    PlayerProgress::I().SaveSoon();
    ++curChapterData->comLevelNum;
    LevelPuzzleUICtrl& page = LevelPuzzleUICtrl::Instance();
    page.curComLevelBlockIndex = curSPBlockItemIndex;
    if (!curChapterData->CheckAllLevelIsCom(curSPBlockItemIndex)) return;
    page.isChapterComBack = true;
    curChapterData->getTimeDateTime = CommonGameModule::GameClock::GetCurDataTime();
    std::vector<Chapter>& unlocked = Saved().unlockPlaxpuzzleRecord.dataList;
    const auto done = std::find_if(unlocked.begin(), unlocked.end(),
                                   [this](const Chapter& each) { return each.get() == curChapterData.Get(); });
    if (done == unlocked.end()) return;
    Saved().getPlaxpuzzleLevelRecord.dataList.push_back(*done);
    unlocked.erase(done);
}

}  // namespace DrombPuzzle
