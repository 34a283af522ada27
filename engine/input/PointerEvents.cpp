#include "engine/input/PointerEvents.h"

#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasHits.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/world/BoxWorld.h"

namespace engine {

namespace {

struct Pointer {
    PointerEvent event;
    Ref<SceneObject> entered;               // the hit that enter was sent for, and so to all above it
    Ref<SceneObject> clickTarget;           // who would take the click if the finger were lifted here
    std::vector<Ref<SceneObject>> beneath;  // all that lay under the finger when it pressed
    Ref<BoxCollider> pressedBox;
    bool lifted = false;  // known for the rest of the frame
};

struct PointerState {
    std::list<Pointer> pointers;  // handlers may make new ones
    Ref<SceneObject> selected;
    bool on = true;
    float dragThreshold = 10;
};

PointerState& AllPointers() {
    static auto& state = *new PointerState;
    return state;
}

Pointer* Find(int id) {
    for (Pointer& pointer : AllPointers().pointers)
        if (pointer.event.id == id) return &pointer;
    return nullptr;
}

SceneObject* LookUnder(PointerEvent& event) {
    const auto hits = CanvasHitsAt(event.position);
    event.hit = hits.empty() ? nullptr : hits.front().object;
    event.camera = hits.empty() ? nullptr : hits.front().camera;
    return event.hit.Get();
}

/// Buttons shrink or jump while they are pressed. A finger that rests still means them, unless something new lies
/// there.
bool SlippedAway(const Pointer& pointer, SceneObject* hit) {
    const SceneObject* target = pointer.clickTarget.Get();
    return target && target->Active() &&
           Distance(pointer.event.position, pointer.event.pressPosition) < AllPointers().dragThreshold &&
           (!hit || std::find(pointer.beneath.begin(), pointer.beneath.end(), hit) != pointer.beneath.end());
}

void EnterAndExit(Pointer& pointer, SceneObject* now) {
    SceneObject* before = pointer.entered.Get();
    if (before == now) return;
    pointer.entered = now;
    // Objects above both don't notice. The chain is fixed first, as handlers may re-parent.
    std::vector<Ref<SceneObject>> left, come;
    for (SceneObject* at = before; at && !(now && now->IsUnder(at)); at = at->Parent()) left.push_back(at);
    for (SceneObject* at = now; at && !(before && before->IsUnder(at)); at = at->Parent()) come.push_back(at);
    for (const auto& object : left) Pointers::SendTo(object.Get(), &ExitHandler::OnExit, pointer.event);
    for (const auto& object : come) Pointers::SendTo(object.Get(), &EnterHandler::OnEnter, pointer.event);
}

/// The nearest box that the uppermost camera shows there.
BoxCollider* BoxUnder(Vec2 screen) {
    const std::vector<Camera*>& cameras = Camera::InOrder();
    for (size_t i = cameras.size(); i-- > 0;) {
        const Camera& camera = *cameras[i];
        if (camera.target) continue;  // its picture lies somewhere else
        const Camera::Ray ray = camera.ScreenToRay(screen);
        if (const BoxHit hit = BoxWorld::Ray(ray.origin, ray.direction, camera.farPlane, camera.layers)) return hit.box;
        if (camera.clears && !camera.base) break;  // nothing below it is seen
    }
    return nullptr;
}

/// Calls those beside the box that handle it.
template <class H>
void TellBox(const Ref<BoxCollider>& box, void (H::*handler)()) {
    if (!box) return;
    for (Component* component : std::vector(box->Owner()->Components()))
        if (H* taker = component->Enabled() && !component->Gone() ? dynamic_cast<H*>(component) : nullptr)
            Guarded("pointer", [&] { (taker->*handler)(); });
}

/// Screens know one finger: what a second one presses meanwhile is nothing to them. Two buttons at once could pay for a
/// chance and give it up.
bool AnotherPresses(const Pointer& pointer) {
    const auto& all = AllPointers().pointers;
    return std::any_of(all.begin(), all.end(), [&](const Pointer& other) {
        return &other != &pointer && !other.lifted && other.event.pressed;
    });
}

void Press(Pointer& pointer) {
    PointerEvent& event = pointer.event;
    event.pressPosition = event.position;
    SceneObject* hit = LookUnder(event);
    if (hit && AnotherPresses(pointer)) return;
    const auto beneath = Pointers::HitsAt(event.position);
    pointer.beneath.assign(beneath.begin(), beneath.end());
    EnterAndExit(pointer, hit);
    SceneObject* selected = nullptr;
    for (SceneObject* at = hit; at && !selected; at = at->Parent())
        if (auto* touchable = at->Get<Touchable>()) {
            if (touchable->CanInteract()) selected = at;
            break;
        }
    Pointers::Select(selected);
    if (pointer.lifted) return;  // a handler has switched the pointers off
    pointer.clickTarget = Pointers::Taker<ClickHandler>(event.hit.Get());
    event.dragged = Pointers::Taker<DragHandler>(event.hit.Get());
    SceneObject* taker = Pointers::Taker<PressHandler>(event.hit.Get());
    event.pressed = taker ? taker : pointer.clickTarget.Get();
    Pointers::SendTo(taker, &PressHandler::OnPress, event);
    if (pointer.lifted) return;
    pointer.pressedBox = BoxUnder(event.position);
    TellBox(pointer.pressedBox, &ColliderPressHandler::OnColliderPress);
}

void LetGoOfPress(PointerEvent& event) {
    const Ref<SceneObject> pressed = std::exchange(event.pressed, nullptr);  // its handler may switch the pointers off
    Pointers::SendTo(pressed.Get(), &ReleaseHandler::OnRelease, event);
}

void Move(Pointer& pointer) {
    PointerEvent& event = pointer.event;
    EnterAndExit(pointer, LookUnder(event));
    if (!event.dragged) return;
    if (!event.dragging) {
        if (Distance(event.position, event.pressPosition) < AllPointers().dragThreshold) return;
        event.dragging = true;
        Pointers::SendTo(event.dragged.Get(), &DragBeginHandler::OnDragBegin, event);
    }
    if (event.pressed && event.pressed != event.dragged) {  // a list takes over what began on one of its buttons
        event.clickAllowed = false;
        LetGoOfPress(event);
    }
    Pointers::SendTo(event.dragged.Get(), &DragHandler::OnDrag, event);
}

void Lift(Pointer& pointer, bool canceled) {
    PointerEvent& event = pointer.event;
    pointer.lifted = true;
    SceneObject* hit = LookUnder(event);
    const Ref<SceneObject> clicked =
        SlippedAway(pointer, hit) ? pointer.clickTarget.Get() : Pointers::Taker<ClickHandler>(hit);
    LetGoOfPress(event);
    if (!canceled && event.clickAllowed && clicked && clicked == pointer.clickTarget)
        Pointers::SendTo(clicked.Get(), &ClickHandler::OnClick, event);
    if (event.dragging) {
        if (!canceled) Pointers::SendUp(event.hit.Get(), &DropHandler::OnDrop, event);
        event.dragging = false;
        Pointers::SendTo(event.dragged.Get(), &DragEndHandler::OnDragEnd, event);
    }
    event.dragged = nullptr;
    EnterAndExit(pointer, nullptr);
    const Ref<BoxCollider> box = std::exchange(pointer.pressedBox, nullptr);
    if (!canceled && box && BoxUnder(event.position) == box.Get()) TellBox(box, &ColliderTapHandler::OnColliderTap);
}

}  // namespace

void Pointers::Step() {
    PointerState& state = AllPointers();
    std::erase_if(state.pointers, [](const Pointer& pointer) { return pointer.lifted; });
    if (!state.on) return;
    for (size_t i = 0; i < Input::Touches().size() && state.on; ++i) {
        const Touch touch = Input::Touches()[i];
        Pointer* pointer = Find(touch.id);
        const bool begins = touch.phase == TouchPhase::Began;
        if (!pointer) {
            if (!begins) continue;  // pressed while the pointers were off
            pointer = &state.pointers.emplace_back();
        }
        pointer->event.id = touch.id;
        pointer->event.position = touch.position;
        pointer->event.movement = touch.movement;
        if (begins)
            Press(*pointer);
        else if (touch.phase == TouchPhase::Moved)
            Move(*pointer);
        else if (touch.phase != TouchPhase::Stationary)
            Lift(*pointer, touch.phase == TouchPhase::Canceled);
    }
    if (Input::Wheel() != 0) {
        PointerEvent event;
        event.position = Input::WheelPosition();
        event.scroll = Input::Wheel();
        SendUp(LookUnder(event), &ScrollHandler::OnScroll, event);
    }
    if (state.selected) {
        PointerEvent event;
        SendTo(state.selected.Get(), &SelectedHandler::OnSelected, event);
    }
}

std::vector<SceneObject*> Pointers::HitsAt(Vec2 screen) {
    std::vector<SceneObject*> objects;
    for (const CanvasHit& hit : CanvasHitsAt(screen)) objects.push_back(hit.object);
    return objects;
}

bool Pointers::OverCanvas(int id) {
    const Pointer* pointer = Find(id);
    return pointer && pointer->event.hit;
}

SceneObject* Pointers::Selected() { return AllPointers().selected.Get(); }

void Pointers::Select(SceneObject* object) {
    const Ref<SceneObject> before = AllPointers().selected;
    if (before == object) return;
    AllPointers().selected = object;
    PointerEvent event;
    SendTo(before.Get(), &DeselectHandler::OnDeselect, event);
    if (AllPointers().selected == object) SendTo(object, &SelectHandler::OnSelect, event);
}

void Pointers::SetOn(bool on) {
    if (AllPointers().on == on) return;
    AllPointers().on = on;
    if (on) return;
    for (Pointer& pointer : AllPointers().pointers)
        if (!pointer.lifted) Lift(pointer, true);
    Select(nullptr);
}

bool Pointers::On() { return AllPointers().on; }
void Pointers::SetDragThreshold(float pixels) { AllPointers().dragThreshold = std::max(0.f, pixels); }
void Pointers::Clear() { AllPointers() = {}; }

}  // namespace engine
