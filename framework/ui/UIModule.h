#pragma once
#include "framework/core/GameFrameEntry.h"
#include "framework/ui/BaseUI.h"

namespace engine {
class Camera;
class Canvas;
}

namespace GameFramework {

/// The windows of the running game.
///
///     UIModule::I().Show<SettingsUI>();
///     UIModule::I().Show<RewardUI>(coins, "daily", [] { ... });   // read with GetArg<int>(0), ...
class UIModule : public GameFrameModule {
public:
    static UIModule& I() { return *GameFrameEntry::GetModule<UIModule>(); }

    // --- windows, by class; the name is the class's without its namespace ---

    /// The open window of that class, as it is, or a new one. Its scene object comes some frames later.
    template <class T, class... A>
    T* Show(A&&... arguments) {
        static_assert(std::is_base_of_v<BaseUI, T>);
        return As<T>(Open(
            ShortClassName<T>(), [] { return static_cast<BaseUI*>(New<T>()); }, ToArgs(std::forward<A>(arguments)...)));
    }
    /// For classes known to the class registry; throws for an unknown one.
    BaseUI* Open(const std::string& space, const std::string& className, Args args = {});
    /// Null when none is open. A window that is still loading counts as open.
    template <class T>
    T* GetUI() {
        return As<T>(GetUI(ShortClassName<T>()));
    }
    BaseUI* GetUI(std::string_view className);
    /// For whoever calls into the window: null also while it loads, and has none of its parts.
    template <class T>
    T* GetLoaded() {
        T* window = GetUI<T>();
        return window && window->isInstance ? window : nullptr;
    }
    template <class T>
    void Close() {
        CloseForName(ShortClassName<T>());
    }
    void CloseForName(const std::string& className);
    void CloseAll();
    /// Without animations and events.
    void CloseAllNow();
    template <class T>
    void CloseAllExclude() {
        CloseAllExclude(ShortClassName<T>());
    }
    void CloseAllExclude(std::string_view className);
    template <class T>
    void Refresh() {
        if (T* window = GetLoaded<T>()) window->Refresh();  // else it comes with the binding
    }
    template <class T>
    void SetActive(bool visible) {
        if (T* window = GetUI<T>()) window->SetVisible(visible);
    }
    const OrderedMap<std::string, Ref<BaseUI>>& UIList() const { return windows; }
    /// For what is no window: a copy of the template "UI/<path>", switched off, over all of that node. Null where there
    /// is none. Whoever gets it lets go of it.
    void LoadUI(const std::string& path, const std::string& node, std::function<void(SceneObject*, Release)> done);
    /// The highest `windowIndex` of the open windows.
    int GetWindowNum() const;

    /// All localised texts and pictures on the canvas look their content up again.
    void RefreshLang();

    // --- the canvas ---
    Ref<SceneObject> canvas;
    Ref<SceneObject> UIRoot;
    Ref<Camera> UICamera;
    bool UIWindowCanvasSortingOrderBy300 = false;  // windows in steps of 200 orders instead of 3
    engine::Canvas* Canvas();
    /// The cover that is shown while windows load.
    SceneObject* Loading();
    /// The canvas itself, with an error line, where the root has no such node.
    SceneObject* GetUINode(const std::string& name);
    SceneObject* GetUINode(EUINode node) { return GetUINode(EnumName(node)); }

    static constexpr float UIScaleInTime = 0.5f;  // also fading in
    static constexpr float UIFadeOutTime = 0.3f;
    static constexpr float UIScaleOutTime = 0.2f;
    /// Plays an animation; a time of 0 takes the animation's own. Awaitable.
    static Routine UIAnim(Ref<SceneObject> target, EUIAnim animation, float seconds = 0);

    /// Tells the core how to cover the screen and to close windows. Once at start-up.
    static void FillHooks();

    int Priority() const override { return ModulePriority::UIModule; }
    void Init(const Args& args) override;
    void Shutdown() override;

private:
    friend class BaseUI;
    template <class T>
    static T* As(BaseUI* window) {
        return dynamic_cast<T*>(window);
    }
    template <class... A>
    static Args ToArgs(A&&... arguments) {
        if constexpr (sizeof...(A) == 1 && (std::is_same_v<std::remove_cvref_t<A>, Args> && ...))
            return (std::forward<A>(arguments), ...);
        else
            return Args::Of(std::forward<A>(arguments)...);
    }
    BaseUI* Open(const std::string& className, const std::function<BaseUI*()>& create, Args args);
    void LoadUI(BaseUI& window);
    void Hang(SceneObject& copy, const std::string& node);
    Routine Bind(Ref<BaseUI> window, Ref<SceneObject> copy);
    void Fail(BaseUI& window, const std::string& why);
    void StartClosing(BaseUI& window);
    void OnUIRootLoaded(SceneObject* root);
    /// Each window that loads under the cover counts.
    static void CoverScreen(int by);
    std::vector<Ref<BaseUI>> TakeAll();

    OrderedMap<std::string, Ref<BaseUI>> windows;
    std::vector<Ref<BaseUI>> closing;
    OrderedMap<std::string, Ref<SceneObject>> uiNodes;
    Ref<SceneObject> loading;
    int covers = 0;
};

}  // namespace GameFramework
