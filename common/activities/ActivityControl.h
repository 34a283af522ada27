#pragma once
#include "common/activities/ActivityBase.h"

namespace CommonGameModule {

class ActivityManager;

/// Marks an activity's class with the id that it stands for, for all games or for one:
/// `registry.Add<TaskActivity>({ActivityControlRegister(1300001)})`.
std::string ActivityControlRegister(int activityId, const std::string& gameName = {});

/// All activities of the running game. Games call `StartSharedModules`, which starts it.
class ActivityControl : public Object {
public:
    static ActivityControl& I();
    static ActivityControl* TryGet() { return instance.Get(); }

    void Init();
    void Dispose();

    /// Null when there is none of that class; an unknown `ActivityID` is logged, too.
    template <class T = ActivityBase>
    T* GetActivity(int id) const {
        return dynamic_cast<T*>(Find(id));
    }
    template <class T = ActivityBase>
    T* GetActivity(ActivityID id) const {
        return dynamic_cast<T*>(FindLogged(id));
    }
    /// Null before the record is loaded.
    std::shared_ptr<ActivityItemData> GetItemData(int id) const;
    /// Writes the record at the end of the frame.
    void SetDirty(bool dirty = true);
    bool IsDirty() const;

    /// Makes the data managers in place of the control.
    std::function<void()> RegisterCommonManagerDel;

    // --- for activities ---
    void AddCustom(int id, ActivityBase* activity);
    /// A father's child, so that it is found by its id.
    void AddChild(int id, ActivityBase* activity);
    void OnDataLoaded();
    /// What happens when an activity comes into a state by its conditions: its hook, stamps, statistics, a report.
    void Enter(ActivityState state, ActivityBase& activity);
    ItemPtr ProduceActivityItem(const GameItemConfig& row) const;

    // --- entry buttons and windows ---
    /// Those bound before the activity was there.
    void ApplyPending(ActivityBase& activity);
    void QueuePop(ActivityState state, ActivityBase& activity);
    void SortEntryButtons();

private:
    friend struct ActivityExtend;
    struct Binding {
        Ref<Button> button;
        Ref<Text> text;
    };
    struct PopQueue {
        bool ActivityItemData::*shown;
        std::vector<PopEvent> events;  // the highest `popPriority` first
        Ref<Object> open;              // opened by the queue itself
    };

    ActivityBase* Find(int id) const;
    ActivityBase* FindLogged(ActivityID id) const;
    void Clear();
    void OnConfigLoaded();
    void BuildRegistry();
    void InitCommonManagers();
    void Tick();
    void TryAutoPopNotice();
    void UpdateMinuteStatistics();
    void OnDailyRefresh(int64_t time);
    void OnOpenUI(const Args& args);
    void OnCloseUI(const Args& args);

    Ref<ActivityManager> manager;
    OrderedMap<int, Ref<ActivityBase>> activityMap, customActivityMap, childActivityMap;
    OrderedMap<int, std::shared_ptr<ActivityItemData>> itemDataMap;
    OrderedMap<int, std::vector<Binding>> pendingEntryBinds;
    OrderedMap<int, std::pair<std::string, std::string>> pendingPopUIs;
    PopQueue noticePops{&ActivityItemData::noticePop, {}, {}}, launchPops{&ActivityItemData::launchPop, {}, {}};
    float minuteTimer = 0;
    int updateHandle = -1;
    bool needRefreshHandle = true;

    static inline Ref<ActivityControl> instance;
};

/// What games and their screens tell the activities; may be called before the activity exists. Each returns the id.
/// Windows are given by their class: `ActivityExtend::BindPopUI(id, "", ClassName<SignUI>())`.
struct ActivityExtend {
    /// Before `ActivityControl::Init` of the same game start; takes the place of a class that is registered for the id.
    template <class T>
    static int RegisterCustomActivity(int id) {
        ActivityControl::I().AddCustom(id, New<T>());
        return id;
    }
    static int BindPopUI(int id, const std::string& noticeUI, const std::string& launchUI);
    static int RemoveBindPopUI(int id, const std::string& noticeUI, const std::string& launchUI);
    /// The button is shown while there is something to open; the text counts down to the launch.
    static int BindActivity(int id, Button* button, Text* text);
    static int RemoveBindActivity(int id, Button* button, Text* text);
};

}  // namespace CommonGameModule
