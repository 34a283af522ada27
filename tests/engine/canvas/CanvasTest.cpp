#include "engine/canvas/CanvasHits.h"
#include "engine/canvas/Particles.h"
#include "engine/draw/Camera.h"
#include "engine/draw/CanvasPicture.h"
#include "engine/draw/Material.h"
#include "engine/draw/Shaders.h"
#include "tests/engine/canvas/Stage.h"

namespace {

const Color red(1, 0, 0), green(0, 1, 0), blue(0, 0, 1), black(0, 0, 0);

bool Like(Color a, Color b) { return std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b) < 0.04f; }
#define EXPECT_COLOR(at, wanted)                                                                                     \
    EXPECT_TRUE(Like(at, wanted)) << "got " << (at).r << " " << (at).g << " " << (at).b << ", wanted " << (wanted).r \
                                  << " " << (wanted).g << " " << (wanted).b << " "

std::vector<std::string> NamesAt(Vec2 screen) {
    std::vector<std::string> names;
    for (const CanvasHit& hit : CanvasHitsAt(screen)) names.push_back(hit.object->Name());
    return names;
}

/// The middle of the screen, as pointers see it.
Vec2 Middle() { return Device::ScreenSize() / 2; }

}  // namespace

TEST(Canvas, ScreenIsTenUnitsHighWhateverItsSize) {
    struct Case {
        Vec2 screen;
        float match;
        Vec2 size;
    };
    for (const Case& c :
         {Case{{720, 1280}, 1, {720, 1280}}, Case{{360, 640}, 1, {720, 1280}}, Case{{1080, 2400}, 1, {576, 1280}},
          Case{{1080, 2400}, 0, {720, 1600}}, Case{{1600, 1280}, 1, {1600, 1280}}}) {
        Stage stage(int(c.screen.x), int(c.screen.y));
        stage.canvas->SetReference({720, 1280}, c.match);
        EXPECT_LT(Distance(stage.root->Size(), c.size), 0.01f) << c.screen.x << " " << c.match;
        const auto corners = stage.root->Corners();
        EXPECT_NEAR(corners[1].y - corners[0].y, 10, 1e-4);
        EXPECT_NEAR(corners[0].y, -5, 1e-4);
        EXPECT_NEAR(stage.canvas->PixelScale(), c.screen.x / c.size.x, 1e-4);
        // A turned phone, without anybody's help.
        Device::SetScreen({1280, 720}, {});
        Canvas::UpdateAll();
        EXPECT_NEAR(stage.root->Corners()[1].y, 5, 1e-4);
    }
}

TEST(Canvas, SortsByLayerOrderAndTree) {
    SortingLayers::Set({"UIWindow", "UITip"});
    Stage stage;
    Image* low = stage.Box({0, 0, 200, 200}, red);
    Image* high = stage.Box({0, 0, 100, 100}, green);
    const auto middle = [&] {
        stage.Draw();
        return stage.At(0, 0);
    };
    EXPECT_COLOR(middle(), green);
    low->Owner()->SetLast();
    EXPECT_COLOR(middle(), red);
    low->Owner()->SetFirst();

    // A live element is lifted above the others by a canvas of its own, and falls back at once.
    auto* lifted = low->Owner()->Add<Canvas>();
    lifted->overrideSorting = true;
    lifted->SetOrder(1);
    EXPECT_COLOR(middle(), red);
    auto* other = high->Owner()->Add<Canvas>();
    other->overrideSorting = true;
    other->SetSorting("UITip", -5);
    EXPECT_COLOR(middle(), green);
    other->SetSorting("no such layer", -5);
    EXPECT_COLOR(middle(), red);
    other->SetSorting("UIWindow", 0);
    lifted->SetSorting("UITip", 0);
    EXPECT_COLOR(middle(), red);
    DestroyNow(lifted);
    EXPECT_COLOR(middle(), green);

    // Particles take part.
    auto* sparks = stage.Add<Particles>({0, 0, 1, 1}, low->Owner());
    sparks->SetColor(blue);
    sparks->speed = {0, 0}, sparks->bitSize = {20, 20};
    sparks->order = 1, sparks->sortingLayer = "UIWindow";
    sparks->Emit(1);
    EXPECT_COLOR(middle(), blue);
    SortingLayers::Set({});
}

