#pragma once
#include "common/timers/DayWindow.h"
#include "framework/core/games/ControlBase.h"
#include "framework/data/SavedRecord.h"
#include "framework/tools/BigInteger.h"
#include "games/watersort/modes/LevelEvents.h"
#include "games/watersort/ranking/RankItemData.h"

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

/// With the day of the last visit.
struct RankData : CommonGameModule::DayWindow {
    int playerCurRank = 0;       // 0 before the first ranking
    std::string curPlayerScore;  // digits of hundredths
    std::string playerName;
    bool isHaveChangeName = false;
    std::vector<std::string> staticRankAIName;  // "name;portrait;frame"
    int64_t refreshRankDataTime = 0;
    FIELDS(playerCurRank, curPlayerScore, getDayLimitTimeSpam_Max, getDayLimitTimeSpam_Min, playerName,
           isHaveChangeName, staticRankAIName, refreshRankDataTime)
};
class RankManager : public GameFramework::RecordManager<RankData> {
public:
    void OnSave() override;
};

/// A neighbour who stays for a day.
struct StaticRankData {
    std::string name, headImgName, headFrameImgName;
};

/// The player's place among players that the game makes up, the score that it rests on, and his name there.
class RankControl : public GameFramework::ControlBase<RankControl>, public LevelEvents {
public:
    BigInteger CurPlayerScore;  // in hundredths
    std::vector<StaticRankData> staticRankInfo;
    const Color playerInfoColor = Color::Hex(0xFCFFB6), aiInfoColor_N = Color::Hex(0x6D69A1),
                aiInfoColor_R = Color::Hex(0x00BFCF);
    std::string playerCountryFlag = "country_com";  // until his phone has told his country

    int CurPlayerRank() const;
    /// Where he begins is his best place so far.
    void OnPathRead() override;
    void SetCurPlayerRank(int rank);
    const std::string& PlayerName() const { return rankManager->playerName; }
    void SetPlayerName(const std::string& name);
    bool IsHaveChangeName() const { return rankManager->isHaveChangeName; }
    void SetIsHaveChangeName(bool changed);

    void AddPlayerScore(int points);
    std::string GetPlayerImgName() const;
    /// His row, at that place.
    RankItemData GetCurPlayerRankInfo(int rank, const BigInteger& score) const;

    /// Lets the player fall for each day without a visit; true when a day has passed.
    bool CheckOpenEvDayRankRefreshUI();
    /// The neighbours are others once a day.
    void CheckUpdateStaticRankAIName();

    void OnInit() override;
    static void RegisterClasses(ClassRegistry& registry);

private:
    void DropRankForDays(int days);
    void UpdateLimTimeSpan();
    void OnCountryCode(std::string code);

    GameFramework::SavedRecord<RankManager> rankManager;
};

}  // namespace DrombPuzzle
