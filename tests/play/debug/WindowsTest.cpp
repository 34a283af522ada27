#include "debug/core/DebuggerWindowFull.h"
#include "engine/device/Device.h"
#include "tests/play/debug/Tester.h"

namespace CommonGameModule::Debugger {
namespace {

constexpr const char* paths[] = {"GM",
                                 "Log",
                                 "GameInfo",
                                 "Other/Setting",
                                 "Other/Lang",
                                 "Other/Information/System",
                                 "Other/Information/Environment",
                                 "Other/Information/Screen",
                                 "Other/Information/Graphics",
                                 "Other/Information/Input/Summary",
                                 "Other/Information/Input/Touch",
                                 "Other/Information/Input/LocationIn",
                                 "Other/Information/Input/Acceleration",
                                 "Other/Information/Input/Gyroscope",
                                 "Other/Information/Input/Compass",
                                 "Other/Information/Other/Scene",
                                 "Other/Information/Other/Path",
                                 "Other/Information/Other/Time",
                                 "Other/Information/Other/Quality",
                                 "Other/Information/Other/Web Player",
                                 "Other/Profiler/Summary",
                                 "Other/Profiler/Memory/Total",
                                 "Other/Profiler/Memory/All",
                                 "Other/Profiler/Memory/Texture",
                                 "Other/Profiler/Memory/Mesh",
                                 "Other/Profiler/Memory/Material",
                                 "Other/Profiler/Memory/Shader",
                                 "Other/Profiler/Memory/Animation",
                                 "Other/Profiler/Memory/Audio",
                                 "Other/Profiler/Memory/Font",
                                 "Other/Profiler/Memory/Text",
                                 "Other/Profiler/Memory/Scriptable"};

/// Its pictures are for people: build/shots/console-*.
TEST(Windows, AllOpenOnPhonesAndWideScreens) {
    for (const Vec2 screen : {Vec2(360, 640), Vec2(1280, 720), Vec2(540, 1200)}) {
        Tester tester(screen);
        ASSERT_TRUE(tester.Unfold());
        EXPECT_LT(tester.PointOf(*tester.Find("m_ExitBtn"))->y, Device::SafeArea().Top()) << "clear of the notch";
        for (const char* path : paths) {
            ASSERT_TRUE(tester.Go(path)) << path;
            EXPECT_EQ(DebuggerSystemUGUI::I()->SelectedWindow(), DebuggerSystemUGUI::I()->GetDebuggerWindow(path))
                << path;
            for (const char* button : {"Take Sample", "Enable"}) tester.TapIfSeen(button);
            if (SceneObject* sample = tester.Find("Buttons");
                sample && std::string(path).find("Memory/") != std::string::npos)
                tester.TapIfSeen("Buttons");
            tester.Wait(0.3f);
            tester.Shot(Format("console-{0}-{1}", screen.x, Replace(path, "/", "_")));
        }
        EXPECT_EQ(tester.Errors(), "");
    }
}

/// Games stand still behind many of their windows.
TEST(Windows, SamplesAreShownWhileTheGameIsPaused) {
    Tester tester({360, 640});
    ASSERT_TRUE(tester.Unfold());
    Clock::I().timeScale = 0;
    for (const char* kind : {"Total", "Texture"}) {
        ASSERT_TRUE(tester.Go(std::string("Other/Profiler/Memory/") + kind));
        EXPECT_TRUE(tester.Reads("Please take sample"));
        ASSERT_TRUE(tester.TapIfSeen("Take Sample") || tester.TapIfSeen("Take Sample for Texture"));
        EXPECT_TRUE(tester.Reads("obtained at")) << kind;
    }
    Clock::I().timeScale = 1;
}

struct Page : Object, IDebuggerWindowUGUI {
    SceneObject* Root() override { return object.Get(); }
    Ref<SceneObject> object = SceneObject::Make("Page");
};

/// A group opens what was chosen last inside it; who takes a window out leaves no stale names behind.
TEST(Windows, TheWayBackIsRemembered) {
    Tester tester({360, 640});
    ASSERT_TRUE(tester.Unfold());
    EXPECT_TRUE(tester.Find("m_ScrollViewTf")) << "the first one";
    ASSERT_TRUE(tester.Go("Other/Lang"));
    ASSERT_TRUE(tester.Go("GM"));
    ASSERT_TRUE(tester.Go("Other"));
    EXPECT_TRUE(tester.Find("Languages"));
    DebuggerSystemUGUI* console = DebuggerSystemUGUI::I();
    Page page, below;
    console->RegisterDebuggerWindow("Page", &page);
    console->RegisterDebuggerWindow("Page/Below", &below);
    console->RegisterDebuggerWindow("Page", &below);  // refused
    EXPECT_EQ(console->GetDebuggerWindow("Page"), &page);
    console->SelectDebuggerWindow("Page/Below");
    EXPECT_EQ(console->SelectedWindow(), &below);
    EXPECT_TRUE(console->UnregisterDebuggerWindow("Page"));
    EXPECT_FALSE(console->GetDebuggerWindow("Page/Below"));
    tester.Step(2);
    EXPECT_FALSE(tester.Find("Level0/Page"));
    EXPECT_EQ(console->SelectedWindow(), console->GetDebuggerWindow("GM"));
    EXPECT_FALSE(console->UnregisterDebuggerWindow("Page"));
}

/// The commands tagged "Mini" stay at hand while the console is folded.
TEST(Windows, MiniCommandsAreLentToTheIcon) {
    Tester tester({360, 640});
    int taps = 0;
    DebuggerSystemUGUI::AddFunction("quick", GMRegistry::ButtonAction([&](std::string) { ++taps; }), {"Mini", "Fast"});
    DebuggerSystemUGUI::AddFunction("slow", GMRegistry::ButtonAction([&](std::string) {}), {"Fast"});
    ASSERT_TRUE(tester.TapWhenReady("m_ToggleOpenMiniGM"));
    ASSERT_TRUE(tester.TapWhenReady("quick"));
    EXPECT_EQ(taps, 1);
    EXPECT_FALSE(tester.Find("slow"));
    tester.Wait(0.3f);
    tester.Shot("console-mini");
    ASSERT_TRUE(tester.Unfold());
    tester.Step(3);
    const float height = tester.Find("m_ScrollViewTf")->Size().y;
    ASSERT_TRUE(tester.Fold() && tester.Unfold());
    EXPECT_EQ(tester.Find("m_ScrollViewTf")->Size().y, height) << "else its last commands lie below the screen";
    ASSERT_TRUE(tester.Go("GM"));
    ASSERT_TRUE(tester.TapWhenReady("m_TagNavigationBarTf/Fast"));
    EXPECT_TRUE(tester.Find("quick") && tester.Find("slow"));
    EXPECT_FALSE(tester.Find("SetAppDebugStatic"));
    EXPECT_EQ(tester.Errors(), "");
}

}  // namespace
}  // namespace CommonGameModule::Debugger
