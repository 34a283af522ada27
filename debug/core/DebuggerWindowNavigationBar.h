#pragma once
#include "debug/core/WindowPathNode.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"
#include "framework/core/pools/ReferencePool.h"

namespace CommonGameModule::Debugger {

/// A name in a row of names, one of them selected. Used again and again, with its button.
class NavigationBarBtnItem : public Object, public GameFramework::IReference {
public:
    struct Facts {
        std::string fullPath, name;
        bool isSelected = false;
        int siblingCount = 0;
        Delegate<std::string> onClick;  // gets the full path
    };
    void Init(Facts facts, SceneObject* row, const Button& prefab);
    void RefreshItemSelectName(std::string_view name);
    void RefreshColor();
    void Clear() override;
    const std::string& FullPath() const { return facts.fullPath; }
    SceneObject* Object() const { return button->Owner(); }
    /// With a little room on both sides.
    float WidthAt(float fontSize) const;
    void SetFontSize(float size);
    /// Where there is room for it.
    float WantedFontSize() const;
    ~NavigationBarBtnItem() override;

private:
    void OnClick();

    Ref<Button> button;
    Ref<Text> label;
    Facts facts;
};

class NavigationBarRootItem {
public:
    explicit NavigationBarRootItem(SceneObject* row) : Root(row) {}
    ~NavigationBarRootItem() { RecycleAllBtn(); }
    NavigationBarRootItem(const NavigationBarRootItem&) = delete;

    void AddBtn(NavigationBarBtnItem::Facts facts, const Button& prefab);
    void RecycleAllBtn();
    void SetActive(bool on);
    void RefreshBarSelectName(std::string_view name);
    void RefreshColor();
    /// Names share the width. Where it is narrow they get smaller, and then take a second line.
    void Fit(float width) const;

    Ref<SceneObject> Root;
    std::vector<NavigationBarBtnItem*> ListBtn;  // the reference pool's
};

/// The way to the shown window: a row of names for each level of the tree.
class DebuggerWindowNavigationBar : public Component, public IDebuggerWindowSkinSlot {
public:
    Ref<SceneObject> m_NavigationBarPrefab;
    Ref<Button> m_NavigationBarBtnPrefab;
    FIELDS(m_NavigationBarPrefab, m_NavigationBarBtnPrefab)

    float NavigationBarHeight = 0;
    void Init(WindowPathNode& root);
    void RefreshUI(const std::vector<std::string>& names, bool rebuild);
    void Fit(float width) const;
    void ApplySkin(const DebuggerSystemSkinUGUI& skin) override;

private:
    void BuildRow(const WindowPathNode& node, const std::string& prefix, const std::string& selected, size_t level);

    WindowPathNode* rootNode = nullptr;
    std::vector<std::unique_ptr<NavigationBarRootItem>> rows;  // one a level
    std::vector<std::string> shownPath;
};

}  // namespace CommonGameModule::Debugger
