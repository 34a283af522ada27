#pragma once
#include <vector>

#include "engine/canvas/Canvas.h"

namespace engine {

class AlphaGroup;
class Arranger;
class Graphic;
class LayoutWish;
class Mask;
class RectClip;

/// The enabled components of one scene object that matter to canvases, for a quick walk through the tree.
struct CanvasNode {
    std::vector<Graphic*> graphics;  // mostly one
    Canvas* canvas = nullptr;
    PointerReceiver* receiver = nullptr;
    AlphaGroup* group = nullptr;
    Mask* mask = nullptr;
    RectClip* clip = nullptr;
    Arranger* arranger = nullptr;
    LayoutWish* wish = nullptr;
    int modifiers = 0;

    /// Counts up when any node changes.
    static uint32_t changes;

    template <class T>
    static void Put(T* component, T* CanvasNode::*place) {
        Of(*component->Owner()).*place = component;
    }
    template <class T>
    static void Take(T* component, T* CanvasNode::*place) {
        CanvasNode& node = Of(*component->Owner());
        if (node.*place == component) node.*place = nullptr;
        node.FreeWhenEmpty(*component->Owner());
    }
    /// Makes one where there is none.
    static CanvasNode& Of(SceneObject& object);
    void FreeWhenEmpty(SceneObject& object);
};

}  // namespace engine