TEST(Canvas, FourWaysToHide) {
    struct Case {
        const char* shows;
        void (*hide)(Image&);
        bool hit;
    };
    for (const Case& c :
         {Case{"inactive", [](Image& i) { i.Owner()->SetActive(false); }, false},
          Case{"graphic disabled", [](Image& i) { i.SetEnabled(false); }, false},
          Case{"alpha 0 is still hit", [](Image& i) { i.SetAlpha(0); }, true},
          Case{"scale 0", [](Image& i) { i.Owner()->SetLocalScale(0); }, false},
          Case{"group's alpha 0 is still hit", [](Image& i) { i.Owner()->Add<AlphaGroup>()->SetAlpha(0); }, true}}) {
        Stage stage;
        Image* box = stage.Box({0, 0, 100, 100}, red);
        stage.Draw();
        EXPECT_COLOR(stage.At(0, 0), red);
        c.hide(*box);
        EXPECT_EQ(NamesAt(Middle()).size(), c.hit ? 1u : 0u) << c.shows;  // before the next drawing
        stage.Draw();
        EXPECT_COLOR(stage.At(0, 0), black);
    }
}

TEST(Canvas, WhatTurnsUnseenCostsNothing) {
    Stage stage;
    SceneObject* panel = stage.Box({0, 0, 300, 300}, green)->Owner();
    SceneObject* wheel = stage.Box({0, 0, 100, 100}, red, panel)->Owner();
    const auto written = [&](float scale, float turn) {
        panel->SetLocalScale(scale);
        stage.Draw();
        const uint32_t before = CanvasPicture::All().front()->version;
        wheel->SetLocalEuler({0, 0, turn});
        stage.Draw();
        return CanvasPicture::All().front()->version - before;
    };
    EXPECT_EQ(written(1, 45), 1u);
    EXPECT_EQ(written(0, 90), 0u);
    EXPECT_EQ(written(1, 0), 1u);
    EXPECT_COLOR(stage.At(45, 45), red);
}

/// A list of any length costs what is seen of it.
TEST(Canvas, WhatAClipHidesIsNotDrawn) {
    Stage stage;
    Image* view = stage.Box({0, 0, 400, 400}, black);
    auto* clip = view->Owner()->Add<RectClip>();
    SceneObject* content = SceneObject::Make("Content", view->Owner());
    Image* first = stage.Box({0, 0, 300, 300}, red, content);
    stage.Box({0, -1000, 300, 300}, green, content);
    const auto drawn = [&] { return stage.Draw(), CanvasPicture::All().front()->corners.size() / 6; };
    EXPECT_EQ(drawn(), 2u);
    EXPECT_COLOR(stage.At(0, 0), red);
    content->SetAnchoredPosition({0, 1000});
    EXPECT_EQ(drawn(), 2u);
    EXPECT_COLOR(stage.At(0, 0), green);
    content->SetAnchoredPosition({0, 340});  // a strip of the first at the upper edge
    EXPECT_EQ(drawn(), 2u);
    EXPECT_COLOR(stage.At(0, 195), red);
    clip->padding = {0, 0, 0, 50};
    EXPECT_EQ(drawn(), 1u) << "the clip alone has changed";
    first->Owner()->SetSize({300, 600});
    EXPECT_EQ(drawn(), 2u);
    clip->SetEnabled(false);
    EXPECT_EQ(drawn(), 3u);
}

TEST(Canvas, GroupsMasksAndClips) {
    Stage stage;
    Image* outer = stage.Box({0, 0, 400, 400}, Color(1, 1, 1));
    auto* group = outer->Owner()->Add<AlphaGroup>();
    group->SetAlpha(0.5f);
    Image* inner = stage.Box({0, 0, 600, 100}, red, outer->Owner());
    stage.Draw();
    EXPECT_COLOR(stage.At(0, 100), Color(0.5f, 0.5f, 0.5f));
    EXPECT_COLOR(stage.At(0, 0), Color(0.75f, 0.25f, 0.25f));
    EXPECT_COLOR(stage.At(250, 0), Color(0.5f, 0, 0));
    EXPECT_FLOAT_EQ(AlphaGroup::AlphaOf(inner->Owner()), 0.5f);
    auto* own = inner->Owner()->Add<AlphaGroup>();
    own->ignoreParents = true;
    stage.Draw();
    EXPECT_COLOR(stage.At(250, 0), red);

    group->SetAlpha(1);
    auto* clip = outer->Owner()->Add<RectClip>();
    stage.Draw();
    EXPECT_COLOR(stage.At(250, 0), black);
    EXPECT_COLOR(stage.At(190, 0), red);
    clip->padding = {0, 0, 20, 0};
    stage.Draw();
    EXPECT_COLOR(stage.At(190, 0), Color(1, 1, 1));
    EXPECT_EQ(NamesAt(Middle() + Vec2(190, 0)).size(), 1u);  // the outer one; the inner is clipped there
    clip->SetEnabled(false);

    outer->SetSprite(Stage::Round(64, 32));
    auto* mask = outer->Owner()->Add<Mask>();
    mask->showsItself = false;
    inner->Owner()->SetSize({600, 600});
    stage.Draw();
    EXPECT_COLOR(stage.At(0, 0), red);
    EXPECT_COLOR(stage.At(180, 180), black);  // the disc's corner
    EXPECT_COLOR(stage.At(250, 0), black);
    mask->inverted = true;
    stage.Draw();
    EXPECT_COLOR(stage.At(0, 0), black);
    EXPECT_COLOR(stage.At(180, 180), red);
    EXPECT_COLOR(stage.At(250, 0), red);
    mask->showsItself = true;
    stage.Draw();
    EXPECT_COLOR(stage.At(0, 0), Color(1, 1, 1));
    // The mask's image fades away without taking its shape along.
    outer->SetAlpha(0);
    mask->inverted = false;
    stage.Draw();
    EXPECT_COLOR(stage.At(0, 0), red);
    EXPECT_COLOR(stage.At(180, 180), black);
}

