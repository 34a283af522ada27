#include "tests/engine/draw/Looks.h"

#include <filesystem>

#include "engine/app/FrameLoop.h"
#include "engine/device/Device.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Scenes.h"

namespace {

/// Copies of those that are there, on the grass around.
void FillWithCars(size_t wanted) {
    std::vector<SceneObject*> cars;
    for (SceneObject* top : Scenes::Tops())
        if (const auto* shown = top->Get<MeshRenderer>())
            if (const std::string& name = shown->mesh->Name();
                name == "carsmall" || name == "carmiddle" || name == "bus")
                cars.push_back(top);
    ASSERT_GT(cars.size(), 20u);
    for (size_t i = 0; cars.size() < wanted; ++i) {
        SceneObject* copy = cars[i]->Copy();
        copy->SetPosition({i % 2 ? 4.5f : -4.5f, 0.13f, float(i) * 0.4f - 8});
        cars.push_back(copy);
    }
}

}  // namespace

/// The scenes that show what the games in space look like. Their pictures lie in build/.../shots/ to be looked at.
TEST(Looks, ScenesOfPackedModelsTakeFewCalls) {
    LogCapture log;
    ASSERT_EQ(PackLooks(), 0) << log.Text();
    ASSERT_TRUE(Renderer::Running() || Renderer::Start(360, 640));
    Renderer::Resize(360, 640);
    const std::filesystem::path shots = std::filesystem::path(Device::ContentFolder()) / "../../shots";
    std::filesystem::create_directories(shots);
    for (const char* scene : {"Street", "Fridge", "Cabinet", "Hills"}) {
        ASSERT_TRUE(BuildLook(scene)) << scene;
        if (std::string_view(scene) == "Street") FillWithCars(60);
        FrameLoop::Step(0.02f);
        EXPECT_TRUE(Renderer::SavePicture((shots / ("look-" + Lower(scene) + ".png")).lexically_normal()));
        const Renderer::Counts counts = Renderer::LastFrame();
        EXPECT_LE(counts.meshCalls + counts.shadowCalls, 60) << scene;
        EXPECT_GT(counts.triangles, 20000) << scene;
        Scenes::Clear();
        FreeDestroyedObjects();
    }
    EXPECT_TRUE(log.Lines().empty()) << log.Text();
    CloseLooks();
}
