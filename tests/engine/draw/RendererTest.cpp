#include "engine/draw/Renderer.h"

#include <cstdlib>
#include <filesystem>

#include "engine/device/Device.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Material.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Shaders.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Scenes.h"
#include "tests/engine/Kept.h"

namespace {

struct World {
    Camera* eye;
    std::vector<uint8_t> pixels;
    World() {
        EXPECT_TRUE(Renderer::Running() || Renderer::Start(200, 100));
        Renderer::Resize(200, 100);
        eye = SceneObject::Make("Eye")->Add<Camera>();
        eye->Owner()->SetPosition({0, 0, -10});
        eye->background = Color(0, 0, 0.4f);
    }
    ~World() {
        Scenes::Clear();
        FreeDestroyedObjects();
    }
    MeshRenderer* Put(Mesh* mesh, Vec3 at, Material* material) {
        auto* shown = SceneObject::Make("Thing")->Add<MeshRenderer>();
        shown->Owner()->SetPosition(at);
        shown->mesh = Kept(mesh);
        shown->materials = {Kept(material)};
        return shown;
    }
    void Draw() {
        Renderer::DrawFrame();
        pixels = Renderer::ReadScreen();
    }
    /// In parts of the screen, from the lower left.
    std::array<int, 3> At(float x, float y) const {
        const uint8_t* p = pixels.data() + (size_t((1 - y) * 100) * 200 + size_t(x * 200)) * 4;
        return {p[0], p[1], p[2]};
    }
};

Material* Plain(Color color, int queue = 2000) {
    auto* material = New<Material>("Unlit");
    material->Set("_Color", color);
    material->queue = queue;
    return material;
}

using Rgb = std::array<int, 3>;
const Rgb red{255, 0, 0}, green{0, 255, 0}, back{0, 0, 102};

}  // namespace

TEST(Renderer, NearerThingsCoverFartherOnes) {
    World world;
    Mesh* cube = Mesh::Cube();
    MeshRenderer* far = world.Put(cube, {0, 0, 5}, Plain(Color(1, 0, 0)));
    MeshRenderer* near = world.Put(cube, {0, 0, 0}, Plain(Color(0, 1, 0)));
    far->Owner()->SetLocalScale(4);
    for (const bool orthographic : {true, false}) {
        world.eye->orthographic = orthographic;
        world.Draw();
        EXPECT_EQ(world.At(0.5f, 0.5f), green);
        EXPECT_EQ(world.At(0.5f, 0.6f), red);
        EXPECT_EQ(world.At(0.05f, 0.5f), back);
    }
    near->OwnMaterial()->Set("_Color", Color(1, 1, 0));  // its own from now on
    world.Put(cube, {-4, 0, 0}, near->materials[0].Get());
    world.eye->orthographic = true;
    world.Draw();
    EXPECT_EQ(world.At(0.5f, 0.5f), (Rgb{255, 255, 0}));
    EXPECT_EQ(world.At(0.3f, 0.5f), green);
    near->Owner()->SetLayer(3);
    world.eye->layers = ~(1 << 3);
    world.Draw();
    EXPECT_EQ(world.At(0.5f, 0.5f), red);

    // Clear things lie over solid ones and sort by their order, whatever their distance.
    MeshRenderer* glass = world.Put(cube, {0, 0, 1}, Plain(Color(0, 1, 0, 0.5f), 3000));
    glass->sortingOrder = 2;
    world.Put(cube, {0, 0, -1}, Plain(Color(0, 0, 1, 1), 3000));
    world.Draw();
    EXPECT_NEAR(world.At(0.5f, 0.5f)[1], 191, 2);  // front and back of the glass
    EXPECT_NEAR(world.At(0.5f, 0.5f)[2], 64, 2);
    LogCapture log;
    world.Put(cube, {0, 0, -3}, nullptr);  // a missing material is named once, and the thing is solid and pale
    world.Draw();
    EXPECT_NEAR(world.At(0.5f, 0.5f)[0], world.At(0.5f, 0.5f)[1], 12);
    EXPECT_EQ(log.Count("Thing: the material of its mesh"), 1) << log.Text();
}

TEST(Renderer, CamerasDrawInTheirOrder) {
    World world;
    Mesh* quad = Mesh::Quad();
    MeshRenderer* low = world.Put(quad, {}, Plain(Color(1, 0, 0)));
    MeshRenderer* high = world.Put(quad, {0, 0, 5}, Plain(Color(0, 1, 0)));
    low->Owner()->SetLocalScale(6), high->Owner()->SetLocalScale(3);
    high->Owner()->SetLayer(1);
    world.eye->layers = 1;
    auto* over = SceneObject::Make("Over")->Add<Camera>();
    over->Owner()->SetPosition({0, 0, -10});
    over->layers = 2;
    over->depth = -100;
    over->base = world.eye;  // an overlay follows its base, whatever its own depth
    world.Draw();
    EXPECT_EQ(world.At(0.5f, 0.5f), green);
    EXPECT_EQ(world.At(0.5f, 0.72f), red);
    over->base = nullptr;  // a camera of its own, below the other, which clears
    world.Draw();
    EXPECT_EQ(world.At(0.5f, 0.5f), red);
    world.eye->clears = false;
    world.eye->layers = 0;
    world.Draw();
    EXPECT_EQ(world.At(0.5f, 0.5f), green);
    EXPECT_EQ(Camera::Main(), world.eye);
    over->Owner()->SetTag("MainCamera");
    EXPECT_EQ(Camera::Main(), over);
}