TEST(Canvas, ImageTypes) {
    // A picture of four colours, one a quarter: red and green above, blue and white below.
    std::vector<uint8_t> rgba;
    for (int y = 0; y < 20; ++y)
        for (int x = 0; x < 20; ++x) {
            const Color color = y < 10 ? (x < 10 ? red : green) : (x < 10 ? blue : Color(1, 1, 1));
            for (const float c : {color.r, color.g, color.b, 1.f}) rgba.push_back(uint8_t(c * 255));
        }
    Sprite* sprite = Kept(Sprite::FromTexture(Kept(Texture::FromPixels(20, 20, rgba.data(), Filter::Nearest))));
    sprite->border = {5, 5, 5, 5};
    Stage stage;
    auto* image = stage.Add<Image>({0, 0, 200, 200});
    image->SetSprite(sprite);
    stage.Draw();
    EXPECT_COLOR(stage.At(-90, 90), red);
    EXPECT_COLOR(stage.At(90, 90), green);
    EXPECT_COLOR(stage.At(-90, -90), blue);
    EXPECT_COLOR(stage.At(90, -90), Color(1, 1, 1));

    using Type = Image::Type;
    using Fill = Image::Fill;
    struct Case {
        const char* shows;
        Type type;
        Fill fill;
        float amount;
        Vec2 seen, gone;
    };
    for (const Case& c : {Case{"from the left", Type::Filled, Fill::Left, 0.3f, {-50, 0}, {-30, 0}},
                          Case{"from the right", Type::Filled, Fill::Right, 0.3f, {50, 0}, {30, 0}},
                          Case{"from below", Type::Filled, Fill::Bottom, 0.3f, {0, -50}, {0, -30}},
                          Case{"from above", Type::Filled, Fill::Top, 0.3f, {0, 50}, {0, 30}},
                          Case{"clockwise from the top", Type::Filled, Fill::Clockwise, 0.3f, {50, 50}, {-50, 50}},
                          Case{"the other way", Type::Filled, Fill::CounterClockwise, 0.3f, {-50, 50}, {50, 50}},
                          Case{"nothing", Type::Filled, Fill::Clockwise, 0, {500, 0}, {0, 0}}}) {
        image->SetType(c.type);
        image->fill = c.fill;
        image->SetAmount(c.amount);
        image->Refresh();
        stage.Draw();
        if (c.seen.x < 300) EXPECT_FALSE(Like(stage.At(c.seen.x, c.seen.y), black)) << c.shows;
        EXPECT_TRUE(Like(stage.At(c.gone.x, c.gone.y), black)) << c.shows;
    }
    image->SetType(Type::Sliced);  // corners keep their 5 units
    stage.Draw();
    EXPECT_COLOR(stage.At(-97, 97), red);
    EXPECT_COLOR(stage.At(97, -97), Color(1, 1, 1));
    image->Owner()->SetSize({6, 6});  // smaller than its borders
    stage.Draw();
    EXPECT_COLOR(stage.At(-2, 2), red);
    sprite->border = {};
    image->Owner()->SetSize({40, 20});
    image->SetType(Type::Tiled);
    stage.Draw();
    EXPECT_COLOR(stage.At(-15, 5), red);
    EXPECT_COLOR(stage.At(5, 5), red);
    EXPECT_COLOR(stage.At(15, 5), green);

    // Closing a bundle destroys the sprite; what is seen stays seen.
    DestroyNow(sprite);
    FreeDestroyedObjects();
    image->SetColor(Color(1, 1, 1, 0.999f));
    stage.Draw();
    EXPECT_COLOR(stage.At(15, 5), green);
    image->SetSprite(nullptr);
    stage.Draw();
    EXPECT_COLOR(stage.At(15, 5), Color(1, 1, 1));
    DestroyNow(image);
    stage.Add<RawImage>({0, 0, 100, 100});
    stage.Draw();
    EXPECT_COLOR(stage.At(15, 5), black) << "a loose picture that hasn't come yet";
}

