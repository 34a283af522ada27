#include "engine/draw/CanvasPainter.h"

#include <GLES3/gl3.h>

#include "engine/draw/Gpu.h"
#include "engine/draw/Shaders.h"

namespace engine {

namespace {

void DescribePoints() {
    struct Part {
        int size;
        GLenum type;
        bool normalized, whole;
        size_t offset;
    };
    static constexpr Part parts[] = {{2, GL_FLOAT, false, false, offsetof(CanvasPoint, x)},
                                     {4, GL_UNSIGNED_BYTE, true, false, offsetof(CanvasPoint, color)},
                                     {2, GL_FLOAT, false, false, offsetof(CanvasPoint, uv)},
                                     {2, GL_FLOAT, false, false, offsetof(CanvasPoint, uv1)},
                                     {2, GL_FLOAT, false, false, offsetof(CanvasPoint, uv2)},
                                     {4, GL_UNSIGNED_BYTE, false, true, offsetof(CanvasPoint, picture)}};
    for (GLuint i = 0; i < std::size(parts); ++i) {
        const Part& part = parts[i];
        const void* at = reinterpret_cast<const void*>(part.offset);
        glEnableVertexAttribArray(i);
        if (part.whole)
            glVertexAttribIPointer(i, part.size, part.type, sizeof(CanvasPoint), at);
        else
            glVertexAttribPointer(i, part.size, part.type, part.normalized, sizeof(CanvasPoint), at);
    }
}

/// Where a mask's picture stands among the others, and which pixels of the screen it covers.
struct PlacedMask {
    Rect box;
    Vec2 at;
    float scale = 1;
};

/// All masks of a drawing, side by side in one picture: each as large as it is on the screen.
class MaskSheet {
public:
    void Draw(const std::vector<CanvasPicture*>& canvases, const Matrix& view, Vec2 pixels, unsigned framebuffer) {
        size_t count = 0;
        for (const CanvasPicture* canvas : canvases) count += canvas->masks.size();
        if (count == 0) return;
        placed.clear();
        for (float scale = 1; !Place(canvases, view, pixels, scale) && scale > 0.1f;) scale *= 0.7f;

        if (!sheet) {
            sheet = std::make_shared<TextureData>();
            sheet->width = sheet->height = size;
            sheet->target = sheet->oneChannel = true;
        }
        sheet->Ready();
        glBindFramebuffer(GL_FRAMEBUFFER, sheet->framebuffer);
        glViewport(0, 0, size, size);
        glClearColor(0, 0, 0, 0);
        glEnable(GL_SCISSOR_TEST);
        glScissor(0, 0, size, std::min(size, int(used) + 1));
        glClear(GL_COLOR_BUFFER_BIT);
        if (!buffer || context != Gpu::Context()) {
            context = Gpu::Context();
            glGenBuffers(1, &buffer);
            glGenVertexArrays(1, &arrays);
            glBindVertexArray(arrays);
            glBindBuffer(GL_ARRAY_BUFFER, buffer);
            DescribePoints();
        }
        glBindVertexArray(arrays);
        glBindBuffer(GL_ARRAY_BUFFER, buffer);
        const unsigned program = Gpu::Use(*Shaders::Find("Mask"), nullptr, Gpu::ManyPictures | Gpu::Glyphs);
        glUniform1f(Gpu::Uniform(program, "flatDepth"), 0);
        size_t next = 0;
        for (const CanvasPicture* canvas : canvases)
            for (const CanvasMask& mask : canvas->masks) {
                const PlacedMask& at = placed[next++];
                if (mask.points.empty() || at.box.width <= 0) continue;
                // The screen's clip space, moved and scaled so that the box lands in its place on the sheet.
                Matrix shift;
                const float toSheet = at.scale / size;
                shift.m[0][0] = pixels.x * toSheet;
                shift.m[1][1] = pixels.y * toSheet;
                shift.m[3][0] = 2 * (at.at.x / size + (pixels.x / 2 - at.box.x) * toSheet) - 1;
                shift.m[3][1] = 2 * (at.at.y / size + (pixels.y / 2 - at.box.y) * toSheet) - 1;
                Gpu::SetMatrix(program, "toScreen", shift * view * canvas->toWorld);
                Gpu::SetMatrix(program, "toWorld", canvas->toWorld);
                glScissor(int(at.at.x), int(at.at.y), int(std::ceil(at.box.width * at.scale)),
                          int(std::ceil(at.box.height * at.scale)));
                glActiveTexture(GL_TEXTURE0);
                glBindTexture(GL_TEXTURE_2D, mask.picture ? mask.picture->Ready() : Gpu::White());
                glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(mask.points.size() * sizeof(CanvasPoint)), mask.points.data(),
                             GL_STREAM_DRAW);
                glDrawArrays(GL_TRIANGLES, 0, GLsizei(mask.points.size()));
            }
        glDisable(GL_SCISSOR_TEST);
        glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
        glViewport(0, 0, int(pixels.x), int(pixels.y));
    }

