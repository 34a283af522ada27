#pragma once
#include "engine/base/Delegate.h"
#include "engine/canvas/Image.h"
#include "engine/input/PointerEvents.h"

namespace engine {

/// What can be pressed, or is greyed out: buttons, toggles, sliders, inputs.
class Touchable : public Component,
                  public PressHandler,
                  public ReleaseHandler,
                  public EnterHandler,
                  public ExitHandler {
public:
    bool interactable = true;
    Ref<Graphic> shown;  // tinted with the state; the object's own graphic where empty
    Color normal, pressed{0.8f, 0.8f, 0.8f, 1}, disabled{0.78f, 0.78f, 0.78f, 0.6f};
    Ref<Sprite> disabledSprite;
    FIELDS(interactable, shown, normal, pressed, disabled, disabledSprite)

    void SetInteractable(bool on);
    /// Its own flag, and that of the alpha groups above it.
    bool CanInteract() const;

    void OnPress(PointerEvent& event) override;
    void OnRelease(PointerEvent& event) override;
    void OnEnter(PointerEvent& event) override;
    void OnExit(PointerEvent& event) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFieldsSet() override;

protected:
    virtual void ShowState();
    bool down = false, inside = false;

private:
    Ref<Sprite> enabledSprite;  // while the other one is shown
};

class Button : public Touchable, public ClickHandler {
public:
    /// Adds to the listeners, in order.
    void AddClick(Delegate<> listener) { clicked.Add(std::move(listener)); }
    void RemoveClick(const Delegate<>& listener) { clicked.Remove(listener); }
    void ClearClicks() { clicked.Clear(); }
    /// As if it were tapped; does nothing while it isn't interactable.
    virtual void Click();

    void OnClick(PointerEvent& event) override;
    Event<> clicked;
};

}  // namespace engine
