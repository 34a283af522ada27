#include "engine/canvas/CanvasNode.h"

#include "engine/scene/SceneObject.h"

namespace engine {

uint32_t CanvasNode::changes = 0;

CanvasNode& CanvasNode::Of(SceneObject& object) {
    ++changes;
    if (!object.canvasNode) object.canvasNode = new CanvasNode;
    return *object.canvasNode;
}

void CanvasNode::FreeWhenEmpty(SceneObject& object) {
    if (!graphics.empty() || canvas || receiver || group || mask || clip || arranger || wish || modifiers > 0) return;
    object.canvasNode = nullptr;
    delete this;
}

}  // namespace engine
