#include "engine/canvas/Controls.h"
#include "engine/device/Device.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"

namespace engine {

namespace {
std::string ToUtf8(const std::u32string& letters) {
    std::string text;
    for (const char32_t letter : letters) AppendUtf8(text, letter);
    return text;
}
}  // namespace

void InputField::SetValue(std::string_view to) {
    std::string kept;
    int units = 0;
    for (const char32_t letter : ToCodePoints(to)) {
        if (!Allowed(letter)) continue;
        units += letter < 0x10000 ? 1 : 2;
        if (limit > 0 && units > limit) break;
        AppendUtf8(kept, letter);
    }
    const bool differs = kept != value;
    value = std::move(kept);
    caret = std::min(caret, ToCodePoints(value).size());
    Show();
    if (differs) changed(value);
}

bool InputField::Allowed(char32_t letter) const {
    if (letter == '\n') return multiLine;
    if (letter < ' ' || letter == 0x7F) return false;
    return !digitsOnly || (letter >= '0' && letter <= '9');
}

void InputField::Type(const std::u32string& letters) {
    std::u32string now = ToCodePoints(value);
    caret = std::min(caret, now.size());
    const size_t behind = now.size() - caret;
    now.insert(caret, letters);
    const size_t before = ToCodePoints(value).size();
    SetValue(ToUtf8(now));
    const size_t after = ToCodePoints(value).size();
    caret = after > before ? after - std::min(after, behind) : std::min(caret, after);
    Show();
}

void InputField::Show() {
    if (placeholder) placeholder->SetEnabled(value.empty());
    if (!shownText) return;
    shownText->tags = false;
    std::string seen = value;
    if (password) {
        seen.clear();
        for (size_t i = ToCodePoints(value).size(); i > 0; --i) seen += "•";
    }
    shownText->SetText(seen);

    if (!selected) {
        if (caretLine) caretLine->SetActive(false);
        return;
    }
    if (!caretLine) {
        caretLine = SceneObject::Make("Caret", shownText->Owner());
        auto* line = caretLine->Add<Image>();
        line->touchable = false;
    }
    const auto& letters = shownText->Characters();
    const float size = shownText->ShownSize();
    const Rect area = shownText->Owner()->Area();
    Vec2 at = area.Center();
    if (shownText->align != Text::Align::Center) at.x = shownText->align == Text::Align::Left ? area.x : area.Right();
    if (caret < letters.size())
        at = {letters[caret].box.x, letters[caret].box.Center().y};
    else if (!letters.empty())
        at = {letters.back().box.Right(), letters.back().box.Center().y};
    caretLine->Get<Image>()->SetColor(shownText->color);
    caretLine->SetSize({std::max(2.f, size * 0.06f), size * 1.1f});
    caretLine->SetLocalPosition(at);
}

void InputField::OnClick(PointerEvent& event) {
    if (!CanInteract() || !shownText) return;
    // Behind the letter whose middle lies left of the finger.
    const Vec2 at = ScreenToLocal(*shownText->Owner(), event.position, event.camera.Get());
    const auto& letters = shownText->Characters();
    caret = 0;
    for (size_t i = 0; i < letters.size(); ++i)
        if (at.y < letters[i].box.Top() && at.x > letters[i].box.Center().x) caret = i + 1;
    selectedAt = Clock::I().unscaledTime;
    Show();
}

void InputField::OnSelect(PointerEvent&) {
    if (!CanInteract()) return;
    selected = true;
    selectedAt = Clock::I().unscaledTime;
    caret = ToCodePoints(value).size();
    Device::ShowKeyboard(true);
    Show();
}

void InputField::OnDeselect(PointerEvent&) { StopTyping(); }

void InputField::StopTyping() {
    if (!selected) return;
    selected = false;
    Device::ShowKeyboard(false);
    for (const SceneObject* above = Owner(); above; above = above->Parent())
        if (above->Gone()) return;  // nobody waits for the words of a destroyed window
    Show();
    ended(value);
}

void InputField::OnSelected(PointerEvent&) {
    if (!selected) return;
    if (!CanInteract()) return Pointers::Select(nullptr);
    for (const KeyEvent& key : Input::Keys()) {
        if (!key.down) continue;
        std::u32string letters = ToCodePoints(value);
        const size_t at = std::min(caret, letters.size());
        switch (key.key) {
            case Key::Left: caret = at > 0 ? at - 1 : 0; break;
            case Key::Right: caret = std::min(at + 1, letters.size()); break;
            case Key::Home: caret = 0; break;
            case Key::End: caret = letters.size(); break;
            case Key::Backspace:
                if (at == 0) continue;
                caret = at - 1;
                letters.erase(caret, 1);
                SetValue(ToUtf8(letters));
                break;
            case Key::Delete:
                if (at < letters.size()) SetValue(ToUtf8(letters.erase(at, 1)));
                break;
            case Key::Enter:
                if (!multiLine) return Pointers::Select(nullptr);
                Type(U"\n");
                break;
            default: continue;
        }
        selectedAt = Clock::I().unscaledTime;
        Show();
    }
    if (!Input::TypedText().empty()) {
        Type(ToCodePoints(Input::TypedText()));
        selectedAt = Clock::I().unscaledTime;
    }
    if (caretLine) caretLine->SetActive(std::fmod(Clock::I().unscaledTime - selectedAt, 1.0) < 0.55);
}

void InputField::OnEnabled() {
    Touchable::OnEnabled();
    Show();
}

/// Who is switched off hears of no deselection, but the keyboard must not stay on the screen.
void InputField::OnDisabled() {
    Touchable::OnDisabled();
    if (selected && Pointers::Selected() == Owner()) Pointers::Select(nullptr);
    StopTyping();
}

void InputField::OnFieldsSet() {
    Touchable::OnFieldsSet();
    caret = 0;
}

}  // namespace engine
