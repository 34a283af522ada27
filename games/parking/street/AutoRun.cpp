#include "games/parking/street/AutoRun.h"

#include "engine/scene/SceneObject.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/CLog.h"
#include "games/parking/data/Messages.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/PlayerControl.h"

namespace Proj_Tavik {

AutoRun& AutoRun::Of(GameManager& game) { return *game.Owner()->GetOrAdd<AutoRun>(); }

void AutoRun::Begin() {
    run.Stop();
    runningLevelComplete = runningLevelFail = false;
    run = scope.Start(AutoRunningLevel());
}

Routine AutoRun::AutoRunningLevel() {
    while (GameManager* game = GameManager::Instance()) {
        if (game->TotalCars() == 0 || runningStop) co_return Finish(false);
        const auto found = search.Find(*game);
        if (!found) {
            const auto& cars = game->Cars();
            const bool stuck =
                std::any_of(cars.begin(), cars.end(), [](const auto& car) { return car && !car->InMotion(); });
            if (!stuck) co_return Finish(false);
            for (const auto& car : cars)
                if (car && car->EnabledSelf()) Log::Error("当前关卡不能驶出的车辆为:" + ToText(car->carId));
            co_return Finish(true);
        }
        Ref<PlayerControl> car = found.car;
        car->On_SwipeStart();
        car->On_Swipe(found.direction);
        co_await Until([car] { return !car || !car->IsSwipe || car->FollowsPath(); });
    }
}

void AutoRun::Finish(bool failed) {
    CLog::LogByColor(0, 1, 0, 1, "自动跑关结束");
    runningLevelComplete = true;
    runningLevelFail = failed;
    if (!failed) GameFramework::MsgDispatcher::SendMessage(Msg::Complete);
}

}  // namespace Proj_Tavik
