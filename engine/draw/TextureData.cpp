#include "engine/draw/TextureData.h"

#include <GLES3/gl3.h>

#include "engine/assets/BundleFormat.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Quality.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Shown.h"

namespace engine {

namespace {

std::deque<std::weak_ptr<TextureData>>& Coming() {
    static auto& pictures = *new std::deque<std::weak_ptr<TextureData>>;
    return pictures;
}

/// Those from bundles that the card holds, whole or in part.
std::vector<TextureData*>& Held() {
    static auto& pictures = *new std::vector<TextureData*>;
    return pictures;
}

}  // namespace

// --- on the card ---

TextureData::~TextureData() { LeaveCard(); }

void TextureData::LeaveCard() {
    std::erase(Held(), this);
    if (!id || context != Gpu::Context()) return;
    glDeleteTextures(1, &id);
    for (const unsigned* buffer : {&framebuffer, &smoothFramebuffer})
        if (*buffer) glDeleteFramebuffers(1, buffer);
    for (const unsigned* buffer : {&depth, &smoothColor, &smoothDepth})
        if (*buffer) glDeleteRenderbuffers(1, buffer);
}

void TextureData::Forget() {
    id = framebuffer = depth = smoothFramebuffer = smoothColor = smoothDepth = 0;
    level = row = 0;
    stale = true;
    context = Gpu::Context();
}

unsigned TextureData::Framebuffer(bool smooth) {
    Ready();
    if (!smooth) return framebuffer;
    const int samples = Quality::OfScreen().samples;
    if (smoothFramebuffer && smoothSamples == samples) return smoothFramebuffer;
    glDeleteFramebuffers(1, &smoothFramebuffer);
    glDeleteRenderbuffers(1, &smoothColor);
    glDeleteRenderbuffers(1, &smoothDepth);
    smoothSamples = samples;
    GLint most = 4;
    if (samples > most) glGetIntegerv(GL_MAX_SAMPLES, &most);
    glGenFramebuffers(1, &smoothFramebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, smoothFramebuffer);
    struct Part {
        unsigned* buffer;
        GLenum format, place;
    };
    for (const Part& part : {Part{&smoothColor, GL_RGBA8, GL_COLOR_ATTACHMENT0},
                             Part{&smoothDepth, GL_DEPTH_COMPONENT24, GL_DEPTH_ATTACHMENT}}) {
        glGenRenderbuffers(1, part.buffer);
        glBindRenderbuffer(GL_RENDERBUFFER, *part.buffer);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, std::min(samples, most), part.format, width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, part.place, GL_RENDERBUFFER, *part.buffer);
    }
    return smoothFramebuffer;
}

void TextureData::GiveDepth() {
    if (depth) return;
    glGenRenderbuffers(1, &depth);
    glBindRenderbuffer(GL_RENDERBUFFER, depth);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, width, height);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depth);
}

void TextureData::Resolve() const {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, smoothFramebuffer);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, framebuffer);
    // What nobody reads again needn't leave a phone's card: depth now, the points of each pixel once they are mixed.
    constexpr GLenum depths = GL_DEPTH_ATTACHMENT, points = GL_COLOR_ATTACHMENT0;
    glInvalidateFramebuffer(GL_READ_FRAMEBUFFER, 1, &depths);
    glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glInvalidateFramebuffer(GL_READ_FRAMEBUFFER, 1, &points);
}

void TextureData::MakeRoom() {
    constexpr size_t plenty = 64 << 20;
    constexpr int64_t aWhile = 600;  // frames: what was just looked at is often wanted again
    const auto bytes = [](const TextureData* picture) { return StoredPictureSize(picture->width, picture->height); };
    size_t held = 0;
    for (const TextureData* picture : Held()) held += bytes(picture);
    while (held > plenty) {
        TextureData* oldest = *std::ranges::min_element(Held(), {}, &TextureData::seen);
        if (oldest->seen + aWhile > Renderer::FramesShown()) return;
        held -= bytes(oldest);
        oldest->LeaveCard();
        oldest->Forget();  // its bundle is read again when it is drawn
    }
}

unsigned TextureData::Ready() {
    seen = Renderer::FramesShown();
    if (id && context == Gpu::Context() && !stale) return id;
    if (context != Gpu::Context()) Forget();
    if (readAgain)
        while (!Bring(SIZE_MAX)) {}
    else
        Make();
    return id;
}

/// Smaller copies: three steps down; further ones would mix neighbours in an atlas.
void TextureData::SetFilters(int levels) const {
    // Beyond the edge of a picture that isn't repeated lies its mirror image: right at the edge that is the same, and a
    // backdrop goes on to the sides of a wide window.
    const GLint edge = wrap == Wrap::Repeat ? GL_REPEAT : GL_MIRRORED_REPEAT;
    const GLint large = filter == Filter::Nearest ? GL_NEAREST : GL_LINEAR;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, edge);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, edge);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, large);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, levels > 1 ? GL_LINEAR_MIPMAP_LINEAR : large);
    if (levels > 1) glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, levels - 1);
}