    void Use(unsigned program, const CanvasPicture& canvas, const CanvasBatch& batch, size_t firstOfCanvas) const {
        int count = 0;
        std::array<Vec4, CanvasBatch::maskCount> boxes, places;
        for (const int mask : batch.masks) {
            if (mask < 0) continue;
            const PlacedMask& at = placed[firstOfCanvas + size_t(mask)];
            boxes[size_t(count)] = {at.box.x, at.box.y, at.box.Right(), at.box.Top()};
            places[size_t(count++)] = {at.at.x / size, at.at.y / size, at.scale / size,
                                       canvas.masks[size_t(mask)].inverted ? 1.f : 0.f};
        }
        glUniform1i(Gpu::Uniform(program, "maskCount"), count);
        if (count == 0) return;
        glUniform1i(Gpu::Uniform(program, "outsideMasks"), batch.outsideMasks);
        glUniform4fv(Gpu::Uniform(program, "maskBox"), count, &boxes[0].x);
        glUniform4fv(Gpu::Uniform(program, "maskAt"), count, &places[0].x);
        glActiveTexture(GL_TEXTURE5);
        glBindTexture(GL_TEXTURE_2D, sheet->id);
    }

private:
    /// In rows, highest first would pack tighter, but masks of one kind follow each other anyway.
    bool Place(const std::vector<CanvasPicture*>& canvases, const Matrix& view, Vec2 pixels, float scale) {
        placed.clear();
        Vec2 next{1, 1};
        float rowHeight = 0;
        bool fits = true;
        for (const CanvasPicture* canvas : canvases) {
            const Matrix toScreen = view * canvas->toWorld;
            for (const CanvasMask& mask : canvas->masks) {
                PlacedMask& at = placed.emplace_back();
                at.scale = scale;
                at.box = ScreenBox(toScreen, mask.area, pixels);
                if (at.box.width <= 0 || at.box.height <= 0) continue;
                const Vec2 need{std::ceil(at.box.width * scale) + 2, std::ceil(at.box.height * scale) + 2};
                if (next.x + need.x > size) next = {1, next.y + rowHeight}, rowHeight = 0;
                at.at = next;
                fits = fits && next.x + need.x <= size && next.y + need.y <= size;
                next.x += need.x;
                rowHeight = std::max(rowHeight, need.y);
            }
        }
        used = next.y + rowHeight;
        return fits;
    }

    static Rect ScreenBox(const Matrix& toScreen, const Rect& area, Vec2 pixels) {
        Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
        for (const Vec2 corner : {Vec2(area.x, area.y), Vec2(area.Right(), area.y), Vec2(area.x, area.Top()),
                                  Vec2(area.Right(), area.Top())}) {
            const Vec2 at = (Vec2(toScreen.Project(corner)) + Vec2(1, 1)) * 0.5f * pixels;
            low = {std::min(low.x, at.x), std::min(low.y, at.y)};
            high = {std::max(high.x, at.x), std::max(high.y, at.y)};
        }
        low = {std::clamp(std::floor(low.x), 0.f, pixels.x), std::clamp(std::floor(low.y), 0.f, pixels.y)};
        high = {std::clamp(std::ceil(high.x), 0.f, pixels.x), std::clamp(std::ceil(high.y), 0.f, pixels.y)};
        return {low.x, low.y, high.x - low.x, high.y - low.y};
    }

