#include <filesystem>

#include "engine/app/Engine.h"
#include "engine/app/FrameLoop.h"
#include "engine/assets/Assets.h"
#include "engine/canvas/Canvas.h"
#include "engine/device/Device.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Scenes.h"
#include "engine/text/Font.h"
#include "framework/ui/RegisterUI.h"

/// Draws the screens with every look, in the size of a small and of a usual phone, to be looked at.
TEST(StyleSample, Shows) {
    for (const Vec2 screen : {Vec2(360, 640), Vec2(1080, 1920)}) {
        LogCapture log;
        ASSERT_TRUE(StartEngine({.width = int(screen.x), .height = int(screen.y), .window = false, .sound = false}));
        GameFramework::RegisterUIClasses(ClassRegistry::I());
        Bundle* builtIn = Bundle::Open(Device::ContentFolder() + "builtin.bundle");
        ASSERT_TRUE(builtIn) << "the content has to be packed before";
        BuiltIn::SetBundle(builtIn);
        Font::SetDefault(BuiltIn::Load<Font>("Font/Default"));
        auto* canvas = SceneObject::Make("Canvas")->Add<Canvas>();
        canvas->SetReference({1080, 1920}, 1);
        std::filesystem::create_directories("build/shots");
        for (const char* name : {"StyleSample", "StyleSampleLists"}) {
            auto* sample = BuiltIn::Load<Template>(std::string("UI/") + name);
            ASSERT_TRUE(sample) << name;
            SceneObject* shown = sample->Make(canvas->Owner());
            for (int i = 0; i < 3; ++i) FrameLoop::Step();
            EXPECT_TRUE(Renderer::SavePicture(Format("build/shots/{0}-{1}.png", name, int(screen.x))));
            DestroyNow(shown);
        }
        EXPECT_EQ(log.Count("Template"), 0) << log.Text();
        builtIn->Close(true);
        StopEngine();
    }
}
