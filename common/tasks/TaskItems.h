#pragma once
#include "common/activities/ActivityItems.h"

namespace CommonGameModule::Activity::Task {

/// Points of a task set, which is named by the item's `paramInt`.
class TaskLivenessPoint : public ItemBase {
public:
    using ItemBase::ItemBase;
    void AddItemOnlyModel(int64_t count) override;
};

/// Draws daily tasks anew: it is used as soon as it is got.
class TaskIapRefreshItem : public ItemBase {
public:
    using ItemBase::ItemBase;
    void AddItem(int64_t count) override;
};

/// Makes the points.
class TaskFactory : public ActivityFactoryBase {
public:
    using ActivityFactoryBase::ActivityFactoryBase;
    ItemPtr Produce() override;
};

/// Makes the refreshes.
class TaskItemFactory : public ActivityFactoryBase {
public:
    using ActivityFactoryBase::ActivityFactoryBase;
    ItemPtr Produce() override;
};

}  // namespace CommonGameModule::Activity::Task