namespace {
/// Mirrors the triangles and hands the look two more pairs of numbers.
struct Marked : MeshModifier {
    void Modify(CanvasMesh& mesh) override {
        for (CanvasVertex& vertex : mesh) {
            vertex.position.x += 100;
            vertex.uv1 = {1, 0};
            vertex.uv2 = {0, 0.5f};
        }
    }
};
}  // namespace

TEST(Canvas, ModifiersChangeTheTrianglesAndFeedTheLook) {
    Shaders::Add({"Numbers", {{"more", 0.f}}, "return vec4(uv1.x, uv2.y, more, 1.0);"});
    Stage stage;
    Image* box = stage.Box({0, 0, 50, 50}, red);
    auto* modifier = box->Owner()->Add<Marked>();
    box->SetMaterial(Kept(New<Material>("Numbers")));
    box->OwnMaterial()->Set("more", 1.f);
    Image* other = stage.Box({-200, 0, 50, 50}, red);
    other->SetMaterial(Kept(New<Material>("Numbers")));
    stage.Draw();
    EXPECT_COLOR(stage.At(0, 0), black);
    EXPECT_COLOR(stage.At(100, 0), Color(1, 0.5f, 1));
    EXPECT_COLOR(stage.At(-180, 0), Color(0.9f, 0, 0));
    DestroyNow(other->material);
    FreeDestroyedObjects();
    other->SetColor(green);
    stage.Draw();
    EXPECT_COLOR(stage.At(-180, 0), Color(0.9f, 0, 0)) << "what is shown outlives its bundle";
    DestroyNow(modifier);
    box->SetMaterial(nullptr);
    stage.Draw();
    EXPECT_COLOR(stage.At(0, 0), red);
}

TEST(Canvas, OnlyWhatChangedIsBuiltAnew) {
    Stage stage;
    Image* boxes[3];
    for (Image*& box : boxes) box = stage.Box({0, 0, 100, 100}, red);
    stage.Draw();
    EXPECT_EQ(Renderer::LastFrame().meshesRebuilt, 3);
    EXPECT_EQ(Renderer::LastFrame().batches, 1);
    boxes[0]->Owner()->SetAnchoredPosition({200, 0});
    stage.Draw();
    EXPECT_EQ(Renderer::LastFrame().meshesRebuilt, 0);
    EXPECT_COLOR(stage.At(200, 0), red);
    boxes[1]->SetColor(green);
    stage.Draw();
    EXPECT_EQ(Renderer::LastFrame().meshesRebuilt, 1);
}

TEST(Canvas, HitsFollowTheDrawing) {
    Stage stage;
    const auto box = [&](const char* name, SceneObject* parent = nullptr) {
        Image* image = stage.Add<Image>({0, 0, 100, 100}, parent, name);
        return image;
    };
    Image *a = box("a"), *b = box("b"), *c = box("c", a->Owner());
    using Names = std::vector<std::string>;
    EXPECT_EQ(NamesAt(Middle()), (Names{"b", "c", "a"}));
    EXPECT_EQ(NamesAt(Middle() + Vec2(60, 0)), Names{});
    b->touchable = false;
    EXPECT_EQ(NamesAt(Middle()), (Names{"c", "a"}));
    auto* lifted = a->Owner()->Add<Canvas>();
    EXPECT_EQ(NamesAt(Middle()), Names{}) << "a canvas without a receiver takes none";
    a->Owner()->Add<PointerReceiver>();
    b->touchable = true;
    lifted->overrideSorting = true;
    lifted->SetOrder(3);
    EXPECT_EQ(NamesAt(Middle()), (Names{"c", "a", "b"}));
    auto* group = c->Owner()->Add<AlphaGroup>();
    group->blocks = false;
    EXPECT_EQ(NamesAt(Middle()), (Names{"a", "b"}));
    // A picture may ask for more than its rectangle.
    a->SetSprite(Stage::Round(64, 32));
    a->alphaThreshold = 0.5f;
    EXPECT_EQ(NamesAt(Middle() + Vec2(45, 45)), (Names{"b"}));
    // Turned and scaled rectangles are hit where they are seen; mirrored ones as well.
    b->Owner()->SetLocalEuler({0, 0, 45});
    EXPECT_EQ(NamesAt(Middle() + Vec2(65, 0)), (Names{"b"}));
    EXPECT_EQ(NamesAt(Middle() + Vec2(45, 45)), Names{});
    b->Owner()->SetLocalScale(Vec3(-1, 1, 1));
    EXPECT_EQ(NamesAt(Middle() + Vec2(65, 0)), (Names{"b"}));
    b->Owner()->SetLocalEuler({0, 180, 0});
    EXPECT_EQ(NamesAt(Middle()), (Names{"a"})) << "the back of a card";
}

