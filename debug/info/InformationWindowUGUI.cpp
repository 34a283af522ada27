#include "debug/info/InformationWindowUGUI.h"

#include "debug/core/MyLayout.h"
#include "debug/core/StringTools.h"

namespace CommonGameModule::Debugger {

void InformationWindowUGUI::OnCreated() {
    BindOutlets(*Owner());
    m_Title.Object()->SetActive(!m_Title->text.empty());
    ButtonBar()->SetActive(!buttons.empty());
}

void InformationWindowUGUI::SetTitle(const std::string& title) {
    m_Title.Object()->SetActive(true);
    m_Title->SetText(title);
}

Button* InformationWindowUGUI::AddButton(const std::string& label, Delegate<> click) {
    ButtonBar()->SetActive(true);
    const auto hidden = std::find_if(buttons.begin(), buttons.end(), [](const Ref<Button>& button) {
        return button && !button->Owner()->ActiveSelf();
    });
    Ref<Button> button = hidden != buttons.end() ? *hidden : Ref<Button>();
    if (!button) {
        button = buttons.empty() ? m_BtnPrefab.Get() : m_BtnPrefab.Object()->Copy(ButtonBar())->Get<Button>();
        buttons.push_back(button);
    }
    SceneObject* object = button->Owner();
    object->SetActive(true);
    object->SetName(label);
    button->ClearClicks();
    auto* text = object->Find("Text")->Get<Text>();
    text->SetText(label);
    object->GetOrAdd<LayoutWish>()->preferred.x = text->PreferredWidth() + 12;
    if (click) button->AddClick(std::move(click));
    return button.Get();
}

void InformationWindowUGUI::Reset() {
    m_Title.Object()->SetActive(false);
    for (const Ref<Button>& button : buttons)
        if (button) button->Owner()->SetActive(false);
    ButtonBar()->SetActive(false);
    for (const Text* text : Texts()) text->Owner()->SetActive(false);
    m_Content->SetSize({});
}

void InformationWindowUGUI::SetText(const std::array<std::string, TextCount>& columns) {
    float x = columnGap, height = 0;
    for (size_t i = 0; i < columns.size(); ++i) {
        Text* text = Texts()[i];
        SceneObject* object = text->Owner();
        object->SetActive(!columns[i].empty());
        if (columns[i].empty()) continue;
        text->SetText(UGUI::StringTools::GetTextInLimit(columns[i]));
        const Vec2 size(text->PreferredWidth(), text->PreferredHeight());
        object->SetSize(size);
        object->SetAnchoredPosition({x, object->AnchoredPosition().y});
        x += size.x + columnGap;
        height = std::max(height, size.y);
    }
    m_Content->SetSize({x, height + 2 * columnGap});
    constexpr float least = 0.72f;  // wide tables shrink as long as they can be read
    m_Content->SetLocalScale(std::clamp(m_ScrollView->Get<ScrollView>()->viewport->Size().x / x, least, 1.f));
}

void InformationWindowUGUI::OnRefreshSize(Vec2 size, bool) {
    const auto* layout = Owner()->Get<RowLayout>();
    const float height = size.y - layout->padding.y - layout->padding.w;
    m_ScrollView->SetHeight(HeightLeft(*layout, height, {m_ScrollView.Get()}));
}

}  // namespace CommonGameModule::Debugger