void TextureData::Make() {
    const bool fresh = !id;
    if (fresh) glGenTextures(1, &id);
    glBindTexture(GL_TEXTURE_2D, id);
    if (target && fresh) {
        glTexImage2D(GL_TEXTURE_2D, 0, oneChannel ? GL_R8 : GL_RGBA8, width, height, 0, oneChannel ? GL_RED : GL_RGBA,
                     GL_UNSIGNED_BYTE, nullptr);
        glGenFramebuffers(1, &framebuffer);
        GLint before = 0;
        glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before);
        glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, id, 0);
        glClearColor(0, 0, 0, 0);
        glClear(GL_COLOR_BUFFER_BIT);
        glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(before));
    } else if (!target) {
        glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, width, height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                     CardRows(width, height, pixels.data()).data());
    }
    const bool mipmaps = filter == Filter::Mipmaps && !target;
    SetFilters(mipmaps ? storedLevels : 1);
    if (mipmaps) glGenerateMipmap(GL_TEXTURE_2D);
    stale = false;
}

// --- from a bundle ---

SharedBytes TextureData::Stored() const {
    if (!stored.view.empty() || !readAgain) return stored;
    SharedBytes bytes;
    Guarded("reading a picture again", [&] { bytes = readAgain(); });
    return bytes.view.size() == StoredPictureSize(width, height) ? bytes : SharedBytes();
}

bool TextureData::Bring(size_t most) {
    if (level == 0 && row == 0) stored = Stored();
    if (!id) {
        MakeRoom();
        std::erase(Held(), this);  // a card that is gone had it
        Held().push_back(this);
        seen = Renderer::FramesShown();
        glGenTextures(1, &id);
        glBindTexture(GL_TEXTURE_2D, id);
        glTexStorage2D(GL_TEXTURE_2D, LevelsOf(width, height), GL_RGBA8, width, height);
        SetFilters(LevelsOf(width, height));
    }
    glBindTexture(GL_TEXTURE_2D, id);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
    const char* from = stored.view.data();
    for (int i = 0; i < level; ++i) from += LevelSize(width, height, i);
    while (from && level < LevelsOf(width, height)) {
        const int wide = std::max(1, width >> level), high = std::max(1, height >> level);
        const size_t stride = size_t(wide) * 4;
        const int rows = int(std::min<size_t>(size_t(high - row), std::max<size_t>(1, most / stride)));
        glTexSubImage2D(GL_TEXTURE_2D, level, 0, row, wide, rows, GL_RGBA, GL_UNSIGNED_BYTE,
                        from + size_t(row) * stride);
        row += rows;
        if (row < high) return false;
        from += LevelSize(width, height, level);
        ++level, row = 0;
        most -= std::min(most, size_t(rows) * stride);
        if (most == 0 && level < LevelsOf(width, height)) return false;
    }
    stored = {};
    level = row = 0;
    stale = false;
    return true;
}

void TextureData::Announce(const std::shared_ptr<TextureData>& picture) { Coming().push_back(picture); }

void TextureData::BringSome(double seconds) {
    using Time = std::chrono::steady_clock;
    const auto end = Time::now() + std::chrono::duration<double>(seconds);
    auto& coming = Coming();
    while (!coming.empty() && Time::now() < end) {
        const auto picture = coming.front().lock();
        if (picture && picture->context != Gpu::Context()) picture->Forget();
        if (!picture || !picture->stale || picture->Bring(256 << 10)) coming.pop_front();
    }
}

// --- for whoever asks for pixels ---

float TextureData::AlphaAt(int x, int y) const {
    if (x < 0 || y < 0 || x >= width || y >= height) return 0;
    if (!pixels.empty()) return float(pixels[(size_t(y) * size_t(width) + size_t(x)) * 4 + 3]) / 255.f;
    if (alphas.empty()) return 1;
    const int wide = std::max(1, width >> 2), high = std::max(1, height >> 2);
    return float(alphas[size_t(std::min((height - 1 - y) >> 2, high - 1) * wide + std::min(x >> 2, wide - 1))]) / 255.f;
}

std::vector<uint8_t> TextureData::Straight(int x, int y, int partWidth, int partHeight) const {
    if (partWidth <= 0 || partHeight <= 0) return {};
    const size_t stride = size_t(width) * 4, partStride = size_t(partWidth) * 4;
    std::vector<uint8_t> part(partStride * size_t(partHeight));
    if (!pixels.empty()) {
        for (int line = 0; line < partHeight; ++line)
            std::copy_n(pixels.data() + size_t(y + line) * stride + size_t(x) * 4, partStride,
                        part.data() + size_t(line) * partStride);
        return part;
    }
    const SharedBytes bytes = Stored();
    if (bytes.view.empty()) return {};
    for (int line = 0; line < partHeight; ++line) {
        const auto* from = reinterpret_cast<const uint8_t*>(bytes.view.data()) +
                           size_t(height - 1 - y - line) * stride + size_t(x) * 4;
        uint8_t* to = part.data() + size_t(line) * partStride;
        for (size_t i = 0; i < partStride; i += 4) {
            const unsigned alpha = to[i + 3] = from[i + 3];
            for (size_t c = i; c < i + 3; ++c)
                to[c] = alpha == 0 ? 0 : uint8_t(std::min(255u, (from[c] * 255u + alpha / 2) / alpha));
        }
    }
    return part;
}

}  // namespace engine
