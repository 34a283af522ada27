#pragma once
#include "framework/core/games/ControlBase.h"
#include "games/parking/travel/TravelManager.h"

namespace Proj_Tavik {

struct TravelLevelConfig;
struct PostCardConfig;

/// The journey round the world: stations one after the other, every tenth a city. Each won station brings a piece of a
/// postcard, set by set; a complete set brings a new look.
class TravelControl : public GameFramework::ControlBase<TravelControl> {
public:
    static constexpr int debrisCount = TravelManager::debrisCount, perCity = 10;

    // --- the route ---
    int Passed() const { return Travel().passedNum; }
    int StationCount() const { return int(Travel().StationInfoList.size()); }
    bool isLastStation() const { return Passed() >= StationCount(); }
    int GetCurStationID() const { return Travel().CurStation(); }
    int GetCurCityStationID() const { return Passed() / perCity * perCity; }  // 0 before the first
    int GetNextCityStationID() const { return GetCurCityStationID() + perCity; }
    int ThroughStation() const { return Passed() % perCity; }
    const StationInfo* GetStation(int id) const;
    /// Null, with an error line, for an unknown one.
    const TravelLevelConfig* GetTravelConfig(int id) const;

    // --- a try: for gold at first, then for a video. Gold does it again where no video can be had, and on another day
    // ---
    bool MayPayGold() const;
    /// False where the gold doesn't reach.
    bool PayForTry();
    /// It is over, however it went.
    void EndTry();
    /// What was paid for one that the app didn't live through; once the statistics run, which had counted it.
    void ReturnGold();

    /// The level at the current station is won: it is passed, a piece is found, a city pays. All in one save.
    void WinStation();
    /// What the last one brought, for the windows.
    struct Win {
        int postcard = 0, piece = -1;  // none where all are complete
        bool completed = false;
        int gold = 0;  // in place of a piece
        int cityGold = 0;
    } lastWin;
    /// Once after each city.
    int TakeCityGold() { return std::exchange(lastWin.cityGold, 0); }

    // --- postcards ---
    const std::vector<PostCardInfo>& PostCards() const { return Travel().PostCardInfoList; }
    /// These two: null, with an error line, for an unknown one.
    const PostCardInfo* GetPostCard(int id) const;
    const PostCardConfig* GetPostCardConfig(int id) const;
    /// How many of its pieces are found.
    int PiecesOf(int postcard) const;
    bool IsAllGetPostcard() const;
    /// One more of the same card, or of another one of the set where it is complete.
    void RandomInSamePostCard();
    std::vector<int> Types() const;
    GetRewardStatus GetStatus(int type) const;
    void ClaimReward(int type);
    bool isShowPostcardRP() const;

    /// Whether something waits on the journey.
    bool IsShowRP() const;
    void GM_SetTravelLevelId(int id);
    void UnLockAllPostcard();

    void OnInit() override;

private:
    TravelData& Travel() const { return travelManager ? travelManager->data : noRecord; }
    void PassStation();
    std::vector<PostCardInfo*> OpenPostCards() const;
    void GivePiece(PostCardInfo& card);
    static void Pay(int gold);

    Ref<TravelManager> travelManager;
    mutable TravelData noRecord;
};

inline TravelControl& Travel() { return TravelControl::I(); }

}  // namespace Proj_Tavik
