#pragma once
#include <filesystem>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Groups.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/device/Device.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Scenes.h"
#include "tests/engine/Kept.h"

/// A canvas of 720 x 1280 units on a screen of that size (or another), drawn off screen.
struct Stage {
    explicit Stage(int width = 720, int height = 1280) {
        if (!Renderer::Running()) EXPECT_TRUE(Renderer::Start(width, height));
        Renderer::Resize(width, height);
        root = SceneObject::Make("Root");
        canvas = root->Add<Canvas>();
        canvas->SetReference({720, 1280}, 1);
        root->Add<PointerReceiver>();
    }
    ~Stage() {
        Scenes::Clear();
        FreeDestroyedObjects();
    }

    template <class T>
    T* Add(Rect area, SceneObject* parent = nullptr, std::string_view name = "Object") {
        SceneObject* object = SceneObject::Make(name, parent ? parent : root);
        object->SetSize({area.width, area.height});
        object->SetAnchoredPosition({area.x, area.y});
        return object->Add<T>();
    }
    Image* Box(Rect area, Color color, SceneObject* parent = nullptr) {
        auto* image = Add<Image>(area, parent);
        image->SetColor(color);
        return image;
    }

    void Draw() {
        Canvas::UpdateAll();
        Renderer::DrawFrame();
        pixels = Renderer::ReadScreen();
    }
    /// In canvas units from the middle, as after the last `Draw`.
    Color At(float x, float y) const {
        const Vec2 size = Device::ScreenSize();
        const float scale = size.y / 1280;
        const int column = int(size.x / 2 + x * scale), row = int(size.y / 2 - y * scale);
        const uint8_t* p = pixels.data() + (size_t(row) * size_t(size.x) + size_t(column)) * 4;
        return {p[0] / 255.f, p[1] / 255.f, p[2] / 255.f, p[3] / 255.f};
    }
    void Save(const std::string& name) const {
        std::filesystem::create_directories("build/shots");
        Renderer::SavePicture("build/shots/" + name + ".png");
    }

    /// A smooth disc, or a rectangle with round corners and a darker rim.
    static Sprite* Round(int size, int radius, Color inside = Color::White(), Color rim = Color::White()) {
        std::vector<uint8_t> rgba;
        for (int y = 0; y < size; ++y)
            for (int x = 0; x < size; ++x) {
                const auto out = [&](int at) {
                    const float middle = float(size) / 2;
                    return std::max(0.f, std::abs(float(at) + 0.5f - middle) - (middle - float(radius)));
                };
                const float from = float(radius) - std::sqrt(out(x) * out(x) + out(y) * out(y));
                const Color color = Lerp(rim, inside, Clamp01(from - float(size) / 12));
                for (const float channel : {color.r, color.g, color.b, color.a * Clamp01(from + 0.5f)})
                    rgba.push_back(uint8_t(channel * 255));
            }
        Sprite* sprite = Kept(Sprite::FromTexture(Kept(Texture::FromPixels(size, size, rgba.data(), Filter::Mipmaps))));
        const auto border = float(radius);
        sprite->border = {border, border, border, border};
        return sprite;
    }

    SceneObject* root;
    Canvas* canvas;
    std::vector<uint8_t> pixels;
};
