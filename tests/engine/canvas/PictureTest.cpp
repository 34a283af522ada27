#include <filesystem>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/device/Device.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Scenes.h"

TEST(Picture, Languages) {
    ASSERT_TRUE(Renderer::Start(720, 1280));
    SceneObject* root = SceneObject::Make("Root");
    root->Add<Canvas>()->SetReference({720, 1280}, 1);
    auto* back = SceneObject::Make("Back", root);
    back->Stretch();
    back->Add<Image>()->SetColor(Color::Hex(0xFFF3DC));
    const char* lines[] = {"Pour the water! Level 128", "把水倒进试管里，恭喜通关！", "水を注いでください。おめでとう！", "물을 부어 주세요. 축하합니다!",
                           "Налейте воду! Поздравляем", "Đổ nước vào ống. Chúc mừng!", "เทน้ำลงในหลอด ยินดีด้วย", "صب الماء في الأنبوب! 12 نجمة"};
    float y = 560;
    for (const char* line : lines)
        for (const float size : {44.f, 20.f}) {
            auto* object = SceneObject::Make("Line", root);
            object->SetSize({680, size * 1.5f});
            object->SetAnchoredPosition({0, y});
            auto* text = object->Add<Text>();
            text->fontSize = size;
            text->SetText(line);
            text->SetColor(Color::Hex(0x5A3A22));
            y -= size * 1.6f + 10;
        }
    Canvas::UpdateAll();
    Renderer::DrawFrame();
    std::filesystem::create_directories("build/shots");
    EXPECT_TRUE(Renderer::SavePicture("build/shots/languages.png"));
}
