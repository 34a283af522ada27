#pragma once

namespace CommonGameModule {

/// What a task set tells on `CommonMsgDispatcher`; [arguments].
struct TaskMsg {
    static constexpr const char* RefreshTaskList = "CommonModule_RefreshTaskList";  // [set id, TaskList]
    static constexpr const char* ExtRefresh = "CommonModule_ExtRefresh";            // [set id, Shared<Ext>]
    // [set id, milliseconds to the next draw as int64], once a second
    static constexpr const char* ResetTimeRefresh = "CommonModule_ResetTimeRefresh";
    // and the set's id: [points], which the player was given
    static constexpr const char* LivenessPointAdd = "CommonGameModule_Task_LivenessPointAdd";
    // [group id], for a counted video
    static constexpr const char* RefreshSingleTask = "CommonGameModule_Task_RefreshSingleTask";
};

}  // namespace CommonGameModule
