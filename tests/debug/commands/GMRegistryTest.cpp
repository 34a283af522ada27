#include "debug/console/MultiKeyDictionary.h"
#include "debug/core/DebuggerSystemUGUI.h"
#include "engine/scene/Scenes.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"

namespace CommonGameModule::Debugger {
namespace {

using GameFramework::appHooks;
using GameFramework::MsgDispatcher;

/// What a window would show of a command.
struct TestItem : IGMWindowItem {
    explicit TestItem(const std::string& name) : object(SceneObject::Make(name)) { Name = name; }
    SceneObject* gameObject() const override { return object.Get(); }
    void RefreshView() override { IsDirty = false; }
    void SetFontSize(int) override {}
    Ref<SceneObject> object;
};

struct GMRegistryTest : testing::Test {
    GMRegistryTest() {
        CLog::SetIsShowLog(true);
        GMRegistry::registerBuiltIn = [] {
            GMRegistry::RegistGM("built in", GMRegistry::ButtonAction([](std::string) {}));
        };
    }
    ~GMRegistryTest() override {
        MsgDispatcher::SendMessage("ExitGame");
        GMRegistry::ClearStaticMember();
        GMRegistry::registerBuiltIn = nullptr;
        appHooks = {};
        Scenes::Clear();
        MsgDispatcher::ClearEvent();
    }
    static std::vector<std::string> Names() {
        std::vector<std::string> names;
        for (const auto& info : GMRegistry::Waiting()) names.push_back(info.name);
        return names;
    }
    std::vector<std::string> typed;
    const GMRegistry::ButtonAction type{[this](std::string text) { typed.push_back(text); }};
    const GMRegistry::SwitchAction flip{[](bool) {}};
};

TEST_F(GMRegistryTest, CommandsWaitForTheirWindow) {
    LogCapture log;
    GMRegistry::RegistGM("gold", type, {"Mini"});
    GMRegistry::RegistGM("gold", type);
    GMRegistry::RegistGM("fps", true, flip);
    GMRegistry::RegistGM("", type);
    GMRegistry::RegistGM("nothing", GMRegistry::ButtonAction());
    EXPECT_THAT(Names(), testing::ElementsAre("gold", "fps"));
    EXPECT_EQ(log.Count("重复注册GM"), 1);
    EXPECT_EQ(log.Count("注册GM参数异常"), 2);

    EXPECT_TRUE(GMRegistry::Run("gold", "500"));
    EXPECT_FALSE(GMRegistry::Run("fps")) << "is a switch";
    EXPECT_THAT(typed, testing::ElementsAre("500"));

    GMRegistry::RenameGM("nobody's", GMRegistry::ButtonAction());
    GMRegistry::RenameGM("coins", type);
    EXPECT_THAT(Names(), testing::ElementsAre("coins", "fps"));
    GMRegistry::UnregistGMByCallback(flip);
    GMRegistry::UnregistGMByName("gold");
    EXPECT_THAT(Names(), testing::ElementsAre("coins"));
}

TEST_F(GMRegistryTest, AReadyItemGoesWithItsObject) {
    auto* item = New<TestItem>("ready");
    GMRegistry::RegistGM(item);
    GMRegistry::UnregistGMByName("ready");
    FreeDestroyedObjects();
    EXPECT_FALSE(item->object);
    DestroyNow(item);
}

/// Games take their commands along when they are left.
TEST_F(GMRegistryTest, TheConsoleGoesWithAGame) {
    LogCapture log;
    DebuggerSystemUGUI::Open();
    ASSERT_TRUE(DebuggerSystemUGUI::I());
    EXPECT_FALSE(DebuggerSystemUGUI::I()->ActiveWindow()) << "a released app has it switched off";
    const Ref<DebuggerSystemUGUI> first = DebuggerSystemUGUI::I();
    DebuggerSystemUGUI::Open();
    EXPECT_EQ(log.Count("场景里面有多个日志系统"), 0);
    SceneObject::Make("second")->Add<DebuggerSystemUGUI>();
    EXPECT_EQ(log.Count("场景里面有多个日志系统"), 1);
    FreeDestroyedObjects();
    EXPECT_EQ(DebuggerSystemUGUI::I(), first.Get());

    first->AddFunction("gold", type);
    MsgDispatcher::SendMessage("ReadyExitGame");
    EXPECT_THAT(Names(), testing::ElementsAre("built in"));
    MsgDispatcher::SendMessage("ExitGame");
    EXPECT_FALSE(DebuggerSystemUGUI::I());
    EXPECT_TRUE(Names().empty());
}

TEST(MultiKeyDictionaryTest, ReadingMakesTheInnerMap) {
    MultiKeyDictionary<std::string, int, int> map;
    EXPECT_FALSE(map.ContainsKey("a", 1));
    EXPECT_TRUE(map.empty());
    EXPECT_TRUE(map["a"].empty());
    EXPECT_EQ(map.size(), 1u);
    map["a"][1] = 5;
    EXPECT_TRUE(map.ContainsKey("a", 1));
}

}  // namespace
}  // namespace CommonGameModule::Debugger
