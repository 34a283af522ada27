// The liquid's own geometry: cut to the tube at any tilt, swinging after a movement, still at rest.
#include "engine/base/Clock.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "games/watersort/board/views/TubeClip.h"
#include "shell/widgets/OutlineScript.h"
#include "tests/engine/Kept.h"

namespace DrombPuzzle {
namespace {

/// A tube of 168 x 640 with one layer, 100 high, that is level while the tube is tilted.
struct LiquidTest : testing::Test {
    const TubeShape shape{60, -300, 300};
    SceneObject* tube = SceneObject::Make("tube");
    SceneObject* layer = SceneObject::Make("layer", tube);
    TubeBody* body = tube->Add<TubeBody>();
    Image* liquid = layer->Add<Image>();
    TubeClip* clip = layer->Add<TubeClip>();

    LiquidTest() {
        clip->kind = TubeClip::Kind::Liquid;
        layer->SetPivot({0.5f, 0});
        layer->SetSize({2000, 100});
        body->SetShape(shape);
        clip->covered = true;
    }
    ~LiquidTest() override {
        Scenes::Clear();
        FreeDestroyedObjects();
    }

    CanvasMesh Drawn() const {
        CanvasMesh mesh;
        liquid->Build(mesh);
        clip->Modify(mesh);
        return mesh;
    }
    static float Area(const CanvasMesh& mesh) {
        float area = 0;
        for (size_t i = 0; i + 2 < mesh.size(); i += 3) {
            const Vec2 a = mesh[i + 1].position - mesh[i].position, b = mesh[i + 2].position - mesh[i].position;
            area += std::abs(a.x * b.y - a.y * b.x) / 2;
        }
        return area;
    }
};

TEST_F(LiquidTest, FillsTheTubeFromWallToWallAtAnyTilt) {
    for (const float tilt : {0.f, 30.f, 60.f, -45.f}) {
        layer->SetLocalEuler({0, 0, -tilt});  // the tube's tilt, taken back
        layer->SetLocalPosition({0, -20, 0});
        const CanvasMesh mesh = Drawn();
        ASSERT_FALSE(mesh.empty()) << tilt;
        for (const CanvasVertex& vertex : mesh) {
            const Vec2 at = Vec2(layer->LocalRotation() * vertex.position) + Vec2(layer->LocalPosition());
            EXPECT_LE(std::abs(at.x), shape.halfWidth + 0.1f) << tilt;
            EXPECT_LE(at.y, shape.top + 0.1f) << tilt;
        }
        const float thickness = 103;  // with the margin in which the shader smooths the edges
        EXPECT_NEAR(Area(mesh), 2 * shape.halfWidth / std::cos(ToRadians(tilt)) * thickness, 200) << tilt;
    }
}

TEST_F(LiquidTest, TheLowestLayerFillsTheRoundBottom) {
    layer->SetLocalPosition({0, -300, 0});
    clip->lowest = true;
    const float halfDisc = Pi * 60 * 60 / 2;
    EXPECT_NEAR(Area(Drawn()), halfDisc + 120 * 41.5f, 100);
    layer->SetLocalPosition({0, 400, 0});
    clip->lowest = false;
    EXPECT_TRUE(Drawn().empty()) << "above the tube";
}

TEST_F(LiquidTest, SwingsAfterAJoltAndComesToRest) {
    body->SetLayer(0, clip, nullptr, 1);
    const auto step = [&](int frames) {
        for (int i = 0; i < frames; ++i) Clock::I().Advance(1 / 60.f), body->OnUpdate();
    };
    step(5);
    const uint32_t still = liquid->Revision();
    step(20);
    EXPECT_EQ(liquid->Revision(), still) << "a tube at rest draws nothing anew";
    for (int i = 0; i < 6; ++i) tube->SetLocalPosition({20.f * static_cast<float>(i), 0, 0}), step(1);
    EXPECT_LT(body->Slope(), 0) << "it stays behind on the left";
    EXPECT_GT(body->Ripple(), 0);
    step(240);
    EXPECT_EQ(body->Slope(), 0);
    EXPECT_EQ(body->Ripple(), 0);
    const uint32_t settled = liquid->Revision();
    step(20);
    EXPECT_EQ(liquid->Revision(), settled);
}

TEST(OutlineScript, EnlargesEachTriangleWithItsPicture) {
    // Where a triangle begins doesn't matter: its flat edge and its upright one are found.
    const Vec2 corners[] = {{0, 0}, {0, 10}, {20, 10}}, uv[] = {{0, 0}, {0, 0.5f}, {1, 0.5f}};
    for (const std::array<int, 3> order : {std::array{0, 1, 2}, {2, 1, 0}}) {
        CanvasVertex triangle[3];
        for (size_t i = 0; i < 3; ++i) triangle[i].position = corners[order[i]], triangle[i].uv = uv[order[i]];
        OutlineScript::Enlarge(triangle, 2);
        for (size_t i = 0; i < 3; ++i) {
            const Vec2 out(corners[order[i]].x > 10 ? 2 : -2, corners[order[i]].y > 5 ? 2 : -2);
            EXPECT_EQ(triangle[i].position, Vec3(corners[order[i]] + out));
            EXPECT_EQ(triangle[i].uv, uv[order[i]] + Vec2(out.x * 0.05f, out.y * 0.05f));
            EXPECT_EQ(triangle[i].uv1, Vec2(0, 0));
            EXPECT_EQ(triangle[i].uv2, Vec2(1, 0.5f));
        }
    }
    CanvasVertex blank[3];
    OutlineScript::Enlarge(blank, 2);
    EXPECT_EQ(blank[0].position, Vec3()) << "a letter without a picture";
}

TEST(OutlineScript, NeedsItsShader) {
    OutlineScript::AddShader();
    Device::SetScreen({720, 1280}, {});
    LogCapture log;
    const auto make = [](const char* shader) {
        SceneObject* object = SceneObject::Make("title");
        if (shader) object->Add<Text>()->SetMaterial(*shader ? Kept(New<Material>(shader)) : nullptr);
        auto* outline = object->Add<OutlineScript>();
        outline->OnFirstFrame();
        return outline;
    };
    EXPECT_NEAR(make("Unlit/OutlineShader")->OutlineWidth, 2.67f, 0.01f) << "of a smaller screen";
    make("Canvas"), make(""), make(nullptr);
    std::string errors;
    for (const LogLine& line : log.Lines()) errors += line.text + "|";
    EXPECT_EQ(errors, "Shader is Not Unlit/OutlineShader|No Material !|No Graphic Component !|");
    Scenes::Clear();
    FreeDestroyedObjects();
}

}  // namespace
}  // namespace DrombPuzzle