TEST(Canvas, InTheWorldItIsSeenAndHitThroughTheCamera) {
    Stage stage(640, 640);
    auto* eye = SceneObject::Make("Eye")->Add<Camera>();
    eye->Owner()->SetPosition({0, 0, -10});
    eye->orthographic = false;
    eye->Owner()->SetTag("MainCamera");
    SceneObject* board = SceneObject::Make("Board");
    auto* canvas = board->Add<Canvas>();
    canvas->mode = Canvas::Mode::World;
    board->Add<PointerReceiver>();
    board->SetSize({100, 100});
    board->SetLocalScale(0.02f);  // two units wide
    board->SetPosition({3, 0, 0});
    SceneObject* face = SceneObject::Make("Face", board);
    face->Stretch();
    face->Add<Image>()->SetColor(green);
    stage.Draw();
    const Vec3 screen = eye->WorldToScreen({3, 0, 0});
    EXPECT_NEAR(screen.z, 10, 1e-3);
    EXPECT_EQ(NamesAt(screen), std::vector<std::string>{"Face"});
    EXPECT_EQ(CanvasHitsAt(screen)[0].camera, eye);
    EXPECT_TRUE(NamesAt(Middle()).empty());
    EXPECT_COLOR(stage.At((screen.x - 320) * 2, 0), green);
    EXPECT_COLOR(stage.At(0, 0), black);
    EXPECT_LT(Distance(eye->ScreenToWorld(screen), Vec3(3, 0, 0)), 1e-3);
    EXPECT_LT(Distance(ScreenToLocal(*face, Vec2(screen) + Vec2(10, 0), eye), Vec2(9.02f, 0)), 0.1f);
}

TEST(Canvas, FollowsItsCamera) {
    Stage stage;
    auto* eye = SceneObject::Make("Eye")->Add<Camera>();
    eye->Owner()->SetPosition({100, 0, -10});
    eye->orthographicSize = 5;
    eye->background = blue;
    Image* box = stage.Box({0, 0, 100, 100}, red);
    stage.canvas->camera = eye;
    stage.Draw();
    EXPECT_COLOR(stage.At(0, 0), red);
    EXPECT_COLOR(stage.At(100, 0), blue);
    EXPECT_NEAR(box->Owner()->Position().x, 100, 1e-3);
    EXPECT_EQ(NamesAt(Middle()).size(), 1u);

    // Into a picture, which a raw image shows in turn.
    auto* picture = Kept(New<RenderTexture>(64, 64));
    eye->target = picture;
    Stage* other = &stage;
    SceneObject* second = SceneObject::Make("Second");
    second->Add<Canvas>();
    auto* shown = SceneObject::Make("Shown", second)->Add<RawImage>();
    shown->Owner()->SetSize({400, 400});
    shown->SetTexture(picture);
    other->Draw();
    EXPECT_COLOR(stage.At(0, 0), red);
    EXPECT_COLOR(stage.At(150, 150), blue);
    picture->ReadBack();
    EXPECT_COLOR(picture->PixelAt(32, 32), red);
}

TEST(Canvas, ParticlesTellOnceWhenAllHaveGone) {
    Stage stage;
    auto* sparks = stage.Add<Particles>({0, 0, 1, 1});
    int ended = 0;
    sparks->ended.Add([&] { ++ended; });
    sparks->rate = 20, sparks->duration = 0.5f, sparks->life = {0.2f, 0.2f}, sparks->most = 3;
    sparks->Play();
    size_t most = 0;
    for (int frame = 0; frame < 60; ++frame) {
        Clock::I().Advance(0.05f);
        sparks->OnUpdate();
        most = std::max(most, sparks->Living().size());
        Canvas::UpdateAll();
    }
    EXPECT_EQ(ended, 1);
    EXPECT_EQ(most, 3u);
    EXPECT_FALSE(sparks->Playing());
    sparks->Emit(2);  // by code, without a start
    EXPECT_EQ(sparks->Living().size(), 2u);
    Clock::I().Advance(1);
    sparks->OnUpdate();
    EXPECT_EQ(ended, 2);
}
