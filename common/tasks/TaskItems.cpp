/*
 * Defines items that act on task sets when the player receives them, and the factories that make
 * them. Points are passed on as a message, and a refresh item is used as soon as it is added.
 */
#include "common/tasks/TaskItems.h"

#include "common/messages/CommonMsgDispatcher.h"
#include "common/tasks/TaskMsg.h"

namespace CommonGameModule::Activity::Task {

void TaskLivenessPoint::AddItemOnlyModel(int64_t count) {
    ItemBase::AddItemOnlyModel(count);
    const int points = Value(count).As<int>();  // the nearest that fits
    // The key must be built just as Begin of ChildTaskOffNetStrategy builds its own, so paramInt
    // has to be the id of the set that gets the points.
    CommonMsgDispatcher::SendMessage(TaskMsg::LivenessPointAdd + ToText(ItemConfig->paramInt), {points});
}

void TaskIapRefreshItem::AddItem(int64_t count) {
    ItemBase::AddItem(count);
    Use(count);
}

ItemPtr TaskFactory::Produce() {
    return Is(ItemType::Exp, ExpItem::TaskLivenessPoint) ? std::make_shared<TaskLivenessPoint>(ItemConfig->id)
                                                         : nullptr;
}

ItemPtr TaskItemFactory::Produce() {
    return Is(ItemType::Special, SpecialItem::DailyTaskRefresh) ? std::make_shared<TaskIapRefreshItem>(ItemConfig->id)
                                                                : nullptr;
}

}  // namespace CommonGameModule::Activity::Task
