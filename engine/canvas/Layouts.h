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
    void OnEnabled() override;
    void OnDisabled() override;
};

/// What sets sizes and places by what it finds: done before drawing when that has changed, or at once by `Arrange`.
class Arranger : public Component {
public:
    virtual void Arrange() = 0;
    /// To be done again before the next drawing; needed after changing its fields.
    void Refresh() { seen = 0; }

    void OnEnabled() override;
    void OnDisabled() override;
    void OnFieldsSet() override { Refresh(); }

    /// All that have something to do, inner ones first, until nothing changes any more.
    static void ArrangeAll();
    /// What an object would like to measure: by its wish, layout, text or picture; its size where none has one. Texts
    /// break at `width` where it is given.
    static Vec2 PreferredSize(const SceneObject& object, float width = -1);

    /// Counts up with each arrangement, so that outer ones follow.
    uint32_t Revision() const { return revision; }

protected:
    /// Another number whenever there may be something to do.
    virtual uint64_t Signature() const = 0;

private:
    uint64_t seen = 0;
    uint32_t revision = 0;
};

/// Places the active children.
class Layout : public Arranger {
public:
    enum class Corner : int {
        UpperLeft,
        UpperCenter,
        UpperRight,
        MiddleLeft,
        MiddleCenter,
        MiddleRight,
        LowerLeft,
        LowerCenter,
        LowerRight
    };

    Vec4 padding;  // left, bottom, right, top
    Corner corner = Corner::UpperLeft;
    bool fitWidth = false, fitHeight = false;  // the object takes the size that its content needs
    FIELDS(padding, corner, fitWidth, fitHeight)

    /// Those inside the children first.
    void Arrange() override;
    virtual Vec2 Preferred() const = 0;

protected:
    uint64_t Signature() const override;
    std::vector<SceneObject*> Placed() const;
    /// From the upper left corner; leaves a child alone that stands there already.
    void Put(SceneObject& child, Vec2 from, Vec2 size) const;
    /// Where content of that size begins within the object, from the upper left corner.
    Vec2 Start(Vec2 content) const;
    virtual void PlaceChildren() = 0;
};

/// Children in a row or a column.
class RowLayout : public Layout {
public:
    bool vertical = false, reversed = false;
    float spacing = 0;
    bool sizeWidth = false, sizeHeight = false;      // sets the children's sizes to what they prefer
    bool spreadWidth = false, spreadHeight = false;  // and gives them what is left over
    FIELDS_OF(Layout, vertical, reversed, spacing, sizeWidth, sizeHeight, spreadWidth, spreadHeight)
    Vec2 Preferred() const override;

protected:
    void PlaceChildren() override;
};

/// Cells of one size.
class GridLayout : public Layout {
public:
    Vec2 cell{100, 100}, spacing;
    int columns = 0;  // as many as fit where 0
    int rows = 0;     // fixed number of rows instead, where columns is 0
    bool downFirst = false;
    FIELDS_OF(Layout, cell, spacing, columns, rows, downFirst)
    Vec2 Preferred() const override;

protected:
    void PlaceChildren() override;

private:
    std::pair<int, int> Counts(int cells) const;  // columns, rows
};

/// Takes the size that its own text or picture prefers.
class FitContent : public Arranger {
public:
    bool width = true, height = true;
    float most = 0;  // largest width; 0 is any
    FIELDS(width, height, most)
    void Arrange() override;

protected:
    uint64_t Signature() const override;
};

/// Keeps a side ratio: one side follows the other, or the whole fits in or around the parent.
class KeepAspect : public Arranger {
public:
    enum class By : int { Width, Height, FitInside, FillOutside };
    By by = By::FitInside;
    float ratio = 1;  // width / height
    FIELDS(by, ratio)
    void Arrange() override;

protected:
    uint64_t Signature() const override;
};

}  // namespace engine
