#pragma once
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"

namespace engine {

class ToggleGroup;

/// Setting a value from code raises the event, too, if the value changed.
class Toggle : public Touchable, public ClickHandler {
public:
    bool on = false;
    Ref<Graphic> mark;  // seen while it is on
    Ref<ToggleGroup> group;
    FIELDS_OF(Touchable, on, mark, group)
    void SetOn(bool on);
    void SetOnSilently(bool on);
    Event<bool> changed;

    void OnClick(PointerEvent& event) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFieldsSet() override;

private:
    void Set(bool on, bool tell);
    void ShowMark();
};

/// At most one of its toggles is on.
class ToggleGroup : public Component {
public:
    bool allowsNone = false;
    FIELDS(allowsNone)
    Toggle* On() const;
    const std::vector<Ref<Toggle>>& Toggles() const { return toggles; }

private:
    friend class Toggle;
    std::vector<Ref<Toggle>> toggles;
};

class Slider : public Touchable, public DragBeginHandler, public DragHandler {
public:
    float least = 0, most = 1, value = 0;
    bool whole = false, vertical = false;
    Ref<SceneObject> filled, handle;  // stretched by their anchors
    FIELDS_OF(Touchable, least, most, value, whole, vertical, filled, handle)
    void SetValue(float value);
    void SetValueSilently(float value);
    float Part() const;  // 0 to 1
    Event<float> changed;

    void OnPress(PointerEvent& event) override;
    void OnDragBegin(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnFieldsSet() override;

private:
    void Show();
    void Follow(const PointerEvent& event);
};

/// Moves `content` behind its own rectangle. Drags across its direction go to the scroll view above it.
class ScrollView : public Component,
                   public DragBeginHandler,
                   public DragHandler,
                   public DragEndHandler,
                   public ScrollHandler,
                   public PressHandler {
public:
    enum class Edge : int { Free, Elastic, Clamped };

    Ref<SceneObject> content, viewport;
    bool horizontal = false, vertical = true, inertia = true;
    Edge edge = Edge::Elastic;
    float elasticity = 0.1f, slowing = 0.135f, wheelStep = 40;
    Ref<Slider> horizontalBar, verticalBar;
    FIELDS(content, viewport, horizontal, vertical, inertia, edge, elasticity, slowing, wheelStep, horizontalBar,
           verticalBar)

    /// 0 to 1; vertically 1 is the top. Setting it raises `moved`.
    Vec2 Part() const;
    void SetPart(Vec2 part);
    void SetVerticalPart(float part) { SetPart({Part().x, part}); }
    void SetHorizontalPart(float part) { SetPart({part, Part().y}); }
    Vec2 Velocity() const { return velocity; }
    void SetVelocity(Vec2 velocity) { this->velocity = velocity; }
    void StopMovement() { velocity = {}; }
    bool Dragging() const { return dragging; }
    Event<Vec2> moved;

    void OnPress(PointerEvent& event) override;
    void OnDragBegin(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnDragEnd(PointerEvent& event) override;
    void OnScroll(PointerEvent& event) override;
    void OnLateUpdate() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    const SceneObject& View() const;
    Rect ContentArea() const;
    Vec2 Missing(Vec2 moved) const;
    void MoveBy(Vec2 way);
    void Tell();
    void ShowBars(Vec2 part) const;
    void FollowBars();

    Vec2 velocity, lastPosition, pressContent, pressPointer, told;
    bool dragging = false;
};

class InputField : public Touchable,
                   public ClickHandler,
                   public SelectHandler,
                   public DeselectHandler,
                   public SelectedHandler {
public:
    std::string value;
    Ref<Text> shownText, placeholder;
    int limit = 0;  // in UTF-16 units; 0 is none
    bool multiLine = false, password = false, digitsOnly = false;
    FIELDS_OF(Touchable, value, shownText, placeholder, limit, multiLine, password, digitsOnly)
    void SetValue(std::string_view text);
    Event<const std::string&> changed, ended;

    void OnClick(PointerEvent& event) override;
    void OnSelect(PointerEvent& event) override;
    void OnDeselect(PointerEvent& event) override;
    void OnSelected(PointerEvent& event) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFieldsSet() override;

private:
    void StopTyping();
    void Type(const std::u32string& letters);
    void Show();
    bool Allowed(char32_t letter) const;

    size_t caret = 0;  // in letters
    Ref<SceneObject> caretLine;
    bool selected = false;
    double selectedAt = 0;
};

/// A button that opens a list of its options; the list is copied from an inactive item below it.
class Dropdown : public Button {
public:
    std::vector<std::string> options;
    int chosen = 0;
    Ref<Text> caption;
    Ref<SceneObject> list, item;  // the item holds a Toggle and a Text
    FIELDS_OF(Touchable, options, chosen, caption, list, item)
    void SetOptions(std::vector<std::string> options);
    void SetChosen(int place);
    Event<int> changed;

    void Click() override;
    void Hide();
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFieldsSet() override;

private:
    void Show();
    void ShowCaption();
    std::vector<Ref<SceneObject>> shownItems;
    Ref<SceneObject> cover;  // behind the open list; a tap on it closes the list
};

}  // namespace engine
