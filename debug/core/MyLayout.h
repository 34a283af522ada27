#pragma once
#include "engine/canvas/Layouts.h"

namespace CommonGameModule::Debugger {

struct InLine {
    SceneObject* object;
    float width;  // at least
};
/// Places objects side by side from the upper left corner on, as many in a line as fit; what is left over of a line
/// goes to all that stand in it. Answers where the next line would begin.
float PlaceInLines(std::span<const InLine> objects, float room, float top, float height, float gap);

/// What a column's other children leave of that height to those that fill it.
float HeightLeft(const RowLayout& column, float height, std::initializer_list<const SceneObject*> fillers);

struct Padding {
    int top = 0, bottom = 0, left = 0, right = 0;
};

/// Places the active children in a row or column, each a template's size further on, whatever its own size.
struct MyLayout {
    bool isVertical = true;
    Padding padding;
    float spacing = 0;
    Vec2 prefabSize;
    bool setRootSize = true;
    Ref<SceneObject> root;

    void Refresh() const;
};

}  // namespace CommonGameModule::Debugger
