#pragma once
#include "engine/input/PointerEvents.h"
#include "engine/scene/Component.h"

/// Beside a scroller that lies in another one: drags across its own direction go to the outer one, as a whole.
class UIDragEventPass : public Component, public DragBeginHandler {
public:
    enum class Direction : int { Horizontal, Vertical };
    Ref<SceneObject> parentScroll;
    Direction m_direction = Direction::Vertical;  // of the scroller beside it
    FIELDS(parentScroll, m_direction)

    void OnDragBegin(PointerEvent& event) override;
};
