#include <cmath>

#include "engine/app/FrameLoop.h"
#include "engine/device/Device.h"
#include "engine/draw/Camera.h"
#include "engine/draw/ContactShade.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Quality.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Ribbon.h"
#include "engine/draw/Shaders.h"
#include "engine/draw/StillThings.h"
#include "engine/draw/WorldParticles.h"
#include "engine/draw/WorldSprite.h"
#include "engine/scene/Scenes.h"
#include "tests/engine/Kept.h"

namespace {

/// A floor of 10 x 10 seen from above, one unit in ten points, with the sun straight overhead.
class WorldTest : public testing::Test {
protected:
    void SetUp() override {
        ASSERT_TRUE(Renderer::Running() || Renderer::Start(100, 100));
        Renderer::Resize(100, 100);
        eye = SceneObject::Make("Eye")->Add<Camera>();
        eye->Owner()->SetPosition({0, 20, 0});
        eye->Owner()->SetEuler({90, 0, 0});
        sun = SceneObject::Make("Sun")->Add<Sun>();
        sun->travels = {0, -1, 0};
        sun->light = {0.8f, 0.8f, 0.8f}, sun->sky = sun->ground = {0.2f, 0.2f, 0.2f};
        sun->shine = sun->mirror = 0, sun->shoulder = 0.99f;
        floor = Put(Mesh::Named("Cube"), {0, -0.5f, 0});
        floor->Owner()->SetLocalScale({10, 1, 10});
        floor->castsShadow = false;
    }
    void TearDown() override {
        Scenes::Clear();
        FreeDestroyedObjects();
    }
    MeshRenderer* Put(Mesh* mesh, Vec3 at) {
        auto* shown = SceneObject::Make("Thing")->Add<MeshRenderer>();
        shown->Owner()->SetPosition(at);
        shown->mesh = mesh;
        return shown;
    }
    Renderer::Counts Draw() {
        FrameLoop::Step(0.02f);
        pixels = Renderer::ReadScreen();
        return Renderer::LastFrame();
    }
    /// The colour at a place of the floor.
    std::array<int, 3> At(float x, float z) const {
        const uint8_t* p = pixels.data() + (size_t(50 - z * 10) * 100 + size_t(50 + x * 10)) * 4;
        return {p[0], p[1], p[2]};
    }
    int Light(float x, float z) const { return At(x, z)[1]; }

    Camera* eye;
    Sun* sun;
    MeshRenderer* floor;
    std::vector<uint8_t> pixels;
};

}  // namespace

TEST_F(WorldTest, EqualThingsTakeOneCallAndKeepTheirOwnValues) {
    sun->shadows = false;
    std::vector<uint8_t> halves{255, 0, 0, 255, 0, 0, 255, 255};  // red and blue
    Texture* picture = Kept(Texture::FromPixels(2, 1, halves.data(), Filter::Nearest));
    Mesh* cube = Mesh::Named("Cube");
    std::vector<MeshRenderer*> row;
    for (int i = 0; i < 8; ++i) row.push_back(Put(cube, {float(i) - 3.5f, 0.5f, 2}));
    row[0]->color = Color(1, 0, 0), row[1]->color = Color(0, 0, 1);
    row[2]->color = Color(1, 0, 0), row[2]->grey = 1;
    row[3]->color = Color(1, 0, 0), row[3]->flash = 1;
    MeshRenderer* wall = Put(Mesh::Named("Quad"), {0, 0.5f, -2});
    wall->Owner()->SetEuler({90, 0, 0});
    wall->Owner()->SetLocalScale(2);
    wall->texture = picture;
    EXPECT_EQ(Draw().meshCalls, 2);  // the floor is one of the cubes
    EXPECT_GT(At(-3.5f, 2)[0], 230);
    EXPECT_LT(At(-3.5f, 2)[2], 20);
    EXPECT_GT(At(-2.5f, 2)[2], 230);
    EXPECT_EQ(At(-1.5f, 2)[0], At(-1.5f, 2)[2]);
    EXPECT_EQ(At(-0.5f, 2), (std::array{255, 255, 255}));
    EXPECT_GT(At(-0.5f, -2)[0], At(-0.5f, -2)[2] + 200);
    EXPECT_GT(At(0.5f, -2)[2], At(0.5f, -2)[0] + 200);
    wall->window = {0.5f, 1, 0.5f, 0};  // its right half
    Draw();
    EXPECT_GT(At(-0.5f, -2)[2], At(-0.5f, -2)[0] + 200);

    // Another mesh with the same content joins in; one that takes no dye keeps its paint.
    row[4]->mesh = Kept(Mesh::Cube());
    EXPECT_EQ(Draw().meshCalls, 2);
    Mesh* tyre = Kept(Mesh::Cube());
    tyre->finishes.assign(tyre->vertices.size(), {.dye = 0});
    tyre->Changed();
    row[5]->mesh = tyre, row[5]->color = Color(1, 0, 0);
    EXPECT_EQ(Draw().meshCalls, 3);
    EXPECT_EQ(At(1.5f, 2), At(2.5f, 2));
}

