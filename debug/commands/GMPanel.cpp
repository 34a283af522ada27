#include "debug/commands/GMPanel.h"

#include "debug/core/MyLayout.h"
#include "engine/assets/Assets.h"
#include "engine/scene/Scenes.h"

namespace CommonGameModule::Debugger {

GMPanel& GMPanel::Make(const std::string& title) {
    SceneObject* object = BuiltIn::Load<Template>("UI/Debug/GMPanel")->Make();
    Scenes::KeepAlways(object);
    auto& panel = *object->Get<GMPanel>();
    panel.Title->SetText(title);
    return panel;
}

Toggle& GMPanel::MakeCornerSwitch(SceneObject& owner) {
    return *BuiltIn::Load<Template>("UI/Debug/GMSwitch")->Make(&owner)->GetBelow<Toggle>();
}

void GMPanel::OnCreated() { BindOutlets(*Owner()); }

GMPanel::Line& GMPanel::Row(std::function<bool()> isShown) {
    lines.emplace_back(new Line(*this, std::move(isShown)));
    arrangedFor = 0;
    return *lines.back();
}

void GMPanel::Clear() {
    for (const auto& line : lines)
        for (const Line::Control& control : line->controls) Destroy(control.object);
    lines.clear();
}

void GMPanel::OnUpdate() {
    bool changed = arrangedFor != Rows->Size().x;
    for (const auto& line : lines) {
        const bool isShown = line->isShown();
        changed |= std::exchange(line->wasShown, isShown) != isShown;
        if (isShown)
            for (const Line::Control& control : line->controls)
                if (control.refresh) control.refresh();
    }
    if (changed) Arrange();
}

void GMPanel::Arrange() {
    arrangedFor = Rows->Size().x;
    float top = 0;
    for (const auto& line : lines) {
        std::vector<InLine> shown;
        for (const Line::Control& control : line->controls) {
            control.object->SetActive(line->wasShown);
            if (line->wasShown) shown.push_back({control.object.Get(), control.width});
        }
        top = PlaceInLines(shown, arrangedFor, top, 30, 4);
    }
    Rows->SetHeight(top);
}

// --- controls ---

SceneObject* GMPanel::Line::Add(const char* name, const Outlet<SceneObject>& prefab, float width) {
    SceneObject* object = prefab->Copy(panel->Rows.Get());
    object->SetName(name);
    object->SetActive(true);
    controls.push_back({object, width, {}});
    return object;
}

GMPanel::Line& GMPanel::Line::Label(Words words) {
    auto* text = Add("Label", panel->LabelPrefab, 0)->Get<Text>();
    text->SetText(words());
    controls.back().width = text->PreferredWidth() + 8;
    controls.back().refresh = [text = Ref(text), words = std::move(words)] { text->SetText(words()); };
    return *this;
}

GMPanel::Line& GMPanel::Line::Input(std::string& kept, bool number) {
    auto* field = Add("Field", panel->FieldPrefab, number ? 60 : 110)->Get<InputField>();
    field->SetValue(kept);
    const auto isBeingEmptied = [field = Ref(field)] {  // to type another number
        return field->value.empty() && Pointers::Selected() == field->Owner();
    };
    field->changed.Add([field = Ref(field), &kept, number, isBeingEmptied](const std::string& typed) {
        if (number && isBeingEmptied()) return;
        const auto whole = ParseInt(typed);
        if (number && whole)
            kept = ToText(*whole);
        else if (!number)
            kept = typed;
        if (field->value != kept) field->SetValue(kept);
    });
    controls.back().refresh = [field = Ref(field), &kept, number, isBeingEmptied] {
        if (field->value != kept && !(number && isBeingEmptied())) field->SetValue(kept);
    };
    return *this;
}

GMPanel::Line& GMPanel::Line::Number(std::string& text) { return Input(text, true); }
GMPanel::Line& GMPanel::Line::Field(std::string& text) { return Input(text, false); }

GMPanel::Line& GMPanel::Line::Button(const char* name, Words words, Delegate<> tapped) {
    SceneObject* object = Add(name, panel->ButtonPrefab, 0);
    object->Get<engine::Button>()->AddClick(std::move(tapped));
    auto* text = object->GetBelow<Text>();
    text->SetText(words());
    controls.back().width = text->PreferredWidth() + 14;
    controls.back().refresh = [text = Ref(text), words = std::move(words)] { text->SetText(words()); };
    return *this;
}

GMPanel::Line& GMPanel::Line::Switch(const char* name, std::function<bool()> isOn, Delegate<bool> changed) {
    auto* toggle = Add(name, panel->SwitchPrefab, 110)->Get<Toggle>();
    toggle->Owner()->GetBelow<Text>()->SetText(name);
    toggle->SetOnSilently(isOn());
    toggle->changed.Add(std::move(changed));
    controls.back().refresh = [toggle = Ref(toggle), isOn = std::move(isOn)] { toggle->SetOnSilently(isOn()); };
    return *this;
}

GMPanel::Line& GMPanel::Line::Slider(const char* name, float least, float most, std::function<float()> value,
                                     Delegate<float> changed, const char* format) {
    SceneObject* object = Add(name, panel->SliderPrefab, 200);
    auto* slider = object->GetBelow<engine::Slider>();
    slider->least = least;
    slider->most = most;
    slider->SetValueSilently(value());
    slider->changed.Add(std::move(changed));
    object->Find("Name")->Get<Text>()->SetText(name);
    controls.back().refresh = [slider = Ref(slider), text = Ref(object->Find("Value")->Get<Text>()),
                               value = std::move(value), format] {
        slider->SetValueSilently(value());
        text->SetText(Format(format, value()));
    };
    return *this;
}

}  // namespace CommonGameModule::Debugger
