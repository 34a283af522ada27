#pragma once
#include "engine/canvas/Layouts.h"

namespace CommonGameModule::Debugger {

/// Cells as wide as so many columns of them allow.
void FillWidth(GridLayout& grid, int columns, float width);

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