TEST_F(WorldTest, ShadowsFallWhereTheSunDoesNotReach) {
    sun->travels = {1, -1, 0};  // from the left, so that a thing at height h shades the floor h further right
    MeshRenderer* box = Put(Mesh::Named("Cube"), {-2, 2, 0});
    const Renderer::Counts first = Draw();
    EXPECT_EQ(first.shadowCalls, 1);
    const int shade = Light(0, 0), lit = Light(0, 3);
    EXPECT_LT(shade, lit * 3 / 4);
    EXPECT_GT(Light(2, 0), lit - 3);
    EXPECT_GT(shade, 50) << "shade is never black";
    const int border = Light(0.65f, 0);
    EXPECT_GE(border, shade);
    EXPECT_LE(border, lit);

    // What casts stands still: its map is kept, although the picture is drawn again.
    floor->color = Color(1, 0.9f, 0.9f);
    EXPECT_EQ(Draw().shadowCalls, 0);
    EXPECT_LT(Light(0, 0), lit * 3 / 4);
    struct Case {
        const char* shows;
        std::function<void()> change;
        bool shaded;
    };
    for (const Case& c :
         std::vector<Case>{{"moved away",
                            [&] {
                                box->Owner()->SetPosition({-2, 2, 3});
                            },
                            false},
                           {"and back",
                            [&] {
                                box->Owner()->SetPosition({-2, 2, 0});
                            },
                            true},
                           {"the floor takes none", [&] { floor->receivesShadow = false; }, false},
                           {"it does again", [&] { floor->receivesShadow = true; }, true},
                           {"the thing casts none", [&] { box->castsShadow = false; }, false},
                           {"nearly faded", [&] { box->castsShadow = true, box->color.a = 0.2f; }, false},
                           {"whole again", [&] { box->color.a = 1; }, true},
                           {"a sun without shadows", [&] { sun->shadows = false; }, false}}) {
        c.change();
        Draw();
        EXPECT_EQ(Light(0, 0) < lit * 3 / 4, c.shaded) << c.shows << ": " << Light(0, 0) << " of " << lit;
    }
}

TEST_F(WorldTest, OnlyWhatLooksDifferentIsDrawnAgain) {
    MeshRenderer* box = Put(Mesh::Named("Cube"), {0, 0.5f, 0});
    auto* shade = box->Owner()->Add<ContactShade>();
    Draw();
    const auto drawn = [&] {
        const int64_t before = Renderer::FramesShown();
        FrameLoop::Step(0.02f);
        return Renderer::FramesShown() - before;
    };
    EXPECT_EQ(drawn() + drawn(), 0);
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"place",
         [&] {
             box->Owner()->SetPosition({1, 0.5f, 0});
         }},
        {"colour", [&] { box->color = Color(1, 0, 0); }},
        {"flash", [&] { box->flash = 0.5f; }},
        {"numbers", [&] { box->numbers.x = 1; }},
        {"light", [&] { sun->light.x = 0.7f; }},
        {"the sun's way",
         [&] {
             sun->Owner()->SetEuler({0, 30, 20});
         }},
        {"grading", [&] { sun->vignette = 0.3f; }},
        {"soft shade", [&] { shade->blur = 0.4f; }},
        {"camera", [&] { eye->upright = 10; }},
        {"mesh", [&] { box->mesh = Mesh::Named("Sphere"); }},
        {"switched off", [&] { box->SetEnabled(false); }},
        {"another sun",
         [&] {
             SceneObject::Make("Moon")->Add<Sun>()->sky = {0.1f, 0.1f, 0.3f};
         }},
    };
    for (const auto& [what, change] : changes) {
        change();
        EXPECT_EQ(drawn(), 1) << what;
        EXPECT_EQ(drawn(), 0) << "after " << what;
    }
}

