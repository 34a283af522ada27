#include "engine/draw/Texture.h"

#include <GLES3/gl3.h>
#include <png.h>

#include "engine/assets/Bundle.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Renderer.h"

namespace engine {

namespace {

/// Bottom row first, as the card counts, and multiplied by alpha, so that filtering never draws dark edges.
std::vector<uint8_t> ForCard(const TextureData& data) {
    std::vector<uint8_t> rows(data.pixels.size());
    const size_t stride = static_cast<size_t>(data.width) * 4;
    for (int y = 0; y < data.height; ++y) {
        const uint8_t* from = data.pixels.data() + static_cast<size_t>(data.height - 1 - y) * stride;
        uint8_t* to = rows.data() + static_cast<size_t>(y) * stride;
        for (size_t i = 0; i < stride; i += 4) {
            const unsigned alpha = from[i + 3];
            for (size_t c = 0; c < 3; ++c) to[i + c] = static_cast<uint8_t>((from[i + c] * alpha + 127) / 255);
            to[i + 3] = from[i + 3];
        }
    }
    return rows;
}

}  // namespace

TextureData::~TextureData() {
    if (!id || context != Gpu::Context()) return;
    glDeleteTextures(1, &id);
    for (const unsigned* buffer : {&framebuffer, &smoothFramebuffer})
        if (*buffer) glDeleteFramebuffers(1, buffer);
    for (const unsigned* buffer : {&depth, &smoothColor, &smoothDepth})
        if (*buffer) glDeleteRenderbuffers(1, buffer);
}

void TextureData::Forget() {
    id = framebuffer = depth = smoothFramebuffer = smoothColor = smoothDepth = 0;
    context = Gpu::Context();
}

unsigned TextureData::Framebuffer(bool smooth) {
    Ready();
    if (!smooth) return framebuffer;
    if (smoothFramebuffer) return smoothFramebuffer;
    glGenFramebuffers(1, &smoothFramebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, smoothFramebuffer);
    struct Part { unsigned* buffer; GLenum format, place; };
    for (const Part& part : {Part{&smoothColor, GL_RGBA8, GL_COLOR_ATTACHMENT0},
                             Part{&smoothDepth, GL_DEPTH_COMPONENT16, GL_DEPTH_ATTACHMENT}}) {
        glGenRenderbuffers(1, part.buffer);
        glBindRenderbuffer(GL_RENDERBUFFER, *part.buffer);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, 4, part.format, width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, part.place, GL_RENDERBUFFER, *part.buffer);
    }
    return smoothFramebuffer;
}

void TextureData::Resolve() const {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, smoothFramebuffer);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, framebuffer);
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

unsigned TextureData::Ready() {
    if (id && context == Gpu::Context() && !stale) return id;
    if (context != Gpu::Context()) Forget();
    const bool fresh = !id;
    if (fresh) glGenTextures(1, &id);
    glBindTexture(GL_TEXTURE_2D, id);
    if (target && fresh) {
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
        glGenRenderbuffers(1, &depth);
        glBindRenderbuffer(GL_RENDERBUFFER, depth);
        glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT16, width, height);
        glGenFramebuffers(1, &framebuffer);
        GLint before = 0;
        glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before);
        glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, id, 0);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depth);
        glClearColor(0, 0, 0, 0);
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
        glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(before));
    } else if (!target) {
        glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE, ForCard(*this).data());
    }
    const bool mipmaps = filter == Filter::Mipmaps && !target;
    if (mipmaps) {
        // Three steps down; further ones would mix neighbours in an atlas.
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, 3);
        glGenerateMipmap(GL_TEXTURE_2D);
    }
    const GLint edge = wrap == Wrap::Repeat ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    const GLint large = filter == Filter::Nearest ? GL_NEAREST : GL_LINEAR;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, edge);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, edge);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, large);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, mipmaps ? GL_LINEAR_MIPMAP_LINEAR : large);
    stale = false;
    return id;
}

Texture::Texture() : data(std::make_shared<TextureData>()) {}
Texture::~Texture() = default;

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
const std::vector<uint8_t>& Texture::Pixels() const { return data->pixels; }

Color Texture::PixelAt(int x, int y) const {
    if (x < 0 || y < 0 || x >= data->width || y >= data->height || data->pixels.empty()) return Color::Clear();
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
    if (!texture || texture->pixels.empty()) return nullptr;
    const Rect inside = area.Clipped({0, 0, static_cast<float>(texture->width), static_cast<float>(texture->height)});
    const auto width = static_cast<size_t>(inside.width), height = static_cast<size_t>(inside.height);
    const size_t top = static_cast<size_t>(texture->height) - static_cast<size_t>(inside.y) - height;
    std::vector<uint8_t> pixels(width * height * 4);
    for (size_t y = 0; y < height; ++y)
        std::copy_n(texture->pixels.data() +
                        ((top + y) * static_cast<size_t>(texture->width) + static_cast<size_t>(inside.x)) * 4,
                    width * 4, pixels.data() + y * width * 4);
    Texture* cut =
        Texture::FromPixels(static_cast<int>(width), static_cast<int>(height), pixels.data(), texture->filter);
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
