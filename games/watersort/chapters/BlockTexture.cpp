#include "games/watersort/chapters/BlockTexture.h"

#include "engine/draw/Shaders.h"

namespace DrombPuzzle {

TextureType BlockTexture::Shape(int number) const {
    const auto place = static_cast<size_t>(number - 1);
    if (number < 1 || place >= sprites.size()) return {};
    return {sprites[place], place < outTypes.size() ? outTypes[place] : OutType::Other,
            place < outlines.size() ? outlines[place] : nullptr};
}

const std::vector<int>& BlockTypes(int n) {
    // clang-format off
    static const std::vector<int> none, types[] = {
        {15, 11,
          4, 16},
        {1, 5, 11,
         2, 6, 12,
         4, 7, 14},
        {15, 8,  5, 11,
          3, 9,  6, 12,
          2, 6,  9, 13,
          4, 7, 10, 16},
        {1, 5,  8, 5, 11,
         2, 6,  9, 6, 12,
         3, 9,  6, 9, 13,
         2, 6,  9, 6, 12,
         4, 7, 10, 7, 14},
        {15, 8,  5, 8,  5, 11,
          3, 9,  6, 9,  6, 12,
          2, 6,  9, 6,  9, 13,
          3, 9,  6, 9,  6, 12,
          2, 6,  9, 6,  9, 13,
          4, 7, 10, 7, 10, 16},
        {1, 5,  8, 5,  8, 5, 11,
         2, 6,  9, 6,  9, 6, 12,
         3, 9,  6, 9,  6, 9, 13,
         2, 6,  9, 6,  9, 6, 12,
         3, 9,  6, 9,  6, 9, 13,
         2, 6,  9, 6,  9, 6, 12,
         4, 7, 10, 7, 10, 7, 14},
    };
    // clang-format on
    return n >= 2 && n <= 7 ? types[n - 2] : none;
}

PieceRect LayoutPieceRect(Vec2 picture, int n, int i, int j, Vec2 shape, OutType tabs) {
    constexpr float cellPixels = 120, tabPixels = 35;
    const Vec2 cell = picture / static_cast<float>(std::max(n, 1));
    const auto grown = [&](float length, float pixels) {
        return pixels > cellPixels ? length * pixels / cellPixels : length;
    };
    PieceRect piece{{cell.x * static_cast<float>(i), cell.y * static_cast<float>(j)},
                    {grown(cell.x, shape.x), grown(cell.y, shape.y)}};
    if (tabs == OutType::Left || tabs == OutType::LeftAndDown) piece.position.x -= cell.x * tabPixels / cellPixels;
    if (tabs == OutType::Down || tabs == OutType::LeftAndDown) piece.position.y -= cell.y * tabPixels / cellPixels;
    return piece;
}

// --- the look ---

void PictureWindow::AddShader() {
    // uv2 is 0 where there is no window, and lies between 2 and 3 within the picture
    Shaders::Add({"Unlit/SPBlockShade", {{"_MainTex", std::monostate()}}, R"(
        return uv2.x < 1.0 ? color : texture(_MainTex, uv2 - 2.0) * color.a;)"});
}

void PictureWindow::SetWindow(Rect to) {
    window = to;
    Refresh();
}

void PictureWindow::Modify(CanvasMesh& mesh) {
    if (window.width <= 0) return;
    for (CanvasVertex& corner : mesh)
        corner.uv2 = Vec2(2 + window.x, 2 + window.y) + corner.uv1 * Vec2(window.width, window.height);
}

}  // namespace DrombPuzzle
