#pragma once
#include "framework/data/DataManagerBase.h"
#include "games/watersort/chapters/ChapterData.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/modes/LevelMode.h"

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

struct DrombPuzzleChapterConfig;
struct PlaxpuzzleLvActivityConfig;

struct PlaxpuzzleLevelData {
    bool haveComGuide = false;
    std::vector<std::string> getPlaxpuzzleRecord, curUnlockPlaxpuzzleRecord, cirParamRecords;
    int curReportMaxLevelInex = 1;  // the next piece's number in reports
    FIELDS(haveComGuide, getPlaxpuzzleRecord, curUnlockPlaxpuzzleRecord, cirParamRecords, curReportMaxLevelInex)
};

/// Pictures, each as "number+event+icon+pictures of the event+name+picture+" and what the list adds.
class PictureRecord : public StrDataParser<int, std::shared_ptr<ChapterData_S>> {
public:
    using StrDataParser::StrDataParser;
    void ReadDataInfos() override;
    void SaveDataInfos() override;

protected:
    virtual void ReadLast(ChapterData_S& chapter, const std::string& text) const = 0;
    virtual std::string Last(const ChapterData_S& chapter) const = 0;
};

/// Those that are played: "12:7:0:1#40:8:2:0" has each piece's row, number in reports, shift, and whether it is won.
class UnlockPlaxpuzzleRecord : public PictureRecord {
public:
    using PictureRecord::PictureRecord;

protected:
    void ReadLast(ChapterData_S& chapter, const std::string& text) const override;
    std::string Last(const ChapterData_S& chapter) const override;
};

/// Those that are complete: since when, as a timestamp.
class GetPlaxpuzzleLevelRecord : public PictureRecord {
public:
    using PictureRecord::PictureRecord;

protected:
    void ReadLast(ChapterData_S& chapter, const std::string& text) const override;
    std::string Last(const ChapterData_S& chapter) const override;
};

/// "12_3": how often a row was drawn again.
class PlaxpuzzleCirParamRecords : public StrDataParser<int, int> {
public:
    using StrDataParser::StrDataParser;
    void ReadDataInfos() override;
    void SaveDataInfos() override;
};

class PlaxpuzzleLevelManager : public GameFramework::RecordManager<PlaxpuzzleLevelData> {
public:
    UnlockPlaxpuzzleRecord unlockPlaxpuzzleRecord{data.curUnlockPlaxpuzzleRecord};
    GetPlaxpuzzleLevelRecord getPlaxpuzzleLevelRecord{data.getPlaxpuzzleRecord};
    PlaxpuzzleCirParamRecords plaxpuzzleCirParamRecords{data.cirParamRecords};

    void UpdateDataCallBack(const std::string& json) override;
    void OnSave() override;
};

/// Chapters whose levels uncover a picture. They belong to the stick mode's home; elsewhere none opens.
class PlaxpuzzleLevelControl : public LevelModelControl<PlaxpuzzleLevelControl> {
public:
    using Chapter = std::shared_ptr<ChapterData_S>;

    Ref<ChapterData_S> curChapterData;  // the chapter and the piece that are played
    int curSPBlockItemIndex = 0;

    static void RegisterClasses(ClassRegistry& registry);
    void OnInit() override;
    void OnNewLevel() override;

    const std::vector<Chapter>& Unlocked() const { return Saved().unlockPlaxpuzzleRecord.dataList; }
    const std::vector<Chapter>& Complete() const { return Saved().getPlaxpuzzleLevelRecord.dataList; }
    /// Opens the pictures of the event that follows the level just passed; answers whether there is one.
    bool CheckDrombPuzzleUnlock();
    /// The level after which the next pictures open; 0 after the last ones.
    int NextUnlockLevel() const;
    /// The event whose pictures have opened last; null before the first one since the game was started.
    const PlaxpuzzleLvActivityConfig* curUnlockConfig = nullptr;
    void LoadCurActivityIcon(const Delegate<Texture*>& done) const;
    static std::string GetActivityIconPath(const std::string& name);
    /// The announcement points at its button once.
    bool TakeGuide() { return !std::exchange(Saved().data.haveComGuide, true); }

    // --- the mode ---
    const LevelConfig* GetModelLevelConfig() override;
    int GetLevelReportIndex() override;
    std::string NextText() const override { return LangConfigHelper::OnlineLevelExitBtn(); }
    bool LeadsBack() const override { return true; }
    bool PaysAlways() const override { return true; }
    void ComOneLevel() override;
    void LeaveResult(bool, bool, bool) override { ExitModel_BackHomePage(NPageType::DrombPuzzlePage, true); }

protected:
    void OnLevelDataMixed() override;
    bool StaysInMode() const override { return true; }

private:
    PlaxpuzzleLevelManager& Saved() { return levelManager ? *levelManager : spare; }
    const PlaxpuzzleLevelManager& Saved() const { return levelManager ? *levelManager : spare; }
    void UnlockChapter(const DrombPuzzleChapterConfig& row, const PlaxpuzzleLvActivityConfig& event);
    void DrawLevels(ChapterData_S& chapter);
    /// Null while no chapter is played.
    PlaxpuzzleLevelDataRecord* CurPiece() const;

    Ref<PlaxpuzzleLevelManager> levelManager;
    PlaxpuzzleLevelManager spare;  // in use until the saved record is there
};

}  // namespace DrombPuzzle