TEST(Renderer, EveryLookCompiles) {
    World world;
    LogCapture log;
    Shaders::Add({"Broken", {}, "return nonsense;", ShaderLook::For::Mesh});
    Shaders::Add({"Stripes",
                  {{"stripes", 4.f}, {"_MainTex", std::monostate()}},
                  "if (fract(uv.x * stripes) < 0.5) discard; return color;",
                  ShaderLook::For::Mesh});
    auto* stripes = New<Material>("Stripes");
    EXPECT_EQ(stripes->Number("stripes"), 4);
    stripes->Set("stripes", 1.f);
    MeshRenderer* shown = world.Put(Mesh::Quad(), {}, stripes);
    shown->Owner()->SetLocalScale(8);
    world.Draw();
    EXPECT_EQ(world.At(0.4f, 0.5f), back);
    EXPECT_EQ(world.At(0.6f, 0.5f), (Rgb{255, 255, 255}));
    shown->materials = {Kept(New<Material>("Lit"))};
    world.Draw();
    EXPECT_TRUE(log.Lines().empty()) << log.Text();

    shown->materials = {Kept(New<Material>("Broken"))};  // shown with the plain look
    world.Draw();
    EXPECT_EQ(world.At(0.5f, 0.5f), (Rgb{255, 255, 255}));
    EXPECT_EQ(log.Count("shader Broken"), 1);
    shown->materials = {Kept(New<Material>("no such shader"))};
    EXPECT_EQ(log.Count("no such shader"), 1);
}

TEST(Renderer, BadInputGivesOneLine) {
    World world;
    std::vector<uint8_t> rgba(4 * 4 * 4, 200);
    struct Case {
        const char* shows;
        std::string bytes;
    };
    for (const Case& c :
         {Case{"empty", ""}, Case{"text", "this is no picture"}, Case{"only a signature", "\x89PNG\r\n\x1a\n"}}) {
        LogCapture log;
        EXPECT_EQ(Texture::FromPng(c.bytes), nullptr) << c.shows;
        EXPECT_EQ(log.Lines().size(), 1u) << c.shows;
    }
    LogCapture log;
    EXPECT_EQ(Texture::FromPixels(0, 5, rgba.data()), nullptr);
    EXPECT_FALSE(Renderer::SavePicture("/no/such/folder/a.png"));
    EXPECT_TRUE(log.Has("/no/such/folder/a.png"));

    // A real one comes back as it was, also through a context that was closed meanwhile.
    const std::string path = (std::filesystem::temp_directory_path() / "renderer-test.png").string();
    world.Draw();
    ASSERT_TRUE(Renderer::SavePicture(path));
    std::string bytes(std::filesystem::file_size(path), 0);
    FILE* file = std::fopen(path.c_str(), "rb");
    ASSERT_EQ(std::fread(bytes.data(), 1, bytes.size(), file), bytes.size());
    std::fclose(file);
    std::filesystem::remove(path);
    Texture* picture = Kept(Texture::FromPng(bytes));
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->Width(), 200);
    EXPECT_EQ(picture->Pixels(), world.pixels);
    EXPECT_EQ(Texture::FromPng(bytes.substr(0, bytes.size() / 2)), nullptr) << "cut off";
    auto* material = New<Material>("Unlit");
    material->Set("_MainTex", picture);
    world.Put(Mesh::Quad(), {}, material)->Owner()->SetLocalScale(8);
    world.Draw();
    EXPECT_EQ(world.At(0.5f, 0.5f), back);
    Renderer::Stop();
    EXPECT_TRUE(Renderer::ReadScreen().empty());
    Renderer::DrawFrame();
    ASSERT_TRUE(Renderer::Start(200, 100));
    world.Draw();
    EXPECT_EQ(world.At(0.5f, 0.5f), back);
}

TEST(RendererDeathTest, WithoutAGraphicsContextItSaysSo) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_EXIT(
        {
            setenv("__EGL_VENDOR_LIBRARY_FILENAMES", "/dev/null", 1);
            std::exit(Renderer::Start(10, 10) || Renderer::SavePicture("a.png") ? 1 : 0);
        },
        testing::ExitedWithCode(0), "no graphics context off screen");
}
