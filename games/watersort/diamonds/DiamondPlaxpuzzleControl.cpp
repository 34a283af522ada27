#include "games/watersort/diamonds/DiamondPlaxpuzzleControl.h"

#include "framework/data/AddClasses.h"
#include "games/watersort/chapters/DrombPuzzleItem.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/diamonds/CollectDiamondUI.h"
#include "games/watersort/diamonds/DiamondPlaxpuzzleUnlockUI.h"
#include "games/watersort/diamonds/DiamondPuzzleUI.h"
#include "games/watersort/diamonds/DiamondSpSelectItem.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/services/AdControl.h"

namespace DrombPuzzle {

using Chapter = std::shared_ptr<ChapterData_S>;

namespace {

bool IsOpen() { return Switches().isOpenWorldTraActivity; }

void SetPieces(ChapterData_S& chapter, int count, bool isCom) {
    constexpr int most = 49;
    chapter.LevelNum = std::clamp(count, 0, most);
    chapter.comLevelNum = isCom ? chapter.LevelNum : 0;
    chapter.plaxpuzzleLevelDataRecords.assign(static_cast<size_t>(chapter.LevelNum), {0, 0, isCom});
}

/// As the table has it, all covered.
Chapter ChapterOf(const WorldPlaxpuzzleAConfig& row) {
    const auto chapter = std::make_shared<ChapterData_S>(row.showTexNameIndex);
    chapter->showTexName = row.drombpuzzleImgName;
    chapter->showActivityTexName = row.iconImgName;
    chapter->unlockDiamondNum = row.unlockDiamond;
    SetPieces(*chapter, row.plaxpuzzleNum, false);
    return chapter;
}

}  // namespace

void DiamondPlaxpuzzleControl::RegisterClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddRecords<DiamondPlaxpuzzleManager>(registry, "DrombPuzzle");
    GameFramework::AddAll<DiamondPuzzleUI, DiamondSpSelectItem, DrombPuzzleItem, DiamondPlaxpuzzleUnlockUI,
                          CollectDiamondUI, DiamomdRewardGetUI>(registry);
}

std::vector<HomeEntry> DiamondPlaxpuzzleControl::HomeEntries() {
    return {{.button = "btnDiamondPlaxpuzzle",
             .isShown = [] { return I().EntryAlreadyUnlock(); },
             .window = "DiamondPuzzleUI",
             .hasRedDot = [] { return I().HasPieceToBuy(); }}};
}

bool DiamondPlaxpuzzleControl::HasPieceToBuy() const {
    return std::any_of(Chapters().begin(), Chapters().end(), [this](const Chapter& chapter) {
        return chapter->isUnlock && !chapter->IsCom() && CurDiamondNum() >= chapter->unlockDiamondNum;
    });
}

// --- the record ---

/// Open: "1+number+event+name+icon+picture+pieces+price+" and the covered pieces "0/4/8", or the day "2027.1.20" on
/// which the last one came. Locked: "0+icon+picture+pieces+price".
void DiamondPlaxpuzzleParser::ReadDataInfos() {
    dataList.clear();
    for (const std::string& saved : dataStr) {
        const std::vector<std::string> parts = Split(saved, '+');
        const bool isOpen = NumberAt(parts, 0) == 1;
        const size_t icon = isOpen ? 4 : 1;
        const auto chapter = std::make_shared<ChapterData_S>(isOpen ? NumberAt(parts, 1) : 0);
        chapter->isUnlock = isOpen;
        chapter->showActivityTexName = TextAt(parts, icon);
        chapter->showTexName = TextAt(parts, icon + 1);
        SetPieces(*chapter, NumberAt(parts, icon + 2), isOpen);
        chapter->unlockDiamondNum = std::max(0, NumberAt(parts, icon + 3));
        chapter->showActivityNum = 1;
        if (isOpen) {
            chapter->plaxpuzzleIndex = NumberAt(parts, 1);
            chapter->acticityNameKey = TextAt(parts, 2);
            chapter->drombpuzzleNameKey = TextAt(parts, 3);
            const std::string last = TextAt(parts, 8);
            if (const std::vector<std::string> day = Split(last, '.'); day.size() == 3)
                chapter->getTimeDateTime = GameFramework::DateTime::Of(std::clamp(NumberAt(day, 0), 1, 9999),
                                                                       std::clamp(NumberAt(day, 1), 1, 12),
                                                                       std::clamp(NumberAt(day, 2), 1, 31));
            else
                for (const std::string& text : Split(last, '/'))
                    if (const auto piece = ParseInt(text); piece && *piece >= 0 && *piece < chapter->LevelNum)
                        if (std::exchange(chapter->plaxpuzzleLevelDataRecords[static_cast<size_t>(*piece)].isCom,
                                          false))
                            --chapter->comLevelNum;
        }
        chapter->index = static_cast<int>(dataList.size()) + 1;
        dataList.push_back(chapter);
    }
}

void DiamondPlaxpuzzleParser::SaveDataInfos() {
    dataStr.clear();
    for (const Chapter& chapter : dataList) {
        const std::string look = Format("{0}+{1}+{2}+{3}", chapter->showActivityTexName, chapter->showTexName,
                                        chapter->LevelNum, chapter->unlockDiamondNum);
        if (!chapter->isUnlock) {
            dataStr.push_back("0+" + look);
            continue;
        }
        const GameFramework::DateTime day = chapter->getTimeDateTime;
        std::string last = chapter->IsCom() ? Format("{0}.{1}.{2}", day.Year(), day.Month(), day.Day()) : "";
        for (size_t piece = 0; piece < chapter->plaxpuzzleLevelDataRecords.size(); ++piece)
            if (!chapter->plaxpuzzleLevelDataRecords[piece].isCom)
                last += (last.empty() ? "" : "/") + std::to_string(piece);
        dataStr.push_back(Format("1+{0}+{1}+{2}+{3}+{4}", chapter->plaxpuzzleIndex, chapter->acticityNameKey,
                                 chapter->drombpuzzleNameKey, look, last));
    }
}

