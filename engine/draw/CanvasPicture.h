#pragma once
#include <array>
#include <memory>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/base/Ref.h"
#include "engine/draw/Shown.h"

namespace engine {

class Camera;
struct MaterialState;
struct TextureData;

/// What the graphics card reads for each corner of a triangle on a canvas.
struct CanvasPoint {
    enum Picture : uint8_t { Glyph = 254, None = 255 };  // lower ones: the place among the batch's pictures

    float x, y;  // in the root canvas's units
    uint8_t color[4];
    Vec2 uv, uv1, uv2;
    uint8_t picture, page, edge, blur;  // the last three for glyphs: layer, place of the edge, softness
};

/// Triangles drawn in one call: a part of the picture's corners.
struct CanvasBatch {
    static constexpr size_t pictureCount = 4, maskCount = 3;
    uint32_t first = 0, count = 0;
    int layer = 0, order = 0;
    std::shared_ptr<MaterialState> material;  // none: the plain look
    std::array<std::shared_ptr<TextureData>, pictureCount> pictures;
    int clip = -1;                                 // into `clips`
    std::array<int, maskCount> masks{-1, -1, -1};  // into `masks`
    bool outsideMasks = false;
    bool glyphs = false;  // some of it are letters
    bool moves = false;   // its material reads the time, and some of what it draws doesn't lie still
};

/// An image whose alpha decides what is seen of others. It is drawn into a picture of its own first, so edges are as
/// smooth as the image's.
struct CanvasMask {
    std::vector<CanvasPoint> points;
    std::shared_ptr<TextureData> picture;
    Rect area;  // around the points
    bool inverted = false;
};

/// A root canvas, ready to be drawn. `engine/canvas` keeps it up to date, the renderer only reads.
struct CanvasPicture {
    Ref<Camera> camera;    // none: the screen itself
    bool inWorld = false;  // seen by every camera that shows its layer, behind what stands before it
    int sceneLayer = 0;
    Matrix toWorld;
    std::vector<CanvasPoint> points;   // each image and text has its room there, in any order
    std::vector<uint32_t> corners;     // of what is seen, in drawing order: places in `points`
    std::vector<CanvasBatch> batches;  // by layer and order
    std::vector<Rect> clips;
    std::vector<CanvasMask> masks;
    uint32_t version = 0;  // of the points
    uint32_t cornersVersion = 0;
    /// After writing points, so that only they go to the card.
    void Written(uint32_t first, uint32_t count);

    CanvasPicture() { Shown::Change(); }
    ~CanvasPicture();
    void SumUp(Shown::Sum& sum) const;
    /// Whether letters and several pictures may share a batch. A graphics card wants few calls; where the processor
    /// draws, it is quicker with one texture at a time.
    static bool mixes;
    static int rebuilt;  // meshes of images and texts, by the last update
    /// All that are to be drawn; those later in the list lie above those of the same layer and order.
    static std::vector<CanvasPicture*>& All();

private:
    friend class CanvasPainter;
    struct Piece {
        uint32_t from, to;
    };
    std::vector<Piece> written;  // since the card was told last
    unsigned buffer = 0, cornerBuffer = 0, arrays = 0;
    int context = 0;
    uint32_t versionOnCard = 0, cornersOnCard = 0;
    size_t room = 0;  // of the buffer, in points
};

}  // namespace engine
