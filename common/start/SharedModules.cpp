#include "common/start/SharedModules.h"

#include "common/activities/ActivityControl.h"
#include "common/activities/ActivityManager.h"
#include "common/components/BackKey.h"
#include "common/components/UnderAgeLimitLevel.h"
#include "common/items/GlobalItemManager.h"
#include "common/messages/DebugCostomControl.h"
#include "common/statistics/GameStatisticsControl.h"
#include "common/statistics/GameStatisticsManager.h"
#include "common/stores/StoreManager.h"
#include "common/tasks/TaskMgr.h"
#include "common/timers/TimeToRefreshControl.h"
#include "debug/core/RegisterDebug.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/data/DataManagerPool.h"

namespace CommonGameModule {

namespace {
template <class Manager>
std::string KeyOf() {
    return "CommonGameModule" + ShortClassNameOf(typeid(Manager));
}
}  // namespace

void RegisterCommonClasses(ClassRegistry& registry) {
    registry.Add<TimeToRefreshControl>();
    registry.Add<UnderAgeLimitLevel>();
    registry.Add<BackKey>();
    Debugger::RegisterDebugClasses(registry);

    using namespace Activity;
    registry.Add<Task::TaskConfigMgr>({ConfigCustomMgr()});
    registry.Add<Task::TaskMgr>({CommonModuleManager()});
    registry.Add<Task::TaskActivity>({ActivityControlRegister(static_cast<int>(ActivityID::Task))});
    registry.Add<Store::StoreConfigMgr>({ConfigCustomMgr()});
    registry.Add<Store::StoreManager>({CommonModuleManager()});
    GameFramework::DataManagerPool::laterKeys = {KeyOf<GameStatisticsManager>(), KeyOf<ActivityManager>(),
                                                 KeyOf<Task::TaskMgr>(), KeyOf<Store::StoreManager>()};
    registry.Add<Store::StoreActivity>({ActivityControlRegister(static_cast<int>(ActivityID::Store))});
}

void StartSharedModules(std::function<void()> beforeActivities, std::function<void()> done) {
    GameFramework::GlobalData::UseGameCollectionNetVersion = false;
    AppBuildVersion::ShowAppBuildVersion();
    GameStatisticsControl::I().OnInit([beforeActivities = std::move(beforeActivities), done = std::move(done)] {
        GlobalItemManager::Instance().TellStatistics();
        if (beforeActivities) beforeActivities();
        ActivityControl::I().Init();
        if (done) done();
    });
}

}  // namespace CommonGameModule
