/*
 * Picks tasks from a pool by weight, for a whole group or in place of a single task. Both ways
 * prefer tasks that the set lacks and whose showType conditions are met. When too few are left,
 * DrawTasks gives up, while DrawInPlaceOf falls back on a row it passed over. The results point to
 * rows of the tables.
 */
#include "common/tasks/TaskDraws.h"

#include "common/statistics/GameStatistics.h"
#include "framework/tools/RandomHelper.h"

namespace CommonGameModule::Activity::Task {

namespace {

struct PubTaskWeight : RandomObject {
    explicit PubTaskWeight(const PubTaskConfig& row) : RandomObject(std::max(0, row.weight)), config(&row) {}
    const PubTaskConfig* config;
};

/// "[statistic, its arguments ..., least value]"
bool MayBeShown(const PubTaskConfig& task) {
    return std::all_of(task.showType.begin(), task.showType.end(), [](const auto& row) {
        if (row.datas.empty()) return true;
        Args args;
        // Takes what lies between the first and last number: [7, 2, 10] asks for statistic 7 with
        // argument 2 and wants at least 10. All rows must hold, and a task without rows may be
        // shown.
        for (size_t i = 1; i + 1 < row.datas.size(); ++i) args.Add(row.datas[i]);
        return GameStatisticsExpansion::GameValue(static_cast<int>(row.datas.front()), args) >= row.datas.back();
    });
}

bool Holds(const ChildTaskData& set, int taskId) {
    return std::any_of(set.tasks.begin(), set.tasks.end(), [taskId](const auto& task) { return task->id == taskId; });
}

const std::vector<const PubTaskConfig*>* Pool(int id) { return ActivityConfigMgr::I().tasksByGroup.Find(id); }

}  // namespace

std::optional<std::vector<const PubTaskConfig*>> DrawTasks(int pool, int count, const ChildTaskData& set) {
    std::vector<const PubTaskConfig*> drawn;
    const auto* rows = Pool(pool);
    if (!rows) return drawn;
    std::vector<PubTaskWeight> candidates;
    for (const PubTaskConfig* row : *rows)
        if (!Holds(set, row->id) && MayBeShown(*row)) candidates.emplace_back(*row);
    if (static_cast<int>(candidates.size()) < count) return std::nullopt;
    for (const PubTaskWeight& each : RandomHelper::GetRandomWeight(candidates, count)) drawn.push_back(each.config);
    return drawn;
}

const PubTaskConfig* DrawInPlaceOf(const PubTaskConfig& old, const ChildTaskData& set) {
    const auto* rows = Pool(old.taskGroupId);
    if (!rows) return nullptr;
    std::vector<PubTaskWeight> candidates;
    const PubTaskConfig* fallback = nullptr;
    for (const PubTaskConfig* row : *rows) {
        // The old row is compared by itself because ReplaceTask has already removed its task, so
        // Holds may not find it. The last such row in the pool becomes the fallback.
        if (row == &old || Holds(set, row->id))
            fallback = row;
        else if (MayBeShown(*row))
            candidates.emplace_back(*row);
    }
    return candidates.empty() ? fallback : RandomHelper::GetRandomWeight(candidates)->config;
}

}  // namespace CommonGameModule::Activity::Task
