#pragma once
#include "games/watersort/chapters/ChapterData.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/home/HomeEntries.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/LimTimeALevelCtrlBase.h"

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

struct OnlineLvActivityConfig;

struct OnlineALevelData : LimTimeALevelDataBase {
    std::vector<std::string> curlevelIndexs;  // the event's levels, see CurLevelIndexsInfo
    bool haveFirstPopStartUI = false, haveShowGuide = false;
    std::vector<std::string> curComLevelIndexs;    // those that are won
    std::vector<int> curComLevelConfigIndexs;      // rows that were won in any event
    std::vector<std::string> getPlaxpuzzleRecord;  // pictures, see ChapterData::RecordGetInfo
    std::vector<std::string> cirParamRecord;       // see CirParamRecordInfo
    std::string curActivityNameKey;
    int curActivityId = 0;  // its row, as events come back under their names; 0 in older records
    FIELDS_OF(LimTimeALevelDataBase, curlevelIndexs, haveFirstPopStartUI, haveShowGuide, curComLevelIndexs,
              curComLevelConfigIndexs, getPlaxpuzzleRecord, cirParamRecord, curActivityNameKey, curActivityId)
};

class OnlineALevelManager : public LimTimeALevelMgerBase<OnlineALevelData> {
public:
    void OnSave() override;
};

/// Picture chapters that are open for some days: an event by its dates, with levels of its own. Whoever wins all levels
/// of a chapter keeps its picture.
class OnlineALevelCtrl : public LimTimeALevelCtrlBase<OnlineALevelCtrl> {
public:
    void OnInit() override;
    void OnNewLevel() override;
    void OnHome() override;
    static void RegisterClasses(ClassRegistry& registry);
    static std::vector<HomeEntry> HomeEntries();

    // --- the event ---
    std::vector<std::shared_ptr<ChapterData>> chapterDatas;
    std::shared_ptr<ChapterData> curChapterData;  // the one that is played
    std::vector<ChapterGetYearData> GetPlaxpuzzleRecordList;
    bool isComLevelBackUI = false;     // the player comes back from a level that was won
    bool isHavePopActivityUI = false;  // was announced since the app began
    void LoadCurActivityIcon(Delegate<Texture*> done);
    /// Brings the picture of a chapter.
    void LoadPicture(ChapterData& chapter);

    /// When it is announced, begins and ends; the debug window sets other dates and chapters.
    GameFramework::DateTime preDateTime, startDateTime, endDateTime;
    void AddChapter(const struct OnlineLvChapterConfig& row);

    // --- its levels, counted from 1 through all chapters ---
    bool CheckLevelIsCom(int level) const;
    /// The chapter of the current level; -1 behind the last one.
    int GetCurLevelChapter() const;
    int FirstLevelOf(int chapter) const;
    void ChooseLevel(int level);
    /// Chooses the level that comes next in a chapter that isn't complete; one that was chosen there stays.
    void GoOnIn(const ChapterData& chapter);

    OnlineALevelData& Saved() override { return *levelManager; }
    const OnlineALevelData& Saved() const { return *levelManager; }
    /// Writes what is kept as texts into the record.
    void SaveDataInfos();

    // --- the mode ---
    bool IsOpenModel() const override;
    int PreTime() override;
    int RunTime() override;
    bool LevelIsCom() override;
    void ResetAcitivity() override;
    void StartActivity() override;
    void ActivityComplete() override;
    void RefreshDairlyTimeDown() override;
    void UnlockDairlyModel() override;

    const LevelConfig* GetModelLevelConfig() override;
    int GetLevelReportIndex() override { return Saved().curLevelIndex + 600000; }
    bool IsMaskLevel() const override;
    void ComOneLevel() override;
    void ExitModel(bool backHome, bool isPassLevelBack) override;

    std::string Title() const override {
        return curChapterData ? GameFramework::LangText(curChapterData->drombpuzzleNameKey) : "";
    }
    std::optional<LevelHeader> Header() override {
        return LevelHeader{LevelControl::I().GetStepTexShow(), LevelControl::I().GetDiffTypeName()};
    }
    std::string NextText() const override { return LangConfigHelper::OnlineLevelExitBtn(); }
    bool LeadsBack() const override { return true; }
    bool PaysAlways() const override { return true; }

protected:
    void OnLevelsRead() override;
    void OnLevelDataMixed() override;
    bool StaysInMode() const override { return true; }

private:
    void InitConfig();
    void DrawLevelIndexs();
    std::vector<LevelRandomData> Candidates(const ChapterData& chapter) const;
    void ReadCurActivityState();
    void ReadGetRecords();
    void InitChapterComLevelData();
    void AddPicture(std::shared_ptr<ChapterData> chapter);
    void LoadTexture(const std::string& path, Delegate<Texture*> done);
    /// Null past the last level.
    const LevelCirData* Level(int number) const;
    const ChapterData* ChapterOf(int level) const;

    const OnlineLvActivityConfig* curActivityConfig = nullptr;
    Ref<Texture> activityIconTex;
    Event<Texture*> onActivityIconLoaded;  // who waits for it; it is asked for once
    bool isIconLoading = false;
    std::optional<CurLevelIndexsInfo> levelIndexsInfo, curComLevelIndexInfo;
    std::optional<CirParamRecordInfo> cirParamRecordInfo;
    GameFramework::SavedRecord<OnlineALevelManager> levelManager;
};

}  // namespace DrombPuzzle
