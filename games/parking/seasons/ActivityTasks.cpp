#include "games/parking/seasons/ActivityTasks.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/tools/CLog.h"
#include "framework/tools/Utils.h"
#include "games/parking/data/ConfigMgr.h"
#include "games/parking/data/Messages.h"
#include "games/parking/days/GameTaskC.h"
#include "games/parking/player/Reports.h"
#include "games/parking/seasons/ActControl.h"

using namespace GameFramework;

namespace Proj_Tavik::Activity {

namespace {

constexpr int CollectedItem = 6;  // in reports

template <class... A>
void LogRed(std::string_view pattern, const A&... arguments) {
    CLog::LogByColor(1, 0, 0, 1, Format(pattern, arguments...));
}

}  // namespace

void BLLActivityTaskBase::InitTask(int activityId, int taskId) {
    ActivityID = activityId, TaskID = taskId;
    TaskData = TaskRecord();
    TaskData->ActivityID = activityId, TaskData->TaskID = taskId;
}

// --- signing in ---

void BLLActivityTask_DailySignUp::InitTaskData(const ActRecordData& old) {
    TaskData->Data_SignUp = {old.loginAndGetRewardList, old.loginInDate};
}

bool BLLActivityTask_DailySignUp::GetLoginState() const {
    LogRed("GetLoginState,actID:{0} {1}", ActivityID, Days().size());
    return !Days().empty() && Days().back() == 1;
}

bool BLLActivityTask_DailySignUp::GetLoginState(int day) const {
    return day >= 0 && day < GetLoginAddUpDays() && Days()[size_t(day)] == 1;
}

void BLLActivityTask_DailySignUp::SetLoginState() {
    if (Days().empty()) return;
    TaskData->Data_SignUp.loginAndGetRewardList.back() = 1;
    const int days = GetLoginAddUpDays();
    ReportMediator::ReportVActivitySuccess(ActControl::I().ReportName(ActivityID), "EventSignIn", days - 1, days);
}

void BLLActivityTask_DailySignUp::LoginDateRefresh() {
    const DateTime today = GameTaskC::I().GetDateTime();
    const int now = TimeHelper::ToTimestamp(today), tomorrow = TimeHelper::ToTimestamp(today.Date().AddDays(1));
    int& next = TaskData->Data_SignUp.loginInDate;
    if (next > tomorrow) next = tomorrow;  // the clock was ahead; the next day must not wait until that date
    if (next != 0 && now < next) return;
    TaskData->Data_SignUp.loginAndGetRewardList.push_back(0);
    if (std::exchange(next, tomorrow) != 0) MsgDispatcher::SendMessage(Msg::RefreshSignLoginState);
}

// --- levels ---

void BLLActivityTask_ChallenegeLevel::InitTaskData(const ActRecordData& old) {
    TaskData->Data_Challenge.vChallengeFinishedID = old.vChallengeFinishedID;
}

bool BLLActivityTask_ChallenegeLevel::GetChallengeState(int challenge) const {
    const auto& finished = TaskData->Data_Challenge.vChallengeFinishedID;
    return std::find(finished.begin(), finished.end(), challenge) != finished.end();
}

void BLLActivityTask_ChallenegeLevel::SetVChallengeState(int challenge) {
    if (!GetChallengeState(challenge)) TaskData->Data_Challenge.vChallengeFinishedID.push_back(challenge);
}

// --- collecting ---

void BLLActivityTask_Collect::InitTaskData(const ActRecordData& old) {
    Data() = {old.CurLevelID, old.ChristmasItemNum, old.CollectRewardInfo};
    if (Data().CollectRewardInfo.empty()) BuildRewardList();
}

void BLLActivityTask_Collect::InitTaskData(const TaskRecord& saved) {
    BLLActivityTaskBase::InitTaskData(saved);
    if (Data().CollectRewardInfo.empty()) BuildRewardList();
}

void BLLActivityTask_Collect::BuildRewardList() {
    Data().CurLevelID = 1;
    const auto add = [this](int lv, int type, size_t count) {
        for (int place = 1; place <= int(count); ++place) Data().CollectRewardInfo.push_back({lv, place, type});
    };
    for (const auto& [lv, row] : Tables().dicChristmasAct) {
        add(row.Lv, 0, row.basicReward.size());
        add(row.Lv, 1, row.advancedReward.size());
    }
}

bool BLLActivityTask_Collect::isCollectFinished() const {
    return Data().CurLevelID >= int(Tables().dicChristmasAct.Count());
}

GetRewardStatus BLLActivityTask_Collect::GetCollectState(int lv, int rewardType, int rewardId) const {
    for (const auto& entry : Data().CollectRewardInfo)
        if (entry.lv == lv && entry.rewardType == rewardType && entry.rewardId == rewardId) return entry.rewardStaus;
    LogRed("GetCollectState is Fail,levelID:{0},type:{1},rewardId:{2}", lv, rewardType, rewardId);
    return GetRewardStatus::Lock;
}

void BLLActivityTask_Collect::SetLvCollectState(GetRewardStatus status, int lv) {
    LogRed("SetLvCollectState:status:{0}, {1}", EnumName(status), lv);
    for (auto& entry : Data().CollectRewardInfo)
        if (entry.lv == lv) entry.rewardStaus = status;
}

bool BLLActivityTask_Collect::IsLevelLocked(int lv) const { return GetCollectState(lv, 0, 1) == GetRewardStatus::Lock; }

bool BLLActivityTask_Collect::AddCollectItem(int count) {
    if (count < 1) return false;
    const ChristmasActConfig* level = ActControl::I().GetChristmasConfig(Data().CurLevelID);
    if (!level) return false;
    int& held = Data().ChristmasItemNum;
    const int before = held, sum = Utils::Sum(held, count);
    // Nothing comes after the last level: there they end with what it asks for.
    const bool capped = isCollectFinished() && before < level->ItemNum && level->ItemNum < sum;
    held = capped ? level->ItemNum : sum;
    ReportMediator::ReportItemGet(CollectedItem, held - before, held);
    UnlockLevels();
    LogRed("AddCollectItem:{0}, {1}", held, count);
    return true;
}

/// Many at once may open several levels; what is left over counts for the next.
void BLLActivityTask_Collect::UnlockLevels() {
    BLLATData_Collect& data = Data();
    const ChristmasActConfig* level = ActControl::I().GetChristmasConfig(data.CurLevelID);
    while (level && data.ChristmasItemNum >= level->ItemNum) {
        LogRed("ChristmasItemNum:{0}, ItemNum:{1}, {2}", data.ChristmasItemNum, level->ItemNum, level->Lv);
        if (!IsLevelLocked(level->Lv)) return;
        SetLvCollectState(GetRewardStatus::UnlockAndNotGet, level->Lv);
        if (isCollectFinished()) {
            data.ChristmasItemNum = level->ItemNum;
            return;
        }
        data.ChristmasItemNum -= level->ItemNum;
        LogRed("ChristmasItemNum***:{0}", data.ChristmasItemNum);
        ReportMediator::ReportActivitySuccess(ActControl::I().ReportName(ActControl::Christmas),
                                              ToText(++data.CurLevelID));
        level = ActControl::I().GetChristmasConfig(data.CurLevelID);
    }
}

// --- the road trip ---

void BLLActivityTask_RoadTrip::InitTaskData(const TaskRecord& saved) {
    BLLActivityTaskBase::InitTaskData(saved);
    Data().CurRoadID = std::clamp(Data().CurRoadID, 1, maxRoadID);  // outside there is no way on
}

void BLLActivityTask_RoadTrip::AddRoadTripScore(int value) {
    if (IsArriveTarget() || !Data().isStartTrip) return;
    Data().score = Utils::Sum(Data().score, value == -1 ? Setting().RoadCollectActScore : value);
    CLog::LogByColor(0, 1, 1, 1, Format("公路活动,增加积分{0}", Data().score));
}

bool BLLActivityTask_RoadTrip::GotoNextRoad() {
    BLLATData_RoadCollect& data = Data();
    const RoadTripActConfig* next =
        IsArriveTarget() ? nullptr : ActControl::I().GetRoadCollectActConfig(data.CurRoadID + 1);
    if (!next || data.score < next->score) return false;
    CLog::LogByColor(0, 1, 1, 1,
                     Format("公路活动,当前分数{0}当前公路id{1}下一节公路id{2}下一节公路所需分数{3}", data.score,
                            data.CurRoadID, next->id, next->score));
    ++data.CurRoadID;
    data.score -= next->score;
    if (IsArriveTarget()) EndRoadTrip();
    return true;
}

}  // namespace Proj_Tavik::Activity
