#pragma once
#include "framework/core/games/ControlBase.h"
#include "framework/data/SavedRecord.h"
#include "games/watersort/chapters/ChapterData.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/home/HomeEntries.h"
#include "games/watersort/modes/LevelEvents.h"

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

struct DiamondPlaxpuzzleData {
    bool entryAlreadyUnlock = false, haveShowGuide = false;
    int curDiamondNum = 0;
    std::vector<std::string> curUnlockDiamondPlaxpuzzle;  // a text for each chapter
    FIELDS(entryAlreadyUnlock, haveShowGuide, curDiamondNum, curUnlockDiamondPlaxpuzzle)
};

/// The album's chapters in the order of the table; those that are still locked hold their places.
class DiamondPlaxpuzzleParser : public StrDataParser<int, std::shared_ptr<ChapterData_S>> {
public:
    using StrDataParser::StrDataParser;
    void ReadDataInfos() override;
    void SaveDataInfos() override;
};

class DiamondPlaxpuzzleManager : public GameFramework::RecordManager<DiamondPlaxpuzzleData> {
public:
    DiamondPlaxpuzzleParser chapters{data.curUnlockDiamondPlaxpuzzle};
    void UpdateDataCallBack(const std::string& json) override;
    void OnSave() override;
};

/// An album whose pictures are uncovered piece by piece for diamonds. Those come out of tubes, for coins or a video; a
/// new picture opens after every few levels.
class DiamondPlaxpuzzleControl : public GameFramework::ControlBase<DiamondPlaxpuzzleControl>, public LevelEvents {
public:
    int maxDiamond_adGet = 0, minDiamond_adGet = 0;   // that a video can bring
    int diamond_coinGet = 0, diamondCoinValue = 0;    // so many for so many coins
    std::shared_ptr<ChapterData_S> curUnlockChapter;  // the one that opened last

    void OnInit() override;
    void OnNewLevel() override { CheckPlaxpuzzleUnlock(); }
    static void RegisterClasses(ClassRegistry& registry);
    static std::vector<HomeEntry> HomeEntries();

    const std::vector<std::shared_ptr<ChapterData_S>>& Chapters() const;
    bool EntryAlreadyUnlock() const;
    bool HaveShowGuide() const { return levelManager->haveShowGuide; }
    void SetHaveShowGuide() { levelManager->haveShowGuide = true; }
    void CheckPlaxpuzzleUnlock();

    int CurDiamondNum() const { return levelManager->curDiamondNum; }
    void AddDiamond(int diamonds);
    /// False, and nothing has changed, with too few.
    bool UseDiamond(int diamonds);
    /// Each answers how many have come.
    int GetDiamond_AD();
    int GetDiamond_Coin();

private:
    void InitChapters();
    void InitVideoWeights();
    /// False where its picture isn't among those that are locked.
    bool UnlockChapter(const WorldPlaxpuzzleAConfig& row);
    bool HasPieceToBuy() const;

    GameFramework::SavedRecord<DiamondPlaxpuzzleManager> levelManager;
    std::vector<RandomData> videoDiamondWeights;
};

inline DiamondPlaxpuzzleControl& Album() { return DiamondPlaxpuzzleControl::I(); }

}  // namespace DrombPuzzle
