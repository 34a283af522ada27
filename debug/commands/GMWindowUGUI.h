#pragma once
#include "debug/commands/GMRegistry.h"
#include "debug/core/DebuggerWindowNavigationBar.h"
#include "debug/core/IDebuggerWindowUGUI.h"
#include "engine/canvas/Controls.h"
#include "engine/canvas/Layouts.h"

namespace CommonGameModule::Debugger {

/// Shows the registered commands, and holds the field whose text they get.
class GMWindowUGUI : public DebuggerWindow, public GMRegistry, public IDebuggerWindowSkinSlot {
public:
    Outlet<InputField> m_InputField{this, "m_InputField"};
    Outlet<Text> m_Tip{this, "m_Tip"};
    Outlet<SceneObject> m_ScrollViewTf{this, "m_ScrollViewTf"};
    Outlet<GridLayout> m_ContentTf{this, "m_ContentTf"};
    Outlet<SceneObject> m_TagNavigationBarTf{this, "m_TagNavigationBarTf"};
    Outlet<SceneObject> m_BtnPrefab{this, "m_BtnPrefab"};
    Outlet<SceneObject> m_TogglePrefab{this, "m_TogglePrefab"};
    Outlet<Button> m_TagBtnPrefab{this, "m_TagBtnPrefab"};

    /// Empty where there is no window.
    static std::string GMInputText();

    void Initialize(const Args& arguments) override;
    void OnStep(float elapseSeconds, float realElapseSeconds) override;
    void RefreshSize(Vec2 size, bool isPortrait) override;
    void ApplySkin(const DebuggerSystemSkinUGUI& skin) override;

    /// Commands tagged "Mini" get their items now.
    void AddWaitMiniGM();
    /// Lends the window to another place, where it shows only those.
    void SetIsMini(bool mini, SceneObject* parent);

private:
    void CreateGMItem(const GMRegistInfo& info);
    IGMWindowItem* MakeItem(const GMRegistInfo& info);
    void AddTagBtns(const std::vector<std::string>& tags);
    void AddTagBtn(const std::string& tag, bool isSelected);
    void OnTagBtnClick(std::string tag);
    void FilterByTag(const std::string& tag);

    static inline Ref<InputField> gmInputField;
    std::vector<std::unique_ptr<IGMWindowItem>> ownItems;  // each as long as its object
    Ref<RowLayout> verticalLayout;
    Vec2 shownSize;
    bool isPortraitNow = true;
    std::unique_ptr<NavigationBarRootItem> tagNavigationBar;
    std::string curTag = All, tagBeforeMini;
    Ref<SceneObject> parentBeforeMini;
    bool isMini = false;
    static constexpr const char* All = "All";
    static constexpr const char* Mini = "Mini";
};

}  // namespace CommonGameModule::Debugger
