#pragma once
#include "framework/core/games/ControlBase.h"
#include "framework/data/SavedRecord.h"
#include "games/watersort/data/ConfigRows.h"
#include "games/watersort/modes/LevelEvents.h"

namespace DrombPuzzle {

enum class TitleType : int {
    ComLevel = 101,
    ComLevelNoItem,
    ChangeName,
    SignDay,
    VideoPlay,
    GetHeadAndHeadFrame,
    GetSkin,
    GetCoin,
};

struct TitleData {
    int curUseTitleID = 0;  // 0 none
    int changeNameCount = 0, getCoinNum = 0, signDayNum = 0, videoPlayNum = 0;
    std::vector<int> noNeedShowRedPointTitleIDs;  // those that the player has looked at
    std::vector<int> comLevelNoItem;              // levels that were won without a prop
    std::vector<std::string> getTitleDateRecord;  // "101002_2027_3_7": when a title was won
    FIELDS(curUseTitleID, changeNameCount, getCoinNum, signDayNum, videoPlayNum, noNeedShowRedPointTitleIDs,
           comLevelNoItem, getTitleDateRecord)
};
class TitleManager : public GameFramework::RecordManager<TitleData> {};

/// Titles that the player wins by what he does in all his time. He bears one of them.
class TitleControl : public GameFramework::ControlBase<TitleControl>, public LevelEvents {
public:
    void OnInit() override;

#define COUNTER(name, field, type)                   \
    int name() const { return titleManager->field; } \
    void Set##name(int value) {                      \
        titleManager->field = value;                 \
        CheckHaveComTitle(TitleType::type);          \
    }
    COUNTER(GetCoinNum, getCoinNum, GetCoin)
    COUNTER(ChangeNameCount, changeNameCount, ChangeName)
    COUNTER(SignDayNum, signDayNum, SignDay)
    COUNTER(VideoPlayNum, videoPlayNum, VideoPlay)
#undef COUNTER
    void AddComLevelNoItem(int level);
    void OnVideo() override { SetVideoPlayNum(VideoPlayNum() + 1); }
    void OnSignedIn() override { SetSignDayNum(SignDayNum() + 1); }
    void OnPaid(int coins) override;
    void OnSkin() override { CheckAll(); }

    static TitleType TypeOf(const PlayerTitleConfig& title) { return static_cast<TitleType>(title.titleID / 1000); }
    int CurValue(TitleType type) const;
    bool IsWon(const PlayerTitleConfig& title) const { return CurValue(TypeOf(title)) >= title.titleTarget; }
    /// Won ones, then the next one of each kind, then all others.
    std::vector<const PlayerTitleConfig*> TitleList() const;
    /// "Done on 2027.03.07"; empty for a title that isn't won.
    std::string GetDataStr(int titleId) const;

    int CurUseTitleID() const { return titleManager->curUseTitleID; }
    void SetCurUseTitleID(int titleId);
    /// Null for a player who bears none.
    const PlayerTitleConfig* GetCurUseTitle() const;

    // --- what is new ---
    std::vector<int> needShowRedPointIDs;
    /// To be called when what a kind counts has changed.
    void CheckHaveComTitle(TitleType type) {
        Check([type](TitleType each) { return each == type; });
    }
    void CheckAll() {
        Check([](TitleType) { return true; });
    }
    void AddNoNeedShowRedPoint(int titleId);

private:
    void Check(const std::function<bool(TitleType)>& isMeant);
    /// Announces it and keeps the day, the first time.
    void Win(int titleId);

    GameFramework::SavedRecord<TitleManager> titleManager;
};

}  // namespace DrombPuzzle
