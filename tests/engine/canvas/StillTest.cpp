// Frames are drawn when something seen has changed, and only then.
#include "engine/assets/Bundle.h"
#include "engine/assets/BundleFormat.h"
#include "engine/draw/Camera.h"
#include "engine/draw/CanvasPicture.h"
#include "engine/draw/Shaders.h"
#include "engine/draw/TextureData.h"
#include "tests/engine/canvas/Stage.h"

namespace {

int64_t FramesOf(Stage& stage, const std::function<void()>& change) {
    stage.Draw();
    change();
    const int64_t before = Renderer::FramesShown();
    for (int i = 0; i < 5; ++i) {
        Clock::I().Advance(1.f / 60);
        stage.Draw();
    }
    return Renderer::FramesShown() - before;
}

TEST(Still, EachChangeIsDrawnOnce) {
    Shaders::Add({"Calm", {{"more", 0.f}}, "return color + more;"});
    Stage stage;
    auto* box = stage.Box({0, 0, 100, 100}, Color(1, 0, 0));
    auto* group = stage.Add<AlphaGroup>({0, 200, 100, 100});
    auto* inside = stage.Box({0, 0, 50, 50}, Color(0, 1, 0), group->Owner());
    auto* clip = stage.Add<RectClip>({0, -200, 100, 100});
    stage.Box({0, 0, 200, 200}, Color(0, 0, 1), clip->Owner());
    auto* text = stage.Add<Text>({200, 0, 200, 50});
    text->SetText("Level 1");
    auto* hidden = stage.Box({-200, 0, 50, 50}, Color(1, 1, 1, 0));
    const Ref<Material> look = New<Material>("Calm");
    stage.Box({-200, 200, 50, 50}, Color(1, 1, 0))->SetMaterial(look.Get());
    const Ref<Texture> one = Kept(Texture::FromPixels(1, 1, reinterpret_cast<const uint8_t*>("abcd"))),
                       other = Kept(Texture::FromPixels(1, 1, reinterpret_cast<const uint8_t*>("efgh")));
    auto* picture = stage.Add<RawImage>({200, 200, 50, 50});
    picture->SetTexture(one.Get());

    struct Case {
        const char* shows;
        std::function<void()> change;
        int64_t frames;
    };
    // clang-format off
    for (const Case& c : std::initializer_list<Case>{
             {"nothing", [] {}, 0},
             {"a colour", [&] { box->SetColor(Color(0, 1, 1)); }, 1},
             {"the same colour", [&] { box->SetColor(Color(0, 1, 1)); }, 0},
             {"a place", [&] { box->Owner()->SetAnchoredPosition({10, 0}); }, 1},
             {"the same place", [&] { box->Owner()->SetAnchoredPosition({10, 0}); }, 0},
             {"the alpha of a group, written to its field", [&] { group->alpha = 0.5f; }, 1},
             {"a clip's border", [&] { clip->padding = {10, 10, 10, 10}; }, 1},
             {"a text", [&] { text->SetText("Level 2"); }, 1},
             {"a material's value", [&] { look->Set("more", 0.2f); }, 1},
             {"the same value", [&] { look->Set("more", 0.2f); }, 0},
             {"another picture of the same measures", [&] { picture->SetTexture(other.Get()); }, 1},
             {"what is hidden moves", [&] { hidden->Owner()->SetAnchoredPosition({-150, 0}); }, 0},
             {"what is hidden goes", [&] { hidden->Owner()->SetActive(false); }, 0},
             {"an object goes", [&] { inside->Owner()->SetActive(false); }, 1},
             {"and comes back", [&] { inside->Owner()->SetActive(true); }, 1},
             {"the window was covered", [] { Shown::Change(); }, 1},
             {"a material that reads the time", [&] { box->SetMaterial(Kept(New<Material>("Flicker"))); }, 5},
         })
        EXPECT_EQ(FramesOf(stage, c.change), c.frames) << c.shows;
    // clang-format on
    DestroyNow(look);
}

/// Only the points of what has changed are written, and the picture is the same as if all were.
TEST(Still, WhatComesAndGoesLeavesItsNeighboursAlone) {
    Stage stage;
    std::vector<Image*> boxes;
    for (int i = 0; i < 12; ++i)
        boxes.push_back(stage.Box({float(i % 4) * 100 - 150, float(i / 4) * 100 - 100, 80, 80},
                                  Color(0.1f * float(i % 10), 0.5f, 0.2f)));
    uint32_t seed = 7;
    for (int step = 0; step < 200; ++step) {
        seed = seed * 1664525u + 1013904223u;
        SceneObject* object = boxes[seed >> 8 & 7]->Owner();
        switch (seed >> 20 & 3) {
            case 0: object->SetActive(!object->ActiveSelf()); break;
            case 1: object->SetPlace(int(seed >> 24 & 7)); break;
            case 2: object->SetAnchoredPosition({float(seed >> 12 & 255) - 128, float(seed >> 16 & 255) - 128}); break;
            case 3: boxes[seed >> 8 & 7]->SetAlpha(seed >> 24 & 1 ? 1 : 0); break;
        }
        stage.Draw();
        if (step % 20) continue;
        const std::vector<uint8_t> seen = stage.pixels;
        stage.canvas->SetEnabled(false);  // forgets all that was written
        stage.Draw();
        stage.canvas->SetEnabled(true);
        stage.Draw();
        ASSERT_EQ(stage.pixels, seen) << "after step " << step;
    }
}

TEST(Still, PicturesOfBundlesLeaveMemoryAndComeBackWithANewContext) {
    std::string rgba(64 * 64 * 4, '\0');
    for (size_t i = 0; i < rgba.size(); ++i) rgba[i] = char(i % 4 == 3 ? (i / 4 % 64 < 32 ? 255 : 0) : i / 256 * 4);
    Stage stage;
    Bundle* bundle = Bundle::Open(
        "pictures",
        WriteBundle("pictures", {{"textures/a.png", AssetKind::Texture, StoreAtlas({{64, 64, rgba}}, {})}}));
    auto* texture = bundle->Load<Texture>("a");
    ASSERT_TRUE(texture);
    auto* image = stage.Add<Image>({0, 0, 64, 64});
    image->SetSprite(Kept(Sprite::FromTexture(texture)));
    image->alphaThreshold = 0.5f;
    stage.Draw();
    const std::vector<uint8_t> seen = stage.pixels;
    EXPECT_NEAR(stage.At(-16, 0).r, 32 * 4 / 255.f, 0.03f);
    EXPECT_EQ(stage.At(16, 0).r, 0);
    EXPECT_TRUE(texture->Data()->stored.view.empty()) << "the card has it";
    EXPECT_TRUE(image->HitAt({-16, 0}));
    EXPECT_FALSE(image->HitAt({16, 0}));
    EXPECT_NEAR(texture->PixelAt(5, 10).r, 40 / 255.f, 0.01f) << "read again for who asks";

    Renderer::Stop();
    ASSERT_TRUE(Renderer::Start(720, 1280));
    stage.Draw();
    EXPECT_EQ(stage.pixels, seen);
    bundle->Close(true);
}

TEST(Still, PicturesThatNobodySeesMakeRoomForOthers) {
    constexpr int side = 2304;  // three are more than the card should hold
    const std::string bytes =
        WriteBundle("pictures", {{"textures/a.png", AssetKind::Texture,
                                  StoreAtlas({{side, side, std::string(size_t(side) * side * 4, '\xff')}}, {})}});
    Stage stage;
    std::vector<Bundle*> bundles;
    const auto show = [&](float x) {
        bundles.push_back(Bundle::Open("pictures", bytes));
        auto* image = stage.Add<Image>({x, 0, 64, 64});
        image->SetSprite(Kept(Sprite::FromTexture(bundles.back()->Load<Texture>("a"))));
        stage.Draw();
        return image;
    };
    const auto isOnCard = [&](size_t which) { return bundles[which]->Load<Texture>("a")->Data()->id != 0; };
    Image* left = show(-200);
    show(0), show(200);
    left->Owner()->SetActive(false);
    for (int i = 0; i < 1000; ++i) Shown::Change(), Renderer::DrawFrame();
    stage.Draw();
    EXPECT_TRUE(isOnCard(0)) << "as long as nothing else comes";
    show(-100);
    EXPECT_FALSE(isOnCard(0));
    EXPECT_TRUE(isOnCard(1) && isOnCard(2)) << "they are in sight";

    left->Owner()->SetActive(true);
    stage.Draw();
    EXPECT_EQ(stage.At(-200, 0).r, 1) << "its bundle is read again";
    for (Bundle* bundle : bundles) bundle->Close(true);
}

}  // namespace
