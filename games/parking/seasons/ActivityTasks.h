#pragma once
#include "engine/base/Object.h"
#include "games/parking/seasons/ActRecords.h"

namespace Proj_Tavik::Activity {

enum class TaskType : int { SignUp, ChallengeLevel, Collect, RoadTrip };

/// A part of a seasonal activity. Each kind answers what belongs to it; this one answers for a part that isn't there.
class BLLActivityTaskBase : public Object {
public:
    int ActivityID = 0, TaskID = 0;
    TaskRecord TaskData;  // the very record that is saved
    virtual TaskType taskType() const { return TaskType::SignUp; }

    void InitTask(int activityId, int taskId);
    /// Takes over what an earlier version kept.
    virtual void InitTaskData(const ActRecordData&) {}
    virtual void InitTaskData(const TaskRecord& saved) { TaskData = saved; }

    // --- signing in, day by day ---
    virtual bool GetLoginState() const { return false; }  // today's present is taken
    virtual bool GetLoginState(int /*day*/) const { return false; }
    virtual int GetLoginAddUpDays() const { return 0; }
    virtual void SetLoginState() {}
    virtual void LoginDateRefresh() {}

    // --- levels ---
    virtual bool GetChallengeState(int /*challenge*/) const { return false; }
    virtual void SetVChallengeState(int /*challenge*/) {}

    // --- collecting ---
    virtual bool isCollectFinished() const { return false; }
    virtual bool AddCollectItem(int /*count*/) { return false; }
    virtual GetRewardStatus GetCollectState(int /*lv*/, int /*rewardType*/, int /*rewardId*/) const {
        return GetRewardStatus::Lock;
    }

    // --- the road trip ---
    virtual int GetRoadTripID() const { return 0; }
    virtual int GetRoadTripScore() const { return 0; }
    virtual bool GetRoadTripIsStart() const { return false; }
    virtual bool IsArriveTarget() const { return false; }
    virtual void StartRoadTrip() {}
    virtual void EndRoadTrip() {}
    virtual void AddRoadTripScore(int /*score*/) {}
    virtual bool GotoNextRoad() { return false; }
};

/// A present for each day on which the player comes. A missed day is no gap: days are counted, not dates.
class BLLActivityTask_DailySignUp : public BLLActivityTaskBase {
public:
    TaskType taskType() const override { return TaskType::SignUp; }
    using BLLActivityTaskBase::InitTaskData;
    void InitTaskData(const ActRecordData& old) override;
    bool GetLoginState() const override;
    bool GetLoginState(int day) const override;
    int GetLoginAddUpDays() const override { return int(Days().size()); }
    void SetLoginState() override;
    void LoginDateRefresh() override;

private:
    const std::vector<int>& Days() const { return TaskData->Data_SignUp.loginAndGetRewardList; }
};

/// Levels that are won once.
class BLLActivityTask_ChallenegeLevel : public BLLActivityTaskBase {
public:
    TaskType taskType() const override { return TaskType::ChallengeLevel; }
    using BLLActivityTaskBase::InitTaskData;
    void InitTaskData(const ActRecordData& old) override;
    bool GetChallengeState(int challenge) const override;
    void SetVChallengeState(int challenge) override;
};

/// Things that are found in levels and open rewards, step by step.
class BLLActivityTask_Collect : public BLLActivityTaskBase {
public:
    TaskType taskType() const override { return TaskType::Collect; }
    void InitTaskData(const ActRecordData& old) override;
    void InitTaskData(const TaskRecord& saved) override;
    bool isCollectFinished() const override;
    bool AddCollectItem(int count) override;
    GetRewardStatus GetCollectState(int lv, int rewardType, int rewardId) const override;
    void SetLvCollectState(GetRewardStatus status, int lv);

private:
    void BuildRewardList();
    bool IsLevelLocked(int lv) const;
    void UnlockLevels();
    BLLATData_Collect& Data() const { return TaskData->Data_Collect; }
};

/// Ten roads; the points of won levels lead from one to the next.
class BLLActivityTask_RoadTrip : public BLLActivityTaskBase {
public:
    static constexpr int maxRoadID = 10;
    TaskType taskType() const override { return TaskType::RoadTrip; }
    using BLLActivityTaskBase::InitTaskData;
    void InitTaskData(const TaskRecord& saved) override;
    int GetRoadTripID() const override { return Data().CurRoadID; }
    int GetRoadTripScore() const override { return Data().score; }
    bool GetRoadTripIsStart() const override { return Data().isStartTrip; }
    bool IsArriveTarget() const override { return Data().CurRoadID >= maxRoadID; }
    /// From the first road on.
    void StartRoadTrip() override { Data() = {.isStartTrip = true}; }
    void EndRoadTrip() override { Data().isStartTrip = false; }
    /// -1 is what a level gives.
    void AddRoadTripScore(int score) override;
    /// One road at most; points that are left over count on the next.
    bool GotoNextRoad() override;

private:
    BLLATData_RoadCollect& Data() const { return TaskData->Data_RoadCollect; }
};

}  // namespace Proj_Tavik::Activity
