// Entry buttons and windows of the activities.
#include "common/activities/ActivityConfigMgr.h"
#include "common/activities/ActivityControl.h"
#include "common/activities/ActivityStates.h"
#include "framework/ui/BaseUI.h"

namespace CommonGameModule {

// --- windows that are due ---

void ActivityControl::QueuePop(ActivityState state, ActivityBase& activity) {
    // Anything but Notice goes to the launch queue. An activity without a window for that state
    // isn't queued.
    const bool isNotice = state == ActivityState::Notice;
    const std::string& window = isNotice ? activity.noticeUIType : activity.launchUIType;
    if (window.empty()) return;
    auto& events = (isNotice ? noticePops : launchPops).events;
    // The same one may be asked for again before it was shown.
    std::erase_if(events, [&](const PopEvent& event) { return event.activityId == activity.activityId; });
    // Put at the end and sorted stably, so equal priorities keep the order in which they were
    // asked for: 5, 9, 5 becomes 9, 5, 5 with the earlier 5 ahead.
    events.push_back({activity.activityId, activity.config()->popPriority, window, {}});
    std::stable_sort(events.begin(), events.end(),
                     [](const auto& a, const auto& b) { return a.popPriority > b.popPriority; });
}

/// One at a time.
void ActivityControl::TryAutoPopNotice() {
    // Runs each frame from Tick and handles the notice queue alone. While the window that it
    // opened is still open, nothing else is taken.
    auto& events = noticePops.events;
    if (noticePops.open || events.empty()) return;
    // One that has opened meanwhile isn't announced any more.
    const auto due = std::find_if(events.begin(), events.end(), [this](const PopEvent& event) {
        // An event that isn't due is passed over but stays queued, so one of lower priority may go
        // first.
        const ActivityBase* activity = Find(event.activityId);
        return activity && activity->config() && activity->config()->noticeAutoPop == 1 &&
               activity->data->state == ActivityState::Notice;
    });
    if (due == events.end()) return;
    // Copied, because erase destroys the element that due points to.
    const PopEvent event = *due;
    events.erase(due);
    ActivityBase& activity = *Find(event.activityId);
    // Set here because the event has left the queue, so OnOpenUI can't find it when the window
    // opens.
    activity.data->noticePop = true;
    SetDirty();
    noticePops.open = activity.OpenNoticePop(event);
}

/// Opened by any path, it has been shown.
void ActivityControl::OnOpenUI(const Args& args) {
    const auto* window = args[0].Get<Object*>();
    if (!window) return;
    const std::string& name = ClassNameOf(*window);
    for (const PopQueue* queue : {&noticePops, &launchPops})
        for (const PopEvent& event : queue->events) {
            // Compares class names, so a window shared by several activities marks each of them
            // that is queued. The events stay queued until OnCloseUI.
            if (event.uiType != name) continue;
            if (const auto data = GetItemData(event.activityId)) (*data).*queue->shown = true;
            SetDirty();
        }
}

void ActivityControl::OnCloseUI(const Args& args) {
    const auto* window = args[0].Get<Object*>();
    if (!window) return;
    const std::string& name = ClassNameOf(*window);
    for (PopQueue* queue : {&noticePops, &launchPops}) {
        // Taken out of both queues, so a window that was already seen by another path isn't opened
        // again for the same event.
        std::erase_if(queue->events, [&](const PopEvent& event) { return event.uiType == name; });
        if (queue->open == window) queue->open = nullptr;
    }
}

// --- entry buttons ---

void ActivityControl::SortEntryButtons() {
    struct Entry {
        int priority;
        Ref<ActivityBase> activity;
    };
    OrderedMap<int, std::vector<Entry>> areas;
    for (const auto& [id, row] : ActivityConfigMgr::I().activityDic)
        if (ActivityBase* activity = Find(id); activity && activity->data)
            areas[row.areaID].push_back({row.btnPriority, activity});
    for (auto& [area, entries] : areas) {
        std::stable_sort(entries.begin(), entries.end(),
                         [](const auto& a, const auto& b) { return a.priority < b.priority; });
        // Places count activities from 0 within an area, lowest btnPriority first: 30, 10, 20 get
        // places 2, 0, 1. Several buttons of one activity share its place.
        for (size_t place = 0; place < entries.size(); ++place) {
            for (const auto& button : entries[place].activity->bindButtons)
                if (button) button->Owner()->SetPlace(static_cast<int>(place));
            entries[place].activity->BindClicks();
        }
    }
}

void ActivityControl::ApplyPending(ActivityBase& activity) {
    // The pending entries aren't used up here, so an activity built by a later Init gets them
    // again; the RemoveBind methods take them out.
    if (const auto* bindings = pendingEntryBinds.Find(activity.activityId))
        for (const Binding& binding : *bindings) activity.AddEntryBinding(binding.button.Get(), binding.text.Get());
    if (const auto* windows = pendingPopUIs.Find(activity.activityId))
        std::tie(activity.noticeUIType, activity.launchUIType) = *windows;
}

int ActivityExtend::BindActivity(int id, Button* button, Text* text) {
    ActivityControl& control = ActivityControl::I();
    ActivityBase* activity = control.GetActivity(id);
    if (!activity) {
        control.pendingEntryBinds[id].push_back({button, text});
        return id;
    }
    activity->AddEntryBinding(button, text);
    control.SortEntryButtons();
    activity->FireFsmEvent(ActivityStateBase::RefreshViewEvent);
    return id;
}

int ActivityExtend::RemoveBindActivity(int id, Button* button, Text* text) {
    ActivityControl& control = ActivityControl::I();
    // A binding can be in the pending list and on the activity at once, since ApplyPending keeps
    // the former, so both are searched.
    if (auto* bindings = control.pendingEntryBinds.Find(id))
        std::erase_if(*bindings, [&](const auto& each) { return each.button == button && each.text == text; });
    if (ActivityBase* activity = control.GetActivity(id)) {
        std::erase_if(activity->bindButtons, [&](const auto& each) { return !each || each == button; });
        std::erase_if(activity->bindTexts, [&](const auto& each) { return !each || each == text; });
    }
    return id;
}

int ActivityExtend::BindPopUI(int id, const std::string& noticeUI, const std::string& launchUI) {
    ActivityControl& control = ActivityControl::I();
    ActivityBase* activity = control.GetActivity(id);
    if (!activity) {
        control.pendingPopUIs.Put(id, {noticeUI, launchUI});
        return id;
    }
    activity->noticeUIType = noticeUI;
    activity->launchUIType = launchUI;
    // An activity that is already launched has passed the moment of coming into that state, so its
    // window is queued here.
    if (activity->IsLaunched()) activity->QueuePop(ActivityState::Launch);
    return id;
}

int ActivityExtend::RemoveBindPopUI(int id, const std::string& noticeUI, const std::string& launchUI) {
    ActivityControl& control = ActivityControl::I();
    control.pendingPopUIs.Remove(id);
    if (ActivityBase* activity = control.GetActivity(id)) {
        // Clears a name just when it still matches, so that another window bound since then stays.
        // An event that is already queued isn't taken back.
        if (activity->noticeUIType == noticeUI) activity->noticeUIType.clear();
        if (activity->launchUIType == launchUI) activity->launchUIType.clear();
    }
    return id;
}

}  // namespace CommonGameModule
