#include <filesystem>

#include "engine/canvas/LateSprites.h"
#include "engine/canvas/Particles.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Material.h"
#include "engine/draw/MeshRenderer.h"
#include "tests/engine/canvas/Stage.h"

TEST(Picture, Languages) {
    for (const auto& [width, height, name] :
         {std::tuple(360, 640, "languages-small"), std::tuple(720, 1280, "languages")}) {
        Stage stage(width, height);
        stage.Box({0, 0, 720, 1280}, Color::Hex(0xFFF3DC));
        const char* lines[] = {"Pour the water! Level 128",  "把水倒进试管里，恭喜通关！",
                               "水を注ぎます。おめでとう！", "물을 부어 주세요. 축하합니다!",
                               "Налейте воду! Поздравляем",  "Đổ nước vào ống. Chúc mừng!",
                               "เทน้ำลงในหลอด ยินดีด้วย",        "صب الماء في الأنبوب! 12 نجمة"};
        float y = 590;
        for (const char* line : lines)
            for (const float size : {44.f, 28.f, 18.f}) {
                auto* text = stage.Add<Text>({0, y, 700, size * 1.5f});
                text->fontSize = size;
                text->SetText(line);
                text->SetColor(Color::Hex(0x5A3A22));
                if (size == 44) {
                    text->SetColor(Color::White());
                    text->SetOutline(Color::Hex(0x2255AA), 4);
                    text->shadow = Color::Black().WithAlpha(0.35f);
                    text->shadowOffset = {0, -4};
                }
                y -= size * 1.25f + 14;
            }
        stage.Draw();
        stage.Save(name);
    }
}

TEST(Picture, Looks) {
    for (const auto& [width, height, name] :
         {std::tuple(360, 640, "looks-small"), std::tuple(1080, 2400, "looks-tall")}) {
        Stage stage(width, height);
        stage.Box({0, 0, 1300, 1280}, Color::Hex(0x6FC3F7));
        Sprite* panel = Stage::Round(96, 32, Color::Hex(0xFFF6E4), Color::Hex(0xE0A050));
        Sprite* disc = Stage::Round(128, 64, Color::Hex(0xFFB020), Color::Hex(0xC06010));
        auto* board = stage.Add<Image>({0, 100, 660, 900});
        board->SetSprite(panel);
        board->SetType(Image::Type::Sliced);
        SceneObject* parent = board->Owner();
        auto* title = stage.Add<Text>({0, 380, 600, 90}, parent);
        title->SetText("Great! +250");
        title->fontSize = 64;
        title->SetOutline(Color::Hex(0x8A4B12), 5);
        title->shadow = Color::Hex(0x8A4B12, 0.6f);
        title->shadowOffset = {0, -5};
        auto* body = stage.Add<Text>({0, 270, 600, 130}, parent);
        body->SetText(
            "Tap a tube, then <color=#E03030>another one</color>, and the <b>same colours</b> <i>flow together</i>. "
            "<size=40>Big</size> words, small words.");
        body->fontSize = 26;
        body->SetColor(Color::Hex(0x5A3A22));
        for (int i = 0; i < 6; ++i) {
            auto* image = stage.Add<Image>({-250 + float(i) * 100, 140, 84, 84}, parent);
            image->SetSprite(disc);
            if (i > 0) image->SetType(Image::Type::Filled), image->fill = Image::Fill(i), image->SetAmount(0.7f);
        }
        // A mask: stripes seen through a disc, and the same inverted.
        for (const bool inverted : {false, true}) {
            auto* shape = stage.Add<Image>({inverted ? 160.f : -160, -30, 200, 200}, parent);
            shape->SetSprite(disc);
            auto* mask = shape->Owner()->Add<Mask>();
            mask->inverted = inverted;
            mask->showsItself = false;
            for (int i = 0; i < 5; ++i)
                stage.Box({0, -90 + float(i) * 45, 260, 24}, Color::Hex(0x20A060), shape->Owner())
                    ->Owner()
                    ->SetLocalEuler({0, 0, 20});
        }
        const char* looks[] = {"Canvas", "Grey", "Light", "Flash", "Gradient", "Flicker"};
        for (int i = 0; i < 6; ++i) {
            auto* image = stage.Add<Image>({-250 + float(i) * 100, -200, 84, 84}, parent);
            image->SetSprite(disc);
            image->SetMaterial(Kept(New<Material>(looks[i])));
            auto* label = stage.Add<Text>({-250 + float(i) * 100, -262, 98, 30}, parent);
            label->fontSize = 20;
            label->SetColor(Color::Hex(0x5A3A22));
            label->SetText(looks[i]);
        }
        auto* clip = stage.Box({0, -360, 400, 90}, Color::Hex(0xD8EEFF), parent);
        clip->Owner()->Add<RectClip>();
        auto* tilted = stage.Add<Text>({0, 0, 600, 120}, clip->Owner());
        tilted->SetText("Clipped and tilted");
        tilted->fontSize = 60;
        tilted->SetColor(Color::Hex(0x3070C0));
        tilted->Owner()->SetLocalEuler({0, 0, 8});
        auto* stars = stage.Add<Particles>({0, -480, 10, 10});
        stars->sprite = disc;
        stars->bitSize = {10, 40}, stars->speed = {100, 300}, stars->life = {1, 1};
        stars->colors = {Color::White(), Color::White().WithAlpha(0)};
        stars->Emit(60);
        Clock::I().Advance(0.4f);
        stars->OnUpdate();
        stage.Draw();
        stage.Save(name);
    }
}

