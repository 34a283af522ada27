#pragma once
#include "engine/canvas/Controls.h"
#include "engine/scene/Outlet.h"

namespace CommonGameModule::Debugger {

/// A page of rows for a game's testers: labels, fields, buttons, switches and sliders. It covers the screen, so that
/// the game behind it takes no taps.
///
///     GMPanel& panel = GMPanel::Make("GMWindow");
///     panel.Row().Number(goldText).Button("添加金币", [this] { AddGold(); });
class GMPanel : public Component, public OutletOwner {
public:
    /// Shown at once; `Close` takes it away.
    static GMPanel& Make(const std::string& title);
    /// A small one in the upper right corner that stays above panels; it goes with its owner.
    static Toggle& MakeCornerSwitch(SceneObject& owner);
    void Close() { Destroy(Owner()); }
    bool IsShown() const { return Owner()->ActiveSelf(); }
    void SetShown(bool on) { Owner()->SetActive(on); }

    using Words = std::function<std::string()>;  // asked each frame
    static Words Always(const char* text) {
        return [text] { return std::string(text); };
    }

    /// The controls of a row stand side by side, in a second line where the screen is narrow. What a row refers to has
    /// to live as long as the panel.
    class Line {
    public:
        Line& Label(Words words);
        /// Takes whole numbers only; anything else leaves the one before.
        Line& Number(std::string& text);
        Line& Field(std::string& text);
        Line& Button(const char* name, Delegate<> tapped) { return Button(name, Always(name), std::move(tapped)); }
        Line& Button(const char* name, Words words, Delegate<> tapped);
        Line& Switch(const char* name, std::function<bool()> isOn, Delegate<bool> changed);
        Line& Slider(const char* name, float least, float most, std::function<float()> value, Delegate<float> changed,
                     const char* format = "{0:0.0}");

    private:
        friend class GMPanel;
        struct Control {
            Ref<SceneObject> object;
            float width;  // at least
            std::function<void()> refresh;
        };
        Line(GMPanel& panel, std::function<bool()> isShown) : panel(&panel), isShown(std::move(isShown)) {}
        SceneObject* Add(const char* name, const Outlet<SceneObject>& prefab, float width);
        Line& Input(std::string& text, bool number);

        GMPanel* panel;
        std::function<bool()> isShown;
        std::vector<Control> controls;
        bool wasShown = false;
    };
    Line& Row(std::function<bool()> isShown = [] { return true; });
    /// All rows go; for those that depend on what there is at the moment.
    void Clear();

    Outlet<Text> Title{this, "Title"};
    Outlet<SceneObject> Rows{this, "Rows"};
    Outlet<SceneObject> LabelPrefab{this, "LabelPrefab"}, FieldPrefab{this, "FieldPrefab"},
        ButtonPrefab{this, "ButtonPrefab"}, SwitchPrefab{this, "SwitchPrefab"}, SliderPrefab{this, "SliderPrefab"};

    void OnCreated() override;
    void OnUpdate() override;

private:
    void Arrange();
    std::vector<std::unique_ptr<Line>> lines;
    float arrangedFor = 0;
};

}  // namespace CommonGameModule::Debugger
