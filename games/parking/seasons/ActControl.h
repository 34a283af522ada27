#pragma once
#include "framework/core/games/ControlBase.h"
#include "framework/core/pools/NormalPool.h"
#include "games/parking/flow/LevelEvents.h"
#include "games/parking/seasons/ActDataManager.h"

namespace Proj_Tavik {

struct PopUIRegisterEvent;

/// When a timed activity is announced, begins and ends, as its row says; recounted once a second.
struct ActTimeInfo {
    int actID = 0;
    int64_t NoticeCountdown = 0, StartCountdowm = 0;  // seconds; below 0 once it has passed
    bool ParseStartTime = false, ParseDeadTime = false, ParseNoticeTime = false;
    int64_t StartTimeStamp = 0, DeadTimeStamp = 0, NoticeTimeStamp = 0;
};

/// The seasonal activities, by their ids. Questions about one that there isn't are answered with "no".
class ActControl : public GameFramework::ControlBase<ActControl>, public LevelEvents {
public:
    static constexpr int Christmas = 2001014, Circus = 2001017, RoadTrip = 2001019;

    static std::vector<PopUIRegisterEvent> PopUps();
    void OnRoadLevelWon() override { AddRoadTripScore(-1); }

    bool isDuringChristmasAct = false;  // the screens of bosses and challenges have their winter layout
    int ChristmasItemNum = 0;           // found in this level
    OrderedMap<int, Ref<Activity::BLLAcitivityBase>> activityDic;
    std::vector<ActTimeInfo> actTimeInfos;

    // --- the road trip ---
    int GetRoadTripID() const { return Trip().GetRoadTripID(); }
    int GetRoadTripScore() const { return Trip().GetRoadTripScore(); }
    bool GetRoadTripIsStart() const { return Trip().GetRoadTripIsStart(); }
    bool IsArriveTarget() const { return Trip().IsArriveTarget(); }
    void AddRoadTripScore(int score) { Trip().AddRoadTripScore(score); }  // -1: what a level gives
    void StartRoadTrip() { Trip().StartRoadTrip(); }
    void EndRoadTrip() { Trip().EndRoadTrip(); }
    /// Where the points reach for it. What it gives is the player's before the car sets off.
    bool ReachNextTown();
    /// -1 is the current road.
    const RoadTripActConfig* GetRoadCollectActConfig(int road) const;

    // --- days, levels, things to collect ---
    int AddCollectItem(int activity, int count) {
        return Task(activity, Activity::TaskType::Collect).AddCollectItem(count);
    }
    bool GetLoginState(int activity) const { return Task(activity, Activity::TaskType::SignUp).GetLoginState(); }
    bool GetLoginState(int activity, int day) const {
        return Task(activity, Activity::TaskType::SignUp).GetLoginState(day);
    }
    int GetLoginInAddUpDays(int activity) const {
        return Task(activity, Activity::TaskType::SignUp).GetLoginAddUpDays();
    }
    void SetLoginState(int activity) { Task(activity, Activity::TaskType::SignUp).SetLoginState(); }
    bool GetChallengeState(int activity, int challenge) const {
        return Task(activity, Activity::TaskType::ChallengeLevel).GetChallengeState(challenge);
    }
    void SetVChallengeState(int activity, int challenge);

    // --- rows ---
    const BLLActivityConfig* GetActConfig(int activity) const;
    /// How reports call it, whatever the player's language is.
    std::string ReportName(int activity) const;
    const ChristmasActConfig* GetChristmasConfig(int level) const;

    /// Whether its announcement is due: once for each activity, but for the road trip as often as asked.
    bool CheckPopWarmUI(int activity);
    void GM_UnLockAllChristmasItem();

    // --- rows of the task screens ---
    void CreateTaskItem(int index, std::function<void(int, SceneObject*)> callback);
    void RecyleTaskItem(SceneObject* row);

    void OnInit() override;
    void OnDispose() override;

private:
    Activity::BLLActivityTaskBase& Task(int activity, Activity::TaskType type) const;
    Activity::BLLActivityTaskBase& Trip() const;
    void ParseTime();
    void OnTimeTick();
    void Tick(ActTimeInfo& info, int64_t now);
    void End(int activity);

    Ref<Activity::ActDataManager> actDataManager;
    Ref<GameFramework::ObjectPool::NormalPool> taskPool;
    mutable Activity::BLLActivityTaskBase none;
};

}  // namespace Proj_Tavik
