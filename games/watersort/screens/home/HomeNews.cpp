#include "games/watersort/screens/home/HomeNews.h"

#include "engine/scene/SceneObject.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "games/watersort/tasks/TaskControl.h"

namespace DrombPuzzle {

void FollowNews(SceneObject* tasksDot, SceneObject* shopDot) {
    tasksDot->SetActive(TaskControl::I().HasNews());
    NewSkinUIControl::I().CheckSkinUnlockRedPoint({shopDot, [shopDot](bool show) { shopDot->SetActive(show); }});
    const auto follow = [](const char* message, SceneObject* dot) {  // as long as the dot is there
        GameFramework::MsgDispatcher::AddEventListener(
            message, {dot, [dot](const Args& args) { dot->SetActive(args[0].As<bool>()); }});
    };
    follow(Msg::RrfreshTaskRedPointShow, tasksDot);
    follow(Msg::RrfreshSkinRedPointShow, shopDot);
}

}  // namespace DrombPuzzle
