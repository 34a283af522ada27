#pragma once
#include <string>

#include "engine/draw/Camera.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace engine {

struct CanvasTree;

/// The root of a tree of images and texts, or, below another canvas, a part of it with a drawing order of its own.
///
/// A root canvas fills the screen: its object gets the size of the reference resolution (blended by `match`: 0 keeps
/// the width, 1 the height) and a scale by which the screen is 10 world units high. Everything on canvases sorts
/// together: by sorting layer, order, then place in the tree.
class Canvas : public Component {
public:
    enum class Mode : int { Screen, World };

    Mode mode = Mode::Screen;
    Vec2 reference{720, 1280};
    float match = 1;
    Ref<Camera> camera;
    bool overrideSorting = false;  // for a nested canvas; a root always has its own
    std::string sortingLayer;
    int order = 0;
    FIELDS(mode, reference, match, camera, overrideSorting, sortingLayer, order)

    /// For changes at run time.
    void SetSorting(std::string_view layer, int order);
    void SetOrder(int order);
    void SetReference(Vec2 reference, float match);
    /// Whether no other canvas lies above it.
    bool IsRoot() const;
    Canvas* Root();
    /// Pixels of the screen for one canvas unit.
    float PixelScale() const;
    /// Takes size and place from screen and camera, for code that wants to measure before the next drawing.
    void Fit();

    Canvas();
    ~Canvas() override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    /// The nearest one, itself first.
    static Canvas* Of(const SceneObject* object);
    /// Lays out and rebuilds what has changed, now; the frame loop does it before drawing.
    static void UpdateAll();

private:
    friend struct CanvasTree;
    std::unique_ptr<CanvasTree> tree;  // of a root
};

/// Makes the images and texts of its canvas take taps. A canvas without one takes none.
class PointerReceiver : public Component {
public:
    bool ignoreReversed = true;
    FIELDS(ignoreReversed)
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace engine
