#pragma once
#include "common/activities/ActivityRecords.h"
#include "common/items/ItemBase.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "framework/core/machines/Fsm.h"

namespace GameFramework {
class BaseUI;
}

namespace CommonGameModule {

/// A window that is due.
struct PopEvent {
    int activityId = 0;
    int popPriority = 0;
    std::string uiType;  // full class name
    Args args;
};

/// What runs behind one row of the activity table. Its states (Close, Notice, Launch, Over) follow the row's conditions
/// by themselves; a concrete activity overrides the hooks that it needs.
class ActivityBase : public Object {
public:
    int activityId = 0;
    std::shared_ptr<ActivityItemData> data;  // null until the record is there
    const PubActivityConfig* config() const { return row; }
    std::vector<Ref<ActivityBase>> childActivities;

    // --- hooks ---
    virtual void OnWarmUp() {}
    virtual void OnLaunch() {}
    virtual void OnOver() {}
    /// A new cycle begins.
    virtual void OnReset() {}
    /// Once, when its record is there.
    virtual void OnFirstInit() {}
    virtual void OnDispose() {}
    /// Each frame.
    virtual void Update() {}
    /// Its notice, or launch, window is due.
    virtual void OnWarmOnceEnter();
    virtual void OnLaunchOnceEnter();
    virtual GameFramework::BaseUI* OpenNoticePop(const PopEvent& event);
    /// Whether its entry tells something while it is only announced; else the entry waits for the launch.
    virtual bool HasNotice() const { return !noticeUIType.empty() || !bindTexts.empty(); }
    /// Makes the items that only it knows.
    virtual std::shared_ptr<IFactory<ItemPtr>> CreateItemFactory(int itemId);

    /// Takes record and row of the id and starts its states; again when the record was loaded anew.
    virtual void Init(int id);
    template <class T>
    T* GetChildActivity(int id) const {
        return dynamic_cast<T*>(Child(id));
    }
    /// It ends with this one. An earlier child of the same id is replaced.
    void AddChild(ActivityBase* child);
    bool IsLaunched() const { return data && data->state == ActivityState::Launch; }
    bool IsAnnounced() const { return data && data->state == ActivityState::Notice; }

    /// Ends it with its children.
    void DisposeActivity();
    void UpdateTree();
    /// See ActivityStateBase; nothing before `Init`.
    void FireFsmEvent(int id);

    // --- entry buttons and windows; screens use `ActivityExtend` ---
    std::vector<Ref<Button>> bindButtons;
    std::vector<Ref<Text>> bindTexts;
    std::string noticeUIType, launchUIType;
    void AddEntryBinding(Button* button, Text* text);
    /// Shows buttons and texts as the state wants them, and asks for its window where that hasn't been shown.
    void RefreshView();
    void BindClicks();
    void ShowCountdown();
    void QueuePop(ActivityState state);

private:
    ActivityBase* Child(int id) const;
    void OpenEntry();
    std::string NoticeText() const;

    const PubActivityConfig* row = nullptr;
    Ref<GameFramework::Fsm::IFsm<ActivityBase>> fsm;
    bool isFirstInit = true, isDisposed = false;
};

/// An activity that keeps activities of its own, and such a one. They only say what belongs together.
template <class TChild, class ChildData>
class FatherActivityBase : public ActivityBase {
public:
    OrderedMap<int, std::shared_ptr<ChildData>> selfViewDatasDic, otherViewDatasDic;
    OrderedMap<int, Ref<TChild>> selfViewActivities, otherViewActivities;
};
template <class Data>
class ChildActivityBase : public ActivityBase {};

}  // namespace CommonGameModule