    static constexpr int size = 2048;
    std::shared_ptr<TextureData> sheet;
    std::vector<PlacedMask> placed;
    float used = 0;  // height
    unsigned buffer = 0, arrays = 0;
    int context = 0;
};

MaskSheet& Masks() {
    static auto& masks = *new MaskSheet;
    return masks;
}

}  // namespace

int CanvasPainter::batches = 0;
int CanvasPainter::vertices = 0;

bool CanvasPicture::mixes = true;
int CanvasPicture::rebuilt = 0;

std::vector<CanvasPicture*>& CanvasPicture::All() {
    static auto& all = *new std::vector<CanvasPicture*>;
    return all;
}

void CanvasPicture::SumUp(Shown::Sum& sum) const {
    sum.Add(camera.Get(), inWorld, sceneLayer, toWorld, version, cornersVersion);
    for (const Rect& clip : clips) sum.Add(clip);
    for (const CanvasMask& mask : masks) sum.Add(mask.inverted);
    for (const CanvasBatch& batch : batches) {
        sum.Add(batch.first, batch.count, batch.layer, batch.order, batch.material.get(), batch.clip, batch.masks,
                batch.outsideMasks);
        for (const auto& picture : batch.pictures) sum.Add(picture.get());
        if (batch.moves) sum.Add(Clock::I().time);
    }
}

CanvasPicture::~CanvasPicture() {
    std::erase(All(), this);
    if (!buffer || context != Gpu::Context()) return;
    glDeleteBuffers(1, &buffer);
    glDeleteBuffers(1, &cornerBuffer);
    glDeleteVertexArrays(1, &arrays);
}

void CanvasPicture::Written(uint32_t first, uint32_t count) {
    ++version;
    const Piece piece{first, first + count};
    if (!written.empty() && written.back().to == piece.from) {
        written.back().to = piece.to;
    } else if (constexpr size_t most = 64; written.size() < most) {
        written.push_back(piece);
    } else {  // so many calls cost more than what lies between them
        for (const Piece& other : written)
            written[0] = {std::min(written[0].from, other.from), std::max(written[0].to, other.to)};
        written.resize(1);
        written[0] = {std::min(written[0].from, piece.from), std::max(written[0].to, piece.to)};
    }
}

void CanvasPainter::BringPoints(CanvasPicture& canvas) {
    glBindBuffer(GL_ARRAY_BUFFER, canvas.buffer);
    const size_t count = canvas.points.size();
    size_t fresh = 0;
    for (const CanvasPicture::Piece& piece : canvas.written) fresh += piece.to - piece.from;
    const auto bring = [&](size_t from, size_t to) {
        glBufferSubData(GL_ARRAY_BUFFER, GLintptr(from * sizeof(CanvasPoint)),
                        GLsizeiptr((to - from) * sizeof(CanvasPoint)), canvas.points.data() + from);
    };
    if (count > canvas.room || fresh * 2 > count) {
        // A fresh store, so that the card may still read the old one.
        canvas.room = std::max(canvas.room, count);
        glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(canvas.room * sizeof(CanvasPoint)), nullptr, GL_DYNAMIC_DRAW);
        bring(0, count);
    } else {
        for (const CanvasPicture::Piece& piece : canvas.written) bring(piece.from, std::min<size_t>(piece.to, count));
    }
    canvas.written.clear();
    canvas.versionOnCard = canvas.version;
}

