#include "tests/play/debug/Tester.h"

namespace CommonGameModule::Debugger {
namespace {

TEST(Look, AllWindows) {
    for (const Vec2 screen : {Vec2(360, 640), Vec2(1280, 720)}) {
        Tester tester(screen);
        const std::string size = ToText(screen.x);
        ASSERT_TRUE(tester.WaitFor("m_Btn"));
        tester.Shot("console-" + size + "-icon");
        ASSERT_TRUE(tester.Unfold());
        for (const char* path : {"GM", "Log", "GameInfo", "Other/Setting", "Other/Lang", "Other/Information/System",
                                 "Other/Information/Graphics", "Other/Information/Other/Quality", "Other/Profiler/Memory/Total"}) {
            EXPECT_TRUE(tester.Go(path)) << path;
            tester.Wait(0.5f);
            tester.Shot("console-" + size + "-" + Replace(path, "/", "_"));
        }
        EXPECT_EQ(tester.Errors(), "");
    }
}

}  // namespace
}  // namespace CommonGameModule::Debugger