void DiamondPlaxpuzzleManager::UpdateDataCallBack(const std::string& json) {
    RecordManager::UpdateDataCallBack(json);
    data.curDiamondNum = std::max(0, data.curDiamondNum);
    chapters.ReadDataInfos();
}

void DiamondPlaxpuzzleManager::OnSave() {
    chapters.SaveDataInfos();
    RecordManager::OnSave();
}

// --- chapters ---

void DiamondPlaxpuzzleControl::OnInit() {
    levelManager.Find();
    diamond_coinGet = Settings().getCoinDiamondNum;
    diamondCoinValue = Settings().getDiamondCoin;
    InitChapters();
    InitVideoWeights();
}

const std::vector<Chapter>& DiamondPlaxpuzzleControl::Chapters() const {
    static const std::vector<Chapter> none;
    return levelManager ? levelManager.Get()->chapters.dataList : none;
}

void DiamondPlaxpuzzleControl::InitChapters() {
    if (!levelManager || !Chapters().empty()) return;
    std::vector<Chapter>& all = levelManager.Get()->chapters.dataList;
    for (const auto& [id, row] : ConfigMgr::Instance().dicWorldPlaxpuzzleA) {
        all.push_back(ChapterOf(row));
        all.back()->index = static_cast<int>(all.size());
    }
}

void DiamondPlaxpuzzleControl::InitVideoWeights() {
    videoDiamondWeights.clear();
    maxDiamond_adGet = 0;
    minDiamond_adGet = std::numeric_limits<int>::max();
    for (const std::string& text : Settings().getVideoDiamondNum) {
        const std::vector<std::string> parts = Split(text, '_');
        const int diamonds = NumberAt(parts, 0);
        maxDiamond_adGet = std::max(maxDiamond_adGet, diamonds);
        minDiamond_adGet = std::min(minDiamond_adGet, diamonds);
        videoDiamondWeights.emplace_back(diamonds, NumberAt(parts, 1));
    }
}

bool DiamondPlaxpuzzleControl::EntryAlreadyUnlock() const { return IsOpen() && levelManager->entryAlreadyUnlock; }

/// Whoever was further already when the album came finds all pictures that he has passed.
void DiamondPlaxpuzzleControl::CheckPlaxpuzzleUnlock() {
    if (!IsOpen()) return;
    const int level = PlayerProgress::I().CurLevelIndex();
    if (Settings().worldActivityUnlockLv < level) levelManager->entryAlreadyUnlock = true;
    bool isNew = false;
    for (const auto& [id, row] : ConfigMgr::Instance().dicWorldPlaxpuzzleA)
        if (row.unlockConLv < level) isNew = UnlockChapter(row) || isNew;
    if (!isNew || !EntryAlreadyUnlock()) return;
    PlayerProgress::I().SaveSoon();
    Home::I().AddInPopUI(PopUIType::DiamondPlaxpuzzleUnlockUI);
}

bool DiamondPlaxpuzzleControl::UnlockChapter(const WorldPlaxpuzzleAConfig& row) {
    if (!levelManager) return false;
    std::vector<Chapter>& all = levelManager.Get()->chapters.dataList;
    const auto locked = std::find_if(all.begin(), all.end(), [&row](const Chapter& each) {
        return !each->isUnlock && each->showTexName == row.drombpuzzleImgName;
    });
    if (locked == all.end()) return false;
    const Chapter chapter = ChapterOf(row);
    chapter->isUnlock = true;
    chapter->showActivityNum = 1;
    chapter->acticityNameKey = row.nameLangKey01;
    chapter->drombpuzzleNameKey = row.nameLangKey02;
    chapter->plaxpuzzleIndex = row.showTexNameIndex;
    chapter->index = (*locked)->index;
    curUnlockChapter = *locked = chapter;
    return true;
}

// --- diamonds ---

void DiamondPlaxpuzzleControl::AddDiamond(int diamonds) {
    levelManager->curDiamondNum += std::clamp(diamonds, 0, std::numeric_limits<int>::max() - CurDiamondNum());
    AdControl::I().ReportItemGet(static_cast<int>(ItemType::Diamond), diamonds, CurDiamondNum());
    PlayerProgress::I().SaveSoon();
}

bool DiamondPlaxpuzzleControl::UseDiamond(int diamonds) {
    if (diamonds < 0 || CurDiamondNum() < diamonds) return false;
    levelManager->curDiamondNum -= diamonds;
    AdControl::I().ReportItemCost(static_cast<int>(ItemType::Diamond), diamonds, CurDiamondNum());
    PlayerProgress::I().SaveSoon();
    return true;
}

int DiamondPlaxpuzzleControl::GetDiamond_AD() {
    const RandomData* drawn = RandomHelper::GetRandomWeight(videoDiamondWeights);
    if (!drawn) return 0;
    AddDiamond(drawn->Value);
    return drawn->Value;
}

int DiamondPlaxpuzzleControl::GetDiamond_Coin() {
    if (!PlayerProgress::I().UseCoin(diamondCoinValue)) return 0;
    AddDiamond(diamond_coinGet);
    return diamond_coinGet;
}

}  // namespace DrombPuzzle
