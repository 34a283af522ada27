#pragma once
#include "framework/data/DataManagerBase.h"
#include "games/parking/data/GameTypes.h"

namespace Proj_Tavik {

enum class CurStationType : int { ReachedStation, NotReachedStation, ReachedCountry, NotReachedCountry };

struct StationInfo {
    int id = 0;
    bool isFirstchall = true;  // the next try can be had for gold
    bool isPassed = false;
    bool isCityStation = false;
    CurStationType stationType = CurStationType::NotReachedStation;  // for others, as below
    FIELDS(id, isFirstchall, isPassed, stationType, isCityStation)
};

struct DebrisInfo {
    int index = 0;
    bool isGet = false;
    bool isLastPiece = false;  // completed its postcard
    FIELDS(index, isGet, isLastPiece)
};

struct PostCardInfo {
    int id = 0;
    bool isCollected = false;
    std::vector<DebrisInfo> debrisInfos;  // its pieces, from the upper left on
    FIELDS(id, isCollected, debrisInfos)
};

struct TravelData {
    int passedNum = 0;
    int curPostCardID = 0;       // of the piece that was found last
    int triedFor = 0;            // gold paid for the try that runs
    std::string lastTryDataStr;  // when a try was last paid for
    std::vector<StationInfo> StationInfoList;
    std::vector<GetRewardStatus> getStatus;  // by a postcard's type
    std::vector<PostCardInfo> PostCardInfoList;

    /// The station to play next; the last one once all are passed.
    int CurStation() const;

    // For others that read the record. They follow from the rest, and are told anew before each save.
    int throughStation = 0, curStationID = 0, curCityStationID = 0, nextCityStationID = 0;
    bool isAllGetPostcard = false;
    FIELDS(passedNum, throughStation, curStationID, curCityStationID, nextCityStationID, StationInfoList, curPostCardID,
           isAllGetPostcard, triedFor, lastTryDataStr, getStatus, PostCardInfoList)
};

class TravelManager : public GameFramework::RecordManager<TravelData> {
public:
    static constexpr int debrisCount = 9;

    void UpdateDataCallBack(const std::string& json) override;
    void OnSave() override;
    /// A set whose postcards are complete can be claimed.
    void RefreshStatus();

private:
    void FillRecord();
    void TellOthers();
};

}  // namespace Proj_Tavik