TEST_F(WorldTest, DamagedMeshesGiveOneLineAndTheRestGoesOn) {
    Mesh* good = Kept(Mesh::Cube());
    struct Case {
        const char* says;
        std::function<void(Mesh&)> damage;
    };
    for (const Case& c : std::vector<Case>{{"corner 24 of 24", [](Mesh& mesh) { mesh.parts[0][3] = 24; }},
                                           {"corner -1 of 24", [](Mesh& mesh) { mesh.parts[0].back() = -1; }},
                                           {"within a triangle", [](Mesh& mesh) { mesh.parts[0].pop_back(); }},
                                           {"lies nowhere", [](Mesh& mesh) { mesh.vertices[2].y = std::nanf(""); }}}) {
        LogCapture log;
        Mesh* bad = Kept(Mesh::Cube());
        bad->SetName("Wreck");
        c.damage(*bad);
        bad->Changed();
        MeshRenderer* wreck = Put(bad, {-2, 0.5f, 0});
        wreck->color = Color(1, 0, 0);
        MeshRenderer* sound = Put(good, {2, 0.5f, 0});
        sound->color = Color(0, 0, 1);
        Draw();
        sound->color = Color(0, 0, 0.9f);
        Draw();
        EXPECT_EQ(log.Count("mesh \"Wreck\""), 1) << log.Text();
        EXPECT_EQ(log.Count(c.says), 1) << log.Text();
        EXPECT_EQ(At(-2, 0)[0], At(-2, 0)[2]) << "nothing is seen of it";
        EXPECT_GT(At(2, 0)[2], At(2, 0)[0] + 150);
        DestroyNow(wreck->Owner());
        DestroyNow(sound->Owner());
    }
    LogCapture log;
    MeshRenderer* lost = Put(good, {std::nanf(""), 0, 0});
    Draw(), lost->color = Color(1, 0, 0), Draw();
    EXPECT_EQ(log.Count("Thing: its place or size is no number"), 1) << log.Text();
    EXPECT_GT(Light(0, 0), 200);
    DestroyNow(lost->Owner());
    log.Clear();

    // Empty ones and flat ones are no fault.
    Put(Kept(New<Mesh>()), {});
    Put(good, {0, 0.5f, 0})->Owner()->SetLocalScale({0, 1, 1});
    Draw();
    EXPECT_TRUE(log.Lines().empty()) << log.Text();
}

TEST_F(WorldTest, LightFollowsScaleAndMirroring) {
    sun->shadows = false;
    sun->travels = {1, -1, 0};
    // A slope that looks up and to the left catches all of it, whatever made it.
    Mesh* slope = Kept(New<Mesh>());
    slope->vertices = {{-1, 0, -1}, {-1, 0, 1}, {1, 2, 1}, {1, 2, -1}};
    slope->parts = {{0, 1, 2, 2, 3, 0}};
    slope->MakeNormals();
    const auto light = [&](Vec3 scale) {
        MeshRenderer* shown = Put(slope, {0, 0.1f, 0});
        shown->Owner()->SetLocalScale(scale);
        Draw();
        DestroyNow(shown->Owner());
        return Light(0, 0);
    };
    const int full = light({1, 1, 1});
    EXPECT_GT(full, 245);
    EXPECT_NEAR(light({1, 1, 1.7f}), full, 2);
    EXPECT_NEAR(light({-1, 1, -1}), light({-1, 1, 1}), 2);
    const int steep = light({0.3f, 1, 1}), away = light({-1, 1, 1});
    EXPECT_LT(steep, full - 10);  // looks nearly sideways
    EXPECT_GT(steep, away + 40);
}

