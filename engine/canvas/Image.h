#pragma once
#include "engine/canvas/Graphic.h"

namespace engine {

class Image : public Graphic {
public:
    enum class Type : int { Simple, Sliced, Tiled, Filled };
    enum class Fill : int {
        Left,
        Right,
        Bottom,
        Top,
        Clockwise,
        CounterClockwise
    };  // where it begins, or which way round

    Ref<Sprite> sprite;
    Type type = Type::Simple;
    Fill fill = Fill::Left;
    float amount = 1;  // shown part, for Type::Filled
    bool keepAspect = false;
    float alphaThreshold = 0;  // taps hit only where the picture's alpha is above it
    FIELDS_OF(Graphic, sprite, type, fill, amount, keepAspect, alphaThreshold)

    /// None shows a plain rectangle in the image's colour. A sprite whose bundle is closed stays seen until another is
    /// set.
    void SetSprite(Sprite* sprite);
    void SetAmount(float amount);
    void SetType(Type type);
    /// Takes the size of the picture.
    void SetNativeSize();

    bool HitAt(Vec2 local) const override;
    void Build(CanvasMesh& mesh) override;
    std::shared_ptr<TextureData> Picture() const override;
    Vec2 Preferred() const override;

private:
    /// The sprite as it was when it was seen last.
    struct Shown {
        std::shared_ptr<TextureData> texture;
        Rect area;
        Vec2 size, trim;
        Vec4 border;
    };
    const Shown& Show() const;
    Rect Target(const Shown& sprite) const;
    mutable Shown shown;
};

/// Shows a texture, or a window of it.
class RawImage : public Graphic {
public:
    Ref<Texture> texture;
    Vec4 window{0, 0, 1, 1};  // x, y, width, height in parts of the texture
    FIELDS_OF(Graphic, texture, window)

    void SetTexture(Texture* texture);
    void SetWindow(Vec4 window);

    void Build(CanvasMesh& mesh) override;
    std::shared_ptr<TextureData> Picture() const override;

private:
    mutable std::shared_ptr<TextureData> shown;  // stays seen when the texture is destroyed
};

}  // namespace engine
