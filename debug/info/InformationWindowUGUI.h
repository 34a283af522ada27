#pragma once
#include "engine/canvas/Controls.h"
#include "engine/canvas/Layouts.h"
#include "engine/scene/Outlet.h"

namespace CommonGameModule::Debugger {

/// Columns of text under a title, with a bar of buttons. Many information windows show themselves in one such view.
class InformationWindowUGUI : public Component, public OutletOwner {
public:
    Outlet<Text> m_Title{this, "m_Title"};
    Outlet<Text> column1{this, "column1"}, column2{this, "column2"}, column3{this, "column3"};
    Outlet<SceneObject> m_Content{this, "m_Content"};
    Outlet<SceneObject> m_ScrollView{this, "m_ScrollView"};
    Outlet<Button> m_BtnPrefab{this, "m_BtnPrefab"};  // the first button of the bar

    static constexpr int TextCount = 3;
    void SetTitle(const std::string& title);
    /// Takes a hidden one where there is one.
    Button* AddButton(const std::string& label, Delegate<> click = {});
    Button* GetBtn(size_t index) const { return buttons.at(index).Get(); }
    void Reset();
    void SetText(const std::array<std::string, TextCount>& columns);
    void OnRefreshSize(Vec2 size, bool isPortrait);

    void OnCreated() override;

private:
    SceneObject* ButtonBar() const { return m_BtnPrefab.Object()->Parent(); }
    std::array<Text*, TextCount> Texts() const { return {column1.Get(), column2.Get(), column3.Get()}; }

    static constexpr int columnGap = 10;
    std::vector<Ref<Button>> buttons;
};

}  // namespace CommonGameModule::Debugger
