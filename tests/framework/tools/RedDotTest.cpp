#include "engine/app/FrameLoop.h"
#include "engine/base/ClassRegistry.h"
#include "engine/scene/Scenes.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/settings/AppSetting.h"
#include "framework/tools/RedDotModule.h"

using namespace GameFramework;
using namespace GameFramework::RedDot;

namespace {

enum DotType { Skins = 3, Tasks = 5 };

bool taskWaits = false;

struct TaskTrigger : RedDotTriggerBase {
    bool ShowRedDot(const RedDotArgsBase*) override { return taskWaits; }
};
struct OldTaskTrigger : RedDotTriggerBase {};
struct OtherGamesTrigger : RedDotTriggerBase {
    bool ShowRedDot(const RedDotArgsBase*) override { return true; }
};

struct Badge : RedDotItemBase {
    std::string told;
    void SaveRedDotTyoes() override { redDotTypes = {Skins, Tasks}; }
    void RefreshRedDot(bool show) override { told += show ? "on " : "off "; }
    std::string Told() { return std::exchange(told, {}); }
};

TEST(RedDot, BadgesFollowTheTriggersOfTheirGame) {
    taskWaits = false;
    AppSetting::SetMineGameName("toy");
    ClassRegistry::I().Add<OldTaskTrigger>({RedDotTrigger("toy", Tasks)});
    ClassRegistry::I().Add<TaskTrigger>({RedDotTrigger("toy", Tasks)});
    ClassRegistry::I().Add<OtherGamesTrigger>({RedDotTrigger("other", Skins)});
    LogCapture log;
    auto* badge = SceneObject::Make("badge")->Add<Badge>();
    auto* module = GameFrameEntry::HaveModule<RedDotModule>();
    ASSERT_TRUE(module) << "the first badge makes it, and nobody starts it then";
    EXPECT_EQ(log.Count("检测到有红点类型【5】有重复的触发器"), 1) << "the later one serves";
    FrameLoop::Step(0.1f);
    EXPECT_EQ(badge->Told(), "off ") << "asked before its first frame";
    taskWaits = true;
    module->NotifyAll(Tasks);
    module->NotifyAll(Tasks);
    module->NotifyAll(99);
    EXPECT_EQ(badge->Told(), "on ") << "told of changes only";
    badge->CheckRedDot();
    EXPECT_EQ(badge->Told(), "on ");

    DestroyNow(badge->Owner());
    module->NotifyAll(Skins);
    SceneObject::Make("late badge")->Add<Badge>();
    GameFrameEntry::Shutdown();
    GameFrameEntry::ResetStatics();
    Scenes::Clear();
    EXPECT_EQ(GameFrameEntry::HaveModule<RedDotModule>(), nullptr)
        << "a badge that outlives the module makes no new one";
    FreeDestroyedObjects();
    ClassRegistry::I().Clear();
    AppSetting::ResetStatics();
}

}  // namespace
