#include "debug/core/DebuggerWindowNavigationBar.h"

#include "debug/core/DebuggerSystemUGUI.h"
#include "debug/core/MyLayout.h"
#include "framework/core/settings/AppSetting.h"

using GameFramework::ReferencePool;

namespace CommonGameModule::Debugger {

// --- a name ---

void NavigationBarBtnItem::Init(Facts given, SceneObject* row, const Button& prefab) {
    if (!button) {
        button = prefab.Owner()->Copy(row)->Get<Button>();
        label = button->Owner()->GetBelow<Text>(true);
        button->AddClick(Bind<&NavigationBarBtnItem::OnClick>(this));
    }
    facts = std::move(given);
    label->SetText(facts.name);
    SceneObject* object = button->Owner();
    object->SetName(facts.name);
    object->SetActive(true);
    object->SetParent(row, Keep::Local);
    object->SetLast();
    object->SetLocalScale(1);
    SetFontSize(WantedFontSize());
    RefreshColor();
}

NavigationBarBtnItem::~NavigationBarBtnItem() {
    if (button) Destroy(button->Owner());
}

float NavigationBarBtnItem::WantedFontSize() const {
    constexpr int many = 6;
    return GameFramework::AppSetting::IsPortrait && facts.siblingCount > many ? 10 : 15;
}

void NavigationBarBtnItem::SetFontSize(float size) {
    label->bestFitMost = size;
    label->SetFontSize(size);
}

float NavigationBarBtnItem::WidthAt(float fontSize) const {
    return label->PreferredWidth() * fontSize / label->fontSize + 11;
}

void NavigationBarBtnItem::RefreshItemSelectName(std::string_view name) {
    facts.isSelected = name == facts.name;
    RefreshColor();
}

void NavigationBarBtnItem::RefreshColor() {
    const DebuggerSystemUGUI* console = DebuggerSystemUGUI::I();
    if (const DebuggerSystemSkinUGUI* skin = console ? console->Skin() : nullptr; skin && label)
        label->SetColor(facts.isSelected ? skin->toggleOnColor : skin->toggleOffColor);
}

void NavigationBarBtnItem::OnClick() {
    if (!facts.isSelected) facts.onClick(facts.fullPath);
}

void NavigationBarBtnItem::Clear() {
    if (button) button->Owner()->SetActive(false);
}

// --- a row ---

void NavigationBarRootItem::AddBtn(NavigationBarBtnItem::Facts facts, const Button& prefab) {
    auto* item = ReferencePool::Acquire<NavigationBarBtnItem>();
    item->Init(std::move(facts), Root.Get(), prefab);
    ListBtn.push_back(item);
}

void NavigationBarRootItem::RecycleAllBtn() {
    for (NavigationBarBtnItem* item : std::exchange(ListBtn, {})) ReferencePool::Release(item);
}

void NavigationBarRootItem::SetActive(bool on) {
    if (!on) RecycleAllBtn();
    Root->SetActive(on);
}

void NavigationBarRootItem::RefreshBarSelectName(std::string_view name) {
    for (NavigationBarBtnItem* item : ListBtn) item->RefreshItemSelectName(name);
}

void NavigationBarRootItem::RefreshColor() {
    for (NavigationBarBtnItem* item : ListBtn) item->RefreshColor();
}

void NavigationBarRootItem::Fit(float width) const {
    if (!Root || ListBtn.empty()) return;
    constexpr float height = 26, gap = 2, least = 10;
    float size = ListBtn.front()->WantedFontSize();
    const auto needed = [&] {
        float sum = -gap;
        for (const NavigationBarBtnItem* item : ListBtn) sum += item->WidthAt(size) + gap;
        return sum;
    };
    while (size > least && needed() > width) --size;
    std::vector<InLine> names;
    for (NavigationBarBtnItem* item : ListBtn) {
        names.push_back({item->Object(), item->WidthAt(size)});
        item->SetFontSize(size);
    }
    Root->SetHeight(PlaceInLines(names, width, 0, height, gap) - gap);
}

// --- all rows ---

void DebuggerWindowNavigationBar::Init(WindowPathNode& root) {
    rootNode = &root;
    NavigationBarHeight = m_NavigationBarPrefab->Size().y;
    rows.clear();
    shownPath.clear();
}

void DebuggerWindowNavigationBar::RefreshUI(const std::vector<std::string>& names, bool rebuild) {
    if (names.empty()) return;
    if (rebuild) shownPath.clear();
    const WindowPathNode* node = rootNode;
    std::string prefix;
    for (size_t level = 0; level < names.size() && node; ++level) {
        const bool stands = level < std::min(rows.size(), shownPath.size()) &&
                            std::equal(names.begin(), names.begin() + static_cast<ptrdiff_t>(level), shownPath.begin());
        if (stands)
            rows[level]->RefreshBarSelectName(names[level]);
        else
            BuildRow(*node, prefix, names[level], level);
        node = node->FindInChildren(names[level]);
        prefix += (prefix.empty() ? "" : "/") + names[level];
    }
    for (size_t level = names.size(); level < rows.size(); ++level) rows[level]->SetActive(false);
    shownPath = names;
}

void DebuggerWindowNavigationBar::BuildRow(const WindowPathNode& node, const std::string& prefix,
                                           const std::string& selected, size_t level) {
    if (level < rows.size()) {
        rows[level]->RecycleAllBtn();
        rows[level]->SetActive(true);
    } else {
        SceneObject* row = m_NavigationBarPrefab->Copy(Owner());
        row->SetName("Level" + ToText(level));
        row->SetActive(true);
        row->SetPlace(Owner()->ChildCount() - 2);  // the last child is the shown window's place
        rows.push_back(std::make_unique<NavigationBarRootItem>(row));
    }
    for (const auto& child : node.Children)
        rows[level]->AddBtn({.fullPath = prefix.empty() ? child->Name : prefix + "/" + child->Name,
                             .name = child->Name,
                             .isSelected = child->Name == selected,
                             .siblingCount = static_cast<int>(node.Children.size()),
                             .onClick =
                                 [](const std::string& path) {
                                     if (auto* console = DebuggerSystemUGUI::I()) console->SelectDebuggerWindow(path);
                                 }},
                            *m_NavigationBarBtnPrefab);
}

void DebuggerWindowNavigationBar::Fit(float width) const {
    for (const auto& row : rows) row->Fit(width);
}

void DebuggerWindowNavigationBar::ApplySkin(const DebuggerSystemSkinUGUI& skin) {
    m_NavigationBarBtnPrefab->Owner()->GetBelow<Text>(true)->SetFont(skin.RuntimeData()->font.Get());
    for (const auto& row : rows) row->RefreshColor();
}

}  // namespace CommonGameModule::Debugger