TEST_F(WorldTest, ClearThingsShowWhatLiesBehind) {
    sun->shadows = false;
    floor->color = Color(0, 0, 1);
    MeshRenderer* box = Put(Mesh::Named("Cube"), {0, 1, 0});
    box->Owner()->SetLocalScale(2);
    box->color = Color(1, 0, 0, 0.5f);
    MeshRenderer* inside = Put(Mesh::Named("Cube"), {0, 0.6f, 0});
    inside->color = Color(0, 1, 0);
    Draw();
    EXPECT_NEAR(At(0.8f, 0.8f)[0], 127, 6) << "its own back isn't seen through it";
    EXPECT_NEAR(At(0.8f, 0.8f)[2], 127, 6);
    EXPECT_NEAR(At(0, 0)[1], 127, 6);
    MeshRenderer* trail = Put(Mesh::Named("Quad"), {0, 0.05f, 0});  // clear itself, and seen through what fades
    trail->Owner()->SetEuler({90, 0, 0});
    trail->Owner()->SetLocalScale(4);
    trail->materials = {Kept(New<Material>("Unlit"))};
    trail->materials[0]->queue = 2600;
    trail->color = Color(0, 1, 0);
    Draw();
    EXPECT_NEAR(At(0.8f, 0.8f)[0], 127, 6);
    EXPECT_NEAR(At(0.8f, 0.8f)[1], 127, 6);
    DestroyNow(trail->Owner());
    DestroyNow(box->Owner());
    auto* shade = inside->Owner()->Add<ContactShade>();
    shade->size = {1.8f, 1.8f};
    inside->Owner()->SetPosition({0, 0.01f, 0});
    shade->height = 0.5f;
    Draw();
    EXPECT_LT(At(0.7f, 0)[2], At(4, 0)[2] - 20);
    EXPECT_GT(At(0.7f, 0)[2], 60);
}

TEST_F(WorldTest, FlatThingsLieCleanlyOnOthers) {
    sun->shadows = false;
    eye->orthographic = false, eye->fieldOfView = 26, eye->nearPlane = 0.3f;  // as careless as its default
    floor->color = Color(1, 0, 0);
    MeshRenderer* mark = Put(Mesh::Named("Quad"), {0, 0.004f, 0});
    mark->Owner()->SetEuler({90, 0, 0});
    mark->Owner()->SetLocalScale(4);
    mark->color = Color(0, 0, 1);
    Draw();
    for (float x = -1.8f; x < 1.9f; x += 0.3f)
        for (float z = -1.5f; z < 1.9f; z += 0.3f) EXPECT_GT(At(x, z)[2], 150) << x << ", " << z;
}

TEST_F(WorldTest, CamerasDrawPicturesForThings) {
    // A small stage far away, with red above blue, is shown on a screen that stands on the floor's middle.
    auto* picture = Kept(New<RenderTexture>(64, 64));
    auto* other = SceneObject::Make("Other")->Add<Camera>();
    other->Owner()->SetPosition({0, 100, -10});
    other->orthographicSize = 1;
    other->target = picture;
    other->depth = -1;
    const auto cube = [&](Vec3 at, Color color) {
        MeshRenderer* made = Put(Mesh::Named("Cube"), at);
        made->color = color;
        made->materials = {Kept(New<Material>("Unlit"))};
        made->Owner()->SetLocalScale(2);
    };
    cube({0, 101, 0}, Color(1, 0, 0)), cube({0, 99, 0}, Color(0, 0, 1));
    MeshRenderer* screen = Put(Mesh::Named("Quad"), {0, 1, 0});
    screen->Owner()->SetEuler({90, 0, 0});
    screen->Owner()->SetLocalScale(4);
    screen->materials = {Kept(New<Material>("Unlit"))};
    screen->texture = picture;
    Draw();
    EXPECT_EQ(At(0, 1), (std::array{255, 0, 0}));
    EXPECT_EQ(At(0, -1), (std::array{0, 0, 255}));
}

TEST_F(WorldTest, GamesAddTheirOwnLooks) {
    sun->shadows = false;
    LogCapture log;
    Shaders::Add({"Layers",
                  {{"low", Vec4{1, 0, 0, 1}}, {"high", Vec4{0, 0, 1, 1}}},
                  "color.rgb = world.x < 0.0 ? low.rgb : high.rgb; return Lit(color);",
                  ShaderLook::For::Mesh});
    Shaders::Add({"Lifted",
                  {{"far", 3.f}},
                  "return color;",
                  ShaderLook::For::Mesh,
                  "return at + vec3(far * numbersIn.x, 0.0, 0.0);"});
    floor->materials = {Kept(New<Material>("Layers"))};
    MeshRenderer* box = Put(Mesh::Named("Cube"), {-3, 0.5f, 0});
    box->materials = {Kept(New<Material>("Lifted"))};
    box->numbers.x = 1;
    Draw();
    EXPECT_TRUE(log.Lines().empty()) << log.Text();
    EXPECT_GT(At(-3, 0)[0], 200) << "no picture of its own: white, and not black";
    EXPECT_GT(At(3, 3)[2], 200);
    EXPECT_EQ(At(0.2f, 0), (std::array{255, 255, 255}));
}

