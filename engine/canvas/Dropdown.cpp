/*
 * Opens and closes a list of options and keeps the chosen place in step with its caption. A click
 * leads to Show, which copies the inactive item once per option and lays a clear cover behind the
 * list. A tap on a copy or on the cover ends in Hide, which destroys the copies and the cover. Of
 * the methods here, only SetChosen raises the event.
 */
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Controls.h"

namespace engine {

namespace {

/// Lifts an object above everything else on a sorting layer.
void Lift(SceneObject& object, const std::string& layer, int order) {
    auto* canvas = object.GetOrAdd<Canvas>();
    canvas->overrideSorting = true;
    canvas->SetSorting(layer, order);
    object.GetOrAdd<PointerReceiver>();
}

}  // namespace

void Dropdown::SetOptions(std::vector<std::string> to) {
    // The open copies hold places in the old options, so they go first.
    Hide();
    options = std::move(to);
    // With 2 new options a chosen 4 becomes 1; with none it becomes 0 and the caption is empty.
    chosen = std::clamp(chosen, 0, std::max(0, int(options.size()) - 1));
    ShowCaption();
}

void Dropdown::SetChosen(int place) {
    place = std::clamp(place, 0, std::max(0, int(options.size()) - 1));
    if (place == chosen) return;
    chosen = place;
    ShowCaption();
    changed(chosen);
}

void Dropdown::ShowCaption() {
    // A negative place turns into a huge size_t, so it too gives an empty caption.
    if (caption) caption->SetText(size_t(chosen) < options.size() ? options[size_t(chosen)] : "");
}

void Dropdown::Click() {
    if (!CanInteract()) return;
    clicked();
    if (list && list->ActiveSelf())
        Hide();
    else
        Show();
}

void Dropdown::Show() {
    Canvas* beside = Canvas::Of(Owner());
    if (!list || !item || options.empty() || !beside) return;
    SceneObject* root = beside->Root()->Owner();
    while (!beside->overrideSorting && !beside->IsRoot()) beside = Canvas::Of(beside->Owner()->Parent());
    const std::string layer = beside->sortingLayer;
    item->SetActive(false);
    for (size_t i = 0; i < options.size(); ++i) {
        SceneObject* copy = item->Copy(item->Parent());
        shownItems.push_back(copy);
        if (Text* text = copy->GetBelow<Text>(true)) text->SetText(options[i]);
        if (Toggle* toggle = copy->GetBelow<Toggle>(true)) {
            toggle->SetOnSilently(int(i) == chosen);
            // Also a tap on the one that is on.
            toggle->changed.Add(Delegate<bool>(this, [this, i] {
                SetChosen(int(i));
                Hide();
            }));
        }
        copy->SetActive(true);
    }
    list->SetActive(true);
    // One above the cover's order, so the list stays in front of it.
    Lift(*list, layer, 30001);

    cover = SceneObject::Make("Cover", root);
    cover->Stretch();
    cover->Add<Image>()->SetColor(Color::Clear());
    cover->Add<Button>()->AddClick(Bind<&Dropdown::Hide>(this));
    Lift(*cover, layer, 30000);
}

void Dropdown::Hide() {
    if (list) list->SetActive(false);
    // The member is emptied before anything is destroyed, so a nested Hide finds no copies.
    for (const Ref<SceneObject>& copy : std::exchange(shownItems, {})) Destroy(copy);
    Destroy(cover);
    cover = nullptr;
}

void Dropdown::OnEnabled() {
    Touchable::OnEnabled();
    ShowCaption();
}

void Dropdown::OnDisabled() {
    Touchable::OnDisabled();
    // The cover is made under the root canvas, not under the dropdown, so it has to be removed
    // here.
    Hide();
}

void Dropdown::OnFieldsSet() {
    Touchable::OnFieldsSet();
    ShowCaption();
}

}  // namespace engine
