#include "engine/draw/Texture.h"

#include <png.h>

#include "engine/assets/Bundle.h"
#include "engine/canvas/LateSprites.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Renderer.h"

namespace engine {

Texture::Texture() : data(std::make_shared<TextureData>()) {}
Texture::~Texture() = default;

Texture* Texture::FromData(std::shared_ptr<TextureData> data) {
    auto* texture = New<Texture>();
    texture->data = std::move(data);
    return texture;
}

Texture* Texture::FromPixels(int width, int height, const uint8_t* rgba, Filter filter, Wrap wrap) {
    if (width <= 0 || height <= 0 || width > 16384 || height > 16384) {
        Log::Error("texture: " + std::to_string(width) + " x " + std::to_string(height) + " pixels are no picture");
        return nullptr;
    }
    auto* texture = New<Texture>();
    texture->data->width = width;
    texture->data->height = height;
    texture->data->pixels.assign(rgba, rgba + static_cast<size_t>(width) * static_cast<size_t>(height) * 4);
    texture->data->filter = filter;
    texture->data->wrap = wrap;
    return texture;
}

Texture* Texture::FromPng(std::string_view bytes) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    std::vector<uint8_t> pixels;
    bool read = !bytes.empty() && png_image_begin_read_from_memory(&image, bytes.data(), bytes.size());
    if (read) {
        image.format = PNG_FORMAT_RGBA;
        // A header may promise more than a few bytes can hold; a picture is at most some thousand pixels wide.
        read = image.width <= 16384 && image.height <= 16384 && uint64_t{image.width} * image.height <= 64'000'000;
        if (read) {
            pixels.resize(PNG_IMAGE_SIZE(image));
            read = png_image_finish_read(&image, nullptr, pixels.data(), 0, nullptr);
        } else {
            png_image_free(&image);
        }
    }
    if (!read) {
        Log::Error(std::string("texture: not a PNG picture: ") +
                   (image.message[0] ? image.message : "too large or empty"));
        return nullptr;
    }
    return FromPixels(static_cast<int>(image.width), static_cast<int>(image.height), pixels.data(), Filter::Mipmaps);
}

int Texture::Width() const { return data->width; }
int Texture::Height() const { return data->height; }

const std::vector<uint8_t>& Texture::Pixels() const {
    if (data->pixels.empty() && data->readAgain) data->pixels = data->Straight(0, 0, data->width, data->height);
    return data->pixels;
}

Color Texture::PixelAt(int x, int y) const {
    if (x < 0 || y < 0 || x >= data->width || y >= data->height || Pixels().empty()) return Color::Clear();
    const uint8_t* p =
        data->pixels.data() + (static_cast<size_t>(y) * static_cast<size_t>(data->width) + static_cast<size_t>(x)) * 4;
    return {p[0] / 255.f, p[1] / 255.f, p[2] / 255.f, p[3] / 255.f};
}

RenderTexture::RenderTexture(int width, int height) {
    data->width = std::clamp(width, 1, 8192);
    data->height = std::clamp(height, 1, 8192);
    data->target = true;
}

void RenderTexture::ReadBack() {
    if (!Gpu::Context()) return;
    Renderer::DrawDue();
    data->Ready();
    data->pixels = Gpu::ReadPixels(data->framebuffer, data->width, data->height);
}

Texture* Sprite::CutOut() const {
    if (!texture) return nullptr;
    const Rect inside = area.Clipped({0, 0, static_cast<float>(texture->width), static_cast<float>(texture->height)});
    const int width = static_cast<int>(inside.width), height = static_cast<int>(inside.height);
    const std::vector<uint8_t> pixels = texture->Straight(
        static_cast<int>(inside.x), texture->height - static_cast<int>(inside.y) - height, width, height);
    if (pixels.empty()) return nullptr;
    Texture* cut = Texture::FromPixels(width, height, pixels.data(), texture->filter);
    if (cut) cut->SetName(Name());
    return cut;
}

Sprite* Sprite::FromTexture(Texture* texture, Vec2 pivot) {
    if (!texture) return nullptr;
    auto* sprite = New<Sprite>();
    sprite->SetName(texture->Name());
    sprite->texture = texture->Data();
    sprite->size = {static_cast<float>(texture->Width()), static_cast<float>(texture->Height())};
    sprite->area = {0, 0, sprite->size.x, sprite->size.y};
    sprite->pivot = pivot;
    return sprite;
}

namespace {
std::vector<Atlas*>& Atlases() {
    static auto& all = *new std::vector<Atlas*>;
    return all;
}

template <class T>
T* FromBundles(std::string_view name) {
    for (Bundle* bundle : Bundle::AllOpen())
        if (bundle->Has(name))
            if (T* found = bundle->Load<T>(name)) return found;
    return nullptr;
}
}  // namespace

Atlas::Atlas() { Atlases().push_back(this); }
Atlas::~Atlas() { std::erase(Atlases(), this); }

bool ReadField(std::string_view text, Ref<Sprite>& into) {
    constexpr std::string_view late = "late:";
    if (text.starts_with(late)) return into = LateSprites::Want(text.substr(late.size())), true;
    const size_t slash = text.rfind('/');
    const std::string_view atlasName = slash == std::string_view::npos ? std::string_view() : text.substr(0, slash),
                           name = text.substr(slash + 1);
    for (const Atlas* atlas : Atlases()) {
        if (atlas->Gone() || (!atlasName.empty() && !EqualNoCase(atlas->Name(), atlasName))) continue;
        if (Sprite* sprite = atlas->Find(name)) return into = sprite, true;
    }
    const Atlas* atlas = atlasName.empty() ? nullptr : FromBundles<Atlas>(atlasName);
    Sprite* sprite = atlas ? atlas->Find(name) : nullptr;
    if (sprite) into = sprite;
    return sprite != nullptr;
}

bool ReadField(std::string_view text, Ref<Texture>& into) {
    auto* texture = FromBundles<Texture>(text);
    if (texture) into = texture;
    return texture != nullptr;
}

Sprite* Atlas::Find(std::string_view name) const {
    const Ref<Sprite>* found = sprites.Find(name);
    return found ? found->Get() : nullptr;
}

std::vector<Sprite*> Atlas::All() const {
    std::vector<Sprite*> all;
    for (const auto& [name, sprite] : sprites)
        if (sprite) all.push_back(sprite.Get());
    return all;
}

void Atlas::Add(Sprite* sprite) { sprites.Put(sprite->Name(), sprite); }

}  // namespace engine