TEST_F(WorldTest, WhatNeverMovesBecomesOneMesh) {
    SceneObject* street = SceneObject::Make("Street");
    street->SetPosition({0.5f, 0, 0});
    for (int i = 0; i < 4; ++i) {
        MeshRenderer* house = Put(i % 2 ? Mesh::Named("Cube") : Mesh::Named("Sphere"), {float(i) * 2 - 3, 0.5f, 1});
        house->Owner()->SetEuler({0, float(i) * 20, 0});
        house->Owner()->SetLocalScale({i == 3 ? -1.f : 1, 1, 1 + 0.3f * float(i)});
        house->Owner()->SetParent(street);
        house->color = i < 2 ? Color(1, 0.5f, 0) : Color(0, 0.5f, 1);
    }
    EXPECT_EQ(Draw().meshCalls, 3);  // cubes with the floor, spheres, and the cube that is mirrored
    const std::vector<uint8_t> before = pixels;
    street->Add<StillThings>();
    EXPECT_EQ(Draw().meshCalls, 2);  // floor and street
    int different = 0;
    for (size_t i = 0; i < pixels.size(); ++i) different += std::abs(pixels[i] - before[i]) > 12;
    EXPECT_LT(different, 40) << "of 40,000";
}

TEST_F(WorldTest, RibbonsFadeBehindWhatMoves) {
    SceneObject* car = SceneObject::Make("Car");
    car->SetPosition({-3, 0.2f, 0});
    auto* ribbon = car->Add<Ribbon>();
    ribbon->widths = {1, 1};
    ribbon->color = Color(1, 0, 0);
    Draw();
    EXPECT_EQ(At(-3, 0)[0], At(-3, 0)[2]) << "nothing before it moves";
    for (int i = 0; i < 10; ++i) {
        car->SetPosition({-3 + float(i + 1) * 0.5f, 0.2f, 0});
        Draw();
    }
    EXPECT_GT(At(1.5f, 0)[0], At(1.5f, 0)[2] + 100);
    EXPECT_GT(At(1.5f, 0)[0] - At(1.5f, 0)[2], At(-2.5f, 0)[0] - At(-2.5f, 0)[2]) << "older is paler";
    for (int i = 0; i < 30; ++i) FrameLoop::Step(0.02f);
    const int64_t before = Renderer::FramesShown();
    Draw();
    EXPECT_EQ(At(1.5f, 0)[0], At(1.5f, 0)[2]);
    EXPECT_EQ(Renderer::FramesShown(), before) << "at rest";
}

TEST_F(WorldTest, SpritesAndParticlesStandInTheWorld) {
    sun->shadows = false;
    std::vector<uint8_t> red(4 * 4 * 4);
    for (size_t i = 0; i < red.size(); i += 4) red[i] = red[i + 3] = 255;
    Sprite* sprite = Kept(Sprite::FromTexture(Kept(Texture::FromPixels(4, 4, red.data()))));
    auto* bubble = SceneObject::Make("Bubble")->Add<WorldSprite>();
    bubble->Owner()->SetPosition({2, 1, 2});  // upright, so that the camera above sees its edge only
    bubble->sprite = sprite;
    Draw();
    EXPECT_EQ(At(2, 2)[0], At(2, 2)[2]);
    bubble->turnsToEye = true;
    Draw();
    EXPECT_EQ(At(2, 2), (std::array{255, 0, 0}));
    bubble->Owner()->SetPosition({2, -5, 2});
    Draw();
    EXPECT_EQ(At(2, 2)[0], At(2, 2)[2]) << "below the floor";
    bubble->overAll = true;
    Draw();
    EXPECT_EQ(At(2, 2), (std::array{255, 0, 0}));

    auto* dust = SceneObject::Make("Dust")->Add<WorldParticles>();
    dust->rate = 0, dust->duration = 0.1f, dust->burst = 0;
    dust->life = {0.2f, 0.2f}, dust->speed = {0, 0}, dust->bitSize = {1, 1};
    int ended = 0;
    dust->ended.Add([&] { ++ended; });
    dust->Owner()->SetPosition({-2, 1, -2});
    dust->dyes = {Color(0, 0, 1)};
    dust->Emit(5);
    EXPECT_EQ(Draw().meshCalls, 3);  // floor, bubble and all puffs
    EXPECT_GT(At(-2, -2)[2], At(-2, -2)[0] + 100);
    for (int i = 0; i < 20; ++i) FrameLoop::Step(0.02f);
    EXPECT_EQ(dust->Living().size(), 0u);
    EXPECT_EQ(ended, 1);
}

