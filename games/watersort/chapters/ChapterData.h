#pragma once
#include "engine/draw/Material.h"
#include "engine/draw/Texture.h"
#include "framework/core/time/DateTime.h"
#include "framework/tools/RandomHelper.h"
#include "games/watersort/data/LevelConfig.h"
#include "games/watersort/data/StrDataParser.h"

namespace DrombPuzzle {

/// A level that can be drawn, by its row.
struct LevelRandomData : RandomObject {
    LevelRandomData(int levelIndexInConfig, int weight)
        : RandomObject(weight), levelIndexInConfig(levelIndexInConfig) {}
    int levelIndexInConfig;
};

/// A picture that is won piece by piece: one level for each.
class ChapterData : public Object {
public:
    explicit ChapterData(int showTexNameIndex = 0) : showTexNameIndex(showTexNameIndex) {}
    ~ChapterData() override { DestroyNow(pieceLook); }

    int index = 0;  // in its event, from 1
    DiffType diffType = DiffType::None;
    int LevelNum = 0, comLevelNum = 0;
    OrderedMap<int, int> levelWeight;  // by level group, how often its levels are drawn
    /// "1/60_2/40", as tables have it.
    void SetLevelWeight(const std::string& text);
    std::string drombpuzzleNameKey, acticityNameKey;
    GameFramework::DateTime getTimeDateTime;  // when the picture was complete
    int showTexNameIndex;                     // number of the picture

    virtual bool IsCom() const { return comLevelNum >= LevelNum; }
    /// "name-picture-event-2027/1/20"
    std::string RecordGetInfo() const;
    /// "2027.01.20", in the colour of albums where it is wanted.
    std::string GetDayStr_Dot(bool withColour) const;

    // --- the picture: it comes when somebody wants to see it ---
    Ref<Texture> showTex;
    Event<Texture*> RefreshShowTex;
    /// Called at once where the picture is there, else when it has come.
    void LoadTex(Delegate<Texture*> done);
    void RemoveLoadTexCallBack(const Delegate<Texture*>& done) { RefreshShowTex.Remove(done); }
    void SetTex(Texture* texture);
    /// With which its pieces show their parts of it; null until it is there.
    Material* PieceLook();

protected:
    /// Has it loaded; ends with `SetTex`, now or later.
    virtual void RequestTex();

private:
    bool isTexLoading = false;
    Ref<Material> pieceLook;
};

struct PlaxpuzzleLevelDataRecord {
    int realIndex = 0;  // row of its level
    int cirParam = 0;   // how far colours and tubes are shifted
    bool isCom = false;
};

/// A chapter of an album that stays: its pieces know their levels, and its picture lies in the app.
class ChapterData_S : public ChapterData {
public:
    using ChapterData::ChapterData;

    bool isUnlock = false, isEmpty = false;  // empty: it only holds the place of one to come
    int unlockDiamondNum = 0, plaxpuzzleIndex = 0, showActivityNum = 0;
    std::string showTexName, showActivityTexName;
    std::vector<PlaxpuzzleLevelDataRecord> plaxpuzzleLevelDataRecords;
    std::vector<int> reportLevelIndex;

    /// False, and the first piece that is still to be won.
    bool CheckAllLevelIsCom(int& firstOpen) const;
    std::string GetActivityIconPath() const { return "BlockShaps/Plaxpuzzle/Icon/" + showActivityTexName + ".png"; }
    std::string GetPlaxpuzzleImagePath() const { return "BlockShaps/Plaxpuzzle/Image/" + showTexName + ".png"; }

    Ref<Texture> showIconTex;
    Event<Texture*> RefreshShowIconTex;
    void LoadIconTex(Delegate<Texture*> done);

protected:
    void RequestTex() override;

private:
    void SetIconTex(Texture* texture);
    bool isIconLoading = false;
};

/// Pictures that were won in one year.
struct ChapterGetYearData {
    int year = 0;
    std::vector<std::shared_ptr<ChapterData>> chapterDatas;
    /// Each once.
    void Add(std::shared_ptr<ChapterData> chapter);
};

/// A level of an event, and how far its colours and tubes are shifted there.
struct LevelCirData {
    int levelIndex = 0, cirParam = 0;
    bool operator==(const LevelCirData&) const = default;
};

/// "57/1": the levels of an event, one after the other.
class CurLevelIndexsInfo : public StrDataParser<int, LevelCirData> {
public:
    using StrDataParser::StrDataParser;
    void ReadDataInfos() override;
    void SaveDataInfos() override;
    bool CheckContains(int levelIndex) const;
    bool CheckContains(const LevelCirData& level) const;
};

struct LevelDiffData {
    int levelDiff = 0, cirParam = 0;  // a group of levels, and how often some of it have come again
};

/// "5-3/0-7/2": for each kind of chapter (5 five layers, 4 many tubes, 6 all others) its groups.
class CirParamRecordInfo : public StrDataParser<DiffType, std::vector<LevelDiffData>> {
public:
    CirParamRecordInfo(std::vector<std::string>& saved, const OrderedMap<int, LevelConfig>& levels)
        : StrDataParser(saved), levels(levels) {}
    /// Without a record it begins with the groups of all levels.
    void ReadDataInfos() override;
    void SaveDataInfos() override;
    /// Counts once more, and answers how often it is now; 0 for an unknown group.
    int AddLevelDiffCirParam(DiffType kind, int levelDiff);

    static DiffType KindOf(const LevelConfig& level);
    static DiffType KindOf(DiffType chapter);

private:
    const OrderedMap<int, LevelConfig>& levels;
};

/// The app's language writes a title in a few letters, for which there is a larger place.
bool HasShortTitles();
std::string GetCurChapterName(const std::string& key);

}  // namespace DrombPuzzle
