#include "shell/widgets/TMProWarpText.h"

void TMProWarpText::Modify(CanvasMesh& mesh) {
    const Text* text = Owner()->Get<Text>();
    if (!text) return;
    float left = std::numeric_limits<float>::max(), right = std::numeric_limits<float>::lowest();
    for (const Text::Character& letter : text->Characters()) {
        if (letter.vertex < 0) continue;
        left = std::min(left, letter.box.x);
        right = std::max(right, letter.box.Right());
    }
    const float width = right - left;
    const int layer = text->LayerVertices();
    if (width <= 0 || layer <= 0) return;

    for (const Text::Character& letter : text->Characters()) {
        if (letter.vertex < 0) continue;
        const Vec3 anchor(letter.box.Center().x, letter.baseline);
        const float part = (anchor.x - left) / width, step = 0.0001f;
        const float lift = vertexCurve.At(part) * yCurveScaling, next = vertexCurve.At(part + step) * yCurveScaling;
        const Quat turn = Quat::AngleAxis(ToDegrees(std::atan2(next - lift, width * step)), Vec3::Forward());
        // Its shadow and outline, too, which are layers before the letters.
        for (int first = letter.vertex; first >= 0; first -= layer)
            for (auto i = static_cast<size_t>(first); i < std::min(mesh.size(), static_cast<size_t>(first) + 6); ++i)
                mesh[i].position = anchor + Vec3(0, lift) + turn * (mesh[i].position - anchor);
    }
}
