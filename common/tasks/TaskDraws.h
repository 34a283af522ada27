#pragma once
#include "common/tasks/TaskRecords.h"

namespace CommonGameModule::Activity::Task {

/// So many different tasks of a pool by weight, of those that the set lacks and that may be shown. None when there are
/// not so many; empty for a pool that there isn't.
std::optional<std::vector<const PubTaskConfig*>> DrawTasks(int pool, int count, const ChildTaskData& set);

/// Another task of the same pool; one that the set has, or the old one again, where there is no other. Null for none.
const PubTaskConfig* DrawInPlaceOf(const PubTaskConfig& old, const ChildTaskData& set);

}  // namespace CommonGameModule::Activity::Task
