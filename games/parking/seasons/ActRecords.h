#pragma once
#include "common/activities/SharedRecord.h"
#include "games/parking/data/GameTypes.h"

namespace Proj_Tavik {

namespace Activity {

// What is saved of seasonal activities, in its saved form.

struct CollectRewardInfo {
    int lv = 0;
    int rewardId = 0;    // its place in the level's list, from 1
    int rewardType = 0;  // 0 basic, 1 advanced
    GetRewardStatus rewardStaus = GetRewardStatus::Lock;
    FIELDS(lv, rewardId, rewardType, rewardStaus)
};

/// An activity, as an earlier version kept it.
struct ActRecordData {
    int actId = 0;
    std::vector<int> vChallengeFinishedID, loginAndGetRewardList;
    int CurLevelID = 0, ChristmasItemNum = 0;
    std::vector<Activity::CollectRewardInfo> CollectRewardInfo;
    int loginInDate = 0;
    FIELDS(actId, vChallengeFinishedID, loginAndGetRewardList, CurLevelID, ChristmasItemNum, CollectRewardInfo,
           loginInDate)
};

struct BLLATData_SignUp {
    std::vector<int> loginAndGetRewardList;  // a day on which the player came: 1 is claimed
    int loginInDate = 0;                     // the second at which the next day begins; 0 before the first one
    FIELDS(loginAndGetRewardList, loginInDate)
};
struct BLLATData_Challenge {
    std::vector<int> vChallengeFinishedID;
    FIELDS(vChallengeFinishedID)
};
struct BLLATData_Collect {
    int CurLevelID = 1, ChristmasItemNum = 0;
    std::vector<Activity::CollectRewardInfo> CollectRewardInfo;
    FIELDS(CurLevelID, ChristmasItemNum, CollectRewardInfo)
};
struct BLLATData_RoadCollect {
    bool isStartTrip = false;
    int CurRoadID = 1;  // 1 to 10
    int score = 0;      // toward the next road
    FIELDS(isStartTrip, CurRoadID, score)
};

/// A task of an activity; it uses the part of its kind.
struct BLLActivityTaskDataBase {
    int ActivityID = 0, TaskID = 0;
    BLLATData_SignUp Data_SignUp;
    BLLATData_Challenge Data_Challenge;
    BLLATData_Collect Data_Collect;
    BLLATData_RoadCollect Data_RoadCollect;
    std::string season;  // the activity's `uniqueId`: another one begins anew
    FIELDS(ActivityID, TaskID, Data_SignUp, Data_Challenge, Data_Collect, Data_RoadCollect, season)
};
using TaskRecord = CommonGameModule::Shared<BLLActivityTaskDataBase>;

struct ActData {
    std::vector<int> VChallengeFinishedID, LoginAndGetRewardList;  // of the first activity there was
    int loginInDate = 0;
    std::vector<ActRecordData> actRecordDatas;
    std::vector<TaskRecord> bllActivityTaskDatas;
    FIELDS(VChallengeFinishedID, LoginAndGetRewardList, loginInDate, actRecordDatas, bllActivityTaskDatas)
};

}  // namespace Activity
}  // namespace Proj_Tavik
