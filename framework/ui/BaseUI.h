#pragma once
#include "engine/base/Routine.h"
#include "framework/ui/UIObject.h"
#include "framework/ui/UITypes.h"

namespace GameFramework {

/// A window. `UIModule::Show` makes it, loads its template "UI/<last part of the namespace>/<class>", binds it,
/// refreshes it, plays its animation and sends "OpenUI" [window]. Closing runs the other way, down to "CloseUI"
/// [window]. Each opening is a new window; there is one of a class at a time.
///
/// Hooks in the order in which they run, all after the template has come: `InitializeComponent`, `Initialize`,
/// `SetVisible`, `InitializeSkin`, `Awake`, `Refresh`, the opening animation, `OpenLater`; then `CloseBefore`, the
/// closing animation, `Dispose`. Overrides call the base version first.
class BaseUI : public UIObject {
public:
    // Set in the constructor
    EUINode UINode = EUINode::UIWindow;
    EUIAnim OpenAnim = EUIAnim::None;
    EUIAnim CloseAnim = EUIAnim::None;
    bool EnableLoading = false;  // covers the screen while the template loads
    float openAniTime = 0;       // seconds; 0 is the animation's own time
    float closeAniTime = 0;
    bool ShowTop = true;  // for the games

    std::function<void()> CloseAction;  // run by `CloseSelf`, before the window leaves the table
    int windowIndex = 0;                // place in the stack of EUINode::UIWindow, from 1

    // --- hooks ---
    virtual void Refresh() {}
    virtual void OpenLater() {}
    virtual void CloseBefore() {}
    virtual Routine OpenAnimCustomize();
    virtual Routine CloseAnimCustomize();
    /// "MainMenu/SettingsUI".
    virtual std::string UIPath() const;
    virtual void showLoading();
    virtual void closeLoading();
    void SetVisible(bool visible) override;
    void Dispose() override;

    /// Closes this window, with its animation. Does nothing once it is closing.
    virtual void CloseSelf();

    // --- opening arguments ---

    /// The first argument that is exactly a T; else 0, "" or null.
    template <class T>
    T GetArg() const {
        return _args.First<T>();
    }
    /// The argument at a place as a T; 0, "" or null behind the end.
    template <class T>
    T GetArg(int place) const {
        return place < 0 ? T{} : _args[static_cast<size_t>(place)].As<T>();
    }
    const Args& AllArgs() const { return _args; }
    void SetArgs(Args args);

    /// Ends once the window stands or is closed: `co_await window->Await();`
    Routine Await();
    bool IsLoadOver();

    /// A window that is only prepared: without animation, `OpenLater` and "OpenUI".
    bool GetPreCache() const { return isPreCache; }
    void SetPreCache(bool on) { isPreCache = on; }

protected:
    explicit BaseUI(EUINode node = EUINode::UIWindow, EUIAnim open = EUIAnim::None, EUIAnim close = EUIAnim::None)
        : UINode(node), OpenAnim(open), CloseAnim(close) {}

private:
    friend class UIModule;
    void OnUILoaded(SceneObject* copy);
    void addCanvas();
    Routine OpenRoutine();
    Routine CloseRoutine();  // frees the window at its end
    void CloseImmediately();
    void End();
    void LetGo();

    Args _args;
    Release releaseTemplate;
    RoutineHandle opening;
    bool isPreCache = false, isClosing = false, coversScreen = false;
};

}  // namespace GameFramework
