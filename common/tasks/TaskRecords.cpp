#include "common/tasks/TaskRecords.h"

#include "common/tasks/TaskActivity.h"
#include "common/tasks/TaskTiers.h"

namespace CommonGameModule::Activity::Task {

namespace {

/// "[statistic, its arguments ..., target]"
Condition ConditionOf(const std::vector<int64_t>& row) {
    Condition condition;
    if (row.empty()) return condition;
    condition.key = static_cast<int>(row.front());
    if (row.size() > 2) condition.arg.assign(row.begin() + 1, row.end() - 1);
    return condition;
}

}  // namespace

// --- groups ---

const PubTaskGroupConfig* GroupData::Config() const { return ActivityConfigMgr::I().GetTaskGroupConfig(groupID); }

void GroupData::ResetExtraRefreshTimes() {
    const auto* row = Config();
    extraRefreshTimes.assign(row ? row->extraRefreshTimes.size() : 0, 0);
}

int GroupData::extraRefreshIndex() const {
    const auto* row = Config();
    const int tiers = row ? static_cast<int>(row->extraRefreshTimes.size()) : 0;
    if (tiers == 1) return 0;
    for (int tier = 0; tier < tiers; ++tier)
        if (TierHasUses(*row, tier, extraRefreshTimes)) return tier;
    return -1;
}

Rewards GroupData::ExtraConsume() const { return Config() ? TierPrice(*Config(), groupID) : Rewards(); }

// --- tasks ---

const PubTaskConfig* TaskItemData::Config() const { return ActivityConfigMgr::I().GetTaskConfig(id); }
const PubTaskGroupConfig* TaskItemData::GroupConfig() const {
    return ActivityConfigMgr::I().GetTaskGroupConfig(groupID);
}

void TaskItemData::ResetConditions() {
    const auto before = std::exchange(conditions, {});
    const auto* row = Config();
    if (!row) return;
    for (const auto& each : row->conditionParams) {
        Condition& condition = conditions.emplace_back(ConditionOf(each.datas));
        const auto known =
            std::find_if(before.begin(), before.end(), [&](const auto& old) { return old.KeyEqual(condition); });
        if (known != before.end()) condition.value = known->value;
    }
}

int64_t TaskItemData::Progress(size_t condition) const {
    return condition < conditions.size() ? conditions[condition].value : 0;
}

int64_t TaskItemData::Target(size_t condition) const {
    const auto* row = Config();
    const bool isThere =
        row && condition < row->conditionParams.size() && !row->conditionParams[condition].datas.empty();
    return isThere ? row->conditionParams[condition].datas.back() : std::numeric_limits<int64_t>::max();
}

bool TaskItemData::CanComplete() const {
    const auto* row = Config();
    if (!row || state != 0) return false;
    for (size_t i = 0; i < row->conditionParams.size(); ++i)
        if (Progress(i) < Target(i)) return false;
    return true;
}

RewardBtnState TaskItemData::BtnState() const {
    if (receiveState == 0) return RewardBtnState::Receive;
    if (state == 1) return RewardBtnState::HaveGet;
    return CanComplete() ? RewardBtnState::Get : RewardBtnState::Goto;
}

std::string TaskItemData::GetDes() const {
    const auto* row = Config();
    if (!row) return {};
    std::vector<std::string> targets;
    for (size_t i = 0; i < row->conditionParams.size(); ++i) targets.push_back(ToText(Target(i)));
    auto& texts = GameFramework::LangModule::I();
    return texts.GetFormat(row->des.key, texts.LangType(), targets);
}

bool TaskItemData::Before(const Shared<TaskItemData>& a, const Shared<TaskItemData>& b) {
    const auto place = [](const TaskItemData& task) {
        const int kind = task.CanComplete() ? 0 : task.state != 0 ? 3 : task.receiveState == 0 ? 1 : 2;
        return std::pair(kind, task.id);
    };
    return place(*a) < place(*b);
}

Rewards TaskItemData::ExtraConsume() const { return GroupConfig() ? TierPrice(*GroupConfig(), id) : Rewards(); }

int TaskItemData::ArriveVideoTimes() const {
    const auto* set = TaskActivity::Set(activityID);
    const auto group = set ? set->GetGroup(groupID) : nullptr;
    return group && GroupConfig() ? TierVideos(*GroupConfig(), group->extraRefreshIndex(), activityID) : -1;
}

bool TaskItemData::CanExtraRefresh(int tier) const {
    const auto* row = GroupConfig();
    const auto* set = TaskActivity::Set(activityID);
    const auto group = set ? set->GetGroup(groupID) : nullptr;
    if (!row || !group || TierLimit(*row, tier) == 0) return false;
    if (TierLimit(*row, tier) == -1) return true;
    return TierHasUses(*row, tier, group->extraRefreshTimes) &&
           TierIsPaid(*row, tier, group->ExtraConsume(), group->videoTimes, ArriveVideoTimes());
}

// --- sets ---

const PubTaskActivityConfig* ChildTaskData::Config() const {
    return ActivityConfigMgr::I().GetTaskActivityConfig(activityID);
}

void ChildTaskData::ResetExtraRefreshTimes() {
    const auto* row = Config();
    ext->extraRefreshNumList.assign(row ? row->extraRefreshTimes.size() : 0, 0);
}

Rewards ChildTaskData::ExtraConsume() const { return Config() ? TierPrice(*Config(), activityID) : Rewards(); }

int ChildTaskData::ArriveVideoTimes() const {
    const auto* row = Config();
    return row ? TierVideos(*row, row->TierOf(ExtraRefreshTiers::Videos), activityID) : -1;
}

bool ChildTaskData::CanExtraRefresh(int tier) const {
    const auto* row = Config();
    if (!row || row->extraRefreshTimes.empty()) return false;
    return TierLimit(*row, tier) == -1 || TierIsPaid(*row, tier, ExtraConsume(), ext->videoTimes, ArriveVideoTimes());
}

std::vector<LivenessItemData> Ext::GetLivenessItems() const {
    std::vector<LivenessItemData> items;
    for (const auto* row : ActivityConfigMgr::I().GetLivenessDicByActivityId(activityID)) {
        const auto place = static_cast<unsigned>(items.size());
        items.push_back({row->id, row->livenessValue, place < 31 ? livenessAward >> place & 1 : 0});
    }
    return items;
}

}  // namespace CommonGameModule::Activity::Task