TEST(Picture, World) {
    Stage stage(720, 720);
    auto* eye = SceneObject::Make("Eye")->Add<Camera>();
    eye->orthographic = false;
    eye->fieldOfView = 40;
    eye->background = Color::Hex(0xBFE6FF);
    eye->Owner()->SetPosition({0, 6, -10});
    eye->Owner()->LookAt({0, 0, 0});
    const auto put = [&](Mesh* mesh, Vec3 at, Vec3 scale, float turn, uint32_t colour) {
        SceneObject* object = SceneObject::Make("Thing");
        object->SetPosition(at);
        object->SetLocalScale(scale);
        object->SetLocalEuler({0, turn, 0});
        auto* shown = object->Add<MeshRenderer>();
        shown->mesh = Kept(mesh);
        shown->materials = {Kept(New<Material>("Lit"))};
        shown->OwnMaterial()->Set("_Color", Color::Hex(colour));
        return object;
    };
    put(Mesh::Cube(), {0, -0.6f, 0}, {7, 0.2f, 5}, 0, 0x8FD36B);
    SceneObject* car = put(Mesh::Cube(), {-1.5f, 0, 0}, {1, 1, 2}, 30, 0xE84545);
    put(Mesh::Cube(), {1.8f, 0, 0.5f}, {1, 1, 2}, -20, 0x3B7DDD);
    put(Mesh::Sphere(24), {0.3f, 0.1f, -1}, {1.2f, 1.2f, 1.2f}, 0, 0xFFC83D);
    SceneObject* sign = SceneObject::Make("Sign");
    sign->Add<Canvas>()->mode = Canvas::Mode::World;
    sign->SetSize({200, 60});
    sign->SetLocalScale(0.01f);
    sign->SetPosition(car->Position() + Vec3(0, 1.3f, 0));
    sign->SetRotation(eye->Owner()->Rotation());
    auto* plate = stage.Add<Image>({0, 0, 200, 60}, sign);
    plate->SetSprite(Stage::Round(60, 28, Color::White(), Color::Hex(0xE0A050)));
    plate->SetType(Image::Type::Sliced);
    auto* text = stage.Add<Text>({0, 0, 200, 60}, sign);
    text->SetText("Ready!");
    text->SetColor(Color::Hex(0xE84545));
    stage.Draw();
    stage.Save("world");
    EXPECT_GT(stage.At(0, 600).b, 0.9f);
}

TEST(Picture, OneThatComesLateIsNoWhiteSquareBefore) {
    Stage stage;
    stage.Box({0, 0, 720, 1280}, Color(0, 0, 1));
    stage.Add<Image>({0, 0, 200, 200})->SetSprite(LateSprites::Want("Season/leaf"));
    stage.Draw();
    EXPECT_LT(stage.At(0, 0).r, 0.1f);
    Sprite* leaf = Stage::Round(64, 2, Color(1, 0, 0), Color(1, 0, 0));
    leaf->SetName("leaf");
    Atlas* season = Kept(New<Atlas>());
    season->Add(leaf);
    LateSprites::SetOpener([&](const std::string&, const LateSprites::Answer& answer) { answer(season); });
    stage.Draw();
    EXPECT_GT(stage.At(0, 0).r, 0.9f);
    LateSprites::SetOpener({});
    LateSprites::Forget();
}

namespace {
struct Cover : Image {
    FIELDS_OF(Image)
    bool OutsideMasks() const override { return true; }
};
}  // namespace

TEST(Picture, ACoverHasItsHoleAlsoBelowTwoMasks) {
    Stage stage;
    stage.Box({0, 0, 720, 1280}, Color::White());
    SceneObject* parent = nullptr;
    for (const float size : {600.f, 200.f}) {
        parent = stage.Box({0, 0, size, size}, Color::White(), parent)->Owner();
        parent->Add<Mask>()->showsItself = false;
    }
    stage.Add<Cover>({0, 0, 2000, 2000}, parent)->SetColor(Color::Black());
    stage.Draw();
    EXPECT_GT(stage.At(0, 0).r, 0.9f);
    EXPECT_LT(stage.At(200, 0).r, 0.1f);
}
