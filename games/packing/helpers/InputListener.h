#pragma once
#include "framework/tools/InputManager.h"

namespace Proj_Sarn {

/// One listener for each kind of touch, all let go together.
class InputListener {
public:
    using Handler = InputManager::OnTouchHandle;
    ~InputListener() { ClearListeners(); }

    // The first one of a kind stays until all are cleared.
    void AddClickListener(Handler handler) { Add(click, std::move(handler), &InputManager::AddClickListener); }
    void AddTouchBeginListener(Handler handler) {
        Add(begin, std::move(handler), &InputManager::AddTouchBeginListener);
    }
    void AddTouchMoveListener(Handler handler) { Add(move, std::move(handler), &InputManager::AddTouchMoveListener); }
    void AddTouchEndListener(Handler handler) { Add(end, std::move(handler), &InputManager::AddTouchEndListener); }
    void ClearListeners() {
        Remove(click, &InputManager::RemoveClickListener);
        Remove(begin, &InputManager::RemoveTouchBeginListener);
        Remove(move, &InputManager::RemoveTouchMoveListener);
        Remove(end, &InputManager::RemoveTouchEndListener);
    }

private:
    using Held = std::optional<Handler>;
    static void Add(Held& held, Handler handler, void (*add)(Handler)) {
        if (held) return;
        held = handler;
        add(std::move(handler));
    }
    static void Remove(Held& held, void (*remove)(const Handler&)) {
        if (held) remove(*held);
        held.reset();
    }
    Held click, begin, move, end;
};

}  // namespace Proj_Sarn
