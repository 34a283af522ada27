#include "games/parking/seasons/ActControl.h"

#include "common/activities/ActivityConditions.h"
#include "common/activities/ActivityConfigMgr.h"
#include "common/activities/ActivityControl.h"
#include "common/items/GlobalItemManager.h"
#include "common/messages/CommonMsgDispatcher.h"
#include "common/statistics/GameStatistics.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/data/DataManagerPool.h"
#include "framework/tools/CLog.h"
#include "games/parking/data/Messages.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/days/GameTaskC.h"
#include "games/parking/flow/GameModeStates.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/flow/PopUIManger.h"

using namespace GameFramework;
using namespace CommonGameModule;

namespace Proj_Tavik {

using namespace Activity;

namespace {

constexpr int timedActivities[] = {2001014, 2001017, 2001009, 2001015, 2001008,
                                   2001012, 2001010, 2001013, 2001016, 2001019};
constexpr const char* dailyTaskNewItemPath = "UI/Items/DailyTaskNewItem";

bool Parse(const std::vector<std::string>& texts, int64_t& into) {
    const auto stamp = texts.empty() ? std::nullopt : ParseStamp(texts.front());
    into = stamp.value_or(0);
    return stamp.has_value();
}

std::vector<int> Parts(int64_t seconds) {
    const auto parts = TimeHelper::ToDDHHMMSSByArray(int(std::min<int64_t>(seconds, INT32_MAX)));
    return {parts.begin(), parts.end()};
}

}  // namespace

// --- life ---

void ActControl::OnInit() {
    taskPool = New<ObjectPool::NormalPool>();
    taskPool->CreateObjectPool("TaskPool", 15, 10, nullptr);
    for (const auto& [id, row] : Tables().dicBLLActivity)
        if (auto* activity = ActivityControl::I().GetActivity<BLLAcitivityBase>(id)) {
            activity->InitTaskList(row);
            activityDic.Put(id, activity);
        }
    actDataManager = DataManagerPool::GetModel<ActDataManager>();
    if (actDataManager) actDataManager->InitActivityData(activityDic);
    ParseTime();
    OnTimeTick();
    CommonMsgDispatcher::AddEventListener(EachSecond(), Bind<&ActControl::OnTimeTick>(this));
}

void ActControl::OnDispose() {
    CommonMsgDispatcher::RemoveEventListener(EachSecond(), Bind<&ActControl::OnTimeTick>(this));
    if (taskPool) {
        taskPool->DestroyObjectPool();
        DestroyNow(std::exchange(taskPool, nullptr));
    }
    ControlBase::OnDispose();
}

std::vector<PopUIRegisterEvent> ActControl::PopUps() {
    const auto warmUpIsDue = [] {
        return UIModuleHelp::Get("ActivityUI") && Levels().Mode().facts.isOnRoad && I().CheckPopWarmUI(Circus);
    };
    return {{PopUIRegisterType::OnLevelStart, "Proj_Tavik.UI.ActivityMenu", "CActivityWarmUpUI", warmUpIsDue, true}};
}

// --- tasks ---

BLLActivityTaskBase& ActControl::Task(int activity, TaskType type) const {
    const auto* found = activityDic.Find(activity);
    if (found && *found) return (*found)->Task(type);
    CLog::LogByColor(1, 0, 0, 1, Format("不包含活动：{0}", activity));
    return none;
}

BLLActivityTaskBase& ActControl::Trip() const {
    const auto* found = activityDic.Find(RoadTrip);
    return found && *found ? (*found)->Task(TaskType::RoadTrip) : none;
}

void ActControl::SetVChallengeState(int activity, int challenge) {
    if (!activityDic.Has(activity)) return void(Task(activity, TaskType::ChallengeLevel));
    Task(activity, TaskType::ChallengeLevel).SetVChallengeState(challenge);
    if (!actDataManager) return;
    for (const TaskRecord& record : actDataManager->bLLActivityTaskDataBases())
        for (const int finished : record->Data_Challenge.vChallengeFinishedID)
            CLog::Log(Format("actID:{0} taskID:{1} finishChallenge:{2}", record->ActivityID, record->TaskID, finished));
}

void ActControl::GM_UnLockAllChristmasItem() {
    for (size_t i = 0; i < Tables().dicChristmasAct.Count(); ++i) AddCollectItem(Christmas, 1000);
}

bool ActControl::ReachNextTown() {
    if (!Trip().GotoNextRoad()) return false;
    const RoadTripActConfig* row = GetRoadCollectActConfig(-1);
    if (row && row->Rewards.size() > 1)
        GlobalItemManager::Instance().AddRewardsByItemSelf({{row->Rewards[0], row->Rewards[1]}});
    return true;
}

// --- rows ---

const RoadTripActConfig* ActControl::GetRoadCollectActConfig(int road) const {
    if (road == -1) road = GetRoadTripID();
    const RoadTripActConfig* row = Tables().dicRoadTripAct.Find(road);
    if (!row) Log::Error(Format("公路活动配置不存在{0}", road));
    return row;
}

const BLLActivityConfig* ActControl::GetActConfig(int activity) const {
    const BLLActivityConfig* row = Tables().dicBLLActivity.Find(activity);
    if (!row) CLog::LogByColor(1, 0, 0, 1, Format("{0}:活动配置为空！", activity));
    return row;
}

std::string ActControl::ReportName(int activity) const {
    const BLLActivityConfig* row = GetActConfig(activity);
    return row ? row->activityName.GetValue(ELangType::ZH_CN) : std::string();
}

const ChristmasActConfig* ActControl::GetChristmasConfig(int level) const {
    const ChristmasActConfig* row = Tables().dicChristmasAct.Find(level);
    if (!row) Log::Error(Format("id不存在：{0}", level));
    return row;
}

// --- time ---

void ActControl::ParseTime() {
    actTimeInfos.clear();
    for (const int id : timedActivities) {
        ActTimeInfo info{.actID = id};
        if (const PubActivityConfig* row = ActivityConfigMgr::I().activityDic.Find(id)) {
            info.ParseStartTime = Parse(row->launchParams, info.StartTimeStamp);
            info.ParseDeadTime = Parse(row->overParams, info.DeadTimeStamp);
            info.ParseNoticeTime = Parse(row->noticeParams, info.NoticeTimeStamp);
        } else {
            CLog::Warning("配置中不包含活动id", id);
        }
        actTimeInfos.push_back(info);
    }
}

void ActControl::OnTimeTick() {
    const int64_t now = GameStatisticsExpansion::GameValue(StatisticId::Now);
    for (ActTimeInfo& info : actTimeInfos) Tick(info, now);
}

void ActControl::Tick(ActTimeInfo& info, int64_t now) {
    info.NoticeCountdown = (info.NoticeTimeStamp - now) / 1000;
    info.StartCountdowm = (info.StartTimeStamp - now) / 1000;
    const int64_t left = (info.DeadTimeStamp - now) / 1000;
    if (!info.ParseStartTime || !info.ParseDeadTime || !info.ParseNoticeTime) return;
    if (info.StartCountdowm >= 0)
        return MsgDispatcher::SendMessage(Msg::Act_DateUpdate, {info.actID, Parts(info.StartCountdowm)});
    if (left < 1) return End(info.actID);
    MsgDispatcher::SendMessage(Msg::Act_DateUpdate, {info.actID, Parts(left)});
    // Its days count once the player has reached its level: before, he couldn't take their presents.
    if (const auto* activity = activityDic.Find(info.actID); activity && *activity && (*activity)->IsLaunched())
        (*activity)->LoginDateRefresh();
}

void ActControl::End(int activity) {
    if (activity == Christmas && User().userData.lastActivityID == Christmas) {
        UIModuleHelp::Close("CActivityUI");
        if (User().userData.ClickedChristmasAct) User().SetClickedChristmasAct(false);
    }
    if (activity != RoadTrip) return;
    while (ReachNextTown()) {}  // those that he hadn't looked at yet
    EndRoadTrip();
}

bool ActControl::CheckPopWarmUI(int activity) {
    const PubActivityConfig* row = ActivityConfigMgr::I().activityDic.Find(activity);
    const auto level = row && row->launchParams.size() > 1 ? ParseInt(row->launchParams[1]) : std::nullopt;
    const auto info = std::find_if(actTimeInfos.begin(), actTimeInfos.end(),
                                   [activity](const ActTimeInfo& one) { return one.actID == activity; });
    const bool due = level && Levels().GetlevelID() >= *level && info != actTimeInfos.end() &&
                     info->StartCountdowm >= 1 && info->NoticeCountdown < 0 &&
                     User().userData.lastActivityID != activity;
    if (due && activity != RoadTrip) User().SetLastActivityID(activity);
    return due;
}

// --- rows of the task screens ---

void ActControl::CreateTaskItem(int index, std::function<void(int, SceneObject*)> callback) {
    if (taskPool)
        taskPool->Spawn(dailyTaskNewItemPath, [index, callback = std::move(callback)](SceneObject* row) {
            if (callback) callback(index, row);
        });
}

void ActControl::RecyleTaskItem(SceneObject* row) {
    if (taskPool) taskPool->UnSpawn(row);
}

}  // namespace Proj_Tavik
