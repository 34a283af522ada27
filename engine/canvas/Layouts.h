#pragma once
#include "engine/canvas/Text.h"
#include "engine/scene/Component.h"

namespace engine {

/// Gives an object wishes for the layout above it; -1 leaves the wish to its image or text.
class LayoutWish : public Component {
public:
    bool ignored = false;
    Vec2 least{-1, -1}, preferred{-1, -1}, share{-1, -1};  // share of what is left over
    FIELDS(ignored, least, preferred, share)
};

/// Places the active children. Done before drawing when something changed, or at once by `Arrange`.
class Layout : public Component {
public:
    enum class Corner : int { UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight };

    Vec4 padding;  // left, bottom, right, top
    Corner corner = Corner::UpperLeft;
    bool fitWidth = false, fitHeight = false;  // the object takes the size that its content needs
    FIELDS(padding, corner, fitWidth, fitHeight)

    virtual void Arrange() = 0;
    virtual Vec2 Preferred() const = 0;
    void Refresh();  // to be arranged before the next drawing

    void OnEnabled() override;
    void OnResized() override;
    void OnFieldsSet() override;

    /// What an object would like to measure: by its wish, layout, text or picture.
    static Vec2 PreferredSize(const SceneObject& object);
};

/// Children in a row or a column.
class RowLayout : public Layout {
public:
    bool vertical = false, reversed = false;
    float spacing = 0;
    bool sizeWidth = false, sizeHeight = false;      // sets the children's sizes to what they prefer
    bool spreadWidth = false, spreadHeight = false;  // and gives them what is left over
    FIELDS_OF(Layout, vertical, reversed, spacing, sizeWidth, sizeHeight, spreadWidth, spreadHeight)
    void Arrange() override;
    Vec2 Preferred() const override;
};

/// Cells of one size.
class GridLayout : public Layout {
public:
    Vec2 cell{100, 100}, spacing;
    int columns = 0;  // as many as fit where 0
    int rows = 0;     // fixed number of rows instead, where columns is 0
    bool downFirst = false;
    FIELDS_OF(Layout, cell, spacing, columns, rows, downFirst)
    void Arrange() override;
    Vec2 Preferred() const override;
};

/// Takes the size that its own text or picture prefers.
class FitContent : public Component {
public:
    bool width = true, height = true;
    float most = 0;  // largest width; 0 is any
    FIELDS(width, height, most)
    void OnEnabled() override;
};

/// Keeps a side ratio: one side follows the other, or the whole fits in or around the parent.
class KeepAspect : public Component {
public:
    enum class By : int { Width, Height, FitInside, FillOutside };
    By by = By::FitInside;
    float ratio = 1;  // width / height
    FIELDS(by, ratio)
    void Arrange();
    void OnEnabled() override;
    void OnResized() override;
    void OnFieldsSet() override;
};

}  // namespace engine
