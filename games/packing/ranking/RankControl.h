#pragma once
#include "framework/core/games/ControlBase.h"
#include "games/packing/ranking/RankManager.h"

namespace Proj_Sarn {

/// The player in the world ranking: levels bring points and places, days without play cost places. The others are made
/// up anew for each list that is shown; see RankLists.h.
class RankControl : public GameFramework::ControlBase<RankControl> {
public:
    void OnInit() override;

    /// In hundredths of a point.
    const BigInteger& CurPlayerScore() const { return rankManager->score; }
    void AddPlayerScore(int points);
    int CurPlayerRank() const { return rankManager->data.playerCurRank; }
    void SetCurPlayerRank(int rank) { rankManager->data.playerCurRank = rank; }
    /// A picture of the atlas "CountryFlag".
    const std::string& GetPlayerImgName() const { return playerCountryFlag; }

    /// A new day may have moved the player down; answers whether one has begun.
    bool CheckOpenEvDayRankRefreshUI();

private:
    void ApplyDailyRankDrop(int days);
    void OnCountryCode(std::string code);
    Ref<RankManager> rankManager;
    std::string playerCountryFlag = unknownCountry;
    static constexpr const char* unknownCountry = "country_com";
};

}  // namespace Proj_Sarn
