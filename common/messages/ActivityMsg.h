#pragma once

namespace CommonGameModule {

/// What an activity tells on `CommonMsgDispatcher`; [activity id].
struct ActivityMsg {
    static constexpr const char* Notice = "CommonModule_Activity_WarmOnceOnLT";  // it is announced
    static constexpr const char* Launch = "CommonModule_Activity_Lunch";         // it begins
    static constexpr const char* Close = "CommonActivity_Close";
    // the window that announces it, or the one that opens it, is due
    static constexpr const char* NoticeDue = "CommonModule_Activity_WarmOnceOnEnterState";
    static constexpr const char* LaunchDue = "CommonModule_Activity_LaunchOnceOnEnterState";
};

}  // namespace CommonGameModule
