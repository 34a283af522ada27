/*
 * Enters alpha groups, masks and clips in the canvas node of their object while they are enabled,
 * and answers what the groups over an object come to together. Both answers walk from the object
 * itself up its parents through EachGroup; without any group they are 1 and true.
 */
#include "engine/canvas/Groups.h"

#include "engine/canvas/CanvasNode.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// No graphic is refreshed: the alpha of a scope is worked out before each drawing, apart from the
// meshes.
void AlphaGroup::SetAlpha(float to) { alpha = to; }

void AlphaGroup::OnEnabled() { CanvasNode::Put(this, &CanvasNode::group); }
void AlphaGroup::OnDisabled() { CanvasNode::Take(this, &CanvasNode::group); }
void Mask::OnEnabled() { CanvasNode::Put(this, &CanvasNode::mask); }
void Mask::OnDisabled() { CanvasNode::Take(this, &CanvasNode::mask); }
void RectClip::OnEnabled() { CanvasNode::Put(this, &CanvasNode::clip); }
void RectClip::OnDisabled() { CanvasNode::Take(this, &CanvasNode::clip); }

namespace {
/// Calls for each enabled group from the object upward, as far as they count.
template <class F>
void EachGroup(const SceneObject* object, F&& call) {
    for (; object; object = object->Parent()) {
        const AlphaGroup* group = object->canvasNode ? object->canvasNode->group : nullptr;
        if (!group) continue;
        call(*group);
        // This group has already counted: 0.5 under 0.8 gives 0.4, but stays 0.5 if it ignores its
        // parents.
        if (group->ignoreParents) return;
    }
}
}  // namespace

float AlphaGroup::AlphaOf(const SceneObject* object) {
    float alpha = 1;
    EachGroup(object, [&](const AlphaGroup& group) { alpha *= group.alpha; });
    return alpha;
}

bool AlphaGroup::TouchableAt(const SceneObject* object) {
    bool touchable = true;
    EachGroup(object, [&](const AlphaGroup& group) { touchable = touchable && group.touchable; });
    return touchable;
}

}  // namespace engine