TEST_F(WorldTest, HigherLevelsOfQualityShowMore) {
    Put(Mesh::Named("Cube"), {-2, 2, 0});
    sun->travels = {1, -1, 0};
    Draw();
    const std::vector<uint8_t> low = pixels;
    Quality::Choose(2, false);
    Draw();
    EXPECT_EQ(pixels.size(), low.size()) << "the screen's own picture waits";
    Device::SetQuality(1);  // as `QualityCheck` does where that is too much
    Draw();
    EXPECT_EQ(pixels.size(), low.size()) << "a step down draws no more than before";
    Quality::Choose(2, true);
    Draw();
    EXPECT_EQ(pixels.size(), low.size() * 9 / 4) << "half as many points again, each way";
    const auto mean = [](const std::vector<uint8_t>& of) {
        return std::accumulate(of.begin(), of.end(), 0.) / double(of.size());
    };
    EXPECT_NEAR(mean(pixels), mean(low), 2) << "but the same picture";
    Device::SetQuality(0);  // as each game does when it begins
    Draw();
    EXPECT_EQ(pixels, low);
}

TEST(Camera, PointsComeBackThroughEveryLens) {
    ASSERT_TRUE(Renderer::Running() || Renderer::Start(100, 100));
    auto* eye = SceneObject::Make("Eye")->Add<Camera>();
    eye->Owner()->SetPosition({1, 6, -9});
    eye->Owner()->SetEuler({33, 10, 0});
    for (const auto& [width, height] : {std::pair(90, 160), std::pair(90, 200), std::pair(160, 90)})
        for (const bool orthographic : {false, true})
            for (const float upright : {0.f, 13.f}) {
                Renderer::Resize(width, height);
                eye->orthographic = orthographic, eye->upright = upright, eye->frame = 0.5625f, eye->fieldOfView = 40;
                const std::string shows = Format("{0} x {1}, {2}, {3}", width, height, orthographic, upright);
                const Vec3 middle = eye->Owner()->Position() + eye->Owner()->Forward() * 8;
                const Vec3 seen = eye->WorldToScreen(middle);
                EXPECT_NEAR(seen.x, float(width) / 2, 0.01f) << shows;
                EXPECT_NEAR(seen.y, float(height) / 2, 0.01f) << shows;
                for (const Vec3 point : {Vec3(0.5f, 1, 2), Vec3(3, -1, 5)}) {
                    const Vec3 screen = eye->WorldToScreen(point);
                    EXPECT_LT(Distance(eye->ScreenToWorld(screen), point), 0.001f) << shows;
                    const Camera::Ray ray = eye->ScreenToRay(screen);
                    const Vec3 along = point - ray.origin;
                    EXPECT_LT(Distance(along, ray.direction * Dot(along, ray.direction)), 0.001f) << shows;
                }
                // The frame is seen whole: its width on narrow screens, its height on wide ones.
                const float half = orthographic ? eye->orthographicSize : std::tan(ToRadians(20)) * 8;
                const SceneObject& object = *eye->Owner();
                if (upright == 0) {
                    EXPECT_GE(eye->WorldToScreen(middle - object.Right() * half * 0.5624f).x, -0.01f) << shows;
                    const float top = eye->WorldToScreen(middle + object.Up() * half).y;
                    EXPECT_LE(top, float(height) + 0.01f) << shows;
                    if (width > height) EXPECT_NEAR(top, float(height), 0.01f) << shows;
                }
            }
    Renderer::Resize(100, 100);
    Scenes::Clear();
    FreeDestroyedObjects();
}
