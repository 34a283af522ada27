#include "games/colourparking/street/AutoRun.h"

#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/CLog.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/street/PlayerControl.h"

using namespace GameFramework;

namespace Proj_Pelk {

AutoRun& AutoRun::Of(GameManager& game) { return *game.Owner()->GetOrAdd<AutoRun>(); }

void AutoRun::Begin() {
    run.Stop();
    runningLevelComplete = runningLevelFail = false;
    GameManager::Instance()->isRunning = true;
    run = StartRoutine(Run());
}

void AutoRun::End() {
    run.Stop();
    GameManager::Instance()->isRunning = false;
}

Routine AutoRun::Run() {
    GameManager& game = *GameManager::Instance();
    while (game.TotalCars() > 0 && game.isRunning) {
        Ref<PlayerControl> idle, free;
        for (const auto& car : game.Cars()) {
            if (!car->Owner()->Active() || !car->Idles()) continue;
            if (car->where == PlayerControl::Where::Standing) idle = car;  // a belt carries the others on
            if (!free && car->CheckWhetherMoveToRoad()) free = car;
        }
        if (!idle && !free) {  // the others are on the road, or still to come
            Input::Wake();     // belts rest while nobody is there
            co_await NextFrame();
            continue;
        }
        if (!free) {
            for (const auto& car : game.Cars()) CLog::Error("当前关卡不能驶出的车辆为:" + ToText(car->carId));
            co_return Finish(true);
        }
        free->On_SwipeStart();
        free->On_Running();
        co_await Until([free] { return !free || !free->IsSwipe(); });
    }
    Finish(false);
}

void AutoRun::Finish(bool failed) {
    CLog::LogByColor(1, 0, 0, 1, "自动跑关结束");
    GameManager::Instance()->isRunning = false;
    runningLevelComplete = true;
    runningLevelFail = failed;
    if (!failed) MsgDispatcher::SendMessage(Msg::Complete);
}

}  // namespace Proj_Pelk
