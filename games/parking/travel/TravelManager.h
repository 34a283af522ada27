#pragma once
#include "framework/data/DataManagerBase.h"
#include "games/parking/seasons/ActRecords.h"

namespace Proj_Tavik {

struct StationInfo {
    int id = 0;
    bool isFirstchall = true;  // the next try can be had for gold
    bool isPassed = false;
    bool isCityStation = false;
    FIELDS(id, isFirstchall, isPassed, isCityStation)
};

struct DebrisInfo {
    int index = 0;
    bool isGet = false;
    FIELDS(index, isGet)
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
    FIELDS(passedNum, curPostCardID, triedFor, lastTryDataStr, StationInfoList, getStatus, PostCardInfoList)
};

class TravelManager : public GameFramework::RecordManager<TravelData> {
public:
    static constexpr int debrisCount = 9;

    void UpdateDataCallBack(const std::string& json) override;
    /// A set whose postcards are complete can be claimed.
    void RefreshStatus();

private:
    void FillRecord();
};

}  // namespace Proj_Tavik
