#include "common/activities/ActivityConfigMgr.h"

#include "common/activities/ActivityRegister.h"
#include "framework/data/ConfigRead.h"
#include "sdk/managers/AppInfoManager.h"

using namespace GameFramework;

namespace CommonGameModule {

namespace {

std::unique_ptr<ActivityConfigMgr> instance;

template <class Row>
const Row* Found(const OrderedMap<int, Row>& rows, int id, const char* missing) {
    const Row* row = rows.Find(id);
    if (!row) CLog::Error(missing, id);
    return row;
}

/// The table from an online parameter, in the form of the local ones. None where it holds no activity.
std::optional<OrderedMap<int, PubActivityConfig>> ParseTable(const std::string& text) {
    UnSerialization<PubActivityConfig> table;
    const size_t begin = text.find('{');
    if (begin == std::string::npos || !FromJson(text.substr(begin), table) || table.Datas.empty()) return std::nullopt;
    OrderedMap<int, PubActivityConfig> rows;
    for (PubActivityConfig& row : table.Datas) {
        const int id = row.id;
        if (id == 0)
            CLog::Error("An activity of the online table has no id and is skipped");
        else if (!rows.Add(id, std::move(row)))
            CLog::Error(Format("表[{0}]中有相同键({1})", "PubActivityConfig", id));
    }
    return rows.Empty() ? std::nullopt : std::optional(std::move(rows));
}

}  // namespace

ActivityConfigMgr& ActivityConfigMgr::I() {
    if (!instance) instance = std::make_unique<ActivityConfigMgr>();
    return *instance;
}

// --- reading ---

void ActivityConfigMgr::ReadConfig(std::function<void()> done) {
    onConfigLoaded = std::move(done);
    for (Object* made : MakeRegistered(customMgrMark))
        if (auto* custom = dynamic_cast<ActivityConfigCustomMgr*>(made)) customMgrs.push_back(custom);
    waitsFor = customMgrs.size() + 1;
    for (const auto& custom : std::vector(customMgrs))
        // One that fails must not keep the activities from starting.
        if (!Guarded("activity tables", [&] { custom->OnInit([this] { OnPartLoaded(); }); })) OnPartLoaded();
    ReadActivityTable();
    OnPartLoaded();
}

void ActivityConfigMgr::OnPartLoaded() {
    if (waitsFor > 0 && --waitsFor == 0 && onConfigLoaded) std::exchange(onConfigLoaded, nullptr)();
}

void ActivityConfigMgr::ReadActivityTable() {
    const std::string online = ZephSDK::AppInfoManager::GetOnlineConfigParams("common_ActivityConfig");
    auto table = online.empty() ? std::nullopt : ParseTable(online);
    if (!online.empty() && !table) CLog::Error("The online activity table holds no activities; the local one is used");
    if (table)
        activityDic = std::move(*table);
    else
        ConfigRead::readConfig(activityDic);
    activitySettingConfig = ConfigRead::readConfigV<PubActivitySettingConfig>().value_or(PubActivitySettingConfig());

    // An open activity without an end never ends.
    for (auto& [id, row] : activityDic) {
        if (row.open != 1) continue;
        for (const auto& [type, params] :
             {std::pair(&row.closeType, &row.closeParams), {&row.overType, &row.overParams}})
            if (type->empty()) *type = {-1}, *params = {"999999"};
    }
}

void ActivityConfigMgr::Dispose() {
    for (const auto& custom : std::exchange(customMgrs, {})) {
        if (!custom) continue;
        custom->OnDispose();
        Destroy(custom);
    }
    activityDic.Clear();
    onConfigLoaded = nullptr;
    waitsFor = 0;
}

// --- lookups ---

const PubActivityConfig* ActivityConfigMgr::GetActivityConfig(int id) const {
    return Found(activityDic, id, "活动配置表中不包含");
}
const PubdailyLivenessConfig* ActivityConfigMgr::GetLivenessConfig(int id) const {
    return Found(dailyLivenessDic, id, "活跃度表不包含ID:");
}
const PubTaskActivityConfig* ActivityConfigMgr::GetTaskActivityConfig(int id) const {
    return Found(taskActivityDic, id, "活跃度表不包含ID:");
}
const PubStoreConfig* ActivityConfigMgr::GetStoreConfig(int id) const {
    return Found(dicStore, id, "商城配置不存在id");
}
const PubTaskGroupConfig* ActivityConfigMgr::GetTaskGroupConfig(int id) const { return taskGroupDic.Find(id); }
const PubTaskConfig* ActivityConfigMgr::GetTaskConfig(int id) const { return taskDic.Find(id); }

const std::vector<const PubdailyLivenessConfig*>& ActivityConfigMgr::GetLivenessDicByActivityId(int activityId) const {
    static const std::vector<const PubdailyLivenessConfig*> none;
    const auto* rows = activityID_livenessDic.Find(activityId);
    return rows ? *rows : none;
}

// --- groups ---

void ActivityConfigMgr::GroupTasks() {
    for (const auto& [id, row] : taskDic) tasksByGroup[row.taskGroupId].push_back(&row);
}
void ActivityConfigMgr::GroupTaskGroups() {
    for (const auto& [id, row] : taskGroupDic) groupsByActivity[row.activityId].push_back(&row);
}
void ActivityConfigMgr::GroupLiveness() {
    for (const auto& [id, row] : dailyLivenessDic) activityID_livenessDic[row.activityID].push_back(&row);
}

// --- rows ---

std::string PubActivityConfig::GetParentReportStr() const {
    std::vector<std::string> names;
    for (const int parent : parentActivityID)
        if (const auto* row = ActivityConfigMgr::I().GetActivityConfig(parent))
            names.push_back(row->activityName.Value());
    return Join(names, "_");
}

int ExtraRefreshTiers::TierOf(int kind) const {
    const auto found = std::find(extraCondition.begin(), extraCondition.end(), kind);
    return found == extraCondition.end() ? -1 : static_cast<int>(found - extraCondition.begin());
}

}  // namespace CommonGameModule
