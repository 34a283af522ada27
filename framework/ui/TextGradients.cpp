#include "framework/ui/TextGradients.h"

#include "engine/canvas/Text.h"

namespace GameFramework {

namespace {

/// A point on the way from the lower to the upper corner of a letter.
CanvasVertex Between(const CanvasVertex& lower, const CanvasVertex& upper, float part, Color color) {
    CanvasVertex vertex = lower;
    vertex.position = {upper.position.x, Lerp(lower.position.y, upper.position.y, part), 0};
    vertex.uv = Lerp(lower.uv, upper.uv, part);
    vertex.color = color;
    return vertex;
}

/// Where the letters begin in the mesh: their outline and shadow, which keep their colours, lie before them.
size_t FirstLetter(const SceneObject* object, const CanvasMesh& mesh) {
    const auto* text = object->Get<Text>();
    const auto letters = text ? static_cast<size_t>(text->LayerVertices()) : 0;
    return letters > 0 && letters <= mesh.size() ? mesh.size() - letters : 0;
}

}  // namespace

void TextVerticalGradientThreeColor::Modify(CanvasMesh& mesh) {
    const std::pair<float, Color> cuts[] = {
        {0.85f, colorTop}, {0.5f, colorCenterTop}, {0.3f, colorCenter}, {0.1f, colorBottomTop}};
    const size_t first = FirstLetter(Owner(), mesh);
    CanvasMesh banded(mesh.begin(), mesh.begin() + static_cast<ptrdiff_t>(first));
    banded.reserve(first + (mesh.size() - first) * 5);
    for (size_t at = first; at + 6 <= mesh.size(); at += 6) {
        const CanvasVertex &lowerLeft = mesh[at], &upperLeft = mesh[at + 1], &upperRight = mesh[at + 2],
                           &lowerRight = mesh[at + 4];
        CanvasVertex left = upperLeft, right = upperRight;
        const auto band = [&](const CanvasVertex& nextLeft, const CanvasVertex& nextRight) {
            banded.insert(banded.end(), {nextLeft, left, right, right, nextRight, nextLeft});
            left = nextLeft, right = nextRight;
        };
        for (const auto& [part, color] : cuts)
            band(Between(lowerLeft, upperLeft, part, color), Between(lowerRight, upperRight, part, color));
        band(lowerLeft, lowerRight);
    }
    mesh = std::move(banded);
}

void TextVerticalGradientTwoColor::Modify(CanvasMesh& mesh) {
    if (mesh.empty()) return;
    const std::span letters = std::span(mesh).subspan(FirstLetter(Owner(), mesh));
    const auto lower = [](const CanvasVertex& a, const CanvasVertex& b) { return a.position.y < b.position.y; };
    const auto [bottom, top] = std::minmax_element(letters.begin(), letters.end(), lower);
    const float from = bottom->position.y, height = top->position.y - from;
    const Color middle = Lerp(bottomColor, topColor, 0.5f);
    for (CanvasVertex& vertex : letters) {
        const float part = height > 0 ? (vertex.position.y - from) / height : 0;
        if (center <= 0)
            vertex.color = bottomColor;
        else if (center >= 1)
            vertex.color = topColor;
        else if (part < center)
            vertex.color = Lerp(bottomColor, middle, part / center);
        else
            vertex.color = Lerp(middle, topColor, (part - center) / (1 - center));
    }
}

}  // namespace GameFramework