bool CanvasPainter::Bind(CanvasPicture& canvas) {
    if (canvas.corners.empty()) return false;
    const bool isNew = !canvas.buffer || canvas.context != Gpu::Context();
    if (isNew) {
        canvas.context = Gpu::Context();
        canvas.room = 0;
        glGenBuffers(1, &canvas.buffer);
        glGenBuffers(1, &canvas.cornerBuffer);
        glGenVertexArrays(1, &canvas.arrays);
    }
    glBindVertexArray(canvas.arrays);
    if (isNew) {
        glBindBuffer(GL_ARRAY_BUFFER, canvas.buffer);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, canvas.cornerBuffer);
        DescribePoints();
    }
    if (isNew || canvas.versionOnCard != canvas.version) BringPoints(canvas);
    if (isNew || canvas.cornersOnCard != canvas.cornersVersion) {
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(canvas.corners.size() * sizeof(uint32_t)),
                     canvas.corners.data(), GL_DYNAMIC_DRAW);
        canvas.cornersOnCard = canvas.cornersVersion;
    }
    return true;
}

void CanvasPainter::Draw(const std::vector<CanvasPicture*>& canvases, const Matrix& view, Vec2 pixels,
                         unsigned framebuffer) {
    struct Step {
        const CanvasBatch* batch;
        size_t canvas;
    };
    static std::vector<Step> steps;  // kept for its memory
    static std::vector<size_t> firstMasks;
    steps.clear();
    firstMasks.clear();
    size_t maskCount = 0;
    for (size_t i = 0; i < canvases.size(); ++i) {
        firstMasks.push_back(maskCount);
        maskCount += canvases[i]->masks.size();
        for (const CanvasBatch& batch : canvases[i]->batches)
            if (batch.count > 0) steps.push_back({&batch, i});
    }
    if (steps.empty()) return;
    if (canvases.size() > 1)
        std::sort(steps.begin(), steps.end(), [](const Step& a, const Step& b) {
            return std::tie(a.batch->layer, a.batch->order, a.canvas, a.batch) <
                   std::tie(b.batch->layer, b.batch->order, b.canvas, b.batch);
        });

    glDisable(GL_CULL_FACE);
    glDepthMask(GL_FALSE);
    glDisable(GL_DEPTH_TEST);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    GlyphPages::I().Bind(4);
    Masks().Draw(canvases, view, pixels, framebuffer);

    const CanvasPicture* bound = nullptr;
    for (const Step& step : steps) {
        CanvasPicture& canvas = *canvases[step.canvas];
        const CanvasBatch& batch = *step.batch;
        if (bound != &canvas) {
            if (!Bind(canvas)) continue;
            bound = &canvas;
            (canvas.inWorld ? glEnable : glDisable)(GL_DEPTH_TEST);
        }
        const int parts = (batch.pictures[1] ? Gpu::ManyPictures : 0) | (batch.glyphs ? Gpu::Glyphs : 0) |
                          (batch.masks[0] >= 0 ? Gpu::Masks : 0) | (batch.clip >= 0 ? Gpu::Clip : 0);
        const unsigned program = Gpu::Use(batch.material.get(), parts);
        if (!program) continue;
        Gpu::SetMatrix(program, "toScreen", view * canvas.toWorld);
        Gpu::SetMatrix(program, "toWorld", canvas.toWorld);
        glUniform1f(Gpu::Uniform(program, "flatDepth"), canvas.inWorld ? 1 : 0);
        if (batch.clip >= 0) {
            const Rect& clip = canvas.clips[size_t(batch.clip)];
            glUniform4f(Gpu::Uniform(program, "clip"), clip.x, clip.y, clip.Right(), clip.Top());
        }
        Masks().Use(program, canvas, batch, firstMasks[step.canvas]);
        for (size_t i = 0; i < batch.pictures.size(); ++i) {
            glActiveTexture(GL_TEXTURE0 + GLenum(i));
            glBindTexture(GL_TEXTURE_2D, batch.pictures[i] ? batch.pictures[i]->Ready() : Gpu::White());
        }
        glDrawElements(GL_TRIANGLES, GLsizei(batch.count), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(size_t(batch.first) * sizeof(uint32_t)));
        ++batches;
        vertices += int(batch.count);
    }
    glBindVertexArray(0);
    glDisable(GL_DEPTH_TEST);
}

}  // namespace engine
