#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Maths.h"

namespace engine {

/// The picture on the graphics card. Shared by the asset and by everything that shows it, so closing a bundle never
/// blanks the screen.
struct TextureData;

enum class Wrap : int { Clamp, Repeat };
enum class Filter : int { Nearest, Linear, Mipmaps };

class Texture : public Asset {
public:
    Texture();
    ~Texture() override;
    /// RGBA, row by row from the top, not premultiplied.
    static Texture* FromPixels(int width, int height, const uint8_t* rgba, Filter filter = Filter::Linear,
                               Wrap wrap = Wrap::Clamp);
    static Texture* FromData(std::shared_ptr<TextureData> data);
    /// PNG bytes; null, with a log line, when they are no picture.
    static Texture* FromPng(std::string_view bytes);
    int Width() const;
    int Height() const;
    /// Empty for render targets until read. Asking a picture from a bundle reads it there again, and keeps it.
    const std::vector<uint8_t>& Pixels() const;
    Color PixelAt(int x, int y) const;  // y from the top
    const std::shared_ptr<TextureData>& Data() const { return data; }

protected:
    std::shared_ptr<TextureData> data;
};

/// A texture that cameras draw into.
class RenderTexture : public Texture {
public:
    RenderTexture(int width, int height);
    void ReadBack();  // fills Pixels()
};

/// Part of a texture, to be shown by an image.
class Sprite : public Asset {
public:
    static Sprite* FromTexture(Texture* texture, Vec2 pivot = {0.5f, 0.5f});
    /// A texture of its own with this sprite's pixels.
    Texture* CutOut() const;
    Rect Area() const { return area; }      // pixels in the texture, from its lower left corner
    Vec2 Size() const { return size; }      // in canvas units, including trimmed edges
    Vec4 Border() const { return border; }  // left, bottom, right, top, for slicing

    std::shared_ptr<TextureData> texture;
    Rect area;
    Vec2 size, pivot{0.5f, 0.5f};
    Vec2 trim;  // where the area begins within the full size
    Vec4 border;
};

/// Sprites by name.
class Atlas : public Asset {
public:
    Atlas();
    ~Atlas() override;
    /// Null for a name that it lacks.
    Sprite* Find(std::string_view name) const;
    std::vector<Sprite*> All() const;
    void Add(Sprite* sprite);

private:
    OrderedMap<std::string, Ref<Sprite>> sprites;
};

/// "atlas/name" in templates; the name alone looks through all loaded atlases. An atlas or texture that isn't loaded
/// yet is looked for in the open bundles.
bool ReadField(std::string_view text, Ref<Sprite>& into);
bool ReadField(std::string_view text, Ref<Texture>& into);

}  // namespace engine
